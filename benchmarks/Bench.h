#pragma once

#include <functional>
#include <string>

/// One row of the table that `./bench` prints: what was measured, and the goal that it should not pass.
///
///   BENCH("a checked reference against a raw pointer", "x", 3) { return Ratio([&] { … }, [&] { … }); }
///   BENCH("loading a scene of 10,000 objects", "ms", 150) { return Milliseconds([&] { … }); }
///
/// The body runs inside a fresh game. A unit with "at least" before it turns the goal round; "LUFS" may lie 2 beside
/// it.
#define BENCH(name, unit, goal) BENCH_AS(name, unit, goal, __COUNTER__)
#define BENCH_AS(name, unit, goal, n) BENCH_AS2(name, unit, goal, n)
#define BENCH_AS2(name, unit, goal, n)                             \
  static double MeasureBench##n();                                 \
  static const Bench bench##n(name, unit, goal, &MeasureBench##n); \
  static double MeasureBench##n()

struct Bench {
  Bench(const char* name, const char* unit, double goal, double (*measure)());
  bool IsMetBy(double value, double goal) const;

  const char* name;
  const char* unit;
  double goal;
  double (*measure)();
  const Bench* next;
};

/// Processor time of all threads together, in the fastest of many runs: other programs on the machine hardly count.
double Milliseconds(const std::function<void()>& run);
/// Of a single run, where a second one would find things done already.
double MillisecondsOnce(const std::function<void()>& run);
/// What the whole program holds, with what the processor needs for drawing, but without files, which the system can
/// drop and read again.
double OwnMegabytes();
/// How many times longer the first takes than the second, measured in turns.
double Ratio(const std::function<void()>& run, const std::function<void()>& reference);
