/*
 * Builds the lantern district: night markets, a temple and a tea garden. BuildLanterns paves the
 * lot and passes it to one function from a table. The blocks that look alike from four directions
 * describe one side and let FromEachSide repeat it, while the tea garden is laid out along a
 * single path. Pagoda, Gate and StoneLantern are shared pieces, and what stands on top of
 * something is placed from the Lot that marks its top.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"

namespace City {
namespace {

void Lattice(const Lot& wall, Vector2 size, float y) {
  wall.Paint({0, y}, size, pastels[6]);
  // The bars keep a spacing of 0.8 and their number follows the width: a panel 10 wide gives 12.5,
  // hence 12 bars.
  for (const Lot& bar : wall.Row(Floored(size.x / 0.8f), 0.8f))
    bar.Paint({0, y}, {0.12f, size.y}, Palette::DarkWood, 1);
  wall.Paint({0, y + size.y * 0.6f}, {size.x, 0.12f}, Palette::DarkWood, 1);
}

// The lot is taken by value because it climbs with the tiers. Temple's call with 15 and 5 makes
// tiers 15, 13, 11, 9 and 7 wide and 5 * 4.6 = 23 high. The top tier must stay wider than 3, since
// the lattice is 3 narrower than its wall.
void Pagoda(Lot lot, float width, int tiers) {
  for (int tier = 0; tier < tiers; ++tier, width -= 2) {
    lot.Mass({}, {width, 4.6f, width}, Palette::Plaster);
    for (const Lot& pillar : lot.Corners({width, width})) pillar.Mass({}, {1, 4.6f, 1}, Palette::Red);
    ForEachWall(lot, {width, width}, [](const Lot& wall, float length) {
      wall.Paint({0, 1.2f}, {length - 1, 3.4f}, Palette::Red);
      Lattice(wall.At({0, 0, -0.04f}), {length - 3, 1.9f}, 1.9f);
    });
    // Moving up comes before the eaves, so they lie on the tier just built, at the height where
    // the next one starts. After the last tier the lot is the top, from which the pole rises.
    lot = lot.At({0, 4.6f, 0});
    Eaves(lot, {width, width}, Palette::Pine);
  }
  lot.Shape({}, {0.5f, 8, 0.5f}, Palette::Yellow);
  for (const float y : {3.0f, 4.2f, 5.4f}) lot.Shape({0, y, 0}, {1.5f, 0.4f, 1.5f}, Palette::Yellow);
}

void Gate(const Lot& lot) {
  for (const Lot& pillar : lot.Row(2, 7)) {
    pillar.Mass({}, {0.7f, 5.5f, 0.7f}, Palette::Red);
    pillar.Trim({}, {1, 0.7f, 1}, Palette::Card);
  }
  lot.Shape({0, 5.5f, 0}, {10, 0.5f, 1.8f}, Palette::Pine, "Ribs");
  lot.Shape({0, 6, 0}, {8, 0.4f, 0.9f}, Palette::Pine, "Ribs");
  for (const Lot& tip : lot.Row(2, 9.6f)) tip.Trim({0, 5.8f, 0}, {0.7f, 0.6f, 1.9f}, Palette::Yellow);
  lot.Trim({0, 4.4f, 0}, {8.6f, 0.4f, 0.4f}, Palette::Red);
  // The lanterns reach from 3.6 to 4.4, where the crossbeam begins, so they seem to hang from it.
  for (const Lot& hook : lot.Row(3, 2)) hook.Detail({0, 3.6f, 0}, {0.6f, 0.8f, 0.6f}, Palette::Orange);
}

void StoneLantern(const Lot& lot) {
  lot.Thing({}, {0.5f, 1.1f, 0.5f}, Palette::Stone);
  // The three pieces that follow are stacked to 0.5 + 0.2 + 0.25 = 0.95, the height of this solid.
  // Keep the sums equal when changing a piece.
  lot.Solid({0, 1.1f, 0}, {1, 0.95f, 1});  // the camera keeps off it
  lot.Detail({0, 1.1f, 0}, {0.7f, 0.5f, 0.7f}, pastels[6]);
  lot.Detail({0, 1.6f, 0}, {1.2f, 0.2f, 1.2f}, Palette::Stone);
  lot.Detail({0, 1.8f, 0}, {0.4f, 0.25f, 0.4f}, Palette::Stone);
}

/// It stands out from the wall, and is read from along the street.
void HangingSign(const Lot& wall) {
  const Lot sign = wall.At({0, 5.4f, -1});
  // The board is thin along the wall and 2 deep. With its middle 1 out from the wall it reaches
  // from the wall to 2 in front of it, and sides 1 and 3 are its broad faces.
  sign.Trim({}, {0.2f, 4, 2}, wall.Pick({Palette::Red, Palette::Violet, Palette::Pine}));
  // The emblem is picked by the wall and i, not by the side, so the choice does not depend on
  // which face is drawn. Luck fills two of the four places in the list.
  for (const int side : {1, 3})
    for (const int i : {0, 1})
      Draw(Wall(sign, {0.2f, 0}, side), {0, 1.1f + 1.8f * i},
           wall.Pick({Emblem::Luck, Emblem::Luck, Emblem::Fish, Emblem::Sun}, i), 0.2f, Palette::Yellow, 0);
}

// The signature is the one Building expects for its ground floor. A wall of 16 gets two shops 8
// wide, and the hanging sign stands out where they meet.
void Eateries(const Lot& wall, float length) {
  for (const Lot& shop : wall.Row(2, length / 2))
    ShopFront(shop, length / 2, shop.Pick({"TEA", "RAMEN", "SUSHI", "SILK", "TOFU", "RICE", "KARATE"}),
              shop.Pick({Palette::Red, Palette::Red, Palette::Pine}, 1));
  HangingSign(wall);
}

void LanternHouse(const Lot& lot) {
  // The picks for height, wall and roof carry different numbers, 3 choices kept apart for the same
  // lot.
  const Building house{
      {16, 16}, lot.Pick({3, 3, 4}), lot.Pick({Palette::Plaster, pastels[0], pastels[1]}, 1), "Windows", Eateries};
  const Color roof = lot.Pick({Palette::Pine, Palette::DarkStone, Palette::Red}, 2);
  const Lot top = Storeys(lot, house);
  Eaves(top, house.size, roof);
  // The box starts at 1.5 and is 2.2 high, so it ends at 3.7, where the upper eaves are set.
  top.Mass({0, 1.5f, 0}, {8, 2.2f, 8}, Palette::Red);
  Eaves(top.At({0, 3.7f, 0}), {7, 7}, roof);
  lot.Shape({0, storey + 0.25f, 0}, {18.4f, 0.4f, 18.4f}, roof, "Ribs");
  for (const Lot& pillar : lot.Corners(house.size)) pillar.Mass({}, {0.9f, house.Height(), 0.9f}, Palette::Red);
}

void NightMarket(const Lot& lot) {
  lot.Cover({}, {14, 14}, Palette::Brick, 1);
  Pagoda(lot, 5, 1);
  FromEachSide(lot, [](const Lot& side) {
    // Houses 16 wide at 16 from the middle reach from 8 to 24, which leaves streets 16 wide for
    // the gates, stalls and garlands.
    LanternHouse(side.At({-16, 0, -16}));
    Gate(side.At({0, 0, -24}));
    Stall(side.At({4.2f, 0, -17}, 1));
    for (const float z : {-12.0f, -20.0f})
      Garland(side.At({0, 5.2f, z}), 8, 2, {0.55f, 0.7f, 0.55f}, std::array{Palette::Red, Palette::Orange});
  });
}

void Temple(const Lot& lot) {
  lot.Cover({}, {24, 24}, Palette::Plaster, 2, "Slabs");
  Pagoda(lot, 15, 5);
  FromEachSide(lot, [](const Lot& side) {
    const Lot garden = side.At({-15, 0, -15});
    // The lawn runs from 5 to 25 on both axes, so its inner corner overlaps the plaza, which ends
    // at 12. The plaza is given 2 and the lawn 1 to keep the two surfaces apart.
    garden.Cover({}, {20, 20}, Palette::Grass, 1);
    Tree(garden.At({-4, 0, -4}), Palette::Pink);
    Rocks(garden.At({4, 0, -6}));
    Bamboo(garden.At({-7, 0, 5}));
    Gate(side.At({0, 0, -24}));
    for (const Lot& place : side.At({0, 0, -16}).Corners({7, 6})) StoneLantern(place);
  });
}

/// It winds along its lot from left to right, where its head is.
void Dragon(const Lot& lot) {
  constexpr float heights[] = {0, 0.9f, 1.9f, 2.3f, 1.7f, 0.7f, 0, 0.6f, 1.7f, 2.7f, 3.6f};
  Lot part = lot.At({-7, 0, 0});
  // The heights are measured from the ground, not from the part before. The largest step between
  // neighbours is 1.1, less than the 1.4 of a part, so the body never breaks apart. Eleven parts
  // end at x 6.65, just where the head begins.
  for (const float y : heights) {
    part.Mass({0, y, 0}, {1.3f, 1.4f, 1.3f}, Palette::Red);
    part.Trim({0, y + 1.4f, 0}, {0.6f, 0.5f, 0.2f}, Palette::Yellow);
    part = part.At({1.3f, 0, 0});
  }
  const Lot head = part.At({0.3f, 4, 0});
  head.Mass({}, {1.9f, 1.7f, 1.8f}, Palette::Red);
  for (const float y : {0.0f, 0.7f}) head.Shape({1.55f, y, 0}, {1.2f, 0.4f, 1.3f}, Palette::Orange);
  // One bar 1.9 deep goes through a head 1.8 deep and shows on both cheeks as the eyes.
  head.Trim({0.4f, 1, 0}, {0.4f, 0.4f, 1.9f}, Palette::White);
  for (const float side : sides) head.Trim({-0.5f, 1.7f, side * 0.55f}, {0.25f, 1.1f, 0.25f}, Palette::Yellow);
}

void TeaGarden(const Lot& lot) {
  lot.Cover({}, {50, 50}, Palette::Grass, 1);
  lot.Cover({0, 0, -7.5f}, {3, 37}, Palette::Sand, 2);
  Pool(lot.At({0, 0, -5}), {30, 14}, Palette::Stone);
  // The shifts keep the pads off the bridge: the inner ones are centred 3.5 out, so they come no
  // nearer than 3.5 - 1 - 0.5 = 2, and the bridge ends at 1.6.
  for (const Lot& pad : lot.At({0, 0.1f, -5}).Grid(4, 2, {7, 6}))
    pad.Detail({pad.Pick({-1.0f, 1.0f}), 0, pad.Pick({-1.5f, 1.5f}, 1)}, {1, 0.04f, 1},
               pad.Pick({Palette::Leaf, Palette::Pink}, 2));
  // The quarter turn lays the bridge's length along the path. It is 17 long over a pool 14 deep,
  // so it rests 1.5 on either bank.
  const Lot bridge = lot.At({0, 0, -5}, 1);
  bridge.Mass({}, {17, 0.12f, 3.2f}, Palette::Wood);
  for (const float side : sides) Fence(bridge.At({0, 0, side * 1.45f}), 16, Palette::Red);
  Eaves(Room(lot.At({0, 0, 16}), {12, 9}, Palette::Plaster, Use::Teahouse), {12, 9}, Palette::Pine);
  Dragon(lot.At({-14, 0, -19}));
  Gate(lot.At({0, 0, -24}));
  for (const float side : sides) {
    for (const Lot& place : lot.At({side * 21, 0, 4}, 1).Row(3, 14))
      Tree(place, place.Pick({Palette::Pink, Palette::Red, Palette::Pink}));
    for (const Lot& place : lot.At({side * 11, 0, 17}).Corners({3, 6})) Bamboo(place);
    StoneLantern(lot.At({side * 3, 0, 7}));
    Rocks(lot.At({side * 13, 0, 5}));
  }
}

}  // namespace

// Both column and row must be 0 or 1; the table is indexed by row first, against the order of the
// parameters.
void BuildLanterns(const Lot& lot, int column, int row) {
  constexpr void (*blocks[2][2])(const Lot&) = {{NightMarket, Temple}, {TeaGarden, NightMarket}};
  Pave(lot, pastels[0]);
  blocks[row][column](lot);
}

}  // namespace City
