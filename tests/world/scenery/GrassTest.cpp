/*
 * Checks a lawn that keeps tufts only in a block of three by three nodes around the object it
 * follows. AddLawn builds the grid and takes one step, WalkTo moves the object and takes another,
 * and the tests then read the nodes, the child count and the enabled renderers. Tufts are reused
 * as the block moves, and distance and quality decide which of them are visible.
 */
#include "engine/core/Destroy.h"
#include "engine/device/Screen.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"
#include "world/scenery/CustomLod.h"
#include "world/scenery/GrassSystem.h"

namespace {

constexpr int nodesASide = 6;

/// Nodes of 10 m with a tuft in the middle of each. Without a player it follows its own object.
GrassSystem& AddLawn() {
  GrassSystem& grass = SceneObject::Create("grass").Add<GrassSystem>();
  MeshRenderer& tuft = SceneObject::Create("tuft", &grass.object).Add<MeshRenderer>();
  tuft.object.Add<CustomLod>().rens = {tuft};
  Material& material = Resources::Create<Material>();
  material.shader = "Grass";
  material.floats["_MaxDIstance"] = 33;
  // A pull of 9 is just enough for one block of three by three nodes with a tuft each.
  grass._greenPixelGrass = {.grassObject = tuft.object, .grassMaterial = material, .startPullSize = 9};
  grass._width = 10;
  grass._gridWidth = nodesASide;
  grass._cullingDistance = 12;
  grass._cullingDistanceMediumDevices = 25;
  for (int i = 0; i < nodesASide * nodesASide; ++i) {
    GrassSystem::Node& node = grass._nodes.emplace_back();
    node.greenGrassPoses = {
        {10.0f * static_cast<float>(i % nodesASide), 0, 10.0f * static_cast<float>(i / nodesASide)}};
    node.greenGrassUp = {Vector3::Up};
  }
  Steps(1);  // the first node lies where it stands now
  return grass;
}

void WalkTo(GrassSystem& grass, Vector3 place) {
  grass.object.SetPosition(place);
  Steps(1);
}

int TuftsShown() {
  return static_cast<int>(
      std::ranges::count_if(Scenes::FindAll<MeshRenderer>(), [](const auto& r) { return r->IsEnabled(); }));
}

GAME_TEST(Grass, MovesOnWithThePlayerAndMakesNothingNew) {
  GrassSystem& grass = AddLawn();
  WalkTo(grass, {20, 0, 20});
  const int objects = grass.object.ChildCount();
  const std::vector<int> shared = grass._nodes[2 + 2 * nodesASide].IdsGreen;
  // At 26 m the nearest column is 3 instead of 2. The block moves from columns 1 to 3 to columns 2
  // to 4, and the tufts of column 1 serve column 4.
  WalkTo(grass, {26, 0, 20});
  for (int row = 1; row <= 3; ++row) {
    EXPECT_FALSE(grass._nodes[1 + row * nodesASide].active);
    EXPECT_EQ(grass._nodes[4 + row * nodesASide].IdsGreen.size(), 1);
  }
  EXPECT_EQ(grass._nodes[2 + 2 * nodesASide].IdsGreen, shared) << "what stands in both blocks stays";
  EXPECT_EQ(grass.object.ChildCount(), objects);
  WalkTo(grass, {500, 0, 20});
  EXPECT_TRUE(grass._nodes[4 + 2 * nodesASide].active) << "beyond the grid the last block stays";
}

GAME_TEST(Grass, LooksAnewWhatIsNearAfterAWayOfFiveMetres) {
  GrassSystem& grass = AddLawn();
  // Tufts at 2, 8 and twice 10.2 m are within the limit of 12; the corners of the block are 12.8 m
  // away or more.
  WalkTo(grass, {20, 0, 22});
  EXPECT_EQ(TuftsShown(), 4) << "the one exactly 12 m away is hidden";
  // These walks add up to 2.8 + 2 = 4.8 m, so the old choice stands although five tufts are now
  // near enough.
  for (const float x : {22.0f, 20.0f}) WalkTo(grass, {x, 0, 20});
  EXPECT_EQ(TuftsShown(), 4);
  // Another 0.9 m makes 5.7 m of way. It is the path that counts: in a straight line the object is
  // only 2.2 m from where it last looked.
  WalkTo(grass, {20.9f, 0, 20});
  EXPECT_EQ(TuftsShown(), 5);
}

GAME_TEST(Grass, FollowsTheQualityOfThePicture) {
  Screen::SetQualityLevel(0);
  GrassSystem& grass = AddLawn();
  const Ref<Material> material = grass._greenPixelGrass.grassMaterial;
  WalkTo(grass, {20, 0, 20});
  // The one child is the tuft that serves as the pattern.
  EXPECT_EQ(grass.object.ChildCount(), 1) << "the plainest picture costs nothing";
  // At level 1 the limit is 25 m and takes in the corners at 14.1 m, so all 9 show; at level 2 it
  // is 12 m and leaves 5. Ending on level 1 leaves the fade changed, so that destroying the lawn
  // has something to restore.
  for (const auto& [quality, tufts, fade] : {std::tuple{1, 9, 15.0f}, {2, 5, 33.0f}, {0, 0, 33.0f}, {1, 9, 15.0f}}) {
    Screen::SetQualityLevel(quality);
    Steps(1);
    EXPECT_EQ(TuftsShown(), tufts) << quality;
    EXPECT_EQ(material->floats["_MaxDIstance"], fade) << quality;
  }
  Destroy(grass.object);
  Steps(1);
  EXPECT_EQ(material->floats["_MaxDIstance"], 33) << "the next level may be played with a finer picture";
}

}  // namespace
