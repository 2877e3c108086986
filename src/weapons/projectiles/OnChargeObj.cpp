/*
 * Holds what charges have in common: the data of the shot, the start of the flight, and the effect
 * left at the end. InitCharge stores the data and starts UpdateCharge, which derived classes fill
 * in. OnDestroy leaves the effect through InstantiateEffect, and a list for each player limits how
 * many of another player's effects are shown at once.
 */
#include "weapons/projectiles/OnChargeObj.h"

#include <map>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "engine/picture/renderers/Trail.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "weapons/effects/TriggerEffectBuffer.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(OnChargeObj, SynchronizedGameObject) {
  FIELD(speed);
  FIELD(lifeTime);
  FIELD(explosionEffect);
  FIELD(afterHitEffectLifeTime);
}

namespace {

/// Those that are still seen or heard, by the number of the player.
std::vector<Ref<SceneObject>>& EffectsOf(int player) {
  thread_local std::map<int, std::vector<Ref<SceneObject>>> shown;
  // Effects that have been destroyed leave empty references, which are dropped here so that the
  // size counts living ones only.
  std::erase_if(shown[player], [](const Ref<SceneObject>& effect) { return !effect; });
  return shown[player];
}

}  // namespace

void OnChargeObj::InitCharge(Vector3 startPoint, Vector3 endPoint, float shotDamage,
                             const std::vector<Ref<Collider>>& shooter, LayerMask layers,
                             const Ref<BaseWeapon>& weapon) {
  start = startPoint;
  end = endPoint;
  damage = shotDamage;
  ignoreColliders = shooter;
  layer = layers;
  ownerWeapon = weapon;
  // Comes last, because the flight reads the fields set above.
  StartRoutine(UpdateCharge());
}

void OnChargeObj::OnEnable() {
  const Ref<Trail> trail = object.Find<Trail>();
  if (trail && !settings::offlineMode() && !isMine()) trail->SetEnabled(false);
}

void OnChargeObj::OnDestroy() {
  constexpr std::size_t mostOfAPeer = 24;                     // more than all that he can lay and throw
  if (!explosionEffect || !GameController::instance) return;  // nothing is left behind by a match that ends
  std::vector<Ref<SceneObject>>& shown = EffectsOf(ownerId());
  // A copy whose player is no longer in the room goes without an effect.
  const bool isLeftBehind = !isMine() && !Room::Player(ownerId());
  // With 24 of a peer's effects still alive the next one is skipped; one's own are not limited.
  if (isLeftBehind || (!isMine() && shown.size() >= mostOfAPeer)) return;
  SceneObject& effect = InstantiateEffect();
  shown.push_back(effect);
  // The copied zone does not know whose it is, so it gets owner and team from the charge.
  if (const Ref<TriggerEffectBuffer> zone = effect.Find<TriggerEffectBuffer>(); zone && !settings::offlineMode()) {
    zone->isMine = isMine();
    if (const Ref<PlayerBehavior> shooter = GameController::instance->FindPlayer(ownerId()))
      zone->team = shooter->localTeam();
  }
  Destroy(effect, afterHitEffectLifeTime);
}

SceneObject& OnChargeObj::InstantiateEffect() {
  return Copy(*explosionEffect, {.position = object.Position(), .rotation = object.Rotation()});
}

Routine OnChargeObj::CalculateTravelDistance(float maxDistance) {
  const Vector3 from = object.Position();
  while (traveledDistance < maxDistance) {
    // This is the straight line from the starting place, not the length of the path: 3 units out
    // and 3 back count as 0.
    traveledDistance = Distance(from, object.Position());
    co_await EndOfFrame();
  }
}
