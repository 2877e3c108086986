/*
 * Mounts content from the folder "content" beside the program instead of downloading it. Each pack
 * is opened at its first use and kept in a static for the life of the process, so repeated mounts
 * share it. MountAll adds the workshop and the whole release to the start pack.
 */
#include "backend/bundles/BuiltContent.h"

#include <filesystem>

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/content/Pack.h"

namespace {

// Linux links this path to the running program, so the working directory does not matter.
std::filesystem::path Folder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content"; }

AssetBundleCommander::Bundles ReadRelease() {
  AssetBundleCommander::Bundles release;
  // Every file except the JSON lists is taken as a pack under its full file name. The manifest has
  // to be among them, since OpenRelease looks it up by BUNDLE_VERSION.
  for (const auto& file :
       std::filesystem::directory_iterator(Folder() / "served" / AssetBundleCommander::BUNDLE_VERSION))
    if (file.path().extension() != ".json") release[file.path().filename()] = Pack::FromFile(MappedFile(file.path()));
  return release;
}

// Packs never change: all games of a process share them.
const std::shared_ptr<const Pack>& Start() {
  // A local static is initialized once even if several threads arrive together; if opening throws,
  // the next call tries again.
  static const auto start = Pack::FromFile(MappedFile(Folder() / "start.pack"));
  return start;
}
const std::shared_ptr<const Pack>& Workshop() {
  static const auto workshop = Pack::FromFile(MappedFile(Folder() / "workshop.pack"));
  return workshop;
}
const AssetBundleCommander::Bundles& Release() {
  static const AssetBundleCommander::Bundles release = ReadRelease();
  return release;
}

}  // namespace

void BuiltContent::MountStart() { Resources::Mount(Start()); }

void BuiltContent::MountAll() {
  MountStart();
  Resources::Mount(Workshop());
  AssetBundleCommander::OpenRelease(Release());
}

std::vector<std::shared_ptr<const Pack>> BuiltContent::AllPacks() {
  std::vector packs{Start(), Workshop()};
  // The manifest's pack is included, as it is an entry of the release like the others.
  for (const auto& [name, pack] : Release()) packs.push_back(pack);
  return packs;
}
