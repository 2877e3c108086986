#pragma once

#include "content/hud/MatchHud.h"
#include "content/ui/Ui.h"

class ButtonGrenade;

/// Named "throw", on the key G. It shows itself while a grenade is ready.
ButtonGrenade& AddGrenadeButton(MatchHud& hud, const Area& place);
