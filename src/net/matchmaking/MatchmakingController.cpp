/*
 * Takes a player from the search into a match by way of a waiting room. FindFreeRoom joins or
 * opens such a room and then looks twice a second whether to stay. There the master writes an
 * assignment into the room's properties, and each member reads it, finds his own match by his id
 * and goes there with CreateOrJoin. OnRoomJoined tells the two kinds of room apart by their
 * priority and ends the search in a match. RestartConnect is the way back to the start from nearly
 * every failure.
 */
#include "net/matchmaking/MatchmakingController.h"

#include <algorithm>
#include <utility>

#include "backend/ZAVServer.h"
#include "backend/bundles/AssetBundleCommander.h"
#include "backend/config/JSONGameSettingsStorage.h"
#include "backend/config/JSONManager.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/text/Text.h"
#include "engine/widgets/Panel.h"
#include "foundation/TypeGame.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/maps/MatchSettings.h"
#include "net/matchmaking/MatchMakingUI.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/ConnectPartyController.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(MatchmakingController, Component) { FIELD(_blockPanel).Required(); }

thread_local Ref<MatchmakingController> MatchmakingController::instance;

namespace {

/// Not the assignment: it is too long for the lists of rooms, and only members read it.
const std::vector<std::string> roomPropsInDumb{"TypeGame", "NameLevel",    "EndBrawlfield", "IsPartyRoom",
                                               "BOILER",   "PRIORITY_KEY", "IN_PARTY"};

// Zero means that the time is not known yet; several callers test for it.
int ServerTime() { return JSONManager::Instance().GetServerTime(); }
int MyBoiler() { return NetPlayer::Me().Get<int>(PlayerPropsKeys::boiler); }
bool IsInLowestBand() { return MyBoiler() <= (JSONGameSettingsStorage::DownBoilerToZero() ? 0 : 1); }
// Clamped, as a plain cast of 300 would give 44.
uint8_t Places(int count) { return static_cast<uint8_t>(std::clamp(count, 0, 255)); }

/// Everybody writes his own, and all of them have to fit into one message.
bool IsPlayerId(std::string_view text) {
  constexpr std::size_t mostDigits = 19;
  return text.size() <= mostDigits && ZAVServer::TryParseIdPlayer(text);
}

std::vector<std::string> PartyIds(std::string_view text) {
  constexpr std::size_t largestParty = 4;
  std::vector<std::string> ids;
  // Parts that are no id are dropped and do not count towards the four.
  for (const auto& part : std::views::split(text, MatchmakingKeys::PARTY_SEPARATOR))
    if (const std::string_view id(part.begin(), part.end()); IsPlayerId(id) && ids.size() < largestParty)
      ids.emplace_back(id);
  return ids;
}

/// One who has no id yet could not find himself in an assignment.
MatchmakingDistributor::Players WaitingPlayers() {
  MatchmakingDistributor::Players players;
  for (const Ref<NetPlayer>& player : Room::Players()) {
    if (player->IsAway()) continue;  // he may never come
    players.push_back({.idPlayer = player->Get(PlayerPropsKeys::playerId, ""),
                       .timeConnectToRoom = player->Get<int>(PlayerPropsKeys::startFindGame),
                       .listIdPlayersInParty = PartyIds(player->Get(PlayerPropsKeys::keyPartyIds, "")),
                       .countBadCreakeRoom = player->Get<int>(PlayerPropsKeys::keyCountBadCreateRoom),
                       .countBadDistributor = player->Get<int>(PlayerPropsKeys::keyCountBadDistributor),
                       .boiler = player->Get<int>(PlayerPropsKeys::boiler)});
  }
  std::erase_if(players, [](const RoomInfoPlayer& player) { return !IsPlayerId(player.idPlayer); });
  return players;
}

}  // namespace

// --- Coming and going ---

void MatchmakingController::Wake() {
  instance = this;
  Network::roomCreated.Add(this, &MatchmakingController::OnRoomCreated);
  Network::roomJoined.Add(this, &MatchmakingController::OnRoomJoined);
  Network::joinFailed.Add(this, &MatchmakingController::OnJoinFailed);
  Network::createFailed.Add(this, &MatchmakingController::OnCreateFailed);
  Network::connectionLost.Add(this, &MatchmakingController::OnConnectionFailed);
  Network::connectFailed.Add(this, &MatchmakingController::OnConnectionFailed);
  Room::playerEntered.Add(this, &MatchmakingController::OnPlayerEntered);
  Room::masterChanged.Add(this, &MatchmakingController::OnMasterChanged);
  // The session would handle the same network events; OnDestroy turns it on again.
  if (NetworkSession::instance) NetworkSession::instance->SetEnabled(false);
  PublishMe();
  _startWaitTime = ServerTime();
  _aloneSince = Clock::RealTime();
}

void MatchmakingController::PublishMe() {
  const auto tell = [](std::string_view key, Value value) {
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), key, std::move(value));
  };
  tell(PlayerPropsKeys::playerId, ZAVServer::idPlayer);
  // Every call sets a new start, also the second one in FindFreeRoom, after the id has come.
  tell(PlayerPropsKeys::startFindGame, ServerTime());
  tell(PlayerPropsKeys::boiler, BoilerManager::CurrentBoiler());
  tell(PlayerPropsKeys::keyCountBadCreateRoom, MatchMakingMasterStatistic::GetBadCreateRoomStatistic());
  tell(PlayerPropsKeys::keyCountBadDistributor, MatchMakingMasterStatistic::GetBadDistributorStatistic());
  NetPlayer::Me().SendQueued();
}

void MatchmakingController::LeaveMatchMaking(TypeEndSeartchMatch typeEndSeartch) {
  // While CreateOrJoin runs, leaving is refused, and the flag stays unset so that a later call
  // still works. Once it is set, further calls do nothing.
  if (_createorJoin.IsRunning() || std::exchange(_isLeaving, true)) return;
  _findFreeRoom.Stop();
  NetworkSession::instance->LeaveRoom(false);
  Network::Disconnect();
  _blockPanel->object.SetActive(true);
  ReportSearch(typeEndSeartch);
  StartRoutine(AssetBundleCommander::LoadSceneAsync("Lobby"));
}

void MatchmakingController::OnConnectionFailed(const std::string&) {
  // It has to stop first, or LeaveMatchMaking would refuse.
  _createorJoin.Stop();
  LeaveMatchMaking(TypeEndSeartchMatch::Disconnect);
}

/// Once: the link may also break after the match was found.
void MatchmakingController::ReportSearch(TypeEndSeartchMatch end) {
  // Taking the start out leaves 0, which makes a second report do nothing. It is also 0 if the
  // time was unknown at Wake.
  const int start = std::exchange(_startWaitTime, 0);
  if (start != 0 && ServerTime() != 0)
    AnalyticsWrapperStatistic::SendTimeForMatchmaking(static_cast<float>(ServerTime() - start), end);
}

/// As the session does in a match: a waiting room has a master who is there.
void MatchmakingController::OnPause(bool isPaused) { Network::SetKeptAlive(!isPaused); }

void MatchmakingController::OnDestroy() {
  MatchmakingDistributor::RemoveDev();
  if (NetworkSession::instance) NetworkSession::instance->SetEnabled(true);
}

// --- Searching ---

void MatchmakingController::RestartConnect(bool withDownBoiler) {
  // FindFreeRoom calls this from within itself and has to return at once afterwards, or two
  // searches would run side by side.
  Network::LeaveRoom();
  _findFreeRoom.Stop();
  // Without this reset, CheckAlreadyConnectToRoom would ignore the assignment of the next room.
  joinRoom = _isCreated = false;
  MatchMakingUI::instance->ActivateBackButton(true);
  _findFreeRoom = StartRoutine(FindFreeRoom(withDownBoiler));
}

Routine MatchmakingController::FindFreeRoom(bool withDownBoiler) {
  MatchMakingUI::instance->Spining();
  // Wake may have published an empty id. Without one he is left out of assignments, so it is
  // awaited and published again.
  if (!ZAVServer::TryParseIdPlayer(NetPlayer::Me().Get(PlayerPropsKeys::playerId, ""))) {
    co_await ZAVServer::WaitForId();
    PublishMe();
  }
  co_await Until{Network::IsReady};
  constexpr int triesPerName = 3;  // then the room of that name is full, or hidden
  for (int tries = 0; !Room::IsJoined();) {
    // Tries 0 to 2 ask for room number 0, tries 3 to 5 for number 1, and so on. Only tries made
    // while the network is ready count.
    if (Network::IsReady()) JoinRoom(withDownBoiler, tries++ / triesPerName);
    co_await Seconds(1);
  }

  for (int startConnection = ServerTime();;) {
    co_await Until{Room::IsJoined};
    const int now = ServerTime();
    // The time may have been unknown when the loop began; the count then starts at the first known
    // time.
    if (startConnection == 0) startConnection = now;
    if (now != 0 && !Room::Get<bool>(IN_PARTY)) {
      if (now - JSONGameSettingsStorage::TimeToChangeBoiler() > startConnection) ChangeBoiler();
      // The last arrival is his own until somebody else enters. In the lowest band there is
      // nowhere lower to go, so he stays.
      if (!IsInLowestBand() && _lastArrival != 0 && now - JSONGameSettingsStorage::TimeToClearDumb() > _lastArrival) {
        Room::SetListed(false);  // nobody comes here
        co_return RestartConnect(true);
      }
      if (WaitsInVain(now)) {
        // The name has to be noted before RestartConnect, which leaves the room.
        _barrenRooms[Room::Name()] = now;
        co_return RestartConnect(false);
      }
      if (HasBetterRoom()) co_return RestartConnect(false);
    }
    MatchMakingDistributer();
    CheckAlreadyConnectToRoom();
    co_await Seconds(0.5);
  }
}

/// Enough were here for a match, and yet the master has given out none since. Others may have lost patience before.
bool MatchmakingController::WaitsInVain(int now) {
  // Every member keeps this clock, by the same rule that the master uses. It starts when a match
  // could be made and is cleared once an assignment is there. With a delta of 5 he gives up after
  // more than 17 seconds.
  const double patience = 12 + JSONGameSettingsStorage::TimeDeltaDistributive();
  if (!Room::Get(ROOM_INFO_KEY, "").empty()) _matchDueSince = 0;
  else if (_matchDueSince == 0 && MatchmakingDistributor::Distributor(WaitingPlayers(), Room::Get<int>(BOILER)))
    _matchDueSince = now;
  return _matchDueSince != 0 && now - _matchDueSince > patience;
}

/// Whoever waits goes to a match that takes him; and who is alone to others who wait, while the oldest of them stays.
bool MatchmakingController::HasBetterRoom() {
  constexpr double interval = 3;
  const double now = Clock::RealTime();
  const bool isAlone = Room::PlayerCount() == 1;
  // Company moves the start along, so the time alone counts from when the last of the others left.
  if (!isAlone) _aloneSince = now;
  if (now < _nextLook || Room::Get<PriorityRoom>(PRIORITY_KEY) != PriorityRoom::Dumb) return false;
  _nextLook = now + interval;
  Network::RefreshRoomList();
  std::vector<RoomEntry> rooms = Rooms();
  // In company only matches are worth a move; other waiting rooms are struck out.
  if (!isAlone)
    std::erase_if(rooms, [](const RoomEntry& room) {
      return room.properties.Get<PriorityRoom>(PRIORITY_KEY) == PriorityRoom::Dumb;
    });
  return !MatchmakingDistributor::ConnectToRoom(rooms, Wish()).empty();
}

// The time alone goes into the choice of the band, and his own room is named so that it can be
// told from the others.
RoomWish MatchmakingController::Wish() const {
  return {MatchmakingDistributor::BoilerToAskFor(Network::RoomList(), MyBoiler(), Clock::RealTime() - _aloneSince),
          false, Room::Name()};
}

/// Without those that were of no use.
std::vector<RoomEntry> MatchmakingController::Rooms() const {
  std::vector<RoomEntry> rooms = NetworkSession::actualList();
  std::erase_if(rooms, [&](const RoomEntry& entry) {
    // In seconds. A room noted at 100 is passed over up to 159 and may be tried again from 160 on.
    constexpr int memory = 60;  // others may use the name again
    const auto left = _barrenRooms.find(entry.name);
    return left != _barrenRooms.end() && ServerTime() < left->second + memory;
  });
  return rooms;
}

void MatchmakingController::JoinRoom(bool withDownBoiler, int roomNumber) {
  // A listed room comes first. Without one, and if asked to, he goes one band down and searches
  // anew; in the lowest band ChangeBoiler fails and he opens a waiting room after all.
  const std::string room = MatchmakingDistributor::ConnectToRoom(Rooms(), Wish());
  // Kept for OnJoinFailed, which notes a closed room under this name.
  _asked = room;
  if (!room.empty()) Network::JoinRoom(room);
  else if (withDownBoiler && ChangeBoiler()) RestartConnect(false);
  else CreateDumb(roomNumber);
}

/// The list of rooms lags, so all who search in the same moment come here. Under a common name the server lets only one
/// of them open a room; the others find it at their next try.
void MatchmakingController::CreateDumb(int roomNumber) {
  RoomSettings room;
  // Band 3 gives "waiting 3/0", then "waiting 3/1": the same text for everybody in that band.
  room.name = Join("waiting ", MyBoiler(), "/", roomNumber);
  room.maxPlayers = Places(JSONGameSettingsStorage::MaxPlayerInDumb());
  room.properties = {{PRIORITY_KEY, PriorityRoom::Dumb}, {BOILER, MyBoiler()}, {IN_PARTY, false}};
  room.shownInLobby = roomPropsInDumb;
  Network::CreateRoom(room);
}

/// One band lower; it counts from the next search for a room on.
bool MatchmakingController::ChangeBoiler() {
  if (IsInLowestBand()) return false;
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::boiler, MyBoiler() - 1);
  NetPlayer::Me().SendQueued();
  return true;
}

void MatchmakingController::OnPlayerEntered(NetPlayer&) { _lastArrival = ServerTime(); }

void MatchmakingController::OnJoinFailed(RoomRefusal code, const std::string&) {
  // A closed room is only noted, and the running loop tries again. A full one starts the search
  // afresh.
  if (code == RoomRefusal::Closed) _barrenRooms[_asked] = ServerTime();
  if (code != RoomRefusal::Full) return;
  // RestartConnect does not stop this routine, which would go on asking for the full room.
  _createorJoin.Stop();
  RestartConnect(false);
}

/// It was his turn to create the match, but it is there already and on no list.
void MatchmakingController::OnCreateFailed(RoomRefusal code, const std::string&) {
  // The next attempt in CreateOrJoin then joins instead of creating.
  if (code == RoomRefusal::Exists) _isCreated = true;
}

// --- As the master ---

void MatchmakingController::OnRoomCreated() {
  // The count goes up when he becomes master, here or in OnMasterChanged, and down when he gives
  // out an assignment. What remains tells of masters who gave out none.
  if (Room::Get<PriorityRoom>(PRIORITY_KEY) == PriorityRoom::Dumb)
    MatchMakingMasterStatistic::IncrementDistributorStatistic();
}

void MatchmakingController::OnMasterChanged(NetPlayer& master) {
  if (master.IsMe()) MatchMakingMasterStatistic::IncrementDistributorStatistic();
}

void MatchmakingController::MatchMakingDistributer() {
  if (!Room::IsMaster() || Room::Get<PriorityRoom>(PRIORITY_KEY) != PriorityRoom::Dumb) return;
  // The property holds the time up to which the master waits, not that of the last assignment:
  // given out at 100 with a delta of 5, it reads 105. It lives in the room, so a new master keeps
  // to it as well.
  if (Network::Time() <= Room::Get<double>(TIME_LAST_DISTRIBUTE)) return;

  const std::optional<int> boiler = Room::Has(BOILER) ? std::optional(Room::Get<int>(BOILER)) : std::nullopt;
  const std::optional<RoomCreate> assignment = Room::Get<bool>(IN_PARTY)
                                                   ? MatchmakingDistributor::DistributorParty(WaitingPlayers())
                                                   : MatchmakingDistributor::Distributor(WaitingPlayers(), boiler);
  if (!assignment) {
    // Written only when there is something to clear, as this runs twice a second. An old
    // assignment must not stay, or members would follow it.
    if (!Room::Get(ROOM_INFO_KEY, "").empty()) Room::Set(ROOM_INFO_KEY, "");
    return;
  }
  Room::Set({{ROOM_INFO_KEY, assignment->ToJson()},
             {TIME_LAST_DISTRIBUTE, Network::Time() + JSONGameSettingsStorage::TimeDeltaDistributive()}});
  MatchMakingMasterStatistic::DecrementDistributorStatistic();
  // The master may be leaving with this assignment, so the room is handed on while he is still in
  // it.
  if (const Ref<NetPlayer> next = FindBetterMaster(*assignment)) Room::SetMaster(*next);
}

/// The most reliable of those who stay.
Ref<NetPlayer> MatchmakingController::FindBetterMaster(const RoomCreate& assignment) {
  std::vector<Ref<NetPlayer>> staying = Room::Players();
  // Whoever has a match in the assignment is about to go.
  std::erase_if(staying, [&](const Ref<NetPlayer>& player) {
    return assignment.GetNameRoom(player->Get(PlayerPropsKeys::playerId, ""));
  });
  const auto failures = [](const Ref<NetPlayer>& player) {
    return player->Get<int>(PlayerPropsKeys::keyCountBadDistributor);
  };
  // Of several with the same count the first is taken; if nobody stays, the master is not changed.
  return staying.empty() ? nullptr : std::ranges::min(staying, {}, failures);
}

// --- Into the match ---

void MatchmakingController::CheckAlreadyConnectToRoom() {
  if (joinRoom || Room::Get(ROOM_INFO_KEY, "").empty() || Room::Get<PriorityRoom>(PRIORITY_KEY) != PriorityRoom::Dumb)
    return;
  const std::optional<RoomCreate> assignment = RoomCreate::FromJson(Room::Get(ROOM_INFO_KEY, ""));
  const RoomInfoCreate* room = assignment ? assignment->GetNameRoom(ZAVServer::idPlayer) : nullptr;
  // Without a match for him, or with a map that is not known here, he stays, and the next pass
  // looks again.
  if (!room || !ManagerPVPLevels::instance->GetMatchSettings(room->typeGame, room->nameScene)) return;
  joinRoom = true;
  MatchMakingUI::instance->ActivateBackButton(false);
  _createorJoin = StartRoutine(CreateOrJoin(*room));
}

// The info is taken by value, because the assignment it comes from is gone before the routine
// ends.
Routine MatchmakingController::CreateOrJoin(RoomInfoCreate roomInfo) {
  constexpr int mostAttempts = 7;
  _isCreated = false;
  const std::string waitingRoom = Room::Name();
  Network::LeaveRoom();
  co_await NextFrame();
  co_await Until{Network::IsReady};
  NetworkSession::SetChoosedTypeGame(roomInfo.typeGame);
  ConnectPartyController::Instance().ConnectInGame();  // friends may have joined his party meanwhile
  const std::vector<std::string>& companions = NetworkSession::instance->expectedUsers;
  for (int attempt = 1; attempt <= mostAttempts; ++attempt) {
    // Asked anew at each attempt, since the answer depends on the time: the turn to create may
    // come to him later.
    const bool isCreator = roomInfo.IsCreator(ZAVServer::idPlayer, ServerTime());
    // Counted once, however many attempts follow; OnRoomJoined takes it back.
    if (isCreator && !std::exchange(_createPlayer, true)) MatchMakingMasterStatistic::IncrementCreateRoomStatistic();
    if (isCreator && !_isCreated && !NetworkSession::GetRoomInfoByName(roomInfo.roomName)) {
      RoomSettings room = NetworkSession::MatchRoom(roomInfo.typeGame, roomInfo.nameScene);
      room.name = roomInfo.roomName;
      Network::CreateRoom(room, companions);
    } else Network::JoinRoom(roomInfo.roomName, companions);
    // Seven attempts of two seconds make about 14 seconds. Success does not show here:
    // OnRoomJoined stops the routine during this wait.
    co_await Seconds(2);
  }
  _barrenRooms[waitingRoom] = ServerTime();  // its master hands out matches that nobody opens
  RestartConnect(false);
}

void MatchmakingController::OnRoomJoined() {
  _lastArrival = ServerTime();
  _matchDueSince = 0;
  // A room without the property counts as a waiting room; FindFreeRoom goes on there by itself.
  if (Room::Get(PRIORITY_KEY, PriorityRoom::Dumb) == PriorityRoom::Dumb) return;

  _findFreeRoom.Stop();  // on a slow device it would look for another one before the roulette has ended
  Network::PauseRoom();  // what happens there has to wait for the scene of the match
  MatchMakingUI::instance->ActivateBackButton(false);
  if (_createPlayer) MatchMakingMasterStatistic::DecrementCreateRoomStatistic();
  // This has to come before LeaveMatchMaking below, which does nothing while the routine runs.
  _createorJoin.Stop();
  ReportSearch(TypeEndSeartchMatch::Find);

  const auto type = Room::Get<TypeGame>("TypeGame");
  const Ref<MatchSettings> map = ManagerPVPLevels::instance->GetMatchSettings(type, Room::Get("NameLevel", ""));
  if (!map) return LeaveMatchMaking(TypeEndSeartchMatch::Exit);
  // The scene loads only after the roulette has ended and shown its card; the callback holds a
  // reference to this controller until then.
  MatchMakingUI::instance->CalculateGameMode(*map, type, [self = Ref(this)] {
    NetworkSession::instance->LoadScene();
    self->_blockPanel->object.SetActive(true);
  });
}
