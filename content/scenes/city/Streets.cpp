#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"

namespace City {
namespace {

using CityPlan::kerb, CityPlan::lotWidth, CityPlan::pavementWidth, CityPlan::pitch, CityPlan::roadWidth,
    CityPlan::shore;

constexpr float toKerb = lotWidth / 2 + pavementWidth;
constexpr float seaBed = -5.5f;

/// `road` stands in the middle of it, which runs from left to right.
void PaintLane(const Lot& road) {
  for (float x = -21; x < 22; x += 7) road.Marking({x, 0, 0.06f}, {3, 0.12f}, Palette::Yellow);
  for (const float x : {-27.6f, 27.6f})
    for (float z = 0.75f; z < roadWidth / 2; z += 1.5f) road.Marking({x, 0, z}, {3, 0.75f});
}

/// The outer half of the outer street, and the promenade behind it. `edge` stands on the edge of the quay.
void BuildQuay(const Lot& edge, bool isSouth) {
  constexpr float promenade = 6, length = 2 * shore;
  edge.Mass({promenade / -2, seaBed, promenade / 2}, {length - promenade, -seaBed, promenade}, Palette::Concrete,
            "Slabs");
  edge.Cover({roadWidth / -4, -kerb, promenade + roadWidth / 4},
             {length - 2 * promenade - roadWidth / 2, roadWidth / 2}, Palette::Asphalt);
  for (int block = 0; block < CityPlan::blocks; ++block) {
    const Lot piece = edge.At({CityPlan::Street(block) + pitch / 2, 0, 0});
    if (isSouth && block < 4) continue;  // open to the beach
    piece.Mass({0, 0, 0.3f}, {pitch - 8, 0.9f, 0.6f}, Palette::Plaster);
    if (isSouth ? block == 5 : block % 2 == 0)  // a way out of the water
      piece.At({pitch / 2, 0, 0}, 2).Fit([](SceneObject& place) {
        AddSlope(place, 7, {}, {0, -3.4f, 11}, Palette::Concrete);
      });
  }
}

void BuildSands(const Lot& edge) {
  constexpr float length = 300, width = 26;
  edge.Mass({0, seaBed, -width / 2}, {length, -seaBed - 0.05f, width}, Palette::Sand);
  edge.At({0, -0.05f, -width}, 2).Fit([](SceneObject& place) {
    AddSlope(place, length, {}, {0, -3.6f, 22}, Palette::Sand);
  });
  for (float x = -140; x < 145; x += 20) {
    const Lot spot = edge.At({x, -0.05f, 0});
    Palm(spot.At({0, 0, -3}));
    spot.Mass({8, 0, -14}, {0.12f, 2.4f, 0.12f}, Palette::White);
    spot.Shape({8, 2.4f, -14}, {3, 0.25f, 3}, spot.Pick(gaudy));
    spot.Cover({10, 0, -16}, {1.1f, 2.2f}, spot.Pick(gaudy, 1), 2);
  }
}

void BuildShip(const Lot& lot) {
  lot.Mass({0, -3, 0}, {64, 5, 13}, Palette::Red);
  lot.Mass({35, -2, 0}, {6, 4.6f, 8}, Palette::Red);
  lot.Mass({-25, 2, 0}, {9, 10, 11}, Palette::White);
  lot.Shape({-25, 9, 0}, {9.2f, 1.5f, 11.2f}, Palette::WindowGlass);
  lot.Shape({-26, 12, 0}, {3, 4, 3}, Palette::Yellow);
  for (float x = -12; x < 26; x += 11)
    for (const Vector3 place : {Vector3{x, 2, -3}, {x, 2, 0}, {x, 2, 3}, {x, 4.8f, 0}})
      Container(lot.At(place), lot.At(place).Pick(gaudy, Rounded(place.y)));
}

/// From a pier at the end of a street a ferry goes out to it.
void BuildLighthouse(const Lot& edge) {
  constexpr float pier = 12, crossing = 56;
  edge.Mass({0, -0.4f, -pier / 2}, {7, 0.4f, pier}, Palette::Wood);
  for (const float x : {-3.3f, 3.3f})
    for (const float z : {-4.0f, -11.5f}) edge.Mass({x, seaBed, z}, {0.5f, 0.9f - seaBed, 0.5f}, Palette::DarkWood);
  edge.At({0, 0, -pier}, 2).Fit([](SceneObject& place) { AddFerry(place, crossing); });

  const Lot islet = edge.At({0, 0, -pier - crossing - ferryLength - 15}, 2);
  islet.Mass({0, seaBed, 0}, {34, -seaBed - 0.2f, 30}, Palette::Stone);
  islet.Mass({0, -0.2f, 0}, {34, 0.2f, 30}, Palette::Grass);
  islet.At({0, 0, 15}).Fit([](SceneObject& place) { AddSlope(place, 20, {}, {0, -3.4f, 11}, Palette::Sand); });
  const Lot tower = islet.At({7, 0, 5});
  for (float ring = 0; ring < 5; ++ring)
    tower.Mass({0, ring * 4, 0}, {5, 4, 5}, Rounded(ring) % 2 ? Palette::Red : Palette::White);
  tower.Mass({0, 20, 0}, {7, 0.4f, 7}, Palette::Card);
  tower.Mass({0, 20.4f, 0}, {3, 2.6f, 3}, Palette::Yellow, "Bright");
  tower.Shape({0, 23, 0}, {4, 0.8f, 4}, Palette::Red);
  Gable(Room(islet.At({-8, 0, 4}), {9, 8}, Palette::White), {9, 8}, Palette::Red);
  Fir(islet.At({13, 0, -9}));
  Bench(islet.At({-9, 0, -10}));
  islet.At({-9, 0, -13}).Fit(AddCampfire);
  tower.At({0, 21.7f, 0}).Fit([](SceneObject& place) { AddFlickeringLight(place, Palette::Yellow, 5); });
  tower.At({0, 0, -2.55f}).Fit([](SceneObject& place) { AddDoor(place, Palette::Blue, DoorKind::Locked); });
}

}  // namespace

void BuildStreets(const Lot& lot, CityPlan::Look look) {
  using CityPlan::Look;
  const bool hasTrees =
      look == Look::Towers || look == Look::Hospital || look == Look::Stadium || look == Look::OldTown;
  lot.Solid({0, -1, 0}, {2 * toKerb, 1, 2 * toKerb});
  for (int quarter = 0; quarter < 4; ++quarter) {
    const Lot side = lot.At({}, quarter);
    side.Cover({pavementWidth / -2, 0, pavementWidth / 2 - toKerb}, {2 * toKerb - pavementWidth, pavementWidth},
               Palette::Concrete, 0, "Slabs");
    side.Cover({roadWidth / -4, -kerb, roadWidth / -4 - toKerb}, {pitch - roadWidth / 2, roadWidth / 2},
               Palette::Asphalt);
    PaintLane(side.At({0, -kerb, -pitch / 2}));

    const Lot edge = side.At({0, 0, 0.6f - toKerb});
    for (const float x : {-20.0f, 20.0f}) Lamp(edge.At({x, 0, 0}));
    edge.Thing({-18.5f, 0, 0}, {0.55f, 0.9f, 0.55f}, edge.Pick({Palette::Pine, Palette::Red}));
    if (hasTrees) Tree(edge.At({0, 0, 0}));
  }
}

void BuildShore(const Lot& lot) {
  lot.Solid({0, seaBed, 0}, {2 * shore - 1, -seaBed - kerb, 2 * shore - 1});  // below all roads
  for (int quarter = 0; quarter < 4; ++quarter) BuildQuay(lot.At({}, quarter).At({0, 0, -shore}), quarter == 0);
  BuildSands(lot.At({-shore / 2, 0, -shore}));
  BuildShip(lot.At({190, 0, -shore - 9}));
  BuildLighthouse(lot.At({CityPlan::Street(5), 0, -shore}));
}

}  // namespace City
