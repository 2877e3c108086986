#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"
#include "foundation/ExecuteOn.h"

class AudioClip;
class AudioSource;
class MixerGroup;
class Particles;

struct FXSettings {
  Ref<Particles> particleSystem;
  std::vector<Ref<AudioClip>> audioClips;  // one of them sounds
  float volume = 1;
  Ref<MixerGroup> audioMixerGroup;
  float duration = 1;  // until it hides
};

/// An effect of particles and a sound that shows itself somewhere, hides after a while, and returns to its pool.
class FXPlayer : public Component {
 public:
  ExecuteOn executeOn = ExecuteOn::Never;
  std::string poolID;  // without one it only hides
  ::FXSettings FXSettings;
  Ref<AudioSource> audioSource;  // made when a sound needs it

  /// Again while it is shown: it still hides when it would have.
  void Play(Vector3 position, const Quaternion& rotation);
  void Init();

  void Wake() override;
  void OnEnable() override;
  void Start() override;
  void OnDestroy() override;

 private:
  void PlayHere();
  void Hide();

  RoutineHandle _coroutine;  // that hides it
  bool initialized = false;
};
