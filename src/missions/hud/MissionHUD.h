#pragma once

#include "engine/core/Component.h"

class MissionBase;
class MissionNote;

/// The windows of missions in a match. The game stands still while one is open.
// STAND-IN: there are no windows
class MissionHUD : public Component {
 public:
  Ref<MissionNote> missionNote;

  void ShowNewMissionWindow(MissionBase& mission);
  void HideMissionWindow();
  void ShowMissionFaled(MissionBase& mission);
  void HideMissionFaled();
  void ShowMissionCompleate(MissionBase& mission);
  void HideMissionCompleate();
};
