#pragma once

#include "engine/core/Component.h"

class ControllablePoint;
class ZAVFlag;
enum class CapturedTeam : int;
struct MatchResultParams;

/// Sounds of what no window tells: how a round ended, who holds a flag now, and that something was bought.
class EventSounds : public Component {
 public:
  void Start() override;

 private:
  void OnFlagCaptured(const ZAVFlag& flag, CapturedTeam before);
  void OnPointCaptured(ControllablePoint& point);
  void OnRoundEnd(const MatchResultParams& result);
};
