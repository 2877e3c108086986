#pragma once

#include <string>
#include <vector>

#include "engine/core/content/Resources.h"

/// One bundle of a release. Its name may carry a variant: "weapon_textures.hires".
struct BundleInfo {
  std::string name;
  std::string hash;
  std::vector<std::string> dependencies;  // the bundles that it refers to
};

/// The bundles of a release, in order.
class AssetBundleManifest : public Asset {
 public:
  /// Where the program brings its own form along; that manifest names no bundles.
  static constexpr const char* OWN = "Release/Own";

  std::vector<BundleInfo> bundles;
  std::string form;  // of the classes that the content was written by

  /// None when the release has no such bundle.
  const BundleInfo* Find(std::string_view name) const;

  /// 128 bits of a file's bytes, as hexadecimal digits.
  static std::string HashOf(std::string_view bytes);
  /// Names become file names: those that could lead out of their folder, or hide a file of the cache, are none.
  static bool IsBundleName(std::string_view name);
};
