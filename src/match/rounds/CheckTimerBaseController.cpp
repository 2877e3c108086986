/*
 * Runs the two countdowns that lead to a round, a search for players and then a final one. In a
 * joined room Check runs each frame: ReadTimers takes over deadlines from the room, AdvanceTimers
 * lets the master set the next one, TellWaiting reports whether this player is held up, and
 * StartGame follows once the final deadline has passed. Reading comes first, so a new master takes
 * up a deadline before he would write his own. Deadlines are moments of Network::Time, kept in
 * currentTimer, and the state flags say which countdown it belongs to. The two controllers differ
 * in whom they count as enough.
 */
#include "match/rounds/CheckTimerBaseController.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <set>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "foundation/ZAVUtils.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/StartGameWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/CountPlayers.h"
#include "match/rounds/RoomTimer.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/friends/FriendsUIGame.h"

DESCRIBE(StartCountdown, Component) {
  FIELD(timeFindPlayers);
  FIELD(timeFinalCountdown);
}

DESCRIBE(CheckTimerBaseController, StartCountdown) {
  FIELD(minPlayerCount);
  FIELD(minPartyCount);
}

DESCRIBE(CheckTimerTeamBaseControll, StartCountdown) {
  FIELD(minPlayerCountOneTeam);
  FIELD(minPlayerCountTwoTeam);
}

namespace {

/// Whether it was counted down to a round that has ended since.
bool IsOfLastRound(float moment) {
  // With a round begun at 500, a deadline of 500.4 is an old one and 530 is not. While the round
  // still runs none is old, so one who comes late can start by it.
  constexpr double slack = 1;
  const auto begun = NetworkSession::GetCustomProperties<double>(TypeCustomProperties::RoomTimerStartTimer);
  return !RoomTimer::IsRoundRunning() && moment < begun + slack;
}

/// 0 where the room has none, an old one, or one that no countdown of that length can have.
float DeadlineInRoom(TypeCustomProperties key, int length) {
  // At time 100 with a length of 10, deadlines up to 112 are accepted and one of 113 reads as 0.
  constexpr int slack = 2;
  const float moment = NetworkSession::GetCustomProperties<float>(key);
  return 0 < moment && moment <= Network::Time() + length + slack && !IsOfLastRound(moment) ? moment : 0;
}

float MomentAfter(int seconds) { return static_cast<float>(Network::Time() + seconds); }

int ListedPlayers() { return static_cast<int>(GameController::Players().size()); }

/// Of that team, or of any.
int ReadyPlayers(std::optional<Team> team = std::nullopt) {
  return static_cast<int>(std::ranges::count_if(GameController::Players(), [&](const Ref<PlayerBehavior>& player) {
    return player->StartPVPInProps() && (!team || player->localTeam() == team);
  }));
}

}  // namespace

// --- The two countdowns ---

void StartCountdown::StopChecking() {
  _checkTimers.Stop();
  if (FriendsUIGame::instance) FriendsUIGame::instance->CleanInvitePlayer();
  timeStarted = gameIsEnded = gameIsStarted = isFindPlayerState = false;
  currentTimer = 0;
  Resources::ReleaseUnused();
}

void StartCountdown::StartChecking() { _checkTimers = StartRoutine(CheckTimers()); }

Routine StartCountdown::CheckTimers() {
  for (;;) {
    co_await NextFrame();
    // Without a network time the deadlines have nothing to be compared with.
    if (Room::IsJoined() && Network::Time() != 0) Check();
  }
}

// A limit of 0 does not count as full, not even for an empty list.
bool StartCountdown::IsRoomFull() const { return Room::MaxPlayers() > 0 && ListedPlayers() == Room::MaxPlayers(); }

bool StartCountdown::ReadTimers() {
  if (const float start = DeadlineInRoom(TypeCustomProperties::FinalCountDown, timeFinalCountdown)) {
    constexpr float sameMoment = 1;  // two who begin it at once do not write quite the same
    if (isFinalCountdownState) {
      // With an own deadline of 130, one of 130.4 is taken over and one of 135 ignored. The
      // comparison stays with _finalCountdown, so small shifts cannot add up.
      if (std::abs(start - _finalCountdown) < sameMoment) currentTimer = start;
      return true;
    }
    currentTimer = _finalCountdown = start;
    // Without a search seen here, a final deadline that has passed means the start was missed. The
    // false sends the player to another room, unless those present were still short of players.
    if (!isFindPlayerState && start <= Network::Time() && !IsWaitPlayerForStart()) return false;
    isFinalCountdownState = true;
    StartFinalCountdown();
    return true;
  }
  if (isFinalCountdownState) return true;  // it goes on by what the room said last
  const float search = DeadlineInRoom(TypeCustomProperties::StartRaceTime, timeFindPlayers);
  if (isFindPlayerState || search == 0) return true;  // nobody can put it off
  currentTimer = search;
  isFindPlayerState = gameIsStarted = true;
  ShowCountdown(true);
  return true;
}

void StartCountdown::AdvanceTimers() {
  if (isFinalCountdownState) return;
  const bool isOver = isFindPlayerState && Network::Time() >= currentTimer && IsEnoughPlayers();
  // Sent only on a change. If players leave after the search and too few remain, the room is
  // listed again.
  if (std::exchange(_isSearchOver, isOver) != isOver) Room::SetListed(!isOver);
  if (!Room::IsMaster()) return;
  if (!isFindPlayerState && IsEnoughPlayers()) {
    SetStartGame(MomentAfter(timeFindPlayers));
    gameIsStarted = true;
  }
  // Checked in the same frame in which the search may have begun, so a full room goes straight on
  // to the final countdown.
  if (IsCountdownDue()) {
    SetFinalCountdown(MomentAfter(timeFinalCountdown));
    // The state is already set, so ReadTimers will return before its own call of this.
    StartFinalCountdown();
  }
}

bool StartCountdown::IsCountdownDue() const {
  constexpr double patienceWithMates = 30;  // one who never comes does not hold up the others for long
  // A full room does not wait for the search to end.
  if (!isFindPlayerState || IsRoomFull()) return isFindPlayerState;
  const double overdue = Network::Time() - currentTimer;
  // With a search deadline of 100 and a mate still missing, the countdown is not due at 110 but is
  // at 131, if there are enough players.
  return overdue >= 0 && IsEnoughPlayers() && (overdue > patienceWithMates || CountMatesOnTheirWay() == 0);
}

int StartCountdown::CountMatesOnTheirWay() {
  int count = 0;
  for (const Ref<NetPlayer>& player : Room::Players()) count += CountOnTheirWayWith(*player);
  return count;
}

int StartCountdown::CountOnTheirWayWith(const NetPlayer& leader) {
  const auto idsIn = [&](std::string_view key) {
    std::vector<std::string> ids;
    for (const auto& id : std::views::split(leader.Get(key, ""), MatchmakingKeys::PARTY_SEPARATOR))
      ids.emplace_back(id.begin(), id.end());
    return ids;
  };
  std::vector<std::string> missing = idsIn(PlayerPropsKeys::keyPartyIds);
  // Only the player whose id heads the list counts for a party, otherwise each member would add
  // the same missing mates again.
  if (missing.empty() || missing.front() != leader.Get(PlayerPropsKeys::playerId, "")) return 0;
  std::vector<std::string> others = idsIn(PlayerPropsKeys::matesAway);
  for (const Ref<PlayerBehavior>& player : GameController::Players()) others.push_back(player->props->playerId);
  // For a party of a, b and c led by a, with b in the game and c neither there nor named as away,
  // this leaves c and the result is 1.
  std::erase_if(missing, [&](const std::string& id) { return std::ranges::count(others, id) > 0; });
  return static_cast<int>(missing.size());
}

void StartCountdown::TellWaiting() const {
  const bool isWaiting = !isFinalCountdownState && (isFindPlayerState ? IsCountdownDue() : IsEnoughPlayers());
  const std::string key(PlayerPropsKeys::awaitsStart);
  // Compared first because this runs each frame and would otherwise send the property each time.
  if (NetPlayer::Me().Get<bool>(key) != isWaiting) NetPlayer::Me().Set(key, isWaiting);
}

bool StartCountdown::IsStartDue() {
  // CheckStartGame is asked last, once the deadline has passed.
  return isFinalCountdownState && currentTimer != 0 && Network::Time() >= currentTimer && CheckStartGame();
}

void StartCountdown::SetStartGame(float time) {
  isFindPlayerState = true;
  currentTimer = time;
  NetworkSession::SetCustomProperties(TypeCustomProperties::StartRaceTime, time);
  ShowCountdown(true);
}

void StartCountdown::SetFinalCountdown(float time) {
  isFinalCountdownState = true;
  currentTimer = _finalCountdown = time;
  NetworkSession::SetCustomProperties(TypeCustomProperties::FinalCountDown, time);
}

void StartCountdown::StartFinalCountdown() {
  Room::SetListed(false);
  if (GameInfoWindow::instance) GameInfoWindow::instance->Hide();
  ShowCountdown(false);
  Resources::ReleaseUnused();
}

void StartCountdown::ShowCountdown(bool isSearch) const {
  // The window gets the seconds that are left, not the moment: a deadline of 130 at time 118 gives
  // 12.
  if (StartGameWindow::instance)
    StartGameWindow::instance->StartTimer(static_cast<float>(currentTimer - Network::Time()), isSearch);
}

void StartCountdown::GoToAnotherRoom() {
  // Check may come here again in later frames; only the first call leaves the room.
  if (std::exchange(leaveRoom, true)) return;
  // Read before leaving, since the property belongs to this room.
  const auto type = NetworkSession::GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame);
  NetworkSession::instance->LeaveRoom(false);
  NetworkSession::instance->JoinNextRoom(type);
}

// --- All players alike ---

void CheckTimerBaseController::Restart() {
  // Read before StopChecking, which clears the flag.
  const bool isOver = gameIsEnded;
  StopChecking();
  if (isOver) NetworkSession::instance->LeaveRoom(false);
  else StartChecking();
}

bool CheckTimerBaseController::IsEnoughPlayers() const {
  // A set, so that members of one party count once: party ids 0, 1, 1 and 2 are four players but
  // two parties.
  std::set<int> parties;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->props->partyId >= 1) parties.insert(player->props->partyId);
  return ListedPlayers() >= minPlayerCount && std::ssize(parties) >= minPartyCount;
}

bool CheckTimerBaseController::IsWaitPlayerForStart() const {
  // Leaves one player out, as if the newcomer were not there. With a minimum of 3, three listed
  // give true, since two were too few, and four give false.
  return ListedPlayers() >= 2 && ListedPlayers() - 1 < minPlayerCount;
}

void CheckTimerBaseController::Check() {
  if (!ReadTimers()) return GoToAnotherRoom();
  AdvanceTimers();
  TellWaiting();
  if (!IsStartDue()) return;
  gameIsFinalStarted = true;
  StartGame();
}

// --- By teams ---

void CheckTimerTeamBaseControll::Wake() { TDMManager::SetStartPVP(true); }

void CheckTimerTeamBaseControll::Restart() {
  StopChecking();
  // StopChecking leaves isFinalCountdownState and gameIsFinalStarted alone. With the latter still
  // set, Check would return at once and no further round would start.
  isFinalCountdownState = isFindPlayerState = gameIsFinalStarted = false;
  TDMManager::SetStartPVP(true);
  StartChecking();
}

void CheckTimerTeamBaseControll::EndGame() {
  // Stopped before the deadlines are cleared, so no check follows on the emptied ones.
  _checkTimers.Stop();
  CleareCooldown();
}

bool CheckTimerTeamBaseControll::IsEnoughPlayers() const {
  return ReadyPlayers(Team::One) >= minPlayerCountOneTeam && ReadyPlayers(Team::Two) >= minPlayerCountTwoTeam;
}

bool CheckTimerTeamBaseControll::IsWaitPlayerForStart() const {
  return ListedPlayers() >= 2 && ReadyPlayers(Team::One) <= minPlayerCountOneTeam &&
         ReadyPlayers(Team::Two) <= minPlayerCountTwoTeam;
}

void CheckTimerTeamBaseControll::Check() {
  if (gameIsFinalStarted) return;
  const int ready = ReadyPlayers();
  // With minimums of 3 and 3 and four ready players the label shows 2. While nobody is ready it is
  // hidden.
  ShowMissingPlayers(ready > 0 ? std::optional(minPlayerCountOneTeam + minPlayerCountTwoTeam - ready) : std::nullopt);
  if (!ReadTimers()) return GoToAnotherRoom();
  AdvanceTimers();
  TellWaiting();
  if (!IsStartDue()) return;
  gameIsFinalStarted = true;
  ShowMissingPlayers(std::nullopt);
  StartGame();
  // A clearing left from an earlier start would otherwise wipe the deadlines of this one.
  _clearCooldown.Stop();
  _clearCooldown = StartRoutine(ClearCooldownByTime());
}

void CheckTimerTeamBaseControll::ShowMissingPlayers(std::optional<int> count) const {
  const Ref<LabelCountPlayerToStart> label =
      GameInfoWindow::instance ? GameInfoWindow::instance->labelToStart : nullptr;
  if (!label) return;
  label->object.SetActive(count.has_value());
  if (count) label->SetCountPlayerToStart(*count);
}

Routine CheckTimerTeamBaseControll::ClearCooldownByTime() {
  // Until then the room keeps the final deadline, so a game that reads it late can still start by
  // it.
  co_await Seconds(60);
  CleareCooldown();
}

void CheckTimerTeamBaseControll::CleareCooldown() {
  // DeadlineInRoom reads a 0 as no deadline, and both are cleared in one write.
  if (Room::IsMaster())
    Room::Set(
        {{ToText(TypeCustomProperties::FinalCountDown), 0.0f}, {ToText(TypeCustomProperties::StartRaceTime), 0.0f}});
  // EndGame may come before the minute is over, and the pending routine would then clear the
  // deadlines of the next round.
  _clearCooldown.Stop();
}
