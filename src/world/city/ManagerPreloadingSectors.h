#pragma once

#include "engine/core/Component.h"

/// Loads the parts of a large level around the player. The match begins when the first ones are there.
// STAND-IN: no sectors are loaded; the match begins at once
class ManagerPreloadingSectors : public Component {
 public:
  static thread_local Ref<ManagerPreloadingSectors> thisScript;

  bool isFirstLoading = true;

  /// Begins the first loading.
  void StartCheck();

  void Wake() override { thisScript = this; }
};
