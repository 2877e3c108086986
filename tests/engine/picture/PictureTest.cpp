#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Window.h"
#include "support/GameTest.h"

namespace {

/// A camera at the origin that looks at boxes of one plain colour.
struct Stage {
  std::unique_ptr<Window> window = Window::Offscreen(64, 64);
  Camera& camera = SceneObject::Create("camera").Add<Camera>();

  Stage() {
    camera.showsSky = false;
    camera.background = Color::Hex(0x000000);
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

  void ExpectColor(int x, int y, const Color& expected) {
    const Color seen = window->Pixel(x, y);
    for (const auto part : {&Color::r, &Color::g, &Color::b}) EXPECT_NEAR(seen.*part, expected.*part, 0.15f);
  }
};

const Color red = Color::Hex(0xff0000), green = Color::Hex(0x00ff00), blue = Color::Hex(0x0000ff);

}  // namespace

GAME_TEST(Picture, NearerThingsHideFartherOnes) {
  Stage stage;
  stage.Box({0, 0, 3}, red);
  stage.Box({0, 0, 5}, green).object.SetLocalScale({20, 2, 1});
  Steps(1);
  stage.ExpectColor(32, 32, red);
  stage.ExpectColor(4, 32, green);
  stage.ExpectColor(32, 62, Color::Hex(0x000000));
}
