/*
 * Polls the selected weapon every frame and shows the sign for automatic or single fire, with the
 * collider on only where the type is not Default. Wake draws the initial state; after that
 * UpdateUI runs only when the type differs from the one shown.
 */
#include "controls/aiming/ButtonShootingTypeUI.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "inventory/items/ItemWeapon.h"

DESCRIBE(ButtonShootingTypeUI, Component) {
  FIELD(_autoTypeUI).Required();
  FIELD(_singleTypeUI).Required();
  FIELD(_buttonCollider).Required();
}

void ButtonShootingTypeUI::Wake() { UpdateUI(); }

void ButtonShootingTypeUI::Update() {
  const Ref<InventoryController>& inventory = InventoryController::instance;
  const ItemWeapon* weapon = nullptr;
  if (inventory && inventory->PlayerInventory)
    weapon = dynamic_cast<const ItemWeapon*>(inventory->PlayerInventory->SelectedWeapon().get());
  // No inventory, an empty selection and an item that is no weapon all count as Default, which
  // hides both signs.
  const ShootingType type = weapon ? weapon->CurrentShootingType() : ShootingType::Default;
  if (type == currentShootingTypeUI) return;
  currentShootingTypeUI = type;
  UpdateUI();
}

void ButtonShootingTypeUI::UpdateUI() {
  _autoTypeUI->SetActive(currentShootingTypeUI == ShootingType::Auto);
  _singleTypeUI->SetActive(currentShootingTypeUI == ShootingType::Single);
  _buttonCollider->SetEnabled(currentShootingTypeUI != ShootingType::Default);
}
