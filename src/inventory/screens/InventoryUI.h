#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// The inventory window of a match.
// STAND-IN: only its event; there is no window
class InventoryUI : public Component {
 public:
  /// It opens, or closes.
  static thread_local Event<bool> openInventory;
};
