#pragma once

#include "engine/core/Component.h"

class Camera;
class FlyCamera;
class MoveCamera;
class OpticalAimer;
class SmoothFollow2;
class ThirdPersonCameraCS;
class TouchCamera;

/// Behind the buttons of the scene "Cameras": lets the local player try what no match offers.
class CameraTryout : public Component {
 public:
  Ref<Camera> spare;  // which all of them but the flying one move
  Ref<SmoothFollow2> trailing;
  Ref<TouchCamera> orbiting;
  Ref<MoveCamera> dragged;
  Ref<FlyCamera> flying;

  void Own();
  void Follow();
  void Trail();
  void Orbit();
  void Drag();
  void Fly();
  void Scope();
  void Crosshair();
  void Jetpack();

 private:
  void ShowInstead(Camera& camera);

  Ref<ThirdPersonCameraCS> _following;
  Ref<OpticalAimer> _scope;
};
