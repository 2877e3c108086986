#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;

/// Keeps the outlines of all players at what they are to the one who plays here.
// STAND-IN: a first form, which knows mates, enemies and the killer alone
class OutlineShaderController : public Component {
 public:
  void Wake() override;

  void SetColorKiller(const Ref<PlayerBehavior>& player);
  /// Mate or enemy. Dead and immortal enemies keep their own colours; after a change of the local player all are new.
  void SetColorTeam(PlayerBehavior& player);

 private:
  void OnKillerLeft(const Ref<PlayerBehavior>& player);
};
