/*
 * Checks how players who search for a game or join a mode directly end up in one room, also when
 * levels, delays, full or hidden rooms and foreign members stand in the way. AtLevel brings a
 * player to the choice of modes, connected and with a given level. Stranger adds a member who has
 * a link but no game, and through whom rooms are made that our game would not make. The tours then
 * tap, and wait until the right number has met in a match.
 */
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "net/connection/NetworkSession.h"
#include "net/matchmaking/MatchmakingDistributor.h"
#include "support/OnScreen.h"
#include "support/Tour.h"

namespace {

Player AtLevel(Tour& tour, int level, const char* language = "en") {
  // The level is written by a callback given to the start, so that it is stored before he gets to
  // the lobby. It is captured by value, since the callback may run later.
  Player player = tour.Veteran({.language = language, .stored = [level](const std::string&) {
                                  ZAVStorage::Set<int>("CerrentLevel_RAVLO", level, true);
                                }});
  player.GoToLobby();
  // The tap comes after the connection, because without one he would get a notice instead of the
  // modes.
  player.WaitUntil("he is connected", Network::IsReady);
  player.Tap("Start/Play");
  return player;
}

std::string RoomOf(Player player) {
  return player.Ask([] { return Room::Name(); });
}

/// Somebody who speaks to the room service without our game; gives his number.
int Stranger(Tour& tour, Player player) {
  const int stranger = tour.Rooms().Add();
  // The version is asked of a real player, so that both count as the same and can see each other's
  // rooms. It is read before the function runs for the stranger.
  tour.Rooms().In(stranger,
                  [version = player.Ask([] { return settings::verConnectNet; })] { Network::Connect(version); });
  tour.Wait(1);
  return stranger;
}

}  // namespace

TOUR(Matchmaking) {
  tour.SetDelay(0.1);
  Player other = AtLevel(tour, 20, "ru");
  std::vector<Player> five;
  while (five.size() < 5) five.push_back(AtLevel(tour, 2));

  // The five are in the lobby but do not search yet, so he has to be alone.
  other.Tap("Lobby/FindGame");
  other.WaitFor("Search/Alone");
  tour.Wait(3);
  other.Picture("alone");

  other.CutLink();
  other.WaitFor("Lobby/NoConnection");
  other.Picture("no connection");
  other.Tap("Start/Play");
  other.WaitFor("Проверьте сеть: порт 22055, UDP и TCP.");
  other.Picture("no modes");
  other.RestoreLink();
  // Nobody taps the notice away; it has to go by itself when the link is back.
  other.WaitUntil("the notice is gone", [] { return !OnScreen("Lobby/NoConnection").IsShown(); });
  other.Tap("Lobby/FindGame");
  tour.Wait(0.5);  // a second tap at once is not meant for what has appeared there
  other.Tap("Lobby/Cancel");
  other.GoToLobby();
  other.WaitUntil("he is connected", Network::IsReady);

  // As an invitation leads into a room that has filled up meanwhile.
  tour.Rooms().In(Stranger(tour, other), [] { Network::CreateRoom({.name = "full", .maxPlayers = 1}); });
  tour.Wait(1);
  other.Read([] { NetworkSession::instance->JoinRoomName("full"); });
  other.WaitFor("Lobby/RoomFull");

  // With so few players, levels keep nobody apart.
  other.GoToLobby();
  // He has gone back to the lobby, so he has to open the choice of modes again, where the five
  // have been all the time.
  other.Tap("Start/Play");
  std::vector<Player> all = five;
  all.push_back(other);
  for (Player player : all) player.Tap("Lobby/FindGame");
  five[0].WaitFor("Common/TDM");
  five[0].Picture("roulette");
  // One of level 20 and five of level 2 make six, so nobody may be left behind in another room.
  for (Player player : all)
    player.WaitUntil(
        "all six are in the match", [] { return GameController::instance && Room::PlayerCount() == 6; }, 60);
  for (Player player : all) player.WaitForSpawn();
}

// Ada's waiting room is no longer listed. Bob and Cleo search at the same moment and must still
// end in one room, which is not hers.
TOUR(MatchmakingBesideAHiddenRoom) {
  Player ada = AtLevel(tour, 2);
  ada.Tap("Lobby/FindGame");
  ada.WaitUntil("she is in a waiting room", Room::IsJoined);
  ada.Read([] { Room::SetListed(false); });
  Player bob = AtLevel(tour, 2), cleo = AtLevel(tour, 2);
  tour.SetDelay(0.4);  // neither hears of the other's room in time
  for (Player player : {bob, cleo}) player.Tap("Lobby/FindGame");
  bob.WaitUntil("he is in a waiting room", Room::IsJoined);
  const std::string room = RoomOf(bob);
  EXPECT_NE(RoomOf(ada), room);
  // Asked before Cleo is waited for. One try is counted for Bob.
  EXPECT_EQ(bob.Ask(MatchMakingMasterStatistic::GetBadDistributorStatistic), 1) << "refused rooms do not count";
  // She may have made a room of her own first, so it is her room after the wait that is compared
  // with his.
  cleo.WaitUntil("she is in a waiting room", Room::IsJoined);
  EXPECT_EQ(RoomOf(cleo), room);
}

// A player of level 20 who has searched long enough is put together with one of level 8. A third
// who comes later joins their running match.
TOUR(MatchmakingFallsToTheNextBand) {
  Player ada = AtLevel(tour, 20);
  ada.Tap("Lobby/FindGame");
  // Ada's search has to grow old before Bob begins; he still sees himself alone at first.
  tour.Pass(50);
  Player bob = AtLevel(tour, 8);
  bob.Tap("Lobby/FindGame");
  bob.WaitFor("Search/Alone");
  for (Player player : {ada, bob})
    player.WaitUntil("both are in the match", [] { return GameController::instance && Room::PlayerCount() == 2; }, 60);

  Player cleo = AtLevel(tour, 8);
  cleo.Tap("Lobby/FindGame");
  cleo.WaitForSpawn();
  EXPECT_EQ(RoomOf(cleo), RoomOf(ada)) << "a running match has places for those who come late";
}

// A stranger first offers a room with an unknown level, and then sits in the waiting room with far
// too long a party list. Neither may keep Ada and Bob from their match.
TOUR(MatchmakingAmongStrangers) {
  Player ada = AtLevel(tour, 2), bob = AtLevel(tour, 2);
  const int stranger = Stranger(tour, ada);
  tour.Rooms().In(stranger, [] {
    Network::CreateRoom({.properties = {{"PRIORITY_KEY", PriorityRoom::OpenRoom}, {"NameLevel", "nowhere"}},
                         .shownInLobby = {"PRIORITY_KEY", "NameLevel"}});
  });
  tour.Wait(1);
  ada.Tap("Lobby/FindGame");
  // She must not be drawn into the stranger's room, but wait in one of her own.
  ada.WaitFor("Search/Alone");

  // He has to leave his own room before he can join hers.
  tour.Rooms().In(stranger, [] { Network::LeaveRoom(); });
  tour.Wait(1);
  tour.Rooms().In(stranger, [room = RoomOf(ada)] {
    NetPlayer::Me().Set("playerId", "7");
    // The 200,000 quotation marks become 400,000 characters once each of them is escaped.
    NetPlayer::Me().Set("keyPartyIds", std::string(200'000, '"'));  // written in an assignment it has twice the length
    Network::JoinRoom(room);
  });
  tour.Wait(2);
  bob.Tap("Lobby/FindGame");
  for (Player player : {ada, bob})
    player.WaitUntil("both are in the match", [] { return GameController::instance && Room::PlayerCount() == 2; }, 60);
}

// The room has a master who never sends anybody into a match. Both must leave it by themselves and
// meet elsewhere.
TOUR(MatchmakingUnderAMasterWhoHandsOutNothing) {
  Player ada = AtLevel(tour, 2), bob = AtLevel(tour, 2);
  tour.Rooms().In(Stranger(tour, ada), [] {
    const NetProperties properties{{"PRIORITY_KEY", PriorityRoom::Dumb}, {"BOILER", 0}, {"IN_PARTY", false}};
    Network::CreateRoom(
        {.name = "waiting 0/0", .properties = properties, .shownInLobby = {"PRIORITY_KEY", "BOILER", "IN_PARTY"}});
  });
  tour.Wait(1);
  for (Player player : {ada, bob}) player.Tap("Lobby/FindGame");
  // Proves that she has really gone into that room; otherwise the match below would show nothing.
  ada.WaitUntil("she waits there", [] { return Room::Name() == "waiting 0/0"; });
  for (Player player : {ada, bob})
    player.WaitUntil("both are in the match", [] { return GameController::instance && Room::PlayerCount() == 2; }, 60);
}

// A room made without our game, with what a deathmath room shows in the lobby, can be joined and
// played in.
TOUR(QuickJoinAmongStrangers) {
  Player ada = AtLevel(tour, 2);
  tour.Rooms().In(Stranger(tour, ada), [] {
    const NetProperties properties{{"TypeGame", TypeGame::deathmath},
                                   {"IsPartyRoom", false},
                                   {"C0", TypeGame::deathmath},
                                   {"C1", 0},
                                   {"C2", "False"},
                                   {"C3", "False"},
                                   {"C4", 0},
                                   {"C5", "pvp1_island"},
                                   {"NameLevel", "pvp1_island"},
                                   {"EndBrawlfield", true}};
    // Every property is listed as shown, since a search can only go by those that are.
    std::vector<std::string> keys;
    for (const auto& [key, value] : properties) keys.push_back(key);
    Network::CreateRoom({.lobby = "Lobby", .properties = properties, .shownInLobby = keys});
  });
  tour.Wait(1);
  ada.Tap(OnScreen("join").In("deathmath"));
  ada.WaitForSpawn();
}

TOUR(QuickJoin) {
  Player ada = AtLevel(tour, 2), bob = AtLevel(tour, 2);
  const OnScreen freeForAll = OnScreen("join").In("deathmath");
  ada.Tap(freeForAll);
  // Only when she has spawned does he tap, so that there is a room for him to find.
  ada.WaitForSpawn();
  bob.Tap(freeForAll);
  bob.WaitForSpawn();
  EXPECT_EQ(RoomOf(ada), RoomOf(bob));

  // Half a minute on a slow link ends the match, and the lobby says why.
  tour.SetDelay(0.6);
  bob.WaitFor("Lobby/SlowConnection");
  bob.WaitFor("Lobby/LeftForPing", 60);
  // The lobby has told him by now, so the mark that made it do so has to be cleared, or he would
  // be told again.
  EXPECT_FALSE(bob.Ask([] { return settings::isLowPing; }));
}

TOUR(QuickJoinTogether) {
  tour.SetDelay(0.1);
  Player ada = AtLevel(tour, 2), bob = AtLevel(tour, 20, "ru");
  // Neither can find the other's room yet.
  for (Player player : {ada, bob}) player.Tap(OnScreen("join").In("deathmath"));
  // Each may have opened a room for himself, so one of them has to give his up within this time.
  for (Player player : {ada, bob})
    player.WaitUntil("both are in one match", [] { return GameController::instance && Room::PlayerCount() == 2; }, 45);
  for (Player player : {ada, bob}) player.WaitForSpawn();
  bob.Picture("together");
  ada.Tap("pause");
  ada.Tap("Hud/Leave");
  // Bob stays in the match when she leaves, and is told that he waits for others.
  bob.WaitFor("Hud/Waiting");
  bob.Picture("alone in a match");
}

// Ada and Bob sit alone in different modes. After a while she is offered to change over, and lands
// with him.
TOUR(WhoFindsNobodyIsLedToOthersInAnotherMode) {
  Player ada = AtLevel(tour, 20), bob = AtLevel(tour, 20);
  ada.Tap(OnScreen("join").In("deathmath"));
  bob.Tap(OnScreen("join").In("TDM"));
  for (Player player : {ada, bob}) player.WaitForSpawn();
  tour.Pass(40);
  EXPECT_FALSE(ada.Sees("Hud/OtherModes")) << "somebody may still come";
  // The button was not there a moment ago, so this tap has to wait for it to appear.
  ada.Tap("Hud/OtherModes");
  bob.WaitUntil("she is with him", [] { return Room::PlayerCount() == 2; });
  ada.WaitUntil("she plays what he plays", [] { return GameController::IsPlaying(TypeGame::TDM); });
  ada.WaitForSpawn();
}

// Ada is still searching when Bob joins a mode directly; she has to find her way into his match.
TOUR(MatchmakingOnASlowDevice) {
  Player ada = AtLevel(tour, 2), bob = AtLevel(tour, 2);
  ada.Tap("Lobby/FindGame");
  ada.WaitFor("Search/Alone");
  bob.Tap(OnScreen("join").In("deathmath"));
  tour.Pass(40);
  // Asked once and not waited for: she must have arrived within the time that has passed.
  EXPECT_TRUE(ada.Ask([] { return GameController::instance && Room::PlayerCount() == 2; }));
}
