/*
 * Checks how weapons are taken in hand, fired and shown to other players, along with knife lunges
 * and the pistol a player is given when his rifle runs dry. The first tests use a Gunner in a
 * single game; the others run a TestMatch, where player 0 acts in game 0 and game 1 shows what
 * others see of him. In() and Ask() choose the game in which code runs, and Step() or Seconds()
 * moves all of them on. PlayerTargetDetector::targetInfo is static, so the tests that set a target
 * clear it before they end.
 */
#include "buffs/PlayerBuffManager.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/movement/ThirdPersonController.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/network/NetPlayer.h"
#include "foundation/runtime/CooldownManager.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/TestCatalogue.h"
#include "weapons/aiming/PlayerTargetDetector.h"
#include "weapons/equipping/ForceChangeWeaponManager.h"

GAME_TEST(WeaponManager, EveryWeaponOfTheCatalogueCanBeHeldAndHurts) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 1.8f});
  GameController::instance->aimHit = gunner.aim = {0, 1.2f, 3};
  for (const Ref<Product>& product : ProductConfig::instance->products) {
    if (!dynamic_cast<ProductWeapon*>(product.Get())) continue;
    BaseWeapon& weapon = gunner.Take(product->id);
    ASSERT_EQ(weapon.name, product->id);
    // Weapons with other charges only have to be held; the dummy is not expected to feel them
    // here.
    if (weapon.charge.type != ChargeType::Bullet && weapon.charge.type != ChargeType::Mele) continue;
    // Forgets the hits of the weapon before, or they would count for this one.
    dummy.hits.clear();
    gunner.Tap();
    // Allows 1.2 seconds for a blow or a bullet to arrive.
    Steps(8, 0.15f);
    EXPECT_FALSE(dummy.hits.empty()) << product->id;
  }
}

GAME_TEST(WeaponManager, OfTwoRequestsTheLaterOneWins) {
  Gunner gunner;
  std::string taken;
  gunner.manager.onChangeWeapon.Add(gunner.player, [&](const Ref<BaseWeapon>& weapon) { taken += weapon->name + " "; });
  HandWeapon(gunner.player, "Weapon_Rifle01");
  // Asked for before a single step has passed, so the rifle is still on its way. Whichever loads
  // first, the rifle must not end up in his hands.
  gunner.manager.equipedManager->EquipWeapon("Weapon_Pistol01_Rented", nullptr, false);
  Steps(5);
  HandWeapon(gunner.player, "Weapon_Rifle01");  // both are loaded by now
  HandWeapon(gunner.player, "Weapon_Pistol01");
  Steps(5);
  // One entry for each pair of requests: the rifle is never announced, and the pistol goes by its
  // name without "_Rented".
  EXPECT_EQ(taken, "Weapon_Pistol01 Weapon_Pistol01 ");
  EXPECT_EQ(Scenes::FindAll<BaseWeapon>().size(), 1u);
  // The rifle has been loaded too and is kept inactive, which is why counting all finds two and
  // the plain search one.
  EXPECT_EQ(Scenes::FindAll<BaseWeapon>(Among::All).size(), 2u);
  EXPECT_TRUE(gunner.player.Weapon()->IsActive());
}

GAME_TEST(WeaponManager, TakingAWeaponAgainPilesUpNoHandlers) {
  Gunner gunner;
  const auto change = [&] { gunner.Take("Weapon_Rifle01"), gunner.Take("Weapon_Knife01"); };
  // The first round may add handlers, as the weapons are new. From then on the number has to stay
  // the same.
  change();
  const int before = SubscriptionCount();
  change();
  EXPECT_EQ(SubscriptionCount(), before);
}

GAME_TEST(WeaponManager, TellsOfEachChangeOfTheTriggerOnce) {
  Gunner gunner;
  std::string news;
  gunner.manager.onStartShoot.Add(gunner.player, [&] { news += "start "; });
  gunner.manager.onStopShoot.Add(gunner.player, [&] { news += "stop "; });
  gunner.manager.onEmptyAmmoCurrentWeapon.Add(gunner.player, [&](ItemWeapon&) { news += "empty "; });
  // No weapon is in his hands, so holding the trigger may tell nobody anything.
  gunner.Hold(2);
  EXPECT_EQ(news, "") << "his hands are empty";
  gunner.Take("Weapon_Rifle01", 5).SetChargerAmmoNew(2);
  // Held longer than the two rounds last, and then released twice. Even so there is one start, one
  // empty and one stop.
  gunner.Hold(10);
  gunner.Release();
  gunner.Release();
  EXPECT_EQ(news, "start empty stop ");
}

/// The first player can lunge at the second.
struct KnifeFight : TestMatch {
  KnifeFight() : TestMatch(2) {
    SpawnAll();
    In(0, [&] {
      // Only game 0 needs the timers and the knife, since only its player lunges. The second that
      // follows lets the knife arrive.
      SceneObject::Create("timers").Add<CooldownManager>();
      HandWeapon(Player(0), "Weapon_Knife01");
    });
    Seconds(1);
  }
};

TEST(WeaponManager, ALungeKnowsNothingOfTheWayToAFormerTarget) {
  KnifeFight match;
  // Puts him that far behind the other player and sets the target, or clears it and reports the
  // miss, as happens when the aim leaves somebody.
  const auto see = [&](bool isThere, float distance = 30) {
    match.In(0, [&] {
      PlayerBehavior &me = match.Player(0), &other = match.Player(1);
      me.object.SetPosition(other.object.Position() - Vector3::Forward * distance);
      PlayerTargetDetector::targetInfo.target = isThere ? Ref(other) : nullptr;
      if (!isThere) PlayerTargetDetector::OnTargetMiss();
    });
    match.Step(2);
  };
  // Sees a target at 30 and loses it, twice. Any way left over from those would make the later
  // lunge from 9 seem finished too early.
  for (int time = 0; time < 2; ++time) {  // the second time he cannot lunge yet
    see(true);
    see(false);
    match.Seconds(2.5);
  }
  see(true, 9);
  // He has to be on his way but not yet striking, because two steps are far too few to cross 9.
  match.In(0, [&] {
    EXPECT_TRUE(match.Player(0).tController->isDash);
    EXPECT_FALSE(match.Player(0).isShootingFromCharge) << "he is far away";
    PlayerTargetDetector::targetInfo.target = nullptr;
  });
}

TEST(WeaponManager, ALungeStrikesOnceAlsoOfWhoCrouchesThen) {
  KnifeFight match;
  match.In(0, [&] {
    PlayerBehavior &me = match.Player(0), &other = match.Player(1);
    me.object.SetPosition(other.object.Position() - Vector3::Forward * 5);
    PlayerTargetDetector::targetInfo.target = other;
  });
  const auto isStriking = [&] { return match.Ask(0, [&] { return match.Player(0).isShootingFromButton; }); };
  // Waits for the strike instead of a fixed time, for 100 steps at most. The next line then makes
  // sure that it came.
  for (int step = 0; step < 100 && !isStriking(); ++step) match.Step();
  ASSERT_TRUE(isStriking());
  // He crouches while the strike is going on. It has to end all the same, or he would go on
  // stabbing.
  match.In(0, [&] { match.Player(0).tController->playerState = PlayerState::Crouch; });
  match.Seconds(1);
  EXPECT_FALSE(isStriking());
  match.In(0, [] { PlayerTargetDetector::targetInfo.target = nullptr; });
}

TEST(WeaponManager, AStunEndsALunge) {
  KnifeFight match;
  match.In(0, [&] {
    PlayerBehavior &me = match.Player(0), &other = match.Player(1);
    // From 15 away he is still dashing after 0.3 seconds, so the stun meets him in the middle of
    // the lunge.
    me.object.SetPosition(other.object.Position() - Vector3::Forward * 15);
    PlayerTargetDetector::targetInfo.target = other;
  });
  match.Seconds(0.3);
  const auto place = [&] { return match.Ask(0, [&] { return match.Player(0).object.Position(); }); };
  match.In(0, [&] {
    EXPECT_TRUE(match.Player(0).tController->isDash);
    match.Player(0).GetStun(3);
  });
  match.Seconds(0.1);
  // Taken a moment after the stun, so that the last bit of the dash does not count against him.
  const Vector3 stunned = place();
  match.Seconds(2);
  EXPECT_LT(Distance(place(), stunned), 0.3f);
  // By now 2.1 of the 3 seconds are over and he is still stunned; two seconds later, at 4.1, he
  // has to be able to move and shoot again.
  EXPECT_FALSE(match.Ask(0, [&] { return match.Player(0).canMove || match.Player(0).canShoot; }));
  match.Seconds(2);
  match.In(0, [&] {
    EXPECT_TRUE(match.Player(0).canMove && match.Player(0).canShoot);
    PlayerTargetDetector::targetInfo.target = nullptr;
  });
}

TEST(WeaponManager, OthersSeeHimFireOnAfterAChangeOfWeapons) {
  TestMatch match(2);
  match.SpawnAll();
  // Sets the trigger and updates the weapon in game 0 before each step, so the trigger stays down
  // through changes of weapon as well.
  const auto holdTrigger = [&](int frames) {
    for (; frames > 0; --frames) {
      match.In(0, [&] {
        match.Player(0).SetIsShooting(true);
        match.Player(0).UpdateWeapon();
      });
      match.Step();
    }
  };
  // Read in game 1 from its copy of player 0, so it moves on only when the shots are seen there.
  const auto lastShot = [&] { return match.Ask(1, [&] { return match.Player(0).Weapon()->lastShootTime; }); };
  // Each rifle comes up twice: the first time it is new, the second time it is taken out again.
  // Both ways have to carry on the fire.
  for (const char* weapon : {"Weapon_Rifle01", "Weapon_Rifle02", "Weapon_Rifle01", "Weapon_Rifle02"}) {
    match.In(0, [&] { HandWeapon(match.Player(0), weapon); });
    // The first 60 frames cover the change. Only shots in the 30 after it are counted.
    holdTrigger(60);
    const double before = lastShot();
    holdTrigger(30);
    EXPECT_GT(lastShot(), before);
  }
}

TEST(WeaponManager, OthersSeeNobodyFireOnAfterHisLastGrenade) {
  TestMatch match(2);
  match.SpawnAll();
  const auto hold = [&](bool isHeld, int frames) {
    for (; frames > 0; --frames) {
      match.In(0, [&] {
        match.Player(0).SetIsShooting(isHeld);
        match.Player(0).UpdateWeapon();
      });
      match.Step();
    }
  };
  match.In(0, [&] { match.Player(0).weaponManager->equipedManager->EquipWeapon("Weapon_Frag01", nullptr, false); });
  hold(false, 60);
  // Long enough to throw the grenade and come to the end of it with the trigger still down. The
  // rifle is taken right after that.
  hold(true, 60);
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Rifle01"); });
  hold(false, 60);
  const auto lastShot = [&] { return match.Ask(1, [&] { return match.Player(0).Weapon()->lastShootTime; }); };
  const double before = lastShot();
  hold(false, 60);
  // An exact comparison is right here: with no shot the stored time is not touched at all.
  EXPECT_EQ(lastShot(), before);
}

TEST(WeaponManager, OthersSeeEachSingleShotAndNothingThatIsNotTheOwners) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Pistol02"); });
  match.Seconds(1);
  const auto held = [&](int game) { return match.Ask(game, [&] { return match.Player(0).Weapon()->name; }); };
  EXPECT_EQ(held(1), "Weapon_Pistol02");

  std::vector<double> seen;
  for (int shot = 0; shot < 3; ++shot) {
    match.In(0, [&] { match.Player(0).weaponManager->Shoot(true, {0, 50, 50}); });
    match.Step(1);
    // The trigger is down for a single step. The other game has to see the shot even though the
    // release follows so closely.
    match.In(0, [&] { match.Player(0).weaponManager->Shoot(false, {}); });
    // Gaps of 40, 41 and 42 steps, so that the presses do not all fall at the same moment of
    // anything that runs at a steady pace.
    match.Step(40 + shot);
    seen.push_back(match.Ask(1, [&] { return match.Player(0).Weapon()->lastShootTime; }));
  }
  EXPECT_TRUE(0 < seen[0] && seen[0] < seen[1] && seen[1] < seen[2]);

  // These come from the owner himself, but name no weapon: an unknown one, a path, an upgrade. The
  // others have to keep showing the pistol.
  for (const char* id : {"Weapon_Nothing", "../RealPlayer", "Upgrade_Sight01", ""})
    match.In(0, [&] { match.Player(0).RPC("SendOnlineEquipWeapon", To::Others, id, "?$+"); });
  // Here the name is a real weapon, but the call comes from game 1 and not from the owner, so it
  // may change nothing in either game.
  match.In(1, [&] { match.Player(0).netView()->Call("SendOnlineEquipWeapon", To::Others, "Weapon_Rifle01", ""); });
  match.Seconds(1);
  for (const int game : {0, 1}) {
    EXPECT_EQ(held(game), "Weapon_Pistol02");
    EXPECT_TRUE(match.Ask(game, [&] { return match.Player(0).Weapon()->IsActive(); }));
  }
}

TEST(WeaponManager, WhoDiesWithThePistolThatTheGameGaveHimComesBackWithHisRifle) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [] {
    // Disabled, so that it holds the inventory without acting on it by itself; the test makes the
    // changes directly.
    SceneObject::Create("inventory").Add<InventoryController>().SetEnabled(false);
    SceneObject::Create("changes").Add<ForceChangeWeaponManager>();
  });
  match.Step(2);
  const auto carried = [](const char* id) { return ItemAs<ItemWeapon>(ProductItemConverter::Make(id)); };
  // What happens between the forced change and his death. In each case he has to come back with
  // the rifle, his own choice.
  for (const std::string since : {"nothing", "he has looked away", "he has swum, or thrown a grenade"}) {
    SCOPED_TRACE(since);
    const auto inHands = [&] {
      return match.Ask(0, [] { return InventoryController::Inventory()->SelectedWeapon()->Id; });
    };
    match.In(0, [&] {
      PlayerInventory& inventory = *InventoryController::Inventory();
      inventory.RemoveAllItem();
      const auto rifle = carried("Weapon_Rifle01"), pistol = carried("Weapon_Pistol01");
      // Gives the pistol rounds, so that there is something to change to when the rifle is empty.
      pistol->SetCurrAmmo(5);
      inventory.AddItem(StorageType::secondWeapon, pistol);
      inventory.AddItem(StorageType::firstWeapon, rifle);
      // The rifle is the weapon he chose himself, and the one that has to be found again in the
      // end.
      inventory.SetSelectedWeapon(rifle);
      PlayerTargetDetector::targetInfo.target = match.Player(1);
      PlayerTargetDetector::targetInfo.targetDistance = 5;
      Clock::SetDeviceTime(1000);
      // The events are raised by hand in place of real shots: firing starts at device time 1000
      // with an enemy 5 away, and the rifle runs dry at 1002.
      match.Player(0).weaponManager->onStartShoot();
    });
    match.In(0, [&] {
      Clock::SetDeviceTime(1002);
      match.Player(0).weaponManager->onEmptyAmmoCurrentWeapon(
          *ItemAs<ItemWeapon>(InventoryController::Inventory()->SelectedWeapon()));
    });
    // The game has changed his weapon for him, which everything below depends on.
    EXPECT_EQ(inHands(), "Weapon_Pistol01");
    match.In(0, [&] { match.Player(0).weaponManager->onStopShoot(); });
    if (since == "he has looked away") match.Seconds(4);
    if (since.starts_with("he has swum"))
      match.In(0, [] {
        PlayerInventory& inventory = *InventoryController::Inventory();
        // Empties his hands and takes the last weapon back, as after a swim or a throw. That must
        // not make the pistol count as his own choice.
        inventory.SetSelectedWeapon(nullptr);
        inventory.SelectLastWeapon();
      });
    match.In(0, [&] { match.Player(0).Kill(Mortal::NoKiller, "", {}, false, "", {}); });
    EXPECT_EQ(inHands(), "Weapon_Rifle01");
    match.In(0, [&] {
      // The target is cleared and the player reset, so that the next case starts with him alive
      // and nobody in sight.
      PlayerTargetDetector::targetInfo.target = nullptr;
      match.Player(0).resetLocal();
    });
    match.Seconds(1);
  }
}
