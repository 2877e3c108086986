/*
 * Plays jolts as pairs of tweens, out and back, on the shake node and the zoom node. A request
 * that outranks the current jolt is copied to _playing, and NextKicks then uses up its two
 * counters round by round. The last tween to come home starts the next round, until both counters
 * are spent and ResetCameraShake brings the nodes to zero. SetPivots has to come first, as
 * requests without both nodes are dropped.
 */
#include "controls/camera/CameraShakeController.h"

#include <algorithm>
#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/tweens/Tween.h"
#include "hud/messages/MessageWindow.h"

using Kind = StateCameraShake;

namespace {

constexpr float furthest = 0.5f;  // metres that a kick may move the view
constexpr float secondsToRest = 0.5f;

// Scaled jolts can grow large: a delta of 0.1 multiplied by 9 would be 0.9 and is cut to 0.5.
float Cut(float value) { return std::clamp(value, -furthest, furthest); }

void ShowDeformation(bool isShown) {
  const Ref<CameraShakeConfig> config = CameraShakeConfig::GetCameraShakeConfig();
  const float delay = config ? config->timeToKillDeformationPanel : 0;
  if (MessageWindow::instance) MessageWindow::instance->ToggleDeforamationPanel(isShown, delay);
}

}  // namespace

DESCRIBE(CameraShakeController, Component) { FIELD(_listPriorityStateCameraShakes); }

thread_local Ref<CameraShakeController> CameraShakeController::instance;

void CameraShakeController::SetPivots(const Ref<SceneObject>& pivotShake, const Ref<SceneObject>& pivotZoom) {
  _pivotShake = pivotShake;
  _pivotZoom = pivotZoom;
}

void CameraShakeController::SetSettingsShakeCamera(Kind kind) {
  const Ref<CameraShakeConfig> config = CameraShakeConfig::GetCameraShakeConfig();
  if (const auto item = config ? config->GetSettingsShake(kind) : std::nullopt) SetSettingsShakeCamera(kind, *item);
}

void CameraShakeController::SetSettingsShakeCamera(Kind kind, const ShakeSettingsItem& item) {
  if (!_pivotShake || !_pivotZoom) return;
  const auto& order = _listPriorityStateCameraShakes;
  if (kind == Kind::None || std::ranges::find(order, kind) == order.end()) {
    if (CurrentStateCameraShake == Kind::Movement) ResetCameraShake();
    return;
  }
  // Earlier in the list means more important. In the default order Fall (2) interrupts Damage (3),
  // but a second Damage during the first is dropped, because equal places are refused too. None
  // stands last, so every other listed kind can start from rest.
  if (std::ranges::find(order, kind) >= std::ranges::find(order, CurrentStateCameraShake)) return;

  if (kind == Kind::Movement || kind == Kind::Fall || kind == Kind::Damage) ShowDeformation(false);
  CurrentStateCameraShake = kind;
  // The old tweens must go before the new settings come in, or their callbacks would count towards
  // the new jolt.
  StopKicks();
  _playing = item;
  if (item.isActiveDeformation) ShowDeformation(true);
  NextKicks();
}

void CameraShakeController::StopKicks() {
  for (const auto& pivot : {_pivotShake, _pivotZoom})
    if (pivot) Tweens::KillAllOf(*pivot);
  _kicksUnderWay = 0;
}

/// One of each kind side by side.
void CameraShakeController::NextKicks() {
  const ShakeSettingsItem& p = _playing;
  if (p.counterShake <= 0 && p.counterZoom <= 0) return ResetCameraShake();
  // Both counters drop in every round, even below zero, which is why the test above is for zero or
  // less. With 3 shakes and 1 zoom, the first round moves both nodes, the next two only the shake
  // node, and the fourth call ends the jolt.
  const bool isShaken = _playing.counterShake-- > 0, isZoomed = _playing.counterZoom-- > 0;
  if (isShaken) Kick(_pivotShake, ShakeTarget(), p.deltaShakeIn, p.deltaShakeOut);
  if (!isZoomed) return;
  const Vector3 rest = _pivotZoom->LocalPosition();
  Kick(_pivotZoom, {rest.x, rest.y, Cut(p.deltaZoom)}, p.deltaZoomIn, p.deltaZoomOut);
}

Vector3 CameraShakeController::ShakeTarget() const {
  const Vector3 rest = _pivotShake->LocalPosition();
  // The signs in the settings are kept here, where the other kinds draw theirs at random.
  if (CurrentStateCameraShake == Kind::Damage)  // away from the hit
    return {rest.x + Cut(_playing.deltaShakeX), rest.y + _playing.deltaShakeY, 0};
  const auto either = [] {
    const float share = Random::Shared().Range(-1.0f, 1.0f);
    // Keeps the sign but lifts the size to at least a half, so that no kick is too faint to see:
    // 0.2 becomes 0.5, and -0.8 stays.
    return std::copysign(std::max(std::abs(share), 0.5f), share);
  };
  // A fall takes the negative factor each time, so a positive deltaShakeY moves the view down.
  const float up = CurrentStateCameraShake == Kind::Fall ? -std::abs(either()) : either();
  return {rest.x + either() * Cut(_playing.deltaShakeX), rest.y + up * Cut(_playing.deltaShakeY), 0};
}

void CameraShakeController::Kick(const Ref<SceneObject>& pivot, Vector3 to, float secondsOut, float secondsBack) {
  ++_kicksUnderWay;
  const Vector3 from = pivot->LocalPosition();
  // The callbacks copy the node and its starting place, as both tweens outlive this call.
  Tweens::LocalPosition(*pivot, to, secondsOut).RealTime().OnComplete(this, [=, this] {
    Tweens::LocalPosition(*pivot, from, secondsBack).RealTime().OnComplete(this, [this] {
      // Shake and zoom may take different times. The round is over only when the slower one is
      // back.
      if (--_kicksUnderWay == 0) NextKicks();
    });
  });
}

void CameraShakeController::ResetCameraShake() {
  ShowDeformation(false);
  CurrentStateCameraShake = Kind::None;
  // Has to come before the tweens below, which it would otherwise kill. They go to zero and not to
  // the last starting place, since a jolt that cut off another may have begun off centre.
  StopKicks();
  for (const auto& pivot : {_pivotShake, _pivotZoom})
    if (pivot) Tweens::LocalPosition(*pivot, Vector3::Zero, secondsToRest).RealTime();
}

void CameraShakeController::ShakeCameraExplosion(const SceneObject& explosionTransform, float maxDistance) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const Ref<CameraShakeConfig> config = CameraShakeConfig::GetCameraShakeConfig();
  if (!player || !config) return;
  // With a reach of 10 metres and a distance of 7 the nearness is 3, and the default coefficient
  // of 3 multiplies the deltas by 9. At or beyond the reach nothing happens.
  const float nearness = maxDistance - Distance(explosionTransform.Position(), player->object.Position());
  if (nearness <= 0) return;
  auto item = config->GetSettingsShake(Kind::Explosion);
  if (!item) return;
  for (float* delta : {&item->deltaShakeX, &item->deltaShakeY, &item->deltaZoom})
    *delta *= nearness * config->coefShakeExplosion;
  SetSettingsShakeCamera(Kind::Explosion, *item);
}
