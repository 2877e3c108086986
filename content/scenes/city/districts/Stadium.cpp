#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Pitch(const Lot& lot, Vector2 size, const Color& color) {
  lot.Cover({}, size + Vector2{0.6f, 0.6f}, Palette::White, 1);
  for (const int end : {0, 2}) {
    const Lot half = lot.At({}, end);
    half.Cover({0, 0, size.y / -4 - 0.08f}, {size.x, size.y / 2 - 0.16f}, color, 2);
    for (const float x : {-2.5f, 2.5f}) half.Thing({x, 0, size.y / -2}, {0.2f, 2.4f, 0.2f}, Palette::White);
    half.Detail({0, 2.4f, size.y / -2}, {5.2f, 0.2f, 0.2f}, Palette::White);
  }
}

void Stadium(const Lot& lot, bool isMain) {
  Pave(lot, isMain ? Palette::Brick : Palette::Concrete);
  Pitch(lot, {22, 36}, isMain ? Palette::Grass : lot.Pick({Palette::Cyan, Palette::Orange, Palette::Leaf}));
  for (const int side : {1, 3}) {
    const Lot stand = lot.At({}, side);
    for (int row = 0; row < (isMain ? 12 : 5); ++row) {
      const auto step = static_cast<float>(row);
      stand.Mass({0, 0, -13.5f - step}, {40, 0.45f * (step + 1), 1},
                 row / 2 % 2 ? Palette::White : stand.Pick(gaudy, side));
    }
    for (const float x : {-23.0f, 23.0f}) {
      if (!isMain) Tree(stand.At({x * 0.8f, 0, -22.5f}));
      stand.Mass({x, 0, -23}, {0.7f, 20, 0.7f}, Palette::Metal);
      stand.Shape({x, 20, -23}, {4, 2.4f, 1}, Palette::White, "Bright");
    }
    if (!isMain) continue;
    stand.Mass({0, 0, -25.3f}, {42, 11, 0.6f}, Palette::Blue, "Ribs");
    stand.Mass({0, 11, -20.5f}, {43, 0.5f, 11}, Palette::White, "Ribs");
  }
}

}  // namespace

void BuildStadium(const Lot& lot, int column, int row) { Stadium(lot.At({}, column), column == row); }

}  // namespace City
