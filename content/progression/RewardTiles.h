#pragma once

#include "content/ui/Ui.h"
#include "progression/rewards/RewardUI.h"
#include "progression/rewards/RewardsGrid.h"

/// A tile for any reward. From a height of 140 on it also has a title and a line about a product.
RewardUI& AddRewardTile(const Area& area, bool saysForWhat = false);
/// Such tiles side by side in the middle of the room, for a panel that stands elsewhere.
void AddRewardTiles(RewardPanelUI& panel, const Area& area);
/// A line of such tiles, from the left.
RewardPanelUI& AddRewardPanel(const Area& area, bool saysForWhat = false);
