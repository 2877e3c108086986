#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Bones.h"

/// Plays single clips, without a machine, in game time.
class ClipPlayer : public Component {
 public:
  Ref<AnimationClip> clip;
  std::vector<Ref<AnimationClip>> others;  // known by name
  bool playsOnStart = false;

  /// From the beginning. What cannot play reads as not playing at once.
  void Play() { Start(clip); }
  void Play(std::string_view name);
  void Stop() { _playing = nullptr; }
  bool IsPlaying() const { return IsActive() && _playing; }

  Bones bones;  // found by the skeleton's paths

  void Start() override;
  void LateUpdate() override;

 private:
  void Start(const Ref<AnimationClip>& clip);

  Ref<AnimationClip> _playing;
  float _time = 0;
};
