/*
 * Gives the postures from which movements start, each built anew and returned by value, so a
 * caller may change its copy freely. Turns are in degrees, and those of hips, waist and neck add
 * up along the trunk, which is why a change to one usually needs an answer in the next. Left and
 * right mirror each other in x, except where a stance puts one foot ahead.
 */
#include "content/figures/human/Stances.h"

namespace stances {

Posture Standing() {
  Posture p;
  p.hips = {0, -0.02f, 0};
  p.hipsTurn = {0, 8, 0};
  // Hips and waist together make the armed turn, 8 + 16 = 24, and the neck takes it back, so the
  // head faces straight ahead.
  p.waist = {2, armedTurn - 8, 0};
  p.neck = {-2, -armedTurn, 0};
  p.left.hand = {-0.05f, -0.5f, 0.08f};
  p.right.hand = {0.05f, -0.5f, 0.08f};
  p.left.elbow = {-0.4f, 0, -1};
  p.right.elbow = {0.4f, 0, -1};
  p.leftLeg = {.foot = {-0.04f, 0, 0.07f}, .turn = {0, -8, 0}, .knee = {-0.15f, 0, 1}};
  p.rightLeg = {.foot = {0.05f, 0, -0.08f}, .turn = {0, 24, 0}, .knee = {0.35f, 0, 1}};
  return p;
}

Posture Crouching() {
  // Only the hands and elbows remain from standing; everything else is set again below.
  Posture p = Standing();
  p.hips = {0, -0.4f, -0.08f};
  p.hipsTurn = {12, 8, 0};
  p.waist = {2, armedTurn - 8, 0};
  p.neck = {-12, -armedTurn, 0};
  p.leftLeg = {.foot = {-0.06f, 0, 0.2f}, .turn = {0, -8, 0}, .knee = {-0.3f, 0, 1}};
  // The rear foot stands on its toes: raised by 0.05 and pitched by 38 degrees.
  p.rightLeg = {.foot = {0.07f, 0.05f, -0.26f}, .turn = {38, 14, 0}, .knee = {0.4f, -0.3f, 1}};
  return p;
}

Posture Lying() {
  Posture p;
  p.hips = {0, -0.73f, -0.1f};
  p.hipsTurn = {88, 0, 0};
  p.waist = {-22, 0, 0};
  // 88 - 22 - 58 leaves 8 degrees, so the head looks ahead although the body lies flat.
  p.neck = {-58, 0, 0};
  p.leftLeg = {.foot = {-0.12f, -0.02f, -0.84f}, .turn = {75, 0, 0}, .knee = {-0.5f, -1, 0}, .isFree = 1};
  p.rightLeg = {.foot = {0.12f, -0.02f, -0.84f}, .turn = {75, 0, 0}, .knee = {0.5f, -1, 0}, .isFree = 1};
  p.left.elbow = {-1, 0, 0.6f};
  p.right.elbow = {1, 0, 0.6f};
  // Both hands hold on, so they get no places of their own here; the place of the weapon stands in
  // for them.
  p.left.holds = p.right.holds = 1;
  p.PlaceWeapon({0.06f, 0.26f, 0.66f});
  return p;
}

Posture Downed() {
  Posture p;
  p.hips = {0, -0.42f, -0.2f};
  p.hipsTurn = {68, 0, 0};
  p.waist = {6, 0, 0};
  p.neck = {-48, 0, 0};
  p.leftLeg = {.foot = {-0.03f, -0.03f, -0.5f}, .turn = {70, 0, 0}, .knee = {-0.1f, -1, 0.6f}, .isFree = 1};
  p.rightLeg = {.foot = {0.03f, -0.03f, -0.5f}, .turn = {70, 0, 0}, .knee = {0.1f, -1, 0.6f}, .isFree = 1};
  // Far out along the chest's front, which points at the ground at a pitch of 68 + 6 degrees: the
  // arms prop up the body.
  p.left.hand = {-0.02f, -0.08f, 0.46f};
  p.right.hand = {0.02f, -0.08f, 0.46f};
  p.left.elbow = {-1, -0.6f, 0};
  p.right.elbow = {1, -0.6f, 0};
  p.left.turn = p.right.turn = {-70, 0, 0};
  return p;
}

Posture Swimming() {
  Posture p;
  p.hips = {0, 0.1f, 0};
  p.hipsTurn = {70, 0, 0};
  p.waist = {-6, 0, 0};
  p.neck = {-45, 0, 0};
  p.leftLeg = {.foot = {-0.02f, 0.03f, 0}, .turn = {55, 0, 0}};
  p.rightLeg = {.foot = {0.02f, 0.03f, 0}, .turn = {55, 0, 0}};
  // Only the elbows are given for the arms. The swimming movements set the hands themselves at
  // every moment.
  p.left.elbow = {-1, 0, -0.4f};
  p.right.elbow = {1, 0, -0.4f};
  return p;
}

Posture Sitting() {
  Posture p;
  p.hips = {0, -0.34f, 0};
  // The trunk leans back, but -10 + 6 + 4 is 0, so the head stays level.
  p.hipsTurn = {-10, 0, 0};
  p.waist = {6, 0, 0};
  p.neck = {4, 0, 0};
  p.leftLeg = {.foot = {-0.03f, 0.02f, 0.42f}, .turn = {-10, 0, 0}, .knee = {-0.2f, 1, 0.5f}};
  p.rightLeg = {.foot = {0.03f, 0.02f, 0.42f}, .turn = {-10, 0, 0}, .knee = {0.2f, 1, 0.5f}};
  p.left.hand = {0.08f, -0.16f, 0.42f};
  p.right.hand = {-0.08f, -0.16f, 0.42f};
  p.left.elbow = {-1, -1, 0};
  p.right.elbow = {1, -1, 0};
  return p;
}

}  // namespace stances
