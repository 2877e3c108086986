#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <vector>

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
///     ResultWindow& result = root.Add<ResultWindow>();
///     Window window = AddWindow(root, Term("Common/TeamWin"), {640, 420});
///     AddLabel(window.content.CutTop(40), "12 : 7", TextLook::Title);
///     const auto buttons = window.content.CutBottom(60).Columns(2);
///     Bind(AddButton(buttons[0], "Again", ButtonLook::Main), result, "PlayAgain");
///     AddButton(buttons[1], "Home");
///     const List list = AddList(window.content, 64);
///     result.rowTemplate = AddRow(TemplateCell(list.grid)).object;
///   }
///
/// All of them give back the widget or control that they made; write into it what differs. `./play --scene Widgets`
/// shows them all.

class MoneyPanel;
class SelectableButton;
class SelectableButtonController;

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

struct Dialog {
  SceneObject& object;
  Label& title;
  Label& text;
  Button& close;
  std::vector<Ref<Button>> answers;

  /// Lets its cross and its first answer both run an OPERATION.
  void CloseWith(Object& target, const std::string& operation) const;
};
/// A small window with a message or a question. Its answers stand from left to right, the last is the main one.
Dialog AddDialog(SceneObject& root, const Caption& title, const Caption& text, const std::vector<Caption>& answers);

/// Covers each screen, from a desk's widest (32:9) to an upright phone.
constexpr Vector2 WholeScreen{2800, 2400};
/// A veil over all of the screen that takes every touch, and sets the mouse free.
Widget& AddVeil(SceneObject& root);

/// A widget that shows nothing itself: what stands on it is switched and faded together.
Widget& AddGroup(const Area& area, const std::string& name);
/// The same on an object that is there already.
Widget& MakeGroup(SceneObject& object, Vector2 size);

/// Switched off at first.
SceneObject& Off(SceneObject& object);
template <std::derived_from<Component> T>
T& Off(T& part) {
  Off(part.object);
  return part;
}

/// A rounded background; answers the room on it.
Area AddPanel(const Area& area, const Color& color = Palette::Ink.WithAlpha(0.92f));
/// The same for something small within a panel.
Area AddCard(const Area& area, const Color& color = Palette::Card);

// --- What is seen ---

enum class TextLook : uint8_t { Title, Heading, Body, Small };
Label& AddLabel(const Area& area, const Caption& text, TextLook look = TextLook::Body,
                Alignment alignment = Alignment::Center);
/// By its name in icons/, as large as the room lets it.
Sprite& AddIcon(const Area& area, const std::string& icon, const Color& color = Palette::White);
/// A frame of Frames.cpp, stretched to the room.
Sprite& AddFrame(const Area& area, const std::string& frame, const Color& color = Palette::White);
Image& AddImage(const Area& area, const std::string& texturePath = "");
/// Shown from the left, as far as its fill amount says.
Sprite& AddFill(const Area& area, const Color& color);
/// Shows a value from 0 to 1.
Slider& AddBar(const Area& area, const Color& color);
/// The same as a ring that fills clockwise.
Sprite& AddRing(const Area& area, const Color& color);

/// A red spot with a number or a sign, on the upper right corner of the room. Switch the label's parent.
Label& AddBadge(const Area& area, const Caption& text = "!");

enum class PriceLook : uint8_t { Coins, Cash };
struct PriceTag {
  SceneObject& object;
  Sprite& icon;
  Label& amount;
};
/// Also for money that the player has. On a button: `AddPriceTag(FaceOf(AddButton(area, "")), …)`.
PriceTag AddPriceTag(const Area& area, PriceLook look, const Caption& amount = "0");
/// What the player has of both kinds of money, side by side.
MoneyPanel& AddPurses(const Area& area, float gap = Area::gap);

/// All of a widget, as room for what stands on it.
Area Inside(const Widget& widget);

// --- What is touched ---

/// Lets a button, or any other list of actions, run an OPERATION without arguments. An unknown one stops the baking.
Button& Bind(Button& button, Object& target, const std::string& operation);
void Bind(ActionList& actions, Object& target, const std::string& operation);

/// A group that fingers meet.
Widget& AddTouchable(const Area& area, const std::string& name);
/// Makes any widget react to fingers.
Button& MakeButton(Widget& widget);
/// What a thumb needs: 40 points on the smallest phone.
constexpr float ThumbRoom = 82;
/// Lets it answer on so much, however small it is drawn. The side says where there is room beside it: {0, -1} is all of
/// it below.
void GiveThumbRoom(SceneObject& control, Vector2 side = {}, float room = ThumbRoom);
/// The room on a button.
Area FaceOf(const Button& button);
/// The text on a button that has one.
Label& LabelOn(const Button& button);

enum class ButtonLook : uint8_t { Plain, Main, Good, Danger };
Button& AddButton(const Area& area, const Caption& text, ButtonLook look = ButtonLook::Plain,
                  const std::string& icon = "");
/// An icon above a small word.
Button& AddSignButton(const Area& area, const std::string& icon, const Caption& text,
                      const Color& iconColor = Palette::White);
Button& AddIconButton(const Area& area, const std::string& icon, ButtonLook look = ButtonLook::Plain);
/// Round and clear, to be played with in a match.
Button& AddRoundButton(const Area& area, const std::string& icon);
/// For what is held down: it is heard in what it does, and does not click when it is let go.
void Silence(SceneObject& control);

/// Two looks on one button, for the game's own classes that switch between them.
struct Choice {
  Button& button;
  SceneObject& selected;
  SceneObject& notSelected;
  Label& label;

  void Show(bool isSelected) const;
};
Choice AddTab(const Area& area, const Caption& text);
/// A box, its mark as `selected`, and a text beside it.
Choice AddCheckBox(const Area& area, const Caption& text);
/// A text, and at the right a switch that is on as `selected`.
Choice AddToggle(const Area& area, const Caption& text);
/// Tabs side by side on a line. The first one looks selected.
std::vector<Choice> AddTabBar(const Area& area, const std::vector<Caption>& texts);
/// Makes choices switch themselves, one selected at a time and the first at first: each gets a SelectableButton.
SelectableButtonController& MakeSelectionGroup(SceneObject& holder, const std::vector<Choice>& choices);
/// One more for such a group, with a SelectableButton of the caller's own class on it.
void AddToGroup(SelectableButtonController& group, SelectableButton& button, const Choice& choice);

Slider& AddSlider(const Area& area);
InputField& AddInput(const Area& area, const Caption& hint);

// --- Lists ---

struct List {
  ScrollView& view;
  Grid& grid;  // put the items below its object
  ScrollBar& bar;
};
/// Lines of cells that are scrolled up and down.
List AddList(const Area& area, float cellHeight, int cellsPerLine = 1);
/// Columns of cells that are scrolled sideways.
List AddSideList(const Area& area, float cellWidth, int cellsPerColumn = 1);
/// Lines of cells that stand still.
Grid& AddGrid(const Area& area, float cellHeight, int cellsPerLine = 1);

/// Room for one more item, such as a row or a tile.
Area NextCell(Grid& grid);
/// Room for an item that is not shown: code copies it below the grid's object, fills it and calls `LayOut`.
Area TemplateCell(Grid& grid);

struct ListRow {
  SceneObject& object;
  Sprite& back;  // `MakeButton(back)` where the row can be tapped
  Area content;
};
/// Rows and tiles drag the list that they find themselves in.
ListRow AddRow(const Area& area, const Color& color = Palette::Card);

struct PictureTile {
  SceneObject& object;
  Button& button;
  Sprite& back;
  Image& picture;
  Label& name;
  SceneObject& selected;  // a frame around it; off
  Area foot;              // below the name: for a price, a count or a bar
};
/// A thing to choose or to buy, on the colour of its rarity.
PictureTile AddTile(const Area& area, const Caption& name, const Color& color = Palette::Blue,
                    const std::string& texturePath = "", float footHeight = 32);
