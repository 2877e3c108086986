#include "engine/core/Scenes.h"

#include <algorithm>
#include <map>

#include "engine/core/Activation.h"
#include "engine/core/Callbacks.h"
#include "engine/core/Clock.h"
#include "engine/core/Content.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/Resources.h"

namespace {

struct PendingLoad {
  std::string name;
  Scenes::Mode mode;
  std::shared_ptr<SceneLoad> load;
};

struct State {
  std::vector<std::unique_ptr<Scene>> scenes;
  Scene* current = nullptr;  // where new objects go
  Scene persistent{"", {}};
  std::string active;
  std::vector<std::unique_ptr<SceneObject>> templates;
  std::map<std::string, std::function<void()>, std::less<>> builders;
  std::vector<PendingLoad> pending;
};
thread_local State state;

}  // namespace

std::shared_ptr<SceneLoad> Scenes::Load(std::string name, Mode mode) {
  return state.pending.emplace_back(PendingLoad{std::move(name), mode, std::make_shared<SceneLoad>()}).load;
}

const std::string& Scenes::Active() { return state.active; }

bool Scenes::IsLoaded(std::string_view name) {
  return std::ranges::any_of(state.scenes, [&](const auto& scene) { return scene->name == name; });
}

void Scenes::Register(std::string name, std::function<void()> build) {
  state.builders[std::move(name)] = std::move(build);
}

Scene& Scenes::Current() {
  if (!state.current) state.current = state.scenes.emplace_back(std::make_unique<Scene>()).get();
  return *state.current;
}
Scene& Scenes::Persistent() { return state.persistent; }
std::vector<std::unique_ptr<SceneObject>>& Scenes::Templates() { return state.templates; }

void Scenes::Step() {
  for (PendingLoad& pending : std::exchange(state.pending, {})) {
    if (state.builders.contains(pending.name) || Resources::SceneContent(pending.name))
      Open(pending.name, pending.mode);
    else Log::Error("there is no scene \"", pending.name, "\"");
    pending.load->progress = 1;
    pending.load->isDone = true;
  }
}

void Scenes::Open(const std::string& name, Mode mode) {
  if (mode == Mode::Single) {
    // Everything old is gone before anything new wakes: a leaving singleton must not clear its successor.
    for (const auto& scene : state.scenes) Empty(*scene);
    state.current = nullptr;
    state.scenes.clear();
    state.active = name;
    Clock::SceneLoaded();
  }
  Scene& scene = *state.scenes.emplace_back(std::make_unique<Scene>(Scene{name, {}, false}));
  Scene* before = std::exchange(state.current, &scene);
  Contain({nullptr, name}, [&] { Build(name); });
  if (mode == Mode::Additive && before) state.current = before;

  scene.isOpen = true;
  std::vector<SceneObject*> roots;
  for (const auto& root : scene.roots) roots.push_back(root.get());
  Activation::Update(roots);
  Callbacks::SceneLoaded(state.active);
}

void Scenes::Build(const std::string& name) {
  if (const auto builder = state.builders.find(name); builder != state.builders.end()) return builder->second();
  for (auto& root : TreeBuilder::Read(*Resources::SceneContent(name))) TreeBuilder::Place(std::move(root), nullptr);
}

std::string Scenes::Bake(const std::string& name) {
  Scene scene{name, {}, false};
  Scene* before = std::exchange(state.current, &scene);
  state.builders.at(name)();
  state.current = before;
  std::vector<const SceneObject*> roots;
  for (const auto& root : scene.roots) roots.push_back(root.get());
  std::string content = ContentWriter::Tree(roots);
  Empty(scene);
  return content;
}

void Scenes::Empty(Scene& scene) {
  // Destroy handlers may make more, which goes with the scene too.
  constexpr int mostRounds = 100;
  for (int round = 0; round < mostRounds && !scene.roots.empty(); ++round) {
    std::vector<Ref<SceneObject>> roots;
    for (const auto& root : scene.roots) roots.push_back(*root);
    for (const auto& root : roots) DestroyNow(root);
  }
}

void Scenes::Quit() {
  for (const auto& scene : state.scenes) Empty(*scene);
  Empty(state.persistent);
  state.pending.clear();
  Destruction::Step();
}

void Scenes::ForEachRoot(const std::function<bool(SceneObject&)>& stopsAt) {
  const auto walk = [&](const Scene& scene) {
    return std::ranges::any_of(scene.roots, [&](const auto& root) { return stopsAt(*root); });
  };
  for (const auto& scene : state.scenes)
    if (walk(*scene)) return;
  walk(state.persistent);
}

namespace {

template <typename Function>
bool AnyActive(SceneObject& o, const Function& stopsAt) {
  if (!o.IsActive()) return false;
  if (stopsAt(o)) return true;
  for (int i = 0; i < o.ChildCount(); ++i)
    if (AnyActive(o.Child(i), stopsAt)) return true;
  return false;
}

}  // namespace

Ref<SceneObject> Scenes::FindObject(std::string_view name) {
  Ref<SceneObject> found;
  ForEachRoot([&](SceneObject& root) {
    return AnyActive(root, [&](SceneObject& o) { return o.name == name && (found = o, true); });
  });
  return found;
}

Ref<SceneObject> Scenes::FindTagged(std::string_view tag) {
  Ref<SceneObject> found;
  ForEachRoot([&](SceneObject& root) {
    return AnyActive(root, [&](SceneObject& o) { return o.tag == tag && (found = o, true); });
  });
  return found;
}

std::vector<Ref<SceneObject>> Scenes::FindAllTagged(std::string_view tag) {
  std::vector<Ref<SceneObject>> found;
  ForEachRoot([&](SceneObject& root) {
    return AnyActive(root, [&](SceneObject& o) {
      if (o.tag == tag) found.push_back(o);
      return false;
    });
  });
  return found;
}

std::vector<Ref<SceneObject>> Scenes::Roots() {
  std::vector<Ref<SceneObject>> roots;
  ForEachRoot([&](SceneObject& root) {
    roots.push_back(root);
    return false;
  });
  return roots;
}

int Scenes::ObjectCount() {
  const auto count = [](const auto& self, const SceneObject& o) -> int {
    int sum = 1;
    for (int i = 0; i < o.ChildCount(); ++i) sum += self(self, o.Child(i));
    return sum;
  };
  int sum = 0;
  ForEachRoot([&](SceneObject& root) {
    sum += count(count, root);
    return false;
  });
  return sum;
}
