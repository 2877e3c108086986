#pragma once

#include "engine/core/Component.h"

/// Who has been killed in a battle royale.
// STAND-IN: it remembers nobody
class KillList : public Component {};
