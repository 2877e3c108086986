/*
 * Makes the clips in which the whole body moves by itself, from jumps and falls to dying, picking
 * up and riding. Most movements are a few postures, each a changed copy of a stance, blended by
 * Through(); those that repeat are sines of time instead. What happens in the air is wrapped in
 * Afloat(), so its legs are told in the hips' axes, while on the ground feet stay where they are
 * put. The group at the end gives each movement a name and a length, which has to agree with the
 * times inside the movement.
 */
#include <cmath>

#include "content/figures/Movement.h"
#include "content/figures/human/Stances.h"
#include "engine/maths/Maths.h"

/// What a whole body does once, or for as long as something lasts: jumping, falling, dying, picking up, riding along.

using namespace stances;

namespace {

/// What the left does, done by the right.
Posture Mirrored(Posture p) {
  // Arms and legs change places whole, with their turns and `holds`; after that each side still
  // has to be reflected. The weapon keeps its place and turn in the chest.
  std::swap(p.left, p.right);
  std::swap(p.leftLeg, p.rightLeg);
  for (Vector3* v : {&p.hips, &p.left.hand, &p.left.elbow, &p.right.hand, &p.right.elbow, &p.leftLeg.foot,
                     &p.leftLeg.knee, &p.rightLeg.foot, &p.rightLeg.knee})
    v->x = -v->x;
  // A mirror across x leaves pitch alone and reverses yaw and roll: {6, 40, 0} becomes {6, -40,
  // 0}.
  for (Vector3* turn : {&p.hipsTurn, &p.waist, &p.neck, &p.left.turn, &p.right.turn, &p.leftLeg.turn, &p.rightLeg.turn})
    turn->y = -turn->y, turn->z = -turn->z;
  return p;
}

Movement Mirrored(Movement movement) {
  return [movement = std::move(movement)](float t) { return Mirrored(movement(t)); };
}

// --- In the air ---

/// Legs in the hips' axes.
Posture Tucked() {
  // Only fit for use inside Afloat(): taken as it is, the feet would hang on to the standing place
  // while the hips move away.
  Posture p;
  p.hipsTurn = {8, 0, 0};
  p.neck = {-4, 0, 0};
  p.leftLeg.foot = {-0.02f, 0.26f, 0.16f};
  p.rightLeg.foot = {0.03f, 0.14f, -0.2f};
  p.left.hand = {-0.3f, -0.28f, 0.1f};
  p.right.hand = {0.3f, -0.28f, 0.05f};
  return p;
}

Movement Jumping() {
  const Posture push = With(Tucked(), [](Posture& p) {
    p.hipsTurn = {14, 0, 0};
    p.leftLeg.foot = {-0.02f, 0.12f, -0.03f};
    p.rightLeg.foot = {0.02f, 0.12f, -0.06f};
    p.left.hand = {-0.1f, -0.44f, -0.2f};
    p.right.hand = {0.1f, -0.44f, -0.2f};
  });
  const Posture stretched = With(Tucked(), [](Posture& p) {
    p.hipsTurn = {-4, 0, 0};
    p.leftLeg.foot = {0, 0.02f, 0.05f};
    p.rightLeg.foot = {0, 0.01f, -0.12f};
    p.left.hand = {-0.2f, -0.15f, 0.4f};
    p.right.hand = {0.2f, -0.15f, 0.4f};
  });
  // Afloat() goes around the finished blend, so the legs are mixed in the hips' axes and turned
  // once, with the hips of that moment. It ends in the posture that Falling() swings about.
  return Afloat(Through({{0, push}, {0.14f, stretched}, {0.4f, Tucked()}}));
}

Movement Falling(float length, float wildness) {
  return Afloat([=](float t) {
    Posture p = Tucked();
    // A quarter of a round apart, so that feet and hands circle; the opposite signs below put left
    // and right half a round apart. One full round in `length` lets the loop close.
    const float a = std::sin(2 * Pi * t / length), b = std::cos(2 * Pi * t / length);
    p.leftLeg.foot += Vector3{0, 0.05f * a, 0.1f * b} * wildness;
    p.rightLeg.foot += Vector3{0, -0.05f * a, -0.1f * b} * wildness;
    // The fixed 0.12 raises both arms with the wildness: about 0.07 m at 0.6 and 0.22 m at 1.8.
    p.left.hand += Vector3{-0.03f, 0.12f + 0.1f * a, 0.1f * b} * wildness;
    p.right.hand += Vector3{0.03f, 0.12f - 0.1f * a, -0.1f * b} * wildness;
    return p;
  });
}

Movement Landing(float depth, float length) {
  const Posture touch = With(Standing(), [](Posture& p) { p.hips.y = -0.06f, p.hipsTurn.x = 6; });
  const Posture deep = With(Crouching(), [&](Posture& p) {
    // `depth` is in metres and also sets the lean: 0.2 gives 12 degrees, 0.46 gives 27.6.
    p.hips = {0, -depth, -0.06f - depth * 0.1f};
    p.hipsTurn.x = 60 * depth;
    p.rightLeg = Standing().rightLeg;
    p.rightLeg.foot = {0.08f, 0.02f, -0.12f};
    p.left.hand = {-0.25f, -0.36f, 0.2f};
    p.right.hand = {0.16f, -0.42f, 0.24f};
  });
  // The two keys with `deep` don't stop the body. The first still has the speed of the way down,
  // so the hips sink a little farther before they rise.
  return Through({{0, touch}, {length * 0.28f, deep}, {length * 0.45f, deep}, {length, Standing()}});
}

/// Forward over the shoulders and up again.
Movement Rolling(float length) {
  return Afloat([=](float t) {
    // Over by four fifths of the time; the rest is getting to one's feet.
    const float way = Clamp01(t / length / 0.8f);
    // Nothing at both ends, most when `way` is about 0.56. The sine of Pi can round to just below
    // zero, hence the max.
    const float curl = std::max(std::sin(Pi * std::pow(way, 1.2f)), 0.0f);
    // Needed above zero, as `low` is raised to a broken power below, which has no result for a
    // negative number. It runs over the whole time, so the hips are still low when the turn is
    // complete.
    const float low = std::max(std::sin(Pi * std::pow(Clamp01(t / length), 1.4f)), 0.0f);
    Posture p;
    // A full turn ends in the same attitude as none, so the clip finishes upright.
    p.hipsTurn = {360 * way, 0, 0};
    p.hips = {0, -0.02f - 0.46f * std::pow(low, 0.8f), 0};
    p.waist = {55 * curl, 0, 0};
    p.neck = {45 * curl, 0, 0};
    // Feet travel with the hips here, so they are drawn up at least as far as the hips have sunk.
    // At four fifths of the time `curl` is back to 0 and the hips are about 0.38 m down: without
    // this the feet would be that far under the ground.
    const float legs = std::max(0.42f * curl, -p.hips.y);
    p.leftLeg.foot = p.rightLeg.foot = {0, legs, 0.3f * curl};
    p.left.hand = {0, -0.5f + 0.2f * curl, 0.08f + 0.3f * curl};
    p.right.hand = {0, -0.5f + 0.2f * curl, 0.08f + 0.3f * curl};
    return p;
  });
}

/// Belly down, carried by the wind.
Movement SkyDiving(float length) {
  return Afloat([=](float t) {
    // One and two whole rounds in `length`, so both are back at their start when the loop closes.
    const float a = std::sin(2 * Pi * t / length), b = std::cos(4 * Pi * t / length);
    Posture p;
    // Pitched nearly flat, between 79 and 85 degrees. Waist and neck bend back by 16 and 36, which
    // leaves the face only some 30 degrees below the horizon.
    p.hipsTurn = {82 + 3 * b, 0, 5 * a};
    p.waist = {-16, 0, 0};
    p.neck = {-36, 0, -4 * a};
    p.left.hand = {-0.36f, 0.2f + 0.02f * b, -0.16f + 0.04f * a};
    p.right.hand = {0.36f, 0.2f + 0.02f * b, -0.16f - 0.04f * a};
    p.left.elbow = {-1, -1, 0};
    p.right.elbow = {1, -1, 0};
    p.leftLeg.foot = {-0.16f, 0.2f, -0.32f + 0.04f * a};
    p.rightLeg.foot = {0.16f, 0.2f, -0.32f - 0.04f * a};
    return p;
  });
}

/// Under a parachute, steering to one side: -1 is left.
Movement Hanging(float side, float length) {
  return Afloat([=](float t) {
    const float a = std::sin(2 * Pi * t / length);
    Posture p;
    // The body swings out to one side and the waist takes back 6 of the 16 degrees.
    p.hipsTurn = {-8 + 3 * a, 0, -16 * side};
    p.waist = {6, 0, 6 * side};
    p.neck = {8, 10 * side, 0};
    // Only the hand on the steering side pulls: with side = 1 the right one comes down from 0.5 to
    // 0.26 and the left stays up.
    p.left.hand = {-0.05f, 0.5f - 0.24f * std::max(-side, 0.0f), 0.1f};
    p.right.hand = {0.05f, 0.5f - 0.24f * std::max(side, 0.0f), 0.1f};
    p.left.elbow = {-1, -0.4f, -0.4f};
    p.right.elbow = {1, -0.4f, -0.4f};
    p.leftLeg.foot = {-0.01f, 0.07f, 0.14f + 0.03f * a};
    p.rightLeg.foot = {0.01f, 0.05f, 0.05f - 0.04f * a};
    return p;
  });
}

// --- On the ground ---

Posture OnItsBack() {
  Posture p;
  p.hips = {0, -0.74f, -0.25f};
  // The front now looks up. Hands and weapon are told in the chest's axes, so a smaller z is
  // nearer the ground for them; the legs keep the figure's axes, and their knees point up with y.
  p.hipsTurn = {-90, 0, 0};
  p.waist = {4, 0, 0};
  p.neck = {6, 18, 0};
  p.left.hand = {-0.34f, -0.26f, -0.08f};
  p.right.hand = {0.4f, 0.12f, -0.08f};
  p.left.elbow = {-1, 0, -0.3f};
  p.right.elbow = {1, 0, -0.3f};
  p.weapon = {0.5f, 0.5f, -0.08f};
  p.weaponTurn = {0, 90, 0};
  p.leftLeg = {.foot = {-0.1f, -0.02f, 0.44f}, .turn = {-70, -20, 0}, .knee = {-0.5f, 1, 0}};
  p.rightLeg = {.foot = {0.14f, 0, 0.28f}, .turn = {-50, 30, 0}, .knee = {0.6f, 1, 0}};
  return p;
}

Movement Dying() {
  const Posture hit = With(Standing(), [](Posture& p) {
    p.hips = {0, -0.08f, -0.06f};
    p.hipsTurn = {-8, 0, 0};
    p.waist = {-16, -10, 0};
    p.neck = {-14, 0, 0};
    p.left.hand = {-0.3f, -0.25f, 0.25f};
    p.right.hand = {0.34f, -0.2f, 0.1f};
    p.weapon = {0.3f, 0.2f, 0.2f};
    p.weaponTurn = {0, 20, 0};
  });
  const Posture buckling = With(hit, [](Posture& p) {
    p.hips = {0.02f, -0.44f, -0.2f};
    p.hipsTurn = {-42, 0, 4};
    p.waist = {6, 0, 0};
    p.neck = {20, 0, 0};
    p.left.hand = {-0.36f, 0.02f, 0.25f};
    p.right.hand = {0.4f, 0.05f, 0.2f};
    p.leftLeg.foot = {-0.06f, 0, 0.24f};
    p.rightLeg.foot = {0.1f, 0, 0.08f};
  });
  // A short rebound of the hips. With the chest facing up, more z lifts the hands.
  const Posture bounce = With(OnItsBack(), [](Posture& p) {
    p.hips.y += 0.05f;
    p.waist.x = 12;
    p.neck.x = 20;
    p.left.hand.z += 0.14f;
    p.right.hand.z += 0.12f;
  });
  // The second `hit` already has the speed of the fall, while the first rests. The blend between
  // them therefore leans the other way first, by about a twentieth of the way to `buckling`: the
  // hips rise some 2 cm before they drop.
  return Through({{0, hit}, {0.14f, hit}, {0.42f, buckling}, {0.62f, OnItsBack()}, {0.74f, bounce}, {1, OnItsBack()}});
}

Movement GettingUp(const Posture& from, const Posture& to, float length) {
  Posture kneeling = Crouching();
  kneeling.hips.y = -0.46f;
  kneeling.hipsTurn.x = 34;
  kneeling.left.hand = {0, -0.3f, 0.36f};
  // Passes through the kneeling posture without stopping, at the average speed from start to end.
  return Through({{0, from}, {length * 0.5f, kneeling}, {length, to}});
}

/// Over one knee and both hands onto the belly.
Movement LyingDown(const Posture& from, float length) {
  Posture kneeling = Crouching();
  kneeling.hips = {0, -0.48f, -0.05f};
  kneeling.hipsTurn.x = 40;
  Posture onHands = Downed();
  onHands.hips = {0, -0.6f, -0.1f};
  onHands.leftLeg.foot.z = onHands.rightLeg.foot.z = -0.66f;
  // Elbows and weapon take the values of Lying() one key early, so that the last stretch is left
  // to lowering the body.
  onHands.left.elbow = Lying().left.elbow;
  onHands.right.elbow = Lying().right.elbow;
  onHands.weapon = Lying().weapon;
  onHands.weaponTurn = Lying().weaponTurn;
  return Through({{0, from}, {length * 0.35f, kneeling}, {length * 0.65f, onHands}, {length, Lying()}});
}

// `length` has to be the one that the movement was made with: at t = 0 its last posture is asked
// for.
Movement Backwards(Movement movement, float length) {
  return [=, movement = std::move(movement)](float t) { return movement(length - t); };
}

/// Down to what lies in front of the feet, and back with it.
Movement PickingUp(const Posture& base, const Posture& reached) {
  const Posture taken = With(reached, [](Posture& p) { p.right.hand += Vector3{0, 0.05f, -0.04f}; });
  // The times are fixed, so clips made of this last 1.1 seconds. Between 0.4 and 0.6 the hand only
  // draws back by a few centimetres.
  return Through({{0, base}, {0.4f, reached}, {0.6f, taken}, {1.1f, base}});
}

/// On one knee, with both hands on somebody who lies in front of it.
Movement Helping(float length) {
  return [=](float t) {
    // One push in each round: hips, waist and hands go down together, so the weight seems to come
    // from the back.
    const float press = std::sin(2 * Pi * t / length);
    Posture p = Crouching();
    p.hips = {0, -0.46f, -0.1f};
    p.hipsTurn = {26 + 2 * press, 0, 0};
    p.waist = {16 + 3 * press, 0, 0};
    p.neck = {10, 0, 0};
    p.left.hand = {0.08f, -0.34f - 0.03f * press, 0.3f};
    p.right.hand = {-0.08f, -0.34f - 0.03f * press, 0.3f};
    p.left.elbow = {-1, 0, -0.4f};
    p.right.elbow = {1, 0, -0.4f};
    return p;
  };
}

Movement ReloadingStanding() {
  // Adds to the stance instead of replacing its values, so whatever turn Standing() has in waist
  // and neck is kept.
  const Posture look = With(Standing(), [](Posture& p) {
    p.hips += {0.02f, -0.02f, 0};
    p.hipsTurn.z = 2;
    p.waist += {5, 0, -2};
    p.neck += {22, -6, 4};
  });
  return Through({{0, Standing()}, {0.4f, look}, {1.4f, look}, {2, Standing()}});
}

Movement LookingAround() {
  const auto look = [](float degrees) {
    return With(Standing(), [&](Posture& p) {
      // The look is shared between waist and neck, with the hips shifting along. For -45 the waist
      // turns by -22.5 and the neck by -31.5 degrees, and the hips move 2.7 cm to the left.
      p.hips.x = 0.0006f * degrees;
      p.waist.y += degrees * 0.5f;
      p.neck += {-4, degrees * 0.7f, 0};
    });
  };
  return Through(
      {{0, Standing()}, {0.6f, look(-45)}, {1, look(-45)}, {1.5f, look(40)}, {1.8f, look(40)}, {2.4f, Standing()}});
}

Movement ReloadingProne() {
  const Posture tilted = With(Lying(), [](Posture& p) {
    p.hipsTurn.z = -10;
    p.neck += {14, -8, 0};
    // Comes after the hips' roll, because PlaceWeapon() reckons with the hips and waist as they
    // are at that moment.
    p.PlaceWeapon({0.1f, 0.3f, 0.62f}, {-24, -12, -30});
  });
  const Posture away = With(tilted, [](Posture& p) {
    p.left.holds = 0;
    p.left.hand = {0.04f, -0.3f, 0.12f};
  });
  // Moves the place on the weapon that the left hand holds, instead of the hand: so the hand stays
  // with the weapon while that moves.
  const Posture insert = With(tilted, [](Posture& p) { p.foreGrip = {0, -0.13f, 0.1f}; });
  return Through(
      {{0, Lying()}, {0.3f, tilted}, {0.6f, away}, {0.9f, away}, {1.2f, insert}, {1.4f, insert}, {2, Lying()}});
}

// --- Vehicles ---

/// Hands on a wheel that is turned by so many degrees.
Posture Steering(float degrees) {
  Posture p = Sitting();
  // At 55 degrees the left hand rises by 11.5 cm and the right one sinks as much, while the head
  // turns by 13.75 degrees.
  const float up = 0.14f * std::sin(Radians(degrees));
  p.left.hand.y += up;
  p.right.hand.y -= up;
  p.waist.z = -degrees / 8;
  p.neck.y = degrees / 4;
  return p;
}

/// Weapon in hand, looking out to that side.
Posture RidingAlong(float degrees) {
  Posture p = Sitting();
  p.waist = {6, degrees * 0.4f, 0};
  p.neck = {4, degrees * 0.3f, 0};
  // With both hands holding, only the weapon needs a place; it is told in the chest's axes and so
  // turns with the waist.
  p.left.holds = p.right.holds = 1;
  p.weapon = {0.08f, 0.2f, 0.18f};
  p.weaponTurn = {12, -20, 0};
  return p;
}

Movement Still(const Posture& posture, float length = 2) {
  return [=](float t) {
    Posture p = posture;
    const float breath = std::sin(2 * Pi * t / length);
    // The chest leans by one degree and the neck takes back most of it, which keeps the head calm.
    // The loop closes if the clip lasts `length` or a multiple of it.
    p.waist.x -= breath;
    p.neck.x += 0.8f * breath;
    return p;
  };
}

/// From the left door onto the seat.
Movement BoardingLeft() {
  const Posture outside = With(Standing(), [](Posture& p) {
    p.hips = {-0.65f, -0.06f, 0};
    p.hipsTurn = {6, 40, 0};
    // Feet do not follow the hips on the ground, so they have to be moved out to the door as well.
    p.leftLeg.foot.x -= 0.65f;
    p.rightLeg.foot.x -= 0.6f;
  });
  const Posture ducking = With(Sitting(), [](Posture& p) {
    p.hips = {-0.32f, -0.26f, -0.02f};
    p.hipsTurn = {26, 24, 10};
    p.neck = {16, 0, 0};
    p.leftLeg.foot = {-0.5f, 0, 0.06f};
    p.leftLeg.knee = {-0.3f, 0.2f, 1};
    p.rightLeg.foot = {0, 0.16f, 0.4f};
    p.right.hand = {-0.04f, 0.1f, 0.42f};
  });
  return Through({{0, outside}, {0.35f, ducking}, {0.7f, Sitting()}});
}

Movement LeavingLeft() {
  // Takes the middle key of BoardingLeft() by its time. If that key moves, this number has to move
  // with it, or a blend between two postures comes out.
  const Posture ducking = BoardingLeft()(0.35f);
  const Posture out = With(Standing(), [](Posture& p) { p.hips.y = -0.12f, p.hipsTurn = {14, -14, 0}; });
  // Ends above the figure's own origin, not 0.65 m to the left where boarding starts.
  return Through({{0, Sitting()}, {0.25f, ducking}, {0.45f, out}, {0.65f, Standing()}});
}

/// Lifts a motorbike that has fallen over.
Movement LiftingABike() {
  const Posture down = With(Crouching(), [](Posture& p) {
    p.hipsTurn.x = 44;
    p.left.hand = {0.02f, -0.34f, 0.36f};
    p.right.hand = {-0.02f, -0.34f, 0.36f};
  });
  // The hands keep their distance ahead of the chest, so it is mostly the straightening back that
  // lifts.
  const Posture up = With(Standing(), [](Posture& p) {
    p.hipsTurn.x = -6;
    p.left.hand = {0, -0.3f, 0.36f};
    p.right.hand = {0, -0.3f, 0.36f};
  });
  return Through({{0, Standing()}, {0.3f, down}, {0.45f, down}, {0.8f, up}, {1, Standing()}});
}

}  // namespace

// Lengths stand here twice, for the clip and for its movement. A clip that is shorter would cut
// the movement off, and a loop of another length would jump where it starts again.
CONTENT_GROUP() {
  AddClip(content, "jump", 0.4f, Jumping());
  AddLoop(content, "fall", 1, Falling(1, 0.6f));
  AddLoop(content, "fallWildly", 0.6f, Falling(0.6f, 1.8f));
  AddClip(content, "land", 0.35f, Landing(0.2f, 0.35f));
  AddClip(content, "landHeavily", 0.9f, Landing(0.46f, 0.9f));
  AddClip(content, "roll", 0.7f, Rolling(0.7f));
  AddLoop(content, "dive", 2, SkyDiving(2));
  AddLoop(content, "hang", 2.5f, Hanging(0, 2.5f));
  AddLoop(content, "hangLeft", 2.5f, Hanging(-1, 2.5f));
  AddLoop(content, "hangRight", 2.5f, Hanging(1, 2.5f));

  AddClip(content, "die", 1, Dying());
  AddClip(content, "lieDown", 0.8f, LyingDown(Standing(), 0.8f));
  // The same way as lying down, in reverse, so both lengths have to be changed together.
  AddClip(content, "getUp", 0.8f, Backwards(LyingDown(Standing(), 0.8f), 0.8f));
  AddClip(content, "getUpCrouching", 0.7f, Backwards(LyingDown(Crouching(), 0.7f), 0.7f));
  AddClip(content, "standUp", 0.9f, GettingUp(Downed(), Standing(), 0.9f));
  AddClip(content, "revive", 0.6f, GettingUp(Downed(), Crouching(), 0.6f));
  AddLoop(content, "help", 1, Helping(1));
  AddClip(content, "pickUpStanding", 1.1f, PickingUp(Standing(), With(Crouching(), [](Posture& p) {
                                                       p.hipsTurn.x = 34;
                                                       p.right.hand = {-0.1f, -0.36f, 0.34f};
                                                     })));
  AddClip(content, "pickUpCrouching", 1.1f, PickingUp(Crouching(), With(Crouching(), [](Posture& p) {
                                                        p.hipsTurn.x = 36;
                                                        p.right.hand = {-0.1f, -0.34f, 0.36f};
                                                      })));
  // The right hand lets go of the weapon to reach out; `holds` is blended like every other number,
  // so it leaves the grip gradually.
  AddClip(content, "pickUpLying", 1.1f, PickingUp(Lying(), With(Lying(), [](Posture& p) {
                                                    p.hipsTurn.z = -8;
                                                    p.right.holds = 0;
                                                    p.right.hand = {0, 0.42f, 0.2f};
                                                  })));
  // On the belly the chest's y points ahead, so taking some away is the recoil.
  AddClip(content, "shootLying", 1,
          Through({{0, Lying()},
                   {0.12f, With(Lying(), [](Posture& p) { p.weapon.y -= 0.05f; })},
                   {0.6f, Lying()},
                   {1, Lying()}}));
  AddClip(content, "lookAround", 2.4f, LookingAround());
  AddClip(content, "reloadStanding", 2, ReloadingStanding());
  AddClip(content, "reloadLying", 2, ReloadingProne());

  AddClip(content, "boardLeft", 0.7f, BoardingLeft());
  // Doors on the right need no postures of their own: the finished movement is mirrored.
  AddClip(content, "boardRight", 0.7f, Mirrored(BoardingLeft()));
  AddClip(content, "leaveLeft", 0.65f, LeavingLeft());
  AddClip(content, "leaveRight", 0.65f, Mirrored(LeavingLeft()));
  AddClip(content, "liftBike", 1, LiftingABike());
  AddLoop(content, "drive", 2, Still(Steering(0)));
  AddLoop(content, "driveLeft", 2, Still(Steering(-55)));
  AddLoop(content, "driveRight", 2, Still(Steering(55)));
  AddLoop(content, "rideLeft", 2, Still(RidingAlong(-40)));
  AddLoop(content, "rideRight", 2, Still(RidingAlong(40)));
  AddLoop(content, "rideBack", 2, Still(RidingAlong(0)));
}
