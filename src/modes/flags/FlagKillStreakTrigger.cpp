/*
 * Counts down while the local player captures a control point and gives him a kill streak at each
 * zero. The point's enter and exit events maintain inTrigger, and IsCapturing combines it with the
 * point's state every frame.
 */
#include "modes/flags/FlagKillStreakTrigger.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "hud/scores/KillStreak.h"
#include "match/objectives/ControllablePoint.h"

DESCRIBE(FlagKillStreakTrigger, Component) {
  FIELD(killStreakDelay);
  FIELD(killStreakID).Required();
  FIELD(controllablePoint).Required();
}

void FlagKillStreakTrigger::Start() {
  controllablePoint->onPlayerEnter.Add(this, &FlagKillStreakTrigger::OnPlayerEnter);
  controllablePoint->onPlayerExit.Add(this, &FlagKillStreakTrigger::OnPlayerExit);
}

void FlagKillStreakTrigger::OnPlayerEnter(PlayerBehavior& player) {
  if (player.isMine()) inTrigger = true;
}

void FlagKillStreakTrigger::OnPlayerExit(PlayerBehavior& player) {
  if (player.isMine()) inTrigger = false;
}

bool FlagKillStreakTrigger::IsCapturing() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // The player is tested before his id is read, since there may be none.
  return inTrigger && !controllablePoint->IsCaptured() && controllablePoint->CaptureInProgress && me &&
         controllablePoint->Owner == me->GetIdParticipant();
}

void FlagKillStreakTrigger::Update() {
  if (IsCapturing()) currentKillStreakTimer -= Clock::FrameTime();
  else currentKillStreakTimer = killStreakDelay;
  // The delay has to be above 0, or this lets every frame through.
  if (currentKillStreakTimer > 0) return;
  currentKillStreakTimer = killStreakDelay;
  if (KillStreaksManager::instance) KillStreaksManager::instance->GiveUnitaryKillStreak(killStreakID);
}
