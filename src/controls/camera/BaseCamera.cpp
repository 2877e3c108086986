/*
 * Supplies the cameras with their arithmetic for drags, sensitivity and recoil, and with access to
 * the nodes of the rig, which CameraSettings holds. Kicks add up in _angleForCamera, and each call
 * of ApplyRecoil moves a part of them onto the node that pivotRecoil picks. Apart from pivot(),
 * the node accessors need the CameraSettings instance to exist.
 */
#include "controls/camera/BaseCamera.h"

#include "controls/camera/CameraModeControl.h"
#include "controls/camera/CameraSettings.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/storage/ZAVStorage.h"
#include "weapons/aiming/AutoAim.h"

DESCRIBE(BaseCamera, Component) {}

thread_local Event<> BaseCamera::AfterLateUpdate;

void BaseCamera::LateUpdate() {
  AfterLateUpdate();
  if (!activateCamera) object.SetLocalEulerAngles({});
}

void BaseCamera::SetCamera(CameraType, const Ref<SceneObject>& target, bool, bool, bool) {
  if (target) CameraSettings::instance->InstantiatePivots(*target);
  else CameraSettings::instance->InstantiatePivots();
}

// --- Drags ---

void BaseCamera::SetMouseDelta(Vector2 delta) {
  const Ref<AutoAim>& autoAim = CameraSettings::instance->autoAim;
  // While auto aim forces the rotation, the player's drag is not taken.
  if (activateCamera && !(autoAim && autoAim->forcedRotation)) smallMouseDelta = delta;
}

Vector2 BaseCamera::Followed(Vector2& owed, Vector2 drag, float rate) {
  // With a rate of 10 and a frame of 0.02 s the share is 0.2: a drag of 50 turns by 10 and leaves
  // 40 owed, and the next frame without a drag turns by 8 and leaves 32.
  const float share = Input::HasMouse() || rate <= 0 ? 1 : Clamp01(rate * Clock::FrameTime());
  const Vector2 step = (owed + drag) * share;
  owed += drag - step;
  return step;
}

float BaseCamera::StoredSensitivity(std::string_view key) {
  const float stored = ZAVStorage::Get<float>(key);
  return stored > 0 ? stored : defaultSensitivity;
}

void BaseCamera::UpdateAimSensitivity() {
  aimSensitivity = StoredSensitivity("keyAimSensitivity");
  const Ref<CameraModeControl>& control = CameraModeControl::instance;
  // An aim sensitivity of 12 becomes 2.4 in sniper mode with the default factor of 0.2.
  if (control && control->sniperMode) sensitivityX = aimSensitivity * sniperModeSensitivity;
}

float BaseCamera::FixAngle(float angle) { return ZAVExtensions::FixAngle(angle); }

// --- Recoil ---

bool BaseCamera::ApplyRecoil() {
  constexpr float share = 0.2f, negligible = 0.015f;
  if (_angleForCamera == Vector3::Zero) return false;
  Vector3 kick = _angleForCamera * share;
  // A fifth comes at each call, so 5 degrees give 1 and leave 4. Fifths alone would trail on, so
  // below about 0.023 degrees the whole rest comes at once; the sum is then exactly zero, which
  // the test at the top relies on.
  if ((_angleForCamera - kick).Length() * (1 - share) < negligible) kick = _angleForCamera;
  const Ref<SceneObject> node = pivotRecoil();
  node->SetLocalEulerAngles(node->LocalEulerAngles() + kick);
  _angleForCamera -= kick;
  return true;
}

// --- The rig ---

Ref<SceneObject> BaseCamera::pivot() { return CameraSettings::instance ? CameraSettings::instance->pivot : nullptr; }
Ref<SceneObject> BaseCamera::dinamicPivot() { return CameraSettings::instance->dinamicPivot; }
Ref<SceneObject> BaseCamera::pivotShake() { return CameraSettings::instance->pivotShake; }
Ref<SceneObject> BaseCamera::pivotZoom() { return CameraSettings::instance->pivotZoom; }
Ref<SceneObject> BaseCamera::autoAimPivot() { return CameraSettings::instance->autoAimPivot; }

Ref<SceneObject> BaseCamera::pivotRecoil() {
  const CameraSettings& rig = *CameraSettings::instance;
  return rig.autoAim && rig.autoAim->autoAim ? rig.autoAimPivot : rig.pivot;
}
