#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/localisation/Localisation.h"
#include "engine/outside/LocalNotifications.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "store/subscriptions/InAppSubscriptionsController.h"
#include "store/subscriptions/InAppSubscriptionsControllerOLD.h"
#include "store/subscriptions/SubscriptionButton.h"
#include "support/Fuzz.h"
#include "support/GameTest.h"
#include "support/ServerClock.h"

namespace {

constexpr int now = 1'700'000'000, hour = 3600, day = 24 * hour;
constexpr const char* offered = R"({"promo":{"enabled":true,"id":"sub1","titleEn":"Gold","titleRus":"Золото",
  "descriptionEn":"","descriptionRus":"","packsLeftEn":"Only {0}","packsLeftRus":"","totalAmount":"10","startTime":100,
  "endTime":200.4,"dollarPrice":"1,99"},
  "sub1":{"maxDays":3,"cycleMinutes":1440,"startCash":5,"cycleReward":20}})";

InAppSubscriptionsController& Offered() {
  ZAVStorage::Set<std::string>(InAppSubscriptionsController::keySettings, offered);
  auto& subscriptions = SceneObject::Create("subscriptions").Add<InAppSubscriptionsController>();
  Steps(1);
  return subscriptions;
}

GAME_TEST(Subscription, EachCycleBeginsWhenTheLastRewardIsTakenAndTheLastOneEndsIt) {
  ServerClock clock;
  clock.ComeBackAt(now);
  InAppSubscriptionsController& subscription = Offered();
  subscription.StartSubscription();
  EXPECT_FALSE(subscription.TryTakeReward());
  const std::tuple<int, bool, bool> claims[] = {{day + 5 * hour, true, true},
                                                {2 * day + 4 * hour, false, true},
                                                {2 * day + 5 * hour + 60, true, false},
                                                {4 * day, false, false}};
  for (const auto& [time, isPaid, goesOn] : claims) {
    clock.ComeBackAt(now + time);
    EXPECT_EQ(subscription.TryTakeReward(), isPaid) << time;
    EXPECT_EQ(subscription.GetSubscriptionState(), goesOn) << time;
  }
}

GAME_TEST(Subscription, ItsTimeBeginsWithTheServersClock) {
  ServerClock clock;
  InAppSubscriptionsController& subscription = Offered();
  subscription.StartSubscription();
  EXPECT_TRUE(subscription.GetSubscriptionState());
  EXPECT_FALSE(subscription.TryTakeReward());
  clock.ComeBackAt(now);
  EXPECT_FALSE(subscription.TryTakeReward());
  EXPECT_NEAR(subscription.GetCycleRemaininTime(), day, 1);

  Frame::Pause();
  ASSERT_EQ(LocalNotifications::Waiting().size(), 1);
  EXPECT_NEAR(LocalNotifications::Waiting().begin()->second.delay, day, 1);
  Frame::Resume();
  EXPECT_TRUE(LocalNotifications::Waiting().empty());

  clock.ComeBackAt(now - 100 * day);
  EXPECT_NEAR(subscription.GetCycleRemaininTime(), day, 1) << "it was set back";
}

GAME_TEST(Subscription, PaysOnAfterAClockThatWasAhead) {
  ServerClock clock;
  clock.ComeBackAt(now);
  InAppSubscriptionsController& subscription = Offered();
  subscription.StartSubscription();
  clock.ComeBackAt(now + 3 * day / 2);
  EXPECT_TRUE(subscription.TryTakeReward());
  clock.ComeBackAt(now + hour);
  EXPECT_NEAR(subscription.GetCycleRemaininTime(), day, 1);
  clock.ComeBackAt(now + 26 * hour);
  EXPECT_TRUE(subscription.TryTakeReward());
}

GAME_TEST(Subscription, IsOfferedWithinItsTimeToWhomItIsFor) {
  Clock::SetDeviceTime(150);
  InAppSubscriptionsController& subscription = Offered();
  EXPECT_FLOAT_EQ(subscription.promo.inAppShowingPrice, 1.99f);
  EXPECT_EQ(subscription.promo.GetPacksLeftTitle(), "Only [ffff00ff]5[-]");
  for (const auto& [time, isOffered] : {std::pair(100, false), {101, true}, {199, true}, {200, false}}) {
    Clock::SetDeviceTime(time);
    EXPECT_EQ(subscription.promo.Enabled(), isOffered) << time;
  }
  Clock::SetDeviceTime(150);
  subscription.promo.showForPayingOrNotUser = "payed";
  EXPECT_TRUE(subscription.promo.Enabled()) << "one of the two rules is enough";
  subscription.promo.hoursFromStart = 1;
  EXPECT_FALSE(subscription.promo.Enabled());
}

GAME_TEST(Subscription, SettingsThatCannotBeReadChangeNothing) {
  InAppSubscriptionsController& subscription = Offered();
  Log::Redirect([](LogLevel, const std::string&) {});
  Fuzz({offered}, 2000, [&](const std::string& text) { subscription.TryParseSubscriptionJson(text); });
  EXPECT_TRUE(subscription.TryParseSubscriptionJson(offered));
  EXPECT_FALSE(subscription.TryParseSubscriptionJson(R"({"promo":{"enabled":false,"id":"other"}})"));
  Log::Redirect(nullptr);
  EXPECT_EQ(subscription.promo.subscriptionId, "sub1");
}

GAME_TEST(Subscription, ItsFirstFormPaysByItselfEachHour) {
  ServerClock clock;
  clock.ComeBackAt(now);
  auto& subscription = SceneObject::Create("subscriptions").Add<InAppSubscriptionsControllerOLD>();
  const Json settings = *ReadJson(offered);
  EXPECT_EQ(subscription.ParsePromoObject(settings["promo"]), "sub1");
  subscription.ParseSubscription({{"maxDays", 1}, {"cycleHourse", 24}, {"startGold", 3}, {"cycleReward", 20}});
  settings::SetMonetBCount(0);
  subscription.StartSubscription();
  EXPECT_FALSE(subscription.TryTakeReward());
  clock.ComeBackAt(now + day + 1);
  EXPECT_TRUE(subscription.TryTakeReward());
  EXPECT_EQ(settings::MonetBCount(), 23);
  EXPECT_FALSE(subscription.GetSubscriptionState());
}

GAME_TEST(Subscription, TellsTheTimeShortly) {
  MountContent();
  for (const auto& [seconds, text] :
       {std::pair(3725, "1:02:05"), {36'000, "10:00:00"}, {59, "59"}, {7, "7"}, {600, "10:00"}, {65, "1:05"}})
    EXPECT_EQ(SubscriptionButton::WriteTime(seconds), text);

  const std::tuple<const char*, int, int> days[] = {{"Russian", 3, 2},
                                                    {"Russian", 5, 1},
                                                    {"Russian", 11, 1},
                                                    {"Russian", 21, 3},
                                                    {"Russian", 22, 2},
                                                    {"English (United States)", 1, 3},
                                                    {"English (United States)", 2, 1}};
  for (const auto& [language, count, form] : days) {
    Localisation::SetLanguage(language);
    EXPECT_EQ(SubscriptionButton::GetLocalizationForRemainingDays(count), Join("day_remained", form)) << count;
  }
}

}  // namespace
