#pragma once

#include "engine/core/Component.h"

class Slider;

/// The sliders for sound and music. Moving one switches it on, and dragging it to 0 off.
class SoundsManager : public Component {
 public:
  Ref<Slider> sliderSound, sliderMusic;

  void SetVolSound();
  void SetVolMusic();
  /// After it was switched on or off.
  void ToggleSound();
  void ToggleMusic();

  void OnEnable() override;

 private:
  static void ShowSwitches();
};
