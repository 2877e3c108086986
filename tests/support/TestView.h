/*
 * Builds a camera rig behind a target, so that a test can turn the view as a player would and
 * measure where it comes to rest. The constructor ties camera, rig and target together; Drag then
 * feeds mouse movement frame by frame, and Distance reads the outcome.
 */
#pragma once

#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "foundation/GameLayers.h"
#include "support/GameTest.h"

/// The cameras of a match behind some target.
struct TestView {
  SceneObject& target;
  // Members are initialised in the order of their declaration, so eye must stand before camera and
  // rig, which are added to it.
  SceneObject& eye = SceneObject::Create("camera");
  TPSCamera& camera = AddCamera(eye);
  CameraSettings& rig = eye.Add<CameraSettings>();

  explicit TestView(SceneObject& target = SceneObject::Create("target")) : target(target) {
    rig.WorldCamera = camera.mainCamera;
    rig.InstantiatePivots(target);
    camera.SetCamera(BaseCamera::CameraType::Top, target);
  }

  ~TestView() {
    DestroyNow(rig.pivot);
    DestroyNow(target);
  }

  /// By so many pixels within a tenth of a second, and until the view rests.
  void Drag(Vector2 pixels, int framesPerSecond = 60) {
    // At 60 frames per second a drag of 120 pixels becomes 6 frames of 20 pixels. Below 10 frames
    // per second the division gives 0 and nothing is dragged.
    const int frames = framesPerSecond / 10;
    camera.OnStartRotation();
    for (int i = 0; i < frames; ++i) {
      rig.SetMouseDelta(pixels / frames);
      Steps(1, 1.0f / framesPerSecond);
    }
    camera.OnEndRotation();
    camera.ResetMouseDelta();
    // One more second without input, in which the view settles.
    Steps(framesPerSecond, 1.0f / framesPerSecond);
  }

  // Measured to the rig's shaken pivot, not to the target itself.
  float Distance() const { return ::Distance(eye.Position(), rig.pivotShake->Position()); }

 private:
  static TPSCamera& AddCamera(SceneObject& eye) {
    eye.Add<Camera>().isMain = true;
    TPSCamera& camera = eye.Add<TPSCamera>();
    camera.normalLayerCast = camera.defaultLayerCast = GameLayers::CameraMask;
    CameraModeControl& control = eye.Add<CameraModeControl>();
    control.TPS = camera;
    control.FPS = eye.Add<FPSCamera>();
    control.FPS->SetEnabled(false);
    return camera;
  }
};

inline BoxCollider& AddTestBox(Vector3 place, Vector3 size) {
  BoxCollider& box = SceneObject::Create("box").Add<BoxCollider>();
  box.object.SetPosition(place);
  box.SetSize(size);
  return box;
}
