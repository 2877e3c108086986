#include "content/scenes/city/Buildings.h"

#include "content/scenes/city/Furniture.h"
#include "content/world/Fittings.h"
#include "content/world/Props.h"

namespace City {
namespace {

constexpr Color shopGlass = Color::Hex(0x5f9fc9);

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

Lot Room(const Lot& lot, Vector2 size, const Color& color, DoorKind door) {
  constexpr float height = 3.6f, thickness = 0.3f;
  bool isFront = true;
  ForEachWall(lot, size, [&](const Lot& wall, float length) {
    if (std::exchange(isFront, false)) {
      const float piece = (length - doorSize.x) / 2;
      for (const float side : sides) wall.Mass({side * (length - piece) / 2, 0, 0}, {piece, height, thickness}, color);
      wall.Mass({0, doorSize.y, 0}, {doorSize.x, height - doorSize.y, thickness}, color);
      wall.Trim({0, doorSize.y + 0.1f, -0.5f}, {doorSize.x + 1, 0.2f, 1}, wall.Pick(gaudy));
      wall.Fit([paint = wall.Pick(gaudy), door](SceneObject& place) { AddDoor(place, paint, door); });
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

void Cafe(const Lot& lot) {
  const Lot top = Room(lot, {10, 8}, lot.Pick(pastels));
  Parasol(top.At({-1.5f, 0, 0}));
  Ladder(lot.At({0, 0, 4}, 2), 3.9f);
  for (const float x : {-4.0f, 4.0f}) Parasol(lot.At({x, 0, -7.5f}));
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

void Ladder(const Lot& foot, float height) {
  foot.Fit([height](SceneObject& place) { AddLadder(place, {0, 0, -0.45f}, height); });
}

}  // namespace City
