/*
 * Opens the port level and checks that its banners are hidden at first and shown in TDM.
 */
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "match/rounds/ActivateObjectForCurrentGameType.h"
#include "support/TestMatch.h"

GAME_TEST(ActivateObjectForCurrentGameType, ThePortHasBannersOnlyForTeams) {
  OpenLevel("pvp6_port");
  ActivateObjectForCurrentGameType& parts = *Scenes::Find<ActivateObjectForCurrentGameType>();
  const SceneObject& banners = *parts._listActivateObject.at(0).arrayActivateObject.at(0);
  EXPECT_FALSE(banners.IsActive());
  GameController::instance->curTypeGame = TypeGame::TDM;
  // The mode was changed after the level had opened, so the choice has to be made again by hand.
  parts.Wake();
  EXPECT_TRUE(banners.IsActive());
}
