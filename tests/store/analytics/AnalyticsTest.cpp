/*
 * Checks the labels under which numbers are reported and the moments at which reports go out. The
 * label tests call static functions directly. The others cause a pause, a round's end or a row of
 * rounds, and then search the calls that reached the outside services for the expected text.
 */
#include "catalogue/products/ProductWeapon.h"
#include "engine/outside/OutsideServices.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "store/analytics/KillRateStorage.h"
#include "support/GameTest.h"

namespace {

// Filters a copy, so the recorded calls stay there for further searches.
std::vector<std::string> ReportsWith(std::string_view text) {
  std::vector<std::string> reports = OutsideServices::Calls();
  std::erase_if(reports, [&](const std::string& call) { return call.find(text) == std::string::npos; });
  return reports;
}

TEST(AnalyticsLabels, ChangeAtTheirBounds) {
  using Label = AnalyticsWrapper;
  using Statistic = AnalyticsWrapperStatistic;
  constexpr float rates[] = {0.5, 1, 5};
  constexpr int counts[] = {0, 1, 3, 6};
  // A value on a bound still belongs to the range below it: 500 is "< 500 cash", and 501 is the
  // first of the next range.
  const std::pair<std::string, std::string> cases[] = {
      {Label::KillRate(0.4f), "< 0.4"},
      {Label::KillRate(0.41f), "0.4 - 0.8"},
      {Label::KillRate(5.01f), ">5"},
      {Label::TimeSpend(30), "< 30 sec"},
      {Label::TimeSpend(31), "30 sec - 3 min"},
      {Label::CashCollected(500), "< 500 cash"},
      {Label::CashCollected(501), "500 cash - 1000 cash"},
      {Label::CashCollected(30001), "30000 cash <"},
      {Label::MoneyForSandbox(2000), "3000"},
      {Label::MoneyForSandbox(50000), "50000+"},
      {Label::GetPingForAnalytics(200), "100 - 200"},
      {Label::GetPingForAnalytics(1001), "1000 - ..."},
      {Statistic::FloatToStringValue(0.5, rates), "0 - 0.5"},
      {Statistic::FloatToStringValue(5.01f, rates), "5+"},
      {Statistic::IntToStringValue(1, counts), "1"},
      {Statistic::IntToStringValue(2, counts), "2 - 3"},
      {Statistic::IntToStringValue(4, counts), "6+"},
  };
  for (const auto& [label, expected] : cases) EXPECT_EQ(label, expected);
}

GAME_TEST(AnalyticsWrapper, APauseReportsOnTheSession) {
  SceneObject::Create("analytics").Add<AnalyticsWrapper>();
  Steps(1);
  Frame::Pause();
  EXPECT_EQ(ReportsWith("Chests_quantity Non=0 Wooden=0 Bronze=0 Silvern=0 Golden=0").size(), 1);
  EXPECT_EQ(ReportsWith("_Kill_Rate=>5").size(), 3);
}

GAME_TEST(AnalyticsWrapperStatistic, TellsWhereTheSlidersOfTheSensitivityStand) {
  Analytics::Start("key");
  // Only this one is set, and 19 falls on the slider's 60 - 70; the aim's label comes from its
  // default.
  ZAVStorage::Set<float>("keySensivity", 19);
  AnalyticsWrapperStatistic::SendSettingsOnEndRound();
  EXPECT_EQ(ReportsWith("ViewSensivity=60 - 70 AimSensivity=40 - 50").size(), 1);
}

GAME_TEST(KillRateStorage, EveryTenthRateIsReportedAndTheSummaryCountsOnItsOwn) {
  Analytics::Start("key");
  ProductWeapon gun;
  gun.id = "gun";
  KillRateStorage& storage = KillRateStorage::Instance();
  // Even rounds are TDM, 10 of them, and odd ones deathmath, 9. The summary, the gun and its
  // category reach their tenth rate in the tenth round, TDM in the last, and deathmath never does,
  // hence four reports in this order.
  for (int round = 0; round < 19; ++round) {
    const TypeGame type = round % 2 ? TypeGame::deathmath : TypeGame::TDM;
    storage.Reset();
    // Three kills to two deaths give 1.5, so "1 - 2". The deaths name no weapon, so the gun keeps
    // a rate of 3 and gets "2 - 3".
    for (int kill = 0; kill < 3; ++kill) storage.IncKill(type, &gun);
    for (int death = 0; death < 2; ++death) storage.IncDeath(type, nullptr);
    storage.UpdateStatistic();
  }
  EXPECT_EQ(
      ReportsWith("kill rate"),
      std::vector<std::string>({"analytics: player kill rate Summary=1 - 2", "analytics: kill rate guns gun=2 - 3",
                                "analytics: kill rate category Non=2 - 3", "analytics: player kill rate TDM=1 - 2"}));
}

}  // namespace
