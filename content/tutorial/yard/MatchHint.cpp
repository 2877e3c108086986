#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "tutorial/course/CoursePanels.h"

/// What a kind of match is about, for who comes from the old course.
HUD_PIECE(HudLayer::Messages) {
  SceneObject& layer = AddLayer(hud.root, "hint about the match", HudDepth::Messages);
  TutorialShowMessageInGame& hint = layer.Add<TutorialShowMessageInGame>();
  const Area room = AddPanel(Inside(AddGroup(AtTop(layer, 190, {680, 84}), "hint")), Palette::Ink.WithAlpha(0.85f));
  hint.labelMessage = AddLabel(room.Inset(16, 8), "");
  hint.messageWindow = Off(*room.parent);
}
