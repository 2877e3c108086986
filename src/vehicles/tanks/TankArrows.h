#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class BezierCurve;
class CarController;

/// Arrows on the ground before a tank, or behind it, that bend with its steering.
class TankArrows : public Component {
 public:
  std::vector<Ref<SceneObject>> arrows;  // in order along the curve
  Ref<BezierCurve> bezierCurve;          // its second point bends

  void Init(CarController& controller, bool isFront);
  void Update() override;

 private:
  void SetArrowCurve();
  void SetArrowsPosition();

  Ref<CarController> carController;  // from Init on
  float sign = 1;                    // -1 behind it
  Vector3 initialBezierPoint;
  float initialHandleWidth = 0;
};

/// Shows the local driver of a tank which way it will move. One for the whole match, which goes from tank to tank.
class TankArrowsController : public Component {
 public:
  Ref<TankArrows> tankArrowsFront, tankArrowsBack;
  Ref<SceneObject> tankArrowsSides;  // for turning on the spot, to the right
  Ref<CarController> carController;

  void Init();
  void Update() override;

 private:
  void Show(bool front, bool back, bool sides);
};
