/*
 * Fires, reloads, upgrades and swaps guns and checks their rate, ammunition, spread and damage. A
 * Gunner holds the weapon and pulls the trigger frame by frame, often at several frame rates,
 * because the results must not depend on them. WeaponEar counts a weapon's events from the moment
 * it is made, so it is set up after Take and before the trigger is pulled. One case tests damage
 * on a bare weapon, and the last tests the Bullets counter by itself.
 */
#include "combatants/movement/ThirdPersonController.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "weapons/firing/BulletCountSaver.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

GAME_TEST(BaseWeapon, FiresAtItsRateWhateverTheFrameRate) {
  Gunner gunner;
  for (const int framesPerSecond : {15, 30, 60, 144}) {
    BaseWeapon& smg = gunner.Take("Weapon_Smg01");
    WeaponEar shots(smg, "Shoot");
    // As many frames as fit into one second. The count may be off by one, since a shot can fall on
    // either edge of that second.
    gunner.Hold(framesPerSecond, 1.0f / framesPerSecond);
    gunner.Release();
    EXPECT_NEAR(shots.count, 1 / smg.TimeBetweenShots(), 1) << framesPerSecond;
    EXPECT_EQ(smg.chargerAmmoNew(), smg.MaxChargerAmmo() - shots.count);
  }
}

/// Sees somebody run by, and aims as the cameras do.
class Watcher : public Component {
 public:
  void Update() override { runner->object.Move({0.5f, 0, 0}); }
  // Runs after the runner has moved in Update, so the shot goes where he stands in this frame.
  // Aimed before the move, it would be half a metre behind him.
  void LateUpdate() override { gunner->manager.Shoot(true, runner->object.Position() + Vector3::Up); }
  Gunner* gunner = nullptr;
  Ref<Dummy> runner;
};
DESCRIBE(Watcher, Component) {}

GAME_TEST(BaseWeapon, HitsWhoRunsWhereHeIsSeen) {
  Gunner gunner;
  Watcher& watcher = SceneObject::Create("watcher").Add<Watcher>();
  watcher.gunner = &gunner;
  watcher.runner = Dummy::At({-10, 0, 12});
  WeaponEar shots(gunner.Take("Weapon_Rifle01"), "Shoot");
  // The watcher may already have fired during Take, before the ear listened. Clearing lets hits
  // and shots start from the same point.
  watcher.runner->hits.clear();
  Steps(30, 1 / 15.0f);
  EXPECT_GT(shots.count, 10);
  EXPECT_EQ(std::ssize(watcher.runner->hits), shots.count);
}

GAME_TEST(BaseWeapon, SingleFireNeedsAPullForEachShotAndLosesAnEarlyOne) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 10});
  gunner.Take("Weapon_Pistol01");
  gunner.Hold(60);
  gunner.Release();
  EXPECT_EQ(dummy.hits.size(), 1u);
  gunner.Tap();
  gunner.Tap();
  // Of the two quick pulls the second comes too early and must be dropped, not saved up: two hits
  // in all, not three.
  Steps(30);
  EXPECT_EQ(dummy.hits.size(), 2u);
}

GAME_TEST(BaseWeapon, TheLastRoundFiresAllPelletsAndBeginsAReload) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 5});
  BaseWeapon& shotgun = gunner.Take("Weapon_Shotgun01", 20);
  shotgun.SetChargerAmmoNew(1);
  gunner.Hold(1);
  EXPECT_EQ(std::ssize(dummy.hits), shotgun.bulletInOneShoot);
  // All the pellets together cost one round, and the empty magazine starts the reload without a
  // call.
  EXPECT_EQ(shotgun.chargerAmmoNew(), 0);
  EXPECT_TRUE(shotgun.IsReloading());
}

GAME_TEST(BaseWeapon, AReloadTakesWhatFitsAndWhatThereIs) {
  struct Case {
    int reserve, loaded, left;
  };
  Gunner gunner;
  // With 5 rounds loaded, a reserve of 10 gives 15 and leaves 0. An empty reserve starts no
  // reload. From 100 just 25 fit into the magazine of 30, and 75 stay.
  for (const Case& c : {Case{10, 15, 0}, {0, 5, 0}, {100, 30, 75}}) {
    BaseWeapon& rifle = gunner.Take("Weapon_Rifle01", c.reserve);
    rifle.SetChargerAmmoNew(5);
    rifle.Reload();
    EXPECT_EQ(rifle.IsReloading(), c.reserve > 0);
    Steps(Rounded(rifle.ReloadTime() * 60) + 2);
    EXPECT_EQ(rifle.chargerAmmoNew(), c.loaded);
    EXPECT_EQ(rifle.ammoNew(), c.left);
    EXPECT_EQ(gunner.Reserve(), c.left);
  }
}

GAME_TEST(BaseWeapon, AChangeOfWeaponsBreaksOffTheReload) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle01", 50);
  WeaponEar ends(rifle, "EndReload");
  rifle.SetChargerAmmoNew(5);
  rifle.Reload();
  gunner.Take("Weapon_Pistol01");
  // Plenty of time for a reload that was still running to fill the magazine or report its end.
  Steps(200);
  EXPECT_EQ(rifle.chargerAmmoNew(), 5);
  EXPECT_EQ(ends.count, 0);
  EXPECT_FALSE(rifle.IsReloading());
}

GAME_TEST(BaseWeapon, TheComputersWeaponFiresWithoutFramesOrACarrier) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({5, 0, 10});
  SceneObject& enemy = SceneObject::Create("enemy");
  enemy.SetPosition({5, 1.2f, 0});
  EquipmentWeaponManager& hands = enemy.Add<EquipmentWeaponManager>();
  hands.EquipWeapon("Weapon_Rifle01", nullptr, true);
  Steps(4);
  BaseWeapon& gun = *hands.equipWeapon;
  EXPECT_FALSE(gun.IsEnabled());
  // No time passes between the three calls, so the rate of fire lets one shot through. The gun is
  // disabled and gets no updates, yet Shoot must work.
  for (int i = 0; i < 3; ++i) gun.Shoot({5, 1.2f, 10});
  EXPECT_EQ(dummy.hits, std::vector{gun.damageSource});
  EXPECT_EQ(gun.ViewID(), -1);
}

GAME_TEST(BaseWeapon, DamageFallsByItsBandsAndNeverBelowNothing) {
  struct Case {
    std::vector<EffectiveDistanceSettings> bands;
    float distance, left;
  };
  BaseWeapon& weapon = SceneObject::Create("gun").Add<BaseWeapon>();
  weapon.damage = 100;
  const std::vector<EffectiveDistanceSettings> two{{10, 100}, {50, 40}}, one{{50, 60}};
  // At 30 m the loss counts from the muzzle to the band's end: 100 - 60 * 30 / 50 = 64, where
  // counting from 10 m would give 70. One band at half its distance gives 80. Without bands the
  // second argument, 7, comes back.
  for (const Case& c : {Case{two, 5, 100}, {two, 30, 64}, {two, 60, 40}, {two, 130, 0}, {one, 25, 80}, {{}, 90, 7}}) {
    weapon.rayLength = c.distance;
    EXPECT_NEAR(weapon.CalculetionDamage(c.bands, 7), c.left, 0.01f) << c.distance;
  }
}

GAME_TEST(BaseWeapon, SpreadGrowsWithShotsAndSettlesAgain) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle01");
  rifle.minSpreadWeapon = 1, rifle.maxSpreadWeapon = 5, rifle.spreadGrowth = 2, rifle.spreadReduction = 4;
  gunner.Hold(60);
  gunner.Release();
  EXPECT_NEAR(rifle.spreadWeapon(), 5, 0.5f);
  // Half a second at a reduction of 4 takes 5 down to 3. The next full second would reach -1 and
  // must stop at the minimum of 1.
  Steps(30);
  EXPECT_NEAR(rifle.spreadWeapon(), 3, 0.5f);
  Steps(60);
  EXPECT_EQ(rifle.spreadWeapon(), 1);
  EXPECT_EQ(rifle.countAmmoForRecoil, 0);
}

GAME_TEST(BaseWeapon, ScattersAlikeAtEachFrameRateForOneWhoWalks) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle01");
  rifle.minSpreadWeapon = 1, rifle.maxSpreadWeapon = 5, rifle.spreadReduction = 4;
  for (const int framesPerSecond : {15, 30, 75, 144}) {
    // Lets the spread settle to its minimum, or each round would start with what the last one
    // left.
    Pass(2);
    for (int frame = 0; frame < framesPerSecond / 2; ++frame) {
      // A walk of 1.5 m/s at any frame rate, for about half a second.
      gunner.player.object.Move({1.5f / static_cast<float>(framesPerSecond), 0, 0});
      Steps(1, 1.0f / static_cast<float>(framesPerSecond));
    }
    EXPECT_NEAR(rifle.spreadWeapon(), 2, 0.3f) << framesPerSecond;
  }
}

GAME_TEST(BaseWeapon, AHelmetTakesItsPartOfTheSpreadOnce) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle01");
  rifle.minSpreadWeapon = rifle.maxSpreadWeapon = 5;
  gunner.GiveBuff(BuffType::SpreadFromShooting, -10);
  gunner.Hold(60);
  // Ten percent off 5 is 4.5. Taken twice it would be 4.05, which the tolerance excludes.
  EXPECT_NEAR(rifle.Scatter(), 4.5f, 0.01f);
}

GAME_TEST(BaseWeapon, IsExactWhenItIsTakenUpElsewhere) {
  Gunner gunner;
  for (const char* id : {"Weapon_Rifle01", "Weapon_Pistol01", "Weapon_Rifle01"}) {
    HandWeapon(gunner.player, id);
    Steps(10);
    // The rifle is put away at x = 0 and taken up again at x = 80. Measured from its last known
    // place, that would look like a very fast run and open the spread.
    gunner.player.object.Move({40, 0, 0});
  }
  EXPECT_EQ(gunner.player.Weapon()->name, "Weapon_Rifle01");
  EXPECT_EQ(gunner.player.Weapon()->spreadWeapon(), gunner.player.Weapon()->MinSpreadWeapon());
}

GAME_TEST(BaseWeapon, ItsOwnEntryForAStanceHidesTheSharedOne) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle01");
  rifle.maxSpreadWeapon = 10;
  gunner.player.tController->playerState = PlayerState::Crouch;
  EXPECT_LT(rifle.MaxSpreadWeapon(), 10);
  // The new entry names a damage factor and no spread. Since it replaces the shared entry as a
  // whole, the crouch no longer narrows the spread.
  rifle.playerStateParams = {{PlayerState::Crouch, {{PropertiesType::damageFactor, 2}}}};
  EXPECT_EQ(rifle.MaxSpreadWeapon(), 10);
}

GAME_TEST(BaseWeapon, AttachmentsShowAndChangeItsFigures) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle02");
  WeaponUpgradeContainer& mounts = *rifle.WeaponUpgradesContainer();
  const auto mount = [&](const char* id) {
    return mounts.AddUpgrade(ItemAs<ItemWeaponUpgrade>(ProductItemConverter::Make(id)));
  };
  std::string news;
  gunner.manager.onAddUpgradeCurrentWeapon.Add(rifle, [&](const auto& item) { news += " +" + item->Id; });
  gunner.manager.onRemoveUpgradeCurrentWeapon.Add(rifle, [&](const auto& item) { news += " -" + item->Id; });
  const std::size_t bare = rifle.Renderers().size();

  EXPECT_TRUE(mount("Upgrade_Sight01") && mount("Upgrade_Sight02"));
  // The second sight takes the place of the first, and the removal is reported before the
  // addition.
  EXPECT_EQ(news, " +Upgrade_Sight01 -Upgrade_Sight01 +Upgrade_Sight02");
  EXPECT_TRUE(mount("Upgrade_Magazine01"));
  EXPECT_EQ(rifle.MaxChargerAmmo(), 38) << "25 times 1.5, and halves go to the even side";
  // One renderer for the sight that stayed and one for the magazine; the replaced sight must leave
  // none behind.
  EXPECT_EQ(rifle.Renderers().size(), bare + 2);

  gunner.Take("Weapon_Rifle02");  // another item, and the same object
  EXPECT_EQ(rifle.MaxChargerAmmo(), 25);
  EXPECT_EQ(rifle.Renderers().size(), bare);
}

TEST(Bullets, CountsThePackInUseApartFromTheRest) {
  Bullets rounds(12, 24, false);
  // The total of 24 includes the pack in use, so 24 - 12 = 12 stand after the stroke.
  EXPECT_EQ(rounds.getCountBullets(), "12/12");
  for (int i = 0; i < 12; ++i) rounds.minusOneBullet();
  EXPECT_EQ(rounds.getCountBullets(), "0/12");
  rounds.reloadBullets();
  EXPECT_EQ(rounds.getCountBulletsForDoubleHanded(true), "25/0");
}
