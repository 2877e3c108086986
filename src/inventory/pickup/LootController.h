#pragma once

#include "engine/core/Component.h"
#include "inventory/items/ItemBase.h"

/// What lies about to be picked up.
// STAND-IN: nothing is dropped or picked up
class LootController : public Component {
 public:
  static thread_local Ref<LootController> instance;

  /// All that the local player carries, into a chest at his feet. In battle royale only.
  void ThorwAllItems() {}
  void ThrowItem(const ItemPtr&) {}

  void Wake() override { instance = this; }
};
