/*
 * Tests how panels gather widgets into batches, and how widgets are ordered, faded, clipped,
 * filled and anchored. The tests build a small scene through Interface, set fields directly and
 * let frames pass with Steps, since layout and draw order are brought up to date by the frame and
 * not by the assignment. What was drawn is then read back from the panel's layout: its batches,
 * their meshes and the drawn bounds. Places are counted in interface units from the middle of the
 * screen.
 */
#include "engine/core/Destroy.h"
#include "engine/device/Screen.h"
#include "engine/picture/Material.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/PanelLayout.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

// Each call makes a texture of its own, so sprites from two atlases cannot share a batch. "plain"
// covers 32 of the 64 pixels, thus uv 0 to 0.5, which the clipping test counts on.
Atlas& MakeAtlas() {
  auto& atlas = Resources::Create<Atlas>();
  auto& texture = Resources::Create<Texture>();
  texture.Resize(64, 64, {});
  atlas.texture = texture;
  atlas.parts = {{"plain", {{0, 0, 32, 32}, {}}}, {"frame", {{32, 0, 32, 32}, {8, 8, 8, 8}}}};
  return atlas;
}

// The place is the middle of the sprite: with the default size, one at the origin reaches from -50
// to 50 both ways.
Sprite& AddSprite(Interface& ui, Atlas& atlas, const std::string& name, Vector2 place = {}, int size = 100) {
  auto& sprite = ui.Add<Sprite>(name, place, size, size);
  sprite.atlas = atlas;
  sprite.sprite = "plain";
  return sprite;
}

int BatchCount(const Interface& ui) { return static_cast<int>(ui.panel.Layout().Batches().size()); }
const Mesh& MeshOf(const Interface& ui, int batch = 0) { return *ui.panel.Layout().Batches().at(batch).mesh; }

GAME_TEST(WidgetRoot, IsTwoUnitsHigh) {
  Interface ui;
  // 384 is half the screen's height in units and comes out as 1 in the world, so the full 768
  // units make 2.
  const Widget& widget = ui.Add("widget", {384, 0});
  Steps(1);
  EXPECT_NEAR(widget.object.Position().x, 1, 1e-5f);
  const Ray ray = ui.camera.ScreenRay({1280, 720});
  // The top right pixel: the half width is the half height of 1 times 1280 / 720.
  EXPECT_NEAR(ray.origin.x, 1.7778f, 1e-3f);
  EXPECT_NEAR(ray.origin.y, 1, 1e-5f);
}

GAME_TEST(WidgetRoot, HasRoomForAWindowInANarrowScreenToo) {
  Interface ui;
  // The width follows the shape of the screen, 768 * 1280 / 720 = 1365.3, but does not fall below
  // 1024. At 600 x 1200 the shape alone would give 768 * 0.5 = 384.
  for (const auto& [width, height, units] : {std::tuple(1280, 720, 1365.3f), {1024, 768, 1024}, {600, 1200, 1024}}) {
    Screen::SetSize(width, height);
    EXPECT_NEAR(ui.root.ScreenSize().x, units, 1);
  }
}

GAME_TEST(Panel, DrawsByDepthThenByTree) {
  Interface ui;
  Atlas& atlas = MakeAtlas();
  Sprite& first = AddSprite(ui, atlas, "first");
  Sprite& second = AddSprite(ui, atlas, "second");
  const auto isSecondNearer = [&] {
    // The draw places are renewed in the frame, so each check needs a step after the change before
    // it.
    Steps(1);
    return second.DrawPlace() > first.DrawPlace();
  };
  EXPECT_TRUE(isSecondNearer());
  first.depth = 1;
  EXPECT_FALSE(isSecondNearer());
  first.depth = 0;
  // With equal depths again, the tree decides: first now comes after second among the siblings.
  first.object.SetSiblingIndex(9);
  EXPECT_FALSE(isSecondNearer());

  SceneObject& inner = SceneObject::Create("inner", &ui.root.object);
  // A panel's depth goes before the depths of its widgets, so second stays behind first in spite
  // of its own 100.
  inner.Add<Panel>().depth = -1;
  second.depth = 100;
  second.object.SetParent(&inner);
  EXPECT_EQ(second.GetPanel()->object.name, "inner");
  EXPECT_FALSE(isSecondNearer());
  // The 100 belongs to the inner panel now. The greatest depth left here is that of first, 0, and
  // the next one is 1.
  EXPECT_EQ(ui.panel.NextDepth(), 1);
}

GAME_TEST(Panel, DrawsTogetherWhatIsPaintedAlike) {
  Interface ui;
  Atlas &atlas = MakeAtlas(), &other = MakeAtlas();
  Sprite& below = AddSprite(ui, atlas, "below");
  // There is no order until the panel has been laid out once.
  EXPECT_EQ(below.DrawOrder(), std::nullopt);
  Sprite& between = AddSprite(ui, other, "between", {20, 0});
  Sprite& above = AddSprite(ui, atlas, "above", {40, 0});
  Steps(1);
  // The sprites are 100 wide and 20 apart, so all three overlap. Joining the two of one atlas
  // would change what covers what, hence three batches.
  EXPECT_EQ(BatchCount(ui), 3);
  EXPECT_LT(below.DrawOrder(), between.DrawOrder());
  EXPECT_LT(between.DrawOrder(), above.DrawOrder());

  // Where nothing lies between them, the order does not matter.
  above.object.SetLocalPosition({400, 0, 0});
  Steps(1);
  EXPECT_EQ(BatchCount(ui), 2);
  EXPECT_EQ(below.DrawOrder(), above.DrawOrder());

  DestroyNow(between.object);
  Steps(1);
  EXPECT_EQ(BatchCount(ui), 1);
  // Two sprites in one mesh, with four corners each.
  EXPECT_EQ(MeshOf(ui).vertices.size(), 8u);
}

GAME_TEST(Panel, FadesAllBelowAFadedWidget) {
  Interface ui;
  Atlas& atlas = MakeAtlas();
  Sprite& parent = AddSprite(ui, atlas, "parent");
  Sprite& child = AddSprite(ui, atlas, "child");
  child.object.SetParent(&parent.object);
  std::vector<bool> seen;
  child.onVisible.Add(child, [&](bool isVisible) { seen.push_back(isVisible); });
  parent.color.a = 0.5f;
  child.color.a = 0.5f;
  ui.panel.alpha = 0.5f;
  Steps(1);
  // The share of the parent, the child and the panel: 0.5 * 0.5 * 0.5. The mesh below holds the
  // first two only.
  EXPECT_FLOAT_EQ(child.ShownAlpha(), 0.125f);
  EXPECT_FLOAT_EQ(MeshOf(ui).colors.back().a, 0.25f);  // the panel's own share comes when it is drawn
  // At zero alpha the parent takes its child along: the child is told that it is hidden, and no
  // batch is left for either.
  parent.color.a = 0;
  Steps(2);
  EXPECT_EQ(seen, (std::vector{true, false}));
  EXPECT_EQ(BatchCount(ui), 0);
}

GAME_TEST(Panel, ClipsAlsoWhatInnerPanelsDraw) {
  Interface ui;
  Atlas& atlas = MakeAtlas();
  ui.panel.clips = true;
  ui.panel.clipSize = {200, 200};
  // It reaches from 50 to 150 while the clip region ends at 100, so half of it is cut off. The uv
  // is cut in step: half of 0 to 0.5 leaves 0.25.
  Sprite& sprite = AddSprite(ui, atlas, "sprite", {100, 0});
  Steps(1);
  Vector3 right = Vector3::Zero;
  float uv = 0;
  for (std::size_t i = 0; i < MeshOf(ui).vertices.size(); ++i) {
    right.x = std::max(right.x, MeshOf(ui).vertices[i].x);
    uv = std::max(uv, MeshOf(ui).uv[i].x);
  }
  EXPECT_FLOAT_EQ(right.x, 100);
  EXPECT_FLOAT_EQ(uv, 0.25f);

  SceneObject& inner = SceneObject::Create("inner", &ui.root.object);
  Panel& innerPanel = inner.Add<Panel>();
  sprite.object.SetParent(&inner);
  // The sprite now begins at 90 in the outer panel, whose edge at 100 still cuts it. Bounds are in
  // the inner panel's own units, so that edge is at 100 - 40 = 60.
  inner.SetLocalPosition({40, 0, 0});
  Steps(1);
  EXPECT_FLOAT_EQ(innerPanel.Layout().DrawnBounds().Max().x, 60);
  // Now it begins at 110, wholly outside, and counts as invisible.
  inner.SetLocalPosition({60, 0, 0});
  Steps(1);
  EXPECT_FALSE(sprite.IsVisible());
}

GAME_TEST(Panel, CutsWhatComesFromAnotherAtTheSamePlace) {
  Interface ui;
  Sprite& sprite = AddSprite(ui, MakeAtlas(), "sprite", {50, 0});
  Steps(1);
  SceneObject& window = SceneObject::Create("window", &ui.root.object);
  Panel& panel = window.Add<Panel>();
  panel.clips = true;
  panel.clipSize = {100, 100};
  Steps(1);
  // The sprite does not move, so its position gives no sign that it must be cut anew; the change
  // of panel has to do that. It reached to 100, and the new region ends at 50.
  sprite.object.SetParent(&window);
  Steps(1);
  EXPECT_FLOAT_EQ(panel.Layout().DrawnBounds().Max().x, 50);
}

GAME_TEST(Sprite, FillsAsFarAsItIsTold) {
  Interface ui;
  Sprite& sprite = AddSprite(ui, MakeAtlas(), "sprite");
  sprite.filling = Filling::Partly;
  // What is not a number counts as empty, and what is too great is held at 1.
  sprite.SetFillAmount(std::nanf(""));
  EXPECT_EQ(sprite.FillAmount(), 0);
  sprite.SetFillAmount(7);
  EXPECT_EQ(sprite.FillAmount(), 1);

  struct Case {
    FillDirection direction;
    Vector2 low, high;
  };
  sprite.SetFillAmount(0.25f);
  for (const Case& c :
       {Case{FillDirection::Right, {-50, -50}, {-25, 50}}, Case{FillDirection::Up, {-50, -50}, {50, -25}},
        Case{FillDirection::Left, {25, -50}, {50, 50}}, Case{FillDirection::Clockwise, {0, 0}, {50, 50}},
        Case{FillDirection::CounterClockwise, {-50, 0}, {0, 50}}}) {
    sprite.fillDirection = c.direction;
    Steps(1);
    const Bounds& drawn = ui.panel.Layout().DrawnBounds();
    EXPECT_EQ(drawn.Min(), (Vector3{c.low.x, c.low.y, 0}));
    EXPECT_EQ(drawn.Max(), (Vector3{c.high.x, c.high.y, 0}));
  }
}

GAME_TEST(Image, LeavesOutWhatAnOddTextureLacks) {
  Interface ui;
  auto& image = ui.Add<Image>("image", {}, 202, 100);
  auto& texture = Resources::Create<Texture>();
  texture.Resize(101, 51, {});
  image.texture = texture;
  Steps(1);
  // 202 units over 101 pixels make 2 units a pixel. The right edge would be at 101, and leaving
  // out one pixel's width brings it to 99.
  EXPECT_FLOAT_EQ(ui.panel.Layout().DrawnBounds().Max().x, 99);
  // The odd sizes 101 and 51 go up to the next even number.
  image.TakeOwnSize();
  EXPECT_EQ(image.width, 102);
  EXPECT_EQ(image.height, 52);

  texture.Resize(100, 100, {});
  image.keepsAspect = true;
  image.width = 200;
  image.height = 100;
  Steps(1);
  // A square picture in a widget twice as wide as high takes the middle half of the width; the
  // region is given as left, bottom, right, top in shares of the widget.
  EXPECT_EQ(image.drawRegion, (Vector4{0.25f, 0, 0.75f, 1}));
}

GAME_TEST(Anchors, FollowTheScreenAndOtherWidgets) {
  Interface ui;
  Widget& corner = ui.Add("corner", {}, 100, 50);
  auto& anchors = corner.object.Add<Anchors>();
  // A share of the target and an offset in units. The right edge is 20 inside the screen's, so
  // with a width of 100 the middle is 20 + 50 = 70 from it; in height it is 10 + 25 = 35.
  anchors.right = {1, -20};
  anchors.top = {1, -10};
  Widget& frame = ui.Add("frame");
  auto& around = frame.object.Add<Anchors>();
  around.target = corner.object;
  // Both sides are tied, so the width follows: 100 + 5 + 5. Top and bottom are not tied, and the
  // height stays as it was.
  around.left = {0, -5};
  around.right = {1, 5};
  Steps(1);
  const float half = ui.root.ScreenSize().x / 2;
  EXPECT_LT(Distance(corner.object.LocalPosition(), {half - 70, 384 - 35, 0}), 0.01f);
  EXPECT_EQ(frame.width, 110);
  EXPECT_NEAR(frame.object.LocalPosition().x, half - 70, 0.01f);
  EXPECT_EQ(frame.height, 100);
}

GAME_TEST(Panel, TakesItsWidgetsOutOfViewWhenItFades) {
  Interface ui;
  SceneObject& window = SceneObject::Create("window", &ui.root.object);
  window.SetLayer(Interface::layer);
  Panel& inner = window.Add<Panel>();
  Widget& widget = ui.Add("widget", {}, 100, 100, &window);
  std::vector<bool> notices;
  widget.onVisible.Add(widget, [&](bool isVisible) { notices.push_back(isVisible); });
  Steps(1);
  // Fading the widget's own panel and fading the one above it must both hide the widget.
  for (float* alpha : {&inner.alpha, &ui.panel.alpha}) {
    *alpha = 0;
    Steps(1);
    EXPECT_FALSE(widget.IsVisible());
    *alpha = 1;
    Steps(1);
    EXPECT_TRUE(widget.IsVisible());
  }
  // One notice at the start, then a pair for each of the two panels, with no repeats.
  EXPECT_EQ(notices, (std::vector<bool>{true, false, true, false, true}));
}

}  // namespace
