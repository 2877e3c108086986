/*
 * Looks up texts by terms built from a group and a name. An empty translation counts as missing,
 * and then either the name itself or the text already there is used, so nothing turns blank for
 * want of a translation.
 */
#include "foundation/languages/ScriptLocalization.h"

#include "engine/localisation/Localisation.h"
#include "missions/story/MissionBase.h"

std::string ScriptLocalization::Get(std::string_view term, bool fixForRtl) {
  return Localisation::Translate(term, fixForRtl);
}

std::string ScriptLocalization::GetOr(std::string_view term, std::string_view otherwise) {
  const std::string text = Get(term);
  return text.empty() ? std::string(otherwise) : text;
}

namespace {

// In the group "Game_Common/" the name "Rank" looks up "Game_Common/Rank" and gives "Rank" if that
// has no text.
std::string TextOrName(std::string_view group, std::string_view name) {
  return ScriptLocalization::GetOr(Join(group, name), name);
}

void Replace(std::string& text, const std::string& term) {
  const std::string translation = Localisation::Translate(term);
  if (!translation.empty()) text = translation;
}

}  // namespace

std::string ScriptLocalization::GetGameEventLocalizationText(std::string_view eventName) {
  return TextOrName("Gameplay_Event_Message/", eventName);
}
std::string ScriptLocalization::GetReputationLocalizationText(std::string_view name) {
  return TextOrName("Game_Reputation/", name);
}
std::string ScriptLocalization::GetGameCommonLocalizationFormat(std::string_view name) {
  return TextOrName("Game_Common/", name);
}
std::string ScriptLocalization::GetProfileLocalizationText(std::string_view name) {
  return TextOrName("Lobby_PanelProffile/", name);
}

void ScriptLocalization::SetMissionLocalizatiion(MissionBase& mission) {
  // The object's name is part of the key: one named "Taxi" takes its title from
  // "new_Missions/Taxi_a_title", so renaming the object cuts it off from its translations.
  const std::string term = "new_Missions/" + mission.object.name;
  Replace(mission.title, term + "_a_title");
  Replace(mission.msgPurpose, term + "_purpose");
  Replace(mission.msgManualStart, term + "_b_start");
  Replace(mission.msgManualEnd, term + "_c_end");
}
