#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class FieldOfView;
class GrenadeDotLine;
class Line;

/// Shows where the grenade in the local player's hand would fly, and how far its blast would reach.
class TrajectoryUI : public Component {
 public:
  /// Made when it is needed.
  static TrajectoryUI& instance();

  Ref<Line> _trajectoryLine;
  Ref<GrenadeDotLine> _grenadeDotLine;
  Ref<FieldOfView> _explosionVisualise;
  Ref<SceneObject> _explosionPoint;  // carries that
  Color defaulTrajectoryColor, defaulAreaColor;

  void DrawTrajectoryLine(const std::vector<Vector3>& points);
  void DisableTrajectoryDrawing() { DrawTrajectoryLine({}); }
  void SetDotLine(Vector3 startPoint, Vector3 endPoint, bool lerpEndPoint);

  void SetExplosionRadius(float radius);
  void SetExplosionPosition(Vector3 position);
  Vector3 ExplosionTransformUp() const;
  void SetExplosionTransformUp(Vector3 up);
  /// With a delay it fades.
  void TurnOnExplosionVisualization(bool withDelay);
  void DisableExplosionVisualization(bool withDelay);

  /// In the grenade's colours, where the palette has any.
  void Paint(const std::string& grenadeID);
  void Paint(const Color& trajectoryColor, const Color& areaColor);

 private:
  static thread_local Ref<TrajectoryUI> _instance;
};

/// Dots that run along a line.
class GrenadeDotLine : public Component {
 public:
  Ref<Line> lineRnderer;
  float maxDistance = 0.34f, maxTiling = 15;  // on that length, so many
  float scrollSpeed = 0.5f;

  /// With `lerpEndPoint` it grows towards its end.
  void Set(Vector3 startPoint, Vector3 endPoint, bool lerpEndPoint);
  /// In each frame.
  void SetScaleAndOffset();

 private:
  Vector3 _finalEndPoint;
};

/// A line through some objects.
class ExtendedLineRenderer : public Component {
 public:
  std::vector<Ref<SceneObject>> points;
  bool autoUpdate = false;
  Ref<Line> lineRenderer;  // else its own

  virtual void UpdatePoints();

  void OnEnable() override;
  void LateUpdate() override;
};

/// The same through its children.
class TrajectoryDrawer : public ExtendedLineRenderer {
 public:
  void UpdatePoints() override;
};
