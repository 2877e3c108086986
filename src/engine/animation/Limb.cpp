#include "engine/animation/Limb.h"

#include <cmath>

#include "engine/maths/Maths.h"

void Limb::Reach(Vector3 end) {
  const float a = upperLength.Length(), b = lowerLength.Length();
  const float distance = std::clamp(end.Length(), std::abs(a - b) + 1e-3f, a + b - 1e-4f);
  const Vector3 way = end.SquaredLength() > 1e-8f ? end.Normalized() : (upper * upperLength).Normalized();

  const Vector3 joint = upper * upperLength;
  Vector3 side = ProjectOnPlane(joint, way);
  if (side.SquaredLength() < 1e-8f) side = ProjectOnPlane(upper * Vector3::Forward, way);
  const float along = (a * a - b * b + distance * distance) / (2 * distance);
  const float out = std::sqrt(std::max(a * a - along * along, 0.0f));
  const Vector3 newJoint = way * along + side.Normalized() * out;

  upper = Quaternion::FromTo(joint, newJoint) * upper;
  const Vector3 forearm = upper * lower * lowerLength;
  const Quaternion newLower = Quaternion::FromTo(forearm, way * distance - newJoint) * upper * lower;
  lower = upper.Inverse() * newLower;
}
