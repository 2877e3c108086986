/*
 * Runs the connection to the room service as a chain of phases, from connecting through the lobby
 * into a room and back. Dispatch does the incoming work of a frame: it raises waiting notices,
 * reads the link, carries out the queued room events and then pings or reports a lost link.
 * EndFrame sends the states that are due and flushes. All of it shares one NetworkState per
 * thread, and offline play takes the same calls but answers them with notices instead of messages.
 */
#include "engine/network/Network.h"

#include <bitset>
#include <cmath>
#include <deque>
#include <map>

#include "engine/core/Clock.h"
#include "engine/network/DropLog.h"
#include "engine/network/EnetLink.h"
#include "engine/network/LastingLink.h"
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

// The order counts: everything after Greeting is taken as connected.
enum class Phase : uint8_t { Down, Connecting, Greeting, Lobby, Requesting, InRoom, Leaving };

struct NetworkState {
  ServiceAddress server;
  std::function<std::unique_ptr<Link>()> open;

  std::unique_ptr<Link> link;  // a closed one stays for its clock
  Phase phase = Phase::Down;
  bool isOffline = false;
  bool isOutdated = false;
  std::string version;
  std::string token;
  // Offline answers and the end of a connection wait here, so that a caller has returned before
  // its listeners run.
  std::vector<std::function<void()>> notices;  // due in the next frame

  ServiceClock clock;
  double nextPing = 0;
  int pingCount = 0;
  double unansweredSince = 0;  // by the link's clock, 0 for nothing
  bool isCutOff = false;

  std::map<int, RoomEntry> listed;  // by age
  std::vector<RoomEntry> roomList;
  int listsOnTheWay = 0;   // each way into the lobby brings one
  std::string unreadable;  // why a room was left at once, until the lobby is reached

  std::deque<std::string> events;  // of the room, not carried out yet
  bool isPaused = false;

  int stateRate = 30;
  double nextStates = 0;
  // All groups start switched on, and as long as that holds, nothing about them is sent on
  // joining.
  std::bitset<256> groups = std::bitset<256>().set();
  DropLog drops;
};
thread_local NetworkState network;

}  // namespace

// --- Connection ---

void Network::SetServer(ServiceAddress address) { network.server = std::move(address); }
int Network::ServerPort() { return network.server.port; }
bool Network::IsOutdated() { return network.isOutdated; }
void Network::SetLinks(std::function<std::unique_ptr<Link>()> open) { network.open = std::move(open); }

void Network::Connect(std::string gameVersion) {
  // A second call while a connection exists or is being made does nothing. The outcome shows
  // later, in Dispatch.
  if (network.isOffline || network.phase != Phase::Down) return;
  network.version = std::move(gameVersion);
  // The address is copied into the function, so a later SetServer does not redirect links that
  // this one still opens.
  const auto open = [server = network.server] { return std::make_unique<EnetLink>(server); };
  network.link = std::make_unique<LastingLink>(network.open ? network.open : open);
  network.phase = Phase::Connecting;
}

const std::string& Network::Token() { return network.token; }
void Network::SetToken(std::string token) { network.token = std::move(token); }

void Network::Disconnect() {
  if (!network.isOffline && network.phase == Phase::Down) return;
  HangUp();
  // The link itself is kept, closed, because Dispatch goes on advancing the clock by it.
  network.phase = Phase::Down;
  network.isOffline = false;
  network.events.clear();
  Room::Clear();
  network.notices.push_back([] { disconnected(); });
}

void Network::LoseLink(const std::string& cause) {
  // Has to be read before the phase is reset, as it decides between connectionLost and
  // connectFailed.
  const bool wasConnected = network.phase > Phase::Greeting;
  network.phase = Phase::Down;
  network.events.clear();
  (wasConnected ? connectionLost : connectFailed)(cause);
  // Cleared after the event above, whose listeners can therefore still look at the room.
  Room::Clear();
  disconnected();
}

void Network::Quit() {
  HangUp();
  network.phase = Phase::Down;
}

/// The others need not wait for him, as they do for one whose link breaks.
void Network::HangUp() {
  if (!network.link) return;
  // The farewell must be sent and flushed before the link closes.
  if (network.phase == Phase::InRoom) network.link->Send(MessageWriter(MessageKind::LeaveRoom).Bytes());
  network.link->Flush();
  network.link->Close();
}

bool Network::IsConnected() {
  // The phase stays as it is while a link is interrupted, so the state of the link is asked as
  // well.
  return network.isOffline || (network.phase > Phase::Greeting && network.link->GetState() == Link::State::Open);
}
bool Network::IsCutOff() { return network.isCutOff; }
bool Network::IsReady() { return network.isOffline ? !Room::IsJoined() : network.phase == Phase::Lobby; }
bool Network::IsOnline() { return network.phase == Phase::InRoom; }

bool Network::IsOffline() { return network.isOffline; }

void Network::SetOffline(bool isOffline) {
  if (network.isOffline == isOffline) return;
  // Disconnect itself sets isOffline to false, so the new value is assigned only at the end.
  if (isOffline) Disconnect();
  Room::Clear();
  Room::SetMyNumber(-1);
  network.isOffline = isOffline;
}

void Network::OpenQuietRoom(const NetProperties& properties) {
  SetOffline(true);
  Room::OpenLocal({.properties = properties});
}

void Network::SetKeptAlive(bool isKeptAlive) {
  if (network.link) network.link->SetKeptAlive(isKeptAlive);
}

// --- Ways into a room ---

template <typename Wish>
bool Network::Request(MessageKind kind, const Wish& room, const std::vector<std::string>& companions) {
  MessageWriter message(kind);
  message.Add(room);
  message.Add(Entrant{companions, NetPlayer::Me().All()});
  // Checked before the phase changes: after a refusal here the player is still in the lobby and
  // can ask again with less.
  if (message.Bytes().size() > largestMessage) {
    Log::Error("the room cannot be asked for: its properties are too large");
    return false;
  }
  network.link->Send(message.Bytes());
  network.phase = Phase::Requesting;
  return true;
}

bool Network::CreateRoom(const RoomSettings& settings, const std::vector<std::string>& companions) {
  // A result of true means that an answer will come as an event, not that there is a room already.
  if (!IsReady()) return false;
  if (network.isOffline) {
    Room::OpenLocal(settings);
    // These run in the next Dispatch, in the order in which they are added, so roomCreated comes
    // before roomJoined here as it does online.
    network.notices.push_back([] { roomCreated(); });
    network.notices.push_back([] { roomJoined(); });
    return true;
  }
  return Request(MessageKind::CreateRoom, settings, companions);
}

bool Network::JoinRoom(const std::string& name, const std::vector<std::string>& companions) {
  if (!IsReady()) return false;
  if (network.isOffline) {
    network.notices.push_back([] { joinFailed(RoomRefusal::NotFound, "there are no other rooms offline"); });
    return true;
  }
  return Request(MessageKind::JoinRoom, NamedRoom{name}, companions);
}

bool Network::SearchRoom(const RoomSearch& search, const std::vector<std::string>& companions) {
  if (!IsReady()) return false;
  if (network.isOffline) {
    network.notices.push_back([] { searchFailed(RoomRefusal::NoMatch, "there are no other rooms offline"); });
    return true;
  }
  return Request(MessageKind::SearchRoom, search, companions);
}

void Network::LeaveRoom() {
  network.events.clear();
  Room::Clear();
  // A request that is still open is given up too. Its answer may yet arrive, but ReceiveJoined and
  // ReceiveRefusal ignore it outside of Requesting.
  if (network.phase != Phase::InRoom && network.phase != Phase::Requesting) return;
  network.link->Send(MessageWriter(MessageKind::LeaveRoom).Bytes());
  network.phase = Phase::Leaving;
  // ReceiveRoomList counts this down, and the phase turns from Leaving to Lobby when no list is
  // outstanding.
  ++network.listsOnTheWay;
}

const std::vector<RoomEntry>& Network::RoomList() { return network.roomList; }

void Network::RefreshRoomList() {
  // Of use inside a room only, where the list is asked for instead of coming by itself.
  if (!IsOnline()) return;
  network.link->Send(MessageWriter(MessageKind::RoomList).Bytes());
  ++network.listsOnTheWay;
}

// --- The shared clock ---

double Network::Time() {
  const double time = network.clock.Time();
  // Offline there may be no link to learn a time from. The added 1 keeps the substitute apart from
  // 0, which stands for no time here.
  return time == 0 && network.isOffline ? 1 + Clock::RealTime() : time;
}

int Network::RoundTripTime() {
  if (IsOffline()) return 0;  // not that of the link that was left
  constexpr double patience = 1;
  double seconds = network.clock.RoundTrip();
  if (network.unansweredSince > 0) {
    const double waiting = network.link->Now() - network.unansweredSince;
    // A silence of more than a second counts as the round trip. With 0.08 s measured, 0.6 s of
    // waiting still gives 80 ms, but 1.5 s gives 1500.
    if (waiting > patience) seconds = std::max(seconds, waiting);
  }
  return static_cast<int>(std::lround(seconds * 1000));
}

void Network::Ping() {
  constexpr int quickPings = 5;  // until the clock is known well
  const double now = network.link->Now();
  if (!IsConnected() || now < network.nextPing) return;
  // The first five pings are each followed by a wait of 0.2 s, all later ones by a full second.
  network.nextPing = now + (++network.pingCount <= quickPings ? 0.2 : 1);
  // Keeps the time of the first ping without an answer. Later pings do not move it, and a pong
  // sets it back to 0.
  if (network.unansweredSince == 0) network.unansweredSince = now;
  MessageWriter ping(MessageKind::Ping);
  ping.Number(now);
  network.link->Send(ping.Bytes());
}

// --- Flow of messages ---

void Network::PauseRoom() { network.isPaused = true; }
void Network::ResumeRoom() { network.isPaused = false; }
void Network::SetStateRate(int perSecond) { network.stateRate = std::max(1, perSecond); }

void Network::SwitchGroup(uint8_t group, bool isOn) {
  network.groups[group] = isOn;
  // Outside of a room this sends nothing. The choice is kept, and ReceiveJoined sends it on
  // entering.
  SendGroups();
}
void Network::SwitchAllGroups(bool isOn) {
  network.groups = isOn ? std::bitset<256>().set() : std::bitset<256>();
  SendGroups();
}

void Network::SendGroups() {
  MessageWriter message(MessageKind::SwitchGroups);
  // Packs the 256 groups into 32 bytes, the lowest group in the lowest bit. Group 10 is bit 2 of
  // the second byte.
  for (int i = 0; i < 256; i += 8)
    message.Number(static_cast<uint8_t>((network.groups >> i & std::bitset<256>(255)).to_ulong()));
  Send(message);
}

bool Network::Send(const MessageWriter& message) {
  // Callers need not ask first: alone or offline the message is dropped and false comes back.
  if (!IsOnline()) return false;
  if (message.Bytes().size() > largestMessage) throw std::length_error("a message to the other players is too large");
  network.link->Send(message.Bytes());
  return true;
}

void Network::Dispatch() {
  Room::BeginFrame();
  // The list is emptied before the first notice runs, so one that is added by a notice waits for
  // the next frame.
  for (const auto& notice : std::exchange(network.notices, {})) notice();
  if (!network.link) return;
  network.clock.Advance(network.link->Now());
  if (network.phase == Phase::Down) return;

  const Link* link = network.link.get();                          // a notice may lead to another one
  const bool isClosed = link->GetState() == Link::State::Closed;  // asked first: what came before still counts
  if (network.phase == Phase::Connecting && network.link->GetState() == Link::State::Open) Greet();
  // A listener may disconnect or connect anew while a message is handled. Then the rest of the old
  // link's messages must not be read into the new state.
  while (network.phase != Phase::Down && network.link.get() == link) {
    std::optional<Link::Arrival> arrival = network.link->Receive();
    if (!arrival) break;
    Receive(std::move(arrival->message), arrival->time);
  }
  while (!network.isPaused && !network.events.empty()) {
    // Taken out of the queue before it is carried out, since its handling may leave the room and
    // clear the queue. It may also pause the room, and then the remaining events stay for later.
    const std::string event = std::move(network.events.front());
    network.events.pop_front();
    ReceiveEvent(event);
  }
  // Only past this check is the pointer known to be the current link, which the next lines rely
  // on.
  if (network.phase == Phase::Down || network.link.get() != link) return;
  if (isClosed) LoseLink(link->Cause());
  else Ping();
  // True in a room whose link is interrupted or silent for too long, although the player still
  // counts as a member.
  network.isCutOff = IsOnline() && (!IsConnected() || IsUnanswered());
}

/// For so long that the room service has told the others, too.
bool Network::IsUnanswered() {
  constexpr double longestWait = 2.5;
  return network.unansweredSince > 0 && network.link->Now() - network.unansweredSince > longestWait;
}

void Network::EndFrame() {
  if (network.phase == Phase::Down) return;
  constexpr double early = 0.002;  // so that every second frame is every second frame
  const double now = Clock::RealTime();
  // If states are due at 10.000 and the frame comes at 9.999, they go now instead of a whole frame
  // later.
  if (IsOnline() && now + early >= network.nextStates) {
    const double period = 1.0 / network.stateRate;
    // Steps from the planned time and not from the real one, so small deviations do not add up.
    // After a standstill it starts from now, and the missed rounds are not made up for.
    network.nextStates = std::max(network.nextStates + period, now);
    if (Room::PlayerCount() > 1) NetView::SendStates();
  }
  network.link->Flush();
}

void Network::Greet() {
  MessageWriter hello(MessageKind::Hello);
  hello.Add(Greeting{.version = network.version, .token = network.token, .sent = network.link->Now()});
  network.link->Send(hello.Bytes());
  network.phase = Phase::Greeting;
}

// The message is taken by value because a room event is moved on into the queue. An exception
// costs this one message, not the connection.
void Network::Receive(std::string message, double arrived) {
  try {
    MessageReader reader(message);
    switch (const auto kind = reader.Number<MessageKind>()) {
      case MessageKind::Welcome:
        return ReceiveWelcome(reader, arrived);
      case MessageKind::Pong: {
        const auto sent = reader.Number<double>();
        network.clock.Learn(sent, arrived, reader.Number<double>());
        network.unansweredSince = 0;
        return;
      }
      case MessageKind::RoomList:
        return ReceiveRoomList(reader);
      case MessageKind::Joined:
        return ReceiveJoined(reader);
      case MessageKind::Refused:
        return ReceiveRefusal(reader);
      // Holds several events in one message. Each is queued as if it had come alone.
      case MessageKind::Past:
        while (IsOnline() && reader.Left() > 0) network.events.emplace_back(reader.Text());
        return;
      default:
        // Relies on the order of MessageKind: the kinds from PlayerEntered on are room events, and
        // an earlier one without a case above is refused.
        if (kind < MessageKind::PlayerEntered) throw DamagedContent("it is not for a game");
        if (IsOnline()) network.events.push_back(std::move(message));  // else of the room that was just left
    }
  } catch (const std::exception& e) {
    network.drops.Add(Clock::RealTime(), "a message of the room service was dropped: ", e.what());
  }
}

void Network::ReceiveWelcome(MessageReader& reader, double arrived) {
  if (network.phase != Phase::Greeting) throw DamagedContent("it comes out of turn");
  const Welcome welcome = reader.ReadWelcome();
  Room::SetMyUserId(welcome.userId);
  network.token = welcome.token;
  network.clock.Learn(welcome.greeted, arrived, welcome.time);
  network.clock.Advance(network.link->Now());
  network.phase = Phase::Lobby;
  network.isOutdated = false;
  // With 0 as the next time, the first ping is due at once.
  network.nextPing = network.pingCount = 0;
  network.unansweredSince = 0;
  // Set and not added to, because lists expected over a former link will not come any more.
  network.listsOnTheWay = 1;
  connected();
}

void Network::ReceiveRoomList(MessageReader& reader) {
  // A whole list replaces the old one, any other carries changes only.
  const auto isWhole = reader.Number<bool>();
  if (isWhole) network.listed.clear();
  for (std::size_t left = reader.Count(); left > 0; --left) {
    const auto age = reader.Number<int32_t>();
    // The second flag is in the message only if the first is true, so reading it regardless would
    // shift all that follows.
    const auto isListed = reader.Number<bool>(), isNew = isListed && reader.Number<bool>();
    if (!isListed) {
      network.listed.erase(age);
    } else if (isNew) {
      network.listed[age] = reader.ReadRoomEntry();
    } else {  // what has changed
      network.listed[age].playerCount = reader.Number<int>();
      network.listed[age].properties.Apply(reader.ReadProperties());
    }
  }
  network.roomList.clear();
  for (const auto& [age, entry] : network.listed) network.roomList.push_back(entry);
  if (isWhole) {
    // If the list was refreshed in the room just before leaving, two are on the way. The first
    // brings the count to 1 and the phase stays Leaving; the second brings it to 0 and opens the
    // lobby.
    if (--network.listsOnTheWay == 0 && network.phase == Phase::Leaving) {
      network.phase = Phase::Lobby;
      // Emptied while it is read, so the failure is reported once.
      if (const std::string why = std::exchange(network.unreadable, {}); !why.empty())
        joinFailed(RoomRefusal::Invalid, why);
    }
    // A list that was refreshed inside a room is no arrival in the lobby.
    if (!IsOnline()) lobbyJoined();
  }
  roomListChanged();
}

void Network::ReceiveJoined(MessageReader& reader) {
  if (network.phase != Phase::Requesting) return;  // left before it came
  network.phase = Phase::InRoom;
  bool isCreated = false;
  try {
    const RoomJoined joined = reader.ReadRoomJoined();
    isCreated = joined.isCreated;
    Room::Enter(joined, reader);
  } catch (const DamagedContent& damage) {  // in such a room he would wait for ever
    network.unreadable = Join("the room cannot be read: ", damage.what());
    Log::Warning(network.unreadable);
    // Leaves properly, so that the server is told as well. The player hears of it through
    // joinFailed once he is back in the lobby.
    return LeaveRoom();
  }
  if (!network.groups.all()) SendGroups();
  if (isCreated) roomCreated();
  roomJoined();
}

void Network::ReceiveRefusal(MessageReader& reader) {
  const auto [request, code, text] = reader.ReadRefusal();
  if (request == MessageKind::Hello) {
    network.isOutdated = code == RoomRefusal::Outdated;
    // A refused greeting ends the connection. The phase is not beyond Greeting at this point, so
    // LoseLink raises connectFailed with the server's text.
    network.link->Close();
    return LoseLink(text);
  }
  if (network.phase != Phase::Requesting) return;
  network.phase = Phase::Lobby;
  (request == MessageKind::CreateRoom ? createFailed
   : request == MessageKind::JoinRoom ? joinFailed
                                      : searchFailed)(code, text);
}

void Network::ReceiveEvent(const std::string& message) {
  try {
    MessageReader reader(message);
    const EventHeader event = reader.ReadHeader();
    network.clock.NotBefore(event.time);
    // Branches off before _lastEvent is updated, so states are measured against the other events
    // but never count as one.
    if (event.kind == MessageKind::State) return ReceiveState(event, reader);
    if (const Ref<NetPlayer> sender = Room::Player(event.sender))
      sender->_lastEvent = std::max(sender->_lastEvent, event.time);
    switch (event.kind) {
      case MessageKind::ObjectCreated:
        return ReceiveCreation(event, reader);
      case MessageKind::ObjectDestroyed:
        return ReceiveDestruction(reader);
      case MessageKind::TakenOver:
        return NetView::ReceiveTakeOver(event, reader);
      case MessageKind::Call:
        return NetView::ReceiveCall(event, reader);
      default:
        return Room::Receive(event, reader);
    }
  } catch (const std::exception& e) {
    network.drops.Add(Clock::RealTime(), "a message of another player was dropped: ", e.what());
  }
}

/// States travel beside all other messages. One that comes late must not undo what its sender has done since.
void Network::ReceiveState(const EventHeader& event, MessageReader& reader) {
  const Ref<NetPlayer> sender = Room::Player(event.sender);
  // If the sender's last event was sent at 20.0, a state from 19.9 is dropped and one from 20.0
  // still counts. States of somebody who is not in the room are dropped too.
  if (sender && event.time >= sender->_lastEvent) StateStreams::Receive(event, reader);
}
