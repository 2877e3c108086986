/*
 * Adds the strip of creature icons below the team scores: ours on the left, theirs on the right,
 * and those in the level between them, all held by one CritterraIcons.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/CritterraIcons.h"

static std::vector<Ref<Sprite>> AddRow(const Area& area, int count, const Color& color) {
  std::vector<Ref<Sprite>> row;
  for (const Area& cell : area.Columns(count, 2)) row.emplace_back(AddIcon(cell, "hand", color));
  return row;
}

/// Below the scores, in their order.
HUD_PIECE(HudLayer::Screens) {
  constexpr float icon = 30;
  constexpr int most = CritterraController::maxCritterrasForWin;
  Widget& plate = AddPlate(At(hud.info->tdmInfoUI->object, {0, -50}, {13 * icon, icon + 8}), "creatures");
  OnlyIn(plate.object, TypeGame::Critterra);
  CritterraIcons& icons = plate.object.Add<CritterraIcons>();
  Area room = Inside(plate).Inset(6, 4);
  // Both sides are cut off first, at 30 for each icon; the yellow row then shares whatever is left
  // in the middle.
  icons.ours = AddRow(room.CutLeft(most * icon), most, Palette::Cyan);
  icons.theirs = AddRow(room.CutRight(most * icon), most, Palette::Pink);
  icons.onScene = AddRow(room, CritterraController::maxCountCritterraOnScene, Palette::Yellow);
}
