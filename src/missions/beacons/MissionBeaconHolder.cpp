#include "missions/beacons/MissionBeaconHolder.h"

#include <limits>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/windows/GameTopWindow.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/story/ManagerMissions.h"
#include "tutorial/guided/InGameTutorial.h"

DESCRIBE(MissionBeaconHolder, Component) { OPERATION(LeadOn); }

thread_local Ref<MissionBeaconHolder> MissionBeaconHolder::instance;

namespace {
constexpr const char* lesson = "new_mission_Tutorial";
}  // namespace

void MissionBeaconHolder::Wake() {
  instance = this;
  missionBeaconList = object.FindAllBelow<MissionBeacon>(Among::All);
}

void MissionBeaconHolder::Start() {
  StartRoutine(Look());
  constexpr float untilTheyAreBack = 5;
  ManagerMissions::completeMission.Add(this, [this] { CallLater("LeadOn", untilTheyAreBack); });
  if (InGameTutorial::HasEnded(lesson)) CallLater("LeadOn", untilTheyAreBack);  // else that leads him
  if (const Ref<GameTopWindow> top = GameTopWindow::instance)
    InGameTutorial::StartTutorial(lesson, *top->object.Parent(), "", false);
}

Routine MissionBeaconHolder::Look() {
  for (;;) {
    co_await Seconds(1);
    const Ref<MissionBeacon> before = closesMissionBeacon;
    closesMissionBeacon = Nearest();
    if (closesMissionBeacon) Greet(closesMissionBeacon != before);
    PointOutSought();
  }
}

void MissionBeaconHolder::LeadOn() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || ManagerMissions::currMission || !ManagerMissions::soughtGiver.empty()) return;
  float distance = std::numeric_limits<float>::max();
  for (const Ref<MissionBeacon>& beacon : missionBeaconList)
    if (const float away = Distance(beacon->object.Position(), me->object.Position());
        beacon->visible && away < distance) {
      distance = away;
      ManagerMissions::soughtGiver = beacon->object.name;
    }
}

/// Until the player is with him, or has taken another mission.
void MissionBeaconHolder::PointOutSought() {
  std::string& sought = ManagerMissions::soughtGiver;
  if (ManagerMissions::currMission || (closesMissionBeacon && closesMissionBeacon->object.name == sought))
    sought.clear();
  const Ref<PointerController> pointers = PointerController::instance;
  if (!pointers) return;
  if (sought.empty()) {
    // One that is out of view with the rest of the HUD goes later.
    if (_pointer && _pointer->object.IsActive()) pointers->RemovePointer(std::exchange(_pointer, nullptr));
    return;
  }
  for (const Ref<MissionBeacon>& beacon : missionBeaconList)
    if (!_pointer && beacon->visible && beacon->object.name == sought)
      _pointer = pointers->AddPointer(beacon->object.Position() + 2.5f * Vector3::Up, {});
}

Ref<MissionBeacon> MissionBeaconHolder::Nearest() const {
  Ref<MissionBeacon> nearest;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!settings::offlineMode() || !me) return nearest;
  float distance = 20;
  for (const Ref<MissionBeacon>& beacon : missionBeaconList)
    if (const float away = Distance(beacon->object.Position(), me->object.Position()); away < distance) {
      distance = away;
      nearest = beacon;
    }
  return nearest;
}

/// As the player comes, and then now and again.
void MissionBeaconHolder::Greet(bool hasJustCome) {
  constexpr int passesBetween = 5;
  if ((!hasJustCome && skippedAnimations < passesBetween) || !closesMissionBeacon->tonyAnimator) {
    ++skippedAnimations;
    return;
  }
  closesMissionBeacon->tonyAnimator->SetTrigger("Demo");
  skippedAnimations = 0;
}

void MissionBeaconHolder::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !closesMissionBeacon || !closesMissionBeacon->object.IsActive() || !closesMissionBeacon->tonyAnimator)
    return;
  SceneObject& figure = closesMissionBeacon->tonyAnimator->object;
  Vector3 towards = me->object.Position() - figure.Position();
  towards.y = 0;
  if (towards.Length() < 0.1f) return;
  figure.SetRotation(Lerp(figure.Rotation(), Quaternion::Look(towards), 5 * Clock::FrameTime()));
}
