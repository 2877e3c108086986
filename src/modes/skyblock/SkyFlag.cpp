#include "modes/skyblock/SkyFlag.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "modes/skyblock/SkyBlockController.h"

DESCRIBE(SkyFlag, Component) {
  FIELD(team);
  FIELD(flagObject).Required();
}
DESCRIBE(SkyFlagDropZone, Component) { FIELD(team); }

thread_local Event<NetTeam> SkyFlag::OnFlagCollision;
thread_local Event<NetTeam> SkyFlagDropZone::OnDropZoneCollision;

static bool IsMyPlayer(const Collider& other) {
  const Ref<PlayerBehavior> player = other.object.FindAbove<PlayerBehavior>();
  return player && player == PlayerBehavior::MyPlayer();
}

void SkyFlag::Start() {
  SkyBlockController::instance->flags.emplace_back(this);
  SkyBlockController::OnSwitchFlag.Add(this, &SkyFlag::SwitchFlag);
}

void SkyFlag::OnTriggerEnter(Collider& other) {
  if (IsMyPlayer(other) && !SkyBlockController::instance->hasFlag()) OnFlagCollision(team);
}

void SkyFlag::SwitchFlag(NetTeam t, bool val) {
  if (t != team) return;
  flagObject->SetActive(val);
  if (const Ref<Collider> trigger = object.Find<Collider>()) trigger->SetEnabled(val);
}

void SkyFlagDropZone::Start() { SkyBlockController::instance->dropZones.emplace_back(this); }

void SkyFlagDropZone::OnTriggerEnter(Collider& other) {
  if (IsMyPlayer(other)) OnDropZoneCollision(team);
}
