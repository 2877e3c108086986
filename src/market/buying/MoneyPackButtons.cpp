/*
 * Sells packs of money in two ways: through the in-app shop, or by exchanging gold for cash. Both
 * kinds of button take their pack from an InAppProduct, searched for above them when none is set.
 * The exchange needs two taps: the first fills and opens a confirming screen and leaves a callback
 * there, and the second runs that callback, which takes the gold and gives the cash.
 */
#include "market/buying/MoneyPackButtons.h"

#include <functional>
#include <utility>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Enums.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"
#include "store/bank/CoinShopManager.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShop.h"

DESCRIBE(ButBuyProductCoins, Component) {
  FIELD(curProductItem);
  OPERATION(OnClick);
}

DESCRIBE(ButBuyProductCoinsByGoldConfirm, Component) {
  FIELD(countCash).Required();
  FIELD(countGold).Required();
  FIELD(blockScreen).Required();
  OPERATION(OnClick);
}

DESCRIBE(ButBuyProductCoinsByGold, Component) {
  FIELD(confirm).Required();
  FIELD(coinShopManager).Required();
  FIELD(curProductItem);
  OPERATION(OnClick);
}

void ButBuyProductCoins::Start() {
  if (!curProductItem) curProductItem = object.FindAbove<InAppProduct>();
}

void ButBuyProductCoins::OnClick() {
  if (!curProductItem->canBuy) return;
  // Raised before the call, so whatever runs inside it already sees the flag.
  settings::seichasPokupaemInapi = true;
  InAppShop::instance->buyProductCoinsWithID(curProductItem->idItems);
}

void ButBuyProductCoinsByGoldConfirm::Show(int cash, int gold, std::function<void()> action) {
  countCash->text = ToText(cash);
  countGold->text = ToText(gold);
  blockScreen->SetActive(true);
  // A later Show replaces the callback, so the confirm button acts for the pack asked about last.
  _callback = std::move(action);
}

void ButBuyProductCoinsByGoldConfirm::OnClick() {
  if (_callback) _callback();
  blockScreen->SetActive(false);
}

void ButBuyProductCoinsByGold::Start() {
  if (!curProductItem) curProductItem = object.FindAbove<InAppProduct>();
}

void ButBuyProductCoinsByGold::OnClick() {
  confirm->Show(curProductItem->kolAddMoneySave, curProductItem->alternativePriceSave,
                [button = Ref(this)] { button->BuyCoins(); });
}

void ButBuyProductCoinsByGold::BuyCoins() {
  // Lasts until the function returns, so the payment and the cash fall within one transaction.
  const StoreTransaction transaction;
  // Gold goes first: if it cannot be spent, the gold tab opens and no cash is given.
  if (!settings::SpendMoney(curProductItem->alternativePriceSave, MoneyType::Gold))
    return coinShopManager->OpenTabGold();
  settings::GiveCashWithAnimation(curProductItem->kolAddMoneySave, object.Position(), false);
}
