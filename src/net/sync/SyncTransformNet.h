#pragma once

#include <deque>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"
#include "engine/network/StateStream.h"

/// How a copy moves: along the owner's way in his time, or after him at an even rate, for what falls fast.
NAMED_ENUM(StateSync, Default = 0, Fast = 1);

/// Shows a character to the other players. Its owner sends where it is, 30 times a second; the copies remember that for
/// a while and walk the same way a moment later, so that late records make no one stumble. Whatever the link did, they
/// are back at that moment within a second.
class SyncTransformNet : public Component, public Streamed {
 public:
  /// Sent with every record: the copies are to jump to it. On a copy it is what came last.
  bool isTeleported = true;

  float speedFastSync = 2;    // shares of the way a second
  float _maxDiffTime = 0.8f;  // seconds; a copy that is further behind the newest record jumps to it
  int historyLengh = 30;
  float deltaEquals = 0.01f;         // degrees; below it nothing has turned,
  float deltaEqualsPos = 0.000001f;  // and below this squared distance nothing has moved

  void Start() override;
  void OnEnable() override;
  void Update() override;
  bool HasNews() override { return true; }
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

  void ChangeStateSync(StateSync state) { _currentStateSync = state; }

 protected:
  /// Whether the owner has just landed; the copies then go to that very point.
  virtual bool SendNeedAssignForcePosition() { return false; }
  /// Forgets what was going on: the copy stands still until something new comes.
  virtual void AssignDefaultParameters() { _isHitoryClear = true; }
  /// The next point of the way is where the owner landed, or any other.
  virtual void AssignForcePosition(Vector3 position) { _desiredPosition = position; }
  virtual void AssignPosition(Vector3 position) { _desiredPosition = position; }

  /// The newest record is that of the landing.
  void MarkLanding();

  bool isMine = false;
  Vector3 _desiredPosition;

 private:
  struct MovementHistoryEntry {
    Vector3 playerPos;
    Quaternion playerRot;
    double timeStamp = 0;  // of the clock that all players share
    bool isStampGround = false;
  };

  void AddNewSnapshot(const MovementHistoryEntry& snapshot);
  bool ChangesNothing(const MovementHistoryEntry& snapshot) const;
  void Rewrite(const MovementHistoryEntry& snapshot);
  double Pace() const;
  const MovementHistoryEntry* NextSnapshot() const;
  void GoToward(const MovementHistoryEntry& snapshot, float share);

  static constexpr double Never = -1e6;

  StateSync _currentStateSync = StateSync::Default;
  std::deque<MovementHistoryEntry> _movementHistory;  // the newest first
  bool _isHitoryClear = true;
  double _correctPlayerTime = Never;  // of the last record
  double _myTime = Never;             // the moment that the copy shows
  double _currentTimeJump = 0;        // the last landing that it has gone for
};
