/*
 * Shows and hides a control, lays a hint over it and records in flags how it was touched.
 * StartAnimation borrows a hint object through the manager and StopAnimation hands it back. A
 * press, a drag and the release after it set their flags in turn, and the fire button also passes
 * its touches to the control of the camera zone.
 */
#include "tutorial/course/TutorialButton.h"

#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/layout/DragForwarder.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "tutorial/course/TutorialManagerOld.h"

DESCRIBE(TutorialButton, Component) {
  FIELD(id);
  FIELD(parentObj);
  FIELD(animObj);
  FIELD(glowObj);
  OPERATION(OnPress);
  OPERATION(OnDrag);
  OPERATION(TapComplete);
  OPERATION(TapUpComplete);
  OPERATION(DragComplete);
}

void TutorialButton::Start() {
  if (settings::learningCompleted) Destroy(*this);
}

SceneObject& TutorialButton::Place() const { return parentObj ? *parentObj : object; }

void TutorialButton::SetActive(bool val) { Place().SetActive(val); }

// --- Its hint ---

void TutorialButton::StartAnimation(const Ref<SceneObject>& needAnim) {
  if (!needAnim && !animObj) return;
  SetActive(true);
  _curAnimObj = needAnim ? needAnim : TutorialManagerOld::instance->GetAnimation(animObj->name);
  if (!_curAnimObj) return;
  isPlayAnim = true;
  _curAnimObj->SetActive(true);
  // Put below the control first, so that scale one and position zero are measured from it, before
  // it moves up one level.
  _curAnimObj->SetParent(&Place(), false);
  _curAnimObj->SetLocalScale(Vector3::One);
  _curAnimObj->SetLocalPosition({});
  _curAnimObj->SetParent(Place().Parent());  // over the control, and not switched with it
  if (glowObj) _curGlowObj = CopyBelow(*glowObj, Place());
}

void TutorialButton::StopAnimation() {
  if (_curAnimObj) {
    isPlayAnim = false;
    // Hints are shared between controls and go back to the manager; the glow is this control's own
    // copy and is destroyed.
    TutorialManagerOld::instance->ReturnToList(*_curAnimObj);
    _curAnimObj = nullptr;
  }
  Destroy(_curGlowObj);
}

// --- How it is used ---

void TutorialButton::SetBlock(bool val) {
  if (val != isBlock) {
    if (const Ref<DragForwarder> scroll = object.Find<DragForwarder>()) scroll->SetEnabled(!val);
    else if (const Ref<BoxCollider> touches = object.Find<BoxCollider>()) touches->SetEnabled(!val);
  }
  isBlock = val;
}

void TutorialButton::ResetState() { tapComplete = tapUpComplete = dragComplete = moveComplete = false; }

void TutorialButton::TapUpComplete() {
  tapComplete = true;
  // A release counts as a move only if a drag was recorded before it.
  if (dragComplete) moveComplete = true;
}

Ref<TutorialButton> TutorialButton::OnView() {
  const Ref<CameraZone> zone = CameraZoneEnabler::GetCameraZone();
  return zone ? zone->object.Find<TutorialButton>() : nullptr;
}

void TutorialButton::OnPress(bool isPressed) {
  if (isPressed ? tapComplete : tapUpComplete) return;
  if (id == TutorialButtonId::shoot)
    if (const Ref<TutorialButton> view = OnView()) view->OnPress(isPressed);
  if (isPressed) TapComplete();
  else TapUpComplete();
}

void TutorialButton::OnDrag(Vector2) {
  // Further movement is ignored while the routine still waits out its second.
  if (!_dragging.IsRunning()) _dragging = StartRoutine(SetDrag());
}

Routine TutorialButton::SetDrag() {
  co_await Seconds(1);
  if (id == TutorialButtonId::shoot)
    if (const Ref<TutorialButton> view = OnView(); view && view->startDetectDrag) {
      view->OnDrag({});
      startDetectDrag = false;
    }
  // Tested after the wait, so a drag without a recorded press does not count.
  if (tapComplete) dragComplete = true;
}
