/*
 * Fills one city lot with either homes on its four quarters or a filling station with shops.
 * BuildSuburb lays the grass, then gives the whole lot to Forecourt in one cell of the map, or
 * lets FromEachSide run Home on turned views of the lot, so that the layout of one quarter serves
 * them all. Builders such as Room, Stilts and Drum return a Lot on top of what they built, and the
 * next part is placed relative to that.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"

namespace City {
namespace {

// --- Back gardens, of 16 by 7 m ---

void PoolGarden(const Lot& lot) {
  Pool(lot.At({-1, 0, 0}), {6, 4});
  Duck(lot.At({-2, 0.05f, 0}, 1), 0.6f);
  for (const Lot& place : lot.At({5, 0, 0}, 1).Row(2, 1.5f)) Lounger(place);
}

void PlayGarden(const Lot& lot) {
  Swing(lot.At({-3, 0, 0}));
  Tent(lot.At({4, 0, 0}), {3, 3}, lot.Pick(gaudy));
}

void KitchenGarden(const Lot& lot) {
  lot.Cover({}, {8, 4.4f}, Palette::Earth, 1);
  // Leaf fills two of the three entries, so an even pick leaves about a third of the ten plants
  // orange.
  for (const Lot& plant : lot.Grid(5, 2, {1.5f, 2}))
    plant.Detail({}, {0.7f, 0.5f, 0.7f}, plant.Pick({Palette::Leaf, Palette::Leaf, Palette::Orange}));
  Fir(lot.At({7, 0, 0}));
}

void TreeHouse(const Lot& lot) {
  const Lot floor = Stilts(lot.At({2, 0, 0.5f}, 1), 3.4f, 2.6f, Palette::DarkWood);
  Flag(floor.At({1.2f, 0, 1.2f}), 3, lot.Pick(gaudy));
  Tree(lot.At({7.5f, 0, 0}));
}

void Garage(const Lot& lot, const Color& color) {
  lot.Mass({}, {5, 3, 7}, color);
  lot.Mass({0, 3, 0}, {5.4f, 0.25f, 7.5f}, Palette::White);
  // Four panels 0.54 high start 0.6 apart, which leaves a 0.06 strip of wall between them as the
  // joints of the door.
  for (const float y : {0.05f, 0.65f, 1.25f, 1.85f}) Wall(lot, {5, 7}).Paint({0, y}, {3.8f, 0.54f}, Palette::White);
  lot.Cover({0, 0, -7.75f}, {4.4f, 8.5f}, Palette::Concrete, 1, "Slabs");
}

void UpperFloor(const Lot& lot, Vector2 size, const Color& color, const Color& roof) {
  lot.Mass({}, {size.x, 2.8f, size.y}, color);
  ForEachWall(lot, size, [](const Lot& wall, float length) {
    // The count follows the wall: a 10 m side gets Floored(3.33) = 3 windows and an 8 m side gets
    // 2, at a pitch of 3 m.
    for (const Lot& window : wall.Row(Floored(length / 3), 3)) {
      window.Paint({0, 0.7f}, {1.5f, 1.5f}, Palette::White);
      // Starting 0.12 higher and being 0.24 smaller each way, the glass leaves an even white frame
      // of 0.12 around it.
      window.Paint({0, 0.82f}, {1.26f, 1.26f}, darkGlass, 1);
    }
  });
  TiledRoof(lot.At({0, 2.8f, 0}), size, roof, color);
}

/// On the front left quarter of a lot.
void Home(const Lot& side) {
  constexpr Vector2 size{10, 8};
  const Lot home = side.At({-14, 0, -14});
  const Color color = home.Pick(pastels), roof = home.Pick(tiles, 1);
  const Lot top = Room(home, size, color);
  // An odd draw sets the tiled roof straight on the ground floor. An even one puts a storey
  // between, and UpperFloor brings its own roof, so running both would roof the home twice.
  if (home.Chance(4) % 2) TiledRoof(top, size, roof, color);
  else UpperFloor(top, size, color, roof);
  Garage(home.At({8.2f, 0, 0}), color);
  // The path spans z -12 to -4 and so ends at the front wall of the 8 m deep house.
  home.Cover({0, 0, -8}, {2, 8}, Palette::Sand, 1);
  // The two front fences cover x -11 to -1.4 and 1.4 to 5.6. The gap lets the 2 m path through,
  // and the drive begins just past the second fence, at x 6.
  FrailFence(home.At({-6.2f, 0, -11.5f}), 9.6f);
  FrailFence(home.At({3.5f, 0, -11.5f}), 4.2f);
  FrailFence(side.At({-25.5f, 0, -13}, 1), 24);
  home.Thing({1.6f, 0, -10.8f}, {0.12f, 1.1f, 0.12f}, Palette::DarkWood);
  home.Detail({1.6f, 1.1f, -10.8f}, {0.36f, 0.36f, 0.6f}, home.Pick(gaudy));
  FlowerBed(home.At({3.2f, 0, -5.2f}), {3, 1.1f});
  Bush(home.At({-3.8f, 0, -5.6f}));
  Tree(home.At({-8.3f, 0, -7}), home.Pick({Palette::Leaf, Palette::Leaf, Palette::Orange}, 2));
  // With its turned copies from the other sides, this hedge forms the cross that parts the four
  // back gardens.
  Hedge(side.At({-13, 0, -0.5f}), 23);
  // The pick yields a function, which is called at once on the strip between the back wall at z 4
  // and the hedge at z 13.5. A new garden needs the same signature and must keep to that strip.
  home.Pick({PoolGarden, PlayGarden, KitchenGarden, TreeHouse}, 3)(home.At({0, 0, 8.8f}));
}

// --- Where they shop ---

void WaterTower(const Lot& lot) {
  const Lot floor = Stilts(lot, 11, 16, Palette::White), top = Drum(floor, 7.4f, 6, Palette::Cyan);
  // Read from the inside out: a drum stands on the Lot that the one nested within it returned.
  Drum(Drum(Drum(top, 8.2f, 0.6f, Palette::Red), 5.5f, 0.8f, Palette::Red), 2.6f, 0.8f, Palette::Red);
  ForEachWall(floor, {7.4f, 7.4f},
              [](const Lot& wall, float) { Draw(wall, {0, 3.2f}, Emblem::Heart, 0.45f, Palette::White); });
  for (const float y : {5.0f, 10.5f})
    ForEachWall(lot, {10.2f, 10.2f},
                [y](const Lot& wall, float length) { wall.Shape({0, y, 0}, {length, 0.2f, 0.2f}, Palette::White); });
  Duck(floor.At({4.2f, 0, 4.2f}));
}

void FillingStation(const Lot& lot) {
  lot.Mass({0, 4.8f, 0}, {16, 0.9f, 9}, Palette::Red);
  lot.Shape({0, 5.1f, 0}, {16.2f, 0.3f, 9.2f}, Palette::White);
  for (const Lot& island : lot.Row(2, 8)) {
    island.Mass({}, {0.5f, 4.8f, 0.5f}, Palette::White);
    for (const Lot& pump : island.Grid(1, 2, {0, 3})) {
      pump.Thing({}, {0.7f, 1.8f, 1}, Palette::Red);
      pump.Detail({0, 1.1f, 0}, {0.76f, 0.5f, 0.7f}, Palette::White);
    }
  }
  StandingSign(lot.At({0, 5.7f, -4}), 0.1f, "GAS", 0.3f, Palette::Red);
}

void Forecourt(const Lot& lot) {
  // The asphalt runs from z -25.98 to 8.02, so the water tower and the firs, at z 18 and 19, still
  // stand on grass.
  lot.Cover({0, 0, -8.98f}, {wholeLot.x - 0.04f, 34}, Palette::Asphalt, 1);  // within the edge of the grass
  FillingStation(lot.At({-14, 0, -14}));
  const Lot shop = lot.At({-14, 0, 3}), roof = Room(shop, {16, 9}, Palette::White, Use::Shop);
  StandingSign(roof.At({0, 0, -4}), 0.1f, "MARKET 24H", 0.26f, Palette::Green);
  Cafe(lot.At({14, 0, 2}), "DINER");
  for (const Lot& line : lot.At({14, 0.02f, -18}).Row(6, 3.6f)) line.Marking({}, {0.15f, 7});
  Lorry(lot.At({21.2f, 0, -18}), Palette::Green, "MILK");
  WaterTower(lot.At({0, 0, 18}));
  for (const float x : {-20.0f, -12.0f, 12.0f, 20.0f}) Fir(lot.At({x, 0, 19}));
}

}  // namespace

void BuildSuburb(const Lot& lot, int column, int row) {
  lot.Cover({}, wholeLot, Palette::Grass);
  if (column == 2 && row == 0) return Forecourt(lot);
  FromEachSide(lot, Home);
}

}  // namespace City
