/*
 * Shows one dialog at a time: Show fades the panel in, types the message and may order its end,
 * which runs through OnComplete and, if wanted, a fade out. The fades and the typing carry the
 * panel's own tween id, so a new fade replaces all of them.
 */
#include "tutorial/firstmatch/DialogPanel.h"

#include <utility>

#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"

DESCRIBE(DialogPanel, Component) {
  FIELD(showAnimationTime);
  FIELD(hideAnimationTime);
  FIELD(showAnimationEase);
  FIELD(hideAnimationEase);
  FIELD(holder).Required();
  FIELD(label).Required();
  FIELD(personTexure).Required();
}
DESCRIBE(FingerScale, Component) {}

thread_local Ref<DialogPanel> DialogPanel::instance;

void DialogPanel::Wake() {
  instance = this;
  // The holder is active but transparent, so Show only needs to raise the alpha.
  holder->color.a = 0;
  holder->object.SetActive(true);
}

void DialogPanel::Show(const std::string& prsonId, const std::string& message, bool hideOnComplete, float time,
                       std::function<void()> onComplete) {
  constexpr float secondsPerLetter = 0.25f;
  if (message.empty()) return;
  currentOnComplete = std::move(onComplete);
  personTexure->texture = Resources::Load<Texture>("Persons/" + prsonId);
  // Must come before the typing starts, because Fade kills every tween with this id.
  Fade(1, showAnimationTime, showAnimationEase);
  if (time > 0) {
    hideWithDelay.Stop();
    hideWithDelay = Later(this, time, [this, hideOnComplete] {
      // The handle is emptied first, since OnComplete stops it and would otherwise stop the very
      // routine that is running.
      hideWithDelay = {};
      if (hideOnComplete) HideWithAnimation();
      else OnComplete();
    });
  }
  label->text.clear();
  // Without a time, 20 letters take 5 seconds. With a time of 4 the text is typed in 2 seconds and
  // can be read for 2 more.
  const float typing = time == 0 ? secondsPerLetter * UnitCount(message) : time / 2;
  Tweens::Value(*label, &Label::text, message, typing).Ease(Ease::Linear).Id(*this);
}

void DialogPanel::ShowLocalized(const std::string& prsonId, const std::string& localKey, bool hideOnComplete,
                                float time, std::function<void()> onComplete) {
  Show(prsonId, ScriptLocalization::Get(localKey), hideOnComplete, time, std::move(onComplete));
}

void DialogPanel::HideWithAnimation() {
  OnComplete();
  Fade(0, hideAnimationTime, hideAnimationEase);
}

void DialogPanel::OnComplete() {
  hideWithDelay.Stop();
  // The callback is taken out before it is called, so it may set a new one through Show, and a
  // second OnComplete calls nothing.
  if (const std::function<void()> pending = std::exchange(currentOnComplete, nullptr)) pending();
}

/// Also ends the typing.
void DialogPanel::Fade(float alpha, float seconds, Ease ease) {
  Tweens::KillId(*this);
  Tweens::Alpha(*holder, alpha, seconds).Ease(ease).Id(*this);
}

void FingerScale::Pulse(bool shrinks) {
  // Each tween starts its opposite when it ends: 0.3 seconds down to 0.8, 0.3 back to 1, without
  // end.
  Tweens::Scale(object, Vector3::One * (shrinks ? 0.8f : 1), 0.3f).OnComplete(this, [this, shrinks] {
    Pulse(!shrinks);
  });
}
