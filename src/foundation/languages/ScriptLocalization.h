#pragma once

#include <string>
#include <string_view>

class MissionBase;

/// The game's texts by term, in the player's language.
class ScriptLocalization {
 public:
  /// Empty for an unknown term.
  static std::string Get(std::string_view term, bool fixForRtl = false);
  static std::string GetOr(std::string_view term, std::string_view otherwise);

  // These give the name itself where there is no text for it.
  static std::string GetGameEventLocalizationText(std::string_view eventName);
  static std::string GetReputationLocalizationText(std::string_view name);
  static std::string GetGameCommonLocalizationFormat(std::string_view name);
  static std::string GetProfileLocalizationText(std::string_view name);

  /// Title and messages, each only where there is a text for it.
  static void SetMissionLocalizatiion(MissionBase& mission);
};
