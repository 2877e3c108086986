#pragma once

#include "engine/text/Json.h"
#include "services/backend/DailyLimits.h"

class Friends;

/// What friends write to each other, until it has arrived.
class Messages {
 public:
  Messages(Database& database, DailyLimits& limits, Friends& friends);

  /// Takes what a player has written and gives what was written to him after the message `last`: each text with its
  /// time and sender, and the times of his own by the numbers that he gave them. A game repeats its messages until they
  /// are in that list, and `last` until it has an answer, so that neither gets lost or comes twice.
  Json Exchange(int64_t player, const std::string& written, int64_t last);
  /// As they are no friends any more.
  void Forget(int64_t player, int64_t other);

 private:
  /// Its number, which tells the time; none if it may not be sent.
  std::optional<int64_t> Keep(int64_t sender, int64_t receiver, int64_t number, const std::string& text);

  Database& _database;
  DailyLimits& _limits;
  Friends& _friends;
};
