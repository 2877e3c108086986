#pragma once

#include <vector>

#include "engine/core/SceneObject.h"

class BoxCollider;
class Camera;
class Panel;

/// What a finger meets: the topmost collider of the interface.
struct TouchHit {
  Ref<SceneObject> object;
  Ref<Camera> camera;
  Vector3 point;  // in the world
};

/// All that takes touches at this moment. Finding it takes longer than meeting it, so whoever tries many points keeps
/// it as long as nothing changes.
class TouchTargets {
 public:
  TouchTargets();
  TouchHit HitAt(Vector2 screenPoint) const;

 private:
  struct Target {
    Ref<BoxCollider> box;
    Ref<Panel> panel;
  };

  void AddBelow(SceneObject& object, const Ref<Panel>& panel);

  std::vector<Target> _all;
};
