/*
 * Reads the server's offer of a subscription and decides whether it holds for this player at this
 * moment. FromJson fills the plain fields, and the other methods work out their answers from these
 * at each call, together with the device's clock, the player's history and the language. Nothing
 * is cached, so an answer can change between two calls.
 */
#include "store/subscriptions/InAppPromo.h"

#include <algorithm>
#include <cmath>

#include "foundation/languages/LocalizationManager.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/adverts/PromoActionManager.h"
#include "store/subscriptions/InAppSubscriptionsController.h"

namespace {

/// Numbers also come as flags and as texts of digits.
int OfferedNumber(const Json& value) {
  if (value.is_boolean()) return value.get<bool>();
  // A text that is no number throws here, which makes the whole FromJson fail.
  if (value.is_string()) return ReadInt(value.get<std::string>()).value();
  // Rounds to the nearest whole number, and halves to the even one in the usual rounding mode: 2.5
  // gives 2, 3.5 gives 4.
  return Truncated(std::nearbyint(value.get<double>()));
}

// The substitute is for an absent entry only; one that is there but cannot be read still throws.
int OfferedNumber(const Json& json, const char* name, int otherwise) {
  return json.contains(name) ? OfferedNumber(json.at(name)) : otherwise;
}

const std::string& InLanguage(const std::string& english, const std::string& russian) {
  return LocalizationManager::IsRussian() ? russian : english;
}

// An empty audience fits everybody. Otherwise the text must match the player's own group exactly,
// so an unknown word fits nobody.
bool IsFor(const std::string& audience, const char* those, const char* others, bool isOfThose) {
  return audience.empty() || audience == (isOfThose ? those : others);
}

}  // namespace

// With no subscription running CurrentId is empty, so an offer with an id is then judged by
// IsOffered alone.
bool InAppPromo::Enabled() const { return IsOffered() && InAppSubscriptionsController::CurrentId() != subscriptionId; }

bool InAppPromo::IsOffered() const {
  using Players = PromoActionManager;
  const bool fitsAge = IsFor(showForNewOrOldUser, "new", "old", Players::NewUser(Players::videoAd.newUserStatusHours));
  const bool fitsPayment = IsFor(showForPayingOrNotUser, "payed", "non_payed", Players::PayingUser());
  const int now = Players::CurrentUnixTimeSecond();
  return enabled && startTime < now && now < endTime && (fitsAge || fitsPayment) &&
         Players::PlayedHours(hoursFromStart) && !(isSingleUse && ZAVStorage::Get<bool>(UniqueKey()));
}

std::string InAppPromo::GetTitle() const { return InLanguage(titleEn, titleRus); }
std::string InAppPromo::GetDescription() const { return InLanguage(descriptionEn, descriptionRus); }

// The number is wrapped in colour marks before it goes into the text: 8 packs in the default
// colour become "[ffff00ff]8[-]".
std::string InAppPromo::GetPacksLeftTitle(const std::string& colour) const {
  return Fill(InLanguage(packsLeftEn, packsLeftRus), {Join("[", colour, "]", GetPacksLeftAmount(), "[-]")});
}

// Falls evenly from the full amount at the start towards the end, rounded up. With 10 packs from
// 1000 to 2000, the time 1250 leaves 10 * 0.75 = 7.5, shown as 8. At the end the product is 0 and
// the lower bound gives 1.
int InAppPromo::GetPacksLeftAmount() const {
  const double passed = static_cast<double>(PromoActionManager::CurrentUnixTimeSecond()) - startTime;
  const double whole = static_cast<double>(endTime) - startTime;
  return std::max(1, Truncated(std::ceil(amount * (1 - passed / whole))));
}

// Entries read with at() must be there, or it throws; those read with a default may be missing.
InAppPromo InAppPromo::FromJson(const Json& json) {
  InAppPromo promo{.enabled = OfferedNumber(json.at("enabled")) == 1,
                   .subscriptionId = json.value("id", ""),
                   .amount = OfferedNumber(json.at("totalAmount")),
                   .startTime = OfferedNumber(json.at("startTime")),
                   .endTime = OfferedNumber(json.at("endTime")),
                   .titleEn = json.at("titleEn"),
                   .titleRus = json.at("titleRus"),
                   .descriptionEn = json.at("descriptionEn"),
                   .descriptionRus = json.at("descriptionRus"),
                   .packsLeftEn = json.at("packsLeftEn"),
                   .packsLeftRus = json.at("packsLeftRus"),
                   .showForNewOrOldUser = json.value("newOldUser", ""),
                   .showForPayingOrNotUser = json.value("payedNonPayedUser", ""),
                   .hoursFromStart = OfferedNumber(json, "hoursFromStart", 0),
                   .isSingleUse = OfferedNumber(json, "singleUse", 0) == 1};
  // Without this entry the price stays at -1; a text that cannot be read makes it 0.
  if (json.contains("dollarPrice"))
    promo.inAppShowingPrice = ReadFloatWithComma(json.at("dollarPrice").get<std::string>()).value_or(0);
  return promo;
}

// The name of the cycle's entry comes from the caller, because the two controllers read different
// ones and count in different units.
SubscriptionParameters SubscriptionParameters::FromJson(const Json& json, const char* cycle) {
  const auto number = [&](const char* name) { return OfferedNumber(json, name, -1); };
  return {number("maxDays"), number(cycle), number("startCash"), number("startGold"), number("cycleReward")};
}
