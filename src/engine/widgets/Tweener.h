#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// Moves one property of its object between two values, forward or back, in real time and from wherever it stands.
class Tweener : public Component {
 public:
  float duration = 0.2f;

  void Play(bool isForward);
  void Update() override;

 protected:
  virtual void Show(float share) = 0;

 private:
  float _share = 0;
  int _direction = 0;
};

class ScaleTweener : public Tweener {
 public:
  Vector3 from = Vector3::One;
  Vector3 to = Vector3::One;

 protected:
  void Show(float share) override;
};

/// Of the widget on its object.
class AlphaTweener : public Tweener {
 public:
  float from = 0;
  float to = 1;

 protected:
  void Show(float share) override;
};
