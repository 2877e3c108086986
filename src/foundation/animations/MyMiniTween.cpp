/*
 * Show starts a fade and a slide together, and the end of the slide decides what follows: Wait
 * after showing, Vanish after hiding. Wait may book a call to Hide, which is Show(false), so the
 * banner takes itself out. The hidden place is startPos plus endPosOffset, so Wake must read
 * startPos before it moves the widget.
 */
#include "foundation/animations/MyMiniTween.h"

#include "engine/tweens/Tween.h"
#include "engine/widgets/Widget.h"

DESCRIBE(MyMiniTween, Component) {
  FIELD(widget);
  FIELD(endPosOffset);
  FIELD(alphaDuration);
  FIELD(baseTransformDuration);
  FIELD(hideAfter);
  FIELD(animateWhileWate);
  FIELD(hideArterShow);
  FIELD(maxAlpha);
  FIELD(minAlpha);
  OPERATION(Hide);
}

void MyMiniTween::Wake() {
  if (!widget) widget = object.Find<Widget>();
  if (!widget) return SetEnabled(false);
  startPos = widget->object.LocalPosition();
  widget->object.SetLocalPosition(HiddenPlace());
}

void MyMiniTween::Start() { widget->color.a = 0; }

void MyMiniTween::Show(bool val) {
  if (!widget) return;
  CancelCalls("Hide");  // due for an earlier show
  SceneObject& banner = widget->object;
  Tweens::KillAllOf(banner);
  // Filed under the banner, so that KillAllOf above ends the fade as well as the slide.
  Tweens::Alpha(*widget, val ? maxAlpha : minAlpha, alphaDuration).Target(banner).RealTime();
  Tweens::LocalPosition(banner, val ? startPos : HiddenPlace(), baseTransformDuration)
      .RealTime()
      .OnComplete(this, [this, val] { val ? Wait() : Vanish(); });
}

void MyMiniTween::Wait() {
  if (animateWhileWate) Tweens::LocalPosition(widget->object, HiddenPlace(), 30);
  if (hideArterShow) CallLater("Hide", hideAfter);
}

void MyMiniTween::Vanish() {
  widget->object.SetLocalPosition(HiddenPlace());
  widget->color.a = 0;
}
