/*
 * Turns a JSON array of sales into shared records and finds a sale by its product.
 * ParseMarketSalesObject fills whichever list it is handed, while GetSaleForProduct looks in the
 * list of AllSales alone. That list and the event are thread_local, so what one thread parses is
 * not seen by another.
 */
#include "catalogue/sales/MarketSaleController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"

thread_local Event<> MarketSaleController::marketSalesParsedFromJson;

namespace {

/// 0 where it is missing, none where it is no number.
std::optional<int> SaleNumber(const Json& sale, const char* name) {
  // A missing member counts as 0, but an explicit null is neither text nor number and gives none.
  // In the usual rounding mode 9.6 becomes 10 and 2.5 becomes 2.
  const Json value = sale.value(name, Json(0));
  if (value.is_string()) return ReadInt(value.get<std::string>());
  return value.is_number() ? std::optional(Truncated(std::nearbyint(value.get<double>()))) : std::nullopt;
}

std::optional<MarketSale> ReadSale(const Json& sale) {
  if (!sale.is_object()) return std::nullopt;
  const Json id = sale.value("product_id", Json()), currency = sale.value("currency", Json());
  const auto oldPrice = SaleNumber(sale, "old_price"), newPrice = SaleNumber(sale, "new_price");
  const auto discount = SaleNumber(sale, "discount");
  if (!id.is_string() || !currency.is_string() || !oldPrice || !newPrice || !discount) return std::nullopt;
  // A currency text other than "cash" means gold.
  return MarketSale{id, currency == "cash" ? MoneyType::Cash : MoneyType::Gold, *oldPrice, *newPrice, *discount, {}};
}

}  // namespace

MarketSaleController::Sales& MarketSaleController::AllSales() {
  thread_local Sales allSales;
  return allSales;
}

std::shared_ptr<MarketSale> MarketSaleController::GetSaleForProduct(std::string_view productId) {
  const auto found = std::ranges::find(AllSales(), productId, &MarketSale::productId);
  return found == AllSales().end() ? nullptr : *found;
}

void MarketSaleController::ParseMarketSalesObject(const Json& marketSalesObject, Sales& salesList) {
  if (!marketSalesObject.is_array()) return;
  salesList.clear();
  for (const Json& entry : marketSalesObject) {
    const std::optional<MarketSale> sale = ReadSale(entry);
    // The old list is already gone here: if the third entry is damaged, the first two stay, the
    // warning names entry 3 and the event is not raised.
    if (!sale) return Log::Warning("The list of sales is damaged at entry ", salesList.size() + 1);
    salesList.push_back(std::make_shared<MarketSale>(*sale));
  }
  marketSalesParsedFromJson();
}
