/*
 * Cuts the samples into Hann windows that overlap by three quarters, transforms each one, and sums
 * their power into triangular bands evenly spaced in mel. TimbreOf then sets the bands against
 * their total in decibels, and Apart compares two such results.
 */
#include "benchmarks/Timbre.h"

#include <cmath>
#include <complex>
#include <numbers>
#include <vector>

namespace {

using Spectrum = std::vector<std::complex<float>>;

// Radix-2 FFT in place. The length must be a power of two, since halving an odd length would drop
// its last value.
void Transform(Spectrum& wave) {
  const std::size_t half = wave.size() / 2;
  if (half == 0) return;
  Spectrum even(half), odd(half);
  for (std::size_t i = 0; i < half; ++i) even[i] = wave[2 * i], odd[i] = wave[2 * i + 1];
  Transform(even);
  Transform(odd);
  for (std::size_t i = 0; i < half; ++i) {
    const auto turned = std::polar(1.0f, -std::numbers::pi_v<float> * i / half) * odd[i];
    wave[i] = even[i] + turned;
    wave[i + half] = even[i] - turned;
  }
}

/// Ears find the steps of this scale equally wide.
float Mel(float hertz) { return 2595 * std::log10(1 + hertz / 700); }

}  // namespace

Timbre TimbreOf(std::span<const float> samples, int rate) {
  constexpr std::size_t window = 1024, step = window / 4;
  constexpr float lowest = 80, highest = 12000;  // hertz
  Timbre bands{};
  const float width = (Mel(highest) - Mel(lowest)) / (bands.size() + 1);
  for (std::size_t start = 0; start + window <= samples.size(); start += step) {
    Spectrum wave(window);
    for (std::size_t i = 0; i < window; ++i)
      wave[i] = samples[start + i] * (0.5f - 0.5f * std::cos(2 * std::numbers::pi_v<float> * i / window));
    Transform(wave);
    for (std::size_t i = 1; i < window / 2; ++i) {
      // Place 2.25 gives 0.75 of the power to band 2 and 0.25 to band 3.
      const float place = (Mel(static_cast<float>(i * rate) / window) - Mel(lowest)) / width - 1;
      for (std::size_t band = 0; band < bands.size(); ++band)
        bands[band] += std::norm(wave[i]) * std::max(1 - std::abs(place - band), 0.0f);
    }
  }
  // Keeps silence, or fewer than 1,024 samples, from dividing by zero: each band then ends at 10 *
  // log10(0.001) = -30.
  float whole = 1e-12f;
  for (const float power : bands) whole += power;
  for (float& power : bands) power = 10 * std::log10(power / whole + 0.001f);
  return bands;
}

float Apart(const Timbre& a, const Timbre& b) {
  float sum = 0;
  for (std::size_t i = 0; i < a.size(); ++i) sum += std::abs(a[i] - b[i]);
  return sum / a.size();
}
