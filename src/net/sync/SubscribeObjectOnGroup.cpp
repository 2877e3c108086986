/*
 * Turns the listed components of a character or vehicle on while it is near and off while it is
 * far. Start hands the object to the NetGroupManager; SubscribeOn and UnsubscribeOn make the
 * change through Switch, whose flag decides whether Update draws the object after its coarse
 * position. A character also joins and leaves the network group of its player, which others may
 * share; a vehicle switches no group here.
 */
#include "net/sync/SubscribeObjectOnGroup.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "match/GameController.h"
#include "net/sync/CommonTransformNet.h"
#include "net/sync/NetGroupManager.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE_RECORD(BehaviourTargetsOnSubscribe) {
  FIELD(behavior);
  FIELD(conditionsForDontEnable);
}

DESCRIBE(SubscribeObjectOnGroup, Component) {
  FIELD(_arrayTarget);
  FIELD(transfromNet).Required();
}
DESCRIBE(SubscribeOnPlayerGroup, SubscribeObjectOnGroup) { FIELD(player); }
DESCRIBE(SubscribeObjectOnEntityGroup, SubscribeObjectOnGroup) { FIELD(car); }

void SubscribeObjectOnGroup::Start() {
  // _subscribeOn stays false without a manager, and Update would take the object for a far one, so
  // the component turns itself off.
  if (!NetGroupManager::instance) return SetEnabled(false);
  NetGroupManager::instance->AddTargets(*this);
  if (CommonTransformNet::IsCoarse()) UnsubscribeOn();  // elsewhere it will be found near, and need not wait for that
}

void SubscribeObjectOnGroup::Switch(bool isOn, bool isInCar) {
  _subscribeOn = isOn;
  for (const BehaviourTargetsOnSubscribe& target : _arrayTarget) {
    // Such a target is left as it is, not switched off.
    const bool staysOff = isInCar && target.conditionsForDontEnable == AdditionalConditions::inCar;
    if (target.behavior && !staysOff) target.behavior->SetEnabled(isOn);
  }
}

void SubscribeObjectOnGroup::Update() {
  if (!_subscribeOn && transfromNet->StartNetSerializeView() && CommonTransformNet::IsCoarse()) FollowFromAfar();
}

void SubscribeObjectOnGroup::FollowFromAfar() {
  constexpr float close = 0.05f;  // farther off it would be seen to hop with each record
  const Vector3 here = object.Position(), there = transfromNet->position();
  // At 0.02 s a frame this covers a tenth of what is left, so 1 becomes 0.9, then 0.81; the last
  // 0.05 is taken at once.
  object.SetPosition(Distance(here, there) > close ? Lerp(here, there, Clock::RealFrameTime() * 5) : there);
}

// --- A character ---

void SubscribeOnPlayerGroup::Start() {
  if (!player) player = object.Find<PlayerBehavior>();
  SubscribeObjectOnGroup::Start();
}

void SubscribeOnPlayerGroup::SubscribeOn() {
  // Without a group nothing is marked as subscribed, so a later call can try again.
  if (player->props->netGroupId < 1) return;
  // Kept because netGroupId may change before he is unsubscribed.
  _group = player->props->netGroupId;
  Network::SwitchGroup(static_cast<uint8_t>(_group), true);
  Switch(true, player->IsRiding());
  player->SubscribeOnPlayer();
}

void SubscribeOnPlayerGroup::UnsubscribeOn() {
  const auto needsIt = [&](const Ref<PlayerBehavior>& other) {
    return other != player && other->IsPlayerSubscribed() && other->props->netGroupId == _group;
  };
  // One that he has left may be another's by now, so it stays on.
  if (IsSubscribed() && !HasChangedGroup() && std::ranges::none_of(GameController::Players(), needsIt))
    Network::SwitchGroup(static_cast<uint8_t>(_group), false);
  // Only after the check above, as Switch clears the flag that IsSubscribed reads.
  Switch(false);
  player->UnsubscribeOnPlayer();
}

bool SubscribeOnPlayerGroup::HasChangedGroup() const { return player->props->netGroupId != _group; }

// --- A vehicle ---

void SubscribeObjectOnEntityGroup::Start() {
  if (!car) car = object.Find<EntityBehavior>();
  SubscribeObjectOnGroup::Start();
}

void SubscribeObjectOnEntityGroup::SubscribeOn() {
  Switch(true);
  car->SubscribeOnPlayer();
}

void SubscribeObjectOnEntityGroup::UnsubscribeOn() {
  Switch(false);
  car->UnsubscribeOnPlayer();
}

void SubscribeObjectOnEntityGroup::FollowFromAfar() {
  SubscribeObjectOnGroup::FollowFromAfar();
  object.SetEulerAngles(transfromNet->newRotation);
}
