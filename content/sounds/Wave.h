#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "content/Builder.h"

/// A sound being made: samples from -1 to 1, so many a second. Built from noise and tones, which filters and envelopes
/// shape in place:
///
///   Wave step = Noise(0.1f).LowPass(900).Fade(0.03f) + Tone(90, 0.08f, 50).Fade(0.02f);
class Wave {
 public:
  static constexpr int rate = 44100;

  Wave() = default;
  Wave(float seconds, const std::function<float(float time)>& sample);

  // --- Filters ---
  Wave& LowPass(float hertz);
  Wave& HighPass(float hertz);
  /// Rings at that pitch, the longer the narrower.
  Wave& Ring(float hertz, float seconds);
  Wave& Echo(float delay, float part);

  // --- Loudness ---
  /// Dies away from the beginning on; after `seconds` a third is left.
  Wave& Fade(float seconds);
  Wave& Rise(float seconds);
  /// Lets the end die away: what is cut off clicks.
  Wave& Close(float seconds = 0.008f);
  /// Soft clipping: loud parts grow dense instead of louder.
  Wave& Drive(float amount);
  Wave& operator*=(float volume);

  /// Lays another sound over this one, which grows where it is shorter.
  Wave& Add(const Wave& other, float at = 0, float volume = 1);
  /// Without its beginning: a loop starts once the filters have settled.
  Wave& Skip(float seconds);
  /// What stands over the end of a loop fades out at its beginning, which fades in: for noise, which stays as loud.
  Wave& Blend(float length);
  /// What stands over the end of a loop goes on at its beginning.
  Wave& Wrap(float length);

  /// At half the rate.
  Wave& Halve();

  std::vector<float> samples;
};

Wave operator+(Wave a, const Wave& b);
Wave operator*(Wave a, float volume);

/// The same seed gives the same noise.
Wave Noise(float seconds, uint64_t seed = 1);
/// A sine that glides to another pitch.
Wave Tone(float hertz, float seconds, float toHertz = 0);
/// Rich in overtones: strings and engines.
Wave Buzz(float hertz, float seconds, float toHertz = 0);

/// For what plays in the background, half the samples and far fewer steps of loudness do.
enum class Quality { Full, Background };

/// Adds the clip "Sounds/" + name. Its loudness is that of its loudest 400 ms, in LUFS: a rifle has -16, a step -25. A
/// sound file of that name below content/sounds/files/ takes its place.
void AddSound(ContentBuilder& content, const std::string& name, std::function<Wave()> make, float loudness);
/// The same for one that is heard again and again: its takes are played by turns. A file stands for all of them.
void AddTakes(ContentBuilder& content, const std::string& name, int count, std::function<Wave(int take)> make,
              float loudness);
/// The same for one that goes round: its end leads into its beginning.
void AddLoop(ContentBuilder& content, const std::string& name, std::function<Wave()> make, float loudness,
             Quality quality = Quality::Full);
/// Adds the clip "background_music/" + name, which goes round, for one ear or for two. Files lie below Music/.
void AddMusic(ContentBuilder& content, const std::string& name, std::function<std::vector<Wave>()> make,
              float loudness);
