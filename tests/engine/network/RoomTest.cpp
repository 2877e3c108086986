/*
 * Runs several games side by side and checks what each one knows of the room they share. In runs
 * code as one numbered game, Ask brings back what that game answers, and Step lets time pass so
 * that messages arrive. A check on another game therefore comes after a Step, while a check right
 * after a write shows what the writer itself sees. Most of the tests begin with Gather, which
 * brings the games into one room; those about searching or limited places make their own rooms.
 */
#include "engine/network/Room.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/TestRooms.h"

namespace {

TEST(Room, ConcurrentWritesEndEqualForAllWritersToo) {
  TestRooms rooms(3);
  rooms.Gather();
  rooms.delay = 0.05;
  rooms.In(0, [] { Room::Set("score", 1); });
  rooms.In(1, [] { Room::Set("score", 2); });
  // No Step has passed, so game 0 still reads its own 1, although game 1 has written 2 since.
  EXPECT_EQ(rooms.Ask(0, [] { return Room::Get("score", 0); }), 1);  // at once
  rooms.Step(2);
  // Earlier values may still arrive after this write, but none of them may stay on top of the 3.
  // The key "other" gets "x" first and "y" second, so "y" must win in all three games.
  rooms.In(0, [] { Room::Set({{"score", 3}, {"other", "x"}}); });
  rooms.In(2, [] { Room::Set("other", "y"); });
  rooms.Step(20);
  for (int game : {0, 1, 2}) {
    EXPECT_EQ(rooms.Ask(game, [] { return Room::Get("score", 0); }), 3);
    EXPECT_EQ(rooms.Ask(game, [] { return Room::Get("other", ""); }), "y");
  }
}

TEST(Room, PropertiesKeepTheirTypeOnEveryWay) {
  TestRooms rooms(3);
  const NetProperties all{{"b", true},
                          {"y", uint8_t{7}},
                          {"i", -5},
                          {"f", 1.5f},
                          {"d", 1.5},
                          {"t", "Привет"},
                          {"v", Vector3{1, 2, 3}},
                          {"q", Quaternion{0, 0, 0, 0}},
                          {"m", IntTable{{"b", 2}, {"a", 1}}},
                          {"gone", {}}};
  // Written before the games gather, so the name has to come along when the player joins. Later
  // every game is asked for it.
  rooms.In(0, [] { NetPlayer::Me().Set("nick", "Ann"); });
  rooms.Gather();
  rooms.In(0, [&] { Room::Set(all); });
  rooms.Step(2);
  // Game 2 leaves and comes back, so it must get the properties as a newcomer does and not from
  // the message that first carried them.
  rooms.In(2, [] { Network::LeaveRoom(); });
  rooms.Step(2);
  rooms.In(2, [] { Network::JoinRoom("room"); });
  rooms.Step(2);
  for (int game : {0, 1, 2}) {
    rooms.In(game, [&] {
      // Ten entries were written, but the one with an empty value counts as absent, which leaves
      // nine.
      EXPECT_EQ(Room::All().size(), all.size() - 1);
      for (const auto& [key, value] : Room::All()) EXPECT_EQ(value, all.at(key)) << key;
      EXPECT_EQ(Room::Get("i", "none"), "none");  // another type is absent
      EXPECT_EQ(Room::Player(1)->Get("nick", ""), "Ann");
    });
  }

  // An empty value removes a property for everybody, while Forget drops it only in the game that
  // calls it. So "i" is gone in games 1 and 2, but "f" only in game 1, until a new write brings it
  // back there.
  rooms.In(0, [] { Room::Set("i", {}); });
  rooms.In(1, [] { Room::Forget("f"); });
  rooms.Step(3);
  EXPECT_FALSE(rooms.Ask(1, [] { return Room::Has("i") || Room::Has("f"); }));
  EXPECT_TRUE(rooms.Ask(2, [] { return !Room::Has("i") && Room::Has("f"); }));
  rooms.In(0, [] { Room::Set("f", 2.0f); });
  rooms.Step(3);
  EXPECT_TRUE(rooms.Ask(1, [] { return Room::Has("f"); }));
}

TEST(Room, QueuedPlayerPropertiesLeaveTogether) {
  TestRooms rooms(2);
  rooms.Gather();
  rooms.In(0, [] {
    // Queued values wait for SendQueued, while Set goes out alone. The second "weapon" replaces
    // the first, so game 1 sees one property at first and 1 + 2 = 3 afterwards.
    NetPlayer::Me().Queue("weapon", "a");
    NetPlayer::Me().Queue("weapon", "b");
    NetPlayer::Me().Queue("team", uint8_t{2});
    NetPlayer::Me().Set("startPVP", true);
  });
  rooms.Step(3);
  const auto seen = [] { return Room::Player(1)->All().size(); };
  EXPECT_EQ(rooms.Ask(1, seen), 1u);
  rooms.In(0, [] { NetPlayer::Me().SendQueued(); });
  rooms.Step(3);
  EXPECT_EQ(rooms.Ask(1, seen), 3u);
  rooms.In(1, [] {
    EXPECT_EQ(Room::Player(1)->Get("weapon", ""), "b");
    // The team is stored as a uint8_t, and 2 counts as blue. The player of game 1 has set no team
    // and is found under none.
    EXPECT_EQ(Room::Team(NetTeam::blue).size(), 1u);
    EXPECT_EQ(Room::Team(NetTeam::none).front(), Ref(NetPlayer::Me()));
    // A game may write only the properties of its own player; writing those of another throws.
    EXPECT_THROW(Room::Player(1)->Set("weapon", "c"), std::logic_error);
    // The order of players goes round, so number 1 follows the last one.
    EXPECT_EQ(Room::NextAfter(NetPlayer::Me())->Number(), 1);
  });
}

TEST(Room, RefusesWhatIsTooLargeAndGoesOn) {
  TestRooms rooms(2);
  rooms.Gather();
  const std::string large(200 * 1024, 'x');
  rooms.In(1, [&] {
    EXPECT_THROW(Room::Set("huge", large + large), std::length_error);
    EXPECT_THROW(Room::Set("nan", std::nanf("")), std::invalid_argument);
    // Each value of 200 KiB passes the check in the caller, unlike the 400 KiB above, which
    // throws. Only the sum of the seven, 1400 KiB, is too much, and it costs game 1 its place in
    // the room.
    for (char key = 'a'; key < 'h'; ++key) Room::Set(std::string(1, key), large);
  });
  rooms.Step(3);
  EXPECT_FALSE(rooms.Ask(1, Room::IsJoined));
  EXPECT_NE(rooms.log.find("more properties than any match needs"), std::string::npos);
  rooms.In(0, [] { Room::Set("b", 1); });
  rooms.Step(3);
  // "b" is one of the two, so just one other property is left.
  EXPECT_EQ(rooms.Ask(0, [] { return Room::All().size(); }), 2u);  // the server decided
  EXPECT_EQ(rooms.Ask(0, [] { return Room::Get("b", 0); }), 1);
}

TEST(Room, SearchTakesTheFullestRoomThatFits) {
  TestRooms rooms(5);
  for (int game = 0; game < 5; ++game) rooms.In(game, [] { Network::Connect("v"); });
  rooms.Step(3);
  const auto create = [&](int game, const char* name, NetProperties columns) {
    rooms.In(game, [&] {
      RoomSettings settings{.name = name, .lobby = "Lobby", .maxPlayers = 3, .properties = std::move(columns)};
      // All columns are shown in the lobby, since a search can go only by what is visible there.
      for (const auto& [key, value] : settings.properties) settings.shownInLobby.push_back(key);
      Network::CreateRoom(settings);
    });
    rooms.Step(2);
  };
  create(0, "easy", {{"C0", 16}, {"C4", 7}, {"C5", "Level1"}});
  create(1, "hard", {{"C0", 16}, {"C4", 8}, {"C5", "Level1"}});
  create(2, "bare", {{"C0", 16}, {"C5", "Level1"}});

  const auto find = [&](int game, const RoomSearch& search, const std::vector<std::string>& companions = {}) {
    rooms.In(game, [&] { Network::SearchRoom(search, companions); });
    rooms.Step(2);
    return rooms.Ask(game, [] {
      const std::string name = Room::Name();
      return name;
    });
  };
  const std::string level7 = R"(C0 = 16 AND C4 <= 7 AND C5 =  "Level1")";
  EXPECT_EQ(find(3, {.lobby = "Lobby", .expected = {{"C0", 16.0f}}}), "");  // of another type
  EXPECT_EQ(find(3, {.filter = level7}), "");                               // in another lobby
  // The filter takes "easy" with C4 = 7 and turns down "hard" with 8 as well as "bare", which has
  // no C4 to compare.
  EXPECT_EQ(find(3, {.lobby = "Lobby", .expected = {{"C0", 16}}, .filter = level7}), "easy");
  // "easy" now holds games 0 and 3, the others one player each, so it is the fullest with a place
  // left.
  EXPECT_EQ(find(4, {.lobby = "Lobby"}), "easy");
  rooms.In(4, Network::LeaveRoom);
  rooms.In(0, [] { Room::SetListed(false); });
  rooms.Step(2);
  // Hidden rooms are not found. "hard" and "bare" hold one player each, and the one created first
  // is expected.
  EXPECT_EQ(find(4, {.lobby = "Lobby"}), "hard");
}

TEST(Room, KeepsPlacesForAPartyUntilTheyLapse) {
  TestRooms rooms(5);
  rooms.Gather();  // for the user ids
  std::vector<std::string> party;
  for (int game : {0, 1, 2}) party.push_back(rooms.Ask(game, [] { return std::string(NetPlayer::Me().UserId()); }));
  for (int game = 0; game < 5; ++game) rooms.In(game, Network::LeaveRoom);
  rooms.Step(3);

  rooms.In(3, [] { Network::CreateRoom({.name = "small", .maxPlayers = 4}); });
  rooms.Step(2);
  const auto join = [&](int game, const std::vector<std::string>& companions) {
    rooms.In(game, [&] { Network::JoinRoom("small", companions); });
    rooms.Step(2);
    return rooms.Ask(game, Room::IsJoined);
  };
  EXPECT_TRUE(join(4, {}));
  EXPECT_FALSE(join(0, party));  // three do not fit beside two
  rooms.In(4, Network::LeaveRoom);
  rooms.Step(2);
  // Two were inside beside game 4, so a party of three would have made five in a room for four.
  // Now 1 + 3 = 4 fits: game 0 takes one place, and two are held for games 1 and 2.
  EXPECT_TRUE(join(0, party));
  // Two players and two held places fill the room for a stranger, but a companion may still take
  // the place held for him.
  EXPECT_FALSE(join(4, {}));
  EXPECT_TRUE(join(1, party));
  // These 122 steps of half a second make 61 seconds, after which the place held for game 2 is
  // free for anybody. Game 4 takes it, and game 2 finds the room full.
  rooms.Step(122, 0.5);
  EXPECT_TRUE(join(4, {}));
  EXPECT_FALSE(join(2, party));
}

TEST(Room, TakesAPartyOfFourWhereSomebodyWaits) {
  TestRooms rooms(5);
  rooms.Gather();
  std::vector<std::string> party;  // the leader's game names him, too
  for (int game : {1, 2, 3, 4}) party.push_back(rooms.Ask(game, [] { return std::string(NetPlayer::Me().UserId()); }));
  for (int game : {1, 2, 3, 4}) {
    rooms.In(game, Network::LeaveRoom);
    rooms.Step(2);
    // When game 1 searches, games 2 to 4 are still in the room, so companions who are already
    // inside must not be counted again.
    rooms.In(game, [&] { Network::SearchRoom({}, party); });
    rooms.Step(2);
  }
  EXPECT_EQ(rooms.Ask(0, Room::PlayerCount), 5);
}

/// Each of them within his own limit.
TEST(Room, StaysReadableWhateverItsMembersWrite) {
  TestRooms rooms(5);
  rooms.Gather();
  rooms.In(0, [] { Room::Set({{"One", 7}, {"VictoryPointsCast_1", std::string(15'000, 'x')}}); });
  rooms.In(4, [] { Room::Set("said by somebody", 1); });
  rooms.Step(2);
  for (const int game : {1, 2}) rooms.In(game, [&] { Room::Set(ToText(game), ValueList(3900)); });
  // Here the number of properties is large, not their size: 1500 small ones under the keys 1000 to
  // 2499.
  rooms.In(3, [] {
    NetProperties many;
    for (int i = 0; i < 1500; ++i) many[ToText(1000 + i)] = i;
    Room::Set(many);
  });
  rooms.Step(3);
  // The newcomer must receive all of this at once on joining, whereas the others got it piece by
  // piece.
  const int newcomer = rooms.Add();
  rooms.In(newcomer, [] { Network::Connect("test"); });
  rooms.Step(5);
  rooms.In(newcomer, [] { Network::JoinRoom("room"); });
  rooms.Step(5);
  for (const int game : {0, 1, newcomer}) {
    EXPECT_EQ(rooms.Ask(game, Room::PlayerCount), 6);
    EXPECT_EQ(rooms.Ask(game, [] { return Room::Get<int>("One"); }), 7);
    EXPECT_EQ(rooms.Ask(game, [] { return Room::Get<int>("said by somebody"); }), 1);
    // No fixed number is expected, only that the games agree with game 0.
    EXPECT_EQ(rooms.Ask(game, [] { return Room::All().size(); }), rooms.Ask(0, [] { return Room::All().size(); }));
  }
}

TEST(Room, OnlyWhoLeadsItHidesIt) {
  TestRooms rooms(3);
  rooms.Gather();
  const auto isListedFor = [&](int game, bool isListed) {
    rooms.In(game, [&] { Room::SetListed(isListed); });
    rooms.Step(3);
    return rooms.Ask(2, Room::IsListed);
  };
  // Game 1 does not lead, so its call changes nothing and game 2 still sees the room listed.
  EXPECT_TRUE(isListedFor(1, false));
  EXPECT_TRUE(isListedFor(1, true));
  EXPECT_FALSE(isListedFor(0, false));
  rooms.In(0, Network::LeaveRoom);
  rooms.Step(3);
  EXPECT_TRUE(rooms.Ask(2, Room::IsListed)) << "the next one knows of no reason";
}

TEST(Room, WhoLeadsItAndBeginsNothingIsReplaced) {
  TestRooms rooms(3);
  rooms.Gather();
  const auto masterAfter = [&](double seconds) {
    // Steps of 0.1 seconds: 12 seconds are 120 steps.
    rooms.Step(static_cast<int>(seconds * 10), 0.1);
    return rooms.Ask(0, [] { return Room::Master()->Number(); });
  };
  const int first = masterAfter(12);
  const std::string isReady(PlayerPropsKeys::isReadyForRound);
  rooms.In(1, [&] { NetPlayer::Me().Set(isReady, true); });
  EXPECT_EQ(masterAfter(12), first) << "one alone begins nothing";
  rooms.In(2, [&] { NetPlayer::Me().Set(isReady, true); });
  // Two are ready from here on. The leader is still in office after 8 seconds and replaced after 8
  // + 4 = 12, so the patience ends in between.
  EXPECT_EQ(masterAfter(8), first);
  EXPECT_EQ(masterAfter(4), first + 1);
  EXPECT_EQ(masterAfter(10), first + 2) << "he does not either";
  rooms.In(2, [] { Room::Set({{"TimerStarted", true}, {"EndRoundTime", Network::Time() + 100}}); });
  EXPECT_EQ(masterAfter(12), first + 2) << "they only say that they wait";
  rooms.In(0, [&] { NetPlayer::Me().Set(isReady, true); });
  // Now all three are ready, so the running timer no longer excuses the leader. After the third
  // player the turn comes round to the first.
  EXPECT_EQ(masterAfter(12), first) << "nobody plays that round";
  // The cast matters because a value of another type reads as absent. The waiting counts from the
  // end of the countdown at 5 seconds: 8 seconds are only 3 past it, 18 are 13 past it.
  rooms.In(0,
           [] { Room::Set({{"TimerStarted", false}, {"FinalCountDown", static_cast<float>(Network::Time() + 5)}}); });
  rooms.In(2, [&] { NetPlayer::Me().Set(isReady, false); });
  EXPECT_EQ(masterAfter(8), first);
  EXPECT_EQ(masterAfter(10), first + 1) << "the countdown is over";
}

}  // namespace
