#include "content/Builder.h"
#include "content/catalogue/Possessions.h"
#include "content/modes/Mode.h"
#include "engine/core/SceneObject.h"
#include "progression/rewards/BonusAwardManager.h"
#include "progression/rewards/FirstWinConfig.h"

/// Worth two middling matches.
ASSET(FirstWinConfig, "FirstWinConfig") {
  asset.firsWinConfig = {{TypeGame::deathmath, MoneyType::Cash, 500},
                         {TypeGame::TDM, MoneyType::Cash, 500},
                         {TypeGame::Zombie, MoneyType::Cash, 700},
                         {TypeGame::Brawlfields, MoneyType::Gold, 10}};
}

/// Every mode pays something more once a day.
POSSESSION(35) {
  const FirstWinConfig& firstWins = *Resources::Load<FirstWinConfig>("FirstWinConfig");
  BonusAwardManager& bonus = root.Add<BonusAwardManager>();
  for (const Mode& mode : Modes())
    if (mode.HasRounds() && !firstWins.GetWinParameters(mode.type)) bonus.BonusAwardConfig.push_back(mode.type);
}
