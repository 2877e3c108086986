#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"
#include "foundation/animations/UIAnimator.h"

class Camera;
class Label;
class Mortal;
class Sprite;
class TargetDetector;
class WidgetRoot;

/// Base of what marks a target on the screen, and locks it once it was held long enough. Places are in widget units
/// from the middle of the screen.
class TargetMarks : public Component {
 public:
  using UIAnimator = ZAV::UI::Animation::UIAnimator;
  using TweenSettings = ZAV::UI::Animation::TweenSettings;

  // A target that is held stays so up to this share of half the screen; the band ends so far beside it.
  float maxDistanceAimZoneByLastTarget = 0.8f, offsetDistanceAimZoneByLastTarget = 50;
  float maxFocusDistance = 300;
  int minFocusWidth = 0, maxFocusWidth = 200;
  int vehicleDefaultHeight = 0, titanDefaultHeight = 0, humanDefaultHeight = 0;  // 0: the target knows it

  Ref<SceneObject> targetDistanceIndicator;
  Ref<Label> targetDistanceLabel;
  Ref<Sprite> targetFocusSprite, targetCatchSprite;
  /// The first shrinks for as long as a capture takes. The second waits that long and fades in: its delay counts.
  Ref<UIAnimator> targetFocusAnimator, targetCatchAnimator;
  Ref<SceneObject> leftMargin, rightMargin;
  Ref<SceneObject> aim;
  Ref<WidgetRoot> uiRoot;
  Ref<Camera> mainCamera;  // else the main one

  Vector3 PositionOnScreen(Vector3 target) const;
  /// Back from there to pixels.
  Vector3 PixelOf(Vector3 target) const;
  /// From the eye through the aim mark; none while nothing is seen.
  std::optional<Ray> AimedRay() const;
  bool TargetIsOnScreen(Vector3 target) const;
  float GetAimZoneWidthForLastTarget(float aimZoneWidth, Vector3 enemyPosition) const;

  /// The next capture takes so many times as long as usual.
  void StretchCapture(float factor);
  void HitAnimation();
  bool IsAimInFocusZone() const;

  void Wake() override;

 protected:
  /// For whom a target is locked; none once it is gone.
  virtual Ref<TargetDetector> Detector() const = 0;

  /// Begins or breaks off the capture.
  void SetCapturing(bool isCapturing);
  void PlaceMarkers(const Mortal& target, float distance);

 private:
  TweenSettings& CatchAlpha() const;
  TweenSettings& FocusScale() const;
  float UnitsInPixel() const;
  Ref<Camera> Eye() const;
  void Capture();
  float HeightOf(const Mortal& target) const;

  Ref<Sprite> aimSprite;
  Color defaultAimColor;
  float _defaultCatchAlpahOffset = 0, _defaultFocusScaleTime = 0;
  RoutineHandle _capture;  // stays set while the target is locked
  Ref<Tween> _hit;
};
