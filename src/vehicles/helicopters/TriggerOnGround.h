#pragma once

#include <vector>

#include "engine/core/Component.h"

class Collider;
class HelicopterBehavior;

/// Feels below a helicopter whether it stands on something, and whether that is water.
class TriggerOnGround : public Component {
 public:
  void Wake() override;

  bool isOnGround() const;
  /// Not on a quay or a raft.
  bool inWater() const;

 private:
  /// All that reaches into its box, without the helicopter itself.
  std::vector<Ref<Collider>> listTriggerObject() const;

  Ref<Collider> trigger;
  Ref<HelicopterBehavior> curHelic;
};
