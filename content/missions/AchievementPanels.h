#pragma once

#include "content/ui/Ui.h"

class AchivmentProfilePanel;
class RewardUIPanel;

/// What slides in when an achievement is reached. `offset` is where it then stands from the place that code moves it
/// to.
SceneObject& AddAchievementPopup(SceneObject& screen, int depth, Vector2 offset);
/// For a list of all of them.
AchivmentProfilePanel& AddAchievementRow(const Area& area);
constexpr float achievementRowHeight = 96;
/// A tile that shows what one pays.
RewardUIPanel& AddAchievementReward(const Area& area);
