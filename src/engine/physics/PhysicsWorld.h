#pragma once

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/physics/Bullet.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderVolume.h"
#include "engine/physics/Layers.h"

class RigidBody;
class PhysicsSolver;
struct SolidPart;

/// All that decides with whom a collider shares a trigger.
struct ColliderState {
  ColliderVolume volume;
  RigidBody* body = nullptr;
  uint8_t layer = 0;
  bool isTrigger = false;
  bool hasMoved = false;
};

/// An enabled collider as physics knows it.
struct ColliderPart : ColliderState {
  explicit ColliderPart(Collider& c);
  ~ColliderPart();

  Collider& collider;
  SceneObject& object;
  const int number;                   // grows with time: the order in which everything is told
  bool isStale = false;               // due to be taken over from its object
  bool isUnsettled = false;           // due to be searched for triggers
  bool isSettled = false;             // has been searched before
  btDbvtNode* leaf = nullptr;         // none as long as its pose or size are no numbers
  btDbvtNode* triggerLeaf = nullptr;  // a trigger stands in a second tree too
  RigidBody* bodyBefore = nullptr;    // when it was last searched; only to compare, as it may be gone
  btDbvtNode* heardLeaf = nullptr;    // and whoever has components that listen to triggers in a third
  std::vector<ColliderPart*> within;  // whom it shares a trigger with, if anybody listens, the oldest first
  std::unique_ptr<SolidPart> solid;
};

/// Whether two colliders take notice of each other at all: not those of one body, nor those told to ignore each other.
bool MayMeet(const ColliderPart& a, const ColliderPart& b);

/// The colliders and bodies of this client, taken over from the scene tree whenever somebody asks.
class PhysicsWorld {
 public:
  /// As the scene tree stands now.
  static PhysicsWorld& Now();
  /// As it was last taken over, for those who report a change.
  static PhysicsWorld& Latest();

  PhysicsWorld();
  ~PhysicsWorld();

  void Add(Collider& collider);
  void Remove(Collider& collider);
  /// Its shape, its switches or whom it ignores.
  void Changed(Collider& collider);
  void Add(RigidBody& body);
  void Remove(RigidBody& body);
  /// It became dynamic or kinematic.
  void Changed(RigidBody& body);

  /// One physics step: bodies move, then contacts and triggers are told.
  void Step();
  /// Characters follow the ground that they stand on, and triggers tell what has changed.
  void Settle();

  PhysicsSolver& GetSolver() { return *_solver; }

  /// Calls `visit(part)` for all whose bounds reach into these.
  template <typename Visit>
  void ForEachWithin(const Bounds& bounds, Visit&& visit) const {
    Search(_tree, bounds, visit);
  }
  /// Calls `visit(part, length)` for all that a ray may meet. It may shorten the length to leave out what lies farther.
  template <typename Visit>
  void ForEachOnRay(Vector3 origin, Vector3 direction, float length, Visit&& visit) const {
    if (_tree.m_root) Search(*_tree.m_root, RayWay(origin, direction), length, visit);
  }

 private:
  /// What stands on one scene object.
  struct Node {
    RigidBody* body = nullptr;
    std::vector<ColliderPart*> parts;
  };
  struct RayWay {
    RayWay(Vector3 origin, Vector3 direction);
    /// The distance at which it does; infinite where it passes by.
    float Enters(const btDbvtVolume& volume) const;
    Vector3 origin, inverse;
  };
  /// Two colliders with a trigger between them.
  struct TriggerPair {
    Ref<Collider> a, b;
    bool isInside = true;
  };

  /// A collider that is due to be searched for triggers.
  struct Unsettled {
    Ref<Collider> collider;
    ColliderState before;  // when it was last searched
  };

  static btDbvtVolume InTree(const Bounds& bounds) {
    return btDbvtVolume::FromMM(ToBullet(bounds.Min()), ToBullet(bounds.Max()));
  }
  template <typename Visit>
  static void Search(const btDbvt& tree, const Bounds& bounds, Visit& visit) {
    btDbvtVolume within = InTree(bounds);
    within.tMins()[3] = -Infinity;  // four numbers are compared at once, of which the tree's last ones say nothing
    within.tMaxs()[3] = Infinity;
    if (tree.m_root && Meet(tree.m_root->volume, within)) Search(*tree.m_root, within, visit);
  }
  template <typename Visit>
  static void Search(const btDbvtNode& node, const btDbvtVolume& within, Visit& visit) {
    if (node.isleaf()) {
      auto& part = *static_cast<ColliderPart*>(node.data);
      if (!part.collider.IsDying()) visit(part);
      return;
    }
    for (const btDbvtNode* child : node.childs)
      if (Meet(child->volume, within)) Search(*child, within, visit);
  }
  static bool Meet(const btDbvtVolume& a, const btDbvtVolume& b) {
    bool areApart = false;
    for (int i = 0; i < 4; ++i) areApart |= a.Mins()[i] > b.Maxs()[i];
    for (int i = 0; i < 4; ++i) areApart |= b.Mins()[i] > a.Maxs()[i];
    return !areApart;
  }
  template <typename Visit>
  static void Search(const btDbvtNode& node, const RayWay& way, float& length, Visit& visit) {
    if (node.isleaf()) {
      auto& part = *static_cast<ColliderPart*>(node.data);
      if (!part.collider.IsDying()) visit(part, length);
      return;
    }
    const float first = way.Enters(node.childs[0]->volume), second = way.Enters(node.childs[1]->volume);
    const int nearer = second < first;
    if (std::min(first, second) <= length) Search(*node.childs[nearer], way, length, visit);
    if (std::max(first, second) <= length) Search(*node.childs[!nearer], way, length, visit);
  }

  void Update();
  void MarkStale(ColliderPart& part);
  void MarkCollidersStale(const RigidBody& body);
  void TakeOver(ColliderPart& part);
  void PlaceInSmallTrees(ColliderPart& part);
  RigidBody* BodyAbove(const SceneObject& object) const;

  void MarkUnsettled(ColliderPart& part);
  void FindListeners();
  void JoinThoseBefore(const std::vector<ColliderPart*>& heard);
  std::vector<TriggerPair> Inside() const;
  std::vector<TriggerPair> FindChanges();
  void FindChanges(ColliderPart& part, std::vector<TriggerPair>& changes);
  void Join(ColliderPart& a, ColliderPart& b);
  void Separate(ColliderPart& a, ColliderPart& b);

  std::unordered_map<const SceneObject*, Node> _nodes;
  std::vector<Ref<Collider>> _stale;
  std::vector<Unsettled> _unsettled;
  std::map<int, ColliderPart*> _occupied;  // those that share a trigger with somebody
  btDbvt _tree;
  btDbvt _triggers;      // all that a solid has to search
  btDbvt _heard;         // all that those have to search to whom nobody listens
  int _addedToTree = 0;  // since it was last put in order
  std::unique_ptr<PhysicsSolver> _solver;
};
