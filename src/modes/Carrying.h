#pragma once

#include <optional>

#include "combatants/movement/TopSpeed.h"
#include "engine/maths/Vector.h"
#include "engine/network/Network.h"
#include "match/teams/SpawnPointChief.h"

/// How a player carries something that all fight for. Each game notes it as it hears of it: whoever takes it from him
/// as the master can lose his link just then, and the next one has to know as much.
struct Carrying {
  static constexpr double longest = 60;  // seconds, several times the way home

  Vector3 from;
  double since = Network::Time();
  std::optional<SpawnPoint> dropped{};  // he has died or left there, and may live again by now

  /// He keeps it from all others.
  bool IsTooLong() const { return Network::Time() > since + longest; }
  /// Nobody runs faster.
  bool CanHaveReached(Vector3 place, float within = 0) const {
    return Network::Time() >= since + (Distance(from, place) - within) / TopSpeedOnFoot;
  }
};
