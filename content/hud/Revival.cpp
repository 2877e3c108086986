/*
 * Builds the button for helping up a mate, with a ring for the progress and a label for the time,
 * and hands them to ResurrectionProgress.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "hud/status/ResurrectionProgress.h"

HUD_PIECE(HudLayer::Status) {
  SceneObject& layer = AddLayer(hud.root, "revival", HudDepth::Status);
  ResurrectionProgress& progress = layer.Add<ResurrectionProgress>();
  progress.playerPositionOffset = 1.2f;
  AddIcon(At(layer, {}, {92, 92}), "dot", Palette::Ink.WithAlpha(0.6f));
  progress.resurrectionProgressBar = AddRing(At(layer, {}, {92, 92}), Palette::Green);
  progress.resurrectioningTimer = AddHudLabel(At(layer, {}, {80, 40}), "", 34);
  // Stands in the middle of the ring: 84 within 92 leaves a rim of 4 in sight.
  Button& begin = AddRoundButton(At(layer, {}, {84, 84}), "medkit");
  begin.object.name = "help up";
  Bind(begin, progress, "StartRessuractionButtonPressed");
  progress.startRessuractionButton = begin.object;
  hud.AddKey("E", begin.object, Urgency::Mate);
  hud.AddKeyCap(begin.object, {0, -50});
}
