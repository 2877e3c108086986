/*
 * Turns paths into live templates and data assets and remembers them, in one state per thread.
 * Resolve asks the loaded objects first, then the registered makers, then the mounted packs, and
 * what a pack yields is entered under its path so that the next request finds it. LoadLater only
 * queues a request, which Step answers. Data assets are owned here until Release or ReleaseUnused
 * lets them go, while templates read from packs are handed to Scenes::Templates.
 */
#include "engine/core/content/Resources.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "engine/core/Failures.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Pack.h"

DESCRIBE(Asset, Object) { FIELD(name); }

namespace {

struct ResourcesState {
  std::map<std::string, Ref<Object>, std::less<>> loaded;
  std::unordered_map<Ref<const Object>, std::string> paths;
  // Owns the data assets. The key is the address, so Release finds the owner from a plain
  // reference.
  std::unordered_map<const Object*, std::unique_ptr<Asset>> assets;
  std::map<std::string, std::function<void()>, std::less<>> makers;
  bool areAllExpected = false;
  std::vector<std::pair<std::string, std::shared_ptr<ResourceLoad>>> pending;
  std::vector<std::shared_ptr<const Pack>> packs;
  // Points into the entry lists of the mounted packs, so a pack has to stay in packs as long as
  // its entries stand here.
  std::map<std::string, const Pack::Entry*, std::less<>> entries;  // of all packs, the last mounted first
  bool wereRead = false;                                           // packs, since the last frame
};
thread_local ResourcesState resources;

/// All objects of a tree and then all their components, as "path#n" counts them.
std::vector<Object*> PartsOf(SceneObject& root) {
  // For a root A with a child B and one component on each, the parts are A, B, A's component, B's
  // component, numbered 0 to 3. A further child or component shifts the numbers after it, and with
  // them the paths that use them.
  std::vector<Object*> objects, components;
  const auto collect = [&](const auto& self, SceneObject& o) -> void {
    objects.push_back(&o);
    for (const auto& c : o.Components()) components.push_back(c.Get());
    for (int i = 0; i < o.ChildCount(); ++i) self(self, o.Child(i));
  };
  collect(collect, root);
  objects.insert(objects.end(), components.begin(), components.end());
  return objects;
}

}  // namespace

void Resources::Mount(std::shared_ptr<const Pack> pack) {
  // Assignment replaces the entry of an earlier pack. The pointers stay valid after the move
  // below, which moves the shared pointer and not the pack.
  for (const Pack::Entry& entry : pack->Entries()) resources.entries[entry.path] = &entry;
  resources.packs.push_back(std::move(pack));
}

std::shared_ptr<ResourceLoad> Resources::LoadLater(std::string path) {
  return resources.pending.emplace_back(std::move(path), std::make_shared<ResourceLoad>()).second;
}

void Resources::Step() {
  if (std::exchange(resources.wereRead, false))
    for (const auto& pack : resources.packs) pack->Forget();
  // The queue is emptied before the loop: a LoadLater called while a path resolves joins a fresh
  // list and waits for the next Step, instead of growing the list being walked.
  for (const auto& [path, load] : std::exchange(resources.pending, {})) {
    Contain({nullptr, path}, [&] { load->found = Resolve(path); });
    load->isDone = true;
  }
}

void Resources::Add(std::string path, SceneObject& root) {
  resources.paths[root] = path;
  resources.loaded[std::move(path)] = root;
}

void Resources::Register(std::string path, std::function<void()> make) {
  resources.makers[std::move(path)] = std::move(make);
}

void Resources::ExpectAll() { resources.areAllExpected = true; }

Asset& Resources::Keep(std::unique_ptr<Asset> asset, std::string path) {
  Asset& kept = *asset;
  resources.assets[&kept] = std::move(asset);
  // Without a path it enters neither list, so ReleaseUnused frees it once nobody refers to it.
  if (path.empty()) return kept;
  // "Items/Sword" gives "Sword". Without a slash rfind returns npos, npos + 1 wraps to 0, and the
  // whole path becomes the name.
  kept.name = path.substr(path.rfind('/') + 1);
  resources.paths[kept] = path;
  resources.loaded[std::move(path)] = kept;
  return kept;
}

Asset& Resources::CopyAsset(const Asset& asset) {
  std::unique_ptr<Object> copy = asset.GetClass().create();
  for (const Field& field : asset.GetClass().fields)
    field.type->copy(field.In(static_cast<const void*>(&asset)), field.In(static_cast<void*>(copy.get())));
  Asset& kept = Keep(std::unique_ptr<Asset>(static_cast<Asset*>(copy.release())), {});
  kept.Loaded();
  return kept;
}

std::unique_ptr<Object> Resources::Release(Object& asset) {
  const auto owned = resources.assets.find(&asset);
  if (owned == resources.assets.end()) return nullptr;
  std::unique_ptr<Object> released = std::move(owned->second);
  resources.assets.erase(owned);
  resources.paths.erase(asset);
  return released;
}

void Resources::ReleaseUnused() {
  std::erase_if(resources.loaded, [](const auto& entry) {
    constexpr int listsOfPaths = 2;
    const auto* asset = dynamic_cast<const Asset*>(entry.second.Get());
    // Only a bulk asset goes, and only when nobody refers to it beyond the two lists, loaded and
    // paths, and a pack has an entry to read it from again.
    if (!asset || !asset->IsBulk() || asset->IsReferredTo(listsOfPaths) || !resources.entries.contains(entry.first))
      return false;
    // The list of paths has to drop its reference too, or the loop below would keep the asset.
    resources.paths.erase(asset);
    return true;
  });
  // Those with a path are referred to by the list of paths. One may hold the last reference to the next.
  while (std::erase_if(resources.assets, [](const auto& entry) { return !entry.second->IsReferredTo(); }) > 0) {
  }
}

std::string Resources::PathOf(const Object& object) {
  if (const auto known = resources.paths.find(object); known != resources.paths.end()) return known->second;
  const auto* component = dynamic_cast<const Component*>(&object);
  auto* node = component ? &component->object : dynamic_cast<SceneObject*>(const_cast<Object*>(&object));
  if (!node) return {};
  SceneObject& root = node->Root();
  const auto known = resources.paths.find(root);
  if (known == resources.paths.end()) return {};
  const std::vector<Object*> parts = PartsOf(root);
  // The number is the position in PartsOf, which Resolve counts by as well, so a path made here
  // leads back to the same part while the tree is unchanged.
  return Join(known->second, "#", std::ranges::find(parts, &object) - parts.begin());
}

Object* Resources::Resolve(std::string_view path) {
  if (const auto known = resources.loaded.find(path); known != resources.loaded.end() && known->second)
    return known->second.Get();
  if (const auto mark = path.find('#'); mark != std::string_view::npos) {
    auto* root = dynamic_cast<SceneObject*>(Resolve(path.substr(0, mark)));
    const std::optional<int> index = ReadInt(path.substr(mark + 1));
    if (!root || !index) return nullptr;
    const std::vector<Object*> parts = PartsOf(*root);
    return *index >= 0 && *index < std::ssize(parts) ? parts[*index] : nullptr;
  }
  if (const auto maker = resources.makers.find(path); maker != resources.makers.end()) {
    maker->second();
    // Looks only in loaded. Calling Resolve again would run a maker that added nothing over and
    // over.
    const auto made = resources.loaded.find(path);
    return made != resources.loaded.end() ? made->second.Get() : nullptr;
  }
  if (resources.areAllExpected) throw std::runtime_error(Join("it refers to \"", path, "\", which nobody makes"));
  return LoadFromPacks(path);
}

Object* Resources::LoadFromPacks(std::string_view path) {
  const auto entry = resources.entries.find(path);
  // Scenes are not built here; SceneContent hands out their bytes.
  if (entry == resources.entries.end() || entry->second->kind == "Scene") return nullptr;
  resources.wereRead = true;
  try {
    if (entry->second->kind == "SceneObject") {
      auto roots = TreeBuilder::Read(entry->second->bytes, [&](SceneObject& root) { Add(std::string(path), root); });
      if (roots.size() != 1) throw DamagedContent("a template has one root");
      SceneObject& root = *roots[0];
      Scenes::Templates().push_back(std::move(roots[0]));
      return &root;
    }
    const Class* type = Class::Named(entry->second->kind);
    // The static_cast below checks nothing at run time, so the class must be proved an Asset
    // first.
    if (!type || !type->create || !type->IsA(Class::Of<Asset>()))
      throw DamagedContent("there is no data asset of the class " + entry->second->kind);
    // Found by its path from here on: content may refer to itself in a circle.
    Asset& asset = Keep(std::unique_ptr<Asset>(static_cast<Asset*>(type->create().release())), std::string(path));
    try {
      ContentReader::Asset(entry->second->bytes, asset);
      asset.Loaded();
    } catch (...) {
      // The result is dropped, which destroys the half-read asset. The outer catch then logs the
      // error and returns null.
      Release(asset);
      throw;
    }
    return &asset;
  } catch (const std::exception& e) {
    Log::Error("the resource ", path, " cannot be loaded: ", e.what());
    return nullptr;
  }
}

std::vector<std::string> Resources::PathsBelow(std::string_view folder, const Class* assetClass) {
  std::string start(folder);
  // "Items" becomes "Items/", which keeps "ItemsOld/Axe" out. An empty folder stays empty and fits
  // every path.
  if (!start.empty() && start.back() != '/') start += '/';
  std::vector<std::string> paths;
  const auto collect = [&](const auto& known, const auto& fits) {
    // The maps are sorted, so paths with the same start stand together and the walk can end at the
    // first that differs.
    for (auto i = known.lower_bound(start); i != known.end() && i->first.starts_with(start); ++i)
      if (fits(i->second)) paths.push_back(i->first);
  };
  collect(resources.entries, [&](const Pack::Entry* entry) {
    const Class* type = Class::Named(entry->kind);
    return !assetClass || (type && type->IsA(*assetClass));
  });
  // Neither this list nor the makers are checked for the class; LoadAll leaves out what Load finds
  // to be of another type.
  collect(resources.loaded, [](const Ref<Object>& object) { return bool(object); });
  collect(resources.makers, [](const auto&) { return true; });
  std::ranges::sort(paths);
  // A path may stand in several lists, as that of a loaded pack entry does. unique removes only
  // equal neighbours, hence the sort before it.
  paths.erase(std::ranges::unique(paths).begin(), paths.end());
  return paths;
}

std::optional<std::string_view> Resources::SceneContent(std::string_view name) {
  const auto entry = resources.entries.find(Join("Scenes/", name));
  if (entry == resources.entries.end() || entry->second->kind != "Scene") return std::nullopt;
  resources.wereRead = true;
  return entry->second->bytes;
}
