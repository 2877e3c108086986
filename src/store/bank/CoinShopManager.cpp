/*
 * Switches the bank between its gold and cash tabs, showing one and hiding the other, and leaves
 * the free tab to the shop's controller.
 */
#include "store/bank/CoinShopManager.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Image.h"
#include "market/shop/MarketControllerUI.h"

DESCRIBE(CoinShopManager, Component) {
  FIELD(tabGold).Required();
  FIELD(tabCash).Required();
  FIELD(tabFree);
  FIELD(bgDollar);
  FIELD(bgGold);
  OPERATION(OpenTabCash);
  OPERATION(OpenTabGold);
  OPERATION(OpenTabFree);
}

void CoinShopManager::Open(bool isGold) {
  tabGold->SetActive(isGold);
  tabCash->SetActive(!isGold);
  // The backgrounds are optional, unlike the tabs, hence the checks.
  if (bgGold) bgGold->SetEnabled(isGold);
  if (bgDollar) bgDollar->SetEnabled(!isGold);
}

void CoinShopManager::OpenTabFree() { MarketControllerUI::instance->ShowFreeHolder(); }
