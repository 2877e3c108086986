/*
 * Hangs armour plates on anchors, sets their layer and scale, and removes them together with the
 * armour. Work on the plates goes through Parts, because a plate that has been hung is a child of
 * its anchor and no longer of the armour.
 */
#include "combatants/looks/EquipmentItem.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

DESCRIBE_RECORD(PlayerSpecialProperty) {
  FIELD(property);
  FIELD(value);
}
DESCRIBE_RECORD(ArmorItem::MeshMaterialItem) {
  FIELD(mesh);
  FIELD(material);
}
DESCRIBE(EquipmentManager, SynchronizedGameObject) {}
DESCRIBE(EquipmentItem, Component) {
  FIELD(protection);
  FIELD(specialProperties);
  FIELD(damageMultiplier);
}
DESCRIBE(ArmorItem, EquipmentItem) {
  FIELD(torsTop);
  FIELD(armLeftTop);
  FIELD(armRightTop);
  FIELD(armLeftDown);
  FIELD(armRightDown);
  FIELD(legLeftTop);
  FIELD(legRightTop);
  FIELD(legLeftDown);
  FIELD(legRightDown);
  FIELD(armorTop);
}

const std::vector<PlayerSpecialProperty>& EquipmentItem::GetSpecialProperties() {
  // The link is written on every call, so entries added since the last one carry it too.
  for (PlayerSpecialProperty& property : specialProperties) property.item = this;
  return specialProperties;
}

std::vector<Ref<SceneObject>> ArmorItem::Parts() const {
  std::vector parts{torsTop,    armLeftTop,  armRightTop, armLeftDown, armRightDown,
                    legLeftTop, legRightTop, legLeftDown, legRightDown};
  // A suit may lack some plates. Dropping the empty ones here lets the callers use each part
  // without a check.
  std::erase(parts, nullptr);
  return parts;
}

void ArmorItem::SetLayer(int layer) {
  // Walks each plate and everything below it with a list of its own instead of recursion.
  for (std::vector<Ref<SceneObject>> open = Parts(); !open.empty();) {
    SceneObject& part = *open.back();
    open.pop_back();
    part.SetLayer(layer);
    std::ranges::copy(part.Children(), std::back_inserter(open));
  }
}

void ArmorItem::SetLocalScale(Vector3 scale) {
  for (const Ref<SceneObject>& part : Parts()) part->SetLocalScale(scale);
}

void ArmorItem::EquipPartArmor(const Ref<SceneObject>& part, SceneObject& anchor) {
  if (!part) return;
  part->SetParent(&anchor);
  // Local values count from the parent, so they are cleared only after the new one is set. The
  // scale is left alone.
  part->SetLocalPosition({});
  part->SetLocalRotation(Quaternion::Identity);
}

void ArmorItem::EquipMeshArmor(const MeshMaterialItem& item, SkinnedRenderer& renderer) {
  // Half a pair changes nothing, so the renderer never gets a mesh without its material.
  if (!item.mesh || !item.material) return;
  renderer.mesh = item.mesh;
  renderer.materials = {item.material};
}

void ArmorItem::OnDestroy() {
  for (const Ref<SceneObject>& part : Parts()) Destroy(part);
}
