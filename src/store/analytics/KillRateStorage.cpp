/*
 * Gathers kills, deaths and frags in memory and turns them into averages for the analytics. The
 * Inc methods add to the counts, and UpdateStatistic then puts each kill rate into a saved
 * history, which is reported as a mean once it is full. Frags skip the history and are reported at
 * once.
 */
#include "store/analytics/KillRateStorage.h"

#include <algorithm>
#include <numeric>

#include "catalogue/products/ProductWeapon.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/storage/SaveAndLoad.h"
#include "match/GameController.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

namespace {

/// Adds to the history of that name. A full one is reported and begins anew.
void UpdateFloatArray(const std::string& name, float rate, void (*report)(const std::string& name, float mean)) {
  // Modes, weapons and categories share this prefix, so their names must differ or they would
  // share a history.
  const std::string key = "KillRateStorage_" + name;
  std::vector<float> rates = Load::LoadFloatArray(key).value_or(std::vector<float>());
  rates.push_back(rate);
  if (std::ssize(rates) >= KillRateStorage::COUNT_MATCHES) {
    // A mean of the rates, not total kills by total deaths: rates of 2 and 0.5 give 1.25.
    report(name, std::accumulate(rates.begin(), rates.end(), 0.0f) / static_cast<float>(rates.size()));
    rates.clear();
  }
  Save::SaveFloatArray(key, rates);
}

}  // namespace

KillRateStorage& KillRateStorage::Instance() {
  thread_local KillRateStorage instance;
  return instance;
}

// Fewer than one death counts as one, which avoids dividing by zero: 6 kills give 6 with no deaths
// and 3 with two.
float KillRateStorage::KillRate::Rate() const { return kills / std::max(1.0f, deaths); }

void KillRateStorage::IncKillRate(TypeGame typeGame, const ProductEquippableWeapon* weapon, float kills, float deaths) {
  const auto add = [&](KillRate& counts) {
    counts.kills += kills;
    counts.deaths += deaths;
  };
  add(_typeGameKillRates[ToText(typeGame)]);
  // Without a weapon only the game mode is counted.
  if (!weapon) return;
  add(_weaponIdKillRates[weapon->id]);
  add(_weaponCategoryKillRates[ToText(weapon->weaponTypeSpecific)]);
}

void KillRateStorage::IncAllPlayerFrags(const PlayerBehavior& player) {
  // Players without props are counted together under the empty name.
  ++_allPlayersFrags[player.props ? player.props->playerId : ""];
}

// Leaves the counts as they are, so a second call would add the same rates to the histories again.
void KillRateStorage::UpdateStatistic() const {
  using Statistic = AnalyticsWrapperStatistic;
  for (const auto& [typeGame, counts] : _typeGameKillRates) {
    UpdateFloatArray(typeGame, counts.Rate(), &Statistic::SendAverageTypeGameKillRate);
    // The summary takes one rate per game mode, so it can fill up faster than the history of a
    // single mode.
    UpdateFloatArray(TYPE_GAME_SUMMARY, counts.Rate(), &Statistic::SendAverageTypeGameKillRate);
  }
  for (const auto& [gunId, counts] : _weaponIdKillRates)
    UpdateFloatArray(gunId, counts.Rate(), &Statistic::SendAverageWeaponIdKillRate);
  for (const auto& [category, counts] : _weaponCategoryKillRates)
    UpdateFloatArray(category, counts.Rate(), &Statistic::SendAverageWeaponCategoryKillRate);

  // Only the room's master reports the frags, so they are not sent by every client. The check for
  // an empty map also protects the division below.
  if (!Room::IsMaster() || _allPlayersFrags.empty()) return;
  float frags = 0;
  for (const auto& [player, count] : _allPlayersFrags) frags += static_cast<float>(count);
  Statistic::SendAllPlayersFrags(ToText(GameController::instance->curTypeGame),
                                 frags / static_cast<float>(_allPlayersFrags.size()));
}
