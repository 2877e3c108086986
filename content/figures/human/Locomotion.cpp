/*
 * Makes the looping clips for standing, walking, running, crawling, swimming and climbing. Most of
 * the functions here return a Movement, a closure that takes a time, builds a fresh posture and
 * shifts it by sine waves; gaits are described by a Gait and turned into movements by Going. The
 * content group at the end registers the clips under their names. Every wave fits a whole number
 * of times into its clip, so the last picture meets the first; a clip's length therefore has to
 * agree with the one its movement uses.
 */
#include <cmath>

#include "content/figures/Movement.h"
#include "content/figures/human/Stances.h"
#include "engine/maths/Maths.h"

/// Standing and getting about, in every stance.

using namespace stances;

namespace {

// The shift counts in periods, not radians: 0.25 turns the sine into a cosine, and 0.5 gives the
// opposite side of the body.
float Wave(float seconds, float period, float shift = 0) { return std::sin(2 * Pi * (seconds / period + shift)); }

/// Breathes and shifts its weight from one foot to the other.
Movement Resting(const Posture& base, float length, float sway = 0.015f, float breath = 1) {
  return [=](float t) {
    Posture p = base;
    // Two breaths for each sway: a loop of 4 s breathes every 2 s, and both are back at their
    // start when it ends.
    const float in = Wave(t, length / 2);
    p.hips.x += sway * Wave(t, length);
    p.hips.y += -0.004f * in * breath;
    p.hipsTurn.z += 90 * sway * Wave(t, length);
    // The waist turns against the hips and slightly further, 1.5 degrees against 1.35 at the usual
    // sway, which keeps the chest almost level.
    p.waist += {-1.2f * in * breath, 0, -100 * sway * Wave(t, length)};
    p.neck += {0.8f * in * breath, 3 * Wave(t, length, 0.2f), 0};
    p.left.hand += {-0.006f * in, 0.008f * in, 0};
    p.right.hand += {0.006f * in, 0.008f * in, 0};
    return p;
  };
}

struct Way {
  const char* name;
  Vector2 direction;
};
// Half the root of two, so that the slanting directions are as long as the straight ones.
constexpr float diagonal = 0.70711f;
const Way ways[] = {{"Forward", {0, 1}}, {"ForwardRight", {diagonal, diagonal}},
                    {"Right", {1, 0}},   {"BackRight", {diagonal, -diagonal}},
                    {"Back", {0, -1}},   {"BackLeft", {-diagonal, -diagonal}},
                    {"Left", {-1, 0}},   {"ForwardLeft", {-diagonal, diagonal}}};

// Replaces the staggered feet of a stance by feet nearly side by side, from which steps in any
// direction can start. What the hips lean forward is taken off the neck, so the head keeps its
// pitch.
Posture Squared(Posture p, float lean) {
  p.leftLeg = {.foot = {-0.01f, 0, -0.01f}, .turn = {0, -3, 0}, .knee = {-0.1f, 0, 1}};
  p.rightLeg = {.foot = {0.01f, 0, -0.01f}, .turn = {0, 5, 0}, .knee = {0.1f, 0, 1}};
  p.hipsTurn.x += lean;
  p.neck.x -= lean;
  return p;
}

void AddGaits(ContentBuilder& content) {
  Gait walk{.posture = Squared(Standing(), 3), .cycle = 0.62f, .onGround = 0.42f, .lift = 0.13f, .bob = 0.018f};
  walk.posture.hips.y -= 0.06f;
  walk.pace = 2.5f;
  // Copied after the hips and the pace of the walk are set, so the stroll has the lowered hips
  // too.
  Gait stroll = walk;
  stroll.pace = 1.25f, stroll.cycle = 0.76f, stroll.onGround = 0.5f, stroll.lift = 0.1f, stroll.heel = 25;
  Gait run{.posture = Squared(Standing(), 8),
           .pace = 5,
           .cycle = 0.56f,
           .onGround = 0.28f,
           .lift = 0.22f,
           .heel = 45,
           .bob = 0.03f,
           .sway = 0.012f,
           .twist = 9,
           .arms = 0.3f};
  run.posture.hips.y -= 0.12f;
  run.posture.left.hand += Vector3{0.08f, 0.2f, 0.14f};
  run.posture.right.hand += Vector3{-0.08f, 0.2f, 0.14f};
  Gait sneak{.posture = Squared(Crouching(), 4),
             .pace = 2,
             .cycle = 0.8f,
             .onGround = 0.56f,
             .lift = 0.08f,
             .heel = 25,
             .bob = 0.015f,
             .sway = 0.02f,
             .twist = 7,
             .arms = 0.12f};
  // Set, not added: the hips of the crouch rise from -0.4 to -0.3 and leave the legs more room to
  // step.
  sneak.posture.hips.y = -0.3f;
  Gait creep = sneak;
  creep.pace = 1, creep.cycle = 0.9f, creep.onGround = 0.6f, creep.heel = 18;

  // The clip is exactly one cycle of its gait long. The gait comes by value, which lets the helper
  // below change its own copy.
  const auto add = [&](std::string name, Gait gait) { AddLoop(content, name, gait.cycle, Going(gait)); };
  const auto addStill = [&](std::string name, Gait gait) {
    // Without pace the feet only tread, so the rest shrinks with it: the stroll's lift of 0.1
    // becomes 0.04 and its heel of 25 becomes 7.5. The cycle stays.
    gait.pace = 0, gait.lift *= 0.4f, gait.heel *= 0.3f, gait.arms *= 0.2f, gait.bob *= 0.4f;
    add(std::move(name), gait);
  };
  addStill("walkOnTheSpot", stroll);
  addStill("sneakOnTheSpot", creep);
  for (const Way& way : ways) {
    // Fresh copies for each way, or the lean of one direction would carry over into the next.
    Gait r = run, s = sneak;
    for (Gait* g : {&r, &s}) g->direction = way.direction;
    // Only the ways that lead forward keep the run's lean of 8. Sideways it is 0, and straight
    // back it is -8 with the neck at 6. Hips and neck add up to -2 each time, as in the forward
    // run, so the gaze stays where it was.
    if (way.direction.y < 0.5f) r.posture.hipsTurn.x = 8 * way.direction.y, r.posture.neck.x = -2 - 8 * way.direction.y;
    r.posture.hipsTurn.z = -6 * way.direction.x;
    add(Join("run", way.name), r);
    add(Join("sneak", way.name), s);
    // Running and sneaking have clips for all eight ways; the slower gaits below have only the
    // four straight ones.
    if (way.direction.x != 0 && way.direction.y != 0) continue;
    for (auto [name, gait] : {std::pair{"walk", walk}, {"stroll", stroll}, {"creep", creep}}) {
      gait.direction = way.direction;
      add(Join(name, way.name), gait);
    }
  }

  // Starts from the run as it was before the loop, since the loop changed only copies. The lean
  // grows from 8 to 16, and the neck makes up for it.
  Gait sprint = run;
  sprint.posture.hipsTurn.x += 8;
  sprint.posture.neck.x -= 8;
  sprint.arms = 0.3f, sprint.bob = 0.05f, sprint.lift = 0.28f, sprint.heel = 60, sprint.twist = 12;
  add("sprint", sprint);
}

/// Pulls itself along on its belly.
Movement Crawling(Vector2 direction) {
  constexpr float length = 1.2f, stride = 0.15f;
  return [=](float t) {
    Posture p = Lying();
    const float side = Wave(t, length);
    p.hips += {0.02f * side, 0.015f * std::abs(side), 0};
    p.hipsTurn.z += 8 * side;
    p.waist += {0, 7 * side, -6 * side};
    p.neck.y -= 6 * side;
    const auto push = [&](Posture::Leg& leg, float phase, float outward) {
      // The foot is off the ground for half the loop and at its resting height for the other half.
      const float lifted = std::max(Wave(t, length, phase), 0.0f);
      // A quarter period behind the lift: the foot travels from -0.15 to 0.15 along the way while
      // lifted, and back against it while down, which looks like pushing the body on.
      const float along = stride * Wave(t, length, phase - 0.25f);
      leg.foot +=
          {direction.x * along + outward * 0.12f * lifted, 0.04f * lifted, direction.y * along + 0.14f * lifted};
    };
    push(p.leftLeg, 0, -1);
    push(p.rightLeg, 0.5f, 1);
    p.weapon += {0.02f * side, 0.03f * Wave(t, length / 2), 0};
    return p;
  };
}

/// On hands and knees, slowly.
Movement Dragging(Vector2 direction) {
  constexpr float length = 1.1f, reach = 0.16f;
  return [=](float t) {
    Posture p = Downed();
    const float side = Wave(t, length);
    p.hips += {0.03f * side, 0.015f * Wave(t, length / 2), 0};
    p.hipsTurn.z += 6 * side;
    p.waist.z -= 8 * side;
    const auto step = [&](float phase) {
      const float lifted = std::max(Wave(t, length, phase), 0.0f);
      return Vector3{direction.x * reach * Wave(t, length, phase - 0.25f), 0.06f * lifted,
                     direction.y * reach * Wave(t, length, phase - 0.25f)};
    };
    // Opposite limbs move together: the left leg with the right hand, and half a loop later the
    // right leg with the left hand.
    p.leftLeg.foot += step(0);
    p.rightLeg.foot += step(0.5f);
    // Hands are placed in the space of the chest. A lift of 0.06 upwards becomes -0.06 along the
    // chest's front, and a step forward becomes one along its height.
    const auto inChest = [](Vector3 v) { return Vector3{v.x, v.z, -v.y}; };  // whose front looks down
    p.right.hand += inChest(step(0));
    p.left.hand += inChest(step(0.5f));
    return p;
  };
}

/// Upright in the water, whose surface is 1.3 m above the figure's origin.
Movement TreadingWater(float length) {
  return [=](float t) {
    Posture p = Swimming();
    // Hips, their turn and the neck are replaced, not shifted, because the swimming stance lies
    // flat. Its elbows and the turn of the feet remain.
    p.hips = {0, -0.02f + 0.03f * Wave(t, length / 2), 0};
    p.hipsTurn = {18, 0, 3 * Wave(t, length)};
    p.neck = {-14, 4 * Wave(t, length), 0};
    // As a cosine with two rounds per loop, it takes the hands from 0.4 out at the sides to 0.2
    // and back.
    const float sweep = Wave(t, length / 2, 0.25f);
    p.left.hand = {-0.3f - 0.1f * sweep, -0.16f, 0.28f - 0.06f * sweep};
    p.right.hand = {0.3f + 0.1f * sweep, -0.16f, 0.28f - 0.06f * sweep};
    // Sine for the height and cosine for the depth let each foot circle, with the right one half a
    // round behind the left.
    p.leftLeg.foot = {-0.05f, 0.14f + 0.08f * Wave(t, length / 2), 0.12f * Wave(t, length / 2, 0.25f)};
    p.rightLeg.foot = {0.05f, 0.14f - 0.08f * Wave(t, length / 2), -0.12f * Wave(t, length / 2, 0.25f)};
    return p;
  };
}

Movement SwimmingStrokes(Vector2 direction) {
  constexpr float length = 1.2f;
  return [=](float t) {
    Posture p = Swimming();
    const float side = Wave(t, length);
    // Forward gives 72 degrees, straight sideways 47 and straight back 12, so whoever swims
    // backwards is nearly upright.
    const float tilt = 72 - 25 * std::abs(direction.x) - (direction.y < 0 ? 60.0f : 0.0f);
    p.hips = {0, 0.004f * tilt + 0.02f * Wave(t, length / 2), 0};  // who swims upright lies deeper
    p.hipsTurn = {tilt, 0, 12 * side - 14 * direction.x};
    // Takes the tilt off again, so hips and neck always add up to 30 degrees of pitch whatever the
    // direction.
    p.neck = {30 - p.hipsTurn.x, 0, -6 * side};
    // Overhead, down through the water to the thigh, and back over it.
    const auto stroke = [&](float outward, float phase) {
      const float up = Wave(t, length, phase), down = Wave(t, length, phase + 0.25f);
      return Vector3{outward * (0.02f + (down < 0 ? -0.22f * down : 0)), 0.46f * up,
                     down > 0 ? 0.36f * down : 0.2f * down};
    };
    p.left.hand = stroke(-1, 0);
    p.right.hand = stroke(1, 0.5f);
    // Three kicks for each round of the arms; a third of the length still closes the loop.
    const float kick = Wave(t, length / 3);
    p.leftLeg.foot = {0, 0.03f, 0.13f * kick};
    p.rightLeg.foot = {0, 0.03f, -0.13f * kick};
    return p;
  };
}

/// Up a ladder that stands in front; played backwards it leads down.
constexpr float climbLength = 0.45f;
Movement Climbing() {
  constexpr float length = climbLength, pace = 2.5f, held = 0.55f;
  return [=](float t) {
    Posture p;
    const float side = Wave(t, length);
    p.hips = {0.02f * side, -0.1f, -0.06f};
    p.hipsTurn = {4, 0, 4 * side};
    p.waist = {2, 0, -6 * side};
    p.neck = {-22, 0, 0};
    // What holds on sinks as the body rises, then reaches for the next rung.
    const auto limb = [&](float phase) {
      const float own = Repeat(t / length + phase, 1);
      // Half the distance the body climbs during one hold: 2.5 * 0.45 * 0.55 / 2 is about 0.31.
      // The limb sinks from 0.31 to -0.31 in that time, exactly at the climbing pace, and so seems
      // to stay on its rung.
      const float way = pace * length * held / 2;
      if (own < held) return Vector3{0, way * (1 - 2 * own / held), 0};
      // The reach starts at -way and ends at +way, where the hold begins, so nothing jumps. The
      // sine draws the limb up to 0.1 back from the ladder on the way.
      const float back = (own - held) / (1 - held);
      return Vector3{0, -way * std::cos(Pi * back), -0.1f * std::sin(Pi * back)};
    };
    p.left.hand = Vector3{0.05f, 0.16f, 0.36f} + limb(0);
    p.right.hand = Vector3{-0.05f, 0.16f, 0.36f} + limb(0.5f);
    p.left.elbow = {-1, -0.7f, 0};
    p.right.elbow = {1, -0.7f, 0};
    p.left.turn = p.right.turn = {-20, 0, 0};
    p.leftLeg = {.foot = Vector3{-0.03f, 0.3f, 0.14f} + limb(0.5f), .knee = {-0.5f, 0.3f, 1}};
    p.rightLeg = {.foot = Vector3{0.03f, 0.3f, 0.14f} + limb(0), .knee = {0.5f, 0.3f, 1}};
    return p;
  };
}

}  // namespace

CONTENT_GROUP() {
  AddLoop(content, "stand", 4, Resting(Standing(), 4));
  AddLoop(content, "crouch", 4, Resting(Crouching(), 4, 0.008f));
  // No sway, since the belly rests on the ground; the breath is shallower too.
  AddLoop(content, "lie", 4, Resting(Lying(), 4, 0, 0.6f));
  AddLoop(content, "downed", 2, Resting(Downed(), 2, 0.01f, 3));
  AddLoop(content, "float", 2.4f, Afloat(TreadingWater(2.4f)));
  AddLoop(content, "climb", climbLength, Climbing());
  AddGaits(content);

  for (const Way& way : ways) {
    if (way.direction.x != 0 && way.direction.y != 0) continue;
    AddLoop(content, Join("crawl", way.name), 1.2f, Crawling(way.direction));
    AddLoop(content, Join("drag", way.name), 1.1f, Dragging(way.direction));
    AddLoop(content, Join("swim", way.name), 1.2f, Afloat(SwimmingStrokes(way.direction)));
  }
}
