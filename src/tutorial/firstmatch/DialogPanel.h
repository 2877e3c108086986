#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/tweens/Tween.h"

class Image;
class Label;
class Widget;

/// Somebody's portrait, and what he says, letter by letter.
class DialogPanel : public Component {
 public:
  /// None outside of the tutorial.
  static thread_local Ref<DialogPanel> instance;

  float showAnimationTime = 1, hideAnimationTime = 0.5f;
  Ease showAnimationEase = Ease::Unset, hideAnimationEase = Ease::Unset;
  Ref<Widget> holder;
  Ref<Label> label;
  Ref<Image> personTexure;

  /// It is typed in half of `time` and complete after all of it; without a time it waits to be hidden. The callback of
  /// the dialog before is dropped. An empty message changes nothing.
  void Show(const std::string& prsonId, const std::string& message, bool hideOnComplete, float time,
            std::function<void()> onComplete);
  void ShowLocalized(const std::string& prsonId, const std::string& localKey, bool hideOnComplete, float time,
                     std::function<void()> onComplete);
  /// Completes it first.
  void HideWithAnimation();
  /// It stays in view.
  void OnComplete();

  void Wake() override;

 private:
  void Fade(float alpha, float seconds, Ease ease);

  std::function<void()> currentOnComplete;
  RoutineHandle hideWithDelay;
};

/// Lets a pointing finger pulse.
class FingerScale : public Component {
 public:
  void Start() override { Pulse(true); }

 private:
  void Pulse(bool shrinks);
};
