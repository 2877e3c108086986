/*
 * Bends the team deathmatch rules for play against zombies, and further for an infection, which
 * counts as on while ZombieController has an instance. The overrides that differ between the two
 * ways test that instance first; the two titles do not. No state is kept here: each answer is read
 * afresh from the controller, the player list or the settings.
 */
#include "modes/zombies/ZombieGameMode.h"

#include <algorithm>

#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/ZombieController.h"
#include "modes/zombies/ZombieSettings.h"
#include "net/maps/MatchSettings.h"

bool ZombieGameMode::CanStartNow() const {
  const Ref<ZombieController>& infection = ZombieController::instance;
  // The team rules must agree in both ways to play. An infection also waits for its final start,
  // though a round that is already running lets it through as well.
  return TDMGameMode::CanStartNow() &&
         (!infection || infection->start->gameIsFinalStarted || RoomTimer::IsRoundRunning());
}

bool ZombieGameMode::DoesDrawCount() const { return bool(ZombieController::instance); }

void ZombieGameMode::RestartRound() {
  TDMGameMode::RestartRound();
  RestartTeamMatch();
  if (!ZombieController::instance) return;
  LocalRound::Join();
  ZombieController::instance->Join();
}

std::string ZombieGameMode::GameModeTitle() const {
  // The cast keeps the subtraction signed: with a minimum of 4, 3 players give 1 missing, while 6
  // give -2, which also reads as beginning soon.
  const int missing =
      settings::GetSettings(GameType())->minPlayerToStart - static_cast<int>(GameController::Players().size());
  return missing < 1 ? ScriptLocalization::Get("Game_Common/zombie_begin_soon")
                     : Fill(ScriptLocalization::Get("Game_Common/zombie_start"), {ToText(missing)});
}

std::string ZombieGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/zombie_over"); }

float ZombieGameMode::GetTimeForRespawn(Team team) const {
  const std::vector<float>& times = ZombieSettings::Instance()->playersToRespawnTime;
  const Ref<ZombieController>& infection = ZombieController::instance;
  if (!infection || times.empty()) return TDMGameMode::GetTimeForRespawn(team);
  const int players = infection->CountTeam(Team::One) + infection->CountTeam(Team::Two);
  // The first entry is for one player. With three entries, 5 players take the third and 0 players
  // the first. An empty list has to be turned away above, or the clamp would have an upper bound
  // below its lower one.
  return times[std::clamp(players, 1, static_cast<int>(times.size())) - 1];
}

Ref<MatchSettings> ZombieGameMode::GetMatchSettings() const {
  return ZombieController::instance ? ZombieController::instance->matchSettings : TDMGameMode::GetMatchSettings();
}
