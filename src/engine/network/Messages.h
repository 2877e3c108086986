#pragma once

#include <cmath>

#include "engine/core/content/Archive.h"
#include "engine/maths/Quaternion.h"
#include "engine/network/Lobby.h"
#include "engine/network/Personal.h"

/// What a game and the room server say to each other. A message is its kind and then its parts.
enum class MessageKind : uint8_t {
  // from the game
  Hello,
  Ping,
  CreateRoom,
  JoinRoom,
  SearchRoom,
  LeaveRoom,
  SwitchGroups,
  // from the server
  Welcome,
  Pong,
  RoomList,  // which a game in a room asks for by the same kind
  Joined,
  Refused,
  Past,    // events that took place before one came, each as a text
  Ticket,  // which a game that comes back says first
  // events of a room: from a member to the server, and from there to the members in one order for all
  PlayerEntered,
  PlayerLeft,
  PlayerAway,  // or here again
  RoomProperties,
  PlayerProperties,
  Listed,
  NewMaster,
  ObjectCreated,
  ObjectDestroyed,
  TakenOver,
  Call,
  CallsForgotten,
  State,
  Count
};

/// States follow each other so fast that one may get lost, or come after a newer one.
inline bool IsState(std::string_view message) {
  return !message.empty() && message[0] == static_cast<char>(MessageKind::State);
}

constexpr uint16_t protocolVersion = 12;
constexpr std::size_t largestMessage = 256 * 1024;      // of a game
constexpr std::size_t largestAnswer = 8 * 1024 * 1024;  // of the server, which sends whole rooms
constexpr int mostValues = 5000;                        // of one message: each takes far more memory than bytes
constexpr std::size_t longestName = 255;
/// A member numbers his views from here times his own number on.
constexpr int viewNumbersPerMember = 100'000;

/// The first word of a game.
struct Greeting {
  uint16_t protocol = protocolVersion;  // of another one, nothing else can be read
  std::string version;                  // of the game
  std::string token;                    // of the last Welcome
  double sent = 0;                      // by the game's own clock
};

struct Welcome {
  std::string userId;
  std::string token;  // secret: proves that this is the same game again
  double greeted = 0;
  double time = 0;  // the clock that all players share
};

/// A player on his way into a room. Stands after what the room is: RoomSettings, a RoomSearch or a NamedRoom.
struct Entrant {
  std::vector<std::string> companions;  // user ids; places are kept for them
  NetProperties properties;
};

struct NamedRoom {
  std::string name;
};

/// The room as it is when one comes in. The members follow.
struct RoomJoined {
  bool isCreated = false;
  std::string name;
  uint8_t maxPlayers = 0;
  bool isListed = true;
  NetProperties properties;
  int32_t number = 0;  // his own
  int32_t master = 0;
};

struct Refusal {
  MessageKind request = MessageKind::Hello;
  RoomRefusal code = RoomRefusal::Invalid;
  std::string text;
};

/// Whoever is in a room has one. Should his link break, he shows it on another, and both sides go on where they
/// stopped.
struct Ticket {
  int32_t link = 0;
  std::string secret;
  uint32_t heard = 0;  // so many messages of the room have come
};

/// What stands at the beginning of every event of a room. The members rely on it, so the server writes it.
struct EventHeader {
  MessageKind kind = MessageKind::Count;
  int32_t sender = 0;
  bool isFromMaster = false;  // or from the one whom the master replaced a moment ago
  double time = 0;            // when it was sent

  static constexpr std::size_t size = 1 + 4 + 1 + 8;
  void WriteInto(std::string& message) const;
};

/// The new objects of a member, or of the room if nobody owns them.
struct ObjectCreation {
  int32_t number = 0;  // of the first view, the others follow
  uint8_t viewCount = 0;
  bool isRoomObject = false;
  bool canBeTakenOver = false;
  Personal personal = Personal::No;
  std::string path;
  Vector3 position;
  Quaternion rotation;
};

enum class CallTarget : uint8_t { Others, Everybody, Master, Player, Count };

/// Whom a remote call reaches. Its name and arguments follow.
struct CallRoute {
  CallTarget target = CallTarget::Others;
  bool isKept = false;
  int32_t player = 0;  // for one player
  int32_t view = 0;
  uint8_t group = 0;  // but for the first, it reaches the members who have it on, and the view's owner
  int32_t owner = 0;
};

/// Whose state it is. What its components say follows.
struct StateRoute {
  static constexpr float longAgo = 1000;

  int32_t view = 0;
  uint8_t group = 0;
  float sinceCall = longAgo;  // seconds since its owner called everybody through the object
};

/// What the other side would refuse throws std::invalid_argument here, where its maker can be told.
struct MessageWriter : ByteWriter {
  MessageWriter() = default;
  explicit MessageWriter(MessageKind kind) { Number(kind); }
  /// Of an event.
  MessageWriter(MessageKind kind, double time);

  template <typename T>
  void Number(T number) {
    if constexpr (std::is_floating_point_v<T>)
      if (!std::isfinite(number)) throw std::invalid_argument("a number for other players is not finite");
    ByteWriter::Number(number);
  }
  void Name(std::string_view name);
  void Add(const Value& value);
  void Add(const NetProperties& properties);
  void Add(Vector3 vector);
  void Add(const Quaternion& rotation);
  void Add(const std::vector<std::string>& texts);
  void Add(const Greeting& greeting);
  void Add(const Welcome& welcome);
  void Add(const Entrant& entrant);
  void Add(const NamedRoom& room);
  void Add(const RoomJoined& room);
  void Add(const Refusal& refusal);
  void Add(const Ticket& ticket);
  void Add(const RoomSettings& settings);
  void Add(const RoomSearch& search);
  void Add(const RoomEntry& entry);
  void Add(const ObjectCreation& creation);
  void Add(const CallRoute& route);
  void Add(const StateRoute& route);
};

/// Reads what anybody may have sent. Whatever is out of measure throws DamagedContent.
struct MessageReader : ByteReader {
  using ByteReader::ByteReader;

  template <typename T>
  T Number() {
    const T number = ByteReader::Number<T>();
    if constexpr (std::is_floating_point_v<T>)
      if (!std::isfinite(number)) throw DamagedContent("a number is not finite");
    return number;
  }
  std::string ReadText();
  std::string ReadName();
  std::vector<std::string> ReadNames();
  Vector3 ReadVector();
  Quaternion ReadRotation();
  Value ReadValue(int depth = 0);
  NetProperties ReadProperties();
  EventHeader ReadHeader();
  Greeting ReadGreeting();
  Welcome ReadWelcome();
  Entrant ReadEntrant();
  RoomJoined ReadRoomJoined();
  Refusal ReadRefusal();
  Ticket ReadTicket();
  RoomSettings ReadRoomSettings();
  RoomSearch ReadRoomSearch();
  RoomEntry ReadRoomEntry();
  ObjectCreation ReadObjectCreation();
  CallRoute ReadCallRoute();
  StateRoute ReadStateRoute();

 private:
  void CountValue();

  int _values = 0;
};
