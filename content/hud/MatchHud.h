#pragma once

#include <string>

#include "content/Contribution.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/touch/KeyFingers.h"

class WalkWindow;

/// The interface of a match scene, made of all pieces. The scene's interface camera draws it.
SceneObject& AddMatchHud();

/// What the pieces of the HUD are added to.
struct MatchHud {
  SceneObject& root;
  KeyFingers& keys;
  Ref<WalkWindow> onFoot = nullptr;  // windows are there for the layers after HudLayer::Windows

  /// Lets a key of the keyboard hold a finger on the control.
  void AddKey(std::string key, SceneObject& control, Vector2 offset = {});
};

/// In the order in which pieces are added, which is from the back to the front.
enum class HudLayer : uint8_t { Behind, Windows, Controls, Status, Screens, Messages };

/// A piece stands in the content folder of the subsystem that it belongs to, together with its keys:
///
///   HUD_PIECE(HudLayer::Controls) {
///     Button& reload = AddRoundButton(AtScreen(hud.onFoot->object, Side::High, Side::Middle, {88, 88}), "reload");
///     hud.AddKey("R", reload.object);
///   }
#define HUD_PIECE(layer) CONTRIBUTE(HudPiece, layer, MatchHud& hud)
using HudPiece = Contribution<HudLayer, MatchHud>;
