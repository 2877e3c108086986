/*
 * Finds the names under which the running mode appears in the reports. Current() takes the type
 * from the GameController, ModeOf() turns it into four names, and offline mode then overrides all
 * of them but left.
 */
#include "store/analytics/ReportedMode.h"

#include <map>

#include "foundation/storage/settings.h"
#include "match/GameController.h"

namespace {

/// A mode that is not listed goes by its own name.
ReportedMode ModeOf(TypeGame type) {
  static const std::map<TypeGame, ReportedMode> modes{
      {TypeGame::normal, {"PVP Sandbox", "", "Sandbox", "Online_sandbox"}},
      {TypeGame::race, {"Race", "Racing", "Race", "Race"}},
      {TypeGame::tanks, {"Tanks", "Tanks", "Tanks", "Tanks"}},
      {TypeGame::TDM, {"Team Deathmatch", "Team_Deathmatch", "Team Deathmatch", "Team_deathmatch"}},
      {TypeGame::CopsAndRobbers, {"Cops And Robbers", "Cops And Robbers", "CopsAndRobbers", "Cops And Robbers"}},
      {TypeGame::WalkingRobots, {"Walking Robots", "Mechdrop", "Mechdrop", "Walking Robots"}},
      {TypeGame::MechdropV2, {"MechdropV2", "", "Other", "Mechdrop V2"}}};
  constexpr TypeGame others = TypeGame::deathmath | TypeGame::Brawlfields | TypeGame::OnlineSandbox |
                              TypeGame::Offline | TypeGame::Lobby | TypeGame::Tutorial | TypeGame::TestScene |
                              TypeGame::Unknown | TypeGame::none;
  // Tested before the table, so a type that shares a bit with others gets these names, with played
  // and left empty.
  if ((type & others) != TypeGame()) return {"", "", "Other", "Online_sandbox"};
  const auto found = modes.find(type);
  const std::string name = ToText(type);
  return found == modes.end() ? ReportedMode{name, name, name, name} : found->second;
}

}  // namespace

ReportedMode ReportedMode::Current() {
  ReportedMode mode = ModeOf(GameController::instance ? GameController::instance->curTypeGame : TypeGame::none);
  if (!settings::offlineMode()) return mode;
  // Offline only left still follows the type: in a race it stays Racing, while the other three are
  // fixed.
  return {"Adventure", mode.left, "Adventure", "Offline_sandbox"};
}
