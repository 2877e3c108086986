/*
 * Shows hints of the mech HUD for five seconds and counts the showings in storage, with one
 * counter for each reason. Without a MechdropUI nothing is shown and nothing counted.
 */
#include "tutorial/hints/TitanTutor.h"

#include "foundation/storage/SaveAndLoad.h"
#include "hud/Showing.h"
#include "hud/scores/MechdropUI.h"

static void ShowTwice(const char* counter, const std::vector<Ref<SceneObject>>& hints) {
  constexpr int times = 2;
  constexpr float seconds = 5;
  // A stored 0 or 1 lets the hints appear and becomes 1 or 2; at 2 nothing happens. The whole list
  // counts as one showing.
  const int shown = Load::LoadInt(counter);
  if (shown >= times) return;
  Save::SaveInt(counter, shown + 1);
  for (const Ref<SceneObject>& hint : hints) {
    SetShown(hint, true);
    Later(hint, seconds, [hint] { SetShown(hint, false); });
  }
}

void TitanTutor::ShowArrowAndTextByStartMechdrop() {
  if (const Ref<MechdropUI>& hud = MechdropUI::instance)
    ShowTwice("showArrowAndTextByStartMechdrop", {hud->tutorArrow, hud->tutorText});
}

void TitanTutor::ShowArrowByFullBar() {
  if (const Ref<MechdropUI>& hud = MechdropUI::instance) ShowTwice("showArrowByFullBar", {hud->tutorArrow});
}
