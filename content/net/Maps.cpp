#define CONTENT_PACK START_PACK
#include "content/net/Maps.h"

#include "backend/bundles/AssetBundleTagManager.h"
#include "content/Builder.h"
#include "content/match/Rules.h"
#include "foundation/Team.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"

namespace {

struct ArenaRow {
  const char* name;  // as it is given to AddArenaRules
  const char* scene;
  bool hasRules = true;    // else it is only for free play
  bool isTraining = true;  // else it has buttons of its own in the lobby
};
constexpr ArenaRow arenaRows[] = {{"Island", "pvp1_island"},
                                  {"Hospital", "pvp8_hospital"},
                                  {"Port", "pvp6_port"},
                                  {"Track", "Track", false},
                                  {"City", "Level1", false, false}};

/// Each is played on every arena.
struct ModeRow {
  TypeGame type;
  float weight;  // its chance where the game chooses
  int roundSeconds;
  int killsToWin;
};
constexpr ModeRow modeRows[] = {
    {TypeGame::deathmath, 1, 240, 20}, {TypeGame::TDM, 1, 300, 40}, {TypeGame::normal, 0, 0, 0}};

constexpr int fewestPlayers = 2, mostPlayers = 10;
constexpr float respawnSeconds = 5;

bool IsPlayed(const ArenaRow& arena, const ModeRow& mode) { return arena.hasRules || mode.type == TypeGame::normal; }

std::string SettingsPath(const ArenaRow& arena, const ModeRow& mode) {
  return Join("Settings/Maps/", arena.name, "/", mode.type);
}

void SetUpMap(MatchSettings& map, const ArenaRow& arena, const ModeRow& mode) {
  map.nameScene = arena.scene;
  map.minPlayer = fewestPlayers;
  map.maxPlayer = mostPlayers;
  map.roundTime = mode.roundSeconds;
  map._victoryPointForEarlyEndGame = mode.killsToWin;
  map.rules = RulesOf(arena.name, mode.type);
  for (const Team team : {Team::None, Team::One, Team::Two})
    map._listTimeRespawnByTeam.push_back(
        {.timeRespawn = {{.timeRound = 0, .timeRespawn = respawnSeconds}}, .team = team});
}

}  // namespace

CONTENT_GROUP() {
  for (const ArenaRow& arena : arenaRows)
    for (const ModeRow& mode : modeRows)
      if (IsPlayed(arena, mode))
        content.AddAsset<MatchSettings>(SettingsPath(arena, mode),
                                        [&](MatchSettings& map) { SetUpMap(map, arena, mode); });
}

std::vector<std::string> MapScenes() {
  std::vector<std::string> scenes;
  for (const ArenaRow& arena : arenaRows)
    if (arena.isTraining) scenes.emplace_back(arena.scene);
  return scenes;
}

std::vector<GameTypeAndSettings> ServedModes() {
  std::vector<GameTypeAndSettings> modes;
  for (const ModeRow& mode : modeRows) {
    GameModeParameters served{.availableAtLevel = 1, .weight = mode.weight};
    for (const ArenaRow& arena : arenaRows)
      if (IsPlayed(arena, mode))
        served.mapSettingsList.push_back({.mapName = arena.scene,
                                          .maxPlayersCount = mostPlayers,
                                          .minPlayersCount = fewestPlayers,
                                          .playerRespawnTime = respawnSeconds});
    modes.push_back({mode.type, std::move(served)});
  }
  return modes;
}

/// No player is led there: `./play --scene Loot` opens it.
ASSET(MatchSettings, "Settings/Maps/Loot") { SetUpMap(asset, {"Loot", "Loot"}, {TypeGame::TestScene, 0, 0, 0}); }
ASSET(MatchSettings, "Settings/Maps/Range") { SetUpMap(asset, {"Range", "Range"}, {TypeGame::TestScene, 0, 0, 0}); }

ASSET(MatchSettings, "Settings/Maps/Woods") { SetUpMap(asset, {"Woods", "Woods"}, {TypeGame::Brawlfields, 0, 0, 0}); }

ASSET(MatchSettings, "Settings/Maps/Tutorial") {
  SetUpMap(asset, {"Tutorial", "Tutorial"}, {TypeGame::Tutorial, 0, 0, 0});
}

SceneObject& AddMaps() {
  ManagerPVPLevels& maps = SceneObject::Create("maps").Add<ManagerPVPLevels>();
  for (const ModeRow& mode : modeRows) {
    SceneInfo& info = maps.listSceneName.emplace_back(SceneInfo{.type = mode.type, .weight = mode.weight});
    for (const ArenaRow& arena : arenaRows)
      if (IsPlayed(arena, mode)) info.settings.push_back(Resources::Load<MatchSettings>(SettingsPath(arena, mode)));
  }
  for (const ArenaRow& arena : arenaRows)
    if (arena.isTraining) maps.levels.push_back({.nameLevel = arena.name, .nameScene = arena.scene});
  maps.listSceneName.push_back({.type = TypeGame::TestScene,
                                .settings = {Resources::Load<MatchSettings>("Settings/Maps/Loot"),
                                             Resources::Load<MatchSettings>("Settings/Maps/Range")}});
  maps.listSceneName.push_back(
      {.type = TypeGame::Tutorial, .settings = {Resources::Load<MatchSettings>("Settings/Maps/Tutorial")}});
  maps.object.Add<BoilerManager>().boilerConfig = LevelBands();
  return maps.object;
}

/// Without the content that every player has, no match is joined.
ASSET(AssetBundleTagConfig, "AssetBundleTagConfig") {
  const std::vector<std::string> common{std::string(AssetBundleTagManager::KEY_TAG_NONE)};
  for (const ModeRow& mode : modeRows) asset.listGameTypeSettings.push_back({mode.type, common});
  for (const ArenaRow& arena : arenaRows) asset.listGameSceneSettings.push_back({arena.scene, common});
}
