#include "engine/network/Network.h"

#include <bitset>
#include <cmath>
#include <deque>
#include <map>

#include "engine/core/Clock.h"
#include "engine/network/DropLog.h"
#include "engine/network/EnetLink.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/network/ServiceClock.h"
#include "engine/network/StateStream.h"

thread_local Event<> Network::connected;
thread_local Event<const std::string&> Network::connectFailed;
thread_local Event<const std::string&> Network::connectionLost;
thread_local Event<> Network::disconnected;
thread_local Event<> Network::lobbyJoined;
thread_local Event<> Network::roomListChanged;
thread_local Event<> Network::roomCreated;
thread_local Event<> Network::roomJoined;
thread_local Event<RoomRefusal, const std::string&> Network::createFailed;
thread_local Event<RoomRefusal, const std::string&> Network::joinFailed;
thread_local Event<RoomRefusal, const std::string&> Network::searchFailed;

namespace {

enum class Phase : uint8_t { Down, Connecting, Greeting, Lobby, Requesting, InRoom, Leaving };

struct State {
  ServiceAddress server;
  std::function<std::unique_ptr<Link>()> open;

  std::unique_ptr<Link> link;  // a closed one stays for its clock
  Phase phase = Phase::Down;
  bool isOffline = false;
  std::string version;
  std::string token;                           // secret: proves to the server that this is the same game again
  std::vector<std::function<void()>> notices;  // due in the next frame

  ServiceClock clock;
  double nextPing = 0;
  int pingCount = 0;
  double unansweredSince = 0;  // by the link's clock, 0 for nothing

  std::map<int, RoomEntry> listed;  // by age
  std::vector<RoomEntry> roomList;
  int listsOnTheWay = 0;  // each way into the lobby brings one

  std::deque<std::string> events;  // of the room, not carried out yet
  bool isPaused = false;

  int stateRate = 30;
  double nextStates = 0;
  std::bitset<256> groups = std::bitset<256>().set();
  DropLog drops;
};
thread_local State state;

}  // namespace

// --- Connection ---

void Network::SetServer(ServiceAddress address) { state.server = std::move(address); }
void Network::SetLinks(std::function<std::unique_ptr<Link>()> open) { state.open = std::move(open); }

void Network::Connect(std::string gameVersion) {
  if (state.isOffline || state.phase != Phase::Down) return;
  state.version = std::move(gameVersion);
  state.link = state.open ? state.open() : std::make_unique<EnetLink>(state.server);
  state.phase = Phase::Connecting;
}

void Network::Disconnect() {
  if (!state.isOffline && state.phase == Phase::Down) return;
  if (state.link) state.link->Close();
  state.phase = Phase::Down;
  state.isOffline = false;
  state.events.clear();
  Room::Clear();
  state.notices.push_back([] { disconnected(); });
}

void Network::LoseLink(const std::string& cause) {
  const bool wasConnected = state.phase > Phase::Greeting;
  state.phase = Phase::Down;
  state.events.clear();
  (wasConnected ? connectionLost : connectFailed)(cause);
  Room::Clear();
  disconnected();
}

void Network::Quit() {
  if (state.link) state.link->Close();
  state.phase = Phase::Down;
}

bool Network::IsConnected() { return state.isOffline || state.phase > Phase::Greeting; }
bool Network::IsReady() { return state.isOffline ? !Room::IsJoined() : state.phase == Phase::Lobby; }
bool Network::IsOnline() { return state.phase == Phase::InRoom; }

bool Network::IsOffline() { return state.isOffline; }

void Network::SetOffline(bool isOffline) {
  if (state.isOffline == isOffline) return;
  if (isOffline) Disconnect();
  Room::Clear();
  Room::SetMyNumber(-1);
  state.isOffline = isOffline;
}

void Network::OpenQuietRoom(const Properties& properties) {
  SetOffline(true);
  Room::OpenLocal({.properties = properties});
}

void Network::SetKeptAlive(bool isKeptAlive) {
  if (state.link) state.link->SetKeptAlive(isKeptAlive);
}

// --- Ways into a room ---

namespace {

void Attach(MessageWriter& request, const std::vector<std::string>& companions) {
  request.Add(companions);
  request.Add(NetPlayer::Me().All());
}

}  // namespace

bool Network::Request(const MessageWriter& message) {
  if (message.Bytes().size() > largestMessage) {
    Log::Error("the room cannot be asked for: its properties are too large");
    return false;
  }
  state.link->Send(message.Bytes());
  state.phase = Phase::Requesting;
  return true;
}

bool Network::CreateRoom(const RoomSettings& settings, const std::vector<std::string>& companions) {
  if (!IsReady()) return false;
  if (state.isOffline) {
    Room::OpenLocal(settings);
    state.notices.push_back([] { roomCreated(); });
    state.notices.push_back([] { roomJoined(); });
    return true;
  }
  MessageWriter request(Message::CreateRoom);
  request.Add(settings);
  Attach(request, companions);
  return Request(request);
}

bool Network::JoinRoom(const std::string& name, const std::vector<std::string>& companions) {
  if (!IsReady()) return false;
  if (state.isOffline) {
    state.notices.push_back([] { joinFailed(RoomRefusal::NotFound, "there are no other rooms offline"); });
    return true;
  }
  MessageWriter request(Message::JoinRoom);
  request.Name(name);
  Attach(request, companions);
  return Request(request);
}

bool Network::SearchRoom(const RoomSearch& search, const std::vector<std::string>& companions) {
  if (!IsReady()) return false;
  if (state.isOffline) {
    state.notices.push_back([] { searchFailed(RoomRefusal::NoMatch, "there are no other rooms offline"); });
    return true;
  }
  MessageWriter request(Message::SearchRoom);
  request.Add(search);
  Attach(request, companions);
  return Request(request);
}

void Network::LeaveRoom() {
  state.events.clear();
  Room::Clear();
  if (state.phase != Phase::InRoom && state.phase != Phase::Requesting) return;
  state.link->Send(MessageWriter(Message::LeaveRoom).Bytes());
  state.phase = Phase::Leaving;
  ++state.listsOnTheWay;
}

const std::vector<RoomEntry>& Network::RoomList() { return state.roomList; }

// --- The shared clock ---

double Network::Time() {
  const double time = state.clock.Time();
  return time == 0 && state.isOffline ? 1 + Clock::RealTime() : time;
}

int Network::RoundTripTime() {
  constexpr double patience = 1;
  double seconds = state.clock.RoundTrip();
  if (state.unansweredSince > 0) {
    const double waiting = state.link->Now() - state.unansweredSince;
    if (waiting > patience) seconds = std::max(seconds, waiting);
  }
  return static_cast<int>(std::lround(seconds * 1000));
}

void Network::Ping() {
  constexpr int quickPings = 5;  // until the clock is known well
  const double now = state.link->Now();
  if (!IsConnected() || now < state.nextPing) return;
  state.nextPing = now + (++state.pingCount <= quickPings ? 0.2 : 1);
  if (state.unansweredSince == 0) state.unansweredSince = now;
  MessageWriter ping(Message::Ping);
  ping.Number(now);
  state.link->Send(ping.Bytes());
}

// --- Flow of messages ---

void Network::PauseRoom() { state.isPaused = true; }
void Network::ResumeRoom() { state.isPaused = false; }
int Network::StateRate() { return state.stateRate; }
void Network::SetStateRate(int perSecond) { state.stateRate = std::max(1, perSecond); }

void Network::SwitchGroup(uint8_t group, bool isOn) {
  state.groups[group] = isOn;
  SendGroups();
}
void Network::SwitchAllGroups(bool isOn) {
  state.groups = isOn ? std::bitset<256>().set() : std::bitset<256>();
  SendGroups();
}

void Network::SendGroups() {
  MessageWriter message(Message::SwitchGroups);
  for (int i = 0; i < 256; i += 8)
    message.Number(static_cast<uint8_t>((state.groups >> i & std::bitset<256>(255)).to_ulong()));
  Send(message);
}

bool Network::Send(const MessageWriter& message) {
  if (!IsOnline()) return false;
  if (message.Bytes().size() > largestMessage) throw std::length_error("a message to the other players is too large");
  state.link->Send(message.Bytes());
  return true;
}

void Network::Dispatch() {
  Room::BeginFrame();
  for (const auto& notice : std::exchange(state.notices, {})) notice();
  if (!state.link) return;
  state.clock.Advance(state.link->Now());
  if (state.phase == Phase::Down) return;

  const bool isClosed = state.link->GetState() == Link::State::Closed;  // asked first: what came before still counts
  if (state.phase == Phase::Connecting && state.link->GetState() == Link::State::Open) Greet();
  while (state.phase != Phase::Down) {
    std::optional<Link::Arrival> arrival = state.link->Receive();
    if (!arrival) break;
    Receive(std::move(arrival->message), arrival->time);
  }
  while (!state.isPaused && !state.events.empty()) {
    const std::string event = std::move(state.events.front());
    state.events.pop_front();
    ReceiveEvent(event);
  }
  if (isClosed && state.phase != Phase::Down) LoseLink(state.link->Cause());
  else if (state.phase != Phase::Down) Ping();
}

void Network::EndFrame() {
  if (state.phase == Phase::Down) return;
  constexpr double early = 0.002;  // so that every second frame is every second frame
  const double now = Clock::RealTime();
  if (IsOnline() && now + early >= state.nextStates) {
    const double period = 1.0 / state.stateRate;
    state.nextStates = std::max(state.nextStates + period, now);
    if (Room::PlayerCount() > 1) NetView::SendStates();
  }
  state.link->Flush();
}

void Network::Greet() {
  MessageWriter hello(Message::Hello);
  hello.Number(protocolVersion);
  hello.Name(state.version);
  hello.Text(state.token);
  hello.Number(state.link->Now());
  state.link->Send(hello.Bytes());
  state.phase = Phase::Greeting;
}

void Network::Receive(std::string message, double arrived) {
  try {
    MessageReader reader(message);
    switch (const auto kind = reader.Number<Message>()) {
      case Message::Welcome:
        return ReceiveWelcome(reader, arrived);
      case Message::Pong: {
        const auto sent = reader.Number<double>();
        state.clock.Learn(sent, arrived, reader.Number<double>());
        state.unansweredSince = 0;
        return;
      }
      case Message::RoomList:
        return ReceiveRoomList(reader);
      case Message::Joined:
        return ReceiveJoined(reader);
      case Message::Refused:
        return ReceiveRefusal(reader);
      default:
        if (kind < Message::PlayerEntered) throw DamagedContent("it is not for a game");
        if (IsOnline()) state.events.push_back(std::move(message));  // else of the room that was just left
    }
  } catch (const std::exception& e) {
    state.drops.Add(Clock::RealTime(), "a message of the room service was dropped: ", e.what());
  }
}

void Network::ReceiveWelcome(MessageReader& reader, double arrived) {
  if (state.phase != Phase::Greeting) throw DamagedContent("it comes out of turn");
  Room::SetMyUserId(reader.ReadName());
  state.token = reader.ReadName();
  const auto sent = reader.Number<double>();
  state.clock.Learn(sent, arrived, reader.Number<double>());
  state.clock.Advance(state.link->Now());
  state.phase = Phase::Lobby;
  state.nextPing = state.pingCount = 0;
  state.unansweredSince = 0;
  state.listsOnTheWay = 1;
  connected();
}

void Network::ReceiveRoomList(MessageReader& reader) {
  const auto isWhole = reader.Number<bool>();
  if (isWhole) state.listed.clear();
  for (std::size_t left = reader.Count(); left > 0; --left) {
    const auto age = reader.Number<int32_t>();
    if (reader.Number<bool>()) state.listed[age] = reader.ReadRoomEntry();
    else state.listed.erase(age);
  }
  state.roomList.clear();
  for (const auto& [age, entry] : state.listed) state.roomList.push_back(entry);
  if (isWhole) {
    if (--state.listsOnTheWay == 0 && state.phase == Phase::Leaving) state.phase = Phase::Lobby;
    lobbyJoined();
  }
  roomListChanged();
}

void Network::ReceiveJoined(MessageReader& reader) {
  if (state.phase != Phase::Requesting) return;  // left before it came
  const auto isCreated = reader.Number<bool>();
  state.phase = Phase::InRoom;
  Room::Enter(reader);
  if (!state.groups.all()) SendGroups();
  if (isCreated) roomCreated();
  roomJoined();
}

void Network::ReceiveRefusal(MessageReader& reader) {
  const auto request = reader.Number<Message>();
  const auto code = reader.Number<RoomRefusal>();
  const std::string text = reader.ReadText();
  if (request == Message::Hello) {
    state.link->Close();
    return LoseLink(text);
  }
  if (state.phase != Phase::Requesting) return;
  state.phase = Phase::Lobby;
  (request == Message::CreateRoom ? createFailed
   : request == Message::JoinRoom ? joinFailed
                                  : searchFailed)(code, text);
}

void Network::ReceiveEvent(const std::string& message) {
  try {
    MessageReader reader(message);
    const EventHeader event = reader.ReadHeader();
    state.clock.NotBefore(event.time);
    switch (event.kind) {
      case Message::ObjectCreated:
        return ReceiveCreation(event, reader);
      case Message::ObjectDestroyed:
        return ReceiveDestruction(reader);
      case Message::TakenOver:
        return NetView::ReceiveTakeOver(event, reader);
      case Message::Call:
        return NetView::ReceiveCall(event, reader);
      case Message::State:
        return StateStreams::Receive(event, reader);
      default:
        return Room::Receive(event, reader);
    }
  } catch (const std::exception& e) {
    state.drops.Add(Clock::RealTime(), "a message of another player was dropped: ", e.what());
  }
}
