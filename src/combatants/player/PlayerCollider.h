#pragma once

#include "engine/physics/Collider.h"

/// One collider of a character, and whether it was on before all of them were switched off.
struct PlayerCollider {
  Ref<Collider> collider;
  bool isEnabled = false;

  void SaveProperties(Collider& saved) {
    collider = saved;
    isEnabled = saved.IsEnabled();
  }
};
