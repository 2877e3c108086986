#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class PlayerBehavior;
class TrafficCar;

/// Where streets meet.
struct TrafficCrossing {
  Vector3 place;
  std::vector<int> next;  // the crossings at the other ends of its streets
};

/// Along a street from one crossing to another, and whither from there.
struct TrafficWay {
  int from = 0, to = 0, onward = 0;
};

/// The streets that the cars of the city's people drive in, and those cars. Each player's game drives those that it
/// owns, which are the master's until somebody takes one: it brings them to where players are, and lets nobody see how.
class Traffic : public Component {
 public:
  /// None in a level without.
  static thread_local Ref<Traffic> instance;

  std::vector<TrafficCrossing> crossings;
  std::vector<Ref<TrafficCar>> cars;
  float lane = 2;                      // from the middle of a street to that of its right lane
  float nearest = 30, farthest = 110;  // from a player, where they appear
  float goneBeyond = 150;

  void Wake() override { instance = this; }
  void Start() override;

  Vector3 Direction(const TrafficWay& way) const;
  /// Where the lanes of its two streets meet.
  Vector3 Corner(const TrafficWay& way) const;
  /// On its right lane, that far before the corner.
  Vector3 Before(const TrafficWay& way, float metres) const;
  /// At random from the second crossing on, but not back.
  TrafficWay WithOnward(int from, int to) const;
  /// Of who stands there and looks that way.
  TrafficWay WayAt(Vector3 place, Vector3 forward) const;

 private:
  Routine KeepMoving();
  void ListenToNearOnes() const;
  bool IsGone(const std::vector<Ref<PlayerBehavior>>& players, const TrafficCar& car) const;
  void ClearTheWay(const std::vector<Ref<PlayerBehavior>>& players, TrafficCar& car) const;
  void BringTo(const std::vector<Ref<PlayerBehavior>>& players, TrafficCar& car, bool hasJustCome);
};
