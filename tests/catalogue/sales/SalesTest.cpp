/*
 * Tests how sales reach the price and which products are suggested. Market sales are parsed into a
 * shared collection and take effect on a product through ApplySale, while a timed sale is listed
 * by its SaleController according to the clock. Damaged texts go through both parsers.
 */
#include "catalogue/ownership/MarketController.h"
#include "catalogue/sales/MarketSaleController.h"
#include "catalogue/sales/RecommendedProduct.h"
#include "catalogue/sales/SaleController.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"

namespace {

// The new price is text, and the discount of 12.5 is shown as 12. An entry without a new price
// changes nothing, neither for the other gun nor for the first one listed again.
constexpr const char* marketSales = R"([{"product_id":"Weapon_Smg01","currency":"Cash","new_price":"7","discount":12.5},
  {"product_id":"Weapon_Rifle03","currency":"cash"}, {"product_id":"Weapon_Smg01","currency":"cash"}])";
constexpr const char* timedSale =
    R"({"start":1000,"duration":"60","is_active":"1","sale_products":[7,{"id":"knife","percent":30}]})";

GAME_TEST(Sales, ASaleIsWhatThePlayerPays) {
  OpenCatalogue();
  MarketSaleController::ParseMarketSalesObject(*ReadJson(marketSales), MarketSaleController::AllSales());
  Product &gun = TheProduct("Weapon_Smg01"), &other = TheProduct("Weapon_Rifle03");
  gun.ApplySale();
  other.ApplySale();
  EXPECT_EQ(gun.SalePercent(), 12);
  EXPECT_EQ(other.Price(), other.price);
  settings::SetMonetBCount(10);
  EXPECT_TRUE(MarketController::BuyProduct(gun));
  // 10 less the sale price of 7.
  EXPECT_EQ(settings::MonetBCount(), 3);
}

GAME_TEST(Sales, BothEndsBelongToATimedSale) {
  SaleController& sales = SceneObject::Create("sales").Add<SaleController>();
  // The sale runs from 1000 to 1000 + 60, both included. The stray 7 in its list is skipped, so
  // one product counts.
  for (const auto& [time, count] : {std::pair(999, 0), {1000, 1}, {1060, 1}, {1061, 0}}) {
    // Cleared so that each count comes from this one call.
    sales.listSaleProduct.clear();
    Clock::SetDeviceTime(time);
    sales.ParseData(timedSale);
    EXPECT_EQ(sales.listSaleProduct.size(), count) << time;
  }
  Log::Redirect([](LogLevel, const std::string&) {});
  // Nothing is compared here: the parsers just have to survive 2000 texts, and text that is no
  // JSON is passed on as an empty value.
  Fuzz({marketSales, timedSale}, 2000, [&](const std::string& text) {
    sales.ParseData(text);
    MarketSaleController::ParseMarketSalesObject(ReadJson(text).value_or(Json()), MarketSaleController::AllSales());
  });
  Log::Redirect(nullptr);
}

GAME_TEST(Sales, WhatFollowsTheLastOwnedProductIsSuggested) {
  // Capitals are owned.
  const std::tuple<std::string, int, std::string> cases[] = {
      {"AbCd", 2, "bd"}, {"bcd", 2, "bc"}, {"Ab", 3, "b"}, {"aBcde", 2, "cd"}, {"AB", 1, ""}};
  // In AbCd the last owned is C and only d follows, so the unowned b before it fills the second
  // place, in list order. With nothing owned the first ones are taken, with everything owned none.
  for (const auto& [ids, count, expected] : cases) {
    RecommendedProduct::Products products;
    for (const char id : ids) {
      Product& product = Resources::Create<Product>();
      product.id = id;
      product.price = std::isupper(id) ? 0 : 1;
      products.push_back(product);
    }
    RecommendedProduct::SelectHandlerNext handler;
    handler.Count = count;
    std::string suggested;
    for (const Ref<Product>& product : handler.GetProduct(products)) suggested += product->id;
    EXPECT_EQ(suggested, expected) << ids;
  }
}

}  // namespace
