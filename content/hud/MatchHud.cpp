/*
 * Puts the match interface together: it makes the root, its shared components and the windows that
 * pieces hang their parts on, then lets each registered piece add to them through one MatchHud.
 * What needs the finished tree comes last, namely sorting the controls' faces and switching the
 * windows off. The key methods below only append bindings to the shared KeyFingers.
 */
#include "content/hud/MatchHud.h"

#include "content/controls/Layout.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "engine/widgets/WidgetRoot.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/MatchScreen.h"
#include "hud/windows/WalkWindow.h"
#include "hud/windows/WindowManager.h"

/// Those that are no signs.
static void CollectFaces(SceneObject& object, KeySigns& signs) {
  // Goes through the whole tree. A face that already has a sign is left out, so the two lists
  // never share one.
  for (const Ref<SceneObject>& child : object.Children()) CollectFaces(*child, signs);
  const Ref<Widget> face = object.name == ControlFace ? object.Find<Widget>() : nullptr;
  if (face && std::ranges::find(signs.signs, face, &KeySign::face) == signs.signs.end())
    signs.forFingers.push_back(face);
}

SceneObject& AddMatchHud() {
  SceneObject& root = SceneObject::Create("interface");
  AddInterfacePanel(root);
  root.Add<WidgetRoot>();
  root.Add<WindowManager>();
  root.Add<MatchScreen>();
  MatchHud hud{root,
               root.Add<KeyFingers>(),
               AddLayer(root, "keys", HudDepth::Status + 1).Add<KeySigns>(),
               AddLayer(root, "on foot", HudDepth::Controls).Add<WalkWindow>(),
               AddLayer(root, "top", HudDepth::Status).Add<GameTopWindow>(),
               AddLayer(root, "round", HudDepth::Status).Add<GameInfoWindow>(),
               AddLayer(root, "system", HudDepth::System).Add<MessageWindow>()};
  hud.signs.keys = hud.keys;
  hud.signs.corner = AtScreen(hud.signs.object, Side::High, Side::Low, {58, 80}, 8).parent;
  for (const HudPiece& piece : HudPiece::All()) piece.add(hud);
  // Must follow the pieces: a sign added later would leave its face in forFingers as well.
  CollectFaces(hud.root, hud.signs);
  // Searches among all objects, because some windows are already switched off by their pieces.
  for (const Ref<BaseWindow>& window : root.FindAllBelow<BaseWindow>(Among::All))
    Off(*window);  // the manager wakes them
  return root;
}

// The second urgency is never below Ahead: Usual goes up from 1 to 3, while Mate stays at 4.
void MatchHud::AddKey(std::string key, SceneObject& control, Urgency urgency) {
  keys.keys.push_back({.key = std::move(key),
                       .control = control,
                       .urgency = static_cast<int>(urgency),
                       .urgencyAhead = static_cast<int>(std::max(urgency, Urgency::Ahead))});
}

void MatchHud::AddHeldKey(std::string key, SceneObject& control) {
  keys.keys.push_back({.key = std::move(key), .control = control, .held = HeldKey::GoesOn});
  Silence(control);
}

// Like a held key, but the finger is put down at an offset, so four keys can push one stick in
// four directions.
void MatchHud::AddWalkKey(std::string key, SceneObject& control, Vector2 offset) {
  keys.keys.push_back({.key = std::move(key), .control = control, .offset = offset, .held = HeldKey::Moves});
  Silence(control);
}
