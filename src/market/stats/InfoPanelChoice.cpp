/*
 * Decides by a product's exact class which panel describes it: a mini panel beside the list, or a
 * page in the larger window. The mini side switches its whole set of panels in one pass, then
 * fills the chosen one and closes the window. The window side closes first, checks that the
 * product may be shown, and then opens and fills its page. Both lookups answer null for a class
 * they do not list, and the callers treat that as nothing to show.
 */
#include "market/stats/InfoPanelChoice.h"

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "catalogue/products/WeaponTypes.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "market/buying/MarketMainButtons.h"
#include "market/buying/RepairButtons.h"
#include "market/buying/UpgradeLevels.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/AdditionalInfoPanels.h"
#include "market/stats/MarketMiniInfoPanel.h"

DESCRIBE(MarketMiniProductInfo, Component) {
  FIELD(gunMiniInfoPanel).Required();
  FIELD(armorMiniInfoPanel).Required();
  FIELD(comsumableMiniInfoPanel).Required();
  FIELD(wearableMiniInfoPanel).Required();
  FIELD(clothesMiniInfoPanel).Required();
  FIELD(healthPackAndBoostMiniInfoPanel).Required();
  FIELD(productInDevelopmentMiniInfoPanel).Required();
  // May stay unset, so ShowMiniInfoPanel tests it before use; the seven panels above are used
  // untested.
  FIELD(productAdditionalInfoContainer);
}

DESCRIBE(MarketProductAdditionalInfoContainer, Component) {
  FIELD(window).Required();
  FIELD(marketBuyButton).Required();
  FIELD(marketFixButton).Required();
  FIELD(productUpdradesUI).Required();
  FIELD(weaponAdditionaInfoPanel).Required();
  FIELD(meleeWeaponAdditionaInfoPanel).Required();
  FIELD(armorAdditionaInfoPanel).Required();
  FIELD(grenadesAdditionalInfoPanel).Required();
  FIELD(boostAdditionaInfoPanel).Required();
  FIELD(clothesAdditionaInfoPanel).Required();
  FIELD(covered);
  OPERATION(Hide);
  OPERATION(ShowSelectedProduct);
}

namespace {

/// Of one of these classes itself, not of one derived from it.
template <typename... Kinds>
bool IsExactly(const Product& product) {
  // typeid of a polymorphic reference gives the run-time class, so the tests in both PanelFor
  // methods exclude one another and their order does not matter. A new subclass of a listed class
  // matches nothing until it is named there.
  return ((typeid(product) == typeid(Kinds)) || ...);
}

}  // namespace

// --- Beside the list ---

void MarketMiniProductInfo::ShowMiniInfoPanel() {
  const Ref<Product> product = _product ? _product : MarketControllerUI::instance->selectedProduct();
  if (!product) return HideMiniInfoPanels();
  const Ref<MarketMiniInfoPanel> shown = PanelFor(*product);
  // A null panel is fine here: it equals none of the seven, so all of them go dark.
  ShowOnly(shown);
  if (shown) shown->SetInfo(*product);
  if (productAdditionalInfoContainer) productAdditionalInfoContainer->Hide();
}

Ref<MarketMiniInfoPanel> MarketMiniProductInfo::PanelFor(const Product& product) const {
  if (IsExactly<ProductWeapon>(product)) return gunMiniInfoPanel;
  if (IsExactly<ProductConsumableCooldown, ProductBoost>(product)) return healthPackAndBoostMiniInfoPanel;
  if (IsExactly<ProductComsumable>(product)) return comsumableMiniInfoPanel;
  if (IsExactly<ProductArmor>(product)) return armorMiniInfoPanel;
  if (IsExactly<ProductHat, ProductBoot>(product)) return wearableMiniInfoPanel;
  if (IsExactly<ProductClothes>(product)) return clothesMiniInfoPanel;
  if (IsExactly<ProductInDevelopment>(product)) return productInDevelopmentMiniInfoPanel;
  return nullptr;
}

void MarketMiniProductInfo::ShowOnly(const Ref<MarketMiniInfoPanel>& shown) {
  for (const Ref<MarketMiniInfoPanel>& each :
       {gunMiniInfoPanel, armorMiniInfoPanel, comsumableMiniInfoPanel, wearableMiniInfoPanel, clothesMiniInfoPanel,
        healthPackAndBoostMiniInfoPanel, productInDevelopmentMiniInfoPanel})
    each->object.SetActive(each == shown);
}

// --- The window ---

bool MarketProductAdditionalInfoContainer::CanShow(const Product& product) {
  // Static, so it asks the page lookup of the shop's own container; MarketControllerUI::instance
  // must exist by then.
  return !IsLockedByLevel(product) && MarketControllerUI::instance->additionalInfoContainer->PanelFor(product);
}

void MarketProductAdditionalInfoContainer::ShowSelectedProduct() {
  if (const Ref<Product> product = MarketControllerUI::instance->selectedProduct()) Show(*product);
}

void MarketProductAdditionalInfoContainer::Show(Product& product) {
  // Closing first means that a product which fails the check leaves the window shut, not showing
  // the page before it.
  Hide();
  if (!CanShow(product)) return;
  SetOpen(true);
  // CanShow has already found a page for this class, which is why the result is used without a
  // null test.
  PanelFor(product)->SetInfo(product);
  marketBuyButton->SetButton();
  marketFixButton->SetButton();
  productUpdradesUI->SetUpgrades(product);
}

Ref<AdditionalInfoPanel> MarketProductAdditionalInfoContainer::PanelFor(const Product& product) const {
  if (IsExactly<ProductWeapon>(product))
    return static_cast<const ProductWeapon&>(product).weaponType == WeaponType::ShortRange
               ? meleeWeaponAdditionaInfoPanel
               : weaponAdditionaInfoPanel;
  // Hats and boots share the armor page here, though beside the list they have a mini panel of
  // their own. Clothes get null, so Show does not open for them.
  if (IsExactly<ProductArmor, ProductHat, ProductBoot>(product)) return armorAdditionaInfoPanel;
  if (IsExactly<ProductComsumable>(product)) return grenadesAdditionalInfoPanel;
  if (IsExactly<ProductConsumableCooldown, ProductBoost>(product)) return boostAdditionaInfoPanel;
  return nullptr;
}

void MarketProductAdditionalInfoContainer::Hide() {
  // Without this guard, a Hide on a closed window would switch the covered objects on again, even
  // those that something else had turned off.
  if (!isActive) return;
  SetOpen(false);
  for (const Ref<AdditionalInfoPanel>& page :
       {weaponAdditionaInfoPanel, meleeWeaponAdditionaInfoPanel, armorAdditionaInfoPanel, grenadesAdditionalInfoPanel,
        boostAdditionaInfoPanel})
    page->Hide();
  clothesAdditionaInfoPanel->Hide();
}

// Keeps the flag, the window and the covered objects in step; changing one of them elsewhere would
// make the guard in Hide wrong.
void MarketProductAdditionalInfoContainer::SetOpen(bool isOpen) {
  isActive = isOpen;
  window->SetActive(isOpen);
  for (const Ref<SceneObject>& part : covered) part->SetActive(!isOpen);
}
