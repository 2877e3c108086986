/*
 * Follows meshes from loading to release through a manager and its texture changers. A mesh that
 * nobody uses is kept for about ten seconds, so a new user within that time keeps it alive, and
 * meshes that are due go one in a frame.
 */
#include "backend/loading/TextureChanger.h"
#include "backend/loading/ZAVResourceManager.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"

namespace {

GAME_TEST(ResourceManager, ReleasesMeshesThatNobodyUsesOneByOne) {
  for (const std::string path : {"MeshDB/House", "MeshDB/Tree"})
    Resources::Register(path, [path] { Resources::Create<Mesh>(path); });
  ZAVResourceManager& manager = SceneObject::Create("manager").Add<ZAVResourceManager>();
  const auto add = [&](const char* mesh) -> TextureChanger& {
    TextureChanger& changer = SceneObject::Create(mesh).Add<TextureChanger>();
    changer.object.Add<MeshRenderer>();
    changer.meshNameFromDB = mesh;
    manager.StartRoutine(manager.MeshLoader(changer));
    Steps(3);
    return changer;
  };
  const auto loaded = [](const TextureChanger& changer) { return bool(changer.cachedMeshRenderer->mesh); };

  TextureChanger &house = add("House"), &tree = add("Tree"), &missing = add("Missing");
  EXPECT_TRUE(loaded(house) && loaded(tree) && !loaded(missing));
  house.ClearMesh();
  Steps(9, 1);  // frames are cut to a third of a second
  // Both calls together pass 18 thirds of a second, about 6 seconds, which is still short of the
  // release.
  Steps(9, 1);
  TextureChanger& another = add("House");
  Steps(30, 1);
  EXPECT_TRUE(loaded(another)) << "it was wanted again in time";

  // These references do not keep the meshes alive; they turn empty when a mesh is destroyed, which
  // the loop below watches.
  const Ref<Mesh> houseMesh = another.cachedMeshRenderer->mesh, treeMesh = tree.cachedMeshRenderer->mesh;
  another.ClearMesh();
  tree.ClearMesh();
  EXPECT_FALSE(loaded(another) || loaded(tree));
  int frames = 0;
  while (houseMesh && treeMesh && frames < 100) Steps(1, 0.25f), ++frames;
  // Forty frames of 0.25 seconds make the ten seconds.
  EXPECT_NEAR(frames, 40, 2) << "ten seconds";
  EXPECT_NE(bool(houseMesh), bool(treeMesh)) << "one in a frame";
  Steps(1);
  EXPECT_FALSE(houseMesh || treeMesh);
  EXPECT_TRUE(loaded(add("Tree"))) << "it is loaded again";
}

}  // namespace
