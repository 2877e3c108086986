#pragma once

#include <memory>
#include <vector>

#include "catalogue/products/ItemTypes.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "weapons/firing/PropertiesType.h"

class BaseWeapon;
class ItemWeapon;
class ItemWeaponUpgrade;
class OpticalWeapon3D;

/// The model of an attachment, and what it changes about the weapon that it sits on.
class WeaponUpgrade : public Component {
 public:
  std::vector<Properties> _properties;
  Ref<OpticalWeapon3D> opticalAim;  // of sights

  float GetPropertiesValue(PropertiesType type) const { return ValueOf(_properties, type); }
  Ref<OpticalWeapon3D> GetOpticalWeaponCamera() const;
};

/// A place on a weapon, and what is mounted there: both item and model, or neither.
struct WeaponUpgradeSlot {
  WeaponUpgradeType type = WeaponUpgradeType::none;
  Ref<SceneObject> place;
  std::shared_ptr<ItemWeaponUpgrade> itemUpgrade = nullptr;
  Ref<WeaponUpgrade> weaponUpgrade = nullptr;
};

/// Shows the attachments of a weapon's item on its model, and sums up what they change.
class WeaponUpgradeContainer : public Component {
 public:
  using UpgradePtr = std::shared_ptr<ItemWeaponUpgrade>;

  std::vector<WeaponUpgradeSlot> _upgrades;
  std::vector<Ref<SceneObject>> fakeUpgrades;  // stand in the places until a preview takes them away
  int defaulRenderQueue = 0;                   // 0 leaves it to the materials

  Ref<BaseWeapon> Weapon;  // none on a preview
  Event<const UpgradePtr&> onAddUpgrade, onRemoveUpgrade;

  /// Anew, in all places that the item has.
  void Init(const ItemWeapon& itemWeapon);
  /// In the place of what was there. False without a place or a model for it.
  bool AddUpgrade(UpgradePtr itemUpgrade);
  /// Whatever sits in its place. False where that is empty.
  bool RemoveUpgrade(const UpgradePtr& itemUpgrade);
  bool RemoveUpgradeType(WeaponUpgradeType type);
  void RemoveUpdrages(const ItemWeapon& itemWeapon);

  /// None where the weapon has no such place.
  WeaponUpgradeSlot* GetUpgradeSlot(WeaponUpgradeType type);
  /// The sum, of factors too.
  float GetPropertiesValue(PropertiesType type) const;
  void SetRenderQueue(int renderQueue);

 private:
  void ApplyRenderQueue(SceneObject& part) const;
  void MoveToLayerOfView();
};
