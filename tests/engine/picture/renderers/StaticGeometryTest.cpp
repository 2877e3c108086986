/*
 * Checks how static meshes are gathered for drawing, and that a skinned mesh follows its bones.
 * Small static boxes of one material are joined within each cell of space, while a large mesh is
 * drawn as it is, with one instance for each renderer. A part that is switched off, moved or given
 * its own material must leave the joined mesh. Gather goes from the main camera through Sight and
 * Visibility to a DrawList and counts what comes out.
 */
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Sight.h"
#include "engine/picture/Visibility.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/picture/renderers/StaticGeometry.h"
#include "support/GameTest.h"

namespace {

struct Drawn {
  int calls = 0;
  int meshes = 0;
};

Drawn Gather() {
  const Camera& camera = *Camera::Main();
  DrawList list;
  list.Begin(camera.object.Position(), camera.object.Rotation(), false);
  Visibility::Begin();
  Visibility::CollectSeen(camera, Sight(camera), list);
  Drawn drawn;
  for (const DrawList::Batch* batch : list.Batches()) {
    ++drawn.calls;
    // A joined mesh is a single instance that holds several boxes of 24 vertices: one of 72
    // vertices counts as 3.
    drawn.meshes += static_cast<int>(batch->instances.size() * batch->mesh->vertices.size() / 24);
  }
  return drawn;
}

}  // namespace

GAME_TEST(StaticGeometry, IsOneCallUntilAPartMovesOrGoes) {
  SceneObject::Create("camera").Add<Camera>().isMain = true;
  const Ref<Material> material = Resources::Create<Material>();
  std::vector<Ref<MeshRenderer>> boxes;
  for (int i = 0; i < 5; ++i) {
    SceneObject& object = SceneObject::Create("box");
    object.SetActive(false);
    object.SetPosition({i - 2.0f, 0, 10});
    boxes.push_back(object.Add<MeshRenderer>());
    boxes[i]->mesh = Mesh::Box();
    boxes[i]->materials = {material};
    boxes[i]->isStatic = true;
    object.SetActive(true);
  }
  const auto expect = [](int calls, int meshes) {
    const Drawn drawn = Gather();
    EXPECT_EQ(drawn.calls, calls);
    EXPECT_EQ(drawn.meshes, meshes);
  };
  const int cells = 2;  // the boxes stand on both sides of a border
  expect(cells, 5);
  boxes[0]->SetEnabled(false);
  expect(cells, 4);
  boxes[4]->object.Move({0, 1, 0});
  expect(cells + 1, 4);
  boxes[3]->OwnMaterial().colors["_Color"] = Color::Hex(0xff0000);
  // Boxes 1 and 2 are left in the joined meshes, one on each side of the border; 3 and 4 have a
  // call each, which makes 2 + 2 = 4.
  expect(cells + 2, 4);
}

GAME_TEST(StaticGeometry, DrawsALargeMeshWithoutACopyAsLongAsItIsOn) {
  Mesh& large = Resources::Create<Mesh>();
  for (int i = 0; i < 100; ++i) large.AddBox({{i * 2.0f, 0, 10}, Vector3::One / 2});
  large.Changed();
  const Ref<Material> material = Resources::Create<Material>();
  std::vector<Ref<MeshRenderer>> streets;
  for (int i = 0; i < 2; ++i) {
    MeshRenderer& street = SceneObject::Create("street").Add<MeshRenderer>();
    street.SetEnabled(false);
    street.mesh = large;
    street.materials = {material};
    street.isStatic = true;
    street.SetEnabled(true);
    streets.push_back(street);
  }
  const auto drawn = [&] {
    DrawList list;
    list.Begin({}, {}, true);
    // The scale of 1/1000 makes a frustum that reaches far past the street's end at about 198, so
    // nothing is left out for being out of view.
    StaticGeometry::Collect(Frustum(Matrix::Pose({}, {}, Vector3::One / 1000)), ~0u, list);
    const auto batches = list.Batches();
    return batches.size() == 1 && batches[0]->mesh == &large ? batches[0]->instances.size() : 0;
  };
  EXPECT_EQ(drawn(), 2u);
  Destroy(streets[0]->object);
  Steps(1);
  EXPECT_EQ(drawn(), 1u);
}

GAME_TEST(SkinnedRenderer, FollowsItsBones) {
  SkinnedRenderer& body = SceneObject::Create("body").Add<SkinnedRenderer>();
  Mesh& mesh = Resources::Copy(Mesh::Box());
  // Each vertex follows the bone with index 1, so the centre lies at arm, and at root once the
  // list names root twice.
  mesh.bones.assign(mesh.vertices.size(), 1);
  mesh.Changed();
  body.mesh = mesh;
  SceneObject& root = SceneObject::Create("root");
  SceneObject& arm = SceneObject::Create("arm", &root);
  body.bones = {root, arm};
  arm.SetPosition({0, 3, 0});
  Steps(1);
  EXPECT_EQ(body.WorldBounds().center, (Vector3{0, 3, 0}));
  root.Move({5, 0, 0});
  Steps(1);
  EXPECT_EQ(body.WorldBounds().center, (Vector3{5, 3, 0}));
  body.bones = {root, root};
  Steps(1);
  EXPECT_EQ(body.WorldBounds().center, (Vector3{5, 0, 0}));
}
