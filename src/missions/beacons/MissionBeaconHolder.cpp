/*
 * Looks after two beacons: the closest one, which greets the player and turns to him, and the
 * sought one, which gets a marker. Look chooses both once a second, while Update turns the figure
 * every frame. The sought one is the giver named in ManagerMissions::soughtGiver or, after LeadOn,
 * the nearest that is visible. Reaching it or having a current mission clears the name and the
 * leading alike.
 */
#include "missions/beacons/MissionBeaconHolder.h"

#include <algorithm>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/storage/settings.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/windows/GameTopWindow.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/story/ManagerMissions.h"
#include "tutorial/guided/InGameTutorial.h"

// Start hands this operation to CallLater as a string, so a new name has to be given in both
// places.
DESCRIBE(MissionBeaconHolder, Component) { OPERATION(LeadOn); }

thread_local Ref<MissionBeaconHolder> MissionBeaconHolder::instance;

namespace {

constexpr const char* lesson = "new_mission_Tutorial";

float ToPlayer(const MissionBeacon& beacon) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Without a player every beacon is infinitely far away, so none is near and none is sought.
  return me ? Distance(beacon.object.Position(), me->object.Position()) : Infinity;
}

}  // namespace

void MissionBeaconHolder::Wake() {
  instance = this;
  missionBeaconList = object.FindAllBelow<MissionBeacon>(Among::All);
}

void MissionBeaconHolder::Start() {
  StartRoutine(Look());
  constexpr float untilTheyAreBack = 3.5f;
  for (Event<>* end : {&ManagerMissions::completeMission, &ManagerMissions::stopMission})
    end->Add(this, [this] { CallLater("LeadOn", untilTheyAreBack); });
  if (InGameTutorial::HasEnded(lesson)) CallLater("LeadOn", untilTheyAreBack);  // else that leads him
  if (const Ref<GameTopWindow> top = GameTopWindow::instance)
    InGameTutorial::StartTutorial(lesson, *top->object.Parent(), "", false);
}

Routine MissionBeaconHolder::Look() {
  for (;;) {
    co_await Seconds(1);
    // Kept to see whether the player has just come to this beacon, which makes it greet at once.
    const Ref<MissionBeacon> before = closesMissionBeacon;
    closesMissionBeacon = Nearest();
    if (closesMissionBeacon) Greet(closesMissionBeacon != before);
    LeadHim();
  }
}

/// Whom he has chosen comes first. It ends once the player is with him, or has taken another mission.
void MissionBeaconHolder::LeadHim() {
  constexpr float withHim = 7;
  // A reference, so that the clear() below empties the manager's own string and the choice does
  // not return at the next pass.
  std::string& chosen = ManagerMissions::soughtGiver;
  const auto isChosen = [&](const Ref<MissionBeacon>& beacon) {
    // A chosen giver who is out of sight does not match; then the leading, if it is on, decides.
    return beacon->visible && beacon->object.name == chosen;
  };
  const auto giver = std::ranges::find_if(missionBeaconList, isChosen);
  if (giver != missionBeaconList.end()) soughtBeacon = *giver;
  else soughtBeacon = _leadsOn ? NearestWithWork() : nullptr;
  if (ManagerMissions::currMission || (soughtBeacon && ToPlayer(*soughtBeacon) < withHim)) {
    chosen.clear();
    soughtBeacon = nullptr;
    _leadsOn = false;
  }
  PointTo(soughtBeacon);
}

/// Another one takes the place of the last only once he is clearly nearer, or the marker would jump to and fro.
Ref<MissionBeacon> MissionBeaconHolder::NearestWithWork() const {
  const auto way = [&](const Ref<MissionBeacon>& beacon) {
    // The present one counts with 0.7 of its distance. If it is 100 away, another has to be nearer
    // than 70 to replace it.
    return beacon->visible ? ToPlayer(*beacon) * (beacon == soughtBeacon ? 0.7f : 1) : Infinity;
  };
  const auto nearest = std::ranges::min_element(missionBeaconList, {}, way);
  // min_element also returns a beacon when all of them are hidden, so an infinite distance has to
  // be sorted out here.
  return nearest != missionBeaconList.end() && way(*nearest) < Infinity ? *nearest : nullptr;
}

void MissionBeaconHolder::PointTo(const Ref<MissionBeacon>& giver) {
  const Ref<PointerController> pointers = PointerController::instance;
  if (!pointers) return;
  if (!giver) {
    // One that is out of view with the rest of the HUD goes later.
    if (_pointer && _pointer->object.IsActive()) pointers->RemovePointer(std::exchange(_pointer, nullptr));
    return;
  }
  const Vector3 place = giver->object.Position() + 2.5f * Vector3::Up;
  // A marker that exists is moved; adding one at each pass would pile them up.
  if (_pointer) _pointer->SetNewTargetVector(place);
  else _pointer = pointers->AddPointer(place, PointerController::LookOnMap("Mission"));
}

Ref<MissionBeacon> MissionBeaconHolder::Nearest() const {
  Ref<MissionBeacon> nearest;
  if (!settings::offlineMode()) return nearest;
  // The limit to begin with: a beacon 20 or more away is never the closest. Each hit lowers it to
  // its own distance.
  float distance = 20;
  for (const Ref<MissionBeacon>& beacon : missionBeaconList)
    if (const float away = ToPlayer(*beacon); away < distance) {
      distance = away;
      nearest = beacon;
    }
  return nearest;
}

/// As the player comes, and then now and again.
void MissionBeaconHolder::Greet(bool hasJustCome) {
  constexpr int passesBetween = 5;
  // After a greeting five passes only count up, 0 to 5, and the sixth greets again. With a pass a
  // second that is about every six seconds.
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
  // Without the height the figure turns on the spot and does not tilt towards a player above or
  // below.
  towards.y = 0;
  // So close there is no usable direction to look in.
  if (towards.Length() < 0.1f) return;
  // Covers a share of the remaining turn each frame, so it slows down towards the end. At 60
  // frames a second the share is 5/60, about 8 percent.
  figure.SetRotation(Lerp(figure.Rotation(), Quaternion::Look(towards), 5 * Clock::FrameTime()));
}
