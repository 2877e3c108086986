/*
 * Moves a figure's bones by the state machine of its current set. In a frame the layers advance,
 * transitions are taken, and watchers and components are told; only then are the layers mixed into
 * one pose, feet and hands corrected and the bones written. The field animations is what is
 * wanted, _set what is in use: Refresh brings the two together, and the calls on parameters,
 * layers and states go through it first. Game code called on the way may swap the set, so layers
 * and machine have to be looked at afresh after such calls.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/Limb.h"
#include "engine/core/Clock.h"

using Machine = AnimationMachine;

namespace {

// The enabled animators of this thread's game, in the order in which they were enabled.
thread_local std::vector<Ref<Animator>> animators;

constexpr float swapFade = 0.2f;        // from one set to another
constexpr float placementFade = 0.15f;  // of a hand that a state takes from its goal, or gives back

}  // namespace

DESCRIBE(Animator, Component) {
  FIELD(animations);
  FIELD(speed);
  FIELD(usesRealTime);
  FIELD(bones);
}

void Animator::OnEnable() { animators.push_back(this); }

void Animator::OnDisable() {
  std::erase(animators, Ref(this));
  if (object.IsActive()) return;  // switched off alone it only stands still
  // The size is read anew each round, as a watcher may swap the set and with it the layers.
  for (int i = 0; i < std::ssize(_layers); ++i) TellLeaving(i);
  for (LayerPlayer& layer : _layers) {
    // The weight outlasts the reset, so one given by SetLayerWeight still holds when the object
    // comes back.
    const float weight = layer.weight;
    layer = {};
    layer.weight = weight;
  }
  DropTriggers();
}

// --- One frame ---

void Animator::StepAll() {
  // A copy, since game code called in a step may enable or disable animators and so change the
  // list. Those gone or switched off meanwhile are passed over below.
  const std::vector<Ref<Animator>> all = animators;
  for (const auto& animator : all)
    if (animator && animator->IsActive()) Contain({animator.Get(), "animation"}, [&] { animator->Step(); });
}

void Animator::Step() {
  // Goals hold for one frame: whoever places the hands has to set them again each time.
  hands = {};
  if (!Refresh()) return;
  const float seconds = speed * (usesRealTime ? Clock::RealFrameTime() : Clock::FrameTime());
  std::vector<std::string> calls;
  for (int i = 0; i < std::ssize(_layers); ++i) _layers[i].Advance(MachineOf(i), seconds, calls);
  TakeTransitions();
  TellEntering();
  // Sent only after all layers have advanced and changed state, so that no game code runs in the
  // middle of that.
  for (const std::string& call : calls) object.Send(call);

  if (!IsActive() || !Refresh()) return;           // game code may have changed everything
  static thread_local std::vector<BonePose> pose;  // keeps its memory
  pose.assign(_machine->skeleton->bones.size(), {});
  for (int i = 0; i < std::ssize(_layers); ++i) _layers[i].AddTo(pose, MachineOf(i));
  PlaceFeet(pose);
  MoveHands(pose, seconds);
  // Up to here the bones' objects stand as in the last frame, which MoveHand counts on.
  bones.Write(pose);
}

void Animator::TakeTransitions() {
  // Gathers the parameters that the layers' transitions have used; of these only the triggers are
  // reset below.
  std::vector<int> used;
  for (int i = 0; i < std::ssize(_layers); ++i)
    if (const Machine::Transition* open = _layers[i].FindOpen(MachineOf(i), used))
      _layers[i].Start(open->to, 0, open->fade);
  // Only now: all layers have seen the same triggers.
  for (const int parameter : used)
    if (_machine->parameters[parameter].kind == Machine::Kind::Trigger) _values[parameter] = 0;
}

void Animator::TellEntering() {
  for (int i = 0; i < std::ssize(_layers); ++i) {
    // toldState is the state the watchers last heard of. A state that was entered and left between
    // two calls is never told, nor is one that merely began anew.
    if (_layers[i].toldState == _layers[i].State()) continue;
    TellLeaving(i);
    // A watcher of the old state may have brought in a machine with fewer layers.
    if (i >= std::ssize(_layers)) return;
    _layers[i].toldState = _layers[i].State();
    // A copy, as OnEnter may swap the set while the loop still runs.
    const std::vector<Ref<StateWatcher>> watchers = MachineOf(i).layer.states[_layers[i].State()].watchers;
    for (const auto& watcher : watchers)
      if (watcher) Contain({this, "OnEnter"}, [&] { watcher->OnEnter(*this); });
  }
}

void Animator::TellLeaving(int layer) {
  // Cleared before anyone is called, so a watcher that leads back here does not make the state be
  // left twice. -1 means that no state was told.
  const int left = std::exchange(_layers[layer].toldState, -1);
  if (left < 0 || !_set) return;
  const std::vector<Ref<StateWatcher>> watchers = MachineOf(layer).layer.states[left].watchers;
  for (const auto& watcher : watchers)
    if (watcher) Contain({this, "OnLeave"}, [&] { watcher->OnLeave(*this); });
}

void Animator::MoveHands(std::vector<BonePose>& pose, float seconds) {
  // A skeleton without a left hand is taken to have none to place.
  if (_machine->skeleton->hands[Left] < 0) return;
  for (const auto& component : object.Components())
    if (auto* placer = dynamic_cast<HandPlacer*>(component.Get()); placer && component->IsActive())
      Contain({component.Get(), "PlaceHands"}, [&] { placer->PlaceHands(*this); });

  for (const int hand : {Left, Right}) {
    // Each layer lowers the share by its weight: a placement of 0 in a layer of weight 0.5 leaves
    // Lerp(1, 0, 0.5) = 0.5, and at full weight nothing.
    float share = 1;
    for (int i = 0; i < std::ssize(_layers); ++i)
      share *= Lerp(1, MachineOf(i).layer.states[_layers[i].State()].placement[hand], _layers[i].weight);
    // Goes there gradually: at 1/60 s a frame it moves by 0.11, so letting go entirely takes nine
    // frames.
    _placement[hand] = MoveToward(_placement[hand], share, seconds / placementFade);
    HandGoal goal = hands[hand];
    goal.positionWeight *= _placement[hand];
    goal.rotationWeight *= _placement[hand];
    if (goal.positionWeight > 0 || goal.rotationWeight > 0) MoveHand(pose, hand, goal);
  }
}

void Animator::MoveHand(std::vector<BonePose>& pose, int side, const HandGoal& goal) const {
  const std::vector<Skeleton::Bone>& skeleton = _machine->skeleton->bones;
  const int hand = _machine->skeleton->hands[side], upper = skeleton[skeleton[hand].parent].parent;
  // The space in which the arm is reckoned: that of the bone above the upper arm, or of the figure
  // itself if the upper arm is a root.
  const Ref<SceneObject>& above = skeleton[upper].parent < 0 ? Ref(object) : bones[skeleton[upper].parent].object;
  if (!above) return;

  // The goal mostly hangs on the figure itself, as a held weapon does, which still stands as in the last frame: it is
  // taken along with the shoulders.
  Limb arm = LimbOf(pose, hand);
  const Vector3 end = above->PointToLocal(goal.position) - PositionOf(pose, upper);
  // Has to be taken before Reach turns the arm: the hand keeps this direction as far as the goal
  // does not turn it.
  const Quaternion oldHand = arm.upper * arm.lower * RotationOf(pose, hand);
  arm.Reach(Lerp(arm.End(), end, goal.positionWeight));
  Write(pose, hand, arm, Lerp(oldHand, above->Rotation().Inverse() * goal.rotation, goal.rotationWeight));
}

/// A mixture of clips, joint by joint, would let the feet slide over the ground and sink into it. So they stand where
/// the mixture of their places is, and the legs reach for them. Between poses that have nothing in common, the joints
/// know better.
void Animator::PlaceFeet(std::vector<BonePose>& pose) const {
  const std::vector<Skeleton::Bone>& skeleton = _machine->skeleton->bones;
  for (const auto& [foot, place] : _machine->skeleton->feet) {
    const int upper = skeleton[skeleton[foot].parent].parent;
    // On the way up to the root, each bone takes the hip and the rotation into the space of its
    // own parent; in the end both are in the space of the figure.
    Vector3 hip = PositionOf(pose, upper);
    Quaternion above;
    for (int bone = skeleton[upper].parent; bone >= 0; bone = skeleton[bone].parent) {
      const Quaternion turn = RotationOf(pose, bone);
      hip = PositionOf(pose, bone) + turn * hip;
      above = turn * above;
    }
    Limb leg = LimbOf(pose, foot);
    leg.isLeg = true;
    // Both are measured from the hip, in the space above the thigh, so their distance can be
    // compared.
    const Vector3 end = leg.End(), wanted = above.Inverse() * (PositionOf(pose, place) - hip);
    // At a distance of 0.1 the foot goes all the way to its place, at 0.2 half of it, and at 0.3
    // it stays where the joints put it.
    const float share = 1 - InverseLerp(0.1f, 0.3f, Distance(end, wanted));
    const Quaternion oldFoot = leg.upper * leg.lower * RotationOf(pose, foot);
    leg.Reach(Lerp(end, wanted, share));
    Write(pose, foot, leg, Lerp(oldFoot, above.Inverse() * RotationOf(pose, place), share));
  }
}

// The end needs a parent and a grandparent. Each position and rotation is relative to the bone
// above it, as Limb and Write take them.
Limb Animator::LimbOf(const std::vector<BonePose>& pose, int end) const {
  const int lower = _machine->skeleton->bones[end].parent, upper = _machine->skeleton->bones[lower].parent;
  return {PositionOf(pose, lower), PositionOf(pose, end), RotationOf(pose, upper), RotationOf(pose, lower)};
}

// The way back from LimbOf: a pose holds turns on top of the rest rotation, so that is taken out.
// With a rest of 30 degrees and a limb at 50 about the same axis, the turn is 20. The end's
// rotation comes in the space above the limb, so both upper bones are taken out of it first.
void Animator::Write(std::vector<BonePose>& pose, int end, const Limb& limb, const Quaternion& endRotation) const {
  const int lower = _machine->skeleton->bones[end].parent, upper = _machine->skeleton->bones[lower].parent;
  pose[upper].turn = bones[upper].rotation.Inverse() * limb.upper;
  pose[lower].turn = bones[lower].rotation.Inverse() * limb.lower;
  pose[end].turn = bones[end].rotation.Inverse() * (limb.upper * limb.lower).Inverse() * endRotation;
}

// --- Sets ---

bool Animator::Refresh() {
  if (_set != animations) {
    // The old states are left while _set is still the old one, because their watchers are found
    // through it.
    for (int i = 0; i < std::ssize(_layers); ++i) TellLeaving(i);
    if (_set != animations) {  // a watcher that asked the animator has been here before
      _set = animations;
      if (_set && _set->machine && _set->machine->skeleton) Use(_set->machine);
    }
  }
  // False without a set, and for a set whose machine is missing or has no skeleton. The former
  // machine and its values then stay, but must not be played with this set.
  return _set && _machine && _set->machine == _machine;
}

// Begins every layer in its first state. If only the clips differ and the machine is the same,
// bones and parameters stay as they are, apart from the triggers.
void Animator::Use(const Ref<AnimationMachine>& machine) {
  if (_machine != machine) {
    std::vector<float> values;
    for (const Machine::Parameter& p : machine->parameters) {
      // Value still looks in the old machine, so this must come before _machine changes. A
      // parameter of the same name and kind keeps its value; others begin with their default.
      const float* kept = Value(p.name, p.kind);
      values.push_back(kept ? *kept : p.value);
    }
    _machine = machine;
    _values = std::move(values);
    bones.Find(object, *machine->skeleton);
  }
  DropTriggers();
  _layers.resize(machine->layers.size());
  for (std::size_t i = 0; i < _layers.size(); ++i) {
    _layers[i].weight = machine->layers[i].weight;
    _layers[i].Start(0, 0, swapFade);
  }
}

// Needs both _set and _machine, so callers make sure of them first, mostly through Refresh.
LayerPlayer::Machine Animator::MachineOf(int layer) const { return {*_set, _machine->layers[layer], _values}; }

// --- Parameters and states ---

float* Animator::Value(std::string_view name, Machine::Kind kind) {
  const int index = _machine ? _machine->Find(name, kind) : -1;
  return index >= 0 ? &_values[index] : nullptr;
}

void Animator::DropTriggers() {
  if (!_machine) return;
  for (std::size_t i = 0; i < _values.size(); ++i)
    if (_machine->parameters[i].kind == Machine::Kind::Trigger) _values[i] = 0;
}

void Animator::SetBool(std::string_view name, bool value) {
  // Without this, a value set right after a new set was assigned would be looked up in the old
  // machine, and lost if only the new one knows the name.
  Refresh();
  if (float* own = Value(name, Machine::Kind::Bool)) *own = value;
}
bool Animator::GetBool(std::string_view name) {
  Refresh();
  const float* own = Value(name, Machine::Kind::Bool);
  return own && *own != 0;
}
void Animator::SetInt(std::string_view name, int value) {
  Refresh();
  // All kinds are stored as float, which is exact for whole numbers up to 16,777,216.
  if (float* own = Value(name, Machine::Kind::Int)) *own = static_cast<float>(value);
}
int Animator::GetInt(std::string_view name) {
  Refresh();
  const float* own = Value(name, Machine::Kind::Int);
  return own ? Truncated(*own) : 0;
}
void Animator::SetFloat(std::string_view name, float value) {
  Refresh();
  // NaN and infinity are ignored and the former value stays.
  if (float* own = Value(name, Machine::Kind::Float); own && std::isfinite(value)) *own = value;
}
float Animator::GetFloat(std::string_view name) {
  Refresh();
  const float* own = Value(name, Machine::Kind::Float);
  return own ? *own : 0;
}
void Animator::SetTrigger(std::string_view name) {
  Refresh();
  // Stays 1 until a transition uses it, ResetTrigger is called, a set is swapped in or the object
  // is deactivated.
  if (float* own = Value(name, Machine::Kind::Trigger)) *own = 1;
}
void Animator::ResetTrigger(std::string_view name) {
  Refresh();
  if (float* own = Value(name, Machine::Kind::Trigger)) *own = 0;
}

// Goes through Refresh, so even this question may swap the set and call watchers. It is 0 while
// nothing can be played, which makes the range tests of the methods below fail.
int Animator::LayerCount() { return Refresh() ? static_cast<int>(_layers.size()) : 0; }

float Animator::LayerWeight(int layer) { return layer >= 0 && layer < LayerCount() ? _layers[layer].weight : 0; }

void Animator::SetLayerWeight(int layer, float weight) {
  // Lasts until the next swap, which brings back the machine's own weight.
  if (layer >= 0 && layer < LayerCount()) _layers[layer].weight = Clamp01(weight);
}

std::string Animator::StateName(int layer) {
  if (layer < 0 || layer >= LayerCount()) return {};
  return _machine->layers[layer].states[_layers[layer].State()].name;
}

// Starts the state without a fade in the first layer that has one of that name; an unknown name
// changes nothing. Watchers hear of it in the next step, from TellEntering.
void Animator::Play(std::string_view state, float moment) {
  for (int i = 0; i < LayerCount(); ++i) {
    const std::vector<Machine::State>& states = _machine->layers[i].states;
    const auto found = std::ranges::find(states, state, &Machine::State::name);
    if (found == states.end()) continue;
    _layers[i].Start(static_cast<int>(found - states.begin()), Clamp01(moment), 0);
    return;
  }
}
