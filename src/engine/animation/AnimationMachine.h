#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"

class Animator;

/// Game code that hears of the states it is attached to. Shared by all animators: keep nothing in it.
class StateWatcher : public Asset {
 public:
  virtual void OnEnter(Animator&) {}
  /// Also when a swap or a deactivation cuts the state off.
  virtual void OnLeave(Animator&) {}
};

/// The states of a kind of figure and the ways between them. Numbers stand for parameters and states by their place in
/// the lists; the builders of content write names.
class AnimationMachine : public Asset {
 public:
  /// A trigger stays set until a transition takes it.
  enum class Kind : uint8_t { Bool, Int, Float, Trigger };
  enum class Test : uint8_t { IsSet, IsNotSet, Above, Below, Equals };

  struct Parameter {
    std::string name;
    Kind kind = Kind::Bool;
    float value = 0;  // at first
  };
  struct Condition {
    int32_t parameter = 0;
    Test test = Test::IsSet;
    float value = 0;
  };
  /// One that leads to the current state only uses up its triggers, so that they do not wait for a later state.
  struct Transition {
    int32_t to = 0;
    std::vector<Condition> conditions;  // all of them
    float after = 0;                    // how often the state has played through: 0.9 is short of its end
    float fade = 0.15f;                 // seconds
    bool restarts = false;              // the current state begins anew
  };
  /// A clip of a state, and where it stands in the plane of the state's two blend parameters.
  struct BlendPoint {
    Ref<AnimationClip> clip;
    Vector2 at;
  };
  struct State {
    std::string name;
    /// Without any, the layers below show through; it then counts as a second long.
    std::vector<BlendPoint> clips;
    std::array<int32_t, 2> blendBy{-1, -1};
    float speed = 1;
    int32_t speedBy = -1;  // a float parameter that multiplies it; below 0 the state runs backwards
    /// How much of the hands' placement stays on, left and right: 0 for a hand that this state needs itself.
    std::array<float, 2> placement{1, 1};
    std::vector<Transition> transitions;
    std::vector<Ref<StateWatcher>> watchers;
  };
  struct Layer {
    float weight = 1;
    std::vector<State> states;  // the first one is where it begins
  };

  Ref<Skeleton> skeleton;
  std::vector<Parameter> parameters;
  std::vector<Layer> layers;  // later ones over earlier ones

  /// -1 when unknown or of another kind.
  int Find(std::string_view parameter, Kind kind) const;
  void Loaded() override;
};

/// What an animator plays: a machine, perhaps with other clips in the place of its own. Told apart by identity.
class AnimationSet : public Asset {
 public:
  struct Replacement {
    Ref<AnimationClip> clip;
    Ref<AnimationClip> by;
  };

  Ref<AnimationMachine> machine;
  std::vector<Replacement> replacements;

  /// The clip that plays where the machine names that one.
  const AnimationClip* Playing(const Ref<AnimationClip>& clip) const;
  /// All that this set plays, in the machine's order.
  std::vector<Ref<AnimationClip>> Clips() const;
  void Loaded() override;
};
