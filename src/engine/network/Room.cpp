#include "engine/network/Room.h"

#include <algorithm>
#include <array>
#include <memory>

#include "engine/core/content/Describe.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"

DESCRIBE(NetPlayer, Object) {}

thread_local Event<NetPlayer&> Room::playerEntered;
thread_local Event<NetPlayer&> Room::playerLeft;
thread_local Event<NetPlayer&> Room::masterChanged;

namespace {

struct State {
  bool isJoined = false;
  std::string name;
  int maxPlayers = 0;
  bool isListed = false;
  Properties properties;
  std::map<std::string, int, std::less<>> writesOnTheWay;  // own ones that the server has not put in order yet
  std::vector<std::unique_ptr<NetPlayer>> others;
  std::vector<Ref<NetPlayer>> players;  // with the own one, by number
  int master = 0;
  std::array<std::vector<Ref<NetPlayer>>, 3> teams;
  bool areTeamsFresh = false;
};
thread_local State state;
// Handlers that were told of them may still be under way.
thread_local std::vector<std::unique_ptr<NetPlayer>> gone;

}  // namespace

// --- The room ---

bool Room::IsJoined() { return state.isJoined; }
const std::string& Room::Name() { return state.name; }
int Room::MaxPlayers() { return state.maxPlayers; }
bool Room::IsListed() { return state.isListed; }

void Room::SetListed(bool isListed) {
  MessageWriter message(Message::Listed, Network::Time());
  message.Number(isListed);
  if (!Network::Send(message)) state.isListed = isListed && state.isJoined;
}

void Room::OpenLocal(const RoomSettings& settings) {
  Clear();
  SetMyNumber(-1);
  state.isJoined = true;
  state.name = settings.name;
  state.maxPlayers = settings.maxPlayers;
  state.isListed = settings.isListed;
  state.properties.Apply(settings.properties);
  state.players = {NetPlayer::Me()};
  state.master = -1;
}

void Room::Enter(MessageReader& reader) {
  Clear();
  state.isJoined = true;
  state.name = reader.ReadName();
  state.maxPlayers = reader.Number<uint8_t>();
  state.isListed = reader.Number<bool>();
  state.properties = reader.ReadProperties();
  const int formerNumber = NetPlayer::Me().Number();
  SetMyNumber(reader.Number<int32_t>());
  state.master = reader.Number<int32_t>();
  for (std::size_t left = reader.Count(); left > 0; --left) {
    const auto number = reader.Number<int32_t>();
    std::string userId = reader.ReadName();
    Properties properties = reader.ReadProperties();
    if (number == NetPlayer::Me().Number()) state.players.push_back(NetPlayer::Me());
    else AddPlayer(number, std::move(userId), std::move(properties));
  }
  NetView::RoomJoined(formerNumber);
}

void Room::Clear() {
  std::ranges::move(state.others, std::back_inserter(gone));
  state = {};
}

void Room::BeginFrame() { gone.clear(); }

// --- Players ---

NetPlayer& NetPlayer::Me() {
  thread_local NetPlayer me;
  return me;
}

void Room::SetMyNumber(int number) { NetPlayer::Me()._number = number; }
void Room::SetMyUserId(std::string userId) { NetPlayer::Me()._userId = std::move(userId); }

NetPlayer& Room::AddPlayer(int number, std::string userId, Properties properties) {
  NetPlayer& player = *state.others.emplace_back(std::make_unique<NetPlayer>());
  player._number = number;
  player._userId = std::move(userId);
  player._properties = std::move(properties);
  state.players.push_back(player);
  state.areTeamsFresh = false;
  return player;
}

std::vector<Ref<NetPlayer>> Room::Players() { return state.players; }
int Room::PlayerCount() { return static_cast<int>(state.players.size()); }

Ref<NetPlayer> Room::Player(int number) {
  const auto found = std::ranges::find(state.players, number, [](const auto& p) { return p->Number(); });
  return found == state.players.end() ? nullptr : *found;
}

Ref<NetPlayer> Room::Master() { return Player(state.master); }
bool Room::IsMaster() { return !state.isJoined || state.master == NetPlayer::Me().Number(); }
bool NetPlayer::IsMaster() const { return state.isJoined && state.master == _number; }

void Room::SetMaster(const NetPlayer& player) {
  MessageWriter message(Message::NewMaster, Network::Time());
  message.Number(player.Number());
  Network::Send(message);
}

Ref<NetPlayer> Room::NextAfter(const NetPlayer& player) {
  if (state.players.empty()) return nullptr;
  const auto next = std::ranges::find_if(state.players, [&](const auto& p) { return p->Number() > player.Number(); });
  const Ref<NetPlayer> found = next == state.players.end() ? state.players.front() : *next;
  return found.Get() == &player ? nullptr : found;
}

NetTeam NetPlayer::Team() const {
  const auto team = Get<uint8_t>("team");
  return MembersOf(NetTeam()).Has(team) ? static_cast<NetTeam>(team) : NetTeam::none;
}

std::vector<Ref<NetPlayer>>& Room::Team(NetTeam team) {
  if (!state.areTeamsFresh) {
    state.teams = {};
    for (const Ref<NetPlayer>& player : state.players)
      state.teams[static_cast<std::size_t>(player->Team())].push_back(player);
    state.areTeamsFresh = true;
  }
  return state.teams.at(static_cast<std::size_t>(team));
}

void NetPlayer::Set(const std::string& key, Value value) { Send({{key, std::move(value)}}); }

void NetPlayer::Queue(const std::string& key, Value value) { _queued[key] = std::move(value); }

void NetPlayer::SendQueued() {
  if (!_queued.empty()) Send(std::exchange(_queued, {}));
}

void NetPlayer::Send(const Properties& changes) {
  if (!IsMe()) throw std::logic_error("only the player himself writes his properties");
  MessageWriter message(Message::PlayerProperties, Network::Time());
  message.Add(changes);
  Network::Send(message);
  _properties.Apply(changes);
  state.areTeamsFresh = false;
}

// --- Properties ---

const Properties& Room::All() { return state.properties; }

void Room::Set(const Properties& changes) {
  if (!state.isJoined) return;
  MessageWriter message(Message::RoomProperties, Network::Time());
  message.Add(changes);
  if (Network::Send(message))
    for (const auto& [key, value] : changes) ++state.writesOnTheWay[key];
  state.properties.Apply(changes);
}

void Room::Forget(std::string_view key) {
  if (const auto found = state.properties.find(key); found != state.properties.end()) state.properties.erase(found);
}

void Room::ReceiveProperties(const EventHeader& event, const Properties& changes) {
  const bool isRefusal = event.sender == 0;  // of an own write: the server says what holds instead
  const bool isOwn = event.sender == NetPlayer::Me().Number();
  for (const auto& change : changes) {
    const auto own = state.writesOnTheWay.find(change.first);
    if ((isOwn || isRefusal) && own != state.writesOnTheWay.end() && --own->second == 0)
      state.writesOnTheWay.erase(own);
    // While a later write of this player is on its way, that one will hold in the end.
    if (!isOwn && !state.writesOnTheWay.contains(change.first)) state.properties.Apply({change});
  }
}

// --- Messages ---

void Room::Receive(const EventHeader& event, MessageReader& reader) {
  switch (event.kind) {
    case Message::PlayerEntered: {
      const auto number = reader.Number<int32_t>();
      std::string userId = reader.ReadName();
      playerEntered(AddPlayer(number, std::move(userId), reader.ReadProperties()));
      return;
    }
    case Message::PlayerLeft: {
      const auto number = reader.Number<int32_t>();
      const auto master = reader.Number<int32_t>();
      const auto leaver = std::ranges::find(state.others, number, [](const auto& p) { return p->Number(); });
      if (leaver == state.others.end()) return;
      NetPlayer& player = *gone.emplace_back(std::move(*leaver));
      state.others.erase(leaver);
      std::erase_if(state.players, [&](const auto& p) { return p.Get() == &player; });
      state.areTeamsFresh = false;
      const bool wasMaster = std::exchange(state.master, master) != master;
      playerLeft(player);
      NetView::PlayerLeft(number);
      if (wasMaster && Master()) masterChanged(*Master());
      return;
    }
    case Message::RoomProperties:
      return ReceiveProperties(event, reader.ReadProperties());
    case Message::PlayerProperties: {
      const int owner = event.sender == 0 ? NetPlayer::Me().Number() : event.sender;
      const Ref<NetPlayer> player = Player(owner);
      if (player) player->_properties.Apply(reader.ReadProperties());
      state.areTeamsFresh = false;
      return;
    }
    case Message::Listed:
      state.isListed = reader.Number<bool>();
      return;
    case Message::NewMaster: {
      state.master = reader.Number<int32_t>();
      if (Master()) masterChanged(*Master());
      return;
    }
    default:
      throw DamagedContent("it is of an unknown kind");
  }
}
