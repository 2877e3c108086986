/*
 * Builds the cameras of a match scene and links the components that steer them. The main one, the
 * eye, carries the views over the shoulder and through the scope, and the controls for shake,
 * death and spectating. A separate aim camera waits switched off, and two overlay cameras draw
 * their layers on top of the world. The components refer to each other, so each is made before the
 * one that is given it.
 */
#include "content/controls/CameraRig.h"

#include "content/Builder.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/CameraShakeController.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "controls/spectating/KillCameraController.h"
#include "controls/spectating/KillCameraSettings.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioListener.h"
#include "foundation/GameLayers.h"

ASSET(KillCameraSettings, "KillCameraSettings") {
  asset.timeObservationMyDeath = 1.1f;  // a respawn comes soon
  asset.timeKillBlackScreen = 0.1f;
  asset.angleCameraOnMyDeath = 55;  // the body is seen whole, also where it falls backwards
}

namespace {

/// Draws one layer over what the main camera shows.
Camera& AddOverlay(const char* name, int layer, float order) {
  Camera& camera = SceneObject::Create(name).Add<Camera>();
  // The camera sees this layer alone. As it does not clear the colour, the picture drawn before it
  // stays visible; the order decides what lies on top.
  camera.layers = GameLayers::Of(layer);
  camera.order = order;
  camera.clearsColor = false;
  return camera;
}

void AddAimCamera() {
  AIMCamera& aim = SceneObject::Create("aim camera").Add<AIMCamera>();
  aim._container = SceneObject::Create("view", &aim.object);
  // AddWorldCamera marks its camera as main, so the holder is switched off to leave the eye in
  // charge at the start.
  aim._container->SetActive(false);
  aim.mainCamera = AddWorldCamera(*aim._container);
  aim.mainCamera->nearDistance = 0.05f;
}

void AddInterfaceCameras(SceneObject& eye) {
  // Hangs on the eye and so moves with it, while the interface camera below stands still in the
  // scene.
  AddOverlay("overlay camera", GameLayers::Overlay, 1).object.SetParent(&eye, false);
  Camera& interface = AddOverlay("interface camera", GameLayers::Interface, 2);
  interface.isOrthographic = true;
  interface.nearDistance = 0;
  interface.farDistance = 10;
  // With a range from 0 to 10, standing at -5 lets it see five units before and behind the
  // interface's plane at z = 0.
  interface.object.SetPosition({0, 0, -5});
}

}  // namespace

SceneObject& AddCameraRig(Vector3 place, Vector3 point) {
  SceneObject& eye = SceneObject::Create("camera");
  eye.tag = "MainCamera";
  eye.SetPosition(place);
  eye.LookAt(point);
  Camera& camera = AddWorldCamera(eye);
  camera.fieldOfView = usualView;

  TPSCamera& overShoulder = eye.Add<TPSCamera>();
  overShoulder.normalLayerCast = GameLayers::CameraMask;
  overShoulder.defaultLayerCast = GameLayers::ShotMask;
  // One pair of ears serves both views, so that changing between them never leaves two listeners
  // in the scene.
  overShoulder.audioListener = SceneObject::Create("ears", &eye).Add<AudioListener>().object;
  FPSCamera& throughScope = eye.Add<FPSCamera>();
  // The view over the shoulder is the one that starts enabled; both sit on the same object and
  // would otherwise both steer it.
  throughScope.SetEnabled(false);
  throughScope.audioListener = overShoulder.audioListener;

  CameraModeControl& control = eye.Add<CameraModeControl>();
  control.TPS = overShoulder;
  control.FPS = throughScope;
  CameraSettings& rig = eye.Add<CameraSettings>();
  rig.WorldCamera = camera;
  rig._layerForRayLookPoint = GameLayers::ShotMask;
  eye.Add<CameraShakeController>();
  // The same angle as the camera got above; the two must stay equal, or the view would differ
  // after a death.
  eye.Add<KillCameraController>().normalFov = usualView;
  eye.Add<SpectatorController>();
  AddAimCamera();
  AddInterfaceCameras(eye);
  return eye;
}

Camera& AddWorldCamera(SceneObject& object) {
  Camera& camera = object.Add<Camera>();
  camera.isMain = true;
  // A mask of what is left out, so a layer added later is drawn by default. Overlay and Interface
  // have cameras of their own in the rig.
  camera.layers =
      ~GameLayers::Of(GameLayers::Interface, GameLayers::Overlay, GameLayers::FirstPerson, GameLayers::Tools);
  return camera;
}
