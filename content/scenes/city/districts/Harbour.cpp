/*
 * Builds the lots of the harbour: market, terminals, warehouses, a container yard and a shipyard.
 * BuildHarbour paves the lot and then calls one builder from a table by row and column. The
 * builders share Stacks for marked container places and Crane for the terminals, and add buildings
 * and vehicles around them. Containers are piled in steps of 2.8, and ladders, ropes and ducks are
 * measured from that, so a new container height would touch several places.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"
#include "content/world/Audio.h"

namespace City {
namespace {

void Crane(const Lot& lot) {
  for (const Lot& leg : lot.Corners({14, 8})) {
    leg.Mass({}, {1, 18, 1}, Palette::Yellow);
    leg.Mass({}, {1.1f, 1.4f, 2.6f}, Palette::Card);
  }
  for (const Lot& side : lot.Row(2, 14)) side.Shape({0, 9, 0}, {0.7f, 0.7f, 8}, Palette::Yellow);
  lot.Mass({0, 18, 0}, {15.4f, 1, 9.4f}, Palette::Yellow);
  lot.Mass({0, 19, -14}, {2.4f, 1.6f, 48}, Palette::Orange, "Ribs");
  lot.Mass({0, 20.6f, 0}, {1, 9, 1}, Palette::Yellow);
  for (const float z : {-30.0f, 9.0f}) lot.Beam({0, 29.2f, 0}, {0, 20.4f, z}, 0.3f, Palette::White);
  lot.Mass({4.5f, 19, -2}, {4, 3, 4}, Palette::White);
  lot.Shape({4.5f, 20.3f, -2.3f}, {4.1f, 1.2f, 3.5f}, darkGlass);
  // The ropes fill the gap between the load and the boom: the container hangs from 10.2 to 13, and
  // 6 more reach the boom's underside at 19.
  for (const Lot& rope : lot.Row(2, 1.6f)) rope.Shape({0, 13, -33}, {0.15f, 6, 0.15f}, Palette::Ink);
  Container(lot.At({0, 10.2f, -33}), lot.Pick(gaudy));
  Ladder(lot.At({-7, 0, -4.9f}), 19);
  Duck(lot.At({-4, 19, 2}));
  lot.At({0, 18, 0}).Fit(AddCreaking);
}

void Stacks(const Lot& lot, int columns, int rows) {
  for (const Lot& pair : lot.Grid(columns, rows, {16, 11})) {
    Outline(pair, {11.6f, 7.4f}, 0.2f, Palette::Yellow);
    WriteOnGround(pair.At({6.9f, 0, 0}, 3), pair.Pick({"A1", "B2", "C3", "D4", "E1", "F2"}, 4), 0.2f);
    // The pick is the index of the top container, so no place stays empty: 0 gives one container,
    // 2 gives three, at 5.6, 2.8 and 0.
    for (const Lot& stack : pair.Grid(1, 2, {0, 3}))
      for (int i = stack.Pick({0, 0, 1, 1, 2}); i >= 0; --i)
        Container(stack.At({0, 2.8f * static_cast<float>(i), 0}), stack.Pick(gaudy, i + 1));
  }
}

void Terminal(const Lot& lot) {
  Crane(lot.At({8, 0, -19}));
  // Rails under the crane: it stands at z -19 and its legs are 4 to either side.
  for (const float z : {-23.0f, -15.0f}) lot.Marking({6, 0, z}, {36, 0.4f}, Palette::Card);
  Stacks(lot.At({0, 0, 14}), 3, 2);
  const Lot office = lot.At({-19, 0, -17});
  StandingSign(Room(office, {10, 8}, pastels[3], Use::Office).At({0, 0, -3}), 0.3f, "PORT", 0.24f, Palette::Blue);
  Lorry(lot.At({9, 0, -7}, 1), lot.Pick(gaudy), "CARGO");
  Forklift(lot.At({-7, 0, -3}, 3));
  Crates(lot.At({-2, 0, -3}));
  Barrels(lot.At({-22, 0, -5}));
}

void FishMarket(const Lot& lot) {
  lot.Cover({}, {48, 48}, cobbles, 1, "Bricks");
  const Lot hall = lot.At({0, 0, 14});
  Gable(Hall(hall, {36, 7, 16}, Palette::Brick, "FISH", "Bricks"), {36, 16}, Palette::Pine);
  for (const Lot& place : lot.At({-11, 0, -9}).Grid(3, 2, {7, 11})) Stall(place);
  Cafe(lot.At({16, 0, -6}), "MARINA");
  const Lot monument = lot.At({4, 0, -20});
  monument.Mass({}, {5, 4.6f, 0.8f}, Palette::Blue);
  for (const int side : {0, 2}) Draw(Wall(monument, {5, 0.8f}, side), {0, 2.4f}, Emblem::Anchor, 0.55f, Palette::White);
  for (const Lot& place : lot.At({0, 0, 2}).Row(2, 42)) Barrels(place);
}

void Warehouse(const Lot& lot) {
  const Color color = lot.Pick({Palette::Blue, Palette::Cyan, Palette::Red});
  Gable(Hall(lot.At({0, 0, 14}), {44, 7, 18}, color, "DEPOT"), {44, 18}, Palette::Metal);
  for (const Lot& bay : lot.At({11, 0, -4}).Row(3, 5)) {
    // Half of the 5 between two bays, so the line lies midway between neighbours.
    bay.Marking({-2.5f, 0, 0}, {0.2f, 12}, Palette::Yellow);
    // A bay stays empty when its chance divides by 3.
    if (bay.Chance() % 3) Lorry(bay, bay.Pick(gaudy, 1), bay.Pick({"CARGO", "FISH", "FRUIT"}, 2));
  }
  Stacks(lot.At({-16, 0, -13}), 1, 2);
  Stacks(lot.At({14, 0, -20}), 1, 1);
  Forklift(lot.At({-7, 0, 1}, 1));
}

/// A ladder leads onto the lowest stack, and from there onto the next.
void ContainerYard(const Lot& lot) {
  Stacks(lot.At({0, 0, 11}), 3, 3);
  Stacks(lot.At({-16, 0, -17}), 1, 1);
  for (int height = 1; height <= 3; ++height) {
    // Each height moves the stack back by 5.6, the depth of its two rows, so the stacks at -19.4,
    // -13.8 and -8.2 join into a stair.
    const Lot stack = lot.At({8, 0, -25 + 2.8f * static_cast<float>(2 * height)});
    for (int i = 0; i < height; ++i)
      for (const Lot& place : stack.Grid(1, 2, {0, 2.8f})) Container(place.At({0, 2.8f * i, 0}), place.Pick(gaudy, i));
    // Stands on the roof of the stack before, or on the ground for the first, and leads up one
    // container. The roofs lie at 2.8, 5.6 and 8.4.
    Ladder(stack.At({0, 2.8f * (height - 1), -2.8f}), 2.8f);
    if (height == 3) Duck(stack.At({3, 8.4f, 0}));
  }
}

/// A hull on the stocks, whose stern is still bare ribs.
void Shipyard(const Lot& lot) {
  const Lot ship = lot.At({0, 0, 6});
  for (const Lot& stock : ship.Row(6, 7)) stock.Mass({}, {1, 1.4f, 9}, Palette::DarkWood);
  ship.Mass({0, 1.4f, 0}, {40, 1.6f, 5}, Palette::Red);
  ship.Mass({3, 3, 0}, {22, 2, 9}, Palette::Red);
  ship.Mass({3, 5, 0}, {22, 3.5f, 11}, Palette::Key);
  // The bow begins at 14, where the hull ends. Each step is 3 narrower and starts 1 higher but
  // loses only 0.7 in height, so the top rises from 9 to 9.6.
  for (float step = 0; step < 3; ++step)
    ship.Mass({15.5f + 3 * step, 3 + step, 0}, {3, 6 - 0.7f * step, 9 - 3 * step}, Palette::Key);
  // The ribs stand at x -18.5 to -9.5, behind the hull, which ends at -8. Their sides reach 3 +
  // 0.6 + 4.9 = 8.5, level with the deck.
  for (const Lot& rib : ship.At({-14, 3, 0}).Row(4, 3)) {
    rib.Mass({}, {0.5f, 0.6f, 10}, Palette::Orange);
    for (const float side : sides) rib.Mass({0, 0.6f, side * 5}, {0.5f, 4.9f, 0.6f}, Palette::Orange);
  }
  ship.Mass({-2, 8.5f, 0}, {8, 3, 7}, Palette::White);
  ship.Shape({-1.8f, 9.8f, 0}, {7.8f, 1, 7.1f}, darkGlass);
  Ladder(ship.At({8, 0, -5.5f}), 8.5f);
  Duck(ship.At({11, 8.5f, 0}, 3));
  // Turned by a quarter, the legs stand 13 to either side of the ship, well clear of the hull's
  // 11.
  for (const Lot& leg : ship.At({-6, 0, 0}, 1).Row(2, 26)) leg.Mass({}, {1.6f, 20, 2}, Palette::Cyan, "Ribs");
  ship.Mass({-6, 20, 0}, {2.4f, 3, 30}, Palette::Cyan, "Ribs");
  for (const int side : {1, 3})
    Write(Wall(ship.At({-6, 0, 0}), {2.4f, 0}, side), {0, 21.5f}, "DOCK 1", 0.42f, Palette::White);
  Vents(Room(lot.At({16, 0, -18}), {10, 8}, Palette::Concrete, Use::Office));
  // Naming Crates twice gives them two of the three choices.
  for (const Lot& place : lot.At({-12, 0, -18}).Row(3, 8)) place.Pick({Crates, Barrels, Crates})(place);
}

}  // namespace

void BuildHarbour(const Lot& lot, int column, int row) {
  // Rows come first, so the row must be 0 or 1 and the column 0 to 3; nothing checks them.
  constexpr void (*blocks[2][4])(const Lot&) = {{FishMarket, Terminal, Terminal, Terminal},
                                                {Warehouse, Shipyard, ContainerYard, Warehouse}};
  Pave(lot, Palette::Stone);
  blocks[row][column](lot);
}

}  // namespace City
