#pragma once

#include "backend/config/GameSettings.h"

/// Writes the text of the game settings. Names in it may hold neither "$" nor "/", nor be empty.
class JSONGameSettingsGenerator : public GameSettings {
 public:
  JSONGameSettingsGenerator() { timeToClearDumb = 15; }

  std::string GenerateJSON() const;
  /// Takes over a text that was split at "$". Throws std::invalid_argument where it is damaged.
  void GetSettingsFromJSON(const std::vector<std::string>& arrayParams);
};
