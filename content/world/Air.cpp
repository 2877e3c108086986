/*
 * Makes the sky over a level: a mesh of clouds, the texture of their shadows, fog, and shafts of
 * light. Clouds and shadows are both made from Boxes(), so that they keep the same pattern. That
 * pattern is a square tile that repeats: the mesh lays out copies of it, the texture wraps around.
 * AddAir and AddSunShafts load the assets registered here by name, so both ends of a name must
 * change together.
 */
#include "content/world/Air.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "world/atmosphere/Clouds.h"
#include "world/atmosphere/CubicRenderPipeline.h"
#include "world/atmosphere/DarkShafts.h"
#include "world/atmosphere/FogController.h"

namespace {

// Metres. Every puff in the table has its x and z between 0 and this.
constexpr float skyWidth = 400;    // after which the clouds repeat themselves
constexpr float cloudReach = 560;  // from the eye
constexpr float cloudDarkness = 0.35f;
/// High clouds are larger by this, and seen from farther away: else they stood only overhead.
constexpr float highCloud = 1.6f;

struct Puff {
  float x, z, size;
};
constexpr Puff puffs[] = {{40, 60, 1.2f},   {120, 25, 0.8f}, {190, 95, 1.5f},  {300, 50, 1.1f},
                          {365, 120, 0.8f}, {70, 170, 1.6f}, {160, 215, 1},    {260, 180, 1.3f},
                          {345, 235, 1.5f}, {30, 285, 0.9f}, {110, 330, 1.3f}, {215, 300, 1.4f},
                          {300, 350, 1},    {385, 20, 0.7f}, {130, 130, 0.7f}, {10, 380, 1.1f}};

// Each puff becomes three boxes: a body, a smaller one on top, and a low one that sticks out to
// the side. The index is raised while the side is chosen, so the height already uses the next
// number: the first puff leans to -1 and lies at 4, and the heights go on with 8, 12 and 0.
std::vector<Bounds> Boxes() {
  std::vector<Bounds> boxes;
  int index = 0;
  for (const auto& [x, z, size] : puffs) {
    const float side = index++ % 2 ? 1.0f : -1.0f;
    const Vector3 middle{x, static_cast<float>(index % 4) * 4, z};
    boxes.push_back({middle, size * Vector3{21, 3.5f, 12}});
    boxes.push_back({middle + size * Vector3{5 * side, 5.5f, 2}, size * Vector3{12, 3.5f, 8}});
    boxes.push_back({middle + size * Vector3{-17 * side, -0.5f, 7 * side}, size * Vector3{11, 2.2f, 9}});
  }
  return boxes;
}

/// From the nearest copy of the box, along the ground.
float DistanceTo(const Bounds& box, float x, float z) {
  // The sky wraps, so the shorter way may lead over the edge: from 395 to a middle at 10 it is 385
  // straight, but 400 - 385 = 15 around. Half the box is then taken off, and places within it
  // count as 0.
  const auto along = [](float place, float middle, float half) {
    const float away = std::abs(place - middle);
    return std::max(std::min(away, skyWidth - away) - half, 0.0f);
  };
  return std::hypot(along(x, box.center.x, box.extents.x), along(z, box.center.z, box.extents.z));
}

}  // namespace

ASSET(Mesh, "World/Clouds") {
  // Sixteen tiles, from -800 to 800 metres each way. Around an eye at the middle this leaves 240
  // metres beyond the 560 of cloudReach.
  for (const float x : {-2.0f, -1.0f, 0.0f, 1.0f})
    for (const float z : {-2.0f, -1.0f, 0.0f, 1.0f})
      for (const Bounds& box : Boxes()) asset.AddBox({box.center + skyWidth * Vector3{x, 0, z}, box.extents});
}

ASSET(Texture, "World/CloudShadows") {
  constexpr int size = 128;
  constexpr float pixel = skyWidth / size, softness = 9;
  asset.Resize(size, size);
  asset.repeats = true;
  const std::vector<Bounds> boxes = Boxes();
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      // Starting at the softness caps the distance, so that the darkness never falls below zero.
      // Under a cloud it is 0.35, at 4.5 metres from its edge 0.175, and from 9 metres on nothing.
      float nearest = softness;
      for (const Bounds& box : boxes) nearest = std::min(nearest, DistanceTo(box, x * pixel, y * pixel));
      const float darkness = cloudDarkness * (1 - nearest / softness);
      asset.SetPixel(x, y, {darkness, darkness, darkness});
    }
}

ASSET(Material, "World/Cloud") {
  asset.shader = "Cloud";
  asset.floats["_Reach"] = cloudReach;
}

ASSET(Material, "World/HighCloud") {
  asset.shader = "Cloud";
  // Grows with the scale that AddAir gives the high clouds: 560 * 1.6 = 896 metres.
  asset.floats["_Reach"] = cloudReach * highCloud;
}

ASSET(CubicRenderPipeline_Settings, "World/RenderPipeline") {}

ASSET(Material, "World/Shafts") { asset.shader = "DarkShafts"; }

ASSET(Texture, "World/Noise") {
  constexpr int size = 64;
  asset.Resize(size, size);
  asset.repeats = true;
  asset.isSmooth = false;
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      // Only the fraction is kept, so neighbours differ widely without any random numbers: 0,
      // 0.7549, 0.5098 along the first row.
      const float grain = std::fmod(static_cast<float>(x) * 0.7549f + static_cast<float>(y) * 0.5698f, 1.0f);
      asset.SetPixel(x, y, {grain, grain, grain});
    }
}

void AddSunShafts() {
  constexpr float away = 50'000;  // metres: wherever somebody goes, it stands in the same direction
  // Takes the first light found, so the sun must be in the scene before this is called; with no
  // light at all, at(0) throws.
  SceneObject& sun = Scenes::FindAll<Light>(Among::All).at(0)->object;
  SceneObject& eye = SceneObject::Create("light shafts");
  Camera& camera = eye.Add<Camera>();
  camera.layers = 0;
  camera.clearsColor = false;
  camera.order = 0.4f;  // after the world, before the weapon in one's hands
  camera.SetEnabled(false);
  DarkShafts& shafts = eye.Add<DarkShafts>();
  shafts.mat = Resources::Load<Material>("World/Shafts");
  shafts.blueNoise = Resources::Load<Texture>("World/Noise");
  // A child of the sun, far out against its forward axis, so it turns with the sun. A walk of 100
  // metres shifts its direction by about a tenth of a degree.
  shafts.lightPivot1 = shafts.lightPivot2 = AddPlace(sun, "disc", {0, 0, -away});
}

void AddAir(float cloudHeight) {
  SceneObject& air = SceneObject::Create("air");
  air.Add<CubicRenderPipeline>().settings = Resources::Load<CubicRenderPipeline_Settings>("World/RenderPipeline");
  air.Add<FogController>().currentFogSettings = {.airStartDistanceParam = 1.4f, .airEndDistanceParam = 1.6f};

  const bool isHigh = cloudHeight > 100;
  const float size = isHigh ? highCloud : 1;
  SceneObject& clouds = SceneObject::Create("clouds");
  clouds.SetPosition({0, cloudHeight, 0});
  clouds.SetLocalScale({size, size, size});
  MeshRenderer& shown = clouds.Add<MeshRenderer>();
  shown.mesh = Resources::Load<Mesh>("World/Clouds");
  shown.materials = {Resources::Load<Material>(isHigh ? "World/HighCloud" : "World/Cloud")};
  // Their shadows come from the texture below instead.
  shown.castsShadow = false;
  DriftingClouds& drift = clouds.Add<DriftingClouds>();
  // Must be scaled like the mesh, as the pattern then repeats after 640 metres instead of 400.
  drift.width = skyWidth * size;
  drift.shadows = Resources::Load<Texture>("World/CloudShadows");
  clouds.Add<Cubic_FX_Clouds_Control>();
}
