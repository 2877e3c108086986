#pragma once

#include <memory>

#include "engine/core/Object.h"
#include "foundation/TypeGame.h"
#include "tutorial/quests/TutorialManager.h"

class Product;
class TutorialQuestTask;

/// Waits for what the player has to do, and then reports progress to its task.
class TutorialTaskActionAbstract : public Object {
 public:
  explicit TutorialTaskActionAbstract(TutorialQuestTask& task) : task(task) {}

  virtual void Start() = 0;
  virtual void End() = 0;

 protected:
  TutorialQuestTask& task;
};

class TutorialTaskActionStartGameMode : public TutorialTaskActionAbstract {
 public:
  using TutorialTaskActionAbstract::TutorialTaskActionAbstract;
  void Start() override;
  void End() override;

 private:
  void OnSetGameMode(TypeGame type);
};

/// Any product will do.
class TutorialTaskActionBuyProduct : public TutorialTaskActionAbstract {
 public:
  using TutorialTaskActionAbstract::TutorialTaskActionAbstract;
  void Start() override;
  void End() override;

 private:
  void OnBuyProduct(Product& product);
};

class TutorialTaskActionWeeklyQuest : public TutorialTaskActionAbstract {
 public:
  using TutorialTaskActionAbstract::TutorialTaskActionAbstract;
  void Start() override;
  void End() override;

 private:
  void OnOpenWeeklyQuest();
};

class TutorialTaskActionFactory {
 public:
  /// None for an action that needs nothing done.
  static std::unique_ptr<TutorialTaskActionAbstract> GetHandler(TaskAction action, TutorialQuestTask& task);
};
