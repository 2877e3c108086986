/*
 * Describes a quest as three levels, in which a quest owns its steps and a step its tasks. They
 * are held by unique_ptr, so that the references back to the owner and the event handlers keep
 * valid addresses. Calls about a hint, named by taskId and entityId, are passed down, and events
 * are passed up. Creating a quest already starts its current step, unless the quest is complete.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "tutorial/quests/TutorialManager.h"

class TutorialQuestStep;
class TutorialTaskActionAbstract;

/// One hint of a step, and what the player has to do about it.
class TutorialQuestTask : public Object {
 public:
  // Raised after the progress is stored and the action has ended.
  Event<> onComplete;

  TutorialQuestTask(const TutorialQuestStep& step, const TutorialTaskConfig& config);
  ~TutorialQuestTask() override;

  const TutorialTaskConfig& TaskConfig() const { return _taskConfig; }
  bool Is(std::string_view taskId, std::string_view entityId) const;
  bool IsComplete() const { return CurrentProgress() > 0; }
  /// Its action counts from now on.
  void Start();

  // Not a mere question: it may complete the task and thereby move the quest on.
  bool CanShow();
  void IncDisplayCount();
  void IncProgress();
  bool CheckEarlyExecution() const;

 private:
  int CurrentProgress() const;
  void SetCurrentProgress(int progress);
  int RepeatCountBetweenSessions() const;
  bool CanShowByRepeatCountBetweenSessions();
  std::string GetKey(std::string_view fieldName) const;

  const TutorialQuestStep& _step;
  // Refers into the quest's `_questConfig`, which has to outlive the task.
  const TutorialTaskConfig& _taskConfig;
  // Made before the fields below are initialised, so a handler must not use the task's counts
  // while it is being built. May be empty.
  std::unique_ptr<TutorialTaskActionAbstract> _taskAction;
  // True until the first showing that is counted in this run.
  bool _canIncreaseRepeatCountBetweenSessions = true;
  // Not stored, so each run begins at 0. It rises only if the config sets a limit.
  int _repeatCountInSession = 0;
  std::optional<bool> _canShowByRepeatCountBetweenSessions;  // decided once in a run
};

/// Tasks that all have to be completed.
class TutorialQuestStep : public Object {
 public:
  Event<> onComplete;

  TutorialQuestStep(const TutorialQuest& quest, int number, const TutorialStepConfig& config);

  const std::vector<std::unique_ptr<TutorialQuestTask>>& Tasks() const { return _tasks; }
  bool IsComplete() const;
  void Start();
  bool CanShow(std::string_view taskId, std::string_view entityId);
  void IncDisplayCount(std::string_view taskId, std::string_view entityId);
  void IncProgress(std::string_view taskId, std::string_view entityId);
  bool CheckEarlyExecution() const;
  std::string GetKey(std::string_view fieldName) const;

 private:
  bool IsAffordable() const;
  void CheckComplete();

  const TutorialQuest& _quest;
  // Part of the storage keys.
  int _number;
  std::vector<std::unique_ptr<TutorialQuestTask>> _tasks;
};

/// Steps that follow one another. How far the player is, is kept.
class TutorialQuest : public Object {
 public:
  // A step's end raises one of the two, not both.
  Event<> onComplete, onChangeStep;

  explicit TutorialQuest(const TutorialQuestConfig& config);

  const std::string& Name() const { return _questConfig.name; }
  const std::vector<std::unique_ptr<TutorialQuestStep>>& Steps() const { return _steps; }
  // Read from storage on each call; it equals the number of steps once the last one is over.
  int NumCurrentStep() const;
  /// None once the last one is over.
  TutorialQuestStep* CurrentStep() const;
  bool IsComplete() const;
  bool CanShow(std::string_view taskId, std::string_view entityId);
  void IncDisplayCount(std::string_view taskId, std::string_view entityId);
  void IncProgress(std::string_view taskId, std::string_view entityId);
  bool CheckEarlyExecution() const;
  std::string GetKey(std::string_view fieldName) const;

 private:
  void NextStep();

  // A copy, declared before `_steps` so that it is destroyed after the tasks that refer to it.
  TutorialQuestConfig _questConfig;
  std::vector<std::unique_ptr<TutorialQuestStep>> _steps;
};
