#include "hud/scores/PointsHeading.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/localisation/LocalisedLabel.h"
#include "foundation/TypeGame.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathmatchGameMode.h"
#include "match/deathmatch/TDMManager.h"

DESCRIBE(PointsHeading, Component) {}

void PointsHeading::OnEnable() {
  const bool isForFlag = !TDMManager::isTeamGameType() && DeathmatchGameMode::IsForFlags();
  object.Find<LocalisedLabel>()->SetTerm(GameController::IsPlaying(TypeGame::Boostball) ? "Ball/Goals"
                                         : isForFlag                                    ? "Hud/Flag"
                                                                                        : "Hud/Kills");
}
