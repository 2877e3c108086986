/*
 * Hurts or heals the player of this game while he stands in the zone. Watch looks ten times a
 * second where he is, keeps the zombie's icon up to date through ZoneControl, and applies Affect
 * at the slower pace of timeByDamageZone. It runs in the zombie mode alone.
 */
#include "modes/zombies/PoisonZone.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/status/BuffManagerUi.h"
#include "match/GameController.h"
#include "match/objectives/ControllablePointForm.h"
#include "modes/zombies/ZombieSettings.h"

DESCRIBE(PoisonZone, Component) {
  FIELD(cubeZone).Required();
  FIELD(_damagePlayer);
  FIELD(_healZombie);
}

void PoisonZone::Start() {
  if (GameController::IsPlaying(TypeGame::Zombie)) StartRoutine(Watch());
}

Routine PoisonZone::Watch() {
  // Kept across visits: the first entry takes effect at once, but stepping out and in again does
  // not bring the next effect any sooner.
  double nextEffect = 0;
  for (;;) {
    co_await Seconds(0.1);
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    const bool isInside = me && !me->isDead() && cubeZone->IsInside(me->object.Position());
    // Stands before the pause is checked, so the icon goes at the next look after he leaves, dies
    // or is no longer a zombie.
    ZoneControl(isInside && me->isZombie);
    if (!isInside || Clock::GameTime() < nextEffect) continue;
    Affect(*me);
    nextEffect = Clock::GameTime() + ZombieSettings::Instance()->timeByDamageZone;
  }
}

void PoisonZone::Affect(PlayerBehavior& player) const {
  // A zombie returns here and never reaches the damage below.
  if (player.isZombie) return player.SetHealth(player.health() + _healZombie);
  player.GetDamage(_damagePlayer, DamageType::Special, PlayerBehavior::KilledByZone, Vector3::Zero, std::nullopt, 1,
                   Mortal::NoWeapon);
}

/// A zombie sees that it does him good.
void PoisonZone::ZoneControl(bool isInside) {
  static constexpr const char* id = "ZoneZombie";
  constexpr float asLongAsHeStays = Infinity;
  // If the interface is not there yet, _inZone stays unchanged, and the next look tries again.
  if (isInside == _inZone || !BuffManagerUi::instance || !CooldownManager::instance) return;
  _inZone = isInside;
  // The icon was added without an end, so this reset on leaving has to end it.
  if (!isInside) return CooldownManager::instance->ResetTimer(id);
  CooldownManager::instance->IcrementTimer(id, asLongAsHeStays);
  BuffManagerUi::instance->AddBoost(id, asLongAsHeStays, std::string(PlayerBuffManager::zombieRegenerationIcon), false,
                                    false);
}
