#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/network/NetPlayer.h"

/// A team's block, which the others come to steal.
class SkyFlag : public Component {
 public:
  static thread_local Event<NetTeam> OnFlagCollision;  // the player here has touched that team's

  NetTeam team = NetTeam::none;
  Ref<SceneObject> flagObject;

  /// Whether the block of that team stands in its place. Who is there when it comes back touches it anew.
  void SwitchFlag(NetTeam t, bool val);

  void Start() override;
  void OnTriggerEnter(Collider& other) override;
};

/// Where a team takes the blocks that it has stolen.
class SkyFlagDropZone : public Component {
 public:
  static thread_local Event<NetTeam> OnDropZoneCollision;

  NetTeam team = NetTeam::none;

  void Start() override;
  void OnTriggerEnter(Collider& other) override;
};
