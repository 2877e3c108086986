/*
 * Draws small scenes into an offscreen window of 64 by 64 and checks the colours of its pixels. A
 * Stage holds the window and the main camera; a test adds boxes, lines or lights, runs Steps so
 * that a frame is drawn, and only then reads pixels. Places are given in units from the middle of
 * the picture, 16 pixels to the unit at a distance of 10. After a change to the scene a test must
 * step again before it looks.
 */
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Picture.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "engine/picture/gpu/Shader.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/WorldText.h"
#include "support/GameTest.h"

namespace {

const Color black = Color::Hex(0x000000), red = Color::Hex(0xff0000), green = Color::Hex(0x00ff00),
            blue = Color::Hex(0x0000ff);

/// A camera at the origin, without a sky, that looks at boxes of plain colours. Each is one unit large at a distance
/// where the view is 4 units high.
struct Stage {
  std::unique_ptr<PictureWindow> window = PictureWindow::Offscreen(64, 64);
  Camera& camera = SceneObject::Create("camera").Add<Camera>();

  Stage() {
    camera.isMain = true;
    camera.showsSky = false;
    camera.background = black;
    // Half the view's height is 0.2 of the distance, so at a distance of 10 the view reaches from
    // -2 to 2.
    camera.fieldOfView = Degrees(2 * std::atan(0.2f));
  }

  MeshRenderer& Box(Vector3 position, const Color& color, const char* shader = "Unlit") {
    MeshRenderer& box = SceneObject::Create("box").Add<MeshRenderer>();
    box.mesh = Mesh::Box();
    box.materials = {Resources::Create<Material>()};
    box.materials[0]->shader = shader;
    box.materials[0]->colors["_Color"] = color;
    box.object.SetPosition(position);
    return box;
  }

  /// Between -2 and 2, from the middle of the picture.
  void Expect(float x, float y, const Color& expected) {
    // The 64 pixels span 4 units, so 1.5 lies at pixel 32 + 24 = 56, and y grows upwards.
    const Color seen = window->Pixel(static_cast<int>(32 + x * 16), static_cast<int>(32 + y * 16));
    for (const auto part : {&Color::r, &Color::g, &Color::b})
      EXPECT_NEAR(seen.*part, expected.*part, 0.15f) << "at " << x << ", " << y;
  }
};

}  // namespace

GAME_TEST(Picture, DrawsByDepthThenByOrder) {
  Stage stage;
  stage.Box({0, 0, 12}, green).object.SetLocalScale({4, 1, 1});
  stage.Box({0, 0, 10}, red);
  // The tint multiplies the colour: blue {0, 0, 1} times {1, 1, 0} gives black.
  stage.Box({0, 1.5f, 10}, blue).tint = {1, 1, 0, 1};
  stage.Box({0, -1.5f, 11}, red, "Glass").materials[0]->order = 3002;  // drawn later, though it is farther
  stage.Box({0, -1.5f, 10}, green.WithAlpha(0.5f), "Glass");
  MeshRenderer& elsewhere = stage.Box({1.5f, 1.5f, 10}, red);
  elsewhere.object.SetLayer(5);
  stage.camera.layers = ~(1u << 5);
  Steps(1);
  stage.Expect(0, 0, red);
  stage.Expect(1, 0, green);
  stage.Expect(0, 1.5f, black);
  stage.Expect(1.5f, 1.5f, black);
  EXPECT_GT(stage.window->Pixel(32, 8).r, 0.2f);

  // A second camera draws over the first one.
  Camera& above = SceneObject::Create("above").Add<Camera>();
  above.order = 1;
  above.clearsColor = false;
  above.layers = 1 << 5;
  above.isOrthographic = true;
  // With half the height at 2 this camera also has 16 pixels to the unit, at whatever distance.
  above.halfHeight = 2;
  Steps(1);
  stage.Expect(1.5f, 1.5f, red);
  stage.Expect(0, 0, red);
}

GAME_TEST(Picture, ALargeMeshOfWidgetsKeepsItsOrder) {
  Stage stage;
  MeshRenderer& window = stage.Box({0, 0, 10}, Color(), "Widget");
  // The new mesh replaces the box's and the closure keeps a reference to the same one, so each
  // call makes the drawn mesh grow.
  const auto addQuad = [&, mesh = window.mesh = Resources::Create<Mesh>()](float size, const Color& color) {
    mesh->AddQuad({-size, -size, 0}, {-size, size, 0}, {size, size, 0}, {size, -size, 0}, color);
    mesh->RecalculateBounds();
    mesh->Changed();
  };
  // All quads lie in one plane, so only their order decides. After the scaling by 0.01 the red
  // ones reach to 1 and the last, green one to 0.5, which leaves red at 0.75.
  for (int i = 0; i < 500; ++i) addQuad(100, red);
  addQuad(50, green);
  window.object.SetLocalScale(Vector3::One * 0.01f);
  Steps(1);
  stage.Expect(0, 0, green);
  stage.Expect(0.75f, 0, red);
}

GAME_TEST(Picture, MissingPartsDrawNothing) {
  Stage stage;
  stage.Box({0, 0, 10}, red, "Unknown");
  stage.Box({0, 0, 10}, red).mesh = nullptr;
  stage.Box({0, 0, 10}, red).materials = {nullptr};
  stage.Box({1, 0, 10}, green).materials[0]->textures["_MainTex"] = nullptr;
  WorldText& text = SceneObject::Create("text").Add<WorldText>();  // there is no font
  text.text = "text";
  text.materials = {Resources::Create<Material>()};
  Steps(1);
  stage.Expect(0, 0, black);
  stage.Expect(1, 0, green);

  stage.camera.SetEnabled(false);
  Steps(1);
  stage.Expect(1, 0, black);
}

GAME_TEST(Picture, EveryShaderCompiles) {
  Stage stage;
  const Ref<Texture> white = Resources::Create<Texture>();
  white->Resize(1, 1, Color());
  for (const Shader& shader : Shader::All())
    for (const bool isFull : {false, true}) {
      Material& material = *stage.Box({0, 0, 10}, red, std::string(shader.name).c_str()).materials[0];
      // Each shader is tried twice, bare and with all its switches and textures.
      if (isFull) material.switches.insert(shader.switches.begin(), shader.switches.end());
      for (const std::string_view texture : shader.textures)
        if (isFull) material.textures[std::string(texture)] = white;
    }
  Steps(1);  // a failure counts as one of the test
  EXPECT_GE(Picture::DrawCalls(), 2 * std::ssize(Shader::All()));
}

GAME_TEST(Picture, NothingThatMovesByItselfJumpsAsAnHourEnds) {
  Stage stage;
  const Ref<Texture> waves = Resources::Create<Texture>();
  waves->repeats = true;
  waves->Resize(8, 8, black);
  // As 3 and 5 are odd, each row and column holds all 8 shades once, so a shift of the texture
  // shows in either direction.
  for (int x = 0; x < 8; ++x)
    for (int y = 0; y < 8; ++y)
      waves->SetPixel(x, y, Lerp(black, Color(), static_cast<float>((3 * x + 5 * y) % 8) / 7));
  for (float place = -1.5f; const char* shader : {"Water", "Grass", "ZoneWall"}) {
    stage.Box({place, 0, 10}, red, shader).materials[0]->textures["_MainTex"] = waves;
    place += 1.5f;
  }
  const auto look = [&] {
    std::vector<Color> pixels;
    for (int i = 0; i < 64 * 64; ++i) pixels.push_back(stage.window->Pixel(i % 64, i / 64));
    return pixels;
  };
  // One step of 0.1 s at this scale brings the clock to 3599.98 s. The 19 short ones add 0.019,
  // and the step of 0.002 after the first look then crosses 3600.
  Clock::SetTimeScale(35'999.8f);
  Steps(1, 0.1f);
  Clock::SetTimeScale(1);
  Steps(19, 0.001f);
  const std::vector<Color> before = look();
  Steps(1, 0.002f);
  EXPECT_GT(Clock::GameTime(), 3600);
  const std::vector<Color> after = look();
  float changed = 0;
  for (std::size_t i = 0; i < before.size(); ++i) changed += std::abs(after[i].r - before[i].r);
  // The sum runs over 4096 pixels, so on average a pixel may change by less than 0.001.
  EXPECT_LT(changed, 4);
}

GAME_TEST(Picture, CharactersShowThroughWalls) {
  Stage stage;
  stage.Box({0, 0, 9}, blue).object.SetLocalScale({4, 1, 0.5f});
  MeshRenderer& person = stage.Box({0, 0, 11}, red, "Character");
  person.object.SetLocalScale({1, 2.5f, 1});
  person.materials[0]->colors["_ThroughWallsColor"] = green;
  person.materials[0]->floats["_Redness"] = 1;
  Steps(1);
  stage.Expect(0, 0, green);
  stage.Expect(1, 0, blue);
  // Row 46 is about 0.9 above the middle. The wall ends at 0.5 / 8.75 * 10 = 0.57, so here the
  // person is seen directly, in red and not in the colour for walls.
  EXPECT_GT(stage.window->Pixel(32, 46).r, 0.2f);

  person.materials[0]->floats["_Alpha"] = 0;
  Steps(1);
  stage.Expect(0, 0.9f, black);
}

GAME_TEST(Picture, ALineRunsAroundEachFigureWhereItIsSeen) {
  Stage stage;
  const auto add = [&](SceneObject& figure, Vector3 position) {
    Material& look = *stage.Box(position, blue, "Character").materials[0];
    look.floats["_Redness"] = 1;
    look.switches = {"RIMLIGHT_ON"};
    look.colors["_RimColor"] = red;
    // Boxes with the same figure count as one outline: a line runs around both together and none
    // where they meet.
    look.figure = figure;
  };
  SceneObject &one = SceneObject::Create("one"), &other = SceneObject::Create("other");
  add(one, {-0.5f, 0, 10});
  add(one, {0.25f, 0.25f, 10});  // a limb
  add(other, {1.2f, 0, 11});     // who stands behind
  // This see-through sheet fills the view behind the figures, as 4.5 / 19.5 * 10 = 2.3 lies beyond
  // the edge at 2. The line must show in front of it too.
  MeshRenderer& sea = stage.Box({0, 0, 20}, blue.WithAlpha(0.8f), "Glass");
  sea.object.SetLocalScale({9, 9, 1});
  Steps(3);  // the graphics library says later what is seen
  const auto isLine = [&](int x, int y) { return stage.window->Pixel(x, y).r > 0.8f; };
  const auto isLineAt = [&](Vector2 place) { return isLine(Rounded(32 + place.x * 16), Rounded(32 + place.y * 16)); };
  for (const Vector2 around :
       {Vector2{-1.1f, 0}, {-1.1f, -0.58f}, {-0.5f, 0.56f}, {0.25f, 0.81f}, {1.7f, 0}, {0.81f, 0}})
    EXPECT_TRUE(isLineAt(around)) << "at " << around.x << ", " << around.y;
  for (const Vector2 elsewhere : {Vector2{-0.25f, 0}, {0, 0}, {0, 0.4f}, {0.7f, 0}, {0.95f, 0}, {-1.3f, 0}})
    EXPECT_FALSE(isLineAt(elsewhere)) << "at " << elsewhere.x << ", " << elsewhere.y;

  // The wall's front is 8.75 away, so it reaches to 1.45 / 8.75 * 10 = 1.66 in the picture, just
  // past the right edge of the farther figure at 1.7 / 10.5 * 10 = 1.62.
  stage.Box({0, 0, 9}, green).object.SetLocalScale({2.9f, 2, 0.5f});
  Steps(3);
  int pixels = 0;
  for (int i = 0; i < 64 * 64; ++i) pixels += isLine(i % 64, i / 64);
  EXPECT_EQ(pixels, 0) << "no line sticks out from behind a wall that just hides them";
}

GAME_TEST(Picture, TheLineRunsBelowTheSolesThatAreSeen) {
  Stage stage;
  stage.Box({0, -1.5f, 40}, green).object.SetLocalScale({80, 1, 80});
  MeshRenderer& person = stage.Box({0, 0, 40}, blue, "Character");
  person.object.SetLocalScale({2, 2, 1});
  person.materials[0]->switches = {"RIMLIGHT_ON"};
  person.materials[0]->colors["_RimColor"] = red;
  const auto redPixelsBelow = [&] {
    Steps(3);
    int pixels = 0;
    // The soles are at height -1 and 39.5 away, which is row 32 - 160 / 39.5 = 27.95, so the rows
    // below 28 lie under them.
    for (int y = 0; y < 28; ++y) pixels += stage.window->Pixel(32, y).r > 0.5f;
    return pixels;
  };
  EXPECT_EQ(redPixelsBelow(), 2);
  stage.Box({0, -0.7f, 36}, green).object.SetLocalScale({10, 0.6f, 1});
  EXPECT_EQ(redPixelsBelow(), 0) << "none before a low wall that hides them";
}

GAME_TEST(Picture, TheSunThrowsShadowsAsFarAsTheQualityAllows) {
  Stage stage;
  // The light falls at 45 degrees, so the plate at {-5, 5, 0} throws its shadow on the origin,
  // where the camera looks straight down.
  SceneObject::Create("sun").Add<Light>().object.SetForward({1, -1, 0});
  stage.Box({0, -0.5f, 0}, Color(), "Lit").object.SetLocalScale({80, 1, 80});
  stage.Box({-5, 5, 0}, red, "Lit").object.SetLocalScale({2, 0.2f, 2});  // from nearby it is outside the view
  const auto brightness = [&](int quality, float height) {
    Screen::SetQualityLevel(quality);
    stage.camera.object.SetPose({0, height, 0}, Quaternion::Euler(90, 0, 0));
    Steps(1);
    // Dividing the middle by a place near the edge, which is in the light, cancels the general
    // brightness: near 1 means no shadow.
    return stage.window->Pixel(32, 32).r / stage.window->Pixel(32, 2).r;
  };
  EXPECT_LT(brightness(2, 50), 0.7f);
  EXPECT_NEAR(brightness(1, 50), 1, 0.02f);
  EXPECT_LT(brightness(1, 10), 0.7f);
  EXPECT_NEAR(brightness(0, 10), 1, 0.02f);
}

GAME_TEST(Picture, KeptShadowsStayInPlaceUntilWhatThrowsThemGoes) {
  Stage stage;
  SceneObject::Create("sun").Add<Light>().object.SetForward({1, -1, 0});
  stage.Box({0, -0.5f, 0}, Color(), "Lit").object.SetLocalScale({200, 1, 200});
  MeshRenderer& still = stage.Box({-5, 5, 0}, red, "Lit");
  still.object.SetLocalScale({2, 0.2f, 2});
  still.SetEnabled(false);
  still.isStatic = true;
  still.SetEnabled(true);
  const auto hasShadowInTheMiddle = [&](float x, float height) {
    stage.camera.object.SetPose({x, height, 0}, Quaternion::Euler(90, 0, 0));
    Steps(1);
    return stage.window->Pixel(32, 32).r < 0.7f * stage.window->Pixel(32, 2).r;
  };
  // The camera moves a little, far and back, since a kept shadow must stay where it is in the
  // world and not follow the view.
  for (const float height : {30, 31, 70})                  // near enough for the kept ones, and not
    for (const float x : {0.0f, 0.5f, 3.0f, 0.0f, -3.0f})  // the shadow is 2 wide
      EXPECT_EQ(hasShadowInTheMiddle(x, height), std::abs(x) < 1) << "at " << x << ", " << height;
  EXPECT_TRUE(hasShadowInTheMiddle(0, 30));
  still.SetEnabled(false);
  EXPECT_FALSE(hasShadowInTheMiddle(0, 30));
}

GAME_TEST(Picture, LinesRunThroughTheirPoints) {
  Stage stage;
  Line& line = SceneObject::Create("line").Add<Line>();
  line.object.SetPosition({0, 0, 10});
  line.materials = {Resources::Create<Material>()};
  line.materials[0]->shader = "Line";
  line.color = line.endColor = red;
  line.width = line.endWidth = 0.5f;
  // The points count from the object, which stands 10 away, so they lie in the plane that Expect
  // measures.
  line.isInWorld = false;
  line.points = {{-1, -1}, {-1, 1}, {1, 1}};
  Steps(1);
  stage.Expect(-1, 0, red);
  stage.Expect(0, 1, red);
  stage.Expect(0, 0, black);
  line.points.clear();
  Steps(1);
  stage.Expect(-1, 0, black);
}
