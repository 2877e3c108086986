#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"

class Image;
class Label;
class MatchSettings;
class SpinScroll;

enum class TypeGame : int;

/// Says on a map's card what is played there, and by how many.
class GameTypeSettingsUI : public Component {
 public:
  Ref<Label> _gameType, _mapType, _count;

  void ShowChooseMap(const MatchSettings& settings, TypeGame type);
  void DeactivateChooseMap();
};

class MatchMakingMapUI : public Component {
 public:
  std::string nameMap;
  Ref<Image> mainTexture;
  Ref<GameTypeSettingsUI> typeSettings;
};

/// What the player sees while he waits: the cards of all maps pass by, and then spin to that of his match.
class MatchMakingUI : public Component {
 public:
  static thread_local Ref<MatchMakingUI> instance;

  Ref<SpinScroll> spinScroll;
  Ref<SceneObject> _grid;  // the cards stand below it
  Ref<MatchMakingMapUI> _exampleButton;
  float lerpMiltiplayer = 100;  // they pass by at a thousand times this in a second
  float _timeWaitSpin = 5;      // for which the chosen card is shown
  Ref<Label> _waitTime;
  Ref<Label> _status;  // how many wait with him
  Ref<SceneObject> _backButton, _brokenWeaponInfo, _tipsLabel;

  /// Each online map once, then two cards that are never chosen.
  static std::vector<std::string> FindUniqueMaps();

  void ActivateBackButton(bool isActivate);
  /// The cards pass by again.
  void Spining();
  /// Spins to the map's card, shows it for a while, and calls back once.
  void CalculateGameMode(MatchSettings& settings, TypeGame typeGame, std::function<void()> callback);

  void Wake() override;
  void Update() override;

 private:
  void SpinMaps();
  void ShowStatus();
  void TakeTestKeys();
  Routine WaitEndSpin(Ref<MatchSettings> settings, TypeGame typeGame);

  std::vector<Ref<MatchMakingMapUI>> _listMaps;
  Ref<MatchMakingMapUI> _choosedMatchMaking;
  std::function<void()> _callback;
  bool gotTarget = false;
  double _startWaitTime = 0;
};
