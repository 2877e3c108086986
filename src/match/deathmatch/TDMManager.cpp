/*
 * Runs a match of two sides on each client. Wake registers the manager and ties it to the player's
 * death, respawn and change of team. From then on a death starts a loop that feeds the spectator
 * camera with living mates, and a respawn stops it and notes the side he came down for. Team
 * points are kept in the room's properties, where only the master adds them up.
 */
#include "match/deathmatch/TDMManager.h"

#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Room.h"
#include "foundation/ZAVExtensions.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/objectives/VictoryPointSource.h"
#include "match/rounds/RoomTimer.h"
#include "match/rounds/Verdict.h"
#include "match/teams/TeamController.h"
#include "net/maps/MatchSettings.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(TDMManager, GameModeControllerBase) { FIELD(teamController); }

thread_local Ref<TDMManager> TDMManager::instance;
thread_local Team TDMManager::_myTeam = Team::None;

bool TDMManager::isTeamGameType() {
  // Without a GameController the answer is no, so it can be asked before a match exists.
  return GameController::instance && (ZAVExtensions::IsTeamType(GameController::instance->curTypeGame) ||
                                      GameController::IsPlaying(GameTypes::TeamBattles));
}

void TDMManager::SetStartPVP(bool hasStarted) {
  NetPlayer::Me().Set(std::string(PlayerPropsKeys::startPVP), hasStarted);
  // His own copy is set along with the network property, so both say the same here.
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->props->startPVP = hasStarted;
}

void TDMManager::Wake() {
  // In a game of another type it turns itself off before it registers or subscribes to anything.
  if (!GameController::IsPlaying(GameType())) return SetEnabled(false);
  instance = this;
  if (!teamController) teamController = object.Add<TeamController>();
  if (const Ref<NetView> view = object.Find<NetView>()) view->streamed.push_back(teamController);
  PlayerBehavior::OnDeadMyPlayer.Add(this, &TDMManager::UpdateSpectatorTargetsStart);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, &TDMManager::UpdateSpectatorTargetsStop);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, [this] { _teamInLife = PlayerBehavior::MyPlayer()->localTeam(); });
  PlayerBehavior::OnTeamChange.Add(this, &TDMManager::GoToOwnSide);
  GameModeControllerBase::Wake();
}

void TDMManager::OnEnable() {
  // Only the registered manager may be on; another one that gets enabled goes off again.
  if (instance.Get() != this) SetEnabled(false);
}

/// Teams may be drawn anew while players wait for a round: he would begin it among those who are now his enemies.
void TDMManager::GoToOwnSide(PlayerBehavior& player) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (&player != me.Get() || me->localTeam() == Team::None || me->isDead() || !me->canRespawnNow) return;
  // If he came down for Team::One and is now in Team::Two, he spawns afresh. Before his first
  // respawn nothing is noted, and he stays where he is.
  if (_teamInLife && _teamInLife != me->localTeam()) me->FirstSpawn(0);
}

// --- A round ---

bool TDMManager::TimerIsStarted() const { return roomTimer->TimerIsStarted(); }

void TDMManager::Restart() { LocalRound::Join(); }

void TDMManager::KillPlayer(PlayerBehavior& killed, Team team) {
  // The points go through the source on the one who was killed, but to the given team. A death
  // that no team has caused scores nothing.
  if (team != Team::None) killed.object.Find<VictoryPointSource>()->AddPoints(MatchTeam{team}, PointsForKill(team));
}

void TDMManager::AddTeamPoints(Team team, int value) {
  if (!Room::IsMaster()) return;
  // Added in 64 bits and then limited, since an int would overflow: 2147483640 + 10 is stored as
  // 2147483647.
  const int64_t sum = int64_t{Room::Get<int>(ToText(team))} + value;
  Room::Set(ToText(team), static_cast<int>(std::clamp<int64_t>(sum, INT32_MIN, INT32_MAX)));
}

void TDMManager::SetPlayerPoint(NetPlayer& player, int value) { player.Set("score", value); }

void TDMManager::ShowResult(const Verdict& verdict) const {
  if (GameInfoWindow::instance) GameInfoWindow::instance->ShowResult(verdict.MyResult().matchResult);
}

/// Whoever reads late must not put those into other teams who play the next round already.
void TDMManager::Close() {
  if (!RoomTimer::RoomSaysStarted()) teamController->DrawAnew();
}

// --- Watching the mates ---

void TDMManager::UpdateSpectatorTargetsStart() {
  // The loop has no end of its own, so an earlier one must stop first, or two would run side by
  // side.
  _spectatorTargets.Stop();
  _spectatorTargets = StartRoutine(UpdateSpectatorTargets());
}

Routine TDMManager::UpdateSpectatorTargets() {
  for (;;) {
    const Ref<SpectatorController>& spectator = SpectatorController::instance;
    if (spectator && spectator->IsActiveMode()) spectator->UpdateCameraTargets(MatesInPlay());
    // The list is built anew twice a second, because mates die and return while he watches.
    co_await Seconds(0.5);
  }
}

std::vector<Ref<PlayerBehavior>> TDMManager::MatesInPlay() const {
  constexpr float parked = 500;
  std::vector<Ref<PlayerBehavior>> mates = GameController::Players();
  std::erase_if(mates, [&](const Ref<PlayerBehavior>& player) {
    // Parked players are told by their height alone: at 499 one is still in play, at 500 no
    // longer.
    return !teamController->IsMyTeamMate(*player) || player->isDead() || player->object.Position().y >= parked;
  });
  return mates;
}
