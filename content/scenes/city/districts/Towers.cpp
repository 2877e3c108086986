/*
 * Builds the lots of the high-rise quarter: a plaza with a lookout, a radio tower with a deck, and
 * office blocks in the other cells. BuildTowers chooses by column and row, and the builders then
 * work in the coordinates of the Lot they are given, so a turn applied there carries the parts
 * with it. Storeys returns the roof as a new Lot, from which crowns, fences and rides are placed.
 * Lifts and zip lines need a scene object, so they are attached through callbacks given to Fit.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/world/Fittings.h"
#include "content/world/Screens.h"

namespace City {
namespace {

/// A lift leads up, and a zip line from there down to the market.
void Lookout(const Lot& lot) {
  constexpr Building lookout{{16, 16}, 8, Palette::White, "Windows", nullptr};
  // Being constexpr, height can be read in the callbacks below without a capture. The corner posts
  // take the 0.4 off again and so end at the top of the eighth storey.
  constexpr float height = storey * lookout.storeys + 0.4f;
  const Lot roof = Storeys(lot, lookout);
  // The slot that holds Shops or Foyer for a skyscraper is nullptr here, so shops are set on three
  // sides by hand. Side 1 is left out because the lift runs up there.
  for (const int side : {0, 2, 3}) Shops(Wall(lot, lookout.size, side), lookout.size.x);
  for (const Lot& corner : lot.Corners(lookout.size)) corner.Mass({}, {0.9f, height - 0.4f, 0.9f}, Palette::Orange);
  Sign(Wall(lot, lookout.size).At({0, 7.1f, 0}), "TESSERGRAD", 0.3f, Palette::Blue);
  Write(Wall(lot, lookout.size, 1), {4.8f, 2.2f}, "LIFT", 0.26f, Palette::Orange);
  lot.At({-10.1f, 0, 0}, 1).Fit([](SceneObject& place) { AddElevator(place, height); });

  Fence(roof.At({0, 0, 8}), 16);
  Fence(roof.At({8, 0, 0}, 1), 16);
  // Two pieces of 6.4 centred on -4.8 and 4.8 cover -8 to -1.6 and 1.6 to 8. The gap of 3.2
  // between them opens the front edge to the zip line's platform and the left edge to the lift.
  for (const float side : {-4.8f, 4.8f}) {
    Fence(roof.At({side, 0, -8}), 6.4f);
    Fence(roof.At({-8, 0, side}, 1), 6.4f);
  }
  Helipad(roof.At({1.3f, 0, 1.3f}));
  for (const float z : {-6.0f, 6.0f}) Telescope(roof.At({-7, 0, z}, 1));
  roof.Mass({0, -0.3f, -9.9f}, {3.2f, 0.3f, 3.2f}, Palette::Wood);
  // The far end is given relative to the start up on the roof, hence height is subtracted to bring
  // it down to the ground.
  roof.At({0, 0, -10.6f}).Fit([](SceneObject& place) { AddZipLine(place, {-76, 0.1f - height, -9.4f}); });
}

/// Players appear south of its fountain.
void Plaza(const Lot& lot) {
  Pave(lot, Palette::Plaster);
  Lookout(lot.At({12, 0, 12}));
  const Lot fountain = lot.At({-8, 0, -8});
  Fountain(fountain);
  fountain.Cover({}, {16, 16}, pastels[1], 1, "Bricks");
  fountain.Cover({}, {12, 12}, Palette::Plaster, 2, "Slabs");
  // Starts at z 0, where the 16 m square around the fountain ends, so path and square join without
  // overlapping.
  lot.Cover({-2, 0, 13}, {4, 26}, pastels[1], 1, "Bricks");
  Cafe(lot.At({-16, 0, 18}));
  Kiosk(lot.At({-22, 0, -4}, 3), "PRESS", Palette::Green);
  lot.At({-23, 0, 5}, 3).Fit(AddScreen);

  const Lot lawn = lot.At({14, 0, -8});
  lawn.Cover({}, {18, 9}, Palette::Grass, 1);
  Statue(lawn, Palette::Cyan);
  for (const Lot& bed : lawn.Row(2, 11)) FlowerBed(bed, {4, 2});
  for (const float x : {-22.0f, 6.0f, 14.0f, 22.0f}) Tree(lot.At({x, 0, -22}), x == 14 ? Palette::Pink : Palette::Leaf);
  for (const float x : {10.0f, 18.0f}) Bench(lot.At({x, 0, -21}, 2));
  // 12, 17 and 22 modulo 7 pick the entries 5, 3 and 1, so no two flags use the same one.
  for (const float z : {12.0f, 17.0f, 22.0f}) Flag(lot.At({-7.5f, 0, z}), 7, gaudy[Rounded(z) % 7]);
}

void Skyscraper(const Lot& lot) {
  constexpr Color glazes[] = {Palette::White, pastels[3], Color::Hex(0xc8f5ee), Color::Hex(0xe4dcff)};
  // Two of the three remainders count as glazed. This one draw decides wall colour, facade, ground
  // floor and what tops the crown, which keeps them matched.
  const bool isGlazed = lot.Chance(1) % 3;
  const Building tower{{20, 20},
                       lot.Pick({5, 7, 9, 12, 15}),
                       isGlazed ? lot.Pick(glazes, 2) : lot.Pick(pastels, 2),
                       isGlazed ? "Glazing" : "Windows",
                       isGlazed ? Foyer : Shops};
  const Color accent = lot.Pick({Palette::White, Palette::White, Palette::Orange, Palette::Key, Palette::Cyan}, 4);
  const Lot top = Storeys(lot, tower);
  // Either two broad ribs 12 apart or six narrow ones 3.9 apart, which span 19.5 of the 20 m wall.
  const int ribs = lot.Pick({2, 2, 6}, 5);
  ForEachWall(lot, tower.size, [&](const Lot& wall, float) {
    // Ribs start one storey up, which keeps them clear of the shops or foyer, and end level with
    // the tower's height.
    for (const Lot& rib : wall.Row(ribs, ribs == 2 ? 12 : 3.9f))
      rib.Shape({0, storey, -0.25f}, {ribs == 2 ? 0.9f : 0.4f, tower.Height() - storey, 0.5f}, accent);
    // Two ribs leave 11.1 clear between them (12 less their width of 0.9), room for a poster given
    // 11. Six ribs would run across it. The draw is made per wall, so one tower can have posters
    // on some sides and none on others.
    if (ribs == 2 && wall.Chance(6) % 2) Poster(wall.At({0, 5.5f, 0}), 11);
  });

  // For a pick of 12 the crown is 11.6 high, its 0.6 cap ends at 12.2, and the vents or spire
  // start there.
  const float crown = lot.Pick({8.0f, 12.0f, 20.0f}, 3) - 0.4f;
  top.Mass({}, {12, crown, 12}, tower.wall, tower.facade);
  top.Mass({0, crown, 0}, {12.6f, 0.6f, 12.6f}, lot.Pick(gaudy));
  const Lot peak = top.At({0, crown + 0.6f, 0});
  if (isGlazed) Vents(peak);
  else Spire(peak, 11, 9, Palette::Pine).Shape({}, {0.4f, 7, 0.4f}, Palette::Yellow);
}

void Sculpture(const Lot& lot) {
  lot.Mass({}, {3, 0.5f, 3}, Palette::Card);
  // A block is turned a quarter further than the one below about the lot's centre, so the same
  // small offset makes the stack twist. The bases lie at 0.5, 1.9, 3.3 and 4.7, exactly one block
  // height apart.
  for (int i = 0; i < 4; ++i) lot.At({}, i).Mass({0.4f, 0.5f + 1.4f * i, 0.3f}, {1.6f, 1.4f, 1.6f}, lot.Pick(gaudy, i));
}

void PocketPark(const Lot& lot) {
  lot.Cover({}, {16, 16}, Palette::Grass, 1);
  lot.Cover({}, {8, 8}, Palette::Plaster, 2, "Slabs");
  Sculpture(lot);
  FromEachSide(lot, [](const Lot& side) {
    Tree(side.At({-6, 0, -6}), side.At({-6, 0, -6}).Pick({Palette::Leaf, Palette::Grass, Palette::Yellow}));
    Bench(side.At({0, 0, 5}));
  });
}

/// Three towers, and room to breathe on the fourth corner.
void Offices(const Lot& lot) {
  Pave(lot, Palette::Concrete);
  // Drawn once for the lot before the loop, so exactly one corner goes without a tower. The modulo
  // keeps it within the sides 0 to 3.
  const int gap = static_cast<int>(lot.Chance() % 4);
  for (int side = 0; side < 4; ++side) {
    // Turning first and moving afterwards sends the same offset to a different corner for each
    // side. The other way round, all four would turn on one spot.
    const Lot corner = lot.At({}, side).At({-14, 0, -14});
    if (side != gap) {
      Skyscraper(corner);
    } else if (lot.Chance(1) % 2) {
      PocketPark(corner);
    } else {
      corner.Cover({}, {18, 20}, Palette::Wood, 1);
      Cafe(corner.At({0, 0, 4}), corner.Pick({"PIZZA", "SUSHI", "BURGER"}));
      Tree(corner.At({9, 0, -8}));
    }
  }
}

/// The highest place to stand on. Its deck looks over the whole city, and a zip line leads down from it.
void RadioTower(const Lot& lot) {
  constexpr float height = 84, deckWidth = 18;
  Pave(lot, Palette::Plaster);
  lot.Mass({}, {6, height - 5, 6}, Palette::White, "Ribs");
  // Bands start at 12, 28, 44 and 60; the next, at 76, is past the limit of 74. At 6.4 wide they
  // stand 0.2 proud of the shaft.
  for (float y = 12; y < height - 10; y += 16) lot.Shape({0, y, 0}, {6.4f, 4, 6.4f}, Palette::Red);
  for (const Lot& foot : lot.Corners({20, 20})) foot.Mass({}, {3.4f, 2.4f, 3.4f}, Palette::Stone);
  FromEachSide(lot, [](const Lot& side) {
    side.Beam({-10, 1, -10}, {-2, 30, -2}, 1.6f, Palette::White);
    const Lot lawn = side.At({-18.5f, 0, -18.5f});
    lawn.Cover({}, {12, 12}, Palette::Grass, 1);
    Tree(lawn.At({-2, 0, -2}));
    Flowers(lawn.At({1, 0, 2}), {7, 4});
    Bench(side.At({-11, 0, -18}, 3));
  });
  // The deck lies behind the lift, which runs up the front of the shaft.
  const Lot deck = lot.At({0, height, deckWidth / 2 - 3.3f});
  // The three slabs stack without gaps, from -5 to -4, -4 to -0.6 and -0.6 to 0. The shaft, which
  // ends at height - 5, thus meets the lowest, and the floor to walk on lies exactly at height.
  deck.Mass({0, -5, 0}, {deckWidth - 3, 1, deckWidth - 0.6f}, Palette::Red);
  deck.Mass({0, -4, 0}, {deckWidth - 1, 3.4f, deckWidth - 0.4f}, Palette::White, "Glazing");
  deck.Mass({0, -0.6f, 0}, {deckWidth, 0.6f, deckWidth}, Palette::Wood);
  Railing(deck, {deckWidth - 0.4f, deckWidth - 0.4f}, 3.6f, Palette::Red);
  // Six pieces of 5 m, with 0.36 less width at each step, taper the mast from 2.4 to 0.6 over 30
  // m.
  for (int ring = 0; ring < 6; ++ring)
    deck.Mass({0, 5.0f * ring, 0}, {2.4f - 0.36f * ring, 5, 2.4f - 0.36f * ring},
              ring % 2 ? Palette::White : Palette::Red);
  FromEachSide(deck, [](const Lot& side) { Telescope(side.At({-6, 0, -7.6f})); });
  Duck(deck.At({0, 0, 5}), 1.5f);
  // A board over the railing, and from it down to where the paths of the park cross
  const Lot board = deck.At({-8.15f, 0, 1}, 1);
  board.Mass({0, 0, 1.3f}, {2, 1.1f, 1.4f}, Palette::Red);
  board.Mass({0, 1.1f, 0}, {2.2f, 0.2f, 4.1f}, Palette::Yellow);
  board.Fit([](SceneObject& place) { AddSlope(place, 2, {0, 1.3f, 2}, {0, 0, 5.4f}, Palette::Wood); });
  // Three quarter turns on top of the board's one make a full circle, so the offset is in the
  // tower's own directions. The start is 1.3 above the deck, so -1.2 - height ends 0.1 above the
  // ground. A change to the board's height must be made in both numbers.
  board.At({0, 1.3f, -1.95f}, 3).Fit([](SceneObject& place) { AddZipLine(place, {-61.9f, -1.2f - height, -78.7f}); });
  lot.At({0, 0, -5.1f}).Fit([](SceneObject& place) { AddLift(place, height); });
  Kiosk(lot.At({7, 0, -19}, 1), "TICKETS", Palette::Red);
}

}  // namespace

void BuildTowers(const Lot& lot, int column, int row) {
  if (column == 0 && row == 1) return Plaza(lot);
  // The quarter turn also swings the spot where the zip line lands, so the turn and that offset
  // have to be changed together.
  if (column == 0 && row == 3) return RadioTower(lot.At({}, 1));
  Offices(lot);
}

}  // namespace City
