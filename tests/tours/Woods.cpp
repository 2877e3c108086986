/*
 * Follows one player from the jump over the woods to the drive away, and checks on the way what is
 * drawn at which distance. The stages build on each other: where she lands, walks and picks up the
 * rifle decides what the later checks can see. Short waits after a walk or a tap let the scenery
 * catch up before it is counted.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/widgets/Image.h"
#include "inventory/chests/BaseChest.h"
#include "inventory/chests/ChestController.h"
#include "support/Tour.h"
#include "world/map/miniMap.h"
#include "world/scenery/TreesTopLodChief.h"

namespace {

std::size_t TreeTops() { return Scenes::FindAll<TreeTopLodDisabler>().size(); }
float TreesAreSeenUpTo() { return Resources::Load<Material>("Materials/Foliage")->Float("_MaxDIstance"); }
bool TowerShows(const char* part) { return Scenes::FindObject(part)->Find<MeshRenderer>()->IsVisible(); }

// Exactly one: a second crate would fail as well as none.
bool HasCrate() {
  return std::ranges::count(ChestController::instance->Chests(), TypeChest::AIRDROP, &BaseChest::chestType) == 1;
}

/// West and east of the middle.
std::pair<int, int> FlowerBeds() {
  std::pair<int, int> beds;
  // Goes by the parts and counts a bed only for its first child, so that a bed of several parts
  // counts once, and only while that part is found.
  for (const Ref<MeshRenderer>& part : Scenes::FindAll<MeshRenderer>())
    if (const SceneObject* bed = part->object.Parent();
        bed && bed->name.starts_with("bed") && &bed->Child(0) == &part->object)
      ++(bed->Position().x < 0 ? beds.first : beds.second);
  return beds;
}

}  // namespace

TOUR(Woods) {
  Player ada = tour.Veteran({.scene = "Woods"});
  ada.TurnTo({0, 0, -40});
  ada.Picture("sky");
  // Held during the whole fall and released after the landing.
  ada.KeyDown("W");
  ada.WaitUntil("she falls", [] { return PlayerBehavior::MyPlayer()->isFreeFalling; });
  tour.Wait(1.5);
  ada.Picture("free fall");
  ada.WaitUntil("she hangs on her parachute", [] { return PlayerBehavior::MyPlayer()->inParachute; });
  ada.WaitUntil("she is at 105 m", [] { return PlayerBehavior::MyPlayer()->object.Position().y < 105; });
  // The tops stand in for trees seen from above; on the ground there must be none left.
  EXPECT_GT(ada.Ask(TreeTops), 0u);
  tour.Wait(1.5);
  ada.Picture("parachute");
  ada.WaitForSpawn();
  ada.KeyUp("W");
  EXPECT_EQ(ada.Ask(TreeTops), 0u);
  EXPECT_EQ(ada.Ask([] { return PlayerBehavior::MyPlayer()->health(); }), 100);

  ada.WalkTo({-14, 0, 10});
  tour.Wait(0.6);
  EXPECT_EQ(ada.Ask(FlowerBeds), std::pair(8, 0));
  ada.TurnTo({8, 20, -22});
  ada.Picture("air drop");
  ada.WalkTo({-12, 0, 17});
  ada.TurnTo({-10, 8, 42});
  EXPECT_TRUE(ada.Ask([] { return TowerShows("windows lod0"); }));
  // Out to 10, back to 5 and out again: after this to and fro the beds must still be eight in the
  // east and none in the west.
  for (const float x : {10, 5, 10}) ada.WalkTo({x, 0, 6});
  tour.Wait(0.6);
  EXPECT_EQ(ada.Ask(FlowerBeds), std::pair(0, 8));

  ada.WalkTo({0, 0, 5});
  ada.WaitFor("aim");  // she has picked up the rifle
  ada.WalkTo({0, 0, -15});
  ada.WaitUntil("the crate has landed", HasCrate, 15);
  ada.TurnTo({8, 2, -22});
  ada.Picture("crate");
  ada.TurnTo({0, 6, 125});
  ada.Picture("clearing");
  // The windows were visible from z = 17. From z = -15 they are not, while the shaft, whose name
  // lists all three levels, still is.
  EXPECT_TRUE(ada.Ask([] { return TowerShows("shaft lod0 lod1 lod2") && !TowerShows("windows lod0"); }));
  ada.Tap("aim");
  tour.Wait(1);
  // Aiming through the scope extends the range of the trees from 110 to 300, and the second tap
  // has to take it back.
  EXPECT_EQ(ada.Ask(TreesAreSeenUpTo), 300);
  ada.Picture("scope");
  ada.Tap("aim");
  tour.Wait(1);
  EXPECT_EQ(ada.Ask(TreesAreSeenUpTo), 110);

  ada.WalkTo({12, 0, 27.5f}, 0.5f);
  ada.Tap("car door");
  ada.WaitUntil("she drives a car that was parked for her", [] { return PlayerBehavior::MyPlayer()->inCar; }, 3);
  tour.Wait(1);
  ada.Read([] {
    const miniMap& map = *miniMap::thisScript;
    const auto onMap = [&](const SceneObject& shown) { return map.object.PointToLocal(shown.Position()); };
    const SceneObject& icons = map.textMiniMap->object;
    // An assertion, since the lines below reach for both children; on failure it leaves only this
    // lambda.
    ASSERT_EQ(icons.ChildCount(), 2);
    // The map shows 1.5 units to the metre, so 24 m to the west are 24 * 1.5 = 36 units to the
    // left.
    EXPECT_LT(Distance(onMap(icons.Child(0)), {-36, 0, 0}), 1) << "the van stands 24 m to the west";
    EXPECT_LT(Distance(onMap(icons.Child(1)), {}), 1);
    EXPECT_LT(Angle(map.pointForRotation->ToWorld().TransformDirection(Vector3::Up), -Vector3::Right), 5)
        << "she faces it";
  });
  ada.Press("M");
  tour.Wait(0.3);
  ada.Picture("map");
}
