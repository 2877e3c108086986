/*
 * Holds several independent small text components, which share nothing but their use of tweens and
 * timers. Each changes a label or widget and then clears up after itself or waits to be hidden by
 * its caller.
 */
#include "hud/messages/MessageWidgets.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"

DESCRIBE(MessagePanel, Component) {
  FIELD(holder).Required();
  FIELD(label).Required();
  FIELD(showAnimationTime);
  FIELD(hideAnimationTime);
  FIELD(showAnimationEase);
  FIELD(hideAnimationEase);
}

thread_local Ref<MessagePanel> MessagePanel::instance;

DESCRIBE(clearMessage, Component) { FIELD(tekLabel); }

DESCRIBE(TextGround, Component) {
  FIELD(label).Required();
  FIELD(ground).Required();
}

DESCRIBE(OverheadTextMessage, Component) { FIELD(liveTime); }

DESCRIBE(NoticificationUI, Component) { FIELD(messageLabel).Required(); }

void MessagePanel::Wake() {
  instance = this;
  // The holder is active but transparent from the start, so that showing and hiding are a matter
  // of alpha alone.
  holder->color.a = 0;
  holder->object.SetActive(true);
}

void MessagePanel::Show(const std::string& message, float time) {
  if (message.empty()) return;
  label->text = message;
  Fade(1, showAnimationTime, showAnimationEase);
  if (time <= 0) return;
  // The timer of an earlier text is dropped, or it would hide this one too soon.
  _hideWithDelay.Stop();
  _hideWithDelay = Later(this, time, [this] { Hide(); });
}

void MessagePanel::ShowLocalized(const std::string& localKey, float time) {
  Show(ScriptLocalization::Get(localKey), time);
}

void MessagePanel::Hide() {
  _hideWithDelay.Stop();
  Fade(0, hideAnimationTime, hideAnimationEase);
}

void MessagePanel::Fade(float alpha, float seconds, Ease ease) {
  // The fades share this panel as their id, so a new one replaces the one still running: a Hide
  // during a Show turns the alpha round from where it is.
  Tweens::KillId(*this);
  Tweens::Alpha(*holder, alpha, seconds).Ease(ease).Id(*this);
}

// Counts timeForClear down evenly from vrem to 0, so the field holds the seconds that are left. A
// second call ends the first countdown and starts afresh.
void clearMessage::start(float vrem) {
  Tweens::KillAllOf(*this);
  timeForClear = vrem;
  Tweens::Value(*this, &clearMessage::timeForClear, 0, vrem).Ease(Ease::Linear).Target(this).OnComplete(this, [this] {
    Clear();
  });
}

void clearMessage::Clear() { (tekLabel ? tekLabel : object.Find<Label>())->text.clear(); }

void TextGround::LateUpdate() {
  // Measuring and placing are done only when the text has changed since the last frame.
  if (_text == label->text) return;
  _text = label->text;
  constexpr int margin = 10;
  const int width = Rounded(label->PrintedSize().x);
  // Half of the width that the text leaves unused. For a label of 200 and a text of 120 it is 40:
  // the ground becomes 140 wide and moves 40 to the right or left with the alignment, or stays in
  // the middle.
  const float free = static_cast<float>(label->width - width) / 2;
  const float aside = label->alignment == Alignment::Right ? free : label->alignment == Alignment::Left ? -free : 0;
  ground->width = width + 2 * margin;
  ground->object.SetLocalPosition({aside, 0, 0});
  ground->object.SetActive(!_text.empty());
}

void OverheadTextMessage::Start() {
  if (const Ref<Widget> widget = object.Find<Widget>()) {
    widget->color.a = 0;
    Tweens::Alpha(*widget, 1, 0.25f);
    // With a liveTime of 1 it fades in until 0.25, fades out from 1 to 1.25, and is destroyed at
    // that moment.
    Tweens::Alpha(*widget, 0, 0.25f).Delay(liveTime);
  }
  // This stands outside the condition, so an object without a widget goes as well.
  Destroy(object, liveTime + 0.25f);
}

void NoticificationUI::Show(const std::string& text) {
  messageLabel->text = text;
  object.SetActive(true);
}

void NoticificationUI::Hide() { object.SetActive(false); }
