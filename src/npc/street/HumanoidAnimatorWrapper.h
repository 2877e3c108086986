#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class AnimationSet;
class Animator;
class WeaponAnimatorWrapper;

/// The way from a scripted character to his animator. His legs follow how he was moved.
class HumanoidAnimatorWrapper : public Component {
 public:
  /// In the place of a fixed speed: it is measured.
  static constexpr float DEFAULT_FIXED_SPEED_STRAIGH = -999, DEFAULT_FIXED_SPEED_SIDE = -999;

  Ref<Animator> animator;
  float maxSpeedStraigh = 5, maxSpeedSide = 5, maxSpeedVertical = 5;  // metres between two measurements that count as 1
  float speedStraighFixed = DEFAULT_FIXED_SPEED_STRAIGH, speedSideFixed = DEFAULT_FIXED_SPEED_SIDE;
  std::string speedStraightName = "SpeedStraight", speedSideName = "SpeedSide";
  float setSpeedsFrequency = 0.1f;  // seconds of real time between them

  float currentSpeedStraigh = 0, currentSpeedSide = 0, currentSpeedVertical = 0;

  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }

  void SetFloat(std::string_view name, float value);
  void Setbool(std::string_view name, bool value);
  void SetTrigger(std::string_view name);
  void SetOverride(const Ref<AnimationSet>& animations);
  /// He moves as one does with that weapon.
  void SetWeapon(const WeaponAnimatorWrapper& weapon);
  void SetSpeeds();

 private:
  Routine KeepMeasuring();

  Vector3 lastPosition;
};
