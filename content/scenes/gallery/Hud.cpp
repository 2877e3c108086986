/*
 * Builds a match HUD from fixed values: bars, score, menu, controls and a name over a stand.
 * AddGalleryHud makes one interface root and hands pieces of the screen to the helpers, which cut
 * them up further and place widgets there. The name label is the exception, since it follows a
 * target from the square instead of taking a place on the screen.
 */
#include "content/scenes/gallery/Hud.h"

#include "combatants/looks/ScreenLabels.h"
#include "content/ui/Ui.h"

namespace {

void AddHealth(Area area) {
  for (const auto& [icon, color, value] :
       {std::tuple("heart", Palette::Red, 0.75f), std::tuple("shield", Palette::Cyan, 0.4f)}) {
    Area row = area.CutTop(30, 8);
    AddIcon(row.CutLeft(30, 8), icon, color);
    AddBar(row.Middle({row.rect.width, 20}), color).value = value;
  }
}

void AddScore(const Area& area) {
  const auto parts = AddPanel(area, Palette::Ink.WithAlpha(0.6f)).Columns(3, 0);
  AddLabel(parts[0], "12", TextLook::Heading).color = Palette::Cyan;
  AddLabel(parts[1], "3:41");
  AddLabel(parts[2], "9", TextLook::Heading).color = Palette::Orange;
}

void AddControls(SceneObject& root) {
  Area right = AtScreen(root, Side::High, Side::Low, {350, 226});
  // The shoot button takes its strip first, because the rows split only what is left into the two
  // by two block of small buttons.
  AddRoundButton(right.CutRight(130).Middle({124, 124}), "shoot");
  const auto rows = right.Rows(2);
  const auto upper = rows[0].Columns(2), lower = rows[1].Columns(2);
  AddRoundButton(upper[0].Inset(4), "aim");
  AddRoundButton(upper[1].Inset(4), "reload");
  AddRoundButton(lower[0].Inset(4), "crouch");
  AddRoundButton(lower[1].Inset(4), "jump");

  const Area joystick = AtScreen(root, Side::Low, Side::Low, {200, 200}, 40);
  AddIcon(joystick, "round", Palette::Ink.WithAlpha(0.35f));
  AddIcon(joystick, "ring", Palette::White.WithAlpha(0.6f));
  AddIcon(joystick.Inset(60), "round", Palette::White.WithAlpha(0.85f));
}

void AddNameOver(SceneObject& root, SceneObject& stand) {
  Label& name = AddLabel(Area(SceneObject::Create("sign", &root), Vector2{160, 28}), "");
  name.object.Add<NameLabel>().SetTarget(stand, "A name");
}

}  // namespace

void AddGalleryHud(SceneObject& square) {
  SceneObject& root = AddInterface();
  // The square must already have a child named "Trails", because the result of the lookup is
  // dereferenced.
  AddNameOver(root, *square.Child("Trails"));
  AddHealth(AtScreen(root, Side::Low, Side::High, {270, 70}));
  AddScore(AtScreen(root, Side::Middle, Side::High, {260, 66}, 12));
  // Two gaps of 8 leave (190 - 16) / 3 = 58 for each column, the same as the height, so the
  // buttons come out square.
  const auto menu = AtScreen(root, Side::High, Side::High, {190, 58}).Columns(3, 8);
  AddIconButton(menu[0], "map");
  AddIconButton(menu[1], "bag");
  AddIconButton(menu[2], "pause");
  AddControls(root);
}
