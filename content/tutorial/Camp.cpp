/*
 * Builds the training camp of the tutorial out of boxes and ready props, and the coach who stands
 * in it. camp::Build makes the level object and hands it to one builder for each area; z grows
 * from south to north. Places such as start, firingLine and pen come from the camp namespace,
 * while much of the scenery around them has fixed numbers, so moving one of those places means
 * checking what stands nearby.
 */
#include "content/tutorial/Camp.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/human/Looks.h"
#include "content/picture/Portrait.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/physics/Collider.h"

namespace {

constexpr float campSide = 17, campSouth = -38, campNorth = 50;
constexpr float campMiddle = (campSouth + campNorth) / 2, campLength = campNorth - campSouth;

/// Stepping stones from corner to corner.
void AddTrail(SceneObject& level, std::initializer_list<Vector3> corners) {
  for (auto from = corners.begin(); from + 1 != corners.end(); ++from) {
    const Vector3 way = from[1] - from[0];
    // About one stone for 1.9 of way. The leg from {9, 0, -26} to {6, 0, -19} is 7.6 long and gets
    // 4. A leg under 0.95 gets none, and the division below is then never reached.
    const int stones = Rounded(way.Length() / 1.9f);
    const Vector3 turn = Quaternion::Look(way).EulerAngles();
    // The far corner is left out: the next leg begins with a stone there, and after the last leg
    // the trail just ends.
    for (int i = 0; i < stones; ++i)
      AddStatic(level, {*from + way * (float(i) / stones), {1.5f, 0.05f, 1.2f}, Palette::Sand, "Box", "Plain", turn});
  }
}

/// Where he is to stand.
void AddPad(SceneObject& level, Vector3 place) {
  AddStatic(level, {place, {3.2f, 0.08f, 3.2f}, Palette::Yellow});
  AddStatic(level, {place, {2.6f, 0.1f, 2.6f}, Palette::Concrete});
}

void AddFlag(SceneObject& level, Vector3 foot, const Color& color) {
  AddSolid(level, {foot + Vector3{0, 3, 0}, {0.16f, 6, 0.16f}, Palette::White}, Surface::Metal);
  AddStatic(level, {foot + Vector3{0.88f, 5.3f, 0}, {1.6f, 1, 0.08f}, color});
}

void AddTent(SceneObject& level, Vector3 place, const Color& color, float turn) {
  SceneObject& tent = AddPlace(level, "tent", place, turn);
  // A box on its edge: turned by 45 degrees, its 3 by 3 section reaches 2.12 above and below the
  // ground, so the upper half is the tent and the ridge pole lies at 2.12.
  AddSolid(tent, {{}, {3, 3, 4}, color, "Box", "Plain", {0, 0, 45}});
  AddStatic(tent, {{}, {1.9f, 1.9f, 4.04f}, Palette::Ink, "Box", "Plain", {0, 0, 45}});
  AddStatic(tent, {{0, 2.12f, 0}, {0.14f, 0.14f, 4.5f}, Palette::DarkWood});
}

/// Enemies come from behind it.
void AddScreenWall(SceneObject& level, Vector3 place, const Color& color) {
  AddSolid(level, {place + Vector3{0, 1.4f, 0}, {5, 2.8f, 0.5f}, Palette::Wood, "Box", "Planks"}, Surface::Wood);
  float size = 1.9f, depth = 0.54f;  // a target is painted on it
  for (const Color& ring : {Palette::White, color, Palette::White, color}) {
    AddStatic(level, {place + Vector3{0, 1.5f, 0}, {size, size, depth}, ring});
    // Each ring is smaller and has to stick out a little more than the one before, or it would
    // vanish inside it. The sizes are 1.9, 1.4, 0.9 and 0.4.
    size -= 0.5f;
    depth += 0.03f;
  }
}

void BuildGrounds(SceneObject& level) {
  AddSolid(level, {{0, -1.5f, campMiddle}, {2 * campSide + 16, 3, campLength + 16}, Palette::Grass});
  AddSolid(level, {{0, -2.1f, campMiddle}, {2 * campSide + 26, 3, campLength + 26}, Palette::Sand});
  for (const float side : {-1.0f, 1.0f}) {
    AddWall(level, {side * campSide, 0, campMiddle}, campLength, 1.6f, 90);
    AddWall(level, {0, 0, campMiddle + side * campLength / 2}, 2 * campSide, 1.6f);
    // i * i % 3 is 0 or 1, so the trees stand 20 or 21 from the middle, outside the wall at 17.
    // side * 2 shifts the two rows by 4 against each other.
    for (int i = 0; i < 12; ++i)
      AddTree(level, {side * (campSide + 3 + i * i % 3), 0, campSouth + 8 * i + side * 2}, 1.2f + i % 3 * 0.2f);
    // i % 2 is -1 for i = -1, so the last but one argument runs 5.5, 4.5, 5.5, 6.5, 5.5.
    for (int i = -2; i <= 2; ++i)
      AddPalm(level, {7.0f * i, 0, campMiddle + side * (campLength / 2 + 4)}, 5.5f + i % 2, 70.0f * i);

    // Nobody jumps out.
    for (const auto& [place, size] :
         {std::pair<Vector3, Vector3>{{side * campSide, 6, campMiddle}, {0.5f, 9, campLength}},
          {{0, 6, campMiddle + side * campLength / 2}, {2 * campSide, 9, 0.5f}}}) {
      // The bound gets a collider but no shape to draw. It reaches from 1.5 to 10.5 in height, so
      // it starts just under the 1.6 given to the walls.
      SceneObject& bound = AddPlace(level, "bound", place);
      bound.SetLayer(GameLayers::Walls);
      bound.Add<BoxCollider>().SetSize(size);
    }
  }
  using namespace camp;
  AddTrail(level, {start, {9, 0, -26}, {6, 0, -19}, firingLine, throwingLine, {8, 0, 7}, barricade});
  // The pads are thicker than the stones, so they cover a stone that lies at the same place.
  for (const Vector3 place : {firingLine, throwingLine, barricade}) AddPad(level, place);
}

void BuildQuarters(SceneObject& level) {
  AddTent(level, {-9, 0, -29}, Palette::Orange, -70);
  AddTent(level, {-10, 0, -21}, Palette::Cyan, -50);
  AddTent(level, {11, 0, -34}, Palette::Green, 110);
  AddFlag(level, {15, 0, -21.5f}, Palette::Blue);
  AddCrate(level, {14.6f, 0, -14}, 1.4f, 10);
  AddCrate(level, {14.6f, 1.4f, -14}, 0.9f, 35);
  AddBarrel(level, {13.6f, 0, -12.4f}, Palette::Blue);
  AddBush(level, {-14, 0, -34}, 1.3f);
  AddBush(level, {15, 0, -17}, 1.2f);
  AddFlowers(level, {-3, 0, -25}, Palette::Yellow);
  AddFlowers(level, {3, 0, -23}, Palette::Pink);
  AddFlowers(level, {10, 0, -29}, Palette::White);

  SceneObject& coach = Copy(*Resources::Load<SceneObject>("Tutorial/Coach"), {.name = "coach", .parent = &level});
  coach.SetPose(camp::coach, Quaternion::Look(camp::start - camp::coach));
  AddBox(coach, {0, 0.9f, 0}, {0.7f, 1.8f, 0.5f});
}

void BuildRange(SceneObject& level) {
  for (const float x : {-4.5f, 4.5f}) AddWall(level, {x, 0, -11.5f}, 5, 0.7f);
  AddScreenWall(level, {-8.5f, 0, -2}, Palette::Red);
  AddScreenWall(level, {8.5f, 0, -2}, Palette::Blue);
  AddBarrel(level, {-7.8f, 0, -11.4f}, Palette::Orange);
  AddCrate(level, {-13, 0, -9}, 1.4f, 20);
  AddTree(level, {-13.5f, 0, 6}, 1.3f);
  AddTree(level, {14, 0, 3}, 1.2f);
}

/// They come in at the back, and grenades roll in at the front.
void BuildPen(SceneObject& level) {
  // What follows is placed relative to the pen and moves with camp::pen, even the things outside
  // its fences.
  SceneObject& pen = AddPlace(level, "pen", camp::pen);
  AddStatic(pen, {{}, {9, 0.04f, 10}, Palette::Earth});
  for (const float x : {-4.5f, 4.5f}) AddFence(pen, {x, 0, -5}, {x, 0, 5});
  // 5.4 wide between fences that are 9 apart: this leaves 1.8 open on either side, the way in at
  // the back.
  AddSolid(pen, {{0, 1.3f, 5}, {5.4f, 2.6f, 0.6f}, Palette::DarkStone});
  AddBarrel(pen, {-5.4f, 0, -3}, Palette::Green);
  AddRock(pen, {-10, 0, 2}, 1.5f, 25);
  AddBush(pen, {14.5f, 0, 0}, 1.3f);
  AddFlowers(pen, {-8, 0, -6}, Palette::Violet);
}

void BuildHideout(SceneObject& level) {
  AddWall(level, {8, 0, 29.6f}, 5, 0.8f);
  AddCrate(level, {12, 0, 29.6f}, 1.3f, 15);
  AddBarrel(level, {4.4f, 0, 29.4f}, Palette::Red);
  AddHouse(level, {11, 0, 44}, {{7, 3.2f, 5}, Palette::Brick, Palette::DarkWood});
  AddHouse(level, {-2, 0, 44}, {{7, 3.2f, 5}, Palette::Plaster, Palette::Red});
  AddFlag(level, {4, 0, 49}, Palette::Red);
  AddCrate(level, {-9, 0, 36}, 1.5f, 30);
  AddTree(level, {-13, 0, 42}, 1.4f);
  AddTree(level, {-12, 0, 28}, 1.1f);
}

}  // namespace

void camp::Build() {
  SceneObject& level = AddLevel("camp");
  BuildGrounds(level);
  BuildQuarters(level);
  BuildRange(level);
  BuildPen(level);
  BuildHideout(level);
  AddSea(level, -1.3f);
  AddHorizon(level);
}

// Both the camp and the portrait load this template, so a change of clothes shows in both.
TEMPLATE("Tutorial/Coach") {
  looks::Dress(Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.parent = &root}), "Ranger");
}

ASSET(PackedTexture, "Persons/Coach") {
  Portray(asset, *Resources::Load<SceneObject>("Tutorial/Coach"), Shot::Face(160));
}
