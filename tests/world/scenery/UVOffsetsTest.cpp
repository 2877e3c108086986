/*
 * Checks how signs move their texture coordinates from the rectangle they were authored in to
 * another one on the same atlas. AddPack must come first: it registers the rectangles under the
 * name that AddSign gives its trackers. After a step SetIndex picks a rectangle, and the tests
 * read the coordinates of the mesh then shown. Trackers may share a mesh or calculated
 * coordinates, and the animator passes a fractional index on to its tracker.
 */
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"
#include "world/scenery/UVOffsets.h"

namespace {

/// On an atlas of 100 x 100 pixels, whose first rectangle is authored from (0.1, 0.2) on.
void AddPack() {
  UVOffsetManager& manager = SceneObject::Create("packs").Add<UVOffsetManager>();
  UVOffsetList& list = SceneObject::Create("signs", &manager.object).Add<UVOffsetList>();
  // Entries are x, y, width and height in pixels, then an optional angle.
  list.LayerUV1.RecordsUV = {{10, 20, 20, 10}, {50, 20, 20, 10}, {50, 60, 40, 10, 90}, {0, 0, 20, 10, 45}};
  // The list has to be filled before the pack is made from it.
  manager.UVOffsetTempList = {list};
  manager.MakePackFromList();
}

UVOffsetTracker& AddSign(const std::vector<Vector2>& coordinates, const char* name = "sign") {
  MeshRenderer& shown = SceneObject::Create(name).Add<MeshRenderer>();
  // Each sign gets a mesh of its own, so any sharing seen later comes from the trackers.
  Mesh& mesh = Resources::Create<Mesh>();
  mesh.vertices.resize(coordinates.size());
  mesh.uv = coordinates;
  shown.mesh = mesh;
  Material& material = Resources::Create<Material>();
  Texture& atlas = Resources::Create<Texture>();
  atlas.Resize(100, 100);
  material.textures["_MainTex"] = atlas;
  shown.materials = {material};
  UVOffsetTracker& tracker = shown.object.Add<UVOffsetTracker>();
  tracker.PackName = "signs";
  return tracker;
}

std::vector<Vector2> Shown(const UVOffsetTracker& sign) { return sign.object.Find<MeshRenderer>()->mesh->uv; }

GAME_TEST(UVOffsetTracker, MovesTheCoordinatesIntoTheChosenRectangle) {
  AddPack();
  UVOffsetTracker& sign = AddSign({{0.1f, 0.2f}, {0.3f, 0.25f}});
  Steps(1);
  // For index 2 the second point lies (0.2, 0.05) from the authored corner. Doubling the width
  // makes it (0.4, 0.05), a quarter turn makes it (0.05, -0.4), and added to (0.5, 0.6) that is
  // (0.55, 0.2).
  const std::tuple<int, Vector2, Vector2> cases[] = {{1, {0.5f, 0.2f}, {0.7f, 0.25f}},
                                                     {2, {0.5f, 0.6f}, {0.55f, 0.2f}},  // twice as wide, and turned
                                                     {99, {0, 0}, {0.2f, 0.05f}},       // the last; 45 turns nothing
                                                     {-1, {0.1f, 0.2f}, {0.3f, 0.25f}}};
  for (const auto& [index, first, second] : cases) {
    sign.SetIndex(index, false);
    EXPECT_EQ(Shown(sign), (std::vector{first, second})) << index;
  }
  EXPECT_EQ(sign.CachedSharedMesh->uv[0], Vector2(0.1f, 0.2f)) << "others use that mesh too";
  sign.SetIndex(1, true);
  EXPECT_EQ(Shown(sign)[0], Vector2(0.1f, 0.2f)) << "that layer has no rectangles";
}

GAME_TEST(UVOffsetTracker, ChangesAllOfANameThatShareTheirMeshAndNoneElse) {
  AddPack();
  UVOffsetTracker &first = AddSign({{0.1f, 0.2f}}), &second = AddSign({{0.1f, 0.2f}}), &other = AddSign({{0.1f, 0.2f}});
  // All three have the same name, so this flag alone sets the third apart. It is set before the
  // first step.
  first.IsSharedMesh = second.IsSharedMesh = true;
  Steps(1);
  // Painted through the first sign and counted on the second, the colour shows that both use one
  // mesh and that a new index keeps its other data.
  first.object.Find<MeshRenderer>()->mesh->colors = {Color{1, 0, 0}};
  first.SetIndex(1, false);
  EXPECT_EQ(Shown(second)[0], Vector2(0.5f, 0.2f));
  EXPECT_EQ(Shown(other)[0], Vector2(0.1f, 0.2f));
  EXPECT_EQ(second.object.Find<MeshRenderer>()->mesh->colors.size(), 1) << "who paints it loses nothing";
}

GAME_TEST(UVOffsetTracker, SharesCoordinatesOnlyWithMeshesThatTheyFit) {
  AddPack();
  UVOffsetTracker &first = AddSign({{0.1f, 0.2f}}), &alike = AddSign({{0.2f, 0.2f}}),
                  &other = AddSign({{0.1f, 0.2f}, {0.2f, 0.2f}});
  for (UVOffsetTracker* sign : {&first, &alike, &other}) sign->IsCacheOnFirstCalc = true;
  Steps(1);
  // The first is set once more at the end, to show that the two coordinates of the third have not
  // replaced its single one.
  for (UVOffsetTracker* sign : {&first, &alike, &other, &first}) sign->SetIndex(1, false);
  EXPECT_EQ(Shown(alike), Shown(first));
  EXPECT_EQ(Shown(other), (std::vector<Vector2>{{0.5f, 0.2f}, {0.6f, 0.2f}}));
}

GAME_TEST(UVOffsetAnimator, PassesOnTheNearestIndex) {
  AddPack();
  UVOffsetTracker& sign = AddSign({{0.1f, 0.2f}});
  sign.Index = 3;
  UVOffsetAnimator& animator = sign.object.Add<UVOffsetAnimator>();
  animator.Index = 0.3f;
  Steps(2);
  EXPECT_EQ(sign.Index, 3) << "nothing has changed yet";
  // Halves go to the even neighbour: 1.5 and 2.5 both give 2.
  for (const auto& [index, expected] : {std::pair{1.5f, 2}, {2.5f, 2}, {2.6f, 3}}) {
    animator.Index = index;
    Steps(1);
    EXPECT_EQ(sign.Index, expected) << index;
  }
}

}  // namespace
