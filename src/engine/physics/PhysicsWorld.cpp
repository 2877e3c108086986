/*
 * Mirrors the scene's colliders and bodies in bounding-box trees, with one world for each thread.
 * A collider that is new or changed only gets on the stale list at first. Now() runs Update, which
 * also lists the colliders on moved objects, reads their volumes through TakeOver and hands them
 * on to the solver. Whoever reports a change goes through Latest(), which skips this work.
 */
#include "engine/physics/PhysicsWorld.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/RigidBody.h"

ColliderPart::ColliderPart(Collider& c) : collider(c), object(c.object), number(c.InstanceNumber()) {}
ColliderPart::~ColliderPart() = default;

PhysicsWorld::PhysicsWorld() : _solver(std::make_unique<PhysicsSolver>()) {}
PhysicsWorld::~PhysicsWorld() = default;

PhysicsWorld& PhysicsWorld::Latest() {
  thread_local PhysicsWorld world;
  return world;
}

PhysicsWorld& PhysicsWorld::Now() {
  PhysicsWorld& world = Latest();
  world.Update();
  return world;
}

// --- Reports of changes ---

void PhysicsWorld::Add(Collider& collider) {
  collider._part = std::make_unique<ColliderPart>(collider);
  _nodes[&collider.object].parts.push_back(collider._part.get());
  collider.object.Follow(Follower::Physics);
  collider.object.Follow(Follower::Triggers);
  MarkStale(*collider._part);
}

void PhysicsWorld::Remove(Collider& collider) {
  // The trees, the solver and the parts in within hold bare pointers to this one, so all must let
  // go before the reset below frees it.
  ColliderPart& part = *collider._part;
  while (!part.within.empty()) Separate(part, *part.within.back());
  _solver->Remove(part);
  if (part.leaf) _tree.remove(part.leaf);
  if (part.triggerLeaf) _triggers.remove(part.triggerLeaf);
  if (part.heardLeaf) _heard.remove(part.heardLeaf);
  const auto node = _nodes.find(&part.object);
  std::erase(node->second.parts, &part);
  if (node->second.parts.empty() && !node->second.body) _nodes.erase(node);
  collider._part.reset();
}

void PhysicsWorld::Changed(Collider& collider) {
  if (collider._part) MarkStale(*collider._part);
}

void PhysicsWorld::Add(RigidBody& body) {
  _nodes[&body.object].body = &body;
  body.object.Follow(Follower::Physics);
  body.object.Follow(Follower::Triggers);
  _solver->Add(body);
  MarkCollidersStale(body);
}

void PhysicsWorld::Remove(RigidBody& body) {
  _nodes[&body.object].body = nullptr;
  MarkCollidersStale(body);
  _solver->Remove(body);
  if (_nodes[&body.object].parts.empty()) _nodes.erase(&body.object);
}

void PhysicsWorld::Changed(RigidBody& body) {
  _solver->Changed(body);
  MarkCollidersStale(body);
}

void PhysicsWorld::MarkCollidersStale(const RigidBody& body) {
  for (const Ref<Collider>& c : body.object.FindAllBelow<Collider>(Among::All)) {
    if (!c->_part) continue;
    // Taking over waits for the next Update, and the body may be gone by then, so the pointer is
    // cleared now.
    if (c->_part->body == &body) c->_part->body = nullptr;
    MarkStale(*c->_part);
  }
}

// --- Taking over ---

void PhysicsWorld::MarkStale(ColliderPart& part) {
  if (!std::exchange(part.isStale, true)) _stale.push_back(part.collider);
}

void PhysicsWorld::Update() {
  for (const Ref<SceneObject>& o : SceneObject::TakeChanged(Follower::Physics)) {
    const auto node = _nodes.find(o.Get());
    if (node == _nodes.end()) continue;
    if (node->second.body) _solver->PoseChanged(*node->second.body);
    for (ColliderPart* part : node->second.parts) MarkStale(*part);
  }
  if (_stale.empty()) return;
  // A collider disabled and enabled again between two Updates is listed twice. The first TakeOver
  // clears isStale, so the second entry is passed over.
  for (const Ref<Collider>& c : _stale)
    if (c && c->_part && c->_part->isStale) TakeOver(*c->_part);
  _stale.clear();
  // Boxes added in a row make a tree as deep as the row is long.
  if (_addedToTree > 100 && _addedToTree > _tree.m_leaves / 4) {
    // Rebuilding waits for 101 new leaves, and in larger trees for more than a quarter: with 1000
    // leaves, for 251.
    _tree.optimizeTopDown(2);
    _triggers.optimizeTopDown(2);
    _heard.optimizeTopDown(2);
    _addedToTree = 0;
  }
}

void PhysicsWorld::TakeOver(ColliderPart& part) {
  // Cleared even if the pose proves unusable below, so the error is not repeated until the next
  // change. A new collider then stays without a leaf, and no search finds it.
  part.isStale = false;
  ColliderVolume volume = part.collider.InWorld();
  if (!IsUsable(volume.bounds.center) || !IsUsable(volume.bounds.extents) || !IsUsable(volume.radius)) {
    Log::Error("The collider on \"", part.object.name, "\" has a pose or size that is no number: it stays as it was");
    return;
  }
  // Has to come before the writes below, as the state of the last search is kept for comparison.
  MarkUnsettled(part);
  if (part.isSettled && part.volume.center != volume.center) part.collider._hasMoved = true;
  part.hasMoved = part.collider.HasMoved();
  part.volume = std::move(volume);
  part.body = BodyAbove(part.object);
  part.layer = static_cast<uint8_t>(part.object.Layer());
  part.isTrigger = part.collider.IsTrigger();

  btDbvtVolume bounds = InTree(part.volume.bounds);
  bounds.Expand({0.001f, 0.001f, 0.001f});  // rays along a side count
  bool isPlacedAnew = true;
  if (part.leaf) {
    // What moves gets some room, so that the tree is not rebuilt with each of its steps.
    constexpr float room = 0.25f;
    // The leaf stays untouched while its box still holds the new bounds. At 0.1 m a step along one
    // axis, two steps fit into the room and the third places it anew.
    isPlacedAnew = _tree.update(part.leaf, bounds, room);
  } else {
    part.leaf = _tree.insert(bounds, &part);
    ++_addedToTree;
  }
  if (isPlacedAnew || part.isTrigger != bool(part.triggerLeaf)) PlaceInSmallTrees(part);
  _solver->Place(part);
}

void PhysicsWorld::PlaceInSmallTrees(ColliderPart& part) {
  const auto place = [&](btDbvt& tree, btDbvtNode*& leaf, bool belongs) {
    if (leaf) tree.remove(leaf);
    leaf = belongs ? tree.insert(part.leaf->volume, &part) : nullptr;
  };
  place(_triggers, part.triggerLeaf, part.isTrigger);
  // The pointer becomes a bool before the call removes the leaf, so whoever was in this tree stays
  // in it.
  place(_heard, part.heardLeaf, part.heardLeaf);
}

RigidBody* PhysicsWorld::BodyAbove(const SceneObject& object) const {
  for (const SceneObject* o = &object; o; o = o->Parent())
    if (const auto node = _nodes.find(o); node != _nodes.end() && node->second.body) return node->second.body;
  return nullptr;
}

// --- Rays ---

PhysicsWorld::RayWay::RayWay(Vector3 from, Vector3 direction)
    : origin(from), inverse{1 / direction.x, 1 / direction.y, 1 / direction.z} {}

// Cuts the ray down to the stretch between both planes of each axis. If x allows 2 to 4 and y
// allows 5 to 6, it would enter at 5 but leave at 4, so it misses. From inside the box the result
// is 0.
float PhysicsWorld::RayWay::Enters(const btDbvtVolume& volume) const {
  float enters = 0, leaves = Infinity;
  const auto cross = [&](float from, float inverse, float low, float high) {
    const float a = (low - from) * inverse, b = (high - from) * inverse;
    // A ray within the plane of a side gives no number, which the comparisons pass over.
    enters = std::max(enters, std::min(a, b));
    leaves = std::min(leaves, std::max(a, b));
  };
  cross(origin.x, inverse.x, volume.Mins().x(), volume.Maxs().x());
  cross(origin.y, inverse.y, volume.Mins().y(), volume.Maxs().y());
  cross(origin.z, inverse.z, volume.Mins().z(), volume.Maxs().z());
  return enters <= leaves ? enters : Infinity;
}
