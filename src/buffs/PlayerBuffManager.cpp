#include "buffs/PlayerBuffManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(PlayerBuffManager, Component) {}

thread_local Event<> PlayerBuffManager::OnRefreshBuffs;
