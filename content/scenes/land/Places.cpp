/*
 * Builds the masonry of each kind of place and of the bridges. A caller asks PartsOf how many
 * parts a site has, then calls BuildPlace once for each, with a lot centred on the whole place;
 * every part finds its own position from its number. Lots are local frames: At moves one and turns
 * it by quarters, and builders such as Room, Hall and Drum return the lot on top of what they
 * built, so that roofs can be stacked on it. The front of a lot is towards -z.
 */
#include "content/scenes/land/Places.h"

#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"
#include "content/world/Fittings.h"

namespace Land {

using namespace City;
using City::Room;  // not the one that players meet in
using LandPlan::Site, LandPlan::Bridge;

namespace {

void Cottage(const Lot& lot, const Color& roof) {
  const Vector2 size = lot.Pick({Vector2{10, 8}, Vector2{9, 8}, Vector2{12, 8}});
  const Color wall = lot.Pick(pastels, 1);
  TiledRoof(Room(lot, size, wall), size, roof, wall);
  // The path starts at the front wall: for a house 8 deep its middle is at -6.5, so it runs from
  // -4 to -9.
  lot.Cover({0, 0, size.y / -2 - 2.5f}, {1.6f, 5}, Palette::Sand, 1);
  // In front of the house near its right corner. Even for the narrowest house, 9 wide, a bed of
  // 2.6 begins at 1.6 and stays clear of the path, which ends at 0.8.
  const Lot garden = lot.At({size.x / 2 - 1.6f, 0, size.y / -2 - 1.6f});
  if (lot.Chance(2) % 2) FlowerBed(garden, {2.6f, 1});
  else Bush(garden);
  if (lot.Chance(3) % 2) Crates(lot.At({size.x / -2 - 1.4f, 0, 1}));
}

// --- The village: red roofs on both sides of a road, around a hall with a spire ---

void TownHall(const Lot& lot) {
  // The hall is 13 wide and 18 deep, and the gable runs along its depth, so the lot is turned by a
  // quarter and the two sizes change places.
  Gable(Hall(lot, {13, 6, 18}, Palette::Plaster, "HALL", "Slabs").At({}, 1), {18, 13}, Palette::Red);
  const Lot tower = lot.At({0, 0, 12.4f});
  tower.Mass({}, {6.4f, 17, 6.4f}, Palette::White, "Slabs");
  // Paints the same clock on each wall of the tower, 12 above the ground.
  ForEachWall(tower.At({0, 12, 0}), {6.4f, 6.4f}, [](const Lot& wall, float) {
    wall.Paint({0, 0}, {3, 3}, Palette::Card);
    wall.Paint({0, 1.4f}, {0.25f, 1.3f}, Palette::Yellow, 1);
  });
  Spire(tower.At({0, 17, 0}), 7.6f, 11, Palette::Red).Shape({0, -0.4f, 0}, {0.5f, 2, 0.5f}, Palette::Yellow);
}

void Square(const Lot& lot) {
  // The two fields reach from 3.5 to 22.5 on either side and leave a strip of 7 for the road
  // between them.
  for (const float side : sides) lot.Cover({side * 13, 0, 0}, {19, 22}, cobbles, 1, "Bricks");
  TownHall(lot.At({-26, 0, 0}, 3));
  Fountain(lot.At({10, 0, -5}));
  for (const Lot& stall : lot.At({10, 0, 7}).Row(2, 6)) Stall(stall);
  Cafe(lot.At({27, 0, 0}, 1), "INN");
}

/// Four houses beside the road, two of them further back; the front of `lot` is where the road comes from.
void Hamlet(const Lot& lot) {
  for (const float side : sides) {
    // The turns 3 and 1 make both fronts face the road. From here on z leads away from it, so the
    // second cottage, at z = 21, stands further back.
    const Lot row = lot.At({side * 15, 0, 0}, side < 0 ? 3 : 1);
    Cottage(row, Palette::Red);
    Cottage(row.At({6, 0, 21}), row.Pick({Palette::Red, Palette::Brick}));
    Hedge(row.At({9, 0, -3}, 1), 8);
    Tree(row.At({-9, 0, 11}), row.Pick({Palette::Leaf, Palette::Orange}));
    Fence(row.At({-2, 0, 28}), 16);
  }
}

void Village(const Lot& lot, int part) {
  // Part 0 is the middle. Parts 1 and 2 lie at -27 and -53, parts 3 and 4 at 27 and 53, so the
  // hamlets stretch along the road both ways.
  if (part == 0) Square(lot);
  else Hamlet(lot.At({0, 0, (part < 3 ? -1.0f : 1.0f) * (part % 2 ? 27.0f : 53.0f)}));
}

// --- The farm: a red barn among yellow fields ---

void Windmill(const Lot& lot) {
  const Lot cap = Drum(Drum(lot, 8, 8, Palette::White), 6.6f, 6, Palette::White);
  Spire(cap, 7.6f, 4, Palette::DarkWood);
  const Lot hub = cap.At({0, -0.6f, -4.2f});
  // Two long boards crossing at the hub. A shape starts at its lower edge, so each is lowered by
  // half its height: the upright one spans -8.5 to 8.5.
  for (const Vector2 sail : {Vector2{1.8f, 17}, {17, 1.8f}}) {
    hub.Shape({0, sail.y / -2, 0}, {sail.x, sail.y, 0.2f}, Palette::Plaster);
    hub.Shape({0, sail.y / -2, -0.2f}, {std::min(sail.x, sail.x / 4 + 8), std::min(sail.y, sail.y / 4 + 8), 0.2f},
              Palette::Red);
  }
}

void HayBales(const Lot& lot) {
  const Color hay = Color::Hex(0xe3b94c);
  lot.Mass({}, {2.4f, 1.5f, 1.6f}, hay);
  lot.Mass({1.9f, 0, 1.2f}, {1.6f, 1.5f, 2.4f}, hay);
  // The third bale, if there is one, starts at 1.5, the height of the two below it.
  if (lot.Chance() % 2) lot.Mass({0.6f, 1.5f, 0.5f}, {2.4f, 1.4f, 1.6f}, hay);
}

void Farmyard(const Lot& lot) {
  lot.Cover({}, {64, 44}, Palette::Sand, 1);
  const Lot barn = lot.At({-16, 0, 10});
  Gable(Hall(barn, {24, 7, 14}, Palette::Red, "BARN", "Planks"), {24, 14}, Palette::White);
  for (const Lot& silo : lot.At({2.5f, 0, 13}).Row(2, 8)) Spire(Drum(silo, 6, 13, Palette::Metal), 6, 3, Palette::Red);
  Lorry(lot.At({-2, 0, -6}, 1), Palette::Green, "MILK");
  for (const Lot& place : lot.At({-22, 0, -6}).Row(2, 7)) HayBales(place);
}

void Farmhouse(const Lot& lot) {
  const Lot house = lot.At({21, 0, -10});
  TiledRoof(Room(house, {14, 9}, Palette::White), {14, 9}, Palette::Orange, Palette::White);
  Cottage(lot.At({22, 0, 25}, 1), Palette::Orange);
  Cottage(lot.At({-24, 0, -19}, 2), Palette::Orange);
  Windmill(lot.At({40, 0, 22}));
  Fence(lot.At({0, 0, -26}), 40);
  Hedge(lot.At({33, 0, -5}, 1), 16);
}

/// All over the fields, so that nobody has to run far in the open.
void Harvest(const Lot& lot) {
  // Seven by seven spots from -84 to 84. The yard takes out the nine in the middle, those with x
  // and z of -28, 0 or 28, and the roads may take out more.
  constexpr float gap = 28, farthest = 3 * gap;
  for (float z = -farthest; z <= farthest; z += gap)
    for (float x = -farthest; x <= farthest; x += gap) {
      const bool isInYard = std::abs(x) < 46 && std::abs(z) < 34;
      // Roads are known in coordinates of the land, so the middle of the farm is added to the
      // local spot. This needs the farm to stay second in LandPlan::places and its lot to stay
      // unturned.
      if (!isInYard && LandPlan::WayToRoad(LandPlan::places[1].middle + Vector2{x, z}) > 3) HayBales(lot.At({x, 0, z}));
    }
}

void Farm(const Lot& lot, int part) {
  if (part == 0) return Farmyard(lot);
  Farmhouse(lot);
  Harvest(lot);
}

// --- The harbour: cranes and containers over the water ---

void Harbour(const Lot& lot, int part) {
  // One entry for each part, so PartsOf must not give the harbour more than four.
  constexpr Vector2 blocks[] = {{1, 0}, {0, 0}, {2, 1}, {0, 1}};  // of the city's
  const float x = part % 2 ? -28 : 28, z = part < 2 ? -28 : 28;
  BuildHarbour(lot.At({x, 0, z}), Rounded(blocks[part].x), Rounded(blocks[part].y));
  // What follows belongs to the whole harbour and is placed from its middle, so it is built with
  // one part only, or it would stand there four times.
  if (part != 0) return;
  // The top lies at -0.02, just under the ground of the blocks, and the outer edge at z = -60,
  // where the ladders hang. The boats lie 6 further out.
  lot.Mass({0, -6, -44}, {114, 5.98f, 32}, Palette::Concrete, "Slabs");
  for (const float x : {-50.0f, -10.0f, 20.0f, 50.0f}) QuayLadder(lot.At({x, 0, -60}));
  for (const Lot& berth : lot.At({-30, LandPlan::waterLevel + 0.4f, -66}).Row(3, 13)) FishingBoat(berth);
}

// --- The quarry: orange terraces ---

void StoneHeap(const Lot& lot) {
  // Three steps, each 1.3 high and smaller than the one below: 7 by 6, then 5 by 4.2, then 3 by
  // 2.4.
  for (float step = 0; step < 3; ++step)
    lot.Mass({0, step * 1.3f, 0}, {7 - 2 * step, 1.3f, 6 - 1.8f * step}, lot.Pick({Palette::Sand, Palette::Stone}),
             "Grained");
}

void Quarry(const Lot& lot) {
  Vents(Hall(lot.At({10, 0, 20}), {26, 7, 14}, Palette::Yellow, "STONE"));
  Vents(Room(lot.At({-14, 0, -24}, 2), {10, 8}, Palette::Concrete, Use::Office));
  Room(lot.At({22, 0, -22}, 2), {9, 8}, Palette::Orange, Use::Quarters);
  const Lot crusher = lot.At({4, 0, -14});
  Drum(crusher, 6, 9, Palette::Orange);
  // The upper end is at 8, inside the drum of 9, so only the lower part of the beam shows.
  crusher.Beam({0, 8, 0}, {16, 1, 12}, 1.2f, Palette::DarkStone);
  for (const Vector3 place : {Vector3{24, 0, 0}, {-6, 0, 6}, {-24, 0, 18}}) StoneHeap(lot.At(place));
  Lorry(lot.At({-22, 0, 8}), Palette::Yellow, "STONE");
  Lorry(lot.At({12, 0, 6}, 1), Palette::Orange, "STONE");
  for (const Lot& place : lot.At({-2, 0, -32}).Row(2, 12)) Crates(place);
}

// --- The lake: blue roofs and tents around the water ---

void LakeSide(const Lot& side) {
  // The huts are turned by half, so that their doors face the water in the middle of the lake.
  for (const Lot& hut : side.At({0, 0, -55}, 2).Row(2, 34)) {
    TiledRoof(Room(hut, {9, 8}, Palette::Wood), {9, 8}, Palette::Blue, Palette::Wood);
    Crates(hut.At({6.4f, 0, 1}));
  }
  Tent(side.At({0, 0, -50}), {4, 5}, side.Pick(gaudy));
  side.At({0, 0, -45}).Fit(AddCampfire);
  Bench(side.At({4, 0, -45}, 1));
  // The jetty runs from z = -43 to -29 with its top at 0. The step before it ends at -0.1, and the
  // posts reach from -4 up to 0.6, above the boards.
  side.Mass({0, -0.25f, -36}, {2.4f, 0.25f, 14}, Palette::Wood);
  side.Mass({0, -0.35f, -43.5f}, {2.4f, 0.25f, 1}, Palette::Wood);  // a step up from the shore
  for (const Lot& post : side.At({0, -4, -31}).Row(2, 2.2f)) post.Mass({}, {0.3f, 4.6f, 0.3f}, Palette::DarkWood);
}

void Lake(const Lot& lot, int part) {
  // The part is the number of quarter turns, so the four parts put the same shore on the four
  // sides.
  LakeSide(lot.At({}, part));
  if (part == 0) SailingBoat(lot.At({4, LandPlan::waterLevel, 3}));
}

// --- The hills ---

/// It is seen from everywhere.
void Mast(const Lot& lot) {
  const Lot foot = lot.At({5, 0, 5});
  // Eight pieces of 6 make 48, where the yellow top sits. They narrow from 2.4 to 1, red and white
  // in turn, starting with red.
  for (float ring = 0; ring < 8; ++ring)
    foot.Mass({0, ring * 6, 0}, {2.4f - 0.2f * ring, 6, 2.4f - 0.2f * ring},
              Rounded(ring) % 2 ? Palette::White : Palette::Red, "Grained");
  foot.Shape({0, 48, 0}, {1, 1, 1}, Palette::Yellow);
  const Lot roof = Room(lot.At({-6, 0, -2}), {12, 9}, Palette::White, Use::Office);
  // A copy that climbs: each drum returns the lot on its top, and the next, narrower one stands
  // there.
  Lot dome = roof;
  for (const Vector2 ring : {Vector2{7.6f, 1.4f}, {7, 1.2f}, {5, 1}, {2.6f, 0.6f}})
    dome = Drum(dome, ring.x, ring.y, Palette::White);
  // The back wall of the room: its middle is at z = -2 and it is 9 deep, so the wall is at 2.5.
  Ladder(lot.At({-6, 0, 2.5f}, 2), roomHeight);
  for (const Lot& corner : lot.Corners({24, 24})) Rocks(corner);
  Telescope(lot.At({7, 0, -8}));
  Bench(lot.At({3, 0, -9}));
}

void Ruin(const Lot& lot) {
  ForEachWall(lot, {26, 26}, [](const Lot& wall, float) {
    // Six pieces of 4.4 close a side of 26 without gaps between them. A piece whose chance divides
    // by 4 is left out, and that is how the ways in come about.
    for (const Lot& piece : wall.Row(6, 4.4f))
      if (piece.Chance() % 4)
        piece.Mass({}, {4.4f, piece.Pick({1.2f, 2.2f, 3.4f, 4.6f}, 1), 1.2f}, Palette::Stone, "Bricks");
  });
  const Lot keep = lot.At({3, 0, 3});
  Railing(Room(keep, {10, 10}, Palette::Stone, Use::Quarters), {10, 10}, 2, Palette::DarkStone);
  Ladder(keep.At({0, 0, 5}, 2), roomHeight);
  const Lot tower = lot.At({-9, 0, 9});
  tower.Mass({}, {6, 15, 6}, Palette::Stone, "Bricks");
  // The teeth stand out by 0.1 beyond the tower, 2.3 + 0.8 against 3, so their outer faces don't
  // lie in the same plane as its walls.
  for (const Lot& tooth : tower.At({0, 15, 0}).Corners({4.6f, 4.6f}))
    tooth.Mass({}, {1.6f, 1.6f, 1.6f}, Palette::Stone);
  Flag(tower.At({0, 15, 0}), 7, Palette::Violet);
}

void Lodge(const Lot& lot) {
  const Color roof = lot.Pick({Palette::Cyan, Palette::Yellow, Palette::Violet, Palette::White}, 2);
  TiledRoof(Room(lot, {10, 8}, Palette::Wood), {10, 8}, roof, Palette::Wood);
  lot.Cover({0, 0, -7}, {2, 6}, Palette::Sand, 1);  // the way to its only door
  for (const Lot& log : lot.At({-7.5f, 0, 0}).Grid(1, 3, {0, 1.3f}))
    log.Mass({}, {2.6f, 1.2f, 1.1f}, Palette::DarkWood);
  Crates(lot.At({7, 0, -5}));
  Barrels(lot.At({-6, 0, -6}));
  lot.At({0, 0, 6}).Floor();  // whoever lands behind it finds something, too
}

}  // namespace

// The numbers have to agree with what the builders make of a part. With fewer than five the
// village would lose its last hamlet; with more, the lake would repeat a shore.
int PartsOf(Site site) {
  switch (site) {
    case Site::Village:
      return 5;
    case Site::Harbour:
    case Site::Lake:
      return 4;
    case Site::Farm:
    case Site::Airbase:
      return 2;
    default:
      return 1;
  }
}

// Expects a part from 0 to PartsOf(site) - 1. Sites of one part ignore it. A new Site counts as
// one part by default there, but nothing is built for it until it has a case here.
void BuildPlace(const Lot& lot, Site site, int part) {
  switch (site) {
    case Site::Village:
      return Village(lot, part);
    case Site::Farm:
      return Farm(lot, part);
    case Site::Harbour:
      return Harbour(lot, part);
    case Site::Quarry:
      return Quarry(lot);
    case Site::Airbase:
      // Part 0 stands at -28 and part 1 at 28, side by side.
      return BuildBarracks(lot.At({part ? 28.0f : -28.0f, 0, 0}), part, 1);
    case Site::Station:
      return BuildSuburb(lot.At({}, 2), 2, 0);
    case Site::Lake:
      return Lake(lot, part);
    case Site::Mast:
      return Mast(lot);
    case Site::Ruin:
      return Ruin(lot);
    case Site::Lodge:
      return Lodge(lot);
  }
}

// --- Bridges ---

namespace {

void Towers(const Lot& deck, float length) {
  constexpr float height = 19;
  for (const float end : sides) {
    // For a length of 100 the towers stand at -32 and 32. Legs and cables run 5.4 from the middle,
    // outside the deck, whose half width is 4.7.
    const Lot tower = deck.At({end * length * 0.32f, 0, 0});
    for (const float side : sides) tower.Mass({0, -7, side * 5.4f}, {1.5f, height + 7, 1.3f}, Palette::Red, "Grained");
    for (const float y : {9.0f, height - 1}) tower.Shape({0, y, 0}, {1.3f, 1.2f, 10}, Palette::Red, "Grained");
    for (const float side : sides) {
      // From the top of the tower one cable goes down to the end of the bridge and the other to a
      // height of 4 near its middle, where the last beams join both halves from -4 to 4.
      deck.Beam({end * length * 0.32f, height, side * 5.4f}, {end * length / 2, 0.5f, side * 5.4f}, 0.35f,
                Palette::Red);
      deck.Beam({end * length * 0.32f, height, side * 5.4f}, {end * 4, 4, side * 5.4f}, 0.35f, Palette::Red);
    }
  }
  for (const float side : sides) deck.Beam({-4, 4, side * 5.4f}, {4, 4, side * 5.4f}, 0.35f, Palette::Red);
}

}  // namespace

void BuildBridge(const Lot& lot, const Bridge& bridge) {
  // The three tuples must have the same types in the same order, or the choice between them
  // doesn't compile.
  const auto [color, material, width, parapet] =
      bridge.look == Bridge::Suspended ? std::tuple(Palette::Red, "Grained", 9.4f, 0.9f)
      : bridge.look == Bridge::Stone   ? std::tuple(Palette::Stone, "Bricks", 9.4f, 1.2f)
                                       : std::tuple(Palette::Wood, "Planks", 5.4f, 0.8f);
  // The deck ends at -0.04, and the parapets start at that height.
  lot.Mass({0, -0.7f, 0}, {bridge.length, 0.66f, width}, bridge.look == Bridge::Planks ? color : Palette::Concrete,
           material);
  for (const float side : sides)
    lot.Mass({0, -0.04f, side * width / 2}, {bridge.length, parapet, 0.5f}, color, material);
  // A suspended bridge hangs on its towers and gets no piers.
  if (bridge.look == Bridge::Suspended) return Towers(lot, bridge.length);
  // Piers in the middle and a quarter of the length to either side. They rise from -7 to -0.7, the
  // underside of the deck, and are 0.8 narrower than it.
  for (const Lot& pier : lot.Row(3, bridge.length / 4)) pier.Mass({0, -7, 0}, {2, 6.3f, width - 0.8f}, color, material);
}

}  // namespace Land
