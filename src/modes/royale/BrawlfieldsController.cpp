#include "modes/royale/BrawlfieldsController.h"

#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "hud/status/ZoneIndicatorController.h"
#include "modes/zone/KillSphere.h"

DESCRIBE(BrawlfieldsController, CheckTimerBaseController) {
  FIELD(killSphere);
  FIELD(zoneIndicatorController);
  FIELD(gravityWithParachute);
}

thread_local Ref<BrawlfieldsController> BrawlfieldsController::instance;
thread_local Event<const MatchResultParams&> BrawlfieldsController::OnRoundEndResultParams;
thread_local int BrawlfieldsController::overrideMinPlayersCount = 0;
thread_local int BrawlfieldsController::overrideMinPartyCount = 0;

bool BrawlfieldsController::testModeRAVLO() { return settings::isTestScene; }

void BrawlfieldsController::Restart() {}
void BrawlfieldsController::StartTest() {}
void BrawlfieldsController::TestMode() {}
void BrawlfieldsController::RestartGame() {}
void BrawlfieldsController::ResultMatch() {}
void BrawlfieldsController::UpdateTeamInfo() {}
void BrawlfieldsController::StartGame() {}
