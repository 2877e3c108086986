#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/physics/Layers.h"

class PlayerBehavior;
class WorldText;

/// The name above another player's head, as long as the head is in sight.
// STAND-IN: a first name plate, with the name alone
class PlayerNick : public Component {
 public:
  Ref<WorldText> textField;
  LayerMask mask = Layers::None;  // what hides a head
  float maxDistance = 80;

  /// Shows the plate.
  void SetLable(PlayerBehavior& player);
  void LateUpdate() override;

 private:
  bool IsHeadInSight(Vector3 eye) const;

  Ref<PlayerBehavior> player;
};
