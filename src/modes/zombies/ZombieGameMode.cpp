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
  const int missing =
      settings::GetSettings(GameType())->minPlayerToStart - static_cast<int>(GameController::Players().size());
  return missing < 1 ? ScriptLocalization::Get("Game_Common/zombie_begin_soon")
                     : Fill(ScriptLocalization::Get("Game_Common/zombie_start"), {ToText(missing)});
}

std::string ZombieGameMode::EndGameModeTitle() const { return ScriptLocalization::Get("Game_Common/zombie_over"); }

float ZombieGameMode::GetTimeForRespawn(Team team) const {
  const float least = TDMGameMode::GetTimeForRespawn(team);
  const Ref<ZombieController>& infection = ZombieController::instance;
  if (!infection) return least;
  const ZombieSettings& settings = *ZombieSettings::Instance();
  const int zombies = infection->CountTeam(Team::One), humans = std::max(1, infection->CountTeam(Team::Two));
  const float odds = static_cast<float>(zombies) / static_cast<float>(humans);
  return std::max(least, std::min(settings.respawnByOdds * odds, settings.longestRespawn));
}

Ref<MatchSettings> ZombieGameMode::GetMatchSettings() const {
  return ZombieController::instance ? ZombieController::instance->matchSettings : TDMGameMode::GetMatchSettings();
}
