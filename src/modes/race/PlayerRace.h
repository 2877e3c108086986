#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class PlayerBehavior;

/// How far a racer has come.
struct PlayerRace {
  Ref<PlayerBehavior> player;  // none once he has left
  int circleIndex = 0;         // laps behind him
  int checkPointIndex = 0;     // checkpoints behind him in this lap
  int prevLineIndex = 0;       // the next line across the track
  float timeEnded = 0;         // seconds since the start; 0 until he has finished
  Vector3 place;               // where he was seen last

  std::string idPlayer;  // by which he is known again after a broken link
  struct Passing {
    int circleIndex = 0, checkPointIndex = 0;
    float time = 0;
  } lastPassing;            // of a checkpoint or the finish, the last that is certain
  bool isOutdated = false;  // he or this game was away, and may have got further than is known
  struct Absence {
    Vector3 place;             // where he was when it began
    float begin = 0, end = 0;  // infinite as long as it lasts
  } absence;                   // the last one of him, or of this game

  explicit PlayerRace(PlayerBehavior& racer);
  void Reach(int laps, int checkPoint, float time);
};

/// A line of the list that ends a race.
struct RaceResult {
  std::string name;
  std::string idPlayer;
  float time = 0;  // 0 until he has finished
  bool mine = false;
};

/// A line across the track, by which all know who leads. Its points lie on the ground, in x and z.
struct RaceTrackPath {
  Vector2 center, p0, p1;
  int checkPointIndex = 0;  // how many checkpoints of the lap lie before it
};

/// A time as it is written in parts.
struct RaceClock {
  int minutes, seconds, hundredths;

  explicit RaceClock(float time);
};
