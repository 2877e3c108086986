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
  SceneObject& mainMenu;    // hidden while the profile or the options are open
  Grid& menuColumn;         // at the left: what a player comes back to after each match …
  Grid& menuRow;            // … and below it, small, what he looks at now and then
  SceneObject& waysToPlay;  // at the right, above the big button: all that lead into a level
  Grid& cityRow;
  Grid& playRow;

  // Each place is taken by now: one button too many ends the bake. Who needs another makes room in AddLobby.
  /// In the column at the left. There is room for three.
  Button& AddMenuButton(const std::string& icon, const Caption& text, const Color& iconColor = Palette::Blue) const;
  /// In one of the rows: two for the city, else three.
  static Button& AddSmallButton(Grid& row, const std::string& icon, const Caption& text,
                                const Color& iconColor = Palette::Blue);
  /// For a small button that is not there before the first match; the nearest to the purses is 0, and there are two.
  Area BesidePurses(int place) const;
  /// Above the ways to play. What the lobby offers by itself stands here, one thing at a time (LobbyOffers).
  Area OfferPlace(float height) const;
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
/// Dark, so that the way into a match stands out.
Button& Quiet(Button& button);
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
