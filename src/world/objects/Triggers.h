#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// Whether it is the body of the one who plays here.
bool IsOwnCharacter(const Collider& collider);

/// Kills the player who stays in it.
class DeadPlayerInCollider : public Component {
 public:
  float deadTime = 0.2f;

  void DeadOffinde();
  void DeadOnline();

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
};

/// Tells when the player goes indoors, and out again.
class RoomTrigger : public Component {
 public:
  static thread_local Event<bool> PlayerInRoom;
  static thread_local bool playerInRoom;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void Update() override;
  void OnDisable() override { Tell(nullptr); }

 private:
  void Tell(const Ref<Collider>& visitor);

  Ref<Collider> _visitor;
  bool _isVisited = false;  // by one who may be gone before the level is
};

/// Puts the player back who fell through a ground at height 0. Not for levels with water.
class flyDown : public Component {
 public:
  void PhysicsStep() override;
};
