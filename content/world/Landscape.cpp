/*
 * Builds the large surroundings of a level: sky and sun, water, hills, slopes and the walls that
 * hold players in. AddLevel comes first, since SetMood and SetFog create nothing and only change
 * the sun, air and clouds they find in the scene. The rest hang boxes below a given parent, some
 * only seen, some only solid.
 */
#include "content/world/Landscape.h"

#include <cmath>

#include "content/Palette.h"
#include "content/world/Air.h"
#include "content/world/Props.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "foundation/GameLayers.h"
#include "world/atmosphere/Clouds.h"
#include "world/scenery/ContactShade.h"

SceneObject& AddLevel(const char* name, float sunTurn, float cloudHeight) {
  AddSun(48, sunTurn);
  AddAir(cloudHeight);
  return SceneObject::Create(name).Add<ContactShade>().object;
}

namespace {

// The table below is indexed by the number of the Mood, so its rows have to keep the order of that
// enum. Colours are written as 0xrrggbb.
struct MoodLook {
  uint32_t zenith, horizon, skyLight, groundLight, sun;
  float intensity, height;  // of the sun
  uint32_t clouds;
};

// clang-format off
constexpr MoodLook moodLooks[] = {
  {0x35386e, 0xf2a07a, 0x6b6f9c, 0x8a6f78, 0xff9d5c, 0.70f, 18, 0xe8a088},  // Dusk
  {0x0e1638, 0x2c4a86, 0x7f8cb8, 0x6f7f8a, 0xeaf2ff, 0.55f, 70, 0x33436e},  // Night
  {0x3a3f8a, 0xf0909a, 0x9498d0, 0xa888a4, 0xff9a70, 0.80f, 24, 0xeeb0bc},  // Evening
  {0x4a6fe0, 0xffc6d6, 0x8f8fc4, 0xc8a0b0, 0xffd0a8, 0.65f, 22, 0xffe6ea},  // Sunrise
  {0x8fa6b8, 0xd9e0e0, 0xa8b2bc, 0xa8a496, 0xfff6e6, 0.35f, 48, 0xe4eaee},  // Overcast
  {0x5aa9d6, 0xffe2b0, 0x9a93a0, 0xd0a878, 0xffdfa0, 0.55f, 60, 0xfff6e4},  // Heat
  {0x6a9ac8, 0xffd2a0, 0x9090a8, 0xc89878, 0xffc890, 0.70f, 34, 0xffeeda},  // Embers
  {0x4a86d8, 0xffdcae, 0x8a90b8, 0xc0a48c, 0xffc880, 0.80f, 26, 0xfff0dc},  // Afternoon
  {0x3a8fb0, 0xd0f4d8, 0x86a8a8, 0xa8b890, 0xfff0c0, 0.60f, 40, 0xf2fff4},  // Enchanted
};
// clang-format on

}  // namespace

void SetMood(Mood mood) {
  const MoodLook& look = moodLooks[static_cast<int>(mood)];
  Surroundings::Values& air = Scenes::FindAll<Surroundings>(Among::All).at(0)->values;
  air.zenith = Color::Hex(look.zenith);
  air.horizon = Color::Hex(look.horizon);
  air.skyLight = Color::Hex(look.skyLight);
  air.groundLight = Color::Hex(look.groundLight);
  // The first light found is taken to be the sun.
  Light& sun = *Scenes::FindAll<Light>(Among::All).at(0);
  sun.color = Color::Hex(look.sun);
  sun.intensity = look.intensity;
  // Only the height comes from the mood. The turn given to AddLevel is kept.
  sun.object.SetEulerAngles({look.height, sun.object.EulerAngles().y, 0});
  Scenes::FindAll<DriftingClouds>(Among::All).at(0)->object.Find<MeshRenderer>()->tint = Color::Hex(look.clouds);
}

void SetFog(float from, float to) {
  Surroundings::Values& air = Scenes::FindAll<Surroundings>(Among::All).at(0)->values;
  air.fogStart = from;
  air.fogEnd = to;
}

// Water is two things: a thin surface that is drawn and only a trigger, so bodies sink through it,
// and an unseen solid sheet below.
void AddWater(SceneObject& parent, Vector3 middle, Vector2 size, const Color& color, const char* material) {
  MeshRenderer& surface = AddStatic(parent, {middle, {size.x, 0.02f, size.y}, color, "Box", material});
  surface.castsShadow = false;
  surface.object.tag = "WaterMesh";
  surface.object.SetLayer(GameLayers::Water);
  surface.object.Add<BoxCollider>().SetTrigger(true);

  // The sheet is 0.4 thick, so its upper side is 1.07 below the middle of the surface.
  SceneObject& sheet = AddPlace(parent, "sheet", middle - Vector3::Up * 1.27f);  // what swimmers lie on
  sheet.tag = "Water";
  sheet.SetLayer(GameLayers::Water);
  sheet.Add<BoxCollider>().SetSize({size.x, 0.4f, size.y});
}

void AddSea(SceneObject& level, float waterLevel, float width) {
  SceneObject& sea = AddPlace(level, "sea", {});
  // The bed is 1 thick, with its top at -5.5 whatever the water level is.
  AddSolid(sea, {{0, -6, 0}, {width, 1, width}, Palette::DeepWater, "Box", "Bright"}, "Dno", GameLayers::SeaBed);
  AddWater(sea, {0, waterLevel, 0}, {width, width}, Palette::Water.WithAlpha(0.55f), "Water");
}

void AddUnseenWalls(SceneObject& level, Vector2 reach) {
  constexpr float height = 180, below = 30, thickness = 4;
  for (const float side : {-1.0f, 1.0f})
    for (const bool isAlongX : {true, false}) {
      // Half the thickness is added, so that the inner face lies exactly at the reach: for 200,
      // the wall's middle is at 202.
      const float away = side * ((isAlongX ? reach.y : reach.x) + thickness / 2);
      SceneObject& wall =
          AddPlace(level, "unseen wall", {isAlongX ? 0 : away, height / 2 - below, isAlongX ? away : 0});
      wall.SetLayer(GameLayers::IgnoreRay);
      wall.Add<BoxCollider>().SetSize(isAlongX ? Vector3{2 * reach.x, height, thickness}
                                               : Vector3{thickness, height, 2 * reach.y});
    }
}

// Fills the 100 above `top` with an unseen solid block, so nobody can stand there.
void AddUnseenAbove(SceneObject& parent, Vector3 top, Vector2 size) {
  constexpr float height = 100;
  SceneObject& above = AddPlace(parent, "unseen above", top + Vector3::Up * (height / 2));
  above.SetLayer(GameLayers::IgnoreRay);
  above.Add<BoxCollider>().SetSize({size.x, height, size.y});
}

// Stacks five shrinking boxes and plants twelve box-shaped trees on the highest. With a size of
// 32, 14, 22 each step rises 2.8, and the width goes from 32 to about 11.8.
void AddHill(SceneObject& parent, Vector3 foot, Vector3 size) {
  constexpr int steps = 5, trees = 12;
  constexpr float narrower = 0.78f, aside = 0.07f;
  SceneObject& hill = AddPlace(parent, "hill", foot);
  const float rise = size.y / steps;
  Vector3 middle{0, rise / 2, 0};
  for (int i = 0; i < steps; ++i) {
    const Color color = Lerp(Palette::Leaf, Palette::Pine, static_cast<float>(i) / (steps - 1));
    AddStatic(hill, {middle, {size.x, rise, size.z}, color, "Box", "Grass"});
    // Leaves before shrinking again, so that `middle` and `size` still describe the top step when
    // the trees are placed.
    if (i == steps - 1) break;
    // The position of the hill enters the angle, so hills in different places lean differently.
    const float way = Radians(foot.x + foot.z + 137.5f * static_cast<float>(i));
    size.x *= narrower;
    size.z *= narrower;
    // Each step moves aside by 0.07 of its own width. Its edge then reaches 0.78 * 0.57 = 0.44 of
    // the width below, less than half, so it never overhangs.
    middle = middle + Vector3{aside * size.x * std::sin(way), rise, aside * size.z * std::cos(way)};
  }
  for (int i = 0; i < trees; ++i) {
    // The golden angle with a square root for the distance spreads the trees evenly over the area.
    // They stay within 0.44 of the size from the middle, short of the edge at 0.5.
    const float way = Radians(137.5f * static_cast<float>(i)), away = std::sqrt((i + 0.5f) / trees) * 0.44f;
    const float height = rise * (0.6f + 0.15f * static_cast<float>(i % 4));
    AddStatic(hill,
              {middle + Vector3{away * size.x * std::sin(way), (rise + height) / 2, away * size.z * std::cos(way)},
               {0.5f * height, height, 0.5f * height},
               i % 3 ? Palette::Pine : Palette::Leaf});
  }
}

void AddHorizon(SceneObject& level) {
  SceneObject& far = AddPlace(level, "horizon", {});
  const Vector3 islets[] = {{-120, 0, 130}, {90, 0, 160}, {170, 0, 20}, {-160, 0, -60}, {40, 0, -170}};
  for (const Vector3 islet : islets) {
    // The sand tops out at 0.1, a little above the foot of the hill, and leaves a beach of 5 by 4
    // around it.
    AddStatic(far, {islet + Vector3{0, -1, 0}, {42, 2.2f, 30}, Palette::Sand});
    AddHill(far, islet, {32, 14, 22});
  }
}

void AddSlope(SceneObject& parent, float width, Vector3 from, Vector3 to, const Color& color, float thickness) {
  const Quaternion turn = Quaternion::Look(to - from);
  // `from` and `to` lie on the upper face, so the box is moved down by half its thickness along
  // its own tilted up. The two points must differ, or there is no direction to look in.
  const Vector3 middle = (from + to) / 2 - turn * Vector3::Up * (thickness / 2);
  AddSolid(parent, {middle, {width, thickness, Distance(from, to)}, color, "Box", "Plain", turn.EulerAngles()});
}

void AddBeach(SceneObject& parent, float width, float depth, float length, const Color& color) {
  // So thick that no gap opens beneath the upper edge: a depth of 3 gives a slab of 4, which
  // reaches below the foot of the beach even there.
  AddSlope(parent, width, {}, {0, -depth, length}, color, depth + 1);
}
