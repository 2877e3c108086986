/*
 * Builds the old town: houses round a yard on most cells, with a market and a castle at fixed
 * ones. BuildOldTown paves first, then picks the block by comparing column and row. TownHouse is
 * the shared piece; its caller says how many walls face a street, and that count decides between
 * shops and back doors. The castle yard and the lane of the market are also where zip lines come
 * down, so their middle ground has to stay passable.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"

namespace City {
namespace {

constexpr Vector2 townHouse{12, 12}, townRoof{10.8f, 10.6f};  // with its eaves it ends where the neighbour's begins

void Timbers(const Lot& wall, float height) {
  // Posts start one storey up because the ground floor belongs to the shops. The outer ones stand
  // 5.85 from the middle and are 0.3 wide, so they end flush with the wall at 6.
  for (const Lot& post : wall.Row(4, 3.9f)) post.Paint({0, storey}, {0.3f, height - storey}, Palette::DarkWood);
  for (float y = storey; y < height; y += storey)
    for (const float rail : {0.6f, 3.55f}) wall.Paint({0, y + rail}, {townHouse.x, 0.3f}, Palette::DarkWood);
}

void Shutters(const Lot& wall, float height) {
  const Color color = wall.Pick({Palette::Pine, Palette::Blue, Palette::Red, Palette::White});
  for (float y = storey; y < height; y += storey)
    for (const Lot& window : wall.Row(3, storey))
      for (const float side : sides) window.Paint({side * 1.42f, y + 1.1f}, {0.6f, 2.1f}, color);
}

void WindowBoxes(const Lot& wall) {
  for (const Lot& window : wall.At({0, storey + 0.7f, -0.25f}).Row(3, storey)) {
    window.Detail({}, {2, 0.35f, 0.5f}, Palette::Leaf);
    // The flowers are picked by the wall, not the window, so one row of boxes shares a choice of
    // colour.
    window.Detail({0, 0.35f, 0}, {1.7f, 0.2f, 0.35f}, wall.Pick({Palette::Red, Palette::Pink, Palette::Yellow}));
  }
}

/// Towards a yard.
void BackDoor(const Lot& wall, float length) {
  wall.Paint({}, {1.4f, 2.5f}, Palette::DarkWood);
  // For a wall of 12 the windows stand 3.6 either side of the middle, clear of the door, which
  // ends at 0.7.
  for (const Lot& window : wall.Row(2, length * 0.6f)) {
    window.Paint({0, 1.1f}, {1.9f, 1.8f}, Palette::White);
    for (const Lot& pane : window.Row(2, 0.85f)) pane.Paint({0, 1.25f}, {0.72f, 1.5f}, darkGlass, 1);
  }
}

/// So many of its walls, from the front on, look onto a street.
void TownHouse(const Lot& lot, int fronts) {
  const bool isTimbered = lot.Chance(5) % 3 == 0;
  // The ground floor is left as nullptr because the walls of one house differ; the loop over the
  // sides dresses them instead.
  const Building house{townHouse, lot.Pick({2, 3, 3, 4}, 1), isTimbered ? Palette::Plaster : lot.Pick(pastels),
                       "Windows", nullptr};
  // The pick of 0 or 1 is a quarter turn, so the ridge runs either way while the footprint of the
  // house stays put.
  TiledRoof(Storeys(lot, house).At({}, lot.Pick({0, 1}, 6)), townRoof, lot.Pick(tiles, 2), house.wall);
  for (int side = 0; side < 4; ++side) {
    const Lot wall = Wall(lot, townHouse, side);
    // Timbers come before the test for a street, so yard walls get them as well. Shutters are left
    // to the street walls of houses without timbers.
    if (isTimbered) Timbers(wall, house.Height());
    // Sides count from the front: with fronts at 1 only side 0 gets shops, with 2 a corner house
    // gets them on sides 0 and 1, and with 4 no wall gets a back door.
    if (side >= fronts) {
      BackDoor(wall, townHouse.x);
      continue;
    }
    Shops(wall, townHouse.x);
    WindowBoxes(wall);
    if (!isTimbered) Shutters(wall, house.Height());
  }
}

/// A low shop that can be entered, and beside it an arch that leads into the yard.
void ShopAndArch(const Lot& lot) {
  const Lot shop = lot.At({-1.8f, 0, -1.5f});
  // Name and use are picked as a pair, so the sign on the roof fits the room below.
  const auto [name, use] = lot.Pick({std::pair("BAKERY", Use::Shop), {"BISTRO", Use::Cafe}, {"MARKET", Use::Shop}});
  const Lot roof = Room(shop, {8, 8}, lot.Pick(pastels), use);
  StandingSign(roof.At({0, 0, -4}), 0.1f, name, 0.18f, lot.Pick(tiles));
  Parasol(roof);
  Ladder(Wall(shop, {8, 8}, 2), roomHeight);
  // The arch fills x 2.4 to 6, from beside the shop, which ends at 2.2, to the edge of the plot.
  // Below it 3.9 stays free as the way into the yard.
  lot.Mass({4.2f, 3.9f, -5}, {3.6f, 1.2f, 0.8f}, Palette::Brick);
}

void Well(const Lot& lot) {
  lot.Mass({}, {2.2f, 0.9f, 2.2f}, Palette::Stone, "Bricks");
  lot.Marking({0, 0.9f, 0}, {1.5f, 1.5f}, Palette::DeepWater);
  for (const Lot& post : lot.Row(2, 1.9f)) post.Trim({0, 0.9f, 0}, {0.16f, 1.7f, 0.16f}, Palette::DarkWood);
  Gable(lot.At({0, 2.6f, 0}), {1.4f, 1.6f}, Palette::Red);
}

void HousesRoundAYard(const Lot& lot) {
  // Either the even or the odd quarters get an arch, so two opposite sides of the yard can be
  // walked through.
  const int open = static_cast<int>(lot.Chance() % 2);
  for (int quarter = 0; quarter < 4; ++quarter) {
    const Lot side = lot.At({}, quarter);
    // Each quarter turn places three plots, at -18, -6 and 6. The plot at 18 is the corner house
    // of another quarter, so twelve plots close the ring without one being built twice.
    TownHouse(side.At({-18, 0, -18}), 2);
    TownHouse(side.At({-6, 0, -18}), 1);
    if (quarter % 2 == open) ShopAndArch(side.At({6, 0, -18}));
    else TownHouse(side.At({6, 0, -18}), 1);
  }
  lot.Cover({}, {14, 14}, Palette::Grass, 1);
  Well(lot);
  Tree(lot.At({-4.5f, 0, 4.5f}), lot.Pick({Palette::Leaf, Palette::Orange}));
  Bench(lot.At({3, 0, 5}));
  Flowers(lot.At({0, 0, -4.5f}), {10, 3});
  Barrels(lot.At({-10.5f, 0, -10.5f}));
  Garland(lot.At({0, 5, -3}), 12, 2, {1.1f, 1.2f, 0.04f}, pastels);
}

void ClockTower(const Lot& lot) {
  lot.Mass({}, {7, 24, 7}, Palette::Brick);
  for (const float y : {4.0f, 16.5f, 23.4f}) lot.Shape({0, y, 0}, {7.5f, 0.6f, 7.5f}, Palette::Plaster);
  ForEachWall(lot, {7, 7}, [](const Lot& wall, float) {
    wall.Shape({0, 18, 0}, {4.4f, 4.4f, 0.4f}, Palette::White);
    // Five cells of 0.37 centred here put the corner of the hands at about (0.01, 20.21), and the
    // dial's centre is 18 + 4.4 / 2 = 20.2. The step of 0.2 brings them to the face of the dial,
    // which is 0.4 thick.
    Draw(wall.At({0, 0, -0.2f}), {0.75f, 20.95f}, "#..../#..../#..../#..../####.", 0.37f, Palette::Ink);
    for (const float y : {7.0f, 12.0f}) wall.Paint({0, y}, {1, 2.4f}, Palette::Card);
    Draw(wall, {0, 1.5f}, ".##./####/####/####/####", 0.6f, Palette::DarkWood);
  });
  Flag(Spire(lot.At({0, 24, 0}), 8.4f, 7, Palette::Pine), 4, Palette::Red);
}

/// The zip line ends between the rows of stalls.
void Market(const Lot& lot) {
  lot.Cover({0, 0, -8}, {44, 14}, pastels[1], 1, "Bricks");
  for (const float z : {-19.0f, 3.0f}) {
    // The row at -19 is given a half turn, so both rows face the lane between them. Stalls stand
    // at 0, 9 and 18 either side, and the goods of the next loop at 4.5 and 13.5, in the gaps.
    for (const Lot& place : lot.At({0, 0, z}, z < 0 ? 2 : 0).Row(5, 9)) Stall(place);
    for (const Lot& place : lot.At({0, 0, z}).Row(4, 9)) place.Pick({Crates, Barrels, PotPlant})(place);
  }
  for (const Lot& place : lot.At({-12, 0, 18}).Row(2, 12)) TownHouse(place, 4);
  ClockTower(lot.At({12, 0, 18}));
  Statue(lot.At({-17, 0, -8}, 3), Palette::Pine);
  for (const float x : {4.0f, 22.0f}) Tree(lot.At({x, 0, 11}));
}

void Battlements(const Lot& top, float length) {
  for (const Lot& merlon : top.Row(Floored(length / 2.4f), 2.4f))
    merlon.Trim({0, 0.6f, 0.3f}, {1.3f, 0.8f, 0.6f}, cobbles);
  // The parapet leaves out 0.6 at one end, so where two walls of the keep meet, the corner is
  // filled by only one of them.
  top.Mass({0.3f, 0, 0.3f}, {length - 0.6f, 0.6f, 0.6f}, cobbles, "Bricks");
}

/// Ladders lead from its yard onto the walls, and up the keep.
void Castle(const Lot& lot) {
  // The lambda below can use this without a capture because it is constexpr; a height worked out
  // at run time would have to be captured.
  constexpr float height = 7;
  lot.Cover({}, {50, 50}, Palette::Grass, 1);
  FromEachSide(lot, [](const Lot& side) {
    const Lot wall = side.At({0, 0, -18}), tower = side.At({-18, 0, -18});
    side.Cover({0, 0, -20.5f}, {4, 11}, cobbles, 2, "Bricks");
    for (const Lot& half : wall.Row(2, 17)) {
      half.Mass({}, {13, height, 3.6f}, cobbles, "Bricks");
      const Lot outside = half.At({0, 0, -1.8f});
      outside.Paint({0, 2.5f}, {2, 4}, Palette::Red);
      Draw(outside, {0, 4.8f}, Emblem::Crown, 0.28f, Palette::Yellow);
    }
    // The halves of the wall end 2 from the middle, so this piece bridges a gateway 4 wide and
    // leaves 4.4 of headroom.
    wall.Mass({0, 4.4f, 0}, {4, height - 4.4f, 3.6f}, cobbles, "Bricks");
    Battlements(wall.At({0, height, -1.8f}), 30);
    // The half turn puts the ladder on the inner face, 1.8 from the middle of a wall 3.6 thick.
    Ladder(wall.At({-8, 0, 1.8f}, 2), height);
    tower.Mass({}, {6.4f, 13, 6.4f}, cobbles, "Bricks");
    ForEachWall(tower, {6.4f, 6.4f}, [](const Lot& face, float) { face.Paint({0, 9.5f}, {0.7f, 2}, Palette::Card); });
    Flag(Spire(tower.At({0, 13, 0}), 7.6f, 6, Palette::Blue), 3.5f, Palette::Yellow);
  });
  lot.Cover({}, {33, 33}, cobbles, 3, "Slabs");
  lot.Mass({}, {12, 20, 12}, cobbles, "Bricks");
  ForEachWall(lot, {12, 12}, [](const Lot& wall, float length) {
    for (const float y : {6.0f, 11.0f, 16.0f})
      for (const Lot& slit : wall.Row(2, 6)) slit.Paint({0, y}, {1, 2.2f}, Palette::Card);
    // Each half is 12 / 2 - 0.8 = 5.2 long and centred 3.4 out. That leaves 1.6 open in the middle
    // of each side, and the ladder comes up through the front one.
    for (const Lot& half : wall.At({0, 20, 0}).Row(2, 6.8f)) Battlements(half, length / 2 - 0.8f);
  });
  Ladder(Wall(lot, {12, 12}), 20);
  Flag(lot.At({3, 20, 3}), 8, Palette::Red);
  Duck(lot.At({-1, 20, 2}), 1.6f);
  Well(lot.At({11, 0, -11}));
  Tent(lot.At({-11, 0, 11}), {5, 5}, Palette::Red);
}

}  // namespace

// The market and castle cells are tested before the houses, which take any other column and row.
void BuildOldTown(const Lot& lot, int column, int row) {
  Pave(lot, cobbles, "Bricks");
  if (column == 3 && row == 1) return Market(lot);
  if (column == 1 && row == 1) return Castle(lot);
  HousesRoundAYard(lot);
}

}  // namespace City
