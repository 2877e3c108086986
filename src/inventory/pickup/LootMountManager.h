#pragma once

#include "engine/core/Component.h"

/// Shows on a character what he carries.
// STAND-IN: nothing is shown
class LootMountManager : public Component {
 public:
  void ShowMount() {}
  void HideMount() {}
};
