/*
 * Builds small scenes in code and checks how billboards are scattered and shown, and how a house
 * picks one of its views. The helpers make a main camera and an area whose outline mesh carries
 * the given triangles. Generate fills the triangle list and the dummies, and stepping the game
 * then lets the area add or remove children as the camera moves. The view test turns the camera
 * around the house and calls RotateIfNeeded itself after a step.
 */
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"
#include "world/scenery/Billboards.h"
#include "world/scenery/FacingLods.h"

namespace {

Camera& AddMainCamera(Vector3 place = {}) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  camera.object.SetPosition(place);
  return camera;
}

/// Over these triangles; those with a right angle at the first corner get nothing.
BillboardArea& AddArea(const std::vector<Vector3>& corners, int count) {
  MeshRenderer& outline = SceneObject::Create("area").Add<MeshRenderer>();
  Mesh& mesh = Resources::Create<Mesh>();
  mesh.vertices = corners;
  // Corners are not shared between triangles: each run of three entries in the list is one
  // triangle, so its first entry is the corner that decides its weight.
  for (int i = 0; i < std::ssize(corners); ++i) mesh.triangles.push_back(i);
  outline.mesh = mesh;
  BillboardArea& area = outline.object.Add<BillboardArea>();
  SceneObject& unit = SceneObject::CreateTemplate("unit");
  unit.Add<BillboardUnit>().AdditionalHeight = 2;
  area.TemplateObj = unit;
  area.Count = count;
  area.Seed = 5;
  return area;
}

GAME_TEST(BillboardArea, SharesItsPlacesAmongItsTrianglesAndRepeatsThem) {
  BillboardArea& area = AddArea({{0, 0, 0},
                                 {4, 0, 0},
                                 {4, 0, 4},  // 16
                                 {0, 0, 0},
                                 {4, 0, 0},
                                 {0, 0, 4},  // a right angle: 0
                                 {0, 0, 0},
                                 {4, 0, 0},
                                 {-2, 0, 4},  // an obtuse one: -8
                                 {50, 0, 0},
                                 {54, 0, 0},
                                 {54, 0, 4}},  // 16
                                200);
  area.Generate();
  // A weight is the dot product of the two edges leaving the first corner, divided by the sum over
  // the triangles. For the first, (4, 0, 0) and (4, 0, 4) give 16; the sum is 16 + 0 - 8 + 16 =
  // 24.
  const float weights[] = {16 / 24.0f, 0, -8 / 24.0f, 16 / 24.0f};
  for (int i = 0; i < 4; ++i) EXPECT_NEAR(area.TriangleList[i].Weight, weights[i], 1e-5f) << i;
  const std::vector<BillboardDummy> first = area.billboardDummies;
  // Nothing may land in the gap between the two groups of triangles.
  for (const BillboardDummy& dummy : first) EXPECT_TRUE(dummy.Position.x <= 4 || dummy.Position.x >= 50);
  area.Generate();
  EXPECT_TRUE(
      std::ranges::equal(first, area.billboardDummies, {}, &BillboardDummy::Position, &BillboardDummy::Position));
}

GAME_TEST(BillboardArea, ShowsEachWhileTheCameraIsNear) {
  // The triangle measures a centimetre, so wherever the single place falls in it, the camera's z
  // is practically the distance.
  BillboardArea& area = AddArea({{0, 0, 0}, {0.01f, 0, 0}, {0.01f, 0, 0.01f}}, 1);
  Camera& camera = AddMainCamera();
  Steps(1);
  area.SetEnabled(true);  // it began switched off
  // At 105 the answer depends on what came before: still shown when coming from 99, still hidden
  // when coming from 110. The gap between the two limits stops flickering at the edge.
  for (const auto& [distance, isShown] : {std::pair{105, false}, {99, true}, {105, true}, {110, false}, {105, false}}) {
    camera.object.SetPosition({0, 0, static_cast<float>(distance)});
    Steps(4);
    EXPECT_EQ(area.object.ChildCount(), isShown) << distance;
  }
}

GAME_TEST(FacingLod, ShowsTheViewForTheCamerasDirection) {
  Camera& camera = AddMainCamera();
  FacingLodsChief& chief = SceneObject::Create("chief").Add<FacingLodsChief>();
  FacingLod& lod = SceneObject::Create("house").Add<FacingLod>();
  MeshRenderer& view = SceneObject::Create("view", &lod.object).Add<MeshRenderer>();
  lod.object.SetEulerAngles({0, 90, 0});
  lod.meshFilter = lod.meshRender = view;
  // Separate copies, since the shown view is recognised by which mesh it is.
  for (int i = 0; i < 8; ++i) lod.meshes.emplace_back(Resources::Copy(Mesh::Box()));
  view.mesh = lod.meshes[0];
  const std::vector<Ref<Mesh>> meshes = lod.meshes;
  Steps(2);
  chief.cam = camera.object;
  const auto viewAt = [&](float yaw) {
    camera.object.SetEulerAngles({0, 90 + yaw, 0});
    // Stepping back along its own forward keeps the camera 20 m away and looking at the house in
    // the origin.
    camera.object.SetPosition(camera.object.Forward() * -20.0f);
    Steps(1);
    lod.RotateIfNeeded();
    return std::ranges::find(meshes, view.mesh) - meshes.begin();
  };
  // Views cover 45 degrees each, counted from the house's own yaw of 90: 200 / 45 = 4.4 gives view
  // 4.
  for (const auto& [yaw, expected] : {std::pair{45.1f, 1}, {44.0f, 0}, {200.0f, 4}, {359.9f, 7}})
    EXPECT_EQ(viewAt(yaw), expected) << yaw;
  // Sectors stay 45 degrees wide with fewer views: 100 gives 2, while 300 would need view 6 and
  // leaves the last one showing.
  lod.meshes.resize(4);
  EXPECT_EQ(viewAt(100), 2);
  EXPECT_EQ(viewAt(300), 2) << "there is no view for that direction";
}

}  // namespace
