#pragma once

#include <string>

#include "engine/text/Json.h"
#include "services/backend/DailyLimits.h"
#include "services/backend/FormFields.h"

enum class ServerResponse : int;

/// Who is whose friend, who would like to be, and who calls whom into a match.
class Friends {
 public:
  Friends(Database& database, DailyLimits& limits);

  bool Are(int64_t player, int64_t other);

  // --- What a player asks for ---
  ServerResponse Request(int64_t player, int64_t other);
  ServerResponse Accept(int64_t player, int64_t other);
  ServerResponse Refuse(int64_t player, int64_t other);
  /// Whoever is removed cannot write or ask any more, until the other one asks him.
  ServerResponse Remove(int64_t player, int64_t other);
  /// Into the match where the player is; whoever is no friend of his is left out.
  ServerResponse InviteToBattle(int64_t player, const std::string& ids);
  /// Of those friends, into their matches and parties.
  void DeclineInvitations(int64_t player, const std::string& senders);

  // --- What he is told. Each is a list of {"id":7,"status":1} ---
  Json Of(int64_t player);
  Json RequestsTo(int64_t player);
  /// The ids of those who have invited him: each until he answers, or they have left their match.
  Json BattleInvitesTo(int64_t player);

  // --- Others, as {"players":[…]} ---
  Json Infos(int64_t player, const std::string& ids);
  /// Those whose names begin so, in small or capital letters, and whoever has that id.
  Json FindByName(int64_t player, const std::string& beginning);
  /// A player has a name, or a new one.
  void KnowName(int64_t player, const std::string& name);

 private:
  int Count(int64_t player);
  void Befriend(int64_t player, int64_t other);
  /// All that a player is told of those. Only his friends and party let him know their rooms.
  Json Records(int64_t player, const Json& ids);
  Json Whereabouts(int64_t player, const Json& ids);

  Database& _database;
  DailyLimits& _limits;
};
