/*
 * Shows shots whose outcome is settled elsewhere; nothing here does damage. A bullet either slides
 * its object from start to end or lets a tracer run the way, while a beam redraws its line each
 * frame between two places that may move.
 */
#include "weapons/projectiles/OnChargeBullet.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/picture/renderers/Line.h"
#include "engine/tweens/Tween.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"
#include "vehicles/titans/TitanTargetDetector.h"
#include "weapons/projectiles/LineTracer.h"

DESCRIBE(OnChargeBullet, OnChargeObj) {
  FIELD(setOnEndPosition);
  FIELD(tracer);
  FIELD(scaleFactor);
}

DESCRIBE(OnChargeContinuous, OnChargeObj) {
  FIELD(source);
  FIELD(target);
}

Routine OnChargeBullet::UpdateCharge() {
  object.SetParent(nullptr);
  if (!setOnEndPosition) {
    object.SetPosition(start);
    // Here lifeTime counts from the arrival: 50 units at speed 100 take half a second, and only
    // then does it begin.
    Tweens::Position(object, end, Distance(start, end) / speed).OnComplete(this, [this] { Destroy(object, lifeTime); });
    co_return;
  }
  if (tracer) tracer->AnimateLenght(start, end, speed, scaleFactor);
  Destroy(object, lifeTime);
}

// --- The beam ---

Vector3 OnChargeContinuous::StartPos() const { return source ? source->Position() : Vector3::Zero; }
Vector3 OnChargeContinuous::EndPos() const { return target ? target->Position() : _endPos; }

Routine OnChargeContinuous::UpdateCharge() {
  object.SetParent(nullptr);
  Destroy(object, lifeTime);
  // The loop has no end of its own; the Destroy requested above stops it.
  for (;; co_await EndOfFrame()) ChangeLine(*object.Find<Line>());
}

void OnChargeContinuous::ChangeLine(Line& line) const {
  constexpr int count = 10;
  const Ref<TitanBehavior> mech = TitanSpawner::instance ? TitanSpawner::instance->currentTitan : nullptr;
  const float calm = mech ? mech->TargetDetector().coef : 10;
  line.points.clear();
  // Nine shaken points at 0 to 0.8 of the way, then the exact end. With calm at 10 each strays by
  // at most 0.1.
  for (int i = 0; i < count - 1; ++i)
    line.points.push_back(Lerp(StartPos(), EndPos(), static_cast<float>(i) / count) +
                          Random::Shared().InUnitBall() / calm);
  line.points.push_back(EndPos());
}
