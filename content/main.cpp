#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>

#include "content/Builder.h"
#include "content/served/Served.h"
#include "engine/core/Content.h"
#include "engine/core/Pack.h"

/// bake FOLDER: builds all content and writes one pack file for each pack.
int main(int argc, char** argv) {
  if (argc != 2) {
    std::fprintf(stderr, "usage: bake FOLDER\n");
    return 2;
  }
  const std::filesystem::path folder = argv[1];
  std::filesystem::create_directories(folder);

  std::map<std::string, std::vector<Pack::Entry>> packs;
  std::vector<std::unique_ptr<std::string>> contents;
  for (const ContentBuilder::Entry& entry : ContentBuilder::RegisterAll()) {
    try {
      std::string content, kind = "Scene";
      if (entry.isScene) {
        content = Scenes::Bake(entry.path);
      } else {
        Object* built = Resources::Resolve(entry.path);
        if (!built) throw std::runtime_error("its builder made nothing");
        kind = built->GetClass().name;
        const auto* root = dynamic_cast<const SceneObject*>(built);
        content = root ? ContentWriter::Tree({root}) : ContentWriter::Asset(*built);
      }
      contents.push_back(std::make_unique<std::string>(std::move(content)));
      packs[entry.pack].push_back({(entry.isScene ? "Scenes/" : "") + entry.path, kind, *contents.back()});
    } catch (const std::exception& e) {
      std::fprintf(stderr, "content \"%s\" cannot be baked: %s\n", entry.path.c_str(), e.what());
      return 1;
    }
  }
  for (const auto& [name, entries] : packs) {
    std::ofstream file(folder / (name + ".pack"), std::ios::binary);
    file << Pack::Write(entries);
    if (!file.flush()) {
      std::fprintf(stderr, "the pack %s cannot be written\n", name.c_str());
      return 1;
    }
  }
  WriteServedFiles(folder / "served");
  return 0;
}
