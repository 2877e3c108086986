/*
 * Plays the animation machine of the human figure frame by frame and asks which state its layers
 * are in. Player() makes a figure and lets it settle; the tests then set triggers, step, and read
 * state names or measure how long a state lasts. A trigger takes effect in a step, so one has to
 * lie between setting it and checking the outcome. The last test watches the bones themselves
 * instead of the states.
 */
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/content/Content.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "support/GameTest.h"

namespace {

Ref<AnimationSet> Set(const char* name) { return Resources::Load<AnimationSet>(Join("Figures/Human/", name)); }

// Gives a copy, so tests can change its parameters and animation set without touching the loaded
// template.
Animator& Player() {
  MountContent();
  Animator& animator = *Copy(*Resources::Load<SceneObject>("Figures/Human/Person")).Find<Animator>();
  Steps(30);
  return animator;
}

/// How long the layer stays in a state of that name.
float SecondsIn(Animator& player, int layer, const std::string& state) {
  // Steps are a sixtieth of a second, so 66 frames make 1.1 seconds. The limit of 600 ends the
  // wait after ten seconds if the state never does, and a state that was not entered gives 0.
  int frames = 0;
  for (; player.StateName(layer) == state && frames < 600; ++frames) Steps(1);
  return static_cast<float>(frames) / 60;
}

}  // namespace

GAME_TEST(PlayerAnimation, PickingUpEndsInEveryStance) {
  Animator& player = Player();
  const std::pair<const char*, const char*> stances[] = {
      {"QuickStand", "Pickup S"}, {"QuickSit", "Pickup C"}, {"QuickProne", "Pickup P"}};
  for (const auto& [stance, state] : stances) {
    player.SetTrigger(stance);
    Steps(30);
    player.SetTrigger("Pickup");
    Steps(1);
    EXPECT_EQ(player.StateName(0), state);
    EXPECT_NEAR(SecondsIn(player, 0, state), 1.1f, 0.1f);
  }
}

GAME_TEST(PlayerAnimation, ReloadingTakesAsLongAsTheWeaponSays) {
  Animator& player = Player();
  // A speed of 2 / 1.5, about 1.33, has to give a reload of 1.5 seconds, or 90 frames. Standing,
  // it plays on layer 1; prone, on layer 0.
  player.SetFloat("WeaponReloadSpeed", 2 / 1.5f);
  player.SetTrigger("WeaponReload");
  Steps(1);
  EXPECT_NEAR(SecondsIn(player, 1, "Reload"), 1.5f, 0.1f);
  player.SetTrigger("QuickProne");
  Steps(30);
  player.SetTrigger("WeaponReload");
  Steps(1);
  EXPECT_NEAR(SecondsIn(player, 0, "Reload P"), 1.5f, 0.1f);
}

GAME_TEST(PlayerAnimation, WhoChangesWeaponsOnHisSeatStaysSeated) {
  Animator& player = Player();
  const auto getIn = [&] {
    player.SetTrigger("CarGetInL");
    player.SetTrigger("CarModePassengerR");
  };
  getIn();
  Steps(1);
  EXPECT_NEAR(SecondsIn(player, 0, "CarGetInL"), 0.7f, 0.1f);
  EXPECT_EQ(player.StateName(0), "Car");

  // A new set throws the figure out of the Car state. Sending both triggers again must bring it
  // back within one step, not after another 0.7 seconds of getting in.
  player.animations = Set("Pistol");
  Steps(1);
  EXPECT_NE(player.StateName(0), "Car");
  getIn();  // as the game does until he sits
  Steps(1);
  EXPECT_EQ(player.StateName(0), "Car");
}

GAME_TEST(PlayerAnimation, TriggersThatCameTooLateAreForgotten) {
  Animator& player = Player();
  player.SetTrigger("QuickProne");
  Steps(30);
  // Set while he lies prone. If they were still waiting when he stands up, they would carry him
  // out of the two states checked below.
  for (const char* trigger : {"Jump", "LandHeavy", "WeaponShootR", "PoseProne"}) player.SetTrigger(trigger);
  Steps(90);
  player.SetTrigger("QuickStand");
  Steps(30);
  EXPECT_EQ(player.StateName(0), "Stand");
  EXPECT_EQ(player.StateName(1), "Hold");
}

GAME_TEST(PlayerAnimation, NothingJumpsWhateverHappens) {
  Animator& player = Player();
  const std::vector<AnimationMachine::Parameter> parameters = player.animations->machine->parameters;
  std::vector<Quaternion> last(player.bones.all.size());
  float fastest = 0;
  std::string where;
  // A fixed seed gives the same 6000 frames on each run, so a failure can be repeated. One
  // parameter changes every 20 frames, 300 times in all.
  Random random(4);
  for (int frame = 0; frame < 6000; ++frame) {
    if (frame % 20 == 0) {
      const AnimationMachine::Parameter& p = parameters[random.Range(0, static_cast<int>(parameters.size()))];
      if (p.kind == AnimationMachine::Kind::Trigger) player.SetTrigger(p.name);
      else player.SetBool(p.name, random.Value() < 0.5f);
    }
    Steps(1);
    for (std::size_t i = 0; i < last.size(); ++i) {
      const Quaternion now = player.bones[i].object->LocalRotation();
      // The first frame has nothing to be compared with, since the list still holds default
      // rotations.
      const float change = frame > 0 ? Angle(last[i], now) : 0;
      if (change > fastest)
        fastest = change,
        where = Join(player.bones[i].object->name, " in ", player.StateName(0), ", ", player.StateName(1));
      last[i] = now;
    }
  }
  EXPECT_LT(fastest, 80) << where;  // degrees in a frame
}
