/*
 * Checks whom a change of a material reaches, when a renderer reports that it comes into view or
 * leaves it, and which meshes are refused. Boxes from MakeBox share the material passed to them
 * until OwnMaterial gives one its own. In the test of visibility a Watcher on the same object
 * writes down the messages in their order, while the camera turns towards the box and away.
 */
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/picture/gpu/Shader.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"

namespace {

MeshRenderer& MakeBox(const Ref<Material>& material, Vector3 position = {}) {
  MeshRenderer& box = SceneObject::Create("box").Add<MeshRenderer>();
  box.mesh = Mesh::Box();
  box.materials = {material};
  box.object.SetPosition(position);
  return box;
}

class Watcher : public Component {
 public:
  std::string heard;
  void OnBecameVisible() override { heard += "+"; }
  void OnBecameInvisible() override { heard += "-"; }
};
DESCRIBE(Watcher, Component) {}

}  // namespace

GAME_TEST(Renderer, AnOwnMaterialChangesNobodyElse) {
  Material& shared = Resources::Create<Material>();
  shared.colors["_Color"] = Color::Hex(0x112233);
  MeshRenderer& first = MakeBox(shared);
  MeshRenderer& second = MakeBox(shared);

  first.OwnMaterial().colors["_Color"] = Color::Hex(0xff0000);
  EXPECT_EQ(second.materials[0]->colors["_Color"], Color::Hex(0x112233));
  EXPECT_EQ(shared.colors["_Color"], Color::Hex(0x112233));
  EXPECT_EQ(first.materials[0], Ref(first.OwnMaterial()));
}

GAME_TEST(Renderer, JoinedMaterialsStayJoined) {
  Material& body = Resources::Create<Material>();
  std::vector<Ref<MeshRenderer>> parts;
  for (int i = 0; i < 5; ++i) {
    parts.push_back(MakeBox(nullptr));
    parts.back()->JoinMaterial(body);
  }
  parts[2]->OwnMaterial().colors["_RimColor"] = Color::Hex(0x00ff00);
  // Joined parts must go on following body even after one of them was asked for OwnMaterial: this
  // later change reaches all five.
  body.floats["_Alpha"] = 0.4f;
  for (const auto& part : parts) EXPECT_EQ(part->OwnMaterial().Float("_Alpha"), 0.4f);

  // A new look takes nothing over.
  parts[0]->materials[0] = Resources::Create<Material>();
  parts[0]->OwnMaterial().floats["_Alpha"] = 1;
  EXPECT_EQ(body.Float("_Alpha"), 0.4f);
}

GAME_TEST(Material, AsksItselfThenEverybodyThenItsShader) {
  Material& material = Resources::Create<Material>();
  material.shader = "Character";
  // Neither the material nor ForAll has a value yet, so the 1 comes from the shader.
  EXPECT_EQ(material.Float("_Alpha"), 1);
  Material::ForAll().floats["_Alpha"] = 0.5f;
  EXPECT_EQ(material.Float("_Alpha"), 0.5f);
  material.floats["_Alpha"] = 0.2f;
  EXPECT_EQ(material.Float("_Alpha"), 0.2f);
  EXPECT_TRUE(material.Has("_MainTex"));
  EXPECT_FALSE(material.Has("_Unknown"));
}

GAME_TEST(Renderer, TellsWhenItComesIntoView) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  for (const bool isStatic : {false, true}) {
    MeshRenderer& box = MakeBox(Resources::Create<Material>(), {0, 0, 10});
    Watcher& watcher = box.object.Add<Watcher>();
    box.isStatic = isStatic;
    box.object.SetActive(false);
    box.object.SetActive(true);
    Steps(2);
    EXPECT_TRUE(box.IsVisible());
    EXPECT_EQ(watcher.heard, "+");

    camera.object.SetEulerAngles({0, 180, 0});
    Steps(2);
    // While the renderer is off, the camera turns back without a message; the plus comes only when
    // it is switched on.
    box.SetEnabled(false);
    Steps(2);
    camera.object.SetEulerAngles({});
    Steps(2);
    EXPECT_EQ(watcher.heard, "+-");
    box.SetEnabled(true);
    Steps(2);
    EXPECT_EQ(watcher.heard, "+-+");

    // What it misses while it is inactive it hears afterwards.
    box.object.SetActive(false);
    // Switching off the object hides the box at once, but the Watcher hears the minus only after
    // the object is on again.
    EXPECT_FALSE(box.IsVisible());
    camera.object.SetEulerAngles({0, 180, 0});
    Steps(2);
    box.object.SetActive(true);
    Steps(1);
    EXPECT_EQ(watcher.heard, "+-+-");
    camera.object.SetEulerAngles({});
  }
}

GAME_TEST(Mesh, RefusesListsThatDoNotFit) {
  Mesh& mesh = Resources::Copy(Mesh::Box());
  mesh.uv.resize(3);
  EXPECT_THROW(mesh.Changed(), std::invalid_argument);
  mesh.uv.clear();
  // Without uv the mesh is valid. The box has 24 vertices, so 23 is the highest index and 24 is
  // one too many.
  mesh.Changed();
  mesh.triangles.back() = 24;
  EXPECT_THROW(mesh.Changed(), std::out_of_range);
}
