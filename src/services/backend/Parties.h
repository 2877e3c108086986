#pragma once

#include "engine/text/Json.h"
#include "services/backend/DailyLimits.h"

class Friends;
enum class ServerResponse : int;

/// Friends who go into matches together. A player is in one party at most; who joined first leads.
class Parties {
 public:
  Parties(Database& database, DailyLimits& limits, Friends& friends);

  /// Whoever has been silent for long has left: to be called before anything is read of parties.
  void RemoveSilent();

  /// Its id, which is never the number of a ServerResponse. Whoever is in one already gets that.
  int64_t Create(int64_t player);
  /// Two who invite each other are a party. `isAgain`: into another party than before, if that is still unanswered.
  ServerResponse Invite(int64_t player, int64_t other, int64_t party, bool isAgain);
  ServerResponse Accept(int64_t player, int64_t sender, int64_t party);
  ServerResponse Leave(int64_t player, int64_t party);
  /// A player wants no more of another one, who has to go if he leads their party. Else he goes himself.
  void Part(int64_t player, int64_t other);
  /// Tells the members where their leader is; empty: in no room.
  ServerResponse SetRoom(int64_t player, int64_t party, const std::string& room);

  /// The party that a player is in; 0: none.
  int64_t Of(int64_t player);
  /// Where its leader plays. Empty while he is in no match.
  std::string RoomOf(int64_t party);
  /// Its members with the times when they joined, the leader's room, and who stays away from it, as each says of
  /// himself here. Nobody, for whoever is no member. Members ask again and again, or they are taken for gone.
  Json Info(int64_t player, int64_t party, bool staysAway);
  /// As {"id":7,"group_id":20,"time":9}: each until he answers it, or its sender has left that party.
  Json InvitesTo(int64_t player);

 private:
  bool IsMember(int64_t player, int64_t party) { return party != 0 && Of(player) == party; }
  bool IsAnswered(int64_t sender, int64_t player);
  /// Into which party; 0: he has not, or it is gone.
  int64_t InvitedBy(int64_t sender, int64_t player);
  int Size(int64_t party);
  int64_t Leader(int64_t party);
  void Join(int64_t player, int64_t party);
  /// From whatever party he is in.
  void RemoveMember(int64_t player);

  Database& _database;
  DailyLimits& _limits;
  Friends& _friends;
};
