/*
 * Chooses by the type of the game which controller runs the match, and adds it to its own object
 * on waking. The branches exclude one another: free for all is asked first, then team battles,
 * then zombies, and a type that fits none of them adds nothing.
 */
#include "match/deathmatch/GameTypeStategy.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/robbers/CopsRobbersSettings.h"
#include "modes/zombies/ZombieController.h"
#include "modes/zombies/ZombieManager.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(GameTypeStategy, Component) {
  wakeOrder(-90);  // right after the match, so that all others find the controller
}

/// Offline, but with rounds.
static bool IsTraining() {
  return settings::offlineMode() &&
         NetworkSession::GetCustomProperties<TypeGame>(TypeCustomProperties::TypeGame) == TypeGame::deathmath;
}

void GameTypeStategy::Wake() {
  if (GameController::IsPlaying(GameTypes::FreeForAlls)) {
    object.Add<DeathMatchController>();
    if (IsTraining()) Copy(*Resources::Load<SceneObject>("Enemies/TrainingOpponents"), {.name = "opponents"});
  } else if (GameController::IsPlaying(GameTypes::TeamBattles)) {
    TDMManager& battle = object.Add<TDMManager>();
    // Other team battles keep the default, Team::None.
    if (GameController::IsPlaying(TypeGame::CopsAndRobbers)) battle.winnerOfTies = CopsRobbersSettings::cops;
  } else if (GameController::IsPlaying(TypeGame::Zombie) && !Scenes::Find<ZombieController>()) {
    // A ZombieController that is already in the scene keeps this one from being added.
    object.Add<ZombieManager>();
  }
}
