/*
 * Turns the messages between game and server into bytes and back. Each Add() writes its parts in a
 * fixed order without names or tags, and the matching Read method takes them in the same order, so
 * a part added, moved or retyped on one side must change on the other too. Bad content throws
 * std::invalid_argument while writing and DamagedContent while reading. Only a Value carries its
 * type, as a number before its content.
 */
#include "engine/network/Messages.h"

#include "engine/text/Text.h"

// Overwrites the first 14 bytes (1 + 4 + 1 + 8) and leaves the rest in place, so a header can be
// replaced without building the event anew. The message must already have room for it at the
// front, or content is lost.
void EventHeader::WriteInto(std::string& message) const {
  ByteWriter header;
  header.Number(kind);
  header.Number(sender);
  header.Number(isFromMaster);
  header.Number(time);
  message.replace(0, size, header.Bytes());
}

// --- Writing ---

MessageWriter::MessageWriter(MessageKind kind, double time) {
  // Makes the room that WriteInto() then fills; sender and isFromMaster keep their defaults, 0 and
  // false.
  _bytes.resize(EventHeader::size);
  EventHeader{.kind = kind, .time = time}.WriteInto(_bytes);
}

void MessageWriter::Name(std::string_view name) {
  // Counts bytes, not characters: 255 pass, 256 throw.
  if (name.size() > longestName) throw std::invalid_argument("a name for other players is too long");
  if (!IsReadable(name)) throw std::invalid_argument("a name for other players is unreadable");
  Text(name);
}

/// No map is nearly that large, and whatever is reckoned from such places stays finite.
static bool IsInWorld(Vector3 v) {
  constexpr float farthest = 1e6f;
  // A part that is not a number fails each comparison, so it is turned away as well. Exactly
  // 1,000,000 still passes.
  return std::abs(v.x) <= farthest && std::abs(v.y) <= farthest && std::abs(v.z) <= farthest;
}

void MessageWriter::Add(Vector3 v) {
  if (!IsInWorld(v)) throw std::invalid_argument("a place for other players lies outside of the world");
  for (float part : {v.x, v.y, v.z}) Number(part);
}

// The four parts only have to be finite, which Number() checks; the length of the rotation is not
// looked at.
void MessageWriter::Add(const Quaternion& q) {
  for (float part : {q.x, q.y, q.z, q.w}) Number(part);
}

void MessageWriter::Add(const std::vector<std::string>& texts) {
  Count(texts.size());
  for (const std::string& text : texts) Name(text);
}

namespace {

// Writes the content of a Value, one overload for each kind; the type number is already written by
// then. Lists go back through MessageWriter::Add(), so that their elements carry type numbers of
// their own.
struct ContentOfValue {
  MessageWriter& out;

  void operator()(const std::string& text) const {
    if (!IsReadable(text)) throw std::invalid_argument("a text for other players is unreadable");
    out.Text(text);
  }

  // An empty value is its type number alone.
  void operator()(std::monostate) const {}
  void operator()(const Vector3& vector) const { out.Add(vector); }
  void operator()(const Quaternion& rotation) const { out.Add(rotation); }
  void operator()(const std::vector<int32_t>& numbers) const {
    out.Count(numbers.size());
    for (int32_t number : numbers) out.Number(number);
  }
  void operator()(const ValueList& values) const {
    out.Count(values.size());
    for (const Value& v : values) out.Add(v);
  }
  // Keys and numbers alternate without type numbers, since both kinds are fixed.
  void operator()(const IntTable& table) const {
    out.Count(table.size());
    for (const auto& [key, number] : table) {
      (*this)(key);
      out.Number(number);
    }
  }
  void operator()(const Ref<Object>&) const {
    throw std::invalid_argument("a reference means nothing to other players: send the number of its view");
  }
  // Takes the plain numbers that no overload above matches. It goes through
  // MessageWriter::Number(), so infinite ones throw.
  void operator()(auto number) const { out.Number(number); }
};

}  // namespace

void MessageWriter::Add(const Value& value) {
  // The index in the variant is the type number that ReadValue() switches on: a text is written as
  // 6 and its content, and case 6 reads a text. Reordering the variant's alternatives therefore
  // changes the protocol. The number is written before the content is checked, so after a throw
  // the bytes hold half a value and are of no use.
  Number(static_cast<uint8_t>(value.index()));
  std::visit(ContentOfValue{*this}, static_cast<const Value::variant&>(value));
}

void MessageWriter::Add(const NetProperties& properties) {
  Count(properties.size());
  for (const auto& [key, value] : properties) {
    Name(key);
    Add(value);
  }
}

void MessageWriter::Add(const Greeting& greeting) {
  // Has to stay first: ReadGreeting() decides by it whether the rest can be read.
  Number(greeting.protocol);
  Name(greeting.version);
  Name(greeting.token);
  Number(greeting.sent);
}

void MessageWriter::Add(const Welcome& welcome) {
  Name(welcome.userId);
  Name(welcome.token);
  Number(welcome.greeted);
  Number(welcome.time);
}

void MessageWriter::Add(const Entrant& entrant) {
  Add(entrant.companions);
  Add(entrant.properties);
}

void MessageWriter::Add(const NamedRoom& room) { Name(room.name); }

void MessageWriter::Add(const RoomJoined& room) {
  Number(room.isCreated);
  Name(room.name);
  Number(room.maxPlayers);
  Number(room.isListed);
  Add(room.properties);
  Number(room.number);
  Number(room.master);
}

void MessageWriter::Add(const Refusal& refusal) {
  Number(refusal.request);
  Number(refusal.code);
  // Text rather than Name, so an explanation may be longer than 255 bytes.
  Text(refusal.text);
}

void MessageWriter::Add(const Ticket& ticket) {
  Number(ticket.link);
  Name(ticket.secret);
  Number(ticket.heard);
}

void MessageWriter::Add(const RoomSettings& settings) {
  Name(settings.name);
  Name(settings.lobby);
  Number(settings.isListed);
  Number(settings.isOpen);
  Number(settings.maxPlayers);
  Add(settings.properties);
  Add(settings.shownInLobby);
}

void MessageWriter::Add(const RoomSearch& search) {
  Name(search.lobby);
  Add(search.expected);
  // Not a name either: a filter with several conditions may exceed the limit for names.
  Text(search.filter);
}

void MessageWriter::Add(const RoomEntry& entry) {
  Text(entry.name);
  Number(entry.playerCount);
  Number(entry.maxPlayers);
  Add(entry.properties);
}

void MessageWriter::Add(const ObjectCreation& creation) {
  Number(creation.number);
  Number(creation.viewCount);
  Number(creation.isRoomObject);
  Number(creation.canBeTakenOver);
  Number(creation.personal);
  Name(creation.path);
  Add(creation.position);
  Add(creation.rotation);
}

void MessageWriter::Add(const CallRoute& route) {
  Number(route.target);
  Number(route.isKept);
  Number(route.player);
  Number(route.view);
  Number(route.group);
  Number(route.owner);
}

void MessageWriter::Add(const StateRoute& route) {
  Number(route.view);
  Number(route.group);
  Number(route.sinceCall);
}

// --- Reading ---

std::string MessageReader::ReadText() {
  std::string text(Text());
  if (!IsReadable(text)) throw DamagedContent("a text is unreadable");
  return text;
}

std::string MessageReader::ReadName() {
  std::string name = ReadText();
  if (name.size() > longestName) throw DamagedContent("a name is too long");
  return name;
}

std::vector<std::string> MessageReader::ReadNames() {
  std::vector<std::string> names;
  std::size_t left = Count();
  // 255 names pass. The count is checked before the first one is read, so a huge one costs
  // nothing.
  if (left > UINT8_MAX) throw DamagedContent("there are too many names");
  for (; left > 0; --left) names.push_back(ReadName());
  return names;
}

Vector3 MessageReader::ReadVector() {
  // Separate declarators are evaluated from left to right, which keeps the order x, y, z. As
  // arguments of a function call, the three reads could happen in any order.
  const auto x = Number<float>(), y = Number<float>(), z = Number<float>();
  if (!IsInWorld({x, y, z})) throw DamagedContent("a place lies outside of the world");
  return {x, y, z};
}

Quaternion MessageReader::ReadRotation() {
  const auto x = Number<float>(), y = Number<float>(), z = Number<float>(), w = Number<float>();
  return {x, y, z, w};
}

Value MessageReader::ReadValue(int depth) {
  constexpr int deepest = 8;
  // Bounds the recursion, and with it the stack, whatever the message says. The outermost value
  // has depth 0, so depths 0 to 8 pass and a value at depth 9 throws.
  if (depth > deepest) throw DamagedContent("lists lie too deep in each other");
  switch (Number<uint8_t>()) {
    case 0:
      return {};
    case 1:
      return Number<bool>();
    case 2:
      return Number<uint8_t>();
    case 3:
      return Number<int32_t>();
    case 4:
      return Number<float>();
    case 5:
      return Number<double>();
    case 6:
      return ReadText();
    case 7:
      return ReadVector();
    case 8:
      return ReadRotation();
    case 9: {
      std::vector<int32_t> numbers;
      // These numbers do not count towards mostValues. The vector grows with what has really been
      // read instead of reserving what the count claims.
      for (std::size_t left = Count(); left > 0; --left) numbers.push_back(Number<int32_t>());
      return numbers;
    }
    case 10: {
      ValueList values;
      for (std::size_t left = Count(); left > 0; --left) {
        // Counted before it is read, so that the limit strikes before more memory is taken.
        CountValue();
        values.push_back(ReadValue(depth + 1));
      }
      return values;
    }
    case 11: {
      IntTable table;
      for (std::size_t left = Count(); left > 0; --left) {
        CountValue();
        // Read in a statement of its own: as arguments of one call, key and number could be read
        // in either order.
        std::string key = ReadText();
        table.emplace_back(std::move(key), Number<int32_t>());
      }
      return table;
    }
    default:
      throw DamagedContent("a value has an unknown type");
  }
}

void MessageReader::CountValue() {
  // The 5000th value passes, the next one throws. Nested lists share the counter: a list of 10
  // lists with 600 numbers each would come to 10 + 6000 and throws within the ninth.
  if (++_values > mostValues) throw DamagedContent("its lists hold too many values");
}

NetProperties MessageReader::ReadProperties() {
  // Every set of properties starts with the full allowance, which its nested lists then share.
  _values = 0;  // the server sends those of many players together
  NetProperties properties;
  for (std::size_t left = Count(); left > 0; --left) {
    CountValue();
    // Must stand before the assignment, whose right side is evaluated first: a ReadName() inside
    // the brackets would run after ReadValue() and find the wrong bytes.
    std::string key = ReadName();
    properties[std::move(key)] = ReadValue();
  }
  return properties;
}

// The counterpart of EventHeader::WriteInto(); afterwards the reader stands at the event's own
// content.
EventHeader MessageReader::ReadHeader() {
  EventHeader header;
  header.kind = Number<MessageKind>();
  header.sender = Number<int32_t>();
  header.isFromMaster = Number<bool>();
  header.time = Number<double>();
  return header;
}

Greeting MessageReader::ReadGreeting() {
  Greeting greeting{.protocol = Number<uint16_t>()};
  // The other parts keep their defaults, such as an empty token, so a caller has to look at the
  // protocol before using them.
  if (greeting.protocol != protocolVersion) return greeting;
  greeting.version = ReadName();
  greeting.token = ReadName();
  greeting.sent = Number<double>();
  return greeting;
}

Welcome MessageReader::ReadWelcome() {
  Welcome welcome;
  welcome.userId = ReadName();
  welcome.token = ReadName();
  welcome.greeted = Number<double>();
  welcome.time = Number<double>();
  return welcome;
}

Entrant MessageReader::ReadEntrant() {
  Entrant entrant;
  entrant.companions = ReadNames();
  entrant.properties = ReadProperties();
  return entrant;
}

RoomJoined MessageReader::ReadRoomJoined() {
  RoomJoined room;
  room.isCreated = Number<bool>();
  room.name = ReadName();
  room.maxPlayers = Number<uint8_t>();
  room.isListed = Number<bool>();
  room.properties = ReadProperties();
  room.number = Number<int32_t>();
  room.master = Number<int32_t>();
  return room;
}

Refusal MessageReader::ReadRefusal() {
  Refusal refusal;
  refusal.request = Number<MessageKind>();
  refusal.code = Number<RoomRefusal>();
  // Read even if only the request matters to the caller, so an unreadable text throws here too.
  refusal.text = ReadText();
  return refusal;
}

Ticket MessageReader::ReadTicket() {
  Ticket ticket;
  ticket.link = Number<int32_t>();
  ticket.secret = ReadName();
  ticket.heard = Number<uint32_t>();
  return ticket;
}

RoomSettings MessageReader::ReadRoomSettings() {
  RoomSettings settings;
  settings.name = ReadName();
  settings.lobby = ReadName();
  settings.isListed = Number<bool>();
  settings.isOpen = Number<bool>();
  settings.maxPlayers = Number<uint8_t>();
  settings.properties = ReadProperties();
  settings.shownInLobby = ReadNames();
  return settings;
}

RoomSearch MessageReader::ReadRoomSearch() {
  RoomSearch search;
  search.lobby = ReadName();
  search.expected = ReadProperties();
  search.filter = ReadText();
  return search;
}

RoomEntry MessageReader::ReadRoomEntry() {
  RoomEntry entry;
  entry.name = ReadName();
  entry.playerCount = Number<int>();
  entry.maxPlayers = Number<int>();
  entry.properties = ReadProperties();
  return entry;
}

ObjectCreation MessageReader::ReadObjectCreation() {
  ObjectCreation creation;
  creation.number = Number<int32_t>();
  creation.viewCount = Number<uint8_t>();
  creation.isRoomObject = Number<bool>();
  creation.canBeTakenOver = Number<bool>();
  creation.personal = Number<Personal>();
  // Vehicle is the highest kind accepted. The check is needed because an enum read from a byte can
  // hold numbers that have no name.
  if (creation.personal > Personal::Vehicle) throw DamagedContent("an object is of an unknown kind");
  creation.path = ReadName();
  creation.position = ReadVector();
  creation.rotation = ReadRotation();
  return creation;
}

CallRoute MessageReader::ReadCallRoute() {
  CallRoute route;
  route.target = Number<CallTarget>();
  // Count stands behind the last target, so 0 to 3 pass and 4 or more throw.
  if (route.target >= CallTarget::Count) throw DamagedContent("a call has an unknown target");
  route.isKept = Number<bool>();
  route.player = Number<int32_t>();
  route.view = Number<int32_t>();
  route.group = Number<uint8_t>();
  route.owner = Number<int32_t>();
  return route;
}

StateRoute MessageReader::ReadStateRoute() {
  StateRoute route;
  route.view = Number<int32_t>();
  route.group = Number<uint8_t>();
  // Number() has made sure that it is finite, but it may still be negative or larger than longAgo.
  route.sinceCall = Number<float>();
  return route;
}
