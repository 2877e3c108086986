#pragma once

#include "engine/core/Component.h"

/// Ends its object some game time after its first frame.
class DestroyAfterTime : public Component {
 public:
  float destroyTime = 3;
  void Start() override;
};

/// The same, with a time of its own to be authored.
class removeAfterDelay : public Component {
 public:
  float timer = 0;
  void Start() override;
};

/// Ends its object some game time after it was told to.
class DestoyAfterDelay : public Component {
 public:
  void StartTimer(float seconds);
};
