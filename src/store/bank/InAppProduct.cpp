/*
 * Runs one tile of the bank: Init() or InitSubscription() fills in the pack, Start() fixes the
 * amount and shows the price, and vklBut() and reset() mark the tile as buyable or not. Whatever
 * changes the shown amount also sets kolAddMoneySave, which Pack() carries on to the handover.
 * Money tiles are redrawn by the threefold event through X3Update(), while subscription tiles
 * react to the start and end of a subscription.
 */
#include "store/bank/InAppProduct.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/Localisation.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "store/bank/InAppShop.h"
#include "store/offers/EventX3Manager.h"
#include "store/purchases/PaidPack.h"
#include "store/subscriptions/InAppSubscriptionsController.h"

DESCRIBE(InAppProduct, Component) {
  FIELD(isSubscription);
  FIELD(promoEnabled);
  FIELD(packPriceForAnalytics);
  FIELD(scaleModifer);
  FIELD(lbMoney).Required();
  FIELD(lbGiveCoins).Required();
  FIELD(lbTypeCash);
  FIELD(lbAlternativePrice);
  FIELD(nameLabel).Required();
  FIELD(lbDescription);
  FIELD(redLine);
  FIELD(but);
  FIELD(butNoActiv);
  FIELD(promoButNoActive);
  FIELD(x3Sprite);
  FIELD(x3price);
  FIELD(icon).Required();
  FIELD(properisGrid);
  FIELD(noAds);
  FIELD(playersChoice);
  FIELD(bestPrice);
}

void InAppProduct::InitSubscription() {
  const InAppSubscriptionsController& subscriptions = *InAppSubscriptionsController::instance;
  const InAppPromo& promo = subscriptions.promo;
  // Without an offered subscription the tile keeps the values it had.
  if (promo.subscriptionId.empty()) return;
  // The name stays empty because ShowTexts() takes a subscription's title from the promo. A
  // negative showing price becomes 0.
  Init({.inAppID = promo.subscriptionId,
        .price = std::max(0.0f, promo.inAppShowingPrice),
        .analyticsName = "Subscription",
        .amount = subscriptions.currentSubscription.startGold,
        .moneyType = MoneyType::Gold});
}

void InAppProduct::Init(const InAppInfo& info) {
  idItems = info.inAppID;
  packNameForAnalytics = info.analyticsName;
  coinsId = info.moneyType;
  dollarPrice = info.price;
  _moneyCount = info.GetAmountFromJSON();
  alternativePriceSave = info.GetAlternativePriceFromJSON();
  _name = info.name;
  // Comes after the fields, since it reads _name and coinsId.
  ShowTexts();
  SetShown(noAds, info.noAds);
  SetShown(playersChoice, info.playersChoice);
  SetShown(bestPrice, info.bestPrice);
  if (properisGrid) properisGrid->LayOut();
  icon->texture = Resources::Load<Texture>("UI_BankTextures/" + info.inAppID);
}

void InAppProduct::ShowTexts() {
  if (isSubscription) {
    const InAppPromo& promo = InAppSubscriptionsController::instance->promo;
    nameLabel->text = promo.GetTitle();
    if (lbDescription) lbDescription->text = promo.GetDescription();
  } else {
    nameLabel->text = ScriptLocalization::Get(_name);
  }
  if (!lbTypeCash) return;
  lbTypeCash->text =
      ScriptLocalization::Get(coinsId == MoneyType::Gold ? "Lobby_ShopCoins/lb_Gold" : "Lobby_ShopCoins/lb_Cash");
}

void InAppProduct::Wake() {
  Localisation::OnChange().Add(this, &InAppProduct::ShowTexts);
  InAppSubscriptionsController::OnStartSubscription.Add(this, &InAppProduct::ShowSubscription);
  InAppSubscriptionsController::OnEndSubscription.Add(this, &InAppProduct::ShowSubscription);
  if (!x3Sprite) x3Sprite = object.Child("X3Sprite");
  // Looks inside x3Sprite, so that one has to be found first; without it an unset x3price stays
  // unset.
  if (!x3price && x3Sprite) x3price = x3Sprite->Child("Count")->Find<Label>();
  SetShown(x3Sprite, false);
  if (lbAlternativePrice) lbAlternativePrice->text = ToText(alternativePriceSave);
  // ShowPlainAmount() brings back this colour and scale after PromoPriceUpdate() has greyed and
  // shrunk the label.
  _defaultCountColor = lbGiveCoins->color;
  normalScale = lbGiveCoins->object.LocalScale();
}

void InAppProduct::OnEnable() { ShowSubscription(); }

void InAppProduct::Start() {
  InitMoneyCount();
  ShowPrice();
  if (isSubscription) {
    SetShown(redLine, false);
    // Returns before the event is added, so the threefold event does not redraw a subscription.
    return;
  }
  EventX3Manager::EventX3Updated.Add(this, &InAppProduct::X3Update);
}

void InAppProduct::ShowSubscription() {
  if (!isSubscription) return;
  using Subscriptions = InAppSubscriptionsController;
  object.SetActive(!Subscriptions::GetSubscriptionState() && Subscriptions::instance->promo.Enabled());
}

PaidPack InAppProduct::Pack() const {
  // An authored analytics price above 0 is passed as the last value only; dollarPrice still goes
  // along unchanged.
  const float price = packPriceForAnalytics > 0 ? packPriceForAnalytics : dollarPrice;
  return {idItems, coinsId, kolAddMoneySave, dollarPrice, packNameForAnalytics, price};
}

// --- What it gives ---

void InAppProduct::InitMoneyCount() {
  // The flag is set as it is read, so a second call leaves the amount alone, and so does a call
  // after InitMoneyCount(int).
  if (std::exchange(_moneyCountInited, true)) return;
  ShowPlainAmount();
  // The plain amount is set beforehand, because X3Update() does nothing without an event manager.
  if (!isSubscription) X3Update();
}

void InAppProduct::InitMoneyCount(int count) {
  _moneyCount = count;
  _moneyCountInited = true;
  PromoPriceUpdate(true);
}

void InAppProduct::PromoPriceUpdate(bool ignoreX3) {
  // For 100 coins during the event this gives 300: x3price shows 300, and the plain label 100 at
  // half size with the default scaleModifer. With ignoreX3 both show 100.
  kolAddMoneySave = Amount(!ignoreX3);
  SetShown(x3Sprite, true);
  if (x3price) x3price->text = ToText(kolAddMoneySave);
  lbGiveCoins->text = ToText(_moneyCount);
  lbGiveCoins->hasGradient = false;
  lbGiveCoins->color = {0.5f, 0.5f, 0.5f};
  lbGiveCoins->object.SetLocalScale(normalScale / scaleModifer);
}

void InAppProduct::X3Update() {
  if (!EventX3Manager::Instance) return;
  if (EventX3Manager::Instance->IsEventX3Active()) PromoPriceUpdate(false);
  else ShowPlainAmount();
}

void InAppProduct::ShowPlainAmount() {
  kolAddMoneySave = _moneyCount;
  SetShown(x3Sprite, false);
  lbGiveCoins->text = ToText(_moneyCount);
  lbGiveCoins->hasGradient = true;
  lbGiveCoins->color = _defaultCountColor;
  lbGiveCoins->object.SetLocalScale(normalScale);
}

// --- Whether it can be bought ---

void InAppProduct::reset() {
  // A negative place makes InAppShop::buyProductCoinsWithID() turn the tile down.
  nomProduct = -1;
  canBuy = false;
  SetShown(but, false);
  SetShown(butNoActiv, true);
  if (promoEnabled) SetShown(promoButNoActive, true);
  ShowPrice();
}

void InAppProduct::vklBut(int placeInStore) {
  nomProduct = placeInStore;
  canBuy = true;
  SetShown(but, true);
  SetShown(butNoActiv, false);
  if (promoEnabled) SetShown(promoButNoActive, false);
}

void InAppProduct::ShowPrice() {
  // While the store has not priced the id this is empty, and the authored dollar price is shown
  // instead.
  const std::string price = InAppShop::instance->ConverctCurrency(idItems);
  lbMoney->text = price.empty() ? Join(dollarPrice, " $") : price;
}
