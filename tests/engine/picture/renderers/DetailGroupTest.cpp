/*
 * Checks that a group shows one level at a time according to how large the tree looks, and nothing
 * once it is too small or the group is off.
 */
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"

GAME_TEST(DetailGroup, ShowsTheModelThatFitsTheDistance) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  SceneObject& tree = SceneObject::Create("tree");
  tree.SetActive(false);
  DetailGroup& group = tree.Add<DetailGroup>();
  std::vector<Ref<MeshRenderer>> models;
  for (const float height : {0.3f, 0.02f}) {
    models.push_back(SceneObject::Create("model", &tree).Add<MeshRenderer>());
    models.back()->mesh = Mesh::Box();
    group.levels.push_back({height, {models.back()}});
  }
  tree.SetActive(true);

  const auto shown = [&](float distance) {
    tree.SetPosition({0, 0, distance});
    Steps(1);
    return std::pair(models[0]->IsVisible(), models[1]->IsVisible());
  };
  EXPECT_EQ(shown(2), std::pair(true, false));
  // At 2 the tree looks larger than the limit of 0.3, at 10 it is between 0.3 and 0.02, and at 100
  // it is below both.
  EXPECT_EQ(shown(10), std::pair(false, true));
  EXPECT_EQ(shown(100), std::pair(false, false));
  EXPECT_EQ(shown(2), std::pair(true, false));
  group.levels[1].renderers.push_back(models[0]);
  // The near model is now in both levels; hiding the far level must not hide it as well.
  EXPECT_EQ(shown(2), std::pair(true, false)) << "a part may belong to several levels";
  group.SetEnabled(false);
  EXPECT_EQ(shown(2), std::pair(false, false));
}
