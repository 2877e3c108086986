#include "social/party/PartyManager.h"

#include "engine/core/content/Describe.h"

DESCRIBE(PartyManager, Component) {}

thread_local Ref<PartyManager> PartyManager::instance;
