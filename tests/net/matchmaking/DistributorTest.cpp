/*
 * Checks how waiting players are turned into rooms, how that assignment travels as text, and which
 * room a searching player should join. AddMapsForAll sets the limits on players and WaitingCrowd
 * makes the queue; the distributor reads both and returns either nothing or a RoomCreate with its
 * rooms. The list of players runs from the shortest wait to the longest, so rooms are filled from
 * its end.
 */
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Lobby.h"
#include "engine/text/Text.h"
#include "foundation/TypeGame.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/maps/MatchSettings.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "net/matchmaking/RoomCreate.h"
#include "support/GameTest.h"

namespace {

void AddMapsForAll(int minPlayer, int maxPlayer) {
  ManagerPVPLevels& maps = SceneObject::Create("maps").Add<ManagerPVPLevels>();
  MatchSettings& map = Resources::Create<MatchSettings>();
  map.nameScene = "arena";
  map.minPlayer = minPlayer;
  map.maxPlayer = maxPlayer;
  // Deathmath has all the weight, so where TDM or Brawlfields turns up in a room, the distributor
  // chose it for a reason other than the draw.
  maps.listSceneName = {{TypeGame::deathmath, 1, {map}}, {TypeGame::TDM, 0, {map}}, {TypeGame::Brawlfields, 0, {map}}};
}

/// The last one has waited longest.
MatchmakingDistributor::Players WaitingCrowd(int count) {
  MatchmakingDistributor::Players players;
  for (int i = 0; i < count; ++i) players.push_back({.idPlayer = ToText(i), .timeConnectToRoom = 1000 - i});
  return players;
}

}  // namespace

GAME_TEST(Distributor, FillsRoomsWithThoseWhoHaveWaitedLongest) {
  AddMapsForAll(6, 10);
  // A room takes 6 to 10. Of 23 who wait, two rooms get 10 each, and the 3 left over are too few
  // for a third.
  const std::pair<int, std::vector<int>> cases[] = {{5, {}}, {6, {6}}, {8, {8}}, {10, {10}}, {23, {10, 10}}};
  for (const auto& [waiting, expected] : cases) {
    const RoomCreate assignment = MatchmakingDistributor::Distributor(WaitingCrowd(waiting), 0).value_or(RoomCreate());
    std::vector<int> sizes;
    for (const RoomInfoCreate& room : assignment.listRooms)
      sizes.push_back(static_cast<int>(room.listPlayerInfo.size()));
    EXPECT_EQ(sizes, expected) << waiting;
  }

  MatchmakingDistributor::Players players = WaitingCrowd(23);
  // Player "22" has waited longest and so lands in the first room. With 0 as the second argument
  // his count of 1 makes that room TDM while the other stays deathmath; with 2 his room is
  // deathmath as well.
  players[22].countBadCreakeRoom = 1;
  const RoomCreate assignment = MatchmakingDistributor::Distributor(players, 0).value();
  EXPECT_FALSE(assignment.GetNameRoom("2"));
  EXPECT_EQ(assignment.listRooms[0].typeGame, TypeGame::TDM);
  EXPECT_EQ(assignment.listRooms[1].typeGame, TypeGame::deathmath);
  EXPECT_EQ(MatchmakingDistributor::Distributor(players, 2)->listRooms[0].typeGame, TypeGame::deathmath);

  const RoomInfoCreate& room = assignment.listRooms[0];
  // The right to create the room moves on with time, and one player at most holds it. In the first
  // second nobody does, from 1 to 9 it is "21", and at 10 it has passed to "22", whose count was
  // raised above.
  const int start = room.listPlayerInfo[0].timeCreateRoom;
  for (const auto& [seconds, creator] : {std::pair(0, ""), {1, "21"}, {9, "21"}, {10, "22"}})
    for (const RoomInfoPlayer& player : room.listPlayerInfo)
      EXPECT_EQ(room.IsCreator(player.idPlayer, start + seconds), player.idPlayer == creator) << seconds;
}

GAME_TEST(Distributor, FriendsWhoFollowAreCompanyEnough) {
  AddMapsForAll(2, 10);
  MatchmakingDistributor::Players players = WaitingCrowd(1);
  EXPECT_FALSE(MatchmakingDistributor::Distributor(players, 0));
  // The friend is not among those who wait, yet his id in the party list is enough to reach the
  // minimum of 2.
  players[0].listIdPlayersInParty = {"0", "friend"};
  EXPECT_TRUE(MatchmakingDistributor::Distributor(players, 0));
}

GAME_TEST(Distributor, KeepsPartiesTogether) {
  AddMapsForAll(2, 5);
  const struct {
    std::string waiting, party;  // a letter for each player; the first has waited longest
    std::string rooms;
    const char* why;
  } cases[] = {
      {"abcd", "ab", "", "only a full room starts"},
      {"acdeb", "ab", "bacde ", "a mate who came late goes with the first of his party"},
      {"acdef", "ab", "acdef ", "one who is not there takes no place"},
      {"cdefab", "ab", "cdef ", "a party is not split to fill a room, and waits on"},
      {"cdefabghi", "ab", "cdef baghi ", "it begins the next room"},
  };
  // A room holds 5. In "cdefab" the party does not fit behind cdef, so that room starts with 4 and
  // ab wait on; in "cdefabghi" they open the next room and ghi fill it to 5.
  for (const auto& [waiting, party, expected, why] : cases) {
    MatchmakingDistributor::Players players;
    for (const char id : waiting) {
      // The size is read before the player is added, so the first gets time 0. Each goes in at the
      // front, which leaves the longest wait at the end, as in WaitingCrowd.
      RoomInfoPlayer player{.idPlayer = {id}, .timeConnectToRoom = static_cast<int>(players.size())};
      if (party.find(id) != party.npos)
        for (const char mate : party) player.listIdPlayersInParty.push_back({mate});
      players.insert(players.begin(), player);
    }
    const RoomCreate assignment = MatchmakingDistributor::DistributorParty(players).value_or(RoomCreate());
    std::string rooms;
    for (const RoomInfoCreate& room : assignment.listRooms) {
      EXPECT_EQ(room.typeGame, TypeGame::Brawlfields);
      for (const RoomInfoPlayer& player : room.listPlayerInfo) rooms += player.idPlayer;
      rooms += ' ';
    }
    EXPECT_EQ(rooms, expected) << why;
  }
}

TEST(Distributor, AnAssignmentHasOneWrittenFormAndNoOtherIsRead) {
  // The values are given by position, so they follow the order of the fields, which is also the
  // order of the keys in the text.
  const RoomCreate assignment{{{"71.5", TypeGame::TDM, "arena", {{"7", 1, 2, {"7", "8"}, 3, 4, 5}}}}};
  const std::string text =
      R"({"listRooms":[{"roomName":"71.5","typeGame":16,"nameScene":"arena","listPlayerInfo":[{"idPlayer":"7",)"
      R"("timeCreateRoom":1,"timeConnectToRoom":2,"listIdPlayersInParty":["7","8"],"countBadCreakeRoom":3,)"
      R"("countBadDistributor":4,"boiler":5}]}]})";
  EXPECT_EQ(assignment.ToJson(), text);
  EXPECT_EQ(RoomCreate::FromJson(text)->listRooms, assignment.listRooms);
  // Text that is no JSON, JSON of another shape and a field of the wrong type all give an empty
  // result, not a partly filled assignment.
  for (const char* other : {"", "{", "[]", "7", R"({"listRooms":[3]})", R"({"listRooms":[{"roomName":1}]})"})
    EXPECT_FALSE(RoomCreate::FromJson(other)) << other;
  const RoomCreate unreachable{{{std::string(300, '7'), TypeGame::TDM, "arena"}}};
  EXPECT_FALSE(RoomCreate::FromJson(unreachable.ToJson())) << "whoever tried to join it would be stuck";
}

GAME_TEST(Distributor, AnOpenMatchOfTheBandComesBeforeItsFirstWaitingRoom) {
  AddMapsForAll(2, 10);
  const auto room = [](const char* name, PriorityRoom kind, int band, int players = 1, const char* map = "arena") {
    return RoomEntry{name,
                     players,
                     10,
                     {{"PRIORITY_KEY", kind}, {"BOILER", band}, {"TypeGame", TypeGame::deathmath}, {"NameLevel", map}}};
  };
  // For a player of band 1 the first four rooms each fail on one point: the band, 10 of 10 places
  // taken, being closed, or a map that is not listed. That leaves the two that wait.
  std::vector<RoomEntry> rooms{
      room("other band", PriorityRoom::OpenRoom, 2), room("full", PriorityRoom::OpenRoom, 1, 10),
      room("closed", PriorityRoom::Close, 1),        room("elsewhere", PriorityRoom::OpenRoom, 1, 1, "unknown"),
      room("first", PriorityRoom::Dumb, 1),          room("second", PriorityRoom::Dumb, 1)};
  EXPECT_EQ(MatchmakingDistributor::ConnectToRoom(rooms, {1, false}), "first");
  // With true in the second field neither waiting room is offered. The third field names the
  // player's own room: from "first" he stays put, from "second" he moves to "first", so two who
  // wait do not swap places.
  EXPECT_EQ(MatchmakingDistributor::ConnectToRoom(rooms, {1, true}), "");
  EXPECT_EQ(MatchmakingDistributor::ConnectToRoom(rooms, {1, false, "first"}), "") << "of two who wait, one stays";
  EXPECT_EQ(MatchmakingDistributor::ConnectToRoom(rooms, {1, false, "second"}), "first");
  rooms.push_back(room("open", PriorityRoom::OpenRoom, 1));
  EXPECT_EQ(MatchmakingDistributor::ConnectToRoom(rooms, {1, false}), "open");
}
