/*
 * Keeps track of which colliders share a trigger, and tells their components when such a pair
 * enters, stays and leaves. A changed collider is marked unsettled; FindChanges compares its list
 * of partners with what the trees hold now, joins or separates the pairs and returns the
 * differences. Each pair stands in the lists of both colliders, sorted by number, and _occupied
 * holds the colliders whose list is not empty. Notices go out only after all searching is done,
 * because the components that hear them may change the world.
 */
#include <algorithm>

#include "engine/physics/CharacterController.h"
#include "engine/physics/Notices.h"
#include "engine/physics/PhysicsSolver.h"
#include "engine/physics/PhysicsWorld.h"

// Triggers tell by difference: whatever changed since the last look is searched again, and nothing else.
// Two to whom no component listens are not even looked for.

namespace {

bool IsPartOf(const SceneObject& a, const SceneObject& b) { return &a == &b || a.IsBelow(b) || b.IsBelow(a); }

bool CanMove(const ColliderPart& part) {
  return part.body || part.hasMoved || dynamic_cast<CharacterController*>(&part.collider);
}

// The cheap tests come before the exact overlap. Two colliders that cannot move never share a
// trigger.
bool ShareTrigger(const ColliderPart& a, const ColliderPart& b) {
  return (a.isTrigger || b.isTrigger) && a.volume.bounds.Intersects(b.volume.bounds) && (CanMove(a) || CanMove(b)) &&
         MayMeet(a, b) && Overlap(a.volume, b.volume);
}

bool IsOlder(const ColliderPart* a, const ColliderPart* b) { return a->number < b->number; }

bool AreWithin(const ColliderPart& a, ColliderPart& b) { return std::ranges::binary_search(a.within, &b, IsOlder); }

// The references are tested again between notices, since a component may destroy either collider.
// If one is inactive at the start, neither side hears anything, not even of an exit.
void TellPair(const Ref<Collider>& a, const Ref<Collider>& b, Callback callback, std::string_view name,
              void (Component::*notice)(Collider&)) {
  if (!a || !b || !a->IsActive() || !b->IsActive()) return;
  Tell(*a, callback, name, [&](Component& c) {
    if (b) (c.*notice)(*b);
  });
  if (!a || !b) return;
  Tell(*b, callback, name, [&](Component& c) {
    if (a) (c.*notice)(*a);
  });
}

}  // namespace

bool MayMeet(const ColliderPart& a, const ColliderPart& b) {
  if (&a == &b || (a.body && a.body == b.body) || !Layers::Meet(a.layer, b.layer)) return false;
  if (!a.body && !b.body && IsPartOf(a.object, b.object)) return false;
  return !a.collider.Ignores(b.collider);
}

void PhysicsWorld::MarkUnsettled(ColliderPart& part) {
  // Only the first mark since the last look makes an entry, with the state as it is then. To keep
  // the old place for JoinThoseBefore, mark a collider before its volume changes.
  if (std::exchange(part.isUnsettled, true)) return;
  _unsettled.push_back({part.collider, part});
  _unsettled.back().before.body = part.bodyBefore;
}

// Does not look for duplicates: callers test AreWithin first, or the pair would stand twice in
// both lists.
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
  part.bodyBefore = part.body;
  // Goes through a copy, because Separate erases from the list itself.
  for (ColliderPart* other : std::vector(part.within)) {
    if (ShareTrigger(part, *other)) continue;
    Separate(part, *other);
    changes.push_back({part.collider, other->collider, false});
  }
  std::vector<ColliderPart*> entered;
  const auto visit = [&](ColliderPart& other) {
    if (!AreWithin(part, other) && ShareTrigger(part, other)) entered.push_back(&other);
  };
  // A pair needs a trigger and a listener. An unheard collider therefore searches only the heard
  // ones, a heard trigger searches all, and a heard solid one searches only triggers.
  const btDbvt& others = !part.heardLeaf ? _heard : part.isTrigger ? _tree : _triggers;
  Search(others, part.volume.bounds, visit);
  std::ranges::sort(entered, IsOlder);
  // Joining enters the pair with both, so if the other is unsettled too, its own search finds the
  // pair known and does not tell it twice.
  for (ColliderPart* other : entered) {
    Join(part, *other);
    changes.push_back({part.collider, other->collider, true});
  }
}

/// Who listens from now on hears nothing of the entering of those who were within before, but that they stay and leave.
void PhysicsWorld::FindListeners() {
  for (const Ref<SceneObject>& o : SceneObject::TakeChanged(Follower::Triggers))
    for (const Ref<Collider>& c : o->FindAllBelow<Collider>(Among::All))
      if (c->_part && c->_part->leaf) MarkUnsettled(*c->_part);

  std::vector<ColliderPart*> heard;
  for (const auto& [c, before] : _unsettled)
    if (c && c->_part && c->_part->leaf && !c->_part->heardLeaf && IsHeard(*c->_part, Callback::Trigger))
      heard.push_back(c->_part.get());
  // Has to run before the new listeners get their leaf in _heard, because a missing leaf is how it
  // knows who was unheard. Colliders never looked at before have no past to restore.
  if (std::ranges::any_of(heard, &ColliderPart::isSettled)) JoinThoseBefore(heard);
  for (ColliderPart* part : heard)
    if (!part->heardLeaf) part->heardLeaf = _heard.insert(part->leaf->volume, part);
}

/// Looks at all where they were when triggers were last told, for whom nobody had listened to until now.
void PhysicsWorld::JoinThoseBefore(const std::vector<ColliderPart*>& heard) {
  // Swaps the present state with the noted one, so a second call puts everything back. In between,
  // the parts stand where they were.
  const auto exchangeStates = [&] {
    for (auto& [c, before] : _unsettled)
      if (c && c->_part && c->_part->isSettled) std::swap(static_cast<ColliderState&>(*c->_part), before);
  };
  exchangeStates();
  for (ColliderPart* part : heard) {
    if (!part->isSettled) continue;
    const auto visit = [&](ColliderPart& other) {
      const bool wasUnheard = other.isSettled && !other.heardLeaf;
      // Pairs with one who was heard already are in the lists. These are joined without a notice,
      // and FindChanges will tell the exit if they have parted since.
      if (wasUnheard && ShareTrigger(*part, other) && !AreWithin(*part, other)) Join(*part, other);
    };
    ForEachWithin(part->volume.bounds, visit);
    for (const auto& [c, before] : _unsettled)  // the tree has these where they are now
      if (c && c->_part && c->_part->leaf) visit(*c->_part);
  }
  exchangeStates();
}

std::vector<PhysicsWorld::TriggerPair> PhysicsWorld::FindChanges() {
  std::vector<TriggerPair> changes;
  for (const auto& [c, before] : _unsettled)
    if (c && c->_part && c->_part->leaf && c->_part->isUnsettled) FindChanges(*c->_part, changes);
  _unsettled.clear();
  return changes;
}

std::vector<PhysicsWorld::TriggerPair> PhysicsWorld::Inside() const {
  std::size_t count = 0;
  for (const auto& [number, part] : _occupied) count += part->within.size();
  std::vector<TriggerPair> pairs;
  pairs.reserve(count / 2);  // each pair stands with both
  // The collider with the lower number reports the pair, so each comes out once.
  for (const auto& [number, part] : _occupied)
    for (const ColliderPart* other : part->within)
      if (other->number > number) pairs.push_back({part->collider, other->collider});
  return pairs;
}

static void TellChanges(const auto& changes) {
  for (const auto& [a, b, isInside] : changes)
    if (isInside) TellPair(a, b, Callback::Trigger, "OnTriggerEnter", &Component::OnTriggerEnter);
    else TellPair(a, b, Callback::Trigger, "OnTriggerExit", &Component::OnTriggerExit);
}

// Brings triggers up to date without a solver step, and so tells of entering and leaving but not
// of staying.
void PhysicsWorld::Settle() {
  Update();
  CharacterController::FollowGround();
  Update();
  _solver->Settle();
  FindListeners();
  TellChanges(FindChanges());
}

void PhysicsWorld::Step() {
  Update();
  const std::vector<SolidTouch> touches = _solver->Step();
  Update();
  CharacterController::FollowGround();
  Update();
  FindListeners();
  // Taken before FindChanges, so that a pair does not hear of entering and staying in the same
  // step.
  const std::vector<TriggerPair> before = Inside();
  const std::vector<TriggerPair> changes = FindChanges();

  for (const SolidTouch& touch : touches) Tell(touch);
  TellChanges(changes);
  // Tested again at the moment of telling: pairs that have just left, or that an earlier notice
  // took apart, hear no stay.
  for (const auto& [a, b, isInside] : before)
    if (a && b && a->_part && b->_part && AreWithin(*a->_part, *b->_part))
      TellPair(a, b, Callback::TriggerStay, "OnTriggerStay", &Component::OnTriggerStay);
}
