/*
 * Keeps the progress, owner and captured state of one control point and tells listeners when that
 * state flips. The master moves it through AddPoint(); other games take the same fields in
 * ReadState(). Both paths end in SetIsCaptured(), which fires the events, so the fields that
 * listeners read must be set before it is called.
 */
#include "match/objectives/ControllablePoint.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "match/objectives/ControllablePointColor.h"
#include "match/objectives/ControllablePointForm.h"

DESCRIBE(ControllablePoint, Component) {}

thread_local Event<ControllablePoint&> ControllablePoint::OnCapturedPoint;
thread_local Event<ControllablePoint&> ControllablePoint::OnUncapturedPoint;

Ref<ControllablePointFormAbstract> ControllablePoint::ControllablePointForm() {
  if (!_controllablePointForm) _controllablePointForm = object.Find<ControllablePointFormAbstract>();
  return _controllablePointForm;
}

Ref<ControllablePointColorAbstract> ControllablePoint::ControllablePointColor() {
  if (!_controllablePointColor) _controllablePointColor = object.Find<ControllablePointColorAbstract>();
  return _controllablePointColor;
}

void ControllablePoint::SetIsCaptured(bool isCaptured) {
  // Only a real change goes on, so callers may repeat the same state on every step without firing
  // events again.
  if (std::exchange(_isCaptured, isCaptured) == isCaptured) return;
  if (Room::IsMaster()) TimeCaptured = isCaptured ? Network::Time() : 0;
  (isCaptured ? OnCapturedPoint : OnUncapturedPoint)(*this);
  (isCaptured ? OnCapturedThisPoint : OnUncapturedThisPoint)();
}

void ControllablePoint::AddPoint(const std::string& owner, float point) {
  Owner = owner;
  // A free point goes to the first who steps in. With A at 40 and steps of 5, A brings it to 45,
  // while B or nobody brings it to 35.
  const bool isGaining = !owner.empty() && (CaptureOwner.empty() || CaptureOwner == owner);
  // The clamp lands exactly on both ends, which the comparisons with MaxPoint and 0 rely on: 98 +
  // 5 gives 100, 3 - 5 gives 0.
  CurrentPoint = std::clamp(CurrentPoint + (isGaining ? point : -point), 0.0f, MaxPoint);
  if (isGaining) {
    CaptureOwner = owner;
    if (IsFullPoint()) SetIsCaptured(true);
  } else if (CurrentPoint == 0) {
    // A rival must first bring the progress to 0, and gains his own only from the next step on.
    // Until then a captured point stays captured, even at 10 of 100.
    CaptureOwner.clear();
    SetIsCaptured(false);
  }
}

void ControllablePoint::CapturedBy(const std::string& owner) {
  CaptureOwner = Owner = owner;
  CurrentPoint = MaxPoint;
  SetIsCaptured(true);
}

void ControllablePoint::WriteState(StateWriter& state) {
  // ReadState() must read the same fields in the same order.
  state.Write(CurrentPoint, CaptureOwner, Owner, TimeCaptured, CaptureInProgress);
}

void ControllablePoint::ReadState(StateReader& state) {
  const float progress = state.Read<float>();
  std::string captureOwner = state.Read<std::string>(), owner = state.Read<std::string>();
  const double timeCaptured = state.Read<double>();
  const bool isInProgress = state.Read<bool>();
  // Written as a negation so that NaN, which fails every comparison, is refused too. The extra
  // second allows for clocks that differ a little.
  if (!(0 <= progress && progress <= MaxPoint && 0 <= timeCaptured && timeCaptured <= Network::Time() + 1)) return;

  if (captureOwner != CaptureOwner) {  // it may have changed hands unseen
    // Going from A's capture straight to B's would be no change for SetIsCaptured(). Dropping the
    // old one first fires the uncaptured event, and the call at the end fires the captured one.
    CaptureOwner.clear();
    SetIsCaptured(false);
  }
  CurrentPoint = progress;
  CaptureOwner = std::move(captureOwner);
  Owner = std::move(owner);
  TimeCaptured = timeCaptured;
  CaptureInProgress = isInProgress;
  SetIsCaptured(timeCaptured != 0);
}
