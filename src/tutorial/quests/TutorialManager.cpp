/*
 * Builds the quests from their configs and lets callers ask all of them at once. Wake makes the
 * first manager the instance, creates the quests and passes their events on to the static ones, so
 * that a listener need not know any quest. If the tutorial is switched off at that time, there are
 * no quests and no hint can be shown.
 */
#include "tutorial/quests/TutorialManager.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "tutorial/quests/TutorialQuest.h"

DESCRIBE_RECORD(TutorialTaskConfig) {
  FIELD(taskId);
  FIELD(entityId);
  FIELD(repeatCountInSession);
  FIELD(repeatCountBetweenSessions);
  FIELD(completeByRepeatCountBetweenSessions);
  FIELD(completeByAction);
  FIELD(action);
  FIELD(earlyComlete);
  FIELD(idComplete);
}

DESCRIBE_RECORD(TutorialStepConfig) {
  FIELD(name);
  FIELD(tasks);
}

DESCRIBE_RECORD(TutorialQuestConfig) {
  FIELD(name);
  FIELD(steps);
}

DESCRIBE(TutorialManager, Component) {
  FIELD(questsConfig);
  FIELD(_isActiveTutor);
}

thread_local Ref<TutorialManager> TutorialManager::instance;
thread_local Event<> TutorialManager::onChangeStep, TutorialManager::onCompleteQuest;

TutorialManager::TutorialManager() = default;
// Defaulted here, where TutorialQuest is fully defined, as unique_ptr needs that to delete one.
TutorialManager::~TutorialManager() = default;

void TutorialManager::Wake() {
  // A later manager gives way and leaves the instance with its quests untouched.
  if (instance) return Destroy(*this);
  instance = this;
  object.Persist();
  if (!_isActiveTutor) return;
  // Held by pointer because the steps keep a reference to their quest, which must not move as the
  // vector grows.
  for (const TutorialQuestConfig& config : questsConfig) _quests.push_back(std::make_unique<TutorialQuest>(config));
  for (const auto& quest : _quests) {
    quest->onChangeStep.Add(this, &TutorialManager::OnChangeStep);
    quest->onComplete.Add(this, &TutorialManager::OnCompleteQuest);
  }
}

bool TutorialManager::CanShow(std::string_view taskId, std::string_view entityId) {
  // Stops at the first quest that agrees. Those behind it are not asked, so this call completes
  // none of their tasks.
  return std::ranges::any_of(_quests, [&](const auto& quest) { return quest->CanShow(taskId, entityId); });
}

void TutorialManager::IncDisplayCount(std::string_view taskId, std::string_view entityId) {
  // Goes to all quests, since several may ask for the same hint and each keeps its own count.
  for (const auto& quest : _quests) quest->IncDisplayCount(taskId, entityId);
}

std::string TutorialManager::ProductToBuy() const {
  // The first match in the order of the configs wins. CurrentStep is not null in here, as a quest
  // without one is complete.
  for (const auto& quest : _quests)
    if (!quest->IsComplete())
      for (const auto& task : quest->CurrentStep()->Tasks())
        if (task->TaskConfig().action == TaskAction::buyProduct && !task->TaskConfig().entityId.empty())
          return task->TaskConfig().entityId;
  return {};
}
