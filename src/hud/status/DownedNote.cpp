/*
 * Writes the seconds the local player has left while downed into the label on its own object.
 */
#include "hud/status/DownedNote.h"

#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(DownedNote, Component) {}

void DownedNote::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  // 25 points at 10 a second make 2.5, which is shown as 3.
  const float seconds = static_cast<float>(me->currentResurrectionHP()) / me->resurrectionHPDecreaseSpeed;
  object.Find<Label>()->text =
      Fill(ScriptLocalization::Get("Hud/Down"), {ToText(static_cast<int>(std::ceil(seconds)))});
}
