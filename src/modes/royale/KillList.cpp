#include "modes/royale/KillList.h"

#include "engine/core/content/Describe.h"

DESCRIBE(KillList, Component) {}

bool KillList::PlayerIsDie(const std::string&) const { return false; }
