/*
 * Turns the settings of box, sphere, capsule and mesh colliders into volumes in the world, and
 * tells the physics world when they come, go or change. InWorld computes from the object's
 * transform and the fields at each call and stores nothing, so it also works for a disabled
 * collider. The setters write their field first and then call Changed, so the world is told of a
 * value that is already in place.
 */
#include "engine/physics/Collider.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/TriangleMesh.h"
#include "engine/picture/Mesh.h"

// Own only opens up protected fields: a using-declaration names the same member, so &Own::_center
// is still a pointer to a member of Collider and no Own object is needed.
DESCRIBE(Collider, Component) {
  struct Own : Collider {
    using Collider::_center;
    using Collider::_isTrigger;
  };
  field("isTrigger", &Own::_isTrigger);
  field("center", &Own::_center);
  FIELD(friction);
  FIELD(bounce);
}

DESCRIBE(BoxCollider, Collider) {
  struct Own : BoxCollider {
    using BoxCollider::_size;
  };
  field("size", &Own::_size);
}

DESCRIBE(SphereCollider, Collider) {
  struct Own : SphereCollider {
    using SphereCollider::_radius;
  };
  field("radius", &Own::_radius);
}

DESCRIBE(CapsuleCollider, Collider) {
  struct Own : CapsuleCollider {
    using CapsuleCollider::_direction;
    using CapsuleCollider::_height;
    using CapsuleCollider::_radius;
  };
  field("radius", &Own::_radius);
  field("height", &Own::_height);
  field("direction", &Own::_direction);
}

DESCRIBE(MeshCollider, Collider) {
  struct Own : MeshCollider {
    using MeshCollider::_mesh;
  };
  field("mesh", &Own::_mesh);
}

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::OnEnable() { PhysicsWorld::Latest().Add(*this); }
void Collider::OnDisable() { PhysicsWorld::Latest().Remove(*this); }
void Collider::Changed() { PhysicsWorld::Latest().Changed(*this); }

// InWorld does not read this flag, but ColliderPart has an isTrigger of its own, so the world has
// to be told here too.
void Collider::SetTrigger(bool isTrigger) {
  _isTrigger = isTrigger;
  Changed();
}
void Collider::SetCenter(Vector3 center) {
  _center = center;
  Changed();
}

Bounds Collider::WorldBounds() const { return InWorld().bounds; }

// The result of Now() is dropped; it has to run before _part is read, so that the answer shows
// whatever it brings up to date. _part is null while the collider is disabled.
Ref<RigidBody> Collider::Body() const {
  PhysicsWorld::Now();
  return _part ? _part->body : nullptr;
}

// Looks by address in its own list alone, so a.Ignores(b) by itself does not answer b.Ignores(a).
bool Collider::Ignores(const Collider& other) const {
  return std::ranges::any_of(_ignored, [&](const Ref<Collider>& c) { return c.Get() == &other; });
}

// --- The shapes ---

static Vector3 Magnitude(Vector3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }

void BoxCollider::SetSize(Vector3 size) {
  _size = size;
  Changed();
}

// Magnitude keeps the half size from going negative under a mirroring scale, as clamping between
// -half and half needs. Size (2, 1, 1) at scale (-1, 3, 1) gives half (1, 1.5, 0.5).
ColliderVolume BoxCollider::InWorld() const {
  return ColliderVolume::Box(object.PointToWorld(_center), object.Rotation(),
                             Magnitude(Scaled(_size, object.WorldScale())) * 0.5f);
}

void SphereCollider::SetRadius(float radius) {
  _radius = radius;
  Changed();
}

ColliderVolume SphereCollider::InWorld() const {
  const Vector3 scale = Magnitude(object.WorldScale());
  return ColliderVolume::Round(object.PointToWorld(_center), Vector3::Zero,
                               std::abs(_radius) * std::max({scale.x, scale.y, scale.z}));
}

void CapsuleCollider::SetRadius(float radius) {
  _radius = radius;
  Changed();
}
void CapsuleCollider::SetHeight(float height) {
  _height = height;
  Changed();
}
void CapsuleCollider::SetDirection(Axis direction) {
  _direction = direction;
  Changed();
}

ColliderVolume CapsuleCollider::InWorld() const {
  const Vector3 scale = Magnitude(object.WorldScale());
  const Vector3 axis = _direction == Axis::X ? Vector3::Right : _direction == Axis::Y ? Vector3::Up : Vector3::Forward;
  const float along = Dot(scale, axis);
  const Vector3 across = scale - axis * along;
  const float radius = std::abs(_radius) * std::max({across.x, across.y, across.z});
  const float half = std::max(std::abs(_height) * along / 2 - radius, 0.0f);
  return ColliderVolume::Round(object.PointToWorld(_center), object.DirectionToWorld(axis) * half, radius);
}

void MeshCollider::SetMesh(const Ref<Mesh>& mesh) {
  _mesh = mesh;
  Changed();
}

ColliderVolume MeshCollider::InWorld() const {
  auto triangles = _mesh ? TriangleMesh::Of(*_mesh) : nullptr;
  if (!triangles) return ColliderVolume::Round(object.PointToWorld(_center), Vector3::Zero, 0);  // nothing can touch it
  Matrix toWorld = object.ToWorld();
  // Replacing the translation by the transformed center shifts the mesh by _center in its own
  // space. At scale 2 and position 5, a center of 1 gives 7, and a vertex at 1 lands at 9 = 2 * (1
  // + 1) + 5.
  const Vector3 origin = toWorld.TransformPoint(_center);
  toWorld[12] = origin.x;
  toWorld[13] = origin.y;
  toWorld[14] = origin.z;
  return ColliderVolume::Mesh(std::move(triangles), toWorld);
}
