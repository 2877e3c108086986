/*
 * Lays out two reward cards, with and without a VIP account, and lets the reward be taken once per
 * showing. Show builds both cards and MarkCard highlights the one that IsActiveVip selects.
 * GiveReward raises giveReward for its listeners and removes the cards. BonusFactorAward and
 * IsActiveVip are read while the cards are built, so they must be set before Show.
 */
#include "hud/results/PanelResultRewardUI.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "progression/rewards/BonusAwardManager.h"
#include "store/bank/InAppShop.h"

DESCRIBE(PanelResultReward, Component) {
  FIELD(title1).Required();
  FIELD(title2).Required();
  FIELD(noVipBG).Required();
  FIELD(vipBG).Required();
  FIELD(bonus).Required();
  FIELD(activeFrame).Required();
  FIELD(buttonBuyVip).Required();
  FIELD(labelBuyVip).Required();
}

DESCRIBE(PanelEndGameRewardLine, Component) {
  FIELD(texture).Required();
  FIELD(count).Required();
  FIELD(title).Required();
}

DESCRIBE(PanelResultRewardUI, Component) {
  FIELD(panelAccountVipBuy).Required();
  FIELD(panelRewardExample).Required();
  FIELD(grid).Required();
  OPERATION(Show);
  OPERATION(GiveReward);
  OPERATION(BuyAccountVip);
}

thread_local Event<> PanelResultRewardUI::giveReward;

void PanelResultReward::SetTitle(const std::string& title) { title1->text = title2->text = title; }

void PanelEndGameRewardLine::SetCount(int value) {
  _count = value;
  count->text = ToText(value);
}

void PanelResultRewardUI::OnEnable() {
  InAppShop::eventBuyAccount.Add(this, &PanelResultRewardUI::BuyAccountVipSuccsesful);
}

void PanelResultRewardUI::OnDisable() {
  // Pairs with OnEnable, so a purchase reaches the cards only while this component is enabled.
  InAppShop::eventBuyAccount.RemoveAll(this);
  Clear();
  _blockGiveAward = false;
}

void PanelResultRewardUI::Show() {
  Clear();
  _blockGiveAward = false;
  _noVipReward = AddCard("Game_Common/vip_acc_withoutVipAcc");
  _noVipReward->noVipBG->SetActive(true);
  _vipReward = AddCard("Game_Common/vip_acc_withVipAcc");
  _vipReward->vipBG->SetActive(true);
  MarkCard();
  grid->LayOut();
}

PanelResultReward& PanelResultRewardUI::AddCard(const std::string& term) {
  PanelResultReward& card = CopyBelow(*panelRewardExample, grid->object);
  card.SetTitle(ScriptLocalization::Get(term));
  card.bonus->SetActive(BonusFactorAward > 1);
  return card;
}

void PanelResultRewardUI::MarkCard() {
  // A purchase can arrive when no cards are shown. Show and Clear handle both cards together, so
  // testing one is enough.
  if (!_vipReward) return;
  _noVipReward->activeFrame->SetActive(!IsActiveVip);
  _vipReward->activeFrame->SetActive(IsActiveVip);
  _vipReward->labelBuyVip->SetActive(IsActiveVip);
  _vipReward->buttonBuyVip->SetActive(!IsActiveVip);
}

void PanelResultRewardUI::GiveReward() {
  // The first call finds false and passes; later ones stop here until Show or OnDisable resets the
  // flag.
  if (std::exchange(_blockGiveAward, true)) return;
  if (BonusFactorAward > 1 && BonusAwardManager::instance && GameController::instance)
    BonusAwardManager::instance->SendBonusAwarded(GameController::instance->curTypeGame);
  // Listeners are called while the cards still exist; Clear comes after them.
  giveReward();
  Clear();
}

// Only opens the offer. The cards change when eventBuyAccount reports the purchase.
void PanelResultRewardUI::BuyAccountVip() { panelAccountVipBuy->SetActive(true); }

void PanelResultRewardUI::BuyAccountVipSuccsesful() {
  IsActiveVip = true;
  MarkCard();
}

void PanelResultRewardUI::Clear() {
  // Both references are emptied before anything is destroyed, so a repeated call finds nothing to
  // do.
  for (const auto& card : {std::exchange(_noVipReward, nullptr), std::exchange(_vipReward, nullptr)})
    if (card) Destroy(card->object);
}
