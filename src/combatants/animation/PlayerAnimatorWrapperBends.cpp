/*
 * Turns the torso and head bones toward the view and, after HardChangeBones, puts saved bone
 * transforms back for three frames. LateUpdate drives both in that order, so a restored pose
 * overwrites the bend on the bones that were saved. SaveBones has to run before the restoring
 * starts, since RestoreBones can only replay what _savedBones holds.
 */
#include <algorithm>

#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "combatants/player/PlayerTransformNet.h"
#include "controls/camera/CameraSettings.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Clock.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

/// What changes the pose after the animator has made it.

namespace {

/// The head turns first, and the torso takes what is left. Degrees.
struct Bend {
  // An angle of 25 gives the head 10 and the torso 15; 60 gives 10 and 30, and the last 20 are
  // dropped. The torso's initializer reads head, so head must stay declared first.
  explicit Bend(float angle) : head(std::clamp(angle, -10.0f, 10.0f)), torso(std::clamp(angle - head, -30.0f, 30.0f)) {}
  float head, torso;
};

void TurnAbout(SceneObject& bone, Vector3 axis, float degrees) {
  // The turn stands on the left, so it comes on top of the bone's rotation and about an axis given
  // in world space.
  bone.SetRotation(Quaternion::AngleAxis(degrees, axis) * bone.Rotation());
}

}  // namespace

void PlayerAnimatorWrapper::LateUpdate() {
  KeepSeated();
  if (curentBehavior && !isMob && !shopPlayer && torso && head) BendToView();
  if (_framesToRestore > 0) RestoreBones();
}

void PlayerAnimatorWrapper::BendToView() {
  const PlayerBehavior& player = *curentBehavior;
  if (player.isDead() || player.isFreeFalling || player.isSniperModeEnabled() || player.inCar) return;
  if (IsIn(PlayerState::Liedown) || player.onLadder()) return;  // his arms hold on to what does not bend
  // Copies of other players go by the pitch in lerpScript, not by this machine's camera.
  if (!player.isMine()) return BendUpAndDown();
  const Ref<TPSCamera>& camera = TPSCamera::instance;
  if (camera && !camera->IsEnabled()) return;  // he looks through his own eyes
  if (camera && camera->IsObserving()) BendAround();
  else BendUpAndDown();
}

/// While he looks around, he keeps his way.
void PlayerAnimatorWrapper::BendAround() {
  const Ref<Camera> camera = Camera::Main();
  if (!camera) return;
  const Bend bend(DeltaAngle(object.EulerAngles().y, camera->object.EulerAngles().y));
  const float share = Clock::FrameTime() * 5;
  const Ref<ThirdPersonController> motor = Motor();
  // Walking drops the torso's turn to zero at once, while the head goes on easing toward the
  // camera.
  _torsoYaw = motor && motor->isMoving ? 0 : Lerp(_torsoYaw, bend.torso, share);
  _headYaw = Lerp(_headYaw, bend.head, share);
  TurnAbout(*torso, object.Up(), _torsoYaw);
  TurnAbout(*head, object.Up(), _headYaw);
}

void PlayerAnimatorWrapper::BendUpAndDown() {
  // Euler angles run from 0 to 360, so a pitch of 350 has to become -10 before it is shared out.
  const Bend bend(DeltaAngle(0, CameraPitch()));
  TurnAbout(*torso, object.Right(), bend.torso);
  TurnAbout(*head, object.Right(), bend.head);
}

float PlayerAnimatorWrapper::CameraPitch() const {
  const Ref<CameraSettings>& rig = CameraSettings::instance;
  if (IsMine() && rig && rig->WorldCamera) return rig->WorldCamera->object.EulerAngles().x;
  return lerpScript ? lerpScript->yCameraAngle : 0;
}

// --- Changing weapons on a seat ---

void PlayerAnimatorWrapper::SaveBones() {
  _savedBones.clear();
  for (const Ref<SkinnedRenderer>& mesh : listMeshPlayers) {
    if (!mesh) continue;
    for (const Ref<SceneObject>& bone : mesh->bones)
      if (bone) _savedBones.push_back({bone, bone->LocalPosition(), bone->LocalRotation()});
  }
}

/// While the other weapon's movements begin anew.
void PlayerAnimatorWrapper::HardChangeBones() { _framesToRestore = 3; }

void PlayerAnimatorWrapper::RestoreBones() {
  // Counts down even with nothing saved, so a request always ends after three frames.
  --_framesToRestore;
  for (const SavedBone& saved : _savedBones) {
    if (!saved.bone) continue;
    saved.bone->SetLocalPosition(saved.position);
    saved.bone->SetLocalRotation(saved.rotation);
  }
}
