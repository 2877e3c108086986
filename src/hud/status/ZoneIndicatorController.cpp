/*
 * Each late frame while watching, it reads the kill sphere of the running match and redraws the
 * bar and the timer from it. Nothing is stored between frames but two flags: whether it is
 * watching, and whether the current move has been announced. Stopping clears both and hides the
 * indicator.
 */
#include "hud/status/ZoneIndicatorController.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/TypeGame.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/GameController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/zone/KillSphere.h"

DESCRIBE(ZoneIndicatorController, Component) {
  FIELD(zoneIndicatorGameObject).Required();
  FIELD(timerUntillMoveUnsafeSphere).Required();
  FIELD(playerIndicator).Required();
  FIELD(unsafeZoneIndicator).Required();
  FIELD(safeZoneIndicator).Required();
  FIELD(unsafeBar).Required();
}

void ZoneIndicatorController::Wake() {
  if (!GameController::IsPlaying(TypeGame::Brawlfields)) object.SetActive(false);
  StopWatchZoneIndicator();
}

void ZoneIndicatorController::StopWatchZoneIndicator() {
  _isWatching = _hasToldOfMove = false;
  zoneIndicatorGameObject->SetActive(false);
}

void ZoneIndicatorController::LateUpdate() {
  const Ref<BrawlfieldsController> match = BrawlfieldsController::instance;
  if (!_isWatching || !match || !match->killSphere) return;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Set anew each frame, so the indicator goes away while there is no local player or he is still
  // in the sky, and comes back by itself.
  zoneIndicatorGameObject->SetActive(me && !me->IsInTheSky());
  ShowPlaces(*match->killSphere);
  ShowTime(*match->killSphere);
}

void ZoneIndicatorController::ShowPlaces(const KillSphere& zone) {
  const float whole = zone.distanceUnsafeToSafeThroughtPlayer, left = zone.currentDistancePlayerToSafezone;
  // A negative distance puts him at the safe end. With 50 left of 200 he stands at 0.75, and a
  // whole of zero puts him at the unsafe end.
  const float place = left < 0 ? 1 : whole > 0 ? Clamp01(1 - left / whole) : 0;
  Place(place);
  unsafeBar->fillAmount = whole > 0 ? Clamp01(1 - zone.currentDistanceUnsafeToSafezone / whole) : 0;

  constexpr float near = 0.1f;
  // With him at 0.75, a bar at 0.7 blinks and one at 0.6 doesn't. A bar that has passed him blinks
  // too, but at the safe end it stays steady.
  const bool isAtThePlayer = place < 1 && place - unsafeBar->fillAmount < near;
  // Swings between 0.3 and 1.
  unsafeBar->color.a = isAtThePlayer ? 0.65f + 0.35f * static_cast<float>(std::sin(10 * Clock::GameTime())) : 1;
}

void ZoneIndicatorController::Place(float share) {
  playerIndicator->SetPosition(Lerp(unsafeZoneIndicator->Position(), safeZoneIndicator->Position(), share));
}

void ZoneIndicatorController::ShowTime(const KillSphere& zone) {
  const LogicSphere state = zone.ReturnCurrentLogicStage();
  const bool isMoving = state == LogicSphere::Start || state == LogicSphere::Finish;
  timerUntillMoveUnsafeSphere->text = isMoving ? "!" : ZAVUtils::ConvertSecondsToTime(zone.currentTimer);
  // The exchange has to come first: it records the state every frame, so a move is announced once
  // and the next one again after a pause.
  if (std::exchange(_hasToldOfMove, isMoving) || !isMoving || !GameplayNotificationController::instance) return;
  GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Common/sphereStartNow"), 0,
                                                               TypeOfNotification::Default);
}
