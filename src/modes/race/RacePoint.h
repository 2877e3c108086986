#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class PlayerBehavior;

/// One passing of a checkpoint or of the finish line.
struct RaceCheckpointPlayer {
  std::string name;
  float time = 0;  // seconds since the start
  bool isLocal = false;
  int circleIndex = 0;
  std::string playerId;  // names may be alike
};

/// What a car has to drive through. Only the next one of the local player's is switched on.
class RacePoint : public Component {
 public:
  static thread_local Event<RacePoint&, const RaceCheckpointPlayer&> OnPassed;

  /// In the order in which they became known.
  const std::vector<RaceCheckpointPlayer>& CheckpointPassTime() const { return _checkpointPassTime; }
  void AddTimeForPlayer(const PlayerBehavior& player, float time);
  void Forget() { _checkpointPassTime.clear(); }

  void OnTriggerEnter(Collider& other) override;

 private:
  virtual void Pass() = 0;

  std::vector<RaceCheckpointPlayer> _checkpointPassTime;
};

class RaceCheckPoint : public RacePoint {
 private:
  void Pass() override;
};

class RaceFinish : public RacePoint {
 private:
  void Pass() override;
};
