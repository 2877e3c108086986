#pragma once

#include <string>
#include <vector>

#include "store/starterpacks/StarterPack.h"

/// What is sold for real money beside the packs of the bank.
namespace Offers {

/// Of a VIP account.
struct Stretch {
  const char* id;
  int days;
  float dollars;
};
std::vector<Stretch> Vip();

std::vector<StarterPack> StarterPacks();

inline constexpr const char* subscriptionId = "gold_every_day";
inline constexpr float subscriptionPrice = 4.99f;
/// As the server hands them out.
std::string SubscriptionSettings();

}  // namespace Offers
