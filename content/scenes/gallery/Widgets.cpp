#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/ui/Ui.h"
#include "content/ui/icons/Icons.h"

/// Shows what content/ui/ offers: "Widgets" the words for windows, "Looks" texts and pictures, "Icons" all icons.
namespace {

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
  pressed.normalSprite = "button_pressed";
  pressed.normalColor = Palette::Yellow * pressed.pressedTint;
  AddButton(row[1], "Disabled", ButtonLook::Main).SetEnabled(false);
  row = area.CutTop(52, 6).Columns(5);
  for (int i = 0; i < 5; ++i) AddIconButton(row[i], std::array{"home", "shop", "people", "chat", "trophy"}[i]);
}

void AddControls(Area area) {
  AddLabel(area.CutTop(22, 6), "Controls", TextLook::Small, Alignment::Left);
  AddSlider(area.CutTop(40)).value = 0.6f;
  AddInput(area.CutTop(54), "Write something");
  auto row = area.CutTop(44).Columns(2);
  const Choice sound = AddCheckBox(row[0], "Sound");
  sound.selected.SetActive(true);
  sound.notSelected.SetActive(false);
  AddCheckBox(row[1], "Music");
  AddBar(area.CutTop(22), Palette::Green).value = 0.8f;
  AddBar(area.CutTop(22), Palette::Red).value = 0.3f;
}

void AddPlayers(const Area& area) {
  const List list = AddList(area, 64);
  for (int i = 1; i <= 12; ++i) {
    Area item = AddListItem(list, Join("player ", i));
    AddIcon(item.CutLeft(40), i % 3 ? "person" : "crown", i % 3 ? Palette::QuietText : Palette::Yellow);
    AddLabel(item.CutRight(70), Join(2100 - i * 83), TextLook::Body, Alignment::Right).color = Palette::Yellow;
    AddLabel(item, Join("Player ", i), TextLook::Body, Alignment::Left);
  }
}

}  // namespace

SCENE("Widgets") {
  Window window = AddWindow(AddInterface(Palette::Water), "Widgets", {980, 690});
  const auto tabs = window.content.CutTop(52).Columns(4, 6);
  for (int i = 0; i < 4; ++i) {
    const Choice tab = AddTab(tabs[i], std::array{"Everything", "Weapons", "Clothes", "Vehicles"}[i]);
    tab.selected.SetActive(i == 0);
    tab.notSelected.SetActive(i != 0);
  }
  AddPlayers(window.content.CutRight(330));
  const auto rows = window.content.Rows(2, 20);
  AddButtons(rows[0]);
  AddControls(rows[1]);
}

namespace {

void AddTexts(Area area) {
  AddLabel(area.CutTop(46), "Title", TextLook::Title);
  AddLabel(area.CutTop(36), "Heading", TextLook::Heading);
  AddLabel(area.CutTop(60),
           "A longer text breaks into lines by itself. [ffc83a]Colours[-] come with [43cc66]markup[-].", TextLook::Body,
           Alignment::Left);
  AddLabel(area.CutTop(28), "Съешь же ещё этих мягких французских булок", TextLook::Small);
  AddLabel(area.CutTop(30, 4), "One that is much too long for its place becomes smaller until it fits").maxLines = 1;
  Label& cut = AddLabel(area.CutTop(30), "And this one is cut off where its line ends, with dots", TextLook::Body,
                        Alignment::Left);
  cut.maxLines = 1;
  cut.overflow = Overflow::Cut;

  const auto effects = area.Columns(3);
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
  for (int i = 0; i < 4; ++i) AddRing(row[i].Square(), Palette::Cyan).SetFillAmount((i + 1) * 0.25f);
  row = area.CutTop(100).Columns(3);
  AddRoundButton(row[0], "hand");
  AddRoundButton(row[1], "grenade").SetEnabled(false);
  AddImage(row[2].Square(), "Interface/Sheet").uv = {0, 0, 0.25f, 0.25f};
  row = area.Columns(3);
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
  Area icons = AddPanel(AtScreen(AddInterface(Palette::Water), Side::Middle, Side::Middle, {1000, 740}, 0));
  auto next = Icons().begin();
  for (const Area& row : icons.Rows(7, 6))
    for (const Area& cell : row.Columns(13, 6)) {
      if (next == Icons().end()) return;
      Area card = AddCard(cell);
      AddLabel(card.CutBottom(16, 2), next->first, TextLook::Small).maxLines = 1;
      AddIcon(card, (next++)->first);
    }
}
