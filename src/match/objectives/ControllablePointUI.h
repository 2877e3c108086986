#pragma once

#include "engine/core/Component.h"

class BasicSprite;
class ControllablePoint;

/// Shows the progress of the control point that the player stands in, until it is his.
class ControllablePointUI : public Component {
 public:
  static thread_local Ref<ControllablePointUI> instance;

  Ref<BasicSprite> _spriteProgressBar;
  Ref<SceneObject> frame;  // shown and hidden with the bar

  const Ref<ControllablePoint>& Point() const { return _controllablePoint; }
  void SetControllablePoint(const Ref<ControllablePoint>& point) { _controllablePoint = point; }

  void Wake() override { instance = this; }
  void LateUpdate() override;

 private:
  bool IsMyFlag() const;

  Ref<ControllablePoint> _controllablePoint;
};
