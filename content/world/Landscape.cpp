#include "content/world/Landscape.h"

#include <cmath>

#include "content/Palette.h"
#include "content/world/Air.h"
#include "content/world/Props.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Surroundings.h"
#include "foundation/GameLayers.h"
#include "world/scenery/ContactShade.h"

SceneObject& AddLevel(const char* name, float sunTurn, float cloudHeight) {
  AddSun(48, sunTurn);
  AddAir(cloudHeight);
  return SceneObject::Create(name).Add<ContactShade>().object;
}

void SetFog(float from, float to) {
  Surroundings::Values& air = Scenes::FindAll<Surroundings>(Among::All).at(0)->values;
  air.fogStart = from;
  air.fogEnd = to;
}

void AddWater(SceneObject& parent, Vector3 middle, Vector2 size, const Color& color, const char* material) {
  MeshRenderer& surface = AddStatic(parent, {middle, {size.x, 0.02f, size.y}, color, "Box", material});
  surface.castsShadow = false;
  surface.object.tag = "WaterMesh";
  surface.object.SetLayer(GameLayers::Water);
  surface.object.Add<BoxCollider>().SetTrigger(true);

  SceneObject& sheet = AddPlace(parent, "sheet", middle - Vector3::Up * 1.27f);  // what swimmers lie on
  sheet.tag = "Water";
  sheet.SetLayer(GameLayers::Water);
  sheet.Add<BoxCollider>().SetSize({size.x, 0.4f, size.y});
}

void AddSea(SceneObject& level, float waterLevel, float width) {
  SceneObject& sea = AddPlace(level, "sea", {});
  AddSolid(sea, {{0, -6, 0}, {width, 1, width}, Palette::DeepWater, "Box", "Bright"}, "Dno", GameLayers::SeaBed);
  AddWater(sea, {0, waterLevel, 0}, {width, width}, Palette::Water.WithAlpha(0.55f), "Water");
}

void AddUnseenWalls(SceneObject& level, Vector2 reach) {
  constexpr float height = 180, below = 30, thickness = 4;
  for (const float side : {-1.0f, 1.0f})
    for (const bool isAlongX : {true, false}) {
      const float away = side * ((isAlongX ? reach.y : reach.x) + thickness / 2);
      SceneObject& wall =
          AddPlace(level, "unseen wall", {isAlongX ? 0 : away, height / 2 - below, isAlongX ? away : 0});
      wall.SetLayer(GameLayers::IgnoreRay);
      wall.Add<BoxCollider>().SetSize(isAlongX ? Vector3{2 * reach.x, height, thickness}
                                               : Vector3{thickness, height, 2 * reach.y});
    }
}

void AddHorizon(SceneObject& level) {
  SceneObject& far = AddPlace(level, "horizon", {});
  const Vector3 islets[] = {{-120, 0, 130}, {90, 0, 160}, {170, 0, 20}, {-160, 0, -60}, {40, 0, -170}};
  for (const Vector3 islet : islets) {
    AddStatic(far, {islet + Vector3{0, -1, 0}, {42, 2.2f, 30}, Palette::Sand});
    AddStatic(far, {islet + Vector3{0, 4, 0}, {30, 9, 20}, Palette::Leaf});
    AddStatic(far, {islet + Vector3{4, 11, 2}, {16, 8, 11}, Palette::Pine});
  }
}

void AddSlope(SceneObject& parent, float width, Vector3 from, Vector3 to, const Color& color, float thickness) {
  const Quaternion turn = Quaternion::Look(to - from);
  const Vector3 middle = (from + to) / 2 - turn * Vector3::Up * (thickness / 2);
  AddSolid(parent, {middle, {width, thickness, Distance(from, to)}, color, "Box", "Plain", turn.EulerAngles()});
}

void AddBeach(SceneObject& parent, float width, float depth, float length, const Color& color) {
  AddSlope(parent, width, {}, {0, -depth, length}, color, depth + 1);
}
