/*
 * Moves one pointer over its target or along the border, and takes it away when its time or its
 * target is gone. Every LateUpdate picks the position to follow and passes it to
 * SetNewPointerPosition, which measures the distance, decides what is shown and then places arrow,
 * icon and floating object in that order. Through `placeAtBorder` the panel tells the controller
 * which spot its arrow holds, so that later pointers keep clear of it.
 */
#include "hud/markers/PointerPanel.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/markers/PointerController.h"
#include "match/GameController.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/ControllablePointColor.h"

DESCRIBE(PointerPanel, Component) {
  FIELD(arrowObject).Required();
  FIELD(arrowSprite).Required();
  FIELD(arrowSize);
  FIELD(iconObject).Required();
  FIELD(iconSprite).Required();
  FIELD(distanceLabel).Required();
  FIELD(maxIconPosCorrection);
  FIELD(liveTime);
  FIELD(drawIconOnVisibleTarget);
  FIELD(drawArrow);
  FIELD(showDistance);
  FIELD(drawIconByDistance);
  FIELD(distanceToDraw);
}

DESCRIBE(PointerPanelControllablePoint, PointerPanel) {
  FIELD(_barSprite).Required();
  FIELD(_centerSprite).Required();
}

void PointerPanel::Start() {
  if (liveTime > 0) StartRoutine(RemoveInTime(liveTime));
  // Once is enough, since the text is written later only with `showDistance`.
  if (!showDistance) distanceLabel->text.clear();
}

void PointerPanel::LateUpdate() {
  if (pointToVector) SetNewPointerPosition(targetVector);
  else if (target && target->IsActiveSelf()) SetNewPointerPosition(target->Position());
  else Remove();
}

void PointerPanel::SetNewPointerPosition(Vector3 targetPosition) {
  const PointerController& controller = *PointerController::instance;
  const Ref<GameController>& match = GameController::instance;
  const Ref<PlayerBehavior> viewer = match ? match->TargetedPlayer() : nullptr;
  if (viewer) _distance = Distance(viewer->object.Position(), targetPosition);
  if (showDistance) distanceLabel->text = Fill(ScriptLocalization::Get("Hud/Distance"), {Fixed(_distance, 0)});

  // WorldToUI counts from the middle of the screen, while the border counts from the controller's
  // own position.
  const Vector3 seen = controller.WorldToUI(targetPosition) - controller.object.LocalPosition();
  const float right = controller.borderWidget->width / 2.0f, top = controller.borderWidget->height / 2.0f;
  const bool isInView = std::abs(seen.x) < right && std::abs(seen.y) < top;
  // Out of view this always lands on the border, as FreePlaceAtBorder needs: with half sizes of
  // 400 and 200, (900, 100) becomes (400, 100).
  Vector3 place{std::clamp(seen.x, -right, right), std::clamp(seen.y, -top, top), 0};

  const bool isWatched = viewer && target.Get() == &viewer->object;
  const bool isHidden = isWatched || (drawIconByDistance && _distance > distanceToDraw);
  iconObject->SetActive(!isHidden && (isInView ? drawIconByDistance || drawIconOnVisibleTarget : drawArrow));
  arrowObject->SetActive(!isHidden && !isInView && drawArrow);
  // Only a pointer whose arrow is on holds a place. The search has to come before the arrow is
  // moved, because it starts from where the arrow stood.
  placeAtBorder.reset();
  if (arrowObject->IsActiveSelf()) placeAtBorder = place = controller.FreePlaceAtBorder(*this, place);
  arrowObject->SetLocalPosition(place);
  // At (400, 0) this is atan2(-400, 0), so -90 degrees: a quarter turn clockwise from up, to the
  // right.
  arrowObject->SetLocalEulerAngles({0, 0, Degrees(std::atan2(-place.x, place.y))});

  // With the defaults, a target 20 away lifts the icon by 40 units and one 80 away not at all. At
  // the border, (400, 0) draws it in to (360, 0).
  const Vector3 goal = isInView ? place + Vector3::Up * std::max(maxIconPosCorrection - _distance, 0.0f)
                                : place - place.Normalized() * arrowSize;
  const float speed = controller.lerpSpeed * (isInView ? 1 : 2);
  iconObject->SetLocalPosition(Lerp(iconObject->LocalPosition(), goal, speed * Clock::FrameTime()));
  FadeAtCrosshair(iconObject->LocalPosition() + controller.object.LocalPosition());
  if (!floatingObject) return;
  floatingObject->SetActive(isInView);
  floatingObject->SetLocalPosition(goal);
}

/// It would hide what he aims at.
void PointerPanel::FadeAtCrosshair(Vector3 fromMiddle) {
  // At 85 units, halfway between 40 and 130, the alpha is 0.75. During removal this would
  // overwrite the fade in every frame.
  if (!_removing) object.Find<Widget>()->color.a = std::lerp(0.5f, 1.0f, InverseLerp(40, 130, fromMiddle.Length()));
}

Routine PointerPanel::RemoveInTime(float time) {
  co_await Seconds(time);
  Remove();
}

void PointerPanel::Remove() {
  // The check for being active comes first, so a call while it is switched off does not mark it as
  // removing and a later one still works.
  if (!object.IsActive() || std::exchange(_removing, true)) return;
  Tweens::Alpha(*object.Find<Widget>(), 0, 0.5f);
  // Slightly longer than the fade, which therefore ends before the object goes.
  Destroy(object, 0.6f);
}

void PointerPanelControllablePoint::LateUpdate() {
  PointerPanel::LateUpdate();
  if (!controllablePoint) return;
  _barSprite->SetFillAmount(controllablePoint->Share());
  _barSprite->object.SetActive(!controllablePoint->IsFullPoint());
  // Without colors the center keeps the one it had.
  if (const auto colors = controllablePoint->ControllablePointColor()) _centerSprite->color = colors->CurrentColor();
}
