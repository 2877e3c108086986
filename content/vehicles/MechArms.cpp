/*
 * Turns constant descriptions of guns into weapon components on a mech's four muzzles, and gives
 * the mech those weapons with the animations and timings that go with them. A weapon finds what it
 * launches through the name of a template. The templates of shell and missile stand at the end and
 * read damage or reach from the same constants, so that a changed gun changes its projectile too.
 * AddHowitzer and AddShell let another vehicle carry the howitzer with a shell of its own.
 */
#include "content/vehicles/MechArms.h"

#include "content/Builder.h"
#include "content/picture/Build.h"
#include "content/weapons/Charges.h"
#include "content/world/Audio.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "vehicles/titans/TitanBehavior.h"
#include "weapons/explosives/OnChargeExplosionHoming.h"
#include "weapons/explosives/OnChargeRocket.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// A gun that leaves out `launch` fires bullets; the ones that throw something explosive have to
// name it.
struct MechGun {
  float damage;
  float from, to;
  const char* sound;
  WeaponTypeSpecific flash;
  const char* charge;  // a template
  ChargeType launch = ChargeType::Bullet;
};

constexpr MechGun autocannon{42, 0, 140, "Autocannon", WeaponTypeSpecific::Rifles, "Effects/HeavyTracer"};
constexpr MechGun rotaryGun{16, 0, 100, "RotaryGun", WeaponTypeSpecific::Rifles, "Effects/HeavyTracer"};
constexpr auto launched = ChargeType::Homing;  // also what flies straight: no gravity pulls at it
constexpr MechGun howitzer{190, 0, 160, "Howitzer", WeaponTypeSpecific::SniperRifles, "Grenade/MechShell", launched};
constexpr MechGun missilePod{120, 8, 150, "Missile", WeaponTypeSpecific::Shotguns, "Grenade/MechMissile", launched};

// The muzzle must exist, for it is dereferenced at once. It receives the weapon, the sounds and a
// child for the flash.
Ref<BaseWeapon> AddGun(const Ref<SceneObject>& muzzle, const MechGun& gun) {
  constexpr float flashSize = 5;
  BaseWeapon& weapon = muzzle->Add<BaseWeapon>();
  weapon.weaponType = WeaponType::VehicleGun;
  weapon.weaponTypeSpecific = gun.flash;
  weapon.damageSource = gun.damage;
  weapon.minDistance = gun.from;
  weapon.maxDistance = gun.to;
  weapon.timeBetweenShotsSource = 0.05f;  // the mech keeps the time
  // One child is both the point of shooting and the place of the flash. The scale goes on it and
  // not on the muzzle, so that whatever else hangs on the muzzle keeps its size.
  weapon.particleTransform = weapon.pointForShoot = AddPlace(*muzzle, "shots");
  weapon.particleTransform->SetLocalScale(Vector3::One * flashSize);
  weapon.charge.type = gun.launch;
  weapon.charge.chargePrefab = Resources::Load<SceneObject>(gun.charge);
  AddShots(*muzzle, Join("Mechs/", gun.sound), 6);
  return weapon;
}

// Left comes first, as in MechMuzzles; animations that are named for a side are listed in the same
// order.
std::vector<Ref<BaseWeapon>> AddPair(const std::array<Ref<SceneObject>, 2>& muzzles, const MechGun& gun) {
  return {AddGun(muzzles[0], gun), AddGun(muzzles[1], gun)};
}

void AddPods(TitanBehavior& mech, std::vector<Ref<BaseWeapon>> weapons) {
  mech.additionalWeapons = std::move(weapons);
  mech.additionalWeaponsAnimations = {"LaunchLeft", "LaunchRight"};
  mech.additionalWeaponReloadAnimation = "ReloadPods";
}

/// The tip is at the origin.
void AddBolt(SceneObject& root, float length, float width, const Color& head, const Color& body) {
  // The head takes the front fifth and the body the rest: with a length of 1.1 they run from 0 to
  // -0.22, and from there to -1.1. The turn by 90 lays the cylinder's y along z, which is why the
  // length stands in the y of the size.
  Add(root, {{0, 0, -0.1f * length}, {width, 0.2f * length, width}, head, "Cylinder", "Plain", {90, 0, 0}});
  Add(root,
      {{0, 0, -0.6f * length}, {0.7f * width, 0.8f * length, 0.7f * width}, body, "Cylinder", "Plain", {90, 0, 0}});
}

}  // namespace

void ArmLightMech(TitanBehavior& mech, const MechMuzzles& muzzles) {
  mech.mainWeapons = AddPair(muzzles.arms, autocannon);
  mech.mainWeaponsAnimations = {"ShootLeft", "ShootRight"};
  mech.timeBetweenMainWeaponShots = mech.reloadMainWeaponsTime = 0.22f;
  AddPods(mech, AddPair(muzzles.pods, missilePod));
  mech.additionalWeaponsIsHoming = true;
  mech.timeBetweenAdditWeaponShots = 0.45f;
  mech.additionalWeaponsShootingTime = 2.5f;
  mech.reloadAdditionalWeaponsTime = 8;
}

void ArmHeavyMech(TitanBehavior& mech, const MechMuzzles& muzzles) {
  mech.mainWeapons = AddPair(muzzles.arms, howitzer);
  mech.mainWeaponsAnimations = {"ShootBoth"};
  mech.mainWeaponReloadAnimation = "ReloadGuns";
  // With no gap and one animation for both guns the pair goes off together, and the whole wait
  // lies in the reload.
  mech.timeBetweenMainWeaponShots = 0;
  mech.reloadMainWeaponsTime = 2.4f;
  AddPods(mech, AddPair(muzzles.pods, rotaryGun));
  mech.timeBetweenAdditWeaponShots = 0.08f;
  mech.additionalWeaponsShootingTime = 4;
  mech.reloadAdditionalWeaponsTime = 8;
}

// AddGun loads the mechs' own shell first and this replaces it, so both templates must be
// registered. Flash, sound and reach stay those of the howitzer.
void AddHowitzer(SceneObject& muzzle, const std::string& shell) {
  AddGun(muzzle, howitzer)->charge.chargePrefab = Resources::Load<SceneObject>(shell);
}

// --- What they launch ---

void AddShell(SceneObject& root, float damage) {
  OnChargeRocket& shell = root.Add<OnChargeRocket>();
  AddFlight(shell, 0.2f);
  GiveBlast(shell, 6, "Middle");
  // No body is added here, so the root must have one by now.
  shell.rigid = root.Find<RigidBody>();
  shell.Damage = damage;
  shell.speed = 70;
  shell.lifeTime = 5;
  shell.immediateExplosionOnCollision = true;
  // 160 / 2 gives 80, which at a speed of 70 takes little more than a second, well within the
  // lifetime of 5.
  shell.distanceDeactivate = howitzer.to / 2;
  shell.forceDown = {0, -14, 0};
  AddBolt(root, 1.1f, 0.4f, Palette::Yellow, Palette::Orange);
  AddStreak(root, Palette::Orange, 0.35f);
}

TEMPLATE("Grenade/MechShell") { AddShell(root, howitzer.damage); }

TEMPLATE("Grenade/MechMissile") {
  OnChargeExplosionHoming& missile = root.Add<OnChargeExplosionHoming>();
  AddFlight(missile, 0.2f);
  GiveBlast(missile, 5, "Small");
  missile.speed = 34;
  // 150 / 34 is about 4.4 seconds for the full reach in a straight line; the 2 on top leave time
  // for a path that climbs or bends.
  missile.lifeTime = missilePod.to / missile.speed + 2;
  missile.maxHeight = 14;
  missile.maxFlyDistance = 70;
  missile.immediatelyExplosionOnCollision = true;
  AddBolt(root, 0.9f, 0.26f, Palette::Cyan, Palette::Snow);
  AddExhaust(root, 1, 0.6f);
  AddStreak(root, Palette::Yellow, 0.2f);
}
