/*
 * Wires the small components around the bank: buttons that open or close it, the step that hangs
 * its scene under the shop, and the label of a bonus amount. The shop's controller must exist
 * before the bank's scene wakes, since its instance is used directly.
 */
#include "store/bank/BankButtons.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketControllerUI.h"

DESCRIBE(ButShopCoins, Component) { OPERATION(OnClick); }
DESCRIBE(butOpenShopCoins, Component) { OPERATION(OnClick); }
DESCRIBE(butBackBank, Component) { OPERATION(OnClick); }
DESCRIBE(BankParentChanger, Component) { FIELD(bankTransform).Required(); }
DESCRIBE(BankAdditionalMoney, Component) {
  FIELD(amountLabel).Required();
  FIELD(goldIcon).Required();
  FIELD(cashIcon).Required();
}
DESCRIBE(RemoveBonusMoney, Component) {}

void ButShopCoins::OnClick() { MarketControllerUI::OpenBank(MoneyType::Gold); }

void butOpenShopCoins::OnClick() {
  controllerMenu::ReportActionAfterTutorial("BANK");
  // Called before the check, so it runs even while learning is unfinished and the bank stays shut.
  if (settings::learningCompleted) MarketControllerUI::OpenBank(MoneyType::Gold);
}

void butBackBank::OnClick() { MarketControllerUI::instance->HideBank(); }

void BankParentChanger::Wake() {
  MarketControllerUI& market = *MarketControllerUI::instance;
  bankTransform->SetParent(&market.object, false);
  bankTransform->SetLocalScale(Vector3::One);
  bankTransform->SetPosition(Vector3::Zero);
  market.bankHolder = bankTransform;
}

void BankAdditionalMoney::SetAdditionalMoney(int amount, bool cash) {
  const bool isShown = amount >= 1;
  goldIcon->SetActive(isShown && cash);  // as the tiles call it
  cashIcon->SetActive(isShown && !cash);
  amountLabel->object.SetActive(isShown);
  if (!isShown) return;
  amountLabel->text = "+" + ToText(amount);
  // Moves the label up beside this object once; on a later call its parent is another one, so it
  // stays.
  if (amountLabel->object.Parent() == &object) amountLabel->object.SetParent(object.Parent());
}
