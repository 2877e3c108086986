/*
 * Passes what the game asks of a body on to the Bullet body that the solver keeps for it.
 * Velocities, pushes and sleep go through PhysicsWorld::Now(), so that waiting scene changes are
 * taken over first, and then through Pushable. Where that gives none, reads return zero or false
 * and writes do nothing. Enabling, disabling and the kinematic switch are only reported, through
 * Latest().
 */
#include "engine/physics/RigidBody.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/PhysicsWorld.h"

DESCRIBE(RigidBody, Component) {
  // Deriving from RigidBody gives access to its protected fields, so that they can be described
  // without being public.
  struct Own : RigidBody {
    using RigidBody::_centerOfMass;
    using RigidBody::_isKinematic;
  };
  FIELD(mass);
  FIELD(angularDrag);
  FIELD(usesGravity);
  FIELD(isRotationFrozen);
  FIELD(isSmoothed);
  field("isKinematic", &Own::_isKinematic);
  field("centerOfMass", &Own::_centerOfMass);
}

RigidBody::RigidBody() = default;
RigidBody::~RigidBody() = default;

void RigidBody::OnEnable() { PhysicsWorld::Latest().Add(*this); }
void RigidBody::OnDisable() { PhysicsWorld::Latest().Remove(*this); }

void RigidBody::SetKinematic(bool isKinematic) {
  if (isKinematic == _isKinematic) return;
  _isKinematic = isKinematic;
  if (_part) PhysicsWorld::Latest().Changed(*this);
}

// --- Velocity ---

/// The body as the solver has it, unless it is kinematic, or the number would do harm.
static btRigidBody* Writable(RigidBody& body, Vector3 value) {
  // Asked before the number is checked, so a bad value for a kinematic body is ignored without an
  // error.
  btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(body);
  if (!solid) return nullptr;
  if (!IsUsable(value)) {
    Log::Error("The body of \"", body.object.name, "\" was pushed by what is no number: nothing happens");
    return nullptr;
  }
  // Bullet does not move a sleeping body, so a new velocity would have no effect until something
  // else woke it.
  solid->activate(true);
  return solid;
}

Vector3 RigidBody::Velocity() {
  const btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(*this);
  return solid ? FromBullet(solid->getLinearVelocity()) : Vector3::Zero;
}
void RigidBody::SetVelocity(Vector3 velocity) {
  if (btRigidBody* solid = Writable(*this, velocity)) solid->setLinearVelocity(ToBullet(velocity));
}
Vector3 RigidBody::AngularVelocity() {
  const btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(*this);
  return solid ? FromBullet(solid->getAngularVelocity()) : Vector3::Zero;
}
void RigidBody::SetAngularVelocity(Vector3 velocity) {
  if (btRigidBody* solid = Writable(*this, velocity)) solid->setAngularVelocity(ToBullet(velocity));
}

// --- Pushes ---

static btVector3 ImpulseOf(const btRigidBody& solid, Vector3 push, PushKind kind) {
  switch (kind) {
    case PushKind::Force:
      return ToBullet(push * Clock::PhysicsStep);
    case PushKind::Acceleration:
      // Dividing by the inverse mass multiplies by the mass, which applying the impulse divides
      // out again. With a mass of 4 the push grows by 1 / 0.25 = 4, and the velocity changes by
      // push times step.
      return ToBullet(push * Clock::PhysicsStep) / solid.getInvMass();
    default:
      return ToBullet(push);
  }
}

void RigidBody::Push(Vector3 push, PushKind kind) {
  if (btRigidBody* solid = Writable(*this, push)) solid->applyCentralImpulse(ImpulseOf(*solid, push, kind));
}
void RigidBody::PushLocal(Vector3 push, PushKind kind) { Push(object.DirectionToWorld(push), kind); }
void RigidBody::PushAt(Vector3 push, Vector3 worldPoint, PushKind kind) {
  // Writable checks one vector, so an unusable point is handed over in place of the push and is
  // refused in the same way.
  btRigidBody* solid = Writable(*this, IsUsable(worldPoint) ? push : worldPoint);
  if (solid)
    solid->applyImpulse(ImpulseOf(*solid, push, kind), ToBullet(worldPoint) - solid->getCenterOfMassPosition());
}

// --- Centre of mass and sleep ---

Vector3 RigidBody::CenterOfMass() {
  // A centre that was set is known without the solver, so it is also right for a kinematic or
  // disabled body.
  if (_centerOfMass) return *_centerOfMass;
  const btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(*this);
  return solid ? object.PointToLocal(FromBullet(solid->getCenterOfMassPosition())) : Vector3::Zero;
}
void RigidBody::SetCenterOfMass(Vector3 center) {
  if (!IsUsable(center)) return Log::Error("The centre of mass of \"", object.name, "\" is no number: it stays");
  _centerOfMass = center;
  if (_part) PhysicsWorld::Now().GetSolver().Changed(*this);
}

bool RigidBody::IsAsleep() {
  const btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(*this);
  return solid && !solid->isActive();
}
void RigidBody::Sleep() {
  btRigidBody* solid = PhysicsWorld::Now().GetSolver().Pushable(*this);
  if (!solid) return;
  solid->clearForces();
  solid->setLinearVelocity({0, 0, 0});
  solid->setAngularVelocity({0, 0, 0});
  // Forced, because setActivationState leaves a body alone whose deactivation is disabled. The
  // next write through Writable wakes it.
  solid->forceActivationState(ISLAND_SLEEPING);
}
