/*
 * Turns the live state of the match into one fixed record, packs it into the room's properties as
 * a flat table of text and number pairs, and unpacks it again. Judge gathers points, players and
 * winner from the running game, AddTo writes them, and Of finds the table that belongs to the
 * wanted round. The remaining methods derive from such a record what this game shows: its own
 * side, place and result, and the rows of the lists. AddTo and Of share one layout by position, so
 * a change to one needs the same change in the other.
 */
#include "match/rounds/Verdict.h"

#include <algorithm>
#include <array>

#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/widgets/RAVLOColors.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/teams/TeamController.h"
#include "net/maps/MatchSettings.h"
#include "net/properties/PlayerPropsKeys.h"

namespace {

const std::array<std::string, 3> verdicts{"Verdict", "VerdictBefore", "VerdictBeforeThat"};  // the last one first
// A round with ten players fills 7 + 10 * 4 = 47 entries. Of reads them by these counts and by
// fixed indexes.
constexpr std::size_t entriesOfRound = 7, entriesOfPlayer = 4;
constexpr std::size_t mostPlayers = 70;  // of whom the property's rule takes all entries

std::string IdOf(const NetPlayer& player) { return player.Get(PlayerPropsKeys::playerId, ""); }

/// No two rounds begin in the same second.
int32_t MarkOf(double round) { return static_cast<int32_t>(round); }

/// Empty where it does not stand there, or is only this game's own word yet: another one may lead by now.
IntTable Find(double round) {
  // The size is tested before front() is read, as a key that was never written gives an empty
  // table.
  for (const std::string& key : verdicts)
    if (IntTable table = Room::Get<IntTable>(key);
        Room::IsSettled(key) && table.size() >= entriesOfRound && table.front().second == MarkOf(round))
      return table;
  return {};
}

}  // namespace

// --- In the room ---

Verdict Verdict::Judge(double round, double end) {
  const DefaultGameMode& rules = GameController::instance->CurrentGameMode();
  const auto pointsOf = [](Team team) { return VictoryPointManager::Instance().GetVictoryPoint(MatchTeam{team}); };
  Verdict verdict{.round = round,
                  .end = end,
                  .wasPlayed = LocalRound::WasPlayed(),
                  .one = pointsOf(Team::One),
                  .two = pointsOf(Team::Two),
                  .pointsTerm = rules.PointsTerm()};
  // The order of this ranking stays in the vector, and MyResult reads places from it. A character
  // whose owner has left the room is passed over here.
  for (const Ref<PlayerBehavior>& player : TeamExtensions::RankPlayers(nullptr, TeamExtensions::SortPlayersByResult))
    if (const Ref<NetPlayer> owner = Room::Player(player->ownerId()))
      verdict.players.push_back({.id = IdOf(*owner),
                                 .number = owner->Number(),
                                 .name = PlayerProfile::ReceivedName(owner->Get(PlayerPropsKeys::nickname, "")),
                                 .side = player->LastLocalTeam(),  // he may have none any more
                                 .score = std::max(0, player->RoundScore()),
                                 .points = std::max(0, rules.PointsOf(*player))});
  // Has to come before the absent are added below: DecideTeams asks who is in the list, and a team
  // that has left altogether would count as present.
  verdict.winner = verdict.DecideTeams();
  // These have neither name nor number, so Rows leaves them out, but Me can still find them by id
  // and tell them their side.
  for (const auto& [id, side] : Room::Get<IntTable>(TeamController::sidesInRoom))
    if (verdict.players.size() < mostPlayers && std::ranges::count(verdict.players, id, &Player::id) == 0)
      verdict.players.push_back({.id = id, .side = static_cast<Team>(side)});
  return verdict;
}

/// Whoever is left alone has won what was fought.
Team Verdict::DecideTeams() const {
  const auto isThere = [&](Team side) { return std::ranges::count(players, side, &Player::side) > 0; };
  // Points between the teams decide nothing here: at 3 to 5 with only team One present, One wins.
  // At 0 to 0 nobody does.
  if (!isThere(Team::One) || !isThere(Team::Two))
    return one == 0 && two == 0 ? Team::None : isThere(Team::One) ? Team::One : Team::Two;
  if (one == two) return TDMManager::instance ? TDMManager::instance->winnerOfTies : Team::None;
  return one > two ? Team::One : Team::Two;
}

void Verdict::AddTo(NetProperties& room) const {
  // The length travels instead of the end: from 1000.0 to 1090.5 it is 90500. The last entry
  // carries its text in the key, and its number means nothing.
  IntTable table{{"round", MarkOf(round)},
                 {"milliseconds", static_cast<int32_t>(std::max(0.0, end - round) * 1000)},
                 {"winner", static_cast<int32_t>(winner)},
                 {"played", wasPlayed},
                 {"one", one},
                 {"two", two},
                 {pointsTerm, 0}};
  for (const Player& player : players)
    table.insert(table.end(), {{player.id, player.number},
                               {player.name, static_cast<int32_t>(player.side)},
                               {"score", player.score},
                               {"points", player.points}});
  // Each older key takes what the room holds under the key before it, so the oldest table drops
  // out.
  for (std::size_t i = 1; i < verdicts.size(); ++i) room[verdicts[i]] = Room::Get<IntTable>(verdicts[i - 1]);
  room[verdicts.front()] = std::move(table);
}

bool Verdict::IsGiven(double round) { return !Find(round).empty(); }

std::optional<Verdict> Verdict::Of(double round) {
  const IntTable table = Find(round);
  if (table.empty()) return std::nullopt;
  // The number comes from the room and may be anything; a 9 becomes 2, so that the cast stays
  // within the sides.
  const auto side = [&](std::size_t entry) { return static_cast<Team>(std::clamp(table[entry].second, 0, 2)); };
  // The beginning is the caller's, since the table has it in whole seconds only. A round from 100
  // that lasted 90500 milliseconds ends at 190.5, or at 150 if the shared clock says no more than
  // that.
  Verdict verdict{.round = round,
                  .end = std::min(round + table[1].second / 1000.0, Network::Time()),
                  .winner = side(2),
                  .wasPlayed = table[3].second != 0,
                  .one = table[4].second,
                  .two = table[5].second,
                  .pointsTerm = table[6].first};
  // An incomplete player at the end is dropped: with 17 entries those at 7 and 11 are read, and 15
  // + 4 is too many.
  for (std::size_t i = entriesOfRound; i + entriesOfPlayer <= table.size(); i += entriesOfPlayer)
    verdict.players.push_back({.id = table[i].first,
                               .number = table[i].second,
                               .name = table[i + 1].first,
                               .side = side(i + 1),
                               .score = table[i + 2].second,
                               .points = table[i + 3].second});
  return verdict;
}

// --- For the one who plays here ---

/// His number is another one after the long way back, and others may say that they have his id.
const Verdict::Player* Verdict::Me() const {
  const NetPlayer& me = NetPlayer::Me();
  const std::string id = IdOf(me);
  const Player* found = nullptr;
  // An entry with both his id and his number replaces one found by id alone. An empty id counts
  // only together with the number. The result points into players and holds as long as that vector
  // is unchanged.
  for (const Player& player : players)
    if (player.id == id && (player.number == me.Number() || (!found && !id.empty()))) found = &player;
  return found;
}

// One whom the verdict does not list has the side that he is on now.
Team Verdict::MySide() const { return Me() ? Me()->side : TDMManager::MyTeam(); }

TDMResult Verdict::ResultOf(Team side) const {
  return winner == Team::None ? TDMResult::Draw : winner == side ? TDMResult::Winner : TDMResult::Loser;
}

MatchResultParams Verdict::MyResult() const {
  // In a team game the place is 1 for the winners and 2 for everyone else, after a draw too.
  if (TDMManager::isTeamGameType()) {
    const TDMResult result = ResultOf(MySide());
    return {.place = result == TDMResult::Winner ? 1 : 2, .matchResult = result, .side = MySide()};
  }
  // The distance from the first player is his index: the second in the list gets place 2. One who
  // is missing from a list of three gets 4.
  const int place = static_cast<int>(Me() ? Me() - players.data() : std::ssize(players)) + 1;
  return {.place = place,
          .matchResult = !wasPlayed   ? TDMResult::Draw
                         : place == 1 ? TDMResult::Winner
                                      : TDMResult::Loser};
}

/// Pay grows with it fast: no more than there are places, whoever the master's game has invented.
int Verdict::PlayerCount() const {
  const GameController& match = *GameController::instance;
  const Ref<MatchSettings> map = match.CurrentGameMode().GetMatchSettings();
  // Rows leaves out the nameless, so those who were gone do not count. Twelve names on a map for
  // eight give 8; without a known number of places the count stands.
  const int count = static_cast<int>(Rows().size()), places = map ? map->GetMaxPlayerFromJSON(match.curTypeGame) : 0;
  return places > 0 ? std::min(count, places) : count;
}

std::vector<PlayerInfoPanelParams> Verdict::Rows(std::optional<Team> side) const {
  std::vector<PlayerInfoPanelParams> rows;
  for (const Player& player : players) {
    if (player.name.empty() || (side && player.side != side)) continue;
    const bool isMe = &player == Me();
    // The place counts within the rows returned, so the third of all may be first of his side. His
    // own row gets his present number in the room, which may differ from the recorded one.
    rows.push_back({.place = static_cast<int>(rows.size()) + 1,
                    .name = PlayerProfile::ReceivedName(player.name),
                    .state1 = ToText(player.score),
                    .state2 = ToText(player.points),
                    .playerId = player.id,
                    .netOwnerId = isMe ? NetPlayer::Me().Number() : player.number});
    if (isMe) rows.back().textColor = RAVLOColors::Get("Player_Info_Panel_My_Player_Color");
    else if (!side) rows.back().textColor = {1, 1, 1, 1};
  }
  return rows;
}
