#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/content/Resources.h"
#include "foundation/TypeGame.h"

/// Which bundles this player needs: each has tags, and each tag says from which level on, and for whom. What becomes
/// needed while playing is downloaded at the next start.
class AssetBundleTagManager {
 public:
  static constexpr std::string_view KEY_TAG_NONE = "KEY_TAG_NONE";
  static constexpr std::string_view KEY_TAG_TUTORIAL = "KEY_TAG_TUTORIAL";  // until it is complete
  static constexpr std::string_view KEY_TAG_TUTORIAL_COMPLETE = "KEY_TAG_TUTORIAL_COMPLETE";
  static constexpr std::string_view KEY_TAG_RAVLO = "KEY_TAG_RAVLO";

  /// Takes the tags of a release. An empty text changes nothing. False where the text cannot be read.
  static bool ParseJson(std::string_view text);
  /// By its name without variant.
  static bool IsNeeded(std::string_view bundleName);
  /// After a step of the player: bundles of that tag may be needed now, or of any tag.
  static void ExecuteCheck(std::string_view keyTag = {});

  /// Whether all bundles are loaded that a mode or a map cannot do without.
  static bool IsDownloadedNeedBundles(TypeGame typeGame);
  static bool IsDownloadedNeedBundles(std::string_view nameScene);
  static bool IsDownloadedNeedBundles(const std::vector<std::string>& tags);
};

struct GameTypeSettings {
  TypeGame gameType = TypeGame::none;
  std::vector<std::string> needBundleTags;
};
struct GameSceneSettings {
  std::string nameScene;
  std::vector<std::string> needBundleTags;
};

/// The tags that modes and maps need.
class AssetBundleTagConfig : public Asset {
 public:
  std::vector<GameTypeSettings> listGameTypeSettings;
  std::vector<GameSceneSettings> listGameSceneSettings;
};
