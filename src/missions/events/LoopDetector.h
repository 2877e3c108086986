#pragma once

#include <vector>

#include "engine/core/Component.h"

class LoopDetector;

/// A place in a loop. It counts as passed for a while after a car of this game went through.
class LoopTrigger : public Component {
 public:
  bool check = false;
  float countDown = 0;  // seconds
  Ref<LoopDetector> loopDetector;

  void OnTriggerEnter(Collider& other) override;
  void Update() override;
};

/// Notices who drives a whole loop: through all of its places, in whatever order, before the first is forgotten.
class LoopDetector : public Component {
 public:
  std::vector<Ref<LoopTrigger>> triggers;
  float unCheckTime = 10;

  int loopCount = 0;  // in a row

  void CheckLoop();
  void LoopDetected();
  void ResetLoopsCount() { loopCount = 0; }
};
