#pragma once

#include <BulletCollision/CollisionShapes/btCollisionShape.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <map>
#include <memory>
#include <vector>

#include "engine/physics/Collision.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/joints/Joints.h"

class btCollisionConfiguration;
class btCollisionDispatcher;
class btCompoundShape;
class btSequentialImpulseConstraintSolver;
class SolverWorld;
struct BodyPart;
struct btDbvtBroadphase;

/// A solid collider as the solver knows it: a body of its own, or a piece of a dynamic one.
struct SolidPart {
  ColliderVolume volume;  // in the world; of a piece, as seen from its body
  std::unique_ptr<btCollisionShape> shape;
  std::unique_ptr<btRigidBody> own;
  BodyPart* whole = nullptr;
  bool isBehind = false;  // its own body is still where it stood when the last dynamic one went
};

/// What stands behind an enabled RigidBody.
struct BodyPart {
  explicit BodyPart(RigidBody& b);
  ~BodyPart();

  RigidBody& body;
  std::vector<ColliderPart*> pieces;  // while it is dynamic; the oldest first
  std::unique_ptr<btCompoundShape> shape;
  std::unique_ptr<btRigidBody> solid;  // its origin is the centre of mass
  Vector3 center;                      // of mass: from the object's position, turned with it
  Vector3 position;                    // of the object, when both last agreed
  Quaternion rotation;
  float shownAgo = 0;  // seconds by which its object is behind
  float mass = 0;      // that the solver reckons with
};

/// What happened between two solid colliders in a step.
struct SolidTouch {
  enum class Kind : uint8_t { Begins, Lasts, Ends };
  Kind kind = Kind::Begins;
  Ref<Collider> a, b;
  std::vector<ContactPoint> contacts;  // normals out of b
  Vector3 impulse;                     // on a
};

/// Moves the dynamic bodies and finds out which solids touch.
class PhysicsSolver {
 public:
  PhysicsSolver();
  ~PhysicsSolver();

  /// A collider is new or has changed.
  void Place(ColliderPart& part);
  void Remove(ColliderPart& part);
  void Add(RigidBody& body);
  void Remove(RigidBody& body);
  /// It became dynamic or kinematic, or has another centre of mass.
  void Changed(RigidBody& body);
  /// Somebody may have written the pose of its object.
  void PoseChanged(RigidBody& body);
  /// The body, ready to be pushed; none while it is kinematic or disabled.
  btRigidBody* Pushable(RigidBody& body);
  Joints& GetJoints() { return _joints; }

  /// A frame ends: the game has moved what it moves.
  void Settle();
  /// One step, and what touched in it, in a fixed order: as far as some component listens.
  std::vector<SolidTouch> Step();

  /// The objects of smoothed bodies stand where these were so long before the end of the last step.
  void ShowSmoothed(float secondsAgo);

  Vector3 Gravity() const { return _gravity; }
  void SetGravity(Vector3 gravity);

 private:
  using SolidTouches = std::map<std::pair<int, int>, SolidTouch>;  // by the colliders' numbers

  void AddOwn(ColliderPart& part);
  void MoveOwn(ColliderPart& part);
  void CatchUp();
  void WakeNeighbours(const ColliderPart& part);
  void Assemble(BodyPart& part);
  void Prepare(BodyPart& part);
  void ShowPose(BodyPart& part, const btTransform& pose);
  void ReadPoses();
  SolidTouches ReadTouches() const;

  std::unique_ptr<btCollisionConfiguration> _configuration;
  std::unique_ptr<btCollisionDispatcher> _dispatcher;
  std::unique_ptr<btDbvtBroadphase> _broadphase;
  std::unique_ptr<btSequentialImpulseConstraintSolver> _constraints;
  std::unique_ptr<SolverWorld> _world;
  Joints _joints;
  std::vector<BodyPart*> _bodies;  // in order of enabling
  SolidTouches _touches;
  Vector3 _gravity{0, -9.81f, 0};
  double _placedTime = 0;  // when the game last moved what it moves
  bool _isIdle = true;     // no dynamic body, nothing to reckon
};
