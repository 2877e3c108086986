/*
 * Holds the building blocks from which the pieces of the lobby make their buttons, screens and
 * pages. The methods of LobbyScreen hand out places on the main menu and throw when a column, a
 * row or the space beside the purses is full. The free functions dress up buttons, windows and
 * labels. Opening and closing rests on one idea: a button carries a ShowPanel that names a screen
 * and whether to show it, which Opens, Closes and AddPages all use.
 */
#include "content/lobby/LobbyScreen.h"

#include <stdexcept>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Shapes.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/Grid.h"
#include "lobby/widgets/AnimatedWidgets.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "lobby/widgets/FillsScreen.h"
#include "lobby/widgets/PressEffects.h"
#include "lobby/widgets/SimpleButtons.h"
#include "store/offers/LobbyOffers.h"

namespace {

// Each call adds another ShowPanel, so one button can switch several screens at once; AddPages
// depends on that.
Button& Switches(Button& button, SceneObject& screen, bool isShown) {
  ShowPanel& switcher = button.object.Add<ShowPanel>();
  switcher.obj = screen;
  switcher.show = isShown;
  return button;
}

/// One button too many would lie where nobody can touch it.
void DemandRoom(bool isThere, const std::string& button) {
  if (isThere) return;
  throw std::runtime_error(Join("the lobby has no room for the button \"", button,
                                "\" there: give it more in AddLobby, or take another button's place"));
}

}  // namespace

Button& LobbyScreen::AddMenuButton(const std::string& icon, const Caption& text, const Color& iconColor) const {
  // Counted before the new cell is made: with two buttons there a third passes, and a fourth
  // throws.
  DemandRoom(menuColumn.object.ChildCount() < 3, icon);
  Button& button = Quiet(AddButton(NextCell(menuColumn), text, ButtonLook::Plain, icon));
  // The sprite is found under the icon's own name, so a button without an icon has nothing to
  // colour.
  if (!icon.empty()) button.object.Child(icon)->Find<Sprite>()->color = iconColor;
  LabelOn(button).alignment = Alignment::Left;
  return button;
}

Button& LobbyScreen::AddSmallButton(Grid& row, const std::string& icon, const Caption& text, const Color& iconColor) {
  DemandRoom(row.object.ChildCount() < row.cellsPerLine, icon);
  return Quiet(AddSignButton(NextCell(row), icon, text, iconColor));
}

Area LobbyScreen::BesidePurses(int place) const {
  constexpr float purses = 446, width = 74;
  DemandRoom(place < 2, "beside the purses");
  // Measured from the right edge, with the leftmost 74 cut off for the button: place 0 reaches 520
  // and place 1 reaches 594, which leaves 446 free for the purses.
  const float reach = purses + width * static_cast<float>(place + 1);
  const Area room = AtScreen(mainMenu, Side::High, Side::High, {reach, 72}, 18).CutLeft(width, 0);
  room.parent->Add<ForWhoHasPlayed>();
  return room.Inset(2);
}

Area LobbyScreen::OfferPlace(float height) const {
  constexpr float waysToPlay = 300;
  // The area stands on the foot of the screen and its top is cut off for the offer: at a height of
  // 100 it is 400 high, and the lower 300 stay free. That is the height AddLobby gives the ways to
  // play, so the two numbers must change together.
  return AtScreen(mainMenu, Side::High, Side::Low, {368, waysToPlay + height}, 20).CutTop(height).Inset(4, 0);
}

SceneObject& LobbyScreen::AddScreen(const std::string& name, int depth) const {
  SceneObject& screen = SceneObject::Create(name, &root);
  AddInterfacePanel(screen, depth);
  return Off(screen);
}

void AddMusic(SceneObject& object, const std::string& track) {
  AudioSource& music = object.Add<AudioSource>();
  music.clip = Resources::Load<AudioClip>("background_music/" + track);
  music.output = Resources::Load<MixerGroup>("Mixers/Music/VolMusic");
  music.volume = 0.28f;
  music.isLooping = music.playsOnEnable = true;
  music.isPlaced = false;
}

Button& Quiet(Button& button) {
  button.target->color = Palette::Ink;
  button.object.Add<PressScaleButton>();
  return button;
}

void AddBackdrop(SceneObject& screen) {
  AddVeil(screen).color = Palette::Ink;
  AddFrame(Area(screen, Vector2{2400, 1300}), "glow", Palette::Blue.WithAlpha(0.55f)).filling = Filling::Simple;
}

Window AddLobbyWindow(SceneObject& root, const Caption& title, Vector2 size) {
  Window window = AddWindow(root, title, size);
  window.object.Add<FillsScreen>();
  window.close.object.Add<CloseOnEscape>();
  return window;
}

Button& Opens(Button& button, SceneObject& screen) { return Switches(button, screen, true); }
Button& Closes(Button& button, SceneObject& screen) { return Switches(button, screen, false); }

std::vector<Area> AddPages(Area area, const std::vector<Caption>& titles) {
  const std::vector<Choice> tabs = AddTabBar(area.CutTop(56, 16), titles);
  // Reads the first tab, so titles must not be empty.
  MakeSelectionGroup(*tabs.front().button.object.Parent(), tabs);
  std::vector<Area> pages;
  for (const Choice& own : tabs) {
    pages.push_back(AddSwitchable(area, "page", pages.empty()));
    // Every tab gets a switch for every page, showing its own and hiding the others: three titles
    // make nine switches, three on each tab. Own and tab are told apart by address, so both loops
    // must go over the same vector by reference.
    for (const Choice& tab : tabs) Switches(tab.button, *pages.back().parent, &tab == &own);
  }
  return pages;
}

Area AddSwitchable(const Area& area, const std::string& name, bool isShown) {
  SceneObject& group = area.Add(name);
  group.SetActive(isShown);
  return {group, area.Size()};
}

SceneObject& AddSpinner(const Area& area) {
  constexpr int dots = 8;
  LoadingAnimation& spinner = area.Add("spinner").Add<LoadingAnimation>();
  // The dots just touch the edge: in an area 60 high they are 12 wide on a radius of 24, so the
  // outermost point lies at 30.
  const float size = area.rect.height / 5, radius = area.rect.height * 0.4f;
  for (int i = 0; i < dots; ++i) {
    // Dot 0 stands at the top and the rest follow clockwise, as the sine gives x and the cosine y.
    const float angle = 2 * Pi * i / dots;
    const Rect dot{std::sin(angle) * radius - size / 2, std::cos(angle) * radius - size / 2, size, size};
    spinner.sprites.emplace_back(AddIcon({spinner.object, dot}, "round", Palette::Yellow));
  }
  return spinner.object;
}

Label& AddWarning(const Area& area, const Caption& text) {
  AddFrame(area, "card", Palette::Red);
  Area room = area.Inset(12, 6);
  AddIcon(room.CutLeft(32), "warning");
  return AddLabel(room, text);
}

Label& Outlined(Label& label) {
  label.effect = TextEffect::Outline;
  label.effectColor = Palette::Ink;
  return label;
}
