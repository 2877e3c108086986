/*
 * Runs one room of a match: lets members in and out, stamps and checks what they send, and hands
 * it through `_post` to those who should hear it. Receive is the way in for messages and chooses a
 * handler by their kind. `_things` holds the objects; `_past` holds the messages that newcomers
 * still need, and `_pastOfViews` finds them by view. One member leads as `_master` and must be in
 * `_members` whenever that is not empty. Methods that take a link expect one of a member, except
 * Enter, which adds it, and Find, which gives null.
 */
#include "services/rooms/HostedRoom.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/network/PropertyRules.h"
#include "net/properties/PlayerPropsKeys.h"
#include "net/properties/TypeCustomProperties.h"

namespace {

constexpr double reservationSeconds = 60;
constexpr double formerMasterSeconds = 5;
// The views of member n run from n * viewNumbersPerMember to just before the next multiple, and
// the last member's whole range must still fit an int32.
constexpr int mostNumbers = INT32_MAX / viewNumbersPerMember - 1;  // that members can get, one after the other
constexpr double mostClockLead = 0.05;
constexpr double mostClockLag = 30;
constexpr double silentMasterSeconds = 5, idleMasterSeconds = 10, longestCountdown = 60;
constexpr double priceOfTold = 2000;      // of a message to one member, beside its bytes
constexpr double secondsOfSilence = 2.5;  // then he is away; games say something every second
constexpr std::size_t priceOfEntry = 64;  // about what a value takes in memory beside its bytes
constexpr std::size_t priceOfPast = 400;
// Ranges of views exclude their end, so to include INT32_MAX the end has to lie beyond it, which
// needs the wider type.
constexpr int64_t afterAllViews = int64_t{INT32_MAX} + 1;

// A newcomer's game reads the room at once, and would have to leave it if that were too much.
static_assert(budgets::propertiesOfRoom / priceOfEntry < mostValues);
// A value costs at least priceOfEntry, so the budget divided by that bounds how many there can be.
static_assert(budgets::propertiesOfMember / priceOfEntry < mostValues);
static_assert(budgets::propertiesOfRoom + budgets::propertiesOfMember * budgets::membersOfRoom < largestAnswer);

// A list of the texts "ab" and "c" weighs 64 + 66 + 65 = 195: the list itself and each value in it
// pay for an entry.
std::size_t WeightOf(const Value& value) {
  std::size_t weight = priceOfEntry;
  if (const auto* text = value.As<std::string>()) weight += text->size();
  if (const auto* numbers = value.As<std::vector<int32_t>>()) weight += numbers->size() * sizeof(int32_t);
  if (const auto* values = value.As<ValueList>())
    for (const Value& inner : *values) weight += WeightOf(inner);
  if (const auto* table = value.As<IntTable>())
    for (const auto& [key, number] : *table) weight += priceOfEntry + key.size();
  return weight;
}

std::size_t WeightOf(const std::vector<std::string>& names) {
  std::size_t weight = 0;
  for (const std::string& name : names) weight += priceOfEntry + name.size();
  return weight;
}

/// All or nothing. What is replaced counts until then, so that nothing stands unpaid.
void Charge(HostedRoom::Shares& shares, const NetProperties& changes, Budget& budget) {
  // A key "abc" with a plain number costs 64 + 3 + 64 = 131. The new shares are gathered apart, so
  // that `shares` is still as it was if a Take fails.
  HostedRoom::Shares taken;
  for (const auto& [key, value] : changes)
    if (!value.IsNone()) taken[key] = budget.Take(priceOfEntry + key.size() + WeightOf(value));
  // Removed values lose their share here. The replaced ones have to go as well, since merge skips
  // a key that is already there.
  for (const auto& [key, value] : changes) shares.erase(key);
  shares.merge(taken);
}

Value Standing(const NetProperties& properties, const std::string& key) {
  return properties.Has(key) ? properties.at(key) : Value();
}

/// What does not fit is as if it had not been written.
NetProperties Fitting(PropertyRules::Of owner, NetProperties properties, double now) {
  std::erase_if(properties,
                [&](const auto& entry) { return !PropertyRules::Fits(owner, entry.first, entry.second, now); });
  return properties;
}

std::string MessageOf(const EventHeader& header, const NetProperties& changes) {
  MessageWriter writer(header.kind, header.time);
  writer.Add(changes);
  std::string message = writer.Take();
  header.WriteInto(message);
  return message;
}

}  // namespace

HostedRoom::HostedRoom(RoomSettings settings, std::string version, int age, const Post& post,
                       const std::shared_ptr<Budget>& kept, double now)
    : _post(post), _settings(std::move(settings)), _version(std::move(version)), _age(age), _waitingSince(now) {
  _ownShare = kept->Take(WeightOf(_settings.shownInLobby));
  const NetProperties given = Fitting(PropertyRules::Of::Rooms, std::exchange(_settings.properties, {}), now);
  _shown = ShownAfter(given);
  Charge(_shares, given, *Budget::Make("properties", budgets::writtenByMember, kept));
  _settings.properties.Apply(given);  // without those of none
}

RoomEntry HostedRoom::Entry() const {
  return {_settings.name, static_cast<int>(_members.size()), _settings.maxPlayers, _shown};
}

// --- Members ---

bool HostedRoom::IsDeserted() const {
  // Also true of an empty room, on which Enter relies to make the first member the master.
  return std::ranges::all_of(_members, [](const auto& m) { return m->isAway; });
}

HostedRoom::Member* HostedRoom::Find(int link) const {
  const auto found = std::ranges::find(_members, link, &Member::link);
  return found == _members.end() ? nullptr : found->get();
}

bool HostedRoom::HasPlaces(const std::string& userId, const std::vector<std::string>& companions, double now) const {
  if (_lastNumber >= mostNumbers || _members.size() >= budgets::membersOfRoom) return false;
  if (_settings.maxPlayers == 0) return true;
  const auto isInside = [&](const std::string& id) {
    return std::ranges::any_of(_members, [&](const auto& m) { return m->userId == id; });
  };
  const auto isReserved = [&](const std::string& id) {
    const auto found = _reserved.find(id);
    return found != _reserved.end() && found->second.until > now;
  };
  const auto reserved = std::ranges::count_if(_reserved, [&](const auto& r) { return r.second.until > now; });
  const auto more = std::ranges::count_if(
      companions, [&](const std::string& id) { return id != userId && !isReserved(id) && !isInside(id); });
  // His own reservation is already in `reserved`, so he adds one only without it. With 4 places, 2
  // members, his reservation and one new companion it makes 2 + 0 + 1 + 1 = 4 and he gets in; if
  // the reservation is another's, it makes 5.
  return std::ssize(_members) + !isReserved(userId) + reserved + more <= _settings.maxPlayers;
}

double HostedRoom::CostOfGuest() const {
  constexpr int newsOfGuest = 2;
  // The members are told of his coming and of his going, and he himself gets the past: with 10
  // members and 5000 bytes kept, 2 * 2000 * 10 + 5000 = 45000.
  double cost = newsOfGuest * priceOfTold * static_cast<double>(_members.size());
  for (const Past& past : _past) cost += static_cast<double>(past.message.size());
  return cost;
}

void HostedRoom::Enter(int link, const std::string& userId, const Entrant& entrant, const std::shared_ptr<Budget>& kept,
                       double now) {
  const NetProperties properties = Fitting(PropertyRules::Of::Players, entrant.properties, now);
  const bool isCreator = _lastNumber == 0;
  auto member =
      std::make_unique<Member>(Member{.link = link,
                                      .userId = userId,
                                      .lastHeard = now,
                                      .propertyBudget = Budget::Make("properties", budgets::propertiesOfMember, kept),
                                      .writingBudget = Budget::Make("properties", budgets::writtenByMember, kept),
                                      .objectBudget = Budget::Make("objects", budgets::objectsOfMember),
                                      .pastBudget = Budget::Make("kept calls", budgets::pastOfMember, kept)});
  member->told.SpendAll(now);  // else one who comes again and again would have it each time
  // Charged before the room changes, so a newcomer whose properties are too heavy leaves no
  // number, reservation or news behind.
  Charge(member->shares, properties, *member->propertyBudget);
  member->properties.Apply(properties);
  member->number = ++_lastNumber;
  // The places are held for 60 s in the name of this member; Leave gives them up if he goes
  // sooner.
  for (const std::string& id : entrant.companions)
    if (std::ranges::count(_members, id, &Member::userId) == 0)
      _reserved[id] = {member->number, now + reservationSeconds};
  // After the loop: a list that names himself would otherwise hold a place beside the one he
  // takes.
  _reserved.erase(userId);

  MessageWriter entered(MessageKind::PlayerEntered, now);
  entered.Number(member->number);
  entered.Text(member->userId);
  entered.Add(member->properties);
  // He is not in `_members` yet, so only the others hear this; he learns of himself from Welcome.
  TellAll(entered.Bytes());
  // Before Welcome, as that tells him who is master. And before he is listed: with him as the
  // first member, Promote would look for a former master who is not there.
  if (IsDeserted()) Promote(member->number, now);
  Welcome(*_members.emplace_back(std::move(member)), isCreator);
}

void HostedRoom::Welcome(const Member& member, bool isCreator) {
  MessageWriter joined(MessageKind::Joined);
  joined.Add(RoomJoined{.isCreated = isCreator,
                        .name = _settings.name,
                        .maxPlayers = _settings.maxPlayers,
                        .isListed = _settings.isListed,
                        .properties = _settings.properties,
                        .number = member.number,
                        .master = _master});
  joined.Count(_members.size());
  for (const auto& m : _members) {
    joined.Number(m->number);
    joined.Text(m->userId);
    joined.Add(m->properties);
    joined.Number(m->isAway);
  }
  _post(std::span(&member.link, 1), joined.Bytes());
  SendPast(member);
}

/// Together: each message of its own would weigh far more than its bytes while it waits to be sent.
void HostedRoom::SendPast(const Member& member) {
  constexpr std::size_t enough = 1024 * 1024;
  MessageWriter together(MessageKind::Past);
  const auto send = [&] {
    if (together.Bytes().size() > 1) _post(std::span(&member.link, 1), together.Bytes());
    together = MessageWriter(MessageKind::Past);
  };
  for (const Past& past : _past) {
    together.Text(past.message);
    if (together.Bytes().size() >= enough) send();
  }
  send();
}

bool HostedRoom::IsOf(int number, const Past& past) {
  // His are the messages on objects that he created, whoever sent them, and what he sent on
  // others. A creation that he sent for an object that is not his is one of the room's, made while
  // he led; that stays.
  const auto* thing = ThingOf(past.view);
  return (thing && thing->second.creator == number) ||
         (past.sender == number && past.kind != MessageKind::ObjectCreated);
}

void HostedRoom::Leave(int link, double now) {
  const auto place = std::ranges::find(_members, link, &Member::link);
  const int number = (*place)->number;
  std::erase_if(_reserved, [&](const auto& r) { return r.second.by == number; });
  _members.erase(place);
  // Only after the erase, else he could be chosen again. No NewMaster is sent, as PlayerLeft
  // carries the master's number.
  if (number == _master && !_members.empty()) _master = NextMaster();
  // IsOf looks into `_things`, so his objects may go only after their messages.
  Forget(INT32_MIN, afterAllViews, [&](const Past& past) { return IsOf(number, past); });
  std::erase_if(_things, [&](const auto& thing) { return thing.second.creator == number; });
  // What he had taken over but not created stays, and is again its creator's or the master's.
  for (auto& [first, thing] : _things)
    if (thing.takenBy == number) thing.takenBy = 0;
  // No later member gets his number, so these allowances would only pile up.
  for (const auto& m : _members) m->toldByMasters.erase(number);

  MessageWriter left(MessageKind::PlayerLeft, now);
  left.Number(number);
  left.Number(_master);
  TellAll(left.Bytes());
}

// --- Broken links ---

bool HostedRoom::HasCharacter(const Member& member) const {
  return std::ranges::any_of(_things, [&](const auto& thing) {
    return thing.second.creator == member.number && thing.second.personal == Personal::Character;
  });
}

// Needs `_master` among the members, so Leave has to choose a new one before anything asks for
// him.
HostedRoom::Member& HostedRoom::Master() const { return **std::ranges::find(_members, _master, &Member::number); }

int HostedRoom::NextMaster() const {
  // Members stand in the order in which they entered, so this is the one who has been here longest
  // and is not away; if all are away, simply the first.
  const auto present = std::ranges::find(_members, false, [](const auto& m) { return m->isAway; });
  return (present == _members.end() ? _members.front() : *present)->number;
}

/// Another one leads the room meanwhile.
void HostedRoom::SetAway(int link, bool isAway, double now) {
  Member& member = *Find(link);
  // Before the early return, as each sign of life counts, not only a return.
  if (!isAway) member.lastHeard = now;
  if (std::exchange(member.isAway, isAway) == isAway) return;
  MessageWriter news(MessageKind::PlayerAway, now);
  news.Number(member.number);
  news.Number(isAway);
  TellAll(news.Bytes());
  // If all are away, the master stays. The first to come back then finds him away and is promoted,
  // unless he is the master himself.
  if (Master().isAway && !IsDeserted()) Promote(NextMaster(), now);
}

void HostedRoom::Hear(int link, double now) { SetAway(link, false, now); }

void HostedRoom::LookForSilent(double now) {
  for (const auto& m : _members)
    if (now > m->lastHeard + secondsOfSilence && HasCharacter(*m)) SetAway(m->link, true, now);
}

void HostedRoom::SwitchGroups(int link, const std::bitset<256>& groups) {
  Find(link)->groups = groups;
  Find(link)->groups.set(0);  // reaches all
}

bool HostedRoom::IsMasterAt(double time, const Member& member) const {
  // Judged by the message's time, not by its arrival: after a change at 100, what the former
  // master sent at 104 still counts when it comes at 106, but what he sent at 105 does not.
  return member.number == _master || time < member.ledUntil;
}

// --- Events ---

bool HostedRoom::Receive(int link, std::string message, double now) {
  Member& sender = *Find(link);
  MessageReader reader(message);
  EventHeader header = reader.ReadHeader();
  // The room fills in sender, time and master itself and writes them over what the game had put
  // there, so the receivers have the room's word for them.
  header.sender = sender.number;
  // At 100, a time of 101 becomes 100.05 and a time of 60 becomes 70.
  header.time = std::clamp(header.time, now - mostClockLag, now + mostClockLead);
  header.isFromMaster = IsMasterAt(header.time, sender);
  header.WriteInto(message);
  sender.listeners.Spend(static_cast<double>(_members.size()), now);
  ChargeTelling(sender, message.size(), now);
  // The reader is passed by value, so what is read from it there is still unread for the switch
  // below.
  if (header.kind != MessageKind::State) LookForFlood(sender, header, reader, message.size(), now);

  // The result says whether the room may now look different in a list of rooms.
  switch (header.kind) {
    case MessageKind::State: {
      reader.Number<int32_t>();  // the view
      const auto group = reader.Number<uint8_t>();
      Tell(message, [&](const Member& m) { return &m != &sender && m.groups[group]; });
      return false;
    }
    case MessageKind::Call:
      Call(sender, reader.ReadCallRoute(), message, now);
      return false;
    case MessageKind::RoomProperties:
      return ChangeRoom(sender, header, reader.ReadProperties(), now);
    case MessageKind::PlayerProperties:
      ChangePlayer(sender, header, reader.ReadProperties(), now);
      return false;
    case MessageKind::Listed:
      if (sender.number != _master) return false;  // a passer-by could hide the match for ever
      _settings.isListed = reader.Number<bool>();
      TellAll(message);
      return true;
    case MessageKind::NewMaster:
      HandOver(sender, reader.Number<int32_t>(), now);
      return false;
    case MessageKind::ObjectCreated:
      Create(sender, reader.ReadObjectCreation(), message, header.time);
      return false;
    case MessageKind::ObjectDestroyed:
      Destroy(sender, reader.Number<int32_t>(), message, header.time);
      return false;
    case MessageKind::TakenOver:
      TakeOver(sender, reader.Number<int32_t>(), message);
      return false;
    case MessageKind::CallsForgotten:
      ForgetCalls(sender, reader.Number<int32_t>(), now);
      return false;
    default:
      throw std::runtime_error("it is not a member's to send");
  }
}

/// Many who flood the room together would push out those who only listen. Whoever keeps to his own share stays.
void HostedRoom::ChargeTelling(Member& sender, std::size_t bytes, double now) {
  const double weight = priceOfTold + budgets::weightOfTold * static_cast<double>(bytes);
  // `_told` belongs to the whole room and is touched only when the sender's own allowance does not
  // suffice.
  if (!sender.told.TrySpend(weight, now)) _told.Spend(weight, now);
}

/// What goes to one member fills nobody else's queue: so who leads may tell a newcomer much, whoever is deaf just then.
/// Nobody else has that much to tell.
void HostedRoom::LookForFlood(Member& sender, const EventHeader& header, MessageReader reader, std::size_t bytes,
                              double now) {
  const auto size = static_cast<double>(bytes);
  const CallRoute route = header.kind == MessageKind::Call ? reader.ReadCallRoute() : CallRoute();
  if (route.target != CallTarget::Player) {
    if (sender.usuallyTold.TrySpend(size, now)) return;
    // The message still goes out; the mark starts the time to catch up and names who caused it.
    for (const auto& m : _members) m->flood = {sender.number, now};
  } else if (const auto m = std::ranges::find(_members, route.player, &Member::number); m != _members.end()) {
    // Kept at the receiver under the master's number, so what a master tells one member uses up
    // nothing of what he may tell another.
    Allowance& his = header.isFromMaster
                         ? (*m)->toldByMasters.try_emplace(sender.number, "messages", budgets::toldAlone).first->second
                         : sender.usuallyTold;
    if (!his.TrySpend(size, now)) (*m)->flood = {sender.number, now};
  }
}

bool HostedRoom::IsFlooded(int link, double now) const {
  return now < Find(link)->flood.time + budgets::secondsToCatchUp;
}

std::optional<int> HostedRoom::WhoFloods(int link) const {
  const auto sender = std::ranges::find(_members, Find(link)->flood.sender, &Member::number);
  return sender == _members.end() ? std::nullopt : std::optional((*sender)->link);
}

void HostedRoom::HandOver(const Member& sender, int number, double now) {
  const auto next = std::ranges::find(_members, number, &Member::number);
  if (number == _master || next == _members.end() || (*next)->isAway) return;
  if (sender.number != _master) {
    const auto master = std::ranges::find(_members, _master, &Member::number);
    const auto after = std::next(master) == _members.end() ? _members.begin() : std::next(master);
    // Others may only propose the member who follows the master, round to the first: of 3, 5 and 8
    // with 8 as master, that is 3. And the master must have been silent for 5 s.
    if (next != after || now - (*master)->lastHeard < silentMasterSeconds) return;
  }
  Promote(number, now);
}

/// By what games say in their properties: whoever waits says so, until his round begins.
void HostedRoom::ReplaceIdleMaster(double now) {
  const auto waits = [](const auto& m) {
    const NetProperties& his = m->properties;
    return !m->isAway &&
           (his.Get<bool>(PlayerPropsKeys::isReadyForRound) || his.Get<bool>(PlayerPropsKeys::awaitsStart));
  };
  const auto followsAndWaits = [&](const auto& m) { return m->number > _master && waits(m); };
  auto next = std::ranges::find_if(_members, followsAndWaits);
  if (next == _members.end()) next = std::ranges::find_if(_members, waits);
  // A round that none of the others plays is none, whatever its end is said to be.
  const bool doAllWait =
      std::ranges::all_of(_members, [&](const auto& m) { return m->number == _master || m->isAway || waits(m); });
  // Two who wait make sure that `next` points to somebody, so the count has to be asked first.
  const bool isIdle =
      std::ranges::count_if(_members, waits) >= 2 && (*next)->number != _master && (doAllWait || !HasBegun(now));
  if (!isIdle) _waitingSince = now;
  // Idle since 200, the master is replaced at 210, or during a countdown at 270.
  const double patience = idleMasterSeconds + (CountsDown(now) ? longestCountdown : 0);  // and he may not go on and on
  // If he is not idle, `_waitingSince` is now and this returns, so `next` is not read below when
  // it points to nobody.
  if (now < _waitingSince + patience) return;
  _waitingSince = now;
  Promote((*next)->number, now);
}

/// What the former master says before he knows of it still counts.
void HostedRoom::Promote(int number, double now) {
  // Has to come before `_master` changes, as Master() finds the former one by it. In an empty room
  // there is none.
  if (!_members.empty()) Master().ledUntil = now + formerMasterSeconds;
  _master = number;
  MessageWriter news(MessageKind::NewMaster, now);
  news.Number(_master);
  TellAll(news.Bytes());
}

bool HostedRoom::HasBegun(double now) const {
  const NetProperties& room = _settings.properties;
  return room.Get<bool>(ToText(TypeCustomProperties::TimerStarted)) &&
         room.Get<double>(ToText(TypeCustomProperties::EndRoundTime)) > now;
}

/// Until a moment after it, as only then the round begins.
bool HostedRoom::CountsDown(double now) const {
  return _settings.properties.Get<float>(ToText(TypeCustomProperties::FinalCountDown)) + idleMasterSeconds > now;
}

// --- Properties ---

bool HostedRoom::MayWrite(const Member& member, const std::string& key, double now) const {
  const PropertyRule* rule = PropertyRules::Find(PropertyRules::Of::Rooms, key);
  constexpr int creator = 1;
  if (!rule || rule->writer == PropertyRule::Writer::Anybody) return true;
  if (rule->writer == PropertyRule::Writer::Creator) return member.number == creator;
  const auto writer = _writers.find(key);
  // When 4 has handed over to 6, he may still write a key for a while, but no more once 6 has
  // written it.
  const bool isSettled = writer != _writers.end() && writer->second == _master;  // by the next master
  return member.number == _master || (IsMasterAt(now, member) && !isSettled);
}

bool HostedRoom::ChangeRoom(const Member& sender, const EventHeader& header, NetProperties changes, double now) {
  NetProperties refused;
  // A value equal to the standing one passes without any right, as it changes nothing.
  for (const auto& [key, value] : changes)
    if (const Value standing = Standing(_settings.properties, key);
        value != standing &&
        !(MayWrite(sender, key, now) && PropertyRules::Fits(PropertyRules::Of::Rooms, key, value, now)))
      refused[key] = standing;
  if (!refused.empty()) Refuse(sender, header, refused);
  std::erase_if(changes, [&](const auto& change) { return refused.Has(change.first); });
  if (changes.empty()) return false;

  // May throw, like the Charge after it, so both come before the properties change.
  NetProperties shown = ShownAfter(changes);
  Charge(_shares, changes, *sender.writingBudget);
  _settings.properties.Apply(changes);
  // Whatever has a writer also has a share from Charge; DropExcess counts on that.
  for (const auto& [key, value] : changes)
    if (value.IsNone()) _writers.erase(key);
    else _writers[key] = sender.number;
  TellAll(MessageOf(header, changes));  // the writer too: he learns its place in the order
  const bool isSeen = std::exchange(_shown, std::move(shown)) != _shown;
  DropExcess(now);
  return isSeen;
}

void HostedRoom::ChangePlayer(Member& player, const EventHeader& header, NetProperties changes, double now) {
  NetProperties refused;
  for (const auto& [key, value] : changes)
    if (!PropertyRules::Fits(PropertyRules::Of::Players, key, value, now))
      refused[key] = Standing(player.properties, key);
  if (!refused.empty()) Refuse(player, header, refused);
  std::erase_if(changes, [&](const auto& change) { return refused.Has(change.first); });
  if (changes.empty()) return;
  Charge(player.shares, changes, *player.propertyBudget);
  player.properties.Apply(changes);
  // The writer gets no echo, unlike in ChangeRoom: nobody else writes his properties, so there is
  // no order to learn.
  TellOthers(player, MessageOf(header, changes));
}

void HostedRoom::Refuse(const Member& sender, const EventHeader& header, const NetProperties& standing) {
  // No sender is set here, which tells a refusal from a change; for that reason DropExcess sets
  // one.
  MessageWriter refusal(header.kind, header.time);
  refusal.Add(standing);
  _post(std::span(&sender.link, 1), refusal.Bytes());
}

NetProperties HostedRoom::ShownAfter(const NetProperties& changes) const {
  NetProperties shown = _shown;
  for (const std::string& key : _settings.shownInLobby)
    if (changes.Has(key)) shown.Apply({{key, changes.at(key)}});
  MessageWriter written;
  written.Add(shown);
  if (written.Bytes().size() > budgets::shownOfRoom) throw OverBudget("the room shows more than any list needs");
  return shown;
}

/// Each member is within his limit, but all together may be beyond what a game reads. First goes what anybody may
/// write, of whoever has written most, so that those who mean no harm keep theirs.
void HostedRoom::DropExcess(double now) {
  std::size_t all = 0;
  for (const auto& [key, share] : _shares) all += *share;
  if (all <= budgets::propertiesOfRoom) return;

  std::map<int, std::size_t> writtenBy;
  // What the room was created with has no writer until somebody writes it, so it counts in `all`
  // but is not dropped.
  for (const auto& [key, writer] : _writers) writtenBy[writer] += *_shares.at(key);
  const auto isOpen = [](const std::string& key) {
    const PropertyRule* rule = PropertyRules::Find(PropertyRules::Of::Rooms, key);
    return !rule || rule->writer == PropertyRule::Writer::Anybody;
  };
  std::vector<std::tuple<bool, std::size_t, std::size_t, std::string>> order;
  for (const auto& [key, writer] : _writers) order.emplace_back(isOpen(key), writtenBy[writer], *_shares.at(key), key);
  // Descending: open keys first, then those of the heaviest writer, then the heaviest value. An
  // open key of a member with 9000 in all goes before one of a member with 500, and both go before
  // any key that is not open.
  std::ranges::sort(order, std::greater());

  NetProperties dropped;
  for (const auto& [open, written, weight, key] : order) {
    if (all <= budgets::propertiesOfRoom) break;
    all -= weight;
    dropped[key] = Value();
    _shares.erase(key);
    _writers.erase(key);
  }
  _shown = ShownAfter(dropped);
  _settings.properties.Apply(dropped);
  constexpr int nobody = -1;  // else it would be a refusal
  TellAll(MessageOf({.kind = MessageKind::RoomProperties, .sender = nobody, .time = now}, dropped));
}

// --- Objects ---

std::pair<const int, HostedRoom::Thing>* HostedRoom::ThingOf(int view) {
  // Looks for the last object that begins at or before the view. One at 2001 with 3 views is found
  // for 2003, but not for 2004.
  auto next = _things.upper_bound(view);
  if (next == _things.begin()) return nullptr;
  --next;
  return view < next->first + next->second.viewCount ? &*next : nullptr;
}

bool HostedRoom::Owns(const Member& member, int view, double time) {
  const auto* thing = ThingOf(view);
  // Whoever leads owns all but personal objects, even a view without an object; a personal one
  // belongs to its creator or to whoever took it over.
  if (IsMasterAt(time, member) && !(thing && thing->second.personal != Personal::No)) return true;
  return thing && (thing->second.creator == member.number || thing->second.takenBy == member.number);
}

void HostedRoom::Create(Member& sender, const ObjectCreation& creation, const std::string& message, double time) {
  const int64_t last = int64_t{creation.number} + creation.viewCount - 1;
  // The whole range must be the sender's, so that two members cannot give out the same number. An
  // object without views could never be found by ThingOf.
  if (creation.viewCount == 0 || creation.number / viewNumbersPerMember != sender.number ||
      last / viewNumbersPerMember != sender.number)
    throw std::runtime_error("the object's number is not of the sender's range");
  if (creation.isRoomObject && !IsMasterAt(time, sender))
    throw std::runtime_error("only the master creates objects of the room");
  // Overlaps are looked for at both ends: the new object may begin inside another, or another
  // inside the new one. With one at 2005, a new one at 2003 with 3 views reaches 2005 and is
  // refused.
  const auto next = _things.lower_bound(creation.number);
  if (ThingOf(creation.number) || (next != _things.end() && next->first <= last))
    throw std::runtime_error("the object's number is taken");
  const Personal personal = creation.isRoomObject ? Personal::No : creation.personal;
  const auto isHisOther = [&](const auto& thing) {
    return thing.second.personal == personal && thing.second.creator == sender.number;
  };
  if ((creation.isRoomObject && creation.personal == Personal::Character) ||
      (personal != Personal::No && std::ranges::any_of(_things, isHisOther)))
    throw std::runtime_error("a player has one character, and one vehicle of his own");
  Budget::Share share = (creation.isRoomObject ? _objectBudget : sender.objectBudget)->Take(1);
  Keep(sender, MessageKind::ObjectCreated, creation.number, message);
  // Creator 0 is no member's number, so objects of the room outlive the stay of whoever made them.
  _things[creation.number] = {creation.isRoomObject ? 0 : sender.number, creation.viewCount, creation.canBeTakenOver,
                              personal, std::move(share)};
  TellOthers(sender, message);
}

void HostedRoom::Destroy(const Member& sender, int number, const std::string& message, double time) {
  const auto thing = _things.find(number);
  if (thing == _things.end()) return;  // somebody was faster
  const bool isPersonal = thing->second.personal != Personal::No;
  // A personal object goes only by its creator, even if another one has taken it over or leads.
  if (isPersonal ? thing->second.creator != sender.number : !Owns(sender, number, time))
    throw std::runtime_error("the object is not the sender's to destroy");
  Forget(number, int64_t{number} + thing->second.viewCount, [](const Past&) { return true; });
  _things.erase(thing);
  TellOthers(sender, message);
}

void HostedRoom::TakeOver(const Member& sender, int view, const std::string& message) {
  // No member's range begins below viewNumbersPerMember, so a smaller view was never created here;
  // its takeover is passed on without a look at any object.
  if (auto* thing = ThingOf(view)) {
    if (!thing->second.canBeTakenOver) throw std::runtime_error("the object cannot be taken over");
    thing->second.takenBy = sender.number;
  } else if (view >= viewNumbersPerMember) {
    return;  // gone meanwhile
  }
  // Only the last of several in a row counts; one before a kept call decides who was allowed to send that.
  if (auto last = _pastOfViews.upper_bound(view); last != _pastOfViews.begin())
    if (const auto past = (--last)->second; last->first == view && past->kind == MessageKind::TakenOver) {
      _pastOfViews.erase(last);
      _past.erase(past);
    }
  Keep(sender, MessageKind::TakenOver, view, message);
  // The sender hears it too: if two take the same view, all members get both messages in the
  // room's order.
  TellAll(message);
}

// --- Calls ---

void HostedRoom::Call(Member& sender, const CallRoute& route, const std::string& message, double now) {
  sender.calls.Spend(1, now);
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
        // The route's owner hears it even if he does not listen to the group.
        return m.groups[route.group] || m.number == route.owner;
    }
  });
  if (route.isKept) Keep(sender, MessageKind::Call, route.view, message);
}

void HostedRoom::Keep(const Member& sender, MessageKind kind, int view, const std::string& message) {
  // `_past` keeps the order in which newcomers hear it, and `_pastOfViews` points into it by view,
  // so both must change together. A message of 100 bytes costs 500.
  _past.push_back({message, sender.number, view, kind, sender.pastBudget->Take(priceOfPast + message.size())});
  _pastOfViews.emplace(view, std::prev(_past.end()));
}

void HostedRoom::ForgetCalls(Member& sender, int view, double now) {
  constexpr double lookedThroughForCall = 1000;
  const bool isOwner = Owns(sender, view, now);
  // Creations and takeovers stay, as only calls are asked for. The owner clears everybody's,
  // anyone else just his own.
  const int others = Forget(view, int64_t{view} + 1, [&](const Past& past) {
    return past.kind == MessageKind::Call && (isOwner || past.sender == sender.number);
  });
  // What was looked through in vain costs too: 500 entries left make half a call.
  sender.calls.Spend(others / lookedThroughForCall, now);
}

int HostedRoom::Forget(int firstView, int64_t endOfViews, const std::function<bool(const Past&)>& ends) {
  int left = 0;
  for (auto entry = _pastOfViews.lower_bound(firstView); entry != _pastOfViews.end() && entry->first < endOfViews;)
    if (ends(*entry->second)) {
      // First the message, while the entry that points to it still exists; the erase below then
      // gives the next entry.
      _past.erase(entry->second);
      entry = _pastOfViews.erase(entry);
    } else {
      ++left, ++entry;
    }
  return left;
}

template <typename Hears>
void HostedRoom::Tell(const std::string& message, Hears hears) {
  // Collected first, so that `_post` gets the message once with all who hear it. The list is a
  // member of the room, so `hears` must not tell anything itself.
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
