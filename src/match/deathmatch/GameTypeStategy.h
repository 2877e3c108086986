#pragma once

#include "engine/core/Component.h"

/// Adds the controller of the game type to its object, which has a view of the scene.
class GameTypeStategy : public Component {
 public:
  void Wake() override;
};
