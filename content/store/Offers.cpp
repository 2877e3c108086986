/*
 * Holds the terms of what is sold beside the bank's packs, namely VIP stretches, starter packs and
 * a subscription, together with their texts. The shop and the store sheet both read the two lists,
 * so an id or a price is changed here once for both. The subscription leaves as JSON text instead,
 * and the constants that give its numbers also fill its description, which keeps the two in step.
 */
#include "content/store/Offers.h"

#include <cstdint>

#include "content/texts/Texts.h"
#include "engine/text/Json.h"
#include "foundation/ZAVUtils.h"

namespace {

// A subscriber who misses no day gets 150 + 28 * 20 = 710 gold.
constexpr int startGold = 150, dailyGold = 20, daysOfGold = 28;
constexpr int shortestDay = 20 * 60;  // minutes: whoever comes each evening may come earlier than the day before

}  // namespace

std::vector<Offers::Stretch> Offers::Vip() {
  // A longer stretch costs less a day: about 14 cents for 7 days, 10 for 30 and 8 for 90. The
  // store sheet also uses the number of days as a text key, so a stretch of 60 days would need a
  // text "60" in the group "Vip".
  return {{"vip_7", 7, 0.99f}, {"vip_30", 30, 2.99f}, {"vip_90", 90, 6.99f}};
}

// The price without sale is that of the same gold in the bank; the supplies come on top.
std::vector<StarterPack> Offers::StarterPacks() {
  using enum RewardGroups;
  // The benefit is the old price divided by the new one: 2.97 / 0.99 = 3, and 7.99 / 2.99 = 2.67,
  // given as 2.7.
  return {{.starterPackID = "Recruit",
           .inAppID = "starter_recruit",
           .price = 0.99f,
           .priceWithoutSale = 2.97f,
           .benefit = 3,
           .availabilityTimer = ZAVUtils::DayToSeconds(3),
           .listRewards = {{Coins, "", 180}, {ProductConsumable, "Medkit_Kit", 6}},
           .neededPlayerLevelToShow = 3},
          {.starterPackID = "Regular",
           .inAppID = "starter_regular",
           .price = 2.99f,
           .priceWithoutSale = 7.99f,
           .benefit = 2.7f,
           .availabilityTimer = ZAVUtils::DayToSeconds(3),
           .listRewards = {{Coins, "", 600}, {ProductConsumable, "Boost_Damage", 6}},
           .neededPlayerLevelToShow = 8}};
}

/// The last reward ends it when less than a day is left.
std::string Offers::SubscriptionSettings() {
  const std::string english = Join(startGold, " gold now, and ", dailyGold, " more each day for ", daysOfGold,
                                   " days. Missed days are lost. No automatic renewal."),
                    russian = Join(startGold, " золота сразу и ещё по ", dailyGold, " в день, ", daysOfGold,
                                   " дней. Пропущенные дни не возмещаются. Автопродления нет.");
  // The subscription's id ties the two entries together: it is the "id" inside "promo" and the key
  // of the entry with the terms. maxDays is 29, one more than the 28 daily rewards. At 1200
  // minutes a cycle, 28 cycles take 560 hours, or 23 days and 8 hours, which fits within it.
  return WriteJson({{"promo",
                     {{"enabled", 1},
                      {"id", subscriptionId},
                      {"titleEn", "Gold every day"},
                      {"titleRus", "Золото каждый день"},
                      {"descriptionEn", english},
                      {"descriptionRus", russian},
                      {"packsLeftEn", ""},
                      {"packsLeftRus", ""},
                      {"totalAmount", 0},
                      {"startTime", 0},
                      {"endTime", INT32_MAX},
                      {"dollarPrice", ToText(subscriptionPrice)}}},
                    {subscriptionId,
                     {{"maxDays", daysOfGold + 1},
                      {"cycleMinutes", shortestDay},
                      {"startCash", 0},
                      {"startGold", startGold},
                      {"cycleReward", dailyGold}}}});
}

TEXTS("Vip") {
  text("Title", "VIP account", "VIP-аккаунт");
  text("7", "7 days", "7 дней");
  text("30", "30 days", "30 дней");
  text("90", "90 days", "90 дней");
  text("Days", "days", "дней");
  text("Description", "A way to keep this game going. The crown in the lobby counts your days.",
       "Так можно поддержать игру. Корона в лобби считает ваши дни.");
  text("Expired", "Your VIP account has ended. Thank you!", "Ваш VIP-аккаунт закончился. Спасибо!");
  text("Fair", "It gives no advantage in a match, and does not renew itself.",
       "Он не даёт преимуществ в матче и не продлевается сам.");
}

// The amounts are typed out here, unlike those of the subscription, so a change to listRewards
// must be repeated in both languages.
TEXTS("StarterPacks") {
  text("Title", "Starter pack", "Стартовый набор");
  text("Recruit_title", "Recruit's pack", "Набор новобранца");
  text("Recruit_info", "180 gold and 6 medkits", "180 золота и 6 аптечек");
  text("Regular_title", "Regular's pack", "Набор бывалого");
  text("Regular_info", "600 gold and 6 bottles of hot sauce", "600 золота и 6 бутылок острого соуса");
  text("PriceWithoutSale", "{0} $", "{0} $");
  text("Price", "{0}", "{0}");
  text("Benefit", "x{0}", "x{0}");
  text("Once", "Each pack can be bought once.", "Каждый набор можно купить один раз.");
}

// The texts of the bank add to this same group, so a new key must be new to both places.
TEXTS("Bank") {
  text("Subscription", "Subscription", "Подписка");
  text("GoldEveryDay", "Gold every day", "Золото каждый день");
  text("TakeGold", "Take your gold", "Забрать золото");
  text("WaitsForClock", "Waiting for the server…", "Ждём сервер…");
}

// Three forms for the Russian plural: 5 days take the first, 2 days the second and 1 day the
// third. English has two forms and repeats one.
TEXTS("Game_Common") {
  text("day_remained1", "{0} days left", "Осталось {0} дней");
  text("day_remained2", "{0} days left", "Осталось {0} дня");
  text("day_remained3", "{0} day left", "Остался {0} день");
}
