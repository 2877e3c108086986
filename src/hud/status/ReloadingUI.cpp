/*
 * Reloading and lack of ammo share one object: Begin clears what ran before and sets the time to
 * hide, then either display starts its tweens. The strength indicator fades by itself in Update.
 */
#include "hud/status/ReloadingUI.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"

DESCRIBE(ReloadingUI, Component) {
  FIELD(noAmmo);
  FIELD(reloadingSpritrs);
}

DESCRIBE(WeaponStrengthIndicator, Component) {
  FIELD(fillSprite).Required();
  FIELD(fadeInSpeed);
  FIELD(fadeOutSpeed);
  FIELD(minAlpha);
  FIELD(maxAlpha);
}

void ReloadingUI::Begin(float duration) {
  object.SetActive(true);
  for (const Ref<Sprite>& part : reloadingSpritrs) {
    // Tweens of a reload cut short would go on changing the fill and alpha reset below.
    Tweens::KillAllOf(*part);
    part->SetFillAmount(0);
    part->color.a = 0;
  }
  // The former timer would hide the new display too early.
  _switchOff.Stop();
  _switchOff = Later(this, duration, [this] { object.SetActive(false); });
}

void ReloadingUI::ReloadAnimation(float duration) {
  Begin(duration);
  SetShown(noAmmo, false);
  for (const Ref<Sprite>& part : reloadingSpritrs) {
    part->object.SetActive(true);
    // A reload of 2 seconds is opaque after 0.4 and full at 2.
    Tweens::Alpha(*part, 1, 0.2f * duration).Target(part);
    TweenFill(*part, 1, duration).Target(part).OnComplete(part, [part] { part->object.SetActive(false); });
  }
}

void ReloadingUI::NoAmmo(float duration) {
  Begin(duration);
  noAmmo->object.SetActive(true);
  noAmmo->color.a = 0;
  Tweens::KillAllOf(*noAmmo);
  const float step = duration / 4;
  // Two blinks: over 2 seconds, the steps start at 0, 0.5, 1 and 1.5.
  for (int i = 0; const float alpha : {1.0f, 0.25f, 1.0f, 0.0f})
    Tweens::Alpha(*noAmmo, alpha, step).Delay(step * i++).Target(noAmmo);
}

void WeaponStrengthIndicator::Show() {
  _show = true;
  object.SetActive(true);
}

void WeaponStrengthIndicator::SetValue(float value) { fillSprite->SetFillAmount(value); }

void WeaponStrengthIndicator::Update() {
  float& alpha = object.Find<Widget>()->color.a;
  const bool rises = _show && (alpha < minAlpha || fillSprite->FillAmount() > 0);
  // minAlpha is the floor only once it is reached; before that, the clamp would make the indicator
  // jump there instead of fading in.
  const float least = _show && alpha >= minAlpha ? minAlpha : 0;
  alpha = std::clamp(alpha + (rises ? fadeInSpeed : -fadeOutSpeed) * Clock::FrameTime(), least, maxAlpha);
  if (!_show && alpha == 0) object.SetActive(false);
}
