/*
 * Remembers how an object stands to its connected body on waking, and can turn it back within its
 * angle limits. While enabled, the joint is listed with the solver's Joints, which read the same
 * rest pose and limits.
 */
#include "engine/physics/joints/Joint.h"

#include <algorithm>
#include <cmath>

#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/RigidBody.h"

DESCRIBE(Joint, Component) {
  FIELD(connectedBody).Required();
  FIELD(lowestAngles);
  FIELD(highestAngles);
}

void Joint::Wake() {
  const SceneObject& other = connectedBody->object;
  _restPosition = other.DirectionToLocal(object.Position() - other.Position());
  _restRotation = other.Rotation().Inverse() * object.Rotation();
}

/// The angles are those of the solver: about x, then about the turned y, then about the turned z.
void Joint::TurnIntoLimits() {
  const Quaternion rest = connectedBody->object.Rotation() * _restRotation;
  const Quaternion turn = rest.Inverse() * object.Rotation();
  const Vector3 right = turn * Vector3::Right, up = turn * Vector3::Up, forward = turn * Vector3::Forward;
  // Undoes a turn made of x, y and z in that order. A forward of (0, -0.5, 0.87) gives 30 degrees
  // about x. At 90 degrees about y, x and z could no longer be told apart.
  const float x = std::clamp(Degrees(std::atan2(-forward.y, forward.z)), lowestAngles.x, highestAngles.x);
  // Rounding can leave the value just above 1, where asin has no answer.
  const float y = std::clamp(Degrees(std::asin(std::clamp(forward.x, -1.0f, 1.0f))), lowestAngles.y, highestAngles.y);
  const float z = std::clamp(Degrees(std::atan2(-up.x, right.x)), lowestAngles.z, highestAngles.z);
  object.SetRotation(rest * Quaternion::Euler(x, 0, 0) * Quaternion::Euler(0, y, 0) * Quaternion::Euler(0, 0, z));
}

void Joint::OnEnable() { PhysicsWorld::Latest().GetSolver().GetJoints().Add(*this); }
void Joint::OnDisable() { PhysicsWorld::Latest().GetSolver().GetJoints().Remove(*this); }
