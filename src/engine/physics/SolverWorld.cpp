#include "engine/physics/SolverWorld.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionShapes/btUniformScalingShape.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SolidShape.h"

namespace {

// --- Who touches whom ---

bool MayTouch(const ColliderPart& a, const ColliderPart& b) {
  if (!MayMeet(a, b)) return false;
  // Passengers keep solid colliders below the vehicle that carries them.
  return !a.body || !b.body || !(a.body->object.IsBelow(b.body->object) || b.body->object.IsBelow(a.body->object));
}

bool MayTouch(const btCollisionObject& a, const btCollisionObject& b) {
  return FindCollider(a, [&](const ColliderPart& first) {
    return FindCollider(b, [&](const ColliderPart& second) { return MayTouch(first, second); });
  });
}

ColliderPart* ColliderOf(const btCollisionShape& shape) { return static_cast<ColliderPart*>(shape.getUserPointer()); }
ColliderPart& ColliderOf(const btCollisionObjectWrapper* piece) {
  while (!piece->getCollisionShape()->getUserPointer()) piece = piece->m_parent;  // a triangle names none
  return *ColliderOf(*piece->getCollisionShape());
}

bool MayShapesTouch(const btCollisionShape* a, const btCollisionShape* b) {
  return MayTouch(*ColliderOf(*a), *ColliderOf(*b));
}

bool Glides(const ColliderPart& part) { return part.body && part.body->IsKinematic() && part.body->glide; }

/// Notes in a new contact which colliders it belongs to, and how they rub and bounce.
bool NoteContact(btManifoldPoint& contact, const btCollisionObjectWrapper* a, int, int,
                 const btCollisionObjectWrapper* b, int, int) {
  const ColliderPart &first = ColliderOf(a), &second = ColliderOf(b);
  contact.m_index0 = first.number;
  contact.m_index1 = second.number;
  contact.m_combinedFriction = (first.collider.friction + second.collider.friction) / 2;
  // What is moved elsewhere, and will never feel this touch, gives its own speed and no more.
  const bool isShared = !Glides(first) && !Glides(second);
  contact.m_combinedRestitution = isShared ? (first.collider.bounce + second.collider.bounce) / 2 : 0;
  return true;
}

// The library asks for these as globals: the same functions for all clients, set before any begins.
const bool areCallbacksSet = [] {
  gContactAddedCallback = &NoteContact;
  gCompoundChildShapePairCallback = &MayShapesTouch;
  gCompoundCompoundChildShapePairCallback = &MayShapesTouch;
  return true;
}();

}  // namespace

bool SolidDispatcher::needsCollision(const btCollisionObject* a, const btCollisionObject* b) {
  return btCollisionDispatcher::needsCollision(a, b) && MayTouch(*a, *b);
}
bool SolidDispatcher::needsResponse(const btCollisionObject* a, const btCollisionObject* b) {
  return btCollisionDispatcher::needsResponse(a, b) && MayTouch(*a, *b);
}

// --- What the game moves ---

void SolverWorld::Step(double placedTime) {
  _secondsMoved = placedTime - std::exchange(_placedTime, placedTime);
  // Steps end at whole multiples of their length, and frames at any time.
  if (_secondsMoved > 0) _sinceFrame = -std::fmod(placedTime + 1e-6, Clock::PhysicsStep);
  _sinceFrame += Clock::PhysicsStep;
  stepSimulation(Clock::PhysicsStep, 0, Clock::PhysicsStep);
}

/// It came here in the time of a frame, not of a step.
void SolverWorld::saveKinematicState(btScalar) {
  for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
    btRigidBody& solid = *m_nonStaticRigidBodies[i];
    if (!solid.isKinematicObject() || !solid.isActive()) continue;
    if (_secondsMoved > 0) solid.saveKinematicState(static_cast<btScalar>(_secondsMoved));
    const auto& part = *static_cast<const ColliderPart*>(solid.getUserPointer());
    if (!Glides(part)) continue;
    btTransform pose = PoseOf(part.solid->volume);
    pose.getOrigin() += ToBullet(*part.body->glide * static_cast<float>(_sinceFrame));
    solid.setWorldTransform(pose);
    solid.setLinearVelocity(ToBullet(*part.body->glide));
    solid.setAngularVelocity({0, 0, 0});
  }
}

namespace {

/// A body that touches what is moved elsewhere, before the step.
struct Pushed {
  btRigidBody& body;
  btVector3 glide;
  btVector3 velocity = body.getLinearVelocity();
  float spin = body.getAngularVelocity().length();

  /// Late news may put the other deep into it at once: it would leave with a multiple of that speed, or for the sky.
  void Bound(const std::vector<Pushed>& all) const {
    constexpr float mostUp = 1, mostSpin = 4;
    const auto fastest = [&](const btVector3& way) {  // of all that push it: one may crawl beside it as another hits it
      float speed = velocity.dot(way);
      for (const Pushed& one : all)
        if (&one.body == &body) speed = std::max(speed, one.glide.dot(way));
      return speed;
    };
    btVector3 now = body.getLinearVelocity();
    if (!glide.fuzzyZero()) {
      const btVector3 way = glide.normalized();
      now -= way * std::max(now.dot(way) - fastest(way), 0.0f);
    }
    now.setY(std::min(now.y(), std::max(fastest({0, 1, 0}), mostUp)));
    body.setLinearVelocity(now);
    const btVector3 turn = body.getAngularVelocity();
    body.setAngularVelocity(turn * std::min(std::max(spin, mostSpin) / std::max(turn.length(), mostSpin), 1.0f));
  }
};

}  // namespace

void SolverWorld::solveConstraints(btContactSolverInfo& info) {
  constexpr float lightest = 55;  // balls and dolls fly as they are hit, and the lightest helicopter does not
  std::vector<Pushed> pushed;
  for (int i = 0; i < getDispatcher()->getNumManifolds(); ++i) {
    const btPersistentManifold& pair = *getDispatcher()->getManifoldByIndexInternal(i);
    const btCollisionObject *other = pair.getBody0(), *whole = pair.getBody1();
    if (other->getUserIndex() == WholeBody) std::swap(other, whole);
    if (pair.getNumContacts() == 0 || other->getUserIndex() == WholeBody || whole->getUserIndex() != WholeBody)
      continue;
    const auto& part = *static_cast<const ColliderPart*>(other->getUserPointer());
    const auto& hit = *static_cast<const BodyPart*>(whole->getUserPointer());
    if (Glides(part) && hit.mass >= lightest) pushed.push_back({*hit.solid, ToBullet(*part.body->glide)});
  }
  btDiscreteDynamicsWorld::solveConstraints(info);
  for (const Pushed& one : pushed) one.Bound(pushed);
}

// --- Fast bodies ---

namespace {

constexpr float skin = 0.1f;  // of a piece's thickness

/// The first thing on its way that a piece would pass through.
struct Obstacle final : btCollisionWorld::ConvexResultCallback {
  Obstacle(const btCollisionObject& s, const btVector3& w, float t) : solid(s), way(w), thickness(t) {}
  bool needsCollision(btBroadphaseProxy* proxy) const override {
    const auto& other = *static_cast<const btCollisionObject*>(proxy->m_clientObject);
    return &other != &solid && MayTouch(solid, other);
  }
  btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool isWorldNormal) override {
    const btVector3 normal = isWorldNormal
                                 ? hit.m_hitNormalLocal
                                 : hit.m_hitCollisionObject->getWorldTransform().getBasis() * hit.m_hitNormalLocal;
    // Contacts hold it back from what it touches already. Stopped again, it would be caught there with all its speed.
    const bool isHeadOn = -way.dot(normal) > 0.95f * way.length();
    const bool isTouched = hit.m_hitFraction * way.length() < skin * thickness;
    if (isTouched && !isHeadOn) return m_closestHitFraction;
    // Once deep in a low wall, it would be pushed up and over it.
    const bool isWall = hit.m_hitCollisionObject->isStaticObject() && std::abs(normal.y()) < 0.3f;
    // What it only grazes or touches at the end is left to the usual contacts.
    const float deepest = isWall ? thickness / 2 : thickness;
    if (-way.dot(normal) * (1 - hit.m_hitFraction) > deepest) m_closestHitFraction = hit.m_hitFraction;
    return m_closestHitFraction;
  }

  const btCollisionObject& solid;
  btVector3 way;
  float thickness;
};

}  // namespace

void SolverWorld::integrateTransforms(btScalar time) {
  for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
    btRigidBody& solid = *m_nonStaticRigidBodies[i];
    if (!solid.isActive() || solid.isStaticOrKinematicObject()) continue;
    btTransform to;
    solid.predictIntegratedTransform(time, to);
    const float share = FreeShare(solid, to);
    if (share < 1) solid.predictIntegratedTransform(time * share, to);
    solid.proceedToTransform(to);
  }
}

/// How much of its way a body can go.
float SolverWorld::FreeShare(const btRigidBody& solid, const btTransform& to) const {
  const btVector3 way = to.getOrigin() - solid.getWorldTransform().getOrigin();
  const btCompoundShape& pieces = *static_cast<const BodyPart*>(solid.getUserPointer())->shape;
  float share = 1;
  for (int i = 0; i < pieces.getNumChildShapes(); ++i) {
    const float thickness = ThicknessOf(ColliderOf(*pieces.getChildShape(i))->solid->volume);
    if (way.length2() <= thickness * thickness / 4) continue;
    Obstacle obstacle(solid, way, thickness);
    const btTransform start = solid.getWorldTransform() * pieces.getChildTransform(i);
    const btTransform end(start.getBasis(), start.getOrigin() + way);
    // Only its core is swept: its skin would catch on the seams of the ground that it slides over.
    const auto* shape = static_cast<const btConvexShape*>(pieces.getChildShape(i));
    const btUniformScalingShape core(const_cast<btConvexShape*>(shape), 1 - skin);
    convexSweepTest(&core, start, end, obstacle);
    share = std::min(share, obstacle.m_closestHitFraction);
  }
  return share;
}
