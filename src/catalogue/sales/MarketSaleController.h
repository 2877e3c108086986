#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/text/Json.h"
#include "foundation/storage/settings.h"

/// Another price for a product, for a while.
struct MarketSale {
  std::string productId;
  MoneyType newCurrency = MoneyType::Cash;
  int oldPrice = 0;
  int newPrice = 0;                      // 0: the product's own
  int discount = 0;                      // per cent
  std::optional<MoneyType> oldCurrency;  // the product tells it when it takes the sale
};

/// The sales of the market. No server sends any yet.
class MarketSaleController {
 public:
  using Sales = std::vector<std::shared_ptr<MarketSale>>;

  /// Whether the shop lists only what is on sale.
  static constexpr bool EnableSalesInMarket = false;
  static thread_local Event<> marketSalesParsedFromJson;

  static Sales& AllSales();
  /// The first, or none.
  static std::shared_ptr<MarketSale> GetSaleForProduct(std::string_view productId);
  /// Takes the place of what the list held, as far as it can be read. What is no array changes nothing.
  static void ParseMarketSalesObject(const Json& marketSalesObject, Sales& salesList);
};
