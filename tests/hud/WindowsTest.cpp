/*
 * Checks how windows replace one another and what the larger ones show: the end of a round, the
 * score list, the start countdown, the messages at the top and the leaving of a match. The first
 * test uses small windows of its own that write their hooks into a shared text, so the exact order
 * of showing and hiding can be compared. The others open the real HUD. What belongs to the end of
 * a round appears only after the delay of StaticCamerasController, and the tests wait it out
 * before they look for a GameWindow.
 */
#include "controls/spectating/StaticCamerasController.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetPlayer.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/storage/settings.h"
#include "hud/markers/UITagManager.h"
#include "hud/scores/PlayersInfoScroll.h"
#include "hud/windows/BaseWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/GameWindow.h"
#include "hud/windows/PauseButtons.h"
#include "hud/windows/PauseWindow.h"
#include "hud/windows/StartGameWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathmatchGameMode.h"
#include "match/objectives/GameTypeRulesControlPoints.h"
#include "match/rounds/MatchResultParams.h"
#include "match/rounds/PlayerInfoPanelParams.h"
#include "progression/rewards/Reward.h"
#include "progression/rewards/RewardsGrid.h"
#include "store/adverts/VideoAdWrapper.h"
#include "support/GameTest.h"
#include "support/TestHud.h"

namespace {

// The record of hooks: a plus for shown, a minus for hidden, then the window's letter. It is
// shared by all three windows and has to be emptied between two phases of a test. Each thread has
// its own.
thread_local std::string hooks;

// The letter makes each window a type of its own, which is needed because ShowWindow picks a
// window by its type.
template <char letter>
struct NotingWindow : BaseWindow {
  // Does nothing unless a test sets it, so OnPreShow can call it without asking. It runs inside
  // the call that shows the window.
  std::function<void()> beforeShowing = [] {};

  void OnPreShow(const Value&) override {
    hooks += {'+', letter};
    beforeShowing();
  }
  void OnHide() override { hooks += {'-', letter}; }
};
using WindowA = NotingWindow<'A'>;
using WindowB = NotingWindow<'B'>;
using WindowC = NotingWindow<'C'>;

}  // namespace

DESCRIBE(WindowA, BaseWindow) {}
DESCRIBE(WindowB, BaseWindow) {}
DESCRIBE(WindowC, BaseWindow) {}

GAME_TEST(WindowManager, HidesTheOthersAndLetsAWindowBringItsCompanions) {
  SceneObject& root = SceneObject::Create("hud");
  WindowA& a = SceneObject::Create("a", &root).Add<WindowA>();
  SceneObject::Create("b", &root).Add<WindowB>();
  WindowC& c = SceneObject::Create("c", &root).Add<WindowC>();
  // Added after its three windows, so they are already below it when it begins.
  WindowManager& windows = root.Add<WindowManager>();
  windows.HideAllWindow();
  // A second call must write nothing, because windows that are already hidden are not told again.
  windows.HideAllWindow();
  EXPECT_EQ(std::exchange(hooks, ""), "-A-B-C");
  EXPECT_FALSE(windows.GetTopWindow());

  // C brings A and B while it is itself being shown. The outer call must neither hide these
  // companions afterwards nor lose C as the top window to one of them.
  c.beforeShowing = [&] {
    windows.ShowWindow<WindowA>();
    windows.ShowWindow<WindowB>();
  };
  windows.ShowWindow<WindowC>(true);
  EXPECT_EQ(windows.GetTopWindow().Get(), &c);
  windows.ShowWindow<PauseWindow>(true);  // there is none
  windows.ShowWindow<WindowB>(true);
  // C comes with A and B and hides nobody. The call for the absent window leaves no trace, so the
  // others are not hidden for nothing. Then B is shown alone: A and C go, while B, which was
  // already there, is not hidden but gets its OnPreShow once more.
  EXPECT_EQ(hooks, "+C+A+B-A-C+B");
  EXPECT_FALSE(a.object.IsActive());
}

GAME_TEST(GameTopWindow, LinesKeepTheirTimeAndAWarningIsNotProlonged) {
  OpenHud();
  GameTopWindow& top = *GameTopWindow::instance;
  // Two clocks are tested side by side: the lines that move down as new ones arrive, and the
  // warning, which has a single label.
  top.AddAndShowNextMessage("first", 0);
  top.ShowMessages("one");
  Pass(1.5f);
  top.AddAndShowNextMessage("second", 0);
  top.ShowMessages("two");
  EXPECT_EQ(top.lbWarning->text, "two");
  Pass(0.6f);
  // At 2.1 seconds the warning is gone, though its text was replaced at 1.5. New words take over
  // what is left of the old time.
  EXPECT_FALSE(top.lbWarning->object.IsActive());
  Pass(2.7f);
  // The first line is still there at 4.8 seconds and gone at 5.2. The second, which came 1.5
  // seconds later, stays, so moving to another label does not change when a line ends.
  EXPECT_EQ(top.lbMessage2->text, "first");
  Pass(0.4f);
  EXPECT_EQ(top.lbMessage2->text, "");
  EXPECT_EQ(top.lbMessage1->text, "second");

  top.AddAndShowNextMessage("Bob", 0, 2);
  for (const char* line : {"a", "b", "c", "d"}) top.AddAndShowNextMessage(line, 0, 1);
  // The last argument tells the speakers apart. The four lines of speaker 1 push out one another,
  // so only the newest two remain, d above c, and the one line of speaker 2 keeps its place.
  EXPECT_EQ(top.lbMessage1->text + top.lbMessage2->text + top.lbMessage3->text, "dcBob") << "one speaks all the time";
}

GAME_TEST(GameInfoWindow, WhatIsToldBeforeItsWindowComesIsAppliedOnce) {
  OpenHud();
  GameInfoWindow& info = *GameInfoWindow::instance;
  // Reward and result arrive a second before the window is even asked for, so they have to be kept
  // until it is created.
  info.ShowReward({{RewardGroups::Cash, "", 70}});
  info.SaveMatchResult(TDMResult::Winner);
  Pass(1);
  info.ShowEndGameWindow();
  Pass(StaticCamerasController::Delay() + 0.3f);
  const Ref<GameWindow> first = info.holder->FindBelow<GameWindow>();
  EXPECT_EQ(first->saveResult, TDMResult::Winner);
  EXPECT_EQ(TextsBelow(first->_rewardPanel->grid->object), std::vector<std::string>{"70"});
  // The button comes later than the window: it is off 0.3 seconds after the delay and on a second
  // later.
  EXPECT_FALSE(info.restartButton->IsActive());
  Pass(1);
  EXPECT_TRUE(info.restartButton->IsActive());

  OpenHud();  // the next match
  GameInfoWindow::instance->ShowEndGameWindow();
  Pass(StaticCamerasController::Delay() + 0.3f);
  // The reference turns empty once the old window is destroyed with its HUD. The new window must
  // begin with no result, or the winner of the last match would be shown again.
  EXPECT_FALSE(first);
  EXPECT_EQ(GameInfoWindow::instance->holder->FindBelow<GameWindow>()->saveResult, TDMResult::None);
}

GAME_TEST(GameInfoWindow, ItsHeadingsAreThoseOfTheRoundThatIsOver) {
  OpenHud();
  GameController::instance->SetCurrentGameMode(std::make_shared<DeathmatchGameMode>());
  GameTypeRulesController& rules = SceneObject::Create("rules").Add<GameTypeRulesController>();
  Steps(1);
  SceneObject& hill = SceneObject::Create("hill");
  rules.SetCurrentRule(hill.Add<GameTypeRulesSingleControl>());
  GameInfoWindow::instance->ShowEndGameWindow();
  // The rule's object is gone before the delay is over and the window is built, so the headings
  // must be settled when ShowEndGameWindow is called, not when the window appears.
  DestroyNow(hill);  // the master draws the rule of the next round at once
  Pass(StaticCamerasController::Delay() + 0.3f);
  const std::vector<std::string> texts = TextsBelow(*GameInfoWindow::instance->holder);
  EXPECT_EQ(std::ranges::count(texts, "Flag"), 1);
  EXPECT_EQ(std::ranges::count(texts, "Kills"), 0);
}

GAME_TEST(GameWindow, ShowsThePlayerHimselfHoweverLongItsListIs) {
  OpenHud();
  GameInfoWindow::instance->ShowEndGameWindow();
  Pass(StaticCamerasController::Delay() + 0.3f);
  GameWindow& window = *GameInfoWindow::instance->holder->FindBelow<GameWindow>();
  const PlayersInfoScroll& list = *window._myTeamLeaderboard;
  for (const int mine : {1, 12, 30}) {
    // The others get numbers from 101 upwards to keep them apart from the player's own. He stands
    // first, in the middle and last in turn.
    GameWindow::Rows rows;
    for (int place = 1; place <= 30; ++place)
      rows.push_back({.place = place, .netOwnerId = place == mine ? NetPlayer::Me().Number() : 100 + place});
    window.SetLeaderboardInfo("Hud/Kills", rows, std::nullopt);
    Pass(0.1f);
    const SceneObject& row = list.playerInfoPanelList[mine - 1]->object;
    const Rect room = list.object.Find<Panel>()->Region();
    // Takes the row's position as its middle and asks for half a cell less 4 on either side, so a
    // row may be cut by a few units at the edge but not more.
    const float middle = list.object.PointToLocal(row.Position()).y, half = list.grid->cellHeight / 2 - 4;
    EXPECT_GE(middle - half, room.y - 1) << mine;
    EXPECT_LE(middle + half, room.y + room.height + 1) << mine;
  }
}

GAME_TEST(GameWindow, LeavesTheListWhereHeReadsItWhileOthersComeAndGo) {
  OpenHud();
  GameInfoWindow::instance->ShowEndGameWindow();
  Pass(StaticCamerasController::Delay() + 0.3f);
  GameWindow& window = *GameInfoWindow::instance->holder->FindBelow<GameWindow>();
  ScrollView& list = *window._myTeamLeaderboard->object.Find<ScrollView>();
  // The number of rows changes each time, as when players join and leave, while the player stays
  // in first place.
  for (const int players : {29, 30, 28}) {
    GameWindow::Rows rows{{.place = 1, .netOwnerId = NetPlayer::Me().Number()}};
    for (int place = 2; place <= players; ++place) rows.push_back({.place = place, .netOwnerId = 100 + place});
    window.SetLeaderboardInfo("Hud/Kills", rows, std::nullopt);
    Pass(0.3f);
    // The first time the list opens at the top, where he stands. After that it was dragged to the
    // middle at the end of the round before, and filling it anew must not move it back to him.
    EXPECT_NEAR(list.verticalBar->Value(), players == 29 ? 0 : 0.5f, 0.05f) << players;
    list.SetDragAmount(0, 0.5f);
    Pass(0.3f);
  }
}

GAME_TEST(StartGameWindow, CountsDownWhileTheGameStandsStill) {
  OpenHud();
  // With a time scale of 0 a countdown in game time would never move, so this one has to run on
  // real time.
  Clock::SetTimeScale(0);
  StartGameWindow& window = *StartGameWindow::instance;
  window.StartTimer(3, false);
  Pass(0.5f);
  // The looks fall in the middle of each second, at 0.5, 1.5, 2.5 and 3.5, so a small error in
  // time cannot change the figure.
  for (const char* figure : {"2", "1", "GO!", ""}) {
    EXPECT_EQ(window.timerLabelStartRace->text, figure);
    Pass(1);
  }
  window.StartTimer(130, true);
  Steps(1);
  EXPECT_FALSE(window.holder->IsActive());
}

GAME_TEST(UITagManager, ShowsAgainOnlyWhatItHid) {
  // Each object carries both tags and differs only in being on or off to begin with.
  const auto tagged = [](bool isActive) -> SceneObject& {
    SceneObject& object = SceneObject::Create("control");
    object.Add<UITaggedOject>().uiTag = UITag::DisableOn_Spectator | UITag::DisableOn_Resurrection;
    object.SetActive(isActive);
    return object;
  };
  SceneObject &shown = tagged(true), &hidden = tagged(false);
  UITagManager& tags = UITagManager::instance();
  // Two tags asked for in one call match nothing here, although the objects carry both. Nothing is
  // switched off, which the next call relies on.
  EXPECT_TRUE(tags.ToggleUIobjects(UITag::DisableOn_Spectator | UITag::DisableOn_Resurrection, false).empty());
  // The answer lists what this call has switched off. Handing it back when switching on keeps the
  // control that was off before from appearing.
  const auto changed = tags.ToggleUIobjects(UITag::DisableOn_Spectator, false);
  EXPECT_FALSE(shown.IsActive());
  tags.ToggleUIobjects(UITag::DisableOn_Spectator, true, changed);
  EXPECT_TRUE(shown.IsActive());
  EXPECT_FALSE(hidden.IsActive());
}

GAME_TEST(PauseWindow, LeavingTellsTheAdvertisementsWhatWasLeft) {
  OpenHud();
  VideoAdWrapper& adverts = SceneObject::Create("adverts").Add<VideoAdWrapper>();
  // Offline play counts as the adventure. Online, a deathmatch counts as PvP and a team match as
  // the sandbox.
  for (const auto& [isOffline, type, location] : {std::tuple(true, TypeGame::deathmath, ADSLocation::LeaveAdventure),
                                                  {false, TypeGame::deathmath, ADSLocation::LeavePvp},
                                                  {false, TypeGame::TDM, ADSLocation::LeaveSandbox}}) {
    settings::SetOfflineMode(isOffline);
    // Set anew for each case, so that the 0 below proves that leaving has cleared it.
    settings::cashCountForAnalytics = 5;
    GameController::instance->curTypeGame = type;
    butExitToMenu::GoToLobby();
    EXPECT_EQ(adverts.leaveLocation, location);
    EXPECT_EQ(settings::cashCountForAnalytics, 0);
  }
}
