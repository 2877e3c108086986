#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class PlayerBehavior;

/// Knows which players have their chests near it. It looks every now and then, and needs no collider.
class NimbrelPlayerTrigger : public Component {
 public:
  float radius = 3;
  float refreshTimeStap = 0.5f;

  Event<PlayerBehavior&> onPlayerEnterTrigger;
  Event<PlayerBehavior&> onPlayerExitTrigger;  // not of who is destroyed, nor when it is switched off
  Event<> onRefresh;
  std::vector<Ref<PlayerBehavior>> playersInTrigger;  // in order of entry

  bool Contains(const PlayerBehavior& player) const;
  virtual void OnRefresh();

  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine Refreshing();
};
