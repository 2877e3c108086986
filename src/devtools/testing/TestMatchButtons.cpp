/*
 * Starts a test match from the lobby, and sets how many players and parties a battle royale needs.
 * The choices live in static fields of BrawlfieldsController, not here, so the marks are read back
 * from them after each choice and whenever the component is enabled.
 */
#include "devtools/testing/TestMatchButtons.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(BtnTestScene, Component) { OPERATION(OnClick); }

DESCRIBE(TestCaseController, Component) {
  FIELD(playersCount_15_Chek).Required();
  FIELD(playersCount_30_Chek).Required();
  FIELD(partyCount_2_Chek).Required();
  OPERATION(SelectPlayersCount_15);
  OPERATION(SelectPlayersCount_30);
  OPERATION(SelectPartyCount_2);
}

void BtnTestScene::OnClick() {
  if (!controllerMenu::thisScript) return;  // it leads out of the lobby alone
  // Set before joining, since the objects of the test scene read it, ZoneLimitationForTestMode as
  // early as in Wake.
  settings::isTestScene = true;
  NetworkSession::instance->JoinRandomRoom(TypeGame::TestScene, scene);
}

void TestCaseController::SelectPlayers(int count) {
  BrawlfieldsController::overrideMinPlayersCount = count;
  ShowChoice();
}

void TestCaseController::SelectPartyCount_2() {
  int& parties = BrawlfieldsController::overrideMinPartyCount;
  // A switch: the first press turns 0 into 2, the second turns 2 back into 0.
  parties = parties == 2 ? 0 : 2;
  ShowChoice();
}

/// A battle royale that has begun has used it up.
void TestCaseController::ShowChoice() {
  playersCount_15_Chek->SetActive(BrawlfieldsController::overrideMinPlayersCount == 15);
  playersCount_30_Chek->SetActive(BrawlfieldsController::overrideMinPlayersCount == 30);
  partyCount_2_Chek->SetActive(BrawlfieldsController::overrideMinPartyCount == 2);
}
