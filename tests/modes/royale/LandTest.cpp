/*
 * Walks over the loaded battle royale map with rays and overlap spheres, to find places where play
 * would suffer: no cover, land outside the first circle, chests in the air or inside furniture,
 * empty houses. The helpers tell ground from other things by its mesh collider, and the tests
 * report the coordinates of each place that fails.
 */
#include "catalogue/products/ProductConfig.h"
#include "engine/core/Scenes.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "inventory/generation/SettingsChest.h"
#include "modes/zone/KillSphere.h"
#include "support/GameTest.h"
#include "world/objects/Doors.h"

namespace {

void OpenTheLand() {
  MountContent();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load("Brawlfields1");
  Steps(1);
}

RayHit GroundBelow(Vector3 place, float reach = 200) {
  return Physics::CastRay(place, -Vector3::Up, reach, GameLayers::GroundMask);
}

// A null collider gives false as well, so a ray that meets nothing is treated like one that meets
// a roof.
bool IsGround(const Ref<Collider>& collider) { return dynamic_cast<MeshCollider*>(collider.Get()) != nullptr; }

std::vector<Vector3> Chests() {
  std::vector<Vector3> places;
  for (const ListGroupChest& group : Resources::Load<SettingsChest>("SettingsChest")->listGroupChest)
    for (const ChestPoint& point : group.listChest) places.push_back(point.chestPosition);
  return places;
}

/// Something that stands there, and behind which one can crouch.
bool HasCoverNear(Vector3 ground, float reach) {
  constexpr float crouching = 1;
  return std::ranges::any_of(Physics::OverlapSphere(ground, reach), [&](const Ref<Collider>& collider) {
    // Triggers stop nobody's view, and the ground itself is no cover. The top must rise above the
    // spot, or something that lies below the slope would count.
    return !collider->IsTrigger() && collider->WorldBounds().Size().y >= crouching &&
           collider->WorldBounds().Max().y > ground.y && !IsGround(collider);
  });
}

}  // namespace

GAME_TEST(BattleRoyaleLand, HasCoverEverywhere) {
  constexpr float gap = 20, halfOfARun = 30;  // metres; one runs 60 in ten seconds
  OpenTheLand();
  int looks = 0;
  for (float z = -500; z <= 500; z += gap)
    for (float x = -500; x <= 500; x += gap) {
      const RayHit ground = GroundBelow({x, 100, z});
      // Points below -0.5 are taken for water, where no cover is asked for.
      if (!IsGround(ground.collider) || ground.point.y < -0.5f) continue;  // a roof, or water
      ++looks;
      EXPECT_TRUE(HasCoverNear(ground.point, halfOfARun)) << x << " " << z;
    }
  // The grid has 51 x 51 = 2601 points. Without this the test would also pass if the rays met no
  // land.
  EXPECT_GT(looks, 1500);
}

/// The second circle touches the border at most, and the first one goes as far beyond it as it is larger.
GAME_TEST(BattleRoyaleLand, LiesWithinTheFirstCircleWhereverThatIs) {
  OpenTheLand();
  const KillSphere& zone = *Scenes::FindAll<KillSphere>().at(0);
  // These values are used as radii, though the field is called diameter.
  const auto first = static_cast<float>(zone.sphereInfoList[0].diameter),
             second = static_cast<float>(zone.sphereInfoList[1].diameter);
  // The farthest the first centre can lie from the middle. With radii of 300 and 120 and a border
  // at 200, the second centre is at most 80 out and the first another 180, so 260. Land could then
  // reach just 40 from the middle.
  const float farthestAside = zone._radiusBorderSphere - second + (first - second);
  for (float z = -640; z <= 640; z += 20)
    for (float x = -640; x <= 640; x += 20) {
      const RayHit ground = GroundBelow({x, 100, z});
      if (IsGround(ground.collider) && ground.point.y > -0.5f)
        EXPECT_LT(Vector3(x, 0, z).Length() + farthestAside, first) << x << " " << z;
    }
}

GAME_TEST(BattleRoyaleLand, HasLootInEveryHouseAndOnNoTable) {
  constexpr float deepest = 14;  // from a door
  OpenTheLand();
  const std::vector<Vector3> chests = Chests();
  EXPECT_GT(chests.size(), 300u);
  for (const Vector3 chest : chests) {
    // The ray starts 0.3 above the chest and is 0.7 long, so there must be ground no deeper than
    // 0.4 below it.
    EXPECT_TRUE(GroundBelow(chest + Vector3::Up * 0.3f, 0.7f)) << chest.x << " " << chest.z << " hangs in the air";
    // The sphere spans 0.25 to 0.75 above the chest's place. It leaves out the floor, but a table
    // top or wall there is found.
    for (const Ref<Collider>& collider : Physics::OverlapSphere(chest + Vector3::Up * 0.5f, 0.25f))
      EXPECT_TRUE(collider->IsTrigger()) << chest.x << " " << chest.z << " lies in " << collider->object.name;
  }
  // A door stands for its house: one chest within reach of it is enough, and one chest may serve
  // several doors.
  for (const Ref<DoorUnit>& door : Scenes::FindAll<DoorUnit>())
    EXPECT_TRUE(std::ranges::any_of(chests, [&](Vector3 c) { return Distance(c, door->object.Position()) < deepest; }))
        << "the house at " << door->object.Position().x << " " << door->object.Position().z << " is empty";
}
