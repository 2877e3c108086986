/*
 * Makes sounds by calculation and registers them as clips. A Wave is a row of samples at 44100 a
 * second: noise and tones fill it, then filters and envelopes change it in place and hand back the
 * same Wave, so calls chain and their order is heard. The Add functions put a maker into a
 * callback for the ContentBuilder. There, Make takes a sound file if one opens; otherwise it runs
 * the maker, and Write sets the volume and rounds to 16 bits. Packing the clip comes last either
 * way.
 */
#include "content/sounds/Wave.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Loudness.h"

namespace {

// 0.1 s gives 4410 samples; a negative time gives 0, so the result can serve as a size.
int SamplesIn(float seconds) { return std::max(Rounded(seconds * Wave::rate), 0); }

/// What one sample keeps of the last one, for a filter of that pitch.
float Memory(float hertz) { return std::exp(-2 * Pi * hertz / Wave::rate); }

/// How far a glide has turned at a moment, in rounds.
float Rounds(float hertz, float toHertz, float seconds, float time) {
  // Without a target the pitch stays: the second term below becomes 0.
  if (toHertz <= 0) toHertz = hertz;
  // The pitch summed up over time, since pitch times time would glide twice as far. From 90 to 50
  // Hz in 0.08 s: 7.2 - 1.6 = 5.6 rounds, as many as at the mean of 70 Hz.
  return hertz * time + (toHertz - hertz) * time * time / (2 * seconds);
}

}  // namespace

Wave::Wave(float seconds, const std::function<float(float)>& sample) {
  samples.resize(SamplesIn(seconds));
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = sample(static_cast<float>(i) / rate);
}

Wave& Wave::LowPass(float hertz) {
  const float memory = Memory(hertz);
  float last = 0;
  for (float& s : samples) s = last = s + (last - s) * memory;
  return *this;
}

Wave& Wave::HighPass(float hertz) {
  const float memory = Memory(hertz);
  float low = 0;
  for (float& s : samples) {
    // The low part is worked out before the sample changes, as it needs the unfiltered one.
    low = s + (low - s) * memory;
    s -= low;
  }
  return *this;
}

Wave& Wave::Ring(float hertz, float seconds) {
  // The ringing falls to 1/e in `seconds`, which must be above 0. A longer ring also gets a
  // smaller gain, as each sample adds to what still rings.
  const float keep = std::exp(-1 / (seconds * rate));
  const float turn = 2 * keep * std::cos(2 * Pi * hertz / rate);
  const float gain = (1 - keep) * 4;
  float one = 0, two = 0;
  for (float& s : samples) {
    const float now = s * gain + turn * one - keep * keep * two;
    two = std::exchange(one, now);
    s = now;
  }
  return *this;
}

Wave& Wave::Echo(float delay, float part) {
  const std::size_t back = SamplesIn(delay);
  // The sample further back already holds its own echo, so echoes repeat, each weaker by `part`:
  // 0.5, then 0.25. The wave does not grow, and what would come after its end is lost.
  for (std::size_t i = back; i < samples.size(); ++i) samples[i] += samples[i - back] * part;
  return *this;
}

Wave& Wave::Fade(float seconds) {
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] *= std::exp(-static_cast<float>(i) / rate / seconds);
  return *this;
}

Wave& Wave::Rise(float seconds) {
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] *= Clamp01(static_cast<float>(i) / rate / seconds);
  return *this;
}

Wave& Wave::Close(float seconds) {
  // A wave shorter than the fade is faded over its whole length. Counted from the end, the very
  // last sample becomes 0.
  const std::size_t count = std::min<std::size_t>(SamplesIn(seconds), samples.size());
  for (std::size_t i = 0; i < count; ++i)
    samples[samples.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(count);
  return *this;
}

Wave& Wave::Drive(float amount) {
  for (float& s : samples) s = std::tanh(s * amount);
  return *this;
}

Wave& Wave::operator*=(float volume) {
  for (float& s : samples) s *= volume;
  return *this;
}

Wave& Wave::Add(const Wave& other, float at, float volume) {
  const std::size_t start = SamplesIn(at);
  // New room is silent, so a late start leaves a gap; an empty Wave can thus delay a sound.
  samples.resize(std::max(samples.size(), start + other.samples.size()));
  for (std::size_t i = 0; i < other.samples.size(); ++i) samples[start + i] += other.samples[i] * volume;
  return *this;
}

Wave& Wave::Skip(float seconds) {
  // The wave has to be at least this long.
  samples.erase(samples.begin(), samples.begin() + SamplesIn(seconds));
  return *this;
}

Wave& Wave::Halve() {
  // Writing stays at or behind reading, so one buffer does. An odd last sample is dropped: 5
  // become 2.
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) samples[i / 2] = (samples[i] + samples[i + 1]) / 2;
  samples.resize(samples.size() / 2);
  return *this;
}

Wave& Wave::Blend(float length) {
  // The wave must be at least `length` long, or the subtraction wraps around.
  const std::size_t count = SamplesIn(length), over = samples.size() - count;
  for (std::size_t i = 0; i < over; ++i) {
    const float share = static_cast<float>(i) / static_cast<float>(over);
    // The squares of both shares add up to 1, which keeps the power of unrelated noise even. The
    // first sample is wholly the one that followed the loop's last, so the seam is smooth.
    samples[i] = samples[i] * std::sqrt(share) + samples[count + i] * std::sqrt(1 - share);
  }
  samples.resize(count);
  return *this;
}

Wave& Wave::Wrap(float length) {
  const std::size_t count = SamplesIn(length);
  // A long rest goes round more than once: in a loop of 100 samples, number 250 lands on 50. The
  // loop must not be empty.
  for (std::size_t i = count; i < samples.size(); ++i) samples[i % count] += samples[i];
  samples.resize(count);
  return *this;
}

Wave operator+(Wave a, const Wave& b) { return a.Add(b); }
Wave operator*(Wave a, float volume) { return a *= volume; }

Wave Noise(float seconds, uint64_t seed) {
  // Only the lower 32 bits of the seed count, as the shift drops the others.
  Random random(seed << 32);  // neighbours would have much in common
  return {seconds, [&](float) { return random.Range(-1.0f, 1.0f); }};
}

Wave Tone(float hertz, float seconds, float toHertz) {
  return {seconds, [=](float t) { return std::sin(2 * Pi * Rounds(hertz, toHertz, seconds, t)); }};
}

Wave Buzz(float hertz, float seconds, float toHertz) {
  return {seconds, [=](float t) {
            const float round = Repeat(Rounds(hertz, toHertz, seconds, t), 1);
            return 1 - 2 * round;
          }};
}

namespace {

bool TakeFile(AudioClip& clip, const std::string& name) {
  // The first kind that opens wins. Its loudness is left as it is.
  for (const char* kind : {".wav", ".ogg", ".flac", ".mp3"}) {
    std::ifstream file(Join("content/sounds/files/", name, kind), std::ios::binary);
    if (!file) continue;
    std::ostringstream bytes;
    bytes << file.rdbuf();
    clip.Decode(bytes.view());
    return true;
  }
  return false;
}

/// In turn, as a clip holds them.
std::vector<float> Mixed(const std::vector<Wave>& sides) {
  std::size_t count = 0;
  for (const Wave& side : sides) count = std::max(count, side.samples.size());
  std::vector<float> all(count * sides.size());
  for (std::size_t s = 0; s < sides.size(); ++s)
    for (std::size_t i = 0; i < sides[s].samples.size(); ++i) all[i * sides.size() + s] = sides[s].samples[i];
  return all;
}

void Write(AudioClip& clip, std::vector<Wave> sides, float loudness, Quality quality) {
  constexpr float highest = 0.95f;
  const bool isCoarse = quality == Quality::Background;
  if (isCoarse)
    for (Wave& side : sides) side.Halve();
  clip.rate = isCoarse ? Wave::rate / 2 : Wave::rate;
  clip.channels = static_cast<int>(sides.size());

  const std::vector<float> samples = Mixed(sides);
  // Not 0, so that silence can be divided by it.
  float peak = 1e-6f;
  for (const float s : samples) peak = std::max(peak, std::abs(s));
  // Decibels to a factor: wanted -16 and measured -22 gives 6 dB, about twice as loud.
  const float gain = std::pow(10.0f, (loudness - Loudness(samples, clip.channels, clip.rate)) / 20);
  // The peak limit wins, so a sound with sharp peaks can end up quieter than asked for.
  const float volume = std::min(gain, highest / peak);
  const int step = isCoarse ? 16 : 1;
  // Coarse samples are multiples of 16. The limit of 0.95 leaves room for rounding up: 31129
  // becomes 31136, still below 32767.
  for (const float s : samples)
    clip.samples.push_back(static_cast<int16_t>(Rounded(s * volume * INT16_MAX / step) * step));
}

void Make(AudioClip& clip, const std::string& file, const std::function<std::vector<Wave>()>& make, float loudness,
          Quality quality) {
  if (loudness >= 0) throw std::invalid_argument(Join("the sound ", file, " needs a loudness in LUFS, below 0"));
  if (!TakeFile(clip, file)) Write(clip, make(), loudness, quality);
  clip.Pack();
}

}  // namespace

void AddSound(ContentBuilder& content, const std::string& name, std::function<Wave()> make, float loudness) {
  AddLoop(content, name, [=] { return make().Close(); }, loudness);
}

void AddTakes(ContentBuilder& content, const std::string& name, int count, std::function<Wave(int take)> make,
              float loudness) {
  // The first take bears the plain name, the next ones "/2", "/3" and so on.
  const auto path = [=](int take) { return take == 0 ? "Sounds/" + name : Join("Sounds/", name, "/", take + 1); };
  for (int take = 0; take < count; ++take)
    content.AddBulk<AudioClip>(path(take), [=](AudioClip& clip) {
      Make(clip, name, [=] { return std::vector{make(take).Close()}; }, loudness, Quality::Full);
      // Only the first take knows the others, so loading the plain name is enough to reach all of
      // them.
      for (int other = 1; take == 0 && other < count; ++other)
        clip.otherTakes.push_back(Resources::Load<AudioClip>(path(other)));
    });
}

void AddLoop(ContentBuilder& content, const std::string& name, std::function<Wave()> make, float loudness,
             Quality quality) {
  content.AddBulk<AudioClip>("Sounds/" + name, [=](AudioClip& clip) {
    // No Close here: a fade at the end would be heard at each turn.
    Make(clip, name, [=] { return std::vector{make()}; }, loudness, quality);
  });
}

void AddMusic(ContentBuilder& content, const std::string& name, std::function<std::vector<Wave>()> make,
              float loudness) {
  content.AddBulk<AudioClip>("background_music/" + name, [=](AudioClip& clip) {
    Make(clip, "Music/" + name, make, loudness, Quality::Background);
  });
}
