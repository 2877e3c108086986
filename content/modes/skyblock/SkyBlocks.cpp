/*
 * Sets up the sky block mode: a rule that gives nothing for kills, a HUD icon for the block one
 * carries, and the picture it uses.
 */
#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/modes/Mode.h"
#include "content/ui/icons/Icons.h"
#include "engine/network/NetView.h"
#include "hud/windows/GameTopWindow.h"
#include "match/objectives/GameTypeRulesController.h"
#include "modes/skyblock/SkyBlockBlockIcon.h"

/// Each block that is carried home is a point, and kills are none.
TEMPLATE("GameTypeRules/SkyBlocks") {
  root.Add<NetView>();
  root.Add<GameTypeRulesBase>().settings.victoryPointForKill = 0;
}

HUD_PIECE(HudLayer::Status) {
  SkyBlockBlockIcon& carried = SceneObject::Create("carried block", &hud.top->object).Add<SkyBlockBlockIcon>();
  Widget& plate = AddPlate(AtTop(carried.object, 16, {448, 58}).CutRight(58), "plate");
  AddIcon(Inside(plate).Inset(9), "SkyBlock", Palette::Yellow);
  // The plate is what gets switched, and it starts off; the SkyBlockBlockIcon itself is on the
  // parent, which stays active.
  carried.icon = Off(plate.object);
}

ICONS() {
  using namespace Figures;
  // Three lines from the middle point at 24, 23, cut out of a hexagon, make it look like a cube
  // with three visible faces.
  const Figure edges =
      Stroke({{24, 23}, {24, 5}}, 3) | Stroke({{24, 23}, {8, 33}}, 3) | Stroke({{24, 23}, {40, 33}}, 3);
  icon("SkyBlock", Polygon({{24, 43}, {41, 33}, {41, 14}, {24, 4}, {7, 14}, {7, 33}}, 2) - edges);
  icon.Also("SkyBlock", {"KillStreak_SkyBlock"});
}
