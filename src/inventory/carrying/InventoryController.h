#pragma once

#include "engine/core/Component.h"

class PlayerInventory;

/// Keeps the inventory of the local player; none before he has one.
// STAND-IN: it makes and fills no inventory
class InventoryController : public Component {
 public:
  static thread_local Ref<InventoryController> instance;

  Ref<::PlayerInventory> PlayerInventory;

  void Wake() override { instance = this; }
};
