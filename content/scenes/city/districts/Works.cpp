#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

void Chimney(const Lot& lot, int rings) {
  lot.Solid({}, {3, 5.0f * static_cast<float>(rings), 3});
  for (int i = 0; i < rings; ++i)
    lot.Shape({0, 5.0f * static_cast<float>(i), 0}, {3, 5, 3}, i % 2 ? Palette::White : Palette::Red);
}

/// Low enough to jump into, with a beam across for the daring.
void Vat(const Lot& lot) {
  FromEachSide(lot, [](const Lot& side) {
    side.Mass({0.25f, 0, -5}, {10, 0.36f, 0.5f}, Palette::Yellow);
    for (float x = -4; x <= 4; x += 1.6f) side.Trim({x, 0, -5}, {0.8f, 0.37f, 0.52f}, Palette::Ink);
  });
  lot.Shape({}, {9.5f, 0.24f, 9.5f}, Palette::Green, "Bright");
  lot.Mass({2.5f, 0.26f, 0}, {0.5f, 0.12f, 9.6f}, Palette::Metal);
  lot.Fit([](SceneObject& place) { AddDeathZone(place, {8.8f, 0.5f, 8.8f}); });
  lot.Fit([](SceneObject& place) { AddFumes(place, 4.2f); });
}

void Works(const Lot& lot, bool hasVat) {
  Pave(lot, Palette::Stone);
  const Lot roof = Hall(lot.At({-4, 0, 12}), {38, 9, 22}, lot.Pick({Palette::Brick, Palette::Metal, Palette::Orange}));
  for (float x = -14; x <= 14; x += 7) roof.Mass({x, 0, 0}, {3.4f, 2, 16}, Palette::WindowGlass, "Ribs");
  Ladder(lot.At({-14, 0, 1}), 9.4f);
  Chimney(lot.At({21, 0, 18}), 7);
  Chimney(lot.At({21, 0, 8}), 5);
  for (const float x : {8.0f, 19.0f}) {
    lot.Mass({x, 0, -16}, {8, 8, 6}, Palette::White, "Ribs");
    lot.Mass({x, 0, -16}, {6, 8.6f, 8}, Palette::White, "Ribs");
    lot.Trim({x, 5.5f, -6}, {0.8f, 0.8f, 14}, Palette::Yellow);
  }
  Crates(lot.At({-3, 0, -8}));
  const Lot yard = lot.At({-15, 0, -15});
  if (!hasVat) return Vents(Room(yard, {10, 9}, Palette::Concrete));
  Vat(yard);
}

}  // namespace

void BuildWorks(const Lot& lot, int column, int row) { Works(lot.At({}, column + 2 * row), column == 0 && row == 0); }

}  // namespace City
