/*
 * Decides from the tags of a release which bundles the player needs, and whether those for a mode
 * or scene are loaded. ParseJson replaces `state` and runs AddNeeded over all bundles;
 * ExecuteCheck runs it again when the player has moved on. Between two parses `needed` only grows.
 * The IsDownloadedNeedBundles calls do not look at it: they match the tags from
 * AssetBundleTagConfig with those of the bundles and ask AssetBundleCommander what is loaded.
 */
#include "backend/bundles/AssetBundleTagManager.h"

#include <algorithm>
#include <map>

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Json.h"
#include "progression/levels/LevelManager.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

DESCRIBE_RECORD(GameTypeSettings) {
  FIELD(gameType);
  FIELD(needBundleTags);
}
DESCRIBE_RECORD(GameSceneSettings) {
  FIELD(nameScene);
  FIELD(needBundleTags);
}
DESCRIBE(AssetBundleTagConfig, Asset) {
  FIELD(listGameTypeSettings);
  FIELD(listGameSceneSettings);
}

namespace {

struct Tag {
  std::string key;
  int level;
};

struct State {
  std::map<std::string, std::vector<Tag>, std::less<>> tagsOfBundles;
  // A bundle stays in here even when its tag no longer applies, for example after the tutorial is
  // completed.
  std::vector<std::string> needed;
};
thread_local State state;

bool IsKnown(std::string_view key) {
  return key == AssetBundleTagManager::KEY_TAG_NONE || key == AssetBundleTagManager::KEY_TAG_TUTORIAL ||
         key == AssetBundleTagManager::KEY_TAG_TUTORIAL_COMPLETE || key == AssetBundleTagManager::KEY_TAG_RAVLO;
}

bool CanDownload(const Tag& tag) {
  // The level is inclusive: a tag of level 5 fails at 4 and passes at 5. Tags that have nothing to
  // do with the tutorial need no more than this.
  if (LevelManager::CurrentLevel() < tag.level) return false;
  if (tag.key == AssetBundleTagManager::KEY_TAG_TUTORIAL) return !GamePlayTutorialManager::isComplete();
  return tag.key != AssetBundleTagManager::KEY_TAG_TUTORIAL_COMPLETE || GamePlayTutorialManager::isComplete();
}

void AddNeeded(std::string_view onlyTag) {
  for (const auto& [bundle, tags] : state.tagsOfBundles) {
    // An empty tag concerns every bundle. The check with IsNeeded keeps a bundle from being listed
    // twice, and one passing tag is enough, so a bundle without tags is never added.
    const bool isConcerned = onlyTag.empty() || std::ranges::count(tags, onlyTag, &Tag::key) > 0;
    if (isConcerned && !AssetBundleTagManager::IsNeeded(bundle) && std::ranges::any_of(tags, CanDownload))
      state.needed.push_back(bundle);
  }
}

/// The list below that name; empty where there is none.
const Json& ListOf(const Json& object, const char* name) {
  // Static because a reference to it is returned. The other result refers into `object`, which
  // must outlive its use.
  static const Json none = Json::array();
  const auto found = object.find(name);
  if (found != object.end() && found->is_array()) return *found;
  Log::Error("The tags of the bundles have no list \"", name, "\".");
  return none;
}

std::string TextOf(const Json& object, const char* name) {
  const auto found = object.is_object() ? object.find(name) : object.end();
  return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

std::map<std::string, int> ReadLevels(const Json& list) {
  std::map<std::string, int> levels;
  // The first entry for a key wins. A tag whose level is missing or no integer is left out, and
  // ParseJson then treats it as unknown.
  for (const Json& tag : ListOf(list, "tagConfig"))
    if (tag.is_object() && tag.contains("level") && tag["level"].is_number_integer())
      levels.try_emplace(TextOf(tag, "keyTag"), tag["level"].get<int>());
  return levels;
}

// One search for both lists: `list` selects the vector in the config, `key` the field that is
// compared with `value`. No config or no matching entry gives no tags, and a mode or scene without
// tags counts as fully downloaded.
template <typename Settings, typename Key, typename Value>
std::vector<std::string> TagsFor(std::vector<Settings> AssetBundleTagConfig::* list, Key Settings::* key,
                                 const Value& value) {
  const Ref<AssetBundleTagConfig> config = Resources::Load<AssetBundleTagConfig>("AssetBundleTagConfig");
  if (!config) return {};
  const auto& all = (*config).*list;
  const auto found = std::ranges::find(all, value, key);
  return found == all.end() ? std::vector<std::string>() : found->needBundleTags;
}

}  // namespace

bool AssetBundleTagManager::ParseJson(std::string_view text) {
  if (text.empty()) return false;
  const std::optional<Json> list = ReadJson(text);
  if (!list || !list->is_object()) {
    Log::Error("The tags of the bundles cannot be read.");
    return false;
  }
  const std::map<std::string, int> levels = ReadLevels(*list);
  // Cleared only now that the text has proved to be an object, so an unreadable one leaves the
  // earlier tags in force.
  state = {};
  for (const Json& bundle : ListOf(*list, "tagBundles")) {
    if (!bundle.is_object()) continue;
    std::vector<Tag> tags;
    for (const Json& entry : ListOf(bundle, "listTags")) {
      const std::string key = entry.is_string() ? entry.get<std::string>() : "";
      const auto level = levels.find(key);
      // A tag counts only if the program knows its key and the release gives it a level. Otherwise
      // just that tag is dropped; the bundle keeps the rest.
      if (IsKnown(key) && level != levels.end()) tags.push_back({key, level->second});
      else Log::Error("The bundle ", TextOf(bundle, "nameBundle"), " has the unknown tag \"", key, "\".");
    }
    // If a bundle is listed twice, its first tags stay.
    state.tagsOfBundles.try_emplace(TextOf(bundle, "nameBundle"), std::move(tags));
  }
  // Runs after all bundles are in, with an empty tag so that each of them is considered.
  AddNeeded({});
  return true;
}

bool AssetBundleTagManager::IsNeeded(std::string_view bundleName) {
  return std::ranges::find(state.needed, bundleName) != state.needed.end();
}

void AssetBundleTagManager::ExecuteCheck(std::string_view keyTag) { AddNeeded(keyTag); }

bool AssetBundleTagManager::IsDownloadedNeedBundles(TypeGame typeGame) {
  // TagsFor returns a list of tags, which selects the overload for lists below.
  return IsDownloadedNeedBundles(
      TagsFor(&AssetBundleTagConfig::listGameTypeSettings, &GameTypeSettings::gameType, typeGame));
}

bool AssetBundleTagManager::IsDownloadedNeedBundles(std::string_view nameScene) {
  return IsDownloadedNeedBundles(
      TagsFor(&AssetBundleTagConfig::listGameSceneSettings, &GameSceneSettings::nameScene, nameScene));
}

bool AssetBundleTagManager::IsDownloadedNeedBundles(const std::vector<std::string>& needed) {
  const auto isMissing = [&](const auto& bundle) {
    const auto isNeeded = [&](const Tag& tag) { return std::ranges::count(needed, tag.key) > 0; };
    // One shared tag makes a bundle necessary. The player's level plays no part here, so a bundle
    // that he may not download yet counts as missing too. With no tags asked for, or before any
    // were parsed, nothing is missing and the answer is true.
    return std::ranges::any_of(bundle.second, isNeeded) && !AssetBundleCommander::IsBundleLoaded(bundle.first);
  };
  return std::ranges::none_of(state.tagsOfBundles, isMissing);
}
