/*
 * Fills the four lots of the army base, each with its own contents behind the same wall.
 * BuildBarracks lays the sand, adds the Perimeter and then calls one of four builders by row and
 * column. Much is stacked: Room, Hall, Stilts and Drum return a lot on top of what they built, and
 * the next part is placed on that. Heights therefore add up from call to call, and a change low
 * down lifts all that stands above it.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"
#include "content/vehicles/Cars.h"
#include "content/vehicles/Helicopters.h"

namespace City {
namespace {

void Sandbags(const Lot& lot, int count) {
  lot.Solid({}, {static_cast<float>(count), 1.05f, 0.7f});
  // The middle layer has one bag fewer and, being centred, shifts by half a bag: with a count of 4
  // the bags lie at -1.5 to 1.5, then at -1 to 1. Three layers of 0.35 make the 1.05 of the solid
  // block.
  for (int layer = 0; layer < 3; ++layer)
    for (const Lot& bag : lot.Row(count - layer % 2, 1))
      bag.Detail({0, 0.35f * layer, 0}, {0.95f, 0.35f, 0.7f}, bag.Pick({cobbles, Palette::Wood}, layer));
}

/// Low enough to look over, with a gate in each side and a watchtower on a corner.
void Perimeter(const Lot& lot) {
  ForEachWall(lot, {50, 50}, [](const Lot& side, float) {
    // Each half runs from 5.3 to 24.7 and so ends inside a pier, which covers 4.3 to 5.7. That
    // leaves a gate 8.6 wide.
    for (const Lot& half : side.Row(2, 30)) {
      half.Mass({}, {19.4f, 0.9f, 0.6f}, Palette::Concrete, "Slabs");
      Fence(half.At({0, 0.9f, 0}), 19, Palette::DarkStone);
    }
    for (const Lot& pier : side.Row(2, 10)) {
      pier.Mass({}, {1.4f, 3, 1.4f}, olive);
      Draw(pier.At({0, 0, -0.7f}), {0, 2.1f}, Emblem::Star, 0.15f, Palette::White);
    }
  });
  const Lot post = Stilts(lot.At({-20, 0, -20}, 3), 4.6f, 8, Palette::DarkWood);
  for (const Lot& corner : post.Corners({4, 4})) corner.Shape({}, {0.22f, 2.8f, 0.22f}, Palette::DarkWood);
  Spire(post.At({0, 2.8f, 0}), 5.6f, 1.5f, olive);
  Telescope(post.At({1, 0, 1}, 2));
}

void BattleTank(const Lot& lot) {
  for (const Lot& track : lot.Row(2, 3)) {
    track.Mass({}, {0.9f, 1.1f, 6.4f}, Palette::Card);
    for (const Lot& wheel : track.Grid(1, 5, {0, 1.2f})) wheel.Detail({0, 0.15f, 0}, {1, 0.7f, 0.8f}, Palette::Stone);
  }
  lot.Mass({0, 0.6f, 0}, {3.6f, 1.1f, 5.8f}, olive);
  lot.Mass({0, 1.7f, 0.4f}, {2.5f, 1.1f, 3}, olive);
  lot.Shape({0, 2.1f, -3}, {0.35f, 0.35f, 4}, Palette::DarkStone);
  for (const int side : {1, 3}) Draw(Wall(lot, {2.5f, 0}, side), {0, 2.25f}, Emblem::Star, 0.13f, Palette::White);
}

void Jet(const Lot& lot) {
  const Lot body = lot.At({0, 1.1f, 0});
  body.Mass({}, {1.7f, 1.6f, 10}, Palette::Metal);
  body.Mass({0, 0.25f, -5.8f}, {1.1f, 1, 1.6f}, Palette::Metal);
  body.Shape({0, 0.5f, -7.1f}, {0.5f, 0.5f, 1}, Palette::Red);
  body.Shape({0, 1.6f, -2.8f}, {1, 0.7f, 2.4f}, darkGlass);
  body.Shape({0, 0.3f, 5.3f}, {1.1f, 1, 0.6f}, Palette::Card);
  // Each step of the wing is wider and begins where the last one ends, which sweeps it back. The
  // fin rises by 0.7 a step and gets shorter from the front, while its rear edge moves only from
  // 4.9 to 5.1. Whole numbers this small are exact in a float, so `step == 2` holds.
  for (float step = 0; step < 3; ++step) {
    body.Mass({0, 0.5f, step * 1.4f - 0.4f}, {5 + 3.4f * step, 0.25f, 1.4f}, step == 2 ? olive : Palette::Metal);
    body.Shape({0, 1.6f + 0.7f * step, 3.6f + 0.4f * step}, {0.25f, 0.7f, 2.6f - 0.6f * step},
               step == 2 ? Palette::Red : olive);
  }
  // Measured from the ground, not from `body`. The legs end at 1.6, where the wing has its
  // underside: 1.1 + 0.5.
  for (const Vector3 place : {Vector3{0, 0, -3.5f}, {-1.6f, 0, 1}, {1.6f, 0, 1}})
    lot.Thing(place, {0.3f, 1.6f, 0.6f}, Palette::Ink);
}

void ParadeGround(const Lot& lot) {
  lot.Cover({0, 0, -3}, {22, 18}, Palette::Concrete, 1, "Slabs");
  for (const Lot& hut : lot.At({0, 0, 15}).Row(2, 28)) {
    TiledRoof(Room(hut, {14, 9}, olive, Use::Quarters), {14, 9}, Palette::DarkStone, olive);
    Sandbags(hut.At({-4, 0, -7}), 4);
  }
  for (const Lot& place : lot.At({18, 0, -10}, 1).Row(3, 7)) Tent(place, {5.5f, 7}, olive);
  for (const Lot& place : lot.At({0, 0, 3}).Row(3, 4)) Flag(place, 10, Palette::Orange);
  // Height 3 is the top of the piers, so the sign stands over the front gate.
  StandingSign(lot.At({0, 3, -25}), 1.5f, "ARMY BASE", 0.28f, olive);
  // Aircraft and cars are parked by position and angle instead of by lot, so Fit supplies an
  // object to read the position from.
  lot.At({0, 0, -8}).Fit([](SceneObject& place) { AddParkedHelicopter("Helicopter_military", place.Position(), 180); });
  Crates(lot.At({-18, 0, -6}));
}

void Airfield(const Lot& lot) {
  Gable(Hall(lot.At({0, 0, 14}), {30, 7, 16}, olive, "HANGAR"), {30, 16}, olive);
  lot.Cover({4, 0, -9}, {38, 28}, Palette::Asphalt, 1);
  for (const Lot& stand : lot.At({4, 0, -9}).Row(2, 18)) {
    Jet(stand);
    stand.Marking({0, 0.02f, -2}, {0.3f, 22}, Palette::Yellow);
  }
  Barrels(lot.At({20, 0, 10}));
}

void MotorPool(const Lot& lot) {
  lot.Cover({0, 0, 14}, {44, 16}, Palette::Concrete, 1, "Slabs");
  for (const Lot& place : lot.At({-13, 0, 14}).Row(3, 6)) BattleTank(place);
  for (const Lot& place : lot.At({13, 0, 14}).Row(3, 5)) Lorry(place, olive, "ARMY");
  lot.At({1, 0, 14}).Fit([](SceneObject& place) { AddParkedCar("_car_tank_Free", place.Position(), 180); });
  Lot dome = Drum(lot.At({15, 0, -14}), 7, 7, Palette::Concrete);
  // Widths that grow to 10 and shrink again make a ball out of drums. Each one stands on the last,
  // and the top ends at 7 + 1.5 + 4.5 + 1.6 + 0.9 = 15.5.
  for (const Vector2 ring : {Vector2{7.6f, 1.5f}, {10, 4.5f}, {8, 1.6f}, {4.6f, 0.9f}})
    dome = Drum(dome, ring.x, ring.y, Palette::White);
  for (const Lot& place : lot.At({-7, 0, -10}).Grid(2, 2, {9, 7})) Sandbags(place.At({}, place.Pick({0, 0, 1})), 5);
}

void LaunchPad(const Lot& lot) {
  lot.Cover({}, {30, 30}, Palette::Concrete, 1, "Slabs");
  Outline(lot.At({0, 0.02f, 0}), {14, 14}, 0.6f, Palette::Yellow);
  Lot stage = Drum(lot, 3.4f, 2, Palette::Card);
  constexpr std::tuple<float, float, Color> stages[] = {
      {5, 16, Palette::White}, {5, 2, Palette::Red},    {5, 10, Palette::White}, {4, 2, Palette::Card},
      {4, 6, Palette::White},  {3, 2.4f, Palette::Red}, {1.8f, 2, Palette::Red}, {0.5f, 3, Palette::White}};
  // Together with the foot of 2 the rocket is 45.4 high. The third stage reaches from 20 to 30,
  // which is why the stars below are drawn at 25.
  for (const auto& [width, height, color] : stages) stage = Drum(stage, width, height, color);
  FromEachSide(lot, [](const Lot& side) {
    // The first fin begins at 2.5, the side of a stage that is 5 wide.
    for (float step = 0; step < 3; ++step) side.Mass({0, 0, -3 - step}, {0.5f, 9 - 2.6f * step, 1}, Palette::Red);
    Draw(Wall(side, {5, 5}), {0, 25}, Emblem::Star, 0.32f, Palette::Blue);
  });
  const Lot gantry = lot.At({9, 0, 0}, 3), top = Stilts(gantry, 5, 30, Palette::Orange);
  for (float y = 5; y < 30; y += 5)
    ForEachWall(gantry, {4.2f, 4.2f},
                [y](const Lot& wall, float length) { wall.Shape({0, y, 0}, {length, 0.3f, 0.25f}, Palette::Orange); });
  // With three quarter turns +z leads to the rocket. The bridge ends 7 from the gantry's middle,
  // at x = 2, and so reaches 0.5 into the hull.
  top.Shape({0, -0.6f, 4.5f}, {1.4f, 0.5f, 5}, Palette::Orange);
  Duck(top.At({1, 0, 1}));
  Vents(Room(lot.At({-16, 0, 18}), {10, 8}, Palette::Concrete, Use::Office));
}

}  // namespace

void BuildBarracks(const Lot& lot, int column, int row) {
  // Rows come first, so the table reads like a map: row 0, column 1 is the MotorPool. Both indices
  // must be 0 or 1, as nothing checks them.
  constexpr void (*blocks[2][2])(const Lot&) = {{ParadeGround, MotorPool}, {Airfield, LaunchPad}};
  lot.Cover({}, wholeLot, Palette::Sand);
  Perimeter(lot);
  blocks[row][column](lot);
}

}  // namespace City
