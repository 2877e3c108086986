// Gives a character the points on chest and hips where his other weapons hang, and registers a
// template of the carried look for weapons from the catalogue. AddLootMounts needs descendants
// named "Chest" and "Hips", as it uses both without a test. The two halves share no data: one
// works on a character, the other on the rows of weapons.
#define CONTENT_PACK "product_previews"
#include "content/inventory/Mounts.h"

#include "content/Builder.h"
#include "content/catalogue/Weapons.h"
#include "engine/core/content/Content.h"
#include "inventory/pickup/LootMountManager.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

namespace {

Ref<SceneObject> AddMountPoint(SceneObject& bone, Vector3 place, Vector3 turn) {
  SceneObject& point = SceneObject::Create("mount", &bone);
  point.SetLocalPosition(place);
  point.SetLocalEulerAngles(turn);
  return point;
}

/// Two long guns, muzzles up.
LootMountManager::Points AddBackPoints(SceneObject& chest, float aside, float behind) {
  return {AddMountPoint(chest, {aside, 0, -behind}, {-90, 0, 0}),
          AddMountPoint(chest, {-aside, 0, -behind}, {-90, 0, 0})};
}

/// The weapon's meshes, and its places for attachments.
void BuildCarriedWeapon(SceneObject& root, const std::string& model) {
  Copy(*Resources::Load<SceneObject>("ShopGuns/" + model), {.name = "model", .parent = &root});
  WeaponUpgradeContainer& carried = root.Add<WeaponUpgradeContainer>();
  const auto held = Resources::Load<WeaponUpgradeContainer>("weapon_prefabs/" + model);
  // Without a weapon prefab of that name the template keeps its meshes and an empty list of
  // upgrades.
  if (!held) return;
  for (const WeaponUpgradeSlot& slot : held->_upgrades) {
    SceneObject& place = SceneObject::Create(ToText(slot.type), &root);
    // Type and pose are taken over, but the place is a new object under this root, so the carried
    // weapon does not point into the held one.
    place.SetPose(slot.place->Position(), slot.place->Rotation());
    carried._upgrades.push_back({slot.type, place});
  }
}

}  // namespace

LootMountManager& AddLootMounts(SceneObject& character) {
  SceneObject &chest = *character.Descendant("Chest"), &hips = *character.Descendant("Hips");
  LootMountManager& mounts = character.Add<LootMountManager>();
  // The same pair three times, ever wider: 0.2, 0.4 and 0.48 apart, the last also further behind.
  mounts.backMountPoints = AddBackPoints(chest, 0.1f, 0.2f);
  mounts.backPackSmallMountPoints = AddBackPoints(chest, 0.2f, 0.2f);
  mounts.backPackBigMountPoints = AddBackPoints(chest, 0.24f, 0.24f);
  mounts.beltMountPoints = {AddMountPoint(hips, {0.22f, 0.02f, -0.06f}, {90, 0, 0})};
  mounts.lowerBackMountPoints = {AddMountPoint(hips, {0.2f, 0.04f, -0.17f}, {10, -90, 0})};
  return mounts;
}

CONTENT_GROUP() {
  // The builder keeps a reference to its row, so the rows must live for as long as a template can
  // still be built.
  for (const WeaponRow& row : WeaponRows())
    if (row.offer.id == row.model && row.model != "Weapon_knuckles")
      content.AddTemplate("product_previews/" + row.model,
                          [&row](SceneObject& root) { BuildCarriedWeapon(root, row.model); });
}
