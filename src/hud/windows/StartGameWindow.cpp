/*
 * Runs the countdown before a round and writes it into one of two labels. StartTimer sets the
 * figure at once, Update lowers it by real frame time, and StopTimer clears the state and raises
 * onTimeOut, whether time ran out or someone else called it.
 */
#include "hud/windows/StartGameWindow.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "hud/windows/GameInfoWindow.h"

DESCRIBE(StartGameWindow, Component) {
  FIELD(holder).Required();
  FIELD(timerLabelStartRace).Required();
  FIELD(timerLabelFindPlayers).Required();
}

thread_local Ref<StartGameWindow> StartGameWindow::instance;

void StartGameWindow::Wake() {
  instance = this;
  holder->SetActive(false);
}

void StartGameWindow::StartTimer(float time, bool findPlayers) {
  timerStarted = true;
  timeLeft = time;
  _findPlayers = findPlayers;
  Show(ToText(Truncated(time)));
  holder->SetActive(true);
}

void StartGameWindow::Update() {
  if (!timerStarted) return;
  timeLeft -= Clock::RealFrameTime();
  // Written as a negated range so that a NaN, which fails both comparisons, stops the timer too.
  if (!(timeLeft > 0 && timeLeft <= 120)) return StopTimer();
  // Truncation turns 3.7 into 3. Below 1 it would give 0, which is shown only while players are
  // awaited.
  Show(_findPlayers || timeLeft >= 1 ? ToText(Truncated(timeLeft)) : "GO!");
}

/// Small beside the title of the list of players while that is open, else large.
void StartGameWindow::Show(const std::string& figure) const {
  const Ref<GameInfoWindow> list = GameInfoWindow::instance;
  const bool isSmall = _findPlayers || (list && list->holder->IsActive());
  (isSmall ? timerLabelFindPlayers : timerLabelStartRace)->text = figure;
  timerLabelFindPlayers->object.SetActive(isSmall);
  timerLabelStartRace->object.SetActive(!isSmall);
}

void StartGameWindow::StopTimer() {
  timeLeft = -1;
  timerStarted = false;
  timerLabelStartRace->text = timerLabelFindPlayers->text = "";
  holder->SetActive(false);
  // Raised last, so that a listener may start a new countdown without the resets above wiping it
  // out.
  onTimeOut();
}
