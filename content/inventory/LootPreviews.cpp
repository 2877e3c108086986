// Makes a small preview model for each distinct asset name among the catalogue's items that may
// lie on a chest. The group at the end picks the entries and registers a template for each; its
// builder measures the shop model, then scales, turns and centres a copy, and adds the gloss and a
// trigger box. CONTENT_PACK is defined ahead of the includes so that the headers can see it.
#define CONTENT_PACK "loot_previews"
#include <set>

#include "content/catalogue/Offer.h"
#include "content/picture/Build.h"
#include "engine/core/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/GameLayers.h"
#include "inventory/pickup/LootPreviewPool.h"

/// Each item as it lies on a chest: the shop's model, seen from its side, and of a size that is noticed and fits.
namespace {

// Starts from the first mesh, since an empty box would draw the origin in. For a model without
// meshes value() throws.
Bounds BoundsOfMeshes(const SceneObject& model) {
  std::optional<Bounds> all;
  for (const Ref<MeshRenderer>& part : model.FindAllBelow<MeshRenderer>())
    if (all) all->Include(part->WorldBounds());
    else all = part->WorldBounds();
  return all.value();
}

void BuildLootPreview(SceneObject& root, const CatalogueEntry& entry) {
  const Ref<SceneObject> found = Resources::Load<SceneObject>("ShopGuns/" + entry.offer.Model());
  // An entry without a model of its own is shown as the supplies chest, which therefore has to
  // exist.
  const SceneObject& original = found ? *found : *Resources::Load<SceneObject>("ShopGuns/Chest_Supplies");
  const Bounds bounds = BoundsOfMeshes(original);
  const float length = std::max({bounds.Size().x, bounds.Size().y, bounds.Size().z});
  const bool isWeapon = entry.folder.starts_with("Weapons/");
  // The longest side decides. A weapon 1.9 long is scaled by 0.5 to 0.95, and one of 0.6 keeps its
  // size; other items come out 0.27 long.
  const float scale = (isWeapon ? std::clamp(length, 0.4f, 0.95f) : 0.27f) / length;

  SceneObject& visual = SceneObject::Create("visual", &root);
  visual.SetLocalEulerAngles({0, isWeapon || entry.offer.id.starts_with("Upgrade_") ? 90.0f : 180.0f, 0});
  SceneObject& model = Copy(original, {.name = "model", .parent = &visual});
  model.SetLocalRotation(Quaternion::Identity);
  model.SetLocalScale(Vector3::One * scale);
  // The offset is scaled as well, because the scale acts before the position: a centre at 0.4 with
  // a scale of 0.5 needs -0.2.
  model.SetLocalPosition(-bounds.center * scale);

  MeshRenderer& gloss = SceneObject::Create("gloss", &root).Add<MeshRenderer>();
  gloss.mesh = Resources::Load<Mesh>("Chests/Gloss/Shape");
  gloss.materials = {Resources::Load<Material>("Materials/LootGloss")};
  gloss.castsShadow = false;
  root.Add<LootPreviewItem>().rendererItem = gloss;

  root.tag = "LootPreview";
  root.SetLayer(GameLayers::DontUseAim);
  AddBox(root, {}, Vector3::One * 0.25f).SetTrigger(true);
}

bool CanLieAbout(const CatalogueEntry& entry) {
  return !entry.folder.starts_with("Rides/") && !entry.folder.starts_with("Looks/") &&
         !entry.offer.id.starts_with("Chest_");
}

}  // namespace

CONTENT_GROUP() {
  // Several entries can share a name, and the first one wins. CanLieAbout is asked before the
  // insert, so an entry that is left out cannot use up a name that a later item needs.
  std::set<std::string> built;
  for (const CatalogueEntry& entry : Catalogue::All())
    if (const std::string name = LootPreviewPool::AssetName(entry.offer.Model());
        CanLieAbout(entry) && built.insert(name).second)
      content.AddTemplate("loot_previews/" + name, [&entry](SceneObject& root) { BuildLootPreview(root, entry); });
}
