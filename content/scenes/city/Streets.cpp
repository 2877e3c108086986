/*
 * Lays the ground, markings and furniture of the streets around one lot, and the seafront where no
 * further block follows. BuildStreets looks up a StreetStyle by the district's look, then builds
 * one side four times, each time turned by another quarter. In the turned lot -z points away from
 * the lot, so whatever reaches over the road or out to sea has a negative z. The style holds plain
 * function pointers, through which lamps, finds and spans are placed. A block paints the near half
 * of a street and leaves the far half to the block opposite, except at the shore.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Spans.h"

namespace City {
namespace {

using CityPlan::kerb, CityPlan::Look, CityPlan::lotWidth, CityPlan::pavementWidth, CityPlan::pitch, CityPlan::roadWidth,
    CityPlan::toFurniture;

// From the middle of the lot to where the road begins, so the raised block is 2 * toKerb wide.
constexpr float toKerb = lotWidth / 2 + pavementWidth;

// --- What stands at the kerb, facing the road ---

void IronLantern(const Lot& lot) { Lantern(lot, Palette::Card, pastels[6]); }
void WhiteLantern(const Lot& lot) { Lantern(lot, Palette::White, pastels[6]); }
void RedLantern(const Lot& lot) { Lantern(lot, Palette::DarkWood, Palette::Red); }
// Default arguments do not count in a function pointer, so Tree needs this wrapper to fit
// StreetStyle::Piece.
void Lime(const Lot& lot) { Tree(lot); }
void Cherry(const Lot& lot) { Tree(lot, Palette::Pink); }
void Pennant(const Lot& lot) { Flag(lot, 7, lot.Pick(gaudy)); }

void Bollards(const Lot& lot) {
  for (const Lot& post : lot.Row(3, 1.6f)) {
    post.Thing({}, {0.3f, 0.9f, 0.3f}, Palette::Yellow);
    post.Detail({0, 0.5f, 0}, {0.34f, 0.2f, 0.34f}, Palette::Ink);
  }
}

void Planter(const Lot& lot) { FlowerBed(lot, {3, 0.9f}); }

void NewsBoxes(const Lot& lot) {
  for (const Lot& box : lot.Row(3, 0.6f)) {
    box.Thing({}, {0.5f, 1.05f, 0.45f}, box.Pick(gaudy));
    // Half the depth of 0.45 puts the paint on the back, and the half turn makes it face away from
    // the road.
    box.At({0, 0, 0.225f}, 2).Near().Paint({0, 0.5f}, {0.38f, 0.4f}, Palette::White);
  }
}

/// Locked to a rack, as nobody can ride them.
void Bicycles(const Lot& lot) {
  lot.Solid({}, {2.4f, 0.9f, 1.5f});
  for (const Lot& post : lot.At({0, 0, 0.8f}).Row(2, 2.4f)) post.Detail({}, {0.1f, 0.75f, 0.1f}, Palette::Metal);
  lot.Detail({0, 0.65f, 0.8f}, {2.3f, 0.1f, 0.08f}, Palette::Metal);
  for (const Lot& bicycle : lot.Row(3, 0.8f)) {
    const Color color = bicycle.Pick(gaudy);
    for (const Lot& wheel : bicycle.Grid(1, 2, {0, 0.95f})) {
      // Two crossed slabs round off the tyre, one 0.56 high and 0.4 long, the other 0.4 by 0.56
      // and raised by 0.08. Both have their middle at 0.28, as has the hub, and the three widths
      // differ so that no side faces coincide.
      wheel.Detail({}, {0.07f, 0.56f, 0.4f}, Palette::Ink);
      wheel.Detail({0, 0.08f, 0}, {0.06f, 0.4f, 0.56f}, Palette::Ink);
      wheel.Detail({0, 0.12f, 0}, {0.08f, 0.32f, 0.32f}, Palette::Metal);
    }
    bicycle.Detail({0, 0.5f, 0}, {0.08f, 0.1f, 0.9f}, color);
    bicycle.Detail({0, 0.3f, -0.05f}, {0.08f, 0.5f, 0.1f}, color);
    bicycle.Detail({0, 0.8f, -0.05f}, {0.2f, 0.08f, 0.32f}, Palette::DarkWood);
    bicycle.Detail({0, 0.55f, 0.42f}, {0.07f, 0.4f, 0.07f}, Palette::Metal);
    bicycle.Detail({0, 0.95f, 0.42f}, {0.55f, 0.07f, 0.07f}, Palette::Ink);
  }
}

void PhoneBox(const Lot& lot) {
  lot.Thing({}, {1, 2.5f, 1}, Palette::Red);
  lot.Detail({0, 2.5f, 0}, {1.15f, 0.18f, 1.15f}, Palette::White);
  ForEachWall(lot, {1, 1}, [](const Lot& wall, float) {
    for (const Lot& pane : wall.Near().Grid(2, 1, {0.38f, 0}))
      for (const float y : {0.55f, 1.05f, 1.55f}) pane.Paint({0, y}, {0.32f, 0.42f}, Palette::WindowGlass);
  });
}

/// Somebody has dug here, and left.
void Roadworks(const Lot& lot) {
  for (const Lot& cone : lot.Row(3, 1)) {
    cone.Thing({}, {0.45f, 0.08f, 0.45f}, Palette::Ink);
    cone.Detail({0, 0.08f, 0}, {0.28f, 0.3f, 0.28f}, Palette::Orange);
    cone.Detail({0, 0.38f, 0}, {0.2f, 0.16f, 0.2f}, Palette::White);
    cone.Detail({0, 0.54f, 0}, {0.14f, 0.2f, 0.14f}, Palette::Orange);
  }
}

void Parcels(const Lot& lot) {
  lot.Thing({}, {1.2f, 0.14f, 1}, Palette::DarkWood);
  lot.Thing({-0.2f, 0.14f, 0}, {0.7f, 0.6f, 0.8f}, Palette::Wood);
  lot.Detail({0.38f, 0.14f, 0.1f}, {0.4f, 0.4f, 0.6f}, Palette::Sand);
  lot.Detail({-0.15f, 0.74f, 0}, {0.5f, 0.35f, 0.5f}, Palette::Sand);
}

void BusStop(const Lot& lot) {
  lot.Thing({0, 0, 0.5f}, {4, 2.6f, 0.12f}, Palette::WindowGlass);
  for (const Lot& post : lot.Row(2, 4.1f)) post.Detail({0, 0, 0.5f}, {0.16f, 2.6f, 0.2f}, Palette::Card);
  lot.Detail({0, 2.6f, 0}, {4.6f, 0.16f, 1.5f}, Palette::Blue);
  Bench(lot);
  StandingSign(lot.At({0, 2.76f, 0}), 0.05f, "BUS", 0.1f, Palette::Blue);
}

void TrafficLight(const Lot& lot) {
  lot.Thing({}, {0.22f, 5.8f, 0.22f}, Palette::Card);
  lot.Detail({0, 5.5f, -2}, {0.16f, 0.16f, 4}, Palette::Card);
  lot.Detail({0, 4.7f, -3.7f}, {0.4f, 1.3f, 0.5f}, Palette::Ink);
  // std::exchange hands over the old height and then moves on, so the lights stand at 4.8, 5.19
  // and 5.58, green lowest, within the box from 4.7 to 6.
  float y = 4.8f;
  for (const Color& color : {Palette::Green, Palette::Yellow, Palette::Red})
    lot.Detail({0, std::exchange(y, y + 0.39f), -3.7f}, {0.48f, 0.3f, 0.3f}, color);
}

/// What tells the streets of a district from all others.
struct StreetStyle {
  using Piece = void (*)(const Lot&);
  // The table fills these by position, so a new field belongs at the end, with a default.
  Color pavement;
  const char* paving;
  Piece lamp, between;
  Piece finds[2];          // here and there
  Piece across = nullptr;  // only within the district
  bool isBusy = false;     // with traffic lights and bus stops
};

// clang-format off
const std::map<Look, StreetStyle> streetStyles = {
    {Look::Beach,    {Palette::Wood,     "Planks", WhiteLantern, Palm,     {Bicycles, Bin},       StringOfLamps}},
    {Look::Harbour,  {Palette::Concrete, "Slabs",  Lamp,         Bollards, {Parcels, Roadworks},  Gantry}},
    {Look::OldTown,  {cobbles,           "Bricks", IronLantern,  Planter,  {Bicycles, NewsBoxes}, Bunting}},
    {Look::Towers,   {Palette::Concrete, "Slabs",  Lamp,         Lime,     {NewsBoxes, PhoneBox}, nullptr, true}},
    {Look::Works,    {Palette::Metal,    "Slabs",  Lamp,         Bollards, {Roadworks, Parcels},  PipeBridge}},
    {Look::Hospital, {Palette::Plaster,  "Slabs",  WhiteLantern, Lime,     {PhoneBox, Bicycles},  nullptr, true}},
    {Look::Lanterns, {Palette::Stone,    "Bricks", RedLantern,   Cherry,   {Parcels, Bicycles},   PaperLanterns}},
    {Look::Stadium,  {Palette::Concrete, "Slabs",  Lamp,         Pennant,  {Bicycles, NewsBoxes}, RacingArch, true}},
    {Look::Suburb,   {Palette::Concrete, "Slabs",  IronLantern,  Planter,  {Bicycles, PhoneBox}}},
    {Look::Park,     {cobbles,           "Slabs",  IronLantern,  Bench,    {Bicycles, PotPlant}}},
    {Look::Barracks, {Palette::Stone,    "Slabs",  Lamp,         Bollards, {Parcels, Roadworks},  CamouflageNet}}};
// clang-format on

/// `road` stands in the middle of it, which runs from left to right.
void PaintLane(const Lot& road) {
  // The dashes cover z from 0 to 0.12, half of the middle line; the lane painted from the other
  // side adds the rest.
  for (float x = -21; x < 22; x += 7) road.Marking({x, 0, 0.06f}, {3, 0.12f}, Palette::Yellow);
  // The stripes start at half their step of 1.5, which keeps them evenly spaced across the middle
  // once the other lane is painted.
  for (const float x : {-27.6f, 27.6f})
    for (float z = 0.75f; z < roadWidth / 2; z += 1.5f) road.Marking({x, 0, z}, {3, 0.75f});
  // TrafficLight stands at -25.4, between this line and the crossing, whose stripes begin at
  // -26.1.
  road.Marking({-24.8f, 0, 3}, {0.4f, 5.4f});
  road.Marking({road.Pick({-12.0f, 4.0f, 15.0f}), 0, 2.2f}, {0.9f, 0.9f}, Palette::DarkStone);
}

// Lamps stand at -20 and 20, `between` at -9 and 9, finds at -5.7 and 5.7. It is tight: the roof
// of a bus stop reaches 4.3, and Bicycles, 2.4 wide, begin at 4.5. Check both before widening a
// piece or moving a row.
void FurnishKerb(const Lot& edge, const StreetStyle& style, bool hasStop) {
  for (const Lot& place : edge.Row(2, 40)) place.Frail(style.lamp);
  for (const Lot& place : edge.Row(2, 18)) style.between(place);
  for (const Lot& place : edge.Row(2, 11.4f))
    if (place.Chance(2) % 3) place.Frail(place.Pick(style.finds, 3));
  // Who crouches gets past both a lamp and what stands beside it.
  if (edge.Chance() % 2) edge.At({-21.8f, 0, 0}).Frail(Bin);
  else edge.At({21.5f, 0, 0}).Frail(Hydrant);
  if (!style.isBusy) return;
  edge.At({-25.4f, 0, 0}).Frail(TrafficLight);
  if (hasStop) edge.At({2, 0, 0}).Frail(BusStop);
}

// --- Along the sea: `edge` stands on the edge of the quay ---

void SandCastle(const Lot& lot) {
  lot.Thing({}, {1.5f, 0.5f, 1.5f}, pastels[0]);
  for (const Lot& turret : lot.Corners({1.5f, 1.5f})) turret.Detail({}, {0.5f, 0.85f, 0.5f}, pastels[0]);
  lot.Detail({0, 0.5f, 0}, {0.6f, 0.8f, 0.6f}, pastels[0]);
  lot.Detail({1.6f, 0, -0.6f}, {0.3f, 0.35f, 0.3f}, Palette::Red);
}

void FurnishSands(const Lot& edge) {
  const Lot sand = edge.At({0, -0.05f, 0});
  // The camps stand at x -23, -5, 13 and 31, each with a towel 4 to its left. The castle at -16
  // and the guard's tower at 22 fall into the gaps, whichever z is picked for a camp.
  for (const Lot& spot : sand.Row(4, 18)) {
    Palm(spot.At({0, 0, -3}));
    const Lot camp = spot.At({4, 0, spot.Pick({-11.0f, -15.0f, -20.0f})});
    camp.Thing({}, {0.12f, 2.4f, 0.12f}, Palette::White);
    camp.Shape({0, 2.4f, 0}, {3, 0.2f, 3}, camp.Pick(gaudy));
    camp.Trim({0, 2.6f, 0}, {1.6f, 0.2f, 1.6f}, Palette::White);
    for (const Lot& place : camp.Row(2, 2)) Lounger(place);
    camp.Marking({-4, 0, -1}, {1.1f, 2.2f}, camp.Pick(gaudy, 1));
  }
  SandCastle(sand.At({-16, 0, -23}));
  const Lot guard = Stilts(sand.At({22, 0, -21}, 2), 3.4f, 3, Palette::Red);
  Flag(guard.At({1.2f, 0, 1.2f}), 4.5f, Palette::Yellow);
}

void FurnishPromenade(const Lot& edge, const StreetStyle& style) {
  const Lot seaside = edge.At({0, 0, 1.3f});
  // Turned round, as -z is the sea here, while at a kerb it is the road.
  for (const Lot& place : seaside.Row(3, 24)) place.At({}, 2).Frail(style.lamp);
  for (const Lot& place : seaside.Row(2, 24)) {
    place.At({0, 0, 0.9f}).Frail(Bench);
    for (const Lot& pot : place.Row(2, 4)) pot.Frail(PotPlant);
  }
  Telescope(seaside.At({5, 0, 0}));
  Draw(edge.At({-5, 0, 0.6f}, 2), {0, 0.46f}, ".###./#...#/#...#/#...#/.###.", 0.15f, Palette::Red);
}

}  // namespace

void BuildStreets(const Lot& lot, const CityPlan::District& district, int column, int row) {
  // Keeps the order of the quarter turns: quarter 0 looks to row - 1, quarter 1 to column - 1. In
  // another order the tests below would ask about the wrong side.
  constexpr std::pair<int, int> toNeighbour[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
  // Throws std::out_of_range for a look that has no entry in the table.
  const StreetStyle& style = streetStyles.at(district.look);
  lot.Solid({0, -1, 0}, {2 * toKerb, 1, 2 * toKerb});
  for (int quarter = 0; quarter < 4; ++quarter) {
    const Lot side = lot.At({}, quarter), road = side.At({0, -kerb, -pitch / 2});
    // Moved left by half the pavement's width, the strip runs from -toKerb to toKerb -
    // pavementWidth and leaves one corner to a neighbouring strip. So the four turned strips close
    // the ring without overlapping. The kerb line and the asphalt leave out a corner in the same
    // way.
    side.Cover({pavementWidth / -2, 0, pavementWidth / 2 - toKerb}, {2 * toKerb - pavementWidth, pavementWidth},
               style.pavement, 0, style.paving);
    side.Marking({0.15f, 0, 0.15f - toKerb}, {2 * toKerb - 0.3f, 0.3f}, Palette::Plaster);
    side.Cover({roadWidth / -4, -kerb, roadWidth / -4 - toKerb}, {pitch - roadWidth / 2, roadWidth / 2},
               Palette::Asphalt);
    PaintLane(road);
    // An even row has its stop in quarter 0, an odd one in quarter 2. So those of rows 1 and 2
    // face each other across the street between them, and the street between rows 2 and 3 has
    // none.
    FurnishKerb(side.At({0, 0, -toFurniture}), style, quarter == 2 * (row % 2));

    const Vector3 next = CityPlan::BlockMiddle(column + toNeighbour[quarter].first, row + toNeighbour[quarter].second);
    // The quarter turn lays the span across the road. Seen from the block opposite, 14 to the
    // right is the other way, so the spans of two such blocks stand 28 apart.
    if (style.across && district.Ground().Contains({next.x, next.z})) style.across(road.At({14, 0, 0}, 1));
    if (std::max(std::abs(next.x), std::abs(next.z)) < CityPlan::shore) continue;
    // `road` lies lower than the lot by `kerb`, which is added again to stand level with the
    // pavement.
    const Lot edge = road.At({0, kerb, CityPlan::Street(CityPlan::blocks) - CityPlan::shore});
    // No block beyond the shore paints the far half, so the lane is painted a second time, turned
    // round.
    PaintLane(road.At({}, 2));
    if (district.look == Look::Beach && quarter == 0) FurnishSands(edge);
    else FurnishPromenade(edge, style);
  }
}

}  // namespace City
