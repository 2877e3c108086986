#pragma once

#include "content/hud/MatchHud.h"
#include "content/ui/Ui.h"

class ButtonGrenade;
class TargetMarks;

/// Named "throw", on the key G. It shows itself while a grenade is ready.
ButtonGrenade& AddGrenadeButton(MatchHud& hud, const Area& place);
/// A ring closes on the target for so many seconds, and turns red when it is locked.
void AddTargetMarks(TargetMarks& marks, float capture);
