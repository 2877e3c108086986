#pragma once

#include <map>

#include "engine/core/Component.h"
#include "inventory/items/ItemWeapon.h"

class WeaponUpgradeContainer;

/// Hangs the weapons that the local player carries, but does not hold, on his body. Only where weapons are found, and
/// not on the weakest devices.
class LootMountManager : public Component {
 public:
  using Points = std::vector<Ref<SceneObject>>;

  Points backMountPoints, backPackSmallMountPoints, backPackBigMountPoints;  // by the backpack that he wears
  Points beltMountPoints, lowerBackMountPoints;

  void MountAll();
  void UnmountAll();
  /// Hidden while he looks through his own eyes.
  void ShowMount() { ShowPoints(true); }
  void HideMount() { ShowPoints(false); }

  void Start() override;

 private:
  void MountItem(const ItemPtr& item);
  void UnmountItem(const ItemPtr& item);
  void OnNewBackPack(const ItemPtr&);
  void ShowUpgrades(ItemWeapon& weapon, const ItemWeapon::UpgradePtr&);
  Ref<SceneObject> GetFreeMountPoint(MountPoint place) const;
  const Points& currentBackMountPoints() const;
  Ref<WeaponUpgradeContainer> GetItemPreview(const std::string& preview);
  void ShowPoints(bool isShown);

  std::map<std::string, Ref<WeaponUpgradeContainer>> itemPreviewPool;  // one spare of each, by its name
  std::map<std::string, Ref<WeaponUpgradeContainer>> mountedItems;     // by product
  bool subscribed = false;
};
