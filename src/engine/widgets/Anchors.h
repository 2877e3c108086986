#pragma once

#include <optional>

#include "engine/core/Component.h"

/// Where one side of a widget stays: so many units from a place on the target, 0 its left or lower side, 1 its right or
/// upper one.
struct AnchoredSide {
  float place = 0;
  float distance = 0;
};

/// Keeps sides of the widget or the clip region on its object at places of another rectangle: that of a widget, of a
/// clipping panel, or, without a target, of the screen. With one of two opposite sides set it moves and keeps its size.
class Anchors : public Component {
 public:
  Ref<SceneObject> target;
  std::optional<AnchoredSide> left, bottom, right, top;
  bool followsEachFrame = true;  // else only when enabled, and on call

  void Refresh();
  void OnEnable() override;
  void OnDisable() override;
};
