/*
 * Checks the Animator, which runs the layers of an AnimationMachine and poses a figure, and
 * ClipPlayer, which plays single clips. The helpers build everything in code: Body gives the
 * skeleton, Clip a pose, Soldier a machine of two layers, SetOf wraps it, and Figure builds the
 * matching objects. Each clip from Clip holds the chest at one angle, so Facing tells which clip
 * is at work and how far a fade has come. Parameters are set by name and triggers wait until a
 * step uses them, so most tests set values, run Steps and then look at the state or the pose.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "support/GameTest.h"

namespace {

using Machine = AnimationMachine;

/// A chest with a head and a left arm of three bones, half a metre each.
Skeleton& Body() {
  Skeleton& skeleton = Resources::Create<Skeleton>();
  skeleton.bones = {
      {"Chest"}, {"Chest/Head", 0}, {"Chest/Upper", 0}, {"Chest/Upper/Lower", 2}, {"Chest/Upper/Lower/Hand", 3}};
  // The left hand is bone 4 in the list above; -1 means that there is no right one.
  skeleton.hands = {4, -1};
  return skeleton;
}

/// Turns the chest to that angle and holds it.
AnimationClip& Clip(const Skeleton& skeleton, std::string name, float degrees, float length = 1) {
  AnimationClip& clip = Resources::Create<AnimationClip>();
  clip.name = std::move(name);
  clip.skeleton = const_cast<Skeleton&>(skeleton);
  clip.length = length;
  // A single track for bone 0, the chest, with a single rotation, so the angle is the same at
  // every moment of the clip.
  clip.tracks = {{0, {Quaternion::Euler(0, degrees, 0)}, {}}};
  return clip;
}

// Records entering and leaving by way of Sprint. With Sprint true, isOn becomes true on entering
// and false on leaving, but only if the animator's values can still be read when the watcher is
// called.
struct Lock : StateWatcher {
  void OnEnter(Animator& animator) override { isOn = animator.GetBool("Sprint"); }
  void OnLeave(Animator& animator) override { isOn = !animator.GetBool("Sprint"); }
  bool isOn = false;
};
DESCRIBE(Lock, StateWatcher) {}

// Places in the machine's list of parameters. Conditions and speedBy refer to parameters by these
// numbers, so both orders have to agree.
enum { Grounded, Sprint, Fire, Reload, Pace };

/// Layer 0 stands at 0 degrees and reloads at 90; layer 1 rests and reloads too.
Machine& Soldier() {
  Machine& machine = Resources::Create<Machine>();
  const Skeleton& skeleton = Body();
  machine.skeleton = const_cast<Skeleton&>(skeleton);
  machine.parameters = {{"IsGrounded", Machine::Kind::Bool},
                        {"Sprint", Machine::Kind::Bool},
                        {"Fire", Machine::Kind::Trigger},
                        {"Reload", Machine::Kind::Trigger},
                        {"Pace", Machine::Kind::Float, 1}};
  const Machine::Transition reload{.to = 1, .conditions = {{Reload}}, .fade = 0.2f};
  // Has no condition and leads back once the clip has been played through.
  const Machine::Transition back{.to = 0, .after = 1, .fade = 0.2f};
  // Fire leads from Reload to itself in the body but from ReloadArms to Rest in the arms, so one
  // trigger can be used by both layers with different results.
  Machine::Layer body, arms;
  body.states = {{.name = "Stand", .clips = {{Clip(skeleton, "stand", 0)}}, .transitions = {reload}},
                 {.name = "Reload",
                  .clips = {{Clip(skeleton, "reload", 90)}},
                  .speedBy = Pace,
                  .transitions = {{.to = 1, .conditions = {{Fire}}}, back}}};
  arms.states = {{.name = "Rest", .transitions = {reload}},
                 {.name = "ReloadArms", .transitions = {{.to = 0, .conditions = {{Fire}}}}}};
  machine.layers = {body, arms};
  return machine;
}

AnimationSet& SetOf(Machine& machine) {
  AnimationSet& set = Resources::Create<AnimationSet>();
  set.machine = machine;
  return set;
}

Animator& Figure(const Ref<AnimationSet>& set) {
  SceneObject& root = SceneObject::Create("figure");
  SceneObject& chest = SceneObject::Create("Chest", &root);
  SceneObject::Create("Head", &chest);
  SceneObject* arm = &chest;
  // Names and nesting have to match the paths in Body. Lower and Hand each hang 0.5 below their
  // parent, so the arm at rest is 1 long and points straight down.
  for (const char* name : {"Upper", "Lower", "Hand"}) {
    arm = &SceneObject::Create(name, arm);
    if (arm->name != "Upper") arm->SetLocalPosition({0, -0.5f, 0});
  }
  Animator& animator = root.Add<Animator>();
  animator.animations = set;
  return animator;
}

float Facing(const Animator& animator) { return animator.object.Descendant("Chest")->LocalEulerAngles().y; }

}  // namespace

GAME_TEST(Animator, ATriggerWaitsForItsTransitionAndServesAllLayers) {
  Animator& animator = Figure(SetOf(Soldier()));
  animator.SetTrigger("Fire");
  Steps(30);
  EXPECT_EQ(animator.StateName(1), "Rest");  // no way open for it yet
  animator.SetTrigger("Reload");
  // Setting a trigger changes no state by itself; the next step does.
  EXPECT_EQ(animator.StateName(0), "Stand");
  Steps(1);
  EXPECT_EQ(animator.StateName(0), "Reload");
  EXPECT_EQ(animator.StateName(1), "ReloadArms");
  // Fire has been waiting since before the reload, and the arms' way back to Rest takes it now.
  Steps(1);
  EXPECT_EQ(animator.StateName(1), "Rest");  // now it was
  animator.SetTrigger("Fire");               // leads from "Reload" to itself: used up without effect
  Steps(70);
  EXPECT_EQ(animator.StateName(0), "Stand");  // and so is the first trigger

  animator.SetTrigger("Reload");
  animator.ResetTrigger("Reload");
  Steps(2);
  EXPECT_EQ(animator.StateName(0), "Stand");
}

GAME_TEST(Animator, WhoStandsStillForDaysBreathesAsBefore) {
  Machine& machine = Soldier();
  AnimationClip& breathing = *machine.layers[0].states[0].clips[0].clip;
  breathing.isLooping = true;
  // Two different rotations make the chest move all the time, so a frame without any change means
  // that the clip is stuck.
  breathing.tracks = {{0, {Quaternion::Euler(0, 10, 0), Quaternion::Euler(0, 60, 0)}, {}}};
  machine.layers[0].states[0].speedBy = Pace;
  Animator& animator = Figure(SetOf(machine));
  // 300 steps of a sixtieth at this pace are 250,000 seconds of clip, nearly three days. A clip
  // time that only grew would have lost much of its float precision by then.
  animator.SetFloat("Pace", 50'000);
  Steps(300);
  animator.SetFloat("Pace", 1);
  int still = 0;
  for (int i = 0; i < 30; ++i) {
    const float before = Facing(animator);
    Steps(1);
    still += Facing(animator) == before;
  }
  EXPECT_EQ(still, 0);
}

GAME_TEST(Animator, AnotherSetKeepsValuesAndLeavesTheStateThatItCutsOff) {
  Machine& machine = Soldier();
  Lock& lock = Resources::Create<Lock>();
  machine.layers[0].states[1].watchers = {lock};
  Animator& animator = Figure(SetOf(machine));
  animator.SetBool("IsGrounded", true);
  animator.SetBool("Sprint", true);
  animator.SetTrigger("Reload");
  Steps(5);
  EXPECT_TRUE(lock.isOn);

  animator.SetTrigger("Fire");
  // Taking the set away leaves the state at once, without a step, and the watcher still has to see
  // Sprint as true.
  animator.animations = nullptr;
  EXPECT_EQ(animator.StateName(0), "");
  EXPECT_FALSE(lock.isOn);
  Machine& other = Soldier();
  std::reverse(other.parameters.begin(), other.parameters.end());  // by name, not by place
  // Reversing the list moves Reload from place 3 to place 1, but the conditions still hold the old
  // numbers, so the transitions are taken out.
  for (Machine::Layer& layer : other.layers)
    for (Machine::State& state : layer.states) state.transitions.clear();
  other.layers[1].weight = 0.5f;
  animator.animations = SetOf(other);
  EXPECT_EQ(animator.StateName(0), "Stand");
  EXPECT_TRUE(animator.GetBool("IsGrounded"));
  EXPECT_TRUE(animator.GetBool("Sprint"));
  EXPECT_FLOAT_EQ(animator.LayerWeight(1), 0.5f);
}

GAME_TEST(Animator, SwitchedOffItLeavesItsStateAndBeginsAnew) {
  Machine& machine = Soldier();
  Lock& lock = Resources::Create<Lock>();
  machine.layers[0].states[1].watchers = {lock};
  Animator& animator = Figure(SetOf(machine));
  animator.SetBool("Sprint", true);
  animator.SetTrigger("Reload");
  Steps(5);
  // Still waiting when the object is switched off. It has to be forgotten, or the figure would
  // reload as soon as it is back.
  animator.SetTrigger("Reload");
  animator.object.SetActive(false);
  EXPECT_FALSE(lock.isOn);
  EXPECT_EQ(animator.StateName(0), "Stand");
  // Values can be set while the object is inactive, and together with the earlier ones they
  // survive the restart. Only the trigger does not.
  animator.SetBool("IsGrounded", true);
  animator.object.SetActive(true);
  Steps(2);
  EXPECT_EQ(animator.StateName(0), "Stand");
  EXPECT_TRUE(animator.GetBool("IsGrounded"));
  EXPECT_TRUE(animator.GetBool("Sprint"));
}

GAME_TEST(Animator, StatesChangeOverWithoutAJump) {
  Animator& animator = Figure(SetOf(Soldier()));
  Steps(1);
  animator.SetTrigger("Reload");
  float last = 0, fastest = 0;
  for (int i = 0; i < 100; ++i) {
    // The machine is the same but the set is new, so the states begin anew while the pose on
    // screen has to go on from where it was.
    if (i == 5) animator.animations = SetOf(*animator.animations->machine);  // in the middle of it
    if (i == 8) animator.SetTrigger("Reload");
    Steps(1);
    fastest = std::max(fastest, std::abs(DeltaAngle(last, Facing(animator))));
    last = Facing(animator);
  }
  // A fade of 0.2 s takes 12 frames for 90 degrees, 7.5 each on average. A jump would show as a
  // far larger step, and a figure that never moved as none.
  EXPECT_GT(fastest, 5);
  EXPECT_LT(fastest, 15);
  EXPECT_NEAR(last, 0, 1e-3f);
}

GAME_TEST(Animator, AStateTakesAsLongAsItsSpeedSays) {
  Animator& animator = Figure(SetOf(Soldier()));
  animator.SetFloat("Pace", 4);
  animator.SetTrigger("Reload");
  // This step enters the state. At pace 4 the clip of one second then takes 15 steps, so it is
  // still running after 14 and over after 16.
  Steps(1);
  Steps(14);
  EXPECT_EQ(animator.StateName(0), "Reload");
  Steps(2);
  EXPECT_EQ(animator.StateName(0), "Stand");

  // With time standing still the trigger is still served, but the state makes no progress until
  // usesRealTime is set.
  Clock::SetTimeScale(0);
  animator.SetTrigger("Reload");
  Steps(100);
  EXPECT_EQ(animator.StateName(0), "Reload");
  animator.usesRealTime = true;
  Steps(17);
  EXPECT_EQ(animator.StateName(0), "Stand");
}

GAME_TEST(Animator, ClipsAreListedAsReplaced) {
  Machine& machine = Soldier();
  AnimationSet& set = SetOf(machine);
  AnimationClip& slow = Clip(*machine.skeleton, "reload", 45, 3);
  // Maps the machine's own clip to another one; the machine itself stays unchanged.
  set.replacements = {{machine.layers[0].states[1].clips[0].clip, slow}};
  const std::vector<Ref<AnimationClip>> clips = set.Clips();
  // The states of the arms have no clips, so the list holds just the two of the body.
  ASSERT_EQ(clips.size(), 2u);
  EXPECT_EQ(clips[0]->name, "stand");
  EXPECT_EQ(clips[1]->length, 3);

  Animator& animator = Figure(set);
  animator.SetTrigger("Reload");
  // Two seconds are longer than the replaced clip and shorter than its replacement, so the figure
  // must still be reloading at 45 degrees.
  Steps(120);
  EXPECT_NEAR(Facing(animator), 45, 0.01f);
}

GAME_TEST(Animator, WhatItDoesNotHaveDoesNothing) {
  Animator& animator = Figure(nullptr);
  // The first round runs without any set, the second with the one assigned at the end of the loop,
  // so both ways of not having a name are covered.
  for (int i = 0; i < 2; ++i) {
    animator.SetBool("Unknown", true);
    animator.SetTrigger("Unknown");
    animator.SetFloat("IsGrounded", 2);  // a bool
    animator.Play("Unknown");
    animator.SetLayerWeight(7, 1);
    Steps(1);
    EXPECT_FALSE(animator.GetBool("Unknown"));
    EXPECT_FALSE(animator.GetBool("IsGrounded"));
    EXPECT_EQ(animator.GetInt("Unknown"), 0);
    EXPECT_EQ(animator.StateName(7), "");
    animator.animations = SetOf(Soldier());
  }
}

namespace {

struct Bend : Component {
  // Turns the head on top of the pose that the animator has left in this frame.
  void LateUpdate() override { object.Descendant("Head")->Turn({10, 0, 0}); }
};
DESCRIBE(Bend, Component) {}

/// Holds a rifle with the left hand as long as it is told to.
struct Grip : Component, HandPlacer {
  bool isOn = true;
  void PlaceHands(Animator& animator) override {
    if (isOn) animator.hands[Animator::Left] = {1, 1, {0.3f, -0.2f, 0.6f}, Quaternion::Euler(0, 90, 0)};
  }
};
DESCRIBE(Grip, Component) {}

}  // namespace

GAME_TEST(Animator, BendsOfOneFrameDoNotAddUp) {
  Animator& animator = Figure(SetOf(Soldier()));
  animator.object.Add<Bend>();
  // No clip has a track for the head, so the animator has to put it back in each frame. Otherwise
  // 300 turns of 10 degrees would add up.
  Steps(300);
  EXPECT_NEAR(animator.object.Descendant("Head")->LocalEulerAngles().x, 10, 0.01f);
}

GAME_TEST(Animator, AHandReachesItsGoalAndIsFreeWithoutOne) {
  Animator& animator = Figure(SetOf(Soldier()));
  Grip& grip = animator.object.Add<Grip>();
  const Ref<SceneObject> hand = animator.object.Descendant("Hand");
  Steps(2);
  // The goal is 0.7 from the shoulder, within the arm's length of 1, so the hand can reach it
  // exactly.
  EXPECT_EQ(hand->Position(), Vector3(0.3f, -0.2f, 0.6f));
  EXPECT_LT(Angle(hand->Rotation(), Quaternion::Euler(0, 90, 0)), 0.1f);
  EXPECT_NEAR(Distance(hand->Parent()->Position(), Vector3::Zero), 0.5f, 1e-4f);  // the arm keeps its length

  animator.object.Move({5, 0, 0});  // the goal does not come along: as near as the arm is long
  Steps(1);
  EXPECT_NEAR(Distance(hand->Position(), {5, 0, 0}), 1, 1e-3f);

  grip.isOn = false;
  Steps(1);
  // Without a goal the arm hangs down again, two bones of 0.5 below the shoulder.
  EXPECT_EQ(hand->Position(), Vector3(5, -1, 0));
}

GAME_TEST(Animator, TwoWayBlendsMeetTheirPoints) {
  Machine& machine = Soldier();
  machine.parameters.push_back({"Side", Machine::Kind::Float});
  const Skeleton& skeleton = *machine.skeleton;
  // Side was appended after the five parameters of Soldier, so its place is 5. It gives the first
  // coordinate of a clip's point and Pace the second.
  machine.layers[0].states[0].blendBy = {5, Pace};
  machine.layers[0].states[0].clips = {{Clip(skeleton, "still", 0), {0, 0}},
                                       {Clip(skeleton, "ahead", 20), {0, 2}},
                                       {Clip(skeleton, "left", 40), {-1, 0}}};
  Animator& animator = Figure(SetOf(machine));
  const auto at = [&](float side, float ahead) {
    animator.SetFloat("Side", side);
    animator.SetFloat("Pace", ahead);
    Steps(1);
    return Facing(animator);
  };
  EXPECT_NEAR(at(0, 0), 0, 0.01f);
  // Halfway between the points of still and ahead, so halfway between 0 and 20 degrees. The next
  // line lies beyond the outermost point and stays at 20.
  EXPECT_NEAR(at(0, 1), 10, 0.1f);
  EXPECT_NEAR(at(0, 5), 20, 0.01f);
  EXPECT_NEAR(at(-1, 0), 40, 0.01f);
}

namespace {

struct Steward : Component {
  int calls = 0;
  void Serve() { ++calls; }
};
// Makes Serve known by name, which is how the clip below calls it.
DESCRIBE(Steward, Component) { OPERATION(Serve); }

}  // namespace

GAME_TEST(ClipPlayer, PlaysOnceAndCallsOperationsOnTheWay) {
  // Without a set the Animator poses nothing, so the movement comes from the ClipPlayer.
  Animator& figure = Figure(nullptr);
  Steward& steward = figure.object.Add<Steward>();
  ClipPlayer& player = figure.object.Add<ClipPlayer>();
  player.Play("unknown");
  EXPECT_FALSE(player.IsPlaying());
  AnimationClip& clip = Clip(Body(), "wave", 30, 0.5f);
  clip.calls = {{0.2f, "Serve"}};
  player.others = {clip};
  player.Play("wave");
  EXPECT_TRUE(player.IsPlaying());
  // Ten steps are 0.17 s, just before the call at 0.2. The 30 that follow go past the end at 0.5.
  Steps(10);
  EXPECT_EQ(steward.calls, 0);
  EXPECT_NEAR(Facing(figure), 30, 0.01f);
  Steps(30);
  EXPECT_EQ(steward.calls, 1);
  EXPECT_FALSE(player.IsPlaying());

  clip.isLooping = true;
  player.Play("wave");
  // Four frames of 0.3 s make 1.2 s of a loop of 0.5, so the call falls due at 0.2, 0.7 and 1.2.
  // Long frames must not skip one, nor the turn of the loop.
  Steps(4, 0.3f);
  EXPECT_EQ(steward.calls, 1 + 3);
}
