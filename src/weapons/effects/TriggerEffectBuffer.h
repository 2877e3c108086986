#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "foundation/Team.h"

class Mortal;

/// A zone that a projectile leaves behind. It opens for a moment again and again, and collects who stands in it.
class TriggerEffectBuffer : public Component {
 public:
  float timeTick = 1;       // between two pulses
  bool isAOEScene = false;  // it pulses on every device, not only on the shooter's

  bool isMine = false;
  Team team{};
  std::vector<Ref<Mortal>> damaged;  // in this pulse

  void Start() override { StartRoutine(Pulse()); }
  void OnTriggerEnter(Collider& other) override;

 private:
  Routine Pulse();
};
