/*
 * Finds the point of the world under the crosshair, and turns markers towards a target. AimTarget
 * takes the crosshair's pixel from the interface camera and casts a ray through that pixel from
 * the match camera.
 */
#include "weapons/aiming/AIMWatcher.h"

#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE(AIMWatcher, Component) { FIELD(collisionLayer); }

DESCRIBE(AimRotation, Component) {
  FIELD(target);
  FIELD(speed);
}

thread_local Ref<AIMWatcher> AIMWatcher::instance;

Vector3 AIMWatcher::AimTarget() {
  constexpr float reach = 100000;
  if (!CameraSource) CameraSource = TPSCamera::instance;
  const Ref<Camera> interface = WidgetRoot::CurrentCamera();
  if (!CameraSource || !CameraSource->mainCamera || !interface) return _aimTarget;
  const Vector3 pixel = interface->WorldToScreen(object.Position());
  const Ray ray = CameraSource->mainCamera->ScreenRay({pixel.x, pixel.y});
  const RayHit hit = Physics::CastRay(ray, reach, collisionLayer);
  return _aimTarget = hit ? hit.point : ray.At(reach);
}

void AimRotation::Start() {
  // A main camera replaces a target set earlier; without one that target stays.
  if (const Ref<Camera> camera = Camera::Main()) target = camera->object;
}

void AimRotation::LateUpdate() {
  const Vector3 way = target ? target->Position() - object.Position() : Vector3::Zero;
  // A way of almost no length has no direction to look in.
  if (way.Length() <= 0.001f) return;
  // A speed of 10 covers a fifth of the turn in a frame of 0.02 seconds; 1000 completes it from a
  // millisecond on.
  object.SetRotation(
      Slerp(object.Rotation(), Quaternion::Look(way), speed > 0 ? Clamp01(Clock::FrameTime() * speed) : 1));
}
