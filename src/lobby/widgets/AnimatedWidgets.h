#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/tweens/Ease.h"

class Sprite;
class Tween;
class Widget;

/// Lets its object swell and shrink again, without end.
class ButtonFlicker : public Component {
 public:
  float flickerTime = 1;

  void Wake() override;
  void OnEnable() override { StartRoutine(Flicker()); }
  void OnDisable() override;

 private:
  Routine Flicker();
  Routine Resize(float from, float to);

  Vector3 scale;
};

/// An arrow that bobs to point at something.
class AnimationArrow : public Component {
 public:
  bool disable = true;    // it goes away by itself,
  float disableTime = 4;  // after so long
  Vector3 direction;
  float duration = 1;
  bool useTimeScaleIndependentUpdate = true;

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine WaitAnimation();
  void Bob(Vector3 way);

  Vector3 _startPosition;
};

/// Lights its sprites one after the other, each fading again.
class LoadingAnimation : public Component {
 public:
  std::vector<Ref<Sprite>> sprites;
  float animationTime = 1;  // of one round
  float endAlpha = 0.1f;
  Ease ease = Ease::Unset;

  void StartAnimation();
  void StopAnimation();

  void OnEnable() override { StartAnimation(); }
  void OnDisable() override { StopAnimation(); }

 private:
  Routine Animate();

  RoutineHandle animation;
};

/// Shows texts in turn on the label of its object, letter by letter.
class TextViewer : public Component {
 public:
  std::vector<std::string> localizationKeys;
  bool random = false;  // and without end; else each once
  bool withAnimation = true;
  bool timeForChar = false;  // animationTime is that of one letter
  float animationTime = 15;
  float timeBetwenText = 15;

  void Reset();

  void OnEnable() override { StartRoutine(ShowText()); }
  void OnDisable() override;

 private:
  Routine ShowText();
  Routine Show(std::string key);

  Ref<Tween> _tween;
};

/// Gives the widget on its object the colour of another.
class DublicateColorSprite : public Component {
 public:
  Ref<Widget> dublicateColorWidget;

  void OnEnable() override { LateUpdate(); }
  void LateUpdate() override;
};
