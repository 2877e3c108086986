#pragma once

#include "engine/core/Component.h"

class ToggleButton;
enum class MainCameraType : int;

/// The two switches between the view over the shoulder and the one through the eyes. The choice is stored.
class SwipeCamera : public Component {
 public:
  Ref<ToggleButton> FPSSettings, TPSSettings;  // the one that can still be chosen is on

  void OnEnable() override;
  void EnableTPSCamera();
  void EnableFPSCamera();

 private:
  void Choose(MainCameraType view);
};
