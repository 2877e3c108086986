#include <algorithm>

#include "engine/physics/CharacterController.h"
#include "engine/physics/Notices.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/PhysicsWorld.h"

// Triggers tell by difference: whatever changed since the last look is searched again, and nothing else.

namespace {

bool IsPartOf(const SceneObject& a, const SceneObject& b) { return &a == &b || a.IsBelow(b) || b.IsBelow(a); }

bool CanMove(const ColliderPart& part) {
  return part.body || part.collider.HasMoved() || dynamic_cast<CharacterController*>(&part.collider);
}

bool ShareTrigger(const ColliderPart& a, const ColliderPart& b) {
  return (a.isTrigger || b.isTrigger) && a.volume.bounds.Intersects(b.volume.bounds) && (CanMove(a) || CanMove(b)) &&
         MayMeet(a, b) && Overlap(a.volume, b.volume);
}

bool IsOlder(const ColliderPart* a, const ColliderPart* b) { return a->number < b->number; }

void TellPair(const Ref<Collider>& a, const Ref<Collider>& b, std::string_view name,
              void (Component::*notice)(Collider&)) {
  if (!a || !b || !a->IsActive() || !b->IsActive()) return;
  Tell(*a, name, [&](Component& c) {
    if (b) (c.*notice)(*b);
  });
  if (!a || !b) return;
  Tell(*b, name, [&](Component& c) {
    if (a) (c.*notice)(*a);
  });
}

}  // namespace

bool MayMeet(const ColliderPart& a, const ColliderPart& b) {
  if (&a == &b || !Layers::Meet(a.layer, b.layer)) return false;
  if (a.body ? a.body == b.body : !b.body && IsPartOf(a.object, b.object)) return false;
  return !a.collider.Ignores(b.collider);
}

void PhysicsWorld::MarkUnsettled(ColliderPart& part) {
  if (!std::exchange(part.isUnsettled, true)) _unsettled.push_back(part.collider);
}

void PhysicsWorld::Join(ColliderPart& a, ColliderPart& b) {
  const auto add = [&](ColliderPart& to, ColliderPart& other) {
    to.within.insert(std::ranges::upper_bound(to.within, &other, IsOlder), &other);
    _occupied[to.number] = &to;
  };
  add(a, b);
  add(b, a);
}

void PhysicsWorld::Separate(ColliderPart& a, ColliderPart& b) {
  const auto remove = [&](ColliderPart& from, ColliderPart& other) {
    std::erase(from.within, &other);
    if (from.within.empty()) _occupied.erase(from.number);
  };
  remove(a, b);
  remove(b, a);
}

void PhysicsWorld::FindChanges(ColliderPart& part, std::vector<TriggerPair>& changes) {
  part.isUnsettled = false;
  part.isSettled = true;
  for (ColliderPart* other : std::vector(part.within)) {
    if (ShareTrigger(part, *other)) continue;
    Separate(part, *other);
    changes.push_back({part.collider, other->collider, false});
  }
  std::vector<ColliderPart*> entered;
  const auto visit = [&](ColliderPart& other) {
    if (ShareTrigger(part, other) && !std::ranges::binary_search(part.within, &other, IsOlder))
      entered.push_back(&other);
  };
  Search((part.isTrigger ? _tree : _triggers).m_root, InTree(part.volume.bounds), visit);
  std::ranges::sort(entered, IsOlder);
  for (ColliderPart* other : entered) {
    Join(part, *other);
    changes.push_back({part.collider, other->collider, true});
  }
}

std::vector<PhysicsWorld::TriggerPair> PhysicsWorld::FindChanges() {
  std::vector<TriggerPair> changes;
  for (const Ref<Collider>& c : std::exchange(_unsettled, {}))
    if (c && c->_part && c->_part->leaf && c->_part->isUnsettled) FindChanges(*c->_part, changes);
  return changes;
}

std::vector<PhysicsWorld::TriggerPair> PhysicsWorld::Inside() const {
  std::vector<TriggerPair> pairs;
  for (const auto& [number, part] : _occupied)
    for (const ColliderPart* other : part->within)
      if (other->number > number) pairs.push_back({part->collider, other->collider});
  return pairs;
}

static void TellChanges(const auto& changes) {
  for (const auto& [a, b, isInside] : changes)
    if (isInside) TellPair(a, b, "OnTriggerEnter", &Component::OnTriggerEnter);
    else TellPair(a, b, "OnTriggerExit", &Component::OnTriggerExit);
}

void PhysicsWorld::Settle() {
  Update();
  CharacterController::FollowGround();
  Update();
  TellChanges(FindChanges());
}

void PhysicsWorld::Step() {
  Update();
  const std::vector<SolidTouch> touches = _solver->Step();
  Update();
  CharacterController::FollowGround();
  Update();
  const std::vector<TriggerPair> before = Inside();
  const std::vector<TriggerPair> changes = FindChanges();

  for (const SolidTouch& touch : touches) Tell(touch);
  TellChanges(changes);
  for (const auto& [a, b, isInside] : before)
    if (a && b && a->_part && b->_part && std::ranges::binary_search(a->_part->within, b->_part.get(), IsOlder))
      TellPair(a, b, "OnTriggerStay", &Component::OnTriggerStay);
}
