#pragma once

#include <cstdint>

#include "engine/core/Component.h"

class Label;

/// The bank's banner: what money counts today, and when the next day begins by the server's clock.
class X3Timer : public Component {
 public:
  Ref<SceneObject> bankX3, bankNormal;
  Ref<Label> eventX3RemainTime;

  void Start() override;
  void Update() override;

 private:
  void ShowTime();
  int64_t SecondsLeft();

  double _lastUpdateTime = 0;
  int64_t standartTime = 86'400;     // counted down while the server's time was never known
  int64_t remainedTotalSeconds = 0;  // the server's time; 0 until it was known
};
