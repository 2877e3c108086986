/*
 * Feeds the HUD from the wait for players to the landing. PlaneController calls
 * AltitudeIndicator::Show when the local player jumps; from then on Update moves the marker,
 * offers or forces the parachute, and switches the indicator off once he neither falls nor glides.
 * The button components only pass clicks on to the plane or the info window, and CountPlayerRavlo
 * adds the number still missing to the inherited count.
 */
#include "modes/royale/JumpHud.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlaneController.h"
#include "net/matchmaking/CompanySeeker.h"

DESCRIBE(AltitudeIndicator, Component) {
  FIELD(playerSpeed).Required();
  FIELD(altitudeMarker).Required();
  FIELD(startBar).Required();
  FIELD(endBar).Required();
  FIELD(playerInFreefallIcon).Required();
  FIELD(playerInParachuteIcon).Required();
  FIELD(highEnableParachuteButton);
  FIELD(highForceParachuteStage);
}

DESCRIBE(ButtonGetOutPlane, Component) { OPERATION(OnClick); }

DESCRIBE(ButtonPlayAlone, Component) {
  FIELD(button).Required();
  OPERATION(OnClick);
}

DESCRIBE(CountPlayerRavlo, CountPlayers) { FIELD(_labelWaitPlayer).Required(); }

// --- AltitudeIndicator ---

void AltitudeIndicator::Show() {
  const Ref<SceneObject> shown = GameTopWindow::instance ? GameTopWindow::instance->altitudeIndicator : nullptr;
  if (shown) shown->Find<AltitudeIndicator>()->EnableWatchHigh(true);
}

void AltitudeIndicator::EnableWatchHigh(bool isOn) {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // The greater of both heights is taken, so that the marker does not begin above the top of the
  // bar when the player is higher than the plane's start.
  startHeigh = std::max(PlaneController::instance->planeAltitude, player ? player->object.Position().y : 0);
  object.SetActive(isOn);
}

void AltitudeIndicator::Update() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  if (!player->isFreeFalling && !player->inParachute) return object.SetActive(false);  // landed, or dead
  const float height = player->object.Position().y;
  playerSpeed->text = Fill(ScriptLocalization::Get("Hud/Speed"), {ToText(Rounded(player->GetCurrentVerticalSpeed()))});
  const Vector3 start = startBar->LocalPosition(), way = endBar->LocalPosition() - start;
  // From a start at 500, a height of 125 puts the marker three quarters of the way down. Without a
  // start height it sits at the end, which also avoids a division by zero.
  altitudeMarker->SetLocalPosition(start + way * (1 - (startHeigh > 0 ? height / startHeigh : 0)));

  // Asked anew in each frame, so the button also goes once he no longer falls freely. With the
  // default heights he may choose for himself between 260 and 110; below that the next line opens
  // the parachute for him.
  ShowParachuteButton(player->isFreeFalling && height <= highEnableParachuteButton);
  if (player->isFreeFalling && height <= highForceParachuteStage) player->ParachuteStage(true);
  playerInFreefallIcon->SetActive(!player->inParachute);
  playerInParachuteIcon->SetActive(player->inParachute);
}

// The button belongs to the top window, not to this object, and would otherwise stay behind.
void AltitudeIndicator::OnDisable() { ShowParachuteButton(false); }

void AltitudeIndicator::ShowParachuteButton(bool isShown) {
  if (GameTopWindow::instance) SetShown(GameTopWindow::instance->butParachuteStage, isShown);
}

// --- The others ---

void ButtonGetOutPlane::OnClick() { PlaneController::instance->GetOutFromPlane(); }

void ButtonPlayAlone::OnClick() { GameInfoWindow::instance->PlayAlone(); }

void ButtonPlayAlone::Update() { button->SetActive(CompanySeeker::instance->HasFoundNobody()); }

void CountPlayerRavlo::UpdateCountPlayers(int countPlayer, int maxPlayer) {
  CountPlayers::UpdateCountPlayers(countPlayer, maxPlayer);
  const Ref<BrawlfieldsController> match = BrawlfieldsController::instance;
  if (!match) return;
  // The larger gap counts. With a minimum of 10, 7 players and 2 mates on their way, 3 are
  // missing; with 9 players it is 2, for the mates. A full room gives a negative first number, so
  // the mates alone decide.
  const int missing = std::max(match->GetMinPlayerCount() - static_cast<int>(GameController::Players().size()),
                               match->CountMatesOnTheirWay());
  SetShown(_labelWaitPlayer, missing > 0);
  _labelWaitPlayer->text = Fill(ScriptLocalization::Get("Common/lb_palyersforstart"), {ToText(missing)});
}
