#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/tweens/Tween.h"

class Button;

namespace ZAV::UI::Animation {

enum class ExecuteOn { Non = 0, Start = 1, OnEnable = 2, OnClick = 3 };

enum class AnimType { Scale = 0, Position = 1, Rotation = 2, Color = 3, Alpha = 4, SwitchObject = 5 };

// clang-format off
enum class EaseType {
  Linear,
  EaseInSine, EaseOutSine, EaseInOutSine,
  EaseInQuad, EaseOutQuad, EaseInOutQuad,
  EaseInCubic, EaseOutCubic, EaseInOutCubic,
  EaseInQuart, EaseOutQuart, EaseInOutQuart,
  EaseInQuint, EaseOutQuint, EaseInOutQuint,
  EaseInExpo, EaseOutExpo, EaseInOutExpo,
  EaseInCirc, EaseOutCirc, EaseInOutCirc,
  EaseInElastic, EaseOutElastic, EaseInOutElastic,
  EaseInBack, EaseOutBack, EaseInOutBack,
  EaseInBounce, EaseOutBounce, EaseInOutBounce,
  AnimationCurve,
  EaseInStrong, EaseOutStrong, EaseInOutStrong
};
// clang-format on

/// One property of one object, on its way to an end value.
struct TweenSettings {
  Ref<SceneObject> target;  // without one the entry is skipped
  float offset = 0;         // seconds after the start of its unit
  float time = 0;
  AnimType animationType = AnimType::Scale;
  std::string paramName;  // nothing reads this yet
  EaseType easeType = EaseType::EaseInExpo;
  bool loop = false;
  LoopType loopType = LoopType::Yoyo;
  int loopsCount = Tween::Endless;
  Curve curve;  // for EaseType::AnimationCurve

  float endFloat = 0;                // Alpha
  Vector3 endVector = Vector3::One;  // Scale, Position, Rotation
  Color endColor;
  bool endBool = true;  // SwitchObject

  /// Begin at startVector; else what is found goes into the start values.
  bool changeStartVector = false;
  float startFloat = 0;
  Vector3 startVector = Vector3::One;
  Color startColor;
  bool startBool = true;

  RoutineHandle switchObjectCoroutine;
  Ref<Tween> tween;
  bool hasStarted = false;  // there is something to put back
};

/// Entries that start together.
struct AnimatorSequenceUnit {
  float duration = 0;  // until the next unit starts, in game time
  std::vector<TweenSettings> tweenSettings;
};

/// Plays animations that content describes, one unit after the other. One that plays when enabled or clicked puts
/// everything back when it is switched off.
class UIAnimator : public Component {
 public:
  ExecuteOn executeOn = ExecuteOn::OnEnable;
  Ref<Button> button;  // a click on it plays, too
  std::vector<AnimatorSequenceUnit> sequence;

  void Play();
  void Disable();
  Routine Sequencer();
  Routine SwitchObject(Ref<SceneObject> target, bool isActive, float delay);
  static Ease ConvertEaseType(EaseType easeType);

  void Wake() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  void Begin(TweenSettings& entry);
  Ref<Tween> StartTween(TweenSettings& entry);
  void Restore(TweenSettings& entry);

  RoutineHandle _sequencer;
};

}  // namespace ZAV::UI::Animation
