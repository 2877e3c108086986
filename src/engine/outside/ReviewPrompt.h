#pragma once

#include <string>

#include "engine/outside/OutsideServices.h"

/// The store's question whether the player would like to rate the game. The store counts starts and hours; here it is
/// never asked.
struct ReviewPrompt {
  std::string title, message, rateIt, remindLater, neverAgain;
  int afterStarts = 0;
  int afterHours = 0;
  int everyHours = 0;

  void Schedule() const { OutsideServices::Note("review prompt: ", title, " after ", afterStarts, " starts"); }
};
