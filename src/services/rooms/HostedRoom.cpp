#include "services/rooms/HostedRoom.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"

namespace {

constexpr double reservationSeconds = 60;
constexpr double formerMasterSeconds = 5;
constexpr int mostNumbers = INT32_MAX / viewNumbersPerMember - 1;  // that members can get, one after the other
constexpr double mostClockLead = 0.05;
constexpr double mostClockLag = 30;
constexpr std::size_t mostPast = 10'000, mostPastBytes = 16 * 1024 * 1024;

std::size_t SizeOf(const NetProperties& properties) {
  MessageWriter writer(MessageKind::Count);
  writer.Add(properties);
  return writer.Bytes().size();
}

}  // namespace

HostedRoom::HostedRoom(RoomSettings settings, std::string version, int age, const Post& post)
    : _post(post), _settings(std::move(settings)), _version(std::move(version)), _age(age) {
  NetProperties given;
  given.Apply(_settings.properties);  // without those of none
  _settings.properties = std::move(given);
  _propertyBytes = SizeOf(_settings.properties);
}

RoomEntry HostedRoom::Entry() const {
  RoomEntry entry{_settings.name, static_cast<int>(_members.size()), _settings.maxPlayers, {}};
  for (const std::string& key : _settings.shownInLobby)
    if (const auto found = _settings.properties.find(key); found != _settings.properties.end())
      entry.properties.insert(*found);
  return entry;
}

// --- Members ---

HostedRoom::Member* HostedRoom::Find(int link) const {
  const auto found = std::ranges::find(_members, link, &Member::link);
  return found == _members.end() ? nullptr : found->get();
}

bool HostedRoom::HasPlaces(const std::string& userId, const std::vector<std::string>& companions, double now) const {
  if (_lastNumber >= mostNumbers) return false;
  if (_settings.maxPlayers == 0) return true;
  const auto isInside = [&](const std::string& id) {
    return std::ranges::any_of(_members, [&](const auto& m) { return m->userId == id; });
  };
  std::vector<std::string> coming{userId};
  for (const std::string& id : companions)
    if (!isInside(id)) coming.push_back(id);
  for (const auto& [id, until] : _reserved)
    if (until > now && !isInside(id)) coming.push_back(id);
  std::ranges::sort(coming);
  const auto places = std::ranges::unique(coming).begin() - coming.begin();
  return std::ssize(_members) + places <= _settings.maxPlayers;
}

void HostedRoom::Reserve(const std::vector<std::string>& userIds, double now) {
  std::erase_if(_reserved, [&](const auto& r) { return r.second <= now; });
  for (const std::string& id : userIds) _reserved[id] = now + reservationSeconds;
}

void HostedRoom::Enter(int link, const std::string& userId, NetProperties properties, double now, bool isCreator) {
  auto member = std::make_unique<Member>();
  member->link = link;
  member->number = ++_lastNumber;
  member->userId = userId;
  member->properties.Apply(properties);
  _propertyBytes += SizeOf(member->properties);
  _reserved.erase(userId);
  if (_members.empty()) _master = member->number;

  MessageWriter entered(MessageKind::PlayerEntered, now);
  entered.Number(member->number);
  entered.Text(member->userId);
  entered.Add(member->properties);
  TellAll(entered.Bytes());
  _members.push_back(std::move(member));

  MessageWriter joined(MessageKind::Joined);
  joined.Number(isCreator);
  joined.Text(_settings.name);
  joined.Number(_settings.maxPlayers);
  joined.Number(_settings.isListed);
  joined.Add(_settings.properties);
  joined.Number(_lastNumber);
  joined.Number(_master);
  joined.Count(_members.size());
  for (const auto& m : _members) {
    joined.Number(m->number);
    joined.Text(m->userId);
    joined.Add(m->properties);
  }
  _post(std::span(&link, 1), joined.Bytes());
  for (const Past& past : _past) _post(std::span(&link, 1), past.message);
}

void HostedRoom::Leave(int link, double now) {
  const auto place = std::ranges::find(_members, link, &Member::link);
  const int number = (*place)->number;
  _propertyBytes -= SizeOf((*place)->properties);
  _members.erase(place);
  if (number == _master && !_members.empty()) {
    _master = _members.front()->number;
    _formerMaster = 0;  // he sends nothing more
  }
  Forget([&](const Past& past) {
    const auto* thing = ThingOf(past.view);
    return (thing && thing->second.creator == number) ||
           (past.sender == number && past.kind != MessageKind::ObjectCreated);
  });
  std::erase_if(_things, [&](const auto& thing) { return thing.second.creator == number; });
  for (auto& [first, thing] : _things)
    if (thing.takenBy == number) thing.takenBy = 0;

  MessageWriter left(MessageKind::PlayerLeft, now);
  left.Number(number);
  left.Number(_master);
  TellAll(left.Bytes());
}

void HostedRoom::SwitchGroups(int link, const std::bitset<256>& groups) {
  Find(link)->groups = groups;
  Find(link)->groups.set(0);  // reaches all
}

bool HostedRoom::IsMasterAt(double now, int number) const {
  return number == _master || (number == _formerMaster && now < _formerMasterUntil);
}

// --- Events ---

bool HostedRoom::Receive(int link, std::string message, double now) {
  Member& sender = *Find(link);
  MessageReader reader(message);
  EventHeader header = reader.ReadHeader();
  header.sender = sender.number;
  header.isFromMaster = IsMasterAt(now, sender.number);
  header.time = std::clamp(header.time, now - mostClockLag, now + mostClockLead);
  header.WriteInto(message);

  switch (header.kind) {
    case MessageKind::State: {
      reader.Number<int32_t>();  // the view
      const auto group = reader.Number<uint8_t>();
      Tell(message, [&](const Member& m) { return &m != &sender && m.groups[group]; });
      return false;
    }
    case MessageKind::Call:
      Call(sender, reader.ReadCallRoute(), message);
      return false;
    case MessageKind::RoomProperties: {
      const NetProperties changes = reader.ReadProperties();
      Change(_settings.properties, changes, sender, header.kind);
      TellAll(message);  // the writer too: he learns its place in the order
      return std::ranges::any_of(_settings.shownInLobby, [&](const auto& key) { return changes.Has(key); });
    }
    case MessageKind::PlayerProperties:
      Change(sender.properties, reader.ReadProperties(), sender, header.kind);
      TellOthers(sender, message);
      return false;
    case MessageKind::Listed:
      _settings.isListed = reader.Number<bool>();
      TellAll(message);
      return true;
    case MessageKind::NewMaster: {
      const auto number = reader.Number<int32_t>();
      if (number == _master || std::ranges::none_of(_members, [&](const auto& m) { return m->number == number; }))
        return false;
      _formerMaster = std::exchange(_master, number);
      _formerMasterUntil = now + formerMasterSeconds;
      TellAll(message);
      return false;
    }
    case MessageKind::ObjectCreated:
      Create(sender, reader.ReadObjectCreation(), message, now);
      return false;
    case MessageKind::ObjectDestroyed:
      Destroy(sender, reader.Number<int32_t>(), message, now);
      return false;
    case MessageKind::TakenOver:
      TakeOver(sender, reader.Number<int32_t>(), message);
      return false;
    case MessageKind::CallsForgotten: {
      const auto view = reader.Number<int32_t>();
      const bool isOwner = Owns(sender, view, now);
      Forget([&](const Past& past) {
        return past.kind == MessageKind::Call && past.view == view && (isOwner || past.sender == sender.number);
      });
      return false;
    }
    default:
      throw std::runtime_error("it is not a member's to send");
  }
}

void HostedRoom::Change(NetProperties& properties, const NetProperties& changes, const Member& sender,
                        MessageKind kind) {
  NetProperties before, after;
  MessageWriter standing(kind, 0);
  standing.Count(changes.size());
  for (const auto& [key, value] : changes) {
    const auto known = properties.find(key);
    if (known != properties.end()) before.insert(*known);
    if (!value.IsNone()) after.emplace(key, value);
    standing.Name(key);
    standing.Add(known == properties.end() ? Value() : known->second);
  }
  const std::size_t bytes = _propertyBytes - SizeOf(before) + SizeOf(after);
  if (bytes > mostRoomProperties) {
    _post(std::span(&sender.link, 1), standing.Bytes());  // so that the sender's copy goes back to what holds
    throw std::runtime_error("the room's properties would grow too large");
  }
  _propertyBytes = bytes;
  properties.Apply(changes);
}

// --- Objects ---

std::pair<const int, HostedRoom::Thing>* HostedRoom::ThingOf(int view) {
  auto next = _things.upper_bound(view);
  if (next == _things.begin()) return nullptr;
  --next;
  return view < next->first + next->second.viewCount ? &*next : nullptr;
}

bool HostedRoom::Owns(const Member& member, int view, double now) {
  if (IsMasterAt(now, member.number)) return true;
  const auto* thing = ThingOf(view);
  return thing && (thing->second.creator == member.number || thing->second.takenBy == member.number);
}

void HostedRoom::Create(const Member& sender, const ObjectCreation& creation, const std::string& message, double now) {
  const int64_t last = int64_t{creation.number} + creation.viewCount - 1;
  if (creation.viewCount == 0 || creation.number / viewNumbersPerMember != sender.number ||
      last / viewNumbersPerMember != sender.number)
    throw std::runtime_error("the object's number is not of the sender's range");
  if (creation.isRoomObject && !IsMasterAt(now, sender.number))
    throw std::runtime_error("only the master creates objects of the room");
  const auto next = _things.lower_bound(creation.number);
  if (ThingOf(creation.number) || (next != _things.end() && next->first <= last))
    throw std::runtime_error("the object's number is taken");
  Keep({message, sender.number, creation.number, MessageKind::ObjectCreated});
  _things[creation.number] = {creation.isRoomObject ? 0 : sender.number, creation.viewCount, creation.canBeTakenOver};
  TellOthers(sender, message);
}

void HostedRoom::Destroy(const Member& sender, int number, const std::string& message, double now) {
  const auto thing = _things.find(number);
  if (thing == _things.end()) return;  // somebody was faster
  if (!Owns(sender, number, now)) throw std::runtime_error("the object is not the sender's to destroy");
  Forget([&](const Past& past) { return past.view >= number && past.view < number + thing->second.viewCount; });
  _things.erase(thing);
  TellOthers(sender, message);
}

void HostedRoom::TakeOver(const Member& sender, int view, const std::string& message) {
  if (auto* thing = ThingOf(view)) {
    if (!thing->second.canBeTakenOver) throw std::runtime_error("the object cannot be taken over");
    thing->second.takenBy = sender.number;
  } else if (view >= viewNumbersPerMember) {
    return;  // gone meanwhile
  }
  // Only the last of several in a row counts; one before a kept call decides who was allowed to send that.
  const auto last = std::ranges::find(_past.rbegin(), _past.rend(), view, &Past::view);
  if (last != _past.rend() && last->kind == MessageKind::TakenOver) {
    _pastBytes -= last->message.size();
    _past.erase(std::next(last).base());
  }
  Keep({message, sender.number, view, MessageKind::TakenOver});
  TellAll(message);
}

// --- Calls ---

void HostedRoom::Call(const Member& sender, const CallRoute& route, const std::string& message) {
  Tell(message, [&](const Member& m) {
    switch (route.target) {
      case CallTarget::Master:
        return m.number == _master;
      case CallTarget::Player:
        return m.number == route.player;
      case CallTarget::Others:
        if (&m == &sender) return false;
        [[fallthrough]];
      default:
        return m.groups[route.group] || m.number == route.owner;
    }
  });
  if (route.isKept) Keep({message, sender.number, route.view, MessageKind::Call});
}

void HostedRoom::Keep(Past past) {
  if (_past.size() >= mostPast || _pastBytes + past.message.size() > mostPastBytes)
    throw std::runtime_error("the room keeps too many objects and calls");
  _pastBytes += past.message.size();
  _past.push_back(std::move(past));
}

template <typename Gone>
void HostedRoom::Forget(Gone gone) {
  std::erase_if(_past, [&](const Past& past) {
    if (!gone(past)) return false;
    _pastBytes -= past.message.size();
    return true;
  });
}

template <typename Hears>
void HostedRoom::Tell(const std::string& message, Hears hears) {
  _audience.clear();
  for (const auto& m : _members)
    if (hears(*m)) _audience.push_back(m->link);
  if (!_audience.empty()) _post(_audience, message);
}

void HostedRoom::TellAll(const std::string& message) {
  Tell(message, [](const Member&) { return true; });
}

void HostedRoom::TellOthers(const Member& sender, const std::string& message) {
  Tell(message, [&](const Member& m) { return &m != &sender; });
}
