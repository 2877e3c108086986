/*
 * Drives small interface components through touches, frames, screen sizes and pauses, and looks at
 * the state they are left in. The paging test builds its scroll view in Pages and works it with a
 * simulated finger. The others add a component to a fresh object and let the time pass that it
 * waits for.
 */
#include "engine/core/content/Describe.h"
#include "engine/device/Keyboard.h"
#include "engine/device/Screen.h"
#include "engine/widgets/layout/DragForwarder.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "foundation/widgets/MyCenterOnChild.h"
#include "foundation/widgets/MyUIInput.h"
#include "foundation/widgets/ScrollHelpers.h"
#include "match/GameController.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

/// Five pages side by side, one of them in view.
struct Pages {
  // Members are initialised in the order they stand here: the object needs the root of the
  // interface, MakeView needs the object, and the centring is added when all five pages are in
  // place. Keep this order.
  Interface ui;
  SceneObject& object = SceneObject::Create("pages", &ui.root.object);
  ScrollView& view = MakeView();
  MyCenterOnChild& centering = object.Add<MyCenterOnChild>();

  ScrollView& MakeView() {
    object.SetLayer(Interface::layer);
    Panel& panel = object.Add<Panel>();
    panel.clips = true;
    panel.clipSize = {400, 400};
    ScrollView& view = object.Add<ScrollView>();
    view.movesX = true;
    view.movesY = false;
    view.staysWithinContent = false;
    for (int i = 0; i < 5; ++i) ui.Add("page", {i * 400.0f, 0}, 400, 400, &object).object.Add<DragForwarder>();
    return view;
  }
  int Centered() const { return centering.centeredObject()->SiblingIndex(); }
  // Moves the finger in two halves and holds it still for 10 frames before lifting it. The 120
  // frames after that give the view time to settle on a page, so Centered can be read at once.
  void Drag(float way) {
    ui.Press({});
    ui.Move({way / 2, 0});
    ui.Move({way, 0});
    Steps(10);
    ui.Lift({way, 0});
    Steps(120);
  }
};

GAME_TEST(MyCenterOnChild, TurnsThePageAfterALongDrag) {
  Pages pages;
  Steps(60);
  EXPECT_EQ(pages.Centered(), 0);
  // A page is 400 wide, so 80 falls short of the 200 that would bring the next page nearer.
  pages.Drag(-80);
  EXPECT_EQ(pages.Centered(), 0) << "less than half a page";
  // With the threshold at 50, the same drag of 80 is enough to turn the page.
  pages.centering.nextPageThreshold = 50;
  pages.Drag(-80);
  EXPECT_EQ(pages.Centered(), 1);
  EXPECT_NEAR(Distance(pages.centering.centeredObject()->Position(), pages.view.WorldCenter()), 0, 0.001f);
  pages.Drag(80);
  // The first drag back leads from page 1 to page 0, and this one has nowhere to go.
  pages.Drag(80);
  EXPECT_EQ(pages.Centered(), 0) << "there is no page before the first";
}

GAME_TEST(GridAspectRatioChange, FitsTheScreen) {
  SceneObject& object = SceneObject::Create("grid");
  auto& change = object.Add<GridAspectRatioChange>();
  change.grid = object.Add<Grid>();
  // The number of columns grows with width over height: 1.33 gives 4, 1.6 gives 5, 1.78 and 1.9
  // give 6, and 2 gives 7.
  for (const auto& [width, height, columns] :
       {std::tuple{1024, 768, 4}, {1280, 800, 5}, {1920, 1080, 6}, {1900, 1000, 6}, {2160, 1080, 7}}) {
    Screen::SetSize(width, height);
    change.CheckAndApply();
    EXPECT_EQ(change.currentCollumsCount(), columns) << width << " x " << height;
  }
}

GAME_TEST(BlockPanel, StaysTenSecondsAfterItWasLastShown) {
  SceneObject& window = SceneObject::Create("window");
  SceneObject& object = SceneObject::Create("block", &window);
  object.Add<BlockPanel>();
  // Shown for 5 seconds, hidden for 6, then shown for 9.5: the panel is still there, so the time
  // starts anew with each showing. One more second makes 10.5 and takes it away.
  Steps(50, 0.1f);
  window.SetActive(false);
  Steps(60, 0.1f);
  window.SetActive(true);
  Steps(95, 0.1f);
  EXPECT_TRUE(object.IsActive());
  Steps(10, 0.1f);
  EXPECT_FALSE(object.IsActive());
}

GAME_TEST(ObjectDisabler, HidesItsObjectInOtherMatches) {
  SceneObject& object = SceneObject::Create("flag");
  object.Add<ObjectDisabler>().notDisableIn = {TypeGame::TDM};
  const auto showsIn = [&](TypeGame type) {
    GameController::instance->curTypeGame = type;
    // The choice is made when the object is switched on, so it has to go off and on again after
    // the type of match has changed.
    object.SetActive(false);
    object.SetActive(true);
    return object.IsActive();
  };
  EXPECT_TRUE(object.IsActive()) << "outside of a match";
  SceneObject::Create("match").Add<GameController>();
  EXPECT_TRUE(showsIn(TypeGame::TDM));
  EXPECT_FALSE(showsIn(TypeGame::deathmath));
}

GAME_TEST(MyUIInput, KeepsTheKeyboardOverAPauseAndATurnOfTheDevice) {
  Interface ui;
  Label& label = ui.Add<Label>("message", {});
  MyUIInput& field = label.object.Add<MyUIInput>();
  field.label = label;
  Steps(1);
  // A pause must not open the keyboard for a field that had not been selected before it.
  field.OnPause(true);
  field.OnPause(false);
  EXPECT_FALSE(field.IsSelected());

  ui.Tap({});
  field.OnPause(true);
  EXPECT_FALSE(Keyboard::IsOpen());
  field.OnPause(false);
  EXPECT_TRUE(Keyboard::IsOpen());

  Screen::SetSize(720, 1280);
  // The turn of the screen takes the selection away within a frame, and the field takes it back by
  // itself within the next 0.4 seconds.
  Steps(1);
  EXPECT_FALSE(field.IsSelected());
  Steps(4, 0.1f);
  EXPECT_TRUE(field.IsSelected());

  field.hideInput = true;
  // With the input line hidden, a call to deselect is ignored. Switching the object off still
  // closes the keyboard.
  field.OnSelect(false);
  EXPECT_TRUE(field.IsSelected()) << "it has no line that could lose the keyboard";
  field.object.SetActive(false);
  EXPECT_FALSE(Keyboard::IsOpen());
}

}  // namespace
