/*
 * Builds the volumes of colliders in world space and answers three questions about them: how far a
 * segment is from one, where a ray enters it, and whether two overlap. A round volume is a core
 * segment with a radius around it, which covers spheres and capsules alike. Measure and Meet
 * handle convex volumes only, so AnyPiece first cuts a mesh into world triangles, as Overlap does,
 * while Cast walks through a mesh by itself. The field axes changes its meaning with the kind:
 * directions of a box, matrix columns of a mesh, corners of a triangle.
 */
#include "engine/physics/ColliderVolume.h"

#include <algorithm>
#include <span>

#include "engine/physics/TriangleMesh.h"

// --- The shapes ---

/// Of a box or a mesh.
static Matrix ToWorld(const ColliderVolume& volume) {
  // Elements 3, 7, 11 and 15 are not written, so this relies on a new Matrix having those of the
  // identity. A triangle must not come here, as its axes are corners.
  Matrix m;
  for (int i = 0; i < 3; ++i) {
    m[4 * i] = volume.axes[i].x;
    m[4 * i + 1] = volume.axes[i].y;
    m[4 * i + 2] = volume.axes[i].z;
  }
  m[12] = volume.center.x;
  m[13] = volume.center.y;
  m[14] = volume.center.z;
  return m;
}

// The axes have length 1 and the size sits in half alone. They must be set before the bounds,
// because ToWorld reads them.
ColliderVolume ColliderVolume::Box(Vector3 center, const Quaternion& rotation, Vector3 halfSize) {
  ColliderVolume v{.kind = Kind::Box, .center = center, .half = halfSize};
  v.axes = {rotation * Vector3::Right, rotation * Vector3::Up, rotation * Vector3::Forward};
  v.bounds = Bounds{Vector3::Zero, halfSize}.Transformed(ToWorld(v));
  return v;
}

// Here half is the vector from the center to one end of the core, not a box size; zero makes a
// sphere. Half (0, 2, 0) with radius 1 gives bounds that reach (1, 3, 1) from the center.
ColliderVolume ColliderVolume::Round(Vector3 center, Vector3 half, float radius) {
  ColliderVolume v{.kind = Kind::Round, .radius = radius, .center = center, .half = half};
  v.bounds = {center, {std::abs(half.x) + radius, std::abs(half.y) + radius, std::abs(half.z) + radius}};
  return v;
}

ColliderVolume ColliderVolume::Triangle(Vector3 a, Vector3 b, Vector3 c) {
  ColliderVolume v{.kind = Kind::Triangle, .center = (a + b + c) / 3};
  v.axes = {a, b, c};
  v.bounds = {a, Vector3::Zero};
  v.bounds.Include(b);
  v.bounds.Include(c);
  return v;
}

ColliderVolume ColliderVolume::Mesh(std::shared_ptr<const TriangleMesh> mesh, const Matrix& toWorld) {
  ColliderVolume v{.kind = Kind::Mesh, .center = toWorld.Position()};
  // Unlike those of a box, these axes keep the scale of the matrix, so their lengths need not be
  // 1.
  for (int i = 0; i < 3; ++i) v.axes[i] = {toWorld[4 * i], toWorld[4 * i + 1], toWorld[4 * i + 2]};
  v.bounds = mesh->GetBounds().Transformed(toWorld);
  // Moved last, since the bounds above are still read through the pointer.
  v.mesh = std::move(mesh);
  return v;
}

// Stops asking once `function` returns true, so a caller who wants every piece returns false each
// time, as LookAround does. A convex volume is passed on without a test against `within`. A
// triangle lives only during the call and has to be copied to be kept.
bool AnyPiece(const ColliderVolume& volume, const Bounds& within,
              const std::function<bool(const ColliderVolume&)>& function) {
  if (volume.kind != ColliderVolume::Kind::Mesh) return function(volume);
  const Matrix toWorld = ToWorld(volume);
  bool isFound = false;
  volume.mesh->ForEachWithin(within.Transformed(toWorld.Inverse()), [&](int, Vector3 a, Vector3 b, Vector3 c) {
    // The visitor returns nothing and so cannot end the walk; after a find the rest is skipped
    // here.
    if (isFound) return;
    const ColliderVolume triangle =
        ColliderVolume::Triangle(toWorld.TransformPoint(a), toWorld.TransformPoint(b), toWorld.TransformPoint(c));
    // Bounds that are turned into the space of the mesh may grow, so the triangle is tested once
    // more against the true region.
    isFound = triangle.bounds.Intersects(within) && function(triangle);
  });
  return isFound;
}

// --- Distances from a segment ---

namespace {

// Coordinates along the box's axes. As these are perpendicular and of length 1, distances stay the
// same as in the world.
Vector3 Within(const ColliderVolume& box, Vector3 world) {
  const Vector3 d = world - box.center;
  return {Dot(d, box.axes[0]), Dot(d, box.axes[1]), Dot(d, box.axes[2])};
}

Vector3 Clamped(Vector3 v, Vector3 half) {
  return {std::clamp(v.x, -half.x, half.x), std::clamp(v.y, -half.y, half.y), std::clamp(v.z, -half.z, half.z)};
}

/// Where on the way from `start` by `way` the box around the origin is nearest, 0 to 1. The squared distance is convex
/// and its slope a chain of straight pieces, which join where the way crosses a plane of the box.
float NearestOnWay(Vector3 start, Vector3 way, Vector3 half) {
  // Half the derivative of the squared distance; only its sign and its ratios are used, so the
  // factor does not matter.
  const auto slope = [&](float t) {
    const Vector3 p = start + way * t;
    return Dot(way, p - Clamped(p, half));
  };
  float low = 0, high = 1;
  float lowSlope = slope(low), highSlope = slope(high);
  if (lowSlope >= 0) return low;
  if (highSlope <= 0) return high;
  // Narrows the stretch around the minimum: the slope stays below 0 at low and not below 0 at
  // high. Planes crossed outside the stretch cannot matter any more.
  const auto split = [&](float from, float step, float plane) {
    if (step == 0) return;
    const float t = (plane - from) / step;
    if (t <= low || t >= high) return;
    const float s = slope(t);
    if (s < 0) low = t, lowSlope = s;
    else high = t, highSlope = s;
  };
  for (float side : {-1.0f, 1.0f}) {
    split(start.x, way.x, side * half.x);
    split(start.y, way.y, side * half.y);
    split(start.z, way.z, side * half.z);
  }
  // No bend is left between low and high, so the zero follows from a straight line. With half (1,
  // 1, 1), start (0, 3, 0) and way (4, -4, 0), the stretch shrinks to 0.25 to 0.5 with slopes -4
  // and 4. That gives 0.375, the point (1.5, 1.5, 0) opposite the edge at (1, 1).
  return low + (high - low) * -lowSlope / std::max(highSlope - lowSlope, 1e-20f);
}

// The normal points from the volume toward the core. It is zero where the two points coincide, so
// whoever needs a direction must handle that case, as WayOut does.
VolumeGap Between(Vector3 corePoint, Vector3 point) {
  const Vector3 apart = corePoint - point;
  const float distance = apart.Length();
  return {distance, distance > 0 ? apart / distance : Vector3::Zero, point, corePoint};
}

VolumeGap ToBox(Vector3 from, Vector3 to, const ColliderVolume& box) {
  const Vector3 start = Within(box, from);
  const Vector3 way = Within(box, to) - start;
  // The fraction t is the same in the box's space and in the world, so it can be applied to the
  // original segment below.
  const float t = NearestOnWay(start, way, box.half);
  const Vector3 p = Clamped(start + way * t, box.half);
  return Between(from + (to - from) * t, box.center + box.axes[0] * p.x + box.axes[1] * p.y + box.axes[2] * p.z);
}

// Finds t for the endless lines, then the best s for it, then t again for that s. Either segment
// may be a point: its squared length is 0, and the tests for that avoid a division by zero.
VolumeGap ToSegment(Vector3 from, Vector3 to, Vector3 a, Vector3 b) {
  const Vector3 way = to - from, other = b - a, apart = from - a;
  const float length = way.SquaredLength(), otherLength = other.SquaredLength();
  const float along = Dot(way, apart), otherAlong = Dot(other, apart), both = Dot(way, other);
  const float denominator = length * otherLength - both * both;
  // Parallel ones are near along a stretch: the beginning of the first will do.
  float t =
      denominator > 1e-6f * length * otherLength ? Clamp01((both * otherAlong - along * otherLength) / denominator) : 0;
  const float s = otherLength > 0 ? Clamp01((otherAlong + both * t) / otherLength) : 0;
  // Needed because s may have been clamped. From (0, 0, 0) to (4, 0, 0) against (1, 1, 0) to (2,
  // 2, 0), the lines cross at t = 0, but s = -1 becomes 0. The second pass gives t = 0.25, at
  // distance 1 instead of 1.41.
  t = length > 0 ? Clamp01((both * s - along) / length) : 0;
  return Between(from + way * t, a + other * s);
}

VolumeGap ToRound(Vector3 from, Vector3 to, const ColliderVolume& round) {
  VolumeGap gap = ToSegment(from, to, round.Bottom(), round.Top());
  // Moves the point from the core out to the surface. The normal stays usable when the volumes
  // overlap and the distance is cut to 0, unless the cores themselves touch.
  gap.point += gap.normal * round.radius;
  gap.distance = std::max(gap.distance - round.radius, 0.0f);
  return gap;
}

/// Of a point in the plane of the triangle: whether it lies within.
bool IsWithin(Vector3 p, const std::array<Vector3, 3>& c, Vector3 normal) {
  // The normal comes from the same corners, so the test holds for either winding. A point on an
  // edge counts as within.
  for (int i = 0; i < 3; ++i)
    if (Dot(Cross(c[(i + 1) % 3] - c[i], p - c[i]), normal) < 0) return false;
  return true;
}

VolumeGap ToTriangle(Vector3 from, Vector3 to, const ColliderVolume& triangle) {
  const std::array<Vector3, 3>& c = triangle.axes;
  // This must start with a distance larger than the real ones, or no edge could replace it. The
  // nearest place is on an edge, where the segment pierces the face, or straight below one of its
  // ends.
  VolumeGap nearest;
  for (int i = 0; i < 3; ++i)
    if (const VolumeGap gap = ToSegment(from, to, c[i], c[(i + 1) % 3]); gap.distance < nearest.distance) nearest = gap;
  const Vector3 normal = Cross(c[1] - c[0], c[2] - c[0]).Normalized();
  const float fromHeight = Dot(from - c[0], normal), toHeight = Dot(to - c[0], normal);
  // The ends lie on opposite sides of the plane. Heights 1 and -3 cross at 1 / (1 + 3) = 0.25 of
  // the way. An end exactly in the plane is left to the loop below.
  if (fromHeight * toHeight < 0) {
    const Vector3 crossing = Lerp(from, to, fromHeight / (fromHeight - toHeight));
    if (IsWithin(crossing, c, normal)) return {0, Vector3::Zero, crossing, crossing};
  }
  for (const auto& [end, height] : {std::pair(from, fromHeight), std::pair(to, toHeight)}) {
    const Vector3 foot = end - normal * height;
    if (std::abs(height) < nearest.distance && IsWithin(foot, c, normal)) nearest = Between(end, foot);
  }
  return nearest;
}

}  // namespace

// A mesh must be cut up by AnyPiece first: it would end in the default case, where its axes would
// be read as corners.
VolumeGap Measure(Vector3 from, Vector3 to, const ColliderVolume& convex) {
  switch (convex.kind) {
    case ColliderVolume::Kind::Box:
      return ToBox(from, to, convex);
    case ColliderVolume::Kind::Round:
      return ToRound(from, to, convex);
    default:
      return ToTriangle(from, to, convex);
  }
}

// --- Rays ---

namespace {

std::optional<VolumeHit> CastAtBox(Vector3 origin, Vector3 direction, float length, const ColliderVolume& box) {
  const Vector3 start = Within(box, origin);
  // The ray is inside the box while it is between all three pairs of sides: from the last entry to
  // the first exit. As `leaves` starts at the length, a hit beyond it fails like a miss. From x =
  // -3 along +x with half 1, it enters at 2 and leaves at 4.
  float enters = -Infinity, leaves = length;
  Vector3 normal;
  const auto cross = [&](float from, Vector3 axis, float half) {
    const float speed = Dot(direction, axis);
    if (speed == 0) return std::abs(from) <= half;
    const float side = speed > 0 ? -1 : 1;
    const float in = (side * half - from) / speed;
    // The side entered last is the one that is hit, and its normal faces against the ray.
    if (in > enters) enters = in, normal = axis * side;
    leaves = std::min(leaves, (-side * half - from) / speed);
    return enters <= leaves;
  };
  // The test of `enters` has to come last, after the three calls have updated it. Below 0 the ray
  // starts inside the box or already past it.
  if (!cross(start.x, box.axes[0], box.half.x) || !cross(start.y, box.axes[1], box.half.y) ||
      !cross(start.z, box.axes[2], box.half.z) || enters < 0)
    return std::nullopt;
  return VolumeHit{enters, normal};
}

std::optional<VolumeHit> CastAtSphere(Vector3 origin, Vector3 direction, float length, Vector3 center, float radius) {
  const Vector3 apart = origin - center;
  const float along = Dot(apart, direction);
  const float outside = apart.SquaredLength() - radius * radius;
  // From the nearest point of the way: exact for small spheres far away too.
  const float reach = radius * radius - (apart - direction * along).SquaredLength();
  // No hit from inside, when moving away, or when the line passes by; the last also keeps the root
  // below from a negative number.
  if (outside < 0 || along > 0 || reach < 0) return std::nullopt;
  const float distance = std::max(-along - std::sqrt(reach), 0.0f);
  if (distance > length) return std::nullopt;
  return VolumeHit{distance, (apart + direction * distance).Normalized()};
}

std::optional<VolumeHit> CastAtRound(Vector3 origin, Vector3 direction, float length, const ColliderVolume& round) {
  const float halfLength = round.half.Length();
  if (halfLength == 0) return CastAtSphere(origin, direction, length, round.center, round.radius);
  // The middle of a capsule lies outside both end spheres, so without this test a ray from there
  // could hit one of them from within.
  if (ToSegment(origin, origin, round.Bottom(), round.Top()).distance < round.radius) return std::nullopt;
  // The mantle: a circle, seen along the axis.
  const Vector3 axis = round.half / halfLength;
  const Vector3 apart = origin - round.center;
  const float speed = Dot(direction, axis), height = Dot(apart, axis);
  const Vector3 way = direction - axis * speed, start = apart - axis * height;
  const float a = way.SquaredLength(), b = Dot(way, start);
  const float root = b * b - a * (start.SquaredLength() - round.radius * round.radius);
  // The end spheres lie within the endless cylinder, so a ray that misses this misses them too.
  if (root < 0) return std::nullopt;
  const float distance = a > 1e-12f ? (-b - std::sqrt(root)) / a : 0;
  // A ray along the axis never crosses the mantle; Infinity sends it on to the end spheres. So
  // does a crossing beyond the ends: with a half length of 2, one at height 2.5 does not count.
  const float meets = a > 1e-12f ? height + speed * distance : Infinity;
  if (distance >= 0 && std::abs(meets) <= halfLength) {
    if (distance > length) return std::nullopt;
    return VolumeHit{distance, (start + way * distance) / round.radius};
  }
  const auto top = CastAtSphere(origin, direction, length, round.Top(), round.radius);
  const auto bottom = CastAtSphere(origin, direction, length, round.Bottom(), round.radius);
  // The nearer of the two, or nothing if both miss.
  return !bottom || (top && top->distance < bottom->distance) ? top : bottom;
}

/// Only from the side on which the corners stand clockwise.
std::optional<VolumeHit> CastAtTriangle(Vector3 origin, Vector3 direction, float length, Vector3 a, Vector3 b,
                                        Vector3 c) {
  const Vector3 ab = b - a, ac = c - a;
  const Vector3 normal = Cross(ab, ac);
  // The normal is not yet of length 1, but its length cancels out in the three quotients below.
  // Speed is 0 or less for rays from behind, parallel ones and triangles without area.
  const float speed = -Dot(direction, normal);
  if (speed <= 0) return std::nullopt;
  const Vector3 apart = origin - a;
  const Vector3 turned = Cross(apart, direction);
  const float distance = Dot(apart, normal) / speed, v = Dot(ac, turned) / speed, w = -Dot(ab, turned) / speed;
  constexpr float seam = 1e-5f;  // no ray slips through between two triangles
  if (distance < 0 || distance > length || v < -seam || w < -seam || v + w > 1 + seam) return std::nullopt;
  // The place holds the weights of b and c at the hit; that of a is 1 - v - w.
  return VolumeHit{.distance = distance, .normal = normal.Normalized(), .place = {v, w}};
}

std::optional<VolumeHit> CastAtMesh(Vector3 origin, Vector3 direction, float length, const ColliderVolume& mesh) {
  const Matrix toWorld = ToWorld(mesh);
  const Matrix toMesh = toWorld.Inverse();
  // The way needs a finite end even if the length is infinite. Nothing of the mesh lies farther
  // than the center of its bounds plus their diagonal: 10 away with extents of length 3 gives 13.
  const float reach = std::min(length, Distance(origin, mesh.bounds.center) + mesh.bounds.extents.Length());
  std::optional<VolumeHit> first;
  const auto visit = [&](int triangle, Vector3 a, Vector3 b, Vector3 c) {
    // Tested in world space, so that distance and normal hold there whatever the scale of the
    // mesh. Each hit shortens the ray for the triangles that follow.
    const auto met = CastAtTriangle(origin, direction, first ? first->distance : length, toWorld.TransformPoint(a),
                                    toWorld.TransformPoint(b), toWorld.TransformPoint(c));
    if (!met || (first && met->distance >= first->distance)) return;
    first = met;
    first->triangle = triangle;
  };
  mesh.mesh->ForEachOnWay(toMesh.TransformPoint(origin), toMesh.TransformPoint(origin + direction * reach), visit);
  return first;
}

}  // namespace

// The direction must have length 1, since the results are used as distances along it.
std::optional<VolumeHit> Cast(Vector3 origin, Vector3 direction, float length, const ColliderVolume& volume) {
  switch (volume.kind) {
    case ColliderVolume::Kind::Box:
      return CastAtBox(origin, direction, length, volume);
    case ColliderVolume::Kind::Round:
      return CastAtRound(origin, direction, length, volume);
    case ColliderVolume::Kind::Triangle:
      return CastAtTriangle(origin, direction, length, volume.axes[0], volume.axes[1], volume.axes[2]);
    default:
      return CastAtMesh(origin, direction, length, volume);
  }
}

// --- Overlaps ---

namespace {

/// A box or triangle by its corners and the directions that matter.
struct Polytope {
  explicit Polytope(const ColliderVolume& v) {
    if (v.kind == ColliderVolume::Kind::Triangle) {
      // Fills all eight places with corners 0, 1, 2, 0, 1, 2, 0, 1, so that Reach needs no case
      // for triangles; repeats do not change a minimum or maximum.
      for (int i = 0; i < 8; ++i) SetCorner(i, v.axes[i % 3]);
      edges = {v.axes[1] - v.axes[0], v.axes[2] - v.axes[1], v.axes[0] - v.axes[2]};
      faces = {Cross(edges[0], edges[1])};
      faceCount = 1;
      return;
    }
    // Opposite sides of a box are parallel, so its three axes serve as both edges and face
    // normals.
    edges = faces = v.axes;
    // The bits of i choose the signs: 5 is +x, -y, +z.
    for (int i = 0; i < 8; ++i)
      SetCorner(i, v.center + v.axes[0] * (i & 1 ? v.half.x : -v.half.x) + v.axes[1] * (i & 2 ? v.half.y : -v.half.y) +
                       v.axes[2] * (i & 4 ? v.half.z : -v.half.z));
  }
  void SetCorner(int i, Vector3 corner) { x[i] = corner.x, y[i] = corner.y, z[i] = corner.z; }

  /// All corners at once: this takes most of the time that triggers need.
  std::pair<float, float> Reach(Vector3 axis) const {
    std::array<float, 8> low, high;
    for (int i = 0; i < 8; ++i) low[i] = high[i] = x[i] * axis.x + y[i] * axis.y + z[i] * axis.z;
    // Folds the upper half onto the lower, 8 to 4 to 2 to 1, until the extremes stand at index 0.
    for (int half : {4, 2, 1})
      for (int i = 0; i < half; ++i) {
        low[i] = std::min(low[i], low[i + half]);
        high[i] = std::max(high[i], high[i + half]);
      }
    return {low[0], high[0]};
  }

  std::array<float, 8> x, y, z;  // of the corners; a triangle has some of them twice
  std::array<Vector3, 3> edges, faces;
  int faceCount = 3;
};

/// Convex bodies are apart exactly when some plane along a face, or along an edge of each, keeps them apart.
bool Meet(const Polytope& a, const Polytope& b) {
  const auto parts = [&](Vector3 axis) {
    // Parallel edges have a cross product near zero, where rounding could feign a gap.
    if (axis.SquaredLength() < 1e-12f) return false;
    const auto [aLow, aHigh] = a.Reach(axis);
    const auto [bLow, bHigh] = b.Reach(axis);
    // Strict, so bodies that just touch count as meeting.
    return aHigh < bLow || bHigh < aLow;
  };
  for (int i = 0; i < a.faceCount; ++i)
    if (parts(a.faces[i])) return false;
  for (int i = 0; i < b.faceCount; ++i)
    if (parts(b.faces[i])) return false;
  // Comes last as the largest group: two boxes have 6 face directions, but 9 pairs of edges.
  for (Vector3 e : a.edges)
    for (Vector3 f : b.edges)
      if (parts(Cross(e, f))) return false;
  return true;
}

/// Clearly within a box or a round volume. Most that share a trigger do, and it is quick to find out.
bool IsDeepWithin(const ColliderVolume& volume, Vector3 point) {
  // False does not mean outside: of a capsule only the sphere around its center is tested, and
  // triangles and meshes are not tested at all. The border leaves close cases to the exact test.
  constexpr float border = 0.001f;
  if (volume.kind == ColliderVolume::Kind::Round) return Distance(point, volume.center) < volume.radius - border;
  if (volume.kind != ColliderVolume::Kind::Box) return false;
  const Vector3 p = Within(volume, point);
  const auto isBetween = [](float at, float half) { return std::abs(at) < half - border; };
  return isBetween(p.x, volume.half.x) && isBetween(p.y, volume.half.y) && isBetween(p.z, volume.half.z);
}

}  // namespace

bool Overlap(const ColliderVolume& a, const ColliderVolume& b) {
  if (!a.bounds.Intersects(b.bounds)) return false;
  // If b is a mesh too, the call for each triangle swaps the two and cuts up b in turn.
  if (a.kind == ColliderVolume::Kind::Mesh)
    return AnyPiece(a, b.bounds, [&](const ColliderVolume& t) { return Overlap(t, b); });
  // Puts a mesh first, or else a round volume. Two round ones are not swapped, as that would never
  // end.
  if (b.kind == ColliderVolume::Kind::Mesh || b.kind == ColliderVolume::Kind::Round)
    if (a.kind != ColliderVolume::Kind::Round || b.kind == ColliderVolume::Kind::Mesh) return Overlap(b, a);
  // A center is a point of its own volume, so finding it deep in the other proves the overlap
  // without the longer test.
  const bool isDeep = IsDeepWithin(a, b.center) || IsDeepWithin(b, a.center);
  if (a.kind == ColliderVolume::Kind::Round)
    return a.radius > 0 && (isDeep || Measure(a.Bottom(), a.Top(), b).distance < a.radius);
  // Only boxes and triangles get this far, the two kinds that Polytope can hold.
  return isDeep || Meet(Polytope(a), Polytope(b));
}
