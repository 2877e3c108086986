/*
 * Turns the way a character was moved into walking values for his animator, and passes other
 * settings straight on. While he is enabled, KeepMeasuring calls SetSpeeds at a fixed interval of
 * real time, and each measurement starts from the position that the last one stored.
 */
#include "npc/street/HumanoidAnimatorWrapper.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/ZAVUtils.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"

DESCRIBE(HumanoidAnimatorWrapper, Component) {
  FIELD(animator).Required();
  FIELD(maxSpeedStraigh);
  FIELD(maxSpeedSide);
  FIELD(maxSpeedVertical);
  FIELD(speedStraighFixed);
  FIELD(speedSideFixed);
  FIELD(speedStraightName);
  FIELD(speedSideName);
  FIELD(setSpeedsFrequency);
}

void HumanoidAnimatorWrapper::SetFloat(std::string_view name, float value) { animator->SetFloat(name, value); }

void HumanoidAnimatorWrapper::Setbool(std::string_view name, bool value) { animator->SetBool(name, value); }

void HumanoidAnimatorWrapper::SetTrigger(std::string_view name) { animator->SetTrigger(name); }

void HumanoidAnimatorWrapper::SetOverride(const Ref<AnimationSet>& animations) { animator->animations = animations; }

void HumanoidAnimatorWrapper::SetWeapon(const WeaponAnimatorWrapper& weapon) {
  SetOverride(weapon.onlineOverrideController ? weapon.onlineOverrideController : weapon.overrideController);
}

void HumanoidAnimatorWrapper::OnEnable() {
  // Without this, a move made while he was disabled would count as one great step.
  lastPosition = object.Position();
  StartRoutine(KeepMeasuring());
}

Routine HumanoidAnimatorWrapper::KeepMeasuring() {
  for (;; co_await ZAVUtils::WaitForRealSeconds(setSpeedsFrequency)) SetSpeeds();
}

void HumanoidAnimatorWrapper::SetSpeeds() {
  // This is the distance since the last measurement, not divided by time, so another
  // setSpeedsFrequency also needs other maximum speeds. Half a metre forward with a maximum of 5
  // gives 0.1, and 6 metres are cut to 1.
  const Vector3 velocity = object.DirectionToLocal(object.Position() - std::exchange(lastPosition, object.Position()));
  const auto share = [](float way, float most) { return std::clamp(way / most, -1.0f, 1.0f); };
  // A fixed speed goes to the animator as it is, without being limited to the range from -1 to 1.
  currentSpeedStraigh =
      speedStraighFixed != DEFAULT_FIXED_SPEED_STRAIGH ? speedStraighFixed : share(velocity.z, maxSpeedStraigh);
  currentSpeedSide = speedSideFixed != DEFAULT_FIXED_SPEED_SIDE ? speedSideFixed : share(velocity.x, maxSpeedSide);
  currentSpeedVertical = share(velocity.y, maxSpeedVertical);
  SetFloat(speedStraightName, currentSpeedStraigh);
  SetFloat(speedSideName, currentSpeedSide);
}
