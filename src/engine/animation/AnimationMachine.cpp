/*
 * Describes state machines and clip sets to the content system and checks them once loaded. After
 * that the numbers of states and parameters can be used as indices without a test, and the clips
 * of a machine share its skeleton. A set lays its replacements over a machine without changing it:
 * Playing looks up one clip, and Clips gathers the outcome for the whole machine.
 */
#include "engine/animation/AnimationMachine.h"

#include "engine/core/content/Archive.h"

using Machine = AnimationMachine;

DESCRIBE(StateWatcher, Asset) {}
DESCRIBE_RECORD(Machine::Parameter) {
  FIELD(name);
  FIELD(kind);
  FIELD(value);
}
DESCRIBE_RECORD(Machine::Condition) {
  FIELD(parameter);
  FIELD(test);
  FIELD(value);
}
DESCRIBE_RECORD(Machine::Transition) {
  FIELD(to);
  FIELD(conditions);
  FIELD(after);
  FIELD(fade);
  FIELD(restarts);
}
DESCRIBE_RECORD(Machine::BlendPoint) {
  FIELD(clip);
  FIELD(at);
}
DESCRIBE_RECORD(Machine::State) {
  FIELD(name);
  FIELD(clips);
  FIELD(blendBy);
  FIELD(speed);
  FIELD(speedBy);
  FIELD(placement);
  FIELD(transitions);
  FIELD(watchers);
}
DESCRIBE_RECORD(Machine::Layer) {
  FIELD(weight);
  FIELD(states);
}
DESCRIBE(AnimationMachine, Asset) {
  FIELD(skeleton);
  FIELD(parameters);
  FIELD(layers);
}
DESCRIBE_RECORD(AnimationSet::Replacement) {
  FIELD(clip);
  FIELD(by);
}
DESCRIBE(AnimationSet, Asset) {
  FIELD(machine);
  FIELD(replacements);
}

int Machine::Find(std::string_view parameter, Kind kind) const {
  // The first parameter of that name decides: if its kind differs, the search ends with -1.
  for (int i = 0; i < std::ssize(parameters); ++i)
    if (parameters[i].name == parameter) return parameters[i].kind == kind ? i : -1;
  return -1;
}

void Machine::Loaded() {
  // With least at -1 the number may also say "none". For 3 parameters, 0 to 2 pass, and -1 passes
  // only for speedBy and blendBy.
  const auto check = [](int index, const auto& list, int least = 0) {
    if (index < least || index >= std::ssize(list)) throw DamagedContent("an animation machine has a wrong number");
  };
  for (const Layer& layer : layers) {
    if (layer.states.empty()) throw DamagedContent("a layer of an animation machine has no state");
    for (const State& state : layer.states) {
      for (const Transition& t : state.transitions) {
        check(t.to, layer.states);
        for (const Condition& c : t.conditions) check(c.parameter, parameters);
      }
      check(state.speedBy, parameters, -1);
      for (const int32_t parameter : state.blendBy) check(parameter, parameters, -1);
      // Bones are numbers too, so a clip of another skeleton would move the wrong ones.
      for (const BlendPoint& point : state.clips)
        if (!point.clip || point.clip->skeleton != skeleton)
          throw DamagedContent(Join("the state ", state.name, " has a clip that is missing or of another skeleton"));
    }
  }
}

void AnimationSet::Loaded() {
  // A replacement without a clip to put in is allowed; Playing passes over it.
  for (const Replacement& r : replacements)
    if (r.by && machine && r.by->skeleton != machine->skeleton)
      throw DamagedContent(Join("the clip ", r.by->name, " is of another skeleton"));
}

const AnimationClip* AnimationSet::Playing(const Ref<AnimationClip>& clip) const {
  // The first match wins and its result is not looked up again, so two clips can trade places: A
  // by B and B by A.
  for (const Replacement& r : replacements)
    if (r.by && r.clip == clip) return r.by.Get();
  return clip.Get();
}

std::vector<Ref<AnimationClip>> AnimationSet::Clips() const {
  std::vector<Ref<AnimationClip>> clips;
  if (!machine) return clips;
  for (const Machine::Layer& layer : machine->layers)
    for (const Machine::State& state : layer.states)
      for (const Machine::BlendPoint& point : state.clips) {
        // The Ref wants a clip that is not const; nothing is changed here. A clip used by several
        // states is listed once, where it first occurs.
        Ref<AnimationClip> clip = const_cast<AnimationClip*>(Playing(point.clip));
        if (clip && std::ranges::find(clips, clip) == clips.end()) clips.push_back(std::move(clip));
      }
  return clips;
}
