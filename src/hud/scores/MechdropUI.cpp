#include "hud/scores/MechdropUI.h"

#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "hud/status/GameTimerUI.h"

DESCRIBE(MechdropUI, Component) {
  FIELD(gameTimerUI).Required();
  FIELD(myPlace).Required();
  FIELD(kills).Required();
}

void MechdropUI::SetMyPlace(int place) { myPlace->text = ToText(place); }

void MechdropUI::SetMyKill(int count) { kills->text = ToText(count); }
