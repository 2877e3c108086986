/*
 * Spins an object with an endless tween and lets a finger take over from it. Update starts the
 * spin once, hands touches to FollowFinger, and lets the spin resume after the finger lifts. The
 * flag _stateAnimation links the two: while it is set, no new spin begins. Enabling records the
 * rotation that disabling restores, so a reset is simply one after the other.
 */
#include "market/previews/RotationObject.h"

#include <utility>

#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/tweens/Ease.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/WidgetRoot.h"

DESCRIBE(RotationObject, Component) {
  FIELD(intansive);
  FIELD(animationTime);
  FIELD(shiftPosition);
  FIELD(usedAnimation);
  FIELD(usedDragRotation);
  FIELD(rotateObject);
  FIELD(pointLeftBot).Required();
  FIELD(pointRightTop).Required();
  OPERATION(ResetRotation);
  OPERATION(AnimationOnStartPosition);
}

void RotationObject::Wake() {
  if (!rotateObject) rotateObject = object;
}

void RotationObject::Start() {
  if (rotateObject) _startAngle = rotateObject->LocalEulerAngles();
  if (animationTime <= 0) animationTime = 2;
}

void RotationObject::OnEnable() {
  if (rotateObject) defaultRotation = rotateObject->Rotation();
  _click = _stateAnimation = _inArea = false;
  _prevPosition.reset();
}

void RotationObject::OnDisable() {
  Tweens::Kill(rotationTweener);
  if (rotateObject) rotateObject->SetRotation(defaultRotation);
}

void RotationObject::ResetRotation() {
  SetEnabled(false);
  SetEnabled(true);
}

void RotationObject::AnimationOnStartPosition() {
  rotateObject->SetLocalEulerAngles({});
  OnEnable();
  AutoAnimation();
}

void RotationObject::AutoAnimation() {
  Tweens::Kill(rotationTweener);
  const Vector3 end = rotateObject->LocalEulerAngles() + shiftPosition;
  // The end lies shiftPosition beyond the present angles. With the default of 360 degrees it looks
  // like the start, so the loop shows no jump.
  rotationTweener = Tweens::LocalEulerAngles(*rotateObject, end, animationTime).Ease(Ease::Linear).Loop().RealTime();
}

void RotationObject::Update() {
  if (!rotateObject || !rotateObject->IsActiveSelf()) return;
  if (usedAnimation && !std::exchange(_stateAnimation, true)) AutoAnimation();
  if (!usedDragRotation) return;
  if (!Input::Touches().empty()) return FollowFinger(Input::Touches().front().position);
  _prevPosition.reset();
  _inArea = false;
  // Only the first frame after a touch clears the flag, and the spin then starts from the angle
  // the finger left.
  if (std::exchange(_click, false)) _stateAnimation = false;
}

void RotationObject::FollowFinger(Vector2 pixel) {
  const Vector3 finger = WidgetRoot::MainCamera()->ScreenToWorld({pixel.x, pixel.y, 1});
  const Vector3 low = pointLeftBot->Position(), high = pointRightTop->Position();
  _stateAnimation = true;
  // Where the finger came down decides for the whole touch: it may leave the rectangle and still
  // turn the object, but not enter it from outside.
  if (!std::exchange(_click, true))
    _inArea = low.x < finger.x && finger.x < high.x && low.y < finger.y && finger.y < high.y;
  if (!_inArea) return;

  Tweens::Kill(rotationTweener);
  // The first frame of a touch has no earlier position, so it only stores one.
  if (const std::optional<Vector3> before = std::exchange(_prevPosition, finger)) {
    // With a rectangle 4 wide and intansive at 1, a move of 1 to the right gives 1 / 4 * 360 = 90
    // degrees, taken off the upright angle.
    const float turn = (finger.x - before->x) / (high.x - low.x) * 360 * intansive;
    rotateObject->SetLocalEulerAngles({_startAngle.x, rotateObject->LocalEulerAngles().y - turn, _startAngle.z});
  }
}
