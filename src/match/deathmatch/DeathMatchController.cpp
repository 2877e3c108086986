/*
 * Runs a free-for-all match: it shows the match info, gives points for kills and reports
 * achievements at the end. Wake makes it the instance only in such a game and switches it off in
 * others. Kills made here add up until EndGame reports them.
 */
#include "match/deathmatch/DeathMatchController.h"

#include "backend/cloud/GameServicesWrapper.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/objectives/VictoryPointSource.h"
#include "net/maps/MatchSettings.h"

DESCRIBE(DeathMatchController, GameModeControllerBase) {}

thread_local Ref<DeathMatchController> DeathMatchController::instance;

void DeathMatchController::Wake() {
  if (!GameController::IsPlaying(GameTypes::FreeForAlls)) return SetEnabled(false);
  instance = this;
  GameModeControllerBase::Wake();
}

void DeathMatchController::OnEnable() {
  // Wake leaves instance alone in other modes, so a controller that is enabled there later is
  // switched off again.
  if (instance.Get() != this) SetEnabled(false);
}

Participant DeathMatchController::GetParticipant() const { return *PlayerBehavior::MyPlayer(); }

void DeathMatchController::StartGame() {
  if (GameInfoWindow::instance) GameInfoWindow::instance->ShowMechdropInfo(true);
}

void DeathMatchController::Restart() {
  LocalRound::Join();
  StartGame();
}

void DeathMatchController::KillPlayer(PlayerBehavior& killed, const Ref<PlayerBehavior>& killer) {
  // A death without a killer scores for nobody. The points go through the source on the killed
  // player's object, which must have one.
  if (killer) killed.object.Find<VictoryPointSource>()->AddPoints(*killer, PointsForKill(Team::None));
}

void DeathMatchController::EndGame(const Verdict& verdict) {
  GameModeControllerBase::EndGame(verdict);
  if (GameInfoWindow::instance) GameInfoWindow::instance->ShowMechdropInfo(true);
  ReportAchievements();
}

void DeathMatchController::ReportAchievements() {
  // The count is emptied as it is read, so a second end of the round reports nothing. Five kills
  // add 5 to each of the two achievements.
  const int kills = std::exchange(_achievementKills, 0);
  if (kills == 0) return;
  for (const char* achievement : {"deathmatch_kills_1", "deathmatch_kills_2"})
    GameServicesWrapper::IncrementAchievement(achievement, kills, [](bool) {});
}
