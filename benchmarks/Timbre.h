#pragma once

#include <array>
#include <span>

/// How a sound is spread over the pitches, as ears divide them: decibels in each band, whatever its loudness. What lies
/// 30 below the whole sound is not heard beside it.
using Timbre = std::array<float, 24>;

/// The samples are of one channel.
Timbre TimbreOf(std::span<const float> samples, int rate);
/// Decibels, on average.
float Apart(const Timbre& a, const Timbre& b);
