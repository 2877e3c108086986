#pragma once

#include "engine/core/Component.h"

class CarBehavior;
class Wheel;

/// Rolls and steers a wheel of another player's car by what is guessed of its movement. It steers about its own z.
class OnlineWheel : public Component {
 public:
  Ref<SceneObject> TargetWheel;
  bool steerWheel = false;
  Ref<CarBehavior> carBehavior;  // set by the car

  void Update() override;
};

/// Shows what a wheel of the car controller does. Of the three rotations the first one that is set counts.
class CopyWheelTransform : public Component {
 public:
  Ref<SceneObject> wheelTransform;
  Ref<Wheel> wheelCollider;
  bool copyYposition = false;
  bool copyXrotation = false, copyYrotation = false, copyAllRotation = false;

  void Update() override;

 private:
  float _rolled = 0;  // degrees
};
