#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

void Park(const Lot& lot, bool hasRide) {
  lot.Cover({}, wholeLot, Palette::Grass);
  if (hasRide) {
    lot.Cover({}, {22, 22}, Palette::Sand, 1);
    lot.Cover({}, {19, 19}, Palette::Water, 2);
    Fountain(lot);
    lot.Fit([](SceneObject& place) { AddSleighRide(place, 18); });  // both want their rounds free
    lot.Fit([](SceneObject& place) { AddStrollingDeer(place, 23); });
    lot.At({4, 0, 14}).Fit(AddBalloons);
    return FromEachSide(lot, [](const Lot& side) { Fir(side.At({-22, 0, -22})); });
  }
  lot.Cover({}, {4, wholeLot.y}, Palette::Sand, 1);
  lot.Cover({}, {wholeLot.x, 4}, Palette::Sand, 2);
  FromEachSide(lot, [](const Lot& side) {
    side.Mass({-3.5f, 0, -3.5f}, {0.4f, 3.6f, 0.4f}, Palette::White);
    Bench(side.At({-3, 0, -14}, 3));
    FlowerBed(side.At({4, 0, -18}, 1), {6, 1.6f});
    for (const Vector3 place : {Vector3{-20, 0, -21}, {-9, 0, -19}, {-19, 0, -9}, {-11, 0, -10}}) {
      const Lot spot = side.At(place);
      if (spot.Chance(1) % 3 == 0) Fir(spot);
      else Tree(spot, spot.Pick({Palette::Leaf, Palette::Grass, Palette::Leaf, Palette::Yellow, Palette::Pink}, 2));
    }
  });
  Eaves(lot.At({0, 3.6f, 0}), {5, 5}, lot.Pick(tiles));
}

}  // namespace

void BuildPark(const Lot& lot, int column, int row) { Park(lot, column == 1 && row == 0); }

}  // namespace City
