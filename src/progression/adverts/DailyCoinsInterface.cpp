/*
 * Offers coins for a video, waits for one to load, and pays when it has been watched. Init
 * subscribes to VideoAdWrapper, whose events choose the panel: an offer, no video at the moment,
 * or the day's coins used up. ShowVideo fixes the offer and starts WaitForVideo, which goes on
 * once _videoAvailable is set; the success event then pays and opens the message, and GetReward
 * closes it. Videos started elsewhere raise the same events, so _isWatching marks the one started
 * here.
 */
#include "progression/adverts/DailyCoinsInterface.h"

#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "foundation/storage/settings.h"
#include "lobby/controllerMenu.h"
#include "match/GameController.h"
#include "progression/adverts/AdChestManager.h"
#include "progression/rewards/RewardsGrid.h"
#include "store/adverts/VideoAdWrapper.h"

DESCRIBE(DailyCoinsInterface, Component) {
  FIELD(watchVideoPanel).Required();
  FIELD(dailyCoinsUnavailablePanel).Required();
  FIELD(videoUnavailablePanel).Required();
  FIELD(rewardMessage).Required();
  FIELD(backGroundCollider).Required();
  FIELD(iconGold).Required();
  FIELD(iconCash).Required();
  FIELD(iconGoldReward).Required();
  FIELD(iconCashReward).Required();
  FIELD(blockPannel);
  FIELD(exit).Required();
  FIELD(rewardLabel).Required();
  FIELD(lbRewardGetBonuse).Required();
  FIELD(fromChest).Required();
  OPERATION(ShowVideo);
  OPERATION(GetReward);
  OPERATION(HideWindow);
}

void DailyCoinsInterface::Init() {
  // Lets Init be called again without a handler being added twice.
  Unsubscribe();
  VideoAdWrapper::successVideoWatch.Add(this, &DailyCoinsInterface::SuccessVideoWatchEventHandler);
  VideoAdWrapper::canceledVideoWatch.Add(this, &DailyCoinsInterface::CanceledVideoWatchEventHandler);
  VideoAdWrapper::dailyCoinsUnavailable.Add(this, &DailyCoinsInterface::DailyCoinsUnavailableEventHandler);
  VideoAdWrapper::nextVideo.Add(this, &DailyCoinsInterface::NextVideoEventHandler);
  VideoAdWrapper::videoAvailability.Add(this, &DailyCoinsInterface::VideoAvailabilityEventHandler);
  if (!VideoAdWrapper::instance) return;
  VideoAdWrapper::instance->CheckRVAvailability();
  _videoAvailable = VideoAdWrapper::instance->rewardedVideoAvailable;
}

void DailyCoinsInterface::Unsubscribe() {
  VideoAdWrapper::successVideoWatch.Remove(this, &DailyCoinsInterface::SuccessVideoWatchEventHandler);
  VideoAdWrapper::canceledVideoWatch.Remove(this, &DailyCoinsInterface::CanceledVideoWatchEventHandler);
  VideoAdWrapper::dailyCoinsUnavailable.Remove(this, &DailyCoinsInterface::DailyCoinsUnavailableEventHandler);
  VideoAdWrapper::nextVideo.Remove(this, &DailyCoinsInterface::NextVideoEventHandler);
  VideoAdWrapper::videoAvailability.Remove(this, &DailyCoinsInterface::VideoAvailabilityEventHandler);
}

// --- What is offered ---

/// Chests have taken some of the day's videos meanwhile.
void DailyCoinsInterface::OnEnable() {
  if (VideoAdWrapper::instance) VideoAdWrapper::instance->CheckRVAvailability();
}

void DailyCoinsInterface::NextVideoEventHandler(int amount, const std::string& type) {
  _available = {amount, type};
  iconGold->SetActive(type == "gold");
  iconCash->SetActive(type != "gold");
  rewardLabel->text = ToText(amount);
  // While the reward message is open the watch panel stays back; GetReward brings it up.
  if (!rewardMessage->IsActiveSelf()) {
    exit->SetActive(true);
    watchVideoPanel->SetActive(true);
  }
  dailyCoinsUnavailablePanel->SetActive(false);
  videoUnavailablePanel->SetActive(false);
}

void DailyCoinsInterface::VideoAvailabilityEventHandler(bool isAvailable) {
  _videoAvailable = isAvailable;
  if (isAvailable) {
    // A loaded video does not tell whether the day still has coins, so this is asked again, and
    // the handler of the answer replaces the panel.
    if (videoUnavailablePanel->IsActiveSelf()) VideoAdWrapper::instance->CheckRVAvailability();
    return;
  }
  // Ends a running wait at once instead of letting it last the full TIME_TO_CANCEL.
  EndWaiting();
  if (rewardMessage->IsActiveSelf()) return;
  watchVideoPanel->SetActive(false);
  dailyCoinsUnavailablePanel->SetActive(false);
  exit->SetActive(true);
  videoUnavailablePanel->SetActive(true);
}

void DailyCoinsInterface::DailyCoinsUnavailableEventHandler() {
  // The routine waits for the message to be closed, because GetReward then shows the watch panel,
  // which the used-up panel has to replace. On an inactive object no routine is started and the
  // panel is set directly.
  if (object.IsActive()) StartRoutine(ShowUsedUp());
  else ShowUsedUpPanel();
}

Routine DailyCoinsInterface::ShowUsedUp() {
  co_await Until{[this] { return !rewardMessage->IsActiveSelf(); }};
  ShowUsedUpPanel();
}

void DailyCoinsInterface::ShowUsedUpPanel() {
  watchVideoPanel->SetActive(false);
  exit->SetActive(true);
  dailyCoinsUnavailablePanel->SetActive(true);
  videoUnavailablePanel->SetActive(false);
}

// --- Watching ---

void DailyCoinsInterface::ShowVideo() {
  if (!VideoAdWrapper::instance || _wait.IsRunning()) return;
  if (!blockPannel && controllerMenu::thisScript) blockPannel = controllerMenu::thisScript->blockPanel->object;
  if (!blockPannel) blockPannel = GameController::instance->blockPanel;
  // The next offer may arrive before this video is paid, and would otherwise change the sum.
  _current = _available;
  _wait = StartRoutine(WaitForVideo());
}

Routine DailyCoinsInterface::WaitForVideo() {
  backGroundCollider->SetActive(true);
  if (!_videoAvailable) {
    blockPannel->SetActive(true);
    const double begin = Clock::RealTime();
    VideoAdWrapper::instance->CheckRewardedVideo();
    while (!_videoAvailable) {
      co_await EndOfFrame();
      // A wait begun at 100 is given up in the first frame past 110. EndWaiting stops this very
      // routine, so nothing but co_return may follow it.
      if (Clock::RealTime() - begin > TIME_TO_CANCEL) {
        EndWaiting();
        co_return;
      }
    }
  }
  blockPannel->SetActive(false);
  // One availability serves for one video; the next has to be announced or requested again.
  _videoAvailable = false;
  _isWatching = true;
  // Noted before the video starts, since AdChestManager hears the same success event and its
  // current rewards may be others by the time the message is filled.
  const AdChest* chest = AdChestManager::instance ? AdChestManager::instance->currentChest() : nullptr;
  _chestPays = chest ? chest->currentRewards() : std::vector<Reward>();
  VideoAdWrapper::instance->ShowRewardedVideo();
}

void DailyCoinsInterface::EndWaiting() {
  // Once the video is being shown the routine is over, so this leaves backGroundCollider on;
  // GetReward or a canceled video takes it off.
  if (!_wait.IsRunning()) return;
  _wait.Stop();
  blockPannel->SetActive(false);
  backGroundCollider->SetActive(false);
}

/// Of any video: those of the chests are not paid here. The money comes at once, so that nobody loses it by leaving.
void DailyCoinsInterface::SuccessVideoWatchEventHandler() {
  _videoAvailable = false;
  if (!std::exchange(_isWatching, false)) return;
  const bool isGold = _current.type == "gold";
  if (isGold) settings::GiveGoldWithAnimation(_current.amount, {}, false);
  else settings::GiveCashWithAnimation(_current.amount, {}, false);
  // Hidden while the message is open; GetReward puts it back.
  exit->SetActive(false);
  iconGoldReward->SetActive(isGold);
  iconCashReward->SetActive(!isGold);
  lbRewardGetBonuse->text = ToText(_current.amount);
  fromChest->ShowRewards(_chestPays);
  fromChest->object.Parent()->SetActive(!_chestPays.empty());
  rewardMessage->SetActive(true);
  watchVideoPanel->SetActive(false);
}

void DailyCoinsInterface::CanceledVideoWatchEventHandler() {
  _videoAvailable = false;
  if (std::exchange(_isWatching, false)) backGroundCollider->SetActive(false);
}

void DailyCoinsInterface::GetReward() {
  // HideWindow calls this whether or not there is a message; without one the panels must stay as
  // the events have left them.
  if (!rewardMessage->IsActiveSelf()) return;
  backGroundCollider->SetActive(false);
  rewardMessage->SetActive(false);
  exit->SetActive(true);
  watchVideoPanel->SetActive(true);
}

void DailyCoinsInterface::HideWindow() {
  GetReward();
  object.SetActive(false);
}
