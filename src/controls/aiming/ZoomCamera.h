#pragma once

#include "engine/core/Component.h"

class Tween;

/// Narrows the view on the target of PlayerTargetDetector, the more the farther he is, if the player wants that.
class ZoomCamera : public Component {
 public:
  float normalFov = 60;

  void StartZoom();
  void ZoomOut();
  /// The view stays as it is, until the target is in another segment of the distance.
  void StopZoom();
  void HardStopZooming();
  /// At once, as a scope closes.
  void SetFov();
  /// From 1 on; -1 beyond the weapon's reach.
  int CalculateCurrentSegment() const;

  void OnEnable() override;
  void OnDisable() override;

 private:
  void TargetChangeEventHandler();
  void TargetMissEventHandler();
  Routine Zooming();
  void ZoomStep();
  float FovForTarget() const;

  RoutineHandle _zooming;
  Ref<Tween> zoomTween;
};
