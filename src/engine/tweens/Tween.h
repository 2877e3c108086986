#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <variant>

#include "engine/core/Ref.h"
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Quaternion.h"
#include "engine/tweens/Ease.h"

class SceneObject;
class Widget;

/// What each pass after the first does: start again, go back and forth, or go on from where the last one ended.
NAMED_ENUM(LoopType, Restart = 0, Yoyo = 1, Incremental = 2);

/// A counter's number, a text or an object's instance number. The three kinds never match each other.
struct TweenId {
  TweenId() = default;
  TweenId(uint32_t number) : value(number) {}
  TweenId(std::string text) : value(std::move(text)) {}
  TweenId(const char* text) : value(text) {}
  TweenId(const Object& owner) : value(Instance{owner.InstanceNumber()}) {}

  friend bool operator==(const TweenId&, const TweenId&) = default;

  struct Instance {
    int number;
    friend bool operator==(const Instance&, const Instance&) = default;
  };
  std::variant<std::monostate, uint32_t, std::string, Instance> value;
};

/// A value on its way to another. Made by Tweens; say how it is to run right after the call:
///
///   Tweens::Scale(icon, Vector3::One * 1.1f, 0.2f).Ease(Ease::OutBack).OnComplete(this, [this] { Shrink(); });
///
/// Keep it as a Ref<Tween>, which reads as none once the tween is over. It ends silently, without another write or
/// callback, when what it moves is gone or its target is; a switched off object's tweens run on.
class Tween : public Object {
 public:
  static constexpr int Endless = -1;

  /// Time before it reads its start value and sets off.
  Tween& Delay(float seconds);
  Tween& Ease(::Ease ease);
  Tween& Ease(Curve curve);
  /// So many passes in all.
  Tween& Loop(int count = Endless, LoopType type = LoopType::Restart);
  /// Neither scaled nor stopped with the game's time.
  Tween& RealTime();

  /// What Tweens::KillId finds it by.
  Tween& Id(TweenId id);
  const TweenId& Id() const { return _id; }
  /// What Tweens::KillAllOf finds it by.
  Tween& Target(const Ref<Object>& target);

  /// These run only while their owner lives.
  Tween& OnStep(const Ref<Object>& owner, std::function<void()> handler);
  /// After the last step, not when it is killed.
  Tween& OnComplete(const Ref<Object>& owner, std::function<void()> handler);
  /// Once, when it is killed and also after a normal end.
  Tween& OnKill(const Ref<Object>& owner, std::function<void()> handler);

 protected:
  Tween(const Ref<Object>& subject, float seconds);

 private:
  friend class Tweens;
  struct Callback {
    Ref<Object> owner;
    std::function<void()> run;
    bool IsDue() const { return owner && !owner->IsDying(); }
  };

  virtual void ReadStart() = 0;
  /// 0 is the start, 1 the end; eases and loops go beyond.
  virtual void Write(float share) = 0;

  double Now() const;
  void Step();
  /// Says whether it has arrived.
  bool Advance();
  float Share(float passes, bool isLast) const;
  void End(bool isComplete);
  void Silence();

  Ref<Object> _subject;
  Ref<Object> _target;
  bool _hasTarget = false;
  TweenId _id;
  double _since;
  float _delay = 0;
  float _seconds;
  int _loops = 1;
  LoopType _loopType = LoopType::Restart;
  ::Ease _ease = ::Ease::Unset;
  Curve _curve;
  bool _isRealTime = false;
  bool _hasBegun = false;
  bool _isOver = false;
  Callback _onStep, _onComplete, _onKill;
};

/// Starts tweens and ends them. All running ones step once a frame, in the order in which they were started.
class Tweens {
 public:
  /// A field, or whatever a getter and a setter stand for: members of the subject, or closures.
  ///
  ///   Tweens::Value(camera, &Camera::fieldOfView, 40, 0.3f);
  ///   Tweens::Value(bar, &Sprite::FillAmount, &Sprite::SetFillAmount, 0, 0.15f);
  ///   Tweens::Value(this, [this] { return _shown; }, [this](int money) { Show(money); }, 500, 2);
  ///
  /// Numbers, vectors, colours, rotations (the shorter way) and texts (revealed letter by letter).
  template <typename T, typename C, typename V>
  static Tween& Value(T& subject, V C::* field, std::type_identity_t<V> end, float seconds) {
    return Start<V>(
        subject, [&subject, field] { return subject.*field; }, [&subject, field](const V& v) { subject.*field = v; },
        std::move(end), seconds);
  }
  template <typename T, typename V, typename C, typename D, typename W>
  static Tween& Value(T& subject, V (C::*get)() const, void (D::*set)(W), std::type_identity_t<std::decay_t<V>> end,
                      float seconds) {
    using Plain = std::decay_t<V>;
    return Start<Plain>(
        subject, [&subject, get] { return (subject.*get)(); }, [&subject, set](const Plain& v) { (subject.*set)(v); },
        std::move(end), seconds);
  }
  template <typename Get, typename Set>
  static Tween& Value(const Ref<Object>& subject, Get get, Set set, std::decay_t<std::invoke_result_t<Get>> end,
                      float seconds) {
    return Start<decltype(end)>(subject, std::move(get), std::move(set), std::move(end), seconds);
  }

  static Tween& Alpha(Widget& widget, float end, float seconds);

  // --- Poses; the object is their target unless they are given another ---
  static Tween& Position(SceneObject& object, Vector3 end, float seconds);
  static Tween& LocalPosition(SceneObject& object, Vector3 end, float seconds);
  /// Along one axis; the others are left alone.
  static Tween& Position(SceneObject& object, Axis axis, float end, float seconds);
  static Tween& LocalPosition(SceneObject& object, Axis axis, float end, float seconds);
  static Tween& Scale(SceneObject& object, Vector3 end, float seconds);
  /// The shorter way round.
  static Tween& Rotation(SceneObject& object, const Quaternion& end, float seconds);
  static Tween& LocalRotation(SceneObject& object, const Quaternion& end, float seconds);
  /// As plain numbers: 360 more is a full turn.
  static Tween& EulerAngles(SceneObject& object, Vector3 end, float seconds);
  static Tween& LocalEulerAngles(SceneObject& object, Vector3 end, float seconds);

  // --- Killing: the value stays where it is, and nothing completes ---
  /// None is no error.
  static void Kill(const Ref<Tween>& tween);
  static void KillId(const TweenId& id);
  /// Those of that target. A scene object stands for its components too.
  static void KillAllOf(const Object& target);
  /// All that run now, not what their kill callbacks start.
  static void KillAll();
  static int RunningCount();

 private:
  friend class Frame;
  /// Instantiated in the .cpp for each type that can be on its way.
  template <typename V>
  static Tween& Start(const Ref<Object>& subject, std::function<V()> get, std::function<void(const V&)> set, V end,
                      float seconds);
  static void Step();
  template <typename Predicate>
  static void KillWhere(Predicate predicate);
};
