// Turns the lists of arenas and modes into what the game loads: match settings for each pair of
// them, the modes that are served with their maps, and the object that knows all levels.
// SettingsPath links the parts: the content group stores each MatchSettings under it, and AddMaps
// loads it from the same path. Modes name their arenas by scene, and FindArena leads from there to
// the arena, whose own name goes into the paths. ServedModes and the tag settings go by
// PlayedModes, while the stored settings cover Modes.
#define CONTENT_PACK START_PACK
#include "content/net/Maps.h"

#include <set>

#include "backend/bundles/AssetBundleTagManager.h"
#include "content/Builder.h"
#include "content/modes/Arena.h"
#include "content/modes/Mode.h"
#include "foundation/Team.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"

namespace {

std::string SettingsPath(const Arena& arena, const Mode& mode) {
  return Join("Settings/Maps/", arena.name, "/", mode.type);
}

// The mode's common rules come first, then those made for each arena with its name in front:
// "Flags" on an arena named Woods becomes "WoodsFlags".
std::vector<std::string> RulesOf(const Arena& arena, const Mode& mode) {
  std::vector<std::string> rules = mode.rules;
  for (const std::string& rule : mode.arenaRules) rules.push_back(arena.name + rule);
  return rules;
}

void SetUpMap(MatchSettings& map, const Arena& arena, const Mode& mode) {
  map.nameScene = arena.scene;
  map.minPlayer = mode.fewestPlayers;
  map.maxPlayer = mode.mostPlayers;
  map.roundTime = mode.roundSeconds;
  map._spectratorMode = mode.isWatchedByTheDead;
  map._victoryPointForEarlyEndGame = mode.killsToWin;
  map.rules = RulesOf(arena, mode);
  // Each team, None included, gets an entry with a single step from second 0, so the same wait
  // holds for the whole round.
  for (const Team team : {Team::None, Team::One, Team::Two})
    map._listTimeRespawnByTeam.push_back(
        {.timeRespawn = {{.timeRound = 0, .timeRespawn = mode.respawnSeconds}}, .team = team});
}

}  // namespace

CONTENT_GROUP() {
  std::set<std::string> scenes;
  for (const Mode& mode : Modes())
    for (const std::string& scene : mode.arenas) {
      // Remembers which scenes some mode uses. The loop below gives settings without a mode in
      // their path to the others, so it has to run after this one.
      scenes.insert(scene);
      const Arena& arena = FindArena(scene);
      content.AddAsset<MatchSettings>(SettingsPath(arena, mode),
                                      [&](MatchSettings& map) { SetUpMap(map, arena, mode); });
    }
  // Where no mode leads, `./play --scene Woods` does.
  for (const Arena& arena : Arenas())
    if (!scenes.contains(arena.scene))
      content.AddAsset<MatchSettings>("Settings/Maps/" + arena.name,
                                      [&](MatchSettings& map) { SetUpMap(map, arena, {}); });
}

std::vector<GameTypeAndSettings> ServedModes() {
  std::vector<GameTypeAndSettings> modes;
  for (const Mode& mode : PlayedModes()) {
    // A new object for each mode, which is why it can be moved into the list at the end of the
    // pass.
    GameModeParameters served{.availableAtLevel = 1, .weight = mode.weight};
    for (const std::string& scene : mode.arenas)
      served.mapSettingsList.push_back({.mapName = scene,
                                        .maxPlayersCount = mode.mostPlayers,
                                        .minPlayersCount = mode.fewestPlayers,
                                        .playerRespawnTime = mode.respawnSeconds});
    modes.push_back({mode.type, std::move(served)});
  }
  return modes;
}

SceneObject& AddMaps() {
  ManagerPVPLevels& maps = SceneObject::Create("maps").Add<ManagerPVPLevels>();
  for (const Mode& mode : Modes()) {
    // A mode without arenas would be a scene entry with nothing to choose from.
    if (mode.arenas.empty()) continue;
    // The reference points into listSceneName and holds until the next entry is added, so it must
    // not be kept beyond this pass.
    SceneInfo& info = maps.listSceneName.emplace_back(SceneInfo{.type = mode.type, .weight = mode.weight});
    for (const std::string& scene : mode.arenas)
      info.settings.push_back(Resources::Load<MatchSettings>(SettingsPath(FindArena(scene), mode)));
  }
  // Training levels are listed apart from the modes, by name and scene and without match settings.
  for (const Arena& arena : PlayedArenas())
    if (arena.isForTraining) maps.levels.push_back({.nameLevel = arena.name, .nameScene = arena.scene});
  maps.object.Add<BoilerManager>().boilerConfig = LevelBands();
  return maps.object;
}

/// Without the content that every player has, no match is joined.
ASSET(AssetBundleTagConfig, "AssetBundleTagConfig") {
  // Each played mode and each played arena gets the same list with a single tag, so a new one is
  // covered as soon as it is among the played ones.
  const std::vector<std::string> common{std::string(AssetBundleTagManager::KEY_TAG_NONE)};
  for (const Mode& mode : PlayedModes()) asset.listGameTypeSettings.push_back({mode.type, common});
  for (const Arena& arena : PlayedArenas()) asset.listGameSceneSettings.push_back({arena.scene, common});
}
