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
  Ref<MixerGroup> output;

  double time = 0;         // seconds into the clip
  bool hasJumped = false;  // the time was written
  uint32_t channel = 0;    // of the sound hardware
};

/// Everything that plays in this client.
class Voices {
 public:
  static Voice& Add(Voice voice);
  /// The clip of that source, or none.
  static Voice* MainOf(const AudioSource& source);
  static bool Has(const AudioSource& source);
  static void End(const AudioSource& source);
  static void End(Voice& voice);

  /// At the beginning of a frame: time passes, and what is over ends.
  static void Advance(float realSeconds);
  /// At its end: sources and listener have moved, the hardware is told.
  static void Present();
};
