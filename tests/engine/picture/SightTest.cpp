/*
 * Checks that a box counts as hidden only if a static wall covers all of it from the eye, and that
 * a wall that has moved hides nothing.
 */
#include "engine/picture/Camera.h"
#include "engine/picture/Sight.h"
#include "engine/picture/Visibility.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/GameTest.h"

GAME_TEST(Sight, EndsAtWallsAsLongAsTheyStand) {
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  SceneObject& wall = SceneObject::Create("wall");
  wall.SetActive(false);
  wall.SetPosition({0, 0, 10});
  wall.SetLocalScale({10, 6, 1});
  MeshRenderer& renderer = wall.Add<MeshRenderer>();
  renderer.mesh = Mesh::Box();
  renderer.materials = {Resources::Create<Material>()};
  renderer.isStatic = true;
  wall.SetActive(true);

  const auto sees = [&](Vector3 place, Vector3 size = Vector3::One) {
    Visibility::Begin();
    return Sight(camera).Sees({place, size / 2});
  };
  EXPECT_FALSE(sees({0, 0, 20}));
  EXPECT_FALSE(sees({7, -4, 20}));
  EXPECT_TRUE(sees({0, 0, 20}, {1, 14, 1})) << "it stands out above";
  // From the eye the wall's side is at 5 / 9.5 = 0.526 and the box's at 10.7 / 19.5 = 0.549, so a
  // narrow strip shows.
  EXPECT_TRUE(sees({9.7f, 0, 20}, {2, 1, 1})) << "it stands out at the side";
  EXPECT_TRUE(sees({0, 0, 8}));
  EXPECT_TRUE(sees({0, 0, 9.49f}, {1, 1, 0.01f})) << "it hangs on the wall";
  EXPECT_FALSE(sees({0, 0, -5})) << "it is behind the camera";

  camera.object.SetPosition({0, 0, 10});
  EXPECT_TRUE(sees({0, 0, 20})) << "the eye is inside the wall";
  camera.object.SetPosition({});
  wall.SetEulerAngles({0, 45, 0});
  // The turned wall would still cover this box, but a static one no longer counts as a cover after
  // it has moved.
  EXPECT_TRUE(sees({0, 0, 20})) << "the wall has moved";
}
