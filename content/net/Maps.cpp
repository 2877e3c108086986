#define CONTENT_PACK START_PACK
#include "content/net/Maps.h"

#include "backend/bundles/AssetBundleTagManager.h"
#include "content/Builder.h"
#include "foundation/Team.h"
#include "net/maps/BoilerManager.h"
#include "net/maps/ManagerPVPLevels.h"

ASSET(MatchSettings, "Settings/Maps/Island") {
  asset.nameScene = "pvp1_island";
  asset.minPlayer = 2;
  for (const Team team : {Team::None, Team::One, Team::Two})
    asset._listTimeRespawnByTeam.push_back({.timeRespawn = {{.timeRound = 0, .timeRespawn = 5}}, .team = team});
}

SceneObject& AddMaps() {
  ManagerPVPLevels& maps = SceneObject::Create("maps").Add<ManagerPVPLevels>();
  const Ref<MatchSettings> island = Resources::Load<MatchSettings>("Settings/Maps/Island");
  maps.listSceneName = {{.type = TypeGame::deathmath, .weight = 1, .settings = {island}}};
  maps.levels = {{.nameLevel = "Island", .nameScene = "pvp1_island", .modeGame = TypeGame::deathmath}};
  maps.object.Add<BoilerManager>().boilerConfig = {{1, 5}, {6, 15}, {16, 99}};
  return maps.object;
}

/// Without the content that every player has, no match is joined.
ASSET(AssetBundleTagConfig, "AssetBundleTagConfig") {
  const std::vector<std::string> common{std::string(AssetBundleTagManager::KEY_TAG_NONE)};
  asset.listGameTypeSettings = {{TypeGame::deathmath, common}};
  asset.listGameSceneSettings = {{"pvp1_island", common}};
}
