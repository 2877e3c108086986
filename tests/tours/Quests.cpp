/*
 * Lives through days of quests and of the marathon by moving the clock forward, and checks every
 * payment to the coin. Balances are read just before the event in question and compared with exact
 * sums, so a missing payment fails as surely as a double one. Windows come one after the other:
 * the quest rewards have to be taken before the marathon's award can be tapped. Days also end
 * during a match or while the game is closed, so the tours depend on progress being stored across
 * Kill, Quit and Restart.
 */
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "missions/weekly/WeeklyQuest.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "support/TourFighting.h"
#include "support/TourShopping.h"

namespace {

// Three windows use the same button, so each control also names the window it is in.
const OnScreen takeInWindow = OnScreen("Hud/Take").In("rewards"), takeAward = OnScreen("Hud/Take").In("marathon"),
               takeForTask = OnScreen("Hud/Take").In("tasks");

// Given to a new player as his stored state, so that the tours know which week of quests he gets.
// The argument is not needed.
void PlayFirstStepsNext(const std::string&) {
  ZAVStorage::Set<std::string>(WeeklyQuestController::WEEKLY_QUEST_CURRENT_ID_KEY, "Sharpshooter", true);
}

int Today() { return WeeklyQuestController::instance->CurrentDayQuest()->GetNumDayQuest(); }
int TasksDone() { return WeeklyQuestController::instance->CurrentDayQuest()->CountCompleteQuest(); }

}  // namespace

/// Ada does a day's quests in the shop and in a match, and is paid once, however her game ends.
TOUR(Quests) {
  Player ada = tour.Veteran({.stored = PlayFirstStepsNext});
  ada.GoToLobby();
  tour.Wait(3);
  ada.Picture("lobby");
  ada.Tap("Quests/Title");
  ada.Picture("first day");
  ada.Tap(OnScreen("close").In("quests"));

  ada.Tap("Market/Title");
  OpenShopFolder(ada, "Supplies", "Grenades");
  ada.Tap("buy");
  EXPECT_EQ(ada.Ask(TasksDone), 1);

  // Changed start options take hold with the restart that follows.
  ada.Start().room = "quests";
  ada.Restart();
  Player bob = tour.Veteran({.room = "quests"});
  for (int i = 0; i < 3; ++i) {
    Face(tour, ada, bob);
    // Asserted and not merely expected, since without these shots the counts of finished tasks
    // below would mean nothing.
    ASSERT_TRUE(ShootAt(ada, bob));
    tour.Wait(0.5);
  }
  EXPECT_EQ(ada.Ask(TasksDone), 2);
  SitOutRound(tour, ada);
  EXPECT_EQ(ada.Ask(TasksDone), 3);
  bob.Quit();

  ada.Kill();
  ada.Start().room = "";
  ada.Start().language = "ru";
  ada.Restart();
  ada.GoToLobby();
  ada.Tap("Quests/Title");
  const int before = ada.Ask(settings::CashCount);
  ada.Picture("done");
  ada.Tap(takeForTask);
  ada.Picture("paid");
  ada.Tap(takeInWindow);
  EXPECT_EQ(ada.Ask(settings::CashCount), before + 120);

  // The rest is paid when the day ends.
  tour.SkipHours(25);
  ada.WaitFor(takeInWindow);
  ada.Picture("next day");
  // One task of 120 was taken by hand; the end of the day adds the other two and 300 for the whole
  // day, which makes 660. The window is still open, so the money does not wait for the tap.
  EXPECT_EQ(ada.Ask(settings::CashCount), before + 3 * 120 + 300);
  EXPECT_EQ(ada.Ask(Today), 2);
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  tour.Wait(4);
  // The game was killed with that window open. It must not come back, and the sum below shows that
  // its 660 were not paid again.
  EXPECT_FALSE(ada.Sees(takeInWindow));
  constexpr int forComingBack = 500;  // an award of its own
  EXPECT_EQ(ada.Ask(settings::CashCount), before + 3 * 120 + 300 + forComingBack);
  EXPECT_EQ(ada.Ask(Today), 2);

  ada.Tap(takeAward);
  tour.SkipHours(24);
  ada.Tap(takeAward);
  EXPECT_EQ(ada.Ask(Today), 2) << "a flag holds her place";
  ada.Tap("Quests/Title");
  ada.Picture("after a missed day");
}

/// A whole week. Its days end in the lobby, in a match and while the game is closed, and each pays once.
TOUR(QuestWeek) {
  Player ada = tour.Veteran({.stored = PlayFirstStepsNext});
  ada.GoToLobby();
  tour.Wait(2);
  const auto money = [] { return std::pair(settings::CashCount(), settings::MonetBCount()); };
  // Day, cash and gold. The 660 of the first day are three tasks of 120 and 300 for the day. Only
  // the first row names its type, and the others take it over.
  for (const auto& [day, cash, gold] :
       {std::tuple(1, 660, 0), {2, 360, 0}, {3, 360, 5}, {4, 360, 0}, {5, 360, 8}, {6, 360, 0}, {7, 360, 0}}) {
    EXPECT_EQ(ada.Ask(Today), day);
    if (day == 2) ada.GoIntoMatch();
    if (day == 3) {
      tour.SkipHours(24);
      ada.Tap(takeAward);
      EXPECT_EQ(ada.Ask(Today), day) << "a flag holds her place";
    }
    ada.Read([] { WeeklyQuestController::instance->ForceCompleteAllTasksInCurrentDay(); });
    // Read after the tasks are completed, so only what the end of the day brings is counted, and
    // before the kill on day 4, as a closed game cannot be asked.
    const auto before = ada.Ask(money);
    if (day == 4) ada.Kill();
    tour.SkipHours(24);
    // Opened again only after the day has passed, so the payment has to be made up for at the
    // start.
    if (day == 4) ada.Restart();
    if (day == 2) {
      ada.Tap("pause");
      ada.Tap("Hud/Leave");
    }
    ada.WaitFor(takeInWindow);
    // Compared before either window is tapped. The marathon's award taken below thus falls into
    // the next day's starting balance and not into this day's sum.
    EXPECT_EQ(ada.Ask(money), std::pair(before.first + cash, before.second + gold)) << "day " << day;
    ada.Tap(takeInWindow);
    ada.Tap(takeAward);
  }
  EXPECT_EQ(ada.Ask(Today), 1);
  ada.Tap("Quests/Title");
  ada.Picture("the next week");
}

/// Bob comes back day after day, and misses some.
TOUR(Marathon) {
  Player bob = tour.Graduate();
  bob.GoToLobby();
  tour.Wait(4);
  bob.Picture("a newcomer's lobby");
  EXPECT_FALSE(bob.Sees(takeAward)) << "it has only begun";

  bob.Read([] { WeeklyQuestController::instance->ForceCompleteAllTasksInCurrentDay(); });
  const auto cash = [&] { return bob.Ask(settings::CashCount); };
  tour.SkipHours(25);
  bob.WaitFor(takeInWindow);
  tour.Wait(3);
  EXPECT_FALSE(bob.Sees(takeAward)) << "one window after the other";
  // The quests' money is already in by the time their window shows, which leaves only the award of
  // 500 in the difference.
  int before = cash();
  bob.Tap(takeInWindow);
  bob.WaitFor(takeAward);
  tour.Wait(1);
  bob.Picture("first award");
  bob.Tap(OnScreen("award").In("super days"));
  bob.Picture("about a special day");
  bob.Tap(OnScreen("close").In("about the award"));
  bob.Tap(takeAward);
  EXPECT_EQ(cash(), before + 500);

  bob.Read([] { WeeklyQuestController::instance->ForceCompleteAllTasksInCurrentDay(); });
  bob.Quit();
  bob.Start().language = "ru";
  tour.SkipHours(10 * 24);
  bob.Restart();
  bob.WaitFor(takeInWindow);
  before = cash();
  bob.Tap(takeInWindow);
  bob.WaitFor(takeAward);
  tour.Wait(1);
  bob.Picture("second award");
  // The second award is left untaken. Its 500 must be there all the same after the restart,
  // without the window showing again.
  bob.Kill();
  bob.Restart();
  bob.GoToLobby();
  tour.Wait(4);
  EXPECT_FALSE(bob.Sees(takeAward)) << "it was today's";
  EXPECT_EQ(cash(), before + 500);

  const int gold = bob.Ask(settings::MonetBCount);
  tour.SkipHours(25);
  bob.WaitFor(takeAward);
  // The third award, 30 in gold, is on the screen when he is taken into a match, and must not be
  // lost by that.
  bob.Read([] { controllerMenu::thisScript->playOfflineMode(); });  // as his party's leader may take him along
  bob.WaitForSpawn();
  EXPECT_EQ(bob.Ask(settings::MonetBCount), gold + 30);
}
