#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"
#include "engine/physics/Layers.h"

class Mortal;

/// Knows whom the local player looks at, and along which ray.
class EnemyWatcher : public Component {
 public:
  LayerMask collisionLayer = Layers::None;
  Ref<Mortal> mortalLookTarget;  // the camera rig writes it

  /// From the camera that he shoots by, through the crosshair. Without one it has no direction.
  Ray FromCenterScreenToAimHUD() const;
};
