/*
 * Sets a simulated server clock and feeds the marathon its days as JSON to see when an award is
 * due. ParseData both reads the days and decides on the award for the current time, so the clock
 * has to be set before each call. State carries over from one call to the next, which makes the
 * order of the times in a test matter.
 */
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "missions/marathon/MarathonController.h"
#include "support/ServerClock.h"

// In seconds, 72,000. This span exactly is still too short, and one second more is enough.
constexpr int shortestDay = 20 * 3600;

GAME_TEST(Marathon, OffersTheNextAwardAfterMoreThanTwentyHours) {
  constexpr int start = 1'906'070'400;
  ServerClock server;
  MarathonController& marathon = SceneObject::Create("marathon").Add<MarathonController>();
  int refusals = 0;
  MarathonController::OnRewardUnavailable.Add(marathon, [&] { ++refusals; });
  // Without a first day there is no window to open.
  const std::string days =
      R"({"days_marathon":[0,{"id_product":"Cash","count":5},{"id_product":"Coins","super_day":1}]})";
  marathon.ParseData(days);
  EXPECT_EQ(refusals, 0) << "the time is unknown";
  ASSERT_EQ(marathon.listDaysMarathon.size(), 2);
  EXPECT_EQ(marathon.listDaysMarathon[0].curNumDayAward, 2);
  EXPECT_EQ(marathon.listSuperDaysMarathon.size(), 1);

  const auto dayAt = [&](int time) {
    server.ComeBackAt(time);
    marathon.ParseData(R"({"days_marathon":[]})");
    return MarathonController::CountDayReceiveAward();
  };
  EXPECT_EQ(dayAt(start), 0) << "it has only begun";
  EXPECT_EQ(dayAt(start + shortestDay), 0);
  EXPECT_EQ(refusals, 2);
  EXPECT_EQ(dayAt(start + shortestDay + 1), 1);
  EXPECT_EQ(refusals, 2);
  // The clock goes back to the start, which is refused. The same later time is then accepted
  // again, because the wait now runs from the earlier clock.
  dayAt(start);
  EXPECT_EQ(refusals, 3);
  dayAt(start + shortestDay + 1);
  EXPECT_EQ(refusals, 3) << "days count on from a clock that was set back";

  // An empty text brings in 30 built-in days, a broken one leaves a full list of 30, and is_active
  // 0 empties it.
  marathon.ParseData("");
  EXPECT_EQ(marathon.listDaysMarathon.size(), 30);
  EXPECT_EQ(marathon.listSuperDaysMarathon.size(), 5);
  marathon.ParseData("?");
  EXPECT_EQ(marathon.listDaysMarathon.size(), 30);
  marathon.ParseData(R"({"is_active":0})");
  EXPECT_TRUE(marathon.listDaysMarathon.empty());
}

// Awards reach the account without anyone closing a window. Day 0 pays nothing, day 1 pays the 500
// cash of the first entry, and day 2 the 30 coins of the second.
GAME_TEST(Marathon, WhoEndsTheGameUnderTheWindowHasHisAward) {
  constexpr int start = 1'906'070'400;
  ServerClock server;
  MarathonController& marathon = SceneObject::Create("marathon").Add<MarathonController>();
  const std::string days = R"({"days_marathon":[{"id_product":"Cash","count":500},{"id_product":"COINS","count":30}]})";
  const int cash = settings::CashCount(), gold = settings::MonetBCount();
  for (int day = 0; day < 3; ++day) {
    server.ComeBackAt(start + day * (shortestDay + 1));
    marathon.ParseData(days);
    // A second reading at the same time must not pay again.
    marathon.ParseData(days);
    EXPECT_EQ(settings::CashCount(), cash + (day > 0 ? 500 : 0)) << day;
    EXPECT_EQ(settings::MonetBCount(), gold + (day > 1 ? 30 : 0)) << day;
  }
}
