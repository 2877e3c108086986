/*
 * Decides in each frame which note, if one at all, tells a player that he is waiting. MustWait
 * looks at the match, and the two checks after it hold the note back while something else needs
 * the place. What remains is shared out among three notes: friends on their way come first, then
 * the offer of a training, then the general message.
 */
#include "hud/scores/WaitingNote.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "modes/race/RaceController.h"
#include "net/matchmaking/CompanySeeker.h"

DESCRIBE(WaitingNote, Component) {
  FIELD(partyNote).Required();
  FIELD(trainingNote).Required();
  FIELD(typesWithTraining);
}

// True online, in a mode from the list below, when one player is there alone or the room's timer
// waits for others.
static bool MustWait() {
  // The other two say how many they need.
  constexpr TypeGame tellsWhoIsAlone =
      (GameTypes::Clocked & ~(TypeGame::Zombie | TypeGame::CopsAndRobbers)) | TypeGame::race | TypeGame::normal;
  if (settings::offlineMode() || !GameController::instance || !GameController::IsPlaying(tellsWhoIsAlone)) return false;
  if (RaceController::instance && RaceController::instance->enableMove) return false;  // he ends it alone
  // The timer counts as well, since others can be in the room and still not be ready to play.
  return GameController::Players().size() == 1 || (RoomTimer::instance && RoomTimer::instance->IsWaitingForOthers());
}

/// They stand in the same place, and pass.
static bool AreNewsShown() {
  // No controller or no label means that there is no news in the way.
  const Ref<GameplayNotificationController>& news = GameplayNotificationController::instance;
  return news && news->lableTop && news->lableTop->object.IsActive();
}

/// It would shine through the list of players.
static bool IsListShown() { return GameInfoWindow::instance && GameInfoWindow::instance->holder->IsActive(); }

void WaitingNote::Update() {
  const bool isShown = MustWait() && !AreNewsShown() && !IsListShown();
  const bool awaitsParty = isShown && RoomTimer::instance && RoomTimer::instance->AwaitsParty();
  // The seeker is asked last, once the mode is known to have a training and no party is awaited.
  const bool mayTrain = isShown && !awaitsParty && GameController::IsPlaying(typesWithTraining) &&
                        CompanySeeker::instance->HasFoundNobody();
  // The three conditions exclude each other, so at most one note is on. If isShown is false, all
  // three go off.
  GameTopWindow::instance->messageWait->SetActive(isShown && !awaitsParty && !mayTrain);
  partyNote->SetActive(awaitsParty);
  trainingNote->SetActive(mayTrain);
}
