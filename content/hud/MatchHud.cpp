#include "content/hud/MatchHud.h"

#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "engine/widgets/WidgetRoot.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/MatchScreen.h"
#include "hud/windows/WalkWindow.h"
#include "hud/windows/WindowManager.h"

SceneObject& AddMatchHud() {
  SceneObject& root = SceneObject::Create("interface");
  AddInterfacePanel(root);
  root.Add<WidgetRoot>();
  root.Add<WindowManager>();
  root.Add<MatchScreen>();
  MatchHud hud{root,
               root.Add<KeyFingers>(),
               AddLayer(root, "on foot", HudDepth::Controls).Add<WalkWindow>(),
               AddLayer(root, "top", HudDepth::Status).Add<GameTopWindow>(),
               AddLayer(root, "round", HudDepth::Status).Add<GameInfoWindow>(),
               AddLayer(root, "system", HudDepth::System).Add<MessageWindow>()};
  for (const HudPiece& piece : HudPiece::All()) piece.add(hud);
  for (const Ref<BaseWindow>& window : root.FindAllBelow<BaseWindow>(Among::All))
    Off(*window);  // the manager wakes them
  return root;
}

void MatchHud::AddKey(std::string key, SceneObject& control, Vector2 offset) {
  keys.keys.push_back({std::move(key), control, offset});
}
