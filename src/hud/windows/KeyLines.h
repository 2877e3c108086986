#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

/// What the keys do: of all lines those that hold where the player is. The lobby shows those of the city and the battle
/// royale.
class KeyLines : public Component {
 public:
  struct Line {
    Ref<SceneObject> object{};
    TypeGame games{};
    bool needsOthers = false;
  };
  std::vector<Line> lines;
  std::vector<Ref<SceneObject>> columns;  // the lines stand around the middle of each; one with a frame fits it to them
  float height = 0;                       // for the lines of a column, which move together where there are many

  void OnEnable() override;
};
