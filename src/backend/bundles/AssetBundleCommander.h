#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/text/Text.h"

class AssetBundleManifest;
class Pack;

/// The way to all content that does not come with the program. At the start it downloads the bundles of the release
/// that are missing and opens all of them; from then on it hands out their assets and scenes, and downloads nothing.
///
///   Ref<SceneObject> gun = AssetBundleCommander::GetAsset<SceneObject>("weapon_prefabs", "Pistol");
///   co_await AssetBundleCommander::LoadSceneAsync("Lobby");
///
/// Assets of the bundle "weapon_prefabs" are built under "weapon_prefabs/…", a scene comes in a bundle of its own.
class AssetBundleCommander {
 public:
  static constexpr std::string_view BUNDLE_VERSION = "Release_Android_21.08.2018";  // also the name of its manifest
  static constexpr std::string_view BUNDLE_SIZES_FILE_NAME = "bundleSizes.json";
  static constexpr std::string_view BUNDLE_TAGS_FILE_NAME = "bundleTags.json";

  static constexpr std::string_view AB_WEAPON_PREFABS = "weapon_prefabs";
  static constexpr std::string_view AB_WEAPON_MATERIALS = "weapon_materials";
  static constexpr std::string_view AB_PARTICLES = "particles";
  static constexpr std::string_view AB_WEAPON_UPGRADE_PREFABS = "weapon_upgrade_prefabs";
  static constexpr std::string_view AB_WEAPON_UPGRADE_MATERIALS = "weapon_upgrade_materials";
  static constexpr std::string_view AB_WEARABLE_PREFABS = "wearable_graphic_prefabs";
  static constexpr std::string_view AB_PODUCT_PREVIEWS = "product_previews";
  static constexpr std::string_view AB_LOOT_PREVIEWS = "loot_previews";
  static constexpr std::string_view AB_WEAPON_TEXTURES = "weapon_textures";
  static constexpr std::string_view AB_WEAPON_TEXTURES_EXTENDED = "weapon_textures_extended";
  static constexpr std::string_view AB_BACKGROUND_MUSIC = "background_music";

  // --- The start, in this order ---
  /// Asks the content server for the release until it answers.
  static Routine Initialize(std::string url);
  /// False where the release was built for an older or newer game, which would show only parts of it.
  static bool IsForThisGame();
  /// `onUpdate` gets the bytes that have come and those that will, every frame. Nothing comes that is for another game.
  static Routine DownloadNotLoadedBundles(std::function<void()> onStartLoadBundle,
                                          std::function<void(int64_t, int64_t)> onUpdate);
  static Routine LoadAllBundles();
  /// Needed now and not in the cache: a damaged file shows only when it is opened.
  static std::vector<std::string> GetNotLoadedBundles();
  /// In place of all that, where the files of a release are at hand: its bundles and its manifest, by name.
  using Bundles = std::map<std::string, std::shared_ptr<const Pack>, std::less<>>;
  static void OpenRelease(const Bundles& release);

  static thread_local Event<> OnErrorDownload;    // an attempt failed; the next one follows by itself
  static thread_local Event<> OnSuccessDownload;  // a list of the release has come

  // --- Content ---
  static Routine LoadSceneAsync(std::string sceneName, std::function<void(float)> onUpdate = nullptr,
                                Scenes::Mode loadMode = Scenes::Mode::Single);
  /// From the cache, with what it refers to.
  static Routine LoadBundle(std::string bundleName);
  static bool IsBundleLoaded(std::string_view bundleName);

  /// None when the bundle is not loaded, or holds no such asset of that type.
  template <typename T>
  static Ref<T> GetAsset(std::string_view bundleName, std::string_view assetName) {
    return IsBundleLoaded(bundleName) ? Resources::Load<T>(Join(bundleName, "/", assetName)) : nullptr;
  }
  /// Loads the bundle first where that is due. Always answers: before it returns, if it can and `isAsync` is false.
  template <typename T>
  static void GetAsset(const std::string& bundleName, const std::string& assetName,
                       std::function<void(Ref<T>)> onComplete, bool isAsync) {
    if (!onComplete) return;
    if (!isAsync && IsBundleLoaded(bundleName)) return onComplete(GetAsset<T>(bundleName, assetName));
    StartRoutine(GetAssetIEnumerator<T>(bundleName, assetName, std::move(onComplete)));
  }
  template <typename T>
  static Routine GetAssetIEnumerator(std::string bundleName, std::string assetName,
                                     std::function<void(Ref<T>)> onComplete) {
    co_await LoadBundle(bundleName);
    co_await NextFrame();
    if (onComplete) onComplete(GetAsset<T>(bundleName, assetName));
  }
  /// In a fixed order; an asset of another type leaves an empty entry.
  template <typename T>
  static std::vector<Ref<T>> GetAllAsset(std::string_view bundleName) {
    std::vector<Ref<T>> assets;
    for (const std::string& path : AssetPaths(bundleName)) assets.push_back(Resources::Load<T>(path));
    return assets;
  }

  // --- How long the first download took ---
  static thread_local bool needSendDownloadStatistics;
  static thread_local int totalDownloadTime;  // minutes
  static void RecordStopWatchTimeOnPause();

 private:
  /// Manifest and tags.
  static Routine FetchRelease();
  /// Ends early where a bundle is not what the manifest says: the release has changed, and its lists are due anew.
  static Routine DownloadRound(std::vector<std::string> missing, std::function<void()> onStartLoadBundle,
                               std::function<void(int64_t, int64_t)> onUpdate);
  /// Throws DamagedContent.
  static void ReadManifest(const Pack& pack);
  /// Without other variants than this device's.
  static std::vector<std::string> BundleNames();
  static std::string GetBundleNameWithVariant(std::string_view bundleName);
  static Routine LoadBundleInternal(std::string fullName);
  static void AddBundle(const std::string& fullName, std::shared_ptr<const Pack> bundle);
  static std::vector<std::string> AssetPaths(std::string_view bundleName);
  static void StartRoutine(Routine routine);

  static thread_local std::string _url;  // of the release
  static thread_local std::unique_ptr<AssetBundleManifest> _assetBundleManifest;
  static thread_local Bundles _loadedBundles;
};
