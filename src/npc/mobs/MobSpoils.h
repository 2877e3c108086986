#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "inventory/items/ItemBase.h"

class EnemyBehavior;

/// What the local player has of it when he kills somebody in the streets: pay at once, and by chance a box with what
/// the dead one had on him.
class MobSpoils : public Component {
 public:
  static constexpr float boxSeconds = 60;  // until it is gone

  void Wake() override;

 private:
  void OnKill(EnemyBehavior& enemy);
  static void Pay(const EnemyBehavior& enemy);
  static ItemList Pockets(const EnemyBehavior& enemy);
  static Routine LeaveBox(Vector3 place, ItemList items);
};
