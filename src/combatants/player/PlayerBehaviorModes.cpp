// What game modes say through a player's view, since every device has one of it, and what they show on him.

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/Team.h"
#include "foundation/ZAVUtils.h"
#include "foundation/widgets/RAVLOColors.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/scores/KillStreak.h"
#include "hud/scores/MechdropUI.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "modes/boostball/BoostballCotroller.h"
#include "modes/flags/ZAVFlagController.h"
#include "modes/race/RaceController.h"
#include "modes/skyblock/SkyBlockController.h"
#include "net/sync/NetGroupManager.h"

// --- Score and place ---

void PlayerBehavior::BeginRound() {
  // Goes through the setter so that the tables, the counters and the listeners learn of the zero.
  SetPoints(0);
  SetRoundScore(0);
  // Puts the whole PlayerRound part back to its defaults, so a field added there is reset without
  // a change here.
  static_cast<PlayerRound&>(*this) = {};
}

// For this device's own player the streak manager holds the score that counts. The field serves
// for copies, and for him while there is no manager.
int PlayerBehavior::RoundScore() const {
  return isMine() && KillStreaksManager::instance ? KillStreaksManager::instance->roundScore : _roundScore;
}

// Written to both places, so RoundScore gives the same answer whether or not the manager is there.
void PlayerBehavior::SetRoundScore(int score) {
  _roundScore = score;
  if (isMine() && KillStreaksManager::instance) KillStreaksManager::instance->roundScore = score;
}

void PlayerBehavior::UpdateMyPlayerPlace() {
  // 0 means no place; it stays so in royale, or when he is not found in the ranking.
  myPlayerPlace = 0;
  if (GameController::IsPlaying(GameTypes::Royale)) return;
  const Ref<PlayerBehavior> me = MyPlayer();
  const Ref<GameInfoWindow> info = GameInfoWindow::instance;
  if (!me && info) info->mechdropUI->SetMyPlace(0);
  if (!me) return;

  std::vector<Ref<PlayerBehavior>> ranking;
  if (TDMManager::isTeamGameType()) {
    // In team modes he is ranked among his own side alone. The sort works on a copy and leaves the
    // shared list in its order.
    std::ranges::copy_if(GameController::instance->listPlayers, std::back_inserter(ranking),
                         [&](const Ref<PlayerBehavior>& p) { return p && (p == me || p->IsTeammate()); });
    ZAVUtils::BubbleSort(ranking, TeamExtensions::SortPlayersByRoundScore);
  } else {
    // Here the shared list itself is sorted, so whoever walks through listPlayers afterwards meets
    // the new order.
    ZAVUtils::BubbleSort(GameController::instance->listPlayers, TeamExtensions::SortPlayersByResult);
    ranking = GameController::instance->listPlayers;
  }
  const auto place = std::ranges::find(ranking, me);
  if (place == ranking.end()) return;
  // Places count from 1: the first in the ranking, at index 0, gets 1. It is written to this
  // device's player, whichever object the call was made on.
  me->myPlayerPlace = static_cast<int>(place - ranking.begin()) + 1;
  if (!info) return;
  info->mechdropUI->SetMyPlace(me->myPlayerPlace);
  info->tdmInfoUI->score->UpdatePlace(me->myPlayerPlace);
}

void PlayerBehavior::OnTeamChanged() {
  // The call comes for copies as well. Flag info and block colours depend on one's own team, so
  // they are renewed only when that one changes.
  const bool isMe = this == MyPlayer().Get();
  if (isMe && ZAVFlagController::instance) ZAVFlagController::instance->UpdateInfoForFlag();
  const Ref<GameInfoWindow> info = GameInfoWindow::instance;
  if (info && info->holder->IsActive() && TDMManager::isTeamGameType()) info->UpdateScrollForCurrentGameMode();
  if (isMe && SkyBlockController::instance) SkyBlockController::instance->UpdateColors();
  // Raised last, when the screens above already show the new team.
  OnTeamChange(*this);
}

// The two numbers are not needed: any change of group leads to a fresh check of the subscriptions.
void PlayerBehavior::ChangeGroupNet(int, int) {
  if (NetGroupManager::instance) NetGroupManager::instance->CheckPlayerSubscribe();
}

// --- Races ---

void PlayerBehavior::NotifyRaceEnded(float time) { netView()->Call("NotifyRaceEnded", To::All, nick(), time); }
// Laps, check points and progress go to the others alone, so the sender's own device has to record
// them itself. The end of the race goes to all, the sender included.
void PlayerBehavior::SendCircle(int number, float time) { RPC("CircleRPC", To::Others, number, time); }
void PlayerBehavior::SendCheckPoint(int number, float time) { RPC("CheckPointRPC", To::Others, number, time); }
void PlayerBehavior::SendProgress(int laps, int checkPoint, float time) {
  RPC("ProgressRPC", To::Others, laps, checkPoint, time);
}
// The master alone is asked. It gets the question on the asking player's object, so the answer,
// sent to all by SendRespawnIndex, can go through the same view.
void PlayerBehavior::AskRespawnIndex() { RPC("AskRespawnIndexRPC", To::Master); }
void PlayerBehavior::SendRespawnIndex(int index) { netView()->Call("RecieveRespawnIndexRPC", To::All, index); }

// The result is handed over with the name that was sent, next to the object it came through.
void PlayerBehavior::NotifyRaceEnded(const std::string& name, float time) {
  if (RaceController::instance) RaceController::instance->AddEndRaceResult(*this, name, time);
}
void PlayerBehavior::CircleRPC(int number, float time) {
  if (RaceController::instance) RaceController::instance->PlayerSetCircle(*this, number, time);
}
void PlayerBehavior::CheckPointRPC(int number, float time) {
  if (RaceController::instance) RaceController::instance->PlayerSetCheckPoint(*this, number, time);
}
void PlayerBehavior::ProgressRPC(int laps, int checkPoint, float time) {
  if (RaceController::instance) RaceController::instance->LearnProgress(*this, laps, checkPoint, time);
}
void PlayerBehavior::AskRespawnIndexRPC() {
  if (RaceController::instance) RaceController::instance->GetSpawnIndexForPlayer(*this);
}

void PlayerBehavior::RecieveRespawnIndexRPC(int index) {
  const Ref<RaceController> race = RaceController::instance;
  // Set even if there is no race controller here, so the flag tells just that the answer has come.
  if (isMine()) recieveRespawnIndex = true;
  if (race && isMine()) race->SetSpawnIndex(index);
  // The other devices note which place was given to whom. The master is left out, being the one
  // who was asked for the index.
  if (race && !Room::IsMaster()) race->SaveSpawnIndexPlayer(index, *this);
}

// --- Ball game ---

/// Who he is follows from whose call it is.
void PlayerBehavior::BoostballGoalRPC(int team, int /*playerId*/, const std::string& /*playerName*/, Vector3 place,
                                      const CallInfo& info) {
  // Keeps the low byte of the number as the team: 258 would become 2. The time is that of the
  // call, not of the local clock.
  if (BoostballCotroller::instance)
    BoostballCotroller::instance->OnGoal(static_cast<NetTeam>(team & 0xff), *this, place, info.time);
}

// --- Flags and creatures that he carries: blue on the own side, red on the other ---

void PlayerBehavior::SwitchFlag(bool isCarried) {
  RPC("SwitchFlag", To::Others, isCarried);
  ShowFlag(isCarried);
}

// Others also see a marker with the creature's picture over the carrier; on his own device there
// is just the flag. Side 1 is coloured as allies, 2 as opponents.
void PlayerBehavior::SwitchFlag(bool isCarried, const std::string& nameSprite) {
  if (!isMine()) PointerPlayer(_localTeam == TDMManager::MyTeam() ? 1 : 2, "CritterraIcpn_" + nameSprite, isCarried);
  ShowFlag(isCarried);
}

// Shows one flag or neither. The side is judged by this device's team, so the same carrier may be
// blue here and red elsewhere.
void PlayerBehavior::ShowFlag(bool isCarried) {
  const bool isOwnSide = _localTeam == TDMManager::MyTeam();
  blueFlag->SetActive(isCarried && isOwnSide);
  redFlag->SetActive(isCarried && !isOwnSide);
}

// Whether he carries is read from the flags themselves: either one being on means yes. After a
// change of team a blue one thus turns red, and somebody without a flag stays without.
void PlayerBehavior::CorrectFlagAfterChangeTeam() {
  for (const Ref<PlayerBehavior>& player : GameController::instance->listPlayers)
    if (player) player->ShowFlag(player->blueFlag->IsActiveSelf() || player->redFlag->IsActiveSelf());
}

void PlayerBehavior::PointerPlayer(int team, const std::string& nameSprite, bool showPointer) {
  const Ref<PointerController> pointers = PointerController::instance;
  if (!pointers) return;
  // The old marker goes first, also when nothing is to be shown, so markers do not pile up. The
  // field is emptied in the same step and keeps no removed marker.
  pointers->RemovePointer(std::exchange(_pointer, nullptr));
  if (!showPointer) return;
  _pointer = pointers->AddPointer(_pointerIndicator, {.iconSpriteName = nameSprite,
                                                      .multiplePointersOnTarget = true,
                                                      .drawArrow = false,
                                                      .color = RAVLOColors::Get(team == 1 ? "Allies" : "Opponents")});
}
