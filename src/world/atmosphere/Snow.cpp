/*
 * One component places the falling snow by the view, another draws lots from time to time on
 * whether it falls, and a third allows it in one district. Checks, rooms and districts switch it
 * through SnowEnabler::Snow, which refuses to start it in a room. Going in ends the snow at once;
 * coming out leaves it to the next check.
 */
#include "world/atmosphere/Snow.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/maths/Random.h"
#include "foundation/start/Device.h"
#include "world/city/DistrictDetector.h"
#include "world/objects/Triggers.h"

DESCRIBE(SnowController, Component) {
  FIELD(upOffset);
  FIELD(frontOffset);
}

DESCRIBE(SnowEnabler, Component) {
  FIELD(particleObject);
  FIELD(timeCheck);
  FIELD(snowProbality);
}

DESCRIBE(SnowyDistrict, Component) {
  FIELD(snow).Required();
  FIELD(district);
}

thread_local Ref<SnowEnabler> SnowEnabler::instance;

// --- Where it falls ---

Routine SnowController::MeasureSpeed() {
  for (;;) {
    if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) {
      const Vector3 way = me->object.Position() - std::exchange(lastPlayerPosition, me->object.Position());
      playerSpeed = Dot(way, way);
    }
    co_await Seconds(0.1);
  }
}

void SnowController::Update() {
  // Compared with squared ways in a tenth of a second, so they stand for speeds of about 3.2 and
  // 17 a second. Above the second the offset grows from 25 to 45.
  constexpr float walking = 0.1f, driving = 3;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Ref<CameraModeControl> view = CameraModeControl::instance;
  if (!me || !view) return;
  Vector3 place = view->object.Position();
  if (playerSpeed > walking) place += view->object.Forward() * (frontOffset * (playerSpeed > driving ? 1.8f : 1));
  place.y = me->object.Position().y + upOffset;
  object.SetPose(place, Quaternion::Euler(90, 0, 0));
}

// --- Whether it does ---

void SnowEnabler::Wake() {
  instance = this;
  RoomTrigger::PlayerInRoom.Add(this, &SnowEnabler::SwitchParticle);
  if (!Device::isWeakDevice()) return;
  // A chance of 0 keeps the snow off even if DevSnow enables the component again.
  snowProbality = 0;
  SetEnabled(false);
  if (particleObject) particleObject->SetActive(false);
}

void SnowEnabler::OnEnable() {
  // Ends the older loop, so that two never draw lots side by side after the component is enabled
  // anew.
  checkSnow.Stop();
  checkSnow = StartRoutine(CheckSnow());
}

Routine SnowEnabler::CheckSnow() {
  for (;;) {
    const bool isWanted = snowProbality > Random::Shared().Value() && Screen::QualityLevel() > 0;
    if (isWanted != particleActive) Snow(isWanted);
    co_await Seconds(timeCheck);
  }
}

void SnowEnabler::SwitchParticle(bool inRoom) {
  if (inRoom && particleActive) Snow(false);
}

void SnowEnabler::Snow(bool val) {
  // Returns before particleActive changes, so the next check that wants snow tries again.
  if (val && RoomTrigger::playerInRoom) return;
  particleActive = val;
  if (particleObject) particleObject->SetActive(val);
}

// --- In one district ---

void SnowyDistrict::Update() {
  const Ref<DistrictDetector> city = DistrictDetector::instance;
  const bool isHere = city && city->currentDistrictName == district;
  if (isHere == snow->object.IsActiveSelf()) return;
  // Comes before the object is switched off, so that IsSnowing does not go on saying yes for a
  // district the player has left.
  if (!isHere) snow->Snow(false);
  snow->object.SetActive(isHere);
}
