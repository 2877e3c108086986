#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/tweens/Ease.h"

class Label;
class Widget;

// Small texts that come and go by themselves.

/// One line that fades in and out: the task of a tutorial's step.
class MessagePanel : public Component {
 public:
  static thread_local Ref<MessagePanel> instance;

  Ref<Widget> holder;
  Ref<Label> label;
  float showAnimationTime = 1, hideAnimationTime = 0.5f;
  Ease showAnimationEase = Ease::Unset, hideAnimationEase = Ease::Unset;

  /// Without a time it stays. An empty text changes nothing.
  void Show(const std::string& message, float time);
  void ShowLocalized(const std::string& localKey, float time);
  void Hide();

  void Wake() override;

 private:
  void Fade(float alpha, float seconds, Ease ease);

  RoutineHandle _hideWithDelay;
};

/// Empties a label when its time is up.
class clearMessage : public Component {
 public:
  Ref<Label> tekLabel;  // else the one on its object
  float timeForClear = 0;

  void start(float vrem);
  void Clear();
};

/// The ground of a label, below it: as wide as its text, and gone without one.
class TextGround : public Component {
 public:
  Ref<Label> label;
  Ref<Widget> ground;

  void LateUpdate() override;

 private:
  std::string _text;
};

/// Fades in, stays for a moment, fades out and is gone.
class OverheadTextMessage : public Component {
 public:
  float liveTime = 1;

  void Start() override;
};

/// A notice of a mode's rules.
class NoticificationUI : public Component {
 public:
  Ref<Label> messageLabel;

  void Show(const std::string& text);
  void Hide();
};
