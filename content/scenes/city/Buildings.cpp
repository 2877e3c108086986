#include "content/scenes/city/Buildings.h"

#include "content/world/Fittings.h"

namespace City {
namespace {

constexpr Color shopGlass = Color::Hex(0x5f9fc9);
constexpr float sides[] = {-1, 1};

/// Calls `build` with the middle of the foot of each wall, front first, and its length.
void ForEachWall(const Lot& lot, Vector2 size, const std::function<void(const Lot&, float)>& build) {
  for (int side = 0; side < 4; ++side)
    build(lot.At({}, side).At({0, 0, (side % 2 ? size.x : size.y) / -2}), side % 2 ? size.y : size.x);
}

void ShopFront(const Lot& wall, float length) {
  const int shops = std::max(1, Floored(length / 8));
  const float width = length / static_cast<float>(shops);
  for (int i = 0; i < shops; ++i) {
    const Lot shop = wall.At({width * (static_cast<float>(i) + 0.5f) - length / 2, 0, 0});
    shop.Trim({0, 0.7f, 0}, {width - 2.2f, 2, 0.16f}, shopGlass);
    shop.Trim({0, 0.5f, 0}, {width - 1.9f, 0.2f, 0.4f}, Palette::White);
    for (const float side : sides) shop.Trim({side, 0.7f, 0}, {0.14f, 2, 0.24f}, Palette::White);
    shop.Trim({0, 2.8f, -0.5f}, {width - 1.6f, 0.3f, 1.2f}, shop.Pick(gaudy));
  }
}

}  // namespace

// --- Houses ---

Lot Storeys(const Lot& lot, const Building& building) {
  const auto [width, depth] = building.size;
  const float height = building.Height();
  lot.Solid({}, {width, height, depth});
  lot.Shape({}, {width, storey, depth}, building.wall * Color{0.86f, 0.84f, 0.84f, 1});
  if (building.storeys > 1) lot.Shape({0, storey, 0}, {width, height - storey, depth}, building.wall, building.facade);
  lot.Mass({0, height, 0}, {width + 0.6f, 0.4f, depth + 0.6f}, Palette::Concrete);
  lot.Trim({0, storey - 0.4f, 0}, {width + 0.4f, 0.35f, depth + 0.4f}, Palette::White);
  ForEachWall(lot, building.size, ShopFront);
  return lot.At({0, height + 0.4f, 0});
}

Lot Room(const Lot& lot, Vector2 size, const Color& color) {
  constexpr float height = 3.6f, thickness = 0.3f;
  bool isFront = true;
  ForEachWall(lot, size, [&](const Lot& wall, float length) {
    if (std::exchange(isFront, false)) {
      const float piece = (length - doorSize.x) / 2;
      for (const float side : sides) wall.Mass({side * (length - piece) / 2, 0, 0}, {piece, height, thickness}, color);
      wall.Mass({0, doorSize.y, 0}, {doorSize.x, height - doorSize.y, thickness}, color);
      wall.Trim({0, doorSize.y + 0.1f, -0.5f}, {doorSize.x + 1, 0.2f, 1}, wall.Pick(gaudy));
      wall.Fit([paint = wall.Pick(gaudy)](SceneObject& place) { AddDoor(place, paint); });
    } else {
      wall.Mass({}, {length, height, thickness}, color);
    }
    wall.Trim({length / 2, 0, 0}, {0.5f, height, 0.5f}, Palette::White);
    for (const float side : sides) {
      wall.Trim({side * length * 0.3f, 1.05f, 0}, {1.9f, 1.6f, thickness + 0.08f}, Palette::White);
      wall.Trim({side * length * 0.3f, 1.2f, 0}, {1.6f, 1.3f, thickness + 0.16f}, Palette::WindowGlass);
    }
  });
  lot.Cover({}, size, Palette::Wood, 2);
  lot.Mass({0, height, 0}, {size.x + 0.8f, 0.3f, size.y + 0.8f}, Palette::Plaster);

  const Lot back = lot.At({0, 0, size.y / 2 - 0.8f});
  back.Thing({-2, 0, 0}, {2.6f, 0.55f, 1}, back.Pick(gaudy));
  back.Detail({-2, 0.55f, 0.35f}, {2.6f, 0.5f, 0.3f}, back.Pick(gaudy));
  back.Thing({size.x / 2 - 1.2f, 0, 0.2f}, {1.4f, 2.2f, 0.7f}, Palette::DarkWood);
  lot.Thing({-2, 0, 0}, {0.3f, 0.7f, 0.3f}, Palette::DarkWood);
  lot.Thing({-2, 0.7f, 0}, {1.5f, 0.1f, 1.1f}, Palette::White);
  lot.Fit([size](SceneObject& place) { AddIndoors(place, {size.x - 1, height, size.y - 1}); });
  return lot.At({0, height + 0.3f, 0});
}

Lot Hall(const Lot& lot, Vector3 size, const Color& color) {
  lot.Mass({}, size, color, "Ribs");
  lot.Mass({0, size.y, 0}, {size.x + 0.6f, 0.4f, size.z + 0.6f}, Palette::Stone);
  lot.Trim({}, {size.x + 0.2f, 0.9f, size.z + 0.2f}, Palette::DarkStone);
  lot.Trim({0, size.y - 2, 0}, {size.x + 0.12f, 1, size.z - 3}, Palette::WindowGlass);
  lot.Trim({0, 0, 0}, {6.6f, 4.8f, size.z + 0.3f}, Palette::Yellow);
  lot.Trim({0, 0, 0}, {6, 4.5f, size.z + 0.4f}, Palette::DarkStone);
  return lot.At({0, size.y + 0.4f, 0});
}

// --- Roofs ---

void Gable(const Lot& top, Vector2 size, const Color& color) {
  constexpr float steps = 5;
  const float rise = size.y / 14;
  for (float step = 0; step < steps; ++step)
    top.Mass({0, step * rise, 0}, {size.x + 1.2f, rise, (size.y + 1.4f) * (1 - step / steps)}, color, "Ribs");
  top.Trim({size.x / 4, 0, size.y / 6}, {0.9f, steps * rise + 0.7f, 0.9f}, Palette::Brick);
}

void Eaves(const Lot& top, Vector2 size, const Color& color) {
  for (float step = 0; step < 3; ++step)
    top.Mass({0, step * 0.5f, 0}, {size.x + 4 - 3 * step, 0.5f, size.y + 4 - 3 * step}, color, "Ribs");
  for (const float x : sides)
    for (const float z : sides) {
      const Lot corner = top.At({x * (size.x / 2 + 1.7f), 0, z * (size.y / 2 + 1.7f)});
      corner.Trim({0, 0.3f, 0}, {0.9f, 0.8f, 0.9f}, Palette::Yellow);
      corner.Detail({0, -1, 0}, {0.6f, 0.8f, 0.6f}, Palette::Red);
    }
}

void Vents(const Lot& top) {
  top.Mass({-2, 0, 2}, {4, 2.6f, 4}, Palette::Stone);
  top.Thing({3, 0, -2}, {2, 1.1f, 1.4f}, Palette::Metal);
  top.Shape({-2, 2.6f, 2}, {0.25f, 5, 0.25f}, Palette::Red);
}

// --- Plants ---

void Tree(const Lot& lot, const Color& leaves) {
  const float size = lot.Pick({1.3f, 1.5f, 1.8f});
  lot.Mass({}, {0.55f, 2.2f * size, 0.55f}, Palette::DarkWood);
  lot.Shape({0, 2 * size, 0}, Vector3{2.5f, 1.4f, 2.5f} * size, leaves, "Grass");
  lot.Shape({0.2f, 3.4f * size, 0}, Vector3{1.6f, 0.7f, 1.6f} * size, Lerp(leaves, Palette::Sand, 0.2f), "Grass");
}

void Fir(const Lot& lot) {
  lot.Mass({}, {0.6f, 2.4f, 0.6f}, Palette::DarkWood);
  for (float tier = 0; tier < 4; ++tier)
    lot.Shape({0, 2.2f + tier * 1.6f, 0}, {4.4f - tier * 1.1f, 1.6f, 4.4f - tier * 1.1f}, Palette::Pine);
}

void Palm(const Lot& lot) {
  const float height = lot.Pick({5.5f, 6.5f, 7.5f});
  lot.Mass({}, {0.45f, height, 0.45f}, Palette::Wood);
  lot.Shape({0, height, 0}, {4.4f, 0.3f, 1}, Palette::Leaf);
  lot.Shape({0, height + 0.1f, 0}, {1, 0.3f, 4.4f}, Palette::Leaf);
  for (int side = 0; side < 4; ++side)
    lot.At({}, side).Trim({0, height - 0.5f, 2.4f}, {0.8f, 0.6f, 0.9f}, Palette::Grass);
  lot.Trim({0, height - 0.45f, 0}, {0.9f, 0.45f, 0.9f}, Palette::DarkWood);
}

void FlowerBed(const Lot& lot, Vector2 size) {
  lot.Thing({}, {size.x, 0.35f, size.y}, Palette::Stone);
  lot.Detail({0, 0.35f, 0}, {size.x - 0.4f, 0.2f, size.y - 0.4f}, Palette::Leaf);
  for (int i = 0; i < 7; ++i) {
    const float along = static_cast<float>(i - 3) / 8, across = i % 2 ? 0.2f : -0.2f;
    lot.Detail({along * size.x, 0.55f, across * size.y}, {0.3f, 0.2f, 0.3f}, lot.Pick(gaudy, i % 2));
  }
}

// --- Furniture ---

void Lamp(const Lot& lot) {
  lot.Thing({}, {0.2f, 5.4f, 0.2f}, Palette::Card);
  lot.Detail({0, 5.4f, -0.7f}, {0.4f, 0.16f, 1.8f}, Palette::Card);
  lot.Detail({0, 5.25f, -1.2f}, {0.32f, 0.15f, 0.7f}, Palette::Yellow);
}

void Bench(const Lot& lot) {
  lot.Thing({0, 0.38f, 0}, {2, 0.12f, 0.6f}, Palette::Wood);
  lot.Detail({0, 0.6f, 0.3f}, {2, 0.4f, 0.1f}, Palette::Wood);
  for (const float side : sides) lot.Detail({side * 0.8f, 0, 0.06f}, {0.12f, 0.62f, 0.56f}, Palette::Card);
}

void Stall(const Lot& lot) {
  lot.Mass({}, {3.6f, 1, 1.6f}, Palette::Wood);
  lot.Shape({0, 2.6f, 0}, {4.2f, 0.25f, 3}, lot.Pick(gaudy));
  for (const float side : sides) {
    lot.Trim({side * 1.65f, 1, 0}, {0.14f, 1.6f, 0.14f}, Palette::DarkWood);
    lot.Trim({side * 0.9f, 2.57f, 0}, {0.7f, 0.31f, 3.06f}, Palette::White);
    lot.Detail({side * 0.75f, 1, 0}, {1.2f, 0.25f, 1}, lot.Pick(gaudy, 2 + Rounded(side)));
  }
}

void Parasol(const Lot& lot) {
  lot.Thing({}, {0.12f, 2.5f, 0.12f}, Palette::White);
  lot.Trim({0, 2.4f, 0}, {3, 0.2f, 3}, lot.Pick(gaudy));
  lot.Trim({0, 2.6f, 0}, {1.6f, 0.2f, 1.6f}, Palette::White);
  lot.Thing({0, 0.7f, 0}, {1.2f, 0.08f, 1.2f}, Palette::White);
  for (const float side : sides) lot.Detail({side * 1.1f, 0, 0}, {0.5f, 0.45f, 0.5f}, lot.Pick(gaudy));
}

void Fountain(const Lot& lot) {
  ForEachWall(lot, {7, 7}, [](const Lot& rim, float) { rim.Mass({0.3f, 0, 0}, {7, 0.6f, 0.6f}, Palette::Plaster); });
  lot.Mass({}, {6.4f, 0.4f, 6.4f}, Palette::Water);
  lot.Mass({}, {1, 2, 1}, Palette::Plaster);
  lot.Shape({0, 1.7f, 0}, {3, 0.35f, 3}, Palette::Plaster);
  lot.Trim({0, 2.05f, 0}, {2.5f, 0.05f, 2.5f}, Palette::Water);
  lot.Fit(AddSpray);
}

void Container(const Lot& lot, const Color& color) { lot.Mass({}, {10, 2.8f, 2.8f}, color, "Ribs"); }

void Crates(const Lot& lot) {
  lot.Thing({}, {1.5f, 1.5f, 1.5f}, Palette::Wood);
  lot.Thing({1.4f, 0, 0.3f}, {1.1f, 1, 1.1f}, Palette::DarkWood);
  lot.Thing({0.1f, 1.5f, 0}, {0.9f, 0.9f, 0.9f}, Palette::Sand);
}

void Fence(const Lot& lot, float length, const Color& color) {
  lot.Solid({}, {length, 1, 0.15f});
  for (const float y : {0.35f, 0.75f}) lot.Trim({0, y, 0}, {length, 0.16f, 0.08f}, color);
  const float gap = length / std::ceil(length / 3);
  for (float x = -length / 2; x < length / 2 + 0.1f; x += gap) lot.Trim({x, 0, 0}, {0.18f, 1.1f, 0.18f}, color);
}

}  // namespace City
