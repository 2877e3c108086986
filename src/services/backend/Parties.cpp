/*
 * Keeps in the database who belongs to which party, who has invited whom, and where the leaders
 * play. Membership changes go through Join and RemoveMember, which keep one party per player,
 * distinct joining times and no party without members. Invite and Accept lead to Join; Leave, Part
 * and RemoveSilent lead to RemoveMember. The leader is not stored: he is whoever has the smallest
 * `joined`, so the next one follows by himself. Info is also a sign of life, as it renews `seen`,
 * by which RemoveSilent judges.
 */
#include "services/backend/Parties.h"

#include "engine/core/Clock.h"
#include "services/Budgets.h"
#include "services/backend/Friends.h"
#include "social/friends/ServerResponse.h"

namespace {

// Ids begin here to stay apart from the numbers of ServerResponse.
constexpr int64_t firstParty = 1'000;
// Twelve questions in a row have to fail before somebody counts as gone.
constexpr int64_t secondsOfSilence = 180;  // a game asks every 15 s
// An invitation of time 100 that is repeated at 110 keeps its time; repeated at 131 it gets the
// new one.
constexpr int64_t secondsBetweenOffers = 30;

}  // namespace

Parties::Parties(Database& database, DailyLimits& limits, Friends& friends)
    : _database(database), _limits(limits), _friends(friends) {
  _database.Run(
      "CREATE TABLE IF NOT EXISTS parties (id INTEGER PRIMARY KEY AUTOINCREMENT, room TEXT NOT NULL DEFAULT '')");
  _database.Run(R"(CREATE TABLE IF NOT EXISTS party_members (
      player INTEGER PRIMARY KEY REFERENCES players, party INTEGER NOT NULL REFERENCES parties, joined INTEGER NOT NULL,
      seen INTEGER NOT NULL))");
  _database.Run("CREATE INDEX IF NOT EXISTS members_of_party ON party_members (party, joined)");
  _database.Run("CREATE INDEX IF NOT EXISTS members_by_silence ON party_members (seen)");
  _database.Run("CREATE TABLE IF NOT EXISTS party_absentees (player INTEGER PRIMARY KEY REFERENCES players)");
  // One row for a receiver and a sender, so a new invitation replaces the former one.
  _database.Run(R"(CREATE TABLE IF NOT EXISTS party_invites (
      receiver INTEGER NOT NULL REFERENCES players, sender INTEGER NOT NULL REFERENCES players,
      party INTEGER NOT NULL REFERENCES parties, time INTEGER NOT NULL,
      PRIMARY KEY (receiver, sender)) WITHOUT ROWID)");
}

// --- Members ---

int64_t Parties::Of(int64_t player) {
  const auto row = _database.Row("SELECT party FROM party_members WHERE player = ?1", {player});
  return row ? ReadInt64(row->at(0)).value() : 0;
}

std::string Parties::RoomOf(int64_t party) {
  const auto row = _database.Row("SELECT room FROM parties WHERE id = ?1", {party});
  return row ? row->at(0) : "";
}

int Parties::Size(int64_t party) {
  return ReadInt(_database.Row("SELECT count(*) FROM party_members WHERE party = ?1", {party})->at(0)).value();
}

int64_t Parties::Leader(int64_t party) {
  const auto row = _database.Row("SELECT player FROM party_members WHERE party = ?1 ORDER BY joined LIMIT 1", {party});
  return row ? ReadInt64(row->at(0)).value() : 0;
}

/// No two members have the same time, so that everybody knows them in the same order.
void Parties::Join(int64_t player, int64_t party) {
  // The player is the primary key, so his former row has to go first. Not to be called for one who
  // is already in this very party: if he were alone there, his removal would delete it.
  RemoveMember(player);
  // With members at 100 and 101, one who joins at 100 gets 102, while `seen` keeps the true time.
  // The aggregate gives its one row for an empty party too.
  _database.Run(R"(INSERT INTO party_members
                   SELECT ?1, ?2, max(?3, coalesce(max(joined), 0) + 1), ?3 FROM party_members WHERE party = ?2)",
                {player, party, Clock::DeviceTime()});
}

void Parties::RemoveMember(int64_t player) {
  const int64_t party = Of(player);
  if (party == 0) return;
  // The room is the leader's, so it goes with him; this must be asked while he is still listed.
  if (Leader(party) == player) _database.Run("UPDATE parties SET room = '' WHERE id = ?1", {party});
  _database.Run("DELETE FROM party_members WHERE player = ?1", {player});
  _database.Run("DELETE FROM party_absentees WHERE player = ?1", {player});
  if (Leader(party) == 0) _database.Run("DELETE FROM parties WHERE id = ?1", {party});
}

void Parties::RemoveSilent() {
  // One by one through RemoveMember, so that rooms and empty parties are settled too. Each turn
  // deletes a row that matched, so the loop ends.
  while (const auto silent = _database.Row("SELECT player FROM party_members WHERE seen < ?1 LIMIT 1",
                                           {Clock::DeviceTime() - secondsOfSilence}))
    RemoveMember(ReadInt64(silent->at(0)).value());
}

int64_t Parties::Create(int64_t player) {
  if (const int64_t party = Of(player); party != 0) return party;  // his game does not know it yet
  // The first party gets 1000, the next 1001. sqlite_sequence remembers the highest id given, so
  // the id of a deleted party does not return.
  _database.Run(
      "INSERT INTO parties (id) SELECT max(?1, coalesce(max(seq), 0) + 1) FROM sqlite_sequence WHERE name = 'parties'",
      {firstParty});
  const int64_t party = _database.LastId();
  Join(player, party);
  return party;
}

// --- Invitations ---

bool Parties::IsAnswered(int64_t sender, int64_t player) {
  return !_database.Row("SELECT 1 FROM party_invites WHERE receiver = ?1 AND sender = ?2", {player, sender});
}

int64_t Parties::InvitedBy(int64_t sender, int64_t player) {
  // The join drops an invitation whose sender has since left that party.
  const auto row = _database.Row(
      R"(SELECT invite.party FROM party_invites AS invite
         JOIN party_members AS host ON host.player = sender AND host.party = invite.party
         WHERE receiver = ?1 AND sender = ?2)",
      {player, sender});
  return row ? ReadInt64(row->at(0)).value() : 0;
}

/// Of two who want each other, one who has no other mates comes to the other one.
ServerResponse Parties::Invite(int64_t player, int64_t other, int64_t party, bool isAgain) {
  if (player == other) return ServerResponse::SameId;
  if (!IsMember(player, party)) return ServerResponse::NoEntity;
  if (!_friends.Are(player, other)) return ServerResponse::NoPlayer;
  // Taken before the answers below, so a repeated invitation counts against the day as well.
  if (!_limits.Take(player, "invitations", budgets::invitationsOfDay)) return ServerResponse::WrongFormat;
  if (isAgain && IsAnswered(player, other)) return ServerResponse::EntityExists;
  if (IsMember(other, party)) return ServerResponse::Successful;
  // The other one has already asked him and he is alone in his party, so he moves to theirs.
  if (const int64_t others = InvitedBy(other, player); others != 0 && Size(party) == 1)
    return Accept(player, other, others);
  // A new time has it offered once more: nobody is pestered with that.
  _database.Run(R"(INSERT INTO party_invites (receiver, sender, party, time) VALUES (?1, ?2, ?3, ?4)
                   ON CONFLICT (receiver, sender) DO UPDATE SET party = ?3, time = iif(time < ?4 - ?5, ?4, time))",
                {other, player, party, Clock::DeviceTime(), secondsBetweenOffers});
  // Now the other way round: the other one sits alone and comes here. Accept looks for the
  // invitation, so its row has to be written first. If both have mates, it just stands.
  if (const int64_t others = InvitedBy(other, player); others != 0 && Size(others) == 1)
    return Accept(other, player, party);
  return ServerResponse::Successful;
}

ServerResponse Parties::Accept(int64_t player, int64_t sender, int64_t party) {
  const bool isMember = IsMember(player, party);  // his game may not have known it yet
  // InvitedBy gives 0 for no invitation, which would equal a `party` of 0, hence the first check.
  if (!isMember && (party == 0 || InvitedBy(sender, player) != party)) return ServerResponse::NoEntity;
  if (!isMember && Size(party) >= budgets::membersOfParty) return ServerResponse::MaxPlayerInParty;
  // The invitations into this party are settled together, whichever of its members sent them.
  _database.Run("DELETE FROM party_invites WHERE receiver = ?1 AND party = ?2", {player, party});
  if (!isMember) Join(player, party);
  return ServerResponse::Successful;
}

// --- As a member ---

/// Also for one who is no member any more: he then knows it.
ServerResponse Parties::Leave(int64_t player, int64_t party) {
  if (IsMember(player, party)) RemoveMember(player);
  return ServerResponse::Successful;
}

void Parties::Part(int64_t player, int64_t other) {
  const int64_t party = Of(player);
  // Without a party the id is 0 and IsMember says no, so nothing happens.
  if (IsMember(other, party)) RemoveMember(Leader(party) == player ? other : player);
}

ServerResponse Parties::SetRoom(int64_t player, int64_t party, const std::string& room) {
  if (Leader(party) != player) return ServerResponse::NoEntity;
  _database.Run("UPDATE parties SET room = ?2 WHERE id = ?1", {party, room});
  return ServerResponse::Successful;
}

Json Parties::Info(int64_t player, int64_t party, bool staysAway) {
  Json ids = Json::array(), times = Json::array();
  if (!IsMember(player, party)) return {{"player_ids", ids}, {"ctime", times}};
  _database.Run("UPDATE party_members SET seen = ?2 WHERE player = ?1", {player, Clock::DeviceTime()});
  _database.Run(
      staysAway ? "INSERT OR IGNORE INTO party_absentees VALUES (?1)" : "DELETE FROM party_absentees WHERE player = ?1",
      {player});
  const auto row = _database.Row(
      R"(SELECT json_group_array(json_object('id', CAST(player AS TEXT), 'time', joined)),
                (SELECT room FROM parties WHERE id = ?1),
                (SELECT json_group_array(CAST(player AS TEXT)) FROM party_absentees
                 WHERE player IN (SELECT player FROM party_members WHERE party = ?1))
         FROM (SELECT player, joined FROM party_members WHERE party = ?1 ORDER BY joined))",
      {party});
  times = ReadJson(row->at(0)).value();
  // Read before `times` is moved away; both lists have the same order, the leader first.
  for (const Json& member : times) ids.push_back(member["id"]);
  return {{"player_ids", std::move(ids)},
          {"ctime", std::move(times)},
          {"room_name", row->at(1)},
          {"away", ReadJson(row->at(2)).value()}};
}

Json Parties::InvitesTo(int64_t player) {
  // The same join as in InvitedBy, so that no invitation is shown whose sender has left that
  // party.
  const auto row = _database.Row(
      R"(SELECT json_group_array(json_object('id', sender, 'group_id', invite.party, 'time', time))
         FROM party_invites AS invite
         JOIN party_members AS host ON host.player = sender AND host.party = invite.party WHERE receiver = ?1)",
      {player});
  return ReadJson(row->at(0)).value();
}
