#pragma once

#include <string>

#include "engine/core/Component.h"

class Image;
class Label;
class MessageBox;
class MissionBase;
class Panel;

/// The windows about a mission. They only show, and pass the player's answers on to the ManagerMissions. Their fading
/// runs in real time, as the game stands still behind them.
class MissionWindow : public Component {
 public:
  Ref<Panel> widget;  // else the one on the same object
  Ref<Image> face;    // of the giver
  Ref<MissionBase> curMission;

  void Wake() override;

 protected:
  void ShowMission(MissionBase& mission);
};

/// What somebody asks of the player, and what he pays.
class WindowNewMission : public MissionWindow {
 public:
  Ref<Label> lbTitleMis, lbPurposMis, lbManualMis;
  Ref<Label> lbGiveMoney, lbGiveExp, lbGiveRep;
  Ref<SceneObject> tutorialEnabler;  // there while the window is
  Ref<MessageBox> messageBox;

  void ShowWindow(bool val);
  void UpdateParametrMission(MissionBase& needMis);

  void StartMission();
  void HideMission();

 private:
  void StartNewMission();

  std::string missionName;
};

/// It is done.
class WindowCompleteMissionWithMsg : public MissionWindow {
 public:
  Ref<Label> lbTitelMission, lbMsgMision, lbGiveMoney, lbGiveExp, lbGiveReputation;

  void ShowWindow(bool value);
  void UpdateParametrMission(MissionBase& needMis);
  void Hide();
};

/// He was too slow.
class WindowLostMissionMsg : public MissionWindow {
 public:
  Ref<Label> lbTitelMission;

  void ShowWindow(bool value);
  void UpdateParametrMission(MissionBase& needMis);

  void Hide();
  void Restart();
  void QuitMission();
};
