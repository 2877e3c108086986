/*
 * Shows the chosen starter pack in the lobby, as a small banner with a timer and as a full window.
 * StarterPacksManager announces the choice to StarterPackMiniInfoUI, which keeps it, and ShowTime
 * then decides again and again whether the banner may be seen. Touching the banner leads through
 * InitMainInfo to StarterPackMainInfoUI, which fills the window and remembers the product for Buy.
 */
#include "store/starterpacks/StarterPackUI.h"

#include "backend/config/JSONManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "progression/rewards/RewardsGrid.h"
#include "store/bank/InAppShop.h"
#include "store/offers/LobbyOffers.h"
#include "store/starterpacks/StarterPacksManager.h"

DESCRIBE(StarterPackMainInfoUI, Component) {
  FIELD(mainInfoWindow).Required();
  FIELD(title).Required();
  FIELD(description).Required();
  FIELD(rewards).Required();
  FIELD(priceWithoutSale).Required();
  FIELD(price).Required();
  FIELD(benefit).Required();
  OPERATION(HideInterface);
  OPERATION(Buy);
}

DESCRIBE(StarterPackMiniInfoUI, Component) {
  FIELD(mainInfo).Required();
  FIELD(miniInfo).Required();
  FIELD(timer).Required();
  OPERATION(InitMainInfo);
  // Wake starts this by its name as text, so both have to be renamed together.
  OPERATION(ShowTime);
}

namespace {

std::string PackText(const std::string& term) { return ScriptLocalization::Get("StarterPacks/" + term); }

}  // namespace

void StarterPackMainInfoUI::InitInterface(const StarterPack& pack) {
  // Buy has only this id to go by, so the window must be filled before it can sell.
  _inAppID = pack.inAppID;
  title->text = PackText(pack.LocalizerKey());
  description->text = PackText(pack.starterPackID + "_info");
  const std::string ownPrice = InAppShop::instance->ConverctCurrency(pack.inAppID);
  priceWithoutSale->text = Fill(PackText("PriceWithoutSale"), {ToText(pack.priceWithoutSale)});
  // Prefers the price that the shop gives for the product. Where that is empty, the pack's own
  // price is shown in dollars: 4.99 becomes "4.99 $".
  price->text = Fill(PackText("Price"), {ownPrice.empty() ? Join(pack.price, " $") : ownPrice});
  benefit->text = Fill(PackText("Benefit"), {ToText(pack.benefit)});
  mainInfoWindow->SetActive(true);
  rewards->ShowRewards(pack.listRewards);
}

void StarterPackMainInfoUI::HideInterface() { mainInfoWindow->SetActive(false); }
void StarterPackMainInfoUI::Buy() { InAppShop::instance->BuyIap(_inAppID); }

void StarterPackMiniInfoUI::Wake() {
  StarterPacksManager::onChooseStarterPack.Add(this, &StarterPackMiniInfoUI::InitInterface);
  CallLater("ShowTime", 1, 1);
}

void StarterPackMiniInfoUI::InitInterface(const std::optional<StarterPack>& pack) {
  currentStarterPack = pack;
  // A window left open must not go on offering a pack that is gone or already bought.
  if (!pack || pack->purchased()) mainInfo->HideInterface();
  // Called at once, so that the banner does not keep the old state until the next tick.
  ShowTime();
}

void StarterPackMiniInfoUI::ShowTime() {
  // Asked anew on each tick from the storage and the server's clock, so a purchase or the end of
  // the sale hides the banner without another announcement.
  const bool isOnSale = currentStarterPack && currentStarterPack->availableForPurcase();
  if (!isOnSale || !LobbyOffers::MayShow(*miniInfo)) return miniInfo->SetActive(false);
  LobbyOffers::Show(*miniInfo);
  // The check above has just found the server's time known and before the end, which this
  // subtraction relies on.
  const int left = currentStarterPack->availableUntil() - JSONManager::Instance().GetServerTime();
  timer->text = ZAVUtils::SecondsToStringTimeSpan(static_cast<float>(left));
}

void StarterPackMiniInfoUI::InitMainInfo() {
  // Without a chosen pack a touch does nothing.
  if (currentStarterPack) mainInfo->InitInterface(*currentStarterPack);
}
