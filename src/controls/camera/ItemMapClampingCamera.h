#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"

class MapSettingsController;

/// A part of a map in which cameras stay below the height of this object.
class ItemMapClampingCamera : public Component {
 public:
  float widthX = 2;
  float widthZ = 2;
  Ref<MapSettingsController> mapSettingsController;
  Color debugColor{0, 0, 1, 1};
  bool isViewAllGizmos = true;

  void OnEnable() override;

  void Init(float alpha, bool isViewed);
  /// Seen from above, borders included.
  bool IsInside(Vector3 position) const;
  void ChangeAlpha(float alpha) { debugColor.a = alpha / 255; }
  void ChangeViewGizmos(bool isViewed) { isViewAllGizmos = isViewed; }
};
