/*
 * Lays out the windows of a round and ties them to the modes. The HUD holds the lasting frame with
 * its buttons, level bar and waiting group, while templates add the lists, titles and banners.
 * Both take their places from ResultsRoom, so the parts fit together although they are built
 * apart. AddRoundWindow does the common work for the templates, except for the royale results,
 * which have no lists. The settings asset names the start and end window of the modes that have
 * rounds.
 */
#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Scores.h"
#include "content/hud/Words.h"
#include "content/modes/Mode.h"
#include "content/progression/RewardTiles.h"
#include "content/ui/Ui.h"
#include "engine/localisation/LocalisedLabel.h"
#include "foundation/TypeGame.h"
#include "hud/results/RAVLOEndWindow.h"
#include "hud/results/TeamResult.h"
#include "hud/scores/PlayerInfoUI.h"
#include "hud/scores/PlayersInfoScroll.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameWindow.h"
#include "hud/windows/GameWindowSettings.h"
#include "hud/windows/StartGameWindow.h"
#include "lobby/profile/LevelUI.h"
#include "match/rounds/CountPlayers.h"
#include "modes/royale/JumpHud.h"
#include "net/matchmaking/RoomButtons.h"
#include "progression/rewards/RewardUI.h"
#include "world/audio/SoundPlayers.h"

using ZAV::UI::Animation::EaseType;
using ZAV::UI::Animation::TweenSettings;

// The screen before and after a round: its frame and buttons in the HUD, and a template for what each game type shows.
namespace {

constexpr float tall = 720;
constexpr float low = 520;     // over it the arena is seen, and how the round went
constexpr float lowest = 440;  // and how others play on

// The lower edge stays at -360 whatever the height, so a lower window loses its top: 720 reaches
// up to 360, 520 to 160 and 440 to 80. That is why the buttons in the foot fit windows of
// different heights.
Area WindowArea(SceneObject& parent, float height) { return {parent, Rect{-480, -tall / 2, 960, height}}; }

/// The same for the buttons, which stand in every window's foot, and for the templates.
struct ResultsRoom {
  Area head, lists, rewards, level, buttons;

  // Cuts the head off first, then the foot, and leaves the rest to the lists. Of the foot's 104,
  // its right part gives 64 to the buttons and 8 to a gap, so 32 remain for the level.
  static ResultsRoom On(SceneObject& parent, float height = tall) {
    Area room = WindowArea(parent, height);
    const Area head = room.CutTop(64, 0);
    room = room.Inset(18, 14);
    Area foot = room.CutBottom(104);
    Area right = foot.CutRight(432);  // which leaves room for four rewards
    const Area buttons = right.CutBottom(64, 8);
    // By now room is what the lists get and foot is what the rewards get. The order has to match
    // the fields: they share one type, so a mix-up would still compile.
    return {head, room, foot, right, buttons};
  }
};

// Builds the pattern row of a list. The cuts from the right come before the name, which takes
// whatever width is left.
PlayerInfoPanel& AddResultRow(const Area& area) {
  const ListRow back = AddRow(area);
  PlayerInfoPanel& row = back.object.Add<PlayerInfoPanel>();
  Widget& tint = AddGroup(Inside(back.back), "tint");
  // Fades what lies within the group, so backdround can be given a full color and still look
  // faint.
  tint.color.a = 0.3f;
  row.backdround = AddFrame(Inside(tint), "card");
  row._myPlayer = AddFrame(Inside(back.back), "card_outline", Palette::Yellow).object;

  Area room = Inside(back.back).Inset(8, 2);
  const Area place = room.CutLeft(36, 8);
  row.placeLabel = AddHudLabel(place, "1");
  // The medals share the place of the number and start switched off.
  row._firstPlace = Off(AddIcon(place, "medal", Palette::Yellow)).object;
  row._secondPlace = Off(AddIcon(place, "medal", Palette::Snow)).object;
  row._thiedPlace = Off(AddIcon(place, "medal", Palette::Orange)).object;
  // Cut first, so it is the rightmost figure, with stateLabel1 to its left.
  row.stateLabel2 = AddHudLabel(room.CutRight(84, 0), "");
  row.stateLabel1 = AddHudLabel(room.CutRight(84, 0), "");
  const Area marks = room.CutRight(40, 4);
  row.nameLabel = AddHudLabel(room, "", 22, Palette::Text, Alignment::Left);
  AddFriendMarks(row, marks);
  return row;
}

/// What the figures of its rows are, from the right.
using Headings = std::vector<const char*>;

// Builds one list with its headings and a pattern row, and returns the scroll that fills it. The
// window is passed for the sake of its headings of kills, which are collected there.
PlayersInfoScroll& AddResultList(GameWindow& window, Area area, const std::string& title, const Color& color,
                                 const Headings& headings) {
  Area head = area.CutTop(28, 2).Inset(12, 0);
  head.CutRight(18, 0);
  // Headings are cut from the right, 84 wide and without a gap like the figures in the rows. With
  // {"Hud/Kills", "Hud/Score"} the kills stand over stateLabel2 and the score over stateLabel1.
  for (const std::string_view term : headings) {
    Label& heading = AddHudLabel(head.CutRight(84, 0), Term(std::string(term)), 18, Palette::QuietText);
    // With two teams the window gets two of these, one per list. Other terms, such as
    // "Ball/Goals", are not collected.
    if (term == "Hud/Kills") window._pointsHeadings.push_back(heading.object.Find<LocalisedLabel>());
  }
  AddHudLabel(head, Term(title), 20, color, Alignment::Left);

  const List list = AddList(area, 47);
  SceneObject& grid = list.grid.object;
  grid.SetLocalPosition(grid.LocalPosition() + Vector3::Up * 4);  // as a list rests once it was scrolled
  PlayersInfoScroll& scroll = list.view.object.Add<PlayersInfoScroll>();
  scroll.grid = list.grid;
  scroll.playerInfoPanel = AddResultRow(TemplateCell(list.grid));
  return scroll;
}

void AddResultsFrame(SceneObject& root, float height, const Color& head) {
  // The depths build up from the veil of the HUD at Results - 2, over this frame at - 1 and the
  // HUD's buttons at Results, to the content of the window at + 1. At a higher depth the frame
  // would cover the buttons.
  SceneObject& frame = AddLayer(root, "frame", HudDepth::Results - 1);
  const Area room = WindowArea(frame, height);
  // A negative inset lets the shadow stand out by 22 on each side.
  AddFrame(room.Inset(-22), "shadow");
  AddFrame(room, "panel", Palette::Ink);
  AddFrame(ResultsRoom::On(frame, height).head, "tab", head);
}

enum class Lists : uint8_t { One, TwoTeams };
enum class Moment : uint8_t { Start, End };

// Builds what the windows with lists have in common and returns the window for the caller to add
// to. Count chooses the component that counts players, and endHeight matters at the end of a round
// alone.
template <typename Count = CountPlayers>
GameWindow& AddRoundWindow(SceneObject& root, Lists lists, Moment moment,
                           Headings headings = {"Hud/Kills", "Hud/Score"}, float endHeight = low) {
  AddInterfacePanel(root, HudDepth::Results + 1);
  GameWindow& window = root.Add<GameWindow>();
  const bool isEnd = moment == Moment::End;
  const float height = isEnd ? endHeight : tall;
  AddResultsFrame(root, height, isEnd ? Palette::Card : Palette::Blue);
  ResultsRoom room = ResultsRoom::On(root, height);
  // Before a round there are no results, so the columns go without headings.
  if (!isEnd) headings.clear();
  if (lists == Lists::One) {
    // A single list counts as the player's own team, and _enemyTeamLeaderboard stays unset.
    window._myTeamLeaderboard = AddResultList(window, room.lists, "Hud/Player", Palette::QuietText, headings);
  } else {
    const auto columns = room.lists.Columns(2);
    window._myTeamLeaderboard = AddResultList(window, columns[0], "Hud/YourTeam", Palette::Cyan, headings);
    window._enemyTeamLeaderboard = AddResultList(window, columns[1], "Hud/OtherTeam", Palette::Orange, headings);
  }
  // Rewards belong to the end. Before a round the waiting group of the HUD uses this part of the
  // foot.
  if (isEnd) window._rewardPanel = AddRewardPanel(room.rewards, true);

  // Of the 110, the icon takes 32 and the present number 36, which leaves 42 for the maximum. The
  // alignments make the two numbers meet.
  Area count = room.head.Inset(24, 14).CutRight(110);
  AddIcon(count.CutLeft(32, 0), "people");
  window._countLabel = root.Add<Count>();
  window._countLabel->_labelCountPlayer = AddHudLabel(count.CutLeft(36, 0), "", 24, Palette::Text, Alignment::Right);
  window._countLabel->_labelMaxPlayer = AddHudLabel(count, "", 24, Palette::Text, Alignment::Left);
  return window;
}

// The height must be the one the window was built with, or the title misses the head.
void AddRoundTitle(SceneObject& root, const std::string& term, float height = tall) {
  AddHudLabel(ResultsRoom::On(root, height).head.Middle({480, 52}), Term(term), 38);
}

/// Over the arena.
Label& AddBanner(SceneObject& parent, const std::string& term, float size, const Color& color) {
  // Clears a window of height low, whose top is at 160: at size 84 the banner is 100 high and ends
  // at 236 - 50 = 186.
  Label& banner = AddHudLabel(At(parent, {0, 236}, {940, size + 16}), Term(term), size, color);
  banner.effect = TextEffect::Outline;
  banner.effectColor = Palette::Ink;
  return banner;
}

Label& AddTriumph(SceneObject& parent, const std::string& term) {
  Label& banner = AddBanner(parent, term, 84, Palette::Yellow);
  TweenSettings spring = ScaleTo(banner.object, 1, 0.25f);
  // Shrinks from 1.6 to full size, and with this easing runs slightly past it before it settles.
  spring.easeType = EaseType::EaseOutBack;
  spring.changeStartVector = true;
  spring.startVector = Vector3::One * 1.6f;
  Animate(banner.object, {spring});
  return banner;
}

// Counts on the height low, so use it with windows that keep the default end height. Within the
// plate, 184 less 68 for either score leaves 48 for the colon.
void AddFinalScore(GameWindow& window) {
  const Area head = ResultsRoom::On(window.object, low).head;
  Area room = Inside(AddPlate(head.Inset(14, 8).Middle({200, 48}), "score")).Inset(8, 2);
  window._score = room.parent->Add<TDMscore>();
  window._score->myTamScoreLabel = AddHudLabel(room.CutLeft(68, 0), "0", 30, Palette::Cyan);
  window._score->enemyTeamScoreLabel = AddHudLabel(room.CutRight(68, 0), "0", 30, Palette::Orange);
  AddHudLabel(room, ":", 30);
}

// Takes the left 344 of the head. That ends at 368, short of the score plate, which begins at 380.
ZombiePlayerInfoUI& AddSurvival(SceneObject& root) {
  Area room = ResultsRoom::On(root, low).head.Inset(24, 14).CutLeft(344);
  ZombiePlayerInfoUI& info = root.Add<ZombiePlayerInfoUI>();
  AddHudLabel(room.CutLeft(126), Term("Hud/Survived"), 19, Palette::QuietText, Alignment::Left);
  info._surviveTime = AddHudLabel(room.CutLeft(70), "", 24, Palette::Text, Alignment::Left);
  // Starts switched off and is handed over as a container, so both figures appear together.
  Area bitten = Inside(Off(AddGroup(room.CutLeft(110), "bitten")));
  info._containerHumanKills = bitten.parent;
  info._humanKills = AddHudLabel(bitten.CutLeft(32, 0), "");
  info._zombieKills = AddHudLabel(bitten.CutRight(32, 0), "");
  return info;
}

/// His place, and below it what he is paid for.
void AddRoyaleReward(RAVLOEndWindow& end, const Area& area) {
  Area room = Inside(AddGroup(area, "reward"));
  end._containerReward = room.parent;
  end._placeInAlivePlayer = AddHudLabel(room.CutTop(110), "", 84);
  RewardCalculatetUI& cash = room.parent->Add<RewardCalculatetUI>();
  end._calculate = cash;
  // Each call cuts the next 50 and a gap of 8 from room, so the order of the calls is the order on
  // the screen. It returns the middle of the line, where the caller may put a figure; the row for
  // damage leaves it empty.
  const auto row = [&](const char* term, Ref<Label>& points) {
    Area line = Inside(AddFrame(room.CutTop(50, 8).Middle({560, 50}), "card", Palette::Card)).Inset(18, 6);
    AddIcon(line.CutRight(34), "cash", Palette::Green);
    points = AddHudLabel(line.CutRight(90), "", 26);
    AddHudLabel(line.CutLeft(200), Term(term), 24, Palette::QuietText, Alignment::Left);
    return line;
  };
  end._rank = AddHudLabel(row("Royale/Place", cash._rankPoints), "", 26);
  end._kill = AddHudLabel(row("Hud/Kills", cash._killPoints), "", 26);
  row("Royale/Damage", cash._hitPoints);
}

LevelUI& AddLevelProgress(const Area& area) {
  // The group starts switched off. The HUD keeps its object as levelUI, through which it can be
  // shown.
  Area room = Inside(Off(AddGroup(area, "level")));
  LevelUI& level = room.parent->Add<LevelUI>();
  AddHudLabel(room.CutLeft(90, 0), Term("Lobby_LevelUp/3d_map_level"), 20, Palette::QuietText, Alignment::Left);
  level.levelLabel = AddHudLabel(room.CutLeft(44), "", 26, Palette::Yellow);
  AddFrame(room.Inset(0, 3), "card", Palette::Key);
  level.expirianceBar = AddGauge(room.Inset(0, 3), Palette::Green);
  level.expirianceLabel = AddHudLabel(room, "", 18);
  return level;
}

}  // namespace

// --- Templates ---

TEMPLATE("GameWindow/OneListStart") {
  AddRoundWindow(root, Lists::One, Moment::Start);
  AddRoundTitle(root, "Hud/GetReady");
}

TEMPLATE("GameWindow/TwoListsStart") {
  AddRoundWindow(root, Lists::TwoTeams, Moment::Start);
  AddRoundTitle(root, "Hud/GetReady");
}

TEMPLATE("GameWindow/OneList") {
  AddRoundWindow(root, Lists::One, Moment::End);
  AddBanner(root, "Hud/RoundOver", 64, Palette::Text);
}

TEMPLATE("GameWindow/Race") {
  // The lower window has its title in the head in place of a banner, and its one heading stands
  // over stateLabel2.
  AddRoundWindow(root, Lists::One, Moment::End, {"Race/Time"}, lowest);
  AddRoundTitle(root, "Race/Finished", lowest);
}

// Serves the team modes, which differ in their headings. The three outcomes start switched off,
// and TDMResultWindow holds them to show the one that applies.
void BuildTeamResults(SceneObject& root, const Headings& headings) {
  GameWindow& window = AddRoundWindow(root, Lists::TwoTeams, Moment::End, headings);
  AddFinalScore(window);
  TDMResultWindow& banner = root.Add<TDMResultWindow>();
  banner._winnerPanel = Off(SceneObject::Create("victory", &root));
  AddTriumph(*banner._winnerPanel, "Common/TeamWin");
  // Lies with the triumph in one panel, so a victory also turns the head blue. The depth of -1
  // keeps it behind the score and the count.
  AddFrame(ResultsRoom::On(*banner._winnerPanel, low).head, "tab", Palette::Blue).depth = -1;
  banner._losePanel = Off(AddBanner(root, "Common/TeamLose", 64, Palette::QuietText)).object;
  banner._drawPanel = Off(AddBanner(root, "Common/TeamDraw", 64, Palette::Text)).object;
  window._windowResult = banner;
}

TEMPLATE("GameWindow/TwoLists") { BuildTeamResults(root, {"Hud/Kills", "Hud/Score"}); }
TEMPLATE("GameWindow/Ball") { BuildTeamResults(root, {"Ball/Goals", "Hud/Score"}); }

TEMPLATE("GameWindow/Zombies") {
  GameWindow& window = AddRoundWindow(root, Lists::TwoTeams, Moment::End);
  AddFinalScore(window);
  // The three banners share one place over the arena and start switched off, so no more than one
  // should be shown.
  ZombieResultWindow& banner = root.Add<ZombieResultWindow>();
  banner._zombieWin = Off(AddTriumph(root, "Hud/ZombiesWin")).object;
  banner._humanWin = Off(AddTriumph(root, "Hud/HumansWin")).object;
  banner._drawWin = Off(AddBanner(root, "Common/TeamDraw", 64, Palette::Text)).object;
  window._windowResult = banner;
  window._playerInfoUI = AddSurvival(root);
}

TEMPLATE("GameWindow/RoyaleStart") {
  AddRoundWindow<CountPlayerRavlo>(root, Lists::One, Moment::Start);
  AddRoundTitle(root, "Hud/GetReady");
  const ResultsRoom room = ResultsRoom::On(root);
  ButtonPlayAlone& alone = root.Add<ButtonPlayAlone>();
  // Stands in the right half of the buttons, where the frame has its own for playing on and
  // starting.
  alone.button = Off(Bind(AddButton(room.buttons.Columns(2)[1], Term("Royale/PlayAlone")), alone, "OnClick")).object;
  ButtonOtherMode& way = root.Add<ButtonOtherMode>();
  Button& others = AddButton(room.lists.Middle({480, 56}), Term("Hud/OtherModes"), ButtonLook::Main, "people");
  way.button = Off(Bind(others, way, "OnClick")).object;
  // Finds the counter that AddRoundWindow put on the root, so it has to come after that call, with
  // the same type.
  root.Find<CountPlayerRavlo>()->_labelWaitPlayer = AddHudLabel(room.rewards, "", 22, Palette::Yellow);
}

// Shows one player's result in place of lists, so it sets up the panel, frame and window itself.
// RAVLOPlayerInfoUI is what the window knows, and it passes on to RAVLOEndWindow.
TEMPLATE("GameWindow/Royale") {
  AddInterfacePanel(root, HudDepth::Results + 1);
  AddResultsFrame(root, tall, Palette::Blue);
  GameWindow& window = root.Add<GameWindow>();
  RAVLOEndWindow& end = root.Add<RAVLOEndWindow>();
  RAVLOPlayerInfoUI& info = root.Add<RAVLOPlayerInfoUI>();
  info.ravloEndWindow = end;
  window._playerInfoUI = info;

  ResultsRoom room = ResultsRoom::On(root);
  end._resultLabel = AddHudLabel(room.head.Inset(20, 6), "", 36);
  window._rewardPanel = AddRewardPanel(room.rewards, true);
  // The name is cut from the top and the button from the bottom before the reward gets the rest.
  // Built earlier, the reward would lie under them.
  end._playerName = AddHudLabel(room.lists.CutTop(56), "", 34, Palette::Yellow);
  Button& watch =
      AddButton(room.lists.CutBottom(72, 12).Middle({380, 72}), Term("Royale/Watch"), ButtonLook::Good, "eye");
  end.spectatorButton = Bind(watch, end, "EnterSpectatorMode").object;
  AddRoyaleReward(end, room.lists);
}

// A mode without rounds gets no entry. The names in mode.windows have to match those of the
// templates.
ASSET(GameWindowSettings, "GameWindow/GameWindow") {
  for (const Mode& mode : Modes())
    if (mode.HasRounds())
      asset._listSettings.push_back({mode.type, true, true, mode.windows.start, "", mode.windows.end, ""});
}

// --- The frame ---

HUD_PIECE(HudLayer::Screens) {
  GameInfoWindow& info = *hud.info;
  SceneObject& holder = AddLayer(info.object, "results", HudDepth::Results);
  info.holder = holder;
  AddVeil(AddLayer(holder, "behind", HudDepth::Results - 2)).color.a = 0.35f;
  // Uses the full height, yet its foot also fits the lower windows, since they share the lower
  // edge.
  const ResultsRoom room = ResultsRoom::On(holder);

  const auto places = room.buttons.Columns(2);
  info.lobbyButton =
      Bind(AddButton(places[0], Term("Hud/ToLobby"), ButtonLook::Plain, "home"), info, "BackToLobby").object;
  info.restartButton =
      Off(Bind(AddButton(places[1], Term("Hud/PlayOn"), ButtonLook::Main, "play"), info, "RestartGame")).object;
  // Shares its place with the restart button. Both start switched off, and one at a time may be
  // shown.
  info.hidebutton = Off(Bind(AddButton(places[1], Term("Hud/Start"), ButtonLook::Main, "play"), info, "Hide")).object;

  info.levelUI = AddLevelProgress(room.level).object;

  Area waiting = Inside(AddGroup(room.rewards, "waiting"));
  // Limits the group to the types of modes that wait for players.
  OnlyIn(*waiting.parent, TypesOfModes([](const Mode& mode) { return mode.waitsForPlayers; }));
  info.KastilButtonObject =
      Bind(AddIconButton(waiting.CutRight(66).Middle({66, 66}), "clock"), info, "KastilStartTimer").object;
  info.labelToStart = waiting.Add("players to start").Add<LabelCountPlayerToStart>();
  // Takes the size that waiting has left after the clock button was cut off, so the cut must come
  // first.
  info.labelToStart->_countPlayer = AddHudLabel({info.labelToStart->object, waiting.Size()}, "");

  Sprite& spinner = Off(AddRing(room.head.Middle({40, 40}), Palette::White));
  // Moves the ring right of the title: it begins at 280 - 20 = 260, and the title's box ends at
  // 240.
  spinner.object.SetLocalPosition(spinner.object.LocalPosition() + Vector3{280, 0, 0});
  // The gap in the ring makes its turning visible.
  spinner.fillAmount = 0.7f;
  info.loadAnimation = spinner.object;
}

HUD_PIECE(HudLayer::Messages) {
  // Lies over the content of the round windows, which is at Results + 1.
  StartGameWindow& start = AddLayer(hud.root, "countdown", HudDepth::Results + 5).Add<StartGameWindow>();
  start.holder = SceneObject::Create("figures", &start.object);
  start.timerLabelStartRace = AddHudLabel(At(*start.holder, {0, 150}, {300, 130}), "", 110, Palette::Yellow);
  start.timerLabelStartRace->object.Add<CountdownSound>().figures = start.timerLabelStartRace;
  // Beside the title of the window that lists who is there, or beside the clock.
  start.timerLabelFindPlayers = AddHudLabel(At(*start.holder, {205, 328}, {80, 52}), "", 42);
}
