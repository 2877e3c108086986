#include <cmath>

#include "content/Builder.h"
#include "content/figures/Movement.h"
#include "content/figures/human/Stances.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/maths/Maths.h"

/// Where the computer's people move otherwise than players.

/// A street enemy says 1 when he runs, a player 2; and he says so also while he finds no way.
ASSET(AnimationMachine, "Figures/Human/Street/Machine") {
  const AnimationMachine& players = *Resources::Load<AnimationMachine>("Figures/Human/Machine");
  asset.skeleton = players.skeleton;
  asset.parameters = players.parameters;
  asset.layers = players.layers;
  const AnimationMachine::Condition getsAnywhere{asset.Find("IsMoving", AnimationMachine::Kind::Bool)};
  std::vector<AnimationMachine::State>& states = asset.layers[0].states;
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
      set.replacements = Resources::Load<AnimationSet>(Join("Figures/Human/", name))->replacements;
    });
}

// --- Zombies ---

namespace {

constexpr float lurchSeconds = 3.2f;

/// Bent and askew, he sways and gropes ahead.
Posture Lurching(float seconds) {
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
  AddLoop(content, "Zombie/hold", lurchSeconds, &Lurching, Moves::Arms);
}

ASSET(AnimationSet, "Figures/Human/Zombie") {
  asset.machine = Resources::Load<AnimationMachine>("Figures/Human/Machine");
  for (const char* clip : {"stand", "hold"})
    asset.replacements.push_back({Resources::Load<AnimationClip>(Join("Figures/Human/", clip)),
                                  Resources::Load<AnimationClip>(Join("Figures/Human/Zombie/", clip))});
}
