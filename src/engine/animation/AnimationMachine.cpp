#include "engine/animation/AnimationMachine.h"

#include "engine/core/content/Archive.h"

using Machine = AnimationMachine;

DESCRIBE(StateWatcher, Asset) {}
DESCRIBE_RECORD(Machine::Parameter) {
  field("name", &Machine::Parameter::name);
  field("kind", &Machine::Parameter::kind);
  field("value", &Machine::Parameter::value);
}
DESCRIBE_RECORD(Machine::Condition) {
  field("parameter", &Machine::Condition::parameter);
  field("test", &Machine::Condition::test);
  field("value", &Machine::Condition::value);
}
DESCRIBE_RECORD(Machine::Transition) {
  field("to", &Machine::Transition::to);
  field("conditions", &Machine::Transition::conditions);
  field("after", &Machine::Transition::after);
  field("fade", &Machine::Transition::fade);
  field("restarts", &Machine::Transition::restarts);
}
DESCRIBE_RECORD(Machine::BlendPoint) {
  field("clip", &Machine::BlendPoint::clip);
  field("at", &Machine::BlendPoint::at);
}
DESCRIBE_RECORD(Machine::State) {
  field("name", &Machine::State::name);
  field("clips", &Machine::State::clips);
  field("blendBy", &Machine::State::blendBy);
  field("speed", &Machine::State::speed);
  field("speedBy", &Machine::State::speedBy);
  field("placement", &Machine::State::placement);
  field("transitions", &Machine::State::transitions);
  field("watchers", &Machine::State::watchers);
}
DESCRIBE_RECORD(Machine::Layer) {
  field("weight", &Machine::Layer::weight);
  field("states", &Machine::Layer::states);
}
DESCRIBE(AnimationMachine, Asset) {
  field("skeleton", &Machine::skeleton);
  field("parameters", &Machine::parameters);
  field("layers", &Machine::layers);
}
DESCRIBE_RECORD(AnimationSet::Replacement) {
  field("clip", &AnimationSet::Replacement::clip);
  field("by", &AnimationSet::Replacement::by);
}
DESCRIBE(AnimationSet, Asset) {
  field("machine", &AnimationSet::machine);
  field("replacements", &AnimationSet::replacements);
}

int Machine::Find(std::string_view parameter, Kind kind) const {
  for (int i = 0; i < std::ssize(parameters); ++i)
    if (parameters[i].name == parameter) return parameters[i].kind == kind ? i : -1;
  return -1;
}

void Machine::Loaded() {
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
      for (const BlendPoint& point : state.clips)
        if (!point.clip || !(point.clip->skeleton == skeleton))
          throw DamagedContent(Join("the state ", state.name, " has a clip that is missing or of another skeleton"));
    }
  }
}

void AnimationSet::Loaded() {
  for (const Replacement& r : replacements)
    if (r.by && machine && !(r.by->skeleton == machine->skeleton))
      throw DamagedContent(Join("the clip ", r.by->name, " is of another skeleton"));
}

const AnimationClip* AnimationSet::Playing(const Ref<AnimationClip>& clip) const {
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
        Ref<AnimationClip> clip = const_cast<AnimationClip*>(Playing(point.clip));
        if (clip && std::ranges::find(clips, clip) == clips.end()) clips.push_back(std::move(clip));
      }
  return clips;
}
