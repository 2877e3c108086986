#pragma once

#include <string>

#include "content/Contribution.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "hud/windows/KeySigns.h"

struct Caption;
class GameInfoWindow;
class GameTopWindow;
class Label;
class MessageWindow;
class WalkWindow;

/// The interface of a match scene, made of all pieces. The scene's interface camera draws it.
SceneObject& AddMatchHud();

/// A key that several controls have presses the most urgent one of those that are shown. What the player looks at, such
/// as a door, goes before the loot beside it.
enum class Urgency : uint8_t { Talk, Usual, Loot, Ahead, Mate };

/// What the pieces of the HUD are added to; Words.h has what they are made of. The narrowest screen is 1024 x 768:
///
///   health and armour     clock and scores     scoreboard, pause
///   buffs, minimap        news                 kill feed
///   fire button           (free)               lines of text
///   stick                 streaks, weapons     fire, stances, jump
struct MatchHud {
  SceneObject& root;
  KeyFingers& keys;
  KeySigns& signs;
  Ref<WalkWindow> onFoot;
  Ref<GameTopWindow> top;  // its own parts are there for the layers after HudLayer::Windows
  Ref<GameInfoWindow> info;
  Ref<MessageWindow> system;

  /// Lets a key of the keyboard hold a finger on the control.
  void AddKey(std::string key, SceneObject& control, Urgency urgency = Urgency::Usual);
  /// For how he fires and drives: he goes on as soon as he can, unless the key has meant something else.
  void AddHeldKey(std::string key, SceneObject& control);
  /// For how he walks: he goes on whatever it has meant.
  void AddWalkKey(std::string key, SceneObject& control, Vector2 offset = {});
  /// Its name beside the control, while it is the one that the key would press.
  void AddKeyCap(SceneObject& control, Vector2 place);
  /// Who plays with keys sees no control that stands `AtControl` or `ForFingers`, but this one, small and with its key.
  KeySign& AddSign(SceneObject& control);
  /// For what he does not see, and must not press by a stray click.
  void GuardTrigger(SceneObject& control);
  /// Until he rides something he reads in the middle of the screen what its key does.
  Label& AddPrompt(SceneObject& control, const Caption& word);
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
