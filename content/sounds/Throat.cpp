/*
 * Computes a voice sample by sample: pulses of the throat plus breath noise go through five
 * resonances in a row, while pitch, mouth and loudness glide between the given points. The phase
 * and the resonances carry state from one sample to the next, so the samples must be computed once
 * each and in order of time.
 */
#include "content/sounds/Throat.h"

#include <array>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"

namespace {

/// Rings at a pitch that may move while it does.
class Resonance {
 public:
  // Each output mixes the input with the last two outputs. The factor on the input lets a steady
  // value pass unchanged, whatever the pitch; a greater width makes the ringing die sooner.
  float Pass(float in, float hertz, float width) {
    const float keep = std::exp(-Pi * width / Wave::rate);
    const float turn = 2 * keep * std::cos(2 * Pi * hertz / Wave::rate), fall = -keep * keep;
    const float out = (1 - turn - fall) * in + turn * _last + fall * _before;
    _before = std::exchange(_last, out);
    return out;
  }

 private:
  float _last = 0, _before = 0;
};

Mouth Glide(const Mouth& a, const Mouth& b, float share) {
  return {Lerp(a.first, b.first, share), Lerp(a.second, b.second, share), Lerp(a.third, b.third, share)};
}

// Points must be there and sorted by time. Before the first and after the last, the nearest one
// holds.
VoicePoint Between(const std::vector<VoicePoint>& points, float time) {
  // Finds the first point later than `time`, so a.at <= time < b.at and the division below never
  // meets a zero, even if two points share a time.
  const auto next = std::ranges::upper_bound(points, time, {}, &VoicePoint::at);
  if (next == points.begin()) return points.front();
  if (next == points.end()) return points.back();
  const VoicePoint &a = *std::prev(next), &b = *next;
  // Eases in and out, so nothing bends sharply at a point: a quarter of the way gives a share of
  // 0.156.
  const float way = (time - a.at) / (b.at - a.at), share = way * way * (3 - 2 * way);
  return {time, Lerp(a.pitch, b.pitch, share), Glide(a.mouth, b.mouth, share), Lerp(a.voice, b.voice, share),
          Lerp(a.breath, b.breath, share)};
}

/// How the air is pushed while the throat opens and, at the end, snaps shut: this snap is the voice.
float Push(float phase) {
  constexpr float openFor = 0.6f;
  const float open = phase / openFor;
  // Rises to 1/3 at phase 0.2, crosses zero at 0.4, sinks to -1 just before 0.6 and jumps back to
  // 0.
  return open < 1 ? 2 * open - 3 * open * open : 0;
}

}  // namespace

Wave Utter(const Throat& throat, const std::vector<VoicePoint>& points, uint64_t seed) {
  Random chance(seed);
  std::array<Resonance, 5> head;
  float phase = 0, pace = 1, strength = 1;
  Wave voice(points.back().at, [&](float time) {
    const VoicePoint now = Between(points, time);
    phase += throat.hertz * now.pitch * pace / Wave::rate;
    if (phase >= 1) {
      // Keeps the remainder, so the pitch is not rounded to whole samples.
      phase -= 1;
      pace = chance.Range(1 - throat.rough, 1 + throat.rough);
      // Holds for a whole beat. Roughness above 0.25 could make it negative and turn the beat
      // upside down.
      strength = chance.Range(1 - 4 * throat.rough, 1.0f);
    }
    // 0.6 is openFor in Push: breath is weaker while the throat is shut. Change both together.
    const float air = chance.Range(-1.0f, 1.0f) * throat.breath * now.breath * (phase < 0.6f ? 1 : 0.4f);
    const std::array<std::pair<float, float>, 5> rings = {
        {{now.mouth.first, 110}, {now.mouth.second, 120}, {now.mouth.third, 170}, {3500, 300}, {4700, 600}}};
    float sound = now.voice * strength * Push(phase) + air;
    for (std::size_t i = 0; i < rings.size(); ++i)
      sound = head[i].Pass(sound, rings[i].first * throat.height, rings[i].second);
    return sound;
  });
  // Who shouts is heard far, and from small speakers.
  return voice + Wave(voice).HighPass(3000) * 6;
}
