/*
 * Declares the fields of a manifest to the content system, looks bundles up by name, and sets the
 * rules for their hashes and file names.
 */
#include "backend/bundles/AssetBundleManifest.h"

#include <algorithm>
#include <cctype>

#include "backend/bundles/AssetBundleCaching.h"
#include "engine/core/content/Describe.h"
#include "engine/crypto/Crypto.h"

DESCRIBE_RECORD(BundleInfo) {
  FIELD(name);
  FIELD(hash);
  FIELD(dependencies);
}

DESCRIBE(AssetBundleManifest, Asset) {
  FIELD(bundles);
  FIELD(form);
}

const BundleInfo* AssetBundleManifest::Find(std::string_view name) const {
  // The result points into `bundles`, so it is valid only as long as that list is not changed or
  // replaced.
  const auto found = std::ranges::find(bundles, name, &BundleInfo::name);
  return found == bundles.end() ? nullptr : &*found;
}

// The first 16 bytes of the digest become 32 digits.
std::string AssetBundleManifest::HashOf(std::string_view bytes) { return ToHex(Sha256(bytes).substr(0, 16)); }

bool AssetBundleManifest::IsBundleName(std::string_view name) {
  // Takes an unsigned char because isalnum is undefined for negative values. Separators are not
  // plain, so a name is always a single path component.
  const auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-' || c == '.'; };
  return !name.empty() && name.front() != '.' && std::ranges::all_of(name, isPlain) &&
         name != AssetBundleCaching::LOADED_BUNDLES_HASHES_FILE_NAME;
}
