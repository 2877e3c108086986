/*
 * Keeps visitors, rooms and sessions in maps, which change as messages come in through Received
 * and as time passes through Advance. Handle charges budgets along the way, and what it throws
 * costs the sender the message or the link. Changes of rooms are only noted in _changed; Advance
 * turns the notes into lists for the visitors without a room. The time stands still between two
 * calls of Advance, so all that is handled in between shares one moment.
 */
#include "services/rooms/RoomServer.h"

#include <algorithm>
#include <utility>

#include "engine/crypto/Crypto.h"
#include "services/rooms/RoomFilter.h"

namespace {

constexpr double listSeconds = 0.5;
constexpr double newsSeconds = 3;  // from one change of a room in everybody's list to the next
constexpr double returnSeconds = 30;
constexpr double sessionSeconds = 600;
// In bytes, as the budgets count work.
constexpr double priceOfMessage = 1000;
constexpr double workOfMessage = 2000;
constexpr double workOfListener = 1000;
constexpr double priceOfRequest = 50'000;
constexpr double priceOfLookAtRoom = 100;
constexpr std::size_t longestFilter = 4000;

/// Those that are gone are told as none.
NetProperties Changes(const NetProperties& before, const NetProperties& after) {
  NetProperties changes;
  // From a = 1, b = 2 to b = 3, c = 4 this gives a = none, b = 3, c = 4; what stayed equal is left
  // out.
  for (const auto& [key, value] : before)
    if (!after.Has(key)) changes[key] = Value();
  for (const auto& [key, value] : after)
    if (!before.Has(key) || before.at(key) != value) changes[key] = value;
  return changes;
}

std::string UniqueRoomName() {
  // Eighteen bytes make 36 hex digits, four of which give way to dashes, so the groups have 8, 4,
  // 4, 4 and 12 digits.
  std::string name = ToHex(RandomBytes(18));
  for (int dash : {8, 13, 18, 23}) name[dash] = '-';
  return name;
}

}  // namespace

RoomServer::RoomServer(Post post, std::function<void(int)> hangUp)
    : _post(std::move(post)), _hangUp(std::move(hangUp)) {}

void RoomServer::Advance(double time) {
  _now = time;
  // The time moves with each call, but the work below is done at most once in half a second.
  if (_now < _nextList) return;
  _nextList = _now + listSeconds;
  for (const auto& [age, place] : _rooms) {
    place.room->LookForSilent(_now);
    // The lobby's last known entry is set while the room counts as listed there. If that differs
    // from the room's own answer, the room has appeared or vanished for the lobby.
    if (place.told.has_value() != place.room->IsListed()) NoteNews(*place.room, true);
  }
  EndEmptyRooms();
  for (const auto& [age, place] : _rooms) place.room->ReplaceIdleMaster(_now);
  SendListChanges();
  // Halved twice a second: who causes 1000 between two halvings comes close to 2000 just before
  // one, which is his work of a whole second.
  for (auto& [link, visitor] : _visitors) visitor.work /= 2;
  ForgetSessions();
  // An address is forgotten only when nobody else holds its two budgets and both allowances are
  // full again. Otherwise a fresh entry would give back what it has already spent.
  std::erase_if(_addresses, [&](const auto& entry) {
    const Address& address = entry.second;
    return address.rooms.use_count() == 1 && address.kept.use_count() == 1 && address.lobbyWork.IsWhole(_now) &&
           address.work.IsWhole(_now);
  });
}

void RoomServer::ForgetSessions() {
  // The oldest parting is in front, so the first young one ends the loop. Whoever came back
  // meanwhile has another token, and erasing his old one finds nothing.
  for (; !_partings.empty() && _now - _partings.front().time > sessionSeconds; _partings.pop_front())
    _sessions.erase(_partings.front().token);
}

int RoomServer::PlayerCount() const {
  return static_cast<int>(std::ranges::count_if(_visitors, [](const auto& v) { return v.second.room != nullptr; }));
}

// --- Messages ---

void RoomServer::Received(int link, std::string_view message, uint32_t address) {
  // A broken budget ends the link at once. Any other error drops just the message and costs one
  // fault, and the link ends when no fault is left to spend.
  try {
    Handle(link, message, address);
  } catch (const OverBudget& excess) {
    Dismiss(link, excess.what());
  } catch (const std::exception& e) {
    _drops.Add(_now, "a message of ", NameOf(link), " was dropped: ", e.what());
    // A link that has not introduced itself has no allowance of faults, so its bad messages are
    // only logged.
    const auto known = _visitors.find(link);
    if (known != _visitors.end() && !known->second.faults.TrySpend(1, _now))
      Dismiss(link, "the game says too much that is wrong");
  }
}

void RoomServer::Dismiss(int link, std::string_view why) {
  // The name needs the visitor, and the refusal needs the link, so both come before Closed and the
  // hanging up.
  _drops.Add(_now, NameOf(link), " was dropped: ", why);
  Refuse(link, MessageKind::Hello, RoomRefusal::Invalid, why);
  // Leaving for good here means that Closed finds no room any more. It would let an emptied room
  // wait for his return.
  if (const auto known = _visitors.find(link); known != _visitors.end() && known->second.room)
    LeaveRoom(link, known->second, false);
  Closed(link);
  _hangUp(link);
}

// The link has to be known, as at() throws otherwise. The answer is also true if the room floods
// him but no single sender can be named, and false if he does it himself; then the caller has to
// deal with him.
bool RoomServer::DismissWhoFloods(int link) {
  const HostedRoom* room = _visitors.at(link).room;
  if (!room || !room->IsFlooded(link, _now)) return false;
  const std::optional<int> sender = room->WhoFloods(link);
  if (sender == link) return false;
  if (sender) Dismiss(*sender, "the game says more than the others can hear");
  return true;
}

std::string RoomServer::NameOf(int link) const {
  const auto known = _visitors.find(link);
  if (known == _visitors.end()) return ::Join("link ", link);
  const Visitor& visitor = known->second;
  return ::Join("player ", visitor.userId, " from ", AddressText(visitor.address),
                visitor.room ? ::Join(" in room \"", visitor.room->Settings().name, "\"") : " in the lobby");
}

std::string RoomServer::AddressText(uint32_t address) {
  std::string text;
  // The lowest byte comes first: 0x0100007F is written as 127.0.0.1.
  for (int shift = 0; shift < 32; shift += 8) text += ::Join(shift > 0 ? "." : "", address >> shift & 255);
  return text;
}

void RoomServer::Handle(int link, std::string_view message, uint32_t address) {
  if (message.size() > largestMessage) throw std::runtime_error("it is too large");
  MessageReader reader(message);
  const auto kind = reader.Number<MessageKind>();
  if (kind == MessageKind::Hello) return Welcome(link, reader, address);

  const auto known = _visitors.find(link);
  if (known == _visitors.end()) throw std::runtime_error("the game has not introduced itself");
  Visitor& visitor = known->second;
  // A message of 200 bytes costs its sender 1200, and counts as 3200 of work for his address.
  const double price = priceOfMessage + static_cast<double>(message.size());
  visitor.sent.Spend(price, _now);
  // This may dismiss another visitor, but for this one it throws. Erasing others from the map
  // leaves the reference to him valid.
  ChargeWork(visitor, workOfMessage + price);
  if (visitor.room) visitor.room->Hear(link, _now);
  switch (kind) {
    case MessageKind::Ping:
      ChargeWork(visitor, priceOfRequest);  // a game asks once a second
      return Pong(link, reader.Number<double>());
    case MessageKind::LeaveRoom:
      if (visitor.room) LeaveRoom(link, visitor, false);
      // In a room he heard no news of the lobby, so changes alone would not be enough for him now.
      return SendWholeList(link, visitor);
    case MessageKind::RoomList:
      return SendWholeList(link, visitor);
    case MessageKind::CreateRoom:
    case MessageKind::JoinRoom:
    case MessageKind::SearchRoom:
      if (visitor.room) throw std::runtime_error("the game is in a room already");
      ChargeLobbyWork(visitor, message.size());
      if (kind == MessageKind::CreateRoom) return Create(link, visitor, reader);
      return kind == MessageKind::JoinRoom ? Join(link, visitor, reader) : Search(link, visitor, reader);
    default:
      break;
  }
  if (!visitor.room) throw std::runtime_error("the game is in no room");
  if (kind == MessageKind::SwitchGroups) {
    const std::string_view bits = reader.Raw(32);
    std::bitset<256> groups;
    // Each byte holds eight groups, the lowest bit first: group 10 is bit 2 of byte 1.
    for (int i = 0; i < 256; ++i) groups[i] = bits[i / 8] >> (i % 8) & 1;
    return visitor.room->SwitchGroups(link, groups);
  }
  if (visitor.room->Receive(link, std::string(message), _now)) TellLobby(visitor, *visitor.room, true);
  // How many listeners there were is known only after Receive, so this part of the work is charged
  // last.
  ChargeWork(visitor, workOfListener * visitor.room->LastAudience());
}

/// Several changes before the next news cost no more than one.
void RoomServer::TellLobby(const Visitor& visitor, const HostedRoom& room, bool canWait) {
  if (!NoteNews(room, canWait)) return;
  // The cost is the size of the entry for each listener: 200 bytes for 50 visitors in the lobby
  // make 10000.
  const auto listeners = std::ranges::count_if(
      _visitors, [&](const auto& v) { return !v.second.room && v.second.version == visitor.version; });
  MessageWriter entry;
  entry.Add(room.Entry());
  _addresses[visitor.address].lobbyWork.Spend(static_cast<double>(listeners * std::ssize(entry.Bytes())), _now);
}

bool RoomServer::NoteNews(const HostedRoom& room, bool canWait) {
  const auto [news, isFirst] = _changed.emplace(room.Age(), News{room.Version(), canWait, _now});
  // An earlier note stays in place and keeps the time of its first change. One change that cannot
  // wait makes the whole note urgent until it is told.
  news->second.canWait &= canWait;
  return isFirst;
}

void RoomServer::ChargeWork(Visitor& visitor, double work) {
  visitor.work += work;
  Address& address = _addresses[visitor.address];
  // Time stands still between two calls of Advance, so of all the messages that exceed the budget
  // of an address in between, only the first costs somebody his link. The exchange is not reached
  // while the budget suffices.
  if (address.work.TrySpend(work, _now) || std::exchange(address.relieved, _now) == _now) return;
  const char* why = "the games of this address say more than hundreds of players";
  // Links of other addresses count as -1 and this visitor as at least 0, so the one found belongs
  // to this address.
  const auto busiest = std::ranges::max_element(_visitors, {}, [&](const auto& entry) {
    return entry.second.address == visitor.address ? entry.second.work : -1;
  });
  // Dismissing him here would erase the visitor that Handle still works with. The exception first
  // leads out to Received, which then does it.
  if (&busiest->second == &visitor) throw OverBudget(why);
  Dismiss(busiest->first, why);
}

void RoomServer::ChargeLobbyWork(Visitor& visitor, std::size_t bytes) {
  // With 30 rooms, a request of 400 bytes costs 50000 + 3000 + 400 = 53400, charged both to the
  // link and to its address.
  const double work = priceOfRequest + priceOfLookAtRoom * RoomCount() + static_cast<double>(bytes);
  visitor.sent.Spend(work, _now);
  _addresses[visitor.address].lobbyWork.Spend(work, _now);
}

void RoomServer::Welcome(int link, MessageReader& reader, uint32_t address) {
  if (_visitors.contains(link)) throw std::runtime_error("the game has introduced itself already");
  const Greeting greeting = reader.ReadGreeting();
  if (greeting.protocol != protocolVersion) {
    const bool isOld = greeting.protocol < protocolVersion;
    _drops.Add(_now, "a game was sent away: it speaks protocol ", greeting.protocol, ", these services ",
               protocolVersion);
    return Refuse(link, MessageKind::Hello, RoomRefusal::Outdated,
                  isOld ? "this game is older than the services: update it" : "the services are older than this game");
  }

  _addresses[address].lobbyWork.Spend(priceOfRequest, _now);
  if (const auto last = _sessions.find(greeting.token); last != _sessions.end() && last->second.link) {
    const int dead = *last->second.link;  // the game was started anew, and its old link still seems to live
    // This has to happen before the session is extracted: Closed looks it up by the old token and
    // would otherwise create an empty one.
    Closed(dead);
    _hangUp(dead);
  }
  // A known token is used up here and passes its userId on. An unknown or forgotten one makes him
  // a stranger with a new userId.
  const auto last = _sessions.extract(greeting.token);
  const std::string userId = last.empty() ? ToHex(RandomBytes(8)) : last.mapped().userId;
  const std::string token = ToHex(RandomBytes(16));  // another one each time: only who has the last one is believed
  _sessions[token] = {userId, link};
  _visitors[link] = {token, userId, greeting.version, address};

  MessageWriter welcome(MessageKind::Welcome);
  welcome.Add(::Welcome{userId, token, greeting.sent, _now});
  Send(link, welcome.Bytes());
  SendWholeList(link, _visitors[link]);
}

void RoomServer::Pong(int link, double sent) {
  MessageWriter pong(MessageKind::Pong);
  pong.Number(sent);
  pong.Number(_now);
  Send(link, pong.Bytes());
}

void RoomServer::Closed(int link) {
  const auto known = _visitors.find(link);
  // For a link that is unknown or closed already nothing happens, so a second call does no harm.
  if (known == _visitors.end()) return;
  if (Log::IsWritten(LogLevel::Debug)) Log::Debug("the link of ", NameOf(link), " has ended");
  if (known->second.room) LeaveRoom(link, known->second, true);
  _sessions[known->second.token].link.reset();
  // The session stays without a link for 600 seconds, in which the token still brings back the
  // userId.
  _partings.push_back({known->second.token, _now});
  _visitors.erase(known);
}

void RoomServer::SetAway(int link, bool isAway) {
  const Visitor& visitor = _visitors.at(link);
  // His link has to be known, and he has to be in a room.
  visitor.room->SetAway(link, isAway, _now);
  NoteNews(*visitor.room, false);
}

// --- Rooms ---

void RoomServer::Create(int link, Visitor& visitor, MessageReader& reader) {
  RoomSettings settings = reader.ReadRoomSettings();
  const Entrant entrant = reader.ReadEntrant();
  if (entrant.companions.size() > budgets::membersOfRoom)
    throw OverBudget("the game reserves more places than any room has");
  if (settings.name.empty()) settings.name = UniqueRoomName();
  // Names are unique only among the rooms of one version; Join and Search pass over those of other
  // versions too.
  for (const auto& [age, place] : _rooms)
    if (place.room->Version() == visitor.version && place.room->Settings().name == settings.name)
      return Refuse(link, MessageKind::CreateRoom, RoomRefusal::Exists, "a room of this name exists");

  const Address& address = _addresses[visitor.address];
  Budget::Share share = address.rooms->Take(1);
  auto room =
      std::make_unique<HostedRoom>(std::move(settings), visitor.version, _lastAge + 1, _post, address.kept, _now);
  if (!room->HasPlaces(visitor.userId, entrant.companions, _now))
    return Refuse(link, MessageKind::CreateRoom, RoomRefusal::Full, "the room has fewer places than are asked for");
  Enter(link, visitor, *room, entrant);
  // The number is used up only now, so a refusal above skips none. The room was built with the
  // same number, so what Enter has noted for the lobby already fits the key used here.
  _rooms[++_lastAge] = {std::move(room), std::move(share)};
}

/// Before any room is looked at for them.
static Entrant ReadGuest(MessageReader& reader, const std::string& userId) {
  Entrant guest = reader.ReadEntrant();
  // He is no companion of himself, so his own id must not count towards the limit.
  std::erase(guest.companions, userId);
  if (guest.companions.size() > budgets::companionsOfJoiner)
    throw OverBudget("the game brings more companions than a party has");
  return guest;
}

void RoomServer::Join(int link, Visitor& visitor, MessageReader& reader) {
  const std::string name = reader.ReadName();
  const Entrant guest = ReadGuest(reader, visitor.userId);
  for (const auto& [age, place] : _rooms) {
    HostedRoom& room = *place.room;
    // Unlike Search, this does not ask whether the room is listed: who knows its name may enter
    // while it is open.
    if (room.Version() != visitor.version || room.Settings().name != name) continue;
    if (!room.Settings().isOpen) return Refuse(link, MessageKind::JoinRoom, RoomRefusal::Closed, "the room is closed");
    if (!room.HasPlaces(visitor.userId, guest.companions, _now))
      return Refuse(link, MessageKind::JoinRoom, RoomRefusal::Full, "the room is full");
    return Enter(link, visitor, room, guest);
  }
  Refuse(link, MessageKind::JoinRoom, RoomRefusal::NotFound, "there is no room of this name");
}

void RoomServer::Search(int link, Visitor& visitor, MessageReader& reader) {
  const RoomSearch search = reader.ReadRoomSearch();
  const Entrant guest = ReadGuest(reader, visitor.userId);
  if (search.filter.size() > longestFilter)
    return Refuse(link, MessageKind::SearchRoom, RoomRefusal::Invalid, "the filter is too long");
  std::optional<RoomFilter> filter;
  try {
    filter.emplace(search.filter);
  } catch (const std::invalid_argument& e) {
    return Refuse(link, MessageKind::SearchRoom, RoomRefusal::Invalid, ::Join("the filter is unreadable: ", e.what()));
  }

  HostedRoom* best = nullptr;
  for (const auto& [age, place] : _rooms) {
    HostedRoom& room = *place.room;
    // The fullest room wins, and among equals the one created first, as the map is ordered by age:
    // of rooms with 3, 5 and 5 members the first with 5 is kept. The costlier looks at properties
    // and places come after these tests.
    if (room.Version() != visitor.version || room.Settings().lobby != search.lobby || !room.IsListed() ||
        !room.Settings().isOpen || (best && room.Members().size() <= best->Members().size()))
      continue;
    const NetProperties& shown = room.Shown();
    const bool isExpected = std::ranges::all_of(search.expected, [&](const auto& expected) {
      const auto found = shown.find(expected.first);
      return found != shown.end() && found->second == expected.second;
    });
    if (isExpected && filter->Matches(shown) && room.HasPlaces(visitor.userId, guest.companions, _now)) best = &room;
  }
  if (!best) return Refuse(link, MessageKind::SearchRoom, RoomRefusal::NoMatch, "no room matches");
  Enter(link, visitor, *best, guest);
}

void RoomServer::Enter(int link, Visitor& visitor, HostedRoom& room, const Entrant& entrant) {
  Address& address = _addresses[visitor.address];
  address.lobbyWork.Spend(room.CostOfGuest(), _now);
  TellLobby(visitor, room, false);
  room.Enter(link, visitor.userId, entrant, address.kept, _now);
  // Set last: if anything above throws, he is still in the lobby.
  visitor.room = &room;
}

void RoomServer::LeaveRoom(int link, Visitor& visitor, bool mayReturn) {
  HostedRoom& room = *std::exchange(visitor.room, nullptr);
  room.Leave(link, _now);
  // Noted before the room may be erased below, as the note is made from it. AddNews later tells a
  // room that it no longer finds as gone.
  NoteNews(room, false);
  if (!room.Members().empty()) return;
  if (mayReturn) _rooms[room.Age()].emptyUntil = _now + returnSeconds;
  else _rooms.erase(room.Age());
}

void RoomServer::EndEmptyRooms() {
  std::erase_if(_rooms, [&](const auto& r) { return r.second.room->Members().empty() && r.second.emptyUntil <= _now; });
}

void RoomServer::Refuse(int link, MessageKind request, RoomRefusal code, std::string_view text) {
  MessageWriter refused(MessageKind::Refused);
  refused.Add(Refusal{request, code, std::string(text)});
  Send(link, refused.Bytes());
}

// --- The list of rooms ---

void RoomServer::SendWholeList(int link, Visitor& visitor) {
  std::vector<Place*> listed;
  for (auto& [age, place] : _rooms) {
    // He gets the room as it is now, while the others still know its last news. A difference from
    // that would be wrong for him, so the next news carries the whole entry for everybody.
    if (_changed.contains(age)) place.told.reset();  // he knows something else than the others
    if (place.room->Version() == visitor.version && place.room->IsListed()) listed.push_back(&place);
  }
  MessageWriter list(MessageKind::RoomList);
  list.Number(true);
  list.Count(listed.size());
  for (Place* place : listed) {
    // The same form that AddNews writes: the age, whether the room is listed, whether a whole
    // entry follows, and the entry.
    list.Number(place->room->Age());
    list.Number(true);
    list.Number(true);
    list.Add(place->room->Entry());
  }
  // The size of the answer is known only once it is written, so it is charged between writing and
  // sending.
  ChargeLobbyWork(visitor, list.Bytes().size());
  Send(link, list.Bytes());
}

/// Who plays where is told at once, as others look for company; all else about a room every few seconds. However much
/// changes, nobody hears more at once than any link can take.
void RoomServer::SendListChanges() {
  constexpr std::size_t bytesAtOnce = 8'000;
  std::vector<std::pair<int, News>> due;
  // News is due if it cannot wait, if the room is gone, or if its pause is over.
  for (const auto& [age, news] : _changed)
    if (const auto place = _rooms.find(age); !news.canWait || place == _rooms.end() || _now >= place->second.nextNews)
      due.emplace_back(age, news);
  // False sorts before true, so urgent news goes first, and within both kinds the oldest.
  std::ranges::stable_sort(due, {},
                           [](const auto& entry) { return std::pair(entry.second.canWait, entry.second.since); });

  struct List {
    std::size_t count = 0;
    MessageWriter rooms;
  };
  std::map<std::string, List> lists;
  for (const auto& [age, news] : due) {
    // The version is taken from the note, because the room itself may be gone by now.
    List& list = lists[news.version];
    // Looked at before adding, so a list may exceed the limit by its last entry. What is left out
    // stays noted with its old time and moves forward in later passes. A full list does not hold
    // up other versions.
    if (list.rooms.Bytes().size() > bytesAtOnce) continue;
    AddNews(list.rooms, age);
    ++list.count;
    _changed.erase(age);
  }
  for (const auto& [version, list] : lists) {
    std::vector<int> audience;
    for (const auto& [link, visitor] : _visitors)
      if (!visitor.room && visitor.version == version) audience.push_back(link);
    // If nobody listens, the news still counts as told: whoever enters the lobby later gets the
    // whole list first.
    if (audience.empty()) continue;
    MessageWriter message(MessageKind::RoomList);
    message.Number(false);
    message.Count(list.count);
    message.Raw(list.rooms.Bytes());
    _post(audience, message.Bytes());
  }
}

void RoomServer::AddNews(MessageWriter& list, int age) {
  const auto found = _rooms.find(age);
  const bool isListed = found != _rooms.end() && found->second.room->IsListed();
  list.Number(age);
  list.Number(isListed);
  if (found == _rooms.end()) return;
  Place& place = found->second;
  // Urgent news starts the pause anew too, so patient changes wait three seconds from whatever was
  // told last.
  place.nextNews = _now + newsSeconds;
  // Cleared first, so a room that is no longer listed stays without a known entry, and is told as
  // a whole when it appears again.
  const std::optional<RoomEntry> told = std::exchange(place.told, std::nullopt);
  if (!isListed) return;
  place.told = place.room->Entry();
  list.Number(!told);
  if (!told) return list.Add(*place.told);
  // The lobby knows this room already, so just the number of players and the changed properties
  // follow.
  list.Number(place.told->playerCount);
  list.Add(Changes(told->properties, place.told->properties));
}
