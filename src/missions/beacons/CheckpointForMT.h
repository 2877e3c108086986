#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

class MissionTargetCheckpoint;

/// Of a checkpoint: out of sight, one of the next, the one to pass.
NAMED_ENUM(stateCP, hide = 0, show = 1, showAndActiv = 2);

/// A checkpoint of a mission, below the target that counts it.
class CheckpointForMT : public Component {
 public:
  stateCP curState = stateCP::hide;
  Ref<SceneObject> noActiveObj, activeObj;  // how it looks before its turn, and then
  Ref<SceneObject> arrow, bigArrow;         // to the next one; the big one before a sharp turn
  Ref<Collider> colliderMT;                 // else that of its object
  Ref<MissionTargetCheckpoint> curMTCheckpoint;

  void SetStateCheckpoint(stateCP state);
  /// Points from one to the next; the origin stands for none.
  void SetArrowTarget(Vector3 previousPoint, Vector3 targetPoint);

  void Wake() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  bool IsMeantFor(const Collider& visitor) const;
};
