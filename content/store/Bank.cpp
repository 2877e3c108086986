/*
 * Builds the scene of the bank: packs for real money, a subscription, and an exchange of gold for
 * cash. The scene cuts its window into strips, and the helpers fill them and store the widgets
 * they make in the fields of the components that run the bank. Packs and exchange offers get one
 * template tile each, placed in a grid, while the subscription is a single finished tile. The
 * question before an exchange and the list of rewards are layers of their own above the bank, so
 * their depths must stay higher than its own.
 */
#include "content/Builder.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/market/Words.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "hud/status/MoneyPanel.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "market/buying/MoneyPackButtons.h"
#include "store/bank/BankButtons.h"
#include "store/bank/CoinShopManager.h"
#include "store/bank/InAppProduct.h"
#include "store/bank/InAppShopUI.h"
#include "store/bank/PromoRewardCotrollerUI.h"
#include "store/offers/X3Timer.h"
#include "store/purchases/RestorePurchases.h"

/// The bank. The lobby loads it when somebody opens it first, and puts it over the shop.
namespace {

constexpr int packsInRow = 4;

/// The plain amount above, and below it the one that counts while there is more.
void AddAmounts(InAppProduct& tile, Area room) {
  // The plain amount takes the upper 45 %; what is left of the room belongs to the threefold one.
  tile.lbGiveCoins = AddHudLabel(room.CutTop(room.rect.height * 0.45f, 0), "", 34, Palette::White);
  // Chip and amount hang on one object, so that both can be shown or hidden together.
  tile.x3Sprite = AddGroup(room, "X3Sprite").object;
  Area more(*tile.x3Sprite, room.Size());
  AddChip(more.CutLeft(34, 4).Middle({34, 24}), "x3", Palette::Red);
  tile.x3price = AddHudLabel(more, "", 22, Palette::Yellow);  // all amounts of a row fit in
  tile.x3price->object.name = "Count";
}

// A tile that is done but for its price. The caller fills that place: with a buy button for real
// money, with a price tag for an exchange.
struct PackTile {
  InAppProduct& tile;
  Area price;
};

/// A template: the bank copies it for each pack. Its price stands below, or at the right of a low tile.
PackTile AddPackTile(const Area& cell, bool isLow) {
  Sprite& back = AddFrame(cell.Inset(6, isLow ? 0 : 6), "card", Palette::Card);
  InAppProduct& tile = Off(back).object.Add<InAppProduct>();
  Area room = Inside(back).Inset(10, 8);
  // The order of the cuts makes the layout: first the head, then the price, then the picture,
  // whose width is a share of what remains, and the amounts get the rest.
  Area head = room.CutTop(24, 2);
  tile.lbTypeCash = AddLabel(head.CutRight(78, 4), "", TextLook::Small, Alignment::Right);
  tile.lbTypeCash->color = Palette::QuietText;
  tile.nameLabel = AddLabel(head, "", TextLook::Small, Alignment::Left);
  tile.nameLabel->maxLines = tile.lbTypeCash->maxLines = 1;

  const Area price = isLow ? room.CutRight(88, 6) : room.CutBottom(46, 4);
  tile.icon = AddImage(room.CutLeft(room.rect.width * (isLow ? 0.34f : 0.42f), 4));
  tile.icon->keepsAspect = true;
  AddAmounts(tile, room);
  return {tile, price};
}

/// On the upper edge of the tile.
SceneObject& AddPackBadge(const Area& place, const char* term, const Color& color) {
  // The chip hands back what lies inside it, so its parent is switched off, and the frame goes
  // with the text.
  return Off(*AddChip(place, Term(term), color).object.Parent());
}

/// Grey while it cannot be bought.
void AddBuyButton(InAppProduct& tile, const Area& place) {
  // The grey frame and the button share one place.
  tile.butNoActiv = AddFrame(place, "button", Palette::Key).object;
  Button& buy = AddButton(place, "", ButtonLook::Main);
  buy.object.name = "buy pack";
  buy.object.Add<ButBuyProductCoins>();
  tile.but = buy.object;
  // Placed on the tile and not inside the button, so the price does not vanish with the button.
  tile.lbMoney = AddLabel(place.Inset(10, 4), "", TextLook::Heading);
  tile.lbMoney->color = Palette::Ink;
}

InAppProduct& AddRealMoneyTile(const Area& cell) {
  const auto [tile, price] = AddPackTile(cell, false);
  AddBuyButton(tile, price);
  GiveThumbRoom(*tile.but, {0, 1});

  const Area edge = Inside(*tile.object.Find<Sprite>()).CutTop(22);
  // 124 wide from -62 on, which centres it around 0.
  const Area badge = Area(*edge.parent, Rect{-62, edge.rect.y + 10, 124, 22});
  tile.bestPrice = AddPackBadge(badge, "Bank/BestPrice", Palette::DarkGreen);
  // The badges share one place, so two shown at once would cover each other.
  tile.playersChoice = AddPackBadge(badge, "Bank/Choice", Palette::Violet);
  tile.noAds = AddPackBadge(badge, "Bank/NoAds", Palette::Blue);
  return tile;
}

InAppProduct& AddExchangeTile(const Area& cell, ButBuyProductCoinsByGoldConfirm& question, CoinShopManager& bank) {
  const auto [tile, price] = AddPackTile(cell, true);
  Button& buy = AddButton(price.Middle({price.rect.width, 52}), "", ButtonLook::Good);
  buy.object.name = "exchange";
  GiveThumbRoom(buy.object);
  ButBuyProductCoinsByGold& exchange = buy.object.Add<ButBuyProductCoinsByGold>();
  // The question and the bank are single objects that the tiles made from this template refer to.
  exchange.confirm = question;
  exchange.coinShopManager = bank;
  tile.lbAlternativePrice = AddPriceTag(FaceOf(buy).Middle({76, 30}), PriceLook::Coins).amount;
  // Hidden, as the price tag already tells the price; the field is filled all the same.
  tile.lbMoney = Off(AddLabel(FaceOf(buy), ""));
  return tile;
}

/// In one line, since there is only one.
InAppProduct& AddSubscriptionTile(const Area& line) {
  Sprite& back = AddFrame(line.Inset(6, 0), "card", Palette::Card);
  // Not switched off, unlike the template tiles: this one is shown itself.
  InAppProduct& tile = back.object.Add<InAppProduct>();
  tile.isSubscription = true;
  Area room = Inside(back).Inset(10, 6);
  AddBuyButton(tile, room.CutRight(150));
  tile.icon = AddImage(room.CutLeft(56));
  tile.icon->keepsAspect = true;
  tile.nameLabel = AddLabel(room.CutLeft(190), "", TextLook::Body, Alignment::Left);
  tile.lbDescription = AddLabel(room, "", TextLook::Small, Alignment::Left);
  tile.lbGiveCoins = Off(AddLabel(room, ""));  // its description tells it
  return tile;
}

/// Asks before gold is spent.
ButBuyProductCoinsByGoldConfirm& AddExchangeQuestion(SceneObject& root) {
  // Two above the rewards and four above the bank, so the question covers both.
  SceneObject& screen = Off(AddLayer(root, "exchange question", ShopDepth::Dialogs + 4));
  const Dialog dialog =
      AddDialog(screen, Term("Bank/Exchange"), Term("Bank/ExchangeAsk"), {Term("Store/Cancel"), Term("Lobby/Ok")});
  Closes(dialog.close, screen).object.Add<CloseOnEscape>();
  // Answers stand in the order of the texts given above: first cancel, then agree. Cancelling only
  // closes the screen; agreeing is left to the component below.
  Closes(*dialog.answers[0], screen);
  auto& question = dialog.answers[1]->object.Add<ButBuyProductCoinsByGoldConfirm>();
  question.blockScreen = screen;
  // Gold, which is paid, goes on the left, and cash, which is received, on the right.
  const std::vector<Area> sides = Inside(dialog.text).CutBottom(48).Middle({380, 48}).Columns(2, 40);
  question.countGold = AddPriceTag(sides[0], PriceLook::Coins).amount;
  question.countCash = AddPriceTag(sides[1], PriceLook::Cash).amount;
  dialog.text.verticalAlignment = VerticalAlignment::Top;
  return question;
}

/// What an offer brought, over the tiles.
PromoRewardCotrollerUI& AddRewardList(SceneObject& root) {
  SceneObject& screen = Off(AddLayer(root, "rewards", ShopDepth::Dialogs + 2));
  // On the root and not on its screen, which starts switched off.
  PromoRewardCotrollerUI& rewards = root.Add<PromoRewardCotrollerUI>();
  rewards.holder = screen;
  Window window = AddWindow(screen, Term("Bank/Reward"), {760, 330});
  Bind(window.close, rewards, "HidePromoRewardUI").object.Add<CloseOnEscape>();
  // Cut off before the list is made, so the arrow has its own strip beside it.
  rewards.arrows = Off(AddIcon(window.content.CutRight(40), "next")).object;
  const List list = AddSideList(window.content, 160);
  rewards.rewardScroll = list.view;
  rewards.rewardGrid = list.grid;
  Sprite& row = AddFrame(TemplateCell(list.grid).Inset(6), "card", Palette::Card);
  Area room = Inside(row).Inset(8);
  PromoRewardUI& reward = row.object.Add<PromoRewardUI>();
  reward.rewardName = AddLabel(room.CutTop(28, 4), "", TextLook::Small);
  reward.rewardAmount = AddHudLabel(room.CutBottom(32, 4), "", 24, Palette::Yellow);
  // Comes after the name and the amount have been cut off, and takes all the room between them.
  reward.rewardTexture = AddImage(room);
  reward.rewardTexture->keepsAspect = true;
  // The one row built here is handed over as the pattern for the rewards.
  rewards.promoReward = reward;
  return rewards;
}

void AddHeadline(SceneObject& root, Area line) {
  X3Timer& timer = root.Add<X3Timer>();
  // The purses are cut off first; both headlines then share the rest of the line, of which one is
  // meant to be seen at a time.
  AddPurses(Inside(AddGroup(line.CutRight(340, 20), "purses")));
  timer.bankNormal = AddLabel(line, Term("Bank/Plain"), TextLook::Heading, Alignment::Left).object;
  Area offer = AddSwitchable(line, "threefold", false);
  timer.bankX3 = *offer.parent;
  const std::vector<Area> lines = offer.Rows(2, 0);
  AddLabel(lines[0], Term("Bank/Threefold"), TextLook::Body, Alignment::Left).color = Palette::Yellow;
  timer.eventX3RemainTime = AddLabel(lines[1], "", TextLook::Small, Alignment::Left);
}

/// Frames the row of the money that is lacking, and tells how it is earned.
SceneObject& AddMoneyTab(const Area& row, const Area& foot, const char* name, const char* term) {
  // Frame and text hang on one object, so they are switched together. Row and foot must come from
  // the same parent, as both places are measured in it.
  SceneObject& tab = SceneObject::Create(name, row.parent);
  AddFrame({tab, row.rect}, "card_outline", Palette::Yellow);
  AddLabel({tab, foot.rect}, Term(term), TextLook::Small);
  return tab;
}

}  // namespace

SCENE("Lods_Level_2") {
  SceneObject& root = SceneObject::Create("bank");
  SceneObject& bank = SceneObject::Create("bank screen", &root);
  AddInterfacePanel(bank, ShopDepth::Dialogs);
  // Sits on the root and points to the screen below it, which is therefore an object of its own.
  root.Add<BankParentChanger>().bankTransform = bank;

  Window window = AddLobbyWindow(bank, Term("Bank/Title"), {980, 716});
  window.close.object.Add<butBackBank>();
  Area room = window.content;
  AddHeadline(bank, room.CutTop(48, 8));
  Area foot = room.CutBottom(34, 6);
  // Cut from the bottom up: the foot, then the exchange, then the subscription above it. What
  // remains is for the packs, so a higher strip makes their tiles lower.
  const Area exchange = room.CutBottom(108, 8), subscription = room.CutBottom(66, 8);
  Button& restore = AddButton(foot.CutRight(230), Term("Options/Restore"));
  restore.object.Add<ButResorePurchase>();
  Button& free = AddButton(foot.CutRight(190), Term("Bank/Free"), ButtonLook::Good);
  const std::vector<Area> rows = room.Rows(2, 4);

  // Made before the button for free money and the exchange tile, which both need it.
  CoinShopManager& tabs = bank.Add<CoinShopManager>();
  Bind(free, tabs, "OpenTabFree");
  for (const Button* button : {&restore, &free}) GiveThumbRoom(button->object, {0, -1});
  tabs.tabGold = AddMoneyTab(rows[0], foot, "gold tab", "Bank/GoldComes");
  // The gold tab starts visible and this one hidden, since both write into the same foot.
  tabs.tabCash = Off(AddMoneyTab(rows[1], foot, "cash tab", "Bank/CashComes"));

  InAppShopUI& packs = bank.Add<InAppShopUI>();
  // The 4 is the gap between the two rows above. With it the second row of tiles falls on rows[1],
  // where the frame of the cash tab lies; change both together.
  packs.hardInAppButtons_Grid = AddGrid(room, rows[0].rect.height + 4, packsInRow);
  packs.hardInAppButton = AddRealMoneyTile(TemplateCell(*packs.hardInAppButtons_Grid));
  packs.subscription = AddSubscriptionTile(subscription);
  // A copy, as cutting changes an area and the strip itself is constant.
  Area line = exchange;
  AddLabel(line.CutLeft(150), Term("Bank/Exchange"));
  packs.softInAppButtons_Grid = AddGrid(line, line.rect.height, 3);
  packs.softInAppButton = AddExchangeTile(TemplateCell(*packs.softInAppButtons_Grid), AddExchangeQuestion(bank), tabs);
  packs.promoRewardCotrollerUI = AddRewardList(bank);
}
