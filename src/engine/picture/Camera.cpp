/*
 * Keeps a list of the enabled cameras and converts between world, viewport and screen. Main,
 * Drawing and All search that list, which OnEnable and OnDisable maintain. The projection matrix
 * and the point conversions all take their extent from HalfSizeAt, so what is drawn and what is
 * picked agree.
 */
#include "engine/picture/Camera.h"

#include "engine/device/Screen.h"

DESCRIBE(Camera, Component) {
  FIELD(isOrthographic);
  FIELD(fieldOfView);
  FIELD(halfHeight);
  FIELD(nearDistance);
  FIELD(farDistance);
  FIELD(layers);
  FIELD(order);
  FIELD(isMain);
  FIELD(clearsColor);
  FIELD(showsSky);
  FIELD(background);
  FIELD(aspect);
  FIELD(thinsOutWithin);
}

namespace {
// In the order of enabling, and separate for each thread: a camera has to be disabled on the
// thread that enabled it, or it stays listed.
thread_local std::vector<Ref<Camera>> enabledCameras;
}

void Camera::OnEnable() { enabledCameras.push_back(this); }
void Camera::OnDisable() { std::erase(enabledCameras, Ref<Camera>(this)); }

Ref<Camera> Camera::Main() {
  const auto found = std::ranges::find_if(enabledCameras, [](const auto& camera) { return camera->isMain; });
  return found != enabledCameras.end() ? *found : nullptr;
}

Ref<Camera> Camera::Drawing(int layer) {
  const auto found =
      std::ranges::find_if(enabledCameras, [&](const auto& camera) { return camera->layers >> layer & 1; });
  return found != enabledCameras.end() ? *found : nullptr;
}

std::vector<Ref<Camera>> Camera::All() {
  // Sorts a copy, since Main and Drawing depend on the order of enabling. Cameras of equal order
  // keep that order here too.
  std::vector<Ref<Camera>> all = enabledCameras;
  std::ranges::stable_sort(all, {}, [](const auto& camera) { return camera->order; });
  return all;
}

float Camera::Aspect() const {
  // A screen without height counts as one pixel high, to avoid dividing by zero.
  return aspect > 0 ? aspect : static_cast<float>(Screen::Width()) / std::max(Screen::Height(), 1);
}

Vector2 Camera::HalfSizeAt(float distance) const {
  const float height = isOrthographic ? halfHeight : std::tan(Radians(fieldOfView) / 2) * distance;
  return {height * Aspect(), height};
}

Matrix Camera::ViewMatrix() const { return Matrix::Pose(object.Position(), object.Rotation()).Inverse(); }

Matrix Camera::ProjectionMatrix(float nearest) const {
  // At distance 1 the perspective extent is the bare slope; the division by w, which is z here,
  // does the rest.
  const Vector2 half = HalfSizeAt(1);
  const float depth = farDistance - nearest;
  Matrix p;
  p[0] = 1 / half.x;
  p[5] = 1 / half.y;
  if (isOrthographic) {
    p[10] = 2 / depth;
    p[14] = -(farDistance + nearest) / depth;
  } else {
    // Maps nearest to -1 and farDistance to 1. With 1 and 3 these are 2 and -3: z = 1 gives -1 /
    // 1, and z = 3 gives 3 / 3.
    p[10] = (farDistance + nearest) / depth;
    p[14] = -2 * farDistance * nearest / depth;
    p[11] = 1;
    p[15] = 0;
  }
  return p;
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
  constexpr float nearest = 1e-6f;  // in the camera's own plane: far outside, but a number
  const Vector3 seen = object.Rotation().Inverse() * (point - object.Position());
  const Vector2 half = HalfSizeAt(std::abs(seen.z) < nearest ? nearest : seen.z);
  return {0.5f + seen.x / half.x / 2, 0.5f + seen.y / half.y / 2, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
  // Undoes WorldToViewport: x = 0.75 with a half width of 4 lies 2 to the right of the axis.
  const Vector2 half = HalfSizeAt(point.z);
  return object.Position() +
         object.Rotation() * Vector3{(2 * point.x - 1) * half.x, (2 * point.y - 1) * half.y, point.z};
}

Vector3 Camera::ScreenToViewport(Vector3 point) const {
  return {point.x / Screen::Width(), point.y / Screen::Height(), point.z};
}

Vector3 Camera::ViewportToScreen(Vector3 point) const {
  return {point.x * Screen::Width(), point.y * Screen::Height(), point.z};
}

Ray Camera::ScreenRay(Vector2 point) const {
  const Vector3 start = ScreenToWorld({point.x, point.y, nearDistance});
  // Orthographic rays run parallel; the others fan out from the camera, which takes a near
  // distance above 0 to have a direction.
  return {start, isOrthographic ? object.Forward() : (start - object.Position()).Normalized()};
}
