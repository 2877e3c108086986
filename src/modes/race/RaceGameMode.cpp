/*
 * Bridges the match's general mode interface and the race controller, which holds the state. The
 * player list is built from Racers, which takes the controller's results once the local player has
 * finished and the live players before that. GetPlayersList then filters those entries and numbers
 * them as panel rows. Several methods allow for a missing controller, but RestartRound needs one.
 */
#include "modes/race/RaceGameMode.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "modes/race/RaceController.h"
#include "net/connection/NetworkSession.h"

namespace {

std::string TimeText(float time) {
  if (time <= 0.1f) return "---";
  const RaceClock clock(time);
  const std::string text = Join(Padded(clock.seconds, 2), ".", clock.hundredths);
  return clock.minutes == 0 ? text : Join(Padded(clock.minutes, 2), ":", text);
}

/// Who still drives comes after all who have finished, as he lies now.
std::vector<RaceResult> Results(RaceController& race) {
  // Looks the racer up by id. One who has left has no player any more and gets INT_MAX, which puts
  // him last.
  const auto placeOf = [&](const RaceResult& racer) {
    for (const std::optional<PlayerRace>& one : race.playersRace)
      if (one && one->player && one->idPlayer == racer.idPlayer) return race.GetPlacePlayer(one->player);
    return INT_MAX;
  };
  std::vector<RaceResult> results = race.raceResult;
  // Entries before the first zero time keep their order; the rest is sorted by present place. With
  // no zero the range is empty and nothing moves.
  const auto driving = std::ranges::find(results, 0, &RaceResult::time);
  std::ranges::stable_sort(driving, results.end(), {}, placeOf);
  return results;
}

/// Before the finish all stand in the order in which they came.
std::vector<RaceResult> Racers() {
  const Ref<RaceController> race = RaceController::instance;
  if (race && race->gameIsEnded) return Results(*race);
  std::vector<RaceResult> racers;
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    racers.push_back({player->nick().empty() ? "Empty name in Props" : player->nick(), player->props->playerId, 0,
                      player->isMine()});
  return racers;
}

// The filter wants a live player while a row has just an id, so a racer who has left passes no
// filter.
bool IsAccepted(const DefaultGameMode::PlayerFilter& filter, const RaceResult& racer) {
  return std::ranges::any_of(GameController::Players(), [&](const Ref<PlayerBehavior>& player) {
    return player->props->playerId == racer.idPlayer && filter(*player);
  });
}

}  // namespace

void RaceGameMode::StartRound() {
  DefaultGameMode::StartRound();
  if (GameInfoWindow::instance) GameInfoWindow::instance->HideInterface();
}

void RaceGameMode::RestartRound() {
  RaceController& race = *RaceController::instance;
  // Read before Restart, so that it speaks of the race just driven and not of the new one.
  const bool isOver = race.gameIsEnded;
  race.Restart();
  if (isOver) NetworkSession::instance->JoinNextRoom(TypeGame::race);
}

/// Others may still race, and he has been paid.
bool RaceGameMode::TakesLatecomers() const {
  return !RaceController::instance || !RaceController::instance->gameIsEnded;
}

std::string RaceGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/race_over"); }

std::vector<PlayerInfoPanelParams> RaceGameMode::GetPlayersList(const PlayerFilter& filter) {
  const bool isOver = RaceController::instance && RaceController::instance->gameIsEnded;
  std::vector<PlayerInfoPanelParams> rows;
  for (const RaceResult& racer : Racers()) {
    if (filter && !IsAccepted(filter, racer)) continue;
    // The place counts the rows already accepted, so a filtered list also begins at 1 and has no
    // gaps.
    rows.push_back({.place = static_cast<int>(rows.size()) + 1,
                    .name = racer.name,
                    .state2 = isOver ? TimeText(racer.time) : "",
                    .playerId = racer.idPlayer,
                    .textColor = racer.mine ? RAVLOColors::Get("Player_Info_Panel_My_Player_Color") : Color{1, 1, 1, 1},
                    .netOwnerId = racer.mine ? NetPlayer::Me().Number() : 0});
  }
  return rows;
}

float RaceGameMode::TakeShare(double) { return RaceController::instance ? RaceController::instance->BreakOff() : 0; }
