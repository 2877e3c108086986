/*
 * Mounts copies of attachment models in the slots of a weapon and takes them off again. Adding
 * first empties the slot, then fetches the model from the asset bundles, fills in item and model
 * together, and sets its material, layer and render queue before the event goes out. The
 * properties of the mounted models are summed on demand and not cached, so they follow each change
 * at once.
 */
#include "weapons/firing/WeaponUpgradeContainer.h"

#include <algorithm>

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/FPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/Renderer.h"
#include "foundation/ZAVDebug.h"
#include "foundation/ZAVExtensions.h"
#include "inventory/items/ItemWeapon.h"
#include "weapons/aiming/OpticalWeapon3D.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(WeaponUpgrade, Component) {
  FIELD(_properties);
  FIELD(opticalAim);
}

DESCRIBE_RECORD(WeaponUpgradeSlot) {
  FIELD(type);
  FIELD(place).Required();
}

DESCRIBE(WeaponUpgradeContainer, Component) {
  FIELD(_upgrades);
  FIELD(fakeUpgrades);
  FIELD(defaulRenderQueue);
}

namespace {

void SetUpgradeMaterial(const SceneObject& attachment, std::string id) {
  // Small variants share the material of the full one: "scope_mini_2" becomes "scope_2". The 5 is
  // the length of "_mini".
  if (const std::size_t mini = id.find("_mini"); mini != id.npos) id.erase(mini, 5);
  const Ref<Renderer> renderer = attachment.FindBelow<Renderer>(Among::All);
  const Ref<Material> better = AssetBundleCommander::GetAsset<Material>(
      AssetBundleCommander::AB_WEAPON_UPGRADE_MATERIALS, ZAVExtensions::GetMaterialName(id) + "_Better");
  // Without a renderer or a better material the model keeps what it came with.
  if (renderer && better) renderer->materials = {better};
}

}  // namespace

Ref<OpticalWeapon3D> WeaponUpgrade::GetOpticalWeaponCamera() const {
  // The error is only logged; the caller still gets an empty reference and has to check it.
  if (!opticalAim) ZAVDebug::LogError("Не настроен оптический прицел");
  return opticalAim;
}

void WeaponUpgradeContainer::Init(const ItemWeapon& itemWeapon) {
  // The loop runs over a copy, because the events raised within it may lead to a change of the
  // item's own list.
  for (const ItemWeapon::UpgradeSlot& slot : std::vector(itemWeapon.Upgrades))
    if (slot.upgrade) AddUpgrade(slot.upgrade);
    else RemoveUpgradeType(slot.type);
}

bool WeaponUpgradeContainer::AddUpgrade(UpgradePtr itemUpgrade) {
  // This comes before the checks, so a missing model leaves the slot empty and the removal already
  // announced.
  RemoveUpgrade(itemUpgrade);
  WeaponUpgradeSlot* slot = GetUpgradeSlot(itemUpgrade->WeaponUpgradeType);
  if (!slot) return false;
  const Ref<WeaponUpgrade> model =
      AssetBundleCommander::GetAsset<WeaponUpgrade>(AssetBundleCommander::AB_WEAPON_UPGRADE_PREFABS, itemUpgrade->Id);
  if (!model) {
    ZAVDebug::LogError(
        Join("не найден меш у апгрейда Weapon_Upgrades/", itemUpgrade->Id, ". пожалуйста, пните дизайнеров."));
    return false;
  }

  slot->itemUpgrade = itemUpgrade;
  slot->weaponUpgrade = Copy(*model, {.name = itemUpgrade->Id, .parent = slot->place.Get()});
  SceneObject& attachment = slot->weaponUpgrade->object;
  // The copy hangs below `place`, so clearing its local position, rotation and scale puts it
  // exactly there.
  attachment.SetLocalPosition(Vector3::Zero);
  attachment.SetLocalRotation(Quaternion::Identity);
  attachment.SetLocalScale(Vector3::One);
  // Previews have no weapon and get the better material too. A weapon that has no player yet does
  // not.
  if (!Weapon || (Weapon->myPlayer && Weapon->myPlayer->isMine())) SetUpgradeMaterial(attachment, itemUpgrade->Id);
  // Sets the layer of all renderers below the container, not just of the new one.
  MoveToLayerOfView();
  ApplyRenderQueue(attachment);
  onAddUpgrade(itemUpgrade);
  return true;
}

/// Only the weapon of the one who plays here is ever seen from between his eyes.
void WeaponUpgradeContainer::MoveToLayerOfView() {
  const Ref<CameraModeControl>& view = CameraModeControl::instance;
  const bool isFirstPerson = view && view->FPS && view->FPS->IsEnabled() && Weapon && Weapon->isMine();
  for (const Ref<Renderer>& renderer : object.FindAllBelow<Renderer>(Among::All))
    renderer->object.SetLayer(isFirstPerson ? GameLayers::FirstPerson : GameLayers::Default);
}

bool WeaponUpgradeContainer::RemoveUpgrade(const UpgradePtr& itemUpgrade) {
  return RemoveUpgradeType(itemUpgrade->WeaponUpgradeType);
}

bool WeaponUpgradeContainer::RemoveUpgradeType(WeaponUpgradeType type) {
  WeaponUpgradeSlot* slot = GetUpgradeSlot(type);
  if (!slot || !slot->itemUpgrade) return false;
  // The item decides whether a slot counts as taken; the model is checked on its own because it
  // may be gone already.
  if (slot->weaponUpgrade) Destroy(slot->weaponUpgrade->object);
  slot->weaponUpgrade = nullptr;
  // The item leaves the slot before the event is raised, so a listener that looks finds the slot
  // empty. The exchanged pointer keeps the item alive until the listeners are done.
  onRemoveUpgrade(std::exchange(slot->itemUpgrade, nullptr));
  return true;
}

void WeaponUpgradeContainer::RemoveUpdrages(const ItemWeapon& itemWeapon) {
  for (const ItemWeapon::UpgradeSlot& slot : std::vector(itemWeapon.Upgrades)) RemoveUpgradeType(slot.type);
}

WeaponUpgradeSlot* WeaponUpgradeContainer::GetUpgradeSlot(WeaponUpgradeType type) {
  const auto found = std::ranges::find(_upgrades, type, &WeaponUpgradeSlot::type);
  // Points into `_upgrades`, so it must not be kept across a change of that list.
  return found != _upgrades.end() ? &*found : nullptr;
}

float WeaponUpgradeContainer::GetPropertiesValue(PropertiesType type) const {
  float sum = 0;
  for (const WeaponUpgradeSlot& slot : _upgrades)
    if (slot.weaponUpgrade) sum += slot.weaponUpgrade->GetPropertiesValue(type);
  return sum;
}

void WeaponUpgradeContainer::SetRenderQueue(int renderQueue) {
  // Kept for attachments that are mounted later. Passing 0 leaves the models already there as they
  // are.
  defaulRenderQueue = renderQueue;
  ApplyRenderQueue(object);
}

void WeaponUpgradeContainer::ApplyRenderQueue(SceneObject& part) const {
  if (defaulRenderQueue != 0) ZAVExtensions::SetRenderQueue(Ref(part), defaulRenderQueue);
}
