/*
 * Turns the footfalls and landings of a mech into sound, dust and a tremor of the local player's
 * view. The described operations all end in Raise and Shake: a step scales with the mech's speed,
 * a landing has a fixed and greater strength. One emitter serves both feet, so it is moved before
 * each burst.
 */
#include "vehicles/titans/TitanFeet.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraShakeController.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(TitanFeet, Component) {
  FIELD(titan).Required();
  FIELD(leftFoot).Required();
  FIELD(rightFoot).Required();
  FIELD(dust).Required();
  FIELD(source).Required();
  FIELD(step).Required();
  FIELD(landing).Required();
  FIELD(tremor);
  FIELD(reach);
  OPERATION(StepLeft);
  OPERATION(StepRight);
  OPERATION(Land);
}

void TitanFeet::StepOn(const SceneObject& foot) {
  const float strength = std::clamp(titan->currentSpeed, 0.4f, 1.0f);  // also a turn on the spot takes steps
  source->PlayOnce(step, strength);
  Raise(foot, 5);
  Shake(strength);
}

void TitanFeet::Land() {
  source->PlayOnce(landing);
  for (const Ref<SceneObject>& foot : {leftFoot, rightFoot}) Raise(*foot, 26);
  Shake(4);
}

void TitanFeet::Raise(const SceneObject& foot, int count) {
  Vector3 place = foot.Position();
  // Dust comes out at the height of the mech's root, even when the foot itself is lifted.
  place.y = titan->object.Position().y;
  dust->object.SetPosition(place);
  dust->Emit(count);
}

void TitanFeet::Shake(float strength) const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || !CameraShakeController::instance) return;
  // Falls off evenly with distance: with a reach of 25, a step 10 away keeps 0.6 of its strength,
  // and from 25 on nothing trembles.
  const float nearness = 1 - Distance(me->object.Position(), titan->object.Position()) / reach;
  if (nearness <= 0) return;
  CameraShakeController::instance->SetSettingsShakeCamera(
      StateCameraShake::Movement,
      {.counterShake = 1, .deltaShakeY = tremor * strength * nearness, .deltaShakeIn = 0.05f, .deltaShakeOut = 0.2f});
}
