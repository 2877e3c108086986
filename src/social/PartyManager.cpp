/*
 * Describes PartyManager to the engine without fields and defines its per-thread instance.
 */
#include "social/PartyManager.h"

#include "engine/core/Describe.h"

DESCRIBE(PartyManager, Component) {}

thread_local Ref<PartyManager> PartyManager::instance;
