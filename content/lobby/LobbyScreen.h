#pragma once

#include <string>
#include <vector>

#include "content/Contribution.h"
#include "content/Palette.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/maths/Vector.h"

class controllerMenu;

/// What the pieces of the lobby are added to.
struct LobbyScreen {
  SceneObject& root;  // of the interface
  controllerMenu& menu;
  SceneObject& mainMenu;  // hidden while the profile or the options are open
  Grid& leftColumn;
  Grid& playColumn;

  /// In the column at the left. There is room for seven.
  Button& AddMenuButton(const std::string& icon, const Caption& text, const Color& iconColor = Palette::Blue) const;
  /// Another way to play, above the big button. There is room for four.
  Button& AddPlayButton(const std::string& icon, const Caption& text, const Color& iconColor = Palette::Blue) const;
  /// A panel for a screen of one's own, switched off. Windows lie at 100 to 199, notices above 500.
  SceneObject& AddScreen(const std::string& name, int depth = 100) const;
};

/// A piece stands in the content folder of its subsystem; its number is its place among the buttons.
///
///   LOBBY_PIECE(10) {
///     SceneObject& shop = lobby.AddScreen("shop");
///     Opens(lobby.AddMenuButton("shop", Term("Market/Title"), Palette::Green), shop);
///     Closes(AddLobbyWindow(shop, Term("Market/Title"), {900, 600}).close, shop);
///   }
#define LOBBY_PIECE(order) CONTRIBUTE(LobbyPiece, order, LobbyScreen& lobby)
using LobbyPiece = Contribution<int, LobbyScreen>;

/// All of the scene "Lobby".
LobbyScreen AddLobby();

// --- Words for its screens ---

/// A track of background_music/, again and again.
void AddMusic(SceneObject& object, const std::string& track);
/// For a screen that covers all others.
void AddBackdrop(SceneObject& screen);
/// Of a window that shows all it has at once. It suits the shape of most screens.
constexpr Vector2 largeWindow{980, 570};
/// As large as the screen allows. Escape taps its close button.
Window AddLobbyWindow(SceneObject& root, const Caption& title, Vector2 size = largeWindow);
Button& Opens(Button& button, SceneObject& screen);
Button& Closes(Button& button, SceneObject& screen);
/// A bar of tabs, and below it a page for each.
std::vector<Area> AddPages(Area area, const std::vector<Caption>& titles);
/// Room on an object of its own, which can be switched.
Area AddSwitchable(const Area& area, const std::string& name, bool isShown = true);
/// Dots that run in a circle.
SceneObject& AddSpinner(const Area& area);
/// A red bar with a sign and a line.
Label& AddWarning(const Area& area, const Caption& text);
/// For a text that stands over the world or a picture.
Label& Outlined(Label& label);
