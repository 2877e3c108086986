/*
 * Builds the props of a level out of boxes and cylinders. A prop starts with AddPlace, which gives
 * it a spot and a turn, and its blocks are then laid out in that object's own coordinates.
 * AddSolid makes the blocks that others run into, AddStatic those that are only seen. Larger
 * things reuse smaller ones: a house is four walls with openings, and a ladder becomes climbable
 * through MakeClimbable.
 */
#include "content/world/Props.h"

#include <cmath>

#include "content/Palette.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"

// The collider's centre and size count in shares of the block, not in metres, and AddWall and
// AddStairs rely on that when they reshape it. A cylinder gets a box as well.
SceneObject& AddSolid(SceneObject& parent, const Block& block, const char* surface, int layer) {
  SceneObject& solid = AddStatic(parent, block).object;
  solid.tag = surface;
  solid.SetLayer(layer);
  solid.Add<BoxCollider>();
  return solid;
}

// --- Nature ---

void AddTree(SceneObject& parent, Vector3 place, float size) {
  SceneObject& tree = AddPlace(parent, "tree", place, place.x * 37);  // no two stand alike
  AddSolid(tree, {{0, size, 0}, {0.5f * size, 2 * size, 0.5f * size}, Palette::DarkWood}, Surface::Wood);
  // Only the trunk is solid. At size 1 it ends at 2, the leaves reach from 1.85 to 3.15 and the
  // upper tuft starts at 2.95, so the parts overlap.
  AddStatic(tree, {{0, 2.5f * size, 0}, Vector3{2.4f, 1.3f, 2.4f} * size, Palette::Leaf, "Box", "Leaves"});
  AddStatic(tree, {{0.15f * size, 3.4f * size, 0}, Vector3{1.6f, 0.9f, 1.6f} * size, Palette::Grass, "Box", "Leaves"});
}

void AddPalm(SceneObject& parent, Vector3 place, float height, float turn) {
  SceneObject& palm = AddPlace(parent, "palm", place, turn);
  constexpr int pieces = 4;
  const float piece = height / pieces;
  for (int i = 0; i < pieces; ++i)  // leans a little more with every piece
    AddSolid(
        palm,
        {{0, piece * (i + 0.5f), 0.07f * i * i}, {0.42f - 0.05f * i, piece + 0.1f, 0.42f - 0.05f * i}, Palette::Wood},
        Surface::Wood);
  // The crown follows the trunk's curve as a fifth piece would: the four sit at 0, 0.07, 0.28 and
  // 0.63 forward, the crown at 0.07 * 16 = 1.12.
  SceneObject& crown = AddPlace(palm, "crown", {0, height, 0.07f * pieces * pieces});
  for (int i = 0; i < 6; ++i) {
    SceneObject& leaf = AddPlace(crown, "leaf", {}, i * 60.0f);
    AddStatic(leaf, {{0, 0.12f, 0.75f}, {0.5f, 0.1f, 1.5f}, Palette::Leaf, "Box", "Leaves", {-8, 0, 0}});
    AddStatic(leaf, {{0, -0.2f, 1.85f}, {0.36f, 0.08f, 1.1f}, Palette::Grass, "Box", "Leaves", {38, 0, 0}});
  }
  for (const float x : {-0.2f, 0.2f}) AddStatic(crown, {{x, -0.15f, 0.1f}, Vector3::One * 0.26f, Palette::DarkWood});
}

void AddBush(SceneObject& parent, Vector3 place, float size) {
  // No part is solid, so a bush can be walked through.
  SceneObject& bush = AddPlace(parent, "bush", place, place.z * 53);
  AddStatic(bush, {{0, 0.35f * size, 0}, Vector3{1.2f, 0.7f, 1} * size, Palette::Leaf});
  AddStatic(bush, {{0.35f * size, 0.55f * size, 0.2f * size}, Vector3{0.7f, 0.6f, 0.8f} * size, Palette::Grass});
}

void AddRock(SceneObject& parent, Vector3 place, float size, float turn) {
  SceneObject& rock = AddPlace(parent, "rock", place, turn);
  // Sunk into the ground by 0.15 at size 1, so that the edge which the tilt of 8 degrees lifts by
  // about 0.11 stays buried.
  AddSolid(rock, {{0, 0.35f * size, 0}, Vector3{1.6f, 1, 1.2f} * size, Palette::Stone, "Box", "Plain", {0, 0, 8}});
  AddSolid(rock, {{0.5f * size, 0.2f * size, 0.5f * size}, Vector3{0.9f, 0.7f, 0.9f} * size, Palette::DarkStone});
}

void AddFlowers(SceneObject& parent, Vector3 place, const Color& color) {
  SceneObject& flowers = AddPlace(parent, "flowers", place);
  for (int i = 0; i < 5; ++i) {
    // Steps of 2.4 radians, about 137 degrees, spread the five around, and the remainders of i
    // vary the distance. Nothing is random: flower 1 stands at about (0.61, -0.4) in every clump.
    const Vector3 spot{0.45f * std::sin(i * 2.4f) * (1 + i % 2), 0, 0.45f * std::cos(i * 2.4f) * (1 + i % 3) * 0.6f};
    AddStatic(flowers, {spot + Vector3{0, 0.15f, 0}, {0.05f, 0.3f, 0.05f}, Palette::Leaf}).castsShadow = false;
    AddStatic(flowers, {spot + Vector3{0, 0.33f, 0}, {0.18f, 0.1f, 0.18f}, color}).castsShadow = false;
  }
}

// --- Cover ---

void AddCrate(SceneObject& parent, Vector3 place, float size, float turn) {
  SceneObject& crate = AddPlace(parent, "crate", place, turn);
  AddSolid(crate, {{0, size / 2, 0}, Vector3::One * (size * 0.94f), Palette::Wood}, Surface::Wood);
  // At size 1 the bars are 0.12 thick and centred 0.44 out, so they end at 0.5, while the solid
  // core ends at 0.47. Four pairs of signs with three bars each make the twelve edges.
  const float edge = size * 0.12f, rim = (size - edge) / 2;
  for (const float a : {-rim, rim})
    for (const float b : {-rim, rim}) {
      AddStatic(crate, {{a, size / 2, b}, {edge, size, edge}, Palette::DarkWood});
      AddStatic(crate, {{0, size / 2 + a, b}, {size, edge, edge}, Palette::DarkWood});
      AddStatic(crate, {{a, size / 2 + b, 0}, {edge, edge, size}, Palette::DarkWood});
    }
}

void AddBarrel(SceneObject& parent, Vector3 place, const Color& color) {
  SceneObject& barrel = AddPlace(parent, "barrel", place);
  AddSolid(barrel, {{0, 0.55f, 0}, {0.76f, 1.1f, 0.76f}, color, "Cylinder"}, Surface::Metal);
  for (const float y : {0.08f, 0.55f, 1.02f})
    AddStatic(barrel, {{0, y, 0}, {0.84f, 0.1f, 0.84f}, Palette::DarkStone, "Cylinder"});
}

void AddFence(SceneObject& parent, Vector3 from, Vector3 to) {
  const Vector3 way = to - from;
  SceneObject& fence = AddPlace(parent, "fence", from, Degrees(std::atan2(way.x, way.z)));
  const float length = way.Length();
  // This counts the gaps, and there is one post more: a length of 9 gives five gaps and six posts.
  // At least one gap is kept, as the loop divides by it. Both ends need the same height, since the
  // rails run level.
  const int posts = std::max(1, Rounded(length / 1.8f));
  for (int i = 0; i <= posts; ++i)
    AddStatic(fence, {{0, 0.55f, length * i / posts}, {0.16f, 1.1f, 0.16f}, Palette::DarkWood});
  for (const float y : {0.45f, 0.85f})
    AddSolid(fence, {{0, y, length / 2}, {0.08f, 0.16f, length}, Palette::Wood}, Surface::Wood);
}

void AddWall(SceneObject& parent, Vector3 place, float length, float height, float turn) {
  SceneObject& wall = AddPlace(parent, "wall", place, turn);
  AddSolid(wall, {{0, height / 2, 0}, {length, height, 0.5f}, Palette::Plaster}, Surface::Ground, GameLayers::Walls);
  // Only the capstone counts as ground. What juts out of it stops nobody.
  const Vector3 cap{length + 0.2f, 0.14f, 0.7f};
  // The collider is shrunk back to the wall's own outline: at length 4 the cap is 4.2 by 0.7, and
  // the shares 4 / 4.2 and 0.5 / 0.7 give 4 by 0.5 again.
  AddSolid(wall, {{0, height + 0.06f, 0}, cap, Palette::Brick})
      .Find<BoxCollider>()
      ->SetSize({length / cap.x, 1, 0.5f / cap.z});
  AddStatic(wall, {{0, 0.15f, 0}, {length + 0.1f, 0.3f, 0.62f}, Palette::Stone});
}

// --- Buildings ---

void AddWallWithOpenings(SceneObject& parent, Vector3 place, float length, float height, const Color& color,
                         std::initializer_list<WallOpening> openings, float turn) {
  constexpr float thickness = 0.3f;
  SceneObject& wall = AddPlace(parent, "wall", place, turn);
  const auto piece = [&](float left, float right, float bottom, float top) {
    // Drops empty pieces, such as the one below a door or beside an opening that reaches the
    // corner.
    if (right - left < 0.01f || top - bottom < 0.01f) return;
    AddSolid(wall, {{(left + right) / 2, (bottom + top) / 2, 0}, {right - left, top - bottom, thickness}, color},
             Surface::Ground, GameLayers::Walls);
  };
  // Marks how far the wall is built, so openings have to come in order and must not overlap. In
  // the front of a house 7 wide, the window spans -2.71 to -1.21 and the door 0.28 to 1.68, which
  // leaves full-height pieces from -3.5 to -2.71, -1.21 to 0.28 and 1.68 to 3.5.
  float done = -length / 2;
  for (const WallOpening& o : openings) {
    const float left = o.center - o.width / 2, right = o.center + o.width / 2;
    piece(done, left, 0, height);
    piece(left, right, 0, o.bottom);
    piece(left, right, o.top, height);
    // A frame all around, which lies on the edge of the wall.
    constexpr float frame = 0.12f, depth = thickness + 0.08f;
    for (const float x : {left - frame / 2 + 0.02f, right + frame / 2 - 0.02f})
      AddStatic(wall, {{x, (o.bottom + o.top) / 2, 0}, {frame, o.top - o.bottom, depth}, Palette::White});
    AddStatic(wall, {{o.center, o.top + frame / 2 - 0.02f, 0}, {o.width + 2 * frame, frame, depth}, Palette::White});
    if (o.bottom > 0)
      AddStatic(wall, {{o.center, o.bottom - 0.05f, 0}, {o.width + 0.4f, 0.12f, thickness + 0.24f}, Palette::White});
    done = right;
  }
  piece(done, length / 2, 0, height);
}

void AddHouse(SceneObject& parent, Vector3 place, const House& house, float turn) {
  SceneObject& home = AddPlace(parent, "house", place, turn);
  const auto [width, height, depth] = house.size;
  const WallOpening window{0, 1.5f, 1, 2.2f};
  const auto at = [](WallOpening o, float center) { return o.center = center, o; };

  AddSolid(home, {{0, 0.05f, 0}, {width, 0.1f, depth}, Palette::Wood}, Surface::Wood);
  AddWallWithOpenings(home, {0, 0, -depth / 2}, width, height, house.wall,
                      {at(window, -width * 0.28f), {width * 0.14f, 1.4f, 0, 2.4f}}, 0);
  AddWallWithOpenings(home, {0, 0, depth / 2}, width, height, house.wall,
                      {at(window, -width * 0.25f), at(window, width * 0.25f)}, 0);
  for (const float side : {-1.0f, 1.0f})
    AddWallWithOpenings(home, {side * width / 2, 0, 0}, depth, height, house.wall, {window}, 90);
  const auto addShutters = [&](Vector3 middle, float turn) {
    SceneObject& place = AddPlace(home, "shutters", middle, turn);
    for (const float side : {-1.0f, 1.0f}) {
      // This is 1.07 from the middle, and half a shutter is 0.21, so it begins at 0.86, just
      // outside the window's frame, which ends at 0.85.
      const float x = side * (window.width / 2 + 0.32f);
      AddStatic(place, {{x, 1.6f, 0}, {0.42f, 1.2f, 0.06f}, house.roof});
      for (const float y : {1.25f, 1.6f, 1.95f})
        AddStatic(place, {{x, y, -0.03f}, {0.32f, 0.06f, 0.05f}, house.roof * Color{0.8f, 0.8f, 0.8f}});
    }
  };
  constexpr float outside = 0.18f;  // the face of the wall
  // These places repeat the centres of the windows above and have to change with them. The turns
  // point the slats, which lie towards -z, away from the house.
  addShutters({-width * 0.28f, 0, -depth / 2 - outside}, 0);
  for (const float side : {-1.0f, 1.0f}) {
    addShutters({side * width / 4, 0, depth / 2 + outside}, 180);
    addShutters({side * (width / 2 + outside), 0, 0}, side * -90);
  }

  AddSolid(home, {{0, height + 0.15f, 0}, {width + 0.8f, 0.3f, depth + 0.8f}, house.roof}, Surface::Wood);
  for (const float side : {-1.0f, 1.0f}) {
    AddSolid(home, {{0, height + 0.55f, side * (depth / 2 + 0.3f)}, {width + 0.8f, 0.5f, 0.2f}, house.roof});
    AddSolid(home, {{side * (width / 2 + 0.3f), height + 0.55f, 0}, {0.2f, 0.5f, depth + 0.8f}, house.roof});
  }
  AddStatic(home, {{width * 0.14f, 0.08f, -depth / 2 - 0.7f}, {1.8f, 0.16f, 1.2f}, Palette::Stone});
}

void AddLadder(SceneObject& parent, Vector3 foot, float height, float turn) {
  SceneObject& ladder = AddPlace(parent, "ladder", foot, turn);
  for (const float x : {-0.35f, 0.35f})
    AddStatic(ladder, {{x, height / 2 + 0.4f, 0}, {0.1f, height + 0.8f, 0.1f}, Palette::DarkWood});
  for (float y = 0.3f; y < height + 0.5f; y += 0.4f)
    AddStatic(ladder, {{0, y, 0}, {0.7f, 0.08f, 0.08f}, Palette::Wood});
  MakeClimbable(ladder, height);
}

void MakeClimbable(SceneObject& ladder, float height) {
  SceneObject& zone = AddPlace(ladder, "zone", {});
  zone.tag = "Stair";
  zone.SetLayer(GameLayers::IgnoreRay);
  // Up to the feet of who stands above, so that he can get on.
  AddBox(zone, {0, height / 2 + 0.2f, -0.125f}, {1.2f, height + 0.8f, 0.85f}).SetTrigger(true);
  // The two ways on stand 0.45 in front, inside the zone, and the way off 1.1 behind, over the
  // upper floor. At height 3 they lie at 0.25, 1.8 and 3.02, and the zone reaches from -0.2 to
  // 3.6.
  AddPlace(zone, "EnterPoint", {0, 0.25f, -0.45f});
  AddPlace(zone, "EnterPoint", {0, height - 1.2f, -0.45f});
  AddPlace(zone, "ExitPoint", {0, height + 0.02f, 1.1f});
}

void AddStairs(SceneObject& parent, Vector3 foot, float width, float height, float turn) {
  SceneObject& stairs = AddPlace(parent, "stairs", foot, turn);
  constexpr float run = 0.36f;
  // Rounding up keeps a step at 0.25 or less: 1.1 gives five steps of 0.22. The height has to be
  // above zero, or there is no step to divide by.
  const int steps = RoundedUp(height / 0.25f);
  const float rise = height / steps;
  for (int i = 0; i < steps; ++i) {
    const float top = rise * (i + 1);
    SceneObject& step = AddSolid(
        stairs, {{0, top / 2, run * (i + 0.5f)}, {width, top, run}, i % 2 ? Palette::Stone : Palette::Concrete});
    BoxCollider& solid = *step.Find<BoxCollider>();
    if (i + 1 < steps) {
      // Lowered by half a rise, so its top meets the slope at the step's front edge and does not
      // stand out of it.
      solid.SetCenter({0, -rise / 2 / top, 0});  // below the slope
    } else {
      // The slope reaches full height at the middle of the last step, so only the back half of
      // that step is solid.
      solid.SetCenter({0, 0, 0.25f});  // behind its end
      solid.SetSize({1, 1, 0.5f});
    }
  }
  // Feet go up a slope through the middles of the steps.
  constexpr float thickness = 0.1f;
  const float slope = std::atan2(rise, run);
  SceneObject& ramp = AddPlace(stairs, "slope", {0, height / 2, run * (steps - 1) / 2});
  ramp.SetLocalEulerAngles({-Degrees(slope), 0, 0});
  // The box hangs half its thickness lower, so its upper face is the slope. At height 3, twelve
  // rises of 0.25 over 0.36 each make it about 35 degrees steep and 5.26 long, from -0.18 to 4.14
  // forward.
  AddBox(ramp, {0, -thickness / 2, 0}, {width, thickness, height / std::sin(slope)});
}
