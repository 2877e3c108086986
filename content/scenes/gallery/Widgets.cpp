// Fills sample scenes by cutting areas into strips and putting a widget into each. A cut shrinks
// the area it is called on, so the order of the calls is the layout, and whatever comes last gets
// the rest. Helpers that cut take their Area by value, which leaves the caller's own untouched.
// All texts, scores and prices are fixed samples, and no button is bound to an action here.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/ui/Ui.h"
#include "content/ui/icons/Icons.h"

/// Shows what content/ui/ offers: "Widgets" and "Dialog" the words for windows, "Looks" texts and pictures, "Icons"
/// all icons.
namespace {

// Needs a height of 254: the label with its gap takes 28, three rows with gaps take 3 * 58 = 174,
// and the last row takes 52. The "Widgets" scene cuts exactly that, so another row here needs 58
// more there.
void AddButtons(Area area) {
  AddLabel(area.CutTop(22, 6), "Buttons", TextLook::Small, Alignment::Left);
  auto row = area.CutTop(52, 6).Columns(2);
  AddButton(row[0], "Play", ButtonLook::Main, "play");
  AddButton(row[1], "Accept", ButtonLook::Good);
  row = area.CutTop(52, 6).Columns(2);
  AddButton(row[0], "Settings", ButtonLook::Plain, "settings");
  AddButton(row[1], "Leave", ButtonLook::Danger);
  row = area.CutTop(52, 6).Columns(2);
  Button& pressed = AddButton(row[0], "Pressed", ButtonLook::Main);
  // Gives the resting state the sprite and tint of a pressed one, so that the look can be seen
  // without holding the button down.
  pressed.normalSprite = "button_pressed";
  pressed.normalColor = Palette::Yellow * pressed.pressedTint;
  AddButton(row[1], "Disabled", ButtonLook::Main).SetEnabled(false);
  row = area.CutTop(52, 6).Columns(5);
  for (int i = 0; i < 5; ++i) AddIconButton(row[i], std::array{"home", "shop", "people", "chat", "trophy"}[i]);
  // Column 3 is the "chat" button of the loop above; the badge has to move along if the icons
  // change places.
  AddBadge(row[3], "3");
}

void AddControls(Area area) {
  AddLabel(area.CutTop(22, 6), "Controls", TextLook::Small, Alignment::Left);
  AddSlider(area.CutTop(40, 6)).value = 0.6f;
  AddInput(area.CutTop(54, 6), "Write something");
  auto row = area.CutTop(44, 6).Columns(2);
  AddCheckBox(row[0], "Sound").Show(true);
  AddCheckBox(row[1], "Music");
  row = area.CutTop(44, 6).Columns(2, 30);
  AddToggle(row[0], "Aim").Show(true);
  AddToggle(row[1], "Tilt");
  AddBar(area.CutTop(22), Palette::Green).value = 0.8f;
}

// The icon and the score are cut from the two ends of a row first, and the name gets what is left
// between them. Every third player has a crown (3, 6, 9 and 12), and scores fall from 2017 to
// 1104.
void AddPlayers(const Area& area) {
  const List list = AddList(area, 64);
  for (int i = 1; i <= 12; ++i) {
    Area item = AddRow(NextCell(list.grid), i == 2 ? Palette::Blue : Palette::Card).content;
    AddIcon(item.CutLeft(40), i % 3 ? "person" : "crown", i % 3 ? Palette::QuietText : Palette::Yellow);
    AddLabel(item.CutRight(70), Join(2100 - i * 83), TextLook::Body, Alignment::Right).color = Palette::Yellow;
    AddLabel(item, Join("Player ", i), TextLook::Body, Alignment::Left);
  }
}

void AddGoods(const Area& area) {
  const List list = AddSideList(area, 160);
  constexpr std::array colors{Palette::Green, Palette::Blue, Palette::Violet, Palette::Orange};
  constexpr std::array goods{"pistol", "rifle", "grenade", "car", "knife", "medkit"};
  for (int i = 0; i < std::ssize(goods); ++i) {
    // There are fewer colours than goods, so they wrap around: "knife" at index 4 is green again,
    // like "pistol".
    const PictureTile tile = AddTile(NextCell(list.grid), goods[i], colors[i % colors.size()]);
    AddIcon(Inside(tile.picture), goods[i]);
    AddPriceTag(tile.foot, i % 2 ? PriceLook::Cash : PriceLook::Coins, Join(250 * (i + 1)));
    tile.selected.SetActive(i == 1);
  }
}

}  // namespace

SCENE("Dialog") {
  AddDialog(AddInterface(Palette::Water), "Leave the match?", "Your team will have to fight on without you.",
            {"Leave", "Stay"});
}

SCENE("Widgets") {
  Window window = AddWindow(AddInterface(Palette::Water), "Widgets", {980, 700});
  MakeSelectionGroup(window.object, AddTabBar(window.content.CutTop(52), {"Everything", "Weapons", "Clothes", "Cars"}));
  // The left column has to be cut before the goods and the players, which then share only the
  // width to its right.
  Area left = window.content.CutLeft(400, 20);
  AddButtons(left.CutTop(254, 4));
  AddControls(left);
  AddGoods(window.content.CutTop(230));
  AddPlayers(window.content);
}

namespace {

void AddTexts(Area area) {
  AddLabel(area.CutTop(46), "Title", TextLook::Title);
  AddLabel(area.CutTop(36), "Heading", TextLook::Heading);
  AddLabel(area.CutTop(60),
           "A longer text breaks into lines by itself. [ffc83a]Colours[-] come with [43cc66]markup[-].", TextLook::Body,
           Alignment::Left);
  AddLabel(area.CutTop(28), "Съешь же ещё этих мягких французских булок", TextLook::Small);
  // With one line allowed and the overflow left as it is, the text shrinks; the next label sets
  // Overflow::Cut to be cut off instead.
  AddLabel(area.CutTop(30, 4), "One that is much too long for its place becomes smaller until it fits").maxLines = 1;
  Label& cut = AddLabel(area.CutTop(30), "And this one is cut off where its line ends, with dots", TextLook::Body,
                        Alignment::Left);
  cut.maxLines = 1;
  cut.overflow = Overflow::Cut;

  const auto effects = area.Columns(3);
  // Returns the label itself, so that each caller can set the effect on it afterwards.
  const auto add = [&](int column, const char* text) -> Label& {
    return AddLabel(effects[column], text, TextLook::Heading);
  };
  Label& outline = add(0, "Outline");
  outline.effect = TextEffect::Outline;
  outline.effectColor = Palette::Violet;
  add(1, "Shadow").effect = TextEffect::Shadow;
  Label& gradient = add(2, "Gradient");
  gradient.hasGradient = true;
  gradient.gradientTop = Palette::Yellow;
  gradient.gradientBottom = Palette::Red;
}

void AddPictures(Area area) {
  auto row = area.CutTop(100).Columns(4);
  // A quarter more for each ring: 0.25, 0.5, 0.75 and a full one.
  for (int i = 0; i < 4; ++i) AddRing(row[i].Square(), Palette::Cyan).SetFillAmount((i + 1) * 0.25f);
  row = area.CutTop(100).Columns(3);
  AddRoundButton(row[0], "hand");
  AddRoundButton(row[1], "grenade").SetEnabled(false);
  AddImage(row[2].Square(), "Interface/Sheet").uv = {0, 0, 0.125f, 0.25f};
  row = area.Columns(3);
  // The same sprite in places of equal size, so that only the way of filling differs.
  for (int i = 0; i < 3; ++i) {
    Sprite& sprite = AddFrame(row[i], "card", std::array{Palette::Green, Palette::Orange, Palette::Pink}[i]);
    sprite.filling = std::array{Filling::Simple, Filling::Sliced, Filling::Tiled}[i];
  }
}

}  // namespace

SCENE("Looks") {
  const auto halves = AtScreen(AddInterface(Palette::Water), Side::Middle, Side::Middle, {980, 400}, 0).Columns(2);
  AddTexts(AddPanel(halves[0]));
  AddPictures(AddPanel(halves[1]));
}

SCENE("Icons") {
  const Area icons = AddPanel(AtScreen(AddInterface(Palette::Water), Side::Middle, Side::Middle, {1000, 740}, 0));
  const List list = AddList(icons, 88, 13);
  // Goes through the whole collection, so an icon added to it turns up here without a change.
  for (const auto& [name, figure] : Icons()) {
    Area card = Inside(AddRow(NextCell(list.grid)).back).Inset(4);
    AddLabel(card.CutBottom(16, 2), name, TextLook::Small).maxLines = 1;
    AddIcon(card.Inset(4), name);
  }
}
