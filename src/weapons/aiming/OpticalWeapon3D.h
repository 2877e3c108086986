#pragma once

#include "engine/core/Component.h"

/// The sight on a weapon's own model.
// STAND-IN: nobody looks through it
class OpticalWeapon3D : public Component {
 public:
  void ShowAim() {}
  void HideAim() {}
};
