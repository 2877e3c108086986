/*
 * Fires at dummies, walls and other players and compares the hits, the wear of the weapon and what
 * is left in the scene with fixed numbers. The GAME_TEST cases set a Gunner's aim, pull the
 * trigger, and let Steps carry the projectile to its target before dummy.hits is read. The TEST
 * cases run code for a numbered participant through In and Ask, with Seconds in between so that
 * one learns what the other did. Hits, health and durability add up within a case, so the order of
 * the shots matters.
 */
#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/products/ProductWeapon.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Physics.h"
#include "foundation/Team.h"
#include "foundation/runtime/PoolManager.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "match/deathmatch/TDMManager.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/TestView.h"
#include "weapons/effects/Impact.h"
#include "weapons/explosives/OnChargeExplosion.h"
#include "weapons/projectiles/OnChargeBullet.h"
#include "world/audio/StepSoundManager.h"

GAME_TEST(BaseCharge, AHeadCountsHalfAsMuchAgainAndABrokenWeaponHalf) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 10});
  BaseWeapon& pistol = gunner.Take("Weapon_Pistol04");
  pistol.ItemWeapon()->Prototype->SetPurchased(true);
  const auto fireAt = [&](float height) {
    gunner.aim = {0, height, 10};
    gunner.Tap();
    Steps(30);
  };
  const Product& product = *pistol.ItemWeapon()->Prototype;
  fireAt(1.2f);
  EXPECT_EQ(product.GetCurrentDurability(), product.maxDurability) << "he has found it";
  // Only an equipped weapon wears. The shot before this line left durability at its maximum, and
  // those after it are charged to the pistol.
  DeathMatchEquipManager::Instance().equipItems = {pistol.ItemWeapon()};
  dummy.hits.clear();
  fireAt(1.2f);
  fireAt(2);
  // Wear follows the plain damage: the shot at the head hurts 1.5 times as much but costs the
  // weapon no more than the one at the body.
  EXPECT_NEAR(product.GetCurrentDurability(), product.maxDurability - 2 * pistol.damage, 0.1f);
  // Takes off the whole maximum although two shots have already worn some of it, so nothing is
  // left for the last shot.
  DurabilityManager::Damage(product, product.maxDurability);
  fireAt(1.2f);
  EXPECT_EQ(dummy.hits, (std::vector{pistol.damage, pistol.damage * 1.5f, pistol.damage / 2}));
  // The equipment is held by a singleton, which would otherwise carry this pistol on into later
  // tests.
  DeathMatchEquipManager::DropInstance();
}

GAME_TEST(BaseCharge, ABulletIsAsStrongAsItsWayIsShort) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 10});
  BaseWeapon& pistol = gunner.Take("Weapon_Pistol04");
  // The dummy at 10 m lies within the first interval and takes full damage. A crosshair at 1000 m
  // is beyond both, so a strength reckoned from the crosshair instead of the bullet's way would
  // show.
  pistol.listIntervalsEffectiveShoot = {{20, 100}, {40, 50}};
  gunner.aim = {0, 1.2f, 10};
  for (const float crosshair : {10.0f, 1000.0f}) {  // on him, and on the sky beside him
    pistol.rayLength = crosshair;
    gunner.Tap();
    Steps(30);
  }
  EXPECT_EQ(dummy.hits, (std::vector{pistol.damage, pistol.damage}));
}

GAME_TEST(BaseCharge, ABlowStrikesOnceAndNotThroughAWall) {
  Gunner gunner;
  Dummy& dummy = Dummy::At({0, 0, 1.6f});
  GameController::instance->aimHit = {0, 1, 20};
  gunner.Take("Weapon_Bat01");
  gunner.Tap();
  EXPECT_TRUE(dummy.hits.empty()) << "he only swings yet";
  Steps(60);
  EXPECT_EQ(dummy.hits.size(), 1u);

  // The wall fills z from 0.95 to 1.05, before the dummy at 1.6. The hits are not cleared, so a
  // count that stays at 1 means the second blow was stopped.
  AddTestBox({0, 1.5f, 1}, {5, 3, 0.1f});
  gunner.Tap();
  Steps(60);
  EXPECT_EQ(dummy.hits.size(), 1u);
}

GAME_TEST(BaseCharge, AShotLeavesAHoleForAWhileAndNothingElse) {
  Gunner gunner;
  PoolManager& pools = SceneObject::Create("pools").Add<PoolManager>();
  pools.AddNewPoolRec(Impact::SMART_HOLE, Resources::Load<SceneObject>("Effects/Hole"), 2, true);
  // The box is 1 m deep around z = 30.5, so its near face, where the hole must be, is at z = 30.
  AddTestBox({0, 1.5f, 30.5f}, {5, 3, 1}).object.tag = "Wood";
  gunner.Take("Weapon_Pistol01");
  gunner.Hold(1);
  EXPECT_TRUE(Scenes::Find<OnChargeBullet>());
  const Ref<Impact> hole = Scenes::Find<Impact>();
  EXPECT_LT(Distance(hole->object.Position(), gunner.aim), 0.02f);
  // One hole carries a look for each of several surfaces. The tag "Wood" must switch on that of
  // TypeSurface::Tree and leave the others off.
  for (const SmartImpact& look : hole->listSmartHole)
    EXPECT_EQ(look.holeObject->IsActive(), look.tag == TypeSurface::Tree);

  // 9 steps of 0.25 s make 2.25 s, enough for the bullet to go but not the hole. The 34 that
  // follow add 8.5 s, and then the hole is gone too.
  Steps(9, 0.25f);
  EXPECT_FALSE(Scenes::Find<OnChargeBullet>());
  EXPECT_TRUE(Scenes::Find<Impact>());
  Steps(34, 0.25f);
  EXPECT_FALSE(Scenes::Find<Impact>());
}

GAME_TEST(BaseCharge, HolesInWallsAndRoadsAreNotThoseInSand) {
  MountContent();
  PoolManager& pools = SceneObject::Create("pools").Add<PoolManager>();
  pools.AddNewPoolRec(Impact::SMART_HOLE, Resources::Load<SceneObject>("Effects/Hole"), 1, true);
  StepSoundManager& grounds = SceneObject::Create("grounds").Add<StepSoundManager>();
  grounds.blocks = {{.center = {10, 0, 0}, .size = {10, 1, 10}, .typeSurface = TypeSurface::Sand}};
  AddTestBox({0, -0.5f, 0}, {40, 1, 10}).object.tag = "ground";
  // Both rays meet the same box with the same tag, so only the sand block tells them apart. It
  // spans x from 5 to 15: the ray at 0 misses it and gets Rock, the one at 10 gets Ground.
  for (const auto& [x, surface] : {std::pair(0.0f, TypeSurface::Rock), {10, TypeSurface::Ground}}) {
    Impact::ShowAt(Physics::CastRay({x, 5, 0}, -Vector3::Up));
    for (const SmartImpact& look : Scenes::Find<Impact>()->listSmartHole)
      EXPECT_EQ(look.holeObject->IsActive(), look.tag == surface) << x;
  }
}

GAME_TEST(BaseCharge, OnlySoManyProjectilesRemain) {
  Gunner gunner;
  SceneObject& mine = SceneObject::CreateTemplate("mine");
  mine.Add<OnChargeExplosion>();
  BaseCharge& charge = gunner.Take("Weapon_Pistol01").charge;
  charge.type = ChargeType::Remaining;
  charge.chargePrefab = mine;
  // The damage serves as a serial number. Of ten projectiles nine stay, and the first of them has
  // damage 2, so it was the oldest that had to go.
  for (int i = 1; i <= 10; ++i) charge.Shoot({.damage = static_cast<float>(i), .direction = Vector3::Forward});
  const auto left = Scenes::FindAll<OnChargeObj>();
  ASSERT_EQ(left.size(), 9u);
  EXPECT_EQ(left.front()->damage, 2);
}

TEST(BaseCharge, HitsThePartOfAPlayerThatWasAimedAt) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Pistol01"); });
  match.Seconds(4);
  // The shot starts 5 m in front of the chosen point and flies back towards it. It is aimed by
  // where participant 0 sees the head, while health is read from participant 1 himself a second
  // later.
  const auto healthAfter = [&](Vector3 besideHead) {
    match.In(0, [&] {
      const Vector3 point = match.Player(1).headCollider->Find<Collider>()->WorldBounds().center + besideHead;
      match.Player(0).Weapon()->charge.Shoot(
          {10, 1, 50, point + Vector3::Forward * 5, -Vector3::Forward, GameLayers::ShotMask, 5});
    });
    match.Seconds(1);
    return match.Ask(1, [&] { return match.Player(1).health(); });
  };
  // Health carries over from call to call: the head costs 10 * 1.5 = 15 and leaves 85, the body
  // costs 10 and leaves 75, and the miss changes nothing.
  EXPECT_EQ(healthAfter({}), 85);
  EXPECT_EQ(healthAfter({0, -0.5f, 0}), 75);
  EXPECT_EQ(healthAfter({0.3f, -0.05f, 0}), 75) << "past his ear";
}

TEST(BaseCharge, AHitOnATeammateOnlyWearsTheWeapon) {
  TestMatch match(2, TypeGame::TDM);
  match.SpawnAll();
  match.In(0, [&] { HandWeapon(match.Player(0), "Weapon_Pistol04"); });
  match.Seconds(4);
  match.In(0, [&] {
    BaseWeapon& pistol = *match.Player(0).Weapon();
    const Product& product = *pistol.ItemWeapon()->Prototype;
    DeathMatchEquipManager::Instance().equipItems = {pistol.ItemWeapon()};
    WeaponEar hurts(pistol, "Damage");
    SceneObject::Create("teams").Add<TDMManager>();
    TDMManager::SetMyTeam(Team::One);
    match.Player(0).SetLocalTeam(Team::One);
    for (const Team team : {Team::One, Team::Two}) {
      match.Player(1).SetLocalTeam(team);
      pistol.charge.SendDamage(match.Player(1), 10, *match.Player(1).mainCollider);
      // The count runs on through the loop: 0 after the teammate, 1 after the opponent.
      EXPECT_EQ(hurts.count, team == Team::Two);
    }
    // Both hits of 10 wear the pistol, also the one that did the teammate no harm.
    EXPECT_NEAR(product.GetCurrentDurability(), product.maxDurability - 20, 0.1f);

    pistol.SetIsMobWeapon(true);
    pistol.charge.SendDamage(match.Player(1), 10, *match.Player(1).mainCollider);
    EXPECT_EQ(hurts.count, 1) << "nobody is told of a mob's hits";
  });
}
