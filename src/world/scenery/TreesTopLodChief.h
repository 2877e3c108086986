#pragma once

#include <vector>

#include "engine/core/Component.h"

/// Tree tops that are only for the view from the sky.
class TreeTopLodDisabler : public Component {
 public:
  void DisableTopLod();
};

/// Takes them away once the player of a battle royale has dropped low enough.
class TreesTopLodChief : public Component {
 public:
  std::vector<Ref<TreeTopLodDisabler>> arrayTreeTop;

  void Start() override;

 private:
  Routine WatchDrop();
};
