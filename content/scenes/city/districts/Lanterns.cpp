#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Pagoda(Lot lot, float width, int tiers) {
  for (int tier = 0; tier < tiers; ++tier, width -= 2) {
    lot.Mass({}, {width, 4.6f, width}, Palette::Red);
    lot.Trim({0, 2, 0}, {width + 0.2f, 1.6f, width - 3}, Palette::Yellow);
    lot.Trim({0, 2, 0}, {width - 3, 1.6f, width + 0.2f}, Palette::Yellow);
    lot = lot.At({0, 4.6f, 0});
    Eaves(lot, {width, width}, Palette::Pine);
  }
  lot.Shape({}, {0.5f, 6, 0.5f}, Palette::Yellow);
}

void Lanterns(const Lot& lot, bool hasPagoda) {
  Pave(lot, pastels[0]);
  if (hasPagoda) Pagoda(lot, 15, 5);
  else Fountain(lot);
  FromEachSide(lot, [&](const Lot& side) {
    const Lot house = side.At({-16, 0, -16});
    if (hasPagoda) Tree(house, Palette::Pink);
    else
      Eaves(Storeys(house, {{16, 16}, house.Pick({2, 3}), house.Pick({Palette::Plaster, pastels[1]}, 1)}), {16, 16},
            house.Pick({Palette::Pine, Palette::Red}, 2));
    const Lot gate = side.At({0, 0, -24});
    for (const float x : {-3.5f, 3.5f}) gate.Mass({x, 0, 0}, {0.7f, 5.5f, 0.7f}, Palette::Red);
    gate.Shape({0, 5.5f, 0}, {10, 0.6f, 1.6f}, Palette::Pine, "Ribs");
    gate.Trim({0, 4.4f, 0}, {8.6f, 0.4f, 0.4f}, Palette::Red);
    for (const float x : {-2.0f, 0.0f, 2.0f}) gate.Detail({x, 3.6f, 0}, {0.6f, 0.8f, 0.6f}, Palette::Orange);
    Tree(side.At({5, 0, -13}), Palette::Pink);
  });
}

}  // namespace

void BuildLanterns(const Lot& lot, int column, int row) { Lanterns(lot, column == 1 && row == 0); }

}  // namespace City
