#pragma once

#include <vector>

#include "combatants/health/Mortal.h"
#include "combatants/player/PlayerSpecialProperty.h"

class Material;
class Mesh;
class SkinnedRenderer;

/// Who can wear equipment items.
class EquipmentManager : public SynchronizedGameObject {};

/// A piece of equipment that is an object of its own. What players wear are looks: see WearableGraphicManager.
class EquipmentItem : public Component {
 public:
  int protection = 10;  // nothing reads this yet
  std::vector<PlayerSpecialProperty> specialProperties;
  std::vector<DamageTypeMultiplier> damageMultiplier;  // nothing reads this yet

  /// Each names this item.
  const std::vector<PlayerSpecialProperty>& GetSpecialProperties();
};

/// Armour of plates, each of which is hung on a bone. They go when it goes.
class ArmorItem : public EquipmentItem {
 public:
  struct MeshMaterialItem {
    Ref<Mesh> mesh;
    Ref<Material> material;
  };

  Ref<SceneObject> torsTop, armLeftTop, armRightTop, armLeftDown, armRightDown;
  Ref<SceneObject> legLeftTop, legRightTop, legLeftDown, legRightDown;
  MeshMaterialItem armorTop;  // nothing reads this yet

  void SetLayer(int layer);
  void SetLocalScale(Vector3 scale);
  static void EquipPartArmor(const Ref<SceneObject>& part, SceneObject& anchor);
  static void EquipMeshArmor(const MeshMaterialItem& item, SkinnedRenderer& renderer);

  void OnDestroy() override;

 private:
  std::vector<Ref<SceneObject>> Parts() const;
};
