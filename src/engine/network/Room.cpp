/*
 * Keeps this game's picture of the room: its name, properties, players, teams and master. Enter
 * fills it from the server's answer and OpenLocal without a server; after that Receive changes it
 * message by message and raises the notices. Own property writes hold here at once and are sent as
 * well, while a new master or the listing in an online room changes when the server's message
 * arrives. Players who leave move to a second list, which BeginFrame empties, so that references
 * to them last until then.
 */
#include "engine/network/Room.h"

#include <algorithm>
#include <array>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"

DESCRIBE(NetPlayer, Object) {}

thread_local Event<NetPlayer&> Room::playerEntered;
thread_local Event<NetPlayer&> Room::playerLeft;
thread_local Event<NetPlayer&> Room::masterChanged;

namespace {

// All that belongs to one room stands together, so that Clear can reset it with a single
// assignment and nothing of the former room remains.
struct RoomState {
  bool isJoined = false;
  std::string name;
  int maxPlayers = 0;
  bool isListed = false;
  bool shouldBeListed = false;  // as this game sees it; the master's word counts
  NetProperties properties;
  std::map<std::string, int, std::less<>> writesOnTheWay;  // own ones that the server has not put in order yet
  // Owns the other players, while the list below merely refers to them. The own player is not in
  // here, because he outlives the room.
  std::vector<std::unique_ptr<NetPlayer>> others;
  std::vector<Ref<NetPlayer>> players;  // with the own one, by number
  int master = 0;
  std::array<std::vector<Ref<NetPlayer>>, 3> teams;
  // False once players or their properties have changed; Room::Team then sorts them anew.
  bool areTeamsFresh = false;
};
thread_local RoomState room;
// Handlers that were told of them may still be under way.
thread_local std::vector<std::unique_ptr<NetPlayer>> gone;

/// Honest games get here by a mistake: the value, or its rule.
void TellOfRefusal(const NetProperties& standing) {
  for (const auto& [key, value] : standing)
    Log::Warning("The property \"", key, "\" was not written: its PropertyRule does not allow that.");
}

}  // namespace

// --- The room ---

bool Room::IsJoined() { return room.isJoined; }
const std::string& Room::Name() { return room.name; }
int Room::MaxPlayers() { return room.maxPlayers; }
bool Room::IsListed() { return room.isListed; }

void Room::SetListed(bool isListed) {
  // The wish is kept even if another player is master, so that FollowMaster can carry it out
  // should this player become master later.
  room.shouldBeListed = isListed && room.isJoined;
  if (!Network::IsOnline()) room.isListed = room.shouldBeListed;
  else if (IsMaster()) TellListed();
}

void Room::TellListed() {
  MessageWriter message(MessageKind::Listed, Network::Time());
  message.Number(room.shouldBeListed);
  Network::Send(message);
}

// To be called once room.master holds the new number, since both the listing and the notice go by
// it.
void Room::FollowMaster() {
  if (IsMaster() && room.shouldBeListed != room.isListed) TellListed();  // the former one may have meant harm
  if (Master()) masterChanged(*Master());
}

void Room::OpenLocal(const RoomSettings& settings) {
  Clear();
  // The same -1 as for room.master below: that makes this player the master of his local room.
  SetMyNumber(-1);
  room.isJoined = true;
  room.name = settings.name;
  room.maxPlayers = settings.maxPlayers;
  room.isListed = settings.isListed;
  room.properties.Apply(settings.properties);
  room.players = {NetPlayer::Me()};
  room.master = -1;
}

void Room::Enter(const RoomJoined& joined, MessageReader& members) {
  Clear();
  room.isJoined = true;
  room.name = joined.name;
  room.maxPlayers = joined.maxPlayers;
  room.isListed = room.shouldBeListed = joined.isListed;
  room.properties = joined.properties;
  // Must be read before SetMyNumber overwrites it; NetView needs the former number at the end.
  const int formerNumber = NetPlayer::Me().Number();
  SetMyNumber(joined.number);
  room.master = joined.master;
  // All four fields are read for the own entry too, or the next member would be read from the
  // wrong place. What it says of the own player is dropped, as his properties are already here.
  for (std::size_t left = members.Count(); left > 0; --left) {
    const auto number = members.Number<int32_t>();
    std::string userId = members.ReadName();
    NetProperties properties = members.ReadProperties();
    const auto isAway = members.Number<bool>();
    if (number == NetPlayer::Me().Number()) room.players.push_back(NetPlayer::Me());
    else AddPlayer(number, std::move(userId), std::move(properties))._isAway = isAway;
  }
  // Comes last, when players, own number and master are all in place.
  NetView::RoomJoined(formerNumber);
}

void Room::Clear() {
  // Moved out before the reset, which would otherwise destroy players that a running handler still
  // refers to.
  std::ranges::move(room.others, std::back_inserter(gone));
  room = {};
}

void Room::BeginFrame() { gone.clear(); }

// --- Players ---

NetPlayer& NetPlayer::Me() {
  // One for each thread, kept from room to room together with his properties.
  thread_local NetPlayer me;
  return me;
}

void Room::SetMyNumber(int number) { NetPlayer::Me()._number = number; }
void Room::SetMyUserId(std::string userId) { NetPlayer::Me()._userId = std::move(userId); }

NetPlayer& Room::AddPlayer(int number, std::string userId, NetProperties properties) {
  NetPlayer& player = *room.others.emplace_back(std::make_unique<NetPlayer>());
  player._number = number;
  player._userId = std::move(userId);
  player._properties = std::move(properties);
  player._lastEvent = Network::Time();  // what still comes from an earlier room is older
  // Added at the end without sorting: NextAfter needs ascending numbers, so players must be added
  // in that order.
  room.players.push_back(player);
  room.areTeamsFresh = false;
  return player;
}

std::vector<Ref<NetPlayer>> Room::Players() { return room.players; }
int Room::PlayerCount() { return static_cast<int>(room.players.size()); }

Ref<NetPlayer> Room::Player(int number) {
  const auto found = std::ranges::find(room.players, number, [](const auto& p) { return p->Number(); });
  return found == room.players.end() ? nullptr : *found;
}

Ref<NetPlayer> Room::Master() { return Player(room.master); }
bool Room::IsMaster() {
  // Outside a room this player decides for himself. When cut off from others he does not count as
  // master, since they may have got another one meanwhile; alone in the room he stays master.
  return !room.isJoined || (room.master == NetPlayer::Me().Number() && (room.others.empty() || !Network::IsCutOff()));
}
// Unlike Room::IsMaster this is false outside a room, and a broken link does not matter.
bool NetPlayer::IsMaster() const { return room.isJoined && room.master == _number; }

// Only asks for it: room.master changes when NewMaster comes in.
void Room::SetMaster(const NetPlayer& player) {
  MessageWriter message(MessageKind::NewMaster, Network::Time());
  message.Number(player.Number());
  Network::Send(message);
}

// Goes round in a circle: among 2, 5 and 7, after 5 comes 7 and after 7 comes 2. A player who is
// alone has no next one. It searches by number, so it also works for one who has already left.
Ref<NetPlayer> Room::NextAfter(const NetPlayer& player) {
  if (room.players.empty()) return nullptr;
  const auto next = std::ranges::find_if(room.players, [&](const auto& p) { return p->Number() > player.Number(); });
  const Ref<NetPlayer> found = next == room.players.end() ? room.players.front() : *next;
  return found.Get() == &player ? nullptr : found;
}

NetTeam NetPlayer::Team() const {
  const auto team = Get<uint8_t>("team");
  // A number that is no member of NetTeam counts as none, because Room::Team uses the result as an
  // index.
  return MembersOf(NetTeam()).Has(team) ? static_cast<NetTeam>(team) : NetTeam::none;
}

// Gives the stored list itself, which is refilled after the next change; copy it to keep it for
// longer.
std::vector<Ref<NetPlayer>>& Room::Team(NetTeam team) {
  if (!room.areTeamsFresh) {
    room.teams = {};
    for (const Ref<NetPlayer>& player : room.players)
      room.teams[static_cast<std::size_t>(player->Team())].push_back(player);
    room.areTeamsFresh = true;
  }
  return room.teams.at(static_cast<std::size_t>(team));
}

void NetPlayer::Set(const std::string& key, Value value) { Send({{key, std::move(value)}}); }

// A later value for the same key replaces the one that waits, so SendQueued sends one message with
// the latest of each.
void NetPlayer::Queue(const std::string& key, Value value) { _queued[key] = std::move(value); }

void NetPlayer::SendQueued() {
  if (!_queued.empty()) Send(std::exchange(_queued, {}));
}

void NetPlayer::Send(const NetProperties& changes) {
  if (!IsMe()) throw std::logic_error("only the player himself writes his properties");
  MessageWriter message(MessageKind::PlayerProperties, Network::Time());
  message.Add(changes);
  Network::Send(message);
  // Holds here without waiting for the server. If it refuses, a message from sender 0 puts the
  // standing values back.
  _properties.Apply(changes);
  room.areTeamsFresh = false;
}

// --- Properties ---

const NetProperties& Room::All() { return room.properties; }

void Room::Set(const NetProperties& changes) {
  if (!room.isJoined) return;
  MessageWriter message(MessageKind::RoomProperties, Network::Time());
  message.Add(changes);
  // Counted only if the message went out: without an answer to come, the key would not become
  // settled again.
  if (Network::Send(message))
    for (const auto& [key, value] : changes) ++room.writesOnTheWay[key];
  room.properties.Apply(changes);
}

bool Room::IsSettled(std::string_view key) { return !room.writesOnTheWay.contains(key); }

// Removes it in this game alone; nothing is sent.
void Room::Forget(std::string_view key) {
  if (const auto found = room.properties.find(key); found != room.properties.end()) room.properties.erase(found);
}

void Room::ReceiveProperties(const EventHeader& event, const NetProperties& changes) {
  const bool isRefusal = event.sender == 0;  // of an own write: the server says what holds instead
  const bool isOwn = event.sender == NetPlayer::Me().Number();
  if (isRefusal) TellOfRefusal(changes);
  for (const auto& change : changes) {
    const auto own = room.writesOnTheWay.find(change.first);
    // Say C0 is set to 5 and then to 6: the count is 2. Another player's 9 that comes now is
    // skipped; the own 5 comes back and leaves 1, then the 6 leaves 0 and the key is settled.
    // Counting down comes before the check below, so that a refusal of the last write can still
    // bring in the value that holds.
    if ((isOwn || isRefusal) && own != room.writesOnTheWay.end() && --own->second == 0) room.writesOnTheWay.erase(own);
    // While a later write of this player is on its way, that one will hold in the end.
    if (!isOwn && !room.writesOnTheWay.contains(change.first)) room.properties.Apply({change});
  }
}

// --- Messages ---

void Room::Receive(const EventHeader& event, MessageReader& reader) {
  switch (event.kind) {
    case MessageKind::PlayerEntered: {
      const auto number = reader.Number<int32_t>();
      std::string userId = reader.ReadName();
      // The notice goes out when the player is already in the room, so handlers find him through
      // Room::Player.
      playerEntered(AddPlayer(number, std::move(userId), reader.ReadProperties()));
      return;
    }
    case MessageKind::PlayerLeft: {
      const auto number = reader.Number<int32_t>();
      const auto master = reader.Number<int32_t>();
      const auto leaver = std::ranges::find(room.others, number, [](const auto& p) { return p->Number(); });
      if (leaver == room.others.end()) return;
      // Moved before the empty place is erased, so that the reference stays good for the handlers
      // below.
      NetPlayer& player = *gone.emplace_back(std::move(*leaver));
      room.others.erase(leaver);
      std::erase_if(room.players, [&](const auto& p) { return p.Get() == &player; });
      room.areTeamsFresh = false;
      // The new master is set before any notice, so handlers of playerLeft already see him. Then
      // the views learn of the leaver, and masterChanged comes last.
      const bool wasMaster = std::exchange(room.master, master) != master;
      playerLeft(player);
      NetView::PlayerLeft(number);
      if (wasMaster) FollowMaster();
      return;
    }
    case MessageKind::PlayerAway: {
      const Ref<NetPlayer> player = Player(reader.Number<int32_t>());
      if (player && !player->IsMe()) player->_isAway = reader.Number<bool>();
      return;
    }
    case MessageKind::RoomProperties:
      return ReceiveProperties(event, reader.ReadProperties());
    case MessageKind::PlayerProperties: {
      // Sender 0 is the server refusing an own write: the values in the message are the ones that
      // hold for this player.
      const int owner = event.sender == 0 ? NetPlayer::Me().Number() : event.sender;
      const Ref<NetPlayer> player = Player(owner);
      const NetProperties changes = reader.ReadProperties();
      if (event.sender == 0) TellOfRefusal(changes);
      if (player) player->_properties.Apply(changes);
      room.areTeamsFresh = false;
      return;
    }
    case MessageKind::Listed:
      room.isListed = reader.Number<bool>();
      return;
    case MessageKind::NewMaster:
      room.master = reader.Number<int32_t>();
      return FollowMaster();
    default:
      throw DamagedContent("it is of an unknown kind");
  }
}
