/*
 * Pays the starting gold, cash and products inside one store transaction when the component
 * starts, and does nothing once the stored flag is set.
 */
#include "progression/rewards/StarterMoney.h"

#include "backend/config/JSONGameSettingsStorage.h"
#include "catalogue/ownership/MarketController.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/settings.h"

DESCRIBE(StarterMoney, Component) { FIELD(productsForStart); }

namespace {
constexpr StoredValue<bool> isStarterMoneyPaid{"StarterMoney_GotStarterMoney"};
}

int StarterMoney::StarterHard() { return JSONGameSettingsStorage::GetStartGold(); }
int StarterMoney::StarterSoft() { return JSONGameSettingsStorage::GetStartCash(); }
bool StarterMoney::gotStarterMoney() { return isStarterMoneyPaid; }

void StarterMoney::Start() {
  if (gotStarterMoney()) return;
  const StoreTransaction transaction;
  settings::AddMoney(StarterHard(), MoneyType::Gold);
  settings::AddMoney(StarterSoft(), MoneyType::Cash);
  for (const auto& [productID, count] : productsForStart) MarketController::BuyProduct(productID, true, count);
  // Set while the transaction is still open; without it each later Start would pay again.
  isStarterMoneyPaid = true;
}
