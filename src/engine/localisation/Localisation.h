#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

/// What the player reads, by terms such as "Common/TeamWin", in the language of the player's choice.
class Localisation {
 public:
  /// Who plays with keys gets the text of the term with "_keys" behind it, where there is one. Empty for an unknown
  /// term. Labels draw from left to right: on request a text of the other direction is turned
  /// round for them.
  static std::string Translate(std::string_view term, bool fixesRightToLeft = false);

  /// By exact names such as "English (United States)". At first it is the device's own, if there are texts in it.
  static const std::string& Language();
  /// Kept for later runs. One without texts is refused.
  static void SetLanguage(const std::string& name);
  static const std::vector<std::string>& Languages();
  static Event<>& OnChange();

 private:
  static const std::string* Find(const std::string& term);
};
