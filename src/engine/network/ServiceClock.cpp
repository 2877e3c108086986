#include "engine/network/ServiceClock.h"

#include <algorithm>

void ServiceClock::Learn(double sent, double arrived, double serverTime) {
  constexpr std::size_t mostSamples = 10;
  constexpr double restartSeconds = 1;  // so far off is only the clock of another server
  const double roundTrip = std::max(0.0, arrived - sent);
  const double ahead = serverTime + roundTrip / 2 - arrived;
  if (!_samples.empty() && std::abs(ahead - _ahead) > roundTrip / 2 + restartSeconds) *this = {};

  _roundTrip = _samples.empty() ? roundTrip : _roundTrip + (roundTrip - _roundTrip) / 4;
  if (_samples.size() == mostSamples) _samples.erase(_samples.begin());
  _samples.push_back({roundTrip, ahead});
  _ahead = std::ranges::min_element(_samples, {}, &Sample::roundTrip)->ahead;
}

void ServiceClock::Advance(double now) {
  if (!_samples.empty()) _time = std::max(_time, now + _ahead);
}
