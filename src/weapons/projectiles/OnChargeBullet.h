#pragma once

#include "weapons/projectiles/OnChargeObj.h"

class Line;
class LineTracer;

/// What is seen of a shot that has hit already: it slides to the end, or its tracer runs there.
class OnChargeBullet : public OnChargeObj {
 public:
  bool setOnEndPosition = false;  // the tracer shows the way
  Ref<LineTracer> tracer;
  float scaleFactor = 1;

 protected:
  Routine UpdateCharge() override;
};

/// A beam that flickers between two places for as long as it lives.
class OnChargeContinuous : public OnChargeObj {
 public:
  Ref<SceneObject> source, target;

  void SetStart(const Ref<SceneObject>& from) { source = from; }
  /// Where it ends without a target.
  void SetEnd(Vector3 place) { _endPos = place; }
  Vector3 StartPos() const;
  Vector3 EndPos() const;
  void ChangeLine(Line& line) const;

 protected:
  Routine UpdateCharge() override;

 private:
  Vector3 _endPos;
};
