#pragma once

#include <deque>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Label;

/// Shows the frame rate, its extremes and mean, and the way to the server and back.
class HUDFPS : public Component {
 public:
  static thread_local bool isActive;

  Ref<SceneObject> PanelFPS;
  Ref<Label> lbFPS, lbAnother;
  float frequency = 0.5f;  // seconds that a rate is taken over
  float updateTime = 5;    // from one mean to the next
  int nbDecimal = 1;

  void Update() override;
  void updateMidFPS();

 private:
  /// Since it was switched on.
  struct Rates {
    std::deque<float> latest;
    float current = 0, lowest = 300, highest = 0, mean = 0;
  };

  void Switch(bool isOn);
  Routine FPS();
  void UpdateLabels() const;
  std::string Text(float rate) const;

  Rates _rates;
  float accum = 0;  // the rates of all frames since the last sample
  int frames = 0;
  RoutineHandle _sampling;
};
