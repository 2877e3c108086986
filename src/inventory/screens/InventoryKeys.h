#pragma once

#include "engine/widgets/touch/KeyFingers.h"

/// The keys of an inventory panel, which join those of the HUD; and the wheel of the mouse, which steps through the
/// weapons.
class InventoryKeys : public Component {
 public:
  std::vector<KeyFinger> keys;

  void Start() override;
  void Update() override;
};
