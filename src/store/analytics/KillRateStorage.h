#pragma once

#include <map>
#include <string>

#include "foundation/TypeGame.h"

class PlayerBehavior;
class ProductEquippableWeapon;

/// Counts the local player's kills and deaths of a round by mode, weapon and kind of weapon, and reports the mean of
/// each after ten rounds.
class KillRateStorage {
 public:
  static constexpr int COUNT_MATCHES = 10;
  static constexpr const char* TYPE_GAME_SUMMARY = "Summary";

  static KillRateStorage& Instance();

  /// Without a weapon it counts for the mode only.
  void IncKill(TypeGame typeGame, const ProductEquippableWeapon* weapon) { IncKillRate(typeGame, weapon, 1, 0); }
  void IncDeath(TypeGame typeGame, const ProductEquippableWeapon* weapon) { IncKillRate(typeGame, weapon, 0, 1); }
  void IncAllPlayerFrags(const PlayerBehavior& player);
  /// When a round begins.
  void Reset() { *this = {}; }
  /// When it ends.
  void UpdateStatistic() const;

 private:
  struct KillRate {
    float kills = 0, deaths = 0;
    float Rate() const;
  };

  void IncKillRate(TypeGame typeGame, const ProductEquippableWeapon* weapon, float kills, float deaths);

  std::map<std::string, KillRate> _typeGameKillRates, _weaponIdKillRates, _weaponCategoryKillRates;
  std::map<std::string, int> _allPlayersFrags;  // by player id
};
