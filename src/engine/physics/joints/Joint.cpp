#include "engine/physics/joints/Joint.h"

#include "engine/core/content/Describe.h"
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

void Joint::OnEnable() { PhysicsWorld::Latest().GetSolver().GetJoints().Add(*this); }
void Joint::OnDisable() { PhysicsWorld::Latest().GetSolver().GetJoints().Remove(*this); }
