#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/network/DropLog.h"
#include "engine/text/Json.h"
#include "services/Budgets.h"
#include "services/backend/AddressStore.h"
#include "services/backend/Database.h"
#include "services/backend/FormFields.h"
#include "services/backend/Friends.h"
#include "services/backend/Messages.h"
#include "services/backend/Parties.h"
#include "services/backend/Receipts.h"

/// Keeps the players: who they are, where and with whom they play, what they bought and won. It answers signed form
/// posts; any thread may ask.
class Backend {
 public:
  struct Answer {
    int status = 200;
    std::string text;
  };
  struct Player {
    std::string name, skin, rank, netVersion;
    std::string room, gameMode, map;  // as last reported
    int purchases = 0;
    int cents = 0;
  };

  /// Without a store nothing is kept. The keys are those that the game and the device's store sign with.
  Backend(const std::filesystem::path& store, std::string key, std::string receiptKey = {});
  ~Backend() { WriteBack(); }

  /// The signature is the HMAC-SHA1 of the body in small hexadecimal digits. All games share its key, so whoever acts
  /// for a player also shows that player's secret and a number that he has not used yet: "SECRET:NUMBER".
  /// Status 401 tells a game that its id is not, or no more, that of its secret.
  /// New players are counted for the address that they come from.
  Answer Act(std::string_view body, std::string_view signature, std::string_view player = {},
             const std::string& address = {});
  std::optional<Player> Find(int64_t id);
  /// Now and then, for whoever copies the store while it is used, and once a full disk has room again.
  void WriteBack();

 private:
  struct Proof {
    std::string secretHash;
    int64_t number = 0;
  };

  static std::optional<Proof> ReadProof(std::string_view player);
  Answer Carry(const FormFields& fields, const std::optional<Proof>& proof, const std::string& address);
  /// Once a day for each player and address: whoever runs this can keep somebody out by his address alone.
  void TellWhoPlays(int64_t id, const std::string& address);
  Answer CarryForPlayer(const std::string& action, int64_t id, const FormFields& fields);
  std::optional<ServerResponse> CarryForFriends(const std::string& action, int64_t id, const FormFields& fields);
  /// All that has changed for a player among his friends.
  Answer News(int64_t id, const FormFields& fields);
  /// Then it may be repeated as well.
  static bool OnlyAsks(const std::string& action, const FormFields& fields);
  bool IsFirstUse(int64_t id, int64_t number);
  Answer CreatePlayer(const FormFields& fields, const std::string& secretHash, const std::string& address);
  bool MayBringPlayer(const std::string& address);
  void DropNewcomerWhoHardlyPlayed(Json& newPlayers);
  void BeginDay();
  Answer UpdatePlayer(int64_t id, const FormFields& fields);
  Answer UpdatePresence(int64_t id, const FormFields& fields);
  Answer AddPurchase(int64_t id, const FormFields& fields);
  Answer AddStars(int64_t id, const FormFields& fields);
  Answer Rank(int64_t id, const FormFields& fields);
  Answer LeadersOfGames(int64_t id, const FormFields& fields);
  /// By place, among those of Circle.
  Json Leaders(int64_t id, const FormFields& fields, int game);

  std::mutex _mutex;
  DropLog _failures;
  Database _database;
  DailyLimits _limits{_database};
  Friends _friends{_database, _limits};
  Messages _messages{_database, _limits, _friends};
  Parties _parties{_database, _limits, _friends};
  Receipts _receipts;
  struct Address {
    Json newPlayers = Json::array();  // the ids of those who came lately
    AddressStore stored;
    std::set<int64_t> players;
  };
  std::map<std::string, Address> _addresses;  // of today
  int64_t _today = 0;
  int64_t _lastOfYesterday = 0;           // the highest id of a player
  int64_t _bytes = 0;                     // of the store
  std::map<int64_t, Allowance> _matches;  // of players who bring stars
  const std::string _key;
};
