/*
 * Builds the battle royale's part of the HUD: the count of living players, the zone strip, the
 * jump button, the altitude bar and the warning outside the zone. The HUD piece makes one layer
 * for these modes and lets each helper fill it. References go partly to the components made here
 * and partly to the top window, which then holds the jump button, the altitude panel and the
 * warning, all made switched off.
 */
#include "content/Palette.h"
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "hud/status/ZoneIndicatorController.h"
#include "hud/windows/GameTopWindow.h"
#include "modes/royale/JumpHud.h"
#include "modes/royale/PlayersAliveControll.h"
#include "world/audio/SoundPlayers.h"

namespace {

/// Beside the kills.
void AddLivingPlayers(SceneObject& layer) {
  // Takes the first of three columns: with gaps of 6 each is (330 - 12) / 3 = 106 wide.
  Area room = Inside(AddPlate(AtTop(layer, 16, {330, 44}).Columns(3, 6)[0], "players left")).Inset(10, 6);
  AddIcon(room.CutLeft(28, 4), "people");
  room.parent->Add<PlayersAliveControll>().countOfPlayers = AddHudLabel(room, "", 26);
}

/// From the wall on the left to the safe circle on the right.
void AddZoneStrip(SceneObject& layer) {
  // The controller sits on the parent and the visible plate is its child, so hiding the plate
  // leaves the controller's own object active.
  ZoneIndicatorController& zone = SceneObject::Create("zone", &layer).Add<ZoneIndicatorController>();
  Area room = Inside(AddPlate(AtTop(zone.object, 66, {330, 34}), "zone strip")).Inset(10, 6);
  zone.zoneIndicatorGameObject = room.parent;
  zone.timerUntillMoveUnsafeSphere = AddHudLabel(room.CutRight(52, 8), "", 22);
  AddIcon(room.CutLeft(22, 4), "shield", Palette::Violet);
  AddIcon(room.CutRight(22, 4), "home", Palette::White);
  zone.unsafeBar = AddGauge(room.Inset(0, 6), Palette::Violet);
  const Area track = room.Inset(0, 6);
  const float half = track.rect.width / 2;
  // The marks are empty objects that only hold a position. For a track 200 wide they stand at -100
  // and 100 from its middle, the two ends of the bar.
  const auto mark = [&](const char* name, float x) -> SceneObject& {
    SceneObject& end = track.Add(name);
    end.SetLocalPosition(end.LocalPosition() + Vector3{x, 0, 0});
    return end;
  };
  zone.unsafeZoneIndicator = mark("wall", -half);
  zone.safeZoneIndicator = mark("safe circle", half);
  zone.playerIndicator = AddIcon(track.Middle({22, 22}), "person", Palette::Yellow).object;
}

void AddJump(MatchHud& hud, SceneObject& layer) {
  Button& jump =
      AddButton(ForFingers(At(layer, {0, -210}, {280, 84})), Term("Royale/Jump"), ButtonLook::Main, "parachute");
  jump.object.Add<ButtonGetOutPlane>();
  hud.AddKey("Space", jump.object);
  hud.AddPrompt(jump.object, Term("Royale/Jump"));
  // Switched off only after the key and the prompt are tied to it; both point at this same object.
  hud.top->butOutPlane = Off(jump.object);
}

void AddAltitude(MatchHud& hud, SceneObject& layer) {
  Area room = Inside(Off(AddPlate(AtScreen(layer, Side::High, Side::Middle, {120, 330}, 20), "altitude"))).Inset(8);
  // Unlike the zone's controller, this one sits on the very panel that is switched off, so it
  // becomes active together with it.
  AltitudeIndicator& altitude = room.parent->Add<AltitudeIndicator>();
  hud.top->altitudeIndicator = room.parent;
  altitude.playerSpeed = AddHudLabel(room.CutBottom(28), "", 19);
  // Both icons share this one spot, so just one should show at a time; the falling one is on at
  // first.
  const Area icon = room.CutTop(40);
  altitude.playerInFreefallIcon = AddIcon(icon, "down").object;
  altitude.playerInParachuteIcon = Off(AddIcon(icon, "parachute")).object;

  // The marker is 30 high and juts 15 past the bar at either end, so the bar is kept 12 short of
  // the room above and below.
  const Area bar = room.Middle({8, room.rect.height - 24});
  AddFrame(bar, "card", Palette::White.WithAlpha(0.5f));
  const auto mark = [&](const char* name, float side) -> SceneObject& {
    SceneObject& end = bar.Add(name);
    end.SetLocalPosition(end.LocalPosition() + Vector3{0, side * bar.rect.height / 2, 0});
    return end;
  };
  altitude.startBar = mark("plane", 1);
  altitude.endBar = mark("ground", -1);
  altitude.altitudeMarker = AddIcon(bar.Middle({30, 30}), "person", Palette::Yellow).object;
}

void AddDanger(GameTopWindow& top) {
  SceneObject& outside = Off(AddLayer(top.object, "outside the zone", HudDepth::Overlays));
  AddOverlay(outside, "danger", Palette::Violet.WithAlpha(0.8f));
  // Below the news, which pass.
  top.sphereWarning = Grounded(AddHudLabel(AtTop(outside, 154, {560, 34}), Term("Royale/Outside"), 27, Palette::Pink));
  // Plays each time the layer is switched on, that is, on leaving the zone anew.
  outside.Add<PlaySoundOnEnable>().soundKey = "Danger";
  top.spherePanel = outside;
}

}  // namespace

TEXTS("Royale") {
  text("Jump", "Jump!", "Прыгнуть!");
  text("Outside", "Get back into the zone!", "Вернитесь в зону!");
  text("Closed", "The zone has closed. Outlive the others!", "Зона закрылась. Продержитесь дольше всех!");
  text("PlayAlone", "Look around alone", "Осмотреться одному");
  text("Watch", "Watch your team", "Смотреть за командой");
  text("Place", "Place", "Место");
  text("Damage", "Damage", "Урон");
}

HUD_PIECE(HudLayer::Status) {
  SceneObject& layer = AddLayer(hud.top->object, "battle royale", HudDepth::Status);
  OnlyIn(layer, GameTypes::Royale);
  AddLivingPlayers(layer);
  AddZoneStrip(layer);
  AddJump(hud, layer);
  AddAltitude(hud, layer);
  // Makes its own layer under the top window, so the OnlyIn above does not cover it; it stays
  // hidden until its panel is switched on.
  AddDanger(*hud.top);
}
