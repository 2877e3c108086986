#pragma once

#include "combatants/looks/PlayerOutlineShader.h"

/// Keeps the outlines of all players at what they are to the one who plays here.
class OutlineShaderController : public Component {
 public:
  void Wake() override;

  void SetColorKiller(const Ref<PlayerBehavior>& player);
  /// Mate or enemy. After a change of the local player all others are new.
  void SetColorTeam(PlayerBehavior& player) { SetColor(player, TypePlayer::team, TypePlayer::enemy); }
  void SetColorParty(PlayerBehavior& player) { SetColor(player, TypePlayer::party, TypePlayer::enemyInRAVLO); }

 private:
  /// By teams, or in a battle royale by parties.
  void SetUsualColor(PlayerBehavior& player);
  static void SetColor(PlayerBehavior& player, TypePlayer mate, TypePlayer enemy);
};
