#include "support/Interface.h"

#include "support/GameTest.h"

WidgetRoot& Interface::MakeRoot() {
  SceneObject& object = SceneObject::Create("interface");
  object.SetLayer(layer);
  return object.Add<WidgetRoot>();
}

Camera& Interface::MakeCamera() {
  SceneObject& object = SceneObject::Create("interface camera");
  object.SetLocalPosition({0, 0, -5});
  Camera& camera = object.Add<Camera>();
  camera.isOrthographic = true;
  camera.nearDistance = 0;
  camera.farDistance = 10;
  camera.layers = 1 << layer;
  return camera;
}

Vector2 Interface::Pixel(Vector2 place) const {
  const Vector3 pixel = camera.WorldToScreen(root.object.PointToWorld({place.x, place.y, 0}));
  return {pixel.x, pixel.y};
}

void Interface::Touch(int finger, TouchPhase phase, Vector2 pixel) {
  Input::FeedTouch(finger, phase, pixel);
  Steps(1);
}

void Interface::Press(Vector2 place, int finger) { Touch(finger, TouchPhase::Began, Pixel(place)); }
void Interface::Move(Vector2 place, int finger) { Touch(finger, TouchPhase::Moved, Pixel(place)); }
void Interface::Lift(Vector2 place, int finger) { Touch(finger, TouchPhase::Ended, Pixel(place)); }

void Interface::Tap(Vector2 place, int finger) {
  Press(place, finger);
  Lift(place, finger);
}
