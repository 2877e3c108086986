#pragma once

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"

class AudioSource;

/// One clip that is playing. Time runs here, not in the sound hardware, so that everybody hears of the same end.
struct Voice {
  Ref<AudioClip> clip;
  Ref<AudioSource> source;  // none when it plays by itself
  bool isMainClip = false;  // the source's own clip, no short sound
  float volume = 1;
  float pitch = 1;
  bool isLooping = false;
  bool isPlaced = false;
  Vector3 position;
  float nearDistance = 2;
  float maxDistance = 50;
  float falloff = 1;
  Ref<MixerGroup> output;

  double time = 0;         // seconds into the clip
  double age = 0;          // seconds since it was asked for
  float difference = 1;    // of the heard pitch: no two shots or steps are alike
  Ref<AudioClip> take;     // heard instead of the clip
  float loudness = 0;      // as heard in the last frame
  bool hasBegun = false;   // the hardware has played some of it
  bool hasJumped = false;  // the time was written
  uint32_t channel = 0;    // of the sound hardware
};

/// Everything that plays in this client.
class Voices {
 public:
  static void Add(Voice voice);
  /// The clip of that source, or none.
  static Voice* MainOf(const AudioSource& source);
  static bool Has(const AudioSource& source);
  static void End(const AudioSource& source);
  static void End(Voice& voice);

  /// At the beginning of a frame: time passes, and what is over ends.
  static void Advance(float realSeconds);
  /// At its end: sources and listener have moved, the hardware is told. With all its channels taken, the quietest sound
  /// gives way to a louder one.
  static void Present();

  struct Count {
    int heard = 0;  // now
    int lost = 0;   // short sounds that found no channel, since the start
  };
  static Count Counted();
};
