/*
 * Each frame this casts a ring of rays from the viewpoint and builds a flat mesh from the points
 * where they end, so that the fan stops at obstacles. Where two neighbouring rays differ too much,
 * the gap is halved repeatedly to find the corner between them. The radius has to be set before
 * there is anything to see, and the fades change only the alpha of the material.
 */
#include "weapons/explosives/FieldOfView.h"

#include <optional>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/MeshRenderer.h"

DESCRIBE(FieldOfView, Component) {
  FIELD(viewAngle);
  FIELD(meshResolution);
  FIELD(obstacleMask);
  FIELD(edgeDstThreshold);
  FIELD(edgeResolveIterations);
  FIELD(viewMeshFilter).Required();
  FIELD(_multiAlphaChange);
  FIELD(_multiFadeOut);
}

void FieldOfView::Start() {
  // Wake has to read the alpha before this sets it to 0, since that value is what FadeIn returns
  // to.
  viewMeshFilter->OwnMesh().Clear();
  Alpha() = 0;
}

// --- Its rim ---

void FieldOfView::SetViewRadius(float radius) {
  // The rays run aslant from the raised viewpoint, so they must be longer than the radius on the
  // ground. For a radius of 4 and a height of 3 the result is 5.
  _viewRadius = std::hypot(radius, Distance(object.Position(), viewMeshFilter->object.Position()));
}

Vector3 FieldOfView::DirectionOnGround(float degrees) const {
  Quaternion tilt = object.Rotation();
  // The angle already contains the turn about the upright axis, which would otherwise count twice.
  tilt.y = 0;
  return tilt * Vector3{std::sin(Radians(degrees)), 0, std::cos(Radians(degrees))};
}

Vector3 FieldOfView::DirFromAngle(float angleInDegrees, bool angleIsGlobal) const {
  if (!angleIsGlobal) angleInDegrees += object.EulerAngles().y;
  const Vector3 rim = viewMeshFilter->object.Position() + DirectionOnGround(angleInDegrees) * _viewRadius;
  return (rim - object.Position()).Normalized();
}

FieldOfView::ViewCastInfo FieldOfView::ViewCast(float degrees) const {
  const Vector3 direction = DirFromAngle(degrees, true);
  const RayHit slanted = Physics::CastRay(object.Position(), direction, _viewRadius, obstacleMask);
  // A free ray reports the full radius as its distance, so two free neighbours never look like an
  // edge.
  if (!slanted) return {false, object.Position() + direction * _viewRadius, _viewRadius, degrees};
  const RayHit level =
      Physics::CastRay(viewMeshFilter->object.Position(), DirectionOnGround(degrees), _viewRadius, obstacleMask);
  // Something stops the view from above but not the level ray. The rim goes to where the slanted
  // ray ended, yet it counts as free.
  if (!level) return {false, slanted.point, _viewRadius, degrees};
  return {true, level.point, level.distance, degrees};
}

/// Adds the points on both sides of it.
void FieldOfView::FindEdge(const ViewCastInfo& min, const ViewCastInfo& max, std::vector<Vector3>& rim) const {
  std::optional<Vector3> before, behind;
  // Keeps the edge between low and high and halves the gap each time. A gap of 10 degrees shrinks
  // to 0.625 after 4 steps. The last point on either side is added in the order of the angles,
  // which the triangles rely on.
  float low = min.angle, high = max.angle;
  for (int i = 0; i < edgeResolveIterations; ++i) {
    const ViewCastInfo middle = ViewCast((low + high) / 2);
    const bool isAlike = middle.hit == min.hit && std::abs(min.dst - middle.dst) <= edgeDstThreshold;
    (isAlike ? low : high) = middle.angle;
    (isAlike ? before : behind) = middle.point;
  }
  for (const std::optional<Vector3>& point : {before, behind})
    if (point) rim.push_back(*point);
}

void FieldOfView::LateUpdate() {
  // At least one step, as the angle is divided by it. 360 degrees at 0.1 give 36 steps and 37
  // rays, the last of which closes the circle.
  const int steps = std::max(1, Rounded(viewAngle * meshResolution));
  const float first = object.EulerAngles().y - viewAngle / 2;
  ViewCastInfo former = ViewCast(first);
  std::vector<Vector3> rim{former.point};
  for (int i = 1; i <= steps; ++i) {
    const ViewCastInfo cast = ViewCast(first + viewAngle * i / steps);
    if (former.hit != cast.hit || std::abs(former.dst - cast.dst) > edgeDstThreshold) FindEdge(former, cast, rim);
    rim.push_back(cast.point);
    former = cast;
  }

  Mesh& fan = viewMeshFilter->OwnMesh();
  fan.Clear();
  fan.vertices.push_back(Vector3::Zero);
  for (const Vector3 point : rim) fan.vertices.push_back(viewMeshFilter->object.PointToLocal(point));
  // Vertex 0 is the middle, so rim point i - 1 is vertex i. Three rim points give the triangles 0,
  // 1, 2 and 0, 2, 3.
  for (int i = 1; i < std::ssize(rim); ++i) fan.triangles.insert(fan.triangles.end(), {0, i, i + 1});
  fan.RecalculateNormals();
  fan.RecalculateBounds();
  fan.Changed();
}

// --- Fading ---

float& FieldOfView::Alpha() const { return viewMeshFilter->OwnMaterial().colors["_Color"].a; }

void FieldOfView::BeginFadeIn() {
  object.SetActive(true);
  // A second call does not start a second routine. A fade-out that is still running is not stopped
  // by this.
  if (!IsFadingIn()) _fadeIn = StartRoutine(FadeIn());
}

void FieldOfView::BeginFadeOut() {
  if (!IsFadingOut()) _fadeOut = StartRoutine(FadeOut());
}

Routine FieldOfView::FadeIn() {
  for (; Alpha() < _originAlpha; co_await NextFrame())
    Alpha() = Lerp(Alpha(), _originAlpha, Clock::FrameTime() * _multiAlphaChange);
}

Routine FieldOfView::FadeOut() {
  // Each frame takes a share of what is left and so never quite reaches 0, hence the limit.
  for (; Alpha() > 0.1f; co_await NextFrame()) Alpha() = Lerp(Alpha(), 0.0f, Clock::FrameTime() * _multiFadeOut);
  object.SetActive(false);
}
