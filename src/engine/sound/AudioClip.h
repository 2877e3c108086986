#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/content/Bytes.h"
#include "engine/core/content/Resources.h"

/// A recorded sound in memory. To release it, Destroy it; the next load by its path brings it back.
class AudioClip : public Asset {
 public:
  int rate = 22050;  // samples per second and channel
  int channels = 1;
  std::vector<int16_t> samples;  // of all channels in turn

  std::vector<Ref<AudioClip>> otherTakes;  // of the same sound, heard by turns with this one where it is played shortly
  int lastTake = 0;                        // the one that was heard last; this is 0

  /// Seconds, known without sound hardware. 0 for a silent clip.
  float Length() const;

  /// From the bytes of a WAV, Ogg, FLAC or MP3 file. Answers whether they were one; a broken file is logged and leaves
  /// the clip silent.
  bool Decode(std::string_view file);

  /// Puts the samples into a third or so of their room, without loss, until somebody hears them.
  void Pack();
  std::vector<int16_t> Unpacked() const;

  bool IsBulk() const override { return true; }

  Bytes packed;          // stands for the samples
  int packedLength = 0;  // samples of each channel
};
