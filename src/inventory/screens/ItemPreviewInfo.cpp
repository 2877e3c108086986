/*
 * Fills a panel with the name, category, picture or figures of one item, if wanted compared with a
 * second. ShowInfo first clears everything through HideInfo, then writes the labels and lets
 * ShowFigures choose a panel by the kind of item. The pair on display is remembered, so repeated
 * calls with the same items cost nothing.
 */
#include "inventory/screens/ItemPreviewInfo.h"

#include "catalogue/products/ProductComsumable.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/widgets/RAVLOColors.h"
#include "inventory/items/ItemConsumable.h"
#include "inventory/items/ItemWeapon.h"
#include "inventory/screens/InventoryInfoPanels.h"
#include "match/GameController.h"

DESCRIBE(ItemPreviewInfo, Component) {
  FIELD(_uiLabelNameItem).Required();
  FIELD(_uiLabelCategoryItem).Required();
  FIELD(_uiLabelInfoProperty).Required();
  FIELD(_textureItem).Required();
  FIELD(defaultInfoPanel).Required();
  FIELD(_inventoryShowInfoGunPanel).Required();
  FIELD(_inventoryShowInfoGrenadePanel).Required();
  FIELD(_keyHealh).Required().Term();
  FIELD(_keyTimeRepair).Required().Term();
  FIELD(_keyAmmoTypes).Required().Term();
}

namespace {

std::shared_ptr<ItemConsumableCooldown> AsMedkit(const ItemPtr& item) {
  const auto medicine = ItemAs<ItemConsumableCooldown>(item);
  // Other consumables with a cooldown exist, so the buff decides what counts as a medkit.
  return medicine && medicine->BuffEnum == BuffEnum::healpack ? medicine : nullptr;
}

template <typename Panel>
bool ShowCompared(Panel& panel, const ItemBase& item, const ItemPtr& compared) {
  // Only the kind of `item` has chosen this panel; `compared` is passed on without a test of its
  // own. The constant answer lets ShowFigures return this call directly.
  panel.object.SetActive(true);
  if (compared) panel.SetInfoCompare(*item.Prototype, *compared->Prototype);
  else panel.SetInfo(*item.Prototype);
  return true;
}

}  // namespace

void ItemPreviewInfo::ShowInfo(const ItemPtr& item, const ItemPtr& compared) {
  if (ItemBase::Equal(item, currentSelectedItem) && ItemBase::Equal(compared, currentCompareItem)) return;
  // Closes the panel of the item before, which may be of another kind. It also forgets the current
  // pair, so the new one can be stored only afterwards.
  HideInfo();
  currentSelectedItem = item;
  currentCompareItem = compared;

  const Product& product = *item->Prototype;
  _uiLabelNameItem->text = item->GetLocalizationTitle();
  _uiLabelNameItem->color = RAVLOColors::Get(Join("RareType_", product.rare));
  _uiLabelCategoryItem->text =
      GameController::IsPlaying(GameTypes::Royale) ? item->GetLocalizationCategory() : product.GetProductTypeName();
  _uiLabelInfoProperty->text = InfoLine(item);
  _textureItem->texture = item->Texture;
  // ShowFigures opens a panel and also answers whether there was one; the picture fills in where
  // there was none.
  _textureItem->object.SetActive(!ShowFigures(item, compared));
  object.SetActive(true);
}

bool ItemPreviewInfo::ShowFigures(const ItemPtr& item, const ItemPtr& compared) {
  if (ItemAs<ItemWeapon>(item)) return ShowCompared(*_inventoryShowInfoGunPanel, *item, compared);
  if (ItemAs<ItemGrenade>(item)) return ShowCompared(*_inventoryShowInfoGrenadePanel, *item, compared);
  // Medkits and wearables share the default panel, which shows no comparison. Whatever is left,
  // such as ammunition, has no figures.
  if (!AsMedkit(item) && !ItemAs<ItemWearable>(item)) return false;
  defaultInfoPanel->ShowPanel(*item->Prototype);
  return true;
}

std::string ItemPreviewInfo::InfoLine(const ItemPtr& item) const {
  // A medkit gets two lines, its health percentage and its time of application. Kinds without a
  // line of their own end with an empty text, which wipes that of the item before.
  if (const auto medkit = AsMedkit(item))
    return Join(LocalizedLine(_keyHealh, ToText(medkit->Settings().healthPercent)), "\n",
                LocalizedLine(_keyTimeRepair, ToText(medkit->Settings().timeToApplication)));
  if (ItemAs<ItemAmmo>(item)) return LocalizedLine(_keyAmmoTypes, item->GetLocalizationCategory());
  return ItemAs<ItemWeaponUpgrade>(item) ? item->GetLocalizationInfo() : "";
}

void ItemPreviewInfo::HideInfo() {
  defaultInfoPanel->object.SetActive(false);
  _inventoryShowInfoGunPanel->object.SetActive(false);
  _inventoryShowInfoGrenadePanel->object.SetActive(false);
  object.SetActive(false);
  // Without this the check at the top of ShowInfo would keep the same item from being shown again.
  currentSelectedItem = currentCompareItem = nullptr;
}
