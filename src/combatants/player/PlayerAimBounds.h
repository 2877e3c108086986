#pragma once

#include <vector>

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"

class BoxCollider;

/// The boxes that stand for a character's body when others aim at him, as his stance is now. They are only measured,
/// and stay switched off.
class PlayerAimBounds : public Component {
 public:
  struct ColliderSetting {
    PlayerState state = PlayerState::Stand;
    Ref<BoxCollider> boxCollider;
  };

  // A stance without a box keeps the one before.
  std::vector<ColliderSetting> coliderStateSettings;
  std::vector<ColliderSetting> _coliderStateSettingsForAutoFire;

  Ref<BoxCollider> aimCollider, aimColliderForAutoFire;

  void Wake() override;
  void ChangeStateEventHandler(PlayerState state);
};
