/*
 * Checks what fog, render pipeline, light shafts and clouds make of the scene around them. Most
 * results are read from shared places, Surroundings::Now() and Material::ForAll(), which the
 * components fill while Steps runs, so a step has to pass between a change and its check. The
 * light shafts are judged by a pixel of a small offscreen window instead.
 */
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Material.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "foundation/GameLayers.h"
#include "support/TestMatch.h"
#include "world/atmosphere/Clouds.h"
#include "world/atmosphere/CubicRenderPipeline.h"
#include "world/atmosphere/DarkShafts.h"
#include "world/atmosphere/FogController.h"

namespace {

GAME_TEST(Fog, OpensForWhoFliesAndClosesWhenHeIsDown) {
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  Surroundings::Now().fogStart = 100;
  Surroundings::Now().fogEnd = 500;
  FogController& fog = SceneObject::Create("fog").Add<FogController>();
  fog.lerpParam = 100;
  fog.currentFogSettings = {.airStartDistanceParam = 1,  // the smaller ones count low, whosever they are
                            .airEndDistanceParam = 2,
                            .groundStartDistanceParam = 3,
                            .groundEndDistanceParam = 1};
  // Puts the player at a height and gives the controller one frame to follow. The loop below reads
  // fogEnd directly, so it relies on this having run first.
  const auto fogAt = [&](float height) {
    me.object.SetPosition({0, height, 0});
    Steps(1);
    return Vector2{Surroundings::Now().fogStart, Surroundings::Now().fogEnd};
  };
  // The scene's 100 and 500 are multiplied by factors that grow with height: from 1 to 3 for the
  // start, from 1 to 2 for the end. At 185 they are halfway, 2 and 1.5, which gives 200 and 750;
  // at 400 they are full, which gives 300 and 1000.
  for (const auto& [height, begin, end] : {std::tuple(0, 100, 500), {185, 200, 750}, {400, 300, 1000}}) {
    EXPECT_NEAR(fogAt(static_cast<float>(height)).x, begin, 1);
    EXPECT_NEAR(Surroundings::Now().fogEnd, end, 1);
  }
  fog.enableFog = false;
  Steps(1);
  EXPECT_FALSE(Surroundings::Now().hasFog);
}

// The object stays inactive until the settings are in place, so that the pipeline never wakes
// without them.
void AddPipeline() {
  SceneObject& object = SceneObject::Create("pipeline");
  object.SetActive(false);
  object.Add<CubicRenderPipeline>().settings = Resources::Create<CubicRenderPipeline_Settings>();
  object.SetActive(true);
}

GAME_TEST(RenderPipeline, TellsOfTheTimeAndOfThePlayersBody) {
  const auto told = [](const char* name) { return Material::ForAll().vectors.at(name); };
  AddPipeline();
  Steps(1);
  EXPECT_EQ(told("_PlayerPosition"), Vector4{});
  EXPECT_NEAR(told("_DirectionalLightPos").y, 0.577f, 0.001f);

  Steps(239);
  const float before = told("_CubicTime").y;
  EXPECT_NEAR(told("_CubicTime").x, before / 20, 0.001f);
  // With the 240 steps before, the pipeline has now run for about 249 seconds. A value below 10
  // shows that the time it tells starts over instead of growing without end.
  Pass(245, 1);
  EXPECT_LT(told("_CubicTime").y, 10);

  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  me.object.SetPosition({3, 0, 5});
  AddPipeline();
  Steps(1);
  // The capsule is measured by how high the head is above the feet, so the expected values are
  // shares of that height and not fixed lengths.
  const float height = me.headTransform->Position().y - me.object.Position().y;
  EXPECT_NEAR(told("_CubicAOCapsule_p1").y, me.object.Position().y + 0.1f * height, 0.02f);
  EXPECT_NEAR(told("_CubicAOCapsule_p2top1").y, 0.8f * height, 0.02f);
}

GAME_TEST(LightShafts, BrightenWhatLiesAroundTheSunInTheFinestPicture) {
  const auto window = PictureWindow::Offscreen(64, 64);
  SceneObject::Create("sun").Add<Light>().object.SetForward({0, 0, -1});
  SceneObject::Create("camera").Add<Camera>().isMain = true;
  // Draws after the main camera, sees no layers and clears nothing, so it only adds the shafts to
  // the finished picture.
  Camera& after = SceneObject::Create("after").Add<Camera>();
  after.layers = 0;
  after.clearsColor = false;
  after.order = 1;
  SceneObject& disc = SceneObject::Create("disc");
  disc.SetPosition({0, 0, 1000});
  DarkShafts& shafts = after.object.Add<DarkShafts>();
  shafts.mat = Resources::Create<Material>();
  shafts.mat->shader = "DarkShafts";
  shafts.lightPivot1 = shafts.lightPivot2 = disc;
  const auto brightness = [&](int quality) {
    Screen::SetQualityLevel(quality);
    Steps(2);
    // Seven pixels to the right of the middle, so beside the disc, which stands straight ahead.
    return window->Pixel(32 + 7, 32).r;
  };
  EXPECT_GT(brightness(2), brightness(1) + 0.03f);
  // Asked again because the quality has been switched by now: the shafts must come back after they
  // were off.
  EXPECT_GT(brightness(2), brightness(1) + 0.03f);
  disc.SetPosition({0, 0, -1000});  // behind the eye
  EXPECT_NEAR(brightness(2), brightness(1), 0.01f);
}

GAME_TEST(Clouds, DriftAboveTheCameraWithTheirShadows) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  DriftingClouds& clouds = SceneObject::Create("clouds").Add<DriftingClouds>();
  clouds.wind = {10, 0};
  clouds.width = 100;
  clouds.shadows = Resources::Create<Texture>();
  clouds.object.SetPosition({0, 70, 0});
  const auto shown = [&] { return clouds.object.Position(); };
  Steps(1);
  const float before = shown().x;
  Steps(60);
  // The clouds start near 0 and move 10 in 60 steps, one second, which keeps them clear of the
  // jump by a whole width.
  EXPECT_NEAR(shown().x - before, 10, 0.1f);
  for (const float x : {-730.0f, 0.0f, 1234.0f}) {
    camera.object.SetPosition({x, 2, x});
    Steps(1);
    // Half the width of 100: wherever the camera goes, the clouds are moved to within 50 of it
    // along x, while their height stays.
    EXPECT_LE(std::abs(shown().x - x), 50);
    EXPECT_EQ(shown().y, 70);
    EXPECT_EQ(Surroundings::Now().clouds.place, shown());
  }
  clouds.SetEnabled(false);
  // No step in between: switching the clouds off must take back their shadows at once.
  EXPECT_FALSE(Surroundings::Now().clouds.pattern);
}

GAME_TEST(Clouds, MoveToTheSkyWhenThePlayerHasLanded) {
  OpenMatch();
  Cubic_FX_Clouds_Control& here = SceneObject::Create("clouds").Add<Cubic_FX_Clouds_Control>();
  // The clouds run for a while with no player at all, and have to find him once he joins.
  Steps(3);
  PlayerBehavior& me = JoinMatch();
  Steps(2);
  EXPECT_EQ(here.object.Layer(), GameLayers::Default);
  me.onPlayerLanded();
  EXPECT_EQ(here.object.Layer(), GameLayers::Sky);
}

}  // namespace
