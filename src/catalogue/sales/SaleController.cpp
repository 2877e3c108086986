/*
 * Reads one sale from a JSON text and, if it is active and running now, replaces the list of
 * products on sale. The time is taken afresh before it is compared with the sale's start and
 * duration. A document turned down before that point leaves the former list as it was.
 */
#include "catalogue/sales/SaleController.h"

#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Json.h"

DESCRIBE(SaleController, Component) {}

thread_local Ref<SaleController> SaleController::instance;

namespace {

/// Written as a number or as a text; 0 where it is neither.
int64_t WholeNumber(const Json& sale, const char* name) {
  // A missing member becomes null, whose written form is no number, so it ends as 0 too.
  const Json value = sale.value(name, Json());
  return ReadInt(value.is_string() ? value.get<std::string>() : WriteJson(value)).value_or(0);
}

}  // namespace

void SaleController::GetServerTime() {
  const JSONManager& clock = JSONManager::Instance();
  curServerTime = clock.ServerTimeLoad() ? clock.GetServerTime() : Clock::DeviceTime();
}

// Nothing calls this yet.
void SaleController::ParseData(std::string_view text) {
  if (text.empty()) return;
  const Json sale = ReadJson(text).value_or(Json());
  if (!sale.is_object()) return Log::Warning("Break - saleData = null");
  const int64_t start = WholeNumber(sale, "start"), duration = WholeNumber(sale, "duration");
  if (start == 0 || duration == 0) return Log::Warning("Break - timeStart == 0 || timeDuration == 0");
  if (WholeNumber(sale, "is_active") != 1) return;
  GetServerTime();
  const Json products = sale.value("sale_products", Json());
  // Both ends belong to the sale: a start of 1000 with a duration of 500 covers 1000 to 1500.
  if (curServerTime < start || curServerTime > start + duration || !products.is_array()) return;

  listSaleProduct.clear();
  for (const Json& product : products) {
    if (!product.is_object()) continue;
    const Json id = product.value("id", Json("")), percent = product.value("percent", Json(0));
    // A percent of 12.5 or one written as text ends the reading here, and the products before it
    // stay in the list. A missing percent counts as 0.
    if (!id.is_string() || !percent.is_number_integer()) return;
    listSaleProduct.push_back({id, percent});
  }
}
