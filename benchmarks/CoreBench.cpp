/*
 * Measures the engine's core on objects made here: stepping components and routines, copying and
 * loading trees, moving objects, reading through references, and heap use. Idle has an Update
 * callback, Quiet has none and Waiter holds a routine, so that their costs can be seen apart.
 * BuildTree makes the tree that the copy and loading benchmarks share. What has to exist
 * beforehand is built outside the timed lambda.
 */
#include <malloc.h>

#include "benchmarks/Bench.h"
#include "engine/Frame.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"

namespace {

class Idle : public Component {
 public:
  float speed = 1;
  std::string label;
  Ref<SceneObject> target;
  void Update() override {}
};
DESCRIBE(Idle, Component) {
  FIELD(speed);
  FIELD(label);
  FIELD(target);
}

class Quiet : public Component {
 public:
  int value = 0;
};
DESCRIBE(Quiet, Component) { FIELD(value); }

class Waiter : public Component {
 public:
  Routine Wait() {
    // Does not end by itself: it wakes and waits again, so the number of routines stays the same
    // through all runs.
    for (;;) co_await NextFrame();
  }
};
DESCRIBE(Waiter, Component) {}

BENCH("frame of 10,000 empty Update callbacks, against a loop of virtual calls", "x", 2) {
  std::vector<Component*> all;
  for (int i = 0; i < 10'000; ++i) all.push_back(&SceneObject::Create("idle").Add<Idle>());
  // One frame beforehand, so that whatever the first one does with new components is not in the
  // ratio.
  Frame::Step(0);
  return Ratio([] { Frame::Step(0); },
               [&] {
                 for (Component* c : all) c->Update();
               });
}

BENCH("frame with 10,000 components that want no callback", "ms", 0.01) {
  for (int i = 0; i < 10'000; ++i) SceneObject::Create("quiet").Add<Quiet>();
  Frame::Step(0);
  return Milliseconds([] { Frame::Step(0); });
}

SceneObject& BuildTree(SceneObject& root) {
  // 99 children and the root make 100 objects; with three components on each child there are 297.
  for (int i = 0; i < 99; ++i) {
    SceneObject& child = SceneObject::Create("child", &root);
    child.Add<Idle>().target = root;
    child.Add<Quiet>();
    child.Add<Quiet>();
  }
  return root;
}

BENCH("copy of a template of 100 objects with 300 components, against building it by hand", "x", 4) {
  SceneObject& original = BuildTree(SceneObject::CreateTemplate("tree"));
  // Both sides destroy what they make at once, so trees do not pile up and the cost of destroying
  // is in both.
  return Ratio([&] { DestroyNow(Copy(original)); }, [] { DestroyNow(BuildTree(SceneObject::Create("tree"))); });
}

BENCH("moving 1,000 chains of 10 objects, with their places in the world", "ms", 0.23) {
  std::vector<Ref<SceneObject>> tops, ends;
  for (int i = 0; i < 1000; ++i) {
    SceneObject* end = &SceneObject::Create("top");
    tops.push_back(*end);
    for (int depth = 1; depth < 10; ++depth) end = &SceneObject::Create("below", end);
    ends.push_back(*end);
  }
  return Milliseconds([&] {
    for (const Ref<SceneObject>& top : tops) top->SetLocalPosition(top->LocalPosition() + Vector3::Right);
    // Asks for the place of the lowest object, so work that a move may put off until then is
    // counted too.
    for (const Ref<SceneObject>& end : ends) end->ToWorld();
  });
}

BENCH("moving 10,000 objects below a turned parent to places in the world", "ms", 0.15) {
  SceneObject& parent = SceneObject::Create("parent");
  parent.SetPose({1, 2, 3}, Quaternion::Euler(10, 20, 30));
  std::vector<Ref<SceneObject>> below;
  for (int i = 0; i < 10'000; ++i) below.push_back(SceneObject::Create("below", &parent));
  float height = 0;
  return Milliseconds([&] {
    // A new height in each run, so that no move is to the place where the object already is.
    ++height;
    for (const Ref<SceneObject>& moved : below) {
      moved->SetPosition({1, height, 2});
      moved->ToWorld();
    }
  });
}

BENCH("loading a scene of 10,000 objects from content", "ms", 9) {
  SceneObject& root = SceneObject::CreateTemplate("root");
  // 100 groups of 100 objects each; they are written out once, and the timed part just reads the
  // result.
  for (int i = 0; i < 100; ++i) BuildTree(SceneObject::Create("group", &root));
  const std::string content = ContentWriter::Tree({&root});
  return Milliseconds([&] { TreeBuilder::Read(content); });
}

BENCH("memory of 100,000 objects with a small component", "MB", 100) {
  const auto used = [] {
    const auto info = mallinfo2();
    return static_cast<double>(info.uordblks + info.hblkhd);
  };
  const double before = used();
  for (int i = 0; i < 100'000; ++i) SceneObject::Create("object").Add<Quiet>();
  return (used() - before) / 1e6;
}

BENCH("1,000,000 steps through a checked reference, against a raw pointer", "x", 3) {
  Quiet& quiet = SceneObject::Create("quiet").Add<Quiet>();
  // The pointers themselves are volatile and must be read anew at each step, which keeps the
  // compiler from folding the loop into one addition.
  Quiet* volatile raw = &quiet;
  const Ref<Quiet> ref = quiet;
  const Ref<Quiet>* volatile checked = &ref;
  return Ratio(
      [&] {
        for (int i = 0; i < 1'000'000; ++i) (*checked)->value += i;
      },
      [&] {
        for (int i = 0; i < 1'000'000; ++i) raw->value += i;
      });
}

BENCH("step of 10,000 routines that wait for the next frame", "ms", 1) {
  Waiter& waiter = SceneObject::Create("waiter").Add<Waiter>();
  for (int i = 0; i < 10'000; ++i) waiter.StartRoutine(waiter.Wait());
  return Milliseconds([] { Frame::Step(1 / 60.0f); });
}

}  // namespace
