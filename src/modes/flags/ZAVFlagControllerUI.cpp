/*
 * Each frame gathers the names of the flags that the player's side and the enemy hold, and
 * compares them with what was shown last. A row is built again only when its list differs, and the
 * frame is visible while either row has something in it.
 */
#include "modes/flags/ZAVFlagControllerUI.h"

#include "engine/core/content/Describe.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/flags/FlagGridUI.h"
#include "modes/flags/ZAVFlagController.h"

DESCRIBE(ZAVFlagControllerUI, Component) {
  FIELD(frame).Required();
  FIELD(_myTeam).Required();
  FIELD(_enemyTeam).Required();
  FIELD(_ourColor);
  FIELD(_enemyColor);
}

static std::vector<std::string> FlagsOf(Team team) {
  std::vector<std::string> names;
  if (!ZAVFlagController::instance || team == Team::None) return names;
  for (const Ref<ZAVFlag>& flag : ZAVFlagController::instance->GetListFlag())
    if (flag && flag->capturedFlag == SideOf(team)) names.push_back(flag->_nameFlag);
  return names;
}

void ZAVFlagControllerUI::Update() {
  const Team mine = TDMManager::MyTeam();
  // Without a side of his own there is no enemy either, so both lists are empty and the frame goes
  // away.
  UpdateFlag(FlagsOf(mine), mine == Team::None ? std::vector<std::string>() : FlagsOf(TDMManager::enemyTeam()));
}

void ZAVFlagControllerUI::UpdateFlag(const std::vector<std::string>& nameMyTeam,
                                     const std::vector<std::string>& nameEnemyTeam) {
  const auto show = [](FlagGridUI& grid, std::vector<std::string>& shown, const std::vector<std::string>& names) {
    if (shown == names) return;
    shown = names;
    grid.CountObject(0, {});  // as many as before would keep their names
    grid.CountObject(static_cast<int>(names.size()), names);
  };
  show(*_myTeam, _mine, nameMyTeam);
  show(*_enemyTeam, _enemies, nameEnemyTeam);
  // Judged by the stored lists, so both rows have to be brought up to date first.
  frame->SetActive(!_mine.empty() || !_enemies.empty());
}
