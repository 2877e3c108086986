#include "tours/stranger/Stranger.h"

#include <cmath>
#include <iostream>

#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Class.h"
#include "engine/network/Link.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/PropertyRules.h"
#include "engine/network/Room.h"
#include "engine/text/Split.h"
#include "foundation/storage/settings.h"
#include "support/Peer.h"
#include "support/Tour.h"

namespace {

constexpr double secondsBetween = 0.1;                                // between two messages
constexpr std::size_t manyBytes = 20 * 1024, mostBytes = 200 * 1024;  // below what the server takes for damaged
constexpr int mostEntries = 3000;
constexpr int mostTries = 50;  // until a message is let through

/// Games believe each other's hits and kills, so they would only spoil the honest players' match.
bool IsBelieved(std::string_view operation) { return operation == "GetDamage" || operation == "Kill"; }

std::string Short(const std::string& text) {
  return text.size() <= 60 ? text : Join(text.substr(0, 40), "… (", text.size(), " bytes)");
}

struct Words {
  std::string operator()(std::monostate) const { return "none"; }
  std::string operator()(const std::string& text) const { return Join("\"", Short(text), "\""); }
  std::string operator()(Vector3 v) const { return Join("(", v.x, " ", v.y, " ", v.z, ")"); }
  std::string operator()(const Quaternion& q) const { return Join("(", q.x, " ", q.y, " ", q.z, " ", q.w, ")"); }
  std::string operator()(const std::vector<int32_t>& numbers) const {
    return Join(numbers.size(), " numbers", numbers.empty() ? "" : Join(" from ", numbers.front()));
  }
  std::string operator()(const ValueList& values) const { return Join("a list of ", values.size()); }
  std::string operator()(const IntTable& table) const { return Join("a table of ", table.size()); }
  std::string operator()(const Ref<Object>&) const { return "?"; }
  std::string operator()(auto number) const { return ToText(number); }
};

std::string InWords(const Value& value) { return std::visit(Words(), static_cast<const Value::variant&>(value)); }

std::string InWords(std::string_view operation, const std::vector<Value>& arguments, int view) {
  std::string text = Join(operation, "(");
  for (const char* comma = ""; const Value& argument : arguments)
    text += std::exchange(comma, ", ") + InWords(argument);
  return Join(text, ") through view ", view);
}

/// Only an operation itself knows what it takes, so all combinations of types are tried on it.
std::vector<Value> SampleFor(const Operation& operation) {
  static const std::vector<Value> all{
      1,       1.0f,       "",          Vector3::Zero, Quaternion::Identity, 1.0, true, Value(std::vector<int32_t>()),
      Value(), uint8_t{1}, ValueList(), IntTable()};
  constexpr std::size_t mostParameters = 7, common = 7;
  for (std::size_t count = 0; count <= mostParameters; ++count) {
    const std::size_t types = count <= 4 ? all.size() : common;  // else it would take too long
    std::vector<std::size_t> choice(count);
    std::vector<Value> arguments(count, all[0]);
    for (;;) {
      if (operation.accepts(arguments)) return arguments;
      std::size_t place = 0;
      while (place < count && ++choice[place] == types) choice[place++] = 0;
      if (place == count) break;
      for (std::size_t i = 0; i <= place; ++i) arguments[i] = all[choice[i]];
    }
  }
  throw std::logic_error(Join("nobody knows what ", operation.name, " takes"));
}

/// Also those that nobody has written yet.
void AddKnownKeys(PropertyRules::Of owner, NetProperties& properties) {
  for (const PropertyRule& rule : PropertyRules::All(owner)) {
    std::string key(rule.key);
    if (key.ends_with('*')) key.back() = '1';
    properties.emplace(std::move(key), Value());
  }
}

uint64_t HashOf(std::string_view text) {
  uint64_t hash = 14695981039346656037u;
  for (const char c : text) hash = (hash ^ static_cast<uint8_t>(c)) * 1099511628211u;
  return hash;
}
uint64_t HashOf(int number) { return static_cast<uint64_t>(number); }

}  // namespace

/// Keeps its choice while others come and go: a message stays the same when those before it are left out.
template <typename List, typename Key>
const auto& Stranger::Pick(const List& list, Key key) {
  const auto salt = static_cast<uint64_t>(_random.Range(0, INT32_MAX));
  if (list.empty()) throw std::out_of_range("there is nothing of the kind");
  auto picked = list.begin();
  int highest = -1;
  for (auto entry = list.begin(); entry != list.end(); ++entry)
    if (const int lot = Random(salt << 32 ^ HashOf(key(*entry))).Range(0, INT32_MAX); lot > highest)
      highest = lot, picked = entry;
  return *picked;
}

StrangersOrder StrangersOrder::Read(const std::string& text) {
  StrangersOrder order;
  const std::size_t colon = std::min(text.find(':'), text.size());
  order.seed = ReadInt(text.substr(0, colon)).value_or(1);
  for (const std::string& message : SplitFilled(text.substr(colon), ' '))
    if (const auto number = ReadInt(message)) order.messages.push_back(*number);
  return order;
}

std::string StrangersOrder::Written() const {
  std::string text = Join(seed, ":");
  for (const int message : messages) text += Join(" ", message);
  return text;
}

bool StrangersOrder::Holds(int message) const {
  return NamesMessages() ? std::ranges::count(messages, message) > 0 : std::ranges::count(messages, -message) == 0;
}

Stranger::Stranger(Tour& tour, Player witness, std::string room, StrangersOrder order)
    : _tour(tour), _witness(witness), _room(std::move(room)), _order(std::move(order)) {
  using Bleeding = BleedingOrRegenerationParameters;
  _texts = {"",
            "0",
            "[]",
            "{}",
            "[ff0000]{0}%s'\"",
            BleedingBuffRpc{{Bleeding{.damage = 1, .tick = 1, .duration = 5}}}.ToJson()};
  Enter();
  _tour.bystander = [this] {
    Act();
    WatchForStalls();
  };
}

Stranger::~Stranger() { _tour.bystander = nullptr; }

/// Of the processor's time, as the machine may be busy.
void Stranger::WatchForStalls() {
  constexpr std::clock_t longest = 3 * CLOCKS_PER_SEC;
  const std::clock_t before = std::exchange(_lastFrame, std::clock());
  if (!isSomebodyLoading && _lastFrame - before > longest)
    throw std::runtime_error("the games stand still for seconds");
}

// --- The room ---

void Stranger::Enter() {
  _link = _tour.Rooms().OpenLink();
  _number = _lastView = 0;
  _personal.clear();
  _repetitions.clear();
  _link->Send(peer::Hello({.version = _witness.Ask([] { return settings::verConnectNet; })}));
  _link->Send(peer::JoinRoom(_room, {.properties = {{"nick", "Stranger"}}}));
}

void Stranger::Listen() {
  while (const auto arrival = _link->Receive()) try {
      Hear(arrival->message);
    } catch (const std::exception&) {  // he has no use for it
    }
}

void Stranger::Hear(const std::string& message) {
  MessageReader reader(message);
  const auto kind = static_cast<MessageKind>(message[0]);
  if (kind == MessageKind::Joined) {
    reader.Number<MessageKind>();
    _number = reader.ReadRoomJoined().number;
  }
  if (kind < MessageKind::PlayerEntered) return;
  const EventHeader event = reader.ReadHeader();
  if (event.sender == _number) return;
  if (kind == MessageKind::State) {
    _heardStates[reader.Number<int32_t>()] = message;
  } else if (kind == MessageKind::ObjectCreated) {
    const ObjectCreation creation = reader.ReadObjectCreation();
    _heardObjects[creation.path] = creation;
  } else if (kind == MessageKind::Call) {
    HeardCall call{reader.ReadCallRoute(), reader.ReadName(), {}};
    for (std::size_t left = reader.Count(); left > 0; --left) Remember(call.arguments.emplace_back(reader.ReadValue()));
    if (!IsBelieved(call.operation)) _heardCalls[call.operation] = std::move(call);
  }
}

void Stranger::Remember(const Value& value) {
  constexpr std::size_t mostTexts = 200;
  constexpr std::size_t longestText = 5000;
  const auto* text = value.As<std::string>();
  if (text && text->size() < longestText && _texts.size() < mostTexts) _texts.insert(*text);
}

/// In the game of somebody else, as any player could who looks into his own.
void Stranger::LookAround() {
  for (auto& [name, target] : _targets) target.views.clear();
  _views.clear();
  _characters.clear();
  _players.clear();
  _places.clear();
  _witness.Read([&] {
    for (const Ref<NetView>& view : Scenes::FindAll<NetView>(Among::All)) {
      const int myFirst = _number * viewNumbersPerMember + 1;
      if (view->number <= 0 || (view->Creator() == _number && view->number != myFirst)) continue;
      _views.push_back(view->number);
      if (view->personal == Personal::Character && view->Creator() != _number) _characters.push_back(view->number);
      _places.push_back(view->object.Position());
      for (const Ref<Component>& component : view->object.FindAllBelow<Component>(Among::All)) {
        if (component->object.FindAbove<NetView>() != view) continue;
        for (const Class* type = &component->GetClass(); type; type = type->base)
          for (const Operation& operation : type->operations) {
            if (!operation.right || IsBelieved(operation.name)) continue;
            Target& target = _targets[Join(type->name, ".", operation.name)];
            if (target.sample.empty() && !std::exchange(target.operation, &operation))
              target.sample = SampleFor(operation);
            if (target.views.empty() || target.views.back() != view->number) target.views.push_back(view->number);
          }
      }
    }
    std::ranges::sort(_characters);
    for (auto& [name, target] : _targets) std::ranges::sort(target.views);
    _roomProperties = Room::All();
    for (const Ref<NetPlayer>& player : Room::Players()) {
      _players.push_back(player->Number());
      for (const auto& property : player->All()) _playerProperties.insert(property);
    }
  });
  for (const auto* properties : {&_roomProperties, &_playerProperties})
    for (const auto& [key, value] : *properties) Remember(value);
  AddKnownKeys(PropertyRules::Of::Rooms, _roomProperties);
  AddKnownKeys(PropertyRules::Of::Players, _playerProperties);
}

// --- Acting ---

void Stranger::Act() {
  if (_link->GetState() == Link::State::Closed) Enter();  // he was thrown out
  Listen();
  const double now = _tour.Time();
  if (_number == 0) return;
  if (now >= _nextLook) {
    LookAround();
    _nextLook = now + 2;
  }
  for (Repetition& repetition : _repetitions)
    if (now >= repetition.next && repetition.left-- > 0) {
      _link->Send(repetition.message);
      repetition.next += 1;
    }
  std::erase_if(_repetitions, [](const Repetition& repetition) { return repetition.left <= 0; });
  if (now < _nextTime) return;
  _nextTime = std::max(_nextTime + secondsBetween, now);

  const int number = ++_last;
  if (!_order.Holds(number)) return;
  _random.Seed(HashOf(Join(_order.seed, " ", number)));  // neighbours would have much in common
  std::string what, message;
  try {
    message = Make(number, what);
  } catch (const std::exception&) {  // nothing of the kind is there yet, or it cannot be written
    return;
  }
  if (message.size() > largestMessage) return;
  const int manner = _random.Range(0, 100);
  if (manner < 65) {
    _link->Send(message);
  } else if (manner < 92) {
    _repetitions.push_back({message, 40, now});
    what += ", every second";
  } else {
    const std::size_t times = std::clamp<std::size_t>(1'000'000 / (message.size() + 1000), 1, 300);
    for (std::size_t i = 0; i < times; ++i) _link->Send(message);
    what += Join(", ", times, " times");
  }
  // At once, as it may be the last thing that this process does.
  std::cout << "message " << number << ": " << what << std::endl;
}

std::string Stranger::Make(int, std::string& what) {
  const int kind = _random.Range(0, 100);
  if (kind < 45) return MakeCall(what);
  if (kind < 60) return RepeatCall(what);
  if (kind < 72) return MakeProperty(MessageKind::RoomProperties, what);
  if (kind < 77) return MakeProperty(MessageKind::PlayerProperties, what);
  if (kind < 88) return MakeState(what);
  if (kind < 94) return MakeObject(what);
  return MakeSmall(what);
}

namespace {

std::string CallMessage(double now, const CallRoute& route, std::string_view operation,
                        const std::vector<Value>& arguments) {
  MessageWriter message(MessageKind::Call, now);
  message.Add(route);
  message.Name(operation);
  message.Count(arguments.size());
  for (const Value& argument : arguments) message.Add(argument);
  return message.Take();
}

}  // namespace

/// Mostly one that he has the right to: the others end at the door.
std::string Stranger::MakeCall(std::string& what) {
  std::string_view operation;
  std::vector<Value> arguments;
  int view = 0;
  for (int tries = _random.Range(0, 4) == 0 ? mostTries : 1; tries <= mostTries; ++tries) {
    const Target& target = Pick(_targets, [](const auto& t) -> std::string_view { return t.first; }).second;
    if (target.views.empty()) continue;  // they were of somebody who has left
    operation = target.operation->name;
    view = PickView(target.views);
    arguments.clear();
    for (const Value& sample : target.sample) {
      arguments.push_back(OfType(sample.index()));
      // Some rights hang on an argument that names the sender.
      if (sample.As<int32_t>() && _random.Range(0, 3) == 0) arguments.back() = _number;
    }
    if (IsAllowed(*target.operation, arguments, view)) break;
  }
  const CallRoute route{.target = _random.Range(0, 3) == 0 ? CallTarget::Everybody : CallTarget::Others,
                        .isKept = _random.Range(0, 8) == 0,
                        .view = view};
  what = InWords(operation, arguments, view);
  return CallMessage(_tour.Time(), route, operation, arguments);
}

/// Mostly that of an honest player's character, where it is one.
int Stranger::PickView(const std::vector<int>& views) {
  std::vector<int> characters;
  std::ranges::set_intersection(views, _characters, std::back_inserter(characters));
  return Pick(characters.empty() || _random.Range(0, 3) == 0 ? views : characters, std::identity());
}

bool Stranger::IsAllowed(const Operation& operation, const std::vector<Value>& arguments, int view) {
  return _witness.Ask([&] {
    return operation.right.Allows({.sender = _number, .time = Network::Time(), .view = NetView::Find(view)}, arguments);
  });
}

/// What an honest game has sent, with something changed.
std::string Stranger::RepeatCall(std::string& what) {
  HeardCall call = Pick(_heardCalls, [](const auto& c) -> std::string_view { return c.first; }).second;
  for (Value& argument : call.arguments)
    if (_random.Range(0, 2) == 0) argument = Twisted(argument);
  if (_random.Range(0, 3) == 0) call.route.view = Pick(_views, std::identity());
  what = InWords(call.operation, call.arguments, call.route.view);
  return CallMessage(_tour.Time(), call.route, call.operation, call.arguments);
}

std::string Stranger::MakeProperty(MessageKind kind, std::string& what) {
  const bool isRoom = kind == MessageKind::RoomProperties;
  const auto& [key, standing] =
      Pick(isRoom ? _roomProperties : _playerProperties, [](const auto& p) -> std::string_view { return p.first; });
  const auto owner = isRoom ? PropertyRules::Of::Rooms : PropertyRules::Of::Players;
  Value value;
  // Mostly one that the server lets through.
  for (int tries = _random.Range(0, 4) == 0 ? mostTries : 0; tries <= mostTries; ++tries) {
    value = standing.IsNone() || _random.Range(0, 4) == 0 ? AnyValue() : Twisted(standing);
    if (!value.IsNone() && PropertyRules::Fits(owner, key, value, _tour.Time())) break;
  }
  MessageWriter message(kind, _tour.Time());
  message.Add(NetProperties{{key, value}});
  what = Join(isRoom ? "the room's " : "his own ", key, " = ", InWords(value));
  return message.Take();
}

/// A heard state, with some of its values changed, of that view or of his own character.
std::string Stranger::MakeState(std::string& what) {
  const auto& [view, heard] = Pick(_heardStates, [](const auto& s) { return s.first; });
  MessageReader reader(heard);
  reader.ReadHeader();
  const StateRoute route = reader.ReadStateRoute();
  const int target =
      _personal.contains(Personal::Character) && _random.Range(0, 2) == 0 ? _number * viewNumbersPerMember + 1 : view;
  MessageWriter message(MessageKind::State, _tour.Time());
  message.Add(StateRoute{target, route.group, route.sinceCall});
  what = Join("the state of view ", target, ":");
  while (reader.Left() > 0) {
    message.Number(reader.Number<uint32_t>());
    message.Number(reader.Number<uint8_t>());
    MessageReader values(reader.Text());
    MessageWriter share;
    while (values.Left() > 0) {
      Value value = values.ReadValue();
      if (_random.Range(0, 4) == 0) value = Twisted(value);
      share.Add(value);
      what += " " + InWords(value);
    }
    message.Text(share.Bytes());
  }
  return message.Take();
}

std::string Stranger::MakeObject(std::string& what) {
  ObjectCreation creation = Pick(_heardObjects, [](const auto& o) -> std::string_view { return o.first; }).second;
  const bool isCharacter = creation.personal == Personal::Character;
  if (creation.personal != Personal::No && !_personal.insert(creation.personal).second)
    throw std::logic_error("he has one");
  // His character is the first, so that its views can be told beforehand.
  if (isCharacter) creation.number = _number * viewNumbersPerMember + 1;
  else creation.number = _number * viewNumbersPerMember + 1000 + (_lastView += creation.viewCount);
  creation.isRoomObject = false;
  creation.position = AnyPlace();
  MessageWriter message(MessageKind::ObjectCreated, _tour.Time());
  message.Add(creation);
  what = Join("a new \"", creation.path, "\" at ", InWords(creation.position));
  return message.Take();
}

std::string Stranger::MakeSmall(std::string& what) {
  constexpr std::array kinds{MessageKind::TakenOver, MessageKind::TakenOver,      MessageKind::ObjectDestroyed,
                             MessageKind::NewMaster, MessageKind::CallsForgotten, MessageKind::Listed};
  constexpr std::array names{"takes over", "takes over", "destroys", "makes master", "forgets calls of", "lists"};
  const int choice = _random.Range(0, static_cast<int>(kinds.size()));
  MessageWriter message(kinds[choice], _tour.Time());
  const int number =
      kinds[choice] == MessageKind::NewMaster ? Pick(_players, std::identity()) : Pick(_views, std::identity());
  if (kinds[choice] == MessageKind::Listed) message.Number(false);
  else message.Number(number);
  what = Join(names[choice], " ", number);
  return message.Take();
}

// --- Values ---

int Stranger::AnyNumber() {
  constexpr std::array extremes{0, 1, -1, 2, 3, 15, 127, 255, 1000, 100'000, INT32_MAX, INT32_MIN};
  const int choice = _random.Range(0, 10);
  if (choice < 5) return extremes[_random.Range(0, static_cast<int>(extremes.size()))];
  if (choice < 6) return _random.Range(0, 20);
  if (choice < 7) return _number;
  return choice < 8 ? Pick(_players, std::identity()) : Pick(_views, std::identity());
}

Vector3 Stranger::AnyPlace() {
  const auto key = [](Vector3 place) { return Join(place.x, " ", place.z); };
  switch (_random.Range(0, 5)) {
    case 0:
      return {1e6f, 1e6f, -1e6f};
    case 1:
      return {0, -1e6f, 0};
    case 2:
      return {};
    default:
      return Pick(_places, key) + _random.InUnitBall() * 3;
  }
}

std::string Stranger::AnyText() {
  const int choice = _random.Range(0, 10);
  if (choice == 0) return std::string(_random.Range(0, 4) > 0 ? 3000 : mostBytes, 'W');
  const std::string& text = Pick(_texts, [](const std::string& t) -> std::string_view { return t; });
  return choice < 5 ? text : Twisted(text);
}

Value Stranger::AnyValue() {
  constexpr std::array<double, 12> fractions{0, 1, -1, 0.001, 15, 100, 1e6, 1e30, 3.4e38, -3.4e38, 1e-38, 60};
  const double fraction = fractions[_random.Range(0, static_cast<int>(fractions.size()))];
  switch (_random.Range(0, 12)) {
    case 0:
      return {};
    case 1:
      return _random.Range(0, 2) == 0;
    case 2:
      return static_cast<uint8_t>(_random.Range(0, 256));
    case 3:
    case 4:
      return AnyNumber();
    case 5:
      return static_cast<float>(fraction);
    case 6: {
      const std::array<double, 6> moments{0, 5, -5, 60, 1e300, -1e300};
      const int choice = _random.Range(0, 12);
      return choice < 6 ? _tour.Time() + moments[choice] : fraction;
    }
    case 7:
      return AnyText();
    case 8:
      return AnyPlace();
    case 9:
      return _random.Range(0, 2) == 0 ? Quaternion::Identity : Quaternion{0, 0, 0, static_cast<float>(fraction)};
    case 10: {
      std::vector<int32_t> numbers(_random.Range(0, 3) == 0 ? mostEntries : _random.Range(0, 5));
      for (int i = 0; int32_t& number : numbers) number = numbers.size() < 5 ? AnyNumber() : i++;
      return numbers;
    }
    default:
      if (_random.Range(0, 2) == 0) return ValueList(_random.Range(0, 3) == 0 ? mostEntries : 2, Value(AnyNumber()));
      return IntTable{{AnyText().substr(0, longestName), AnyNumber()}, {"One", AnyNumber()}};
  }
}

/// Another one of the same type.
Value Stranger::Twisted(const Value& value) {
  if (const auto* text = value.As<std::string>()) return Twisted(*text);
  if (const auto* table = value.As<IntTable>()) {
    IntTable changed = *table;
    for (auto& [key, number] : changed) number = AnyNumber();
    return changed;
  }
  return OfType(value.index());
}

Value Stranger::OfType(std::size_t type) {
  for (;;)
    if (Value value = AnyValue(); value.index() == type) return value;
}

/// Still of the same form: with another number in it, or with its content many times over.
std::string Stranger::Twisted(const std::string& text) {
  const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
  std::vector<std::size_t> numbers;
  for (std::size_t i = 0; i < text.size(); ++i)
    if (isDigit(text[i]) && (i == 0 || !isDigit(text[i - 1]))) numbers.push_back(i);
  if (!numbers.empty() && _random.Range(0, 3) > 0) {
    const std::size_t from = _random.Pick(numbers);
    const std::size_t to = std::ranges::find_if_not(text.begin() + from, text.end(), isDigit) - text.begin();
    const std::vector<std::string> others{"1e300", "-1", "0", "999999999", "99999999999999999999", ToText(AnyNumber())};
    return text.substr(0, from) + _random.Pick(others) + text.substr(to);
  }
  if (text.empty()) return text;
  const std::size_t open = text.find('['), close = text.rfind(']');
  const bool isList = open != std::string::npos && close != std::string::npos && open + 1 < close;
  const std::string content = isList ? text.substr(open + 1, close - open - 1) : text;
  const std::size_t size = _random.Range(0, 4) > 0 ? manyBytes : mostBytes;
  const std::string next = (isList ? "," : "") + content;
  std::string many = content;
  for (int i = 1; i < mostEntries && many.size() + text.size() < size; ++i) many += next;
  return isList ? text.substr(0, open + 1) + many + text.substr(close) : many;
}
