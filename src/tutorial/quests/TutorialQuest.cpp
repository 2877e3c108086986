/*
 * Moves quests forward by stored progress. A completed task tells its step, a step with all tasks
 * done tells its quest, and the quest starts the next step, all within the call that wrote the
 * progress. Questions about a hint go the other way, from the quest to its current step and on to
 * the tasks that match. Progress is read from ZAVStorage each time it is needed, so a new run
 * continues where the last one stopped, while the limits within one run are kept in the tasks.
 */
#include "tutorial/quests/TutorialQuest.h"

#include <algorithm>

#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/text/Text.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "tutorial/quests/TutorialTaskActions.h"

// --- A task ---

TutorialQuestTask::TutorialQuestTask(const TutorialQuestStep& step, const TutorialTaskConfig& config)
    : _step(step), _taskConfig(config), _taskAction(TutorialTaskActionFactory::GetHandler(config.action, *this)) {}
// Defined here because the header knows the action's class by name alone.
TutorialQuestTask::~TutorialQuestTask() = default;

bool TutorialQuestTask::Is(std::string_view taskId, std::string_view entityId) const {
  return _taskConfig.taskId == taskId && _taskConfig.entityId == entityId;
}

std::string TutorialQuestTask::GetKey(std::string_view fieldName) const {
  // A full key reads like "shop_0_arrow_gun_CurrentProgress": quest, step number, task, entity,
  // field. Changing one of these in a config leaves the progress made so far under the old key.
  return _step.GetKey(Join(_taskConfig.taskId, "_", _taskConfig.entityId, "_", fieldName));
}

void TutorialQuestTask::Start() {
  if (_taskAction) _taskAction->Start();
}

int TutorialQuestTask::CurrentProgress() const { return ZAVStorage::Get<int>(GetKey("CurrentProgress")); }

void TutorialQuestTask::SetCurrentProgress(int progress) {
  // Comes first, as IsComplete and those told by onComplete read it back from storage.
  ZAVStorage::Set<int>(GetKey("CurrentProgress"), progress, true);
  if (!IsComplete()) return;
  if (_taskAction) _taskAction->End();
  // The quest may stand at its next step when this returns.
  onComplete();
}

void TutorialQuestTask::IncProgress() {
  // One action is enough, since any progress above 0 is complete.
  if (!IsComplete() && _taskConfig.completeByAction) SetCurrentProgress(CurrentProgress() + 1);
}

int TutorialQuestTask::RepeatCountBetweenSessions() const {
  return ZAVStorage::Get<int>(GetKey("RepeatCountBetweenSessions"));
}

bool TutorialQuestTask::CanShow() {
  if (IsComplete()) return false;
  if (_taskConfig.repeatCountInSession > 0 && _repeatCountInSession >= _taskConfig.repeatCountInSession) return false;
  return CanShowByRepeatCountBetweenSessions();
}

bool TutorialQuestTask::CanShowByRepeatCountBetweenSessions() {
  // The first answer holds for the whole run. With a limit of 3, the third run finds a count of 2
  // and allows the hint; its first showing makes that 3, which would end the hint at once if it
  // were compared anew. The fourth run finds 3 and refuses.
  if (_canShowByRepeatCountBetweenSessions) return *_canShowByRepeatCountBetweenSessions;
  const int limit = _taskConfig.repeatCountBetweenSessions;
  const bool canShow = limit == 0 || RepeatCountBetweenSessions() < limit;
  _canShowByRepeatCountBetweenSessions = canShow;
  // Completes the task as its action would. Without this option the hint is no longer given, but
  // the task stays open for its action.
  if (!canShow && !IsComplete() && _taskConfig.completeByRepeatCountBetweenSessions) SetCurrentProgress(1);
  return canShow;
}

void TutorialQuestTask::IncDisplayCount() {
  if (IsComplete()) return;
  if (_taskConfig.repeatCountInSession > 0) ++_repeatCountInSession;
  // The stored number counts runs, not showings: five showings in one run raise it from 0 to 1.
  if (!_canIncreaseRepeatCountBetweenSessions || _taskConfig.repeatCountBetweenSessions == 0) return;
  ZAVStorage::Set<int>(GetKey("RepeatCountBetweenSessions"), RepeatCountBetweenSessions() + 1, true);
  _canIncreaseRepeatCountBetweenSessions = false;
}

bool TutorialQuestTask::CheckEarlyExecution() const {
  if (_taskConfig.action != TaskAction::buyProduct || _taskConfig.earlyComlete != TaskEarlyComlete::buyProduct)
    return false;
  // This can be another product than the one in entityId. If there is none, the task is not
  // skipped.
  const Ref<Product> product = ProductConfig::GetProduct(_taskConfig.idComplete);
  return product && product->Purchased();
}

// --- A step ---

TutorialQuestStep::TutorialQuestStep(const TutorialQuest& quest, int number, const TutorialStepConfig& config)
    : _quest(quest), _number(number) {
  // Each task keeps references to this step and to its entry in `config`, so both have to stay
  // where they are.
  for (const TutorialTaskConfig& task : config.tasks)
    _tasks.push_back(std::make_unique<TutorialQuestTask>(*this, task));
}

std::string TutorialQuestStep::GetKey(std::string_view fieldName) const {
  return _quest.GetKey(Join(_number, "_", fieldName));
}

bool TutorialQuestStep::IsComplete() const {
  // Also true for a step without tasks.
  return std::ranges::all_of(_tasks, [](const auto& task) { return task->IsComplete(); });
}

void TutorialQuestStep::Start() {
  for (const auto& task : _tasks) {
    // A task done in an earlier run needs no action any more; CheckComplete still takes it into
    // account through IsComplete.
    if (task->IsComplete()) continue;
    task->Start();
    task->onComplete.Add(this, &TutorialQuestStep::CheckComplete);
  }
}

void TutorialQuestStep::CheckComplete() {
  // Comes here after each task; of two, the first to be completed returns at this point.
  if (!IsComplete()) return;
  for (const auto& task : _tasks) task->onComplete.Remove(this, &TutorialQuestStep::CheckComplete);
  onComplete();
}

/// Who cannot pay for what it points at would be led to the bank.
bool TutorialQuestStep::IsAffordable() const {
  // One product out of reach holds back the hints of the whole step. Tasks with another action, or
  // without a product, do not stand in the way.
  return std::ranges::all_of(_tasks, [](const auto& task) {
    const TutorialTaskConfig& config = task->TaskConfig();
    const Ref<Product> product =
        config.action == TaskAction::buyProduct ? ProductConfig::GetProduct(config.entityId) : nullptr;
    return !product || settings::CanAfford(product->Price(), product->PriceIn());
  });
}

bool TutorialQuestStep::CanShow(std::string_view taskId, std::string_view entityId) {
  // The order matters, because a task's CanShow may complete it: it is asked last, once the price
  // is no obstacle and for a task that matches.
  return !IsComplete() && IsAffordable() &&
         std::ranges::any_of(_tasks, [&](const auto& task) { return task->Is(taskId, entityId) && task->CanShow(); });
}

void TutorialQuestStep::IncDisplayCount(std::string_view taskId, std::string_view entityId) {
  if (IsComplete()) return;
  for (const auto& task : _tasks)
    if (task->Is(taskId, entityId)) task->IncDisplayCount();
}

void TutorialQuestStep::IncProgress(std::string_view taskId, std::string_view entityId) {
  if (IsComplete()) return;
  // The last task to be completed moves the quest on during this loop. This step stays in the
  // quest's list, so the loop can still finish.
  for (const auto& task : _tasks)
    if (task->Is(taskId, entityId)) task->IncProgress();
}

bool TutorialQuestStep::CheckEarlyExecution() const {
  // A step without tasks passes too, so NextStep goes past it.
  return std::ranges::all_of(_tasks, [](const auto& task) { return task->CheckEarlyExecution(); });
}

// --- A quest ---

TutorialQuest::TutorialQuest(const TutorialQuestConfig& config) : _questConfig(config) {
  // Runs over the quest's own copy, not over `config`, because the tasks keep references into it
  // beyond this constructor. Each step gets the count of those before it as its number, from 0.
  for (const TutorialStepConfig& step : _questConfig.steps)
    _steps.push_back(std::make_unique<TutorialQuestStep>(*this, static_cast<int>(_steps.size()), step));
  if (IsComplete()) return;
  CurrentStep()->Start();
  CurrentStep()->onComplete.Add(this, &TutorialQuest::NextStep);
}

std::string TutorialQuest::GetKey(std::string_view fieldName) const { return Join(Name(), "_", fieldName); }
int TutorialQuest::NumCurrentStep() const { return ZAVStorage::Get<int>(GetKey("NumCurrentStep")); }

TutorialQuestStep* TutorialQuest::CurrentStep() const {
  // A negative number becomes huge by the cast and so gives no step, like one past the end.
  const auto number = static_cast<std::size_t>(NumCurrentStep());
  return number < _steps.size() ? _steps[number].get() : nullptr;
}

bool TutorialQuest::IsComplete() const { return !CurrentStep() || CurrentStep()->IsComplete(); }

void TutorialQuest::NextStep() {
  // Goes past steps whose products are owned already: from step 0, if that holds for step 1, the
  // number rises to 2 and step 2 is started. CurrentStep is not null in a further round, as
  // CheckEarlyExecution is false without one.
  do {
    CurrentStep()->onComplete.Remove(this, &TutorialQuest::NextStep);
    ZAVStorage::Set<int>(GetKey("NumCurrentStep"), NumCurrentStep() + 1, true);
  } while (CheckEarlyExecution());
  // The end is told by onComplete in place of onChangeStep.
  if (IsComplete()) return onComplete();
  CurrentStep()->Start();
  CurrentStep()->onComplete.Add(this, &TutorialQuest::NextStep);
  onChangeStep();
}

bool TutorialQuest::CheckEarlyExecution() const { return CurrentStep() && CurrentStep()->CheckEarlyExecution(); }

bool TutorialQuest::CanShow(std::string_view taskId, std::string_view entityId) {
  return !IsComplete() && CurrentStep()->CanShow(taskId, entityId);
}

void TutorialQuest::IncDisplayCount(std::string_view taskId, std::string_view entityId) {
  if (!IsComplete()) CurrentStep()->IncDisplayCount(taskId, entityId);
}

void TutorialQuest::IncProgress(std::string_view taskId, std::string_view entityId) {
  if (!IsComplete()) CurrentStep()->IncProgress(taskId, entityId);
}
