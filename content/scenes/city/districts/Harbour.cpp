#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Crane(const Lot& lot) {
  for (const float x : {-7.0f, 7.0f}) {
    for (const float z : {-4.0f, 4.0f}) lot.Mass({x, 0, z}, {1, 18, 1}, Palette::Yellow);
    lot.Shape({x, 9, 0}, {0.7f, 0.7f, 8}, Palette::Yellow);
  }
  lot.Mass({0, 18, 0}, {15.4f, 1, 9.4f}, Palette::Yellow);
  lot.Mass({0, 19, -12}, {2.4f, 1.6f, 40}, Palette::Orange, "Ribs");
  lot.Mass({4, 19, 0}, {4, 3, 4}, Palette::White);
  lot.Shape({0, 12, -26}, {0.15f, 7, 0.15f}, Palette::Ink);
  Container(lot.At({0, 9.2f, -26}), lot.Pick(gaudy));
  Ladder(lot.At({-7, 0, -4.4f}), 19);
}

void Harbour(const Lot& lot, bool isAtTheQuay) {
  Pave(lot, Palette::Stone);
  for (const float x : {-17.0f, 0.0f, 17.0f})
    for (const float z : {-20.0f, -16.8f, -6.0f}) {
      const Lot stack = lot.At({x, 0, z + (isAtTheQuay ? 28 : 0)});
      for (int i = stack.Pick({0, 0, 1, 2}); i >= 0; --i)
        Container(stack.At({0, 2.8f * static_cast<float>(i), 0}), stack.Pick(gaudy, i + 1));
    }
  if (isAtTheQuay) {
    Crane(lot.At({8, 0, -16}));
    Room(lot.At({-16, 0, -14}), {10, 8}, pastels[3]);
  } else {
    Gable(Hall(lot.At({0, 0, 14}), {44, 7, 18}, lot.Pick({Palette::Blue, Palette::Cyan, Palette::Red})), {44, 18},
          Palette::Metal);
  }
  Crates(lot.At({-8, 0, -1}));
}

}  // namespace

void BuildHarbour(const Lot& lot, int, int row) { Harbour(lot, row == 0); }

}  // namespace City
