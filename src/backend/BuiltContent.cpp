#include "backend/BuiltContent.h"

#include <filesystem>

#include "backend/AssetBundleCommander.h"
#include "engine/core/Pack.h"

namespace {

std::filesystem::path Folder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content";
}

}  // namespace

void BuiltContent::MountStart() { Resources::Mount(Pack::FromFile(Folder() / "start.pack")); }

void BuiltContent::MountAll() {
  MountStart();
  Resources::Mount(Pack::FromFile(Folder() / "workshop.pack"));
  AssetBundleCommander::OpenBuiltRelease(Folder() / "served" / AssetBundleCommander::BUNDLE_VERSION);
}
