/*
 * Hurts whoever owns a "CarHitCollider" that enters the vehicle's trigger, if the vehicle is fast
 * enough. Offline the enemy takes the damage directly; online the vehicle's Ram() deals it, and
 * only in the game of the player who drives.
 */
#include "vehicles/cars/carDamageEnemy.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "npc/street/EnemyBehavior.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(carDamageEnemy, Component) {}

void carDamageEnemy::Wake() { carScript = object.Find<EntityBehavior>(); }

void carDamageEnemy::OnTriggerEnter(Collider& other) {
  if (!carScript->IsEnabled() || other.object.tag != "CarHitCollider") return;
  const float speed = carScript->GetCurrentSpeed();
  // A speed exactly at this limit still hurts nobody.
  if (speed <= settings::speedCarForIgnoreEnemy) return;
  if (settings::offlineMode()) {
    const Ref<EnemyBehavior> enemy = other.object.FindAbove<EnemyBehavior>();
    // From the high limit on the hit is 10000; below it, but above 20, it is 75 from an armed
    // vehicle and 50 from another.
    if (enemy && speed >= settings::speedCarForHighDemageEnemy) enemy->highDamageCar(10000);
    else if (enemy && speed > 20) enemy->lowDamageCar(carScript->carWithWeapon ? 75 : 50);
    return;
  }
  if (const Ref<PlayerBehavior> target = other.object.FindAbove<PlayerBehavior>()) RunOver(*target, speed);
}

void carDamageEnemy::RunOver(PlayerBehavior& target, float speed) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || carScript->getMainHuman() != me) return;  // the driver's device decides
  // Besides teammates this spares a player whose lastCar is this very vehicle.
  if (PlayerBehavior::IsTeammate(target) || target.lastCar == carScript) return;

  const bool isDeadly = speed >= settings::speedCarForHighDemageEnemy;
  if (carScript->IsPlayerSubscribed() && (isDeadly || speed > 1))
    carScript->Ram(target, isDeadly ? target.maxHealth() : carScript->RammingDamage(), isDeadly);
}
