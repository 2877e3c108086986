#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "progression/rewards/Reward.h"

class Label;
class RewardPanelUI;

/// The bank's page of coins for a video, so many videos a day.
class DailyCoinsInterface : public Component {
 public:
  static constexpr double TIME_TO_CANCEL = 10;  // seconds, for a video to load

  Ref<SceneObject> watchVideoPanel, dailyCoinsUnavailablePanel, videoUnavailablePanel;
  Ref<SceneObject> rewardMessage;
  Ref<SceneObject> backGroundCollider;  // takes all touches while a video is on its way
  Ref<SceneObject> iconGold, iconCash, iconGoldReward, iconCashReward;
  Ref<SceneObject> blockPannel;  // the screen's own if there is none
  Ref<SceneObject> exit;
  Ref<Label> rewardLabel, lbRewardGetBonuse;
  Ref<RewardPanelUI> fromChest;  // in the message: what the same video has brought from the lobby's chest

  /// By the shop, as long as it is there.
  void Init();
  void Unsubscribe();

  void ShowVideo();
  /// Closes the message about it.
  void GetReward();
  void HideWindow();

  void OnEnable() override;
  void OnDisable() override { EndWaiting(); }

  // --- What VideoAdWrapper tells ---
  void NextVideoEventHandler(int amount, const std::string& type);
  void VideoAvailabilityEventHandler(bool isAvailable);
  void SuccessVideoWatchEventHandler();
  void CanceledVideoWatchEventHandler();
  void DailyCoinsUnavailableEventHandler();

 private:
  /// "gold", or anything else for cash.
  struct Pay {
    int amount = 0;
    std::string type;
  };

  Routine WaitForVideo();
  Routine ShowUsedUp();
  void ShowUsedUpPanel();
  void EndWaiting();

  Pay _available;  // for the next video
  Pay _current;    // for the one that this page has started
  std::vector<Reward> _chestPays;
  bool _isWatching = false;
  bool _videoAvailable = false;
  RoutineHandle _wait;
};
