/*
 * Gathers the builders that content files declare and registers what they make. Each one links
 * itself into a list when constructed; RegisterAll later runs their declare functions, which add
 * entries and hand makers to Scenes and Resources to be run on request. BakedScene shares finished
 * scenes between threads, while FinishLater and Finish put off the filling of an asset.
 */
#include "content/Builder.h"

#include <future>
#include <map>
#include <mutex>

#include "content/world/Audio.h"

namespace {
constinit ContentBuilder* firstBuilder = nullptr;  // filled before main, constant from then on
// Each thread has its own, so Finish finds only what was put off on the same thread.
thread_local std::map<const Object*, std::function<void()>> unfinished;
}  // namespace

ContentBuilder::ContentBuilder(const char* pack, void (*declare)(ContentBuilder&))
    : _pack(pack), _declare(declare), _next(firstBuilder) {
  firstBuilder = this;
}

std::vector<ContentBuilder::Entry> ContentBuilder::RegisterAll() {
  std::vector<Entry> all;
  for (ContentBuilder* builder = firstBuilder; builder; builder = builder->_next) {
    // Declares into a copy: the listed builder keeps no entries, so another call does not return
    // them twice.
    ContentBuilder declared = *builder;
    declared._declare(declared);
    all.insert(all.end(), declared._entries.begin(), declared._entries.end());
  }
  Resources::ExpectAll();
  std::ranges::sort(all, {}, &Entry::path);
  return all;
}

const std::string& ContentBuilder::BakedScene(const std::string& name) {
  static thread_local bool isBaking = false;
  // Without this, a scene that asks for its own look would wait for itself.
  if (isBaking) throw std::logic_error("a scene cannot be built from what \"" + name + "\" looks like");
  struct Baking {
    Baking() { isBaking = true; }
    ~Baking() { isBaking = false; }
  } const baking;

  static std::mutex mutex;
  static std::map<std::string, std::shared_future<std::string>> scenes;
  std::unique_lock lock(mutex);
  const auto [known, isNew] = scenes.try_emplace(name);
  // Deferred, so nothing is baked under the lock: the work starts in get(), on the thread where
  // isBaking is set. If it throws, each caller gets the exception.
  if (isNew) known->second = std::async(std::launch::deferred, &Scenes::Bake, name);
  const std::shared_future<std::string> scene = known->second;
  lock.unlock();
  return scene.get();  // the first client that asks bakes it, the others wait
}

void ContentBuilder::FinishLater(const Object& asset, std::function<void()> build) {
  unfinished[&asset] = std::move(build);
}

void ContentBuilder::Finish(const Object& asset) {
  // Taken out before it runs, so it runs once; an asset with nothing put off is left alone.
  if (const auto build = unfinished.extract(&asset)) build.mapped()();
}

void ContentBuilder::AddScene(const std::string& name, std::function<void()> build) {
  Scenes::Register(name, [build = std::move(build)] {
    build();
    MarkGrounds();
  });
  // In the pack "game" the scene "Lobby" goes to "lobby"; in any other pack it stays there.
  _entries.push_back({name, _pack == "game" ? LowerCase(name) : _pack, true});
}

// The root is named after the last part of the path: "Props/Crate" gives "Crate", and a path
// without a slash is used whole.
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
