#include "hud/windows/StartGameWindow.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"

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
  Counter().text = ToText(Truncated(time));
  timerLabelFindPlayers->object.SetActive(findPlayers);
  timerLabelStartRace->object.SetActive(!findPlayers);
  holder->SetActive(true);
}

void StartGameWindow::Update() {
  if (!timerStarted) return;
  timeLeft -= Clock::RealFrameTime();
  if (!(timeLeft > 0 && timeLeft <= 120)) return StopTimer();
  Counter().text = _findPlayers || timeLeft >= 1 ? ToText(Truncated(timeLeft)) : "GO!";
}

void StartGameWindow::StopTimer() {
  timeLeft = -1;
  timerStarted = false;
  timerLabelStartRace->text = timerLabelFindPlayers->text = "";
  holder->SetActive(false);
  onTimeOut();
}
