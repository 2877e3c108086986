/*
 * Fills and places the one popup that describes an item, and keeps track of which cell it belongs
 * to. A cell has to Claim it before it calls ShowInfoItem, and its Release hides the popup again.
 * While one cell holds the claim, the others are turned down and their releases do nothing.
 */
#include "inventory/screens/InventoryInfoHolder.h"

#include "catalogue/products/ProductWearable.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/touch/Finger.h"
#include "inventory/items/ItemConsumable.h"
#include "inventory/items/ItemWeapon.h"
#include "inventory/screens/InventoryHoldCellUI.h"
#include "inventory/screens/InventoryInfoPanels.h"

DESCRIBE(InventoryInfoHolder, Component) {
  FIELD(_uiSpriteInfoHolder).Required();
  FIELD(_uiLabelNameItem).Required();
  FIELD(_uiLabelCategoryItem).Required();
  FIELD(_uiLabelInfoProperty).Required();
  FIELD(_textureItem).Required();
  FIELD(_textureItemBig).Required();
  FIELD(_inventoryShowInfoGunPanel).Required();
  FIELD(_keyCountArmor).Required().Term();
  FIELD(deltaOffset);
}

thread_local Ref<InventoryInfoHolder> InventoryInfoHolder::instance;

bool InventoryInfoHolder::Claim(InventoryHoldCellUI& cell) {
  // The first cell keeps the popup until it lets go; a repeated claim by the same cell succeeds
  // too.
  if (!_currentCellButtonUi) _currentCellButtonUi = cell;
  return _currentCellButtonUi.Get() == &cell;
}

void InventoryInfoHolder::Release(const InventoryHoldCellUI& cell) {
  if (_currentCellButtonUi.Get() != &cell) return;
  _currentCellButtonUi = nullptr;
  Hide();
}

bool InventoryInfoHolder::ShowInfoItem(const ItemPtr& item, const Finger& finger) {
  // On false nothing has been touched, and the caller goes on treating the press as a possible
  // tap.
  if (!item || ItemAs<ItemConsumable>(item) || item->Type == ItemType::backBag) return false;
  _uiLabelNameItem->text = item->GetLocalizationTitle();
  _uiLabelNameItem->color = item->Color();
  _uiLabelCategoryItem->text = item->GetLocalizationCategory();
  _uiLabelInfoProperty->text = InfoLine(item);

  const bool isWeapon = ItemAs<ItemWeapon>(item) != nullptr;
  _textureItem->texture = _textureItemBig->texture = item->Texture;
  _textureItem->object.SetActive(isWeapon);
  _textureItemBig->object.SetActive(!isWeapon);
  _inventoryShowInfoGunPanel->object.SetActive(isWeapon);
  // Only for weapons, since SetInfo casts the product to a weapon by reference, which throws for
  // any other kind.
  if (isWeapon) _inventoryShowInfoGunPanel->SetInfo(*item->Prototype);

  PlaceBeside(finger.PlaceIn(object));
  _uiSpriteInfoHolder->object.SetActive(true);
  return true;
}

std::string InventoryInfoHolder::InfoLine(const ItemPtr& item) const {
  if (ItemAs<ItemWeaponUpgrade>(item)) return item->GetLocalizationInfo();
  // The empty text matters: it clears the line that the item before may have left there.
  if (!ItemAs<ItemWearable>(item)) return {};
  return LocalizedLine(_keyCountArmor, ToText(dynamic_cast<const ProductWearable&>(*item->Prototype).armorStrength));
}

void InventoryInfoHolder::PlaceBeside(Vector2 finger) {
  // The position is taken as the popup's centre, and zero as the middle of the screen. With a
  // width of 200 and an offset of 20, a finger at x = 300 puts the centre at 300 - 120 = 180, so
  // the near edge lies at 280, 20 short of the finger. Vertically there is no gap: the edge is
  // level with the finger.
  const float x = deltaOffset + _uiSpriteInfoHolder->width / 2;
  const float y = _uiSpriteInfoHolder->height / 2;
  _uiSpriteInfoHolder->object.SetLocalPosition(
      {finger.x + (finger.x >= 0 ? -x : x), finger.y + (finger.y >= 0 ? -y : y), 0});
}

void InventoryInfoHolder::Hide() { _uiSpriteInfoHolder->object.SetActive(false); }
