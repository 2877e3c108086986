#include "support/TourFighting.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "match/GameController.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/rounds/RoomTimer.h"
#include "net/maps/ManagerPVPLevels.h"
#include "npc/street/EnemyBehavior.h"
#include "weapons/firing/BaseWeapon.h"

void PlayRule(Player master, const std::string& rule) {
  master.Read([&] {
    ManagerPVPLevels::MatchSettingsOfRoom()->rules = {rule};
    GameTypeRulesController::instance->ReinitRule();
  });
}

PlayerBehavior& CharacterOf(const std::string& name) {
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->nick() == name) return *player;
  throw std::runtime_error(name + " has no character here");
}

void Face(Tour& tour, Player shooter, Player target, Vector3 ground) {
  shooter.WaitForSpawn();
  target.WaitForSpawn();
  shooter.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(ground - Vector3{0, 0, 2}); });
  target.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(ground + Vector3{0, 0, 2}); });
  target.WaitUntil("his protection is over", [] { return !PlayerBehavior::MyPlayer()->IsImmortal(); });
  tour.Wait(0.5);
}

bool ShootAt(Player shooter, Player target, double seconds) {
  const auto isDead = [&] { return target.Ask([] { return PlayerBehavior::MyPlayer()->isDead(); }); };
  const auto isArmed = [] {
    const Ref<BaseWeapon> weapon = PlayerBehavior::MyPlayer()->Weapon();
    return weapon && weapon->weaponTypeSpecific != WeaponTypeSpecific::Melee;
  };
  constexpr double burst = 0.5;
  for (; seconds > 0 && !isDead(); seconds -= burst) {
    if (!shooter.Ask(isArmed)) {
      const Vector3 before = target.Place() - Vector3{0, 0, 1.1f};
      shooter.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(before); });
    }
    shooter.TurnTo(target);
    shooter.HoldOn("fire", burst);
  }
  return isDead();
}

Ref<EnemyBehavior> Opponent() {
  for (const Ref<EnemyBehavior>& enemy : Scenes::FindAll<EnemyBehavior>())
    if (enemy->weaponScript && !enemy->isDead()) return enemy;
  return nullptr;
}

void SitOutRound(Tour& tour, Player player) {
  while (player.Ask([] { return RoomTimer::instance->TimerIsStarted(); })) tour.Pass(10);
  tour.Wait(3);
}
