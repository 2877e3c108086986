/*
 * Reacts to the body of the local player alone, which IsOwnCharacter tells by its tag and by
 * GameController. Entering a deadly collider schedules a death, by name and according to the mode,
 * and leaving it calls that off. A room's enter, exit, disabling and lost visitor all go through
 * Tell, which keeps the shared flag and raises the event. Apart from triggers, flyDown looks at
 * the player's height in each physics step.
 */
#include "world/objects/Triggers.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"

DESCRIBE(DeadPlayerInCollider, Component) {
  FIELD(deadTime);
  OPERATION(DeadOffinde);
  OPERATION(DeadOnline);
}
DESCRIBE(RoomTrigger, Component) {}
DESCRIBE(flyDown, Component) {}

thread_local Event<bool> RoomTrigger::PlayerInRoom;
thread_local bool RoomTrigger::playerInRoom = false;

bool IsOwnCharacter(const Collider& collider) {
  return collider.object.tag == "Player" && GameController::instance &&
         GameController::instance->myPlayer.Get() == &collider.object;
}

void DeadPlayerInCollider::OnTriggerEnter(Collider& other) {
  if (IsOwnCharacter(other)) CallLater(settings::offlineMode() ? "DeadOffinde" : "DeadOnline", deadTime);
}

void DeadPlayerInCollider::OnTriggerExit(Collider& other) {
  // Who leaves before deadTime has passed lives.
  if (IsOwnCharacter(other)) CancelAllCalls();
}

void DeadPlayerInCollider::DeadOffinde() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->DieBy();
}

void DeadPlayerInCollider::DeadOnline() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  NetView& view = *me->object.Find<NetView>();
  view.Call("Kill", To::All, view.number, "", Vector3::Zero, false, Mortal::NoWeapon);
}

void RoomTrigger::OnTriggerEnter(Collider& other) {
  if (IsOwnCharacter(other)) Tell(other);
}

void RoomTrigger::OnTriggerExit(Collider& other) {
  if (IsOwnCharacter(other)) Tell(nullptr);
}

/// Who dies or boards a vehicle has his collider switched off, of which no trigger is told.
void RoomTrigger::Update() {
  if (_isVisited && (!_visitor || !_visitor->IsActive())) Tell(nullptr);
}

void RoomTrigger::Tell(const Ref<Collider>& visitor) {
  // Passes on changes only: a second entry or a repeated exit raises no event.
  if (_isVisited == bool(visitor)) return;
  _visitor = visitor;
  playerInRoom = _isVisited = bool(visitor);
  // The flag is set before the event, so listeners that read it find the new state.
  PlayerInRoom(playerInRoom);
}

void flyDown::PhysicsStep() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();  // he comes after the level, and anew after a broken link
  if (!me) return;
  // From y = -3 he is put at 0.2 with x and z kept; at -0.5 he is left alone.
  if (const Vector3 place = me->object.Position(); place.y < -1) me->object.SetPosition({place.x, 0.2f, place.z});
}
