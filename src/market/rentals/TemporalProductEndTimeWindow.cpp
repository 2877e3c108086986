/*
 * Offers a weapon and an armour for good once temporary products have run out. The static calls
 * keep their state in ZAVStorage rather than in the component, so a request can be made where no
 * window exists. When a window starts in the lobby, TryShowWindow reads the stored flag, refreshes
 * both offers and opens the window. Only HideWindow clears that flag, so an unclosed offer is made
 * again at the next start in the lobby.
 */
#include "market/rentals/TemporalProductEndTimeWindow.h"

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/text/Enums.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"

DESCRIBE_RECORD(TemporalProductOffer) {
  FIELD(productId);
  FIELD(labelPrice).Required();
  FIELD(labelName).Required();
  FIELD(button).Required();
  FIELD(equipped).Required();
}

DESCRIBE(TemporalProductEndTimeWindow, Component) {
  FIELD(window).Required();
  FIELD(weapon);
  FIELD(armor);
  OPERATION(HideWindow);
  OPERATION(ShowWeapon);
  OPERATION(ShowArmor);
  OPERATION(BuyWeapon);
  OPERATION(BuyArmor);
}

thread_local Ref<TemporalProductEndTimeWindow> TemporalProductEndTimeWindow::instance;

void TemporalProductOffer::Refresh() const {
  const Product& product = *ProductConfig::GetProduct(productId);
  labelPrice->text = ToText(product.Price());
  // A price equal to the cash keeps its colour: with 100 in cash, 100 is left alone and 101 turns
  // red.
  if (settings::CashCount() < product.Price()) labelPrice->color = {1, 0, 0, 1};
  labelName->text = product.GetLocalizationTitle();
  // The button only fades out after a purchase and its object stays, so the collider has to go off
  // or it would still take taps.
  button->object.FindBelow<BoxCollider>(Among::All)->SetEnabled(!product.Purchased());
  if (product.Purchased()) {
    Tweens::Alpha(*button, 0, 0.5f);
    Tweens::Alpha(*equipped, 1, 0.5f);
  } else {
    button->color.a = 1;
    equipped->color.a = 0;
  }
}

void TemporalProductEndTimeWindow::NeedShowWindow() { ZAVStorage::Set<bool>(keyNeedShowWindow, true); }

void TemporalProductEndTimeWindow::AddEndedProduct(const std::string& key) {
  // The count doubles as the next free index: with 2 stored, the key goes under
  // "TemporalProductEndTimeKey_2" and the count becomes 3. Duplicates are not filtered.
  const int count = ZAVStorage::Get<int>(keyCountPoductEndTime);
  ZAVStorage::Set<std::string>(Join(keyPoductEndTime, count), key);
  ZAVStorage::Set<int>(keyCountPoductEndTime, count + 1);
}

void TemporalProductEndTimeWindow::Start() {
  if (Scenes::Active() == "Lobby") TryShowWindow();
}

void TemporalProductEndTimeWindow::TryShowWindow() {
  if (!instance || !ZAVStorage::Get<bool>(keyNeedShowWindow)) return;
  // Fill the offers before the window is switched on, so that it never opens with old prices.
  instance->RefreshProducts();
  instance->window->SetActive(true);
}

void TemporalProductEndTimeWindow::HideWindow() {
  window->SetActive(false);
  ZAVStorage::Set<bool>(keyNeedShowWindow, false, true);
}

void TemporalProductEndTimeWindow::ShowWeapon() { MarketController::Instance().ShowMarket(weapon.productId); }
void TemporalProductEndTimeWindow::ShowArmor() { MarketController::Instance().ShowMarket(armor.productId); }

void TemporalProductEndTimeWindow::BuyProduct(const std::string& id) {
  MarketController::BuyProduct(id);
  if (!ProductConfig::IsPurchaseProduct(id)) HideWindow();  // the bank has opened
  // Runs after either outcome; a bought product now swaps its button for the equipped mark.
  RefreshProducts();
}

void TemporalProductEndTimeWindow::RefreshProducts() {
  weapon.Refresh();
  armor.Refresh();
}
