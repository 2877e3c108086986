/*
 * Keeps the row of market buttons in step with the selected product: buy or upgrade, equip or take
 * off, and tune. SetMainButtons refreshes the whole row: the buttons first decide whether they
 * show and what they say, then the widths and the grid follow. A click acts on the same selection
 * and refreshes the row afterwards, unless the tap is ignored or opens the info window. A
 * successful purchase starts a short deafness, which the buy, equip and tuning buttons share,
 * since any of them may lie under the finger once the row has changed.
 */
#include "market/buying/MarketMainButtons.h"

#include <algorithm>
#include <array>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductVehicle.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/PressSound.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "market/buying/BuyMessagePanel.h"
#include "market/buying/PriceTags.h"
#include "market/buying/RepairButtons.h"
#include "market/previews/MarketPreviewController.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductButton.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/InfoPanelChoice.h"

DESCRIBE(MarketActionButton, Component) {
  FIELD(holder).Required();
  FIELD(buttonSprite).Required();
  FIELD(title);
}

DESCRIBE(MarketBuyButton, MarketActionButton) {
  FIELD(openAdditionalInfoIoPress);
  FIELD(_click).Required();
  FIELD(_shop).Required();
  FIELD(priceTag).Required();
  FIELD(_canNotUpgradeTitle);
  FIELD(_canNotUpgradeObject).Required();
  FIELD(_defaultObject).Required();
  OPERATION(OnClick);
}

DESCRIBE(MarketEquipButton, MarketActionButton) { OPERATION(OnClick); }
DESCRIBE(MarketVehicleUpgradeButton, MarketActionButton) { OPERATION(OnClick); }

DESCRIBE(MarketMainButtons, Component) {
  FIELD(buyButton).Required();
  FIELD(equipButton).Required();
  FIELD(upgradeButton).Required();
  FIELD(fixButton).Required();
  FIELD(fixAllButton).Required();
  FIELD(grid);
}

thread_local Event<> MarketBuyButton::OnSuccessedBuy;

namespace {

/// After a purchase, in game time: a frame that hangs does not end it. Each tap that comes too early makes it longer,
/// so that quick taps buy one thing, however many they are. But of packs one may want several.
struct Deafness {
  double pause = 0;  // that has to follow a tap
  double end = 0, latestEnd = Infinity;

  // Something now owned leaves no upper limit, so steady tapping can keep the buttons deaf. A pack
  // that can be bought again stops this after 1 s at the latest.
  static Deafness After(const Product& bought) {
    const double now = Clock::GameTime();
    return bought.Purchased() ? Deafness{0.5, now + 0.5} : Deafness{0.25, now + 0.5, now + 1};
  }
};
thread_local Deafness deafness;

// A maximum of 0 means that the product does not wear, so it is not counted as worn out.
bool IsWornOut(const Product& product) { return product.GetMaxDurability() > 0 && product.GetCurrentDurability() <= 0; }

}  // namespace

void MarketActionButton::OnEnable() {
  // A fade left from the last time would work against the new one, which starts from invisible.
  Tweens::KillAllOf(*holder);
  holder->color.a = 0;
  Tweens::Alpha(*holder, 1, 0.25f).Target(holder).RealTime();
}

// --- Buying ---

bool MarketBuyButton::IsMeantForTheLastPurchase() {
  const double now = Clock::GameTime();
  const bool isEarly = now < deafness.end;
  // A pack bought at 10 s has its end at 10.5 and its latest end at 11. A tap at 10.4 moves the
  // end to 10.65; one at 10.1 would give 10.35, but the lower bound keeps 10.5, so a tap cannot
  // shorten the wait.
  if (isEarly) deafness.end = std::clamp(now + deafness.pause, deafness.end, deafness.latestEnd);
  return isEarly;
}

// A product not yet owned and not locked by level is offered itself, or nothing is. One that is
// owned or locked by level gives way to its next product, if that is not owned yet. Whatever finds
// no offer, worn out products among them, falls through to the end, where the holder is hidden.
void MarketBuyButton::SetButton() {
  const Ref<Product> product = MarketControllerUI::instance->selectedProduct();
  if (product && !dynamic_cast<ProductInDevelopment*>(product.Get()) && !IsWornOut(*product)) {
    if (!product->Purchased() && !IsLockedByLevel(*product)) {
      if (product->availableForBuy && product->CanBeGranted())
        return SetButtonBuy(*product, product->HasRoomForPack() ? ButtonType::Buy : ButtonType::Full);
    } else if (const Ref<Product> next = product->nextProduct; next && !next->Purchased()) {
      // The sale has to be applied first, because SetButtonBuy passes the product on to the price
      // tag.
      next->ApplySale();
      return SetButtonBuy(*next, IsLockedByLevel(*next) ? ButtonType::CanNotUpgrade : ButtonType::CanUpgrade);
    }
  }
  holder->object.SetActive(false);
}

// The product and the type are stored first, since OpensWindow and Caption read them.
void MarketBuyButton::SetButtonBuy(Product& product, ButtonType type) {
  productToBuy = product;
  _buttonType = type;
  const bool opensWindow = OpensWindow();
  // A full pack cannot be tapped at all. An upgrade locked by level stays tappable where
  // openAdditionalInfoIoPress is set.
  const bool isBarred = type == ButtonType::Full || (type == ButtonType::CanNotUpgrade && !openAdditionalInfoIoPress);
  buttonSprite->object.Find<BoxCollider>()->SetEnabled(!isBarred);
  buttonSprite->object.Find<PressSound>()->clip = opensWindow ? _click : _shop;
  priceTag->object.SetActive(!opensWindow && !isBarred);
  priceTag->SetPrice(product);
  _defaultObject->SetActive(!isBarred);
  _canNotUpgradeObject->SetActive(isBarred);
  title->text = Caption();
  if (_canNotUpgradeTitle) _canNotUpgradeTitle->text = title->text;
  title->object.Parent()->Find<Grid>()->LayOut();  // without a price it stands in the middle
  holder->object.SetActive(true);
}

// Asks about the selected product, not productToBuy: for an upgrade these differ, and the window
// shows the selected one.
bool MarketBuyButton::OpensWindow() const {
  const Ref<Product> product = MarketControllerUI::instance->selectedProduct();
  const bool isUpgrade = _buttonType == ButtonType::CanUpgrade || _buttonType == ButtonType::CanNotUpgrade;
  return openAdditionalInfoIoPress && isUpgrade && product && MarketProductAdditionalInfoContainer::CanShow(*product);
}

std::string MarketBuyButton::Caption() const {
  if (_buttonType == ButtonType::Buy) return ScriptLocalization::GetOr("Market/itemBuy", NoButtonText);
  if (_buttonType == ButtonType::Full) return ScriptLocalization::GetOr("Market/Full", NoButtonText);
  // Has to precede the test for CanUpgrade, or an upgrade that opens the window would get the
  // caption of a direct purchase. What is left at the end is a locked upgrade, whose text names
  // the level of productToBuy.
  if (OpensWindow()) return ScriptLocalization::GetOr("Market/marketUpgrade_2", NoButtonText);
  if (_buttonType == ButtonType::CanUpgrade) return ScriptLocalization::GetOr("Market/itemUpgrade", NoButtonText);
  return Fill(ScriptLocalization::GetOr("Market/itemUpgradeToLv", NoButtonText), {ToText(productToBuy->level)});
}

void MarketBuyButton::OnClick() {
  if (IsMeantForTheLastPurchase()) return;
  const MarketControllerUI& market = *MarketControllerUI::instance;
  if (OpensWindow()) return market.additionalInfoContainer->ShowSelectedProduct();
  Buy();
  // Runs after a refused purchase too. After a successful upgrade the button moves on to the
  // following stage, or disappears if there is none.
  market.mainButtons->SetMainButtons();
}

void MarketBuyButton::Buy() {
  // Where money is lacking, MarketController opens the bank.
  if (!MarketController::BuyProduct(*productToBuy)) return;
  // Set only when the purchase went through, so after a refused one the next tap counts at once.
  deafness = Deafness::After(*productToBuy);
  ShowPurchase(*productToBuy);
}

void MarketBuyButton::ShowPurchase(Product& bought) {
  const MarketControllerUI& market = *MarketControllerUI::instance;
  MarketProductsPanel& products = *market.productsPanel;
  // Noted before the selection changes; at the end the window is filled again for the product then
  // selected.
  const bool wasWindowOpen = market.additionalInfoContainer->isActive;
  if (market.buyingMessage) market.buyingMessage->ShowSuccesedBuy(bought);
  // After an upgrade the new stage takes the place of the old: if stage 1 was selected and stage 2
  // bought, the selection and its button in the panel now stand for stage 2. Something bought
  // directly is selected already.
  if (market.selectedProduct()->nextProduct.Get() == &bought) {
    products.selected = bought.id;
    products.ResetEquippedProductButton();
    products.selectedProductButton->InitProductButton(products, bought);
  }
  products.ResetEquippedProductButton();
  if (dynamic_cast<ProductWeapon*>(&bought)) market.previewController->DefaultWeapon = bought;
  // Raised after the selection has moved to the new stage, so listeners do not meet the old one.
  OnSuccessedBuy();
  if (market.suppliesPanel->object.IsActiveSelf()) market.suppliesPanel->UpdateSelectedButton();
  if (wasWindowOpen) market.additionalInfoContainer->ShowSelectedProduct();
}

// --- Equipping ---

/// A mech has no place among the equipment: the mech modes ask for the one that was chosen last.
static bool IsChoosableMech(const Ref<Product>& product) {
  // False for the mech already chosen, which hides the equip button for it unless it is equippable
  // in its own right.
  return dynamic_cast<ProductTitan*>(product.Get()) && settings::SelectedTitanName() != product->id;
}

/// A vehicle comes in its first paint.
static bool IsFirstPaint(const Ref<Product>& product) {
  const auto* paint = dynamic_cast<ProductVehicleSkin*>(product.Get());
  return paint && paint->defaultSkin;
}

void MarketEquipButton::SetButton() {
  const Ref<Product> product = MarketControllerUI::instance->selectedProduct();
  const bool isUsable = product && (product->Purchased() || IsFirstPaint(product)) && !IsWornOut(*product) &&
                        (product->equippable() || IsChoosableMech(product));
  // Equipped things need no button, except wearables, which can be taken off again.
  const bool isShown = isUsable && (!product->Equipped() || dynamic_cast<ProductWearable*>(product.Get()));
  holder->object.SetActive(isShown);
  if (isShown)
    title->text =
        ScriptLocalization::GetOr(product->Equipped() ? "Market/itemUnequip" : "Market/itemEquip", NoButtonText);
}

void MarketEquipButton::OnClick() {
  if (MarketBuyButton::IsMeantForTheLastPurchase()) return;
  if (MarketControllerUI::instance->selectedProduct()->Equipped()) Unequip();
  else Equip();
  MarketControllerUI::instance->mainButtons->SetMainButtons();
}

void MarketEquipButton::Equip() {
  const MarketControllerUI& market = *MarketControllerUI::instance;
  // A mech's choice is kept in the settings, apart from the equipment. MarketController is asked
  // in either case, and the marks in the panel are renewed if it agrees.
  if (IsChoosableMech(market.selectedProduct())) settings::SetSelectedTitanName(market.selectedProduct()->id);
  if (MarketController::Equip(market.selectedProduct())) market.productsPanel->ResetEquippedProductButton();
}

void MarketEquipButton::Unequip() {
  const MarketControllerUI& market = *MarketControllerUI::instance;
  if (MarketController::UnEquip(*market.selectedProduct())) market.productsPanel->ResetEquippedProductButton();
}

// --- Tuning ---

void MarketVehicleUpgradeButton::SetButton() {
  const MarketControllerUI& market = *MarketControllerUI::instance;
  const bool isTuning = bool(market.productsPanel->tuned);
  const Ref<Product> product = market.selectedProduct();
  const auto* car = dynamic_cast<const ProductCar*>(product.Get());
  // While tuning, the button is the way back and shows whatever is selected. Otherwise it takes an
  // owned car that has parts or paints to show.
  object.SetActive(isTuning || (car && car->Purchased() && !MarketProductsPanel::PartsAndPaints(*car).empty()));
  title->text = ScriptLocalization::GetOr(isTuning ? "Lobby/Back" : "Market/Tune", NoButtonText);
}

void MarketVehicleUpgradeButton::OnClick() {
  if (MarketBuyButton::IsMeantForTheLastPurchase()) return;
  const MarketControllerUI& market = *MarketControllerUI::instance;
  // The cast to a reference throws for anything but a car. SetButton guards it by showing the
  // button outside tuning for a ProductCar alone.
  if (market.productsPanel->tuned) market.productsPanel->InitButtons();
  else market.productsPanel->ShowPartsAndPaints(dynamic_cast<ProductCar&>(*market.selectedProduct()));
  market.mainButtons->SetMainButtons();
}

// --- The row ---

void MarketMainButtons::SetMainButtons() {
  buyButton->SetButton();
  equipButton->SetButton();
  upgradeButton->SetButton();
  fixButton->SetButton();
  fixAllButton->SetButton();
  // The widths depend on which buttons the calls above have left visible, and the grid needs the
  // final widths, so the order counts.
  SetButtonWidth();
  if (grid) grid->LayOut();
}

void MarketMainButtons::SetButtonWidth() {
  // Indexed by how many of the three buttons show: one alone is 340 wide, two are 165 each, three
  // 105. Another button in the list needs another width here. The repair buttons are not counted.
  constexpr std::array widths{100, 340, 165, 105};
  const std::array<MarketActionButton*, 3> buttons{&*buyButton, &*equipButton, &*upgradeButton};
  const auto shown = std::ranges::count_if(buttons, [](const auto* button) { return button->object.IsActive(); });
  for (MarketActionButton* button : buttons) {
    button->buttonSprite->width = widths[shown];
    // The collider is fitted after the width has changed, so that the area for taps matches the
    // picture.
    button->buttonSprite->FitCollider();
  }
}
