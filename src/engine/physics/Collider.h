#pragma once

#include <memory>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"

class Mesh;
class RigidBody;
struct ColliderPart;
struct ColliderVolume;

/// A shape that others touch, enter and meet with rays. It belongs to the nearest RigidBody on its object or above.
/// Sizes are lengths in the object's own space and follow its scale. Whatever changes counts for the very next query.
class Collider : public Component {
 public:
  Collider();
  ~Collider() override;

  float friction = 0.6f;
  float bounce = 0;  // 1 gives all the speed back

  /// Solids block. Triggers let everything pass and tell who enters, stays and leaves. Queries report both.
  bool IsTrigger() const { return _isTrigger; }
  void SetTrigger(bool isTrigger);
  Vector3 Center() const { return _center; }
  void SetCenter(Vector3 center);

  /// In the world; also of a disabled one.
  Bounds WorldBounds() const;
  /// The body that it belongs to, or none. A disabled one belongs to none.
  Ref<RigidBody> Body() const;
  /// Whether its object was moved while it was enabled: two that never were tell nothing of each other.
  bool HasMoved() const { return _hasMoved; }
  bool Ignores(const Collider& other) const;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  /// Where it stands now.
  virtual ColliderVolume InWorld() const = 0;
  /// After every write that InWorld depends on.
  void Changed();

  Vector3 _center;
  bool _isTrigger = false;
  std::unique_ptr<ColliderPart> _part;  // what the world knows of it, while it is enabled

 private:
  friend class Physics;
  friend class PhysicsSolver;
  friend class PhysicsWorld;
  std::vector<Ref<Collider>> _ignored;
  bool _hasMoved = false;
};

class BoxCollider : public Collider {
 public:
  Vector3 Size() const { return _size; }
  void SetSize(Vector3 size);

 protected:
  ColliderVolume InWorld() const override;
  Vector3 _size = Vector3::One;
};

/// Stays round: follows the largest part of the scale.
class SphereCollider : public Collider {
 public:
  float Radius() const { return _radius; }
  void SetRadius(float radius);

 protected:
  ColliderVolume InWorld() const override;
  float _radius = 0.5f;
};

/// A cylinder with round ends, which count to its height; one lower than two radii is a sphere.
class CapsuleCollider : public Collider {
 public:
  float Radius() const { return _radius; }
  void SetRadius(float radius);
  float Height() const { return _height; }
  void SetHeight(float height);
  Axis Direction() const { return _direction; }
  void SetDirection(Axis direction);

 protected:
  ColliderVolume InWorld() const override;
  float _radius = 0.5f;
  float _height = 2;
  Axis _direction = Axis::Y;
};

/// The triangles of a mesh: hollow, and met by rays from outside only. Below a dynamic body it is the hull around them.
class MeshCollider : public Collider {
 public:
  Ref<Mesh> GetMesh() const { return _mesh; }
  void SetMesh(const Ref<Mesh>& mesh);

 protected:
  ColliderVolume InWorld() const override;
  Ref<Mesh> _mesh;
};
