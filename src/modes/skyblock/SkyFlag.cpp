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

/// Whoever has laid down his phone there takes nothing any more.
void SkyPlace::OnTriggerStay(Collider& other) {
  constexpr double pause = 0.3, longestVisit = 30;
  const Ref<PlayerBehavior> player = other.object.FindAbove<PlayerBehavior>();
  if (!player || player != PlayerBehavior::MyPlayer() || Clock::GameTime() < _nextTouch) return;
  if (Clock::GameTime() > std::exchange(_nextTouch, Clock::GameTime() + pause) + pause) _cameAt = Clock::GameTime();
  if (Clock::GameTime() < _cameAt + longestVisit) Touch();
}

void SkyFlag::Start() {
  SkyBlockController::instance->flags.emplace_back(this);
  SkyBlockController::OnSwitchFlag.Add(this, &SkyFlag::SwitchFlag);
}

void SkyFlag::Touch() {
  if (flagObject->IsActive() && !SkyBlockController::instance->hasFlag()) OnFlagCollision(team);
}

void SkyFlag::SwitchFlag(NetTeam t, bool val) {
  if (t == team) flagObject->SetActive(val);
}

void SkyFlagDropZone::Start() { SkyBlockController::instance->dropZones.emplace_back(this); }
