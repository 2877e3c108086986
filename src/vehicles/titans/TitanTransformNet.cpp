/*
 * Sends a mech's motion from its owner and plays it on the other copies. WriteState and ReadState
 * add to the base stream and have to keep the same order, as the values carry no names. ReadState
 * only stores the headings; LateUpdate then turns both halves towards them frame by frame.
 */
#include "vehicles/titans/TitanTransformNet.h"

#include <algorithm>
#include <cmath>

#include "engine/core/content/Describe.h"
#include "engine/physics/CharacterController.h"
#include "foundation/Smoothing.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"

DESCRIBE(TitanTransformNet, lerpTransformNet) {
  FIELD(titan).Required();
  FIELD(topPartRotSpeed);
  FIELD(bottomPartRotSpeed);
}

namespace {

/// A step lifts it at once. As a speed that would throw the others' copies into the air.
Vector3 SpeedOf(const TitanController& controller) {
  constexpr float steepest = 0.6f;
  Vector3 speed = controller.characterController->Velocity();
  // At a horizontal speed of 5 the vertical one is held between -3 and 3. In the air it passes
  // unchanged.
  const float climb = steepest * std::hypot(speed.x, speed.z);
  if (controller.isGrounded) speed.y = std::clamp(speed.y, -climb, climb);
  return speed;
}

}  // namespace

void TitanTransformNet::LateUpdate() {
  // The owner's copy is where the headings come from, so it must not be turned by them.
  if (titan->isMine() || titan->isDead()) return;
  const auto turn = [](SceneObject& half, float heading, float speed) {
    half.SetRotation(Lerp(half.Rotation(), Quaternion::Euler(0, heading, 0), ShareInFrame(speed)));
  };
  turn(*titan->topTitanPart, topPartRot, topPartRotSpeed);
  turn(*titan->bottomTitanPart, bottomPartRot, bottomPartRotSpeed);
}

void TitanTransformNet::WriteState(StateWriter& state) {
  const TitanController& controller = *titan->titanController;
  // Set before the base writes its part, so that it finds the limited speed.
  SetSentSpeed(SpeedOf(controller), 0);
  lerpTransformNet::WriteState(state);
  WriteCondition(state);
  // Holding the button with 1 or less fuel left does not count as thrust.
  const bool thrusts = controller.usingJetpack && titan->jetpackFuel > 1;
  state.Write(titan->topTitanPart->EulerAngles().y, titan->bottomTitanPart->EulerAngles().y, thrusts,
              controller.isGrounded);
}

void TitanTransformNet::ReadState(StateReader& state) {
  lerpTransformNet::ReadState(state);
  ReadCondition(state);
  // A heading beyond 360 degrees, or one that is not a number, leaves the last one in place. It is
  // still taken off the stream, so the values after it stay aligned.
  for (float* heading : {&topPartRot, &bottomPartRot})
    if (const auto told = state.Read<float>(); std::abs(told) <= 360) *heading = told;
  titan->titanController->usingJetpack = state.Read<bool>();
  titan->titanController->isGrounded = state.Read<bool>();
}
