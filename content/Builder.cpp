#include "content/Builder.h"

#include "content/world/Audio.h"

namespace {
constinit ContentBuilder* firstBuilder = nullptr;  // filled before main, constant from then on
}

ContentBuilder::ContentBuilder(const char* pack, void (*declare)(ContentBuilder&))
    : _pack(pack), _declare(declare), _next(firstBuilder) {
  firstBuilder = this;
}

std::vector<ContentBuilder::Entry> ContentBuilder::RegisterAll() {
  std::vector<Entry> all;
  for (ContentBuilder* builder = firstBuilder; builder; builder = builder->_next) {
    builder->_entries.clear();
    builder->_declare(*builder);
    all.insert(all.end(), builder->_entries.begin(), builder->_entries.end());
  }
  std::ranges::sort(all, {}, &Entry::path);
  return all;
}

const std::string& ContentBuilder::BakedScene(const std::string& name) {
  static std::map<std::string, std::string> baked;
  if (!baked.contains(name)) baked.emplace(name, Scenes::Bake(name));
  return baked.at(name);
}

void ContentBuilder::AddScene(const std::string& name, std::function<void()> build) {
  Scenes::Register(name, [build = std::move(build)] {
    build();
    MarkGrounds();
  });
  _entries.push_back({name, _pack == "game" ? LowerCase(name) : _pack, true});
}

void ContentBuilder::AddTemplate(const std::string& path, std::function<void(SceneObject&)> build) {
  AddMaker(path, [path, build = std::move(build)] {
    SceneObject& root = SceneObject::CreateTemplate(path.substr(path.rfind('/') + 1));
    Resources::Add(path, root);
    build(root);
  });
}

void ContentBuilder::AddMaker(const std::string& path, std::function<void()> make) {
  Resources::Register(path, std::move(make));
  _entries.push_back({path, _pack, false});
}
