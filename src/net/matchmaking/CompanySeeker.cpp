#include "net/matchmaking/CompanySeeker.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/TypeGame.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/rounds/RoomTimer.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "social/party/ConnectPartyController.h"

DESCRIBE(CompanySeeker, Component) {}

thread_local Ref<CompanySeeker> CompanySeeker::instance;

namespace {

constexpr double secondsOfFirstLooks = 4;

/// When he went there last. One that takes nobody, or has nobody to play with, is not tried all the time.
thread_local std::map<std::string, double, std::less<>> triedRooms;

void ForgetOldTries() {
  constexpr double span = 60;
  std::erase_if(triedRooms, [](const auto& tried) { return Clock::RealTime() - tried.second > span; });
}

/// The same window also says that he waits for others.
bool ReadsResults() {
  const Ref<GameInfoWindow> window = GameInfoWindow::instance;
  const bool isOver = window && (window->roundEnded || BrawlfieldsController::StartOfMatch());
  return isOver && window->holder && window->holder->IsActive();
}

/// For as long as places are kept for them.
int CountMatesToCome(double secondsAlone) {
  constexpr double patience = 60;
  const ConnectPartyController& party = ConnectPartyController::Instance();
  return party.InParty() && party.GroupLeader() && secondsAlone < patience
             ? static_cast<int>(party.listGroupPlayerId.size()) - 1
             : 0;
}

}  // namespace

void CompanySeeker::Wake() {
  instance = this;
  _cameAt = _aloneSince = Clock::RealTime();
  Network::roomListChanged.Add(this, &CompanySeeker::LookForOthers);
}

/// Two parties that tap in the same moment have a room each, and friends may be there before their leader has looked:
/// they follow him once more.
bool CompanySeeker::IsAlone() const {
  const ConnectPartyController& party = ConnectPartyController::Instance();
  const bool mayGoOn = Clock::RealTime() < _cameAt + secondsOfFirstLooks && party.InParty() && party.GroupLeader();
  return std::ranges::all_of(Room::Players(), [&](const Ref<NetPlayer>& player) {
    return player->IsMe() || (mayGoOn && party.IsMate(player->Number()));
  });
}

/// Friends who meet in a room of their own are not led away, nor is who follows a leader: he goes with him alone.
bool CompanySeeker::IsWaiting() const {
  constexpr double patience = 15;  // in free play it is at home by then
  if (Network::IsOffline() || !Room::IsJoined() || !IsAlone() || NetworkSession::IsReconnect() ||
      Room::Get<PriorityRoom>(MatchmakingKeys::PRIORITY_KEY) != PriorityRoom::OpenRoom ||
      ConnectPartyController::Instance().HasFollowedHere() || ReadsResults())
    return false;
  if (Room::Get<TypeGame>("TypeGame") == TypeGame::normal) return SecondsAlone() < patience;
  // A round that he has played has an end, and results.
  return !RoomTimer::RoomSaysStarted() && !(RoomTimer::instance && RoomTimer::instance->tmpBlocked);
}

double CompanySeeker::SecondsAlone() const { return Clock::RealTime() - _aloneSince; }

bool CompanySeeker::HasFoundNobody() const { return Network::IsOffline() || SecondsAlone() > usualSearch; }

void CompanySeeker::Update() {
  const double now = Clock::RealTime(), interval = now < _cameAt + secondsOfFirstLooks ? 1 : 3;
  if (!IsAlone()) _aloneSince = now;
  if (now < _nextLook || !IsWaiting()) return;
  _nextLook = now + interval;
  Network::RefreshRoomList();
}

void CompanySeeker::LookForOthers() {
  if (!IsWaiting()) return;
  ForgetOldTries();
  std::vector<RoomEntry> rooms = Network::RoomList();
  std::erase_if(rooms,
                [](const RoomEntry& room) { return room.name != Room::Name() && triedRooms.contains(room.name); });
  const std::optional<int> band =
      MatchmakingDistributor::BoilerToAskFor(rooms, Room::Get<int>(MatchmakingKeys::BOILER), SecondsAlone());
  const RoomWish wish{.boiler = band,
                      .aloneIn = Room::Name(),
                      .matesHere = Room::PlayerCount() - 1,
                      .matesToCome = CountMatesToCome(SecondsAlone())};
  const std::string room = MatchmakingDistributor::FindCompany(rooms, wish);
  if (!room.empty()) return GoTo(room);
  constexpr double patience = 45;
  _elsewhere = SecondsAlone() > patience ? MatchmakingDistributor::FindOtherMode(rooms, wish) : "";
}

void CompanySeeker::JoinOthersElsewhere() {
  if (HasOthersElsewhere()) GoTo(std::exchange(_elsewhere, ""));
}

void CompanySeeker::GoTo(const std::string& room) {
  triedRooms[room] = Clock::RealTime();
  NetworkSession::instance->MoveToRoom(room);
}
