#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector.h"

class AudioClip;

/// The sound hardware, through OpenAL. Closed, as in tests and on machines without any, all calls do nothing.
class SoundDevice {
 public:
  /// For a game that a person hears. Logs where there is no hardware.
  static void Open();
  /// For one that is measured: what would be heard comes from Render, two channels in turn.
  static void OpenForMeasuring();
  static std::vector<float> Render(float seconds);
  static constexpr int measuredRate = 48000;
  static void Close();
  static bool IsOpen();
  /// Goes on with other hardware once this one is unplugged. True if it has: every channel is gone then.
  static bool HasMoved();
  /// While the application is in the background.
  static void SetPaused(bool isPaused);

  struct Heard {
    float volume = 1;
    float pitch = 1;
    bool isLooping = false;
    float brightness = 1;  // what is left of the high pitches
    Vector3 way{};         // from the listener's head, of length 1; zero for a sound without a place
    float width = 1;       // to what length of the way it spreads: from 1 on it is heard all around
  };
  /// Starts the clip on a channel of its own, or tells its channel what has changed. With all channels taken the sound
  /// goes on silently.
  static void Play(uint32_t& channel, const AudioClip& clip, double fromTime, const Heard& heard);
  static void Stop(uint32_t& channel);
  /// The clip is over by the game's clock; the last bit of it may still be on its way.
  static void LetEnd(uint32_t& channel);
  static bool HasFreeChannel();
};
