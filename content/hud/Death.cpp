/*
 * Lays out what is on the screen after a death and hands the widgets to the two components that
 * run it, the death window and the spectator bar. The layout works by cutting: each cut takes a
 * strip off an area and leaves the rest, so the order of the calls decides who gets what. Buttons
 * are bound to methods by name and also get a key. At the end, icons are drawn into textures for
 * deaths without a weapon from the shop.
 */
#include "content/Builder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "content/ui/icons/Icons.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Texture.h"
#include "engine/text/Text.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/windows/SpectatorUI.h"

// What a dead player sees: who killed him, how long he waits, and the bar with which he watches others.
namespace {

void AddKiller(DeathWindowManager& death, const Area& area) {
  Area room = Inside(Off(AddPlate(area, "killer", Palette::Ink.WithAlpha(0.8f)))).Inset(16, 8);
  death._container = room.parent;
  // The picture is cut off first, so that the three lines of text share only what is left beside
  // it.
  death._weaponTexture = AddImage(room.CutRight(130).Inset(0, 4));
  death._weaponTexture->keepsAspect = true;
  death.headline = AddHudLabel(room.CutTop(20, 0), "", 17, Palette::QuietText, Alignment::Left);
  death._nameLabel = AddHudLabel(room.CutTop(34, 0), "", 29, Palette::Red, Alignment::Left);
  // Takes whatever height the two lines above have left.
  death._weaponLabel = AddHudLabel(room, "", 18, Palette::Text, Alignment::Left);
}

void AddRespawnClock(DeathWindowManager& death, const Area& area) {
  // Two objects, one in the other: the window gets the outer one to switch, and the mode of the
  // game decides about the inner one, so neither undoes the other.
  Widget& clock = Off(AddGroup(area, "respawn"));
  death._containerRespawn = clock.object;
  const Area room = Inside(AddPlate(Inside(clock), "clock", Palette::Ink.WithAlpha(0.8f))).Inset(10);
  OnlyIn(*room.parent, ~TypeGame::Brawlfields);  // from which nobody comes back
  AddIcon(room, "ring", Palette::Key);
  // Added after the plain ring and in the same area, so the yellow one covers it as far as it is
  // filled.
  death._barTimer = AddRing(room, Palette::Yellow);
  death._timer = AddHudLabel(room.Inset(14), "", 40);
}

void AddSpectatorBar(MatchHud& hud) {
  Area room = AtScreen(AddLayer(hud.root, "spectator", HudDepth::Messages), Side::Middle, Side::Low, {350, 60}, 16);
  SpectatorUI& bar = room.parent->Add<SpectatorUI>();
  bar.prevTargetButton = Bind(AddIconButton(room.CutLeft(70), "back"), bar, "Previous").object;
  bar.nextTargetButton = Bind(AddIconButton(room.CutRight(70), "next"), bar, "Next").object;
  // The middle, once both arrows have taken 70 from the sides.
  bar.exitButton = Bind(AddButton(room, Term("Hud/StopWatching")), bar, "Exit").object;
  hud.AddKey("A", *bar.prevTargetButton);
  hud.AddKey("D", *bar.nextTargetButton);
  hud.AddKey("Space", *bar.exitButton);
  for (const Ref<SceneObject>& button : {bar.prevTargetButton, bar.nextTargetButton, bar.exitButton})
    hud.AddKeyCap(*button, {0, 42});
}

}  // namespace

HUD_PIECE(HudLayer::Screens) {
  DeathWindowManager& death = AddLayer(hud.root, "death", HudDepth::Messages).Add<DeathWindowManager>();
  // In the place of the weapons, below his body and whoever stands beside it.
  Area row = AtScreen(death.object, Side::Middle, Side::Low, {844, 92}, 12);
  // Of the 200 on the left only the inner 92 are used, which makes the clock a square right beside
  // the killer's plate. The button gets 200 on the right, so the plate stays in the middle.
  AddRespawnClock(death, row.CutLeft(200).CutRight(92));
  const Area look = row.CutRight(200).Middle({200, 56});
  AddKiller(death, row);
  death._buttonPanoramicView =
      Bind(AddButton(look, Term("Hud/Panorama"), ButtonLook::Plain, "camera"), death, "ActivateStaticCamera").object;
  hud.AddKey("Space", *death._buttonPanoramicView);
  hud.AddKeyCap(*death._buttonPanoramicView, {0, 40});
  AddSpectatorBar(hud);
}

/// Pictures for the deaths that no product is to blame for.
CONTENT_GROUP() {
  for (const char* name : {"Kill_Suicide", "Kill_Car", "Kill_Fist", "Kill_Grenades", "Kill_Poison"})
    content.AddAsset<Texture>(Join("AtlasShopGuns/", name), [name](Texture& picture) {
      // Each name listed above needs an entry among the other icon names, which leads to the
      // figure to draw.
      const Figure& icon = Icons().at(OtherIconNames().at(name));
      picture.Resize(96, 96);
      // An icon measures 48 units, so halving the pixel's center gives its place in it. The
      // distance is negative inside; doubled, it counts in pixels, so the edge fades over one
      // pixel: alpha is 1 at -0.25, 0.5 at 0 and 0 at 0.25.
      for (int y = 0; y < 96; ++y)
        for (int x = 0; x < 96; ++x)
          picture.SetPixel(
              x, y, Palette::White.WithAlpha(Clamp01(0.5f - 2 * icon.distance({(x + 0.5f) / 2, (y + 0.5f) / 2}))));
    });
}
