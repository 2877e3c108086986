#include "engine/physics/PhysicsSolver.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <btBulletDynamicsCommon.h>

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/TriangleMesh.h"

namespace {

enum Group { Dynamic = 1, Resting = 2 };
enum Behind { OneCollider, WholeBody };  // what a solid's user pointer points to

// --- Who touches whom ---

bool MayTouch(const ColliderPart& a, const ColliderPart& b) {
  if (!MayMeet(a, b)) return false;
  // Passengers keep solid colliders below the vehicle that carries them.
  return !a.body || !b.body || !(a.body->object.IsBelow(b.body->object) || b.body->object.IsBelow(a.body->object));
}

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

/// Notes in a new contact which colliders it belongs to, and how they rub and bounce.
bool NoteContact(btManifoldPoint& contact, const btCollisionObjectWrapper* a, int, int,
                 const btCollisionObjectWrapper* b, int, int) {
  const ColliderPart &first = ColliderOf(a), &second = ColliderOf(b);
  contact.m_index0 = first.number;
  contact.m_index1 = second.number;
  contact.m_combinedFriction = (first.collider.friction + second.collider.friction) / 2;
  contact.m_combinedRestitution = (first.collider.bounce + second.collider.bounce) / 2;
  return true;
}

// The library asks for these as globals: the same functions for all clients, set before any begins.
const bool areCallbacksSet = [] {
  gContactAddedCallback = &NoteContact;
  gCompoundChildShapePairCallback = &MayShapesTouch;
  gCompoundCompoundChildShapePairCallback = &MayShapesTouch;
  return true;
}();

class Dispatcher final : public btCollisionDispatcher {
 public:
  using btCollisionDispatcher::btCollisionDispatcher;
  bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override {
    return btCollisionDispatcher::needsCollision(a, b) && MayTouch(*a, *b);
  }
  bool needsResponse(const btCollisionObject* a, const btCollisionObject* b) override {
    return btCollisionDispatcher::needsResponse(a, b) && MayTouch(*a, *b);
  }
};

// --- Fast bodies ---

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
    // What it only grazes or touches at the end is left to the usual contacts.
    if (-way.dot(normal) * (1 - hit.m_hitFraction) > thickness) m_closestHitFraction = hit.m_hitFraction;
    return m_closestHitFraction;
  }

  const btCollisionObject& solid;
  btVector3 way;
  float thickness;
};

float Thickness(const ColliderVolume& v) {
  if (v.kind == ColliderVolume::Kind::Round) return v.radius;
  const Vector3 half = v.kind == ColliderVolume::Kind::Box ? v.half : v.bounds.extents;
  return std::min({half.x, half.y, half.z});
}

/// Stops fast bodies at what they would pass through within a step.
class SweepingWorld final : public btDiscreteDynamicsWorld {
 public:
  using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;

 private:
  void integrateTransforms(btScalar time) override {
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

  float FreeShare(const btRigidBody& solid, const btTransform& to) const {
    const btVector3 way = to.getOrigin() - solid.getWorldTransform().getOrigin();
    const auto& pieces = static_cast<const btCompoundShape&>(*solid.getCollisionShape());
    float share = 1;
    for (int i = 0; i < pieces.getNumChildShapes(); ++i) {
      const float thickness = Thickness(ColliderOf(*pieces.getChildShape(i))->solid->volume);
      if (way.length2() <= thickness * thickness) continue;
      Obstacle obstacle(solid, way, thickness);
      const btTransform start = solid.getWorldTransform() * pieces.getChildTransform(i);
      const btTransform end(start.getBasis(), start.getOrigin() + way);
      convexSweepTest(static_cast<const btConvexShape*>(pieces.getChildShape(i)), start, end, obstacle);
      share = std::min(share, obstacle.m_closestHitFraction);
    }
    return share;
  }
};

// --- Shapes ---

Quaternion TurnOf(const ColliderVolume& v) {
  if (v.kind == ColliderVolume::Kind::Round) return Quaternion::FromTo(Vector3::Up, v.half);
  return Quaternion::Look(v.axes[2], v.axes[1]);
}

btTransform PoseOf(const ColliderVolume& v) { return btTransform(ToBullet(TurnOf(v)), ToBullet(v.center)); }

Vector3 ScaleOf(const ColliderVolume& mesh) {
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
    return std::make_unique<btCapsuleShape>(radius, 2 * v.half.Length());
  }
  const Vector3 scale = ScaleOf(v);
  if (!isPiece) return std::make_unique<btScaledBvhTriangleMeshShape>(&v.mesh->Shape(), ToBullet(scale));
  auto hull = std::make_unique<btConvexHullShape>();
  for (Vector3 corner : v.mesh->Corners()) hull->addPoint(ToBullet(Scaled(corner, scale)), false);
  hull->recalcLocalAabb();
  return hull;
}

/// The same shape, wherever it stands.
bool IsAlike(const ColliderVolume& a, const ColliderVolume& b) {
  if (a.kind != b.kind || a.radius != b.radius || a.mesh != b.mesh) return false;
  if (a.kind == ColliderVolume::Kind::Round) return std::abs(a.half.Length() - b.half.Length()) < 1e-5f;
  return a.kind == ColliderVolume::Kind::Box ? a.half == b.half : ScaleOf(a) == ScaleOf(b);
}

/// As seen from a body.
ColliderVolume Within(ColliderVolume v, Vector3 position, const Quaternion& rotation) {
  const Quaternion back = rotation.Inverse();
  v.center = back * (v.center - position);
  if (v.kind == ColliderVolume::Kind::Round) v.half = back * v.half;
  for (Vector3& axis : v.axes) axis = back * axis;
  return v;
}

/// Alike and at the same place, but for the rounding of positions far from the origin.
bool IsNear(const ColliderVolume& a, const ColliderVolume& b) {
  constexpr float far = 1e-6f;
  return IsAlike(a, b) && (a.center - b.center).SquaredLength() < far && (a.half - b.half).SquaredLength() < far &&
         (a.axes[1] - b.axes[1]).SquaredLength() < far && (a.axes[2] - b.axes[2]).SquaredLength() < far;
}

float SizeOf(const ColliderVolume& v) {
  const Vector3 half = v.kind == ColliderVolume::Kind::Box ? v.half : v.bounds.extents;
  return half.x * half.y * half.z;
}

}  // namespace

// --- The world of solids ---

BodyPart::BodyPart(RigidBody& b)
    : body(b),
      shape(std::make_unique<btCompoundShape>()),
      solid(std::make_unique<btRigidBody>(1.0f, nullptr, shape.get())) {
  solid->setUserPointer(this);
  solid->setUserIndex(WholeBody);
  solid->setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
  solid->setFlags(BT_DISABLE_WORLD_GRAVITY);
  solid->setSleepingThresholds(0.1f, 0.2f);
}
BodyPart::~BodyPart() = default;

PhysicsSolver::PhysicsSolver()
    : _configuration(std::make_unique<btDefaultCollisionConfiguration>()),
      _dispatcher(std::make_unique<Dispatcher>(_configuration.get())),
      _broadphase(std::make_unique<btDbvtBroadphase>()),
      _constraints(std::make_unique<btSequentialImpulseConstraintSolver>()),
      _world(std::make_unique<SweepingWorld>(_dispatcher.get(), _broadphase.get(), _constraints.get(),
                                             _configuration.get())) {
  _world->setForceUpdateAllAabbs(false);
}
PhysicsSolver::~PhysicsSolver() = default;

// --- Colliders ---

void PhysicsSolver::Place(ColliderPart& part) {
  BodyPart* whole = part.body && !part.body->IsKinematic() ? part.body->_part.get() : nullptr;
  const bool isSolid = !part.isTrigger && (part.volume.kind != ColliderVolume::Kind::Round || part.volume.radius > 0);
  const ColliderVolume volume =
      whole ? Within(part.volume, whole->body.object.Position(), whole->body.object.Rotation()) : part.volume;

  if (part.solid && isSolid && part.solid->whole == whole && IsAlike(volume, part.solid->volume)) {
    if (IsNear(volume, part.solid->volume)) return;
    part.solid->volume = volume;
    return whole ? Assemble(*whole) : MoveOwn(part);
  }
  if (part.solid) Remove(part);
  if (!isSolid) return;
  part.solid = std::make_unique<SolidPart>(SolidPart{volume, MakeShape(volume, whole), nullptr, whole});
  part.solid->shape->setUserPointer(&part);
  if (!whole) return AddOwn(part);
  whole->pieces.insert(std::ranges::upper_bound(whole->pieces, part.number, {}, &ColliderPart::number), &part);
  Assemble(*whole);
}

void PhysicsSolver::Remove(ColliderPart& part) {
  WakeNeighbours(part);
  std::erase_if(_touches, [&](const auto& t) { return t.first.first == part.number || t.first.second == part.number; });
  if (!part.solid) return;
  if (BodyPart* whole = part.solid->whole) {
    std::erase(whole->pieces, &part);
    Assemble(*whole);
  } else {
    _world->removeRigidBody(part.solid->own.get());
  }
  part.solid.reset();
}

void PhysicsSolver::AddOwn(ColliderPart& part) {
  SolidPart& solid = *part.solid;
  const bool moves = part.body || part.collider.HasMoved();
  solid.own = std::make_unique<btRigidBody>(0.0f, nullptr, solid.shape.get());
  solid.own->setUserPointer(&part);
  solid.own->setUserIndex(OneCollider);
  solid.own->setWorldTransform(PoseOf(solid.volume));
  solid.own->setInterpolationWorldTransform(PoseOf(solid.volume));
  if (moves) solid.own->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
  _world->addRigidBody(solid.own.get(), Resting, Dynamic);
}

void PhysicsSolver::MoveOwn(ColliderPart& part) {
  btRigidBody& own = *part.solid->own;
  WakeNeighbours(part);
  if (!own.isKinematicObject()) {  // until now it stood still
    _world->removeRigidBody(&own);
    own.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
    _world->addRigidBody(&own, Resting, Dynamic);
  }
  const btTransform pose = PoseOf(part.solid->volume);
  // It pushes with the speed of its way since the last step, unless it was put somewhere else.
  constexpr float farthest = 2;
  if (own.getInterpolationWorldTransform().getOrigin().distance2(pose.getOrigin()) > farthest * farthest)
    own.setInterpolationWorldTransform(pose);
  own.setWorldTransform(pose);
  own.activate(true);
  _world->updateSingleAabb(&own);
}

void PhysicsSolver::WakeNeighbours(const ColliderPart& part) {
  for (const auto& [numbers, touch] : _touches)
    if (numbers.first == part.number || numbers.second == part.number)
      for (const Ref<Collider>& side : {touch.a, touch.b})
        if (side && side->_part && side->_part->solid && side->_part->solid->whole)
          side->_part->solid->whole->solid->activate(true);
}

// --- Bodies ---

void PhysicsSolver::Add(RigidBody& body) {
  body._part = std::make_unique<BodyPart>(body);
  _bodies.push_back(body._part.get());
  Changed(body);
}

void PhysicsSolver::Remove(RigidBody& body) {
  BodyPart& part = *body._part;
  while (!part.pieces.empty()) Remove(*part.pieces.back());
  if (part.solid->isInWorld()) _world->removeRigidBody(part.solid.get());
  std::erase(_bodies, &part);
  body._part.reset();
}

void PhysicsSolver::Changed(RigidBody& body) {
  BodyPart& part = *body._part;
  if (!body.IsKinematic()) return Assemble(part);
  if (part.solid->isInWorld()) _world->removeRigidBody(part.solid.get());
  part.solid->setLinearVelocity({0, 0, 0});
  part.solid->setAngularVelocity({0, 0, 0});
}

void PhysicsSolver::PoseChanged(RigidBody& body) {
  BodyPart& part = *body._part;
  const Vector3 position = body.object.Position();
  const Quaternion rotation = body.object.Rotation();
  if (body.IsKinematic() || (position == part.position && rotation == part.rotation)) return;
  if (!IsUsable(position) || !IsUsable(rotation.w)) return;  // the colliders complain, and the next step writes it back
  Assemble(part);
  part.solid->activate(true);
}

/// Puts a dynamic body together from its pieces, where its object stands. It keeps its velocity.
void PhysicsSolver::Assemble(BodyPart& part) {
  if (part.body.IsKinematic()) return;
  btRigidBody& solid = *part.solid;
  if (solid.isInWorld()) _world->removeRigidBody(&solid);

  float size = 0;
  Vector3 middle;
  for (const ColliderPart* piece : part.pieces) {
    size += SizeOf(piece->solid->volume);
    middle += piece->solid->volume.center * SizeOf(piece->solid->volume);
  }
  if (part.body._centerOfMass) part.center = Scaled(*part.body._centerOfMass, part.body.object.WorldScale());
  else part.center = size > 0 ? middle / size : Vector3::Zero;

  auto shape = std::make_unique<btCompoundShape>();
  for (const ColliderPart* piece : part.pieces) {
    btTransform pose = PoseOf(piece->solid->volume);
    pose.getOrigin() -= ToBullet(part.center);
    shape->addChildShape(pose, piece->solid->shape.get());
  }
  part.position = part.body.object.Position();
  part.rotation = part.body.object.Rotation();
  const btTransform pose(ToBullet(part.rotation), ToBullet(part.position + part.rotation * part.center));
  solid.setWorldTransform(pose);
  solid.setInterpolationWorldTransform(pose);
  solid.setCollisionShape(shape.get());
  part.shape = std::move(shape);
  part.mass = 0;
  Prepare(part);
  _world->addRigidBody(&solid, Dynamic, Dynamic | Resting);
}

/// Takes over the settings that may be written at any time.
void PhysicsSolver::Prepare(BodyPart& part) {
  const RigidBody& body = part.body;
  btRigidBody& solid = *part.solid;
  const float mass = IsUsable(body.mass) ? std::max(body.mass, 0.0001f) : 1;
  if (mass != part.mass) {
    part.mass = mass;
    btVector3 inertia(1, 1, 1);
    if (!part.pieces.empty()) part.shape->calculateLocalInertia(mass, inertia);
    solid.setMassProps(mass, inertia);
    solid.updateInertiaTensor();
  }
  solid.setAngularFactor(body.isRotationFrozen ? 0.0f : 1.0f);
  if (body.isRotationFrozen) solid.setAngularVelocity({0, 0, 0});
  solid.setGravity(body.usesGravity ? ToBullet(_gravity) : btVector3(0, 0, 0));
}

void PhysicsSolver::SetGravity(Vector3 gravity) {
  _gravity = gravity;
  for (BodyPart* part : _bodies) part->solid->activate(true);
}

btRigidBody* PhysicsSolver::Pushable(RigidBody& body) {
  if (!body._part || body.IsKinematic()) return nullptr;
  Prepare(*body._part);
  return body._part->solid.get();
}

// --- The step ---

std::vector<SolidTouch> PhysicsSolver::Step() {
  const bool isIdle = std::ranges::all_of(_bodies, [](const BodyPart* b) { return b->body.IsKinematic(); });
  if (isIdle && _touches.empty()) return _isIdle = true, std::vector<SolidTouch>();
  if (std::exchange(_isIdle, isIdle))  // who moved meanwhile does not push with the speed of all that way
    for (int i = 0; i < _world->getNumCollisionObjects(); ++i) {
      btCollisionObject& solid = *_world->getCollisionObjectArray()[i];
      solid.setInterpolationWorldTransform(solid.getWorldTransform());
    }

  for (BodyPart* part : _bodies) {
    if (part->body.IsKinematic()) continue;
    Prepare(*part);
    part->solid->setAngularVelocity(part->solid->getAngularVelocity() *
                                    std::max(1 - part->body.angularDrag * Clock::PhysicsStep, 0.0f));
  }
  _world->stepSimulation(Clock::PhysicsStep, 0, Clock::PhysicsStep);
  for (BodyPart* part : _bodies)
    if (!part->body.IsKinematic() && part->solid->isActive()) ReadPose(*part);

  SolidTouches before = std::exchange(_touches, ReadTouches());
  std::vector<SolidTouch> all;
  for (auto& [numbers, touch] : _touches) {
    touch.kind = before.erase(numbers) ? SolidTouch::Kind::Lasts : SolidTouch::Kind::Begins;
    all.push_back(touch);
  }
  for (auto& [numbers, touch] : before) {
    touch.kind = SolidTouch::Kind::Ends;
    all.push_back(std::move(touch));
  }
  return all;
}

void PhysicsSolver::ReadPose(BodyPart& part) {
  const btTransform& pose = part.solid->getWorldTransform();
  const Quaternion rotation = FromBullet(pose.getRotation());
  const Vector3 position = FromBullet(pose.getOrigin()) - rotation * part.center;
  SceneObject& object = part.body.object;
  if (IsUsable(position) && IsUsable(rotation.w)) {
    object.SetPose(position, rotation);
    part.position = object.Position();
    part.rotation = object.Rotation();
    return;
  }
  Log::Error("The body of \"", object.name, "\" flew out of the world: it is back where it was, at rest");
  object.SetPose(part.position, part.rotation);
  part.solid->setLinearVelocity({0, 0, 0});
  part.solid->setAngularVelocity({0, 0, 0});
  Assemble(part);
}

PhysicsSolver::SolidTouches PhysicsSolver::ReadTouches() const {
  constexpr float nearest = 0.005f;
  SolidTouches touches;
  for (int i = 0; i < _dispatcher->getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *_dispatcher->getManifoldByIndexInternal(i);
    for (int j = 0; j < manifold.getNumContacts(); ++j) {
      const btManifoldPoint& contact = manifold.getContactPoint(j);
      if (contact.getDistance() > nearest && contact.getAppliedImpulse() == 0) continue;
      const ColliderPart* a = FindCollider(*manifold.getBody0(), [&](auto& p) { return p.number == contact.m_index0; });
      const ColliderPart* b = FindCollider(*manifold.getBody1(), [&](auto& p) { return p.number == contact.m_index1; });
      if (!a || !b) continue;
      const bool isSwapped = b->number < a->number;
      if (isSwapped) std::swap(a, b);
      SolidTouch& touch = touches[{a->number, b->number}];
      touch.a = a->collider;
      touch.b = b->collider;
      const Vector3 normal = FromBullet(contact.m_normalWorldOnB) * (isSwapped ? -1.0f : 1.0f);
      touch.contacts.push_back({FromBullet(contact.getPositionWorldOnB()), normal});
      touch.impulse += normal * contact.getAppliedImpulse();
    }
  }
  return touches;
}
