#pragma once

#include "support/Tour.h"

/// Whoever has lived through anything is, in a calm moment, no different from one who has just come. Ada and Bob live
/// through random moments, then Cleo joins, and whatever sets them apart is told with the shortest sequence of moments
/// that still shows it. Nobody has to think of cases: a new mode needs a stage, and maybe moments of its own.
struct Story {
  Tour& tour;
  Player ada, bob;  // he has made the room
  Vector3 ground;
  std::optional<Player> cleo;  // where nobody may come later she is there, and lives through nothing
  std::optional<double> bobsLinkBroke = {};
};

/// Something that Ada does or that happens to her, in whatever state the moment before has left her. It may leave a key
/// held or a window open.
struct Moment {
  std::string name;
  std::function<void(Story&)> live;
};
using Moments = std::vector<Moment>;

/// Where they live.
struct Stage {
  TourStart start;
  /// Open, with room for all three and before them. No vehicle may stand there between two steps of the grid on which
  /// impressions have their places: the smallest push would change them.
  Vector3 ground;
  Moments moments;
  std::string rule = {};               // of content/match/Rules.cpp, for every round; else the master draws them
  bool hasMates = false;               // both have somebody in their teams
  std::function<void()> arrange = {};  // in each game, once they have come
  bool isClosed = false;               // once it has begun nobody comes
  std::vector<std::string> kept = {};  // sequences that have shown a fault
};

/// Whoever reads the results closes them, as each may wait for the others.
void PlayOnTogether(Tour& tour);

/// Of every mode.
Moments UsualMoments();
/// Those after which she need not come into the room anew.
Moments MomentsOfStayers();
Moments MomentsAtSea(Vector3 place);
Moments MomentsInRounds();
Moments MomentsInVehicles();
/// Where everybody drives from the start to the end.
Moments MomentsOfDrivers();
Moments operator+(Moments a, const Moments& b);

/// For the test of a mode; support/Sequences.h says how other sequences are played.
void LiveAsTwins(const Stage& stage);
