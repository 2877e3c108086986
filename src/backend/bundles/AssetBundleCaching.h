#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"

class Pack;

/// The bundles that this device has: a file for each, and a text with the hashes for which they were written. A bundle
/// counts only for that hash, so that a new release replaces what it changed.
class AssetBundleCaching {
 public:
  static constexpr std::string_view LOADED_BUNDLES_FOLDER_NAME = "AssetBundlesCach";
  static constexpr std::string_view LOADED_BUNDLES_HASHES_FILE_NAME = "KtBundlesHashes";

  static std::filesystem::path CachPath();
  /// Due before the rest.
  static void Init();

  /// While it lives, other threads open these bundles: Load takes them from there, and waits for one that is not ready.
  class Ahead {
   public:
    explicit Ahead(const std::vector<std::string>& bundleNames);
    ~Ahead();
    Ahead(const Ahead&) = delete;
    Ahead& operator=(const Ahead&) = delete;
  };

  static bool IsCached(const std::string& bundleName, const std::string& hash);
  /// None where the file is not what was saved; it then counts as not cached.
  static std::shared_ptr<const Pack> Load(const std::string& bundleName);
  /// The same a frame later. Calls nothing where there is no bundle.
  static Routine LoadAsync(std::string bundleName, std::function<void(std::shared_ptr<const Pack>)> onLoaded);
  /// Whether the disk would take a bundle of that size in place of the one that is there.
  static bool HasRoomFor(const std::string& bundleName, int64_t bytes);
  /// False where the bytes could not be written. Whether they are those of the hash shows when they are loaded.
  static bool Save(const std::string& bundleName, const std::string& hash, std::string_view bytes);
  static bool Delete(const std::string& bundleName);
};
