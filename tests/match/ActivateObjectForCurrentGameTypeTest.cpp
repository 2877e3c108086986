#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "match/GameController.h"
#include "match/rounds/ActivateObjectForCurrentGameType.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"

GAME_TEST(ActivateObjectForCurrentGameType, ThePortHasBannersOnlyForTeams) {
  OpenCatalogue();
  Scenes::Load("pvp6_port");
  Steps(2);
  ActivateObjectForCurrentGameType& parts = *Scenes::Find<ActivateObjectForCurrentGameType>();
  const SceneObject& banners = *parts._listActivateObject.at(0).arrayActivateObject.at(0);
  EXPECT_FALSE(banners.IsActive());
  GameController::instance->curTypeGame = TypeGame::TDM;
  parts.Wake();
  EXPECT_TRUE(banners.IsActive());
}
