/*
 * Builds the game's content ahead of time and writes it out as packs. BakeAll takes the registered
 * entries, has several threads turn them into text, sorts the results by the pack named in each
 * entry, and checks that the start pack refers to nothing outside itself. Two packs go straight
 * into the folder; the others pass through MakeRelease into the served folder. What fails on the
 * way is thrown up to main, which prints it and ends with 1.
 */
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <future>
#include <map>
#include <set>
#include <thread>

#include "backend/bundles/AssetBundleCommander.h"
#include "content/Builder.h"
#include "content/Kept.h"
#include "content/served/Served.h"
#include "devtools/Release.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Pack.h"
#include "engine/store/Files.h"

namespace {

struct Baked {
  std::string path;
  std::string kind;
  std::string content;
};

// What has a SceneObject at its root is written as a tree, anything else as a single asset. A
// failure is thrown again with the entry's path, since the cause alone would not tell which entry
// it was.
Baked Bake(const ContentBuilder::Entry& entry) {
  try {
    if (entry.isScene) return {"Scenes/" + entry.path, "Scene", ContentBuilder::BakedScene(entry.path)};
    Object* built = Resources::Resolve(entry.path);
    if (!built) throw std::runtime_error("its builder made nothing");
    ContentBuilder::Finish(*built);
    const auto* root = dynamic_cast<const SceneObject*>(built);
    return {entry.path, std::string(built->GetClass().name),
            root ? ContentWriter::Tree({root}) : ContentWriter::Asset(*built)};
  } catch (const std::exception& e) {
    throw std::runtime_error("content \"" + entry.path + "\" cannot be baked: " + e.what());
  }
}

/// Several clients bake at once, each the next entry that is left. What it refers to, each makes for itself.
std::vector<Baked> BakeTogether(const std::vector<ContentBuilder::Entry>& entries) {
  // At full size from the start: the threads write to different slots and nothing moves, so no
  // lock is needed, and result i belongs to entry i.
  std::vector<Baked> baked(entries.size());
  std::atomic<std::size_t> next = 0;
  const auto bake = [&] {
    ContentBuilder::RegisterAll();
    for (std::size_t i = next++; i < entries.size(); i = next++) baked[i] = Bake(entries[i]);
  };
  // hardware_concurrency may answer 0 where the number is not known.
  std::vector<std::future<void>> clients(std::max(std::thread::hardware_concurrency(), 1u));
  for (std::future<void>& client : clients) client = std::async(std::launch::async, bake);
  // Throws here what a thread threw. The futures that are left then still wait for their threads
  // when they are destroyed.
  for (std::future<void>& client : clients) client.get();
  return baked;
}

/// What comes with the program is there before anything is downloaded.
void CheckStart(const std::vector<Baked>& start) {
  // The paths are gathered first, so an entry may refer to a later one. Of a reference, the part
  // before # is looked up: "a#b" asks for "a".
  std::set<std::string> paths;
  for (const Baked& baked : start) paths.insert(baked.path);
  for (const Baked& baked : start)
    for (const std::string& path : ContentReader::ReferencesOf(baked.content))
      if (!paths.contains(path.substr(0, path.find('#'))))
        throw std::runtime_error("content \"" + baked.path +
                                 "\" cannot be baked: it is in the pack \"" START_PACK "\" and refers to \"" + path +
                                 "\", which is not");
}

std::string Write(const std::vector<Baked>& pack) {
  std::vector<Pack::Entry> entries;
  for (const Baked& baked : pack) entries.push_back({baked.path, baked.kind, baked.content});
  return Pack::Write(entries);
}

void WriteFile(const std::filesystem::path& file, const std::string& bytes) {
  std::filesystem::create_directories(file.parent_path());
  ReplaceFile(file, bytes, Durable::No);  // a game that runs goes on with the old one
}

void BakeAll(const std::filesystem::path& folder) {
  KeepIn(folder);
  std::map<std::string, std::vector<Baked>> packs;
  const std::vector<ContentBuilder::Entry> entries = ContentBuilder::RegisterAll();
  std::vector<Baked> baked = BakeTogether(entries);
  for (std::size_t i = 0; i < entries.size(); ++i) packs[entries[i].pack].push_back(std::move(baked[i]));
  // Comes before the first WriteFile, so a start pack that fails the check replaces no pack.
  CheckStart(packs[START_PACK]);

  std::map<std::string, std::string> bundles;
  for (const auto& [name, pack] : packs) {
    if (name == START_PACK || name == WORKSHOP_PACK) WriteFile(folder / (name + ".pack"), Write(pack));
    else bundles[name] = Write(pack);
  }
  const std::filesystem::path served = folder / "served";
  // Emptied first, or files that are no longer made would stay among the served ones.
  std::filesystem::remove_all(served);
  for (const auto& [path, text] : ServedFiles()) WriteFile(served / path, text);
  // Each file is written twice: for the empty name right below served, and once more below
  // Android.
  for (const auto& [name, bytes] : MakeRelease(std::move(bundles)))
    for (const char* platform : {"", "Android"})
      WriteFile(served / platform / AssetBundleCommander::BUNDLE_VERSION / name, bytes);
}

}  // namespace

/// bake FOLDER: builds all content. What comes with the program lies there as packs, what it asks its servers for below
/// served/.
int main(int argc, char** argv) {
  if (argc != 2) {
    std::fprintf(stderr, "usage: bake FOLDER\n");
    return 2;
  }
  try {
    BakeAll(argv[1]);
    return 0;
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s\n", e.what());
    return 1;
  }
}
