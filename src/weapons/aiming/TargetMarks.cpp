/*
 * Turns points of the world into widget units around the screen's middle, places the markers of a
 * target there and times its capture. The delay is read from the catch marker's own animation, so
 * the timer and the picture share one value. When the time is up, the flag is set on whatever
 * Detector() returns at that moment. Wake has to run first, as it finds the root that gives the
 * scale and saves the unstretched times.
 */
#include "weapons/aiming/TargetMarks.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetRoot.h"
#include "foundation/ZAVExtensions.h"
#include "hud/Showing.h"
#include "vehicles/titans/TitanBehavior.h"
#include "weapons/aiming/TargetDetector.h"

DESCRIBE(TargetMarks, Component) {
  FIELD(maxDistanceAimZoneByLastTarget);
  FIELD(offsetDistanceAimZoneByLastTarget);
  FIELD(maxFocusDistance);
  FIELD(minFocusWidth);
  FIELD(maxFocusWidth);
  FIELD(vehicleDefaultHeight);
  FIELD(titanDefaultHeight);
  FIELD(humanDefaultHeight);
  FIELD(targetDistanceIndicator).Required();
  FIELD(targetDistanceLabel).Required();
  FIELD(targetFocusSprite).Required();
  FIELD(targetCatchSprite).Required();
  FIELD(targetFocusAnimator).Required();
  FIELD(targetCatchAnimator).Required();
  FIELD(leftMargin).Required();
  FIELD(rightMargin).Required();
  FIELD(aim).Required();
  FIELD(uiRoot);
  FIELD(mainCamera);
}

namespace {

ZAV::UI::Animation::TweenSettings& LastStepOf(ZAV::UI::Animation::UIAnimator& animator,
                                              ZAV::UI::Animation::AnimType type) {
  auto& steps = animator.sequence.at(0).tweenSettings;
  // Searched from the back, to find the last step of that type. The result refers into the
  // animator's own sequence, so writing to it changes the animation itself.
  const auto step = std::find_if(steps.rbegin(), steps.rend(), [&](const auto& s) { return s.animationType == type; });
  if (step == steps.rend()) throw std::logic_error("a marker of the homing weapons lacks its animation");
  return *step;
}

Vector3 ScreenCenter() { return {Screen::Width() / 2.0f, Screen::Height() / 2.0f, 0}; }

}  // namespace

void TargetMarks::Wake() {
  aimSprite = aim->Find<Sprite>();
  defaultAimColor = aimSprite->color;
  if (!uiRoot) uiRoot = object.FindAbove<WidgetRoot>();
  // StretchCapture multiplies these saved values, not the current ones, so that repeated
  // stretching doesn't add up.
  _defaultCatchAlpahOffset = CatchAlpha().offset;
  _defaultFocusScaleTime = FocusScale().time;
}

// --- From the world to the screen ---

Ref<Camera> TargetMarks::Eye() const { return mainCamera ? mainCamera : Camera::Main(); }

float TargetMarks::UnitsInPixel() const { return static_cast<float>(uiRoot->ActiveHeight()) / Screen::Height(); }

Vector3 TargetMarks::PositionOnScreen(Vector3 target) const {
  const Ref<Camera> camera = Eye();
  if (!camera) return -Vector3::Forward;  // nothing is seen
  // On a screen of 1600 by 1200 with an active height of 600, a pixel is half a unit, and the
  // pixel (1200, 900) becomes (200, 150). The centre's z is 0, so z keeps its sign, which
  // TargetIsOnScreen tests.
  return (camera->WorldToScreen(target) - ScreenCenter()) * UnitsInPixel();
}

// The reverse of PositionOnScreen's last step: (200, 150) becomes the pixel (1200, 900) again.
Vector3 TargetMarks::PixelOf(Vector3 target) const { return target / UnitsInPixel() + ScreenCenter(); }

std::optional<Ray> TargetMarks::AimedRay() const {
  const Ref<Camera> camera = Eye();
  if (!camera) return std::nullopt;
  const Vector3 pixel = PixelOf(aim->LocalPosition());
  return camera->ScreenRay({pixel.x, pixel.y});
}

bool TargetMarks::TargetIsOnScreen(Vector3 target) const {
  const Vector3 place = PositionOnScreen(target);
  return std::abs(place.x) < Screen::Width() && std::abs(place.y) < Screen::Height() && place.z >= 0;
}

float TargetMarks::GetAimZoneWidthForLastTarget(float aimZoneWidth, Vector3 enemyPosition) const {
  const float around = std::abs(PositionOnScreen(enemyPosition).x) + offsetDistanceAimZoneByLastTarget;
  // The band reaches a little past the enemy, but not beyond the cap. With a width of 100, an
  // offset of 30 and a cap of 250, an enemy at 180 gets 210 and one at 240 gets 250. One at 260
  // gets 250 too, and so GetNearestEnemy lets him go.
  return std::min(maxDistanceAimZoneByLastTarget * Screen::Width() / 2, std::max(aimZoneWidth, around));
}

// --- The lock ---

TargetMarks::TweenSettings& TargetMarks::CatchAlpha() const {
  return LastStepOf(*targetCatchAnimator, ZAV::UI::Animation::AnimType::Alpha);
}

TargetMarks::TweenSettings& TargetMarks::FocusScale() const {
  return LastStepOf(*targetFocusAnimator, ZAV::UI::Animation::AnimType::Scale);
}

void TargetMarks::StretchCapture(float factor) {
  // Both times get the same factor, so the focus marker's scaling slows along with the capture. A
  // capture that is already running keeps its delay.
  CatchAlpha().offset = factor * _defaultCatchAlpahOffset;
  FocusScale().time = factor * _defaultFocusScaleTime;
}

void TargetMarks::SetCapturing(bool isCapturing) {
  if (isCapturing) {
    // The time passes also while a menu covers the marks.
    if (!_capture) _capture = Later(this, CatchAlpha().offset, [this] { Capture(); });
    return;
  }
  // Emptying the handle lets the next call start a whole new wait. Progress towards a capture
  // isn't kept.
  std::exchange(_capture, {}).Stop();
  if (const Ref<TargetDetector> detector = Detector()) detector->enemyCatchedForHomingMissle = false;
}

void TargetMarks::Capture() {
  if (const Ref<TargetDetector> detector = Detector()) detector->enemyCatchedForHomingMissle = true;
}

// --- The markers ---

void TargetMarks::PlaceMarkers(const Mortal& target, float distance) {
  // There must be a detector here, so callers check for their weapon first.
  const TargetDetector& detector = *Detector();
  float band = detector.GetAimZoneWidthForTarget(distance);
  // The same widening as in GetNearestEnemy, so the margins show the band that really holds the
  // target.
  if (!detector.fixedMaxZoneWidth) band = GetAimZoneWidthForLastTarget(band, target.object.Position());
  leftMargin->SetLocalPosition({-band, 0, 0});
  rightMargin->SetLocalPosition({band, 0, 0});

  const Vector3 middle = PositionOnScreen(target.GetPositionForChargeHit());
  const Vector3 top = PositionOnScreen(target.GetPositionForChargeHit() + Vector3::Up * HeightOf(target));
  // The markers are as large as the target's height looks from here. With the middle at 40 and the
  // top at 90 that is 50, which a minFocusWidth of 60 raises to 60.
  const float size = std::clamp<float>(std::abs(top.y - middle.y), minFocusWidth, maxFocusWidth);
  for (const Ref<Sprite>& marker : {targetFocusSprite, targetCatchSprite}) {
    marker->object.SetLocalPosition({middle.x, middle.y, 0});
    marker->width = marker->height = static_cast<int>(size);
  }
  // The aim follows the target up and down only, and stays in the middle sideways.
  aim->SetLocalPosition({0, middle.y, 0});
  targetDistanceLabel->text = Fixed(distance, 0);
}

float TargetMarks::HeightOf(const Mortal& target) const {
  // The titan is asked for first, so one that also counts as a vehicle still gets its own height.
  // A height of 0 means that the target's body is measured instead.
  const int usual = dynamic_cast<const TitanBehavior*>(&target)    ? titanDefaultHeight
                    : target.IsVehicle()                           ? vehicleDefaultHeight
                    : dynamic_cast<const PlayerBehavior*>(&target) ? humanDefaultHeight
                                                                   : 0;
  return static_cast<float>(usual != 0 ? usual : target.GetBodyHeight());
}

void TargetMarks::HitAnimation() {
  // A hit during the fade starts it again from full red. The fade runs towards Color(), and only
  // OnComplete brings back the colour saved in Wake.
  Tweens::Kill(_hit);
  aimSprite->color = {1, 0, 0, 1};
  _hit = Tweens::Value(*aimSprite, &Sprite::color, Color(), 0.2f).RealTime().OnComplete(this, [this] {
    aimSprite->color = defaultAimColor;
  });
  ZAVExtensions::SetUniqueId(_hit);
}

bool TargetMarks::IsAimInFocusZone() const {
  // Only the sideways distance counts. With the aim at 0 and a marker 80 wide, a marker at 30 is
  // within its half of 40, and one at 45 is not.
  return std::abs(aim->LocalPosition().x - targetFocusSprite->object.LocalPosition().x) <
         targetFocusSprite->width / 2.0f;
}
