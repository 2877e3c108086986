#pragma once

#include <string>

#include "services/backend/Database.h"

enum class ServerResponse : int;

/// Says whether what a game calls paid was paid in the device's store, and for whom. A purchase belongs to the player
/// who shows its receipt first; he may ask again.
class Receipts {
 public:
  /// The key is the one that the store signs with; without it no receipt is good.
  Receipts(Database& database, std::string key);

  /// WrongFormat for a forged receipt, EntityExists for one that another player has used.
  ServerResponse Claim(int64_t player, const std::string& receipt, const std::string& signature);

 private:
  Database& _database;
  const std::string _key;
};
