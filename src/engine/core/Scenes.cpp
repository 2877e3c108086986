/*
 * Keeps the scenes of a thread and takes them from a requested load to their end. Load only
 * queues; Step counts the queue down and hands what is due to Open, which on a single load first
 * empties the old scenes, then fills a closed scene through Build and wakes it as a whole. Open
 * and Bake swap the current scene while they build, and ForEachRoot, on which the look-ups rest,
 * tells from it whether a bake is running.
 */
#include "engine/core/Scenes.h"

#include <algorithm>
#include <map>

#include "engine/core/Activation.h"
#include "engine/core/Callbacks.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"

namespace {

struct PendingLoad {
  std::string name;
  Scenes::Mode mode;
  int framesLeft;
  std::shared_ptr<SceneLoad> load;
};

struct ScenesState {
  std::vector<std::unique_ptr<Scene>> scenes;
  Scene* current = nullptr;  // where new objects go
  Scene persistent{"", {}};
  std::string active;
  std::vector<std::unique_ptr<SceneObject>> templates;
  std::map<std::string, std::function<void()>, std::less<>> builders;
  std::vector<PendingLoad> pending;
  int loadFrames = 1;
};
thread_local ScenesState scenes;

std::vector<Scene*> AllButPersistent() {
  std::vector<Scene*> all;
  for (const auto& scene : scenes.scenes) all.push_back(scene.get());
  return all;
}

}  // namespace

std::shared_ptr<SceneLoad> Scenes::Load(std::string name, Mode mode) {
  const auto load = std::make_shared<SceneLoad>();
  scenes.pending.push_back({std::move(name), mode, scenes.loadFrames, load});
  return load;
}

void Scenes::SetLoadFrames(int frames) { scenes.loadFrames = frames; }

const std::string& Scenes::Active() { return scenes.active; }

bool Scenes::IsLoaded(std::string_view name) {
  return std::ranges::any_of(scenes.scenes, [&](const auto& scene) { return scene->name == name; });
}

bool Scenes::IsKnown(std::string_view name) { return scenes.builders.contains(name) || Resources::SceneContent(name); }

void Scenes::Register(std::string name, std::function<void()> build) {
  scenes.builders[std::move(name)] = std::move(build);
}

// Objects made before any load need a home too: without a current scene an unnamed, open one is
// added, which the next single load clears like the others.
Scene& Scenes::Current() {
  if (!scenes.current) scenes.current = scenes.scenes.emplace_back(std::make_unique<Scene>()).get();
  return *scenes.current;
}
Scene& Scenes::Persistent() { return scenes.persistent; }
std::vector<std::unique_ptr<SceneObject>>& Scenes::Templates() { return scenes.templates; }

void Scenes::Step() {
  // Taking the queue out first lets callbacks within Open call Load: such a request lands in the
  // new queue and waits for the next Step.
  for (PendingLoad& pending : std::exchange(scenes.pending, {})) {
    if (--pending.framesLeft > 0) {
      // With 4 load frames, successive steps give 0.25, 0.5 and 0.75; the fourth opens the scene.
      pending.load->progress = 1 - static_cast<float>(pending.framesLeft) / scenes.loadFrames;
      scenes.pending.push_back(std::move(pending));
      continue;
    }
    if (IsKnown(pending.name)) Open(pending.name, pending.mode);
    else Log::Error("there is no scene \"", pending.name, "\"");
    pending.load->progress = 1;
    pending.load->isDone = true;
  }
}

void Scenes::Open(const std::string& name, Mode mode) {
  if (mode == Mode::Single) {
    // Everything old is gone before anything new wakes: a leaving singleton must not clear its successor.
    Empty(AllButPersistent());
    scenes.current = nullptr;
    scenes.scenes.clear();
    Resources::ReleaseUnused();
    scenes.active = name;
  }
  Scene& scene = *scenes.scenes.emplace_back(std::make_unique<Scene>(Scene{name, {}, false}));
  Scene* before = std::exchange(scenes.current, &scene);
  Contain({nullptr, name}, [&] { Build(name); });
  // An additive scene is current only during its build, unless nothing was current before it.
  if (mode == Mode::Additive && before) scenes.current = before;

  scene.isOpen = true;
  // A list of its own, because waking callbacks may change `scene.roots`.
  std::vector<SceneObject*> roots;
  for (const auto& root : scene.roots) roots.push_back(root.get());
  Activation::Update(roots);
  Callbacks::SceneLoaded(scenes.active);
}

// A registered builder wins over content of the same name. For any other name content must exist,
// which Step makes sure of with IsKnown.
void Scenes::Build(const std::string& name) {
  if (const auto builder = scenes.builders.find(name); builder != scenes.builders.end()) return builder->second();
  for (auto& root : TreeBuilder::Read(*Resources::SceneContent(name))) TreeBuilder::Place(std::move(root), nullptr);
}

// Fills a local scene that never joins the list and stays closed. The name needs a registered
// builder: `at` throws out_of_range otherwise, even if content has such a scene.
std::string Scenes::Bake(const std::string& name) {
  const auto& build = scenes.builders.at(name);
  Scene scene{name, {}, false};
  // Puts the former scene back even if the builder throws; otherwise `current` would point to the
  // local scene after that has gone.
  struct Building {
    Scene* before;
    ~Building() { scenes.current = before; }
  };
  {
    const Building building{std::exchange(scenes.current, &scene)};
    build();
  }
  std::vector<const SceneObject*> roots;
  for (const auto& root : scene.roots) roots.push_back(root.get());
  std::string content = ContentWriter::Tree(roots);
  Empty({&scene});
  return content;
}

// Repeats until a round finds no roots: if destroying two roots makes one more, round 0 takes the
// two, round 1 the one, and round 2 ends the loop. The parameter hides the file's own `scenes`.
void Scenes::Empty(const std::vector<Scene*>& scenes) {
  // Last callbacks may make more objects, which go with the scene too. After so many rounds those no longer wake, so
  // that even objects that leave another of their kind behind come to an end.
  constexpr int mostRounds = 10;
  std::vector<Ref<SceneObject>> roots;
  for (int round = 0; round == 0 || !roots.empty(); ++round) {
    roots.clear();
    for (Scene* scene : scenes) {
      scene->isOpen = scene->isOpen && round < mostRounds;
      for (const auto& root : scene->roots) roots.push_back(*root);
    }
    for (const auto& root : roots) DestroyNow(root);
    Destruction::FinishAll();
  }
}

void Scenes::Quit() {
  std::vector<Scene*> all = AllButPersistent();
  all.push_back(&scenes.persistent);
  Empty(all);
  // Comes after Empty, so that loads requested by the last callbacks are dropped too.
  scenes.pending.clear();
  Destruction::Step();
}

// Visits roots until `stopsAt` returns true, the persistent ones last. It runs over the live
// vectors, so `stopsAt` must not add or remove roots.
void Scenes::ForEachRoot(const std::function<bool(SceneObject&)>& stopsAt) {
  const auto walk = [&](const Scene& scene) {
    return std::ranges::any_of(scene.roots, [&](const auto& root) { return stopsAt(*root); });
  };
  const auto isCurrent = [](const auto& scene) { return scene.get() == scenes.current; };
  // A current scene that is not in the list is Bake's local one: a builder's look-ups then see
  // what it has made itself, not the running game.
  const bool isBaking = scenes.current && std::ranges::none_of(scenes.scenes, isCurrent);
  if (isBaking) return void(walk(*scenes.current));
  for (const auto& scene : scenes.scenes)
    if (walk(*scene)) return;
  walk(scenes.persistent);
}

namespace {

// Depth first, a parent before its children; an inactive object hides its whole branch.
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

// Counts inactive objects too, unlike the look-ups by name and tag. A root with two children, one
// of which has a child, gives 1 + 1 + 2 = 4.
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
