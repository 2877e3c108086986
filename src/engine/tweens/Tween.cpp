/*
 * Moves values over time and keeps the list of tweens that do so. Tweens::Start puts a ValueTween
 * into the list, and the setters chained to it fill in how it runs before its first step. Each
 * Tweens::Step lets the running ones read their clock, turn elapsed time into a share of the way
 * and write the mixed value. Ending only marks a tween, and the list lets go of it at the end of a
 * Step. Callbacks may therefore start or kill tweens while the list is being walked.
 */
#include "engine/tweens/Tween.h"

#include <cmath>
#include <memory>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Failures.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Widget.h"

namespace {

// Held by pointer, so that a Tween& stays valid when the list grows.
thread_local std::vector<std::unique_ptr<Tween>> tweens;  // in order of their start; those that are over leave in Step

// --- Between two values, and beyond them ---

template <typename V>
V Mix(const V& a, const V& b, float t) {
  return a + (b - a) * t;
}
// The difference is taken in double, as that of two distant ints would overflow.
int Mix(int a, int b, float t) { return Rounded(a + (static_cast<double>(b) - a) * t); }
Color Mix(const Color& a, const Color& b, float t) {
  return {Mix(a.r, b.r, t), Mix(a.g, b.g, t), Mix(a.b, b.b, t), Mix(a.a, b.a, t)};
}
// Turns a by a share of the rotation that leads from a to b. A quaternion and its negative are the
// same rotation, so the sign of w goes into the axis and the angle stays within 180 degrees, the
// shorter way.
Quaternion Mix(const Quaternion& a, const Quaternion& b, float t) {
  const Quaternion way = a.Inverse() * b;
  const Vector3 axis = Vector3{way.x, way.y, way.z} * std::copysign(1.0f, way.w);
  return a * Quaternion::AngleAxis(2 * Degrees(std::atan2(axis.Length(), std::abs(way.w))) * t, axis);
}
/// The first letters of the end; never half a letter.
std::string Mix(const std::string&, const std::string& end, float t) {
  // In UTF-8 the bytes after the first of a character have 10 as their top bits.
  const auto isLetterStart = [](char c) { return (c & 0xC0) != 0x80; };
  // Clamped, since eases such as Back go beyond 0 and 1 and a text has no letters there.
  int letters = Rounded(Clamp01(t) * std::ranges::count_if(end, isLetterStart));
  // Stops at the start of the first letter that is not shown: with two letters to show, at the
  // third. If all are shown nothing is found, and the cut is the end.
  const auto cut = std::ranges::find_if(end, [&](char c) { return isLetterStart(c) && letters-- == 0; });
  return {end.begin(), cut};
}

// Ties the timing in Tween to one type of value, which it reaches only through the getter and the
// setter.
template <typename V>
class ValueTween final : public Tween {
 public:
  ValueTween(const Ref<Object>& subject, std::function<V()> get, std::function<void(const V&)> set, V end,
             float seconds)
      : Tween(subject, seconds), _get(std::move(get)), _set(std::move(set)), _end(std::move(end)) {}

 private:
  void ReadStart() override { _start = _get(); }
  // Exactly 0 and 1 skip Mix, so both ends are met without rounding errors. For a text this also
  // writes the start text at 0, which Mix ignores.
  void Write(float share) override { _set(share == 0 ? _start : share == 1 ? _end : Mix(_start, _end, share)); }

  std::function<V()> _get;
  std::function<void(const V&)> _set;
  V _start{}, _end;
};

float Along(Vector3 v, Axis axis) { return axis == Axis::X ? v.x : axis == Axis::Y ? v.y : v.z; }
Vector3 With(Vector3 v, Axis axis, float value) {
  (axis == Axis::X ? v.x : axis == Axis::Y ? v.y : v.z) = value;
  return v;
}

bool IsGone(const Ref<Object>& object) { return !object || object->IsDying(); }

}  // namespace

// --- One tween ---

Tween::Tween(const Ref<Object>& subject, float seconds)
    : _subject(subject), _since(Clock::GameTime()), _seconds(seconds) {}

Tween& Tween::Delay(float seconds) { return _delay = seconds, *this; }
Tween& Tween::Ease(::Ease ease) { return _ease = ease, *this; }
// A curve that has keys takes precedence over the ease, whichever was set last.
Tween& Tween::Ease(Curve curve) { return _curve = std::move(curve), *this; }
Tween& Tween::Loop(int count, LoopType type) {
  // Any negative count means endless, and 0 still makes one pass.
  _loops = count < 0 ? Endless : std::max(count, 1);
  _loopType = type;
  return *this;
}
Tween& Tween::RealTime() {
  // The two clocks have different readings, so the elapsed time is carried over: with 2 seconds
  // gone and the real clock at 50, _since becomes 48. Now() has to be asked once before the flag
  // changes and once after.
  const double elapsed = Now() - _since;
  _isRealTime = true;
  _since = Now() - elapsed;
  return *this;
}
Tween& Tween::Id(TweenId id) { return _id = std::move(id), *this; }
// The flag tells a target that has gone from one that was never set; only the first ends the
// tween.
Tween& Tween::Target(const Ref<Object>& target) { return _target = target, _hasTarget = true, *this; }

Tween& Tween::OnStep(const Ref<Object>& owner, std::function<void()> handler) {
  return _onStep = {owner, std::move(handler)}, *this;
}
Tween& Tween::OnComplete(const Ref<Object>& owner, std::function<void()> handler) {
  return _onComplete = {owner, std::move(handler)}, *this;
}
Tween& Tween::OnKill(const Ref<Object>& owner, std::function<void()> handler) {
  return _onKill = {owner, std::move(handler)}, *this;
}

double Tween::Now() const { return _isRealTime ? Clock::RealTime() : Clock::GameTime(); }

void Tween::Step() {
  if (IsGone(_subject) || (_hasTarget && IsGone(_target))) return Silence();
  // Stays true unless Advance returns, so a step that breaks off ends the tween as a killed one,
  // without completing it.
  bool hasFailed = true, hasArrived = false;
  Contain({_subject.Get(), "tween"}, [&] {
    hasArrived = Advance();
    hasFailed = false;
  });
  if (hasFailed || hasArrived) End(hasArrived);
}

bool Tween::Advance() {
  const double elapsed = Now() - _since - _delay;
  if (elapsed < 0) return false;
  // Read after the delay, so whatever moved the value in the meantime counts as its start.
  if (!_hasBegun) ReadStart();
  _hasBegun = true;

  // Without a duration the first step after the delay is the last, even for an endless tween.
  // Share then ignores the quotient, which may be infinite or NaN.
  const bool isLast = _seconds <= 0 || (_loops != Endless && elapsed >= static_cast<double>(_seconds) * _loops);
  Write(Share(static_cast<float>(elapsed / _seconds), isLast));
  if (_onStep.IsDue()) _onStep.run();
  return isLast;
}

// Splits the passes into whole ones and the rest: 1.25 is pass 1 at time 0.25, which Yoyo turns
// into 0.75. The last step takes the exact end of the last pass instead of the overshot time. Two
// Yoyo passes thus end at share 0, and three Incremental ones at 2 + 1 = 3.
float Tween::Share(float passes, bool isLast) const {
  // Endless is -1, hence the lower bound for an endless tween without a duration.
  const float pass = isLast ? std::max(_loops, 1) - 1 : std::floor(passes);
  float time = isLast ? 1 : passes - pass;
  if (_loopType == LoopType::Yoyo && std::fmod(pass, 2) == 1) time = 1 - time;
  const float share = _curve.keys.empty() ? Eased(_ease, time) : _curve.At(time);
  return _loopType == LoopType::Incremental ? pass + share : share;
}

void Tween::End(bool isComplete) {
  // A step callback may have killed the tween already, and its kill callback must not run twice.
  if (_isOver) return;
  // Comes before the callbacks, so that one which kills this tween again finds it over.
  Silence();
  if (isComplete && _onComplete.IsDue()) Contain({_onComplete.owner.Get(), "end of a tween"}, _onComplete.run);
  if (_onKill.IsDue()) Contain({_onKill.owner.Get(), "end of a tween"}, _onKill.run);
}

void Tween::Silence() {
  _isOver = true;
  EndLife();
}

// --- All of them ---

template <typename V>
Tween& Tweens::Start(const Ref<Object>& subject, std::function<V()> get, std::function<void(const V&)> set, V end,
                     float seconds) {
  tweens.push_back(std::make_unique<ValueTween<V>>(subject, std::move(get), std::move(set), std::move(end), seconds));
  return *tweens.back();
}
// Start has its body only here, so a type that is missing below fails to link. A new one also
// needs a Mix that suits it.
#define CAN_BE_ON_ITS_WAY(V) \
  template Tween& Tweens::Start<V>(const Ref<Object>&, std::function<V()>, std::function<void(const V&)>, V, float);
CAN_BE_ON_ITS_WAY(float)
CAN_BE_ON_ITS_WAY(int)
CAN_BE_ON_ITS_WAY(Vector2)
CAN_BE_ON_ITS_WAY(Vector3)
CAN_BE_ON_ITS_WAY(Color)
CAN_BE_ON_ITS_WAY(Quaternion)
CAN_BE_ON_ITS_WAY(std::string)

void Tweens::Step() {
  // By position: tweens started meanwhile come behind and wait for the next frame.
  const std::size_t count = tweens.size();
  // Asked anew for each, as the callback of one tween may have killed a later one.
  for (std::size_t i = 0; i < count; ++i)
    if (!tweens[i]->_isOver) tweens[i]->Step();
  // The only place where tweens leave the list: positions hold during the loops, and no tween is
  // destroyed while its own callback runs.
  std::erase_if(tweens, [](const auto& tween) { return tween->_isOver; });
}

template <typename Predicate>
void Tweens::KillWhere(Predicate predicate) {
  const std::size_t count = tweens.size();
  // By position, since a kill callback may start tweens and make the list grow.
  for (std::size_t i = 0; i < count; ++i)
    if (!tweens[i]->_isOver && predicate(*tweens[i])) tweens[i]->End(false);
}

void Tweens::Kill(const Ref<Tween>& tween) {
  if (tween) tween->End(false);
}
void Tweens::KillId(const TweenId& id) {
  KillWhere([&](const Tween& tween) { return tween._id == id; });
}
// Finds only tweens that have a target. The pose functions below set it; after Value and Alpha the
// caller has to.
void Tweens::KillAllOf(const Object& target) {
  KillWhere([&](const Tween& tween) {
    const Object* own = tween._target.Get();
    const auto* component = dynamic_cast<const Component*>(own);
    return own && (own == &target || (component && &component->object == &target));
  });
}
void Tweens::KillAll() {
  KillWhere([](const Tween&) { return true; });
}
int Tweens::RunningCount() {
  // Those that have ended stay in the list until the next Step, so its size would be too high.
  return std::ranges::count_if(tweens, [](const auto& tween) { return !tween->_isOver; });
}

Tween& Tweens::Alpha(Widget& widget, float end, float seconds) {
  // The closures hold a bare reference; Tween::Step checks that the subject is still there before
  // it runs them.
  return Value(
      widget, [&widget] { return widget.color.a; }, [&widget](float alpha) { widget.color.a = alpha; }, end, seconds);
}

// --- Poses ---

Tween& Tweens::Position(SceneObject& object, Vector3 end, float seconds) {
  return Value(object, &SceneObject::Position, &SceneObject::SetPosition, end, seconds).Target(object);
}
Tween& Tweens::LocalPosition(SceneObject& object, Vector3 end, float seconds) {
  return Value(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, end, seconds).Target(object);
}
Tween& Tweens::Position(SceneObject& o, Axis axis, float end, float seconds) {
  const auto get = [&o, axis] { return Along(o.Position(), axis); };
  // Reads the position afresh at each write, so tweens along different axes can run on one object
  // together.
  const auto set = [&o, axis](float value) { o.SetPosition(With(o.Position(), axis, value)); };
  return Value(o, get, set, end, seconds).Target(o);
}
Tween& Tweens::LocalPosition(SceneObject& o, Axis axis, float end, float seconds) {
  const auto get = [&o, axis] { return Along(o.LocalPosition(), axis); };
  const auto set = [&o, axis](float value) { o.SetLocalPosition(With(o.LocalPosition(), axis, value)); };
  return Value(o, get, set, end, seconds).Target(o);
}
Tween& Tweens::Scale(SceneObject& object, Vector3 end, float seconds) {
  return Value(object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, end, seconds).Target(object);
}
Tween& Tweens::Rotation(SceneObject& object, const Quaternion& end, float seconds) {
  return Value(object, &SceneObject::Rotation, &SceneObject::SetRotation, end, seconds).Target(object);
}
Tween& Tweens::LocalRotation(SceneObject& object, const Quaternion& end, float seconds) {
  return Value(object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation, end, seconds).Target(object);
}
Tween& Tweens::EulerAngles(SceneObject& object, Vector3 end, float seconds) {
  // Mixed as a Vector3, number by number: from 350 to 10 it passes 180, where Rotation would turn
  // by 20 degrees.
  return Value(object, &SceneObject::EulerAngles, &SceneObject::SetEulerAngles, end, seconds).Target(object);
}
Tween& Tweens::LocalEulerAngles(SceneObject& object, Vector3 end, float seconds) {
  return Value(object, &SceneObject::LocalEulerAngles, &SceneObject::SetLocalEulerAngles, end, seconds).Target(object);
}
