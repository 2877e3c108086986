#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class AnimationSet;
class Animator;
class CarController;

// Figures of the scenery whose legs go as fast as they should.

/// Deer that run while their object moves.
class DearMover : public Component {
 public:
  float speed = 1;  // at which it usually goes
  std::vector<Ref<Animator>> dearMoversAnims;

  void Start() override;
  void Update() override;

 private:
  Routine ChangeMoveState(Ref<Animator> animator, bool isRunning);

  bool isRun = false;
  Vector3 prevPos;
};

/// Deer before a sleigh that is driven.
class SleighDeerContoller : public Component {
 public:
  Ref<CarController> kitCar;
  std::vector<Ref<Animator>> deerAnimators;

  void Update() override;
};

/// A figure that walks on the spot.
class AnimatorWalkEnabler : public Component {
 public:
  Ref<AnimationSet> overrideController;  // none: it keeps its movements
  float speed = 0;

  void Wake() override;
  void OnEnable() override;

 private:
  Ref<Animator> _animator;
};
