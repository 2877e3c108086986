/*
 * Declares the race as a playable mode on a single arena, and the template of the floating place
 * text, which starts empty and is handed to RacePlayerPlace.
 */
#include "content/modes/Race.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/modes/Mode.h"
#include "content/picture/Build.h"
#include "engine/picture/renderers/WorldText.h"
#include "modes/race/RacePlayerPlace.h"

MODE(TypeGame::race) {
  mode.place = 50;
  mode.title = {"Race", "Гонка"};
  // Words such as "Three" cannot follow the constant, so a changed raceLaps stops the build here.
  static_assert(raceLaps == 3, "this text and that of the HUD say so");
  mode.about = {"Three laps, all gates.", "Три круга, все ворота."};
  mode.card = {"race1_valley", {40, 18, 108}, {{"ShopGuns/_car_muscle_Race", {0.9f, -1.25f, 3.4f}, 215, 0.42f}}};
  mode.arenas = {"race1_valley"};
  mode.mostPlayers = mostRacers;

  mode.windows = {"OneListStart", "Race"};
}

/// Over another racer's car.
TEMPLATE("Prefabs/RacePlayerPlace") {
  root.Add<RacePlayerPlace>().textMesh = AddWorldText(root, 1.6f, "", Palette::Yellow);
}
