/*
 * Checks which writes to room and player properties are accepted, and that all games hold the same
 * values afterwards. Games 0 to 2 share a room and game 1, neither its creator nor its master,
 * tries the writes; game 3 joins late to show that a newcomer sees the same state.
 */
#include "engine/network/PropertyRules.h"
#include "net/properties/TypeCustomProperties.h"
#include "support/TestRooms.h"

namespace {

struct Write {
  const char* key;
  Value value;
  bool isTaken;
};

}  // namespace

TEST(PropertyTable, WhatDoesNotFitIsNeverWrittenInAnyGame) {
  TestRooms rooms(4);
  for (const int game : {0, 1, 2, 3}) rooms.In(game, [] { Network::Connect("test"); });
  rooms.Step(3);
  rooms.In(0, [] {
    Network::CreateRoom({.name = "room", .properties = {{"NameLevel", "Arena"}, {"TimeStartRoom", "a seed"}}});
  });
  rooms.Step(2);
  for (const int game : {1, 2}) rooms.In(game, [] { Network::JoinRoom("room"); });
  rooms.Step(3);
  const Write writes[] = {{"NameLevel", "Other", false},   // the creator's
                          {"IsPartyRoom", {}, true},       // as it was
                          {"EndBrawlfield", true, false},  // the master's
                          {"EndRoundTime", 20.0, false},  {"StartRaceTime", 1.0f, false},
                          {"IndexRound", 3, false},       {"-12034-120", true, true}};  // a door's
  for (const auto& [key, value, isTaken] : writes) {
    SCOPED_TRACE(key);
    const auto standing = [&] { return Room::Has(key) ? Room::All().at(key) : Value(); };
    const Value before = rooms.Ask(0, standing);
    // Both keys go out in one call, yet each is judged alone: "beside it" arrives even when its
    // neighbour is refused. An empty value removes a key, so after the write to "IsPartyRoom" it
    // is gone.
    rooms.In(1, [&] { Room::Set({{key, value}, {"beside it", value}}); });
    rooms.Step(3);
    for (const int game : {0, 1, 2}) {
      EXPECT_EQ(rooms.Ask(game, standing), isTaken ? value : before);
      EXPECT_EQ(rooms.Ask(game, [] { return Room::Has("beside it"); }), !value.IsNone());
    }
  }

  // 7 is taken and 256 refused, and the refusal leaves the 7 in place.
  rooms.In(1, [] { NetPlayer::Me().Set("netGroupId", 7), NetPlayer::Me().Set("netGroupId", 256); });
  // Set before joining, so this shows that a property brought along is checked too.
  rooms.In(3, [] { NetPlayer::Me().Set("killId", "me"), Network::JoinRoom("room"); });
  rooms.Step(4);
  for (const int game : {0, 1, 3}) {
    EXPECT_EQ(rooms.Ask(game, [] { return Room::Player(2)->Get("netGroupId", -1); }), 7);
    EXPECT_FALSE(rooms.Ask(game, [] { return Room::Has("TimeStartRoom"); }));
    EXPECT_EQ(rooms.Ask(game, [] { return Room::Get("NameLevel", ""); }), "Arena");
  }
  EXPECT_FALSE(rooms.Ask(0, [] { return Room::Player(4)->Has("killId"); }));
}

TEST(PropertyTable, ACountdownEndsSoon) {
  // With the clock at 500, 5 s to either side fit, while 1 and 900 are too far off. 0 is accepted
  // although it is just as far.
  for (const auto& [moment, isTaken] :
       {std::pair(1.0f, false), {495.0f, true}, {505.0f, true}, {900.0f, false}, {0.0f, true}})
    EXPECT_EQ(PropertyRules::Fits(PropertyRules::Of::Rooms, "FinalCountDown", moment, 500), isTaken) << moment;
}

TEST(PropertyTable, KnowsEveryPropertyOfAMatch) {
  const std::set<std::string> reserved{"BoilerIndex", "IsTestScene", "GameStarted", "ChestCreated",
                                       "RandomDeathMatchZone"};
  // Fails both ways: for a property with neither a rule nor a place in the reserved list, and for
  // one that has both.
  for (const auto& [name, number] : MembersOf(TypeCustomProperties()).All())
    EXPECT_NE(bool(PropertyRules::Find(PropertyRules::Of::Rooms, name)), reserved.contains(name)) << name;
}
