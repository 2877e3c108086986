#pragma once

#include "engine/maths/Quaternion.h"
#include "inventory/chests/TypeChest.h"

/// A place where loot is generated.
struct ChestPoint {
  TypeChest type = TypeChest::LOW;
  Vector3 chestPosition;
  Quaternion chestRotation;
  int minItem = 0, maxItem = 0;
  int chestGroup = 0;  // for whoever authors them
  bool allowDuplicates = false;
};
