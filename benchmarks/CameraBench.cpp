/*
 * Times the camera's LateUpdate alone, without the rest of a frame. Catalogue, scene, pivots and
 * camera are set up in that order first, with frames stepped in between.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"

BENCH("the camera behind a character between the arena's walls, per frame", "ms", 0.015) {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  Scenes::Load("pvp1_island");
  Frame::Step(1 / 60.0f);
  SceneObject& target = SceneObject::Create("target");
  target.SetPosition({-11.6f, 0.1f, 11});
  CameraSettings::instance->InstantiatePivots(target);
  TPSCamera::instance->SetCamera(BaseCamera::CameraType::Top, target);
  Frame::Step(1 / 60.0f);
  float step = 0.02f;
  return Milliseconds([&] {
    // The sign flips in each run, so the target swings between x = -11.62 and -11.6 and does not
    // drift off, however many runs there are.
    target.Move({step = -step, 0, 0});
    TPSCamera::instance->LateUpdate();
  });
}
