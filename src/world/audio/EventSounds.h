#pragma once

#include "engine/core/Component.h"

class ControllablePoint;
struct MatchResultParams;

/// Sounds of what no window tells: how a round ended, who holds a flag now, and that something was bought.
class EventSounds : public Component {
 public:
  void Start() override;

 private:
  struct HeldFlags {
    int ours = 0, theirs = 0;
  };
  static HeldFlags CountFlags();
  void OnFlagCaptured();
  void OnPointCaptured(ControllablePoint& point);
  void OnRoundEnd(const MatchResultParams& result);

  HeldFlags _flags;
};
