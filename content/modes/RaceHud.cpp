/*
 * Builds the race's part of the match HUD and its texts. The HUD piece makes one layer for the
 * race, puts a RaceInfoUI on it and passes that component to the helpers, which create the widgets
 * and store references to them in its fields. Panels that are not wanted at the start are made
 * switched off.
 */
#include "content/Palette.h"
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/texts/Texts.h"
#include "content/ui/Ui.h"
#include "hud/windows/GameTopWindow.h"
#include "modes/race/RaceInfoUI.h"
#include "world/audio/SoundPlayers.h"

namespace {

// The icon is cut off first, 30 wide with a gap of 6, and the label gets what remains. The area
// comes by value, so these cuts do not change the caller's.
Label& AddFigure(Area area, const char* icon, float size) {
  AddIcon(area.CutLeft(30, 6), icon, Palette::Yellow);
  return AddHudLabel(area, "", size, Palette::Text, Alignment::Left);
}

/// Place, lap and time; until the race begins, what it is about.
void AddFigures(RaceInfoUI& race) {
  Area top = AtTop(race.object, 32, {496, 48});
  top.CutLeft(54, 0);  // between the health and the link, on a tablet
  Widget& waiting = AddPlate(top, "waiting");
  Area rules = Inside(waiting).Inset(10, 8);
  rules.CutRight(74, 0);  // for the seconds until the start
  AddHudLabel(rules, Term("Race/Waiting"), 22);
  race.waiting = waiting.object;
  Widget& figures = Off(AddPlate(AtTop(race.object, 16, {364, 48}), "race"));
  race.figures = figures.object;
  // The clock takes its 152 from the right first; place and lap then share the remainder equally.
  Area room = Inside(figures).Inset(14, 7);
  race.timeLabel = AddFigure(room.CutRight(152), "clock", 28);
  const auto places = room.Columns(2);
  race.placeLabel = AddFigure(places[0], "trophy", 28);
  race.circleLabel = AddFigure(places[1], "refresh", 28);
  race.watched = Off(Grounded(AddHudLabel(AtTop(race.object, 72, {640, 30}), "", 22)));
  race.speedLabel = AddHudLabel(AtScreen(race.object, Side::Middle, Side::Low, {220, 44}, 52), "", 34);
}

void AddMissedPoint(RaceInfoUI& race) {
  Label& note = Off(Grounded(AddHudLabel(AtTop(race.object, 80, {900, 36}), Term("Race/Missed"), 26, Palette::Yellow)));
  // The sound hangs on the note itself, so whatever switches the note on also plays it, with no
  // call of its own.
  note.object.Add<PlaySoundOnEnable>().soundKey = "Notice";
  race.missedPoint = note.object;
}

/// How the others passed the same checkpoint.
void AddPassings(RaceInfoUI& race, const Area& room) {
  Widget& window = Off(AddGroup(room, "passings"));
  race.checkpointInfoWindow = window.object;
  window.object.Add<PlaySoundOnEnable>().soundKey = "Gate";
  race.parentGrid = AddGrid(Inside(window), 29);
  // Only this one row is built. It lies in the grid's template cell and is handed over below as
  // the sample for a racer's row.
  const Widget& plate = AddPlate(TemplateCell(*race.parentGrid), "passing", Palette::Ink.WithAlpha(0.75f));
  Area cell = Inside(plate).Inset(10, 2);
  PlayerRaceUI& row = plate.object.Add<PlayerRaceUI>();
  // The time is cut off before the name is placed, so a long name is cut short instead of running
  // under the time.
  row.timeText = AddHudLabel(cell.CutRight(96, 4), "", 22, Palette::Text, Alignment::Right);
  row.playerName = AddHudLabel(cell, "", 22, Palette::Text, Alignment::Left);
  row.playerName->overflow = Overflow::Cut;
  race.samplePlayerInfo = row.object;
}

}  // namespace

HUD_PIECE(HudLayer::Status) {
  SceneObject& layer = AddLayer(hud.top->object, "race", HudDepth::Status);
  OnlyIn(layer, TypeGame::race);
  RaceInfoUI& race = layer.Add<RaceInfoUI>();
  AddFigures(race);
  AddMissedPoint(race);
  Area right = AtScreen(layer, Side::High, Side::High, {330, 420}, 20);
  // The order of the cuts stacks the column: 72 left free, 84 for the button, and at most 420 - 72
  // - 84 = 264 for the passings.
  right.CutTop(72);
  Button& reset = AddRoundButton(ForFingers(right.CutTop(84).CutRight(84)), "refresh");
  AddPassings(race, right);
  // The method is bound by its name in a string, so renaming it in RaceInfoUI means changing it
  // here too.
  race.resetCarButton = Bind(reset, race, "RespawnCar").object;
  hud.AddKey("R", reset.object);
  hud.AddSign(reset.object);
}

TEXTS("Race") {
  text("Time", "Time", "Время");
  text("Missed", "You have missed a gate! The round arrow takes you back.",
       "Вы пропустили ворота! Круглая стрелка вернёт вас.");
  // Names the key that the HUD piece gives to the reset button; the two have to change together.
  text("Missed_keys", "You have missed a gate! R takes you back.", "Вы пропустили ворота! Клавиша R вернёт вас.");
  text("Finished", "You have finished!", "Вы финишировали!");
  text("StillRaces", "{0} is still racing", "{0} ещё на трассе");
  text("Waiting", "Three laps, through every gate!", "Три круга через все ворота!");
}
