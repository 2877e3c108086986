/*
 * Builds the ray along which the player looks, from the crosshair's place in the interface.
 */
#include "weapons/aiming/EnemyWatcher.h"

#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "weapons/aiming/AimsController.h"

DESCRIBE(EnemyWatcher, Component) { FIELD(collisionLayer); }

Ray EnemyWatcher::FromCenterScreenToAimHUD() const {
  const Ref<Camera> eye = TPSCamera::instance ? TPSCamera::instance->cameraForShoot : nullptr;
  const Ref<Camera> interface = WidgetRoot::CurrentCamera();
  if (!eye || !interface || !AimsController::instance) return {Vector3::Zero, Vector3::Zero};
  // The interface and the world have cameras of their own, so the point is carried over as a
  // screen pixel.
  const Vector3 pixel = interface->WorldToScreen(AimsController::instance->object.Position());
  return eye->ScreenRay({pixel.x, pixel.y});
}
