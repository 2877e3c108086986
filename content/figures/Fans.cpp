/*
 * Makes onlookers who watch and cheer. Functions of time give the postures, which are registered
 * as looping clips; a machine switches between watching and cheering, and a set for each manner
 * replaces the clip for cheering. AddFan dresses a person and adds the scripts that vary the
 * manner, the loudness and the start. The number given to it settles the outfit and whether the
 * fan is quiet.
 */
#include "content/figures/Fans.h"

#include <array>
#include <cmath>

#include "combatants/animation/AnimatorOverrideChoice.h"
#include "combatants/animation/SwitchAnimation.h"
#include "content/figures/MachineBuilder.h"
#include "content/figures/Movement.h"
#include "content/figures/human/Human.h"
#include "content/figures/human/Looks.h"
#include "content/figures/human/Stances.h"
#include "content/npc/Outfits.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "foundation/animations/ZAVAnimatorOffset.h"

namespace fans {

// A sine that repeats after one cycle. The loops below are as long as the cycles they use, so
// their ends meet.
float Wave(float seconds, float cycle) { return std::sin(2 * Pi * seconds / cycle); }

// The standing posture with the turns of hips, waist and neck taken out, as a base for the others.
Posture Facing() {
  Posture p = stances::Standing();
  p.hipsTurn = p.waist = p.neck = {};
  return p;
}

Posture Watching(float seconds) {
  Posture p = Facing();
  p.hips.x += 0.02f * Wave(seconds, 3);
  p.neck.y = 14 * Wave(seconds, 3);
  return p;
}

Posture Clapping(float seconds) {
  Posture p = Facing();
  // The absolute value gives two claps in a loop of one second: 0.02 at 0 and at half a second,
  // 0.16 at a quarter and at three quarters.
  const float apart = 0.02f + 0.14f * std::abs(Wave(seconds, 1));
  p.left.hand = {0.2f - apart, 0.02f, 0.34f};
  p.right.hand = {apart - 0.2f, 0.02f, 0.34f};
  p.left.elbow = {-1, -1, 0};
  p.right.elbow = {1, -1, 0};
  return p;
}

Posture Waving(float seconds) {
  Posture p = Facing();
  const float side = Wave(seconds, 2);
  p.waist.z = 7 * side;
  // The swing has the same sign for both hands, so they sway together to one side, while their
  // resting places mirror each other.
  p.left.hand = {-0.08f - 0.12f * side, 0.46f, 0.08f};
  p.right.hand = {0.08f - 0.12f * side, 0.46f, 0.08f};
  p.left.elbow = {-1, 0, 0.3f};
  p.right.elbow = {1, 0, 0.3f};
  return p;
}

Posture Hopping(float seconds) {
  Posture p = Waving(0);
  const float height = Wave(seconds, 1);
  p.hips.y += 0.14f * height;
  // The feet follow the hips just on the way up. At a quarter of a second both are 0.14 higher; at
  // three quarters the hips are 0.14 lower with the feet on the ground, which bends the knees.
  const float feet = std::max(0.0f, 0.14f * height);
  p.leftLeg.foot.y += feet;
  p.rightLeg.foot.y += feet;
  return p;
}

// Each name stands for a clip registered below and for a set, so a new manner needs a loop of that
// name too.
constexpr std::array manners{"clap", "wave", "hop"};

CONTENT_GROUP() {
  AddLoop(content, "Fan/watch", 3, &Watching);
  AddLoop(content, "Fan/clap", 1, &Clapping);
  AddLoop(content, "Fan/wave", 2, &Waving);
  AddLoop(content, "Fan/hop", 1, &Hopping);
  for (const char* manner : manners)
    content.AddAsset<AnimationSet>(Join("Figures/Human/Fan/Set/", manner), [manner](AnimationSet& set) {
      set.machine = Resources::Load<AnimationMachine>("Figures/Human/Fan/Machine");
      // The machine cheers with "clap", so that is the clip to replace. For the manner "clap" it
      // is replaced by itself.
      set.replacements = {{Resources::Load<AnimationClip>("Figures/Human/Fan/clap"),
                           Resources::Load<AnimationClip>(Join("Figures/Human/Fan/", manner))}};
    });
}

/// After every third look he cheers for a while, unless he is one of the quiet.
ASSET(AnimationMachine, "Figures/Human/Fan/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Human/Skeleton");
  MachineBuilder machine(asset, "Figures/Human/Fan/");
  machine.Ints({"Loudness"});
  LayerBuilder body = machine.Layer();
  const int watch = body.State("Watch", "watch"), cheer = body.State("Cheer", "clap");
  // A fan whose "Loudness" is 0 does not get past this condition and keeps watching.
  body.From({watch}).To(cheer).After(1).Above("Loudness", 0).Fade(0.3f);
  body.From({cheer}).To(watch).After(8).Fade(0.3f);
}

}  // namespace fans

void AddFan(SceneObject& stand, Vector3 place, float turn, int number) {
  constexpr std::array outfits{"Skater", "Runner", "Student", "Jogger", "Painter", "Surfer"};
  SceneObject& fan = human::AddPerson(stand, "fan", "Fan/Set/clap");
  fan.SetLocalPosition(place);
  fan.SetLocalEulerAngles({0, turn, 0});
  // Outfits repeat after six numbers, while quiet fans come every fourth, at 3, 7 and 11. Number
  // 7, for example, is a quiet "Runner"; the whole pattern repeats after 12.
  looks::Dress(fan, "Sporty").mesh = Outfit(outfits[number % outfits.size()]);

  AnimatorOverrideChoice& manner = fan.Add<AnimatorOverrideChoice>();
  for (const char* name : fans::manners)
    manner.AOPlist.push_back({Resources::Load<AnimationSet>(Join("Figures/Human/Fan/Set/", name)), 1});
  SwitchAnimation& loudness = fan.Add<SwitchAnimation>();
  loudness.paramName = "Loudness";
  loudness.number = number % 4 == 3 ? 0 : 1;
  ZAVAnimatorOffset& start = fan.Add<ZAVAnimatorOffset>();
  // Must be the name of a state in the fans' machine. The random start keeps neighbours from
  // moving in step.
  start.animatiorStartName = "Watch";
  start.randomizeStartFrame = true;
}
