/*
 * Turns collider volumes into Bullet shapes and poses, and compares and measures volumes. Size
 * goes into the shape and place and turn into the pose, so MakeShape and PoseOf must be given the
 * same volume to fit together.
 */
#include "engine/physics/SolidShape.h"

#include <btBulletCollisionCommon.h>

#include <algorithm>

#include "engine/physics/Bullet.h"
#include "engine/physics/TriangleMesh.h"

static Quaternion TurnOf(const ColliderVolume& v) {
  // Bullet's capsule stands along y, so its pose has to turn up into the direction of half.
  if (v.kind == ColliderVolume::Kind::Round) return Quaternion::FromTo(Vector3::Up, v.half);
  return Quaternion::Look(v.axes[2], v.axes[1]);
}

btTransform PoseOf(const ColliderVolume& v) { return btTransform(ToBullet(TurnOf(v)), ToBullet(v.center)); }

static Vector3 ScaleOf(const ColliderVolume& mesh) {
  return {mesh.axes[0].Length(), mesh.axes[1].Length(), mesh.axes[2].Length()};
}

std::unique_ptr<btCollisionShape> MakeShape(const ColliderVolume& v, bool isPiece) {
  constexpr float thinnest = 0.001f;
  if (v.kind == ColliderVolume::Kind::Box)
    return std::make_unique<btBoxShape>(
        btVector3(std::max(v.half.x, thinnest), std::max(v.half.y, thinnest), std::max(v.half.z, thinnest)));
  if (v.kind == ColliderVolume::Kind::Round) {
    const float radius = std::max(v.radius, thinnest);
    if (v.half.Length() == 0) return std::make_unique<btSphereShape>(radius);
    // Bullet counts the height between the centres of the caps: a half of length 0.5 and a radius
    // of 0.3 give 1, and 1.6 from tip to tip.
    return std::make_unique<btCapsuleShape>(radius, 2 * v.half.Length());
  }
  const Vector3 scale = ScaleOf(v);
  // Bullet's triangle meshes are for bodies that do not move dynamically, so a piece gets a convex
  // hull instead. The scaled shape only refers to the mesh's own, which must outlive it.
  if (!isPiece) return std::make_unique<btScaledBvhTriangleMeshShape>(&v.mesh->Shape(), ToBullet(scale));
  auto hull = std::make_unique<btConvexHullShape>();
  for (Vector3 corner : v.mesh->Corners()) hull->addPoint(ToBullet(Scaled(corner, scale)), false);
  // The points were added without updating the bounds, so this does it once for all.
  hull->recalcLocalAabb();
  return hull;
}

bool IsAlike(const ColliderVolume& a, const ColliderVolume& b) {
  if (a.kind != b.kind || a.radius != b.radius || a.mesh != b.mesh) return false;
  if (a.kind == ColliderVolume::Kind::Round) return std::abs(a.half.Length() - b.half.Length()) < 1e-5f;
  return a.kind == ColliderVolume::Kind::Box ? a.half == b.half : ScaleOf(a) == ScaleOf(b);
}

ColliderVolume Within(ColliderVolume v, Vector3 position, const Quaternion& rotation) {
  const Quaternion back = rotation.Inverse();
  v.center = back * (v.center - position);
  // Only here is half a direction; a box measures it along its own axes, so it stays.
  if (v.kind == ColliderVolume::Kind::Round) v.half = back * v.half;
  for (Vector3& axis : v.axes) axis = back * axis;
  return v;
}

bool IsNear(const ColliderVolume& a, const ColliderVolume& b) {
  // Compared with squared lengths, so this allows a millimetre.
  constexpr float far = 1e-6f;
  return IsAlike(a, b) && (a.center - b.center).SquaredLength() < far && (a.half - b.half).SquaredLength() < far &&
         (a.axes[1] - b.axes[1]).SquaredLength() < far && (a.axes[2] - b.axes[2]).SquaredLength() < far;
}

static Vector3 HalfSizeOf(const ColliderVolume& v) {
  return v.kind == ColliderVolume::Kind::Box ? v.half : v.bounds.extents;
}

float ThicknessOf(const ColliderVolume& v) {
  const Vector3 half = HalfSizeOf(v);
  return v.kind == ColliderVolume::Kind::Round ? v.radius : std::min({half.x, half.y, half.z});
}

// Half sizes multiplied give an eighth of the box: 1, 2 and 3 make 6, not 48.
float SizeOf(const ColliderVolume& v) {
  const Vector3 half = HalfSizeOf(v);
  return half.x * half.y * half.z;
}
