/*
 * Checks the messages of the HUD: in what order they come, how long they stay and what hides them
 * or drops them. The tests open the HUD, put several messages in at once and let measured time
 * pass between the checks. Those times depend on how long the messages run, so a change of an
 * animation may call for other numbers here.
 */
#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "hud/messages/FlyingPointsController.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/messages/KillNotificationGrid.h"
#include "hud/messages/ManagerLabelCoins.h"
#include "hud/messages/MessageManager.h"
#include "hud/messages/MessageWindow.h"
#include "hud/scores/KillStreak.h"
#include "hud/scores/KillStreaksManagerUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/PauseWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "support/GameTest.h"
#include "support/TestHud.h"

GAME_TEST(KillFeed, ASixthLinePushesTheOldestOutUnlessThatIsFading) {
  OpenHud();
  KillNotificationController& feed = *KillNotificationController::instance;
  const auto& lines = feed._topGrid->_listNotifications;
  const auto kill = [&](int number) { feed.AddNotification(ToText(number), "", "Kill_Rifles", false, {}); };
  for (int i = 0; i < 6; ++i) kill(i);
  ASSERT_EQ(lines.size(), 5);
  EXPECT_EQ(lines.front()->_killerNick->text, "1");
  Pass(1);
  EXPECT_GT(lines.back()->object.Position().y, lines.front()->object.Position().y);

  lines.front()->Hide();
  // The oldest line is fading already and counts as leaving. No other is pushed out, and the list
  // holds six for a while.
  kill(6);
  EXPECT_EQ(lines.size(), 6);
  Pass(6.2f);
  EXPECT_TRUE(lines.empty());
  EXPECT_TRUE(feed._downGrid->_listNotifications.empty());
  // Seven lines were shown with six objects, which stay below the grid when the list is empty: the
  // object of a line pushed out is used again.
  EXPECT_EQ(feed._topGrid->_grid->object.ChildCount(), 6);
}

GAME_TEST(GameplayNotifications, ComeByPriorityAndNotOverTheResults) {
  OpenHud();
  GameplayNotificationController& news = *GameplayNotificationController::instance;
  // Lower numbers come first, whatever the order of the calls, and the two equal notices are shown
  // once: the turns are 0, 3 and 5, of 3.5 seconds each.
  for (const int priority : {5, 0, 3, 3}) news.AddTopNotification(ToText(priority), priority, {}, false);
  for (const char* text : {"0", "3", "5"}) {
    Pass(1);
    EXPECT_EQ(news.lableTop->text, text);
    EXPECT_EQ(news.lableTop->ShownAlpha(), 1);
    Pass(2.5f);
  }
  GameInfoWindow::instance->holder->SetActive(true);
  // A notice that arrives while the results are open is dropped. It does not wait for them to
  // close.
  news.AddTopNotification("unseen", 0, {});
  Pass(0.1f);
  GameInfoWindow::instance->holder->SetActive(false);
  Pass(0.1f);
  EXPECT_FALSE(news.lableTop->object.IsActive());
}

GAME_TEST(MessageManager, PlaysOneAtATimeAndAPauseHoldsUpNone) {
  OpenHud();
  MessageManager& manager = *MessageManager::instance;
  using Texts = std::vector<std::string>;
  manager.CreateMessage("rises", TypeAnimMessage::bottomToUp);
  manager.CreateMessage("zooms", TypeAnimMessage::normalMsg);
  Pass(0.5f);
  // A message has two labels with the same text, so its words are found twice.
  EXPECT_EQ(TextsBelow(manager.object), Texts(2, "rises"));
  WindowManager::instance->ShowWindow<PauseWindow>(true);
  EXPECT_EQ(manager.object.FindBelow<Label>()->ShownAlpha(), 0);
  // The pause makes the message invisible but does not stop its time: 0.5 and 2.5 seconds have
  // passed, and the second message is on.
  Pass(2.5f);
  WindowManager::instance->ShowWindow<GameTopWindow>(true);
  EXPECT_EQ(TextsBelow(manager.object), Texts(2, "zooms"));
  Pass(3);
  EXPECT_EQ(manager.object.ChildCount(), 0);
}

GAME_TEST(ManagerLabelCoins, SumsUpOneKindWhileAnotherWaits) {
  OpenHud();
  ManagerLabelCoins& coins = *ManagerLabelCoins::thisScript;
  coins.AddLabelWithCoins(-20, TypeLabelBonuse::Cash);
  coins.AddLabelWithCoins(3, TypeLabelBonuse::Gold);
  coins.AddLabelWithCoins(25, TypeLabelBonuse::Cash);
  Pass(0.7f);
  // The two amounts of cash are summed in one label, -20 and 25 to 5, although gold came between
  // them. The gold follows as a label of its own.
  EXPECT_EQ(TextsBelow(coins.object), (std::vector<std::string>{"5", "3"}));
  Pass(1.5f);
  EXPECT_EQ(coins.object.ChildCount(), 0);
}

GAME_TEST(FlyingPoints, ArriveAtTheirCounterAndLetItSwell) {
  OpenHud();
  FlyingPointsController& flying = *FlyingPointsController::instance;
  flying.AddFlyingPoints({}, PointsType::Healts, false);
  Pass(1.2f);
  EXPECT_FALSE(flying.object.FindBelow<FlyingPoints>());
  // The points are gone after 1.2 seconds, and the icon they flew to is caught while it is still
  // enlarged.
  EXPECT_GT(GameTopWindow::instance->healtsIcon->LocalScale().x, 1.1f);
}

GAME_TEST(MessageWindow, ABlindingLastsAsLongAsItIsTold) {
  OpenHud();
  MessageWindow& window = *MessageWindow::instance;
  // The reference follows the live colour of the widget, so the same name gives the value at both
  // checks.
  const float& alpha = window.blindingPanel->FindBelow<Widget>(Among::All)->color.a;
  window.SetDurationBlinding(4);
  window.ToggleBlindingPanel(true);
  // The full 4 seconds pass at full strength, and the fading comes on top of them.
  Pass(4);
  EXPECT_EQ(alpha, 1);
  Pass(0.2f + window.GetTimeToKillBlinding());
  EXPECT_EQ(alpha, 0);
}

GAME_TEST(KillStreakCards, FollowEachOtherAndNoneComesBetweenRounds) {
  OpenHud();
  KillStreaksManagerUI& cards = *KillStreaksManagerUI::instance;
  const Ref<KillStreak> streak = KillStreaksManager::instance->unitaryKillStreaks.front();
  cards.AddToQueue({streak, KillStreakUIType::Reward});
  cards.AddToQueue({streak, KillStreakUIType::Progress, 3, 5});
  Pass(3.1f);
  // The first card is still up after 3.1 seconds. The second takes its place within the next 0.3.
  EXPECT_TRUE(cards.killStreakUI->rewardContainer->IsActive());
  Pass(0.3f);
  EXPECT_EQ(cards.killStreakUI->progressLabel->text, "3 / 5");
  DefaultGameMode::OnRoundEnd();
  cards.AddToQueue({streak, KillStreakUIType::Reward});
  // A reward card stays for more than 3.1 seconds, so if this one had come at once, it would still
  // be visible after 2.6.
  Pass(2.6f);
  EXPECT_FALSE(cards.killStreakUI->object.IsActive());
}
