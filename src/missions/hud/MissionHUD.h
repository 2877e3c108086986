#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class MessageBox;
class MissionBase;
class MissionNote;
class WindowCompleteMissionWithMsg;
class WindowLostMissionMsg;
class WindowNewMission;

/// Missions in a match: the note, and windows that are made when they are first needed. The game stands still while one
/// is open. Who is dead, or looks at his map, is told afterwards.
class MissionHUD : public Component {
 public:
  Ref<MissionNote> missionNote;
  Ref<MessageBox> msgBox;  // asks whether to give up another mission

  Ref<WindowNewMission> windowNewMission;
  Ref<WindowCompleteMissionWithMsg> completeMissionMsg;
  Ref<WindowLostMissionMsg> lostMissionMsg;

  void ShowNewMissionWindow(MissionBase& mission);
  void HideMissionWindow();
  void ShowMissionFaled(MissionBase& mission);
  void HideMissionFaled();
  void ShowMissionCompleate(MissionBase& mission);
  void HideMissionCompleate();
  void SetZeroTimeScale();

  void ShowNote();
  void HideNote();

  void Wake() override;

 private:
  template <typename Window>
  RoutineHandle Open(std::string path, Ref<Window> MissionHUD::* field, MissionBase& mission);
  template <typename Window>
  static Routine ShowLater(Ref<MissionHUD> hud, std::string path, Ref<Window> MissionHUD::* field,
                           Ref<MissionBase> mission);
  template <typename Window>
  static void Close(const Ref<Window>& window, RoutineHandle& opening);

  RoutineHandle _offering, _losing, _completing;  // until the window is there
};
