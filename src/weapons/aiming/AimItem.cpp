/*
 * Animates two parts of the crosshair: marks that slide apart with the weapon's spread, and ticks
 * that grow at a hit. A shot only sets a goal, and LateUpdate eases the marks toward it over the
 * next frames. A hit goes through the controller, which shows one set of ticks for the weapon's
 * kind and hands it the damage.
 */
#include "weapons/aiming/AimItem.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(AimItem, Component) {
  FIELD(up);
  FIELD(left);
  FIELD(right);
  FIELD(down);
  FIELD(leftUp);
  FIELD(rightUp);
  FIELD(leftDown);
  FIELD(rightDown);
  FIELD(_coefSpread);
  FIELD(_coefSpreadDiagonal);
  FIELD(_timeSpread);
}

DESCRIBE(AimHitItem, Component) {
  FIELD(ticks).Required();
  FIELD(_colorDefault);
  FIELD(_colorCritical);
  FIELD(_coefDamage);
  FIELD(_minValueDamage);
  FIELD(_maxValueDamage);
  FIELD(_coefTime);
  FIELD(_minValueTime);
  FIELD(_maxValueTime);
}

DESCRIBE(AimHitController, Component) {
  FIELD(_hitItemRifle).Required();
  FIELD(_hitItemShotgun).Required();
  FIELD(_hitItemPistol).Required();
}

void AimItem::Shoot(float spread) {
  // Starting from what is shown now lets a shot during an unfinished movement go on without a
  // jump.
  _from = _shown;
  _to = spread * _coefSpread;
  _elapsed = 0;
}

void AimItem::LateUpdate() {
  if (_shown == _to) return;
  _elapsed += Clock::RealFrameTime();
  // Once the time is up _to itself is assigned, so the equality test above ends the work. A
  // _timeSpread of 0 gets there at once, without a division.
  _shown = _elapsed < _timeSpread ? Lerp(_from, _to, Eased(Ease::OutQuad, _elapsed / _timeSpread)) : _to;

  const auto place = [](const Ref<SceneObject>& mark, float x, float y) {
    if (mark) mark->SetLocalPosition({x, y, 0});
  };
  const float straight = _shown, diagonal = _shown * _coefSpreadDiagonal;
  place(up, 0, straight);
  place(down, 0, -straight);
  place(right, straight, 0);
  place(left, -straight, 0);
  place(leftUp, -diagonal, diagonal);
  place(rightUp, diagonal, diagonal);
  place(leftDown, -diagonal, -diagonal);
  place(rightDown, diagonal, -diagonal);
}

// --- Hits ---

void AimHitItem::SetDamage(float damage, float DPS, bool isCritical) {
  // With the defaults, 30 damage gives 0.3, while 100 gives 1 and is cut to 0.5.
  const float length = std::clamp(_coefDamage * damage, _minValueDamage, _maxValueDamage);
  const float seconds = std::clamp(_coefTime * DPS, _minValueTime, _maxValueTime);
  for (const Ref<SceneObject>& tick : ticks) {
    // An earlier hit's tween would otherwise finish during this one and hide the ticks too soon.
    Tweens::KillAllOf(*tick);
    tick->SetLocalScale(Vector3::Zero);
    tick->FindBelow<Sprite>(Among::All)->color = isCritical ? _colorCritical : _colorDefault;
    Tweens::Scale(*tick, {1, length, 1}, seconds).RealTime().OnComplete(this, [this] { object.SetActive(false); });
  }
}

void AimHitController::SetDamage(float damage, float DPS, bool isCritical, AimTypes aimTypes) {
  // Kinds other than pistol and shotgun use the rifle's ticks.
  Ref<AimHitItem> item = _hitItemRifle;
  if (aimTypes == AimTypes::Pistol) item = _hitItemPistol;
  if (aimTypes == AimTypes::Shotgun) item = _hitItemShotgun;
  ShowOnly(item);
  item->SetDamage(damage, DPS, isCritical);
}

void AimHitController::ShowOnly(const Ref<AimHitItem>& shown) const {
  for (const Ref<AimHitItem>& item : {_hitItemRifle, _hitItemShotgun, _hitItemPistol})
    if (item) item->object.SetActive(item == shown);
}
