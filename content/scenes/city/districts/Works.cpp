/*
 * Builds the four industrial blocks: chemical works, refinery, scrapyard and power station.
 * BuildWorks paves the lot, looks the block up in a table by row and column, and runs it on a
 * turned lot. Factory serves the chemical works and the scrapyard, while StorageTank and Pipe
 * serve the chemical works and the refinery. Round towers are stacked by passing the Lot that one
 * Drum returns to the next.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

void Chimney(const Lot& lot, int rings) {
  lot.Mass({}, {4.2f, 3, 4.2f}, Palette::Brick);
  // One solid body spans the full height, 35 m for seven rings, and the striped rings are laid
  // over it as shapes.
  lot.Solid({}, {3, 5.0f * static_cast<float>(rings), 3});
  for (int i = 0; i < rings; ++i)
    lot.Shape({0, 5.0f * static_cast<float>(i), 0}, {3, 5, 3}, i % 2 ? Palette::White : Palette::Red);
  lot.Shape({0, 5.0f * static_cast<float>(rings), 0}, {3.5f, 0.8f, 3.5f}, Palette::Card);
}

/// Along the back of a lot.
void Factory(const Lot& lot, const Color& color, std::string_view name) {
  const Lot roof = Hall(lot.At({-4, 0, 12}), {38, 9, 22}, color, name, color == Palette::Brick ? "Bricks" : "Ribs");
  for (const Lot& tooth : roof.Row(4, 8)) {
    // Widths of 6, 4 and 2 shift left by 0, 1 and 2, so the left edges all stay at -3 while the
    // right side climbs in steps. That gives the upright face, 3 m high, on which the glass is
    // painted.
    for (float step = 0; step < 3; ++step)
      tooth.Mass({-step, step, 0}, {6 - 2 * step, 1, 16}, Palette::DarkStone, "Ribs");
    tooth.At({-3, 0, 0}, 1).Paint({0, 0.4f}, {15, 2.2f}, Palette::WindowGlass);
  }
  Ladder(lot.At({-8.5f, 0, 1}), 9.4f);
  Duck(roof.At({17, 0, 9}));
  Chimney(lot.At({21, 0, 18}), 7);
  Chimney(lot.At({21, 0, 8}), 5);
}

void StorageTank(const Lot& lot, float width, float height, const Color& band) {
  // The three drums add up to height: for 9 they are 6, 1.2 and 1.8. The metal lid comes on top of
  // that. Height must exceed 3, or nothing is left for the lowest drum.
  const Lot top =
      Drum(Drum(Drum(lot, width, height - 3, Palette::White), width, 1.2f, band), width, 1.8f, Palette::White);
  Drum(top, width * 0.6f, 0.6f, Palette::Metal);
  Outline(lot, {width + 1.2f, width + 1.2f}, 0.3f, band);
  Draw(Wall(lot, {width, width}, 1), {0, 2.5f}, Emblem::Bolt, 0.4f, band);
}

void Pipe(const Lot& lot, float length, const Color& color) {
  lot.Shape({0, 4, 0}, {length, 0.8f, 0.8f}, color);
  // One post per full 7 m: two for a length of 14 or 16, three for 21, and none for a pipe shorter
  // than 7.
  for (const Lot& post : lot.Row(Floored(length / 7), 7)) {
    post.Mass({}, {0.3f, 3.9f, 0.3f}, Palette::DarkStone);
    post.Trim({0, 3.9f, 0}, {0.4f, 1, 1}, Palette::DarkStone);
  }
}

/// Low enough to jump into, with a beam across for the daring.
void AcidVat(const Lot& lot) {
  ForEachWall(lot, {10, 10}, [](const Lot& rim, float length) {
    // Shifting a side along by half its 0.5 thickness lets the four meet like a pinwheel, which
    // closes the corners without overlap.
    rim.Mass({0.25f, 0, 0}, {length, 0.36f, 0.5f}, Palette::Yellow);
    // The stripes are 0.02 higher and 0.04 deeper than the rim, so their faces do not coincide
    // with it and flicker.
    for (const Lot& stripe : rim.Row(6, 1.6f)) stripe.Trim({}, {0.8f, 0.38f, 0.54f}, Palette::Ink);
  });
  lot.Shape({}, {9.5f, 0.24f, 9.5f}, Palette::Green, "Bright");
  lot.Mass({2.5f, 0.28f, 0}, {0.5f, 0.12f, 9.6f}, Palette::Metal);
  // The zone reaches 4.4 from the centre and the rim's inner face is at 4.75, so the rim itself
  // lies outside it.
  lot.Fit([](SceneObject& place) { AddDeathZone(place, {8.8f, 0.5f, 8.8f}); });
  lot.Fit([](SceneObject& place) { AddFumes(place, 4.2f); });
  StandingSign(lot.At({-1, 0, 5.8f}), 1.8f, "TOXIC!", 0.18f, Palette::Red);
}

void ChemicalWorks(const Lot& lot) {
  Factory(lot, Palette::Orange, "CHEM");
  AcidVat(lot.At({-15, 0, -15}));
  for (const float x : {8.0f, 19.0f}) {
    StorageTank(lot.At({x, 0, -16}), 9, 9, Palette::Green);
    Pipe(lot.At({x - 2, 0, -5.3f}, 1), 14, Palette::Yellow);
  }
  for (const float z : {-21.0f, -17.0f, -10.0f}) Barrels(lot.At({-3, 0, z}));
}

void Refinery(const Lot& lot) {
  for (const Lot& place : lot.At({0, 0, 14}).Row(3, 16)) StorageTank(place, 14, 11, Palette::Orange);
  Ladder(lot.At({0, 0, 7}), 11);
  for (const Lot& place : lot.At({-13, 0, -14}).Row(3, 7)) {
    Lot stage = place;
    // After a section, stage is the Lot on top of it, where the next one starts. A section is 5.3
    // high, so three to five of them reach 15.9 to 26.5.
    for (int i = place.Pick({3, 4, 5}); i > 0; --i)
      stage = Drum(Drum(stage, 3, 5, Palette::Metal), 4.6f, 0.3f, Palette::Yellow);
    Pipe(place.At({0, 0, 11}, 1), 21, Palette::Cyan);
  }
  Pipe(lot.At({2.5f, 0, -14}), 16, Palette::Red);
  StorageTank(lot.At({13, 0, -14}), 7, 7, Palette::Red);
  Lorry(lot.At({14, 0, -3}, 1), Palette::Red, "OIL");
  Barrels(lot.At({21, 0, -21}));
}

void PowerStation(const Lot& lot) {
  Lot ring = lot.At({-10, 0, 10});
  // The widths shrink to 17 and open again to 17.5, which gives the tower its waist over seven
  // rings of 5 m. The test against 17 is exact, as whole numbers of this size have no rounding in
  // a float. After the loop ring is the top, where the mouth and the steam are placed.
  for (const float width : {28.0f, 25.0f, 22.0f, 19.5f, 18.0f, 17.0f, 17.5f})
    ring = Drum(ring, width, 5, width == 17 ? Palette::Red : Palette::Concrete);
  Drum(ring, 15, 0.1f, Palette::Card);
  // The sideways drift grows with the square, 0, 3 and 12, while the puffs rise by an even 7 and
  // shrink to 0.8 and 0.6 of the first.
  for (float puff = 0; puff < 3; ++puff)
    ring.Shape({3 * puff * puff, 7 * puff, 2 * puff}, Vector3{10, 5, 9} * (1 - 0.2f * puff), Palette::White, "Bright");
  const Lot hall = lot.At({16, 0, 7}, 1);
  Vents(Hall(hall, {32, 9, 14}, Palette::Blue, "VOLT"));
  for (const Lot& transformer : lot.At({-11, 0, -16}).Row(3, 8)) {
    transformer.Mass({}, {4, 2.6f, 3}, Palette::Pine, "Ribs");
    Draw(Wall(transformer, {4, 3}), {0, 1.4f}, Emblem::Bolt, 0.22f, Palette::Yellow);
    for (const Lot& pin : transformer.Row(3, 1.2f)) pin.Trim({0, 2.6f, 0}, {0.35f, 1.5f, 0.35f}, Palette::Plaster);
  }
  Railing(lot.At({-11, 0, -16}), {24, 9}, 4, Palette::Yellow);
  Room(lot.At({16, 0, -18}), {10, 8}, Palette::Concrete, Use::Office);
}

/// Cars, pressed flat.
void ScrapHeap(const Lot& lot) {
  // Counting down to 0 inclusive turns a pick of 0 to 3 into one to four cars. A car is 1.1 high,
  // 0.75 of body and 0.35 of cabin, which is also the step from one level to the next.
  for (int i = lot.Pick({0, 1, 2, 3}); i >= 0; --i) {
    const Lot wreck = lot.At({lot.Pick({-0.4f, 0.1f, 0.5f}, i), 1.1f * i, 0.13f * i});
    // The colours ask with the numbers 5 to 8, which keeps them apart from the 0 to 3 used for the
    // offsets.
    wreck.Mass({}, {4.4f, 0.75f, 2.1f}, Lerp(lot.Pick(gaudy, i + 5), Palette::Earth, 0.4f));
    wreck.Shape({0.3f, 0.75f, 0}, {2.4f, 0.35f, 1.9f}, darkGlass);
    for (const Lot& axle : wreck.Row(2, 2.7f)) axle.Detail({0, -0.02f, 0}, {0.7f, 0.5f, 2.2f}, Palette::Ink);
  }
}

void Scrapyard(const Lot& lot) {
  Factory(lot, Palette::Brick, "METAL");
  lot.Cover({0, 0, -13}, {48, 22}, Palette::Earth, 1);
  for (const float x : {-16.0f, 14.0f})
    for (const Lot& place : lot.At({x, 0, -13}).Grid(2, 3, {7, 6.5f})) ScrapHeap(place);
  Forklift(lot.At({3, 0, -10}, 3));
  StandingSign(lot.At({-3, 0, -24}), 4.5f, "SCRAP", 0.34f, Palette::Orange);
}

}  // namespace

void BuildWorks(const Lot& lot, int column, int row) {
  constexpr void (*blocks[2][2])(const Lot&) = {{ChemicalWorks, Refinery}, {Scrapyard, PowerStation}};
  Pave(lot, Palette::Stone);
  // Row and column index the table directly, so both must be 0 or 1. The first row is not turned;
  // the scrapyard gets one turn and the power station two.
  blocks[row][column](lot.At({}, row * (column + 1)));
}

}  // namespace City
