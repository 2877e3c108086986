#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "foundation/runtime/UnixTime.h"
#include "missions/weekly/WeeklyQuestConfig.h"

class WeeklyDayQuest;
class WeeklyQuest;

/// The player's weekly quest: chooses it, and moves on from day to day by a clock of its own.
// STAND-IN: there is no quest
class WeeklyQuestController : public Component {
 public:
  /// There from the start-up on, for the whole run.
  static thread_local Ref<WeeklyQuestController> instance;

  std::vector<WeeklyQuestBoilerConfig> _weeklyConfigQuests;

  Ref<WeeklyQuest> CurrentWeeklyQuest() const;
  Ref<WeeklyDayQuest> CurrentDayQuest() const;

  /// The quests' own time: the player's, moved so that a day begins when the server's settings say. Without the
  /// server's clock it counts from 1970.
  static UnixTime CurrentTime();
  /// Until the next such day.
  static int SecondsToReset();

  // --- For those who try the game out ---
  void ForceCompleteAllTasksInCurrentDay();
  void ForceCompleteOneTaskInCurrentDay();

  void Wake() override { instance = this; }
};
