#pragma once

#include "engine/text/Json.h"
#include "services/backend/DailyLimits.h"

class Friends;
enum class ServerResponse : int;

/// Friends who go into matches together. A player is in one party at most; who joined first leads.
class Parties {
 public:
  Parties(Database& database, DailyLimits& limits, Friends& friends);

  /// Its id, which is never the number of a ServerResponse. He leaves the party that he was in.
  int64_t Create(int64_t player);
  ServerResponse Invite(int64_t player, int64_t other, int64_t party);
  ServerResponse Accept(int64_t player, int64_t sender, int64_t party);
  ServerResponse Leave(int64_t player, int64_t party);
  /// Tells the members where their leader is; empty: in no room.
  ServerResponse SetRoom(int64_t player, int64_t party, const std::string& room);

  /// Its members with the times when they joined, and the leader's room. Nobody, for whoever is no member. Members ask
  /// again and again: one who is silent for long has left.
  Json Info(int64_t player, int64_t party);
  /// As {"id":7,"group_id":20,"time":9}: each until he accepts it, it is too old, or its sender is gone.
  Json InvitesTo(int64_t player);

 private:
  bool IsMember(int64_t player, int64_t party);
  int64_t Leader(int64_t party);
  void Join(int64_t player, int64_t party);
  /// From whatever party he is in.
  void RemoveMember(int64_t player);
  void RemoveSilent(int64_t party, int64_t now);

  Database& _database;
  DailyLimits& _limits;
  Friends& _friends;
};
