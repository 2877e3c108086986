#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Suburb(const Lot& lot) {
  lot.Cover({}, wholeLot, Palette::Grass);
  FromEachSide(lot, [](const Lot& side) {
    const Lot home = side.At({-12, 0, -14});
    Gable(Room(home, {10, 8}, home.Pick(pastels)), {10, 8}, home.Pick(tiles, 1));
    home.Cover({0, 0, -8}, {2, 8}, Palette::Sand, 1);
    for (const float x : {-7.5f, 7.5f}) Fence(home.At({x, 0, -11.5f}), 11);
    FlowerBed(home.At({3.6f, 0, -5.6f}), {3.4f, 1.2f});
    Tree(home.At({-9, 0, -6}), home.Pick({Palette::Leaf, Palette::Leaf, Palette::Orange}, 2));
    side.Mass({-13, 0, -1}, {20, 1.3f, 1}, Palette::Leaf);
    if (home.Chance(3) % 2) return Fir(home.At({7, 0, 8}));
    home.Cover({4, 0, 8.5f}, {7, 5}, Palette::White, 1);
    home.Cover({4, 0, 8.5f}, {6, 4}, Palette::Water, 2);
  });
}

}  // namespace

void BuildSuburb(const Lot& lot, int, int) { Suburb(lot); }

}  // namespace City
