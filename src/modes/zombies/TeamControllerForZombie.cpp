/*
 * Decides who is a zombie (Team::One) and who is human (Team::Two), and keeps it in _localTeam.
 * The master draws and mends that list in SortStandartTeam and sends it with WriteState; Adopt
 * puts a received list into force on the characters. Entries are found by the number in the room,
 * or by the backend's id for one whose old number has left, so he gets his side back. What EntryOf
 * returns points into the vector and holds just until the list changes.
 */
#include "modes/zombies/TeamControllerForZombie.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/ZombieSettings.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(TeamControllerForZombie, TeamController) {}

namespace {

constexpr int mostEntries = 255;

constexpr std::string_view noId = "-1";  // of one whom the backend has not answered yet

}  // namespace

TeamController::LocalTeam* TeamControllerForZombie::EntryOf(int number, const std::string& playerId) {
  auto entry = std::ranges::find(_localTeam, number, &LocalTeam::ownerPlayerId);
  // The id counts only for entries whose owner is no longer in the room, so two present players
  // with one id do not share an entry. All who still wait for their id carry noId, which therefore
  // matches nobody.
  if (entry == _localTeam.end() && playerId != noId)
    entry = std::ranges::find_if(
        _localTeam, [&](const LocalTeam& e) { return e.idPlayer == playerId && !Room::Player(e.ownerPlayerId); });
  return entry == _localTeam.end() ? nullptr : &*entry;
}

Ref<PlayerBehavior> TeamControllerForZombie::CharacterOf(const LocalTeam& entry) const {
  if (const Ref<PlayerBehavior> player = GameController::instance->FindPlayer(entry.ownerPlayerId)) return player;
  // If the owner is in the room, his character simply has not appeared yet, and another one must
  // not be taken for it.
  if (Room::Player(entry.ownerPlayerId) || entry.idPlayer == noId) return nullptr;
  // The player may be back under a new number that the list does not know yet. Characters whose
  // number has an entry are left out, as they belong to that one.
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->GetIdParticipant() == entry.idPlayer &&
        std::ranges::count(_localTeam, player->ownerId(), &LocalTeam::ownerPlayerId) == 0)
      return player;
  return nullptr;
}

bool TeamControllerForZombie::UpdateTeamPlayer(PlayerBehavior& player, Team team) {
  // After a broken link he has a new character, which still has no side.
  const bool isHeld = StopReadMyTeam && &player == PlayerBehavior::MyPlayer().Get() && player.localTeam() != Team::None;
  // True without doing anything if he already has that side, or if his own side is held for now.
  return isHeld || player.localTeam() == team || TeamController::UpdateTeamPlayer(player, team);
}

/// If the room has to be made anew, whoever leads it knows by the ids who was what.
void TeamControllerForZombie::OnRoomLost() {
  // The list is taken out before ClearTeams and put back afterwards, so the clearing cannot touch
  // what is to be remembered.
  std::vector<LocalTeam> known = std::exchange(_localTeam, {});
  ClearTeams();
  std::erase_if(known, [](const LocalTeam& entry) { return entry.idPlayer == noId || entry.idPlayer.empty(); });
  // The old numbers mean nothing in a new room and could fit a stranger there; with 0 the id has
  // to decide.
  for (LocalTeam& entry : known) entry.ownerPlayerId = 0;
  _localTeam = std::move(known);
}

// --- The master decides ---

void TeamControllerForZombie::SortStandartTeam() {
  constexpr int passesIntoTheRound = 7;
  const bool isRunning = RoomTimer::instance && RoomTimer::IsRoundRunning();
  if (!isRunning) _passesLeft = passesIntoTheRound;
  // Not counted down while no round runs. Once it does, the values 7 to 1 leave seven passes open;
  // the one that finds 0 is closed, and the next line brings the -1 back to 0.
  const bool isOpen = !isRunning || _passesLeft-- > 0;
  _passesLeft = std::max(_passesLeft, 0);
  SeeWhoIsHere();
  if (!Room::IsMaster()) return;
  RecallTeams();
  if (isOpen) Balance();
  else AdmitLatecomers();
  // Turns are noted once the round runs, when the draw has become real; before that each pass may
  // still change it.
  if (isOpen && isRunning) KeepTurns();
  KeepTeams();
}

/// Until the round begins they are drawn anew with each pass: so it does not matter who was ready first.
void TeamControllerForZombie::Balance() {
  _findAllPlayer = true;
  std::map<int, Team> before;
  // Taken before ClearTeams can remove the sides, so that the loop below can tell a real change
  // from the same side drawn again.
  for (const Ref<PlayerBehavior>& player : GameController::Players()) before[player->ownerId()] = player->localTeam();
  const bool areOfLastRound = RoomTimer::instance && RoomTimer::instance->tmpBlocked;
  if (!RoomTimer::RoomSaysStarted() && !areOfLastRound) ClearTeams();
  // Counted after the clearing, so in a new draw both start from 0 and grow with each newcomer
  // below.
  int zombies = CountTeam(Team::One), humans = CountTeam(Team::Two);
  std::vector<LocalTeam> list;
  for (const Ref<PlayerBehavior>& player : PlayersByTurns()) {
    if (!player->StartPVPInProps()) {  // he still looks at the results, which go by his last team
      player->SetLocalTeam(Team::None);
      continue;
    }
    const std::string id = player->GetIdParticipant();
    // The list has priority over the side his character shows, which may be missing after he has
    // come back.
    const LocalTeam* known = EntryOf(player->ownerId(), id);
    Team team = known ? known->team : player->localTeam();
    if (team == Team::None) {
      team = SideForNewcomer(*player, zombies, humans);
      ++(team == Team::One ? zombies : humans);
    }
    if (team == before[player->ownerId()]) player->SetLocalTeam(team);  // nothing has changed for him
    else UpdateTeamPlayer(*player, team);
    list.push_back({player->ownerId(), team, true, id});
  }
  // Replaced at the end because EntryOf searches the old list during the loop. Entries of players
  // who are not here now drop out with it.
  _localTeam = std::move(list);
}

int TeamControllerForZombie::MostZombies() const {
  const int players =
      static_cast<int>(std::ranges::count_if(GameController::Players(), &PlayerBehavior::StartPVPInProps));
  const int most = std::min(maxCountOneTeam, (players + 1) / 2);
  // One zombie for each playersForZombie players, at least one, but no more than half of them
  // rounded up or the size of the team. If it were 4, ten players would give 2, and three would
  // give 1. The setting must not be 0.
  return std::min(most, std::max(1, players / ZombieSettings::Instance()->playersForZombie));
}

/// Parties first. Whose last turn as a zombie is the longest ago comes before the others.
std::vector<Ref<PlayerBehavior>> TeamControllerForZombie::PlayersByTurns() const {
  std::vector<Ref<PlayerBehavior>> players = PlayersPartiesFirst();
  IntTable turns = Room::Get<IntTable>(turnsInRoom);
  const auto lastTurn = [&](const auto& player) { return PointsOf(turns, player->GetIdParticipant()); };
  // Relies on the parties standing first: from the first player without one, the rest are alone.
  // The two parts are sorted apart so that they do not mix, and a stable sort keeps the order of
  // those with equal turns.
  const auto alone = std::ranges::find_if(players, [this](const auto& p) { return PartyOf(p->ownerId()).empty(); });
  std::ranges::stable_sort(players.begin(), alone, {}, lastTurn);
  std::ranges::stable_sort(alone, players.end(), {}, lastTurn);
  return players;
}

void TeamControllerForZombie::KeepTurns() const {
  constexpr std::size_t most = 100;  // whoever comes and leaves again and again fills no more
  const IntTable before = Room::Get<IntTable>(turnsInRoom);
  // A table that has reached 100 entries is begun again, and earlier turns are forgotten.
  IntTable turns = before.size() < most ? before : IntTable();
  // One more than the index, so a turn in the round with index 0 is noted as 1.
  const int round = NetworkSession::GetCustomProperties<int>(TypeCustomProperties::IndexRound) + 1;
  for (const Ref<PlayerBehavior>& zombie : GetListPlayer(Team::One))
    if (const std::string id = zombie->GetIdParticipant(); id != noId && !id.empty()) PointsOf(turns, id) = round;
  // The same round gives the same table on each further pass, and nothing is sent again.
  if (turns != before) Room::Set(turnsInRoom, std::move(turns));
}

/// Parties stay together, and are human as long as there is somebody else to be a zombie.
Team TeamControllerForZombie::SideForNewcomer(const PlayerBehavior& player, int zombies, int humans) const {
  // The order of these rules matters: a full human team outweighs the party, and the side of the
  // party outweighs the number of zombies. With MostZombies at 2 and two zombies drawn, the next
  // one without a party becomes human.
  if (humans >= maxCountTwoTeam) return Team::One;
  if (const Team partys = TeamOfParty(player.ownerId()); partys != Team::None) return partys;
  const auto isAlone = [&](const Ref<PlayerBehavior>& other) {
    return other->StartPVPInProps() && PartyOf(other->ownerId()).empty();
  };
  const bool isSpared = !PartyOf(player.ownerId()).empty() && std::ranges::any_of(GameController::Players(), isAlone);
  return isSpared || zombies >= MostZombies() ? Team::Two : Team::One;
}

void TeamControllerForZombie::AdmitLatecomers() {
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    if (!player->StartPVPInProps()) continue;
    const std::string id = player->GetIdParticipant();
    const int number = player->ownerId();
    // Whoever comes after the draw without a side becomes a zombie, unless the list already knows
    // him; then the side in his entry is used below.
    const Team team = player->localTeam() == Team::None ? Team::One : player->localTeam();
    if (!EntryOf(number, id)) _localTeam.push_back({.ownerPlayerId = number, .team = team, .idPlayer = id});
    // Looked up again because adding an entry may move the whole vector. It cannot be null, as the
    // line above has added what was missing.
    LocalTeam& entry = *EntryOf(number, id);
    entry.ownerPlayerId = number;
    if (entry.idPlayer == noId && id != noId) Identify(entry, id);
    // Identify may have erased an entry and moved the others, so the reference from above is not
    // used any more.
    UpdateTeamPlayer(*player, EntryOf(number, id)->team);
  }
}

/// The id comes a moment after the player. If it is that of one who has left, he is again what he was.
void TeamControllerForZombie::Identify(LocalTeam& entry, const std::string& playerId) {
  entry.idPlayer = playerId;
  const auto former = std::ranges::find_if(
      _localTeam, [&](const LocalTeam& e) { return e.idPlayer == playerId && !Room::Player(e.ownerPlayerId); });
  if (former == _localTeam.end()) return;
  // The side is copied before the erase, which shifts the later entries; after it neither former
  // nor entry may be used.
  entry.team = former->team;
  _localTeam.erase(former);
}

void TeamControllerForZombie::ChangeTeamFromMaster(int number, const std::string& playerId, Team team) {
  if (!Room::IsMaster()) return;
  // One who has left but is known by his id can still be changed, and finds the new side on his
  // return. An unknown number that is not in the room is ignored.
  if (!EntryOf(number, playerId)) {
    if (!Room::Player(number)) return;
    _localTeam.push_back({.ownerPlayerId = number, .idPlayer = playerId});
  }
  LocalTeam& entry = *EntryOf(number, playerId);
  entry.team = team;
  // Without a character the change stays in the list, and a later pass applies it.
  if (const Ref<PlayerBehavior> player = CharacterOf(entry)) UpdateTeamPlayer(*player, team);
}

// --- and tells the others ---

void TeamControllerForZombie::WriteState(StateWriter& state) {
  if (!TDMManager::isTeamGameType()) return;
  state.Write(incrementTeams, static_cast<int>(_localTeam.size()));
  // The third value says whether the master sees a character for the entry; Adopt uses it to judge
  // whether one is missing here. ReadState must read the four in this order.
  for (const LocalTeam& entry : _localTeam)
    state.Write(entry.ownerPlayerId, entry.team, bool(CharacterOf(entry)),
                entry.idPlayer.empty() ? std::string(noId) : entry.idPlayer);
}

void TeamControllerForZombie::ReadState(StateReader& state) {
  if (!TDMManager::isTeamGameType()) return;
  const int generation = state.Read<int>(), count = state.Read<int>();
  // The count comes from the network and is checked before the loop trusts it for the number of
  // reads.
  if (generation < 0 || generation == INT32_MAX || count < 0 || count > mostEntries) return;
  std::vector<LocalTeam> list;
  for (int i = 0; i < count; ++i) {
    const int ownerId = state.Read<int>(), team = state.Read<int>();
    const bool isActive = state.Read<bool>();
    std::string id = state.Read<std::string>();
    // One unknown side discards the whole message. The entries go into a list of their own first,
    // so _localTeam is never left half updated.
    if (!MembersOf(Team()).Has(team)) return;
    list.push_back({ownerId, static_cast<Team>(team), isActive, std::move(id)});
  }
  Follow(generation, std::move(list));
}

void TeamControllerForZombie::Adopt(int generation, std::vector<LocalTeam> list) {
  // A new generation means that the sides were dealt anew, so the old ones are cleared before the
  // list is applied.
  if (std::exchange(incrementTeams, generation) != generation) ClearTeams();
  _localTeam = std::move(list);
  _findAllPlayer = true;
  for (const LocalTeam& entry : _localTeam) {
    const Ref<PlayerBehavior> player = CharacterOf(entry);
    // If the master sees a character that is missing here, not all have been found. If he sees
    // none either, the entry does not count against it.
    if (player) UpdateTeamPlayer(*player, entry.team);
    else _findAllPlayer &= !entry.isActivePlayer;
  }
}
