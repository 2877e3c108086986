/*
 * Builds the park: a picnic lawn, a sleigh ride, a maze, a camp, a mill on a hill and a bandstand.
 * BuildPark lays the grass and passes the lot to one function from a table. Grove, AnyTree and
 * Paths are shared between the blocks, while moving and walkable parts such as the sleigh and the
 * slope are added through Fit. Drum and Spire return the top of what they build, which is how the
 * mill and the duck of the maze are stacked.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/world/FarScenery.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"

namespace City {
namespace {

void AnyTree(const Lot& lot) {
  // One remainder in three gives a fir. The picks here and in Grove carry different numbers, which
  // keeps the kind of tree, its colour and its shift apart.
  if (lot.Chance(1) % 3 == 0) return Fir(lot);
  Tree(lot, lot.Pick({Palette::Leaf, Palette::Grass, Palette::Leaf, Palette::Yellow, Palette::Orange}, 2));
}

void Paths(const Lot& lot) {
  lot.Cover({}, {4, wholeLot.y}, Palette::Sand, 1);
  lot.Cover({}, {wholeLot.x, 4}, Palette::Sand, 1);
}

/// Trees and undergrowth on a quarter of a lot.
void Grove(const Lot& lot) {
  // Trees stand at the corners of a square of 10, moved by up to 2 on either axis, so two of them
  // stay at least 10 - 4 = 6 apart along a side.
  for (const Lot& place : lot.Corners({10, 10}))
    AnyTree(place.At({place.Pick({-2.0f, 0.0f, 2.0f}, 3), 0, place.Pick({-2.0f, 0.0f, 2.0f}, 4)}));
  lot.Pick({Bush, Rocks})(lot);
  Bush(lot.At({0, 0, -8.5f}));
  Flowers(lot.At({0, 0, 9}), {14, 3});
}

void SleighRide(const Lot& lot) {
  lot.Cover({}, {50, 50}, Palette::Snow, 1, "Grass");
  Pool(lot, {19, 19}, Palette::Stone);
  Fountain(lot);
  lot.Fit([](SceneObject& place) { AddSleighRide(place, 18); });  // both want their rounds free
  lot.Fit([](SceneObject& place) { AddStrollingDeer(place, 23); });
  lot.At({4, 0, 14}).Fit(AddBalloons);
  FromEachSide(lot, [](const Lot& side) {
    for (const Vector3 place : {Vector3{-23, 0, -23}, {-15, 0, -24}, {-24, 0, -15}}) Fir(side.At(place));
    const Lot snowman = side.At({-19.5f, 0, -19.5f});
    // The pieces are stacked by hand: 1.2, + 0.16 = 1.36, + 0.8 = 2.16 for the hat. The eyes are
    // painted at z -0.45, the front of a head 0.9 deep.
    snowman.Thing({}, {1.4f, 1.2f, 1.4f}, Palette::White);
    snowman.Detail({0, 1.2f, 0}, {1, 0.16f, 1}, Palette::Red);
    snowman.Detail({0, 1.36f, 0}, {0.9f, 0.8f, 0.9f}, Palette::White);
    snowman.Detail({0, 2.16f, 0}, {0.6f, 0.5f, 0.6f}, Palette::Ink);
    snowman.Detail({0, 1.6f, -0.6f}, {0.14f, 0.14f, 0.4f}, Palette::Orange);
    for (const Lot& eye : snowman.At({0, 0, -0.45f}).Near().Row(2, 0.4f))
      eye.Paint({0, 1.82f}, {0.14f, 0.14f}, Palette::Ink);
    Bench(side.At({-3, 0, -12.5f}, 2));
  });
}

void Bandstand(const Lot& lot) {
  Paths(lot);
  lot.Cover({}, {14, 14}, Palette::Sand, 1);
  lot.Mass({}, {8, 0.11f, 8}, Palette::Wood);
  Spire(lot.At({0, 4, 0}), 10, 3, Palette::Red);
  FromEachSide(lot, [](const Lot& side) {
    // One post for each side makes the four corners, and the garland hangs along the same line,
    // just below the roof at 4.
    side.Mass({-3.6f, 0, -3.6f}, {0.4f, 4, 0.4f}, Palette::White);
    Garland(side.At({0, 3.9f, -3.6f}), 7, 1, {0.5f, 0.5f, 0.04f}, gaudy);
    Bench(side.At({-3, 0, -14}, 3));
    FlowerBed(side.At({3.2f, 0, -18}, 1), {6, 1.6f});
    Grove(side.At({-15, 0, -15}));
  });
}

void Maze(const Lot& lot) {
  // The spacing of the grid. A hedge is laid over two of these steps.
  constexpr float cell = 2.8f;
  // clang-format off
  constexpr std::string_view plan[] = {"#######.#######",
                                       "#.....#...#...#",
                                       "#.###.###.#.#.#",
                                       "#.#.........#.#",
                                       "#.#.#########.#",
                                       "#.#.#.....#...#",
                                       "###.#.....#.###",
                                       "....#.....#....",
                                       "#.###.....###.#",
                                       "#.#.#.......#.#",
                                       "#.#.#######.#.#",
                                       "#...#.....#.#.#",
                                       "#.###.#.#.#.#.#",
                                       "#.....#.#.....#",
                                       "#######.#######"};
  // clang-format on
  constexpr int cells = std::size(plan);
  // Only the upper bounds are tested, since the loops start at 0 and ask for x + 1 or z + 1. The
  // plan is read as [z][x], and its rows must be as long as it has rows.
  const auto isHedge = [&](int x, int z) { return x < cells && z < cells && plan[z][x] == '#'; };
  lot.Cover({}, {46, 46}, Palette::Sand, 1);
  const std::vector<Lot> places = lot.Grid(cells, cells, {cell, cell});
  // A hedge joins every second cell to the next but one.
  for (int z = 0; z < cells; z += 2)
    for (int x = 0; x < cells; x += 2) {
      // Grid is read row by row, with x running fastest.
      const Lot& here = places[z * cells + x];
      // Only the cell between two even ones decides. In the top row, x 0 finds '#' at 1 and lays a
      // hedge over cells 0 to 2; x 6 finds '.' at 7 and leaves the entrance. The length 2 * 2.8 +
      // 1 = 6.6 reaches 0.5 past the outer cells, so hedges join at corners. A change at a cell
      // with both numbers even or both odd has no effect.
      if (isHedge(x + 1, z)) Hedge(here.At({cell, 0, 0}), 2 * cell + 1, 2.6f);
      if (isHedge(x, z + 1)) Hedge(here.At({0, 0, cell}, 1), 2 * cell + 1, 2.6f);
    }
  Duck(Drum(lot, 4, 1.2f, Palette::Plaster), 2.6f);
}

void Windmill(const Lot& lot) {
  Lot top = lot;
  for (const float width : {8.0f, 7.0f, 6.0f}) {
    // This must run before top moves up, as it paints at the foot of the drum about to be built.
    // The widest drum gets a door 2.5 high, the others a window. Comparing with 8 is exact because
    // the widths are literals.
    Wall(top, {width, width}).Paint({0, width == 8 ? 0 : 1.2f}, {1.3f, width == 8 ? 2.5f : 1.6f}, Palette::DarkWood);
    top = Drum(top, width, 4.5f, Palette::Plaster);
  }
  Spire(top, 7, 4, Palette::Red);
  // The axle reaches from 2.9 to 5.3 in front of the mill's middle, so it meets the top drum at 3
  // and holds the sails clear of the wider drums below, the widest of which ends at 4.
  const Lot hub = top.At({0, -0.5f, -4.8f});
  hub.Shape({0, -0.5f, 0.7f}, {1, 1, 2.4f}, Palette::DarkWood);
  for (const float turn : {30.0f, 120.0f, 210.0f, 300.0f}) {
    // Spars and slats go through the same turn, so a slat stays parallel to its spar. The sail at
    // 210 degrees hangs lowest and ends about 3.9 above the foot of the mill.
    const Quaternion wing = Quaternion::Euler(0, 0, turn);
    hub.Beam({}, wing * Vector3{0, 10.5f, 0}, 0.45f, Palette::DarkWood);
    for (const float aside : {0.6f, 1.2f, 1.8f})
      hub.Beam(wing * Vector3{aside, 2.5f, 0}, wing * Vector3{aside, 10.3f, 0}, 0.52f, Palette::White);
  }
}

/// Its terraces are low enough to jump up, and a path leads up the front.
void MillHill(const Lot& lot) {
  constexpr int terraces = 7;
  constexpr float rise = 0.45f;
  // Every terrace starts where the one below ends. The last is 42 - 24 = 18 wide and 38 - 20.4 =
  // 17.6 deep, at a height of 7 * 0.45 = 3.15.
  for (int i = 0; i < terraces; ++i)
    lot.Mass({0, rise * i, 4}, {42 - 4.0f * i, rise, 38 - 3.4f * i}, i % 2 ? Palette::Leaf : Palette::Grass);
  // The slope begins at the front edge of the top terrace, 4 - 17.6 / 2 = -4.8, and the half turn
  // sends it forwards, down to the ground at -17.8. Change the terraces and this edge moves. The
  // slope stays on or above the steps it crosses.
  lot.At({0, 0, -4.8f}, 2).Fit([](SceneObject& place) {
    AddSlope(place, 3, {0, terraces * rise, 0}, {0, 0, 13}, Palette::Sand);
  });
  lot.Cover({0, 0, -21}, {3, 10}, Palette::Sand, 1);
  const Lot top = lot.At({0, terraces * rise, 5});
  Windmill(top);
  for (const Lot& place : top.At({0, 0, -8}).Row(2, 12)) Bench(place);
  for (const Lot& field : lot.At({0, 0, -20}).Row(2, 24))
    for (const Lot& row : field.Grid(2, 3, {8, 2.4f})) FlowerBed(row, {7, 1.3f});
  for (const Lot& place : lot.At({0, 0, 8}).Corners({47, 30})) AnyTree(place);
}

void Playground(const Lot& lot) {
  lot.Cover({}, {20, 20}, Palette::Sand, 1);
  const Lot tower = Stilts(lot.At({-5, 0, 4}, 1), 3.4f, 2.4f, Palette::Blue);
  Flag(tower.At({1.2f, 0, 1.2f}), 3.5f, Palette::Yellow);
  for (const float z : {-5.0f, 5.0f}) Swing(lot.At({5, 0, z}));
  lot.Thing({-4, 0, -5}, {0.5f, 0.6f, 0.6f}, Palette::Blue);
  // The middle of the plank is at x -4 and 0.7 high, right over the block that carries it.
  lot.Beam({-6.2f, 0.15f, -5}, {-1.8f, 1.25f, -5}, 0.3f, Palette::Red);
}

void Picnic(const Lot& lot) {
  Paths(lot);
  Playground(lot.At({-14, 0, -14}));
  Cafe(lot.At({14, 0, -9}), "ICE");
  Grove(lot.At({-15, 0, 15}));
  Grove(lot.At({15, 0, 15}, 1));
  StandingSign(lot.At({0, 0, -24}), 3.6f, "PARK", 0.34f, Palette::Pine);
}

void Camp(const Lot& lot) {
  lot.Cover({}, {16, 16}, Palette::Earth, 1);
  lot.Thing({}, {1.4f, 0.25f, 1.4f}, Palette::DarkStone);
  lot.Detail({0, 0.25f, 0}, {0.8f, 0.5f, 0.8f}, Palette::Orange);
  lot.Detail({0.1f, 0.75f, 0}, {0.4f, 0.45f, 0.4f}, Palette::Yellow);
  FromEachSide(lot, [](const Lot& side) {
    side.Thing({0, 0, 3}, {2.4f, 0.45f, 0.5f}, Palette::DarkWood);
    // The colour is picked from the tent's own place, so the four sides need not agree.
    Tent(side.At({3, 0, 8}), {4, 4}, side.At({3, 0, 8}).Pick(gaudy));
    Grove(side.At({-16, 0, -16}));
    side.At({-14, 0, -14}).Fit(AddThicket);
    Fir(side.At({0, 0, -20}));
  });
}

}  // namespace

// The table is read row first: row must be 0 or 1 and column 0 to 2.
void BuildPark(const Lot& lot, int column, int row) {
  constexpr void (*blocks[2][3])(const Lot&) = {{Picnic, SleighRide, Maze}, {Camp, MillHill, Bandstand}};
  lot.Cover({}, wholeLot, Palette::Grass);
  blocks[row][column](lot);
}

}  // namespace City
