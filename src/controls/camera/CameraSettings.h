#pragma once

#include <array>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class AutoAim;
class Camera;
class ZoomCamera;

/// The camera rig of a match. At the first local character it hangs the camera on a chain of nodes, so that turning,
/// aiming, recoil, zoom and shake each move a node of their own and know nothing of each other:
///
///   pivot ─ dinamicPivot ─ autoAimPivot ─ pivotRecoil ─ pivotZoom ─ pivotShake ─ the camera
class CameraSettings : public Component {
 public:
  static thread_local Ref<CameraSettings> instance;
  /// Run in every frame once the cameras stand: auto-fire in 0, then the update of the weapon in 1.
  static thread_local std::array<Event<>, 2> actionsArray;

  Ref<Camera> WorldCamera;
  LayerMask _layerForRayLookPoint = Layers::None;  // what the crosshair's ray meets

  Ref<ZoomCamera> zoomCamera;
  Ref<AutoAim> autoAim;  // none before there is a local character

  Ref<SceneObject> pivot, dinamicPivot, targetTracker, autoAimPivot, pivotRecoil, pivotZoom, pivotShake;

  float currentLerpHackMod = 10;  // how fast drags are smoothed; the active camera writes it
  float lerpHackModMinValue = 7, lerpHackModMaxValue = 12;
  float lerpHackModMinValueInSniperMode = 7, lerpHackModMaxValueInSniperMode = 12;

  void Wake() override;

  /// Around the local character.
  void InstantiatePivots();
  /// Once for the scene, at the target.
  void InstantiatePivots(const SceneObject& cameraTarget);

  /// This frame's drag in pixels, for the current camera.
  void SetMouseDelta(Vector2 delta);
  /// Both cameras, when off, take no drags and stay where they are.
  void ActiveteCamera() { SetActivateCamera(true); }
  void DeactiveteCamera() { SetActivateCamera(false); }
  Vector3 GetCameraEulerAngles() const;

 private:
  void SetActivateCamera(bool isActive);
  void AfterCameraLateUpdate();
  void CalculateAimHit();
};
