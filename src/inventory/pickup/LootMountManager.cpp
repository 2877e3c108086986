/*
 * Hangs models of carried weapons on the mount points of the body and takes them down again,
 * driven by the inventory and car events hooked up in Start. MountItem looks for an empty point,
 * gets a model by the product's preview name and records it in mountedItems under the item's id.
 * UnmountItem reverses this and keeps one spare model per name in itemPreviewPool. The subscribed
 * flag, set in Start, decides whether events are hooked and whether MountAll does anything.
 */
#include "inventory/pickup/LootMountManager.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "foundation/start/Device.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/pickup/LootPreviewPool.h"
#include "match/GameController.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

DESCRIBE(LootMountManager, Component) {
  FIELD(backMountPoints);
  FIELD(backPackSmallMountPoints);
  FIELD(backPackBigMountPoints);
  FIELD(beltMountPoints);
  FIELD(lowerBackMountPoints);
}

void LootMountManager::Start() {
  using Self = LootMountManager;
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  // Without an inventory this stays false, and the early return keeps the hooks below from
  // dereferencing it.
  subscribed = inventory && object.Find<PlayerBehavior>() == PlayerBehavior::MyPlayer() &&
               Device::indexWeakDevice() < 2 && GameController::IsPlaying(GameTypes::Royale);
  if (!subscribed) return;
  PlayerBehavior::OnGetInCar.Add(this, &Self::UnmountAll);
  PlayerBehavior::OnGetOutCar.Add(this, &Self::MountAll);
  inventory->EventsOf(StorageType::backBag).onAddItemToStorage.Add(this, &Self::OnNewBackPack);
  inventory->onAddItemToInventory.Add(this, &Self::MountItem);
  inventory->onRemoveItemFromInventory.Add(this, &Self::UnmountItem);
  // Selecting takes a weapon off the body and unselecting hangs it back, so the one in his hands
  // is not shown twice.
  inventory->onSelectWeapon.Add(this, &Self::UnmountItem);
  inventory->onUnselectWeapon.Add(this, &Self::MountItem);
  inventory->onAddWeaponUpgrade.Add(this, &Self::ShowUpgrades);
  inventory->onRemoveWeaponUpgrade.Add(this, &Self::ShowUpgrades);
  MountAll();  // what he had before his connection was lost
}

void LootMountManager::MountAll() {
  if (!subscribed) return;
  const PlayerInventory& inventory = *InventoryController::Inventory();
  for (const auto& weapon : inventory.Weapons())
    if (weapon != inventory.SelectedWeapon()) MountItem(weapon);
}

void LootMountManager::UnmountAll() {
  for (const auto& weapon : InventoryController::Inventory()->Weapons()) UnmountItem(weapon);
}

void LootMountManager::OnNewBackPack(const ItemPtr&) {
  // MountItem skips ids that are already mounted, so without unmounting first the weapons would
  // stay on the points of the former backpack.
  UnmountAll();
  MountAll();
}

void LootMountManager::MountItem(const ItemPtr& item) {
  const auto weapon = ItemAs<ItemWeapon>(item);
  if (!weapon || mountedItems.contains(weapon->Id)) return;
  // The point comes first: GetItemPreview takes a spare out of the pool, and with no point to hang
  // it on that model would be lost to the pool.
  const Ref<SceneObject> point = GetFreeMountPoint(weapon->Prototype->mountPoint);
  const Ref<WeaponUpgradeContainer> model = point ? GetItemPreview(weapon->Prototype->preview) : nullptr;
  if (!model) return;
  model->object.SetParent(point.Get(), false);
  model->object.SetActive(true);
  // A spare may have last served another weapon with the same preview, so it is set up anew for
  // this one.
  model->Init(*weapon);
  mountedItems[weapon->Id] = model;
}

void LootMountManager::UnmountItem(const ItemPtr& item) {
  if (!item || !mountedItems.contains(item->Id)) return;
  const Ref<WeaponUpgradeContainer> model = mountedItems.extract(item->Id).mapped();
  // When two weapons with the same preview come off, the first model becomes the spare, emplace
  // refuses the second, and that one is destroyed.
  if (!itemPreviewPool.emplace(model->object.name, model).second) return Destroy(model->object);
  model->object.SetActive(false);
  model->object.SetParent(&object, false);
}

void LootMountManager::ShowUpgrades(ItemWeapon& weapon, const ItemWeapon::UpgradePtr&) {
  if (mountedItems.contains(weapon.Id)) mountedItems[weapon.Id]->Init(weapon);
}

Ref<SceneObject> LootMountManager::GetFreeMountPoint(MountPoint place) const {
  if (place == MountPoint::Non) return nullptr;
  const Points& points = place == MountPoint::Back   ? currentBackMountPoints()
                         : place == MountPoint::Belt ? beltMountPoints
                                                     : lowerBackMountPoints;
  // A point is free while it has no children, so list order is the order of preference: with child
  // counts 1, 0, 0 the second point is taken. With none free the weapon is not shown.
  const auto free = std::ranges::find(points, 0, &SceneObject::ChildCount);
  return free == points.end() ? nullptr : *free;
}

// A worn item that is not a ProductBackBag counts as no backpack, and a type other than Small uses
// the big points.
const LootMountManager::Points& LootMountManager::currentBackMountPoints() const {
  const ItemPtr worn = InventoryController::Inventory()->GetFirstItem(StorageType::backBag);
  const auto* backpack = worn ? dynamic_cast<const ProductBackBag*>(worn->Prototype.Get()) : nullptr;
  if (!backpack) return backMountPoints;
  return backpack->backBagType == BackBagType::Small ? backPackSmallMountPoints : backPackBigMountPoints;
}

Ref<WeaponUpgradeContainer> LootMountManager::GetItemPreview(const std::string& preview) {
  if (itemPreviewPool.contains(preview)) return itemPreviewPool.extract(preview).mapped();
  const auto original = AssetBundleCommander::GetAsset<WeaponUpgradeContainer>(AssetBundleCommander::AB_PODUCT_PREVIEWS,
                                                                               LootPreviewPool::AssetName(preview));
  if (!original) return nullptr;
  WeaponUpgradeContainer& model = Copy(*original, {.name = preview});
  model.SetRenderQueue(2350);
  for (const Ref<SceneObject>& placeholder : model.fakeUpgrades) Destroy(placeholder);
  if (model.object.ChildCount() > 0) {  // posed for the shop
    SceneObject& body = model.object.Child(0);
    body.SetLocalPosition({});
    body.SetLocalRotation(Quaternion::Identity);
    body.SetLocalScale(Vector3::One);
  }
  return model;
}

// Switches the points and not the models, so mountedItems keeps its entries while they are hidden.
void LootMountManager::ShowPoints(bool isShown) {
  for (const Points* points :
       {&backMountPoints, &backPackSmallMountPoints, &backPackBigMountPoints, &beltMountPoints, &lowerBackMountPoints})
    for (const Ref<SceneObject>& point : *points) point->SetActive(isShown);
}
