#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Widget;

/// Slides a banner in while it fades in, lets it drift while it waits, and takes it out again.
class MyMiniTween : public Component {
 public:
  Ref<Widget> widget;  // else the one on the same object
  Vector3 endPosOffset{200, 0, 0};
  Vector3 startPos;
  float alphaDuration = 0.2f;
  float baseTransformDuration = 0.3f;
  float hideAfter = 3;
  bool animateWhileWate = true;
  bool hideArterShow = true;
  float maxAlpha = 1;
  float minAlpha = 0;

  void Show(bool val);
  void Hide() { Show(false); }

  void Wake() override;
  void Start() override;

 private:
  Vector3 HiddenPlace() const { return startPos + endPosOffset; }
  void Wait();
  void Vanish();
};
