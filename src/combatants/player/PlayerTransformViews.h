#pragma once

#include "engine/network/TransformView.h"

class PlayerBehavior;

/// Lighter ways than `PlayerTransformNet` to stream a character: its pose, and little else. Matches need more of him.

/// With its jumps, which the copies show from the take-off to the landing.
class NetTransformViewCustomForPlayer : public TransformView {
 public:
  float timeJump = 0.8f;  // no jump is shown for longer

  void Wake() override;
  void Update() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  void SyncEndJump();

  Ref<PlayerBehavior> _player;
  bool _isJumpingLocal = false;  // as the last record said
  bool _isEndJump = true;
  float currentTimeJump = 0;
};

/// With the pitch of its owner's view.
class ZAVNetTransformView : public TransformView {
 public:
  float yCameraAngle = 0;  // degrees, 0 to 360
  bool inParom = false;    // he stands on a ferry

  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;
};
