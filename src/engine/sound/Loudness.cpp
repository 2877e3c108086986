/*
 * Measures how loud a sound is at its loudest 0.4 seconds, in decibels. Each channel passes
 * through two filters, the squares are added up over the channels, and a running sum finds the
 * strongest window.
 */
#include "engine/sound/Loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>
#include <vector>

namespace {

/// Of the second order. Its figures are those of the usual measure of loudness, for any rate.
class Filter {
 public:
  static Filter Shelf(double rate) {
    const double turn = std::tan(std::numbers::pi * 1681.974451 / rate), high = std::pow(10, 3.999843854 / 20);
    const double middle = std::pow(high, 0.4996667742), width = turn / 0.7071752369;
    return {width, turn, high + middle * width + turn * turn, 2 * (turn * turn - high),
            high - middle * width + turn * turn};
  }
  static Filter HighPass(double rate) {
    const double turn = std::tan(std::numbers::pi * 38.13547088 / rate), width = turn / 0.5003270373;
    // The constructor divides by this same value, which leaves 1, -2 and 1 as input factors. They
    // add up to 0, so a constant offset fades out.
    const double whole = 1 + width + turn * turn;
    return {width, turn, whole, -2 * whole, whole};
  }

  double operator()(double in) {
    const double out = _in[0] * in + _in[1] * _x1 + _in[2] * _x2 - _out[0] * _y1 - _out[1] * _y2;
    _x2 = std::exchange(_x1, in), _y2 = std::exchange(_y1, out);
    return out;
  }

 private:
  Filter(double width, double turn, double in0, double in1, double in2) {
    const double whole = 1 + width + turn * turn;
    _in[0] = in0 / whole, _in[1] = in1 / whole, _in[2] = in2 / whole;
    _out[0] = 2 * (turn * turn - 1) / whole, _out[1] = (1 - width + turn * turn) / whole;
  }

  double _in[3], _out[2];
  double _x1 = 0, _x2 = 0, _y1 = 0, _y2 = 0;
};

}  // namespace

float Loudness(std::span<const float> samples, int channels, int rate) {
  std::vector<double> power(samples.size() / channels);
  for (int channel = 0; channel < channels; ++channel) {
    // New filters for each channel, since they remember the last two values and would carry one
    // channel into the next.
    Filter shelf = Filter::Shelf(rate), highPass = Filter::HighPass(rate);
    for (std::size_t i = 0; i < power.size(); ++i) {
      // Channels take turns in the samples: in stereo, frame 3 of channel 1 is sample 7.
      const double heard = highPass(shelf(samples[i * channels + channel]));
      power[i] += heard * heard;
    }
  }
  const std::size_t window = 2 * rate / 5;
  // The small start value keeps the logarithm finite: silence at a rate of 48000 gives about
  // -163.5.
  double sum = 0, loudest = 1e-12;
  for (std::size_t i = 0; i < power.size(); ++i) {
    // The value that leaves the window is taken off again. A sound shorter than the window is
    // still divided by its full length, so it counts as quieter.
    sum += power[i] - (i >= window ? power[i - window] : 0);
    loudest = std::max(loudest, sum);
  }
  return static_cast<float>(10 * std::log10(loudest / static_cast<double>(window)) - 0.691);
}
