/*
 * Estimates the server's time: Learn keeps the offset of the quickest of the last ten answers, and
 * Advance adds it to the local time.
 */
#include "engine/network/ServiceClock.h"

#include <algorithm>

void ServiceClock::Learn(double sent, double arrived, double serverTime) {
  constexpr std::size_t mostSamples = 10;
  constexpr double restartSeconds = 1;  // so far off is only the clock of another server
  const double roundTrip = std::max(0.0, arrived - sent);
  // Taken as read halfway: sent 10, arrived 10.2 and server 50 give 50.1 - 10.2, so 39.9 ahead.
  const double ahead = serverTime + roundTrip / 2 - arrived;
  // Clears the time too, or the maximum in Advance would hold on to the old server's later time.
  if (!_samples.empty() && std::abs(ahead - _ahead) > roundTrip / 2 + restartSeconds) *this = {};

  if (_samples.size() == mostSamples) _samples.erase(_samples.begin());
  _samples.push_back({roundTrip, ahead});
  _ahead = std::ranges::min_element(_samples, {}, &Sample::roundTrip)->ahead;
}

double ServiceClock::RoundTrip() const {
  constexpr std::size_t recent = 5;
  std::vector<double> last;
  for (std::size_t i = _samples.size() - std::min(_samples.size(), recent); i < _samples.size(); ++i)
    last.push_back(_samples[i].roundTrip);
  if (last.empty()) return 0;
  const auto middle = last.begin() + last.size() / 2;
  std::ranges::nth_element(last, middle);
  return *middle;
}

void ServiceClock::Advance(double now) {
  if (!_samples.empty()) _time = std::max(_time, now + _ahead);
}
