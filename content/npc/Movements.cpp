/*
 * Makes the movements of street people and zombies out of those of the players. An AnimationSet is
 * a machine plus a list of clips with what is played in their stead, so a new manner needs no more
 * than a few clips of its own. Those clips come from functions that give a Posture for a moment in
 * seconds, which AddLoop records under a name; the sets then load them by that name.
 */
#include <cmath>

#include "content/Builder.h"
#include "content/figures/Movement.h"
#include "content/figures/human/Stances.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/maths/Maths.h"

/// Where the computer's people move otherwise than players.

/// A street enemy says 1 when he runs, a player 2; and he says so also while he finds no way.
ASSET(AnimationMachine, "Figures/Human/Street/Machine") {
  // The layers are copied before they are changed, so that the players' machine keeps its own
  // values.
  const AnimationMachine& players = *Resources::Load<AnimationMachine>("Figures/Human/Machine");
  asset.skeleton = players.skeleton;
  asset.parameters = players.parameters;
  asset.layers = players.layers;
  // Looked up in this asset, so the parameters have to be copied before.
  const AnimationMachine::Condition getsAnywhere{asset.Find("IsMoving", AnimationMachine::Kind::Bool)};
  std::vector<AnimationMachine::State>& states = asset.layers[0].states;
  // Two changes. The points of "Run" are halved, so that one at 2 for players lies at 1, which is
  // what a street enemy reports. And the transitions that lead to "Run" also ask for IsMoving, so
  // that he does not run on the spot while he finds no way.
  for (AnimationMachine::State& state : states) {
    if (state.name == "Run")
      for (AnimationMachine::BlendPoint& point : state.clips) point.at *= 0.5f;
    for (AnimationMachine::Transition& transition : state.transitions)
      if (states[transition.to].name == "Run") transition.conditions.push_back(getsAnywhere);
  }
}

CONTENT_GROUP() {
  for (const char* name : {"Fists", "Pistol", "Rifle"})
    content.AddAsset<AnimationSet>(Join("Figures/Human/Street/", name), [name](AnimationSet& set) {
      set.machine = Resources::Load<AnimationMachine>("Figures/Human/Street/Machine");
      // The same clips as a player with this weapon; the machine is the one difference.
      set.replacements = Resources::Load<AnimationSet>(Join("Figures/Human/", name))->replacements;
    });
}

// --- What passers-by do with their hands ---

namespace {

/// He reads what is on his phone.
Posture Phoning(float seconds) {
  // The hand rises and sinks by 1 cm once in 4 seconds, the length with which the loop is
  // registered, so that its end meets its start.
  Posture p = stances::Standing();
  p.right.hand = {-0.12f, -0.1f + 0.01f * std::sin(2 * Pi * seconds / 4), 0.33f};
  p.right.elbow = {0.6f, -1, -0.2f};
  p.right.turn = {-45, 0, 0};
  return p;
}

/// A bag hangs down, and keeps the arm from swinging.
Posture Carrying(float seconds) {
  Posture p = stances::Standing();
  p.right.hand = {0.08f, -0.51f, 0.02f + 0.02f * std::sin(2 * Pi * seconds)};
  p.right.elbow = {0.4f, 0, -1};
  return p;
}

// The time has no name because nothing moves. It is there to give this the same signature as the
// other postures.
Posture HandsInPockets(float) {
  Posture p = stances::Standing();
  p.left.hand = {0.03f, -0.43f, 0.1f};
  p.right.hand = {-0.03f, -0.43f, 0.1f};
  p.left.elbow = {-1, 0, -1};
  p.right.elbow = {1, 0, -1};
  return p;
}

/// Running for his life, with both hands in the air.
Posture Panicking(float seconds) {
  Posture p = stances::Standing();
  // Two waves a second, added on the left and taken away on the right, so that one hand rises
  // while the other sinks.
  const float wave = 0.05f * std::sin(4 * Pi * seconds);
  p.left.hand = {-0.06f, 0.38f + wave, 0.08f};
  p.right.hand = {0.06f, 0.38f - wave, 0.08f};
  p.left.elbow = {-1, 0, 0.3f};
  p.right.elbow = {1, 0, 0.3f};
  return p;
}

}  // namespace

CONTENT_GROUP() {
  AddLoop(content, "Street/panicking", 1, &Panicking, Moves::Arms);
  // Phone and bag take up just the right arm and leave the left to the movement below. The length
  // has to hold whole waves of the posture, or the loop would jump.
  AddLoop(content, "Street/phoning", 4, &Phoning, Moves::RightArm);
  AddLoop(content, "Street/carrying", 1, &Carrying, Moves::RightArm);
  AddLoop(content, "Street/pockets", 1, &HandsInPockets, Moves::Arms);
  // A manner replaces both "hold" and "relax", while "carry" becomes panicking for all four,
  // whatever they had in their hands.
  for (const auto& [name, manner] : {std::pair("Stroll", "swingFreely"),
                                     {"Phone", "Street/phoning"},
                                     {"Bag", "Street/carrying"},
                                     {"Pockets", "Street/pockets"}})
    content.AddAsset<AnimationSet>(Join("Figures/Human/Street/", name), [manner](AnimationSet& set) {
      set.machine = Resources::Load<AnimationMachine>("Figures/Human/Street/Machine");
      for (const auto& [clip, by] : {std::pair("hold", manner), {"relax", manner}, {"carry", "Street/panicking"}})
        set.replacements.push_back({Resources::Load<AnimationClip>(Join("Figures/Human/", clip)),
                                    Resources::Load<AnimationClip>(Join("Figures/Human/", by))});
    });
}

// --- Zombies ---

namespace {

// Both the period of the posture and the length of its clips, so that they close without a jump.
constexpr float lurchSeconds = 3.2f;

/// Bent and askew, he sways and gropes ahead.
Posture Lurching(float seconds) {
  // He sways once in a loop and gropes twice: at 0.4 seconds the hands are farthest apart in
  // height, at 0.8 the sway is at its widest and the hands are back in the middle. The neck turns
  // against the waist.
  const float sway = std::sin(2 * Pi * seconds / lurchSeconds), grope = std::sin(4 * Pi * seconds / lurchSeconds);
  Posture p = stances::Standing();
  p.hips += Vector3{0.04f * sway, -0.04f, 0};
  p.hipsTurn = {0, 0, 3 * sway};
  p.waist = {12, 6 * sway, -4};
  p.neck = {-6, -10 * sway, 14};
  p.left.hand = {0.02f, 0.06f + 0.05f * grope, 0.5f};
  p.right.hand = {-0.02f, -0.02f - 0.05f * grope, 0.5f};
  p.left.elbow = p.right.elbow = -Vector3::Up;
  p.left.turn = p.right.turn = {30, 0, 0};
  return p;
}

}  // namespace

CONTENT_GROUP() {
  AddLoop(content, "Zombie/stand", lurchSeconds, &Lurching);
  // The same posture again for the arms alone, so that they keep groping in step with the body.
  AddLoop(content, "Zombie/hold", lurchSeconds, &Lurching, Moves::Arms);
}

// This uses the players' machine and not the one of the street, and replaces two clips with those
// recorded above.
ASSET(AnimationSet, "Figures/Human/Zombie") {
  asset.machine = Resources::Load<AnimationMachine>("Figures/Human/Machine");
  for (const char* clip : {"stand", "hold"})
    asset.replacements.push_back({Resources::Load<AnimationClip>(Join("Figures/Human/", clip)),
                                  Resources::Load<AnimationClip>(Join("Figures/Human/Zombie/", clip))});
}
