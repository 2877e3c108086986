/*
 * Reports a paid purchase to analytics and brings the stored records about spending up to date.
 * ProductPurchaseStatistic is the one way in; Pay calls it once the money is taken, so gifts are
 * not reported. It sends the general events itself and leaves bought money, first spending and
 * active players to the helpers. Gold and cash have separate keys, so a purchase touches the
 * records of its own currency.
 */
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "engine/core/Scenes.h"
#include "foundation/storage/SaveAndLoad.h"
#include "store/analytics/AnalyticsWrapper.h"

namespace {

/// Money that was earned counts as spent before that which was bought.
void SpendBoughtMoney(const Product& product) {
  const bool isGold = product.PriceIn() == MoneyType::Gold;
  const std::string_view key = isGold ? settings::keyBuyingGold : settings::keyBuyingCash;
  const int bought = Load::LoadInt(key);
  if ((isGold ? settings::MonetBCount() : settings::CashCount()) - bought < product.Price())
    Save::SaveInt(key, std::max(0, bought - product.Price()));
}

void ReportFirstSpending(const Product& product, const AnalyticsWrapper::Parameters& parameters) {
  const bool isGold = product.PriceIn() == MoneyType::Gold;
  const std::string_view key = isGold ? settings::KeyFirsPurchasedGold : settings::KeyFirsPurchasedCash;
  // The event goes out only while the flag is set, and the flag is cleared right after it. The
  // next purchase in this currency sends nothing unless the flag has been set again.
  if (!Load::LoadBool(key)) return;
  AnalyticsWrapper::LogEvent(
      isGold ? AnalyticsWrapper::EV_FIRS_SHOP_FOR_PURCHASED_GOLD : AnalyticsWrapper::EV_FIRS_SHOP_FOR_PURCHASED_CASH,
      parameters);
  Save::SaveBool(key, false);
}

void ReportForActivePlayer(const Product& product) {
  const std::string category = AnalyticsWrapper::GetProductCategotyForAnalytics(product);
  if (!AnalyticsWrapper::activePlayer || category.empty()) return;
  // Without a name for analytics the id is reported, so that the event does not carry an empty
  // value.
  const std::string& name = product.nameForAnalytics.empty() ? product.id : product.nameForAnalytics;
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::GetEventName(AnalyticsWrapper::EV_SHOP_PURCHASES_BY_ACTIVE_USERS),
                             {{category, name}, {"Total", name}});
}

}  // namespace

void MarketController::ProductPurchaseStatistic(const Product& product) {
  using Report = AnalyticsWrapper;
  const std::string& name = product.nameForAnalytics;
  const std::string folder = Report::SubCategoryNameForAnalytics(product);
  Report::LogEvent(Report::GetEventName(Report::EV_BUY_ITEM), {{folder, name}});
  Report::LogEvent(Join(Report::EV_BUY_ITEM, "(general)"), {{Report::IsPayingUser() ? "Payed" : "Non-Payed", name}});
  if (product.SalePercent() > 0) Report::LogEvent(Report::EV_SALES_ITEMS, {{"Buying_item", name}});
  // Purchases outside the lobby are counted once more, in total and by game mode.
  if (Scenes::Active() != "Lobby")
    Report::LogEvent(Report::EV_CURENCY_IN_APPS_PURCHASES_ON_GAME_MODE,
                     {{"Total", name}, {Report::GetCurrentGameMode(), name}});
  SpendBoughtMoney(product);
  ReportFirstSpending(product, {{folder, name}, {"Total", name}});
  ReportForActivePlayer(product);
}
