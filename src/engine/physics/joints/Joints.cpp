/*
 * Turns enabled joints into Bullet constraints. Add only lists a joint as loose; Tie makes the
 * constraint once both bodies are dynamic, and Loosen takes it away while the joint stays listed
 * for the next Tie.
 */
#include "engine/physics/joints/Joints.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/Joint.h"

Joints::Joints(btDiscreteDynamicsWorld& world) : _world(world) {}
Joints::~Joints() = default;

void Joints::Add(Joint& joint) { _links.push_back({&joint, nullptr}); }

// The joint must have been added before.
void Joints::Remove(const Joint& joint) {
  const auto link = std::ranges::find(_links, &joint, &Link::joint);
  Loosen(*link);
  _links.erase(link);
}

// Call this while the solid still exists, since constraints refer to it directly.
void Joints::Loosen(const BodyPart& body) {
  if (body.solid->getNumConstraintRefs() == 0) return;
  for (Link& link : _links)
    if (link.constraint && (&link.constraint->getRigidBodyA() == body.solid.get() ||
                            &link.constraint->getRigidBodyB() == body.solid.get()))
      Loosen(link);
}

void Joints::Loosen(Link& link) {
  // The world holds a bare pointer, so it must let go before the constraint is destroyed.
  if (link.constraint) _world.removeConstraint(link.constraint.get());
  link.constraint.reset();
}

void Joints::Tie() {
  for (Link& link : _links)
    if (!link.constraint) Tie(link);
}

BodyPart* Joints::DynamicPartOf(const RigidBody* body) {
  return body && !body->IsKinematic() ? body->_part.get() : nullptr;
}

void Joints::Tie(Link& link) {
  const Joint& joint = *link.joint;
  BodyPart* own = DynamicPartOf(joint.object.Find<RigidBody>().Get());
  BodyPart* other = DynamicPartOf(joint.connectedBody.Get());
  if (!own || !other || own == other) return;

  // Bullet places a body by its centre of mass. With a centre at (0, 0.5, 0), the object's origin
  // lies at (0, -0.5, 0).
  const btTransform inOwn(btQuaternion::getIdentity(), ToBullet(-own->center));
  const btTransform inOther(ToBullet(joint._restRotation), ToBullet(joint._restPosition - other->center));
  // No linear limits are set: Bullet's default of zero holds the two points together.
  auto constraint = std::make_unique<btGeneric6DofConstraint>(*own->solid, *other->solid, inOwn, inOther, true);
  constraint->setAngularLowerLimit(ToBullet(joint.lowestAngles * Radians(1)));
  constraint->setAngularUpperLimit(ToBullet(joint.highestAngles * Radians(1)));
  // Bullet counts a constraint among a body's references only with this flag, and the early return
  // in Loosen relies on that count.
  _world.addConstraint(constraint.get(), /*disableCollisionsBetweenLinkedBodies=*/true);
  link.constraint = std::move(constraint);
}
