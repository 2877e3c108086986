/*
 * Shows the call button while there is a vehicle to call, and draws its cooldown. A call only
 * activates the slot taken from the garage manager; two events of that slot start and end the
 * filling.
 */
#include "vehicles/garage/butCallCar.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/garage/CarSlot.h"
#include "vehicles/garage/PrivateCarManager.h"

DESCRIBE(butCallCar, Component) {
  FIELD(button).Required();
  FIELD(cooldown).Required();
  OPERATION(Call);
}

void butCallCar::Start() {
  if (!PrivateCarManager::instance) return;
  // The list must hold a slot by now, or at() throws.
  _slot = PrivateCarManager::instance->slots.at(0);
  _slot->SetActive(true);
  _slot->AddEventListener(*this, "StartInterfaceAnimation", &butCallCar::ShowCooldown);
  _slot->AddEventListener(*this, "StopInterfaceAnimation", &butCallCar::EndCooldown);
}

void butCallCar::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool cannotBoard = me && (me->IsInTheSky() || me->waitingResurrection);
  // Switches the child and not its own object, which has to stay on for this to run.
  button->SetActive(!cannotBoard && _slot && _slot->car());
}

void butCallCar::Call() { _slot->SetActive(true); }

void butCallCar::ShowCooldown(const Ref<Object>&, const ValueList& args) {
  cooldown->SetFillAmount(0);
  // Linear, so with 30 it is half full after 15.
  _filling = TweenFill(*cooldown, 1, args[0].Or(0.0f)).Ease(Ease::Linear);
}

void butCallCar::EndCooldown(const Ref<Object>&, const ValueList&) {
  // A fill still running would overwrite the full amount.
  Tweens::Kill(_filling);
  cooldown->SetFillAmount(1);
}
