#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class ItemMapClampingCamera;

/// Where the cameras of a map may not rise freely: volumes, each as high as its object stands. While authoring a map
/// they show their shapes.
class MapSettingsController : public Component {
 public:
  static thread_local Ref<MapSettingsController> instance;

  Event<float> OnChangeAlpha;
  Event<bool> OnChangeViewGizmos;

  Ref<ItemMapClampingCamera> volumeTemplate;
  std::vector<Ref<ItemMapClampingCamera>> items;
  bool show = true;  // volumes may be switched on

  void Wake() override;

  /// How high a camera may be at this place: as the first volume around it says, else 100.
  float GetHeight(Vector3 position) const;

  // --- Authoring ---
  float currentAlpha() const { return _currentAlpha; }  // of the shapes, 0 to 255
  void SetCurrentAlpha(float alpha);
  bool isViewAllGizmos() const { return _isViewAllGizmos; }
  void SetIsViewAllGizmos(bool isViewed);
  ItemMapClampingCamera& AddItemMap();
  void RemoveItemMap(ItemMapClampingCamera& item);
  void ShowItems(bool isShown);

 private:
  void Connect(ItemMapClampingCamera& item);

  float _currentAlpha = 100;
  bool _isViewAllGizmos = true;
};
