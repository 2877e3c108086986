#pragma once

#include "content/Contribution.h"
#include "content/catalogue/Weapons.h"
#include "content/weapons/Shapes.h"
#include "weapons/effects/WeaponAnimatorWrapper.h"
#include "weapons/firing/BaseWeapon.h"

/// The words that the templates of "weapon_prefabs/" are written with. A thing that is held needs no more than:
///
///   AddWeaponMeshes(content, shape);
///   content.AddTemplate("weapon_prefabs/Weapon_Frag01", [&](SceneObject& root) {
///     BaseWeapon& weapon = root.Add<GrenadeWeapon>();
///     FitOut(weapon, shape, "Melee", AnimationType::GrenadeThrow);
///   });

/// Once for each shape.
void AddWeaponMeshes(ContentBuilder& content, const WeaponShape& shape);
/// Gives a weapon its model, muzzle, sounds and movements. `holder` is a set of "Figures/Human/".
void FitOut(BaseWeapon& weapon, const WeaponShape& shape, const char* holder, AnimationType animation);

/// The template of a gun or a melee weapon of the catalogue. It is whole, and fires bullets or deals blows.
struct WeaponInMaking {
  BaseWeapon& weapon;
  const WeaponRow& row;
  const WeaponShape& shape;
};

/// Whoever has more for some of them says so in a file of his own:
///
///   WEAPON_EXTRAS() {
///     if (made.row.charge != ChargeKind::Rocket) return;
///     made.weapon.charge.type = ChargeType::Projectile;
///     made.weapon.charge.chargePrefab = Resources::Load<SceneObject>("Grenade/Rocket");
///   }
#define WEAPON_EXTRAS() CONTRIBUTE(WeaponExtras, 0, const WeaponInMaking& made)
using WeaponExtras = Contribution<int, const WeaponInMaking>;
