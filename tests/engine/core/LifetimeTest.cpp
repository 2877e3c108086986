/*
 * Checks the order of an object's life, from waking to its end, for single objects, copied trees
 * and scene changes, and closes with messages and the object tree. Witness and its subclasses note
 * their callbacks in a thread-local diary, which the tests compare with the expected order.
 * Templates do not wake, so the entries come from their copies: some inside Copy, the others when
 * Steps lets a frame pass.
 */
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "support/GameTest.h"

namespace {

thread_local std::vector<std::string> lifeDiary;

/// Writes down what happens to it.
class Witness : public Component {
 public:
  std::string label;
  Ref<SceneObject> marker;
  std::function<void()> onWake;

  void Wake() override {
    Note("wake");
    if (onWake) onWake();
  }
  void OnEnable() override { Note("enable"); }
  void OnDisable() override { Note("disable"); }
  void Start() override { Note("start"); }
  void Update() override { Note("update"); }
  void OnDestroy() override { Note("destroy"); }

 private:
  void Note(const std::string& what) { lifeDiary.push_back((label.empty() ? "" : label + " ") + what); }
};
DESCRIBE(Witness, Component) {
  FIELD(label);
  FIELD(marker);
}

class EarlyWitness : public Witness {};
// Lower orders go first: -10 comes before Witness, which names none.
DESCRIBE(EarlyWitness, Witness) { wakeOrder(-10); }

class HidesWhileWaking : public Witness {
 public:
  bool comesBack = false;
  void Wake() override {
    Witness::Wake();
    object.SetActive(false);
    if (comesBack) object.SetActive(true);
  }
};
DESCRIBE(HidesWhileWaking, Witness) { FIELD(comesBack); }

class Singleton : public Component {
 public:
  static thread_local Singleton* instance;
  void Wake() override { instance = this; }
  // Clears the pointer whoever holds it, so a new singleton that woke before the old one ended
  // would lose it; the scene test builds on this.
  void OnDestroy() override { instance = nullptr; }
};
thread_local Singleton* Singleton::instance = nullptr;
DESCRIBE(Singleton, Component) {}

using Diary = std::vector<std::string>;

GAME_TEST(Lifetime, ACopyWakesInsideTheCallAndStartsLater) {
  SceneObject& original = SceneObject::CreateTemplate("witness");
  original.Add<Witness>();
  const Ref<SceneObject> copy = Copy(original);
  EXPECT_EQ(lifeDiary, (Diary{"wake", "enable"}));
  EXPECT_EQ(copy->name, "witness(Copy)");
  Steps(1);
  EXPECT_EQ(lifeDiary, (Diary{"wake", "enable", "start", "update"}));
  // The copy stays until the next step, which brings its last callbacks but no further update.
  Destroy(copy);
  EXPECT_TRUE(copy);
  Steps(1);
  EXPECT_FALSE(copy);
  EXPECT_EQ(lifeDiary, (Diary{"wake", "enable", "start", "update", "disable", "destroy"}));
}

GAME_TEST(Lifetime, HidingWhileWaking) {
  SceneObject& hiding = SceneObject::CreateTemplate("hiding");
  hiding.Add<HidesWhileWaking>();
  Copy(hiding);
  Steps(2);
  // It was never enabled, so no disable comes either.
  EXPECT_EQ(lifeDiary, (Diary{"wake"}));

  lifeDiary.clear();
  hiding.Find<HidesWhileWaking>()->comesBack = true;
  Copy(hiding);
  // Going off and on again inside Wake still makes a single enable.
  EXPECT_EQ(lifeDiary, (Diary{"wake", "enable"}));
}

GAME_TEST(Lifetime, ABatchWakesByClassOrderAndEnablesAfterwards) {
  SceneObject& root = SceneObject::CreateTemplate("root");
  root.Add<Witness>().label = "late";
  SceneObject::Create("child", &root).Add<EarlyWitness>().label = "early";
  Copy(root);
  Steps(1);
  // Each stage runs through the whole batch before the next begins, and early leads although it
  // sits on the child.
  EXPECT_EQ(lifeDiary, (Diary{"early wake", "late wake", "early enable", "late enable", "early start", "late start",
                              "early update", "late update"}));
}

GAME_TEST(Lifetime, ADyingChildLeavesSearchesAtOnce) {
  SceneObject& parent = SceneObject::Create("parent");
  const Ref<Witness> child = SceneObject::Create("child", &parent).Add<Witness>();
  Destroy(child->object);
  EXPECT_EQ(parent.ChildCount(), 0);
  EXPECT_FALSE(Scenes::Find<Witness>());
  // Gone from its parent's list, the child still knows its parent until it ends.
  EXPECT_EQ(child->object.Parent(), &parent);
  Steps(1);
  EXPECT_FALSE(child);
  EXPECT_THROW(child->IsActive(), std::exception);
}

GAME_TEST(Lifetime, ReferencesInsideACopyPointIntoIt) {
  SceneObject& mission = SceneObject::CreateTemplate("mission");
  SceneObject& marker = SceneObject::Create("marker", &mission);
  SceneObject& elsewhere = SceneObject::Create("elsewhere");
  mission.Add<Witness>().marker = marker;
  marker.Add<Witness>().marker = elsewhere;
  std::string nameWhileWaking;
  // beforeWaking gets the copy while it is not yet awake, early enough to set onWake. The name is
  // already the given one by then, not "mission(Copy)".
  SceneObject& copy = Copy(mission, {.name = "Mission 7", .beforeWaking = [&](SceneObject& o) {
                                       o.Find<Witness>()->onWake = [&] { nameWhileWaking = o.name; };
                                     }});
  // A reference to something within the copied tree turns to its copy, while one to elsewhere,
  // outside it, stays as it was.
  EXPECT_EQ(copy.Find<Witness>()->marker, Ref(copy.Child(0)));
  EXPECT_EQ(copy.Child(0).Find<Witness>()->marker, Ref(elsewhere));
  EXPECT_EQ(nameWhileWaking, "Mission 7");
}

GAME_TEST(Lifetime, TheOldSceneIsGoneBeforeTheNewOneWakes) {
  const auto build = [] { SceneObject::Create("services").Add<Singleton>(); };
  Scenes::Register("First", build);
  Scenes::Register("Second", build);
  Scenes::Load("First");
  Steps(1);
  const Ref<Singleton> first = Singleton::instance;
  // Load only asks for the change; the old scene stands until the next step.
  const auto load = Scenes::Load("Second");
  EXPECT_TRUE(first);
  Steps(1);
  EXPECT_TRUE(load->isDone);
  EXPECT_FALSE(first);
  // Null here would mean that the old singleton ended after the new one woke.
  EXPECT_NE(Singleton::instance, nullptr);
  EXPECT_EQ(Scenes::Active(), "Second");
}

class Broken : public Component {
 public:
  void Update() override { throw std::runtime_error("out of order"); }
};
DESCRIBE(Broken, Component) {}

GAME_TEST(Lifetime, AFailingCallbackStopsNoOther) {
  Failures::Announce("\"radio\" Broken.Update failed: out of order");
  SceneObject::Create("radio").Add<Broken>();
  SceneObject::Create("witness").Add<Witness>();
  Steps(1);
  // Broken was made first; its exception must not end the round before the witness has its update.
  EXPECT_EQ(lifeDiary.back(), "update");
  EXPECT_EQ(Failures::Count(), 1);
}

class DragListener : public Component {
 public:
  Vector2 way;
  int calls = 0;
  void OnDrag(Vector2 movement) { way = movement; }
  void OnDragOut() { ++calls; }
};
DESCRIBE(DragListener, Component) {
  OPERATION(OnDrag);
  OPERATION(OnDragOut);
}

GAME_TEST(Message, FitsReceiversThatTakeNoArguments) {
  SceneObject& object = SceneObject::Create("object");
  auto& listener = object.Add<DragListener>();
  EXPECT_TRUE(object.Send("OnDrag", Vector2{3, -4}));
  EXPECT_EQ(listener.way, (Vector2{3, -4}));
  // A surplus argument is dropped and the call succeeds, but a missing one, as below, makes Send
  // return false.
  EXPECT_TRUE(object.Send("OnDragOut", Ref<SceneObject>(object)));
  EXPECT_EQ(listener.calls, 1);
  EXPECT_FALSE(object.Send("OnDrag"));
}

GAME_TEST(SceneObject, KeepsItsPlaceInTheWorldWhenItBecomesPersistent) {
  SceneObject& carrier = SceneObject::Create("carrier");
  carrier.SetLocalPosition({1, 2, 3});
  SceneObject& object = SceneObject::Create("object", &carrier);
  object.SetLocalPosition({1, 0, 0});
  // Takes the object off its carrier but keeps its world place: (1, 2, 3) + (1, 0, 0) = (2, 2, 3),
  // which without a parent is the local position too.
  object.Persist();
  EXPECT_EQ(object.Position(), (Vector3{2, 2, 3}));
  EXPECT_EQ(object.LocalPosition(), (Vector3{2, 2, 3}));
}

GAME_TEST(SceneObject, BeginsOnTheLayerOfItsParent) {
  SceneObject& parent = SceneObject::Create("parent");
  parent.SetLayer(8);
  EXPECT_EQ(SceneObject::Create("child", &parent).Layer(), 8);
  EXPECT_EQ(SceneObject::Create("root").Layer(), 0);
}

GAME_TEST(SceneObject, TellsFollowersOfItsOrderOnlyWhatChangesIt) {
  SceneObject& parent = SceneObject::Create("parent");
  SceneObject& child = SceneObject::Create("child", &parent);
  child.Follow(Follower::WidgetOrder);
  child.SetLocalPosition({1, 0, 0});
  EXPECT_TRUE(SceneObject::TakeChanged(Follower::WidgetOrder).empty());
  // Placing the parent among its siblings bears on the order of what lies below it, so the child
  // is reported; the parent follows nothing and is left out.
  parent.SetSiblingIndex(0);
  EXPECT_EQ(SceneObject::TakeChanged(Follower::WidgetOrder).size(), 1u);
}

}  // namespace
