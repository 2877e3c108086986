#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"

/// Plays one clip at a time, and any number of short sounds over it. Everything runs in real time, also while the
/// game's time stands still, and with true lengths where there is no sound hardware. Switched off, it falls silent.
class AudioSource : public Component {
 public:
  // Changes count at once, but a new clip only from the next Play.
  Ref<AudioClip> clip;
  float volume = 1;
  float pitch = 1;  // 0 stands still, and counts as playing
  bool isLooping = false;
  bool isPlaced = true;    // heard from where the object is; else everywhere alike
  float nearDistance = 2;  // full volume up to here
  float maxDistance = 50;  // silent from here on
  float falloff = 1;       // between them: 1 as in nature; the less, the further it carries
  Ref<MixerGroup> output;
  bool playsOnEnable = false;
  float variety = 0.04f;  // by which part the pitches of its short sounds differ, where it is placed

  /// From the beginning, or from where Pause or SetTime left it.
  void Play();
  void Pause();
  /// Ends the clip and all short sounds.
  void Stop();
  /// The clip or any short sound.
  bool IsPlaying() const;
  /// Seconds into the clip.
  float Time() const;
  void SetTime(float seconds);

  /// A short sound on top, with its own part of the source's volume. Of one clip the last three are heard, and what is
  /// asked for twice at a time counts once.
  void PlayOnce(const Ref<AudioClip>& sound, float volumePart = 1);

  /// Without a source: it goes on whatever happens to the caller. Volume and pitch as above.
  static void PlayAt(const Ref<AudioClip>& sound, Vector3 position, float volume = 1,
                     const Ref<MixerGroup>& output = nullptr);
  /// The same, heard everywhere: for the interface.
  static void PlayFlat(const Ref<AudioClip>& sound, float volume = 1, float pitch = 1,
                       const Ref<MixerGroup>& output = nullptr);

  void OnEnable() override;
  void OnDisable() override;

 private:
  float _time = 0;  // while the clip is not playing: where it will begin
};
