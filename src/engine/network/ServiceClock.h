#pragma once

#include <algorithm>
#include <vector>

/// The room server's clock, as far as it can be told from here.
class ServiceClock {
 public:
  /// An answer came: the question left and the answer arrived by the local clock, and the server read this in between.
  void Learn(double sent, double arrived, double serverTime);
  /// The time has come at least this far.
  void NotBefore(double serverTime) { _time = std::max(_time, serverTime); }
  /// Takes a new reading, which stands until the next one and is never behind the last.
  void Advance(double now);

  double Time() const { return _time; }
  /// In seconds. One late answer does not change it.
  double RoundTrip() const;

 private:
  struct Sample {
    double roundTrip;
    double ahead;  // of the local clock
  };
  std::vector<Sample> _samples;  // the last few; the quickest answer is the most exact
  double _ahead = 0;
  double _time = 0;
};
