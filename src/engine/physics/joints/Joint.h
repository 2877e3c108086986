#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class RigidBody;

/// Hangs the body of its object on another one, at the object's origin. It holds while both are dynamic.
///
/// How the two stand when it wakes is their rest. From there the body turns about its own axes as far as the limits
/// allow: a knee about x alone, a shoulder about all three.
class Joint : public Component {
 public:
  Ref<RigidBody> connectedBody;
  Vector3 lowestAngles, highestAngles;  // degrees; about y less than 90 either way

  /// Turns the object back within the limits. One that is put far beyond them tears at the joint.
  void TurnIntoLimits();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Joints;

  // At rest, as the connected body sees it; turned with that one, but not scaled
  Vector3 _restPosition;
  Quaternion _restRotation;
};
