#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/Frustum.h"

/// Draws the layers of its mask. Screen points are pixels from the lower left; their z, like that of viewport points
/// (0..1), is the distance along the camera's forward axis. Behind the camera z is negative and x, y come out mirrored.
class Camera : public Component {
 public:
  bool isOrthographic = false;
  float fieldOfView = 60;  // vertical, degrees
  float halfHeight = 1;    // of an orthographic one, in world units
  float nearDistance = 0.1f;
  float farDistance = 1000;
  uint32_t layers = ~0u;
  float order = 0;  // lower is drawn first
  bool isMain = false;
  bool clearsColor = true;  // else it draws over what the ones before it left
  bool showsSky = true;     // where it clears and is not orthographic; else there is the background colour
  Color background{0.5f, 0.7f, 0.9f, 1};
  float aspect = 0;          // width by height; 0 takes the screen's
  float thinsOutWithin = 0;  // metres: people and leaves so near do not block the view

  /// The first enabled one marked as main, or none.
  static Ref<Camera> Main();
  /// The first enabled one whose mask holds the layer, or none.
  static Ref<Camera> Drawing(int layer);
  /// All enabled ones, in order of drawing.
  static std::vector<Ref<Camera>> All();

  float Aspect() const;
  /// Half the width and height of what it sees at a distance.
  Vector2 HalfSizeAt(float distance) const;
  Matrix ViewMatrix() const;
  Matrix ProjectionMatrix() const { return ProjectionMatrix(nearDistance); }
  /// With depths that begin there.
  Matrix ProjectionMatrix(float nearest) const;
  Vector3 WorldToScreen(Vector3 point) const { return ViewportToScreen(WorldToViewport(point)); }
  Vector3 ScreenToWorld(Vector3 point) const { return ViewportToWorld(ScreenToViewport(point)); }
  Vector3 WorldToViewport(Vector3 point) const;
  Vector3 ViewportToWorld(Vector3 point) const;
  Vector3 ScreenToViewport(Vector3 point) const;
  Vector3 ViewportToScreen(Vector3 point) const;
  /// Starts on the near plane, with a direction of length 1.
  Ray ScreenRay(Vector2 point) const;
  Frustum View() const { return Frustum(ProjectionMatrix() * ViewMatrix()); }
  /// Whether the bounds touch its view volume.
  bool Sees(const Bounds& bounds) const { return View().Touches(bounds); }

  void OnEnable() override;
  void OnDisable() override;
};
