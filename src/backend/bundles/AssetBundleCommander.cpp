/*
 * Loads the bundles of a release from the cache, mounts them as resources and loads scenes out of
 * them. The manifest is the base: without it there are no names to load, and no variant can be
 * found. LoadBundle and LoadAllBundles both go through LoadBundleInternal, which fetches
 * dependencies first and ends in AddBundle. OpenRelease reaches AddBundle directly, with packs
 * that are already open.
 */
#include "backend/bundles/AssetBundleCommander.h"

#include <set>

#include "backend/bundles/AssetBundleCaching.h"
#include "backend/bundles/AssetBundleManifest.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "foundation/runtime/CoroutineRunner.h"

thread_local std::unique_ptr<AssetBundleManifest> AssetBundleCommander::_assetBundleManifest;
thread_local AssetBundleCommander::Bundles AssetBundleCommander::_loadedBundles;

namespace {

constexpr std::string_view activeVariant = "hires";

// The bundles whose LoadBundleInternal is still running. If A refers to B and B to A, loading B
// finds A in here and skips it, which ends the recursion.
thread_local std::set<std::string> beingOpened;

/// Bundles may refer to each other.
struct Opening {
  // The set gets the member, because the parameter of the same name has just been moved from. The
  // mark lives in the routine's frame, so it goes away even when the routine ends by an exception.
  explicit Opening(std::string name) : name(std::move(name)) { beingOpened.insert(this->name); }
  ~Opening() { beingOpened.erase(name); }
  Opening(const Opening&) = delete;
  Opening& operator=(const Opening&) = delete;
  const std::string name;
};

}  // namespace

// --- Bundles ---

/// Both marks come from bakes, so that all programs of one build are alike.
bool AssetBundleCommander::IsForThisGame() {
  const auto own = Resources::Load<AssetBundleManifest>(AssetBundleManifest::OWN);
  // Only two known forms that differ give false; if either manifest is absent, there is nothing to
  // compare.
  return !own || !_assetBundleManifest || own->form == _assetBundleManifest->form;
}

std::vector<std::string> AssetBundleCommander::BundleNames() {
  std::vector<std::string> names;
  if (!_assetBundleManifest) return names;
  for (const BundleInfo& bundle : _assetBundleManifest->bundles) {
    // Split at the first dot: "weapon_textures.hires" leaves "hires" and is kept, another ending
    // is dropped, and a name without a dot is kept for every device.
    const std::size_t dot = bundle.name.find('.');
    if (dot == std::string::npos || std::string_view(bundle.name).substr(dot + 1) == activeVariant)
      names.push_back(bundle.name);
  }
  return names;
}

std::string AssetBundleCommander::GetBundleNameWithVariant(std::string_view bundleName) {
  std::string withVariant = Join(bundleName, ".", activeVariant);
  // A name that already has its variant comes back unchanged, as "particles.hires.hires" is not in
  // the manifest. Callers can therefore pass either form.
  return _assetBundleManifest && _assetBundleManifest->Find(withVariant) ? withVariant : std::string(bundleName);
}

bool AssetBundleCommander::IsBundleLoaded(std::string_view bundleName) {
  return _loadedBundles.contains(bundleName) || _loadedBundles.contains(GetBundleNameWithVariant(bundleName));
}

Routine AssetBundleCommander::LoadAllBundles() {
  std::vector<std::string> names = BundleNames();
  std::erase_if(names, &IsBundleLoaded);
  // Stays in the routine's frame across all the waits below, so the bundles opened ahead remain
  // available until the loop is done. Loaded names are removed beforehand so that they are not
  // opened again.
  const AssetBundleCaching::Ahead ahead(names);
  // Checked again for each name, since an earlier bundle may have brought this one along as a
  // dependency.
  for (const std::string& name : names)
    if (!IsBundleLoaded(name)) co_await LoadBundleInternal(name);
  co_await NextFrame();
}

Routine AssetBundleCommander::LoadBundle(std::string bundleName) {
  const std::string fullName = GetBundleNameWithVariant(bundleName);
  if (IsBundleLoaded(fullName)) co_return;
  co_await LoadBundleInternal(fullName);
  co_await NextFrame();
}

Routine AssetBundleCommander::LoadBundleInternal(std::string fullName) {
  const BundleInfo* found = _assetBundleManifest ? _assetBundleManifest->Find(fullName) : nullptr;
  // Ends without an error when the bundle is unknown or not cached; callers learn the outcome from
  // IsBundleLoaded.
  if (!found || !AssetBundleCaching::IsCached(fullName, found->hash)) co_return;
  const BundleInfo info = *found;  // the next start replaces the manifest
  const Opening opening(fullName);
  const std::shared_ptr<const Pack> bundle = AssetBundleCaching::Load(fullName);
  // Dependencies are mounted before the bundle that needs them, except for one that is already
  // being opened further up. They are loaded even if this bundle itself turned out to be damaged.
  for (const std::string& other : info.dependencies)
    if (!IsBundleLoaded(other) && !beingOpened.contains(other)) co_await LoadBundleInternal(other);
  if (bundle) AddBundle(fullName, bundle);
}

void AssetBundleCommander::AddBundle(const std::string& fullName, std::shared_ptr<const Pack> bundle) {
  Resources::Mount(bundle);
  _loadedBundles[fullName] = std::move(bundle);
}

void AssetBundleCommander::OpenRelease(const Bundles& release) {
  // Has to come first, because BundleNames reads the manifest. The release must hold an entry
  // named BUNDLE_VERSION; a bundle that the manifest names but the release lacks makes at() throw.
  ReadManifest(*release.find(BUNDLE_VERSION)->second);
  for (const std::string& name : BundleNames()) AddBundle(name, release.at(name));
}

// --- Assets and scenes ---

std::vector<std::string> AssetBundleCommander::AssetPaths(std::string_view bundleName) {
  std::vector<std::string> paths;
  auto bundle = _loadedBundles.find(GetBundleNameWithVariant(bundleName));
  if (bundle == _loadedBundles.end()) return paths;
  for (const Pack::Entry& entry : bundle->second->Entries())
    if (entry.kind != "Scene") paths.push_back(entry.path);
  return paths;
}

void AssetBundleCommander::StartRoutine(Routine routine) {
  CoroutineRunner::Instance().StartRoutine(std::move(routine));
}

Routine AssetBundleCommander::LoadSceneAsync(std::string sceneName, std::function<void(float)> onUpdate,
                                             Scenes::Mode loadMode) {
  // The bundle of a scene has its name in lower case: "Lobby" comes from "lobby".
  co_await LoadBundle(LowerCase(sceneName));
  co_await NextFrame();
  // While a bar is shown, what the scene refers to is read first, a share in each frame.
  constexpr std::size_t shares = 3;
  // Without `onUpdate` the list of paths stays empty and the loop below is skipped.
  const std::optional<std::string_view> content = onUpdate ? Resources::SceneContent(sceneName) : std::nullopt;
  const std::vector<std::string> paths = content ? ContentReader::ReferencesOf(*content) : std::vector<std::string>();
  std::vector<Ref<Object>> held;
  while (held.size() < paths.size()) {
    // Ten paths give steps of 10 / 3 + 1 = 4, so the ends are 4, 8 and 10, and the bar shows 0.36,
    // 0.72 and 0.9. The added 1 matters for one or two paths, where the division gives 0 and the
    // loop would never end.
    const std::size_t end = std::min(paths.size(), held.size() + paths.size() / shares + 1);
    while (held.size() < end) held.emplace_back(Resources::Resolve(paths[held.size()]));
    onUpdate(0.9f * static_cast<float>(end) / static_cast<float>(paths.size()));
    co_await NextFrame();
  }
  const std::shared_ptr<SceneLoad> load = Scenes::Load(sceneName, loadMode);
  while (!load->isDone) {
    // The scene itself fills the last tenth: half loaded shows as 0.95. If nothing was read ahead,
    // its progress is the whole bar.
    if (onUpdate) onUpdate(held.empty() ? load->progress : 0.9f + 0.1f * load->progress);
    co_await NextFrame();
  }
}
