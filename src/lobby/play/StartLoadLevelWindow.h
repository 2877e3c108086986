#pragma once

#include <string>

#include "engine/core/Component.h"

class Image;
class Label;
class ManagerSelectMap;
class Sprite;
struct LevelsInfo;

enum class DistrictState : int;

/// Shows one map, and how the player stands there.
class StartLoadLevelWindow : public Component {
 public:
  static thread_local Ref<StartLoadLevelWindow> instance;

  Ref<SceneObject> background, panel;
  Ref<Image> mapPreview;
  Ref<Label> levelName;
  Ref<SceneObject> BackgroundLock, BackgroundUnlock, BackgroundRespect, BackgroundElite;
  Ref<SceneObject> ButtonsLock, ButtonsUnlock;
  Ref<Sprite> reputationBar;
  Ref<Label> reputationLable, timerLable;
  Ref<SceneObject> rounds, freePlay;  // what there is to do

  void ShowWindow(const LevelsInfo& info, float reputationFill, const std::string& reputation, bool isElite,
                  DistrictState dState);
  void HideWindow();
  void UpdateTimer(float seconds);
  /// Alone and offline, to get to know it.
  void LoadSelectedLevel();

  void Wake() override { instance = this; }

 private:
  /// Else it is only there to look around.
  bool HasRounds() const;

  std::string _scene;
};

/// Opens that window for its map; on a map's card, for that of the card.
class PvpMapButton : public Component {
 public:
  std::string nameScene;
  Ref<SceneObject> center;  // takes its usual size again

  void OnClick();
};

/// Names the maps of a choice in the player's language.
class PVPmapLocalize : public Component {
 public:
  Ref<ManagerSelectMap> mapManager;

  void MapLocalization();
};
