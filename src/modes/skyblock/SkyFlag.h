#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetPlayer.h"

/// A place of a team that the player here touches by standing in it.
class SkyPlace : public Component {
 public:
  NetTeam team = NetTeam::none;

  /// Again and again: in the master's game he may not have arrived yet, or somebody else has been faster.
  void OnTriggerStay(Collider& other) override;

 protected:
  virtual void Touch() = 0;

 private:
  double _nextTouch = 0;
};

/// Where a team's block stands, which the others come to steal.
class SkyFlag : public SkyPlace {
 public:
  static thread_local Event<NetTeam> OnFlagCollision;

  Ref<SceneObject> flagObject;

  /// Whether the block of that team stands in its place.
  void SwitchFlag(NetTeam t, bool val);

  void Start() override;

 protected:
  void Touch() override;

 private:
  double _heldHereAt = -Infinity;
};

/// Where a team takes the blocks that it has stolen.
class SkyFlagDropZone : public SkyPlace {
 public:
  static thread_local Event<NetTeam> OnDropZoneCollision;

  void Start() override;

 protected:
  void Touch() override { OnDropZoneCollision(team); }
};
