/*
 * Checks small helpers that act on a renderer: painting a mesh, switching a companion object with
 * visibility, and stretching bounds. Each test adds the helper to a box, takes one step to let it
 * work, and reads the result. The boxes start with the same built-in mesh, so a helper that writes
 * to it would show up on the others.
 */
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"
#include "world/scenery/ColorChanger.h"
#include "world/scenery/RenderHelpers.h"

namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0};

MeshRenderer& AddBox(SceneObject* parent = nullptr) {
  MeshRenderer& box = SceneObject::Create("box", parent).Add<MeshRenderer>();
  box.mesh = Mesh::Box();
  box.materials = {Resources::Create<Material>()};
  return box;
}

GAME_TEST(ColorChanger, PaintsItsOwnMeshOnly) {
  SceneObject& group = SceneObject::Create("group");
  MeshRenderer &one = AddBox(&group), &still = AddBox(&group), &other = AddBox();
  // A static box keeps the shared mesh and is left unpainted.
  still.isStatic = true;
  for (MeshRenderer* box : {&one, &still}) box->object.Add<ColorChanger>();
  ColorChangerArray& all = group.Add<ColorChangerArray>();
  all.MeshColor = red;
  Steps(1);
  EXPECT_EQ(one.mesh->colors.at(5), red);
  EXPECT_EQ(one.mesh->uv, other.mesh->uv);
  const uint32_t version = one.mesh->Version();
  all.SetColor(red);
  // Setting the colour it already has must not touch the mesh, which the unchanged version proves.
  EXPECT_EQ(one.mesh->Version(), version);
  all.SetColor(green);
  EXPECT_EQ(one.mesh->colors.at(5), green);
  EXPECT_EQ(still.mesh, other.mesh);
  EXPECT_NE(other.mesh->colors.at(5), green);
}

GAME_TEST(RenderHelpers, CompanionsAreThereWhileTheyCanBeSeen) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  MeshRenderer& box = AddBox();
  box.object.SetPosition({0, 0, 10});
  SceneObject& companion = SceneObject::Create("companion");
  companion.SetActive(false);
  box.object.Add<OriolVisibility>().oriol = companion;
  Steps(1);
  EXPECT_TRUE(companion.IsActive());
  // The box is 10 m along z, so half a turn puts it behind the camera.
  camera.object.SetEulerAngles({0, 180, 0});
  Steps(1);
  EXPECT_FALSE(companion.IsActive());
}

GAME_TEST(RenderHelpers, BoundsReachUpToHeightZero) {
  MeshRenderer& box = AddBox();
  // A copy, because the helper changes the bounds of the mesh itself.
  box.mesh = Resources::Copy(Mesh::Box());
  box.object.SetPosition({0, -12, 0});
  box.object.Add<MeshBoundsExtender>();
  Steps(1);
  // In the mesh's own space the bounds run from 0 to 12 in y. With the object at -12 that is from
  // -12 up to 0 in the world.
  EXPECT_EQ(box.mesh->bounds.center, (Vector3{0, 6, 0}));
  EXPECT_EQ(box.mesh->bounds.Size(), (Vector3{1, 12, 1}));
}

}  // namespace
