/*
 * Scales a strip to a share of its background and shifts it so that their left ends stay together.
 */
#include "combatants/looks/HealthBar3D.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/Renderer.h"

DESCRIBE(HealthBar3D, Component) {
  FIELD(healthBar).Required();
  FIELD(backGround).Required();
}

void HealthBar3D::SetPercent(float share) {
  _percent = Clamp01(share);
  SceneObject& strip = healthBar->object;
  const Vector3 size = backGround->object.LocalScale(), middle = backGround->object.LocalPosition();
  strip.SetLocalScale({size.x * _percent, size.y, size.z});
  // With a width of 2 around 0 and a share of 0.25, the strip is 0.5 wide with its middle at
  // -0.75.
  strip.SetLocalPosition({middle.x - size.x * (1 - _percent) / 2, middle.y, middle.z});
}
