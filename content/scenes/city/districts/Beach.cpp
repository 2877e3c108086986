#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Beach(const Lot& lot, bool isAtTheSea) {
  lot.Cover({}, wholeLot, Palette::Sand);
  if (isAtTheSea) {
    for (const float x : {-17.0f, 0.0f, 17.0f}) {
      const Lot hut = lot.At({x, 0, 14});
      Gable(Room(hut, {8, 7}, hut.Pick(gaudy, 1), DoorKind::Open), {8, 7}, Palette::White);
      Parasol(lot.At({x + 3, 0, -8}));
    }
  } else {
    const Building hotel{{40, 12}, lot.Pick({4, 5, 7}), lot.Pick(pastels, 1)};
    Vents(Storeys(lot.At({0, 0, 14}), hotel));
    for (float y = 2 * storey; y < hotel.Height(); y += storey)
      lot.Trim({0, y - 0.2f, 7.3f}, {38, 1, 1.4f}, Palette::White);
    lot.Cover({0, 0, -8}, {26, 15}, Palette::White, 1, "Slabs");
    lot.Cover({0, 0, -8}, {22, 11}, Palette::Water, 2);
    for (const float x : {-17.0f, 17.0f}) Parasol(lot.At({x, 0, -6}));
  }
  for (const float x : {-22.0f, -9.0f, 9.0f, 22.0f}) Palm(lot.At({x, 0, x * x > 100 ? 2.0f : -20.0f}));
}

}  // namespace

void BuildBeach(const Lot& lot, int, int row) { Beach(lot, row == 0); }

}  // namespace City
