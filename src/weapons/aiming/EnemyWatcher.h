#pragma once

#include "engine/core/Component.h"
#include "engine/physics/Layers.h"

class Mortal;

/// Knows whom its character looks at.
// STAND-IN: it watches nobody
class EnemyWatcher : public Component {
 public:
  LayerMask collisionLayer = Layers::None;
  Ref<Mortal> mortalLookTarget;  // of the local player only
};
