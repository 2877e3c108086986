#pragma once

#include <string>
#include <vector>

#include "combatants/looks/WearableGraphicType.h"
#include "engine/core/Component.h"

class PlayerBehavior;
class WearableGraphicManager;
struct WearableGraphicConfig;

/// The owner of a character says in his properties what he wears. His copies look there every second, and dress alike.
class WearableGraphicSynchronize : public Component {
 public:
  struct CustomGraphicConfig {
    WearableGraphicType type = WearableGraphicType::backBag;
    std::string customGraphicLinks;  // empty hides the slot
  };

  Ref<PlayerBehavior> player;
  Ref<WearableGraphicManager> wearableGraphicManager;
  /// What his enemies see in these slots, whatever he wears; not in a zombie match.
  std::vector<CustomGraphicConfig> _zombieMercenaryConfig;

  void SetToProps(const WearableGraphicConfig& slot);
  void SetAllToProps();
  /// What this device is to show in that slot; empty for nothing.
  std::string GetID(WearableGraphicType type) const;

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override { _following.Stop(); }

 private:
  Routine FollowOwner();
  std::string Published(std::string_view key) const;

  RoutineHandle _following;
};
