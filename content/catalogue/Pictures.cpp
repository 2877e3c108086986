/*
 * Turns weapons into shop models and shop models into pictures. The first loop adds templates of
 * bare meshes copied from the weapon prefabs, and the second adds one picture for each model that
 * the catalogue names. The picture callbacks load a template by its "ShopGuns/" name, so that
 * prefix must stay the same in both loops. The size and angle of a picture follow from the folder
 * and id of its entry.
 */
#include <set>

#include "content/catalogue/Offer.h"
#include "content/catalogue/Weapons.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"

/// Every product has a model "ShopGuns/<name>", upright and facing along z, and the picture "AtlasShopGuns/<name>" is
/// made of it.
namespace {

/// The meshes of a template, and nothing that would act.
void AddStillCopy(SceneObject& root, const SceneObject& original) {
  for (const Ref<MeshRenderer>& part : original.FindAllBelow<MeshRenderer>()) {
    SceneObject& copy = SceneObject::Create(part->object.name, &root);
    copy.SetPose(part->object.Position(), part->object.Rotation());
    // Each part lands directly under the root, whatever it hung from before, so its world scale
    // has to go into the local one.
    copy.SetLocalScale(part->object.WorldScale());
    MeshRenderer& renderer = copy.Add<MeshRenderer>();
    renderer.mesh = part->mesh;
    renderer.materials = part->materials;
    renderer.tint = part->tint;
  }
}

Shot ShotFor(const CatalogueEntry& entry) {
  const bool isWeapon = entry.folder.starts_with("Weapons/") && entry.offer.id != "Weapon_knuckles";
  if (isWeapon || entry.offer.id.starts_with("Upgrade_")) return {.width = 288, .height = 192, .turn = {12, 255, -12}};
  if (entry.folder.starts_with("Rides/")) return {.width = 288, .height = 192, .turn = {16, 232, 0}};
  return {.width = 192, .height = 192, .turn = {entry.folder.starts_with("Looks/") ? 8.0f : 20.0f, 208, 0}};
}

}  // namespace

CONTENT_GROUP() {
  for (const WeaponRow& row : WeaponRows())
    if (row.offer.id == row.model && row.model != "Weapon_knuckles")
      content.AddTemplate("ShopGuns/" + row.model, [&row](SceneObject& root) {
        AddStillCopy(root, *Resources::Load<SceneObject>("weapon_prefabs/" + row.model));
      });

  // Entries can share a model. The first one with it adds the picture, and that entry alone
  // chooses the shot.
  std::set<std::string> drawn;
  for (const CatalogueEntry& entry : Catalogue::All())
    if (drawn.insert(entry.offer.Model()).second)
      content.AddBulk<PackedTexture>("AtlasShopGuns/" + entry.offer.Model(), [&entry](PackedTexture& picture) {
        Portray(picture, *Resources::Load<SceneObject>("ShopGuns/" + entry.offer.Model()), ShotFor(entry));
      });
}
