/*
 * Adds the camera's bearing to the object's own starting angle in each frame and keeps its tilt.
 */
#include "world/scenery/LookatOnCamera.h"

#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"

DESCRIBE(LookatOnCamera, Component) {}

// Read once, because Update overwrites this angle and would otherwise add to its own result.
void LookatOnCamera::Start() { _startEulerAngelY = object.EulerAngles().y; }

void LookatOnCamera::Update() {
  if (!TPSCamera::instance) return;
  const Vector3 way = TPSCamera::instance->object.Position() - object.Position();
  const Vector3 angles = object.EulerAngles();
  object.SetEulerAngles({angles.x, _startEulerAngelY + Degrees(std::atan2(way.x, way.z)), angles.z});
}
