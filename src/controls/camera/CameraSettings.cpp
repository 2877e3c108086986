/*
 * Builds the chain of nodes that carries the world camera, hands drags to the camera that is
 * switched on, and works out what lies under the crosshair. The arrival of the local character
 * triggers the building of the chain, which happens once and is then reused. In every frame, after
 * the cameras have moved, the aim ray is cast first and the two events in actionsArray follow. The
 * point goes to the GameController, the living target to the player's enemyWatcher.
 */
#include "controls/camera/CameraSettings.h"

#include "combatants/health/Mortal.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/aiming/AIMCamera.h"
#include "controls/aiming/ZoomCamera.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraShakeController.h"
#include "controls/camera/FPSCamera.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/AutoAim.h"
#include "weapons/aiming/EnemyWatcher.h"

DESCRIBE(CameraSettings, Component) {
  FIELD(WorldCamera);
  FIELD(_layerForRayLookPoint);
}

thread_local Ref<CameraSettings> CameraSettings::instance;
thread_local std::array<Event<>, 2> CameraSettings::actionsArray;

void CameraSettings::Wake() {
  instance = this;
  zoomCamera = object.Add<ZoomCamera>();
  // Read before any zoom is applied, since this value counts as the unzoomed one.
  if (WorldCamera) zoomCamera->normalFov = WorldCamera->fieldOfView;
  BaseCamera::AfterLateUpdate.Add(this, &CameraSettings::AfterCameraLateUpdate);
  NetworkSession::OnCreateMyPlayer.Add(this, &CameraSettings::InstantiatePivots);
}

/// From where the camera stands now: what moves is hit where it is seen.
void CameraSettings::AfterCameraLateUpdate() {
  // Cast first, so that auto-fire and the weapon work with this frame's point and not with the
  // last one's.
  CalculateAimHit();
  for (Event<>& action : actionsArray) action();
}

// --- The chain ---

void CameraSettings::InstantiatePivots() {
  InstantiatePivots(PlayerBehavior::MyPlayer()->object);
  // A later local character finds the chain standing, and a second AutoAim would work on the same
  // nodes.
  if (autoAim) return;
  autoAim = object.Add<AutoAim>();
  autoAim->InitPivots(pivot, dinamicPivot, autoAimPivot);
}

void CameraSettings::InstantiatePivots(const SceneObject& cameraTarget) {
  // The pivot doubles as the sign that the chain exists. The shake controller below gets its nodes
  // on each call, so one that came into being after the first call is still served.
  if (!pivot) {
    pivot = SceneObject::Create("TPS_Camera_Pivot");
    pivot->SetPosition(cameraTarget.Position());
    dinamicPivot = SceneObject::Create("TPS_Camera_dinamicPivot", pivot.Get());
    targetTracker = SceneObject::Create("TPS_Camera_targetTracker", pivot.Get());
    autoAimPivot = SceneObject::Create("TPS_Camera_AutoAimPivot", dinamicPivot.Get());
    pivotRecoil = SceneObject::Create("TPS_Camera_PivotRecoil", autoAimPivot.Get());
    pivotZoom = SceneObject::Create("TPS_Camera_PivotZoom", pivotRecoil.Get());
    pivotShake = SceneObject::Create("TPS_Camera_PivotShake", pivotZoom.Get());
    object.SetParent(pivotShake.Get());
    object.SetLocalPosition({});
  }
  if (CameraShakeController::instance) CameraShakeController::instance->SetPivots(pivotShake, pivotZoom);
}

// --- Both cameras ---

void CameraSettings::SetMouseDelta(Vector2 delta) {
  if (AIMCamera::instance) AIMCamera::instance->SetMouseDelta(delta);
  const Ref<CameraModeControl>& control = CameraModeControl::instance;
  const Ref<BaseCamera> camera = control ? control->GetCurrentCamera() : nullptr;
  if (!camera) return;
  camera->SetMouseDelta(delta);
  if (autoAim) autoAim->SetMouseDelta(delta);
}

void CameraSettings::SetActivateCamera(bool isActive) {
  const Ref<CameraModeControl>& control = CameraModeControl::instance;
  if (!control) return;
  // Both are set, whichever is current, so that a change of camera in between does not bring the
  // drags back.
  if (control->TPS) control->TPS->activateCamera = isActive;
  if (control->FPS) control->FPS->activateCamera = isActive;
}

Vector3 CameraSettings::GetCameraEulerAngles() const { return WorldCamera->object.EulerAngles(); }

// --- What the crosshair is on ---

void CameraSettings::CalculateAimHit() {
  constexpr float reach = 100000, reachPastPlayer = 10000;
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<Camera> interface = WidgetRoot::CurrentCamera();
  if (!player || !player->enemyWatcher || !interface || !AimsController::instance) return;

  const Vector3 crosshair = interface->WorldToScreen(AimsController::instance->object.Position());
  // The crosshair is a widget, so its pixel comes from the interface camera. The ray then goes
  // through that pixel of the camera that shows the world, which is the sight's while one is in
  // use.
  const Camera& eye = AIMCamera::IsOn() ? *AIMCamera::instance->mainCamera : *WorldCamera;
  Ray ray = eye.ScreenRay({crosshair.x, crosshair.y});
  float length = reach;
  RayHit hit = Physics::CastRay(ray, length, _layerForRayLookPoint);
  const Vector3 place = player->object.Position();
  if (hit && Dot(player->object.Forward(), hit.point - place) < 0) {  // between the camera and the player
    // A negative product means that the hit lies behind the player. With him at 0 looking along z
    // and a wall hit at z = -1, the product is -1, and a ray going straight ahead starts again 1
    // metre further on, at z = 0.
    ray.origin = hit.point + ray.direction * Distance(place, hit.point);
    length = reachPastPlayer;
    hit = Physics::CastRay(ray, length, _layerForRayLookPoint);
  }
  // With nothing hit, the far end of the ray serves as the point, so there is a direction to shoot
  // in even against the sky.
  GameController::instance->aimHit = hit ? hit.point : ray.origin + ray.direction * length;
  if (hit) player->enemyWatcher->mortalLookTarget = hit.collider->object.FindAbove<Mortal>();
}
