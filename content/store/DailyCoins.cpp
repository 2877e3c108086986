/*
 * Builds the page that pays money for a watched video and hands its parts to DailyCoinsInterface.
 * Buttons reach that component by method names such as "ShowVideo" and "GetReward", while panels,
 * icons and labels go into its fields for it to switch and fill. Three layers lie one over
 * another: the page, a thin veil, and the message with the earned reward. The market's controller
 * must exist already, since the page is hung below its object.
 */
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/market/Words.h"
#include "content/progression/RewardTiles.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "market/shop/MarketControllerUI.h"
#include "progression/adverts/DailyCoinsInterface.h"

namespace {

struct Pay {
  SceneObject &gold, &cash;
  Label& amount;
};

// Both icons take the same square, gold on and cash off, so a reward is shown by switching between
// them. Of the 200 across, the icon's 72 leave 128 for the amount.
Pay AddPay(Area room) {
  const Area icon = room.Middle({200, 72}).CutLeft(72);
  SceneObject& gold = AddIcon(icon, "coin", Palette::Yellow).object;
  SceneObject& cash = Off(AddIcon(icon, "cash", Palette::Green)).object;
  Area amount = room.Middle({200, 72});
  amount.CutLeft(72);
  return {gold, cash, AddHudLabel(amount, "", 44, Palette::White)};
}

}  // namespace

/// A page of the bank, over it. The shop tells it when videos are there.
LOBBY_PIECE(16) {
  MarketControllerUI& market = *lobby.root.Parent()->FindBelow<MarketControllerUI>(Among::All);
  SceneObject& screen = Off(AddLayer(market.object, "money for videos", ShopDepth::Dialogs + 6));
  DailyCoinsInterface& page = screen.Add<DailyCoinsInterface>();
  market.freeMoneyHolder = screen;
  market.dailyCoins = page;

  Window window = AddWindow(screen, Term("Bank/Daily"), {620, 400});
  Bind(window.close, page, "HideWindow").object.Add<CloseOnEscape>();
  page.exit = window.close.object;

  Area offer = AddSwitchable(window.content, "offer");
  page.watchVideoPanel = *offer.parent;
  Button& watch = AddButton(offer.CutBottom(68).Middle({280, 68}), Term("Common/Key_0012"), ButtonLook::Good, "play");
  Bind(watch, page, "ShowVideo");
  AddLabel(offer.CutTop(40), Term("Bank/DailyAsk"));
  const Pay next = AddPay(offer);
  page.iconGold = next.gold;
  page.iconCash = next.cash;
  page.rewardLabel = next.amount;

  // Both notices share the window's content with the offer and are added with false, so that the
  // offer stands alone at first. The panel is returned, not the label, so the notice is switched
  // as a whole.
  const auto addNotice = [&](const char* name, const char* term) {
    const Area room = AddSwitchable(window.content, name, false);
    AddLabel(room, Term(term));
    return Ref(room.parent);
  };
  page.dailyCoinsUnavailablePanel = addNotice("used up", "Bank/DailyOver");
  page.videoUnavailablePanel = addNotice("no video", "Bank/lb_noVideoAvailable");

  SceneObject& busy = Off(AddLayer(screen, "watching", ShopDepth::Dialogs + 7));
  // Almost clear, so the page stays visible beneath it. Depth 7 puts it over the page at 6 and
  // under the message at 8.
  AddVeil(busy).color.a = 0.01f;
  page.backGroundCollider = busy;

  SceneObject& message = Off(AddLayer(screen, "earned", ShopDepth::Dialogs + 8));
  page.rewardMessage = message;
  Window earned = AddWindow(message, Term("Bank/lb_getBonus_ads"), {620, 470});
  // With the cross gone, the take button is the way out, so CloseOnEscape sits on that button.
  earned.close.object.SetActive(false);
  Button& take = AddButton(earned.content.CutBottom(68).Middle({260, 68}), Term("Hud/Take"), ButtonLook::Main);
  Bind(take, page, "GetReward").object.Add<CloseOnEscape>();
  // Strips are cut from the bottom up: 68 for the button, then 172 for the chest. AddPay gets what
  // is left, so it has to come last.
  Area chest = AddSwitchable(earned.content.CutBottom(172), "from the chest");
  AddLabel(chest.CutTop(30, 6), Term("AdChests/Adds"), TextLook::Small);
  RewardPanelUI& tiles = chest.Add("rewards").Add<RewardPanelUI>();
  AddRewardTiles(tiles, {tiles.object, chest.Size()});
  page.fromChest = tiles;
  const Pay reward = AddPay(earned.content);
  page.iconGoldReward = reward.gold;
  page.iconCashReward = reward.cash;
  page.lbRewardGetBonuse = reward.amount;
}
