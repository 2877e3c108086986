/*
 * Brings several games of one process into the same room and has each play rounds on a plain, so
 * that a test can place players, score kills and read results. The constructor lets the games
 * enter one after another, game 0 first, because it creates the room that the others join. A game
 * builds its own map, match and managers in the handler that runs once it is in the room. Whatever
 * touches a game's state goes through In or Ask.
 */
#include "support/TestRounds.h"

#include "backend/ZAVServer.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/storage/settings.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/deathmatch/GameTypeStategy.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/PVPManager.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/sync/NetGroupManager.h"

namespace {

// Filled by the handler that AddRoundManagers registers and read through Ask, so that Result and
// EndedRounds see only the rounds of the game they ask.
thread_local std::vector<MatchResultParams> roundResults;

void AddTestMap(const TestRounds::Map& map) {
  MatchSettings& settings = Resources::Create<MatchSettings>("the plain's settings");
  settings.nameScene = "plain";
  settings.roundTime = map.roundTime;
  settings._victoryPointForEarlyEndGame = map.pointsToWin;
  if (!map.rule.empty()) settings.rules = {map.rule};
  SceneObject::Create("maps").Add<ManagerPVPLevels>().listSceneName = {{map.type, 1, {settings}}};
}

void AddRoundManagers() {
  SceneObject& managers = SceneObject::Create("managers");
  // Inactive while its parts are added, so that they become active together, when all are there
  // and the view has its number.
  managers.SetActive(false);
  managers.Add<NetView>().number = 2;
  managers.Add<PVPManager>();
  managers.Add<GameTypeStategy>();
  managers.Add<GameTypeRulesController>();
  managers.Add<NetGroupManager>();
  managers.SetActive(true);
  Room::playerLeft.Add(managers,
                       [](NetPlayer& player) { GameController::instance->removePlayerWithID(player.Number()); });
  DefaultGameMode::OnRoundEndResultParams.Add(managers, [](const auto& result) { roundResults.push_back(result); });
}

}  // namespace

// The absent games exist from the start but do not enter: with 2 games and 1 absent, game 2 stays
// outside until a test calls Enter(2).
TestRounds::TestRounds(int games, Map map, int absent) : TestRooms(games + absent), _map(std::move(map)) {
  for (int game = 0; game < games; ++game) Enter(game);
  Seconds(5);
}

void TestRounds::Enter(int game, std::optional<int> playerOf) {
  In(game, [&] {
    Random::Shared().Seed(game + 1);
    settings::SetOfflineMode(false);
    // Enter(2, 0) gives game 2 the id "p0" of game 0, but its nick is still "Player 2".
    ZAVServer::idPlayer = Join("p", playerOf.value_or(game));
    NetPlayer::Me().Set("playerId", ZAVServer::idPlayer);
    NetPlayer::Me().Set("nick", Join("Player ", game));
    Network::Connect("test");
  });
  // Three frames of 1/20 s, and four delays on top, which are two round trips, since the delay
  // counts each way.
  Seconds(0.15 + 4 * delay);
  In(game, [&] {
    ASSERT_TRUE(game == 0 ? Network::CreateRoom({.name = "room"}) : Network::JoinRoom("room"));
    // No frame passes between the request and this handler, since both belong to one action and
    // time passes only in Step.
    Network::roomJoined.Add(SceneObject::Create("way in"), [this, game] {
      if (game == 0) Room::Set({{"TypeGame", _map.type}, {"NameLevel", "plain"}});
      MountContent();
      AddTestMap(_map);
      OpenMatch(_map.type);
      if (_map.level) _map.level();
      AddRoundManagers();
      JoinMatch().FirstSpawn(0);
      GameController::instance->CurrentGameMode().StartRound();
    });
  });
  Seconds(0.15 + 4 * delay);
}

// Looks in the game that runs, so it belongs inside In or Ask. It goes by id: a game that entered
// with another's id is found under that one.
PlayerBehavior& TestRounds::Player(int ofGame) {
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player->GetIdParticipant() == Join("p", ofGame)) return *player;
  throw std::runtime_error(Join("player ", ofGame, " has no character here"));
}

void TestRounds::Put(int game, Vector3 place) {
  In(game, [&] { PlayerBehavior::MyPlayer()->object.SetPosition(place); });
}

void TestRounds::Score(int killer, int victim) {
  In(victim, [&] {
    if (TDMManager::instance) TDMManager::instance->KillPlayer(Player(victim), Player(killer).localTeam());
    else DeathMatchController::instance->KillPlayer(Player(victim), Player(killer));
  });
}

int TestRounds::Points(int inGame, const std::string& participant) {
  return Ask(inGame, [&] { return VictoryPointManager::Instance().GetVictoryPoint(participant); });
}

// Before the first round has ended the result is None, so that a test may ask at any time.
MatchResultParams TestRounds::Result(int game) {
  return Ask(game, [] {
    return roundResults.empty() ? MatchResultParams{.matchResult = TDMResult::None} : roundResults.back();
  });
}

int TestRounds::EndedRounds(int game) {
  return Ask(game, [] { return static_cast<int>(roundResults.size()); });
}
