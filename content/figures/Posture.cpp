/*
 * Turns a posture, told by where hips, hands and feet are, into the turn of each bone. Solve()
 * sets the trunk and the weapon first, then bends each arm and leg with Reach() so that its end
 * arrives where the posture wants it. Results are worked out in the axes of the chest or the
 * figure and then made relative to the joint above.
 */
#include "content/figures/Posture.h"

#include "engine/animation/Limb.h"
#include "engine/maths/Maths.h"

using namespace human;

namespace {

struct Turns {
  Quaternion upper, lower;  // both in the space of the joint above
};

/// Two bones that hang down at rest, between their upper joint and `end`. The joint between them bends to one side, and
/// their fronts look there too, or away from it: knees and elbows.
Turns Reach(float upper, float lower, Vector3 end, Vector3 bend, bool isKnee) {
  const Vector3 joint = Limb::JointBetween(upper, lower, end, bend);
  // The axis that the joint bends about. `bend` must not lie along `end`, or the cross product
  // leaves no axis.
  const Vector3 hinge = Cross(isKnee ? bend : -bend, end).Normalized();
  // Points a bone's downward axis along the limb. A leg straight down with its knee to the front
  // gets no turn at all.
  const auto hang = [&](Vector3 along) { return Quaternion::Look(Cross(hinge, -along), -along); };
  return {hang(joint), hang(end - joint)};
}

Quaternion ChestRotation(const Posture& p) { return Quaternion::Euler(p.hipsTurn) * Quaternion::Euler(p.waist); }

// A part's place is counted from the joint above, so this is the length of the bone that leads to
// it: the thigh's is `LengthOf(upper + 1)`.
float LengthOf(int bone) { return parts[bone].place.Length(); }

}  // namespace

Vector3 Posture::InChest(Vector3 inFigure) const {
  const Vector3 joint = parts[Hips].place + hips + Quaternion::Euler(hipsTurn) * parts[Chest].place;
  return ChestRotation(*this).Inverse() * (inFigure - joint);
}

// Kept in the chest's axes, so hips and waist have to be set before; changed later, they carry the
// weapon along.
void Posture::PlaceWeapon(Vector3 inFigure, Vector3 turn) {
  weapon = InChest(inFigure);
  weaponTurn = (ChestRotation(*this).Inverse() * Quaternion::Euler(turn)).EulerAngles();
  // Blending goes number by number: 350 degrees become -10, so that the way to 5 is 15 degrees and
  // not 345.
  for (float* angle : {&weaponTurn.x, &weaponTurn.y, &weaponTurn.z}) *angle = DeltaAngle(0, *angle);
}

std::array<BonePose, NodeCount> Posture::Solve() const {
  std::array<BonePose, NodeCount> pose;
  const Quaternion hipsRotation = Quaternion::Euler(hipsTurn);
  const Quaternion weaponRotation = Quaternion::Euler(weaponTurn);
  pose[Hips] = {hips, hipsRotation};
  pose[Chest].turn = Quaternion::Euler(waist);
  pose[Head].turn = Quaternion::Euler(neck);
  pose[Weapon] = {weapon - parts[Weapon].place, weaponRotation};

  const auto solveArm = [&](const Arm& arm, int upper, Vector3 grip) {
    const Vector3 shoulder = parts[upper].place;
    // The wrist stands a little behind what the fingers hold.
    const Vector3 held = weapon + weaponRotation * (grip - Vector3{0, 0, 0.06f}) - shoulder;
    const Vector3 end = Lerp(arm.hand, held, arm.holds);
    const Turns turns = Reach(LengthOf(upper + 1), LengthOf(upper + 2), end, arm.elbow, false);
    pose[upper].turn = turns.upper;
    pose[upper + 1].turn = turns.upper.Inverse() * turns.lower;
    // The quarter turn brings what hangs down to point along the weapon's front.
    const Quaternion holding = turns.lower.Inverse() * weaponRotation * Quaternion::Euler(-90, 0, 0);
    pose[upper + 2].turn = Slerp(Quaternion::Euler(arm.turn), holding, arm.holds);
  };
  solveArm(left, LeftUpperArm, foreGrip);
  solveArm(right, RightUpperArm, Vector3::Zero);

  const auto solveLeg = [&](const Leg& leg, int upper, int step) {
    const Vector3 hip = parts[Hips].place + hips + hipsRotation * parts[upper].place;
    // Takes no part in the hips' shift or turn, which keeps the feet planted: hips that sink by
    // 0.1 m bring hip and ankle closer, and the knee bends.
    const Vector3 standing =
        parts[Hips].place + parts[upper].place - Vector3{0, LengthOf(upper + 1) + LengthOf(upper + 2), 0};
    const Turns turns = Reach(LengthOf(upper + 1), LengthOf(upper + 2), standing + leg.foot - hip, leg.knee, true);
    pose[upper].turn = hipsRotation.Inverse() * turns.upper;
    pose[upper + 1].turn = turns.upper.Inverse() * turns.lower;
    // Undoes the turn of the shin, so the foot keeps the figure's axes.
    const Quaternion flat = turns.lower.Inverse() * Quaternion::Euler(leg.turn);
    pose[upper + 2].turn = Slerp(flat, Quaternion::Euler(leg.turn), leg.isFree);
    const Vector3 ankle = hip + turns.upper * parts[upper + 1].place + turns.lower * parts[upper + 2].place;
    pose[step] = {ankle - parts[step].place, turns.lower * pose[upper + 2].turn};
  };
  solveLeg(leftLeg, LeftUpperLeg, LeftStep);
  solveLeg(rightLeg, RightUpperLeg, RightStep);
  return pose;
}
