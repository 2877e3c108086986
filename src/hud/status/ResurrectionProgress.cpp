/*
 * Runs the widget of one revival from offer to finish. Init stores the downed player and the time,
 * StartRessuraction fills the bar with a tween, and each tween step refreshes the seconds until
 * Complete asks the local player to finish. Hide returns everything to the idle state, and Update
 * calls it as soon as the revival no longer applies. The button only passes the request to the
 * local player and doesn't start the countdown itself.
 */
#include "hud/status/ResurrectionProgress.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/markers/PointerController.h"

DESCRIBE(ResurrectionProgress, Component) {
  FIELD(startRessuractionButton).Required();
  FIELD(resurrectioningTimer).Required();
  FIELD(resurrectionProgressBar).Required();
  FIELD(playerPositionOffset);
  OPERATION(StartRessuractionButtonPressed);
}

thread_local Ref<ResurrectionProgress> ResurrectionProgress::instance;

void ResurrectionProgress::Wake() {
  instance = this;
  Hide();
}

// Any countdown still running is stopped first. The player must be stored before Place, which
// reads his position; setting that position outright keeps the widget from gliding in from its
// last spot.
void ResurrectionProgress::Init(PlayerBehavior& downed, float time) {
  StopRessuraction();
  resurrectioningPlayer = downed;
  ressuractionTime = time;
  resurrectioningTimer->text.clear();
  startRessuractionButton->SetActive(!downed.isMine());
  object.SetLocalPosition(Place());
  object.SetActive(true);
}

void ResurrectionProgress::Hide() {
  resurrectioningPlayer = nullptr;
  ressuractionTime = noTime;
  StopRessuraction();
  object.SetActive(false);
}

// --- The countdown ---

void ResurrectionProgress::StartRessuractionButtonPressed() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (me && resurrectioningPlayer) me->StartRessurection(*resurrectioningPlayer);
}

void ResurrectionProgress::StartRessuraction() {
  // Hide leaves the time at -1, so a start without a preceding Init ends here.
  if (ressuractionTime < 0) return Log::Error("Can't start ressuraction! ressuractionTime < 0");
  startRessuractionButton->SetActive(false);
  // The seconds are worked out from the fill, so it has to be zero before they are first shown.
  resurrectionProgressBar->SetFillAmount(0);
  ShowSecondsLeft();
  _filling = Tweens::Value(*resurrectionProgressBar, &Sprite::FillAmount, &Sprite::SetFillAmount, 1, ressuractionTime)
                 .Ease(Ease::Linear)
                 .Id("Resurrection_Progress_Ba")
                 .OnStep(this, [this] { ShowSecondsLeft(); })
                 .OnComplete(this, [this] { Complete(); });
}

void ResurrectionProgress::StopRessuraction() {
  Tweens::Kill(_filling);
  resurrectionProgressBar->SetFillAmount(0);
}

void ResurrectionProgress::ShowSecondsLeft() {
  const float left = ressuractionTime * (1 - resurrectionProgressBar->FillAmount());
  // With 5 seconds, an empty bar gives min(6, 5) = 5, a half full one 2 + 1 = 3, and the last
  // second reads 1.
  resurrectioningTimer->text = ToText(std::min(Truncated(left) + 1, Truncated(ressuractionTime)));
}

void ResurrectionProgress::Complete() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer(), downed = resurrectioningPlayer;
  if (me && downed) me->Ressuract(*downed);
  Hide();
}

// --- Over his head ---

Vector3 ResurrectionProgress::Place() const {
  const Vector3 above = resurrectioningPlayer->object.Position() + Vector3::Up * playerPositionOffset;
  return PointerController::instance ? PointerController::instance->WorldToUI(above) : Vector3();
}

/// Nobody needs it for the dead, for who is up again, or to begin what somebody else has begun.
bool ResurrectionProgress::IsOfUse() const {
  // A running countdown of its own keeps the widget up even though the revival is then in
  // progress.
  return resurrectioningPlayer && !resurrectioningPlayer->isDead() && resurrectioningPlayer->waitingResurrection &&
         (_filling || !resurrectioningPlayer->resurrectionInProgress);
}

void ResurrectionProgress::Update() {
  if (!IsOfUse()) return Hide();
  // Covers a part of the remaining way each frame, a quarter at 60 frames a second.
  object.SetLocalPosition(Lerp(object.LocalPosition(), Place(), 15 * Clock::FrameTime()));
}
