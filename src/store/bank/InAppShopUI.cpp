#include "store/bank/InAppShopUI.h"

#include "engine/core/content/Describe.h"

DESCRIBE(InAppShopUI, Component) {}

thread_local Ref<InAppShopUI> InAppShopUI::instance;

void InAppShopUI::RefreshProducts() {}
