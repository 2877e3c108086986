/*
 * Draws and selects the shop's tiles, both for ordinary products and for vehicle skins.
 * InitProductButton binds a product to a reused tile and then calls Init, whose base version calls
 * the virtual Select; hence the product and the owner must be set first. Select writes the choice
 * into the owning panel, and SetProductButtonInfo then redraws the tile and the panels that depend
 * on it. ResetProductButtonInfo redraws a tile from the product's present state without changing
 * the selection.
 */
#include "market/shop/MarketProductButton.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Vector.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"
#include "market/buying/MarketMainButtons.h"
#include "market/buying/PriceTags.h"
#include "market/previews/CarInShopManager.h"
#include "market/previews/MarketPreviewController.h"
#include "market/rentals/EndRentUI.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/InfoPanelChoice.h"

DESCRIBE_RECORD(TextureSettings) {
  FIELD(position);
  FIELD(border);
  FIELD(size);
}

DESCRIBE(MarketProductIndicator, Component) {
  FIELD(fill).Required();
  FIELD(_countUpgraid).Required();
}

DESCRIBE(MarketProductButton, MarketButton) {
  FIELD(buttonPanel).Required();
  FIELD(priceTag).Required();
  FIELD(infoButton).Required();
  FIELD(countLabel).Required();
  FIELD(tapIcon);
  FIELD(selectedScale);
  FIELD(weaponTextureSettings);
  FIELD(normalTextureSettings);
  FIELD(blockObject).Required();
  FIELD(blockLabel).Required();
  FIELD(blockedTextureAlpha);
  FIELD(saleTag).Required();
  FIELD(newTag).Required();
  FIELD(bestPriceTag).Required();
  FIELD(saleTagLabel).Required();
  FIELD(rentedProductTimer).Required();
  FIELD(uniqueRentedProductLebel).Required();
  FIELD(normalBG).Required();
  FIELD(purchasedBG).Required();
  FIELD(equippedBG).Required();
  FIELD(rentedProductBG).Required();
  FIELD(rentedProductEquippedBG).Required();
  FIELD(consumablePurchasedBG).Required();
  FIELD(brokenBG).Required();
  FIELD(inDevelopmentBG).Required();
  FIELD(durabilityObject).Required();
  FIELD(durabilityBar).Required();
  FIELD(durabilityBarNormalColorID);
  FIELD(durabilityBarBrokenColorID);
  FIELD(upgradeIndicator).Required();
  OPERATION(ShowInfoPanel);
}

DESCRIBE(MarketVehicleSkinButton, MarketButton) {
  FIELD(buttonPanel).Required();
  FIELD(boughtBackground).Required();
  FIELD(selectedScale);
}

DESCRIBE(DoubleLablesInShop, Component) {
  FIELD(count).Required();
  FIELD(price).Required();
  FIELD(count2);
  FIELD(price2);
}

thread_local std::string MarketProductButton::KEY_SELECTED_VEHICLE;

namespace {

// Selection adds the rise, so a tile goes from 130 to 135, or from 160 to 165 in the garage, and
// lies above the unselected neighbours of its kind that it may overlap when scaled.
constexpr int TileDepth = 130, GarageTileDepth = 160, SelectedTileRise = 5;

// Derived kinds count too, and an empty reference gives false, so callers need no check of their
// own.
template <typename Kind>
bool IsKind(const Ref<Product>& product) {
  return dynamic_cast<const Kind*>(product.Get());
}

}  // namespace

void TextureSettings::Apply(Image& picture) const {
  picture.object.SetLocalPosition(position);
  picture.border = border;
  // The fraction is cut off, not rounded: 99.9 becomes 99.
  picture.width = static_cast<int>(size.x);
  picture.height = static_cast<int>(size.y);
}

void MarketProductIndicator::Init(Product& lastBuyProduct) {
  const auto [current, max] = ZAVUtils::CountCurrentUpgraid(lastBuyProduct);
  // The colour tells the rarity; half strength tells that no upgrade is counted yet. With 2 of 5
  // the label below reads "2/5".
  fill->color = RareColorOf(lastBuyProduct).WithAlpha(current == 0 ? 0.5f : 1);
  _countUpgraid->text = Join(current, "/", max);
}

// --- Filling a tile ---

void MarketProductButton::InitProductButton(MarketPanel& owner, Product& shown) {
  product = shown;
  // Null when the owner is another sort of panel, which is why every later use of it is checked.
  parentProductsPanel = dynamic_cast<MarketProductsPanel*>(&owner);
  // Before Init, which already draws the price and the sale tag.
  shown.ApplySale();
  Init(shown.id, owner);
  rentedProductTimer->Init(shown);
  LoadProductTexture(shown);
  const bool isLong = IsKind<ProductWeapon>(product) || IsKind<ProductInDevelopment>(product);
  (isLong ? weaponTextureSettings : normalTextureSettings).Apply(*texture);
  background->color = RareColorOf(shown);

  const bool isLocked = IsLockedByLevel(shown);
  blockObject->SetActive(isLocked);
  texture->color.a = isLocked ? blockedTextureAlpha : 1;
  if (isLocked) {
    blockLabel->text = LevelRequiredText(shown);
    // Has to follow Init, whose SetBG may just have switched this background on.
    normalBG->SetActive(false);
  }
  // With nothing selected, the equipped product becomes the selection. That fills owner.selected,
  // so the tiles after it leave the choice alone.
  if (owner.selected.empty() && shown.Equipped()) Select(true);
  SetUpgrades();
}

void MarketProductButton::Init(const std::string& newId, MarketPanel& owner) {
  MarketButton::Init(newId, owner);
  if (const auto* upgrade = dynamic_cast<const ProductVehicleUpgrade*>(product.Get())) {
    // Cuts at the first underscore, or at the end if there is none, and drops one more character:
    // "Engine2_Truck" and "Engine2" both give "Engine". The level must therefore be a single
    // character, as "Engine10" would give "Engine1".
    const std::string part = id.substr(0, std::min(id.find('_'), id.size()) - 1);  // without its level
    title->text = ScriptLocalization::GetOr(Join("Market/", part, "_", upgrade->targetType, "_title"), NoButtonText);
  }
  onInitButton();
}

void MarketProductButton::Appear(float delay) {
  // A reused tile may still be fading in from before, and two tweens would then write the same
  // alpha.
  Tweens::Kill(_appearance);
  buttonPanel->alpha = 0;
  _appearance = Tweens::Value(*buttonPanel, &Panel::alpha, 1, 0.15f).Delay(delay).RealTime();
}

void MarketProductButton::SetUpgrades() {
  // A product has levels if it is linked to another one on either side; a rented one shows none.
  const bool hasLevels = (product->prevProduct || product->nextProduct) && !product->rented();
  upgradeIndicator->object.SetActive(hasLevels);
  // The indicator describes the whole chain, so the search starts at its first product, whichever
  // level this tile stands for.
  if (hasLevels) upgradeIndicator->Init(*ZAVUtils::FindLastBuyProduct(product->GetFirstProduct()));
}

// --- Selecting it ---

void MarketProductButton::OnClick() {
  if (IsLockedByLevel(*product)) return;
  // A second tap on the selected tile opens its details. The test must come before Select, which
  // makes this tile the selected one and would turn every first tap into a second.
  if (parentPanel->selected == id) return ShowInfoPanel();
  Select(true);
  parentPanel->marketControllerUI->productsPanel->Select(id, true);
}

void MarketProductButton::ShowInfoPanel() {
  parentPanel->marketControllerUI->additionalInfoContainer->ShowSelectedProduct();
}

void MarketProductButton::Select(bool selected) {
  if (selected) {
    // Unlike the base, there is no early return for a tile that is already selected: it goes off
    // and on again, which redraws it.
    if (parentPanel->selectedButton) parentPanel->selectedButton->Select(false);
    // Despite its name, the key takes the id of any product selected through this class.
    parentPanel->selected = KEY_SELECTED_VEHICLE = id;
    parentPanel->selectedButton = this;
    // Recorded before the redraw below, because the info panel and the main buttons are called
    // there without being told the product.
    parentPanel->selectedProduct = product;
    if (parentProductsPanel) parentProductsPanel->selectedProductButton = this;
  }
  SetProductButtonInfo(selected);
}

void MarketProductButton::ResetProductButtonInfo(bool resetUpgrades) {
  if (!product) return;  // a rental that has ended
  SetProductButtonInfo(parentPanel->selected == product->id);
  if (resetUpgrades) SetUpgrades();
}

void MarketProductButton::SetProductButtonInfo(bool selected) {
  // Only the selected tile drives the shared panels; otherwise each redraw of another tile would
  // put its own product into the preview.
  if (selected) {
    const MarketControllerUI& market = *parentPanel->marketControllerUI;
    market.miniInfoPanel->ShowMiniInfoPanel();
    market.previewController->Show(product);
    market.mainButtons->SetMainButtons();
  }
  selectedBG->color.a = selected ? 1 : 0;
  object.SetLocalScale(Vector3::One * (selected ? selectedScale : 1));
  buttonPanel->depth =
      (IsKind<ProductVehicleUpgrade>(product) ? GarageTileDepth : TileDepth) + (selected ? SelectedTileRise : 0);
  // CanShow takes a reference, so the product is checked first; a tile whose rental has ended may
  // have none.
  infoButton->object.SetActive(selected && product && MarketProductAdditionalInfoContainer::CanShow(*product));
  SetStateAndTags(selected);
}

// --- Its state ---

void MarketProductButton::SetStateAndTags(bool selected) {
  if (!product) return;
  const auto* supply = dynamic_cast<const ProductComsumable*>(product.Get());
  // Null for anything that is not a supply, which hides the label.
  countLabel->object.SetActive(supply);
  countLabel->text = supply ? Join("x ", supply->addCount) : "";
  ShowDurability();
  ShowPriceAndTags();
  SetBG(BackgroundOfState());
  // Noted during drawing, so the panel knows the equipped tile as soon as the tiles have been
  // drawn. Nothing is cleared here when a product is no longer equipped.
  if (product->Equipped() && parentProductsPanel) parentProductsPanel->equippedProductButton = this;
  if (tapIcon)
    tapIcon->SetActive(selected && !product->Equipped() && !IsKind<ProductClothes>(product) &&
                       !IsKind<ProductInDevelopment>(product));
}

void MarketProductButton::ShowDurability() {
  // Shown only for an owned product that can wear out and has something left; at 0 the broken
  // background takes over.
  durabilityObject->SetActive(product->Purchased() && product->GetMaxDurability() > 0 &&
                              product->GetCurrentDurability() > 0);
  // Treated as a fraction in spite of its name: 0.25 fills the bar to 0.75. Exactly 1 still takes
  // the normal colour, only more than that the broken one.
  const float worn = product->GetCurrentTakeAwayDurabilityPercent();
  durabilityBar->SetFillAmount(1 - worn);
  durabilityBar->color = RAVLOColors::Get(worn > 1 ? durabilityBarBrokenColorID : durabilityBarNormalColorID);
}

void MarketProductButton::ShowPriceAndTags() {
  const bool isOwned = product->Purchased();
  const bool isSold =
      !isOwned && product->availableForBuy && !IsLockedByLevel(*product) && !IsKind<ProductInDevelopment>(product);
  priceTag->object.SetActive(isSold);
  if (isSold) priceTag->SetPrice(*product);
  newTag->SetActive(!isOwned && product->newProduct);
  bestPriceTag->SetActive(!isOwned && product->bestPrice);
  // Does not look at ownership, unlike the two tags above it, so an owned product can still carry
  // a sale tag. A sale of 0 percent is not shown.
  saleTag->SetActive(product->sale && product->SalePercent() != 0);
  saleTagLabel->text = Join("-", product->SalePercent(), "%");
  // The rental's details are asked for only after rented() has held, and the tag marks a product
  // whose original cannot be bought.
  uniqueRentedProductLebel->object.SetActive(product->rented() &&
                                             !product->rentedProductInfo()->originalProduct()->availableForBuy);
}

Ref<SceneObject> MarketProductButton::BackgroundOfState() const {
  const auto* supply = dynamic_cast<const ProductComsumable*>(product.Get());
  // The order of these tests is their priority. An equipped product with 0 of 100 durability left
  // is shown as broken, not as equipped, and a supply in stock is shown as such before it is asked
  // whether it is equipped.
  if (IsKind<ProductInDevelopment>(product)) return inDevelopmentBG;
  // A maximum of 0 means that the product does not wear out, so its current value is not looked
  // at.
  if (product->GetMaxDurability() > 0 && product->GetCurrentDurability() <= 0) return brokenBG;
  if (supply && supply->Count() > 0) return consumablePurchasedBG;
  if (product->Equipped()) return product->rented() ? rentedProductEquippedBG : equippedBG;
  if (product->Purchased()) return product->rented() ? rentedProductBG : purchasedBG;
  return normalBG;
}

void MarketProductButton::SetBG(const Ref<SceneObject>& BG) {
  // Every background is set in the same pass, so the result does not depend on what the tile
  // showed before it was reused.
  for (const Ref<SceneObject>& each : {normalBG, purchasedBG, equippedBG, rentedProductBG, rentedProductEquippedBG,
                                       consumablePurchasedBG, brokenBG, inDevelopmentBG})
    each->SetActive(each == BG);
}

// --- A coat of paint ---

void MarketVehicleSkinButton::InitProductButton(MarketProductsPanel& owner, Product& shown) {
  product = shown;
  // Init may call Select(true), which uses both this panel and the product without a check.
  parentProductsPanel = owner;
  shown.ApplySale();
  Init(shown.id, owner);
  LoadProductTexture(shown);
  if (owner.selected.empty() && shown.Equipped()) Select(true);
}

void MarketVehicleSkinButton::OnClick() {
  Select(true);
  // The previewer may be absent, and then the tap only selects. The paint is put on the vehicle
  // here and not in Select, so rebuilding the tiles does not change the preview. The cast to a
  // reference throws if the product is not a skin.
  if (const Ref<VehicleUpgradesPreviewer> previewer = MarketPreviewController::upgradePreviewer)
    previewer->ShowSkin(
        Resources::Load<Texture>("Cars/Skins/" + dynamic_cast<ProductVehicleSkin&>(*product).skinTextureName));
  parentProductsPanel->Select(id, true);
}

void MarketVehicleSkinButton::Select(bool selected) {
  if (selected) {
    MarketProductsPanel& owner = *parentProductsPanel;
    // The earlier button is switched off through the base class, so it may be of another kind than
    // this one.
    if (owner.selectedButton) owner.selectedButton->Select(false);
    owner.selected = product->id;
    owner.selectedButton = this;
    // That field is for ordinary product tiles, and a skin's tile is not one; a leftover value
    // would point at a tile that is no longer selected.
    owner.selectedProductButton = nullptr;
    owner.selectedProduct = product;
    owner.productMiniInfoPanel->ShowMiniInfoPanel();
  }
  SetProductButtonInfo(selected);
}

void MarketVehicleSkinButton::SetBought(bool bought) { boughtBackground->object.SetActive(bought); }
// Needs a product, as it has no check for an empty one.
void MarketVehicleSkinButton::ResetProductButtonInfo() { SetProductButtonInfo(parentPanel->selected == product->id); }

void MarketVehicleSkinButton::SetProductButtonInfo(bool selected) {
  // Runs after Select has recorded the skin, so the main buttons are set for the new selection.
  if (selected) parentPanel->marketControllerUI->mainButtons->SetMainButtons();
  selectedBG->color.a = selected ? 1 : 0;
  object.SetLocalScale(Vector3::One * (selected ? selectedScale : 1));
  buttonPanel->depth = GarageTileDepth + (selected ? SelectedTileRise : 0);
}

void DoubleLablesInShop::Update() {
  // Copied in every Update, so whoever writes the first pair need not know of the second. Either
  // copy may be left out.
  if (price2) price2->text = price->text;
  if (count2) count2->text = count->text;
}
