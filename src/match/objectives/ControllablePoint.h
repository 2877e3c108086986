#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/network/StateStream.h"

class ControllablePointColorAbstract;
class ControllablePointFormAbstract;
class PlayerBehavior;

/// A place that players or teams capture by standing in it. The master moves the progress; the others get it with the
/// state of the rule that the point belongs to. Owners are ids of participants.
class ControllablePoint : public Component, public Streamed {
 public:
  // In every game, of any point:
  static thread_local Event<ControllablePoint&> OnCapturedPoint, OnUncapturedPoint;
  Event<> OnCapturedThisPoint, OnUncapturedThisPoint;
  Event<PlayerBehavior&> onPlayerEnter, onPlayerExit;  // who dies, leaves

  float CurrentPoint = 0;  // the progress
  float MaxPoint = 0;
  std::string CaptureOwner;        // whose progress it is
  std::string Owner;               // who stood in it alone at the last step
  double TimeCaptured = 0;         // by the shared clock; 0 while it is not captured
  bool CaptureInProgress = false;  // somebody stands in it alone

  /// From when the progress is full until it is back at 0.
  bool IsCaptured() const { return _isCaptured; }
  void SetIsCaptured(bool isCaptured);
  bool IsFullPoint() const { return CurrentPoint == MaxPoint; }
  /// From 0 to 1.
  float Share() const { return MaxPoint > 0 ? CurrentPoint / MaxPoint : 0; }

  /// One step: forward for the one whose progress it is, back for anybody else and for nobody.
  void AddPoint(const std::string& owner, float point);
  void CapturedBy(const std::string& owner);
  void OnPlayerEnter(PlayerBehavior& player) { onPlayerEnter(player); }
  void OnPlayerExit(PlayerBehavior& player) { onPlayerExit(player); }

  Ref<ControllablePointFormAbstract> ControllablePointForm();
  Ref<ControllablePointColorAbstract> ControllablePointColor();

  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  Ref<ControllablePointFormAbstract> _controllablePointForm;
  Ref<ControllablePointColorAbstract> _controllablePointColor;
  bool _isCaptured = false;
};
