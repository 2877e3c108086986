#pragma once

#include "engine/core/Component.h"

class Material;
enum class CarType : int;

/// A sign that shows a kind of vehicle, with the renderer on its object.
class IndicatorsCar : public Component {
 public:
  /// The one that woke last.
  static thread_local Ref<IndicatorsCar> init;

  Ref<Material> carIndicator, tankIndicator, boatIndicator, motoIndicator, helicIndicator;

  void Wake() override { init = this; }
  void ShowIndicator(CarType types);
};
