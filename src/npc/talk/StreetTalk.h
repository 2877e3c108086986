#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class AudioClip;
class KeyFingers;
class Label;
class MixerGroup;
class MobSpawner;
class Mortal;
class Strollers;

/// What people of one kind have to say.
struct SmallTalk {
  std::string who;                 // a type of enemy, or "Police" or "Stroller"
  std::vector<std::string> terms;  // one after the other
};

/// Lets the local player talk to the peaceful people of the city's streets: who is near him stops, turns to him and
/// says something, which stands over his head.
class StreetTalk : public Component {
 public:
  Ref<SceneObject> button;  // there while somebody is near
  Ref<KeyFingers> keys;     // its key also does other things, which come first
  Ref<SceneObject> bubble;
  Ref<Label> words;  // on a plate in it
  std::vector<SmallTalk> talks;
  std::vector<Ref<AudioClip>> voices;  // by the numbers of outfits
  Ref<MixerGroup> mixerGroup;

  void Start() override;
  void LateUpdate() override;
  void OnEnable() override { StartRoutine(LookAround()); }
  void OnDisable() override;
  void Talk();
  /// None while nobody speaks.
  const Ref<Mortal>& Speaker() const { return _speaker.body; }

 private:
  struct Person {
    Ref<Mortal> body;
    std::string who;
    int outfit = 0;
  };

  Routine LookAround();
  std::vector<Person> Peaceful() const;
  Person Nearest() const;
  bool IsInCall(const Person& one) const;
  bool IsWaiting() const;
  void StandStill(Mortal& body);
  void Face(Mortal& body);
  void PlaceBubble();
  void End();

  Ref<MobSpawner> _people;
  Ref<Strollers> _strollers;
  Person _near, _speaker;
  double _lastNear = 0, _waitsUntil = 0, _silentFrom = 0;
  std::map<std::string, std::size_t> _said;
};
