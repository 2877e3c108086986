/*
 * Turns standing in a team's place into events for SkyBlockController. SkyPlace filters and slows
 * the touches, and each kind of place decides in Touch what they mean. Both add themselves to the
 * controller in Start, so its instance must exist by then.
 */
#include "modes/skyblock/SkyFlag.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "modes/skyblock/SkyBlockController.h"

DESCRIBE(SkyPlace, Component) { FIELD(team); }
DESCRIBE(SkyFlag, SkyPlace) { FIELD(flagObject).Required(); }
DESCRIBE(SkyFlagDropZone, SkyPlace) {}

thread_local Event<NetTeam> SkyFlag::OnFlagCollision;
thread_local Event<NetTeam> SkyFlagDropZone::OnDropZoneCollision;

void SkyPlace::OnTriggerStay(Collider& other) {
  constexpr double pause = 0.3;
  const Ref<PlayerBehavior> player = other.object.FindAbove<PlayerBehavior>();
  // Characters of other players are ignored, as their own games report them. The pause lets a
  // touch through at most every 0.3 seconds.
  if (!player || player != PlayerBehavior::MyPlayer() || Clock::GameTime() < _nextTouch) return;
  _nextTouch = Clock::GameTime() + pause;
  Touch();
}

void SkyFlag::Start() {
  SkyBlockController::instance->flags.emplace_back(this);
  SkyBlockController::OnSwitchFlag.Add(this, &SkyFlag::SwitchFlag);
}

/// Who has lost it while he stood there has to come again: he may have laid down his phone.
void SkyFlag::Touch() {
  constexpr double moment = 1;
  const bool hasJustHadIt = Clock::GameTime() < _heldHereAt + moment;
  // Each touch within the moment renews it, so standing still never ends the wait: he has to stay
  // away for a second. The first touch passes, as _heldHereAt starts at minus infinity.
  if (hasJustHadIt || SkyBlockController::instance->hasFlag()) _heldHereAt = Clock::GameTime();
  else if (flagObject->IsActive()) OnFlagCollision(team);
}

void SkyFlag::SwitchFlag(NetTeam t, bool val) {
  if (t == team) flagObject->SetActive(val);
}

void SkyFlagDropZone::Start() { SkyBlockController::instance->dropZones.emplace_back(this); }
