#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationMachine.h"

/// Writes an animation machine in names:
///
///   MachineBuilder machine(asset, "Figures/Human/");
///   machine.Triggers({"Jump"});
///   LayerBuilder body = machine.Layer();
///   const int stand = body.State("Stand", "stand"), jump = body.State("Jump", "jump");
///   body.From({stand}).To(jump).On("Jump").Fade(0.1f);
///   body.From({jump}).To(stand).After(1);
///
/// Of several ways that are open, the one that was written first is taken.
class LayerBuilder;

class MachineBuilder {
 public:
  /// Clips are named from that folder on.
  MachineBuilder(AnimationMachine& machine, std::string folder) : _machine(machine), _folder(std::move(folder)) {}

  void Bools(std::initializer_list<const char*> names, bool value = false);
  void Floats(std::initializer_list<const char*> names, float value = 0);
  void Ints(std::initializer_list<const char*> names, int value = 0);
  void Triggers(std::initializer_list<const char*> names);
  LayerBuilder Layer();

 private:
  friend class LayerBuilder;
  friend class WaysBuilder;
  void Add(std::initializer_list<const char*> names, AnimationMachine::Kind kind, float value);
  /// Throws where nobody has declared it.
  int Parameter(std::string_view name) const;

  AnimationMachine& _machine;
  std::string _folder;
};

/// Ways from several states into one. What follows To says when they are open.
class WaysBuilder {
 public:
  WaysBuilder& To(int state);
  /// From each to itself: what it is open for is used up and does not wait for a later state.
  WaysBuilder& Stay();
  WaysBuilder& On(std::string_view boolOrTrigger) { return If(boolOrTrigger, AnimationMachine::Test::IsSet); }
  WaysBuilder& Unless(std::string_view name) { return If(name, AnimationMachine::Test::IsNotSet); }
  WaysBuilder& Above(std::string_view name, float value) { return If(name, AnimationMachine::Test::Above, value); }
  WaysBuilder& Below(std::string_view name, float value) { return If(name, AnimationMachine::Test::Below, value); }
  /// The state has played through so often.
  WaysBuilder& After(float times);
  WaysBuilder& Fade(float seconds);
  /// From the state itself too, which begins anew.
  WaysBuilder& Again();

 private:
  friend class LayerBuilder;
  WaysBuilder(MachineBuilder& machine, int layer, std::vector<int> from)
      : _machine(machine), _layer(layer), _from(std::move(from)) {}
  WaysBuilder& If(std::string_view name, AnimationMachine::Test test, float value = 0);
  template <typename Change>
  WaysBuilder& Each(Change change);

  MachineBuilder& _machine;
  int _layer;
  std::vector<int> _from;
};

class LayerBuilder {
 public:
  struct Point {
    const char* clip;
    Vector2 at;
  };

  /// Without a clip the layers below show through.
  int State(std::string name, const char* clip = nullptr);
  /// Without `byY` they stand in a row.
  int Blend(std::string name, const char* byX, const char* byY, std::initializer_list<Point> points);
  /// For what else there is to say about it; only until the next state is added.
  AnimationMachine::State& operator[](int state) { return Data().states[state]; }
  void SpeedBy(int state, std::string_view parameter);

  WaysBuilder From(std::vector<int> states) { return {_machine, _layer, std::move(states)}; }
  /// From all that there are so far.
  WaysBuilder FromAll(std::initializer_list<int> except = {});

 private:
  friend class MachineBuilder;
  LayerBuilder(MachineBuilder& machine, int layer) : _machine(machine), _layer(layer) {}
  AnimationMachine::Layer& Data() { return _machine._machine.layers[_layer]; }

  MachineBuilder& _machine;
  int _layer;
};
