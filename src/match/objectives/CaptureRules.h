#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"

class ControllablePoint;
class PlayerBehavior;

/// Drives a control point: one side alone in it makes progress, two freeze it, and an empty one that is not captured
/// falls back.
class CaptureRule : public Component {
 public:
  Ref<ControllablePoint> _controllablePoint;
  float _maxPoint = 100;         // of a full capture
  float _pointForDeltaTime = 5;  // of one step,
  float _deltaTime = 0.25f;      // which comes every so many seconds

  void Wake() override;

 protected:
  /// Of those inside, of whom there is one at least. None where they contest it.
  virtual std::optional<std::string> SideInside() const = 0;

  std::vector<Ref<PlayerBehavior>> actualListPlayers;  // alive and inside at the last look

 private:
  Routine RefreshActualListPlayers();
  void LookForPlayers();
  Routine WatchForTargets();
  void Step();

  std::vector<Ref<PlayerBehavior>> lastActualListPlayers;
};

/// Each for himself.
class CaptureSingleRule : public CaptureRule {
 protected:
  std::optional<std::string> SideInside() const override;
};

/// Several of one team count as one.
class CaptureTeamRules : public CaptureRule {
 protected:
  std::optional<std::string> SideInside() const override;
};
