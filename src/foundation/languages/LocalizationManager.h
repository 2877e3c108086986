/*
 * Compares the current language's name with fixed texts. Nothing is stored, so a change of
 * language counts from the next call on.
 */
#pragma once

#include "engine/localisation/Localisation.h"

/// Which language the player has chosen.
class LocalizationManager {
 public:
  static bool IsRussian() { return Localisation::Language() == "Russian"; }
  // The name must match in full, region included: a plain "English" gives false.
  static bool IsEnglish() { return Localisation::Language() == "English (United States)"; }
  static bool IsSpanish() { return Localisation::Language() == "Spanish"; }
  static bool IsChinese() { return Localisation::Language() == "Chinese"; }
  static bool IsGerman() { return Localisation::Language() == "German"; }
  static bool IsJapanese() { return Localisation::Language() == "Japanese"; }
  static bool IsFrench() { return Localisation::Language() == "French"; }
  static bool IsKorean() { return Localisation::Language() == "Korean"; }
};
