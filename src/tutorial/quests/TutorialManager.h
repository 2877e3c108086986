#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/text/Enums.h"

class TutorialQuest;

/// What the player does to complete a task.
NAMED_ENUM(TaskAction, none = 0, startGameMode = 1, buyProduct = 2, buttonWeeklyQuest = 3);
enum class TaskEarlyComlete { none = 0, buyProduct = 1 };

/// A kind of hint at a certain thing, and for how long it is given. 0 stands for no limit.
struct TutorialTaskConfig {
  std::string taskId, entityId;
  int repeatCountInSession = 0;        // showings in one run of the game
  int repeatCountBetweenSessions = 0;  // runs with a showing
  bool completeByRepeatCountBetweenSessions = true;
  bool completeByAction = true;
  TaskAction action = TaskAction::none;
  TaskEarlyComlete earlyComlete = TaskEarlyComlete::none;
  std::string idComplete;  // whoever owns this product skips the step
};

struct TutorialStepConfig {
  std::string name;
  std::vector<TutorialTaskConfig> tasks;
};

struct TutorialQuestConfig {
  std::string name;  // begins the keys that its progress is kept under
  std::vector<TutorialStepConfig> steps;
};

/// Teaches the lobby by small quests: what their present steps ask for is marked there. It stays for the whole run.
class TutorialManager : public Component {
 public:
  static thread_local Ref<TutorialManager> instance;
  static thread_local Event<> onChangeStep, onCompleteQuest;

  std::vector<TutorialQuestConfig> questsConfig;
  bool _isActiveTutor = true;

  const std::vector<std::unique_ptr<TutorialQuest>>& Quests() const { return _quests; }
  /// That some quest asks for, or empty.
  std::string ProductToBuy() const;

  /// Asking may complete a task whose hint has had its time.
  bool CanShow(std::string_view taskId, std::string_view entityId);
  void IncDisplayCount(std::string_view taskId, std::string_view entityId);

  TutorialManager();
  ~TutorialManager() override;
  void Wake() override;

 private:
  void OnChangeStep() { onChangeStep(); }
  void OnCompleteQuest() { onCompleteQuest(); }

  std::vector<std::unique_ptr<TutorialQuest>> _quests;
};
