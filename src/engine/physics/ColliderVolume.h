#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>

#include "engine/maths/Maths.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Shapes.h"

class TriangleMesh;

/// A collider's shape as it stands in the world. The few shapes of the game are measured here exactly: general convex
/// casts stop up to a centimetre early and round off edges, on which characters stand.
struct ColliderVolume {
  enum class Kind : uint8_t { Box, Round, Triangle, Mesh };

  static ColliderVolume Box(Vector3 center, const Quaternion& rotation, Vector3 halfSize);
  /// A sphere or capsule: all points near a segment, which reaches from the centre by `half` to both sides.
  static ColliderVolume Round(Vector3 center, Vector3 half, float radius);
  static ColliderVolume Triangle(Vector3 a, Vector3 b, Vector3 c);
  static ColliderVolume Mesh(std::shared_ptr<const TriangleMesh> mesh, const Matrix& toWorld);

  Kind kind = Kind::Box;
  float radius = 0;
  Vector3 center;
  Vector3 half;                 // of a box along its axes, of a round one in the world
  std::array<Vector3, 3> axes;  // of a box, of length 1; of a mesh, as its scale makes them; of a triangle, its corners
  std::shared_ptr<const TriangleMesh> mesh;
  Bounds bounds;

  Vector3 Top() const { return center + half; }
  Vector3 Bottom() const { return center - half; }
};

/// From a volume to the nearest point of a segment.
struct VolumeGap {
  float distance = Infinity;  // 0 where the segment reaches into the volume
  Vector3 normal;             // length 1, zero where the distance is
  Vector3 point;              // on the volume
  Vector3 corePoint;          // on the segment
};
VolumeGap Measure(Vector3 from, Vector3 to, const ColliderVolume& convex);

struct VolumeHit {
  float distance = Infinity;
  Vector3 normal;
  int triangle = -1;  // of a mesh, with the place in it
  Vector2 place;
};
/// Where a ray of length 1 per unit enters the volume within the length, unless it starts inside.
std::optional<VolumeHit> Cast(Vector3 origin, Vector3 direction, float length, const ColliderVolume& volume);

bool Overlap(const ColliderVolume& a, const ColliderVolume& b);

/// The convex volumes that make up one: itself, or those triangles of a mesh that reach into the bounds.
/// Stops where the function answers true, and says so.
bool AnyPiece(const ColliderVolume& volume, const Bounds& within,
              const std::function<bool(const ColliderVolume&)>& function);
