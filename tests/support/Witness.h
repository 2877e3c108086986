#pragma once

#include "support/TestMatch.h"

/// What the second of two games shows of the first one's player, over links like those of phones: with 30 ms of jitter,
/// and 2 % of all messages lost. Each measurement goes on for so many seconds, and answers what it was on average.
class Witness : public TestMatch {
 public:
  /// Seconds from each game to the server and back.
  explicit Witness(double roundTrip);

  /// He runs in a circle. Seconds since he was where he is seen.
  double RunnerIsLate(double seconds);
  /// He drives about. Metres between his car and what is seen of it.
  double CarIsApart(double seconds);
  /// He knocks a ball about between walls.
  double BallIsApart(double seconds);

 private:
  double Average(double seconds, const std::function<double()>& step);
  double Apart(int view);
  void Drive();
  void Knock();

  bool _hasCar = false, _hasBall = false;
};
