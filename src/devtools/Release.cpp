/*
 * Builds the files that go with a set of bundles and returns them together with the bundles. The
 * manifest gives each bundle its hash and the other bundles it needs, which are found by following
 * the references in its content to the bundle where each path lies. Sizes and tags are written as
 * JSON beside it.
 */
#include "devtools/Release.h"

#include <set>
#include <stdexcept>

#include "backend/bundles/AssetBundleCommander.h"
#include "backend/bundles/AssetBundleManifest.h"
#include "backend/bundles/AssetBundleTagManager.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/text/Json.h"

namespace {

using Bundles = std::map<std::string, std::string>;

/// Which bundle each path of content lies in.
std::map<std::string, std::string> HomesOf(const Bundles& bundles) {
  std::map<std::string, std::string> homes;
  for (const auto& [name, bytes] : bundles) {
    const auto pack = Pack::FromBytes(bytes);
    // If two bundles hold the same path, the one whose name sorts last is taken as its home.
    for (const Pack::Entry& entry : pack->Entries()) homes[entry.path] = name;
  }
  return homes;
}

std::vector<std::string> DependenciesOf(const std::string& bundle, const std::string& bytes,
                                        const std::map<std::string, std::string>& homes) {
  // A set, so that each bundle is named once and the order is the same for the same content.
  std::set<std::string> others;
  const auto pack = Pack::FromBytes(bytes);
  for (const Pack::Entry& entry : pack->Entries())
    for (const std::string& path : ContentReader::ReferencesOf(entry.bytes)) {
      // What follows a '#' is not part of the path. Without one, find returns npos and substr
      // keeps the whole text.
      const auto home = homes.find(path.substr(0, path.find('#')));
      // References within the bundle itself, and those to paths that no bundle holds, make no
      // dependency.
      if (home != homes.end() && home->second != bundle) others.insert(home->second);
    }
  return {others.begin(), others.end()};
}

std::string ManifestOf(const Bundles& bundles) {
  const auto homes = HomesOf(bundles);
  AssetBundleManifest manifest;
  manifest.form = Class::FormOfAll();
  for (const auto& [name, bytes] : bundles) {
    // One bad name ends the whole release; the caller gets the exception and no files.
    if (!AssetBundleManifest::IsBundleName(name)) throw std::runtime_error("\"" + name + "\" cannot name a bundle");
    manifest.bundles.push_back({name, AssetBundleManifest::HashOf(bytes), DependenciesOf(name, bytes, homes)});
  }
  const std::string content = ContentWriter::Asset(manifest);
  return Pack::Write({{"AssetBundleManifest", "AssetBundleManifest", content}});
}

Json SizesOf(const Bundles& bundles) {
  Json sizes = Json::object();
  for (const auto& [name, bytes] : bundles) sizes[name] = bytes.size();
  return sizes;
}

/// Every player needs all of them. A bundle without a tag would never be downloaded.
Json TagsOf(const Bundles& bundles) {
  Json tagged = Json::array();
  // The name is cut at its first dot: "maps.city.bin" would be entered as "maps".
  for (const auto& [name, bytes] : bundles)
    tagged.push_back({{"nameBundle", name.substr(0, name.find('.'))},
                      {"listTags", Json::array({AssetBundleTagManager::KEY_TAG_NONE})}});
  return {{"tagConfig", Json::array({{{"keyTag", AssetBundleTagManager::KEY_TAG_NONE}, {"level", 1}}})},
          {"tagBundles", std::move(tagged)}};
}

}  // namespace

std::map<std::string, std::string> MakeRelease(Bundles bundles) {
  Bundles files{{std::string(AssetBundleCommander::BUNDLE_VERSION), ManifestOf(bundles)},
                {std::string(AssetBundleCommander::BUNDLE_SIZES_FILE_NAME), WriteJson(SizesOf(bundles))},
                {std::string(AssetBundleCommander::BUNDLE_TAGS_FILE_NAME), WriteJson(TagsOf(bundles))}};
  // Comes last, as it moves the bundles out of the map that the three files are made from. A
  // bundle named like one of those files would not be taken over.
  files.merge(std::move(bundles));
  return files;
}
