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
  if (!player || player != PlayerBehavior::MyPlayer() || Clock::GameTime() < _nextTouch) return;
  _nextTouch = Clock::GameTime() + pause;
  Touch();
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
