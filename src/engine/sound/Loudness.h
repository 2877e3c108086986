#pragma once

#include <span>

/// Of the loudest 400 ms, in LUFS: as ears weigh it, which lifts what is bright and leaves out what is very low. The
/// samples lie between -1 and 1, of all channels in turn.
float Loudness(std::span<const float> samples, int channels, int rate);
