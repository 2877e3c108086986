#include "support/Gunner.h"

#include "buffs/PlayerBuffManager.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/CooldownManager.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/GameTest.h"

DESCRIBE(Dummy, Humanoid) {}

std::shared_ptr<ItemWeapon> HandWeapon(PlayerBehavior& player, const std::string& id) {
  const auto item = ItemAs<ItemWeapon>(ProductItemConverter::Make(id));
  item->SetCurrAmmo(item->MaxChargerAmmo);
  player.weaponManager->equipedManager->EquipWeapon(id, item, false);
  return item;
}

Dummy& Dummy::At(Vector3 feet) {
  SceneObject& object = SceneObject::Create("dummy");
  object.SetPosition(feet);
  for (const auto& [tag, height] : {std::pair("Untagged", 0.4f), {"Untagged", 1.2f}, {"ShootHead", 2.0f}}) {
    SceneObject& part = SceneObject::Create("part", &object);
    part.tag = tag;
    part.SetLocalPosition({0, height, 0});
    part.Add<BoxCollider>().SetSize({0.8f, 0.8f, 0.4f});
  }
  return object.Add<Dummy>();
}

Gunner::Gunner() : player((OpenMatch(), JoinMatch())), manager(*player.weaponManager) {
  InventoryController& carried = SceneObject::Create("inventory").Add<InventoryController>();
  carried.SetEnabled(false);  // it does not start, and so hands out no loadout
  Steps(2);
  player.resetLocal();
  player.object.SetPose({0, 0.1f, 0}, Quaternion::Identity);
  Steps(30);
}

BaseWeapon& Gunner::Take(const std::string& id, int reserve) {
  const auto item = HandWeapon(player, id);
  if (reserve > 0)
    InventoryController::Inventory()->AddItem(StorageType::stored,
                                              ProductItemConverter::GetItemAmmo(item->WeaponAmmoType, reserve));
  Steps(6);
  BaseWeapon& weapon = *player.Weapon();
  weapon.minSpreadWeapon = weapon.maxSpreadWeapon = 0;
  weapon.rayLength = 1;
  Steps(1);
  return weapon;
}

void Gunner::Hold(int frames, float frameSeconds) {
  for (int i = 0; i < frames; ++i) {
    manager.Shoot(true, aim);
    Steps(1, frameSeconds);
  }
}

void Gunner::Release() {
  manager.Shoot(false, aim);
  Steps(1);
}

void Gunner::GiveBuff(BuffType type, float value) {
  SceneObject& managers = SceneObject::Create("buffs");
  if (!CooldownManager::instance) managers.Add<CooldownManager>();
  PlayerBuffManager& buffs = *(player.buffManager = managers.Add<PlayerBuffManager>());
  buffs.pBehavior = player;
  Steps(1);
  buffs.AddBuff("given", BuffCreator::GetInstances({{.buffType = type, .valueX = value}}), 100, true, false, false, "");
}

int Gunner::Reserve() const {
  return InventoryController::Inventory()->GetCountAmmo(player.Weapon()->ItemWeapon()->WeaponAmmoType);
}
