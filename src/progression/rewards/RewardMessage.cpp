/*
 * Runs the life of a message about a feat and fills in its kinds. Wake registers it as the one on
 * the screen, Start fades it in, and SetMessageInfo starts the clock. When that runs out,
 * RemoveWithAnimation fades it out and DestroyMe hands over to GameplayRewardManager for the next.
 * The derived kinds fill their widgets first and then call the base, without which the message
 * would never leave by itself.
 */
#include "progression/rewards/RewardMessage.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "progression/rewards/GameplayEvent.h"
#include "progression/rewards/GameplayRewardManager.h"

DESCRIBE(RewardMessage, Component) {
  FIELD(liveTime);
  OPERATION(RemoveWithAnimation);
  OPERATION(DestroyMe);
}

thread_local Ref<RewardMessage> RewardMessage::instance;

DESCRIBE(GameplayEventMessage, RewardMessage) {
  FIELD(iconSprite).Required();
  FIELD(nameLabel).Required();
  FIELD(pointsLabel).Required();
}

DESCRIBE(NewReputationLevelMessage, RewardMessage) {
  FIELD(iconSprite).Required();
  FIELD(reputationNameLabel).Required();
}

DESCRIBE(HiddenCoinCollectedMessage, RewardMessage) { FIELD(textLabel).Required(); }

DESCRIBE(NewReputationRewardPanel, Component) {
  FIELD(titleSprite).Required();
  FIELD(titleLabel).Required();
  OPERATION(Init);
  OPERATION(Close);
}

void RewardMessage::Start() {
  const Ref<Widget> widget = object.Find<Widget>();
  if (!widget) return;
  // Made transparent at once, so that the fade starts from nothing. Without a widget there is no
  // fade, but the message still leaves on time.
  widget->color.a = 0;
  Tweens::Alpha(*widget, 1, 0.5f);
}

// The method is named by a string, so renaming it means changing this too. With a liveTime of 2
// the message goes 2.5 seconds after this call, the last half second being the fade.
void RewardMessage::SetMessageInfo(const GameplayEvent&) { CallLater("RemoveWithAnimation", liveTime); }

void RewardMessage::RemoveWithAnimation() {
  if (const Ref<Widget> widget = object.Find<Widget>()) Tweens::Alpha(*widget, 0, 0.5f);
  CallLater("DestroyMe", 0.5f);
}

void RewardMessage::DestroyMe() {
  // Cleared before the next message is asked for, because that one enters itself here when it
  // wakes and would otherwise be wiped out.
  instance = nullptr;
  Destroy(object);
  GameplayRewardManager::instance->ShowNextMessage();
}

int GameplayEventMessage::GetEventXP(const GameplayEvent& event) {
  return settings::offlineMode() ? event.offlineXP : event.pvpXP;
}

void GameplayEventMessage::SetMessageInfo(const GameplayEvent& event) {
  const RewardMessageLook look = RewardMessageLook::Of(event.rewardMessagesSettings);
  // A look without a sprite keeps the icon that is already there.
  if (!look.sprite.empty()) iconSprite->sprite = look.sprite;
  nameLabel->text = ScriptLocalization::GetGameEventLocalizationText(event.name);
  nameLabel->color = look.color;
  const int points = GameplayRewardManager::instance->CanGiveReward() ? GetEventXP(event) : 0;
  // A minus sign comes with the number, so only gains need a sign added: 50 reads "+50" and -10
  // reads "-10". Zero leaves the label empty, also when no reward can be given now.
  pointsLabel->text = points == 0 ? "" : Join(points > 0 ? "+" : "", points);
  RewardMessage::SetMessageInfo(event);
}

void NewReputationLevelMessage::SetMessageInfo(const GameplayEvent& event) {
  // The icon belongs to the level that the manager holds at this moment, while the name comes from
  // the event.
  iconSprite->sprite = GameplayRewardManager::instance->CurrentReputationLevel().iconName;
  reputationNameLabel->text = ScriptLocalization::GetReputationLocalizationText(event.name);
  RewardMessage::SetMessageInfo(event);
}

void HiddenCoinCollectedMessage::SetMessageInfo(const GameplayEvent& event) {
  // The name is shown as it is, not looked up as a term.
  textLabel->text = event.name;
  RewardMessage::SetMessageInfo(event);
}

void NewReputationRewardPanel::Init() {
  // Read only here, so a later change of level shows after another Init.
  const ReputationLevel& level = GameplayRewardManager::instance->CurrentReputationLevel();
  titleSprite->sprite = level.iconName;
  titleLabel->text = ScriptLocalization::GetReputationLocalizationText(level.name);
}

void NewReputationRewardPanel::Close() { object.SetActive(false); }
