#pragma once

#include <limits>
#include <utility>

/// Notices that the machine has slept, of which it tells no window: the device's clock went on, the steady one did not.
class SleepWatch {
 public:
  /// Whether it has since the last call.
  bool HasSlept(double deviceTime, double steadyTime) {
    constexpr double shortest = 10;  // seconds; connections outlive less
    const double lead = deviceTime - steadyTime;
    return lead - std::exchange(_lead, lead) > shortest;
  }

 private:
  double _lead = std::numeric_limits<double>::infinity();
};
