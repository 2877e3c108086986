/*
 * Picks, makes and shows the window for the start or the end of a round, from a list of records by
 * game type. Both public calls meet in GetLeaderboard, which looks up the record, waits for the
 * player's team where the window depends on it, hides the windows made so far, and then reuses or
 * creates the one in its slot. The receiver gets it last, when it is already active. The slots of
 * _windows are the shared state, and Reset destroys what they hold.
 */
#include "hud/windows/GameWindowSettings.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "foundation/ZAVDebug.h"
#include "hud/Showing.h"
#include "hud/windows/GameWindow.h"

DESCRIBE_RECORD(WindowSettings) {
  FIELD(typeGame);
  FIELD(generalStartLeaderboard);
  FIELD(generalEndLeaderboard);
  FIELD(startForOneLeaderboard);
  FIELD(startForTwoLeaderboard);
  FIELD(endForOneLeaderboard);
  FIELD(endForTwoLeaderboard);
}

DESCRIBE(GameWindowSettings, Asset) { FIELD(_listSettings); }

GameWindowSettings& GameWindowSettings::Instance() {
  return *Resources::Load<GameWindowSettings>("GameWindow/GameWindow");
}

WindowSettings GameWindowSettings::GetCurrentSettings(TypeGame game) const {
  const auto found = std::ranges::find(_listSettings, game, &WindowSettings::typeGame);
  if (found != _listSettings.end()) return *found;
  ZAVDebug::Log("Для такого режима нету WindowSettings");
  return {};
}

void GameWindowSettings::GetStartLeaderboard(TypeGame game, Team myTeam, SceneObject& parent, Receiver callback) {
  GetLeaderboard(Start, game, myTeam, parent, std::move(callback));
}

void GameWindowSettings::GetEndLeaderboard(TypeGame game, Team myTeam, SceneObject& parent, Receiver callback) {
  GetLeaderboard(End, game, myTeam, parent, std::move(callback));
}

void GameWindowSettings::GetLeaderboard(Moment moment, TypeGame game, Team myTeam, SceneObject& parent,
                                        Receiver callback) {
  const WindowSettings record = GetCurrentSettings(game);
  const bool isGeneral = moment == Start ? record.generalStartLeaderboard : record.generalEndLeaderboard;
  if (!isGeneral && myTeam == Team::None) {
    const auto hasTeam = [] {
      return PlayerBehavior::MyPlayer() && PlayerBehavior::MyPlayer()->localTeam() != Team::None;
    };
    // Comes back here with the team that is known by then. The receiver is captured by copy,
    // because it is called after this call has returned.
    return When(parent, hasTeam, [=, this, &parent] {
      GetLeaderboard(moment, game, PlayerBehavior::MyPlayer()->localTeam(), parent, callback);
    });
  }

  DeactivateWindows();
  const std::array names{record.startForOneLeaderboard, record.startForTwoLeaderboard, record.endForOneLeaderboard,
                         record.endForTwoLeaderboard};
  // Must match the order of `names`. Start is 0 and End is 1, so team Two at the end gets 1 * 2 +
  // 1 = 3. A general window stays in the even slot, so both teams share it.
  const int slot = moment * 2 + (!isGeneral && myTeam == Team::Two);
  Ref<GameWindow>& window = _windows[slot];
  if (!window) {
    const auto example = Resources::Load<GameWindow>(Join(PATH, names[slot]));
    if (!example) return;
    window = CopyBelow(*example, parent);
  }
  // A kept window may still hang below the parent of an earlier call, so it is moved here too, not
  // just when it is new.
  window->object.SetParent(&parent, false);
  window->object.SetActive(true);
  callback(*window);
}

void GameWindowSettings::DeactivateWindows() {
  for (const Ref<GameWindow>& window : _windows) SetShown(window, false);
}

void GameWindowSettings::Reset() {
  for (const Ref<GameWindow>& window : _windows)
    if (window) DestroyNow(window->object);
}
