/*
 * Sets up matches, from a bare plain for one game to several games in one room. The scene comes
 * first, by OpenMatch or OpenLevel, since JoinMatch needs the GameController in it to hold the new
 * character. JoinOffline keeps this order for a lone player. TestMatch gathers its games in a
 * room, opens the match in each and then joins in each, and keeps the view ids by which Player
 * finds the copies.
 */
#include "support/TestMatch.h"

#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/physics/Collider.h"
#include "foundation/storage/settings.h"
#include "match/teams/PlayerSpawnPointsManager.h"
#include "match/teams/SpawnPointChief.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/party/ConnectPartyController.h"
#include "support/TestCatalogue.h"

void OpenMatch(TypeGame type) {
  MountContent();
  OpenCatalogue();
  SceneObject& ground = SceneObject::Create("ground");
  // The box is 2 high around its centre at -1, so its top lies at 0.
  ground.SetPosition({0, -1, 0});
  ground.Add<BoxCollider>().SetSize({1000, 2, 1000});

  SpawnPointGroup points;
  for (int i = 0; i < 8; ++i) points.listPoints.push_back({{i * 10.0f, 0.1f, 0}, Quaternion::Identity});
  SceneObject& spawns = SceneObject::Create("spawn points");
  // Switched off while its lists are filled, so that the chief does not become active without
  // points.
  spawns.SetActive(false);
  SpawnPointChief& chief = spawns.Add<SpawnPointChief>();
  chief.deathMatchSpawnPoints = chief.redTeamSpawnPoints = chief.blueTeamSpawnPoints = {points};
  spawns.SetActive(true);

  SceneObject& match = SceneObject::Create("match");
  match.Add<NetView>().number = 1;
  GameController& controller = match.Add<GameController>();
  controller.curTypeGame = type;
  controller.typeGameWithFlag = {TypeGame::TDM};
}

void OpenLevel(const std::string& scene) {
  OpenCatalogue();
  Scenes::Load(scene);
  Steps(2);
}

PlayerBehavior& JoinMatch() {
  GameController& match = *GameController::instance;
  match.myPlayer = Network::Create("RealPlayer", PlayerBehavior::ParkingPlace, Quaternion::Identity);
  match.playerScript = match.myPlayer->Find<PlayerBehavior>();
  return *match.playerScript;
}

template <typename Open>
static PlayerBehavior& JoinOffline(const Open& open) {
  // Both are set before the scene opens, so that what starts in it already finds itself offline.
  settings::SetOfflineMode(true);
  Network::SetOffline(true);
  open();
  PlayerBehavior& player = JoinMatch();
  Steps(2);
  player.resetLocal();  // he may have come by air
  return player;
}

PlayerBehavior& PlayOffline(TypeGame type) {
  return JoinOffline([=] { OpenMatch(type); });
}

PlayerBehavior& PlayOffline(const std::string& scene) {
  return JoinOffline([&] { OpenLevel(scene); });
}

// The members are numbers of games, and their ids follow from them: game 2 is "p2". Each member
// gets the whole list, itself included. The 60 frames at the end are two seconds for the
// properties to reach the others.
void FormParty(TestRooms& games, const std::vector<int>& members, int number) {
  std::vector<std::string> ids;
  for (const int member : members) ids.push_back(Join("p", member));
  for (const int member : members)
    games.In(member, [&] {
      ConnectPartyController::Instance().listGroupPlayerId = ids;
      NetPlayer::Me().Set(std::string(PlayerPropsKeys::playerId), Join("p", member));
      NetPlayer::Me().Set(std::string(PlayerPropsKeys::partyId), number);
    });
  games.Step(60, 1 / 30.0);
}

TestMatch::TestMatch(int games, TypeGame type) : TestRooms(games) {
  Gather();
  // One game sets the type for the room, and the steps after it let the others hear of it before
  // they open their match.
  In(0, [&] { Room::Set("TypeGame", type); });
  Step(2);
  for (int game = 0; game < games; ++game)
    In(game, [&] {
      settings::SetOfflineMode(false);
      OpenMatch(type);
    });
  // A loop of its own: each game has its match open before the first character is created, so that
  // none arrives where there is no match yet.
  for (int game = 0; game < games; ++game) _views.push_back(Ask(game, [] { return JoinMatch().viewId(); }));
  Step(3);
}

void TestMatch::SpawnAll() {
  for (int game = 0; game < std::ssize(_views); ++game)
    In(game, [&] {
      PlayerBehavior& me = *PlayerBehavior::MyPlayer();
      me.SpawnPointsManager()->SpawnPoints = {
          // A list with a single point leaves no choice. The factor 5 spreads the games: they get
          // the points 5, 2, 7, 4, 1, 6, 3 and 0, and the ninth would share the first one's.
          SpawnPointChief::instance->GetAllActualSpawnPoints(me)[(game + 1) * 5 % 8]};
      me.resetLocal();
    });
  Seconds(1);
}
