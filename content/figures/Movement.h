#pragma once

#include <functional>
#include <string>
#include <vector>

#include "content/Builder.h"
#include "content/figures/Posture.h"
#include "engine/animation/AnimationClip.h"

/// A posture for every second of a clip.
using Movement = std::function<Posture(float seconds)>;

struct Key {
  float time;
  Posture posture;
};
/// Runs smoothly through two postures or more.
Movement Through(std::vector<Key> keys);

/// For a body that the ground does not hold: the legs are told in the hips' axes and turn with them.
Movement Afloat(Movement movement);

/// How somebody goes: what differs between a stroll, a run and a crawl on all fours.
struct Gait {
  Posture posture;          // around which all of it happens
  float pace = 1;           // metres a second, along
  Vector2 direction{0, 1};  // right and forward
  float cycle = 1;          // seconds for a step of each leg
  float onGround = 0.6f;    // the part of the cycle that a foot stands; below a half there is a moment of flight
  float lift = 0.1f;        // of the foot on its way
  float heel = 35;          // degrees that it is raised when it leaves the ground
  float bob = 0.02f;        // of the hips, up and down
  float sway = 0.02f;       // and over the standing foot
  float twist = 6;          // degrees of the hips with the legs; the chest makes up for it
  float arms = 0.2f;        // metres that the hands swing
};
Movement Going(const Gait& gait);

/// Which bones a clip moves: the others stay with what lies below it.
enum class Moves { Everything, Arms, RightArm, Nothing };

/// Adds the clip "Figures/Human/" + name.
void AddClip(ContentBuilder& content, const std::string& name, float length, const Movement& movement,
             Moves moves = Moves::Everything);
/// One that goes round.
void AddLoop(ContentBuilder& content, const std::string& name, float length, const Movement& movement,
             Moves moves = Moves::Everything);
