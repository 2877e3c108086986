/*
 * Bends two bones so that their end meets a point. Reach cuts the goal to the limb's length, lets
 * JointBetween place the middle joint, and then turns the upper bone before the lower.
 */
#include "engine/animation/Limb.h"

#include <cmath>

#include "engine/maths/Maths.h"

Vector3 Limb::JointBetween(float upper, float lower, Vector3 end, Vector3 side) {
  const float distance = std::clamp(end.Length(), std::abs(upper - lower) + 1e-3f, upper + lower - 1e-4f);
  const Vector3 way = end.Normalized();
  // By the law of cosines: lengths 3 and 4 at distance 5 put the joint 1.8 along the way and 2.4
  // out.
  const float along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
  const float out = std::sqrt(std::max(upper * upper - along * along, 0.0f));
  return way * along + ProjectOnPlane(side, way).Normalized() * out;
}

void Limb::Reach(Vector3 end) {
  const Vector3 joint = upper * upperLength, front = upper * Vector3::Forward;
  const float longest = upperLength.Length() + lowerLength.Length() - 1e-4f;
  if (end.Length() > longest) end = end.Normalized() * longest;
  const Vector3 side = isLeg ? front : joint - front * 0.01f;  // a straight arm bends backwards
  const Vector3 newJoint = JointBetween(upperLength.Length(), lowerLength.Length(), end, side);

  upper = Quaternion::FromTo(joint, newJoint) * upper;
  const Vector3 forearm = upper * lower * lowerLength;
  // The correction is found in the shoulder's space, so the new upper turn is taken off again; it
  // has to be set by then.
  lower = upper.Inverse() * Quaternion::FromTo(forearm, end - newJoint) * upper * lower;
}
