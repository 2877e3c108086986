/*
 * Pans its object by the way the pointer has gone since it went down. Each frame starts again from
 * the place stored at the press, so errors do not add up.
 */
#include "controls/sticks/ViewDrag.h"

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"

DESCRIBE(ViewDrag, Component) {
  FIELD(invert);
  FIELD(yBecomesZ);
  FIELD(speed);
}

void ViewDrag::Update() {
  if (Input::PointerWentDown()) {
    hit_position = Input::PointerPosition();
    camera_position = object.Position();
  }
  if (Input::IsPointerHeld()) LeftMouseDrag(Input::PointerPosition());
}

void ViewDrag::LeftMouseDrag(Vector2 pointer) {
  const auto inWorld = [&](Vector2 pixel) {
    return Camera::Main()->ScreenToWorld({pixel.x, pixel.y, camera_position.y});
  };
  // Both pixels are converted in the same frame, so a shift of the camera cancels out. A
  // difference of (3, 1, 0) at speed 2 moves the object by (6, 0, 2) if yBecomesZ is set.
  const Vector3 way = (inWorld(pointer) - inWorld(hit_position)) * (invert ? -speed : speed);
  object.SetPosition(camera_position + (yBecomesZ ? Vector3{way.x, 0, way.y} : way));
}
