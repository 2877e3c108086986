/*
 * Builds the sports district: an arena, ball courts, baths and a skate park. BuildStadium only
 * chooses the block, so each block paves its own lot. Court draws the lines and then calls the
 * function it was given at both ends, which lets the arena put up goals and the ball courts
 * baskets on the same markings. Stand and Pool are reused with other sizes.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/world/Landscape.h"
#include "content/world/Screens.h"

namespace City {
namespace {

/// Calls `build` with the middle of each end; the field lies ahead of it.
void Court(const Lot& lot, Vector2 size, const Color& color, const std::function<void(const Lot&)>& build) {
  lot.Cover({}, size + Vector2{2, 2}, color, 2);
  const Lot lines = lot.At({0, 0.06f, 0});
  Outline(lines, size);
  lines.Marking({}, {size.x, 0.16f});
  for (const int end : {0, 2}) {
    // The box is a sixth of the field deep, so moving its middle in by a twelfth puts its outer
    // edge on the end line. A field of 36 gets a box 6 deep, centred 3 in.
    Outline(Wall(lines, size, end).At({0, 0, size.y / 12}), {size.x / 2, size.y / 6});
    // The posts start from the lot itself, not from the lines, which are lifted by 0.06.
    build(Wall(lot, size, end));
  }
}

void Goal(const Lot& end) {
  for (const Lot& post : end.Row(2, 6)) post.Thing({}, {0.2f, 2.4f, 0.2f}, Palette::White);
  end.Detail({0, 2.4f, 0}, {6.2f, 0.2f, 0.2f}, Palette::White);
  for (const Lot& cord : end.Row(9, 0.72f)) {
    cord.Detail({0, 0, -1.2f}, {0.04f, 2.4f, 0.04f}, Palette::White);
    // These cords run from 0.1 to 1.22 behind the line and join the back of the crossbar to the
    // upright cords.
    cord.Detail({0, 2.4f, -0.66f}, {0.04f, 0.04f, 1.12f}, Palette::White);
  }
}

void Basket(const Lot& end) {
  end.Thing({0, 0, -0.2f}, {0.25f, 3.6f, 0.25f}, Palette::Card);
  end.Detail({0, 2.9f, 0}, {1.9f, 1.3f, 0.12f}, Palette::White);
  // The net under the hoop ends at 2.7 + 0.35 = 3.05, the height of the hoop, and the hoop starts
  // at z 0.06, the front of the board.
  end.Detail({0, 3.05f, 0.36f}, {0.6f, 0.08f, 0.6f}, Palette::Orange);
  end.Detail({0, 2.7f, 0.36f}, {0.4f, 0.35f, 0.4f}, Palette::White);
}

/// Its steps rise ahead, and are low enough to jump up.
void Stand(const Lot& lot, float length, int rows, const Color& color) {
  for (int row = 0; row < rows; ++row) {
    const Lot step = lot.At({0, 0, static_cast<float>(row)});
    const float height = 0.45f * static_cast<float>(row + 1);
    // Each step is a full block from the ground up, so nothing is open beneath the stand. Twelve
    // rows end 5.4 high.
    step.Mass({}, {length, height, 1}, Palette::Concrete);
    // Seats come in banks 8 apart and 6.6 wide, which leaves aisles of 1.4: a length of 40 gives
    // five banks, and one below 8 gives none. Rows 4, 5, 10 and 11 turn white, as row / 2 is
    // worked out first.
    for (const Lot& seats : step.Row(Floored(length / 8), 8))
      seats.Trim({0, height, 0.2f}, {6.6f, 0.14f, 0.5f}, row / 2 % 3 == 2 ? Palette::White : color);
  }
}

void Floodlight(const Lot& lot) {
  lot.Mass({}, {0.7f, 22, 0.7f}, Palette::Metal);
  lot.Shape({0, 22, 0}, {5, 3, 0.8f}, Palette::Card);
  for (const float y : {22.3f, 23.6f})
    for (const Lot& light : lot.Row(3, 1.55f)) light.Shape({0, y, -0.45f}, {1.2f, 1.1f, 0.2f}, pastels[6], "Bright");
}

void Arena(const Lot& lot) {
  Pave(lot, Palette::Brick);
  Court(lot, {22, 36}, Palette::Grass, Goal);
  // Stripes 3.6 deep at a spacing of 7.2 leave as much plain grass between them. They are given 3
  // because the field from Court already has 2.
  for (const Lot& stripe : lot.Grid(1, 5, {0, 7.2f})) stripe.Cover({}, {22, 3.6f}, Palette::Leaf, 3);
  lot.Detail({0, 0.06f, 0}, {0.5f, 0.5f, 0.5f}, Palette::White);
  for (const int quarter : {1, 3}) {
    // The point 25.6 is the outer face of the back wall, 25.3 + 0.3, and the half turn makes it
    // look away from the field, so posters and lettering can be read from outside.
    const Lot side = lot.At({}, quarter), outside = side.At({0, 0, 25.6f}, 2);
    const Color team = quarter == 1 ? Palette::Red : Palette::Blue;
    // Twelve steps of 1 from here fill 13 to 25, and the back wall starts at 25.
    Stand(side.At({0, 0, 13.5f}), 40, 12, team);
    side.Mass({0, 0, 25.3f}, {42, 11, 0.6f}, team, "Ribs");
    side.Mass({0, 11, 20.5f}, {43, 0.5f, 11}, Palette::White, "Ribs");
    for (const Lot& pier : outside.Row(4, 13.6f)) pier.Trim({0, 0, -0.15f}, {1, 11, 0.3f}, Palette::White);
    Poster(outside.At({-13.6f, 3, 0}), 10);
    outside.At({13.6f, 5.5f, 0}).Fit(AddWallScreen);
    Write(outside, {0, 7.5f}, "ARENA", 0.5f, Palette::White);
    Draw(outside, {0, 3.4f}, Emblem::Cup, 0.6f, Palette::Yellow);
    for (const Lot& place : side.At({0, 11.5f, 25}).Row(5, 10)) Flag(place, 4, team);
    for (const Lot& place : side.At({0, 0, 23}).Row(2, 47)) Floodlight(place);
  }
  StandingSign(lot.At({0, 0, 24}), 6, "2 : 1", 0.8f, Palette::Card);
  StandingSign(lot.At({0, 0, -24}), 4.5f, "STADIUM", 0.4f, Palette::Blue);
}

void Trophy(const Lot& lot) {
  Lot top = Drum(lot, 5, 1.6f, Palette::Card);
  // Each drum stands on the one before. The bowl, 4 wide, runs from 4.9 to 7.7.
  for (const Vector2 part : {Vector2{3, 0.6f}, {1, 1.8f}, {2.6f, 0.9f}, {4, 2.8f}, {4.6f, 0.4f}})
    top = Drum(top, part.x, part.y, Palette::Yellow);
  for (const int side : {0, 2}) {
    // The handles are measured from the ground, not from the drums, so a change to a drum's height
    // below the bowl has to be added here too.
    lot.At({}, side).Shape({3.2f, 5.2f, 0}, {0.45f, 2.2f, 0.5f}, Palette::Yellow);
    for (const float y : {5.2f, 6.95f}) lot.At({}, side).Shape({2.5f, y, 0}, {1, 0.45f, 0.5f}, Palette::Yellow);
  }
}

void Courts(const Lot& lot) {
  Pave(lot, Palette::Concrete);
  for (const Lot& place : lot.At({0, 0, 10}).Row(2, 32))
    Court(place, {14, 24}, place.Pick({Palette::Orange, Palette::Cyan, Palette::Violet}), Basket);
  // The two stands are back to back between the courts: the lowest step lies 4 from the middle
  // towards its court and the highest at 1.
  for (const int side : {1, 3}) Stand(lot.At({0, 0, 10}, side).At({0, 0, -4}), 16, 4, Palette::Green);
  Trophy(lot.At({0, 0, -15}));
  Cafe(lot.At({-16, 0, -13}), "SPORT");
  Kiosk(lot.At({16, 0, -9}), "HOT DOG", Palette::Red);
  for (const Lot& place : lot.At({16, 0, -19}).Row(2, 10)) Tree(place);
}

void Baths(const Lot& lot) {
  Pave(lot, pastels[3]);
  const Lot pool = lot.At({0, 0, -4});
  Pool(pool, {34, 18});
  for (const Lot& lane : pool.Grid(1, 5, {0, 3})) {
    lane.Detail({0, 0.08f, 0}, {33, 0.08f, 0.14f}, Palette::Red);
    // The shift of 1.5 is half the spacing of the lines, which puts the block between two of them.
    lane.Thing({-17.9f, 0, 1.5f}, {0.8f, 0.45f, 0.8f}, Palette::Blue);
  }
  Duck(Stilts(pool.At({21, 0, 0}, 3), 4, 6, Palette::White).At({1, 0, 1}));
  Stand(lot.At({-4, 0, 10}), 32, 6, Palette::Cyan);
  for (const Lot& place : lot.At({0, 0, -18}, 2).Row(8, 4)) Lounger(place);
  for (const Lot& corner : lot.Corners({46, 46})) Palm(corner);
  StandingSign(lot.At({0, 0, 21}), 4, "POOL", 0.45f, Palette::Cyan);
}

/// A table with a ramp at each end.
void FunBox(const Lot& lot, float height) {
  const Color color = lot.Pick(gaudy);
  lot.Mass({}, {6, height, 4}, color);
  for (const int end : {0, 2}) {
    // The ramp starts at the edge of the table and its run is four times its rise, so the slope is
    // equally steep for any height: 0.8 ends at 5.2 and 1.8 at 9.2. The height is captured by
    // copy.
    lot.At({}, end).Fit(
        [=](SceneObject& place) { AddSlope(place, 5.9f, {0, height, 2}, {0, 0, 2 + 4 * height}, Palette::Wood); });
    // Ends 0 and 2 have the ramps, so end + 1 gives sides 1 and 3, which are free to draw on. The
    // picture shrinks with the height of the table.
    Draw(Wall(lot, {6, 4}, end + 1), {0, height / 2}, lot.Pick({Emblem::Star, Emblem::Bolt}, end), height / 8,
         Palette::White);
  }
}

void SkatePark(const Lot& lot) {
  Pave(lot, Palette::Metal);
  // With 22 between the rows, the highest boxes still leave 22 - 2 * 9.2 = 3.6 between the feet of
  // facing ramps.
  for (const Lot& place : lot.Grid(3, 2, {15, 22})) FunBox(place, place.Pick({0.8f, 1.2f, 1.8f}, 1));
  for (const Lot& place : lot.Row(2, 15)) Fence(place.At({}, 1), 12, Palette::Yellow);
  for (const int side : {1, 3}) {
    const Lot wall = lot.At({}, side).At({0, 0, 24});
    wall.Mass({}, {26, 3.4f, 0.6f}, Palette::Concrete);
    // Both faces are written on, and the face goes into the pick to keep their words apart.
    for (const int face : {0, 2})
      for (const Lot& piece : Wall(wall, {26, 0.6f}, face).Row(3, 8.4f))
        Write(piece, {0, 1.7f}, piece.Pick({"SKATE", "BMX", "YO!", "FLIP", "AIR"}, face), 0.38f, piece.Pick(gaudy, 1));
  }
  for (const Lot& corner : lot.Corners({45, 45})) Tree(corner);
}

}  // namespace

// Both column and row must be 0 or 1, with the row first in the table.
void BuildStadium(const Lot& lot, int column, int row) {
  constexpr void (*blocks[2][2])(const Lot&) = {{Courts, Arena}, {SkatePark, Baths}};
  blocks[row][column](lot);
}

}  // namespace City
