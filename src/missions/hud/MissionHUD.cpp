/*
 * Shows the mission note and opens mission windows during a match. Static events of
 * ManagerMissions switch the note on and off, while each window goes through Open, which starts
 * ShowLater as a routine, and through Close, which stops that routine and lets time run again. The
 * three kinds of window differ only in path, field and handle, so the templates serve them all.
 */
#include "missions/hud/MissionHUD.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/Showing.h"
#include "lobby/scene/LoadingPanel.h"
#include "lobby/widgets/Dialogs.h"
#include "missions/hud/IndicatorMissions.h"
#include "missions/hud/MissionNote.h"
#include "missions/hud/MissionWindows.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"

DESCRIBE(MissionHUD, Component) {
  FIELD(missionNote).Required();
  FIELD(msgBox).Required();
  OPERATION(SetZeroTimeScale);
}

void MissionHUD::Wake() {
  ManagerMissions::startMission.Add(this, &MissionHUD::ShowNote);
  ManagerMissions::completeMission.Add(this, &MissionHUD::HideNote);
  ManagerMissions::stopMission.Add(this, &MissionHUD::HideNote);
}

void MissionHUD::ShowNote() {
  IndicatorMissions::SetVisible(true);
  missionNote->Show();
}

void MissionHUD::HideNote() {
  IndicatorMissions::SetVisible(false);
  missionNote->Hide();
}

void MissionHUD::SetZeroTimeScale() { Clock::SetTimeScale(0); }

// --- Windows ---

/// It waits beside the HUD, which is switched off now and again.
template <typename Window>
RoutineHandle MissionHUD::Open(std::string path, Ref<Window> MissionHUD::* field, MissionBase& mission) {
  return CoroutineRunner::Instance().StartRoutine(ShowLater<Window>(this, std::move(path), field, mission));
}

// The arguments are taken by value because the routine goes on after Open has returned; the Refs
// let it notice that the HUD or the mission has gone meanwhile.
template <typename Window>
Routine MissionHUD::ShowLater(Ref<MissionHUD> hud, std::string path, Ref<Window> MissionHUD::* field,
                              Ref<MissionBase> mission) {
  // Only the first opening loads. Later ones find the window in its field and go straight to the
  // wait.
  if (hud && !((*hud).*field)) {
    const auto block = [](bool isBlocked) {
      if (LoadingPanel::instance) LoadingPanel::instance->ShowLoadingPanel(isBlocked);
    };
    block(true);
    const auto load = Resources::LoadLater(path);
    co_await load;
    block(false);
  }
  const std::function<bool()> canBeSeen = [hud] {
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    // A HUD that is gone also ends the wait, or the routine would hang here forever. A player who
    // does not exist counts as not dead.
    return !hud || (hud->object.IsActive() && !(me && me->isDead()));
  };
  co_await Until{canBeSeen};
  if (!hud || !mission) co_return;  // he has left the city, or the mission
  // Looks at the field again, since another routine may have made the window during the waits.
  if (!((*hud).*field)) (*hud).*field = CopyBelow(*Resources::Load<Window>(path), hud->object);
  Window& window = *((*hud).*field);
  // StartMission of this window asks its question through the HUD's own box, so it is handed over
  // before the window can be used.
  if constexpr (std::is_same_v<Window, WindowNewMission>) window.messageBox = hud->msgBox;
  window.ShowWindow(true);
  window.UpdateParametrMission(*mission);
  if constexpr (std::is_same_v<Window, WindowCompleteMissionWithMsg>) ManagerMissions::OnAnnounced(*mission);
  Clock::SetTimeScale(0);
}

template <typename Window>
void MissionHUD::Close(const Ref<Window>& window, RoutineHandle& opening) {
  // Stopped first, or a window still loading or waiting would open after it was closed and set the
  // time scale back to 0.
  opening.Stop();
  if (window) window->ShowWindow(false);
  Clock::SetTimeScale(1);
}

void MissionHUD::ShowNewMissionWindow(MissionBase& mission) {
  _offering = Open("MyMissions/StartMission", &MissionHUD::windowNewMission, mission);
}
void MissionHUD::HideMissionWindow() { Close(windowNewMission, _offering); }

void MissionHUD::ShowMissionFaled(MissionBase& mission) {
  _losing = Open("MyMissions/LostMission", &MissionHUD::lostMissionMsg, mission);
}
void MissionHUD::HideMissionFaled() { Close(lostMissionMsg, _losing); }

void MissionHUD::ShowMissionCompleate(MissionBase& mission) {
  _completing = Open("MyMissions/EndMission", &MissionHUD::completeMissionMsg, mission);
}
void MissionHUD::HideMissionCompleate() { Close(completeMissionMsg, _completing); }
