/*
 * Keeps the online maps by game type and answers which of them can be played, drawn or shown. Wake
 * leaves one lasting instance, and Start then writes the server's values over the authored ones,
 * so a draw before Start still uses authored weights. Game types are looked up in listSceneName
 * and the entries for the choice of maps in levels; nameScene links the two. The random choices
 * filter first and have a fallback for when nothing is left.
 */
#include "net/maps/ManagerPVPLevels.h"

#include <algorithm>

#include "backend/bundles/AssetBundleTagManager.h"
#include "backend/config/JSONGameSettingsStorage.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "engine/picture/Texture.h"
#include "foundation/CityScene.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/SaveAndLoad.h"
#include "net/connection/NetworkSession.h"
#include "progression/levels/LevelManager.h"

DESCRIBE_RECORD(SceneInfo) {
  FIELD(type);
  FIELD(weight);
  FIELD(settings);
}
DESCRIBE_RECORD(LevelsInfo) {
  FIELD(nameLevel);
  FIELD(nameScene).Required().Term("PVP_map_info/");
  FIELD(nameTextureForButton);
  FIELD(placeInScroll);
  FIELD(modeGame);
}
DESCRIBE_RECORD(MapPopularitySetting) {
  FIELD(maxPercent);
  FIELD(message);
  FIELD(popularity);
}
DESCRIBE(ManagerPVPLevels, Component) {
  FIELD(listSceneName);
  FIELD(levels);
  FIELD(mapPopularitySettings);
}

thread_local Ref<ManagerPVPLevels> ManagerPVPLevels::instance;

// A map counts if it asks for this band or a lower one: band 2 admits maps that need 0, 1 or 2,
// but not 3. It reads the field that Start has filled, not the server's settings.
bool SceneInfo::ContainsMapWithBoiler(int boiler) const {
  return std::ranges::any_of(settings, [&](const auto& map) { return map->neededBoilerToPlay <= boiler; });
}

std::string LevelsInfo::localizedName() const { return ScriptLocalization::Get("PVP_map_info/" + nameScene); }

std::string LevelsInfo::ShownName() const { return localizedName().empty() ? nameLevel : localizedName(); }

Ref<Texture> LevelsInfo::Preview() const {
  return Resources::Load<Texture>(nameTextureForButton.empty() ? "Map/" + nameScene
                                                               : "Textures/LevelPreview/" + nameTextureForButton);
}

void ManagerPVPLevels::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  // This is the last index rather than the count: 12 levels store 11, and none store -1.
  Save::SaveInt("PVPmapsCount", static_cast<int>(levels.size()) - 1);
}

/// What the server's game settings say takes the place of what was authored.
void ManagerPVPLevels::Start() {
  for (SceneInfo& info : listSceneName) {
    // A weight of 0 or less leaves the authored one in force, so the server's settings cannot take
    // a type out of the draw this way.
    if (const float weight = JSONGameSettingsStorage::GetWeightGameMode(info.type); weight > 0) info.weight = weight;
    for (const Ref<MatchSettings>& map : info.settings) {
      // Without an entry for the map each getter returns the field itself, and the assignment
      // changes nothing. The settings are shared by reference, so an asset listed under two types
      // ends up with the values of the later one.
      map->minPlayer = map->GetMinPlayerFromJSON(info.type);
      map->maxPlayer = map->GetMaxPlayerFromJSON(info.type);
      map->neededBoilerToPlay = map->GetNeededBoilerToPlayFromJSON(info.type);
    }
  }
}

// --- Maps of a game type ---

const SceneInfo* ManagerPVPLevels::Find(TypeGame type) const {
  const auto found = std::ranges::find(listSceneName, type, &SceneInfo::type);
  // The pointer leads into listSceneName and holds only until that list is changed.
  return found == listSceneName.end() ? nullptr : &*found;
}

Ref<MatchSettings> ManagerPVPLevels::GetMatchSettings(TypeGame typeGame, std::string_view nameScene) const {
  if (const SceneInfo* info = Find(typeGame))
    for (const Ref<MatchSettings>& map : info->settings)
      if (map->nameScene == nameScene) return map;
  return nullptr;
}

Ref<MatchSettings> ManagerPVPLevels::MatchSettingsOfRoom() {
  if (!instance) return nullptr;
  return instance->GetMatchSettings(NetworkSession::GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame),
                                    NetworkSession::GetCustomProperties<std::string>(TypeCustomProperties::NameLevel));
}

// A known type without maps gives an empty list, which callers can tell from the missing value for
// an unknown type.
std::optional<std::vector<std::string>> ManagerPVPLevels::GetNameScenes(TypeGame typeGame) const {
  const SceneInfo* info = Find(typeGame);
  if (!info) return std::nullopt;
  std::vector<std::string> names;
  for (const Ref<MatchSettings>& map : info->settings) names.push_back(map->nameScene);
  return names;
}

std::vector<std::string> ManagerPVPLevels::ScenesForPlayer(TypeGame game) const {
  std::vector<std::string> scenes;
  if (const SceneInfo* info = Find(game))
    for (const Ref<MatchSettings>& map : info->settings)
      if (LevelManager::CurrentLevel() >= map->GetNeededBoilerToPlayFromJSON(game)) scenes.push_back(map->nameScene);
  return scenes;
}

namespace {

// Keeps Pick from being asked to choose from an empty list.
std::string PickOr(const std::vector<std::string>& scenes, const std::string& otherwise) {
  return scenes.empty() ? otherwise : Random::Shared().Pick(scenes);
}

}  // namespace

std::string ManagerPVPLevels::GetRandomScene(TypeGame game) const {
  std::vector<std::string> scenes = ScenesForPlayer(game);
  // Takes out maps whose bundles are not on the device. If that leaves none, the city is returned
  // even though the player may play other maps.
  std::erase_if(scenes, [](const auto& scene) { return !AssetBundleTagManager::IsDownloadedNeedBundles(scene); });
  return PickOr(scenes, cityScene);
}

// Downloads are not checked here, unlike in GetRandomScene, so the content of the chosen map may
// still have to be fetched.
std::string ManagerPVPLevels::GetRandomSceneWithBoiler(TypeGame game, int) const {
  return PickOr(ScenesForPlayer(game), cityScene);
}

// Each candidate takes a stretch of the line from 0 to sum that is as long as its weight. With
// weights 1 and 3 the sum is 4: a draw of 0.5 gives the first and 2.5 the second.
TypeGame ManagerPVPLevels::GetRandomMode(int boiler) const {
  std::vector<const SceneInfo*> candidates;
  float sum = 0;
  for (const SceneInfo& info : listSceneName) {
    const bool isForMatches =
        info.type != TypeGame{} && info.type != TypeGame::TestScene && info.type != TypeGame::Tutorial;
    // A type that is skipped adds nothing to sum either, so its chance is shared out among the
    // others by weight.
    if (!isForMatches || !info.ContainsMapWithBoiler(boiler)) continue;
    candidates.push_back(&info);
    sum += info.weight;
  }
  const float chosen = Random::Shared().Range(0.0f, sum);
  float total = 0;
  for (const SceneInfo* info : candidates)
    if (chosen <= (total += info->weight)) return info->type;
  // The total adds the same weights in the same order as sum, so a draw between 0 and sum ends at
  // a candidate above. This line is for an empty list.
  return TypeGame::none;
}

bool ManagerPVPLevels::IsDrawn(TypeGame type) const {
  const SceneInfo* info = Find(type);
  // An unknown type and one without weight both give false.
  return info && info->weight > 0;
}

// --- The choice of maps ---

const LevelsInfo* ManagerPVPLevels::GetLevelInfo(std::string_view nameScene) const {
  const auto found = std::ranges::find(levels, nameScene, &LevelsInfo::nameScene);
  return found == levels.end() ? nullptr : &*found;
}

const LevelsInfo* ManagerPVPLevels::GetLevelInfo(int index) const {
  // This has to come before the clamp, whose upper limit would otherwise be -1, below its lower
  // one. With five levels, index -1 gives the first and 9 the last.
  if (levels.empty()) return nullptr;
  return &levels[std::clamp(index, 0, static_cast<int>(levels.size()) - 1)];
}

std::string ManagerPVPLevels::GetNameLevelByNameScene(std::string_view nameScene) const {
  const LevelsInfo* level = GetLevelInfo(nameScene);
  // An unknown scene gives an empty name, not the scene's own.
  return level ? level->nameLevel : "";
}

std::string ManagerPVPLevels::GetRandomLevel() const {
  return levels.empty() ? "" : Random::Shared().Pick(levels).nameScene;
}

// A copy of the moment; later changes in the lobby show only after another call.
void ManagerPVPLevels::InitRoomList() { roomList = Network::RoomList(); }

// The share of the rooms does not count yet.
MapPopularity ManagerPVPLevels::CheckMapPopularity(const LevelsInfo&) const {
  const auto found =
      std::ranges::find_if(mapPopularitySettings, [](const auto& setting) { return setting.maxPercent >= 0; });
  return found == mapPopularitySettings.end() ? MapPopularity::Few : found->popularity;
}

std::string ManagerPVPLevels::CheckMapPopularityMessage(MapPopularity popularity) const {
  // The first setting with this popularity supplies the message, and an empty text means that
  // there is none.
  const auto found = std::ranges::find(mapPopularitySettings, popularity, &MapPopularitySetting::popularity);
  return found == mapPopularitySettings.end() ? "" : found->message;
}
