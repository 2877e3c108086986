#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

/// Of a checkpoint: out of sight, one of the next, the one to pass.
NAMED_ENUM(stateCP, hide = 0, show = 1, showAndActiv = 2);

/// A checkpoint of a mission, below the target that counts it.
// STAND-IN: it neither shows nor notices anything
class CheckpointForMT : public Component {
 public:
  void SetStateCheckpoint(stateCP state);
  /// Points from one to the next; the origin stands for none.
  void SetArrowTarget(Vector3 previousPoint, Vector3 targetPoint);
};
