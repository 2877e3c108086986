/*
 * Adds the engine's pull and the gun's aim to the state that the base class streams. Writing and
 * reading must keep the same fields in the same order.
 */
#include "vehicles/helicopters/HelicopterTransformNet.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "vehicles/cars/CarGunMount.h"
#include "vehicles/helicopters/HeliController.h"

DESCRIBE(HelicopterTransformNet, lerpTransformNet) {}

void HelicopterTransformNet::Wake() {
  lerpTransformNet::Wake();
  _flight = object.Find<HeliController>();
  _mount = object.FindBelow<CarGunMount>(Among::All);
}

void HelicopterTransformNet::WriteState(StateWriter& state) {
  lerpTransformNet::WriteState(state);
  WriteCondition(state);
  state.Write(_flight->GetEngineForceValue());
  if (_mount) state.Write(_mount->wanted);
}

void HelicopterTransformNet::ReadState(StateReader& state) {
  lerpTransformNet::ReadState(state);
  ReadCondition(state);
  // The pull travels as a share and is scaled back by MaxEngineForce. A value outside 0 to 1, or
  // NaN, is consumed but not applied.
  if (const auto pull = state.Read<float>(); pull >= 0 && pull <= 1)
    _flight->CurEngineForce = pull * _flight->MaxEngineForce;
  if (_mount)
    if (const auto turn = state.Read<Quaternion>(); IsSound(turn)) _mount->wanted = turn;
}
