/*
 * Divides the players of a team game into two sides and makes all games agree on them. A routine
 * passes about twice a second through SortStandartTeam, where the master recalls noted sides,
 * places newcomers, draws unfair teams again before the round starts, and notes the result in the
 * room. _localTeam holds the list that WriteState sends with a generation number. In the other
 * games ReadState hands it to Follow, and Update keeps applying it, so that characters who load
 * late get their side too. Parties are read anew in each pass, and both the choice of a side and
 * the test for fairness rest on them.
 */
#include "match/teams/TeamController.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/TeamControllerForZombie.h"
#include "modes/zombies/ZombieController.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(TeamController, Component) {
  FIELD(maxCountOneTeam);
  FIELD(maxCountTwoTeam);
  // Taken only where this game is the master, who alone may change the list on request.
  REMOTE(SendMasterMyTeam, From::PlayerIn(0).If([](const CallInfo&, Arguments) { return Room::IsMaster(); }));
}

namespace {

// Three against two may stay; four against two is too many.
constexpr int farMore = 2;  // players than the other team has

std::string BackendIdOf(const PlayerBehavior& player) {
  return NetPlayerExtentions::GetValueByKey(Room::Player(player.ownerId()), PlayerPropsKeys::playerId, std::string());
}

Team FormerSideOf(const PlayerBehavior& player) {
  // A copy, so that looking somebody up changes nothing in the room.
  IntTable sides = Room::Get<IntTable>(TeamController::sidesInRoom);
  return static_cast<Team>(PointsOf(sides, BackendIdOf(player)));
}

}  // namespace

Ref<TeamController> TeamController::OfMatch() {
  if (TDMManager::instance) return TDMManager::instance->teamController;
  return ZombieController::instance ? ZombieController::instance->teamController : nullptr;
}

// --- Who is where ---

std::vector<Ref<PlayerBehavior>> TeamController::GetListPlayer(Team team) {
  std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  std::erase_if(players, [&](const Ref<PlayerBehavior>& player) { return player->localTeam() != team; });
  return players;
}

int TeamController::CountTeam(Team team) const {
  // For None this is the length of the list, not the number of players without a side.
  return static_cast<int>(team == Team::None ? _localTeam.size() : GetListPlayer(team).size());
}

// The pointer leads into _localTeam and is void as soon as the list changes.
const TeamController::LocalTeam* TeamController::EntryOf(int ownerId) const {
  const auto entry = std::ranges::find(_localTeam, ownerId, &LocalTeam::ownerPlayerId);
  return entry == _localTeam.end() ? nullptr : &*entry;
}

Team TeamController::FindTeamPlayer(int ownerId) const {
  const LocalTeam* entry = EntryOf(ownerId);
  return entry && TDMManager::isTeamGameType() ? entry->team : Team::None;
}

bool TeamController::IsMyTeamMate(const PlayerBehavior& player) const {
  // Two players without a team are no mates, and he is not his own. The overload below goes by the
  // list instead, and there his own number counts as well.
  return player.localTeam() != Team::None && player.localTeam() == TDMManager::MyTeam() &&
         &player != PlayerBehavior::MyPlayer().Get();
}

bool TeamController::IsMyTeamMate(int ownerId) const {
  const LocalTeam* entry = EntryOf(ownerId);
  return entry && entry->team == TDMManager::MyTeam();
}

// --- In this game ---

bool TeamController::UpdateTeamPlayer(PlayerBehavior& player, Team team) {
  // Without teams there is nothing to do, which counts as done. The overload by number answers
  // false there.
  if (!TDMManager::isTeamGameType()) return true;
  // Set before OnTeamChanged is called, so that whatever reacts to it finds the new team in both
  // places.
  if (&player == PlayerBehavior::MyPlayer().Get()) TDMManager::SetMyTeam(team);
  player.SetLocalTeam(team);
  player.OnTeamChanged();
  return true;
}

bool TeamController::UpdateTeamPlayer(int ownerId, Team team) {
  if (!TDMManager::isTeamGameType()) return false;
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(ownerId);
  return player && UpdateTeamPlayer(*player, team);
}

void TeamController::CheckPlayerTeam(PlayerBehavior& player) {
  const LocalTeam* entry = EntryOf(player.ownerId());
  // Where the list and the player differ, the list wins. In this way ChangeTeamFromMaster and
  // ChangePlayerTeam take effect with the next pass.
  if (entry && entry->team != player.localTeam()) UpdateTeamPlayer(player, entry->team);
}

void TeamController::ClearTeams() {
  if (!TDMManager::isTeamGameType()) return;
  for (const Ref<PlayerBehavior>& player : GameController::Players()) player->SetLocalTeam(Team::None);
  _localTeam.clear();
}

void TeamController::DrawAnew() {
  // The new generation tells the other games to drop their sides as well.
  ++incrementTeams;
  // Otherwise RecallTeams and TeamForNewcomer would bring the old sides back.
  if (Room::IsMaster() && Room::Has(sidesInRoom)) Room::Set(sidesInRoom, {});
  ClearTeams();
}

// --- The master decides ---

void TeamController::Wake() { StartRoutine(KeepBalancing()); }

Routine TeamController::KeepBalancing() {
  if (!TDMManager::isTeamGameType()) co_return;
  for (;;) {
    if (Room::IsJoined()) SortStandartTeam();  // who has lost his link comes back into the round that he has left
    // Whoever comes has a side at once: else he may come down before, and once more when he has got it.
    const std::size_t count = GameController::Players().size();
    const double next = Clock::GameTime() + 0.5;
    // Somebody leaving does not end the wait early; the next regular pass notices it.
    co_await Until{[=] { return Clock::GameTime() >= next || GameController::Players().size() > count; }};
  }
}

/// None for who has copied the list of others, or the id of one of them. Whoever still loads may have no id yet.
static std::map<int, std::string> FindParties() {
  std::map<int, std::string> parties;
  std::set<std::string> ids;
  for (const Ref<NetPlayer>& player : Room::Players()) {
    const std::string id = NetPlayerExtentions::GetValueByKey(player, PlayerPropsKeys::playerId, std::string());
    const std::string party = NetPlayerExtentions::GetValueByKey(player, PlayerPropsKeys::keyPartyIds, std::string());
    // Of several players with the same id, the first in the room's order keeps it, and the others
    // count as being without a party.
    const bool isFirst = id.empty() || ids.insert(id).second;
    const bool isMember =
        id.empty() || std::ranges::any_of(std::views::split(party, MatchmakingKeys::PARTY_SEPARATOR),
                                          [&](const auto& member) { return std::ranges::equal(member, id); });
    if (isFirst && isMember) parties[player->Number()] = party;
  }
  return parties;
}

// Everybody without a party shares the empty text, so callers have to test for it before they
// treat equal texts as one party. The reference holds until the next pass rebuilds _parties.
const std::string& TeamController::PartyIds(int player) const {
  static const std::string none;
  const auto found = _parties.find(player);
  return found == _parties.end() ? none : found->second;
}

std::set<Team> TeamController::SidesOf(const std::string& party) const {
  std::set<Team> sides;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (PartyIds(player->ownerId()) == party) sides.insert(player->localTeam());
  sides.erase(Team::None);
  return sides;
}

std::string TeamController::PartyOf(int player) const {
  const std::string& party = PartyIds(player);
  // Empty also for a party that is not to be kept together: one that is too large for the others,
  // or one that already stands on both sides.
  return !party.empty() && (Outnumbers(party) || SidesOf(party).size() == 2) ? "" : party;
}

bool TeamController::Outnumbers(const std::string& party) const {
  const std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  const auto mates =
      std::ranges::count_if(players, [&](const auto& player) { return PartyIds(player->ownerId()) == party; });
  // Four mates against two others stay together, as 4 is not more than 2 * 2; five are split. A
  // party alone in the room counts as too large only when patienceOfParty has passed since the
  // number of players last changed.
  const auto others = std::ssize(players) - mates;
  const bool mayOthersCome = others == 0 && Clock::GameTime() < _countedSince + patienceOfParty;
  return !mayOthersCome && mates > 2 * others;
}

std::vector<Ref<PlayerBehavior>> TeamController::PlayersPartiesFirst() const {
  std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  std::ranges::stable_partition(players, [&](const auto& player) { return !PartyIds(player->ownerId()).empty(); });
  return players;
}

void TeamController::SeeWhoIsHere() {
  _parties = FindParties();
  // The flag holds for one wait between rounds. It falls when a round starts, and below when the
  // number of players changes, so that the teams may then be drawn for size again.
  if (RoomTimer::RoomSaysStarted()) _isDrawnForAll = false;
  const std::size_t count = GameController::Players().size();
  if (std::exchange(_playerCount, count) == count) return;
  // Whoever comes or goes starts the patience of parties afresh.
  _countedSince = Clock::GameTime();
  _isDrawnForAll = false;
}

bool TeamController::MendTeams() {
  // Once the round has started nobody is drawn again; MoveWhoStillReads is left for that.
  if (RoomTimer::RoomSaysStarted() || AreTeamsFair()) return false;
  DrawAnew();
  // Without this, teams that parties keep uneven would be drawn anew in every pass.
  _isDrawnForAll = true;
  return true;
}

bool TeamController::AreTeamsFair() const {
  std::set<std::string> parties;
  std::set<Team> sides;
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    parties.insert(PartyIds(player->ownerId()));
    sides.insert(player->localTeam());
  }
  if (sides.contains(Team::None)) return true;  // he is still to be put into one
  // Size is a reason to draw again only once, and only if somebody without a party could change
  // over.
  if (!_isDrawnForAll && !WhoCanEvenThemOut().empty()) return false;
  // One player, or one party with nobody else, may fill a single side.
  const bool isAlone = _playerCount == 1 || (parties.size() == 1 && !parties.contains(""));
  const bool hasPlaces = maxCountOneTeam > 0 && maxCountTwoTeam > 0;
  parties.erase("");
  // Each party has to be split exactly when it outnumbers the others: a small one on both sides is
  // as unfair as a large one on one side.
  return (isAlone || sides.size() == 2 || !hasPlaces) && std::ranges::all_of(parties, [&](const std::string& party) {
           return Outnumbers(party) == (SidesOf(party).size() == 2);
         });
}

std::vector<Ref<PlayerBehavior>> TeamController::WhoCanEvenThemOut() const {
  const std::vector<Ref<PlayerBehavior>> one = GetListPlayer(Team::One), two = GetListPlayer(Team::Two);
  const bool isOneLarger = one.size() > two.size();
  std::vector<Ref<PlayerBehavior>> larger = isOneLarger ? one : two;
  const std::size_t smaller = std::min(one.size(), two.size());
  // Nobody when the difference is below two or the smaller team has no place left. At three
  // against one the larger team's players come out, at three against two none.
  if (larger.size() < smaller + farMore ||
      std::cmp_greater_equal(smaller, isOneLarger ? maxCountTwoTeam : maxCountOneTeam))
    return {};
  std::erase_if(larger, [this](const auto& player) { return !PartyIds(player->ownerId()).empty(); });
  return larger;
}

/// Others have gone home instead of joining the round that runs.
void TeamController::MoveWhoStillReads() {
  // Only early in a running round. One player moves in each pass, and the sizes are counted anew
  // before the next.
  if (!RoomTimer::IsRoundRunning() || RoomTimer::GetTimeSinseRoundStarted() > RoomTimer::kickDelay) return;
  const std::vector<Ref<PlayerBehavior>> players = WhoCanEvenThemOut();
  const auto reader = std::ranges::find_if_not(players, &PlayerBehavior::StartPVPInProps);
  if (reader != players.end())
    ChangeTeamFromMaster((*reader)->ownerId(), (*reader)->localTeam() == Team::One ? Team::Two : Team::One);
}

void TeamController::RecallTeams() {
  // Works only while this game has no list, as when the former master left before one arrived
  // here. After that PutIntoTeams keeps it filled.
  if (!_localTeam.empty()) return;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (const Team side = FormerSideOf(*player); side != Team::None && player->localTeam() == Team::None)
      UpdateTeamPlayer(*player, side);
}

void TeamController::KeepTeams() const {
  constexpr std::size_t most = 100;  // whoever comes and leaves again and again fills no more
  const IntTable before = Room::Get<IntTable>(sidesInRoom);
  // Those who left stay noted, so that they find their side again. At a hundred entries the table
  // starts over with those who are here now.
  IntTable sides = before.size() < most ? before : IntTable();
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (const std::string id = BackendIdOf(*player); !id.empty() && player->localTeam() != Team::None)
      PointsOf(sides, id) = static_cast<int32_t>(player->localTeam());
  // Writes nothing when the pass has changed nothing.
  if (sides != before) Room::Set(sidesInRoom, std::move(sides));
}

void TeamController::SortStandartTeam() {
  // Every game does this, not just the master, so that a new master already knows the parties and
  // how long the room has been unchanged.
  SeeWhoIsHere();
  if (!Room::IsMaster()) return;
  // Has to come before the placing, which would give a new side to everybody who has none yet.
  // KeepTeams comes last to note what the other steps have decided.
  RecallTeams();
  PutIntoTeams();
  if (MendTeams()) PutIntoTeams();  // at once: the round may wait for him alone who has just come
  MoveWhoStillReads();
  KeepTeams();
}

/// In a new round nobody has a team yet: those who play alone make up for the parties.
void TeamController::PutIntoTeams() {
  // Built anew from those who are here, so whoever has left drops out. The old list is replaced
  // only after the loop, because CheckPlayerTeam still reads it.
  std::vector<LocalTeam> list;
  for (const Ref<PlayerBehavior>& player : PlayersPartiesFirst()) {
    if (player->localTeam() == Team::None) UpdateTeamPlayer(*player, TeamForNewcomer(*player));
    else CheckPlayerTeam(*player);
    list.push_back({player->ownerId(), player->localTeam()});
  }
  _localTeam = std::move(list);
}

Team TeamController::TeamOfParty(int player) const {
  const std::string party = PartyOf(player);
  // A party that is not kept together draws nobody to its side.
  if (party.empty()) return Team::None;
  for (const Ref<PlayerBehavior>& other : GameController::Players())
    if (other->localTeam() != Team::None && PartyIds(other->ownerId()) == party) return other->localTeam();
  return Team::None;
}

/// In the room, but still loading.
static int CountOnTheirWay(const std::function<bool(int player)>& isWanted) {
  return static_cast<int>(std::ranges::count_if(Room::Players(), [&](const Ref<NetPlayer>& player) {
    return !GameController::instance->FindPlayer(player->Number()) && isWanted(player->Number());
  }));
}

Team TeamController::TeamForNewcomer(const PlayerBehavior& player) const {
  // After a broken link he may be back before his former character has gone.
  const std::string id = BackendIdOf(player);
  // Leaves out a character with the same id as his own, and adds mates still loading whose party
  // already stands on that side, so that their places are not given away.
  const auto othersIn = [&](Team team) {
    return std::ranges::count_if(GetListPlayer(team),
                                 [&](const auto& other) { return id.empty() || BackendIdOf(*other) != id; }) +
           CountOnTheirWay([&](int mate) { return TeamOfParty(mate) == team; });
  };
  const auto one = othersIn(Team::One), two = othersIn(Team::Two);
  const Team partys = TeamOfParty(player.ownerId());
  const std::string party = PartyOf(player.ownerId());
  // Counted only while the party has no side yet; otherwise othersIn has them already.
  const int mates =
      party.empty() || partys != Team::None ? 0 : CountOnTheirWay([&](int mate) { return PartyIds(mate) == party; });
  // With five places, three taken and two mates on the way, 3 + 2 fills team One, and he goes to
  // Two with them in mind.
  if (one + mates >= maxCountOneTeam) return Team::Two;
  if (two + mates >= maxCountTwoTeam) return Team::One;
  // A round that runs stays fair; for the next one the others can make up for them.
  const bool isFair = !RoomTimer::RoomSaysStarted() || (partys == Team::One ? one - two : two - one) < farMore;
  // In a running round he joins his party at 3 to 2, but not at 4 to 2, where the difference has
  // reached farMore.
  if (partys != Team::None && isFair) return partys;
  // Who comes back has his side again, unless it has become the larger one meanwhile.
  const Team former = FormerSideOf(player);
  // Equal sizes let him return, and so does a session that still awaits others, even to the larger
  // side.
  if (former != Team::None && (one == two || NetworkSession::AwaitsOthers())) return former;
  // The smaller side, and One when both are equal.
  return one <= two ? Team::One : Team::Two;
}

void TeamController::SendMasterMyTeam(int ownerId, Team team) {
  if (Room::IsMaster()) return ChangeTeamFromMaster(ownerId, team);
  // The view is held by the call itself and tested when it runs, as the object may be gone half a
  // second later.
  CoroutineRunner::Invoke(0.5f, [view = object.Find<NetView>(), ownerId, team] {
    if (view) view->Call("SendMasterMyTeam", To::Master, ownerId, team);
  });
}

void TeamController::ChangeTeamFromMaster(int ownerId, Team team) {
  if (!Room::IsMaster()) return;
  // An entry that still has no team is applied at once, and stays at None while his character is
  // not here.
  const auto entry = std::ranges::find(_localTeam, ownerId, &LocalTeam::ownerPlayerId);
  if (entry == _localTeam.end()) return _localTeam.push_back({ownerId, team});
  // One who has a team gets the new one with the next pass.
  entry->team = entry->team != Team::None || UpdateTeamPlayer(ownerId, team) ? team : Team::None;
}

void TeamController::ChangePlayerTeam() {
  const std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  if (players.size() < 2) return;
  // Changes the list only; the second player himself changes over when CheckPlayerTeam next
  // compares them.
  for (LocalTeam& entry : _localTeam)
    if (entry.ownerPlayerId == players[1]->ownerId())
      entry.team = players[1]->localTeam() == Team::One ? Team::Two : Team::One;
}

void TeamController::SetMaxCountInEachTeam(int oneTeam, int twoTeam) {
  maxCountOneTeam = oneTeam;
  maxCountTwoTeam = twoTeam;
}

// --- and tells the others ---

void TeamController::WriteState(StateWriter& state) {
  if (!TDMManager::isTeamGameType()) return;
  // ReadState takes the values in this same order: generation, number of entries, then owner and
  // team of each.
  state.Write(incrementTeams, static_cast<int>(_localTeam.size()));
  for (const LocalTeam& entry : _localTeam) state.Write(entry.ownerPlayerId, entry.team);
}

void TeamController::ReadState(StateReader& state) {
  constexpr int mostPlayers = 255;
  if (!TDMManager::isTeamGameType()) return;
  const int generation = state.Read<int>(), count = state.Read<int>();
  // The highest number is refused because DrawAnew would count past it and overflow. The number of
  // entries is limited before the loop trusts it.
  if (generation < 0 || generation == INT32_MAX || count < 0 || count > mostPlayers) return;
  std::vector<LocalTeam> list;
  for (int i = 0; i < count; ++i) {
    const int ownerId = state.Read<int>(), team = state.Read<int>();
    // One unknown team discards the whole list; nothing has been changed up to here.
    if (!MembersOf(Team()).Has(team)) return;
    list.push_back({ownerId, static_cast<Team>(team)});
  }
  Follow(generation, std::move(list));
}

void TeamController::Follow(int generation, std::vector<LocalTeam> list) {
  // Kept apart from _localTeam, because Adopt marks missing characters with None in its own copy
  // and the master's choice must survive for the next try.
  _mastersList = {generation, std::move(list)};
  Adopt(generation, _mastersList->entries);
}

void TeamController::Update() {
  // When this game becomes the master or leaves the room, the old list has to go, or it would
  // overwrite the sides decided here.
  if (!Room::IsJoined() || Room::IsMaster()) _mastersList.reset();
  if (_mastersList) Adopt(_mastersList->generation, _mastersList->entries);
}

void TeamController::Adopt(int generation, std::vector<LocalTeam> list) {
  // DrawAnew counts up by one itself, so the master's number is set after it: from 7 with 9
  // received it goes to 8 and then to 9.
  if (incrementTeams != generation) DrawAnew();
  incrementTeams = generation;
  _findAllPlayer = true;
  for (LocalTeam& entry : list) {
    // Compares with the result of the last try, so a side already applied is not applied again in
    // every frame.
    const LocalTeam* known = EntryOf(entry.ownerPlayerId);
    if ((known && known->team == entry.team) || UpdateTeamPlayer(entry.ownerPlayerId, entry.team)) continue;
    // None differs from the master's entry, so the next Update tries again until the character is
    // found.
    entry.team = Team::None;  // his character is not here yet
    _findAllPlayer = false;
  }
  _localTeam = std::move(list);
}
