#pragma once

#include "engine/core/Component.h"

class Mortal;

/// Knows whom its character looks at.
// STAND-IN: it watches nobody
class EnemyWatcher : public Component {
 public:
  Ref<Mortal> mortalLookTarget;  // of the local player only
};
