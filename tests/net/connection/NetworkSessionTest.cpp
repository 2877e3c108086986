/*
 * Plays the ways into a match, out of it and back after a broken link, with whole games on a test
 * server. Sessions gives each game a lobby, one small map and a loading screen, then connects it.
 * The tests start a match through NetworkSession, disturb link or server for some simulated
 * seconds, and compare session state, active scene and number of characters. The last ones look at
 * room filters and at the properties of rooms and players, for which plain TestRooms will do.
 */
#include "backend/loading/SceneLoadBar.h"
#include "engine/core/Scenes.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/settings.h"
#include "match/rounds/PVPManager.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/NetPlayerProps.h"
#include "net/properties/PlayerPropsKeys.h"
#include "support/TestCars.h"
#include "world/city/ManagerPreloadingSectors.h"
#include "world/city/ParametersLevel.h"

namespace {

/// Games with all that leads from the lobby into a match on the map "Arena".
class Sessions : public TestRooms {
 public:
  explicit Sessions(int games) : TestRooms(games) {
    // Each game is set up and stepped before it connects, so the session, maps and lobby exist by
    // the time it is told of the connection.
    for (int game = 0; game < games; ++game) In(game, Prepare);
    Step(3);
    for (int game = 0; game < games; ++game) In(game, [] { NetworkSession::instance->OnConnectToNet(); });
    Step(3);
  }

  // Time here is counted in steps, 60 to a second.
  void Seconds(double seconds) { Step(static_cast<int>(seconds * 60)); }
  NetworkSessionState State(int game) {
    return Ask(game, [] { return NetworkSession::instance->sessionState; });
  }
  std::string Scene(int game) {
    return Ask(game, [] { return std::string(Scenes::Active()); });
  }
  bool IsCovered(int game) {
    return Ask(game, [] { return SceneLoadBar::instance->object.IsActive(); });
  }
  int Characters(int game) {
    // Copies of other players count too, so two players who see each other give 2 in both games. A
    // copy left behind after a reconnect would show up as one too many.
    return Ask(game, [] { return static_cast<int>(Scenes::FindAll<PlayerBehavior>(Among::All).size()); });
  }

 private:
  static void Prepare() {
    MountContent();
    // The scene is built when it is loaded, so each match starts with fresh managers.
    Scenes::Register("Arena", [] {
      OpenMatch();
      SceneObject& managers = SceneObject::Create("managers");
      managers.Add<PVPManager>();
      managers.Add<ParametersLevel>();
      managers.Add<ManagerPreloadingSectors>();
    });
    MatchSettings& map = Resources::Create<MatchSettings>("Arena's settings");
    map.nameScene = "Arena";
    // Two places make a full match of the two games most tests use.
    map.maxPlayer = 2;
    // The map is listed for this one type of game. A room that names it with another type has no
    // match to offer.
    SceneObject::Create("maps").Add<ManagerPVPLevels>().listSceneName = {{TypeGame::deathmath, 1, {map}}};
    SceneObject::Create("session").Add<NetworkSession>();
    AddLoadBar();
    // The lobby is loaded last, when the session and its loading screen are already there.
    Scenes::Load("Lobby");
  }

  static void AddLoadBar() {
    SceneObject& screen = SceneObject::Create("loading screen");
    // Kept inactive until the bar and its picture are assigned.
    screen.SetActive(false);
    SceneLoadBar& bar = screen.Add<SceneLoadBar>();
    bar.loadingTexture = SceneObject::Create("bar", &screen).Add<Sprite>();
    bar.listLoadScreens = {SceneObject::Create("picture", &screen)};
    screen.SetActive(true);
  }
};

TEST(NetworkSession, PlayersFindEachOtherAndComeBackAfterABrokenLink) {
  Sessions games(2);
  EXPECT_EQ(games.State(0), NetworkSessionState::Lobby);
  games.In(0, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::deathmath); });  // there is none, so it makes one
  // The first game needs time to make its room, or the second would find none and make another.
  games.Seconds(4);
  games.In(1, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::deathmath); });
  games.Seconds(4);
  for (int game : {0, 1}) {
    EXPECT_EQ(games.State(game), NetworkSessionState::Game);
    EXPECT_EQ(games.Scene(game), "Arena");
    EXPECT_EQ(games.Characters(game), 2);
  }

  games.In(1, [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    // Place, health and points are set to values that a new character would not have by chance, so
    // finding them again shows that they were restored.
    me.object.SetPosition({33, 0.1f, 7});
    me.SetHealth(42);
    me.SetPoints(5);
    NetworkSession::instance->expectedUsers = {"a friend who has left"};  // needs no place any more
  });
  games.LoseLink(1);
  // A few steps are enough for the server to drop him: the other game sees one character, and he
  // himself is already trying to return.
  games.Step(5);
  EXPECT_TRUE(games.Ask(1, NetworkSession::IsReconnect));
  EXPECT_EQ(games.Characters(0), 1);
  games.LoseLink(1);  // again, before he is back
  // Waits frame by frame, for 6 seconds at most, so that the next check sees him in the first
  // moment after his return and not once he has had time to fall.
  for (int frame = 0; frame < 360 && games.Ask(1, NetworkSession::IsReconnect); ++frame) games.Step();
  games.In(1, [] { EXPECT_LT(PlayerBehavior::MyPlayer()->object.Position().y, 0.3f) << "on the ground at once"; });
  games.Seconds(2);
  EXPECT_FALSE(games.Ask(1, NetworkSession::IsReconnect));
  for (int game : {0, 1}) EXPECT_EQ(games.Characters(game), 2);
  games.In(1, [] {
    const PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    EXPECT_LT(Distance(me.object.Position(), {33, 0, 7}), 1);
    EXPECT_EQ(me.health(), 42);
    EXPECT_EQ(me.Points(), 5);
    // He must be listed once. An entry left from before the break would make it three.
    EXPECT_EQ(GameController::instance->listPlayers.size(), 2u);
  });
}

TEST(NetworkSession, WhoComesBackDoesNotFollowHisCarOutOfTheWorld) {
  Sessions games(1);
  games.In(0, [] { NetworkSession::instance->CreateNewRoom(TypeGame::deathmath); });
  games.Seconds(4);
  games.In(0, [] { AskForSeat(ParkCar("_car_van", {20, 0, 0})); });
  games.Seconds(1);
  // Without a seat in the car the rest would show nothing, so the test ends here if he has none.
  games.In(0, [] { ASSERT_TRUE(PlayerBehavior::MyPlayer()->CurrentCar()); });
  games.LoseLink(0);
  games.Seconds(1);
  // The car is moved to the hiding place while his link is away. If he were put back where his car
  // is, he would end up there too.
  games.In(0, [] { CarOfView().object.SetPosition(EntityBehavior::HidingPlace); });
  games.Seconds(9);
  games.In(0, [] { EXPECT_GT(PlayerBehavior::MyPlayer()->object.Position().y, -1); });
}

TEST(NetworkSession, WhoLeavesRightAfterComingBackTakesNothingIntoTheNextMatch) {
  Sessions games(1);
  const auto play = [&] {
    games.In(0, [] { NetworkSession::instance->CreateNewRoom(TypeGame::deathmath); });
    games.Seconds(4);
    ASSERT_EQ(games.State(0), NetworkSessionState::Game);
  };
  play();
  games.LoseLink(0);
  // The session needs a moment to notice the loss. Otherwise the loop below could end at once,
  // before any reconnect had begun.
  games.Seconds(0.5);
  for (int frame = 0; frame < 900 && games.Ask(0, NetworkSession::IsReconnect); ++frame) games.Step();
  ASSERT_EQ(games.State(0), NetworkSessionState::Game);

  int gatherings = 0;
  games.In(0, [&] {
    // Counts how often the session says that all players have been created. It is added after the
    // return, so the first match's own call is not in the count.
    NetworkSession::OnCreateAllPlayer.Add(*NetworkSession::instance, [&] { ++gatherings; });
    NetworkSession::instance->LeaveRoom(true);
  });
  games.Seconds(4);
  EXPECT_EQ(games.Scene(0), "Lobby");
  // He left right after his return, and a call still waiting from that match must not arrive in
  // the lobby.
  EXPECT_EQ(gatherings, 0);
  play();
  // Exactly one, from the new match. Two would mean that something of the old one had been carried
  // over.
  EXPECT_EQ(gatherings, 1);
}

TEST(NetworkSession, GivesUpAMatchAfterSixTriesAndFindsAReturningServer) {
  Sessions games(1);
  games.In(0, [] { NetworkSession::instance->CreateNewRoom(TypeGame::deathmath); });
  games.Seconds(4);
  ASSERT_EQ(games.State(0), NetworkSessionState::Game);
  games.StopServer();
  // Just before the last try is over it still counts as reconnecting. Three seconds later it has
  // given up and is in the lobby.
  games.Seconds(18.5);
  EXPECT_TRUE(games.Ask(0, NetworkSession::IsReconnect));
  games.Seconds(3);
  EXPECT_FALSE(games.Ask(0, NetworkSession::IsReconnect));
  EXPECT_EQ(games.Scene(0), "Lobby");
  games.StartServer();
  // Nobody asks it to connect again: the session itself has to notice that the server is back.
  games.Seconds(11);
  EXPECT_EQ(games.State(0), NetworkSessionState::Lobby);
  EXPECT_TRUE(games.Ask(0, Network::IsReady));
}

TEST(NetworkSession, RestartedServicesCostAMatchAPause) {
  Sessions games(2);
  games.In(0, [] { NetworkSession::instance->CreateNewRoom(TypeGame::deathmath); });
  games.Seconds(4);
  games.In(1, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::deathmath); });
  games.Seconds(4);
  // A value that only the room holds. If it is still 7 afterwards, the match went on and was not
  // begun anew.
  games.In(0, [] { NetworkSession::SetCustomProperties(TypeCustomProperties::IndexRound, 7); });
  games.Seconds(1);
  const auto room = [] { return std::string(Room::Name()); };
  // The name is compared later, so that two players who meet in a new room do not pass for a match
  // that was kept.
  const std::string name = games.Ask(1, room);
  games.StopServer();
  games.Seconds(4);
  games.StartServer();
  // Both have lost their link at the same time, so no player was left in the room to hold it for
  // the other.
  games.Seconds(10);
  for (int game : {0, 1}) {
    EXPECT_EQ(games.State(game), NetworkSessionState::Game);
    EXPECT_EQ(games.Characters(game), 2);
    EXPECT_EQ(games.Ask(game, room), name);
    games.In(game, [] {
      EXPECT_EQ(NetworkSession::GetCustomProperties<int>(TypeCustomProperties::IndexRound), 7);
      EXPECT_FALSE(NetworkSession::IsReconnect());
    });
  }
}

TEST(NetworkSession, IsBackInItsMatchWhenTheLinkWasAwayForTwelveSeconds) {
  Sessions games(2);
  games.In(0, [] { NetworkSession::instance->CreateNewRoom(TypeGame::deathmath); });
  games.Seconds(4);
  games.In(1, [] { NetworkSession::instance->JoinRandomRoom(TypeGame::deathmath); });
  games.Seconds(4);
  games.SetOnline(1, false);
  // Unlike LoseLink, this keeps him from connecting for the whole time, so early tries must fail
  // without ending the match for him.
  games.Seconds(12);
  games.SetOnline(1, true);
  games.Seconds(8);
  EXPECT_EQ(games.State(1), NetworkSessionState::Game);
  // Two, so his character is there again and the old one is not left beside it.
  EXPECT_EQ(games.Characters(0), 2);
}

TEST(NetworkSession, ALinkThatBreaksOnTheWayIntoAMatchLeadsBackToTheLobby) {
  Sessions games(1);
  games.In(0, [] { NetworkSession::instance->CreateNewRoom(TypeGame::deathmath); });
  while (games.Scene(0) != "LoadingGame") games.Step();
  // The loop above stops at the first step in the loading scene, so the link breaks after the
  // lobby has gone and before the map is there.
  games.LoseLink(0);
  games.Seconds(2);
  EXPECT_EQ(games.Scene(0), "Lobby");
  EXPECT_EQ(games.State(0), NetworkSessionState::Lobby);
  // The loading screen was up when the link broke, and must not stay over the lobby.
  EXPECT_FALSE(games.IsCovered(0));
}

TEST(NetworkSession, LeavesARoomWithoutAMatchToPlay) {
  Sessions games(2);
  games.In(0,
           [] { NetworkSession::instance->SetEnabled(false); });  // as while another part of the game leads into rooms
  // One room is marked as ended, one names a level that does not exist and one has no properties.
  // The fourth names a scene that is no map of a match, and the last has a known map with a type
  // it is not listed for.
  const NetProperties rooms[] = {{{"NameLevel", "Arena"}, {"EndBrawlfield", true}},
                                 {{"NameLevel", "../Unknown"}},
                                 {},
                                 {{"NameLevel", "LoadingGame"}, {"TypeGame", TypeGame::deathmath}},
                                 {{"NameLevel", "Arena"}, {"TypeGame", TypeGame::Brawlfields}}};
  for (const NetProperties& properties : rooms) {
    games.In(0, [&] { Network::CreateRoom({.name = "room", .properties = properties}); });
    games.Step(5);
    EXPECT_TRUE(games.Ask(0, Room::IsJoined));
    // Asking to join succeeds, as the room itself exists. The session has to leave it again once
    // it is inside.
    EXPECT_TRUE(games.Ask(1, [] { return NetworkSession::instance->JoinRoomName("room"); }));
    games.Step(10);
    EXPECT_FALSE(games.Ask(1, Room::IsJoined));
    // It has left the room but not the server, so it can look for another one at once.
    EXPECT_TRUE(games.Ask(1, Network::IsReady));
    EXPECT_EQ(games.State(1), NetworkSessionState::Lobby);
    // The room must be gone before the next round of the loop, which makes one of the same name.
    games.In(0, Network::LeaveRoom);
    games.Step(5);
  }
}

TEST(NetworkSession, PlaysAloneAndThenWithOthersAgain) {
  Sessions games(1);
  games.In(0, [] { NetworkSession::instance->PlayOffline("Arena"); });
  games.Seconds(4);
  EXPECT_EQ(games.Scene(0), "Arena");
  EXPECT_EQ(games.Characters(0), 1);
  // Playing alone needs no link, so the one it had in the lobby has been closed.
  EXPECT_EQ(games.Server().LinkCount(), 0);
  games.In(0, [] { NetworkSession::instance->LeaveRoom(true); });
  games.Seconds(4);
  EXPECT_EQ(games.Scene(0), "Lobby");
  EXPECT_EQ(games.Server().LinkCount(), 1);
}

GAME_TEST(NetworkSession, AsksForRoomsLikeThis) {
  settings::isTestScene = true;
  // The texts are compared as they are, down to the two blanks before a single level. C0 is the
  // number of the game type.
  EXPECT_EQ(NetworkSession::Filter(TypeGame::TDM, {"Level1"}, 0),
            R"(C0 = 16 AND C1 = 0 AND C2 = "True" AND C3 = "False" AND C4 <= 1 AND C5 =  "Level1")");
  // Without a value the C1 condition is left out altogether, and several levels become a bracketed
  // choice.
  EXPECT_EQ(NetworkSession::Filter(TypeGame::Brawlfields, {"Level1", "pvp6_port"}, std::nullopt),
            R"(C0 = 65536 AND C2 = "True" AND C3 = "True" AND C4 <= 1 AND ( C5 = "Level1" OR C5 = "pvp6_port" ))");
}

TEST(NetworkSession, PropertiesOfTheRoom) {
  TestRooms rooms(2);
  rooms.In(0, [] {
    // Before there is a room the call has no effect, and reading gives the zero of the type asked
    // for.
    NetworkSession::SetCustomProperties(TypeCustomProperties::IndexRound, 1);
    EXPECT_EQ(NetworkSession::GetCustomProperties<int>(TypeCustomProperties::IndexRound), 0) << "there is no room";
  });
  rooms.Gather();
  rooms.In(0, [] {
    NetworkSession::SetCustomProperties(TypeCustomProperties::StartRoundTime, 2.5);
    NetworkSession::SetCustomProperties(TypeCustomProperties::PVPChestCooldown, "0$1$1");
  });
  rooms.Step(2);
  rooms.In(1, [] {
    EXPECT_EQ(NetworkSession::GetCustomProperties<double>(TypeCustomProperties::StartRoundTime), 2.5);
    // A stored double is not converted: asking for an int gives 0, just as if the key were
    // missing.
    EXPECT_EQ(NetworkSession::GetCustomProperties<int>(TypeCustomProperties::StartRoundTime), 0) << "another type";
    // This game did not create the room, and its removal has no effect there: the first game still
    // finds the key at the end.
    NetworkSession::RemoveKeyCustomProperties(TypeCustomProperties::PVPChestCooldown);
  });
  // Writing an empty value removes the key, so ContainsKey is false afterwards.
  rooms.In(0, [] { NetworkSession::SetCustomProperties(TypeCustomProperties::StartRoundTime, {}); });
  rooms.Step(2);
  rooms.In(0, [] {
    EXPECT_FALSE(NetworkSession::ContainsKey(TypeCustomProperties::StartRoundTime));
    EXPECT_TRUE(NetworkSession::ContainsKey(TypeCustomProperties::PVPChestCooldown));
  });
}

TEST(NetPlayerProps, TellWhatAPlayerQueued) {
  TestRooms rooms(2);
  rooms.In(0, [] {  // before any room
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::nickname, "Bo");
    // The later value for the same key replaces the queued one, so the others get to see "Ann".
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::nickname, "Ann");
    NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::carWeAreInId, 7);
  });
  rooms.Gather();
  // Until this call the values wait with the player, even across the joining of a room.
  rooms.In(0, [] { NetPlayer::Me().SendQueued(); });
  rooms.Step(2);
  rooms.In(1, [] {
    const Ref<NetPlayer> player = Room::Player(1);
    const NetPlayerProps props(player->All(), nullptr);
    EXPECT_EQ(props.nickname, "Ann");
    EXPECT_EQ(props.carWeAreInId, 7);
    // He never set a party, so the default of -1 is read.
    EXPECT_EQ(props.partyId, -1);

    const auto vehicle = [&] { return NetPlayerExtentions::GetValueByKey(player, PlayerPropsKeys::carWeAreInId, -1); };
    EXPECT_EQ(vehicle(), 7);
    // In offline mode the given default is returned, although the property is still 7.
    settings::SetOfflineMode(true);
    EXPECT_EQ(vehicle(), -1);
  });
}

}  // namespace
