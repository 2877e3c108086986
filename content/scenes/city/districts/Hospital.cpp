#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

void Hospital(const Lot& lot, bool isMain) {
  lot.Cover({}, wholeLot, Palette::Grass);
  const Building ward{{40, 16}, isMain ? 6 : lot.Pick({3, 4}), isMain ? Palette::White : pastels[3]};
  const Lot roof = Storeys(lot.At({0, 0, 12}), ward);
  lot.Cover({0, 0, -11}, {10, 30}, Palette::Concrete, 1, "Slabs");
  for (const float z : {3.7f, 20.3f}) {
    lot.Shape({0, ward.Height() - 7, z}, {6.6f, 6.6f, 0.6f}, Palette::Green);
    lot.Shape({0, ward.Height() - 6.2f, z}, {1.6f, 5, 0.9f}, Palette::White);
    lot.Shape({0, ward.Height() - 4.5f, z}, {5, 1.6f, 1}, Palette::White);
  }
  for (const float z : {-20.0f, -10.0f}) {
    Tree(lot.At({9, 0, z}));
    Tree(lot.At({20, 0, z + 3}), Palette::Grass);
    Bench(lot.At({4, 0, z + 4}, 1));
  }
  Vents(Room(lot.At({-16, 0, -14}), {12, 10}, Palette::White));
  if (!isMain) return Vents(roof);
  roof.Cover({}, {13, 13}, Palette::Green, 3);
  for (const Vector3 bar : {Vector3{-2, 1, 7}, {2, 1, 7}, {0, 3, 1}})
    roof.Cover({bar.x, 0, 0}, {bar.y, bar.z}, Palette::White, 6);
  lot.At({-12, 0, 1.9f}).Fit([height = ward.Height() + 0.4f](SceneObject& place) { AddLift(place, height); });
}

}  // namespace

void BuildHospital(const Lot& lot, int column, int row) { Hospital(lot.At({}, row * 2), column == 1 && row == 0); }

}  // namespace City
