/*
 * Turns game events into progress of tutorial tasks. The factory picks a handler by the task's
 * action, and between its Start and End that handler is subscribed to one static event, from which
 * it calls IncProgress on its task. The task is held by reference, so it has to outlive the
 * handler.
 */
#include "tutorial/quests/TutorialTaskActions.h"

#include "catalogue/ownership/MarketController.h"
#include "engine/core/Log.h"
#include "match/GameController.h"
#include "missions/weekly/WeeklyQuestUI.h"
#include "tutorial/quests/TutorialQuest.h"

void TutorialTaskActionStartGameMode::Start() {
  GameController::onSetGameMode.Add(this, &TutorialTaskActionStartGameMode::OnSetGameMode);
}
void TutorialTaskActionStartGameMode::End() {
  GameController::onSetGameMode.Remove(this, &TutorialTaskActionStartGameMode::OnSetGameMode);
}
void TutorialTaskActionStartGameMode::OnSetGameMode(TypeGame type) {
  // Going into the tutorial mode itself is no progress; a switch to whatever other mode is.
  if (type != TypeGame::Tutorial) task.IncProgress();
}

void TutorialTaskActionBuyProduct::Start() {
  MarketController::onBuyProduct.Add(this, &TutorialTaskActionBuyProduct::OnBuyProduct);
}
void TutorialTaskActionBuyProduct::End() {
  MarketController::onBuyProduct.Remove(this, &TutorialTaskActionBuyProduct::OnBuyProduct);
}
void TutorialTaskActionBuyProduct::OnBuyProduct(Product&) { task.IncProgress(); }

void TutorialTaskActionWeeklyQuest::Start() {
  WeeklyQuestMainMenuButton::OnOpenWeeklyQuest.Add(this, &TutorialTaskActionWeeklyQuest::OnOpenWeeklyQuest);
}
void TutorialTaskActionWeeklyQuest::End() {
  WeeklyQuestMainMenuButton::OnOpenWeeklyQuest.Remove(this, &TutorialTaskActionWeeklyQuest::OnOpenWeeklyQuest);
}
void TutorialTaskActionWeeklyQuest::OnOpenWeeklyQuest() { task.IncProgress(); }

// The caller owns the handler, which hears nothing until its Start is called. Null is a regular
// answer for none, so the result has to be tested before use.
std::unique_ptr<TutorialTaskActionAbstract> TutorialTaskActionFactory::GetHandler(TaskAction action,
                                                                                  TutorialQuestTask& task) {
  switch (action) {
    case TaskAction::none:
      return nullptr;
    case TaskAction::startGameMode:
      return std::make_unique<TutorialTaskActionStartGameMode>(task);
    case TaskAction::buyProduct:
      return std::make_unique<TutorialTaskActionBuyProduct>(task);
    case TaskAction::buttonWeeklyQuest:
      return std::make_unique<TutorialTaskActionWeeklyQuest>(task);
  }
  // Reached only by a value without a case above, since each case returns.
  Log::Error(Join(action, " has not implement TutorialTaskActionAbstract"));
  return nullptr;
}
