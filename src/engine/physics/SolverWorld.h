#pragma once

#include <btBulletDynamicsCommon.h>

#include "engine/physics/PhysicsSolver.h"

/// What the user index of a solid says about its user pointer.
enum BehindSolid { OneCollider, WholeBody };

/// The first of a solid's colliders for which the test holds, or none.
template <typename Test>
ColliderPart* FindCollider(const btCollisionObject& solid, const Test& test) {
  if (solid.getUserIndex() == OneCollider) {
    auto* only = static_cast<ColliderPart*>(solid.getUserPointer());
    return test(*only) ? only : nullptr;
  }
  for (ColliderPart* piece : static_cast<BodyPart*>(solid.getUserPointer())->pieces)
    if (test(*piece)) return piece;
  return nullptr;
}

/// Leaves out the pairs that do not touch.
class SolidDispatcher final : public btCollisionDispatcher {
 public:
  using btCollisionDispatcher::btCollisionDispatcher;
  bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override;
  bool needsResponse(const btCollisionObject* a, const btCollisionObject* b) override;
};

/// Stops fast bodies at what they would pass through within a step, and knows how fast the game moves the others, which
/// bounds how they push.
class SolverWorld final : public btDiscreteDynamicsWorld {
 public:
  using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;

  /// What the game moves stands where it did at `placedTime`, the end of the last frame.
  void Step(double placedTime);

 private:
  void saveKinematicState(btScalar time) override;
  void integrateTransforms(btScalar time) override;
  void solveConstraints(btContactSolverInfo& info) override;
  float FreeShare(const btRigidBody& solid, const btTransform& to) const;

  double _placedTime = 0;
  double _sinceFrame = 0;    // how far this step is ahead of that time
  double _secondsMoved = 0;  // between the last two frames with steps; none in further steps of one
};
