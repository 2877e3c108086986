#pragma once

#include "engine/maths/Quaternion.h"

/// An arm or a leg: two bones in a row that reach for a point.
struct Limb {
  Vector3 upperLength;  // from shoulder to elbow, in the upper bone's axes
  Vector3 lowerLength;  // from elbow to wrist, in the lower bone's axes
  Quaternion upper;     // in the space in which the shoulder stands
  Quaternion lower;     // in the upper bone's axes
  bool isLeg = false;   // knees bend to where the thigh has its front

  /// Seen from the shoulder.
  Vector3 End() const { return upper * (upperLength + lower * lowerLength); }
  /// Brings the end there, or as near as the limb is long. The joint stays on the side to which it is bent.
  void Reach(Vector3 end);

  /// Where the joint between two bones of these lengths is when the end is there. It bends to that side.
  static Vector3 JointBetween(float upper, float lower, Vector3 end, Vector3 side);
};
