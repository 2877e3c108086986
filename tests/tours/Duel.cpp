/*
 * Sets armed players against each other in one room and compares what their games make of it:
 * ammunition, wounds, deaths, clothes and firing without a key. Duellist finds a player by name in
 * the game that runs the lambda, and Holds and LooksOf build on it, so one question can be put to
 * several games and the answers compared. Each test is one long fight, in which magazines, health
 * and the weapon in hand carry over from step to step.
 */
#include "catalogue/ownership/MarketController.h"
#include "combatants/health/RagdollController.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/Scenes.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "missions/events/GameplayEventsManager.h"
#include "support/TestCatalogue.h"
#include "support/Tour.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/effects/Impact.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

/// As the game that asks has him.
PlayerBehavior& Duellist(const Player& who) {
  // The result depends on who asks: inside bob.Ask this is bob's copy of the player. A name that
  // is not listed throws, which says more than an empty pointer would.
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers)
    if (player->nick() == who.Name()) return *player;
  throw std::runtime_error(who.Name() + " is not in this game");
}

bool Holds(const Player& who, std::string_view weapon) {
  // A player may have no weapon for a moment, so that is tested before its name. It must be active
  // too, not just assigned.
  return Duellist(who).Weapon() && Duellist(who).Weapon()->name == weapon && Duellist(who).Weapon()->IsActive();
}

/// He has bought them before, and has them on.
auto DressedIn(std::vector<std::string> ids) {
  // The list is copied into the lambda, which is run later, when the parameter no longer exists.
  return [ids](const std::string&) {
    OpenCatalogue();
    for (const std::string& id : ids) {
      MarketController::BuyProduct(id, true);
      MarketController::Equip(TheProduct(id));
    }
  };
}

/// His weapon, his skin, and the mesh in each place of his body.
std::string LooksOf(const Player& who) {
  const PlayerBehavior& player = Duellist(who);
  std::string looks = Join(player.Weapon() ? player.Weapon()->name : "nothing", " ", player.equipedSkinID);
  // Empty places are skipped and the others keep the order of the config, so two games that show
  // the same clothes yield the same text.
  for (const WearableGraphicConfig& slot : player.wearableGraphicManager->config)
    if (slot.skinnedMeshRenderer->mesh) looks += " " + slot.skinnedMeshRenderer->mesh->name;
  return looks;
}

}  // namespace

TOUR(Duel) {
  const auto rounds = [] { return PlayerBehavior::MyPlayer()->Weapon()->chargerAmmoNew(); };
  tour.SetDelay(0.1);
  tour.SetPhoneLinks();
  const std::vector<std::string> hers{"Armor_Body01", "Armor_Hat01"},
      his{"Clothes_Head03", "Clothes_Body03", "Clothes_Leg01"};
  Player ada = tour.Veteran({.room = "duel", .hasMouse = true, .stored = DressedIn(hers)});
  Player bob = tour.Veteran({.room = "duel", .stored = DressedIn(his)});
  // It gives the change 1.5 seconds to spread, takes the value from the player's own game as the
  // true one, and expects the same in the games of ada and bob.
  const auto healthOf = [&](const Player& who) {
    tour.Wait(1.5);
    const int own = who.Ask([&] { return Duellist(who).health(); });
    for (const Player& other : {ada, bob}) EXPECT_EQ(other.Ask([&] { return Duellist(who).health(); }), own);
    return own;
  };
  ada.WalkTo({6, 0, -3});
  bob.WalkTo({6, 0, 3});
  ada.WaitUntil("she holds her rifle", [&] { return Holds(ada, "Weapon_Rifle01"); });

  ada.TurnTo(Vector3{20, 1.5f, 10});
  ada.Picture("at ease");

  // She empties a magazine into the ground, where the crosshair is.
  ada.TurnTo(Vector3{8, 0, 3});
  // It is noted before the shot, so that the hole is measured against where the crosshair was when
  // she fired.
  const Vector3 aimedAt = ada.Ask([] { return GameController::instance->aimHit; });
  ada.Press("Left Mouse");
  ada.WaitUntil("there is a hole", [] { return bool(Scenes::Find<Impact>()); });
  EXPECT_LT(ada.Ask([&] { return Distance(Scenes::Find<Impact>()->object.Position(), aimedAt); }), 0.7f);
  ada.KeyDown("Left Mouse");
  // At most 15, not exactly 15: rounds go on leaving between two looks, and an exact count could
  // be missed.
  ada.WaitUntil("half of it is gone", [&] { return rounds() <= 15; });
  ada.Picture("burst");
  ada.WaitUntil("it is empty", [&] { return rounds() == 0; });
  ada.KeyUp("Left Mouse");
  // Nobody presses a key here, so an empty magazine must refill by itself. The reload by key is
  // tried further down, on one that is not empty.
  ada.WaitUntil("it is full again", [&] { return rounds() == 30; });

  // A shot into his chest, and she tops it up by hand.
  ada.TurnTo(bob);
  EXPECT_TRUE(ada.Ask([] { return AimsController::instance->CurrentAimPoint() == AimsController::AimPoint::Enemy; }));
  ada.Press("Left Mouse");
  const int wounded = healthOf(bob);
  // A hit in the chest must hurt, but leave more than half of his 100.
  EXPECT_TRUE(wounded > 50 && wounded < 100) << wounded;
  EXPECT_TRUE(ada.Ask([&] {
    return DeathMatchEquipManager::Instance().HasBrought(*Duellist(ada).Weapon()->ItemWeapon());
  })) << "her own wears out";
  ada.Press("R");
  ada.WaitUntil("it is full once more", [&] { return rounds() == 30; });

  ada.Press("3");
  ada.WaitUntil("she holds the sniper's rifle", [&] { return Holds(ada, "Weapon_Sniper01"); });
  bob.WaitUntil("he sees it", [&] { return Holds(ada, "Weapon_Sniper01"); });
  // The aim is raised to 1.6, for the head; the critical damage below confirms that it was hit.
  ada.TurnTo(bob, 1.6f);
  ada.Press("Left Mouse");
  // His death is awaited in her game first and then in his own, where the camera must have changed
  // over as well.
  ada.WaitUntil("he falls", [&] { return Duellist(bob).isDead(); });
  EXPECT_TRUE(ada.Ask([&] { return Duellist(bob).isCriticalDamage; }));
  tour.Wait(0.2);
  ada.Picture("head shot");
  bob.WaitUntil("he is dead and watches her",
                [&] { return Duellist(bob).isDead() && KillCameraController::instance->inKillCameraMode; });
  for (const Player& player : {ada, bob})
    EXPECT_TRUE(player.Ask([] { return bool(Scenes::Find<RagdollController>()); }));

  ada.WaitUntil("it counts as a head shot", [] {
    const std::vector<KillInfo>& kills = GameplayEventsManager::instance->killsList;
    // The size is tested first, so an empty list is not indexed while the kill is still on its
    // way. One entry also means that the kill is not counted twice.
    return kills.size() == 1 && kills[0].headshot && kills[0].weaponTypeSpecific == WeaponTypeSpecific::SniperRifles;
  });

  bob.WaitUntil("he is back", [&] { return !Duellist(bob).isDead(); });
  EXPECT_TRUE(bob.Ask([&] { return Duellist(bob).IsImmortal(); }));
  const double respawned = tour.Time();
  bob.TurnTo(ada);
  // The turn itself is timed: were his view still held after the return, it would take longer or
  // fail.
  EXPECT_LT(tour.Time() - respawned, 3) << "he looks around at once";

  bob.Tap(OnScreen("item").In("weapon 5"));
  bob.WaitUntil("his hands are bare", [&] { return Holds(bob, "Weapon_knuckles"); });
  bob.WalkTo({6, 0, 3});
  // With bare hands he has to come close, so he walks to where she stands now and faces her again.
  bob.WalkTo(ada.Place(), 1.3f);
  bob.TurnTo(ada);
  // The button stays down for as long as the lambda runs, so he keeps striking until she has
  // fallen in his game.
  bob.HoldOn("fire", [&] {
    tour.Wait(0.85);
    bob.Picture("blow");
    bob.WaitUntil("she falls", [&] { return Duellist(ada).isDead(); });
  });
  ada.WaitUntil("she knows it", [&] { return Duellist(ada).isDead(); });
  ada.WaitUntil("she is back", [&] { return !Duellist(ada).isDead(); });
  EXPECT_EQ(healthOf(ada), 100);
  // Armour is asked about as the rifle was above, now that she has died in it.
  EXPECT_TRUE(ada.Ask([] {
    return DeathMatchEquipManager::Instance().HasBrought(
        *InventoryController::Inventory()->GetFirstItem(StorageType::armor));
  }));

  // She joins after all the deaths and returns, so she has seen nobody dress and must learn their
  // looks on arrival.
  Player cleo = tour.Veteran({.room = "duel"});
  const auto seesHim = [&](const Player& player, const std::vector<std::string>& clothes) {
    const std::string own = player.Ask([&] { return LooksOf(player); });
    // The clothes are first looked for in the owner's game. Otherwise two games that both miss
    // them would agree and pass.
    for (const std::string& id : clothes) EXPECT_NE(own.find(id), own.npos) << own;
    cleo.WaitUntil("she sees " + own, [&] { return LooksOf(player) == own; });
  };
  seesHim(ada, hers);
  seesHim(bob, his);
}

TOUR(AutoFire) {
  const auto hasTarget = [] { return bool(PlayerTargetDetector::targetInfo.target); };
  Player ada = tour.Veteran({.room = "duel", .hasMouse = true});
  // The option is set in her game only, so bob serves as the counterexample.
  ada.Read([] { CustomiseSettings::AutoFire = true; });
  Player bob = tour.Veteran({.room = "duel"});
  ada.WalkTo({6, 0, -3});
  // She looks away, lest she shoot him as soon as he walks into her sight.
  ada.TurnTo(Vector3{20, 0, -5});
  bob.WalkTo({6, 0, 3});

  // Without the option, and without a finger on the view, nothing happens by itself.
  bob.TurnTo(ada);
  tour.Wait(1);
  EXPECT_EQ(ada.Ask([&] { return Duellist(ada).health(); }), 100);
  EXPECT_FALSE(ada.Ask(hasTarget));

  ada.TurnTo(bob);
  EXPECT_TRUE(ada.Ask(hasTarget));
  ada.WaitUntil("he falls", [&] { return Duellist(bob).isDead(); }, 4);
  // The target must be dropped once he is dead, and the firing must end with it, though her view
  // still rests on the spot.
  tour.Wait(0.3);
  EXPECT_FALSE(ada.Ask(hasTarget));
  EXPECT_FALSE(ada.Ask([&] { return Duellist(ada).isShooting(); }));

  // Her mouse fires as well, at whatever she likes.
  const auto rounds = [&] { return ada.Ask([&] { return Duellist(ada).Weapon()->chargerAmmoNew(); }); };
  ada.TurnTo(Vector3{20, 0, -5});
  ada.Press("4");
  tour.Wait(1.5);
  // The count is taken after the change of weapon has had its time, so both counts belong to the
  // same one.
  const int before = rounds();
  ada.Hold("Left Mouse", 0.5);
  EXPECT_LT(rounds(), before);

  // The buttons over the stick's room.
  bob.WaitUntil("he is back", [&] { return !Duellist(bob).isDead() && Holds(bob, "Weapon_Rifle01"); });
  bob.HoldOn("fire left", 0.5);
  EXPECT_LT(bob.Ask([&] { return Duellist(bob).Weapon()->chargerAmmoNew(); }), 30);
  // The key stays down while he runs, and the second of running must have cost him stamina.
  bob.KeyDown("Left Shift");
  bob.Hold("W", 1);
  EXPECT_LT(bob.Ask([&] { return Duellist(bob).tController->stamina; }), 1);
}
