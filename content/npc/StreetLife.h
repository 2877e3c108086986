#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Shapes.h"

class MobSpawner;
class SceneObject;

/// A block of houses, as those see it who walk around it.
struct WalkedBlock {
  int column, row;
  std::array<Vector3, 4> corners;                   // of the free way, from the south-west on, clockwise
  std::vector<std::pair<const char*, int>> groups;  // of "MobGrops/", with their weights
  std::optional<Vector3> square{};                  // a free place amid it, which people cross
};

/// People who walk around the blocks and across the streets between them, offline. It comes last: their ways are baked
/// from the solid boxes that stand below `level` by then, as far as they lie within `bounds`.
MobSpawner& AddStreetLife(const SceneObject& level, const Bounds& bounds, const std::vector<WalkedBlock>& blocks);

/// On some of these places, each looking another way.
void AddFakeZombies(const std::vector<Vector3>& places, int count);
void AddDummy(Vector3 place, float turn);
