/*
 * Keeps a Bullet world in line with the game's colliders and bodies, steps it, and reports poses
 * and touches back. A collider of a dynamic body becomes a piece of that body's compound shape;
 * any other solid one gets a resting or kinematic solid of its own. Place, Remove, Changed and
 * PoseChanged bring changes in, mostly by way of Assemble, which takes the body out of the world,
 * rebuilds it and puts it back. Step then refreshes the settings, ties the joints, runs the world,
 * writes the poses to the objects and compares the touches with those of the step before. While no
 * body is dynamic, the solids put off their moves until CatchUp.
 */
#include "engine/physics/PhysicsSolver.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/Notices.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SolidShape.h"
#include "engine/physics/SolverWorld.h"

namespace {

// Resting solids are added with a mask of Dynamic alone, so two of them make no pair; dynamic ones
// meet both groups.
enum Group { Dynamic = 1, Resting = 2 };  // who is tested against whom

/// Whether any component would be told what it touches.
bool IsHeard(const btCollisionObject& solid) {
  return FindCollider(solid, [](const ColliderPart& part) { return IsHeard(part, Callback::Collision); });
}

}  // namespace

BodyPart::BodyPart(RigidBody& b)
    : body(b),
      shape(std::make_unique<btCompoundShape>()),
      solid(std::make_unique<btRigidBody>(1.0f, nullptr, shape.get())) {
  // The pointer leads to a BodyPart here but to a ColliderPart on a collider's own solid. The user
  // index tells which, and has to be checked before any cast.
  solid->setUserPointer(this);
  solid->setUserIndex(WholeBody);
  solid->setCollisionFlags(btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
  // Otherwise Bullet would set the world's gravity whenever Assemble adds the body again, over the
  // one that Prepare gives it.
  solid->setFlags(BT_DISABLE_WORLD_GRAVITY);
  solid->setSleepingThresholds(0.1f, 0.2f);
}
BodyPart::~BodyPart() = default;

PhysicsSolver::PhysicsSolver()
    : _configuration(std::make_unique<btDefaultCollisionConfiguration>()),
      _dispatcher(std::make_unique<SolidDispatcher>(_configuration.get())),
      _broadphase(std::make_unique<btDbvtBroadphase>()),
      _constraints(std::make_unique<btSequentialImpulseConstraintSolver>()),
      _world(std::make_unique<SolverWorld>(_dispatcher.get(), _broadphase.get(), _constraints.get(),
                                           _configuration.get())),
      _joints(*_world) {
  // Bullet now renews the bounds of active solids only, so whoever moves a solid by hand has to
  // see to its bounds, as MoveOwn does.
  _world->setForceUpdateAllAabbs(false);
}
PhysicsSolver::~PhysicsSolver() = default;

// --- Colliders ---

void PhysicsSolver::Place(ColliderPart& part) {
  BodyPart* whole = part.body && !part.body->IsKinematic() ? part.body->_part.get() : nullptr;
  const bool isSolid = !part.isTrigger && (part.volume.kind != ColliderVolume::Kind::Round || part.volume.radius > 0);
  // Pieces are kept relative to their body, so they stay the same while the body moves.
  const ColliderVolume volume =
      whole ? Within(part.volume, whole->body.object.Position(), whole->body.object.Rotation()) : part.volume;

  // With the same owner and a like shape, only the place can differ, and the shape is kept.
  // Anything else is removed and built anew.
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
  // Sorted by number, so that a body is put together alike in whatever order its colliders came.
  whole->pieces.insert(std::ranges::upper_bound(whole->pieces, part.number, {}, &ColliderPart::number), &part);
  Assemble(*whole);
}

void PhysicsSolver::Remove(ColliderPart& part) {
  // Has to come first: the contacts that lead to the neighbours go when the solid leaves the
  // world. A sleeping body would otherwise hang in the air once its support is gone.
  WakeNeighbours(part);
  // Forgotten touches are not told as ended by the next step.
  std::erase_if(_touches, [&](const auto& t) { return t.first.first == part.number || t.first.second == part.number; });
  if (!part.solid) return;
  if (BodyPart* whole = part.solid->whole) {
    // The body is assembled without the piece before the piece's shape is freed at the end, as the
    // compound only points to it.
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
  // Bullet takes the speed of a kinematic solid from the way between this transform and the
  // current one. Set alike, they let it start at rest.
  solid.own->setInterpolationWorldTransform(PoseOf(solid.volume));
  if (moves) solid.own->setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
  _world->addRigidBody(solid.own.get(), Resting, Dynamic);
}

void PhysicsSolver::MoveOwn(ColliderPart& part) {
  btRigidBody& own = *part.solid->own;
  WakeNeighbours(part);
  // Bullet sorts solids into static and others when they are added, so the flag changes only while
  // the solid is out of the world.
  if (!own.isKinematicObject()) {  // until now it stood still
    _world->removeRigidBody(&own);
    own.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT);
    _world->addRigidBody(&own, Resting, Dynamic);
  }
  // The new volume is already stored in the part, so CatchUp can make up for the move later.
  if (_broadphase->m_deferedcollide) return void(part.solid->isBehind = true);
  const btTransform pose = PoseOf(part.solid->volume);
  // It pushes with the speed of its way since the last step, unless it was put somewhere else.
  constexpr float farthest = 2;
  // After a move by 3, the squares 9 > 4 make it a jump without speed; a move by 1.5 gives 2.25
  // and keeps its push.
  if (own.getInterpolationWorldTransform().getOrigin().distance2(pose.getOrigin()) > farthest * farthest)
    own.setInterpolationWorldTransform(pose);
  own.setWorldTransform(pose);
  own.activate(true);
  _world->updateSingleAabb(&own);
}

/// From now on there is a dynamic body again, which the others may meet.
void PhysicsSolver::CatchUp() {
  if (!std::exchange(_broadphase->m_deferedcollide, false)) return;
  for (int i = 0; i < _world->getNumCollisionObjects(); ++i) {
    const btCollisionObject& solid = *_world->getCollisionObjectArray()[i];
    if (solid.getUserIndex() != OneCollider) continue;
    auto& part = *static_cast<ColliderPart*>(solid.getUserPointer());
    // The flag for waiting is off by now, so MoveOwn goes through to its end. What is behind was
    // made kinematic before it was marked, so nothing leaves or enters the world during this loop.
    if (std::exchange(part.solid->isBehind, false)) MoveOwn(part);
  }
}

void PhysicsSolver::WakeNeighbours(const ColliderPart& part) {
  if (!part.solid) return;
  const btRigidBody* solid = part.solid->whole ? part.solid->whole->solid.get() : part.solid->own.get();
  for (int i = 0; i < _dispatcher->getNumManifolds(); ++i) {
    const btPersistentManifold& pair = *_dispatcher->getManifoldByIndexInternal(i);
    // A pair can exist while only the bounds overlap; without contacts nobody leans on anybody.
    if (pair.getNumContacts() == 0 || (pair.getBody0() != solid && pair.getBody1() != solid)) continue;
    pair.getBody0()->activate();
    pair.getBody1()->activate();
  }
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
  // Comes after the pieces, since removing each one assembles the rest and puts a dynamic body
  // back into the world.
  _joints.Loosen(part);
  if (part.solid->isInWorld()) _world->removeRigidBody(part.solid.get());
  std::erase(_bodies, &part);
  body._part.reset();
}

void PhysicsSolver::Changed(RigidBody& body) {
  BodyPart& part = *body._part;
  if (!body.IsKinematic()) return Assemble(part);
  // A kinematic body has no solid in the world. Its colliders get solids of their own when they
  // are placed again, as Place then finds another owner.
  _joints.Loosen(part);
  if (part.solid->isInWorld()) _world->removeRigidBody(part.solid.get());
  // Assemble keeps the velocity, so without this an old one would return when the body becomes
  // dynamic again.
  part.solid->setLinearVelocity({0, 0, 0});
  part.solid->setAngularVelocity({0, 0, 0});
}

void PhysicsSolver::PoseChanged(RigidBody& body) {
  BodyPart& part = *body._part;
  const Vector3 position = body.object.Position();
  const Quaternion rotation = body.object.Rotation();
  // The stored pose is the last one that the solver wrote or took over, so an equal one is no move
  // from outside.
  if (body.IsKinematic() || (position == part.position && rotation == part.rotation)) return;
  if (!IsUsable(position) || !IsUsable(rotation.w)) return;  // the colliders complain, and the next step writes it back
  Assemble(part);
  part.solid->activate(true);
}

/// Puts a dynamic body together from its pieces, where its object stands. It keeps its velocity.
void PhysicsSolver::Assemble(BodyPart& part) {
  if (part.body.IsKinematic()) return;
  btRigidBody& solid = *part.solid;
  _joints.Loosen(part);
  // Pairs and contacts in the world belong to the old shape and place; leaving and entering again
  // makes new ones.
  if (solid.isInWorld()) _world->removeRigidBody(&solid);

  float size = 0;
  Vector3 middle;
  for (const ColliderPart* piece : part.pieces) {
    size += SizeOf(piece->solid->volume);
    // The centre is the mean of the pieces weighed by size: size 1 at x = 0 and size 3 at x = 4
    // give 12 / 4 = 3. Without pieces it stays zero and nothing is divided.
    middle += piece->solid->volume.center * SizeOf(piece->solid->volume);
  }
  if (part.body._centerOfMass) part.center = Scaled(*part.body._centerOfMass, part.body.object.WorldScale());
  else part.center = size > 0 ? middle / size : Vector3::Zero;

  auto shape = std::make_unique<btCompoundShape>();
  for (const ColliderPart* piece : part.pieces) {
    btTransform pose = PoseOf(piece->solid->volume);
    // For Bullet the origin of a body is its centre of mass, so the pieces are shifted against it
    // and the body's pose below is shifted the other way. An unrotated object at x = 5 with its
    // centre at 1 has its solid at 6, and ShowPose takes the 1 off again.
    pose.getOrigin() -= ToBullet(part.center);
    shape->addChildShape(pose, piece->solid->shape.get());
  }
  part.position = part.body.object.Position();
  part.rotation = part.body.object.Rotation();
  const btTransform pose(ToBullet(part.rotation), ToBullet(part.position + part.rotation * part.center));
  solid.setWorldTransform(pose);
  solid.setInterpolationWorldTransform(pose);
  // A single piece around the centre of mass needs no wrapping, which would cost a third of its time.
  const bool isPlain = shape->getNumChildShapes() == 1 && shape->getChildTransform(0).getOrigin().length2() < 1e-8f &&
                       shape->getChildTransform(0).getRotation().w() > 1 - 1e-7f;
  // Set before the old compound is freed by the next line. The new one is kept even when a plain
  // piece stands in for it, as Prepare takes the inertia from it.
  solid.setCollisionShape(isPlain ? shape->getChildShape(0) : shape.get());
  part.shape = std::move(shape);
  // Prepare never arrives at a mass of 0, so this makes it work out the inertia for the new shape.
  part.mass = 0;
  Prepare(part);
  // Solids that put off their moves have to stand in their places before the body looks for
  // partners.
  CatchUp();
  _world->addRigidBody(&solid, Dynamic, Dynamic | Resting);
}

/// Takes over the settings that may be written at any time.
void PhysicsSolver::Prepare(BodyPart& part) {
  const RigidBody& body = part.body;
  btRigidBody& solid = *part.solid;
  // Bullet takes a mass of 0 for a static body, hence the lower bound.
  const float mass = IsUsable(body.mass) ? std::max(body.mass, 0.0001f) : 1;
  if (mass != part.mass) {
    part.mass = mass;
    btVector3 inertia(1, 1, 1);
    if (!part.pieces.empty()) part.shape->calculateLocalInertia(mass, inertia);
    solid.setMassProps(mass, inertia);
    solid.updateInertiaTensor();
  }
  solid.setAngularFactor(body.isRotationFrozen ? 0.0f : 1.0f);
  // A factor of 0 only keeps new turning away; the spin that is already there has to be stopped.
  if (body.isRotationFrozen) solid.setAngularVelocity({0, 0, 0});
  solid.setGravity(body.usesGravity ? ToBullet(_gravity) : btVector3(0, 0, 0));
}

void PhysicsSolver::SetGravity(Vector3 gravity) {
  _gravity = gravity;
  // Prepare hands the new value to the solids, but a sleeping body would not begin to fall by it.
  for (BodyPart* part : _bodies) part->solid->activate(true);
}

btRigidBody* PhysicsSolver::Pushable(RigidBody& body) {
  if (!body._part || body.IsKinematic()) return nullptr;
  // The mass may have been written just now: a push of 10 on a body changed from mass 1 to 2 has
  // to give a speed of 5.
  Prepare(*body._part);
  return body._part->solid.get();
}

// --- The step ---

void PhysicsSolver::Settle() { _placedTime = Clock::GameTime(); }

std::vector<SolidTouch> PhysicsSolver::Step() {
  const bool isIdle = std::ranges::all_of(_bodies, [](const BodyPart* b) { return b->body.IsKinematic(); });
  _broadphase->m_deferedcollide = isIdle;  // as long as there is nobody to meet, solids look for no partners
  // As long as touches are left from before, an idle step still runs, so that their ends are told.
  if (isIdle && _touches.empty()) return _isIdle = true, std::vector<SolidTouch>();
  if (std::exchange(_isIdle, isIdle))  // who moved meanwhile does not push with the speed of all that way
    for (int i = 0; i < _world->getNumCollisionObjects(); ++i) {
      btCollisionObject& solid = *_world->getCollisionObjectArray()[i];
      solid.setInterpolationWorldTransform(solid.getWorldTransform());
    }

  for (BodyPart* part : _bodies) {
    if (part->body.IsKinematic()) continue;
    Prepare(*part);
    // With a step of 0.02, a drag of 5 leaves 0.9 of the spin. The bound at 0 keeps a very large
    // drag from turning it around.
    part->solid->setAngularVelocity(part->solid->getAngularVelocity() *
                                    std::max(1 - part->body.angularDrag * Clock::PhysicsStep, 0.0f));
  }
  // Tied after all changes, as Assemble loosens the joints of each body that it rebuilds.
  _joints.Tie();
  _world->Step(_placedTime);
  ReadPoses();

  SolidTouches before = std::exchange(_touches, ReadTouches());
  std::vector<SolidTouch> all;
  for (auto& [numbers, touch] : _touches) {
    // Erasing tells whether the pair was there before, and leaves the ended ones behind. From
    // pairs 1-2 and 1-3 to 1-3 and 2-3, the pair 1-3 lasts, 2-3 begins and 1-2 ends, with the
    // contacts it had last.
    touch.kind = before.erase(numbers) ? SolidTouch::Kind::Lasts : SolidTouch::Kind::Begins;
    all.push_back(touch);
  }
  for (auto& [numbers, touch] : before) {
    touch.kind = SolidTouch::Kind::Ends;
    all.push_back(std::move(touch));
  }
  return all;
}

void PhysicsSolver::ShowSmoothed(float secondsAgo) {
  for (BodyPart* part : _bodies) {
    if (!part->body.isSmoothed || part->body.IsKinematic() || part->shownAgo == secondsAgo) continue;
    const btRigidBody& solid = *part->solid;
    btTransform pose;
    // Goes back along the present velocity: 0.01 seconds ago at a speed of 3 is 0.03 behind. Only
    // the object is moved, while the solid keeps its pose.
    btTransformUtil::integrateTransform(solid.getWorldTransform(), -solid.getLinearVelocity(),
                                        -solid.getAngularVelocity(), secondsAgo, pose);
    part->shownAgo = secondsAgo;
    ShowPose(*part, pose);
  }
}

/// Parents first: what hangs below one goes with it, and only then takes a place of its own.
void PhysicsSolver::ReadPoses() {
  std::vector<std::pair<int, BodyPart*>> moved;
  for (BodyPart* part : _bodies) {
    if (part->body.IsKinematic() || !part->solid->isActive()) continue;
    int depth = 0;
    for (const SceneObject* above = part->body.object.Parent(); above; above = above->Parent()) ++depth;
    moved.emplace_back(depth, part);
  }
  std::ranges::stable_sort(moved, {}, &std::pair<int, BodyPart*>::first);
  for (const auto& [depth, part] : moved) ShowPose(*part, part->solid->getWorldTransform());
}

void PhysicsSolver::ShowPose(BodyPart& part, const btTransform& pose) {
  const Quaternion rotation = FromBullet(pose.getRotation());
  const Vector3 position = FromBullet(pose.getOrigin()) - rotation * part.center;
  SceneObject& object = part.body.object;
  if (IsUsable(position) && IsUsable(rotation.w)) {
    object.SetPose(position, rotation);
    // Read back from the object, as its pose may come out rounded and PoseChanged compares
    // exactly.
    part.position = object.Position();
    part.rotation = object.Rotation();
    return;
  }
  Log::Error("The body of \"", object.name, "\" flew out of the world: it is back where it was, at rest");
  object.SetPose(part.position, part.rotation);
  // Stopped before it is assembled, which would keep the velocity that carried it away.
  part.solid->setLinearVelocity({0, 0, 0});
  part.solid->setAngularVelocity({0, 0, 0});
  Assemble(part);
}

PhysicsSolver::SolidTouches PhysicsSolver::ReadTouches() const {
  constexpr float nearest = 0.005f;
  SolidTouches touches;
  for (int i = 0; i < _dispatcher->getNumManifolds(); ++i) {
    const btPersistentManifold& manifold = *_dispatcher->getManifoldByIndexInternal(i);
    if (manifold.getNumContacts() == 0 || (!IsHeard(*manifold.getBody0()) && !IsHeard(*manifold.getBody1()))) continue;
    for (int j = 0; j < manifold.getNumContacts(); ++j) {
      const btManifoldPoint& contact = manifold.getContactPoint(j);
      // Bullet keeps contacts of surfaces that are still a little apart. At a distance of 0.01 one
      // counts only if it exchanged an impulse.
      if (contact.getDistance() > nearest && contact.getAppliedImpulse() == 0) continue;
      // A solid can stand for several colliders, so the contact's own indices pick out the two
      // that met.
      const ColliderPart* a = FindCollider(*manifold.getBody0(), [&](auto& p) { return p.number == contact.m_index0; });
      const ColliderPart* b = FindCollider(*manifold.getBody1(), [&](auto& p) { return p.number == contact.m_index1; });
      if (!a || !b) continue;
      const bool isSwapped = b->number < a->number;
      // The lower number goes first, so a pair has the same key in each step, whichever way round
      // Bullet holds it. The normal points out of Bullet's second body and is turned with the
      // swap, so that it points out of b and the impulse pushes a.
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
