/*
 * Checks that a weapon's clips play at the pace of its own timings and that a reload cut short
 * leaves no part out of place.
 */
#include "engine/animation/Animator.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"

GAME_TEST(WeaponAnimatorWrapper, FitsTheClipsToTheWeaponAndPutsItAwayAtRest) {
  Gunner gunner;
  BaseWeapon& rifle = gunner.Take("Weapon_Rifle01", 30);
  WeaponAnimatorWrapper& movements = *rifle.weaponAnimatorWrapper();
  // With 0.1 seconds between shots the clip would play at three times its speed.
  EXPECT_FLOAT_EQ(movements._animator->GetFloat("ShootSPEED"), 0.3f / rifle.TimeBetweenShots());
  EXPECT_FLOAT_EQ(movements._animator->GetFloat("ReloadSPEED"), 1 / rifle.ReloadTime());

  gunner.Tap();
  // The shot before it makes room in the magazine, so there is something to reload.
  rifle.Reload();
  Steps(45);
  EXPECT_TRUE(movements.isReloading());
  const SceneObject& magazine = *rifle.object.Descendant("Magazine");
  EXPECT_LT(magazine.LocalPosition().y, -0.1f);
  gunner.Take("Weapon_Pistol01");
  EXPECT_EQ(magazine.LocalPosition(), Vector3::Zero);
  gunner.Take("Weapon_Rifle01");
  EXPECT_EQ(magazine.LocalPosition(), Vector3::Zero);
}
