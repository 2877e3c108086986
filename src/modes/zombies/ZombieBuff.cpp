/*
 * Offers a boost to the zombie who walks into the trigger. Each client shows or hides the graphic
 * by the team of its own player, but the master alone decides who gets the boost: he marks it as
 * used, has ZombieController tell the room, and destroys the object over the network. The end of a
 * round destroys it the same way.
 */
#include "modes/zombies/ZombieBuff.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "match/rounds/GameModeControllerBase.h"
#include "modes/zombies/ZombieController.h"
#include "modes/zombies/ZombieForm.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(ZombieBuff, Component) { FIELD(_graphic).Required(); }

void ZombieBuff::Wake() {
  GameModeControllerBase::OnEndRound.Add(this, &ZombieBuff::DestroyBonuse);
  PlayerBehavior::OnTeamChange.Add(this, &ZombieBuff::ChangeTeam);
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) ChangeTeam(*me);
}

void ZombieBuff::ChangeTeam(PlayerBehavior& player) {
  if (&player == PlayerBehavior::MyPlayer().Get()) _graphic->SetActive(player.localTeam() == Team::One);
}

void ZombieBuff::OnTriggerEnter(Collider& other) {
  const Ref<PlayerBehavior> player = other.object.FindAbove<PlayerBehavior>();
  if (!Room::IsMaster() || _isUsingBoost || !player || player->isDead() || player->localTeam() != Team::One) return;
  const int boosts =
      NetPlayerExtentions::GetValueByKey(Room::Player(player->ownerId()), PlayerPropsKeys::stackZombieBoost, 0);
  if (boosts < ZombieForm::maxZombieBuff) GetBonuse(player->viewId());
}

void ZombieBuff::GetBonuse(int view) {
  // Set first, so that another zombie entering before the object is gone gets nothing.
  _isUsingBoost = true;
  if (ZombieController::instance) ZombieController::instance->SendWhoUseBonuse(view);
  DestroyBonuse();
}

void ZombieBuff::DestroyBonuse() {
  if (Room::IsMaster()) Network::Destroy(object);
}
