#pragma once

#include "engine/core/Component.h"

class Camera;
class CameraForCar;
class CarCamera;
class FlyCamera;
class MoveCamera;
class OpticalAimer;
class SmoothFollow2;
class SmoothRotate;
class ThirdPersonCameraCS;
class TouchCamera;

/// Behind the buttons of the range's stand for cameras: lets the local player try what no match offers.
class CameraTryout : public Component {
 public:
  Ref<Camera> spare;  // which all of them but the flying one move
  Ref<SmoothFollow2> trailing;
  Ref<TouchCamera> orbiting;
  Ref<MoveCamera> dragged;
  Ref<FlyCamera> flying;
  Ref<SmoothRotate> chasing;
  Ref<CameraForCar> towed;  // these two follow the yard's car
  Ref<CarCamera> racing;

  void Own();
  void Follow();
  void Trail();
  void Orbit();
  void Drag();
  void Fly();
  void Chase();
  void Tow();
  void Race();
  void Scope();
  void Crosshair();
  void Jetpack();

 private:
  void ShowInstead(Camera& camera);

  Ref<ThirdPersonCameraCS> _following;
  Ref<OpticalAimer> _scope;
};
