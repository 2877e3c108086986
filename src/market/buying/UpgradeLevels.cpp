/*
 * Shows the levels of a product, a chain linked by nextProduct, as a row of markers or as preview
 * models. SetUpgrades rebuilds the row: it walks the chain from the first level and gives each
 * copied indicator its level and the last one bought. MarketUpgradeInfoButton stands for a single
 * level; its Init must come first, since Select and OnClick rely on the product it stores.
 */
#include "market/buying/UpgradeLevels.h"

#include <utility>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "engine/animation/Animator.h"
#include "engine/core/Component.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Tweener.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/ZAVUtils.h"
#include "foundation/animations/UIAnimator.h"
#include "market/previews/Exhibits.h"
#include "market/previews/RotationObject.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/MarketProductInfo.h"

DESCRIBE(MarketProductUpgradeIndicator, Component) {
  FIELD(fill).Required();
  FIELD(outline).Required();
  FIELD(animator).Required();
}

DESCRIBE(ProductUpdradesUI, Component) {
  FIELD(upgradeIndicator).Required();
  FIELD(upgradesGrid).Required();
}

DESCRIBE(MarketUpgradeInfoButton, Component) {
  FIELD(rotator).Required();
  FIELD(previewPoint).Required();
  FIELD(purchasedIcon).Required();
  FIELD(lockedIcon).Required();
  FIELD(lockedLabel).Required();
  FIELD(scaleFactor);
  FIELD(scaleDuration);
  FIELD(previewScale);
  OPERATION(OnClick);
}

void MarketProductUpgradeIndicator::Init(Product& product, Product& lastBuyProduct) {
  animator->SetEnabled(false);
  const bool isOwned = product.Purchased();
  // Owned levels all take the colour of the last one bought, so the filled part of the row looks
  // alike. The others keep their own.
  outline->color = RareColorOf(isOwned ? lastBuyProduct : product);
  fill->color = outline->color.WithAlpha(isOwned ? 1 : 0);
  // If even lastBuyProduct is not owned, it is itself the next to buy. With levels 1 and 2 of 4
  // owned, next is 3; with all 4 owned it is null and nothing pulses.
  const Product* next = lastBuyProduct.Purchased() ? lastBuyProduct.nextProduct.Get() : &lastBuyProduct;
  animator->SetEnabled(!isOwned && next == &product);
}

void ProductUpdradesUI::SetUpgrades(Product& product) {
  // Runs before the early return, so consumables and rented products are left with no row instead
  // of the previous product's.
  for (const auto& indicator : std::exchange(upgradeIndicatorList, {})) DestroyNow(indicator->object);
  if (dynamic_cast<ProductComsumable*>(&product) || product.rented()) return;
  Product& lastBought = *ZAVUtils::FindLastBuyProduct(product.GetFirstProduct());
  for (Ref<Product> level = product.GetFirstProduct(); level; level = level->nextProduct) {
    upgradeIndicatorList.push_back(Copy(*upgradeIndicator, {.parent = &upgradesGrid->object}));
    upgradeIndicatorList.back()->Init(*level, lastBought);
  }
  upgradesGrid->LayOut();
}

// --- A level as a model ---

void MarketUpgradeInfoButton::Init(const Ref<MarketProductInfoPanel>& infoPanel, Product& product) {
  // The same product again neither reloads the model nor changes the panel or the selection.
  if (currentProduct.Get() == &product) return;
  if (const Ref<ScaleTweener> tweenScale = object.Find<ScaleTweener>()) {
    tweenScale->duration = scaleDuration;
    tweenScale->from = Vector3::One;
    tweenScale->to = Vector3::One * scaleFactor;
  }
  parentInfoPanel = infoPanel;
  currentProduct = product;
  // Must be taken before Select, which turns an unselected model back to it.
  startRotation = previewPoint->Rotation();
  Select(!infoPanel || infoPanel->currentProduct == currentProduct);
  LoadProductPreview();
}

void MarketUpgradeInfoButton::Select(bool selected) {
  rotator->SetEnabled(selected);
  if (!selected) previewPoint->SetRotation(startRotation);
  if (const Ref<ScaleTweener> tweenScale = object.Find<ScaleTweener>()) tweenScale->Play(selected);
  // These marks are read anew each time, so a Select after a purchase also brings them up to date.
  purchasedIcon->SetActive(currentProduct->Purchased());
  lockedIcon->SetActive(IsLockedByLevel(*currentProduct));
  lockedLabel->text = LevelRequiredText(*currentProduct);
}

void MarketUpgradeInfoButton::OnClick() {
  if (!parentInfoPanel) return;
  parentInfoPanel->SetInfo(*currentProduct, false, true);
  Select(true);
}

void MarketUpgradeInfoButton::LoadProductPreview() {
  // The member is emptied along with the old model, so a failed load leaves no preview instead of
  // a Ref to a destroyed one.
  Destroy(std::exchange(currentPreview, nullptr));
  const auto previewAsset = Resources::Load<SceneObject>("ShopGuns/" + currentProduct->preview);
  if (!previewAsset) return Log::Error("Cannot load model for shop ShopGuns/", currentProduct->preview);
  currentPreview = ExhibitModel(*previewAsset, *previewPoint);
  // Comes after ExhibitModel, so previewScale has the last word on the size.
  currentPreview->SetLocalScale(Vector3::One * previewScale);
}
