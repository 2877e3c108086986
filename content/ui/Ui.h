#pragma once

#include <optional>
#include <string>

#include "content/Palette.h"
#include "content/ui/Area.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"

/// The words that windows and HUD parts are written with. They carry the look of the game, so that the author of a
/// window only says what is in it:
///
///   TEMPLATE("Windows/Result") {
///     Window window = AddWindow(root, Term("Common/TeamWin"), {640, 420});
///     AddLabel(window.content.CutTop(40), "12 : 7", TextLook::Title);
///     const auto buttons = window.content.CutBottom(60).Columns(2);
///     AddButton(buttons[0], "Again", ButtonLook::Main);
///     AddButton(buttons[1], "Home");
///     List list = AddList(window.content, 64);
///   }
///
/// All of them give back the widget or control that they made; write into it what differs. `./play --scene Widgets`
/// shows them all.

/// A text as it stands, or a term of content/texts/.
struct Caption {
  std::string text;
  bool isTerm = false;

  Caption(const char* text) : text(text) {}
  Caption(std::string text, bool isTerm = false) : text(std::move(text)), isTerm(isTerm) {}
};
inline Caption Term(std::string term) { return {std::move(term), true}; }

// --- Where things stand ---

/// The interface of a scene, with a camera of its own: over the world, or where there is none on a background.
SceneObject& AddInterface(std::optional<Color> background = std::nullopt);
/// The same on another layer, below an object that can be switched off.
SceneObject& AddInterface(SceneObject& parent, int layer, std::optional<Color> background);

/// Gives the root of a template, or of a part of a scene, what an interface needs: layer and panel.
Panel& AddInterfacePanel(SceneObject& root, int depth = 0);

enum class Side : uint8_t { Low, Middle, High };
/// Room that keeps its distance from a corner, a side or the middle of the screen, whatever its shape.
Area AtScreen(SceneObject& parent, Side x, Side y, Vector2 size, float margin = 24);

struct Window {
  SceneObject& object;
  Area content;
  Label& title;
  Button& close;
};
/// In the middle of the screen, over a veil that keeps touches from what is behind. At most 980 x 720, for tablets.
Window AddWindow(SceneObject& root, const Caption& title, Vector2 size);
/// A veil over all of the screen that takes every touch.
Widget& AddVeil(SceneObject& root);

/// A rounded background; answers the room on it.
Area AddPanel(const Area& area, const Color& color = Palette::Ink.WithAlpha(0.92f));
/// The same for something small within a panel.
Area AddCard(const Area& area, const Color& color = Palette::Card);

// --- What is seen ---

enum class TextLook : uint8_t { Title, Heading, Body, Small };
Label& AddLabel(const Area& area, const Caption& text, TextLook look = TextLook::Body,
                Alignment alignment = Alignment::Center);
/// By its name in Icons.cpp, as large as the room lets it.
Sprite& AddIcon(const Area& area, const std::string& icon, const Color& color = Palette::White);
/// A frame of Frames.cpp, stretched to the room.
Sprite& AddFrame(const Area& area, const std::string& frame, const Color& color = Palette::White);
Image& AddImage(const Area& area, const std::string& texturePath = "");
/// Shows a value from 0 to 1.
Slider& AddBar(const Area& area, const Color& color);
/// The same as a ring that fills clockwise.
Sprite& AddRing(const Area& area, const Color& color);

// --- What is touched ---

enum class ButtonLook : uint8_t { Plain, Main, Good, Danger };
Button& AddButton(const Area& area, const Caption& text, ButtonLook look = ButtonLook::Plain,
                  const std::string& icon = "");
Button& AddIconButton(const Area& area, const std::string& icon, ButtonLook look = ButtonLook::Plain);
/// Round and clear, to be played with in a match.
Button& AddRoundButton(const Area& area, const std::string& icon);

/// Two looks on one button, for the game's own classes that switch between them.
struct Choice {
  Button& button;
  SceneObject& selected;
  SceneObject& notSelected;
};
Choice AddTab(const Area& area, const Caption& text);
/// A box, its mark as `selected`, and a text beside it.
Choice AddCheckBox(const Area& area, const Caption& text);

Slider& AddSlider(const Area& area);
InputField& AddInput(const Area& area, const Caption& hint);

struct List {
  ScrollView& view;
  Grid& grid;  // put the items below its object
  ScrollBar& bar;
};
/// Lines of cells that are scrolled up and down. Whatever is added with AddListItem can be dragged.
List AddList(const Area& area, float cellHeight, int cellsPerLine = 1);
/// The next cell of a list, as an area of its own.
Area AddListItem(const List& list, const std::string& name);
