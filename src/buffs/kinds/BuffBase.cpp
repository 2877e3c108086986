/*
 * Heals for medkits and boosts, either at once or in steps of a second. BuffFactory serves both
 * kinds with the same class, and the settings alone make the difference.
 */
#include "buffs/kinds/BuffBase.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/maths/Maths.h"
#include "foundation/ZAVDebug.h"

namespace {

int HealthOfMedkit(const PlayerBehavior& player, const BuffSettings& settings) {
  return Rounded(player.maxHealth() * settings.healthPercent / 100.0);
}

// Both parameters are held by value because the routine outlives its caller; the loop ends once
// the player is gone.
Routine HealInSteps(Ref<PlayerBehavior> player, BuffSettings settings) {
  int residual = HealthOfMedkit(*player, settings);
  // The first step comes at second 0, hence one more step than seconds. With 100 maximum health,
  // 50 per cent and a cooldown of 3, four steps of 12 give 48, and the last adds the residual 2.
  const int step = Floored(settings.healthPercent / (settings.cooldown + 1.0));
  for (float second = 0; player; ++second) {
    player->SetHeal(static_cast<float>(step), player->viewId());
    residual = std::max(0, residual - step);
    if (second >= settings.cooldown) co_return player->SetHealth(player->health() + residual);
    co_await Seconds(1);
  }
}

}  // namespace

void BuffMedkit::ApplyImmideatly(PlayerBehavior& player) const {
  player.SetHeal(static_cast<float>(HealthOfMedkit(player, settings)), player.viewId());
}

Routine BuffMedkit::Apply(PlayerBehavior& player) const { return HealInSteps(player, settings); }

std::shared_ptr<BuffBase> BuffFactory::CreateBuff(BuffEnum kind, const BuffSettings& settings) {
  if (kind != BuffEnum::healpack && kind != BuffEnum::boost) {
    ZAVDebug::Log(Join(static_cast<int>(kind), " has not implement BuffBase"));
    return nullptr;
  }
  const auto buff = std::make_shared<BuffMedkit>();
  buff->settings = settings;
  return buff;
}
