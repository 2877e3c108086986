#pragma once

#include "net/sync/SyncTransformNet.h"

class DataPacker;
class PlayerBehavior;
class ThirdPersonController;
enum class PlayerState : int;

/// A player's state stream: where he is, and with it all that changes all the time: health, stance, points, where he
/// looks. His own copy writes it; the others take it over. They also show his jumps, from the take-off to the very
/// point where he landed.
class PlayerTransformNet : public SyncTransformNet {
 public:
  Ref<PlayerBehavior> player;  // on the same object, like the next one, if left empty
  Ref<ThirdPersonController> _thirdPersonController;

  /// How far down he looks: -90 to 90 degrees.
  float yCameraAngle = 0;
  /// Counts respawns and revivals.
  int incrementHealth = 0;

  float timeJump = 1.5f;  // a jump is not shown longer than that
  float deltaY = 0.01f;   // so near, the landing point is reached

  void Wake() override;
  void Start() override;
  void Update() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 protected:
  bool SendNeedAssignForcePosition() override;
  void AssignDefaultParameters() override;
  void AssignForcePosition(Vector3 position) override;
  void AssignPosition(Vector3 position) override;

 private:
  int Pitch() const;
  bool HasFired(const PlayerBehavior& me);
  void ReadPlayer(DataPacker& packed, double time);
  void ShowStance(PlayerState stance);
  void EndJump();

  bool _isJumpingLocal = false;   // mine: is in the air. A copy: he is, as he says
  bool _isJumpingGlobal = false;  // a copy has taken off
  bool _isEndJump = true;         // and shows no jump any more
  bool _isWaitEndJump = false;    // goes to the landing point, whatever else comes
  float currentTimeJump = 0;
  double _lastStateTime = 0, _stateTimeBefore = 0;
};
