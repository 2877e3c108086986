/*
 * Decides when a buff counts. The triggers keep their time in CooldownManager under the uId of
 * their record, not in themselves; only the one-off trigger has a state of its own.
 * PlayerBuffManager asks CanUse for each question, starts kill countdowns and passes on the
 * resets.
 */
#include "buffs/kinds/BuffTrigger.h"

#include "buffs/PlayerBuffManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "foundation/ZAVDebug.h"
#include "foundation/runtime/CooldownManager.h"

DESCRIBE_RECORD(BuffTriggerParameters) {
  FIELD(uId);
  FIELD(buffTriggerType);
  FIELD(valueX);
  FIELD(valueY);
  FIELD(defoultValueFloat);
}

namespace {

bool HasCountdown(const BuffTriggerParameters& trigger) {
  // Without a set valueX there is no length to count down, so kill and cooldown triggers then
  // never start one.
  return trigger.IsSet(trigger.valueX) && CooldownManager::instance;
}

void EndCountdown(const BuffTriggerParameters& trigger) {
  if (CooldownManager::instance) CooldownManager::instance->ResetTimer(trigger.uId);
}

std::unique_ptr<BuffTriggerBase> NewTrigger(BuffTriggerType type) {
  // clang-format off
  switch (type) {
    case BuffTriggerType::None:     return std::make_unique<BuffTriggerNone>();
    case BuffTriggerType::Health:   return std::make_unique<BuffTriggerHealth>();
    case BuffTriggerType::Kill:     return std::make_unique<BuffTriggerKill>();
    case BuffTriggerType::Cooldown: return std::make_unique<BuffTriggerCooldown>();
    case BuffTriggerType::Chance:   return std::make_unique<BuffTriggerChance>();
    case BuffTriggerType::OneOff:   return std::make_unique<BuffTriggerOneOff>();
  }
  // clang-format on
  return nullptr;
}

}  // namespace

bool BuffTriggerHealth::CanUse() {
  const PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  const float percent = 100.0f * static_cast<float>(player.health()) / static_cast<float>(player.maxHealth());
  const BuffTriggerParameters& bounds = buffTriggerParameters;
  // One bound that is met is enough, and the bounds themselves do not count: with valueX 30 and
  // valueY unset, 25 per cent passes and 30 does not.
  return (bounds.IsSet(bounds.valueX) && percent < bounds.valueX) ||
         (bounds.IsSet(bounds.valueY) && percent > bounds.valueY);
}

void BuffTriggerKill::IncludeTimer() {
  if (!HasCountdown(buffTriggerParameters)) return;
  CooldownManager::instance->AddTimer(buffTriggerParameters.uId, buffTriggerParameters.valueX);
  // The buff has just become usable, so listeners must ask again.
  PlayerBuffManager::OnRefreshBuffs();
}

bool BuffTriggerKill::CanUse() {
  // Only looks for the countdown, so asking spends nothing and the buff counts until the time is
  // over.
  return CooldownManager::instance && CooldownManager::instance->CheckContainsTimer(buffTriggerParameters.uId);
}

void BuffTriggerKill::ResetTrigger() { EndCountdown(buffTriggerParameters); }

bool BuffTriggerCooldown::CanUse() {
  // Asking is what spends it: the question that starts the countdown gets the yes, and later ones
  // are refused while it runs.
  return HasCountdown(buffTriggerParameters) &&
         CooldownManager::instance->AddTimer(buffTriggerParameters.uId, buffTriggerParameters.valueX);
}

void BuffTriggerCooldown::ResetTrigger() { EndCountdown(buffTriggerParameters); }

bool BuffTriggerChance::CanUse() {
  const float percent = buffTriggerParameters.valueX;
  // A roll of 0 counts too, so 20 per cent passes on 0 to 20, which is 21 values. Fractions are
  // rounded up first: 12.5 becomes 13.
  return buffTriggerParameters.IsSet(percent) && Random::Shared().Range(0, 100) <= RoundedUp(percent);
}

std::unique_ptr<BuffTriggerBase> BuffTriggerCreator::GetInstance(const BuffTriggerParameters& parameters) {
  auto trigger = NewTrigger(parameters.buffTriggerType);
  // The uId is copied along, so triggers built again from the same record find the countdown that
  // is already running.
  if (trigger) trigger->buffTriggerParameters = parameters;
  else ZAVDebug::Log(Join(static_cast<int>(parameters.buffTriggerType), " has not implement BuffTriggerBase"));
  return trigger;
}
