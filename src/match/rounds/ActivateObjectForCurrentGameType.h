#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "foundation/TypeGame.h"

struct ObjectForTypeGame {
  std::vector<Ref<SceneObject>> arrayActivateObject;
  TypeGame typeGame{};
};

/// Switches on the parts of a level that belong to the game type being played, and the others off.
class ActivateObjectForCurrentGameType : public Component {
 public:
  std::vector<ObjectForTypeGame> _listActivateObject;  // of two that name an object, the later decides

  void Wake() override;
};
