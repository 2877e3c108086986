/*
 * Sorts the modes by their own first-win reward: a count above zero puts a copy in the config,
 * stamped with the mode's type, and zero puts a mode with rounds on the bonus list.
 */
#include "content/Builder.h"
#include "content/catalogue/Possessions.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "progression/rewards/BonusAwardManager.h"

ASSET(FirstWinConfig, "FirstWinConfig") {
  for (const Mode& mode : Modes())
    if (mode.firstWin.count > 0) asset.firsWinConfig.emplace_back(mode.firstWin).typeGame = mode.type;
}

/// Every mode pays something more once a day.
POSSESSION(35) {
  BonusAwardManager& bonus = root.Add<BonusAwardManager>();
  for (const Mode& mode : Modes())
    if (mode.HasRounds() && mode.firstWin.count == 0) bonus.BonusAwardConfig.push_back(mode.type);
}
