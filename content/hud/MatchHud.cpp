#include "content/hud/MatchHud.h"

#include "content/ui/Ui.h"
#include "engine/widgets/WidgetRoot.h"
#include "hud/windows/WalkWindow.h"

SceneObject& AddMatchHud() {
  SceneObject& root = SceneObject::Create("interface");
  AddInterfacePanel(root);
  root.Add<WidgetRoot>();
  MatchHud hud{root, root.Add<KeyFingers>()};
  for (const HudPiece& piece : HudPiece::All()) piece.add(hud);
  return root;
}

void MatchHud::AddKey(std::string key, SceneObject& control, Vector2 offset) {
  keys.keys.push_back({std::move(key), control, offset});
}

HUD_PIECE(HudLayer::Windows) {
  hud.onFoot = SceneObject::Create("on foot", &hud.root).Add<WalkWindow>();
  hud.onFoot->textDamage = hud.onFoot->textShock = SceneObject::Create("overlay", &hud.root).Add<Widget>();
}
