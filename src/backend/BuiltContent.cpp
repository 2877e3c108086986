/*
 * Mounts packs from the `content` folder beside the executable, which it finds through Linux's
 * /proc/self/exe, whatever the working directory. Static locals read the files on the first call,
 * and later calls mount the same packs.
 */
#include "backend/BuiltContent.h"

#include <filesystem>

#include "backend/AssetBundleCommander.h"
#include "engine/core/Pack.h"

namespace {

std::filesystem::path Folder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content"; }

AssetBundleCommander::Bundles ReadRelease() {
  AssetBundleCommander::Bundles release;
  // A missing folder throws; the static that wanted the release then stays unset, and the next
  // call tries again.
  for (const auto& file : std::filesystem::directory_iterator(Folder() / "served" / AssetBundleCommander::BUNDLE_VERSION))
    if (file.path().extension() != ".json") release[file.path().filename()] = Pack::FromFile(file.path());
  return release;
}

}  // namespace

// Packs never change: all games of a process share them.

void BuiltContent::MountStart() {
  static const auto start = Pack::FromFile(Folder() / "start.pack");
  Resources::Mount(start);
}

void BuiltContent::MountAll() {
  MountStart();
  static const auto workshop = Pack::FromFile(Folder() / "workshop.pack");
  Resources::Mount(workshop);
  static const AssetBundleCommander::Bundles release = ReadRelease();
  AssetBundleCommander::OpenRelease(release);
}
