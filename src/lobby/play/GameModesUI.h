#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "lobby/play/GameModeSettings.h"

class ButtonPlayChoosedGame;
class CenterOnChild;
class FirstWinUi;
class Image;
class Label;
class LocalisedLabel;
class ScrollView;
class SelectedGameModeUI;
class Widget;

/// The choice of modes: a row of cards, and below it what the one in the middle is about.
class GameModesUI : public Component {
 public:
  static thread_local Ref<GameModesUI> instance;

  std::vector<GameModeSettings> gameModes;
  Ref<SceneObject> _gameModesHolder;
  Ref<ScrollView> _scrollView;
  Ref<CenterOnChild> _centerOnChild;  // the cards stand below it
  Ref<SelectedGameModeUI> _gameModeDummy;
  Ref<SceneObject> _brokenWeaponInfo;
  Ref<Label> _gameDescriptionLabel;

  void Show();
  void Hide();
  bool GetIsActiveGameModesHolder() const;
  void ShowGameModeDescription(std::string_view localizeKey);
  void HideGameModeDescription();

  void Wake() override;
  void Update() override;
  void OnDestroy() override { _showGameModesWithDelay.Stop(); }

 private:
  Routine ShowGameModesWithDelay();

  RoutineHandle _showGameModesWithDelay;
};

/// One card of it, with the play button or the reason why there is none.
class SelectedGameModeUI : public Component {
 public:
  Ref<CenterOnChild> _centerOnChild;
  Ref<SceneObject> _centerPoint;
  Ref<Widget> _gameInfoUI;  // fades towards the sides
  Ref<Widget> dimmer;
  float dimmerMaxAlpha = 0.8f;
  float maxDistace = 1;  // from there on it is wholly at the side

  Ref<Image> gameModePreshowSprite;
  Ref<LocalisedLabel> gameTitleLocalization;
  Ref<SceneObject> _newGameModeLabel;
  Ref<FirstWinUi> _firstWinUi;
  Ref<SceneObject> firstMatchPaysTwice;
  Ref<ButtonPlayChoosedGame> buttonPlayGame;
  Ref<SceneObject> _activePlayButton, _notActiveButton;
  Ref<Label> _needLevelToPlayLabel;
  Ref<SceneObject> _commingSoonLabel, _onlyForGroupLeaderLabel;

  void Init(const GameModeSettings& mode);
  void ChoosePlayButtonUI();
  void OnClick();

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  void ShowFirstWin();
  void Refuse(SceneObject& reason);
  void ChangeModeDescriptionIfCenterOnThis();

  GameModeSettings _mode;
  bool needToCenterOn = false;
};
