#pragma once

#include "engine/core/Component.h"

class BasicSprite;
class Label;

/// How far the flag is captured at which the player stands.
class ZAVFlagInterface : public Component {
 public:
  Ref<SceneObject> container;  // shown and hidden as a whole
  Ref<BasicSprite> barFill;
  Ref<Label> capturePoints;
  Ref<SceneObject> contested;  // says why nothing moves while both teams stand there

  /// The number is at rest, and white.
  void StopAnimation();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }

 private:
  Routine OurPlayerCaptureFlag();
  void Refresh();
};
