/*
 * Queues events of the player and turns them into messages, one at a time. AddToRewardQueue logs
 * and counts feats, then queues whatever is not simple. TryShowMessage goes on to ShowNextMessage
 * only while no RewardMessage exists; that drops stale feats, takes the event worth the most and
 * copies the fitting example into its container. The kill streak list is separate from the queue,
 * so a feat that is never shown is still counted.
 */
#include "progression/rewards/GameplayRewardManager.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/network/Room.h"
#include "engine/text/Text.h"
#include "engine/widgets/Widget.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "match/GameController.h"
#include "progression/rewards/RewardMessage.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "tutorial/course/TutorialManagerOld.h"

DESCRIBE_RECORD(ReputationLevel) {
  FIELD(name);
  FIELD(iconName);
  FIELD(neededReputation);
}

DESCRIBE(GameplayRewardManager, Component) {
  FIELD(reputationLevels).Required();
  FIELD(eventMessage).Required();
  FIELD(reputationMessage).Required();
  FIELD(hiddenCoinMessage).Required();
  FIELD(GameplayMessageContainer);
  FIELD(OtherMessageContainer);
  FIELD(canGiveReward);
}

thread_local Ref<GameplayRewardManager> GameplayRewardManager::instance;

void GameplayRewardManager::AddToRewardQueue(const GameplayEvent& gameplayEvent, bool tryShowMessage) {
  if (TutorialManagerOld::TuturialWorking()) return;
  if (gameplayEvent.rewardType == GameplayRewardType::GameplayEventMessage) {
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_EVENT_COMPLETE, {{"Event_Complete", gameplayEvent.name}});
    AddKillStreak(gameplayEvent.name, gameplayEvent.rewardMessagesSettings);
  }
  // Called for its side effect: it may raise canGiveReward. The result is not needed here.
  CanGiveReward();
  if (gameplayEvent.rewardType != GameplayRewardType::Simple) _eventList.push_back({gameplayEvent, Clock::GameTime()});
  if (tryShowMessage) TryShowMessage();
}

void GameplayRewardManager::TryShowMessage() {
  if (!RewardMessage::instance) ShowNextMessage();
}

void GameplayRewardManager::ShowNextMessage() {
  constexpr double fresh = 6;  // seconds; later nobody knows what he is praised for
  // Only feats go stale. News of a reputation level or a coin waits for as long as it takes.
  std::erase_if(_eventList, [](const Waiting& waiting) {
    return waiting.event.rewardType == GameplayRewardType::GameplayEventMessage &&
           Clock::GameTime() > waiting.since + fresh;
  });
  if (_eventList.empty()) return;
  // From the end: among equals the later one comes first.
  const auto best = std::ranges::max_element(_eventList.rbegin(), _eventList.rend(), {}, [](const Waiting& waiting) {
    return GameplayEventMessage::GetEventXP(waiting.event);
  });
  // Copied first, because the erase below destroys the element that best points to.
  const GameplayEvent event = best->event;
  // The base of a reverse iterator lies one element further on, hence the step. With values 15, 30
  // and 30, best is the last element, and the base of its successor is that same element.
  _eventList.erase(std::next(best).base());

  const bool isFeat = event.rewardType == GameplayRewardType::GameplayEventMessage;
  const Ref<Widget> area = isFeat ? GameplayMessageContainer : OtherMessageContainer;
  if (!GameplayMessageContainer || !area) return;
  const bool isCoin = event.rewardType == GameplayRewardType::HiddenCoinCollected;
  CopyBelow(*(isFeat   ? eventMessage
              : isCoin ? hiddenCoinMessage
                       : reputationMessage),
            area->object)
      .SetMessageInfo(event);
}

bool GameplayRewardManager::CanGiveReward() {
  // The flag is only ever raised here. In an online room with a running GameController it keeps
  // the value it had.
  if (settings::offlineMode() || !Room::IsJoined() || !GameController::instance) canGiveReward = true;
  return canGiveReward;
}

const ReputationLevel& GameplayRewardManager::CurrentReputationLevel() const {
  const int level = ZAVStorage::Get<int>(settings::keyCurrentReputationLevel);
  // With five levels a stored 9 gives the last one, index 4, and a stored -1 gives index 0. The
  // list must not be empty, since clamp needs its lower bound not to exceed the upper.
  return reputationLevels.at(std::clamp<int>(level, 0, std::ssize(reputationLevels) - 1));
}

void GameplayRewardManager::AddKillStreak(const std::string& nameKillStreak, RewardMessages reward) {
  const auto known = std::ranges::find(listKillStreakEvent, reward, &KillStreak::reward);
  if (known == listKillStreakEvent.end())
    return listKillStreakEvent.push_back({reward, 1, nameKillStreak, static_cast<int>(listKillStreakEvent.size()) + 1});
  ++known->number;
  known->nameStreak = nameKillStreak;
}

void GameplayRewardManager::GenerateRandomListKillStreakEvent(int num) {
  // A kind drawn twice raises its number instead of adding an entry, so the list may end up
  // shorter than num.
  for (int i = 0; i < num; ++i)
    AddKillStreak(Join("RewardMessages ", i), static_cast<RewardMessages>(Random::Shared().Range(0, 14)));
}
