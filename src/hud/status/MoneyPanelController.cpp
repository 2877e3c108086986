/*
 * Keeps the list of money panels and passes each update on to them.
 */
#include "hud/status/MoneyPanelController.h"

#include "engine/core/content/Describe.h"
#include "hud/status/MoneyPanel.h"

DESCRIBE(MoneyPanelController, Component) {}

thread_local Ref<MoneyPanelController> MoneyPanelController::instance;

void MoneyPanelController::AddMoneyPanel(MoneyPanel& moneyPanel) {
  moneyPanelList.emplace_back(moneyPanel);
  // Fills the panel at once, without waiting for the next UpdateLabels.
  moneyPanel.UpdateLabels();
}

void MoneyPanelController::UpdateLabels() {
  for (const Ref<MoneyPanel>& panel : moneyPanelList) panel->UpdateLabels();
}
