/*
 * Plays the weekly quest through days, restarts and changed clocks, and checks which day it stands
 * at and what it pays. A fixture builds the controller with two lines of four days in a lobby, a
 * test moves the server's clock, lets a few steps run so that the controller notices, and then
 * completes the present day. What a quest remembers lies in the storage, so a new fixture goes on
 * where the last one was destroyed. The last test leaves the controller out and feeds match, shop
 * and chest events to a quest directly.
 */
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductComsumable.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/outside/LocalNotifications.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "match/rounds/DefaultGameMode.h"
#include "missions/weekly/WeeklyQuest.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "modes/mechs/WalkingRobotsGameMode.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/maps/BoilerManager.h"
#include "progression/adverts/AdChestManager.h"
#include "store/notifications/PushNotificationsController.h"
#include "support/ServerClock.h"

namespace {

// A whole number of days since 1970, 22,061 of them, so seconds added to it read as the time of
// day in UTC.
constexpr int monday = 1'906'070'400;  // 27 May 2030, 0:00

WeeklyDayTaskConfig Matches(int count) {
  return {.taskType = WeeklyDayTaskType::playMatch, .maxProgress = count, .taskReward = {RewardGroups::Cash, "", 10}};
}

/// Four days of one match; the third is a checkpoint.
WeeklyQuestBoilerConfig Line(const char* id) {
  WeeklyQuestConfig quest;
  // A day pays 10 for its task and 100 for itself, 110 together. Index 2 is the third day.
  for (int day = 0; day < 4; ++day) quest.dayQuests.push_back({{Matches(1)}, {RewardGroups::Cash, "", 100}, day == 2});
  return {id, {quest}};
}

/// A run of the game in its lobby.
struct Run {
  Run() {
    SceneObject& lobby = SceneObject::Create("lobby");
    lobby.SetActive(false);
    controllerMenu::thisScript = lobby.Add<controllerMenu>();
    // The lines must be there before the first steps, in which the controller looks for its quest.
    // The member has been created before this body runs.
    quests._weeklyConfigQuests = {Line("one"), Line("two")};
    Steps(3);
  }
  // Removes the controller at once, so that the next run in the same test starts from the storage
  // alone.
  ~Run() { DestroyNow(quests.object); }

  /// And takes what it pays, so that no window opens.
  void DoDay() {
    // One finished match completes the single task of the day, and only then is there something
    // due. A current quest is needed.
    DefaultGameMode::OnRoundEndResultParams({.typeGame = TypeGame::TDM, .place = 2});
    RewardsList paid;
    quests.CurrentDayQuest()->PayWhatIsDue(paid);
  }
  int Day() { return quests.CurrentDayQuest()->GetNumDayQuest(); }
  std::string Id() { return ZAVStorage::Get<std::string>(WeeklyQuestController::WEEKLY_QUEST_CURRENT_ID_KEY); }

  WeeklyQuestController& quests = SceneObject::Create("quests").Add<WeeklyQuestController>();
};

}  // namespace

GAME_TEST(WeeklyQuest, MovesOnByTheDayThatWasDone) {
  ServerClock server;
  // Neither the device nor the server knows the time yet. This has to precede the run, which would
  // otherwise begin with a quest.
  Clock::SetDeviceTime(0);
  Run run;
  EXPECT_FALSE(run.quests.CurrentWeeklyQuest()) << "without a clock there is none";
  int now = monday + 3600;
  // Moves to one o'clock of the following day and lets the controller see it.
  const auto nextDay = [&] {
    server.ComeBackAt(now += secondsOfDay);
    Steps(1);
  };
  server.ComeBackAt(now);
  Steps(2);
  const std::string first = run.Id();

  // Day 1 is done and leads to 2. Day 2 is left undone and throws the quest back to a fresh day 1.
  // Days 1 and 2 are then done and lead to 3, which is missed too but holds as a checkpoint.
  run.DoDay();
  EXPECT_EQ(run.Day(), 1) << "until the day is over";
  nextDay();
  EXPECT_EQ(run.Day(), 2);
  nextDay();
  EXPECT_EQ(run.Day(), 1) << "it was missed";
  EXPECT_FALSE(run.quests.CurrentDayQuest()->IsComplete() || run.quests.CurrentDayQuest()->GivedReward());
  for (int day = 2; day <= 3; ++day) {
    run.DoDay();
    nextDay();
    EXPECT_EQ(run.Day(), day);
  }
  nextDay();
  EXPECT_EQ(run.Day(), 3) << "a checkpoint";
  // Days 3 and 4 are done, the line is over, and the other of the two lines begins with its first
  // day.
  for (int day = 3; day <= 4; ++day) {
    run.DoDay();
    nextDay();
  }
  EXPECT_EQ(run.Day(), 1);
  EXPECT_NE(run.Id(), first);
}

GAME_TEST(WeeklyQuest, AClockThatIsSetRightTakesNoDayAway) {
  ServerClock server;
  server.ComeBackAt(monday + 6 * secondsOfDay);
  Run run;
  run.DoDay();
  // The work of day 6 leads to the second day. The clock then falls back to day 2 and nothing is
  // lost. Day 3 follows it with nothing done in between, so the quest starts again as after any
  // missed day.
  for (const auto& [day, reached] : {std::pair(7, 2), {2, 2}, {3, 1}}) {
    server.ComeBackAt(monday + day * secondsOfDay);
    Steps(2);
    EXPECT_EQ(run.Day(), reached) << day;
  }
}

GAME_TEST(WeeklyQuest, HasTheDeviceRemindOfTheNextDay) {
  ServerClock server;
  Run run;
  SceneObject::Create("reminders").Add<PushNotificationsController>();
  server.ComeBackAt(monday + 3600);
  Steps(2);
  // The reminder is set as the game goes into the background. At one o'clock the next day is 23
  // hours away, 82,800 seconds, with five to spare for the steps.
  Frame::Pause();
  ASSERT_EQ(LocalNotifications::Waiting().size(), 1u);
  EXPECT_NEAR(LocalNotifications::Waiting().begin()->second.delay, secondsOfDay - 3600, 5);
  Frame::Resume();
}

GAME_TEST(WeeklyQuest, ChangesWithTheBandOfLevelsAndKeepsTheDay) {
  ServerClock server;
  BoilerManager& bands = SceneObject::Create("bands").Add<BoilerManager>();
  bands.boilerConfig = {{1, 99}};
  Run run;
  for (WeeklyQuestBoilerConfig& line : run.quests._weeklyConfigQuests) {
    // Each line gets a second quest for another band of levels, with two days instead of four.
    line.weeklyBoilerConfigList.push_back(line.weeklyBoilerConfigList[0]);
    line.weeklyBoilerConfigList[1].dayQuests.resize(2);
  }
  for (int day = 0; day < 3; ++day) {
    server.ComeBackAt(monday + day * secondsOfDay);
    Steps(2);
    run.DoDay();
  }
  EXPECT_EQ(run.Day(), 3);
  const std::string before = run.Id();
  const int cash = settings::CashCount();
  // The player now falls into the second band. Three days are done, so the fourth would be next,
  // but the new quest ends with its second and the day is cut to that.
  bands.boilerConfig = {{0, 0}, {1, 9}, {10, 99}};
  server.ComeBackAt(monday + 3 * secondsOfDay);
  Steps(2);
  EXPECT_NE(run.Id(), before);
  EXPECT_EQ(run.Day(), 2) << "the new one is shorter";
  // The day that was skipped in the new quest can't be claimed, and the change itself pays
  // nothing.
  EXPECT_FALSE(run.quests.CurrentWeeklyQuest()->DayQuests[0]->CanGiveReward());
  EXPECT_EQ(settings::CashCount(), cash);

  run.DoDay();
  const std::string same = run.Id();
  // The band changes once more on a day already begun. The check is called by hand to show that it
  // leaves the quest alone until the next day.
  bands.boilerConfig = {{0, 0}, {0, 0}, {1, 99}};
  run.quests.CheckCurrentWeeklyQuest();
  EXPECT_EQ(run.Id(), same) << "until the day is over";
}

GAME_TEST(WeeklyQuest, SurvivesTheEndOfTheProcess) {
  ServerClock server;
  server.ComeBackAt(monday + secondsOfDay / 2);
  {
    // The end of the block destroys the run, which stands for the end of the process.
    Run run;
    run.DoDay();
  }
  const int cash = settings::CashCount();
  EXPECT_EQ(cash, 110);
  {
    Run again;
    EXPECT_EQ(again.Day(), 1);
    EXPECT_TRUE(again.quests.CurrentDayQuest()->IsComplete() && again.quests.CurrentDayQuest()->GivedReward());
    // A second match on the same day must pay nothing, which the last look at the cash confirms.
    again.DoDay();
  }
  server.ComeBackAt(monday + secondsOfDay * 3 / 2);
  // The unnamed run is destroyed at the end of the line, so each of these checks loads the saved
  // state afresh.
  EXPECT_EQ(Run().Day(), 2);
  EXPECT_EQ(Run().Day(), 2) << "a day changes once";
  EXPECT_EQ(settings::CashCount(), cash);

  // An index beyond the end is held at the last day, 4, and a text that is no JSON begins again at
  // day 1.
  ZAVStorage::Set<std::string>(WeeklyQuestController::WEEKLY_QUEST_SAVE_KEY, R"({"indexDayQuestActive":99})");
  EXPECT_EQ(Run().Day(), 4);
  ZAVStorage::Set<std::string>(WeeklyQuestController::WEEKLY_QUEST_SAVE_KEY, "?");
  EXPECT_EQ(Run().Day(), 1);
}

GAME_TEST(WeeklyQuest, HasDaysThatNoDeviceCanBringForward) {
  ServerClock server;
  constexpr int hour = 3600;
  Clock::SetDeviceTime(monday, 3 * hour);
  server.ComeBackAt(monday + 20 * hour);
  const auto dayIn = [](int64_t deviceTime, int zone) {
    Clock::SetDeviceTime(deviceTime, zone);
    Run run;
    return std::pair(WeeklyQuestController::WeekdayOf(WeeklyQuestController::CurrentTime()),
                     WeeklyQuestController::SecondsToReset() / hour);
  };
  // The server says 20:00. Three hours east it is 23:00, one hour before the change, and a device
  // set nine days ahead alters nothing. A move to twelve hours east would make it Tuesday, so the
  // earlier zone is kept. Two hours west it is 18:00, with six hours left, and that is followed.
  EXPECT_EQ(dayIn(monday, 3 * hour), std::pair(1, 1)) << "in the player's zone";
  EXPECT_EQ(dayIn(monday + 9 * secondsOfDay, 3 * hour), std::pair(1, 1));
  EXPECT_EQ(dayIn(monday, 12 * hour), std::pair(1, 1)) << "where it is tomorrow already";
  EXPECT_EQ(dayIn(monday, -2 * hour), std::pair(1, 6)) << "he has travelled";
}

GAME_TEST(WeeklyQuest, CountsWhatItsTasksAskFor) {
  WeeklyQuestConfig config;
  const auto add = [&](WeeklyDayTaskType type, int count, const WeeklyDayTaskSettings& which) {
    if (config.dayQuests.empty()) config.dayQuests.emplace_back();
    config.dayQuests[0].tasks.push_back({.taskType = type, .maxProgress = count, .taskSettings = which});
  };
  add(WeeklyDayTaskType::playMatch, 9, {});
  add(WeeklyDayTaskType::playMatch, 9, {.typeGame = TypeGame::TDM, .matchResult = TDMResult::Winner});
  add(WeeklyDayTaskType::playMatch, 9, {.matchPlace = 2});
  add(WeeklyDayTaskType::buyProduct, 3, {.productCategoryName = "Supplies"});
  add(WeeklyDayTaskType::giveFreeChest, 2, {});
  // A task of no type is dropped: six are added, but the progress below has five digits.
  add(WeeklyDayTaskType::none, 1, {});
  WeeklyQuest quest(config);
  const auto progress = [&] {
    std::string all;
    // One digit for each task in the order they were added: matches, won TDM matches, good places,
    // supplies, chests.
    for (const auto& task : quest.DayQuests[0]->Tasks) all += ToText(task->CurrentProgress());
    return all;
  };
  DefaultGameMode::OnRoundEndResultParams({.typeGame = TypeGame::TDM, .place = 1});
  EXPECT_EQ(progress(), "00000") << "its day has not begun";
  quest.DayQuests[0]->ActiveQuest(true);
  DefaultGameMode::OnRoundEndResultParams({.typeGame = TypeGame::TDM, .place = 1});
  DefaultGameMode::OnRoundEndResultParams({.typeGame = TypeGame::race, .place = 3});
  // The win at place 1 counts for the first three tasks. The race adds to the first alone, being
  // no TDM and ending at place 3.
  EXPECT_EQ(progress(), "21100");
  DefaultGameMode::OnRoundEndResultParams({.typeGame = TypeGame::Brawlfields, .place = 1});
  BrawlfieldsController::OnRoundEndResultParams({.typeGame = TypeGame::Brawlfields, .place = 1});
  EXPECT_EQ(progress(), "31100") << "a battle royale ends twice";
  WalkingRobotsGameMode mechs;
  mechs.matchResultParams = {.place = 2, .matchResult = TDMResult::Loser};
  mechs.EndRound();
  EXPECT_EQ(progress(), "41200") << "mechs play matches, too";

  ProductComsumable& grenades = Resources::Create<ProductComsumable>("grenades");
  grenades.categoryName = "Supplies";
  // Pieces count, not purchases: five are bought at once, and the progress stops at the three that
  // are asked for.
  grenades.addCount = 5;
  MarketController::onBuyProduct(grenades);
  AdChestManager::onOpenFreeChest();
  EXPECT_EQ(progress(), "41231");
  EXPECT_EQ(MarketController::onBuyProduct.Count(), 0) << "it is complete";
  // The key starts with the number of the day, followed by a flag for each task. The supplies,
  // fourth in order, are the ones complete.
  EXPECT_EQ(quest.GetKeyNewInfo(UnixTime(5 * secondsOfDay)), "5_False_False_False_True_False");
}
