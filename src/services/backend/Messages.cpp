/*
 * Passes texts between friends through a database table and keeps them until the receiver has had
 * them. A call of Exchange first stores the player's own texts through Keep, then deletes old ones
 * that he confirms with `last`, then reads what is newer than `last`. The row id does two jobs: it
 * orders the messages and, divided by `perSecond`, tells their time.
 */
#include "services/backend/Messages.h"

#include "engine/core/Clock.h"
#include "engine/text/JsonMember.h"
#include "services/Budgets.h"
#include "services/backend/Friends.h"

namespace {

constexpr int longestMessage = 140;
constexpr int keptOfFriend = 50;   // as many as a conversation shows
constexpr int mostAtOnce = 1'000;  // the next answer has the rest
constexpr int64_t perSecond = 1'000, day = 24 * 3600 * perSecond;

/// In one line and without what could end it.
std::string OneLine(std::string text) {
  // Compared as unsigned: where char is signed, the bytes of UTF-8 letters would be negative and
  // become spaces as well.
  for (char& c : text)
    if (static_cast<unsigned char>(c) < ' ') c = ' ';
  // Trimmed again after the cut, as that may leave a space at the end.
  return Trim(Cut(Trim(text), 0, longestMessage));
}

}  // namespace

Messages::Messages(Database& database, DailyLimits& limits, Friends& friends)
    : _database(database), _limits(limits), _friends(friends) {
  // Messages are numbered by the clock, so that a game may also go on with another server's records.
  _database.Run(R"(CREATE TABLE IF NOT EXISTS messages (
      id INTEGER PRIMARY KEY AUTOINCREMENT, receiver INTEGER NOT NULL REFERENCES players, sender INTEGER NOT NULL REFERENCES players,
      number INTEGER NOT NULL, text TEXT NOT NULL))");
  _database.Run("CREATE INDEX IF NOT EXISTS messages_to ON messages (receiver, id)");
  _database.Run("CREATE UNIQUE INDEX IF NOT EXISTS messages_once ON messages (sender, receiver, number, text)");
}

Json Messages::Exchange(int64_t player, const std::string& written, int64_t last) {
  Json stored = Json::object();
  for (const Json& message : ReadJson(written).value_or(Json::array())) {
    const auto receiver = Member<int64_t>(message, "to"), number = Member<int64_t>(message, "timeStamp");
    const auto text = Member<std::string>(message, "text");
    if (!receiver || !number || !text) continue;
    // What Keep declines is missing from the answer; what it already had is in it again.
    if (const auto id = Keep(player, *receiver, *number, OneLine(*text))) stored[ToText(*number)] = *id / perSecond;
  }

  // What has arrived stays for another day: a killed game forgets what it has not saved, and asks again.
  _database.Run("DELETE FROM messages WHERE receiver = ?1 AND id <= ?2 AND id < ?3",
                {player, last, Clock::DeviceTime() * perSecond - day});
  // The aggregate gives a row even when nothing is new; max(id) is then null and `last` goes back
  // as it came.
  const auto row = _database.Row(
      R"(SELECT json_group_array(json_array(text, id / ?3, CAST(sender AS TEXT))), max(id) FROM (
           SELECT * FROM messages WHERE receiver = ?1 AND id > ?2 ORDER BY id LIMIT ?4))",
      {player, last, perSecond, int64_t{mostAtOnce}});
  return {{"user_messages", ReadJson(row->at(0)).value()},
          {"user_messages_added", std::move(stored)},
          {"last", ReadInt64(row->at(1)).value_or(last)}};
}

std::optional<int64_t> Messages::Keep(int64_t sender, int64_t receiver, int64_t number, const std::string& text) {
  if (text.empty() || !_friends.Are(sender, receiver)) return std::nullopt;
  // A repeat gets the id of the first time, before the daily limit is asked, so that it costs
  // nothing.
  if (const auto known =
          _database.Row("SELECT id FROM messages WHERE sender = ?1 AND receiver = ?2 AND number = ?3 AND text = ?4",
                        {sender, receiver, number, text}))
    return ReadInt64(known->at(0));
  if (!_limits.Take(sender, "messages", budgets::messagesOfDay)) return std::nullopt;
  // Ids must grow even if the clock stands still or goes back. At second 5000 the first id is
  // 5000000; another message in that second gets 5000001, and both divide to 5000.
  _database.Run(R"(INSERT INTO messages VALUES (
                     max(?1, coalesce((SELECT seq FROM sqlite_sequence WHERE name = 'messages'), 0) + 1), ?2, ?3, ?4, ?5))",
                {Clock::DeviceTime() * perSecond, receiver, sender, number, text});
  const int64_t id = _database.LastId();
  // The limit holds for one direction; the texts that go the other way have their own 50.
  _database.Run(R"(DELETE FROM messages WHERE sender = ?1 AND receiver = ?2 AND id NOT IN (
                     SELECT id FROM messages WHERE sender = ?1 AND receiver = ?2 ORDER BY id DESC LIMIT ?3))",
                {sender, receiver, int64_t{keptOfFriend}});
  return id;
}

void Messages::Forget(int64_t player, int64_t other) {
  _database.Run(R"(DELETE FROM messages WHERE (sender = ?1 AND receiver = ?2) OR (sender = ?2 AND receiver = ?1))",
                {player, other});
}
