#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

/// A lift leads up the lookout, and a zip line from there down to the market.
void Plaza(const Lot& lot) {
  constexpr Building lookout{{16, 16}, 8, pastels[0]};
  Pave(lot, Palette::Sand);
  const Lot roof = Storeys(lot.At({12, 0, 12}), lookout);
  const float height = lookout.Height() + 0.4f;
  lot.At({1.9f, 0, 12}, 1).Fit([height](SceneObject& place) { AddElevator(place, height); });
  Fence(roof.At({0, 0, 8}), 16);
  Fence(roof.At({8, 0, 0}, 1), 16);
  for (const float side : {-4.8f, 4.8f}) {
    Fence(roof.At({side, 0, -8}), 6.4f);
    Fence(roof.At({-8, 0, side}, 1), 6.4f);
  }
  Parasol(roof.At({4, 0, 4}));
  Bench(roof.At({-2, 0, 6}));
  roof.Mass({0, -0.3f, -9.9f}, {3.2f, 0.3f, 3.2f}, Palette::Wood);
  roof.At({0, 0, -10.6f}).Fit([height](SceneObject& place) { AddZipLine(place, {-76, 0.1f - height, -9.4f}); });

  Fountain(lot.At({-8, 0, -8}));
  Cafe(lot.At({-16, 0, 18}));
  for (const float x : {-22.0f, 6.0f, 14.0f, 22.0f}) Tree(lot.At({x, 0, -22}), x == 14 ? Palette::Pink : Palette::Leaf);
  for (const float x : {10.0f, 18.0f}) {
    Bench(lot.At({x, 0, -21}, 2));
    FlowerBed(lot.At({x, 0, -6}), {5, 2});
  }
}

void Towers(const Lot& lot) {
  constexpr Color glazes[] = {Palette::White, pastels[3], pastels[2], pastels[0], pastels[5]};
  Pave(lot, Palette::Concrete);
  const int gap = static_cast<int>(lot.Chance() % 4);
  for (int side = 0; side < 4; ++side) {
    const Lot corner = lot.At({}, side).At({-14, 0, -14});
    if (side == gap) {
      Cafe(corner.At({0, 0, 4}));
      Tree(corner.At({9, 0, -8}));
      continue;
    }
    const char* facade = corner.Pick({"Glazing", "Glazing", "Windows"}, 1);
    const Lot top = Storeys(corner, {{20, 20}, corner.Pick({6, 8, 10, 13, 16}), corner.Pick(glazes, 2), facade});
    const float crown = corner.Pick({8.0f, 12.0f, 20.0f}, 3) - 0.4f;
    top.Mass({}, {12, crown, 12}, corner.Pick(glazes, 2), facade);
    top.Mass({0, crown, 0}, {12.6f, 0.6f, 12.6f}, corner.Pick(gaudy));
    Vents(top.At({0, crown + 0.6f, 0}));
  }
}

}  // namespace

void BuildTowers(const Lot& lot, int column, int row) { column == 0 && row == 1 ? Plaza(lot) : Towers(lot); }

}  // namespace City
