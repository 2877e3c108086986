/*
 * Checks the world map's zoom, its icons and the clipping of its lines. OpenWorldMap shows the map
 * and gives it time to settle, and AddMapItem puts something into the world for it to show. Items
 * that exist before the map opens get their icons at once, while later ones get one icon a frame,
 * so the number of steps between the checks matters.
 */
#include "engine/input/Input.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/map/MapLine.h"
#include "engine/widgets/map/MapSheet.h"
#include "foundation/MapTypes.h"
#include "match/GameController.h"
#include "support/GameTest.h"
#include "support/TestHud.h"
#include "world/map/MapWindow.h"
#include "world/map/UIWorldMap.h"

namespace {

MapWindow& OpenWorldMap() {
  OpenHud();
  GameController::instance->curTypeGame = TypeGame::normal;
  MapWindow::instance->ShowWorldMap();
  Steps(30);
  return *MapWindow::instance;
}

MapItem& AddMapItem(Vector3 place) {
  MapItem& item = SceneObject::Create("item").Add<MapItem>();
  item.object.SetPosition(place);
  item.type = MapTypes::Sector;
  return item;
}

GAME_TEST(WorldMap, ZoomsByButtonsAndByTwoFingers) {
  MapWindow& window = OpenWorldMap();
  window.setZoomWorldMap(0.25f);
  window.zoomWorldMapIn();
  // A press adds an eighth to the slider, 0.25 to 0.375. This zoom and the largest one below both
  // fit 1 + 4 times the slider.
  EXPECT_EQ(window.panelWorldMap->zoom, 2.5f);
  EXPECT_EQ(window.sliderZoomWorldMap->Value(), 0.375f);

  Input::FeedTouch(0, TouchPhase::Began, {400, 300});
  Input::FeedTouch(1, TouchPhase::Began, {500, 300});
  Steps(1);
  Input::FeedTouch(1, TouchPhase::Moved, {600, 300});
  Steps(2);
  // The fingers go from 100 to 200 apart, and these 100 add 0.2 to 0.375.
  EXPECT_NEAR(window.sliderZoomWorldMap->Value(), 0.575f, 0.001f);
  Input::FeedTouch(1, TouchPhase::Ended, {600, 300});
  Steps(1);
  // Finger 0 never moved and is lifted last and alone, which looks just like a tap that would set
  // a marker.
  Input::FeedTouch(0, TouchPhase::Ended, {400, 300});
  Steps(1);
  EXPECT_FALSE(window.panelWorldMap->CurMarker()) << "the finger that rested was no tap";
  // Values beyond 1 are held at the end of the slider.
  window.setZoomWorldMap(1.4f);
  EXPECT_EQ(window.panelWorldMap->zoom, 5);
}

GAME_TEST(WorldMap, ShowsAllThereIsFromItsFirstFrameOn) {
  OpenHud();
  GameController::instance->curTypeGame = TypeGame::normal;
  std::vector<Ref<MapItem>> items;
  for (float x = 0; x < 8; ++x) items.emplace_back(AddMapItem({x, 0, 0}));
  Steps(100);
  MapWindow::instance->ShowWorldMap();
  Steps(1);
  for (const Ref<MapItem>& item : items) EXPECT_TRUE(MapWindow::instance->panelWorldMap->IconOf(*item));
}

GAME_TEST(WorldMap, MakesOneIconInAFrameAndKeepsThemTrueToScale) {
  UIWorldMap& map = *OpenWorldMap().panelWorldMap;
  // 3000 and 4000 make a distance of 5000, which the icons must keep once the map's scale is
  // divided out.
  MapItem &near = AddMapItem({}), &far = AddMapItem({3000, 0, 4000});
  far.role = 1;
  Ref<Sprite> announced;
  MapSheet::instance->iconMade.Add(map, [&](MapItem&, Sprite& icon) { announced = icon; });
  Steps(1);
  EXPECT_TRUE(map.IconOf(near) && !map.IconOf(far));
  Steps(1);
  ASSERT_EQ(announced, map.IconOf(far));
  EXPECT_NEAR(Distance(announced->object.LocalPosition(), map.IconOf(near)->object.LocalPosition()) / map.Scale(), 5000,
              1);

  // The icon of an item that is switched off becomes free, and the next new item takes it over
  // instead of getting one of its own.
  far.SetEnabled(false);
  MapItem& next = AddMapItem({});
  Steps(1);
  EXPECT_EQ(map.IconOf(next), announced) << "a spare one";
  next.SetType("no such kind");
  Steps(1);
  EXPECT_FALSE(announced->IsActive());
}

TEST(MapLine, IsCutOffAtTheFrame) {
  const Rect frame{-10, -10, 20, 20};
  // The line climbs 1 for every 2 across, so it enters the left edge at y 5 and leaves by the top
  // at x 0.
  EXPECT_EQ(MapLine::Clipped({-20, 0}, {20, 20}, frame), std::pair(Vector2{-10, 5}, Vector2{0, 10}));
  // At the left edge this one is already at y 17.5, above the frame, so it passes the corner by.
  // The last runs along the right edge, 1 outside it.
  EXPECT_FALSE(MapLine::Clipped({-20, 5}, {0, 30}, frame));
  EXPECT_FALSE(MapLine::Clipped({11, -5}, {11, 5}, frame));
}

}  // namespace
