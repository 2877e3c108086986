/*
 * Breaks the link of one player in many ways and checks that a short break costs nothing, while a
 * long one ends his stay. In the first test both games send rising numbers through a HeardNumbers
 * before, during and after the break, and each list heard must be complete and in order. The other
 * two step through longer absences and look at who is away, who leads and who is still counted.
 */
#include <numeric>

#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/NetView.h"
#include "support/TestRooms.h"

namespace {

/// Counts aloud for the others, and writes down what they say.
class HeardNumbers : public Component {
 public:
  void Hear(int number) { heard.push_back(number); }
  // said is also the next number, so the numbers from 0 to said - 1 have gone out.
  void Count() { object.Find<NetView>()->Call("Hear", To::Others, said++); }

  int said = 0;
  std::vector<int> heard;
};
// Numbers held back by a break may arrive in a heap, which a limit on calls would cut.
DESCRIBE(HeardNumbers, Component) { REMOTE(Hear, From::Owner.AtAnyRate()); }

HeardNumbers& CounterOf(int player) {
  for (const Ref<HeardNumbers>& counter : Scenes::FindAll<HeardNumbers>())
    if (counter->object.Find<NetView>()->Owner() == player) return *counter;
  throw std::logic_error("somebody is missing");
}

struct Break {
  const char* what;
  void (*begin)(TestRooms& rooms);
  // How long the counting goes on before game 1 is put online again; 0 where the break needs no
  // waiting.
  double seconds = 0;
};

TEST(LastingLink, NobodyMissesAnythingWhenItsWayBreaks) {
  const auto goOffline = [](TestRooms& rooms) { rooms.SetOnline(1, false); };
  const Break breaks[] = {{"a second", goOffline, 1},
                          {"eight seconds", goOffline, 8},
                          {"twenty seconds", goOffline, 20},
                          {"a moment", [](TestRooms& rooms) { rooms.CutLink(1); }},
                          {"another address", [](TestRooms& rooms) { rooms.ChangeAddress(1); }},
                          {"another port", [](TestRooms& rooms) { rooms.ChangePort(1); }, 4},
                          {"silence", [](TestRooms& rooms) { rooms.Interrupt(1, 6); }}};
  for (const Break& each : breaks) {
    SCOPED_TRACE(each.what);
    TestRooms rooms(2);
    rooms.delay = 0.05;
    for (const int game : {0, 1})
      rooms.In(game, [] {
        Resources::Register("HeardNumbers", [] {
          SceneObject& root = SceneObject::CreateTemplate("HeardNumbers");
          Resources::Add("HeardNumbers", root);
          root.Add<NetView>();
          root.Add<HeardNumbers>();
        });
        Network::Connect("test");
      });
    rooms.Step(20);
    rooms.In(0, [] { Network::CreateRoom({.name = "room"}); });
    rooms.Step(20);
    rooms.In(1, [] { Network::JoinRoom("room"); });
    rooms.Step(20);
    for (const int game : {0, 1}) rooms.In(game, [] { Network::Create("HeardNumbers", {}, Quaternion::Identity); });
    const auto count = [&](double seconds) {
      for (double end = rooms.Time() + seconds; rooms.Time() < end;) {
        // Six steps, at 60 a second, make ten numbers a second from each game, so eight seconds
        // offline hold back about 80.
        for (const int game : {0, 1}) rooms.In(game, [&] { CounterOf(game + 1).Count(); });
        rooms.Step(6);
      }
    };
    count(12);
    each.begin(rooms);
    count(each.seconds);
    rooms.SetOnline(1, true);
    count(10);
    rooms.Step(30);
    for (const int game : {0, 1}) {
      // Round brackets make a vector of that many elements, which iota fills with 0, 1, 2 and so
      // on. A gap, a repeat or a swap among the heard numbers makes the two differ.
      std::vector<int> all(rooms.Ask(game, [&] { return CounterOf(game + 1).said; }));
      std::iota(all.begin(), all.end(), 0);
      rooms.In(1 - game, [&] {
        EXPECT_EQ(CounterOf(game + 1).heard, all);
        EXPECT_EQ(Room::PlayerCount(), 2);
        EXPECT_FALSE(Network::IsCutOff());
        EXPECT_TRUE(Network::IsConnected());
      });
    }
  }
}

TEST(LastingLink, TheOthersKnowWhoIsAwayAndAreLedByOneOfThem) {
  TestRooms rooms(3);
  rooms.Gather();
  rooms.Step(12 * 60);
  const auto isAway = [] { return Room::Player(1) && Room::Player(1)->IsAway(); };
  const auto isMaster = [](int game) { return [=] { return Room::Master() == Room::Player(game + 1); }; };
  rooms.SetOnline(0, false);
  rooms.Step(11 * 60);
  EXPECT_TRUE(rooms.Ask(1, isAway));
  EXPECT_TRUE(rooms.Ask(1, Room::IsMaster));
  rooms.In(0, [] {
    EXPECT_TRUE(Network::IsCutOff() && Room::IsJoined());
    EXPECT_FALSE(Room::IsMaster() || Network::IsConnected());
  });
  rooms.SetOnline(0, true);
  rooms.Step(90);
  for (const int game : {0, 1, 2}) {
    EXPECT_FALSE(rooms.Ask(game, isAway));
    // Coming back does not return the lead: player 2, who took it over, keeps it in all three
    // games.
    EXPECT_TRUE(rooms.Ask(game, isMaster(1)));
  }
}

/// Then the lobby is asked for anew, and his place is free.
TEST(LastingLink, EndsWhenHeIsAwayForTooLong) {
  TestRooms rooms(2);
  rooms.Gather();
  rooms.Step(12 * 60);
  rooms.SetOnline(1, false);
  rooms.Step(24 * 60);
  // He is still in the room after 24 s but not after 27 s, and five seconds later the other game
  // counts one player.
  EXPECT_TRUE(rooms.Ask(1, Room::IsJoined));
  rooms.Step(3 * 60);
  EXPECT_FALSE(rooms.Ask(1, Room::IsJoined));
  rooms.Step(5 * 60);
  EXPECT_EQ(rooms.Ask(0, Room::PlayerCount), 1);
}

}  // namespace
