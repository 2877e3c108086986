/*
 * Checks how objects, components and whole scenes end, and what may still reach something that is
 * already dying. Mourner writes its callbacks into a thread-local diary and then runs whatever
 * function the test hung on its last ones, so things can be made or destroyed from inside them.
 * Destroy only marks its target; the callbacks come while Steps lets frames pass, and the diary
 * then shows their order.
 */
#include "engine/core/Destroy.h"
#include "engine/core/Event.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "support/GameTest.h"

namespace {

thread_local std::vector<std::string> diary;
using Diary = std::vector<std::string>;

/// Does what a test tells it to when it ends.
class Mourner : public Component {
 public:
  std::string label;
  std::function<void()> onDisable, onDestroy;

  void Wake() override { diary.push_back(label + "wake"); }
  void Update() override { diary.push_back(label + "update"); }
  void OnDisable() override {
    diary.push_back(label + "disable");
    if (onDisable) onDisable();
  }
  void OnDestroy() override {
    diary.push_back(label + "destroy");
    if (onDestroy) onDestroy();
  }
  void Call() { diary.push_back(label + "called"); }
  Routine Run() {
    diary.push_back(label + "ran");
    co_await NextFrame();
    diary.push_back(label + "ran on");
  }
};
DESCRIBE(Mourner, Component) {
  FIELD(label);
  OPERATION(Call);
}

GAME_TEST(Destruction, WhatIsAddedToADyingObjectDiesWithIt) {
  const Ref<Mourner> first = SceneObject::Create("first").Add<Mourner>();
  Destroy(first->object);
  // Destroy has only marked the object, so it still takes a child and a component; their last
  // callbacks must then come in pairs.
  SceneObject::Create("late child", &first->object).Add<Mourner>().label = "child ";
  first->object.Add<Mourner>().label = "late ";
  Steps(2);
  EXPECT_EQ(std::ranges::count(diary, "child destroy"), std::ranges::count(diary, "child disable"));
  EXPECT_EQ(std::ranges::count(diary, "late destroy"), std::ranges::count(diary, "late disable"));
  EXPECT_EQ(std::ranges::count(diary, "late update"), 0);
}

GAME_TEST(Destruction, LastCallbacksMayAddAndRemove) {
  Mourner& first = SceneObject::Create("first").Add<Mourner>();
  const Ref<Mourner> second = first.object.Add<Mourner>();
  second->label = "second ";
  // Grows both the component and the child list while the object is being taken down, so a walk
  // over either must bear that.
  first.onDisable = [&object = first.object] {
    for (int i = 0; i < 20; ++i) {
      object.Add<Mourner>();
      SceneObject::Create("child", &object).Add<Mourner>();
    }
  };
  // Second is reached from two sides, by this call and by the end of its object, yet each last
  // callback may come just once.
  first.onDestroy = [second] { DestroyNow(second); };
  Destroy(first.object);
  Steps(2);
  EXPECT_EQ(std::ranges::count(diary, "second disable"), 1);
  EXPECT_EQ(std::ranges::count(diary, "second destroy"), 1);
}

GAME_TEST(Destruction, OneThatEndsItselfAgainHoldsUpNoOther) {
  Mourner& first = SceneObject::Create("first").Add<Mourner>();
  const Ref<Mourner> second = SceneObject::Create("second").Add<Mourner>();
  second->label = "second ";
  // Ends the object again from inside its own end, which must not keep second from ending in the
  // same step.
  first.onDestroy = [&object = first.object] { DestroyNow(object); };
  Destroy(first.object);
  Destroy(second->object);
  Steps(1);
  EXPECT_EQ(diary.back(), "second destroy");
  EXPECT_FALSE(second);
}

GAME_TEST(Destruction, ADyingOneGetsNothingElse) {
  Mourner& first = SceneObject::Create("first").Add<Mourner>();
  Event<> event;
  event.Add(&first, &Mourner::Call);
  Destroy(first.object);
  diary.clear();
  first.object.Send("Call");
  event();
  first.CallLater("Call", 0);
  EXPECT_FALSE(first.StartRoutine(first.Run()).IsRunning());
  Steps(2);
  EXPECT_EQ(diary, (Diary{"disable", "destroy"}));
}

GAME_TEST(Destruction, AMessageReachesNobodyWhoDiedOnTheWay) {
  Mourner& first = SceneObject::Create("first").Add<Mourner>();
  Mourner& second = first.object.Add<Mourner>();
  second.label = "second ";
  Event<> event;
  // Second still exists when its turn comes, as Destroy waits for the step, but the event has to
  // pass it by already.
  event.Add(first, [&] { Destroy(second); });
  event.Add(&second, &Mourner::Call);
  diary.clear();
  event();
  EXPECT_EQ(diary, Diary{});
}

GAME_TEST(Destruction, TakesItsTimeInGameSeconds) {
  const Ref<SceneObject> shell = SceneObject::Create("shell");
  const Ref<Mourner> part = shell->Add<Mourner>();
  // The step counts bracket the delays: part lives after 5 steps and is gone after 8, shell lives
  // after 8 and is gone after 14. Switching shell off must not hold up either.
  Destroy(part, 0.1f);
  Destroy(shell, 0.2f);
  shell->SetActive(false);
  Steps(5);
  EXPECT_TRUE(part);
  Steps(3);
  EXPECT_FALSE(part);
  EXPECT_TRUE(shell);
  Steps(6);
  EXPECT_FALSE(shell);
}

GAME_TEST(Destruction, ASceneTakesAllAlongThatItsLastCallbacksMakeOrDestroy) {
  Scenes::Register("Next", [] { SceneObject::Create("next").Add<Mourner>().label = "next "; });
  Mourner& first = SceneObject::Create("first").Add<Mourner>();
  Mourner& partner = SceneObject::Create("partner").Add<Mourner>();
  partner.label = "partner ";
  first.onDestroy = [&] { Destroy(partner.object); };
  partner.onDestroy = [] { SceneObject::Create("remains").Add<Mourner>().label = "remains "; };
  Scenes::Load("Next");
  diary.clear();
  Steps(1);
  // Remains wakes inside Add, before its label is set, hence the bare "wake"; next has its label
  // because its scene wakes only after the builder is through.
  EXPECT_EQ(diary, (Diary{"disable", "destroy", "partner disable", "partner destroy", "wake", "remains disable",
                          "remains destroy", "next wake", "next update"}));
}

/// Leaves another of its kind behind, for ever.
class Weed : public Component {
 public:
  void Update() override {}
  void OnDestroy() override { SceneObject::Create("weed").Add<Weed>(); }
};
DESCRIBE(Weed, Component) {}

// Each weed that ends plants another, so a scene that cleared itself until nothing was left would
// never finish.
GAME_TEST(Destruction, ASceneEndsThoughItsObjectsRegrow) {
  Scenes::Register("Next", [] {});
  SceneObject::Create("weed").Add<Weed>();
  Scenes::Load("Next");
  Steps(2);
  EXPECT_FALSE(Scenes::Find<Weed>());
}

class ShortLived : public Component {
 public:
  void Wake() override { Destroy(*this); }
};
DESCRIBE(ShortLived, Component) {}

GAME_TEST(Destruction, ACopyByComponentFindsItsCounterpartThoughOthersLeave) {
  SceneObject& original = SceneObject::CreateTemplate("original");
  // A template does not wake, so this one leaves only the copy, during Copy itself. Looking up the
  // counterpart by its position afterwards would miss.
  original.Add<ShortLived>();
  Mourner& mourner = original.Add<Mourner>();
  mourner.label = "copied ";
  EXPECT_EQ(Copy(mourner).label, "copied ");
}

}  // namespace
