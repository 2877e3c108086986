#include "combatants/looks/OutlineShaderController.h"

#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"

DESCRIBE(OutlineShaderController, Component) {}

void OutlineShaderController::Wake() {
  PlayerBehavior::OnChangeIsDead.Add(this, &OutlineShaderController::SetColorTeam);
  PlayerBehavior::OnChangeIsImmortal.Add(this, &OutlineShaderController::SetColorTeam);
  PlayerBehavior::OnTeamChange.Add(this, &OutlineShaderController::SetColorTeam);
  KillCameraController::OnSwitchOn.Add(this, &OutlineShaderController::SetColorKiller);
  KillCameraController::OnSwitchOff.Add(this, &OutlineShaderController::OnKillerLeft);
}

void OutlineShaderController::SetColorKiller(const Ref<PlayerBehavior>& player) {
  if (player && player->playerOutlineShader()) player->playerOutlineShader()->SetColors(TypePlayer::killer, false);
}

void OutlineShaderController::OnKillerLeft(const Ref<PlayerBehavior>& player) {
  if (player) SetColorTeam(*player);
}

void OutlineShaderController::SetColorTeam(PlayerBehavior& player) {
  if (&player == PlayerBehavior::MyPlayer().Get()) {
    for (const Ref<PlayerBehavior>& other : GameController::instance->listPlayers)
      if (other && other.Get() != &player) SetColorTeam(*other);
    return;
  }
  if (player.isDead() || player.IsImmortal() || !player.playerOutlineShader()) return;
  const bool isRoyale = GameController::IsPlaying(TypeGame::Brawlfields);
  const TypePlayer mate = isRoyale ? TypePlayer::party : TypePlayer::team;
  const TypePlayer enemy = isRoyale ? TypePlayer::enemyInRAVLO : TypePlayer::enemy;
  player.playerOutlineShader()->SetColors(player.IsTeammate() ? mate : enemy, true);
}
