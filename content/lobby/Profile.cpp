/*
 * Builds the windows about the player: the question for a name, a proposed name, the statistics by
 * mode, the profile with its charts, and the message of a new level. Every window follows one
 * pattern: a controller is added, widgets are cut out of the window's content, and the labels and
 * fields are stored in the controller, which fills them later. Buttons and fields reach it through
 * operations bound by name. The names and statistics are lobby pieces, while the profile and the
 * new level are templates of their own.
 */
#include <array>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/lobby/Questions.h"
#include "content/missions/AchievementPanels.h"
#include "content/missions/Story.h"
#include "content/modes/Mode.h"
#include "content/progression/HiddenPackages.h"
#include "content/progression/RewardTiles.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/sound/AudioClip.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/layout/Grid.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/LevelUI.h"
#include "lobby/profile/Nicknames.h"
#include "lobby/profile/PlayerProfile.h"
#include "lobby/profile/PlayerProfileUI.h"
#include "lobby/profile/ProfilePanelUI.h"
#include "lobby/scene/MenuButtons.h"
#include "lobby/widgets/SelectableButton.h"
#include "missions/achievements/AchivmentProfilePanel.h"
#include "progression/rewards/PakageSettingsList.h"
#include "progression/rewards/RewardUI.h"
#include "progression/rewards/RewardsGrid.h"
#include "tutorial/hints/AfterTutorial.h"

/// Who the player is: his name, his statistics, his life's counters, and a new level.
namespace {

/// A number under its name. Answers its label.
Label& AddFigure(const Area& area, const std::string& icon, const std::string& term,
                 const Color& color = Palette::Yellow) {
  // The caption is cut from the bottom and the icon from the top, so the number gets the middle,
  // whatever the height. Its "0" stands until a controller sets the text.
  Area room = AddCard(area);
  AddLabel(room.CutBottom(44, 2), Term("Profile/" + term), TextLook::Small);
  AddIcon(room.CutTop(40, 2), icon, color);
  return AddLabel(room, "0", TextLook::Title);
}

InputField& AddNameField(Area area) {
  InputField& field = AddInput(area, "");
  field.object.name = "name";
  // The fields of the question, the proposal, the statistics and the profile all come from here,
  // so one limit holds for them all.
  field.maxLength = PlayerProfile::LongestName;
  field.label->fontSize = 28;
  // Narrowing by 40 and moving by 20 to the left keeps the left edge and frees 40 at the right for
  // the pen. A centred label from -150 to 150 then reaches from -150 to 110.
  field.label->width -= 40;
  field.label->object.SetLocalPosition({-20, 0, 0});
  AddIcon(area.CutRight(56).Inset(14), "edit", Palette::QuietText);
  return field;
}

// --- Names ---

SceneObject& AddNameQuestion(const LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("name entry", 150);
  PlayerNameUI& entry = screen.Add<PlayerNameUI>();
  // First and last names are separate lists and need not be equally long: the Russian ones have 8
  // and 9 entries, so each list needs an index of its own. The Russian words are all masculine, so
  // that any pair agrees in gender. Keep to that when adding some.
  entry.firstNamesEN = {"Brave", "Swift", "Lucky", "Silent", "Wild", "Iron", "Sunny", "Clever", "Mighty", "Frosty"};
  entry.LastNamesEN = {"Fox", "Ranger", "Falcon", "Brick", "Scout", "Badger", "Pilot", "Tiger", "Comet", "Otter"};
  entry.firstNamesRUS = {"Храбрый", "Быстрый", "Везучий", "Тихий", "Дикий", "Железный", "Хитрый", "Могучий"};
  entry.LastNamesRUS = {"Лис", "Следопыт", "Сокол", "Кирпич", "Барсук", "Пилот", "Тигр", "Бобр", "Енот"};

  Window window = AddLobbyWindow(screen, Term("Profile/AskName"), {620, 340});
  Bind(window.close, entry, "Exit");
  AddLabel(window.content.CutTop(40), Term("Profile/NameHint"), TextLook::Small);
  Area line = window.content.CutTop(68);
  // The dice-like button is cut off first, and the field takes the rest of the line.
  Bind(AddIconButton(line.CutRight(72), "refresh"), entry, "GenerateRandomName");
  entry.uiInput = AddNameField(line);
  // Submitting the field and pressing Done lead to the same operation, so both ways of finishing
  // behave alike.
  Bind(entry.uiInput->onSubmit, entry, "SaveName");
  Bind(AddButton(window.content.CutBottom(72).Middle({300, 72}), Term("Profile/Done"), ButtonLook::Main), entry,
       "SaveName");
  return screen;
}

}  // namespace

// Stands outside the unnamed namespaces, so other files can fill a window of their own with it.
// The caller must set windowNickName before, because it is dereferenced at once. AddNameProposal
// does so with a lobby screen.
void FillNameProposal(WindowMessageNickName& names) {
  const Window window = AddWindow(*names.windowNickName, Term("Profile/AskName"), {680, 320});
  // Without the closing cross the player leaves by one of the answers.
  window.close.object.SetActive(false);

  // Two views share the whole content: the proposal with its three answers, and the typing of an
  // own name, which starts hidden. "ClickButtonCreateNewNick" and "ClickBack" are the ways between
  // them, so both views are kept in the controller.
  Area proposal = AddSwitchable(window.content, "proposal");
  names.proposalView = proposal.parent;
  const std::vector<Area> answers = proposal.CutBottom(68).Columns(3);
  Bind(AddButton(answers[0], Term("Profile/Another"), ButtonLook::Plain, "refresh"), names, "buttonRandom");
  Bind(AddButton(answers[1], Term("Profile/MyOwn"), ButtonLook::Plain, "edit"), names, "ClickButtonCreateNewNick");
  Bind(AddButton(answers[2], Term("Profile/Done"), ButtonLook::Main), names, "ClickButtonNotChange");
  names.nicknameLabel = AddLabel(AddCard(proposal), "", TextLook::Title);

  Area typing = AddSwitchable(window.content, "typing", false);
  names.typingView = typing.parent;
  const std::vector<Area> ends = typing.CutBottom(68).Columns(2);
  Bind(AddButton(ends[0], Term("Lobby/Back")), names, "ClickBack");
  // This button is kept as well as bound, so the controller can also change its state. Submitting
  // the field calls the same operation.
  names.buttonRdy = Bind(AddButton(ends[1], Term("Profile/Done"), ButtonLook::Main), names, "ClickRdy");
  names.myNickName = AddNameField(typing.CutTop(68));
  Bind(names.myNickName->onSubmit, names, "ClickRdy");
  names.labelError = AddLabel(typing, Term("Common/wrongNickName")).object;
}

namespace {

void AddNameProposal(const LobbyScreen& lobby) {
  WindowMessageNickName& names = lobby.menu.object.Add<WindowMessageNickName>();
  names.windowNickName = lobby.AddScreen("name proposal", 151);
  FillNameProposal(names);
}

// --- Statistics ---

void AddStatistics(const LobbyScreen& lobby) {
  PlayerProfileUI& ui = lobby.menu.object.Add<PlayerProfileUI>();
  // The name question is a screen with a controller of its own. The statistics only keep its
  // object.
  ui.playerName = AddNameQuestion(lobby);
  ui.playerProfile = lobby.AddScreen("statistics");
  Window window = AddLobbyWindow(*ui.playerProfile, Term("Profile/Statistics"));
  Bind(window.close, ui, "CloseProfile");

  Area head = window.content.CutTop(64, 16);
  // Cut from the right: first the button for copying, then the number beside it. The name's field
  // gets what is left.
  Bind(AddButton(head.CutRight(190), Term("Profile/Copy")), ui, "CopyID");
  ui.playerIDLabel = AddLabel(head.CutRight(220), "", TextLook::Body, Alignment::Right);
  ui.playerNameInput = AddNameField(head);
  Bind(ui.playerNameInput->onSubmit, ui, "OnSubmitPlayerName");

  std::vector<Mode> modes = PlayedModes();
  // A mode without an operation has no statistics to show, and its tab would have nothing to call.
  // The list is a copy, so removing and sorting don't touch the modes themselves.
  std::erase_if(modes, [](const Mode& mode) { return mode.statistics.operation.empty(); });
  // This sort doesn't keep the order of equal elements, so give each mode a place of its own if
  // the order of the tabs matters.
  std::ranges::sort(modes, {}, [](const Mode& mode) { return mode.statistics.place; });
  std::vector<Caption> titles;
  for (const Mode& mode : modes) titles.push_back(Term(Join("Common/", mode.type)));
  const std::vector<Choice> tabs = AddTabBar(window.content.CutTop(56, 16), titles);
  ui.gameTypeButtonController = MakeSelectionGroup(window.object, tabs);
  // Tab i belongs to mode i, because the titles were made from the list already filtered and
  // sorted. Changing the list after the titles are built would bind tabs to the wrong mode.
  for (std::size_t i = 0; i < modes.size(); ++i) Bind(tabs[i].button, ui, modes[i].statistics.operation);

  // Two rows of five: plain counts above, the best result and the ratios below in another colour.
  const std::vector<Area> rows = window.content.Rows(2), counts = rows[0].Columns(5), more = rows[1].Columns(5);
  ui.roundsCount = AddFigure(counts[0], "flag", "Rounds");
  ui.winsCount = AddFigure(counts[1], "trophy", "Wins");
  ui.top5reultCount = AddFigure(counts[2], "medal", "Top5");
  ui.killsCount = AddFigure(counts[3], "skull", "Kills");
  ui.headshotsCount = AddFigure(counts[4], "aim", "Headshots");
  ui.maxKillsCount = AddFigure(more[0], "crown", "MostKills", Palette::Cyan);
  ui.winRatingCount = AddFigure(more[1], "trophy", "WinRate", Palette::Cyan);
  ui.top5RatioCount = AddFigure(more[2], "medal", "Top5Rate", Palette::Cyan);
  ui.killRatingCount = AddFigure(more[3], "skull", "KillRate", Palette::Cyan);
  ui.kdRatioCount = AddFigure(more[4], "heart", "KillsPerDeath", Palette::Cyan);
}

ShareChart AddChart(const Area& area, const std::string& title, const std::vector<std::string>& kinds,
                    const std::string& hint) {
  // One colour for each kind, so a chart can have at most five. The vehicles of the profile use
  // them all.
  constexpr std::array colors{Palette::Yellow, Palette::Cyan, Palette::Green, Palette::Pink, Palette::Violet};
  Area room = AddCard(area);
  AddLabel(room.CutTop(36, 4), Term("Profile/" + title));
  const Area disc = room.CutTop(168, 8);
  AddIcon(disc, "round", Palette::Key);

  ShareChart chart;
  // The hint and the legend take the same room, and the chart keeps both objects so that one can
  // stand in for the other.
  Area instead = AddSwitchable(room, "hint"), legend = AddSwitchable(room, "legend");
  AddLabel(instead.CutTop(70), Term("Profile/" + hint), TextLook::Small);
  chart.hint = instead.parent;
  chart.legend = legend.parent;
  for (std::size_t i = 0; i < kinds.size(); ++i) {
    // All shares are discs of the same size and place, and a later one lies behind. It shows only
    // where it reaches further than those before it: with fills of 0.5 and 0.8 from the same
    // start, the second is seen from 0.5 to 0.8.
    Sprite& share = AddRing(disc, colors[i]);
    share.sprite = "round";
    if (i > 0) share.object.SetSiblingIndex(chart.shares.back()->object.SiblingIndex());  // behind the one before
    chart.shares.emplace_back(share);
    // Each line of the legend is 30 high, without a gap. Colour and number are cut from the two
    // ends, and the name takes the middle.
    Area line = legend.CutTop(30, 0).Inset(10, 0);
    AddIcon(line.CutLeft(16), "round", colors[i]);
    chart.labels.emplace_back(AddLabel(line.CutRight(70), "0", TextLook::Body, Alignment::Right));
    AddLabel(line, Term("Profile/" + kinds[i]), TextLook::Small, Alignment::Left);
  }
  // Covers the middle with the card's own colour and so turns the discs into a ring. Of 168 an
  // inset of 28 leaves a hole of 112, in which the total of 96 by 40 has room. It must come after
  // the shares.
  AddIcon(disc.Inset(28), "round", Palette::Card);
  chart.total = AddLabel(disc.Middle({96, 40}), "0", TextLook::Heading);
  return chart;
}

Sprite& AddExperienceBar(const Area& area) {
  AddFrame(area, "pill", Palette::Card);
  // Answers the fill, not the frame, since that is the part that changes with the experience. The
  // inset leaves a rim of the pill around it.
  return AddFill(area.Inset(8, 6), Palette::Green);
}

void AddGeneralPage(ProfilePanelUI& panel, Area page) {
  Area head = page.CutTop(150, 16);
  const Area badge = head.CutLeft(150, 20);
  AddIcon(badge, "round", Palette::Yellow);
  // The blue disc is 8 smaller on each side, so the yellow one stays visible as a rim.
  AddIcon(badge.Inset(8), "round", Palette::Blue);
  LevelUI& level = page.parent->Add<LevelUI>();
  level.levelLabel = AddLabel(badge.Inset(24), "", TextLook::Title);
  level.levelLabel->fontSize = 68;

  // Of 150 the inset leaves 126. The name takes 68 and a gap of 16, so 42 remain for the bar and
  // the label laid over it.
  head = head.Inset(0, 12);
  PanelProffileName& name = panel.object.Add<PanelProffileName>();
  name.input = AddNameField(head.CutTop(68, 16));
  Bind(name.input->onSubmit, name, "SaveNameProfile");
  // The bar comes before its label, which would otherwise be hidden behind it.
  level.expirianceBar = AddExperienceBar(head);
  level.expirianceLabel = Outlined(AddLabel(head, ""));

  const std::vector<Area> figures = page.Columns(6);
  panel.totalTimePlayed = AddFigure(figures[0], "clock", "TimePlayed", Palette::Cyan);
  panel.totalTimePlayed->fontSize = 28;
  panel.cashEarned = AddFigure(figures[1], "cash", "CashEarned", Palette::Green);
  panel.cashSpent = AddFigure(figures[2], "shop", "CashSpent", Palette::Orange);
  panel.hidenCoinsCountLabel = AddFigure(figures[3], "coin", "HiddenCoins");
  panel.jobsLabel = AddFigure(figures[4], "flag", "Missions");
  panel.playerIdLable = AddFigure(figures[5], "person", "Id");
}

}  // namespace

LOBBY_PIECE(70) {
  lobby.AddSmallButton(lobby.menuRow, "medal", Term("Profile/Statistics")).object.Add<ShowPlayerProfile>();
  // The controller goes onto the menu's object, while the button above carries a component of its
  // own instead of being bound to it.
  AddStatistics(lobby);
  AddNameProposal(lobby);
}

TEMPLATE("Prefabs/Lobby/PanelProffile") {
  ProfileCounters& counters = root.Add<ProfileCounters>();
  // The totals are taken from the story and the list of packages when the template is built, so a
  // new mission is counted without a change here.
  counters.allMissions = static_cast<int>(StoryMissions().size());
  counters.pakageLists = Resources::Load<PakageSettingsListsHolder>(hiddenPackages);
  ProfilePanelUI& panel = root.Add<ProfilePanelUI>();
  const Window window = AddLobbyWindow(root, Term("Profile/Title"));
  window.close.object.Add<butBackAndSaveProfile>();
  const std::vector<Area> pages = AddPages(window.content, {Term("Profile/General"), Term("Profile/Achievements"),
                                                            Term("Profile/Online"), Term("Profile/Offline")});
  AddGeneralPage(panel, pages[0]);
  // The row's height comes from the achievements' own constant, so the list and the example row
  // built for it stay in step.
  const List achievements = AddList(pages[1], achievementRowHeight);
  panel.achivmentsGrid = achievements.grid;
  panel.achivmentExample = AddAchievementRow(TemplateCell(achievements.grid));

  // The order given here becomes the order of the shares and labels in a chart, so whoever fills
  // them must use the same one. Both charts of destroyed vehicles read this one list.
  const std::vector<std::string> vehicles{"Cars", "Tanks", "Helicopters", "Boats", "Bikes"};
  const std::vector<Area> online = pages[2].Columns(3), offline = pages[3].Columns(2);
  panel.kills = AddChart(online[0], "Kills", {"InMatches", "InCity"}, "OnlineHint");
  panel.wins = AddChart(online[1], "Wins", {"InMatches", "InCity"}, "OnlineHint");
  panel.destroyedOnline = AddChart(online[2], "Destroyed", vehicles, "OnlineHint");
  panel.destroyedOffline = AddChart(offline[0], "Destroyed", vehicles, "OfflineHint");
  panel.killdOffline = AddChart(offline[1], "Kills", {"Cops", "Citizens", "Bandits", "Zombies"}, "OfflineHint");
}

TEMPLATE("LevelSystem/LevelUpUI") {
  AddInterfacePanel(root, 160);
  LevelUpUI& ui = root.Add<LevelUpUI>();
  ui._levelUpSound = Resources::Load<AudioClip>("Sounds/Interface/LevelUp");
  Window window = AddLobbyWindow(root, Term("Profile/LevelUp"), {680, 620});
  // The cross and the large button do the same, so there is only one way for the window to end.
  Bind(window.close, ui, "Hide");
  Bind(AddButton(window.content.CutBottom(72).Middle({300, 72}), Term("Profile/Great"), ButtonLook::Main), ui, "Hide");

  const Area badge = window.content.CutTop(210);
  // The glow reaches 40 beyond the badge on each side. It is added first, so that star and number
  // lie on top of it.
  AddIcon(badge.Inset(-40), "glow", Palette::Yellow.WithAlpha(0.6f));
  Sprite& star = AddIcon(badge, "star", Palette::Yellow);
  ui.levelLabel = Outlined(AddLabel(badge.Middle({90, 76}), "", TextLook::Title));
  ui.levelLabel->fontSize = 60;
  const Area bar = window.content.CutTop(40, 16).Inset(40, 0);
  ui.expirianceBar = AddExperienceBar(bar);
  ui.expirianceLabel = Outlined(AddLabel(bar, ""));

  // The tiles get a group around them, so that the component at the end can be handed the whole
  // row as one widget.
  Widget& rewards = AddGroup(window.content.Middle({600, 150}), "rewards");
  const List tiles = AddSideList(Inside(rewards), 150);
  ui.rewardPanel = tiles.grid.object.Add<RewardPanelUI>();
  // The panel sits on the grid's own object and gets one example tile, as the other lists do.
  ui.rewardPanel->grid = tiles.grid;
  ui.rewardPanel->exampleReward = AddRewardTile(TemplateCell(tiles.grid));

  // Refers to the title, the tiles, the star and the number made above, so it has to be filled
  // after them.
  LevelUpAfterTutorial& flight = root.Add<LevelUpAfterTutorial>();
  flight.levelUpLabel = window.title;
  flight.rewardPanel = rewards;
  flight.blockShotSprite = star;
  flight.levelLabelHolder = ui.levelLabel;
}
