/*
 * Puts player counts into labels, either split over two of them or as the number set into a
 * localized sentence.
 */
#include "match/rounds/CountPlayers.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE(CountPlayers, Component) {
  FIELD(_labelCountPlayer).Required();
  FIELD(_labelMaxPlayer).Required();
}

DESCRIBE(LabelCountPlayerToStart, Component) { FIELD(_countPlayer).Required(); }

void CountPlayers::UpdateCountPlayers(int countPlayer, int maxPlayer) {
  _labelCountPlayer->text = ToText(countPlayer);
  _labelMaxPlayer->text = Join("/", maxPlayer);
}

void LabelCountPlayerToStart::SetCountPlayerToStart(int count) {
  // Fill sets the number into the translated text. A negative count is shown as 0, so -2 reads as
  // 0.
  _countPlayer->text = Fill(ScriptLocalization::Get("Match/PlayersToStart"), {ToText(std::max(0, count))});
}
