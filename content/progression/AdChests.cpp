/*
 * Sets up the chests that players get for watching videos, and the free chest beside them. One
 * table of gifts feeds both the settings, which reach the manager as JSON, and the odds shown to
 * the player, so the two agree. The lobby piece adds the manager and the chest UI to the menu,
 * then builds the buttons and windows and hands their parts to the UI, which the buttons call by
 * the names of its operations.
 */
#include "content/progression/AdChests.h"

#include <vector>

#include "content/Builder.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/progression/RewardTiles.h"
#include "content/texts/Texts.h"
#include "lobby/controllerMenu.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "progression/adverts/AdChestManager.h"
#include "progression/adverts/AdChestUI.h"
#include "progression/gacha/GotchaShowButton.h"

namespace {

constexpr int minute = 60, hour = 60 * minute;

// One possible content of the free chest. The weights are printed as percentages, so a change to
// one has to be balanced in the others: 60 + 30 + 10.
struct FreeGift {
  int weight;  // all together 100
  RewardGroups group;
  int amount;
};
constexpr FreeGift freeGifts[] = {
    {60, RewardGroups::Cash, 200}, {30, RewardGroups::Cash, 500}, {10, RewardGroups::Coins, 5}};

/// So that nobody has to guess what he may get.
std::string FreeChestOdds(const std::string& cash, const std::string& gold) {
  // Gives "200 cash (60%), 500 cash (30%), 5 gold (10%)" for the English words; the comma is left
  // out before the first gift.
  std::string odds;
  for (const FreeGift& gift : freeGifts)
    odds += Join(odds.empty() ? "" : ", ", gift.amount, " ", gift.group == RewardGroups::Cash ? cash : gold, " (",
                 gift.weight, "%)");
  return odds;
}

Json SetOf(const std::vector<Reward>& rewards) {
  Json list = Json::array();
  for (const Reward& reward : rewards) list.push_back(reward.ToJson());
  return {{"rewards", list}};
}

// Each inner list of rewards becomes a set of its own in viewRewards. The pause is in seconds.
Json ChestFor(const char* name, int pause, const std::vector<std::vector<Reward>>& sets) {
  Json list = Json::array();
  for (const auto& set : sets) list.push_back(SetOf(set));
  return {{"name", name}, {"coolDownSeconds", pause}, {"viewRewards", list}};
}

Reward Cash(int amount) { return {RewardGroups::Cash, "", amount}; }
Reward Gold(int amount) { return {RewardGroups::Coins, "", amount}; }

}  // namespace

// Each gift becomes a free chest of its own, all with the same name and a pause of four hours,
// told apart by probability and reward. The chain holds the three video chests with pauses of 300,
// 900 and 1800 seconds.
Json AdChestSettings() {
  Json free = Json::array();
  for (const FreeGift& gift : freeGifts) {
    // The braces stand for a list of sets, a set and a reward: one set with a single reward.
    Json chest = ChestFor("Free", 4 * hour, {{{gift.group, "", gift.amount}}});
    chest["probability"] = gift.weight;
    free.push_back(chest);
  }
  const Json chain = Json::array({
      ChestFor("Wooden", 5 * minute, {{Cash(150)}, {Cash(250)}}),
      ChestFor("Silver", 15 * minute, {{Cash(300)}, {Cash(200), Gold(2)}}),
      ChestFor("Golden", 30 * minute, {{Cash(400)}, {Cash(500), Gold(5)}}),
  });
  return {{"totalRefreshSeconds", 6 * hour}, {"chestList", chain}, {"freeChestList", free}};
}

// --- In the lobby ---

namespace {

// Builds a button with two backgrounds in the same place, of which the inactive one shows at
// first. The title is the key of a text, and the operation is the name of what the button calls on
// the chests.
AdChestButton& AddFreeButton(const Area& area, const char* name, const char* title, const std::string& picture,
                             AdChestUI& chests, const char* operation) {
  Widget& back = AddGroup(area, name);
  AdChestButton& button = back.object.Add<AdChestButton>();
  button.activeBG = Off(AddFrame(Inside(back), "button", Palette::DarkGreen)).object;
  button.inactiveBG = AddFrame(Inside(back), "button", Palette::Ink).object;
  Area room = Inside(back).Inset(12, 6);
  // Each cut takes its part away from the room: 48 for the icon on the left, then 130 for the
  // state on the right. The title gets what remains, so it has to come last.
  Image& icon = AddImage(room.CutLeft(48), picture);
  icon.keepsAspect = true;
  button.texture = icon.object;
  const Area state = room.CutRight(130);
  button.coolDownLabel = AddHudLabel(state, "", 22, Palette::Yellow);
  button.buttonText = AddLabel(state, "");
  AddLabel(room, Term(title), TextLook::Body, Alignment::Left).maxLines = button.buttonText->maxLines = 1;
  Bind(MakeButton(back), chests, operation);
  return button;
}

RewardsGrid& AddPaidWindow(LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("paid by a chest", 545);
  RewardsGrid& rewards = screen.Add<RewardsGrid>();
  Window window = AddWindow(screen, "", {560, 380});
  rewards.title = window.title;
  Button& take = AddButton(window.content.CutBottom(64).Middle({260, 64}), Term("Hud/Take"), ButtonLook::Main);
  // Closing the window does the same as taking the rewards, so both ways out run OkButton.
  for (Button* button : {&take, &window.close}) Bind(*button, rewards, "OkButton");
  window.close.object.Add<CloseOnEscape>();
  // The tiles fill what the button has left of the content, so the button must be cut off first.
  AddRewardTiles(rewards, window.content);
  return rewards;
}

// Shows what the next video brings. Hide closes it, while the button to watch calls the chests
// themselves, not this window.
AdChestNextAdUI& AddNextVideoWindow(LobbyScreen& lobby, AdChestUI& chests) {
  SceneObject& screen = lobby.AddScreen("next video", 542);
  AdChestNextAdUI& next = screen.Add<AdChestNextAdUI>();
  Window window = AddWindow(screen, "", {640, 470});
  next.title = window.title;
  Bind(window.close, next, "Hide").object.Add<CloseOnEscape>();

  Area room = window.content;
  const Area answer = room.CutBottom(64).Middle({260, 64});
  Button& watch = Bind(AddButton(answer, Term("Common/Key_0012"), ButtonLook::Good, "play"), chests, "ShowAd");
  next.showAdButton = watch.object;
  // Lies in the same place as the button to watch and starts hidden, so just one of the two is to
  // be shown at a time.
  next.OKButton = Off(Bind(AddButton(answer, Term("Lobby/Ok")), next, "Hide")).object;
  Label& odds = AddLabel(room.CutBottom(52), Term("AdChests/Odds"), TextLook::Small);
  odds.color = Palette::QuietText;

  // Both backgrounds cover the whole room, including the strip that the countdown takes from it
  // afterwards. Green shows at first.
  next.bgRed = Off(AddFrame(room, "card", Palette::Red.WithAlpha(0.3f))).object;
  next.bgGreen = AddFrame(room, "card", Palette::Green.WithAlpha(0.3f)).object;
  next.coolDownLabel = AddHudLabel(room.CutTop(44, 0), "", 28, Palette::White);
  next.nextAdRewards = screen.Add<RewardsGrid>();
  AddRewardTiles(*next.nextAdRewards, room);
  return next;
}

// A dialog with a single button. Its text starts empty, and the label is handed over to be filled
// with the message.
AdChestMessageWindow& AddChestMessage(LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("message of a chest", 548);
  AdChestMessageWindow& message = screen.Add<AdChestMessageWindow>();
  const Dialog dialog = AddDialog(screen, Term("Chests/Title"), "", {Term("Lobby/Ok")});
  dialog.CloseWith(message, "Hide");
  dialog.close.object.Add<CloseOnEscape>();
  message.messageLabel = dialog.text;
  return message;
}

}  // namespace

LOBBY_PIECE(21) {
  AdChestManager& manager = lobby.menu.object.Add<AdChestManager>();
  // The settings go in as text, straight after the manager is added and before the chest UI
  // exists.
  manager.ApplySettingsJson(WriteJson(AdChestSettings()));
  AdChestUI& chests = lobby.menu.object.Add<AdChestUI>();
  // The group that holds both buttons starts hidden.
  chests.buttons = Off(SceneObject::Create("free chests", &lobby.root));
  const std::vector<Area> halves = Area(*chests.buttons, freeChestsSize).Columns(2, 8);
  chests.adChestButton =
      AddFreeButton(halves[0], "video chest", "AdChests/Film", "AtlasShopGuns/Closed_Chest_Golden", chests, "ShowAd");
  chests.freeChestButton = AddFreeButton(halves[1], "free chest", "AdChests/Free", "AtlasShopGuns/Closed_Chest_Wooden",
                                         chests, "OpenFreeChest");
  // The button for the chests must already stand in the menu column when this piece runs, since
  // the result of the search is used without a check. The search includes parts that are switched
  // off.
  const Button& entry = *lobby.menuColumn.object.FindBelow<GotchaShowButton>(Among::All)->object.Find<Button>();
  // What is hidden and handed over is the parent of the badge's label, so the mark appears and
  // goes as a whole.
  chests.freeChestMark = Off(*AddBadge(Inside(*entry.target)).object.Parent());
  chests.adRewardUI = AddPaidWindow(lobby);
  chests.nextAdUI = AddNextVideoWindow(lobby, chests);
  chests.messageWindow = AddChestMessage(lobby);
}

TEXTS("AdChests") {
  text("Film", "Chest for a video", "Сундук за ролик");
  text("Free", "Free chest", "Бесплатный сундук");
  text("Adds", "And the chest for videos brings", "И ещё сундук за ролик принёс");
  // The odds are put together from the table of gifts in both languages, so a changed gift needs
  // no change here.
  text("Odds", Join("The free chest holds one of these: ", FreeChestOdds("cash", "gold"), "."),
       Join("В бесплатном сундуке что-то одно: ", FreeChestOdds("наличных", "золота"), "."));
}
