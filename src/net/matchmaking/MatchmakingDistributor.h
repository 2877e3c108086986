#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/network/Lobby.h"
#include "engine/text/Enums.h"
#include "net/matchmaking/RoomCreate.h"

/// The kind of a room that the search for a match looks at.
NAMED_ENUM(PriorityRoom, Close = 0, Dumb = 1, OpenRoom = 2);

/// The properties of such rooms.
struct MatchmakingKeys {
  static constexpr const char* PRIORITY_KEY = "PRIORITY_KEY";    // PriorityRoom; Dumb is a waiting room
  static constexpr const char* BOILER = "BOILER";                // int32_t: the level band
  static constexpr const char* IN_PARTY = "IN_PARTY";            // bool: of parties, which now go into matches at once
  static constexpr const char* ROOM_INFO_KEY = "ROOM_INFO_KEY";  // text: a RoomCreate, or empty
  static constexpr const char* TIME_LAST_DISTRIBUTE =
      "TIME_LAST_DISTRIBUTE";  // double: no new one before, shared clock
  static constexpr std::string_view PARTY_SEPARATOR = "**$";
};

/// Whom a searching player would like to meet.
struct RoomWish {
  std::optional<int> boiler;  // none: people of any level
  bool inParty = false;
  std::string aloneIn;  // the room in which he waits by himself. Its older neighbours stay, and he goes there
  int matesHere = 0;    // who have followed him into it
  int matesToCome = 0;  // who follow him, and need places there, too
};

/// Groups the players of a waiting room into matches, those who have waited longest first.
class MatchmakingDistributor {
 public:
  using Players = std::vector<RoomInfoPlayer>;

  /// None where they are too few for a match.
  static std::optional<RoomCreate> Distributor(Players listPlayers, std::optional<int> boiler);
  /// Parties stay together, and play battle royale.
  static std::optional<RoomCreate> DistributorParty(Players listPlayers);
  /// The name of an open match that suits the player, else of such a waiting room, else empty.
  static std::string ConnectToRoom(const std::vector<RoomEntry>& roomsInfo, const RoomWish& wish);
  /// For who is alone in a match: the fullest of the same mode, or one that is older than his. Else empty: then the
  /// others come to him.
  static std::string FindCompany(const std::vector<RoomEntry>& roomsInfo, const RoomWish& wish);
  /// The same for who would also play something else: the fullest of the modes that the game draws.
  static std::string FindOtherMode(const std::vector<RoomEntry>& roomsInfo, const RoomWish& wish);
  /// Levels keep players apart only while many play, and nobody waits long for his own.
  static std::optional<int> BoilerToAskFor(const std::vector<RoomEntry>& roomsInfo, int boiler, double secondsAlone);

  /// For developers: matches of exactly so many, until RemoveDev.
  static void MinCountPlayers(int countPlayers);
  static void RemoveDev();
};

/// How often this device took a duty on and did not finish it. Those with fewer failures are asked first.
class MatchMakingMasterStatistic {
 public:
  static int GetBadCreateRoomStatistic();
  static void IncrementCreateRoomStatistic();
  static void DecrementCreateRoomStatistic();

  static int GetBadDistributorStatistic();
  static void IncrementDistributorStatistic();
  static void DecrementDistributorStatistic();
};
