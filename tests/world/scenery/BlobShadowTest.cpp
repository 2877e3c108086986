/*
 * Checks the shadows that are laid on the ground as meshes under vehicles, and the simpler one
 * under a person. The helpers set the lowest quality level, place a camera and ground, and hang a
 * controller above it looking straight down. After some steps the tests read the mesh the
 * controller made: its triangle count, height and bounds. Quality level decides whether these
 * shadows are shown at all, so the tests set it before they look.
 */
#include "engine/core/Destroy.h"
#include "engine/device/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "support/TestCars.h"
#include "support/TestMatch.h"
#include "world/scenery/ZAVShadow.h"
#include "world/scenery/ZAVShadowController.h"

namespace {

void AddBlock(Vector3 middle, Vector3 size) {
  BoxCollider& block = SceneObject::Create("block").Add<BoxCollider>();
  block.object.SetPosition(middle);
  block.SetSize(size);
}

/// In the plainest picture, with a camera that sees it all.
void LookOn() {
  Screen::SetQualityLevel(0);
  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  camera.object.SetPosition({0, 5, -40});
}

/// Above a plain at height 0.
ZAVShadowController& AddShadow(ShadowType type, int step, int cone) {
  MountContent();
  LookOn();
  // The block is 1 high around -0.5, which puts its top at height 0.
  AddBlock({0, -0.5f, 0}, {400, 1, 400});
  SceneObject& above = SceneObject::Create("above");
  above.SetActive(false);
  // Pitched by 90 degrees, its forward axis points down at the ground from 6 m.
  above.SetPose({0, 6, 0}, Quaternion::Euler(90, 0, 0));
  ZAVShadowController& shadow = above.Add<ZAVShadowController>();
  // The shape is set while the object is inactive and before the shadow is turned on.
  shadow.shadowType = type;
  shadow.step = step;
  shadow.cone = cone;
  shadow.TurnOnEntityShadow(true);
  return shadow;
}

std::size_t Triangles(const ZAVShadowController& shadow) { return shadow.Shadow()->mesh->triangles.size() / 3; }

GAME_TEST(VehicleShadow, LiesOnTheGroundAndBreaksAtWalls) {
  ZAVShadowController& shadow = AddShadow(ShadowType::TitanShadow, 15, 90);
  Steps(3);
  const MeshRenderer& shown = *shadow.Shadow();
  // The grid has cone / step - 1 cells a side, 90 / 15 - 1 = 5, with two triangles in each.
  EXPECT_EQ(Triangles(shadow), 2u * 5 * 5);
  for (const Vector3 point : shown.mesh->vertices) EXPECT_NEAR(point.y, 0.1f, 0.001f);

  // This wall fills x from 1 to 5 up to height 3, so only a part of the area below is affected:
  // some triangles must go and some must stay.
  AddBlock({3, 1.5f, 0}, {4, 3, 40});
  shadow.object.Move({0.01f, 0, 0});
  Steps(3);
  EXPECT_GT(Triangles(shadow), 0u);
  EXPECT_LT(Triangles(shadow), 50u);

  const Vector3 before = shown.mesh->bounds.Transformed(shown.object.ToWorld()).center;
  // The wall runs from z = -20 to 20, so the surroundings look the same 8 m further on and the
  // centre moves by just that much.
  shadow.object.Move({0, 0, 8});
  Steps(2);
  EXPECT_NEAR(shown.mesh->bounds.Transformed(shown.object.ToWorld()).center.z - before.z, 8, 0.1f);

  Screen::SetQualityLevel(1);  // the sun throws it now
  Steps(2);
  EXPECT_FALSE(shown.IsActive());
  // Kept as a Ref because it can still be tested after the object is destroyed, which the plain
  // reference above could not.
  const Ref<SceneObject> object = shown.object;
  shadow.TurnOnEntityShadow(false);
  EXPECT_FALSE(object->IsActive());
  Destroy(shadow.object);
  Steps(2);
  EXPECT_FALSE(object);
}

GAME_TEST(VehicleShadow, EveryCarNearTheEyeHasOneAsLargeAsItself) {
  OpenMatch();
  LookOn();
  // Seen from the camera at z = -40 these are 48 m and 340 m away.
  const EntityBehavior &near = ParkCar("_car_van", {0, 0, 8}), &far = ParkCar("_car_van", {0, 0, 300});
  Steps(5);
  EXPECT_FALSE(far.zavShadowController->Shadow());
  const Ref<MeshRenderer> shadow = near.zavShadowController->Shadow();
  ASSERT_TRUE(shadow);
  // The material takes half the length, while the mesh must reach beyond the full size; the y of
  // shadowSize runs along the world's z.
  EXPECT_EQ(shadow->OwnMaterial().vectors["_Size"].y, near.shadowSize.y / 2);
  const Vector3 size = shadow->mesh->bounds.Size();
  EXPECT_GT(size.x, near.shadowSize.x + 1);
  EXPECT_GT(size.z, near.shadowSize.y + 1);
}

GAME_TEST(VehicleShadow, FindsAnglesThatFit) {
  ZAVShadowController& shadow = AddShadow(ShadowType::MotoShadow, 7, 89);
  Steps(8);
  // 89 and 7 do not divide evenly. With 90 and 9 there are 10 steps, hence 9 cells a side.
  EXPECT_EQ(shadow.cone, 90);
  EXPECT_EQ(shadow.step, 9);
  EXPECT_EQ(Triangles(shadow), 2u * 9 * 9);
}

GAME_TEST(PersonsShadow, IsSeenOnFootInThePlainestPicture) {
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  me.FirstSpawn(0);
  Pass(2);
  const ZAVShadow& shadow = *me.object.FindBelow<ZAVShadow>();
  const auto isSeen = [&] {
    // A change of quality, switch or life is given two steps to reach the renderer before it is
    // read.
    Steps(2);
    return shadow.object.Find<Renderer>()->IsEnabled();
  };
  EXPECT_FALSE(isSeen());
  Screen::SetQualityLevel(0);
  EXPECT_TRUE(isSeen());
  EXPECT_NEAR(shadow.object.Position().y, 0, 0.1f);
  // The switch belongs to the class and not to one shadow, so it is turned on again before death
  // is tested as a separate cause.
  ZAVShadow::TurnOn(false);
  EXPECT_FALSE(isSeen());
  ZAVShadow::TurnOn(true);
  EXPECT_TRUE(isSeen());
  me.DieBy();
  Pass(1);
  EXPECT_FALSE(isSeen());
}

}  // namespace
