#pragma once

#include <vector>

#include "engine/core/Component.h"

class ButScrollMission;
class Grid;
class Label;
class MissionBase;
class Sprite;
class WindowCompleteMission;
class WindowNewMission;

/// Missions in the lobby: a screen with those on offer and what the chosen one is about, and a banner for each that was
/// done since the player was here. Nothing but the banner comes by itself, so the lobby's menu stays as it is.
class ManagerHUDMissionLobby : public Component {
 public:
  static thread_local Ref<ManagerHUDMissionLobby> instance;

  Ref<SceneObject> scrollMissions;  // the screen with the list
  Ref<WindowNewMission> winNewMission;
  Ref<WindowCompleteMission> winCompleteMission;
  Ref<SceneObject> labelJobs;  // there while the list has rows
  Ref<SceneObject> allDone;    // else

  void ShowPanelScrollMissions();
  void CloseWindowNewMission();
  void SetActiveScrollMissions(bool val);
  void ShowWindowNewMission(MissionBase& needMis);

  void ShowWindowCompleteMission(MissionBase& needMis);
  /// The next one, if there is one.
  void CloseWindowCompleteMission();

  /// In the city the giver of the chosen mission will be pointed out.
  void SeekGiver();

  void Wake() override;
  void Start() override;

 private:
  void HideAllWindow();
};

/// The rows of that list.
class ManagerScrollMissions : public Component {
 public:
  /// None before the screen is first opened.
  static thread_local Ref<ManagerScrollMissions> instance;

  Ref<ButScrollMission> exampleBut;
  Ref<Grid> gridScript;
  std::vector<Ref<ButScrollMission>> listButton;

  void UpdateListMissions();
  void Sort();

  void Wake() override { instance = this; }
  void OnEnable() override;

 private:
  void SetButtonCount(int needCount);
};

/// A tap chooses its mission.
class ButScrollMission : public Component {
 public:
  Ref<Sprite> iconMission;
  Ref<Label> lbTitleMission;
  Ref<SceneObject> iconPVP, iconPVE;  // whether it is played online
  Ref<SceneObject> chosen;            // a frame

  void SetInfoMission(MissionBase& curMis);
  void Mission_click();

  void Update() override;

 private:
  Ref<MissionBase> _currMission;
};

/// Points at the way into an online match while the chosen mission is played there.
class MainMenuMissionArrow : public Component {
 public:
  static thread_local Ref<MainMenuMissionArrow> instance;

  Ref<SceneObject> PVP;

  void ChangeArrow();

  void Wake() override { instance = this; }
};
