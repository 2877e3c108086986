/*
 * Gives tour players the means to fight: one rule for the room, a weapon, two characters face to
 * face, bursts of fire, a thrown grenade and the wait for a round's end. Functions that are given
 * a player enter his game themselves through Read, Ask or WaitUntil. CharacterOf, ArcEnd and
 * Opponent look into the game whose thread calls them, so they belong inside such a call. Hand and
 * Face write straight into the game's state, while ShootAt and ThrowTo fire and throw by held
 * controls.
 */
#include "support/TourFighting.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/picture/renderers/Line.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "inventory/screens/InventoryCellUI.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/ZombieController.h"
#include "net/maps/ManagerPVPLevels.h"
#include "npc/street/EnemyBehavior.h"
#include "weapons/explosives/TrajectoryUI.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/projectiles/FlyingCharge.h"

void PlayRule(Player master, const std::string& rule) {
  master.Read([&] {
    ManagerPVPLevels::MatchSettingsOfRoom()->rules = {rule};
    GameTypeRulesController::instance->ReinitRule();
  });
}

// Throws rather than answering null, so callers may use the result at once. The reference points
// into the running game and has no meaning outside of it.
PlayerBehavior& CharacterOf(const std::string& name) {
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->nick() == name) return *player;
  throw std::runtime_error(name + " has no character here");
}

void Hand(Player player, const std::string& id) {
  // The new weapon takes the place of the selected one, so there has to be one before the
  // exchange.
  player.WaitUntil("he is armed", [] { return bool(PlayerBehavior::MyPlayer()->Weapon()); });
  player.Read([&] {
    PlayerInventory& inventory = *InventoryController::Inventory();
    const auto weapon = ItemAs<ItemWeapon>(ProductItemConverter::Make(id));
    weapon->SetCurrAmmo(weapon->MaxChargerAmmo);
    inventory.ThrowAndAddItem(inventory.GetStorageType(inventory.SelectedWeapon()), inventory.SelectedWeapon(), weapon);
  });
  player.WaitUntil("he holds " + id, [&] { return PlayerBehavior::MyPlayer()->Weapon()->name == id; });
}

// The id is copied into the lambda, which outlives this call and searches anew whenever it is
// asked. Cells of the same item in his own storage are passed over.
OnScreen LyingAround(const std::string& id) {
  return {id, [id]() -> Ref<SceneObject> {
            for (const auto& cell : InventoryUI::instance->FindCellsByItem(id))
              if (cell->StorageType == StorageType::environment) return cell->_itemGO;
            return nullptr;
          }};
}

void Face(Tour& tour, Player shooter, Player target, Vector3 ground) {
  shooter.WaitForSpawn();
  target.WaitForSpawn();
  // Each character is moved in its own player's game. With the default ground the shooter stands
  // at z = -2 and the target at z = 2, four units apart.
  shooter.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(ground - Vector3{0, 0, 2}); });
  target.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(ground + Vector3{0, 0, 2}); });
  target.WaitUntil("his protection is over", [] { return !PlayerBehavior::MyPlayer()->IsImmortal(); });
  tour.Wait(0.5);
}

// The time is counted in bursts, not by the clock: 15 seconds are at most 30 bursts of 0.5, and
// what the turning takes comes on top.
bool ShootAt(Player shooter, Player target, double seconds) {
  const auto isDead = [&] { return target.Ask([] { return PlayerBehavior::MyPlayer()->isDead(); }); };
  const auto isArmed = [] {
    const Ref<BaseWeapon> weapon = PlayerBehavior::MyPlayer()->Weapon();
    return weapon && weapon->weaponTypeSpecific != WeaponTypeSpecific::Melee;
  };
  constexpr double burst = 0.5;
  for (; seconds > 0 && !isDead(); seconds -= burst) {
    if (!shooter.Ask(isArmed)) {
      // Without a firearm he is set 1.1 units before the target again at each burst, as the target
      // may have moved since.
      const Vector3 before = target.Place() - Vector3{0, 0, 1.1f};
      shooter.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(before); });
    }
    shooter.TurnTo(target);
    shooter.HoldOn("fire", burst);
  }
  if (!isDead()) return false;
  // The death is known first in the target's own game. The shooter's game has one second to show
  // it too, else this throws.
  shooter.WaitUntil("he hears of the death", [&] { return CharacterOf(target.Name()).HasDied(); }, 1);
  return true;
}

// Needs a drawn arc, since back() on an empty line is undefined; ThrowTo therefore asks only while
// "G" is held.
Vector3 ArcEnd() { return TrajectoryUI::instance()._trajectoryLine->points.back(); }

Vector3 ThrowTo(Tour& tour, Player player, Vector3 goal, const std::function<void()>& look) {
  const auto hasThrown = [] {
    return std::ranges::any_of(Scenes::FindAll<FlyingCharge>(), [](const Ref<FlyingCharge>& charge) {
      return charge->ownerWeapon && !charge->ownerWeapon->isMobWeapon();
    });
  };
  player.WaitFor("throw");
  player.KeyDown("G");
  tour.Wait(0.5);
  Vector3 aim = goal;
  for (int i = 0; i < 8 && Distance(player.Ask(ArcEnd), goal) > 0.8f; ++i) {
    // The first pass aims at the goal itself, the later ones add what is still missing. Sideways
    // the whole error counts, while depth is corrected by aiming higher or lower: a goal at z = 20
    // and an arc that ends at z = 25 lower the aim by 1.5. This suits throws along the z axis.
    if (i > 0) aim += Vector3{goal.x - player.Ask(ArcEnd).x, (goal.z - player.Ask(ArcEnd).z) * 0.3f, 0};
    player.TurnTo(aim);
    tour.Wait(0.2);
  }
  tour.Wait(0.5);
  // Read while the key is still down, because the arc belongs to the raised grenade.
  const Vector3 landing = player.Ask(ArcEnd);
  look();
  player.KeyUp("G");
  player.WaitUntil("it has left his hand", hasThrown, 3);
  return landing;
}

Ref<EnemyBehavior> Opponent() {
  for (const Ref<EnemyBehavior>& enemy : Scenes::FindAll<EnemyBehavior>())
    if (enemy->weaponScript && !enemy->isDead()) return enemy;
  return nullptr;
}

void StirInInfection(const Player& player) {
  player.Read([] {
    if (!ZombieController::instance || !PlayerBehavior::MyPlayer()) return;
    SceneObject& me = PlayerBehavior::MyPlayer()->object;
    // The offset is in his own axes, so the step goes wherever he faces.
    me.SetPosition(me.PointToWorld({0, 0.1f, 1.5f}));
  });
}

// The timer is asked only between the passes, so he may notice the end late. If no round runs,
// just the last three seconds are waited.
void SitOutRound(Tour& tour, Player player) {
  while (player.Ask([] { return RoomTimer::instance->TimerIsStarted(); })) tour.Pass(10);
  tour.Wait(3);
}
