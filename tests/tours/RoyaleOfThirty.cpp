/*
 * Plays a whole battle royale with two real clients and twenty-eight characters that exist just as
 * network links. The crowd joins the host's room, learns from the host's own state messages what
 * it cannot make up itself, and from then on sends states and group choices for each living
 * member, once per frame. Where a member stands follows from its index and the time alone, so one
 * formula feeds both the messages and the checks on the real clients. The tour then weighs the
 * bytes that arrive against those a full broadcast would cost, kills the crowd one by one and lets
 * the last two fight for first place.
 */
#include <bitset>

#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "engine/network/Link.h"
#include "engine/network/Messages.h"
#include "engine/network/Room.h"
#include "engine/network/StateStream.h"
#include "foundation/storage/settings.h"
#include "hud/results/RAVLOEndWindow.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "net/sync/DataPacker.h"
#include "support/Peer.h"
#include "support/TourFighting.h"

namespace {

constexpr float hearing = 250;  // metres, as the game has it

/// Players without a game, who are nothing but their links: each says what a game would say of its character, and
/// listens only to those who are near, as a game does. From the sky they come down all over the land, and walk there in
/// circles.
class Crowd {
 public:
  static constexpr float fall = 20;  // seconds until all are down

  // The host must be in its room with a character by now, since its view id and the room's name
  // are asked for at once.
  Crowd(Tour& tour, Player host, int count);

  /// After each frame.
  void Act();
  // Takes the index into the crowd, as the other public methods do, and not the number in the
  // room.
  void Die(int puppet);

  int Count() const { return static_cast<int>(_puppets.size()); }
  Vector3 PlaceOf(int puppet, double time) const;
  // The first of the member's view numbers carries the coarse states, and the one above it the
  // detailed ones. It means something only once the room has answered, as the number is 0 until
  // then.
  int ViewOf(int puppet) const { return _puppets[puppet].number * viewNumbersPerMember + 1; }
  bool IsAlive(int puppet) const { return _puppets[puppet].isAlive; }
  double Time() const { return _puppets.front().link->Now(); }

  /// Bytes of states among them: as they arrive, and as they would if all heard everything.
  double relayed = 0, said = 0;
  // While this is empty no time has passed for PlaceOf, and all hang at the same point 240 m up.
  std::optional<double> landing;  // when they begin to come down

 private:
  struct Puppet {
    std::unique_ptr<Link> link;
    int number = 0;  // in the room
    bool isAlive = true;
    // Both are moments on the clock of Time(). They start at 0, so the first coarse state and the
    // first look go out without waiting.
    double nextCoarse = 0, nextLook = 0;
  };
  /// What the states of the host's character are made of.
  struct Model {
    int view = 0;
    // The names stay empty until the host has been heard, and Act keeps the crowd silent for as
    // long.
    std::string coarseName, name, rest;
  };

  void Enter(Puppet& puppet, int index, const std::string& room);
  void Listen(Puppet& puppet);
  void Joined(Puppet& puppet, MessageReader& reader);
  void Learn(MessageReader& reader);
  void Speak(Puppet& puppet, int index);
  void LookAround(Puppet& puppet, int index);
  void Say(Puppet& puppet, const MessageWriter& message);

  // Twenty-eight puppets take the groups 100 to 127. The sum has to stay below 256 to fit the byte
  // and the set of bits in LookAround, and it keeps clear of group 0, which the coarse states use.
  static uint8_t GroupOf(int index) { return static_cast<uint8_t>(100 + index); }

  Tour& _tour;
  Player _host;
  Model _model;
  std::vector<Puppet> _puppets;
};

Crowd::Crowd(Tour& tour, Player host, int count) : _tour(tour), _host(host), _puppets(count) {
  _model.view = host.Ask([] { return PlayerBehavior::MyPlayer()->viewId(); });
  const std::string room = host.Ask([] { return std::string(Room::Name()); });
  for (int i = 0; i < count; ++i) Enter(_puppets[i], i, room);
}

// Sends both requests without waiting for an answer. The number in the room comes later, when
// Listen meets the reply.
void Crowd::Enter(Puppet& puppet, int index, const std::string& room) {
  puppet.link = _tour.Rooms().OpenLink();
  puppet.link->Send(peer::Hello({.version = _host.Ask([] { return settings::verConnectNet; })}));
  const NetProperties properties{
      {"nick", Join("Puppet ", index)}, {"playerId", Join("puppet", index)}, {"netGroupId", int{GroupOf(index)}}};
  puppet.link->Send(peer::JoinRoom(room, {.properties = properties}));
}

/// From the middle of the sky to a place of his own, around which he then walks.
Vector3 Crowd::PlaceOf(int puppet, double time) const {
  constexpr float goldenTurn = 137.508f, farthest = 420, round = 12, pace = 4;
  // The square root spreads the homes evenly over the area instead of crowding them in the middle.
  // Of 28 puppets the first lives about 56 m out and the last about 416 m.
  const float far = farthest * std::sqrt((static_cast<float>(puppet) + 0.5f) / static_cast<float>(Count()));
  const Vector3 home = Quaternion::Euler(0, goldenTurn * static_cast<float>(puppet), 0) * Vector3{0, 0, far};
  const auto since = static_cast<float>(landing ? time - *landing : 0);
  // At 4 m/s on a circle of 12 m this is a third of a radian per second, so a round takes about 19
  // seconds.
  const float angle = since * pace / round;
  // The circle widens as the puppet comes down, which avoids a jump on landing. Five seconds after
  // the start it is 180 m up and circles at 3 m.
  return Lerp(Vector3{0, 240, 0}, home, since / fall) +
         Vector3{std::sin(angle), 0, std::cos(angle)} * (round * Clamp01(since / fall));
}

// --- What they hear ---

void Crowd::Listen(Puppet& puppet) {
  while (const auto arrival = puppet.link->Receive()) {
    MessageReader reader(arrival->message);
    // The kind is looked at in the raw bytes, so the reader still stands at the start, and whoever
    // takes it must read past the kind.
    const auto kind = static_cast<MessageKind>(arrival->message[0]);
    if (kind == MessageKind::Joined) Joined(puppet, reader);
    if (kind != MessageKind::State) continue;
    const EventHeader event = reader.ReadHeader();
    // A view number divided by the numbers per member gives its owner. The host's states teach the
    // model and are left out of the count.
    if (event.sender == _model.view / viewNumbersPerMember) Learn(reader);
    else relayed += static_cast<double>(arrival->message.size());
  }
}

void Crowd::Joined(Puppet& puppet, MessageReader& reader) {
  reader.Number<MessageKind>();
  puppet.number = reader.ReadRoomJoined().number;
  MessageWriter creation(MessageKind::ObjectCreated, Time());
  // The number has to agree with ViewOf, and the two views with the two kinds of state that Speak
  // sends.
  creation.Add(ObjectCreation{.number = puppet.number * viewNumbersPerMember + 1,
                              .viewCount = 2,
                              .personal = Personal::Character,
                              .path = "RealPlayer",
                              .position = PlayerBehavior::ParkingPlace});
  puppet.link->Send(creation.Bytes());
}

/// The host's states begin with place, turn and time; the rest fits anybody.
void Crowd::Learn(MessageReader& reader) {
  constexpr int nameBytes = 5;
  const int view = reader.ReadStateRoute().view;
  // Choosing the target changes nothing yet, so a state of any other view leaves both names as
  // they were.
  std::string& name = view == _model.view ? _model.coarseName : _model.name;
  if (view != _model.view && view != _model.view + 1) return;
  name.clear();
  for (int i = 0; i < nameBytes; ++i) name += static_cast<char>(reader.Number<uint8_t>());
  if (view == _model.view) return;
  const std::string state(reader.Text());
  MessageReader values(state);
  for (int i = 0; i < 3; ++i) values.ReadValue();
  // What is left after three values is kept as raw bytes. Of a state of 60 bytes with 22 unread,
  // the last 22 are kept, and Speak puts its own three values in front of them.
  _model.rest = state.substr(state.size() - values.Left());
}

// --- What they say ---

void Crowd::Say(Puppet& puppet, const MessageWriter& message) {
  puppet.link->Send(message.Bytes());
  // Counts a message once for each other member: 100 bytes from one of 28 count as 2700. Looks,
  // deaths and creations are sent past this method and do not count.
  said += static_cast<double>(message.Bytes().size()) * (Count() - 1);
}

void Crowd::Speak(Puppet& puppet, int index) {
  const Vector3 place = PlaceOf(index, Time());
  // Writes route, raw name and values in the order in which Learn reads them.
  const auto state = [&](int view, uint8_t group, const std::string& name, const std::string& values) {
    MessageWriter message(MessageKind::State, Time());
    message.Add(StateRoute{.view = view, .group = group});
    message.Raw(name);
    message.Text(values);
    Say(puppet, message);
  };
  StateWriter details;
  details.Write(place, Quaternion::Identity, Time());
  state(ViewOf(index) + 1, GroupOf(index), _model.name, details.Bytes() + _model.rest);

  // Details go out each frame, to the puppet's own group, but coarse states at most every 0.15
  // seconds, which is every third or fourth frame at 20 a second.
  if (Time() < puppet.nextCoarse) return;
  puppet.nextCoarse = Time() + 0.15;
  DataPacker packer(4);
  for (const float coordinate : {place.x, place.y, place.z}) {
    // The shift keeps the number positive, so x = -420 is sent as 2080. The cut to whole metres
    // costs less than 1 m on each axis, which the 4 m allowed in ExpectRightPlaces can bear.
    packer.PackInt(static_cast<int>(coordinate + 2500), 5000);
    packer.PackInt(0, 999);
  }
  packer.PackInt(static_cast<int>(hearing), 1500);
  StateWriter coarse;
  coarse.Write(packer.GetInt(0), packer.GetInt(1), packer.GetInt(2), packer.GetInt(3), std::string());
  state(ViewOf(index), 0, _model.coarseName, coarse.Bytes());
}

void Crowd::LookAround(Puppet& puppet, int index) {
  if (Time() < puppet.nextLook) return;
  puppet.nextLook = Time() + 1;
  std::bitset<256> groups;
  for (int other = 0; other < Count(); ++other)
    groups[GroupOf(other)] = Distance(PlaceOf(other, Time()), PlaceOf(index, Time())) < hearing;
  MessageWriter message(MessageKind::SwitchGroups);
  // Sends the 256 bits as 32 bytes, lowest groups first. Group 100 is bit 4 of byte 12.
  for (int i = 0; i < 256; i += 8)
    message.Number(static_cast<uint8_t>((groups >> i & std::bitset<256>(255)).to_ulong()));
  puppet.link->Send(message.Bytes());
}

void Crowd::Die(int index) {
  Puppet& puppet = _puppets[index];
  // Act sends no more states for it after this, but still empties its link.
  puppet.isAlive = false;
  MessageWriter call(MessageKind::Call, Time());
  call.Add(CallRoute{.view = ViewOf(index), .owner = puppet.number});
  call.Name("Kill");
  // The order and types of the values are part of the call and have to match what Kill takes.
  const Value arguments[] = {int{Mortal::NoBlow}, std::string(), PlaceOf(index, Time()), false,
                             std::string(Mortal::NoWeapon)};
  call.Count(std::size(arguments));
  for (const Value& argument : arguments) call.Add(argument);
  puppet.link->Send(call.Bytes());
}

void Crowd::Act() {
  for (int i = 0; i < Count(); ++i) {
    Puppet& puppet = _puppets[i];
    Listen(puppet);
    // Listening comes before this test, because the number and the names can only arrive that way.
    if (puppet.number == 0 || !puppet.isAlive || _model.name.empty() || _model.coarseName.empty()) continue;
    LookAround(puppet, i);
    Speak(puppet, i);
  }
}

/// The copies of all who live, where they are.
void ExpectRightPlaces(const Player& player, const Crowd& crowd) {
  // In metres. A walker covers that in one second, which leaves room for the delay of the network.
  constexpr float late = 4;
  player.Read([&] {
    for (int i = 0; i < crowd.Count(); ++i) {
      const Ref<PlayerBehavior> copy = GameController::instance->FindPlayerViewId(crowd.ViewOf(i));
      ASSERT_TRUE(copy) << i;
      if (crowd.IsAlive(i))
        EXPECT_LT(Distance(copy->object.Position(), crowd.PlaceOf(i, crowd.Time())), late)
            << i << (copy->IsPlayerSubscribed() ? " is near" : " is far away");
    }
  });
}

int Alive() { return PlayersAliveControll::instance->GetCountPlayersAlive(); }

}  // namespace

/// A whole match of as many as there can be.
TOUR(RoyaleOfThirty) {
  tour.SetDelay(0.1);
  tour.frameSeconds = 1 / 20.0;
  Player ada = tour.Veteran(), bob = tour.Veteran();
  for (Player player : {ada, bob}) player.GoToLobby();
  for (Player player : {ada, bob}) player.ChooseMode(TypeGame::Brawlfields);
  for (Player player : {ada, bob}) player.WaitFor("Hud/GetReady", 60);
  Crowd crowd(tour, ada, 28);
  // From here on each wait of the tour also moves the crowd.
  tour.bystander = [&] { crowd.Act(); };
  for (Player player : {ada, bob}) player.WaitFor("Royale/Jump", 60);
  EXPECT_EQ(ada.Ask(Alive), 30);

  crowd.landing = crowd.Time();
  for (Player player : {ada, bob}) player.Tap("Royale/Jump");
  for (Player player : {ada, bob}) player.Dive({100, 0, 100});
  for (Player player : {ada, bob}) {
    player.WaitForSpawn();
    player.KeyUp("W");
  }
  while (crowd.Time() < *crowd.landing + Crowd::fall + 1) tour.Wait(0.5);
  // Up in the sky all are within hearing of each other, so the bytes of the fall would spoil the
  // share.
  crowd.relayed = crowd.said = 0;
  for (int look = 0; look < 5; ++look) {
    tour.Wait(2);
    for (const Player& player : {ada, bob}) ExpectRightPlaces(player, crowd);
  }
  const double share = crowd.relayed / crowd.said;
  testing::Test::RecordProperty("per cent of the states that are relayed", Rounded(static_cast<float>(100 * share)));
  EXPECT_LT(share, 0.5);
  EXPECT_EQ(ada.Ask(Room::PlayerCount), 30);

  for (int i = 0; i < crowd.Count(); ++i) {
    crowd.Die(i);
    tour.Pass(1);
    // Checked after deaths 1, 10, 19 and 28, with 29, 20, 11 and 2 left alive.
    if (i % 9 == 0) EXPECT_EQ(bob.Ask(Alive), 30 - i - 1);
  }
  Face(tour, ada, bob, {-210, 0.3f, 100});
  EXPECT_TRUE(ShootAt(ada, bob, 60));
  for (const auto& [player, place] : {std::pair(ada, "#1/30"), {bob, "#2/30"}}) {
    Player(player).WaitFor("Hud/ToLobby", 60);
    EXPECT_EQ(player.Ask([] { return Scenes::Find<RAVLOEndWindow>()->_placeInAlivePlayer->text; }), place);
  }
  EXPECT_EQ(tour.Rooms().log.find("budget"), std::string::npos) << tour.Rooms().log;
}
