#pragma once

#include <cstdint>
#include <map>

#include "services/Budgets.h"

/// What the players of an address have added to the store today. Where it is too much, only those who caused it add no
/// more: a school has one address. Made-up players, of whom each has his share, end at a sum.
class AddressStore {
 public:
  void Add(int64_t player, int64_t bytes) {
    _all += bytes;
    _ofPlayers[player] += bytes;
  }
  bool HasRoomFor(int64_t player, bool isNewToday) const {
    if (_all > budgets::mostStoredForAddress * (isNewToday ? 1 : 2)) return false;
    const auto his = _ofPlayers.find(player);
    return _all <= budgets::storedForAddress || his == _ofPlayers.end() || his->second <= budgets::storedForPlayer;
  }

 private:
  int64_t _all = 0;
  std::map<int64_t, int64_t> _ofPlayers;
};
