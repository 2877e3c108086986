#include "content/scenes/city/Furniture.h"

#include "content/world/Fittings.h"

namespace City {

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
