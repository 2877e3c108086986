/*
 * Adds goals that are met without a click: a beacon comes into view, the player enters a trigger,
 * or a bar fills up. Another kind just keeps a pointer on the nearest of several things and does
 * not report a use itself. Apart from the trigger, each sets to work in OnStepStart once the base
 * class has matched the name, then looks again at intervals or in each frame. A goal that is met
 * calls Use, which tells the step.
 */
#include "tutorial/guided/TutorialGoals.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/widgets/Sprite.h"
#include "foundation/runtime/RealSeconds.h"
#include "foundation/storage/ZAVStorage.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "match/GameController.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "world/city/DistrictDetector.h"

DESCRIBE(InGameTutorialMissionBeaconEnabled, InGameTutorialObject) {
  FIELD(updateTime);
  FIELD(beacons);
}

DESCRIBE(InGameTutorialSellectNear, InGameTutorialObject) {
  FIELD(objects);
  FIELD(UpdateTime);
}

DESCRIBE(InGameTutorialVisit, InGameTutorialObject) {}

DESCRIBE(inGameTutorialGetPoints, InGameTutorialObject) {
  FIELD(distName);
  FIELD(wateUse);
  FIELD(bar).Required();
}

// --- A beacon is to be seen ---

bool InGameTutorialMissionBeaconEnabled::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  StartRoutine(Watch());
  return true;
}

Routine InGameTutorialMissionBeaconEnabled::Watch() {
  // Use leaves the entries started, so a beacon that stays in view is reported at each look until
  // OnEnd clears them or a mission begins.
  while (IsStarted() && !ManagerMissions::currMission) {
    const auto isSeen = [](const Ref<MissionBeacon>& beacon) { return beacon && beacon->visible; };
    if (std::ranges::any_of(beacons, isSeen)) Use(true);
    co_await RealSeconds(updateTime);
  }
}

// --- The nearest ---

namespace {

bool IsShown(const Ref<SceneObject>& candidate) {
  const Ref<Renderer> renderer = candidate ? candidate->FindBelow<Renderer>(Among::All) : nullptr;
  return renderer && renderer->IsActive();
}

}  // namespace

bool InGameTutorialSellectNear::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  target = lasttarget = nullptr;
  // OnStepStart may come once for each of several names; without this, two routines would follow
  // the target at once.
  following.Stop();
  following = StartRoutine(FollowNearest());
  return true;
}

Routine InGameTutorialSellectNear::FollowNearest() {
  for (;;) {
    TakeNearer();
    PointToTarget();
    co_await RealSeconds(UpdateTime);
  }
}

void InGameTutorialSellectNear::TakeNearer() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!GameController::instance || !me) return;
  const auto distance = [&](const Ref<SceneObject>& to) { return Distance(to->Position(), me->object.Position()); };
  // The old target is measured anew and gives way only to something strictly nearer. At 12 it
  // stays against another at 12, which keeps the pointer from jumping, but loses to one at 9. A
  // target that no longer exists is replaced by the first shown candidate.
  for (const Ref<SceneObject>& candidate : objects)
    if (IsShown(candidate) && (!target || distance(candidate) < distance(target))) target = candidate;
}

void InGameTutorialSellectNear::PointToTarget() {
  const Ref<PointerController> pointers = PointerController::instance;
  if (!pointers || target == lasttarget) return;
  if (lasttarget) pointers->RemovePointer(lasttarget);
  pointers->AddPointer(target, {.iconSpriteName = "iconMap_Red Cercle"});
  lasttarget = target;
}

void InGameTutorialSellectNear::OnEnd() {
  InGameTutorialObject::OnEnd();
  // FollowNearest has no end of its own and would go on moving the pointer after the step.
  following.Stop();
  if (const Ref<PointerController> pointers = PointerController::instance; pointers && target)
    pointers->RemovePointer(target);
}

// --- A place ---

void InGameTutorialVisit::OnTriggerEnter(Collider& visitor) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Use reports started entries only, so a visit before the step begins has no effect.
  if (me && visitor.object.IsBelow(me->object)) Use(false);
}

// --- A full bar ---

bool inGameTutorialGetPoints::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  // The base class activates the object only for entries that unlock it, but Update has to run
  // here in any case.
  object.SetActive(true);
  if (distName.empty()) distName = Scenes::Active();
  started = true;
  return true;
}

void inGameTutorialGetPoints::Update() {
  const Ref<DistrictDetector> detector = DistrictDetector::instance;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Without a detector the scene's name serves as the district. With a detector but no player, the
  // last name stays.
  if (!detector) distName = Scenes::Active();
  else if (me) distName = detector->GetCurrentDistrictName(me->object.Position());
  if (!started || bar->fillAmount != 1) return;
  // Cleared at once, or a bar that stays full would count again in each frame of the delay. The
  // district is stored before the delay, so walking on during it does not change the entry.
  started = false;
  ZAVStorage::Set<std::string>(districtKey, distName);
  Later(this, wateUse, [this] { Use(false); });
}
