/*
 * Fills an AnimationMachine through chained calls: parameters first, then layers, their states,
 * and the ways between states. States and parameters are handed around as indices into the
 * machine's lists, which stay right when those lists grow. A WaysBuilder remembers a group of
 * starting states and applies each call to all of them. Clips are named relative to the machine's
 * folder.
 */
#include "content/figures/MachineBuilder.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/content/Resources.h"

using Machine = AnimationMachine;

// All names in one call get the same kind and starting value; whole numbers are kept as floats as
// well.
void MachineBuilder::Add(std::initializer_list<const char*> names, Machine::Kind kind, float value) {
  for (const char* name : names) _machine.parameters.push_back({name, kind, value});
}
void MachineBuilder::Bools(std::initializer_list<const char*> names, bool value) {
  Add(names, Machine::Kind::Bool, value);
}
void MachineBuilder::Floats(std::initializer_list<const char*> names, float value) {
  Add(names, Machine::Kind::Float, value);
}
void MachineBuilder::Ints(std::initializer_list<const char*> names, int value) {
  Add(names, Machine::Kind::Int, static_cast<float>(value));
}
void MachineBuilder::Triggers(std::initializer_list<const char*> names) { Add(names, Machine::Kind::Trigger, 0); }

// Turns a name into its index. A parameter must be declared before a state or condition uses it,
// or this throws; of two with the same name the first is found.
int MachineBuilder::Parameter(std::string_view name) const {
  const auto& all = _machine.parameters;
  const auto found = std::ranges::find(all, name, &Machine::Parameter::name);
  if (found == all.end()) throw std::runtime_error(Join("the machine has no parameter ", name));
  return static_cast<int>(found - all.begin());
}

LayerBuilder MachineBuilder::Layer() {
  _machine.layers.emplace_back();
  return {*this, static_cast<int>(_machine.layers.size()) - 1};
}

// Without a clip the state stays empty, which is how Blend starts before it adds its own.
int LayerBuilder::State(std::string name, const char* clip) {
  Machine::State& state = Data().states.emplace_back();
  state.name = std::move(name);
  if (clip) state.clips = {{Resources::Load<AnimationClip>(_machine._folder + clip)}};
  return static_cast<int>(Data().states.size()) - 1;
}

int LayerBuilder::Blend(std::string name, const char* byX, const char* byY, std::initializer_list<Point> points) {
  const int index = State(std::move(name));
  Machine::State& state = Data().states[index];
  // -1 marks a blend along one parameter.
  state.blendBy = {_machine.Parameter(byX), byY ? _machine.Parameter(byY) : -1};
  for (const Point& p : points)
    state.clips.push_back({Resources::Load<AnimationClip>(_machine._folder + p.clip), p.at});
  return index;
}

void LayerBuilder::SpeedBy(int state, std::string_view parameter) {
  Data().states[state].speedBy = _machine.Parameter(parameter);
}

// Covers the states that exist at this moment, so states added later are left out. With four
// states and 1 excepted, it starts from 0, 2 and 3.
WaysBuilder LayerBuilder::FromAll(std::initializer_list<int> except) {
  std::vector<int> states;
  for (int i = 0; i < std::ssize(Data().states); ++i)
    if (std::ranges::find(except, i) == except.end()) states.push_back(i);
  return From(std::move(states));
}

template <typename Change>
WaysBuilder& WaysBuilder::Each(Change change) {
  for (const int state : _from) change(_machine._machine.layers[_layer].states[state].transitions);
  return *this;
}

// Adds a new way to each starting state. The calls that follow change the last way in each list,
// so To or Stay has to come before them.
WaysBuilder& WaysBuilder::To(int state) {
  return Each([&](auto& ways) { ways.push_back({.to = state}); });
}
// Every state leads to itself, so the target differs from one to the next; Each passes on just the
// list of ways and not the state's number.
WaysBuilder& WaysBuilder::Stay() {
  for (const int state : _from) _machine._machine.layers[_layer].states[state].transitions.push_back({.to = state});
  return *this;
}
// Conditions add up when this is called again, whereas a second After or Fade replaces the first
// value.
WaysBuilder& WaysBuilder::If(std::string_view name, Machine::Test test, float value) {
  const int parameter = _machine.Parameter(name);
  return Each([&](auto& ways) { ways.back().conditions.push_back({parameter, test, value}); });
}
WaysBuilder& WaysBuilder::After(float times) {
  return Each([&](auto& ways) { ways.back().after = times; });
}
WaysBuilder& WaysBuilder::Fade(float seconds) {
  return Each([&](auto& ways) { ways.back().fade = seconds; });
}
WaysBuilder& WaysBuilder::Again() {
  return Each([](auto& ways) { ways.back().restarts = true; });
}
