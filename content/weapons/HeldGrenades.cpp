// Makes the grenades as they are in the hand, one weapon template for each row of the catalogue.
// The weapon carries the figures of the throw and a reference to the thrown template from
// Grenades.cpp, and its visible model is a copy of the one from the shop.
#define CONTENT_PACK "weapon_prefabs"
#include "content/Builder.h"
#include "content/catalogue/Supplies.h"
#include "content/weapons/Templates.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "weapons/explosives/Detonator.h"
#include "weapons/explosives/GrenadeWeapon.h"

namespace {

void BuildHeldGrenade(SceneObject& root, const GrenadeRow& row) {
  GrenadeWeapon& grenade = root.Add<GrenadeWeapon>();
  grenade.name = row.offer.id;
  grenade.weaponTypeSpecific = WeaponTypeSpecific::Grenades;
  grenade.aimType = AimTypes::Grenade;
  grenade.activateButtonInAutoFire = true;  // it never leaves by itself
  grenade.damageSource = row.damage;
  grenade.timeBetweenShotsSource = 1.6f;  // it leaves in the middle of the swing
  grenade.minSpreadWeapon = grenade.maxSpreadWeapon = 0;
  grenade.charge.type = ChargeType::Projectile;
  grenade.charge.damageType = row.kind == GrenadeKind::Fire ? DamageType::Fire : DamageType::Explosive;
  // Has to spell the path just as Grenades.cpp registers it: by model, not by the id that names
  // the weapon itself.
  grenade.charge.chargePrefab = Resources::Load<SceneObject>("Grenade/" + row.offer.Model());

  // Looking straight ahead he throws a grenade 20 metres, and what is laid half as far.
  const bool isLaid = row.kind == GrenadeKind::Mine || row.kind == GrenadeKind::Remote;
  grenade._strengthOfThrow = isLaid ? 18 : 30;
  grenade._highOfThrow = isLaid ? 4.5f : 6;
  grenade._pointsCount = 30;
  if (row.kind == GrenadeKind::Remote) root.Add<DetonatorButtonShower>();

  // FitOut goes before the copy, which hangs from the child "model"; nothing else here makes that
  // child.
  FitOut(grenade, {row.offer.Model(), "Swing", {0, 0.05f, 0}, {}}, "Melee", AnimationType::GrenadeThrow);
  SceneObject& model = Copy(*Resources::Load<SceneObject>("ShopGuns/" + row.offer.Model()),
                            {.name = "Body", .parent = root.Child("model").Get()});
  model.SetLocalPosition({0, 0.07f, 0.04f});
  model.SetLocalScale(Vector3::One * 1.3f);
  // The tag goes on each part with a mesh, since tagging the copied object alone would not reach
  // those below it.
  for (const Ref<MeshRenderer>& part : model.FindAllBelow<MeshRenderer>()) part->object.tag = "Weapon";
}

}  // namespace

CONTENT_GROUP() {
  for (const GrenadeRow& row : GrenadeRows())
    content.AddTemplate("weapon_prefabs/" + row.offer.id, [&row](SceneObject& root) { BuildHeldGrenade(root, row); });
}
