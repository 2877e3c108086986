/*
 * Surrounds the city with quays, a beach, boats, a ship and a lighthouse on an islet. BuildShore
 * lays one quay per side by turning the lot a quarter at a time, and then sets the single sights
 * along the south side. The builders for the quay, the sands and the lighthouse get a lot on the
 * edge of the quay, from which negative z leads out to sea and positive z into the city. Height 0
 * is the surface of the promenade, so the asphalt lies at -kerb and floating things at afloat.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"

namespace City {
namespace {

using CityPlan::kerb, CityPlan::pitch, CityPlan::roadWidth, CityPlan::shore;

// The water level is counted from the road, and heights here from the promenade, which is a kerb
// higher.
constexpr float seaBed = -5.5f, afloat = CityPlan::waterLevel - kerb;

/// Low, and open where a ladder leads out of the water: there is one every 36 metres.
void BuildQuayWall(const Lot& piece) {
  constexpr float length = pitch - 8, opening = 1.8f;
  // Walks along the wall from one end: each ladder closes the stretch before it and opens the
  // next, so the ladders must be listed in ascending order. Between those at -28 and 8 the wall
  // runs from -27.1 to 7.1. The last stretch, after the loop, goes on to the far end.
  float from = length / -2;
  for (const float ladder : {-28.0f, 8.0f}) {
    QuayLadder(piece.At({ladder, 0, 0}));
    const float to = ladder - opening / 2;
    piece.Mass({(from + to) / 2, 0, 0.3f}, {to - from, 0.9f, 0.6f}, Palette::White, "Bricks");
    from = ladder + opening / 2;
  }
  piece.Mass({(from + length / 2) / 2, 0, 0.3f}, {length / 2 - from, 0.9f, 0.6f}, Palette::White, "Bricks");
}

/// The outer half of the outer street, and the promenade behind it. `edge` stands on the edge of the quay.
void BuildQuay(const Lot& edge, bool isSouth) {
  constexpr float promenade = 6, length = 2 * shore;
  // Shorter by one promenade and shifted by half of that, so each side fills one corner and leaves
  // the other to its neighbour. It reaches from -shore to shore - 6. The asphalt below follows the
  // same pattern, further in.
  edge.Mass({promenade / -2, seaBed, promenade / 2}, {length - promenade, -seaBed, promenade}, Palette::Concrete,
            "Slabs");
  edge.Cover({roadWidth / -4, -kerb, promenade + roadWidth / 4},
             {length - 2 * promenade - roadWidth / 2, roadWidth / 2}, Palette::Asphalt);
  for (int block = 0; block < CityPlan::blocks; ++block) {
    const Lot piece = edge.At({CityPlan::Street(block) + pitch / 2, 0, 0});
    if (isSouth && block < 4) continue;  // open to the beach
    BuildQuayWall(piece);
    // The ramp lies at the end of the piece. Walls are 8 shorter than the pitch, which leaves a
    // gap of 8 between two of them for a ramp 7 wide.
    if (isSouth ? block == 5 : block % 2 == 0)  // a way out of the water
      piece.At({pitch / 2, 0, 0}, 2).Fit([](SceneObject& place) { AddBeach(place, 7, 3.4f, 11, Palette::Concrete); });
  }
}

void BuildSands(const Lot& edge) {
  constexpr float length = 300, width = 26;
  edge.Mass({0, seaBed, -width / 2}, {length, -seaBed - 0.05f, width}, Palette::Sand);
  edge.At({0, -0.05f, -width}, 2).Fit([](SceneObject& place) { AddBeach(place, length, 3.6f, 22, Palette::Sand); });
  // Fifteen buoys 20 apart span 280, just inside the 300 of the beach.
  for (const Lot& buoy : edge.At({0, afloat, -56}).Row(15, 20))
    buoy.Shape({0, -0.2f, 0}, {0.8f, 0.8f, 0.8f}, Palette::Orange);
}

void BuildShip(const Lot& lot) {
  lot.Mass({0, -3, 0}, {64, 2.6f, 13}, Palette::Red);
  lot.Mass({0, -0.4f, 0}, {64, 2.4f, 13}, Palette::Key);
  // The bow narrows in three steps that continue the hull from its end at 32. Their undersides
  // rise by 1 each time, and their tops by only 0.3: from 2.6 to 2.9 and 3.2.
  for (float step = 0; step < 3; ++step)
    lot.Mass({33.5f + 3 * step, step - 2, 0}, {3, 4.6f - 0.7f * step, 10 - 3.4f * step}, Palette::Key);
  const Lot bridge = lot.At({-25, 2, 0});
  bridge.Mass({}, {9, 7, 10}, Palette::White);
  bridge.Mass({0, 7, 0}, {8, 2.8f, 14}, Palette::White);
  // Larger than the bridge by 0.1 on each side, so that the band of glass shows outside its walls.
  bridge.Shape({0, 8, 0}, {8.2f, 1.1f, 14.2f}, darkGlass);
  bridge.Shape({-1, 9.8f, 0}, {3, 4, 3}, Palette::Yellow);
  bridge.Shape({-1, 13.8f, 0}, {3.2f, 0.8f, 3.2f}, Palette::Ink);
  for (const int side : {0, 2}) {
    Write(Wall(lot, {64, 13}, side), {0, 0.9f}, "TESSERA", 0.3f, Palette::White);
    for (const float y : {1.5f, 4.5f})
      for (const Lot& porthole : Wall(bridge, {9, 10}, side).Row(4, 2))
        porthole.Paint({0, y}, {0.9f, 0.9f}, darkGlass, 1);
  }
  // Four stacks, at -12, -1, 10 and 21. Three containers stand side by side on the deck at height
  // 2, and a fourth lies 2.8 higher on the middle one.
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
  QuayLadder(edge.At({-3.5f, 0, -8}, 1));
  edge.At({0, 0, -pier}, 2).Fit([](SceneObject& place) { AddFerry(place, crossing); });

  // Half of the islet's depth is 15, so between the pier and its shore there is room for the
  // ferry's own length and the crossing. The half turn makes its negative z face the city: the
  // landing and the path are there, and the beach is on the far side.
  const Lot islet = edge.At({0, 0, -pier - crossing - ferryLength - 15}, 2);
  islet.Mass({0, seaBed, 0}, {34, -seaBed - 0.2f, 30}, Palette::Stone);
  islet.Mass({0, -0.2f, 0}, {34, 0.2f, 30}, Palette::Grass);
  for (const float x : {-13.0f, 13.0f})  // out of the water, clear of a boat that the ferry pushes aside
    islet.At({x, -3, -19.3f}).Fit([](SceneObject& place) { AddStairs(place, {}, 3.6f, 3, 0); });
  islet.At({0, 0, 15}).Fit([](SceneObject& place) { AddBeach(place, 20, 3.4f, 11, Palette::Sand); });
  const Lot tower = islet.At({7, 0, 5});
  // Five rings of 4 carry the gallery at 20. They begin and end with white.
  for (float ring = 0; ring < 5; ++ring)
    tower.Mass({0, ring * 4, 0}, {5, 4, 5}, Rounded(ring) % 2 ? Palette::Red : Palette::White);
  tower.Mass({0, 20, 0}, {7, 0.4f, 7}, Palette::Card);
  tower.Mass({0, 20.4f, 0}, {3, 2.6f, 3}, Palette::Yellow, "Bright");
  tower.Shape({0, 23, 0}, {4, 0.8f, 4}, Palette::Red);
  Ladder(Wall(tower, {6.3f, 6.3f}, 3), 20.4f);
  Railing(tower.At({0, 20.4f, 0}, 3), {6.8f, 6.8f}, 1.4f);
  Duck(tower.At({-2.5f, 20.4f, 2.4f}));
  TiledRoof(Room(islet.At({-8, 0, 4}), {9, 8}, Palette::White), {9, 8}, Palette::Red, Palette::White);
  islet.Cover({0, 0, -7.9f}, {3, 13.8f}, Palette::Sand, 1);
  // The two paths overlap between -3 and -1, hence the different last arguments.
  islet.Cover({-0.5f, 0, -1.5f}, {17, 3}, Palette::Sand, 2);
  for (const Lot& corner : islet.Corners({30, 26})) Rocks(corner);
  Flowers(islet.At({8, 0, -7}), {6, 5});
  Telescope(islet.At({-13, 0, -8}, 1));
  Fir(islet.At({13, 0, -9}));
  Bench(islet.At({-9, 0, -10}));
  islet.At({-9, 0, -13}).Fit(AddCampfire);
  // In the middle of the yellow lantern, which runs from 20.4 to 23.
  tower.At({0, 21.7f, 0}).Fit([](SceneObject& place) { AddFlickeringLight(place, Palette::Yellow, 5); });
  tower.At({0, 0, -2.55f}).Fit([](SceneObject& place) { AddDoor(place, Palette::Blue, DoorKind::Locked); });
}

}  // namespace

void BuildShore(const Lot& lot) {
  lot.Solid({0, seaBed, 0}, {2 * shore - 1, -seaBed - kerb, 2 * shore - 1});  // below all roads
  // The lot is turned first and moved afterwards, so that the shift by -shore leads outwards on
  // each side.
  for (int quarter = 0; quarter < 4; ++quarter) BuildQuay(lot.At({}, quarter).At({0, 0, -shore}), quarter == 0);
  BuildSands(lot.At({-shore / 2, 0, -shore}));
  BuildShip(lot.At({190, 0, -shore - 9}));
  BuildLighthouse(lot.At({CityPlan::Street(5), 0, -shore}));
  for (const Lot& berth : lot.At({36, afloat, -shore - 8}).Row(3, 11)) FishingBoat(berth);
  FromEachSide(lot, [](const Lot& side) {
    // Even with the pick of 15 a boat stays 65 from the quay, beyond the buoys at 56.
    for (const Lot& lane : side.At({-70, afloat, -shore - 80}).Row(3, 90))
      SailingBoat(lane.At({0, 0, lane.Pick({-30.0f, 0.0f, 15.0f})}, lane.Pick({1, 3}, 1)));
  });
}

}  // namespace City
