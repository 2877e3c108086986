#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Market(const Lot& lot) {
  Pave(lot, pastels[1]);
  for (const float z : {-19.0f, 3.0f})
    for (float x = -18; x <= 18; x += 9) Stall(lot.At({x, 0, z}, z < 0 ? 2 : 0));
  Gable(Storeys(lot.At({-12, 0, 18}), {{24, 12}, 2, Palette::Plaster}), {24, 12}, Palette::Red);
  const Lot clock = lot.At({12, 0, 18});
  clock.Mass({}, {7, 24, 7}, Palette::Brick);
  FromEachSide(clock.At({0, 18, 0}), [](const Lot& side) {
    side.Shape({0, 0, -3.5f}, {4.4f, 4.4f, 0.4f}, Palette::White);
    side.Trim({0, 2.1f, -3.75f}, {0.3f, 1.8f, 0.1f}, Palette::Ink);
    side.Trim({0.6f, 2.05f, -3.75f}, {1.4f, 0.3f, 0.12f}, Palette::Ink);
  });
  for (float step = 0; step < 5; ++step)
    clock.Mass({0, 24 + step * 1.4f, 0}, {8.4f - step * 1.8f, 1.4f, 8.4f - step * 1.8f}, Palette::Pine, "Ribs");
}

void OldTown(const Lot& lot) {
  Pave(lot, pastels[4]);
  FromEachSide(lot, [](const Lot& side) {
    for (const float x : {-18.0f, -6.0f, 6.0f}) {
      const Lot house = side.At({x, 0, -18});
      if (x > 0 && house.Chance(4) % 2)
        Gable(Room(house.At({0, 0, -1}), {8, 9}, house.Pick(pastels)), {8, 9}, house.Pick(tiles));
      else
        Gable(Storeys(house, {{12, 12}, house.Pick({2, 3, 4}, 1), house.Pick(pastels)}), {12, 12},
              house.Pick(tiles, 2));
    }
  });
  Tree(lot);
}

}  // namespace

void BuildOldTown(const Lot& lot, int column, int row) { column == 3 && row == 1 ? Market(lot) : OldTown(lot); }

}  // namespace City
