/*
 * Play starts the Sequencer routine, which hands the entries of a unit to Begin, waits for the
 * unit's duration and moves on. Begin starts a tween or a delayed switch, and the target's start
 * value is kept in the entry, which is thus content and running state at once. Disable stops the
 * routine and has Restore write the start values back for entries marked hasStarted.
 */
#include "foundation/animations/UIAnimator.h"

#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/ZAVExtensions.h"

namespace ZAV::UI::Animation {

DESCRIBE_RECORD(TweenSettings) {
  FIELD(target);
  FIELD(offset);
  FIELD(time);
  FIELD(animationType);
  FIELD(paramName);
  FIELD(easeType);
  FIELD(loop);
  FIELD(loopType);
  FIELD(loopsCount);
  FIELD(curve);
  FIELD(endFloat);
  FIELD(endVector);
  FIELD(endColor);
  FIELD(endBool);
  FIELD(changeStartVector);
  FIELD(startVector);
}
DESCRIBE_RECORD(AnimatorSequenceUnit) {
  FIELD(duration);
  FIELD(tweenSettings);
}
DESCRIBE(UIAnimator, Component) {
  FIELD(executeOn);
  FIELD(button);
  FIELD(sequence);
  OPERATION(Play);
}

namespace {

/// Of the widget or panel on an object; none without either.
float* AlphaOf(const SceneObject& object) {
  if (const auto widget = object.Find<Widget>()) return &widget->color.a;
  if (const auto panel = object.Find<Panel>()) return &panel->alpha;
  return nullptr;
}

}  // namespace

// --- When it plays ---

void UIAnimator::Wake() {
  if (button) button->onClick.Add(this, &UIAnimator::Play);
}
void UIAnimator::Start() {
  if (executeOn == ExecuteOn::Start) Play();
}
void UIAnimator::OnEnable() {
  if (executeOn == ExecuteOn::OnEnable) Play();
}
void UIAnimator::OnDisable() { Disable(); }

// Disable leaves tweens running in the modes Non and Start, so they are ended here.
void UIAnimator::OnDestroy() {
  for (const AnimatorSequenceUnit& unit : sequence)
    for (const TweenSettings& entry : unit.tweenSettings) Tweens::Kill(entry.tween);
}

void UIAnimator::Play() {
  // Where Disable acts, the former run is put back first, so that the new one reads its start
  // values from the original state and not from halfway.
  if (_sequencer) Disable();
  _sequencer = StartRoutine(Sequencer());
}

// --- Playing ---

Routine UIAnimator::Sequencer() {
  // By position: the sequence may be written meanwhile.
  for (std::size_t i = 0; i < sequence.size(); ++i) {
    for (TweenSettings& entry : sequence[i].tweenSettings)
      if (entry.target) Begin(entry);
    // The wait ignores how long the tweens take: with a duration of 0.5, an entry with offset 0.2
    // and time 1 runs until 1.2, well into the next unit.
    co_await Seconds(sequence[i].duration);
  }
}

void UIAnimator::Begin(TweenSettings& entry) {
  entry.hasStarted = true;
  if (entry.animationType == AnimType::SwitchObject) {
    entry.startBool = entry.target->IsActiveSelf();
    // This offset passes in game time, as the units do, while the tweens below run in real time.
    entry.switchObjectCoroutine = StartRoutine(SwitchObject(entry.target, entry.endBool, entry.offset));
    return;
  }
  entry.tween = StartTween(entry);
  if (!entry.tween) return;
  entry.tween->Delay(entry.offset).RealTime();
  if (entry.loop) entry.tween->Loop(entry.loopsCount, entry.loopType);
  if (entry.easeType == EaseType::AnimationCurve) entry.tween->Ease(entry.curve);
  else entry.tween->Ease(ConvertEaseType(entry.easeType));
  ZAVExtensions::SetUniqueId(entry.tween);
}

/// From where the target is, which is written down, or from the entry's own start.
Ref<Tween> UIAnimator::StartTween(TweenSettings& entry) {
  SceneObject& target = *entry.target;
  switch (entry.animationType) {
    case AnimType::Scale:
      // The jump to startVector happens at once, even when an offset delays the tween, and Restore
      // returns to startVector too.
      if (entry.changeStartVector) target.SetLocalScale(entry.startVector);
      else entry.startVector = target.LocalScale();
      return Tweens::Scale(target, entry.endVector, entry.time);
    case AnimType::Position:
      if (entry.changeStartVector) target.SetLocalPosition(entry.startVector);
      else entry.startVector = target.LocalPosition();
      return Tweens::LocalPosition(target, entry.endVector, entry.time);
    case AnimType::Rotation:
      if (entry.changeStartVector) target.SetLocalEulerAngles(entry.startVector);
      else entry.startVector = target.LocalEulerAngles();
      // As a quaternion, an end angle of 360 equals 0, so from 0 it gives no turn.
      return Tweens::LocalRotation(target, Quaternion::Euler(entry.endVector), entry.time);
    case AnimType::Color:
      if (const auto widget = target.Find<Widget>()) {
        entry.startColor = widget->color;
        return Tweens::Value(*widget, &Widget::color, entry.endColor, entry.time);
      }
      return nullptr;
    case AnimType::Alpha:
      // AlphaOf prefers the widget to the panel, and the lines below must keep that order, or the
      // value saved would not be the one that is tweened.
      if (const float* alpha = AlphaOf(target)) entry.startFloat = *alpha;
      if (const auto widget = target.Find<Widget>()) return Tweens::Alpha(*widget, entry.endFloat, entry.time);
      if (const auto panel = target.Find<Panel>())
        return Tweens::Value(*panel, &Panel::alpha, entry.endFloat, entry.time);
      return nullptr;
    default:
      return nullptr;
  }
}

Routine UIAnimator::SwitchObject(Ref<SceneObject> target, bool isActive, float delay) {
  co_await Seconds(delay);
  // The target may have gone during the wait.
  if (target) target->SetActive(isActive);
}

/// The names stand for the usual curves, but for a few that the animations were made with.
Ease UIAnimator::ConvertEaseType(EaseType easeType) {
  if (easeType == EaseType::EaseOutSine) return Ease::InOutSine;
  // AnimationCurve and the Strong kinds after it have no place in the arithmetic below.
  if (easeType == EaseType::EaseInQuad || easeType >= EaseType::AnimationCurve) return Ease::Linear;
  // Holds only while Ease lists its curves after Linear in the order of EaseType: EaseInOutQuad is
  // 6, so it becomes the sixth after Ease::Linear.
  return static_cast<Ease>(static_cast<int>(Ease::Linear) + static_cast<int>(easeType));
}

// --- Putting everything back ---

void UIAnimator::Disable() {
  // In these modes the animation's results stay as they are.
  if (executeOn == ExecuteOn::Non || executeOn == ExecuteOn::Start) return;
  _sequencer.Stop();
  // An empty handle tells Play that there is no run to put back.
  _sequencer = {};
  // Last to first: of two that move the same, the earlier one knows where it began.
  for (AnimatorSequenceUnit& unit : std::views::reverse(sequence))
    for (TweenSettings& entry : std::views::reverse(unit.tweenSettings))
      if (std::exchange(entry.hasStarted, false)) Restore(entry);
}

// The tween is killed before the value is written, else it could overwrite it. When one entry
// moved a target from 0 to 100 and a later one from 100 to 50, the calls from Disable bring it to
// 100, then to 0.
void UIAnimator::Restore(TweenSettings& entry) {
  Tweens::Kill(entry.tween);
  // A switch still waiting for its delay must not fire after the restoring.
  entry.switchObjectCoroutine.Stop();
  if (!entry.target) return;
  SceneObject& target = *entry.target;
  switch (entry.animationType) {
    case AnimType::Scale:
      return target.SetLocalScale(entry.startVector);
    case AnimType::Position:
      return target.SetLocalPosition(entry.startVector);
    case AnimType::Rotation:
      return target.SetLocalEulerAngles(entry.startVector);
    case AnimType::Color:
      if (const auto widget = target.Find<Widget>()) widget->color = entry.startColor;
      return;
    case AnimType::Alpha:
      if (float* alpha = AlphaOf(target)) *alpha = entry.startFloat;
      return;
    case AnimType::SwitchObject:
      // Disable also runs from OnDisable, where activating its own object would work against the
      // switching off.
      if (&target != &object) target.SetActive(entry.startBool);
      return;
  }
}

}  // namespace ZAV::UI::Animation
