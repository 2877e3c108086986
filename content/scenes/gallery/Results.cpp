// Sets up six panels in two rows with HUD components for results, rewards, scores and messages,
// and fills them with fixed values. The scene cuts each row from left to right and passes every
// panel to its own helper. A helper adds components, cuts its room into places and stores the
// widgets made there in the components' fields. Parts wrapped in Off start hidden and are left for
// the components to show. The indicator for parked cars has no panel and gets just a prefab.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/hud/Scores.h"
#include "content/hud/Words.h"
#include "content/picture/Build.h"
#include "content/ui/Ui.h"
#include "engine/core/content/Resources.h"
#include "hud/markers/WorldLabels.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/results/PanelResultRewardUI.h"
#include "hud/results/TeamResult.h"
#include "hud/scores/GateHealthUI.h"
#include "hud/scores/ListPlayersPVP.h"
#include "hud/status/Mirrors.h"
#include "hud/status/ReloadingUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/PauseButtons.h"
#include "progression/rewards/RewardMessage.h"
#include "progression/rewards/RewardUI.h"

/// "Results" shows the parts of the HUD that no way through the game leads to yet.
namespace {

// Builds the card that serves as the example in the reward grid. Title and foot are cut off first,
// so the reward line gets the room between them.
PanelResultReward& AddRewardCard(const Area& area) {
  Area room = Inside(AddGroup(area, "card"));
  PanelResultReward& card = room.parent->Add<PanelResultReward>();
  card.noVipBG = Off(AddFrame(room, "tile", Palette::Key)).object;
  card.vipBG = Off(AddFrame(room, "tile", Palette::Violet)).object;
  card.activeFrame = Off(AddFrame(room.Inset(-2), "outline", Palette::Yellow)).object;
  // AddBadge returns the inner label, so its parent is switched off to hide the badge together
  // with its text.
  card.bonus = Off(*AddBadge(room, "x2").object.Parent());
  room = room.Inset(12);
  const Area title = room.CutTop(32), foot = room.CutBottom(44);
  // Both title fields hold the same label, so the card shows whatever was written last through
  // either of them.
  card.title1 = card.title2 = AddHudLabel(title, "", 24);
  // The button and the label below it fill the same foot, and both start hidden.
  card.buttonBuyVip = Off(AddButton(foot, Term("Game_Common/Premium_btn_label1"), ButtonLook::Main)).object;
  card.labelBuyVip = Off(AddHudLabel(foot, "VIP", 24, Palette::Yellow)).object;

  PanelEndGameRewardLine& line = room.Add("line").Add<PanelEndGameRewardLine>();
  Area parts(line.object, Vector2{room.rect.width, 32});
  line.texture = AddIcon(parts.CutLeft(32), "cash", Palette::Green);
  line.count = AddHudLabel(parts.CutRight(50), "120");
  line.title = AddHudLabel(parts, Term("Bank/lb_Cash"), 18);
  return card;
}

void AddRewardChoice(Area room) {
  PanelResultRewardUI& choice = room.Add("reward choice").Add<PanelResultRewardUI>();
  const auto buttons = room.CutBottom(50).Columns(2);
  Bind(AddButton(buttons[0], "Show"), choice, "Show");
  Bind(AddButton(buttons[1], Term("Hud/Take"), ButtonLook::Main), choice, "GiveReward");
  // The buttons are already cut off, so the cells take the whole remaining height and one row of
  // two cards fills the room.
  choice.grid = AddGrid(room, room.rect.height, 2);
  choice.panelRewardExample = AddRewardCard(TemplateCell(*choice.grid));
  // AddRewardCard has to set buttonBuyVip before this line, which finds the Button through it. The
  // handler is bound on the example card itself.
  Bind(*choice.panelRewardExample->buttonBuyVip->Find<Button>(), choice, "BuyAccountVip");
  choice.panelAccountVipBuy = Off(AddIcon(room.Middle({60, 60}), "crown", Palette::Yellow)).object;
}

void AddPlacing(Area room) {
  DeathMatchEndWindow& placing = room.Add("placing").Add<DeathMatchEndWindow>();
  placing._placeInAlivePlayer = AddHudLabel(room.CutTop(56), "#3/12", 44, Palette::Yellow);
  // The calculator sits on the same object and must be stored first, because the point labels
  // below are assigned through it.
  placing._calculate = placing.object.Add<RewardCalculatetUI>();
  // The room is captured by reference, so each call takes 34 and a gap of 6 off its top and the
  // next row starts 40 lower. The order of the calls is thus the order on screen. The label
  // returned is the number at the right, not the icon.
  const auto line = [&](const char* icon, const char* points) -> Label& {
    Area row = room.CutTop(34, 6).Middle({160, 34});
    AddIcon(row.CutLeft(34), icon);
    return AddHudLabel(row, points, 24, Palette::Green, Alignment::Right);
  };
  placing._calculate->_rankPoints = line("trophy", "120");
  placing._calculate->_killPoints = line("skull", "-");
  placing._calculate->_hitPoints = line("aim", "35");

  showResaultStars& stars = placing.object.Add<showResaultStars>();
  for (const Area& place : room.Middle({170, 48}).Columns(3)) {
    // This star stays beneath the yellow one and is not put into arrStars, so when a yellow star
    // is switched off an empty place remains visible.
    AddIcon(place, "star", Palette::Key);
    stars.arrStars.emplace_back(AddIcon(place, "star", Palette::Yellow).object);
  }
}

// Stacks four plates of 52 from the top down. Each component goes on the object of its plate, so
// it is switched on and off together with everything drawn there.
void AddPopups(Area room) {
  Area verdict = Inside(AddPlate(room.CutTop(52), "team result"));
  GameResultWindow& result = verdict.parent->Add<GameResultWindow>();
  result.baseCaptured = AddIcon(verdict.CutLeft(52).Inset(8), "flag").object;
  result._resultMatch = AddHudLabel(verdict, Term("Common/TeamWin"), 30);

  Widget& fine = AddPlate(room.CutTop(52), "fine", Palette::Red);
  // The whole plate becomes a button here, while the reputation plate below has a separate one for
  // closing.
  MakeButton(fine);
  fine.object.Add<GetawayResultsUI>().fineCount = AddPriceTag(Inside(fine).Inset(60, 8), PriceLook::Cash, "250").amount;

  // The star and the close button are cut from the two ends first, and the title takes the width
  // between them.
  Area rank = Inside(AddPlate(room.CutTop(52), "reputation")).Inset(6);
  NewReputationRewardPanel& reputation = rank.parent->Add<NewReputationRewardPanel>();
  reputation.titleSprite = AddIcon(rank.CutLeft(40), "star", Palette::Yellow);
  Bind(AddIconButton(rank.CutRight(48), "close"), reputation, "Close");
  reputation.titleLabel = AddHudLabel(rank, Term("Game_Reputation/Local"));

  Widget& notice = AddPlate(room.CutTop(52), "notice");
  notice.object.Add<NoticificationUI>().messageLabel = AddHudLabel(Inside(notice).Inset(8), Term("Match/HoldFlag"));
}

void AddAchievementReward(const Area& area) {
  const PictureTile tile = AddTile(area, "Cash");
  RewardUIPanel& reward = tile.object.Add<RewardUIPanel>();
  reward.titleLabel = tile.name;
  reward.productTexture = tile.picture;
  reward.amountLabel = AddHudLabel(tile.foot, "500");
  // Both currency icons take the same place, so the coin starts hidden and only the cash shows.
  reward.cashSprite = AddIcon(At(tile.object, {0, 30}, {64, 64}), "cash", Palette::Green);
  reward.coinsSprite = Off(AddIcon(At(tile.object, {0, 30}, {64, 64}), "coin", Palette::Yellow));
  Bind(tile.button, reward, "ShowProductInMarket");
}

void AddGate(Area room) {
  GateHealthUI& gate = room.Add("gate").Add<GateHealthUI>();
  const Area bar = room.CutBottom(22);
  gate.healthBorder = AddFrame(bar, "card_outline");
  // The inset of 5 on each side leaves the fill 22 - 10 = 12 high inside its border.
  gate.healthSprite = AddFill(bar.Inset(5), Palette::Green);
  gate.imageAlive = AddIcon(room, "door", Palette::Key);
  // The three pictures of the gate are stacked in one place, and just the one for the living gate
  // is visible at the start.
  gate.imageDestroyed = Off(AddIcon(room, "close", Palette::Red));
  gate.hitImage = Off(AddIcon(room, "glow", Palette::Red));
  gate.textOverImage = AddHudLabel(room, "G1", 34);
}

void AddFollowers(Area room) {
  const ListRow row = AddRow(room.CutTop(36));
  AddScoreRow(row.object.Add<butScrollPlayersForEndPvp>(), row);
  // AddScoreRow has to run before this, as it fills the row from which the name label is read.
  Label& name = *row.object.Find<butScrollPlayers>()->labelNamePlayers;
  name.text = "Ada";

  Label& mirror = AddHudLabel(room.CutTop(30), "");
  // Text and colour both come from the name in the row above, so that label is the source and this
  // one the mirror.
  mirror.object.Add<CopyLabelText>().baseLabel = name;
  mirror.object.Add<CopyColor>().copyFrom = name;
  mirror.object.Add<InvisibleItemUI>();
  mirror.object.Add<FloatingGold>();
  // The follower takes the mirror's object as its nick, so the mirror has to exist by now.
  room.Add("follower").Add<UIFollowTarget>().nick = mirror.object;
  AddHudLabel(room.CutTop(30), "+15").object.Add<OverheadTextMessage>().liveTime = 5;

  Widget& strength = AddGroup(room.CutTop(20), "strength");
  strength.object.Add<WeaponStrengthIndicator>().fillSprite = AddGauge(Inside(strength), Palette::Orange);
  AddButton(room.CutTop(44), "Back").object.Add<ButBackToMenuInGame>();
}

}  // namespace

SCENE("Results") {
  const auto rows = Area(AddInterface(Palette::Key), Vector2{1000, 620}).Rows(2);
  Area upper = rows[0], lower = rows[1];
  // In a row 1000 wide, the cuts of 440 and 220 leave at most 340 for the third panel.
  AddRewardChoice(AddPanel(upper.CutLeft(440)));
  AddPlacing(AddPanel(upper.CutLeft(220)));
  AddPopups(AddPanel(upper));
  AddFollowers(AddPanel(lower.CutLeft(440)));
  AddAchievementReward(AddPanel(lower.CutLeft(220)).Middle({180, 200}));
  AddGate(AddPanel(lower).Middle({160, 160}));
  SceneObject::Create("parked cars").Add<StaticCarGroupIndicator>()._indicatorPrefab =
      Resources::Load<SceneObject>("Hud/ParkedCarMarker");
}
