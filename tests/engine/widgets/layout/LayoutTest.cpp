/*
 * Tests grids, scroll views, springs, centering, wrapped strips and items that can be dragged and
 * dropped. Most scrolling tests share List, where a finger's drag goes from an item through its
 * forwarder to the view, which moves the list's own object; Scrolled reads the outcome. Expected
 * places follow from items 100 high under a view 400 high. Long runs of steps let springs and
 * glides come to rest before a place is compared, and some tests stop the time scale to show that
 * the motion goes on without it.
 */
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "engine/widgets/layout/DragDropItem.h"
#include "engine/widgets/layout/DragForwarder.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "engine/widgets/layout/SpringMover.h"
#include "engine/widgets/layout/WrapLayout.h"
#include "engine/widgets/touch/Finger.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

Vector3 PlaceOf(SceneObject& parent, const std::string& name) { return parent.Child(name)->LocalPosition(); }

/// A view of 400 x 400 units over a column of items that are 100 high, and each lets itself be dragged.
struct List {
  // Comes first, as the members below are built in this order and hang on its root.
  Interface ui;
  SceneObject& object = SceneObject::Create("list", &ui.root.object);
  Panel& panel = object.Add<Panel>();
  ScrollView& view = object.Add<ScrollView>();
  Grid& grid = object.Add<Grid>();

  explicit List(int count) {
    object.SetLayer(Interface::layer);
    panel.clips = true;
    panel.clipSize = {400, 400};
    grid.cellHeight = 100;
    grid.cellsPerLine = 1;
    for (int i = 0; i < count; ++i) ui.Add("item", {}, 300, 100, &object).object.Add<DragForwarder>();
    // The grid places its items in a frame, not when it is added, and the view can only go to the
    // start of content that has been placed. Hence steps before the reset, and one after it.
    Steps(2);
    view.ResetPosition();
    Steps(1);
  }
  // Grows as the list moves up, that is, as it is scrolled towards its end.
  float Scrolled() const { return object.LocalPosition().y; }
};

/// Notes onto what it is dropped.
class Brick : public DragDropItem {
 public:
  std::vector<std::string> drops;

 protected:
  void OnDropped(Ref<SceneObject> target) override {
    // The base class goes first, so its own handling of the drop is done before the drop is noted.
    DragDropItem::OnDropped(target);
    drops.push_back(target ? target->name : "nothing");
  }
};
DESCRIBE(Brick, DragDropItem) {}

}  // namespace

GAME_TEST(Grid, OrdersByNameAsTextAndLeavesNoGaps) {
  SceneObject& parent = SceneObject::Create("grid");
  for (const char* name : {"12_b", "110_a", "41_c", "hidden", "dying"}) SceneObject::Create(name, &parent);
  Grid& grid = parent.Add<Grid>();
  grid.cellWidth = 10;
  grid.sortsByName = true;
  parent.Child("hidden")->SetActive(false);
  Destroy(parent.Child("dying"));
  grid.LayOut();
  // The names are compared character by character: "110" comes before "12" since '1' is less than
  // '2', though the number is greater.
  EXPECT_EQ(PlaceOf(parent, "110_a"), Vector3::Zero);
  EXPECT_EQ(PlaceOf(parent, "12_b"), (Vector3{10, 0, 0}));
  EXPECT_EQ(PlaceOf(parent, "41_c"), (Vector3{20, 0, 0}));
}

GAME_TEST(Grid, FillsLinesAroundItsPivot) {
  const struct {
    int cellsPerLine;
    bool isVertical;
    Vector2 pivot;
    Vector3 first, last;
  } cases[] = {{2, false, {0, 1}, {0, 0, 0}, {0, -20, 0}},
               {2, true, {0, 1}, {0, 0, 0}, {10, 0, 0}},
               {2, false, {0.5f, 0.5f}, {-5, 10, 0}, {-5, -10, 0}},
               {0, true, {1, 0}, {0, 40, 0}, {0, 0, 0}}};
  for (const auto& c : cases) {
    SceneObject& parent = SceneObject::Create("grid");
    for (const char* name : {"first", "second", "last"}) SceneObject::Create(name, &parent);
    Grid& grid = parent.Add<Grid>();
    grid.cellWidth = 10;
    grid.cellHeight = 20;
    grid.cellsPerLine = c.cellsPerLine;
    grid.isVertical = c.isVertical;
    grid.pivot = c.pivot;
    grid.LayOut();
    EXPECT_EQ(PlaceOf(parent, "first"), c.first);
    EXPECT_EQ(PlaceOf(parent, "last"), c.last);
  }
}

GAME_TEST(Grid, LaysOutOnceInTheFrameAfterItIsEnabled) {
  SceneObject& parent = SceneObject::Create("grid");
  Grid& grid = parent.Add<Grid>();
  Steps(1);
  // The grid switches itself off once it has laid out; enabling it asks for one more round.
  EXPECT_FALSE(grid.IsEnabled());
  SceneObject::Create("first", &parent);
  SceneObject& second = SceneObject::Create("second", &parent);
  grid.SetEnabled(true);
  // Enabling alone moves nothing yet. The next frame does, and puts the second child one default
  // cell width of 200 along.
  EXPECT_EQ(second.LocalPosition(), Vector3::Zero);
  Steps(1);
  EXPECT_EQ(second.LocalPosition(), (Vector3{200, 0, 0}));
  EXPECT_FALSE(grid.IsEnabled());
}

GAME_TEST(ScrollView, TheWheelTurnsWhatTheMouseIsOver) {
  List list(20);
  const float start = list.Scrolled();
  const auto turn = [&](const char* way, Vector2 place) {
    Input::FeedPointer(list.ui.Pixel(place));
    // Both go in before a step, as a notch of the wheel has no length.
    for (const bool isDown : {true, false}) Input::FeedKey(way, isDown);
    Steps(180);
    return list.Scrolled() - start;
  };
  // One notch turns the list by a third of the view's height.
  EXPECT_NEAR(turn("Wheel Down", {}), 400 / 3.0f, 2);
  // The region ends at 200, so at 390 the wheel does nothing, and the distance from the start
  // stays what it was.
  EXPECT_NEAR(turn("Wheel Down", {390, 0}), 400 / 3.0f, 2) << "beside it";
  EXPECT_NEAR(turn("Wheel Up", {}), 0, 2);
  EXPECT_NEAR(turn("Wheel Up", {}), 0, 2) << "it had begun there";
}

GAME_TEST(ScrollView, GlidesOnAfterAFlickAndComesToRestWithinItsContent) {
  // Gliding has to work while the game's own time stands still, as in a pause.
  Clock::SetTimeScale(0);
  List list(20);
  const float start = list.Scrolled();
  const Vector3 region = list.view.WorldCenter();
  list.ui.Press({0, -120});
  // Even moves of 60 give the finger speed, which the list keeps after the lift.
  list.ui.Move({0, -60});
  list.ui.Move({0, 0});
  list.ui.Lift({0, 60});
  const float lifted = list.Scrolled();
  EXPECT_GT(lifted, start + 50);
  Steps(180);
  const float rest = list.Scrolled();
  EXPECT_GT(rest, lifted + 50);
  Steps(10);
  EXPECT_EQ(list.Scrolled(), rest);
  // The list's object has moved, yet its region has not: the clip offset makes up for the
  // movement.
  EXPECT_EQ(list.view.WorldCenter(), region);

  list.view.SetDragAmount(0, 1);
  const float end = list.Scrolled();
  Steps(1);
  list.ui.Press({0, -120});
  list.ui.Move({0, 0});
  list.ui.Move({0, 100});
  // The same place again, so the finger is at rest when it lifts and adds no flick. What remains
  // is the pull back to the end.
  list.ui.Move({0, 100});
  EXPECT_GT(list.Scrolled(), end);
  list.ui.Lift({0, 100});
  Steps(120);
  EXPECT_NEAR(list.Scrolled(), end, 0.1f);
}

GAME_TEST(ScrollView, LeavesTapsAloneAndTakesDrags) {
  List list(20);
  int started = 0, finished = 0;
  list.view.onDragStarted.Add(list.object, [&] { ++started; });
  list.view.onDragFinished.Add(list.object, [&] { ++finished; });
  const float start = list.Scrolled();
  list.ui.Press({0, 20});
  // Three units are too few for a drag: the list stays, and neither notice is given.
  list.ui.Move({0, 23});
  list.ui.Lift({0, 23});
  EXPECT_EQ(list.Scrolled(), start);
  EXPECT_EQ(started + finished, 0);
  list.ui.Press({0, 20});
  list.ui.Move({0, 50});
  list.ui.Move({0, 90});
  // The move from 20 to 50 starts the drag and does not count itself; the list then follows from
  // 50 to 90.
  EXPECT_NEAR(list.Scrolled(), start + 40, 0.1f);
  list.ui.Lift({0, 90});
  EXPECT_EQ(started, 1);
  EXPECT_EQ(finished, 1);

  List few(2);
  // Two items are 200 high in a view of 400, so there is nothing to scroll and the drag is
  // refused.
  few.view.needsOverflow = true;
  const float place = few.Scrolled();
  few.ui.Press({0, 150});
  few.ui.Move({0, 50});
  few.ui.Move({0, 0});
  EXPECT_EQ(few.Scrolled(), place);
}

GAME_TEST(ScrollView, AndItsBarsFollowEachOther) {
  List list(20);
  Widget& track = list.ui.Add("track", {300, 0}, 20, 400);
  ScrollBar& bar = track.object.Add<ScrollBar>();
  bar.isVertical = true;
  list.view.verticalBar = bar;
  // The bar moves the view, and the view sets the bar. The check of the middle below shows that
  // the view's own update of the bar does not push the list off its place.
  bar.onChange.Add(&list.view, &ScrollView::FollowBars);
  list.view.SetDragAmount(0, 0.5f);
  const float middle = list.Scrolled();
  Steps(1);
  EXPECT_FLOAT_EQ(bar.Value(), 0.5f);
  // 400 of 2000 units are seen. The way to go is 2000 - 400 = 1600, so from the middle to the end
  // it is 800.
  EXPECT_FLOAT_EQ(bar.Size(), 0.2f);
  EXPECT_EQ(list.Scrolled(), middle);
  bar.SetValue(1);
  EXPECT_NEAR(list.Scrolled(), middle + 800, 0.1f);

  // Who is at the end of what becomes shorter still sees some of it.
  for (int item = 10; item < 20; ++item) list.object.Child(item).SetActive(false);
  Steps(120);
  EXPECT_NEAR(list.Scrolled(), middle - 200, 0.1f);

  // One that is emptied and filled again stays where it was.
  for (const bool isShown : {false, true}) {
    for (int item = 0; item < 10; ++item) list.object.Child(item).SetActive(isShown);
    Steps(60);
  }
  EXPECT_NEAR(list.Scrolled(), middle - 200, 0.1f);
}

GAME_TEST(SpringMover, TakesTheLastTargetAndTellsOfItsArrival) {
  Clock::SetTimeScale(0);
  SceneObject& object = SceneObject::Create("moved");
  int arrivals = 0;
  SpringMover::Move(object, {100, 0, 0}, 10).onArrived.Add(object, [&] { ++arrivals; });
  Steps(5);
  EXPECT_GT(object.LocalPosition().x, 10);
  // Turns the mover to a new target instead of adding a second one. The action from the first call
  // stays, and tells of one arrival, not two.
  SpringMover::Move(object, {0, 50, 0}, 10);
  Steps(100);
  // Compared exactly: at the end the object is put right on its target.
  EXPECT_EQ(object.LocalPosition(), (Vector3{0, 50, 0}));
  EXPECT_EQ(arrivals, 1);
}

GAME_TEST(CenterOnChild, BringsTheNearestChildToTheMiddle) {
  List list(9);
  CenterOnChild& centering = list.object.Add<CenterOnChild>();
  EXPECT_FALSE(centering.CenteredChild());
  int begun = 0, rested = 0;
  centering.onCenter.Add(list.object, [&] { ++begun; });
  centering.onRest.Add(list.object, [&] { ++rested; });
  // It centers a child by itself when it starts, which makes the first of the two counted below;
  // the drag makes the second.
  Steps(100);
  list.ui.Press({0, 20});
  list.ui.Move({0, 50});
  list.ui.Move({0, 120});
  // Holds the finger still before the lift, so that the list does not glide on.
  Steps(10);
  list.ui.Lift({0, 120});
  Steps(100);
  ASSERT_TRUE(centering.CenteredChild());
  EXPECT_NEAR(Distance(centering.CenteredChild()->Position(), list.view.WorldCenter()), 0, 0.001f);
  EXPECT_EQ(begun, 2);
  EXPECT_EQ(rested, 2);
  centering.CenterOn(list.object.Child(5));
  Steps(100);
  EXPECT_NEAR(Distance(list.object.Child(5).Position(), list.view.WorldCenter()), 0, 0.001f);
}

GAME_TEST(CenterOnChild, AlsoFollowsTheScrollBar) {
  List list(20);
  Widget& track = list.ui.Add("track", {300, 0}, 20, 400);
  SceneObject& handle = SceneObject::Create("handle", &track.object);
  handle.Add<Widget>();
  ScrollBar& bar = track.object.Add<ScrollBar>();
  bar.isVertical = true;
  bar.handle = handle;
  list.view.verticalBar = bar;
  bar.onChange.Add(&list.view, &ScrollView::FollowBars);
  CenterOnChild& centering = list.object.Add<CenterOnChild>();
  Steps(100);
  const Ref<SceneObject> before = centering.CenteredChild();
  // A press in the middle of the track sends the bar there from the start, and the view along with
  // it. After the lift the child nearest to the new place is centered.
  list.ui.Press({300, 0});
  list.ui.Lift({300, 0});
  Steps(100);
  EXPECT_FALSE(centering.CenteredChild() == before);
  EXPECT_NEAR(Distance(centering.CenteredChild()->Position(), list.view.WorldCenter()), 0, 0.001f);
}

GAME_TEST(WrapLayout, ShowsTheSameCardAfterAnyNumberOfRounds) {
  List list(0);
  list.view.movesX = true;
  SceneObject& strip = SceneObject::Create("strip", &list.object);
  for (int i = 0; i < 12; ++i) list.ui.Add(std::to_string(i), {}, 200, 200, &strip);
  WrapLayout& wrap = strip.Add<WrapLayout>();
  wrap.itemSize = 200;
  const auto cardAt = [&](float offset) {
    // Does what scrolling does: the object goes one way and the clip offset the other, so the
    // region stays in place on the screen.
    list.object.SetLocalPosition({-offset, 0, 0});
    list.panel.clipOffset = {offset, 0};
    Steps(1);
    std::string found;
    for (const auto& card : strip.Children())
      if (std::abs(card->LocalPosition().x - offset) < 2) found += card->name;
    return found;
  };
  // Twelve cards of 200 make a round of 2400, and 1200 / 200 is card 6. Whole rounds added or
  // taken away, even 3000 of them, must lead to the same card.
  for (const float offset : {1200.0f, 1200 + 2400 * 3000.0f, 1200.0f, 1200 - 2400.0f}) EXPECT_EQ(cardAt(offset), "6");
  // Half a round away from the region, so it is switched off.
  EXPECT_FALSE(strip.Child("0")->IsActive());
  EXPECT_TRUE(strip.Child("6")->IsActive());
}

GAME_TEST(DragDropItem, IsLiftedAfterItsDelayAndTellsWhereItWasDropped) {
  Clock::SetTimeScale(0);
  Interface ui;
  SceneObject& shelf = SceneObject::Create("shelf", &ui.root.object);
  Grid& grid = shelf.Add<Grid>();
  Brick& item = ui.Add("item", {}, 100, 100, &shelf).object.Add<Brick>();
  ui.Add("neighbour", {}, 100, 100, &shelf);
  item.holdDelay = 0.3f;
  ui.Add("cell", {0, -200});
  grid.LayOut();
  Steps(1);

  ui.Press({0, 0});
  ui.Move({0, -200});
  // Moved before the delay is over, so the item was never lifted and there is no drop.
  ui.Lift({0, -200});
  EXPECT_TRUE(item.drops.empty());

  ui.Press({0, 0});
  // Long enough to outlast the delay of 0.3 seconds before the finger moves.
  Steps(20);
  ui.Move({0, -100});
  ui.Move({0, -200});
  // While it is dragged it hangs outside the shelf and follows the finger, here measured in the
  // world, since its parent has changed.
  EXPECT_FALSE(item.object.IsBelow(shelf));
  EXPECT_NEAR(item.object.Position().y, ui.root.object.PointToWorld({0, -200, 0}).y, 0.01f);
  ui.Lift({0, -200});
  EXPECT_EQ(item.drops, std::vector<std::string>{"cell"});
  // The drop ends with the item back on its shelf, where it is the first in the grid and so at
  // zero. A drop on nothing ends the same way.
  EXPECT_TRUE(item.object.IsBelow(shelf));
  EXPECT_EQ(item.object.LocalPosition(), Vector3::Zero);

  ui.Press({0, 0});
  Steps(20);
  ui.Move({300, 200});
  ui.Lift({300, 200});
  EXPECT_EQ(item.drops.back(), "nothing");
  EXPECT_EQ(item.object.LocalPosition(), Vector3::Zero);
}
