/*
 * Repaints player outlines when an event may have changed how they should look. The kill camera
 * gives the killer a colour of his own, and switching it off brings back the usual one, chosen by
 * the game mode. Team and party changes, revival and the end of immortality lead to the same
 * SetColor.
 */
#include "combatants/looks/OutlineShaderController.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/KillCameraController.h"
#include "engine/core/content/Describe.h"
#include "match/GameController.h"
#include "social/party/PartyManager.h"

DESCRIBE(OutlineShaderController, Component) {}

void OutlineShaderController::Wake() {
  KillCameraController::OnSwitchOn.Add(this, &OutlineShaderController::SetColorKiller);
  KillCameraController::OnSwitchOff.Add(this, [this](const Ref<PlayerBehavior>& player) {
    if (player) SetUsualColor(*player);
  });
  PlayerBehavior::OnChangeIsDead.Add(this, [this](PlayerBehavior& player) {
    if (!player.isDead()) SetUsualColor(player);
  });
  PlayerBehavior::OnChangeIsImmortal.Add(this, [this](PlayerBehavior& player) {
    if (!player.IsImmortal()) SetUsualColor(player);
  });
  PlayerBehavior::OnTeamChange.Add(this, &OutlineShaderController::SetColorTeam);
  PartyManager::OnPartyChange.Add(this, &OutlineShaderController::SetColorParty);
}

void OutlineShaderController::SetColorKiller(const Ref<PlayerBehavior>& player) {
  if (player) player->playerOutlineShader()->SetColors(TypePlayer::killer, false);
}

void OutlineShaderController::SetUsualColor(PlayerBehavior& player) {
  if (GameController::IsPlaying(TypeGame::Brawlfields)) SetColorParty(player);
  else SetColorTeam(player);
}

void OutlineShaderController::SetColor(PlayerBehavior& player, TypePlayer mate, TypePlayer enemy) {
  if (&player != PlayerBehavior::MyPlayer().Get())
    return player.playerOutlineShader()->SetColors(player.IsTeammate() ? mate : enemy, true);
  // What the others are depends on the local player, so a change of his repaints them all. The
  // call goes one level deep, since each of them takes the branch above; leaving himself out keeps
  // it from calling itself without end.
  for (const Ref<PlayerBehavior>& other : GameController::instance->listPlayers)
    if (other && other.Get() != &player) SetColor(*other, mate, enemy);
}
