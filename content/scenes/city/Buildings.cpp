/*
 * Puts houses for a city together from parts set on lots, places with axes of their own from which
 * further places are taken. On a wall x runs along it, y goes up from the foot and negative z
 * points outward. Functions that raise a body return the lot on its top, and roofs, gardens and
 * signs are set on that. Paint on one wall needs a higher coat for what lies in front. Variety
 * comes from the lot too, through choices that are told apart by a number.
 */
#include "content/scenes/city/Buildings.h"

#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/vehicles/Helicopters.h"
#include "content/world/Fittings.h"
#include "content/world/Props.h"

namespace City {
namespace {

constexpr Color shopGlass = Color::Hex(0x7fbfe6);
// Shared by Gable and TiledRoof, which must count alike, or the painted ends miss the slabs.
constexpr float gableSteps = 5;

// What is seen through windows
constexpr Drawing wares[] = {".#./.#./###/###/###", ".../##./##./###/###", "###/###/.#./.#./###", "#.#/###/.#./###/#.#",
                             ".../.../.#./###/###", ".#./###/###/###/.#.", ".../.../.../#.#/###"};
constexpr Drawing lobbyFurniture[] = {"......./##...##/#######/#######/#.....#", ".#.#./..#../#.#.#/.###./.###.",
                                      "..##.../..##.../#######/.#####./.#####.", ".###./#####/..#../..#../.###."};
constexpr Drawing gleam = "...##/..##./.##../##...";

/// Dark, unlike the doors that open.
void ClosedDoor(const Lot& wall, float width) {
  wall.Paint({}, {width, 2.5f}, Palette::Card, 1);
  // For a width of 1.6 each leaf is 0.6 wide, with 0.15 of the dark frame between them.
  for (const Lot& leaf : wall.Row(2, width / 2 - 0.05f)) leaf.Paint({0, 0.3f}, {width / 2 - 0.2f, 2.05f}, darkGlass, 2);
}

void Awning(const Lot& wall, float width, const Color& color) {
  wall.Trim({0, 2.75f, -0.3f}, {width, 0.2f, 0.6f}, color);
  wall.Trim({0, 2.5f, -0.85f}, {width, 0.3f, 0.5f}, color);
  // The stripes lie on the front of the lower piece, at -0.85 - 0.25 = -1.1. Each is 0.6 wide and
  // they come every 1.2, so gaps and stripes are equal.
  for (const Lot& stripe : wall.At({0, 2.5f, -1.1f}).Near().Row(Floored(width / 1.2f), 1.2f))
    stripe.Paint({}, {0.6f, 0.3f}, Palette::White);
}

/// What is seen of one through a pane.
void LobbyBehind(const Lot& pane) {
  // It is drawn on the pane itself; the share of glass in its colour makes it seem to stand
  // behind.
  Draw(pane, {0, 1}, pane.Pick(lobbyFurniture), 0.28f, Lerp(pane.Pick(gaudy, 1), shopGlass, 0.4f));
  Draw(pane, {pane.Pick({-0.5f, 0.5f}, 2), 2.5f}, gleam, 0.3f, Lerp(shopGlass, Palette::White, 0.35f));
}

/// From left to right, with an opening in its middle.
void WallAround(const Lot& wall, Vector3 size, Vector2 opening, const Color& color, const char* material = nullptr) {
  // A wall 10 long with an opening of 2 gets two pieces of 4, their middles 6 apart, so they run
  // from the opening to the wall's ends. The last block closes the wall above the opening, which
  // has to be smaller than the wall.
  const float piece = (size.x - opening.x) / 2;
  for (const Lot& half : wall.Row(2, size.x - piece)) half.Mass({}, {piece, size.y, size.z}, color, material);
  wall.Mass({0, opening.y, 0}, {opening.x, size.y - opening.y, size.z}, color, material);
}

void CottageWindow(const Lot& wall, const Color& shutters) {
  // Each layer is smaller than the one beneath: of the 2.3 of shutters 0.4 stays visible on either
  // side of the white frame.
  wall.Paint({0, 1.15f}, {2.3f, 1.45f}, shutters);
  wall.Paint({0, 1.1f}, {1.5f, 1.55f}, Palette::White, 1);
  for (const Lot& pane : wall.Row(2, 0.68f)) pane.Paint({0, 1.22f}, {0.58f, 1.31f}, shopGlass, 2);
}

void Rack(const Lot& lot) {
  // One plain block for the whole rack; what is seen comes from the details that follow.
  lot.Solid({}, {5, 3.6f, 1.4f});
  for (const Lot& end : lot.Row(2, 4.9f)) end.Detail({}, {0.14f, 3.6f, 1.5f}, Palette::Blue);
  for (int shelf = 0; shelf < 2; ++shelf) {
    // The shelves lie at 0.2 and 2. The tallest load on the upper one ends at 2 + 0.14 + 1.3 =
    // 3.44, below the rack's 3.6.
    const float y = 0.2f + 1.8f * shelf;
    lot.Detail({0, y, 0}, {4.8f, 0.14f, 1.4f}, Palette::Orange);
    // Heights are picked with the numbers 0 and 1 and colours with 2 and 3, so no two choices for
    // a load share one.
    for (const Lot& load : lot.Row(3, 1.5f))
      load.Detail({0, y + 0.14f, 0}, {1.2f, load.Pick({0.7f, 1.0f, 1.3f}, shelf), 1.1f},
                  load.Pick({Palette::Wood, Palette::Sand, Palette::Metal}, shelf + 2));
  }
}

}  // namespace

// --- Ground floors ---

void ShopFront(const Lot& wall, float length, std::string_view name, const Color& color) {
  // The door goes to one end and the window takes the rest. A length of 9 gives a front of 7.8: a
  // door at -2.8 covers -3.6 to -2, and the window, 5.3 wide around 0.95, covers -1.7 to 3.6.
  const float width = length - 1.2f, door = wall.Pick(sides, 3) * (width / 2 - 1.1f);
  wall.Paint({}, {width, 2.75f}, Lerp(color, Palette::Ink, 0.35f));
  ClosedDoor(wall.At({door, 0, 0}), 1.6f);
  const Lot window = wall.At({door < 0 ? 0.95f : -0.95f, 0, 0});
  window.Paint({0, 0.6f}, {width - 2.5f, 1.9f}, shopGlass, 1);
  // A front of 7.8 shows 4 wares, 1 apart, which stay within the 5.3 of glass.
  for (const Lot& ware : window.Row(Floored(width - 3), 1))
    Draw(ware, {0, 1.1f}, ware.Pick(wares), 0.2f, Lerp(ware.Pick(gaudy, 1), Palette::White, 0.3f), 2);
  Awning(wall, width, color);
  Sign(wall.At({0, 3, 0}), name, 0.13f, Palette::White, Lerp(color, Palette::Ink, 0.2f));
}

void Shops(const Lot& wall, float length) {
  constexpr const char* names[] = {"PIZZA", "BAR",   "FOTO",  "BOOKS", "TOYS",  "MUSIC", "SPORT", "FRUIT",
                                   "BANK",  "SALON", "SHOES", "DONUT", "GAMES", "24H",   "PETS",  "ART"};
  // At least one shop, however short the wall. A length of 40 gives 4 shops, each 10 wide.
  const int count = std::max(1, Floored(length / 9));
  const float width = length / static_cast<float>(count);
  // The wall decides where in the list to begin. From there the names follow in order and wrap
  // round, so neighbours on one wall differ.
  std::size_t next = wall.Chance(4);
  for (const Lot& shop : wall.Row(count, width))
    ShopFront(shop, width, names[next++ % std::size(names)], shop.Pick(gaudy));
}

void Foyer(const Lot& wall, float length) {
  constexpr float bay = 4;
  // The bay in the middle is kept for the door, and the others are counted from it. A length of 20
  // gives 2 a side: piers 2 and 6 from the middle, and panes halfway between, at 4 and 8. Below 8
  // there are neither piers nor furnished panes.
  const int baysASide = Floored(length / (2 * bay));
  wall.Paint({0, 0.3f}, {length - 1.6f, 3}, shopGlass);
  for (const Lot& pier : wall.Row(2 * baysASide, bay)) pier.Trim({0, 0, -0.1f}, {0.5f, 3.95f, 0.2f}, Palette::White);
  for (const float side : sides)
    for (const Lot& pane : wall.At({side * bay / 2 * static_cast<float>(baysASide + 1), 0, 0}).Row(baysASide, bay))
      LobbyBehind(pane);
  ClosedDoor(wall, 2.4f);
  wall.Trim({0, 2.8f, -0.9f}, {4.8f, 0.3f, 1.8f}, Palette::Key);
  for (const Lot& pot : wall.Row(2, 5.6f)) PotPlant(pot.At({0, 0, -0.7f}));
}

// --- Houses ---

Lot Storeys(const Lot& lot, const Building& building) {
  const auto [width, depth] = building.size;
  const float height = building.Height();
  // One body for the full height; the shapes after it give the looks, with the ground floor a
  // little darker than the rest.
  lot.Solid({}, {width, height, depth});
  lot.Shape({}, {width, storey, depth}, building.wall * Color{0.92f, 0.9f, 0.9f, 1});
  // A single storey needs neither an upper wall nor the band that parts it from the ground floor.
  if (building.storeys > 1) {
    lot.Shape({0, storey, 0}, {width, height - storey, depth}, building.wall, building.facade);
    lot.Trim({0, storey - 0.05f, 0}, {width + 0.4f, 0.3f, depth + 0.4f}, Palette::White);
  }
  lot.Mass({0, height, 0}, {width + 0.6f, 0.4f, depth + 0.6f}, Palette::Concrete, "Slabs");
  // May be left out; the ground floor then stays a bare wall.
  if (building.groundFloor) ForEachWall(lot, building.size, building.groundFloor);
  // The roof slab is 0.4 thick, and whatever comes next has to stand upon it.
  return lot.At({0, height + 0.4f, 0});
}

Lot Room(const Lot& lot, Vector2 size, const Color& color, Use use, DoorKind door) {
  // The walls stop short by the thickness of the roof, so that its upper side lies at roomHeight,
  // which is the height returned.
  constexpr float thickness = 0.3f, height = roomHeight - thickness;
  const Color accent = use == Use::Quarters   ? Palette::DarkStone
                       : use == Use::Teahouse ? Palette::Red
                                              : lot.Pick(gaudy);
  // The first wall that ForEachWall visits gets the door, so the front has to come first. The
  // exchange reads the flag and clears it in one go.
  bool isFront = true;
  ForEachWall(lot, size, [&](const Lot& wall, float length) {
    if (std::exchange(isFront, false)) {
      WallAround(wall, {length - thickness, height, thickness}, doorSize, color);
      wall.Trim({0, doorSize.y + 0.1f, -0.65f}, {doorSize.x + 1, 0.2f, 1}, accent);
      // Takes copies, so that it does not depend on the locals of this call.
      wall.Fit([accent, door](SceneObject& place) { AddDoor(place, accent, door); });
    } else {
      wall.Mass({}, {length - thickness, height, thickness}, color);
    }
    // One post at one end of each wall makes the four corners, and fills the notch that the
    // shortened walls leave there.
    wall.Mass({length / 2, 0, 0}, {0.44f, height, 0.44f}, Palette::White);
    // The wall is centred on its line, so half its thickness leads to the outer face.
    for (const Lot& window : wall.At({0, 0, thickness / -2}).Row(2, 2 * length * windowPlace))
      CottageWindow(window, Lerp(accent, Palette::Ink, 0.2f));
  });
  lot.Mass({0, height, 0}, {size.x + 0.8f, thickness, size.y + 0.8f}, Palette::Plaster);
  Furnish(lot, {size.x - thickness, height, size.y - thickness}, use);
  lot.At({0, 0.05f, -0.8f}).Floor({size.x - 6, size.y - 5});
  lot.Fit([size](SceneObject& place) { AddIndoors(place, {size.x - 1, height, size.y - 1}); });
  return lot.At({0, roomHeight, 0});
}

void Cafe(const Lot& lot, std::string_view name) {
  const Lot top = Room(lot, {10, 8}, lot.Pick(pastels), Use::Cafe);
  StandingSign(top.At({0, 0, -4}), 0.15f, name, 0.22f, lot.Pick(gaudy));
  Parasol(top.At({-2.5f, 0, 0}));
  PotPlant(top.At({4, 0, 3}));
  // Stands at the back wall, outside the house, and ends level with the roof that Room returns.
  Ladder(lot.At({0, 0, 4}, 2), roomHeight);
  for (const float x : {-4.0f, 4.0f}) Parasol(lot.At({x, 0, -7.5f}));
}

Lot Hall(const Lot& lot, Vector3 size, const Color& color, std::string_view name, const char* material) {
  constexpr float thickness = 0.4f;
  constexpr Vector2 gate{6, 4.4f};
  // Sides 0 and 2 are the fronts with the gates, and side + 1 gives the closed ends, 1 and 3.
  for (const int side : {0, 2}) {
    const Lot front = Wall(lot, {size.x, size.z}, side), end = Wall(lot, {size.x, size.z}, side + 1);
    // Moved in by half its thickness, so that the outer face lies on the lot's edge, where paint
    // and sign are put.
    WallAround(front.At({0, 0, thickness / 2}), {size.x, size.y, thickness}, gate, color, material);
    // Shorter by the thickness of both fronts, to fit between them.
    end.Mass({0, 0, thickness / 2}, {size.z - 2 * thickness, size.y, thickness}, color, material);
    for (const Lot& post : front.Row(2, gate.x + 0.3f)) post.Trim({0, 0, 0.2f}, {0.4f, gate.y, 0.6f}, Palette::Yellow);
    Sign(front.At({0, gate.y + 0.1f, 0}), name, 0.22f, Palette::Card);
    for (const float half : sides) {
      // The middle of the wall beside the gate. A hall 30 wide has it 9 from the centre, and this
      // wing of 12 gets 24 / 12 = 2 bays.
      const Lot wing = front.At({half * (size.x + gate.x) / 4, 0, 0});
      wing.Paint({}, {(size.x - gate.x) / 2, 0.9f}, Palette::DarkStone);
      for (const Lot& bay : wing.Row(Floored((size.x - gate.x) / 12), 5.5f)) {
        bay.Paint({0, 2.4f}, {3.6f, size.y - 4}, Palette::White);
        for (const Lot& pane : bay.Row(3, 1.15f)) pane.Paint({0, 2.55f}, {1, size.y - 4.3f}, shopGlass, 1);
        // Positive z leads inside. The rack stands at about 0.8 to 2.2, clear of the wall's inner
        // face at 0.4.
        Rack(bay.At({0, 0, 1.5f}));
      }
    }
    end.Paint({}, {size.z, 0.9f}, Palette::DarkStone);
    Poster(end.At({0, 1.6f, 0}), 7);
  }
  lot.Cover({}, {size.x - 0.2f, size.z - 0.2f}, Palette::Concrete, 2);
  // The lines bound a lane 5 wide from gate to gate; crates and barrels are set to either side of
  // it.
  for (const Lot& line : lot.Row(2, gate.x - 1)) line.Marking({0, 0.04f, 0}, {0.2f, size.z - 1}, Palette::Yellow);
  Crates(lot.At({size.x / -4, 0, 0}));
  Barrels(lot.At({size.x / 3, 0, 0}));
  lot.At({0, 0.05f, 0}).Floor({gate.x - 1, size.z - 4});
  lot.Mass({0, size.y, 0}, {size.x + 0.6f, 0.4f, size.z + 0.6f}, Palette::Metal, "Ribs");
  lot.Fit([size](SceneObject& place) { AddIndoors(place, size - Vector3::One); });
  return lot.At({0, size.y + 0.4f, 0});
}

// --- Roofs ---

void Gable(const Lot& top, Vector2 size, const Color& color) {
  // Five slabs, each shallower by a fifth of the lowest, make a stepped roof with its ridge along
  // x. A depth of 14 gives a rise of 1, a height of 5 and slabs 15.4, 12.3, 9.2, 6.2 and 3.1 deep.
  const float rise = size.y / 14;
  for (float step = 0; step < gableSteps; ++step)
    top.Mass({0, step * rise, 0}, {size.x + 1.2f, rise, (size.y + 1.4f) * (1 - step / gableSteps)}, color, "Ribs");
}

void TiledRoof(const Lot& top, Vector2 size, const Color& color, const Color& wall) {
  const float rise = size.y / 14;
  Gable(top, size, color);
  // Starts at the foot of the roof and passes through it, to end 0.7 above the ridge.
  top.Shape({size.x / 4, 0, size.y / 6}, {0.9f, gableSteps * rise + 0.7f, 0.9f}, Palette::Brick, "Ribs");
  for (const int side : {1, 3}) {
    // The 1.2 is the overhang that Gable adds, so the paint lies on the ends of its slabs. Only
    // the distance between the ends matters here, hence no depth.
    const Lot end = Wall(top, {size.x + 1.2f, 0}, side);
    // A strip is as wide as the next slab up, which leaves a rim of roof visible at both sides.
    // The top slab gets none.
    for (float step = 1; step < gableSteps; ++step)
      end.Paint({0, (step - 1) * rise}, {(size.y + 1.4f) * (1 - step / gableSteps), rise}, wall);
    end.Paint({0, rise * 0.8f}, {rise * 1.4f, rise * 1.6f}, darkGlass, 1);
  }
}

Lot Spire(const Lot& top, float width, float height, const Color& color) {
  constexpr float steps = 5;
  for (float step = 0; step < steps; ++step) {
    // Divided by 4.5, the last block keeps a ninth of the width; divided by 4 it would have none.
    const float side = width * (1 - step / (steps - 0.5f));
    top.Mass({0, step * height / steps, 0}, {side, height / steps, side}, color, "Ribs");
  }
  return top.At({0, height, 0});
}

void Eaves(const Lot& top, Vector2 size, const Color& color) {
  // The slabs are 4 and 1.1 wider than the house and then 1.8 narrower, which makes a curved slope
  // out of three steps.
  for (float step = 0; step < 3; ++step)
    top.Mass({0, step * 0.5f, 0}, {size.x + 4 - 2.9f * step, 0.5f, size.y + 4 - 2.9f * step}, color, "Ribs");
  // The corners lie 0.3 inside those of the lowest slab. From each hangs a cord down to -0.2 and a
  // lantern from there to -0.9.
  for (const Lot& corner : top.Corners(size + Vector2{3.4f, 3.4f})) {
    corner.Trim({0, 0.3f, 0}, {0.9f, 0.8f, 0.9f}, Palette::Yellow);
    corner.Detail({0, -0.2f, 0}, {0.1f, 0.2f, 0.1f}, Palette::Yellow);
    corner.Detail({0, -0.9f, 0}, {0.55f, 0.7f, 0.55f}, Palette::Red);
  }
}

void Vents(const Lot& top) {
  // The block reaches from z 0 to 4, so the door painted at z 0 lies on its face. The mast stands
  // on its top at 2.6.
  top.Mass({-2, 0, 2}, {4, 2.6f, 4}, Palette::Stone);
  top.At({-2, 0, 0}).Paint({}, {1.2f, 2.1f}, Palette::Card);
  top.Thing({3, 0, -2}, {2, 1.1f, 1.4f}, Palette::Metal);
  top.Shape({-2, 2.6f, 2}, {0.25f, 5, 0.25f}, Palette::Red);
}

void Railing(const Lot& top, Vector2 size, float gap, const Color& color) {
  // Side 0 is left out here, because the next line gives it the gap.
  for (const int side : {1, 2, 3}) Fence(Wall(top, size, side), side % 2 ? size.y : size.x, color);
  // With a width of 4 and a gap of 1.4 each half is 1.3 long and centred 1.35 from the middle, so
  // it ends at the corner. The gap must be smaller than the width.
  for (const Lot& half : Wall(top, size).Row(2, (size.x + gap) / 2)) Fence(half, (size.x - gap) / 2, color);
}

void RoofGarden(const Lot& top) {
  // The furniture below keeps within these 8 by 6, so the roof has to be at least that large.
  top.Cover({}, {8, 6}, Palette::Grass, 2);
  for (const Lot& place : top.At({-1.8f, 0, 0}).Row(2, 1.4f)) Lounger(place);
  FlowerBed(top.At({-1, 0, 2.3f}), {5, 1});
  PotPlant(top.At({3.2f, 0, 2.3f}));
  Duck(top.At({2, 0, -0.5f}));
}

void Helipad(const Lot& top) {
  top.Cover({}, {13, 13}, Palette::Green, 3);
  WriteOnGround(top.At({0, 0.06f, 0}), "H", 1.6f);
  for (const Lot& light : top.Corners({13, 13})) light.Detail({}, {0.4f, 0.4f, 0.4f}, Palette::Yellow);
  top.At({0, 0, -1}).Fit([](SceneObject& place) { AddParkedHelicopter("Helicopter_taxi", place.Position(), 180); });
}

// --- Ways up ---

void Ladder(const Lot& foot, float height) {
  // Stands 0.45 out from its foot, so a caller can give a point on the wall itself.
  const Lot ladder = foot.At({0, 0, -0.45f});
  // The rails go 0.8 above height, while the part that can be climbed ends at it.
  for (const Lot& rail : ladder.Row(2, 0.7f)) rail.Trim({}, {0.1f, height + 0.8f, 0.1f}, Palette::Orange);
  for (float y = 0.3f; y < height + 0.5f; y += 0.45f) ladder.Detail({0, y, 0}, {0.6f, 0.08f, 0.08f}, Palette::Yellow);
  ladder.Fit([height](SceneObject& place) { MakeClimbable(place, height); });
}

void QuayLadder(const Lot& edge) {
  constexpr float depth = 2.5f;  // who swims stands that low
  // Begins 2.5 below the edge and is just as tall, so it ends level with the quay.
  Ladder(edge.At({0, -depth, 0}), depth);
}

Lot Stilts(const Lot& lot, float width, float height, const Color& color) {
  // The legs end under the floor, which is 0.25 thick and has its upper side at height.
  for (const Lot& leg : lot.Corners({width - 0.8f, width - 0.8f})) leg.Mass({}, {0.35f, height - 0.25f, 0.35f}, color);
  lot.Mass({0, height - 0.25f, 0}, {width, 0.25f, width}, Palette::Wood);
  // Ladder moves out by 0.45 itself, so it ends up 0.1 before the floor's edge: for a width of 6
  // at -2.65 - 0.45 = -3.1. The railing's gap of 1.4 lies on the same side and has to stay there,
  // or the way up is barred.
  Ladder(lot.At({0, 0, 0.35f - width / 2}), height);
  const Lot floor = lot.At({0, height, 0});
  Railing(floor, {width - 0.2f, width - 0.2f}, 1.4f, color);
  return floor;
}

}  // namespace City
