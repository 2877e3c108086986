/*
 * Fits out the inside of a room with boxes and paint, according to its use. Furnish takes a row of
 * the table, lines the four walls, lays floor, rugs and ceiling, then calls the row's function
 * pointers, one for each spot along the walls. Such a function is handed a lot at the foot of its
 * wall: x runs along the wall, y up, and negative z into the room. Colours that are picked depend
 * on the place, so a room looks the same each time it is built.
 */
#include "content/scenes/city/Interiors.h"

#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

/// It stands before the wall that it is given, and is at most 2.2 m wide.
using Piece = void (*)(const Lot& wall);

/// Returns its front.
Lot Cabinet(const Lot& wall, float x, Vector3 size, const Color& color) {
  // Centred half its depth before the wall, the box touches it with its back. The lot returned
  // lies on the front face, so what is painted there shows on the cabinet: a depth of 0.45 puts it
  // at z -0.45.
  wall.Thing({x, 0, size.z / -2}, size, color);
  return wall.At({x, 0, -size.z});
}

// --- Tall pieces, for between the windows ---

void WallPicture(const Lot& wall) {
  // Coats begin at 2 because LineWall uses 0 and 1 on the wall behind.
  wall.Paint({0, 1.7f}, {1.5f, 1.2f}, Palette::DarkWood, 2);
  wall.Paint({0, 1.8f}, {1.3f, 1}, Palette::Plaster, 3);
  Draw(wall, {0, 2.3f}, wall.Pick({Emblem::Sun, Emblem::Fish, Emblem::Heart}), 0.12f, wall.Pick(gaudy), 4);
}

void Shelves(const Lot& wall) {
  const Lot front = Cabinet(wall, 0, {2, 2.3f, 0.45f}, Palette::Wood);
  for (int shelf = 0; shelf < 3; ++shelf) {
    // The openings start at 0.25, 0.93 and 1.61, and the last ends at 2.17, under the top at 2.3.
    // The colour questions run from 0 to 11, so no two spines share one.
    const float y = 0.25f + 0.68f * shelf;
    front.Paint({0, y}, {1.8f, 0.56f}, Palette::DarkWood);
    for (int i = 0; i < 4; ++i)
      front.Paint({0.42f * i - 0.63f, y}, {0.32f, wall.Pick({0.28f, 0.38f, 0.48f}, i + shelf)},
                  wall.Pick(gaudy, 4 * shelf + i), 1);
  }
}

void Hearth(const Lot& wall) {
  const Lot front = Cabinet(wall, 0, {2, 1.4f, 0.6f}, Palette::Brick);
  wall.Detail({0, 1.4f, -0.35f}, {2.2f, 0.12f, 0.7f}, Palette::White);
  front.Paint({}, {1.2f, 1}, Palette::Ink);
  Draw(front, {0, 0.38f}, "..#../.##.#/#####/#####", 0.17f, Palette::Orange);
  // The picture starts at 1.7, clear of the mantelpiece, which ends at 1.52.
  WallPicture(wall);
}

void Kitchen(const Lot& wall) {
  // The fridge spans -1.075 to -0.225 and the worktop -0.2 to 1.1, so they do not overlap. The
  // cupboards below and above match, since both ask the same lot the same question.
  const Lot fridge = Cabinet(wall, -0.65f, {0.85f, 2, 0.75f}, Palette::White);
  fridge.Paint({0, 1.3f}, {0.85f, 0.04f}, Palette::Stone);
  fridge.Paint({0.3f, 0.8f}, {0.06f, 0.4f}, Palette::Stone);
  Cabinet(wall, 0.45f, {1.25f, 0.9f, 0.7f}, wall.Pick(gaudy)).Paint({0, 0.2f}, {0.8f, 0.5f}, Palette::Ink);
  wall.Detail({0.45f, 0.9f, -0.37f}, {1.3f, 0.06f, 0.74f}, Palette::White);
  wall.Detail({0.6f, 0.96f, -0.4f}, {0.35f, 0.25f, 0.35f}, Palette::Metal);
  wall.Detail({0.45f, 1.8f, -0.2f}, {1.25f, 0.7f, 0.4f}, wall.Pick(gaudy));
}

void Television(const Lot& wall) {
  Cabinet(wall, 0, {2, 0.55f, 0.6f}, Palette::DarkWood);
  wall.Detail({0, 0.55f, -0.3f}, {1.7f, 1.1f, 0.14f}, Palette::Ink);
  // The set is centred at -0.3 and 0.14 deep, so this lies exactly on its front.
  const Lot screen = wall.At({0, 0.65f, -0.37f});
  screen.Paint({}, {1.5f, 0.9f}, Palette::Cyan);
  Draw(screen, {0, 0.45f}, Emblem::Fish, 0.11f, Palette::Orange);
}

void Counter(const Lot& wall) {
  Shelves(wall);
  // The desk reaches from -1.35 to -2.05 and the shelves end at -0.45, which leaves 0.9 m to stand
  // between them.
  const Lot desk = wall.At({0, 0, -1.7f});
  desk.Thing({}, {2.2f, 1, 0.7f}, wall.Pick(gaudy));
  desk.Detail({0, 1, 0}, {2.4f, 0.08f, 0.9f}, Palette::White);
  desk.Detail({0.7f, 1.08f, 0}, {0.5f, 0.4f, 0.4f}, Palette::Card);
  desk.Detail({-0.5f, 1.08f, 0}, {0.5f, 0.22f, 0.5f}, Palette::Pink);
}

void Menu(const Lot& wall) {
  wall.Paint({0, 1.3f}, {2, 1.6f}, Palette::Card, 2);
  Write(wall, {0, 2.55f}, "MENU", 0.08f, Palette::Yellow, 3);
  for (const float y : {1.5f, 1.8f, 2.1f}) wall.Paint({0, y}, {1.5f, 0.07f}, Palette::White, 3);
}

void Lockers(const Lot& wall) {
  // Row returns its places by value, so the loop does not depend on the temporary cabinet front.
  for (const Lot& door : Cabinet(wall, 0, {2.1f, 2.1f, 0.55f}, Palette::Key).Row(3, 0.68f)) {
    door.Paint({0, 0.1f}, {0.6f, 1.9f}, Palette::Metal);
    door.Paint({0, 1.65f}, {0.36f, 0.16f}, Palette::Card, 1);
  }
}

void MedicineChest(const Lot& wall) {
  Draw(Cabinet(wall, 0, {1.6f, 2.1f, 0.5f}, Palette::White), {0, 1.4f}, Emblem::Cross, 0.28f, Palette::Green, 0);
}

void Scroll(const Lot& wall) {
  Cabinet(wall, 0, {1.8f, 0.6f, 0.5f}, Palette::DarkWood);
  wall.Detail({0, 0.6f, -0.25f}, {0.3f, 0.5f, 0.3f}, Palette::Cyan);
  wall.Paint({0, 1.3f}, {1.1f, 1.8f}, Palette::Red, 2);
  Draw(wall, {0, 2.2f}, Emblem::Luck, 0.16f, Palette::Yellow, 3);
}

// --- Low pieces, for below them ---

void Sofa(const Lot& wall) {
  const Color color = wall.Pick(gaudy);
  Cabinet(wall, 0, {1.7f, 0.45f, 0.85f}, color);
  wall.Detail({0, 0.45f, -0.15f}, {1.7f, 0.5f, 0.3f}, color);
  // The arms stand at -0.975 and 0.975. Their inner sides meet the seat at 0.85, and their outer
  // ones use up the 2.2 m that a piece may take.
  for (const Lot& arm : wall.Row(2, 1.95f)) arm.Detail({0, 0, -0.45f}, {0.25f, 0.7f, 0.9f}, color);
  wall.Detail({0.5f, 0.45f, -0.38f}, {0.45f, 0.38f, 0.16f}, Palette::White);
}

void Bed(const Lot& wall) {
  Cabinet(wall, 0, {1.2f, 0.45f, 2.1f}, Palette::White);
  wall.Detail({0, 0, -0.08f}, {1.3f, 0.95f, 0.16f}, Palette::DarkWood);
  // Slightly wider than the mattress, and past its foot by 0.05, so that no two faces lie in one
  // plane. It starts at -0.75, behind the pillow's end at -0.65.
  wall.Detail({0, 0.2f, -1.45f}, {1.28f, 0.32f, 1.4f}, wall.Pick(gaudy));
  wall.Detail({0, 0.45f, -0.45f}, {0.8f, 0.14f, 0.4f}, Palette::Plaster);
}

/// Returns its top.
Lot Table(const Lot& lot, Vector2 size) {
  lot.Thing({}, {0.25f, 0.72f, 0.25f}, Palette::DarkWood);
  lot.Thing({0, 0.72f, 0}, {size.x, 0.08f, size.y}, Palette::White);
  return lot.At({0, 0.8f, 0});
}

void TableForTwo(const Lot& wall) {
  const Lot lot = wall.At({0, 0, -0.6f});
  Table(lot, {0.9f, 0.9f}).Detail({}, {0.16f, 0.22f, 0.16f}, wall.Pick(gaudy, 1));
  // Seats and backs are mere details: only the table is run into.
  for (const float side : sides) {
    lot.Detail({side * 0.75f, 0, 0}, {0.45f, 0.45f, 0.5f}, wall.Pick(gaudy));
    lot.Detail({side * 1.02f, 0, 0}, {0.09f, 1, 0.5f}, wall.Pick(gaudy));
  }
}

void Desk(const Lot& wall) {
  const Lot top = Table(wall.At({0, 0, -0.45f}), {1.8f, 0.8f});
  top.Detail({0, 0, 0.1f}, {0.8f, 0.55f, 0.1f}, Palette::Card);
  // The monitor's front is at 0.1 - 0.05 = 0.05 from the middle of the table, and looks towards
  // the chair.
  top.At({0, 0, 0.05f}).Paint({0, 0.08f}, {0.68f, 0.4f}, Palette::Cyan);
  wall.Detail({0, 0, -1.2f}, {0.5f, 0.45f, 0.5f}, Palette::Blue);
  wall.Detail({0, 0, -1.5f}, {0.5f, 1, 0.1f}, Palette::Blue);
}

void Wares(const Lot& wall) {
  Cabinet(wall, 0, {2, 0.7f, 0.8f}, Palette::Wood);
  for (int i = 0; i < 3; ++i) wall.Detail({0.62f * (i - 1), 0.7f, -0.4f}, {0.5f, 0.25f, 0.6f}, wall.Pick(gaudy, i));
}

void Greenery(const Lot& wall) { PotPlant(wall.At({0, 0, -0.55f})); }

// Rows of the table fill this by position. Furnish calls every piece without a check, so a row has
// to name all seven.
struct Furnishing {
  Color paper, panelling, floor;
  Piece tall[3];  // left, back and right
  Piece low[4];   // from the left round to the right
};

// clang-format off
const std::map<Use, Furnishing> furnishings = {
    {Use::Home,     {pastels[6],       Palette::White,    Palette::Wood,  {Kitchen, Hearth, Television},         {TableForTwo, Bed, Sofa, Greenery}}},
    {Use::Cafe,     {pastels[0],       Palette::Brick,    Palette::Sand,  {Menu, Counter, Kitchen},              {TableForTwo, Sofa, TableForTwo, TableForTwo}}},
    {Use::Shop,     {Palette::White,   Palette::Cyan,     pastels[4],     {Shelves, Counter, Shelves},           {Wares, Wares, Greenery, Wares}}},
    {Use::Ward,     {Palette::White,   pastels[2],        Palette::White, {MedicineChest, Bed, Lockers},         {Desk, Bed, Bed, Greenery}}},
    {Use::Office,   {Palette::Plaster, Palette::Key,      Palette::Metal, {Lockers, WallPicture, Shelves},       {Desk, Desk, Sofa, Greenery}}},
    {Use::Quarters, {Palette::Sand,    olive,             Palette::Wood,  {Lockers, Bed, Lockers},               {Bed, Bed, Bed, TableForTwo}}},
    {Use::Teahouse, {Palette::Plaster, Palette::DarkWood, Palette::Wood,  {Scroll, Counter, Scroll},             {TableForTwo, Greenery, Greenery, TableForTwo}}}};
// clang-format on

void LineWall(const Lot& wall, Vector2 size, const Furnishing& style, bool hasDoor) {
  constexpr float panelled = 0.95f;
  // The wall beside the door is split into two equal pieces; without a door they meet in the
  // middle. If the wall is 10 wide and the gap 2, each piece is 4 wide and centred 3 from the
  // middle.
  const float gap = hasDoor ? doorSize.x : 0, piece = (size.x - gap) / 2;
  wall.Paint({0, doorSize.y}, {size.x, size.y - doorSize.y}, style.paper);
  wall.Paint({0, doorSize.y}, {size.x, 0.08f}, style.panelling, 1);
  for (const float side : sides) {
    const float middle = side * (size.x - piece) / 2, window = side * size.x * windowPlace;
    wall.Paint({middle, 0}, {piece, panelled}, style.panelling);
    wall.Paint({middle, panelled}, {piece, doorSize.y - panelled}, style.paper);
    wall.Paint({window, 1.1f}, {1.7f, doorSize.y - 1.1f}, Palette::White, 1);
    wall.Paint({window, 1.2f}, {1.5f, 1.35f}, Palette::WindowGlass, 2);
    // Curtains cover both edges of the pane, which need the coat above the glass.
    for (const float edge : sides) wall.Paint({window + edge * 0.7f, 1.05f}, {0.36f, 1.75f}, wall.Pick(gaudy, 2), 3);
  }
}

}  // namespace

void Furnish(const Lot& lot, Vector3 inside, Use use) {
  // A use without a row in the table makes `at` throw.
  const Furnishing& style = furnishings.at(use);
  const Vector2 size{inside.x, inside.z};
  // Wall faces out of the room, so two more right angles turn it inwards. Near makes the paint
  // thinner and keeps it to close range.
  const auto wallAt = [&](int side) { return Wall(lot, size, side).At({}, 2).Near(); };
  for (int side = 0; side < 4; ++side) LineWall(wallAt(side), {side % 2 ? size.y : size.x, inside.y}, style, side == 0);

  // Layer 2 puts the top of the floor at 0.04, which is where the first rug starts; the second
  // lies on that one, at 0.05.
  lot.Cover({}, size, style.floor, 2, style.floor == Palette::Wood ? "Planks" : "Slabs");
  lot.Detail({0, 0.04f, -0.6f}, {3, 0.01f, 2.4f}, lot.Pick(gaudy, 3));
  lot.Detail({0, 0.05f, -0.6f}, {2.2f, 0.01f, 1.6f}, lot.Pick(pastels, 3));
  lot.Detail({0, inside.y - 0.02f, 0}, {size.x, 0.02f, size.y}, Palette::White);
  lot.Detail({0, inside.y - 0.27f, 0}, {0.9f, 0.25f, 0.9f}, Palette::Yellow);

  // Side 0 has the door and gets no tall piece, hence the shift by one.
  for (int side = 1; side < 4; ++side) style.tall[side - 1](wallAt(side));
  // Wall 1 has its x running to the back and wall 3 to the front. The opposite signs therefore
  // both mean the window nearer the door; the rear windows of the side walls get nothing below
  // them.
  const Lot belowWindows[] = {wallAt(1).At({-size.y * windowPlace, 0, 0}), wallAt(2).At({-size.x * windowPlace, 0, 0}),
                              wallAt(2).At({size.x * windowPlace, 0, 0}), wallAt(3).At({size.y * windowPlace, 0, 0})};
  for (int i = 0; i < 4; ++i) style.low[i](belowWindows[i]);
}

}  // namespace City
