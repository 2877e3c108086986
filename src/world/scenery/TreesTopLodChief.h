#pragma once

#include <vector>

#include "engine/core/Component.h"

/// Tree tops that are only for the view from the sky.
// STAND-IN: the map of the battle royale is to hold it
class TreeTopLodDisabler : public Component {
 public:
  void DisableTopLod();
};

/// Takes them away once the player of a battle royale has dropped low enough.
// STAND-IN: the map of the battle royale is to hold it
class TreesTopLodChief : public Component {
 public:
  std::vector<Ref<TreeTopLodDisabler>> arrayTreeTop;

  void Start() override;

 private:
  Routine WatchDrop();
};
