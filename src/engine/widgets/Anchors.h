#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Shapes.h"

/// Where one side stays: so many units from a place on the target, 0 its left or lower side, 1 its right or upper one.
struct AnchoredSide {
  float place = 0;
  float distance = 0;
};

/// Keeps sides of the widget, or of the clip region, on its object at places of another rectangle: a widget, the region
/// of a panel, or without a target the screen. Where only one of two opposite sides is set, it moves and keeps its
/// size.
class Anchors : public Component {
 public:
  Ref<SceneObject> target;
  std::optional<AnchoredSide> left, bottom, right, top;
  bool followsEachFrame = true;  // else it moves when it is enabled, and on call

  void Refresh();
  /// Those that follow each frame.
  static void RefreshAll();

  void OnEnable() override;
  void OnDisable() override;
};
