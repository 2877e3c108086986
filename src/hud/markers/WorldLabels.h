#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"

class Camera;
class Collider;
class Slider;

// What ties a thing on the screen to a thing in the world.

/// Keeps its object over one of the world.
class UIFollowTarget : public Component {
 public:
  Ref<SceneObject> target;
  Ref<Camera> gameCamera, uiCamera;  // else those that draw the two
  Ref<SceneObject> nick;             // shown while it is visible
  bool isVisible = true;

  void Start() override;
  void LateUpdate() override;

 protected:
  virtual void OnUpdate([[maybe_unused]] bool isVisible) {}
};

/// Marks the nearest of some parked vehicles while the local player is in its trigger. All groups share one marker.
class StaticCarGroupIndicator : public Component {
 public:
  float distanceForShow = 3;
  Vector3 offset{0, 2, 0};
  std::vector<Ref<SceneObject>> staticObj;  // else its children
  Ref<SceneObject> _indicatorPrefab;

  void Start() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  SceneObject& Indicator() const;
  Routine CheckDistance(Ref<SceneObject> player);

  static thread_local Ref<SceneObject> _indicator;
  RoutineHandle _chkDistance;
};

/// What is left of the local player's invisibility. Off until somebody shows it.
class InvisibleIndicator : public Component {
 public:
  static thread_local Ref<InvisibleIndicator> instance;

  Ref<Slider> slider;
  float maxTime = 0;

  void SetTime(float seconds);

  void Wake() override;
};

/// Marks what is moved out of sight while a fixed camera shows the level.
class InvisibleItemUI : public Component {};
/// The same for what belongs to the inventory, which the view of a dead player leaves alone.
class CustomInvisibleItemUI : public Component {};
