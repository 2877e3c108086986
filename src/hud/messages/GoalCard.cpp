/*
 * Shows the goal of the round once the player has a clear view of it. `Show` sets the text and a
 * reading time, and `Update` spends that time only in frames where the card is really seen. A
 * countdown, a medal, a leader announcement, the large map or the inventory therefore delays the
 * card without shortening it.
 */
#include "hud/messages/GoalCard.h"

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "hud/Showing.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/scores/KillStreaksManagerUI.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/MatchScreen.h"
#include "hud/windows/StartGameWindow.h"

DESCRIBE(GoalCard, Component) {
  FIELD(label).Required();
  FIELD(card).Required();
}

thread_local Ref<GoalCard> GoalCard::instance;

/// What is new goes first: who leads, and medals.
static bool IsPlaceTaken() {
  const Ref<KillStreaksManagerUI>& medals = KillStreaksManagerUI::instance;
  const Ref<LeaderHUD> leader = GameTopWindow::instance ? GameTopWindow::instance->leaderHud : nullptr;
  // The leader's label is faded, not switched off, so its alpha tells whether it is in view.
  return (medals && medals->killStreakUI->object.IsActive()) || (leader && leader->labeltText->color.a > 0);
}

void GoalCard::Show(const std::string& text) {
  constexpr float toNotice = 2.5f, eachLetter = 0.07f;
  label->text = text;
  // A text of 20 units gets 2.5 + 20 * 0.07 = 3.9 seconds.
  _secondsLeft = toNotice + eachLetter * ToUnits(text).size();
}

void GoalCard::Update() {
  const Situation now = Situation::Now();
  const Ref<StartGameWindow>& countdown = StartGameWindow::instance;
  const bool isCountingDown = countdown && countdown->timerLabelStartRace->object.IsActive();
  const bool isSeen = _secondsLeft > 0 && !isCountingDown && !IsPlaceTaken() && now.isPlaying &&
                      now.movement != Movement::None && !now.isLargeMapOpen && !now.isInventoryOpen;
  if (isSeen) _secondsLeft -= Clock::FrameTime();
  SetShown(card, isSeen);
}
