#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class EntityBehavior;

/// On a fixed camera of a race track: who has finished sees the others race on, above his results.
class FinishersView : public Component {
 public:
  void LateUpdate() override;

 private:
  Ref<EntityBehavior> _car;
  Vector3 _way;  // level, and smoothed
};
