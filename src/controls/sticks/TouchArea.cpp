/*
 * Tells whether a pixel lies in the strip of a control and whether a finger is still down. A
 * control can keep the id from PressingFinger and ask IsDown about it later.
 */
#include "controls/sticks/TouchArea.h"

#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/WidgetRoot.h"
#include "engine/widgets/touch/Finger.h"

bool TouchArea::Contains(const SceneObject& control, const BoxCollider& area, Vector2 pixel) {
  const Ref<Camera> camera = WidgetRoot::CurrentCamera();
  if (!camera) return false;
  const float x = control.Position().x;
  const float half = area.Size().x / 2 * control.WorldScale().x;
  // Only x is compared, and both edges belong to the strip. A collider 4 wide at x = 2 with a
  // scale of 0.5 reaches from 1 to 3 in the world.
  return pixel.x >= camera->WorldToScreen({x - half, 0, 0}).x && pixel.x <= camera->WorldToScreen({x + half, 0, 0}).x;
}

int TouchArea::PressingFinger(const SceneObject& control, const BoxCollider& area) {
  const Touch* touch = Input::TouchOf(Finger::Current().id);
  return touch && touch->phase == TouchPhase::Began && Contains(control, area, touch->position) ? touch->finger : -1;
}

bool TouchArea::IsDown(int finger) {
  const Touch* touch = Input::TouchOf(finger);
  return touch && !touch->HasEnded();
}
