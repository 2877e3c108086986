/*
 * Checks how a private car is brought to its owner: where it lands, when a call is refused, and
 * what happens once another car is equipped. A shared helper saves the equipped id, puts the
 * player on foot and creates the manager; the tests then call the car and look at currentCar(). A
 * successful call starts the cooldown, so a second one has to wait it out or use ResetCarButton().
 */
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Texture.h"
#include "foundation/storage/SaveAndLoad.h"
#include "support/TestCars.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/garage/PrivateCarRespawnPoint.h"

namespace {

// The id is saved before the manager is created, and two steps let it start up with that id. The
// player first drives a hatch and gets out, then stands at x 100, z 100, far from it.
PrivateCarManager& OpenGarage(const std::string& equipped) {
  DriveOffline("_car_hatch", {0, 0, 50});
  PlayerBehavior::MyPlayer()->GetOutOfCar(false);
  PlayerBehavior::MyPlayer()->object.SetPosition({100, 0.1f, 100});
  GameController::instance->collisionGround = Layers::Mask(0);
  Save::SaveString("car", equipped);
  PrivateCarManager& garage = SceneObject::Create("garage").Add<PrivateCarManager>();
  Steps(2);
  return garage;
}

bool CallNearby(PrivateCarManager& garage) { return garage.CallCar(Ref<SceneObject>(), false, false); }

}  // namespace

GAME_TEST(PrivateCarManager, BringsItToTheNearestFreePointOrBesideThePlayerOncePerCooldown) {
  PrivateCarManager& garage = OpenGarage("_car_van_Rented");
  EXPECT_EQ(garage.currentCar()->object.Position(), EntityBehavior::HidingPlace);
  ASSERT_TRUE(CallNearby(garage));
  Pass(2);
  EXPECT_NEAR(Distance(garage.currentCar()->object.Position(), {100, 0, 100}), 7, 0.3f);
  EXPECT_TRUE(garage.currentCar()->rigidCar->IsKinematic()) << "it has come to rest";
  EXPECT_FALSE(CallNearby(garage));

  // The points are 2, 30 and 20 away from the player at x 100. The nearest is too close to him to
  // be free, so 20 wins over 30. The car comes to height 0 although the point is at 2.
  SceneObject::Create("points").Add<PrivateCarRespawnPoint>().listCarRespawn = {
      {{102, 2, 100}, {}}, {{130, 2, 100}, {}}, {{80, 2, 100}, {}}};
  Pass(garage.culldown(), 0.25f);
  ASSERT_TRUE(CallNearby(garage));
  EXPECT_LT(Distance(garage.currentCar()->object.Position(), {80, 0, 100}), 0.01f);
}

GAME_TEST(PrivateCarManager, RefusesWhereThereIsNoRoomWithoutStartingTheCooldown) {
  PrivateCarManager& garage = OpenGarage("_moto_street");
  // Nothing is under him at height 50. The next call names a place and succeeds at once, which
  // shows that the refusal left the cooldown alone.
  PlayerBehavior::MyPlayer()->object.SetPosition({100, 50, 100});
  EXPECT_FALSE(CallNearby(garage));
  EXPECT_TRUE(garage.CallCar({5, 0, 5}, Quaternion::Identity, false, false));
  EXPECT_EQ(garage.culldown(), 10);
}

GAME_TEST(PrivateCarManager, StandsWithAllWheelsOnThePier) {
  PrivateCarManager& garage = OpenGarage("_car_hatch");
  SceneObject& pier = SceneObject::Create("pier");
  pier.SetPosition({300, 20, 300});
  // The pier reaches from x 285.5 to 314.5. Seven ahead of the player at 310 would be 317, over
  // the water, so another side has to be chosen.
  pier.Add<BoxCollider>().SetSize({29, 1, 29});
  SceneObject& player = PlayerBehavior::MyPlayer()->object;
  player.SetPose({310, 20.6f, 300}, Quaternion::Euler(0, 90, 0));  // he looks out to sea
  ASSERT_TRUE(CallNearby(garage));
  EXPECT_LT(garage.currentCar()->object.Position().x, 314.5f - 2);
}

GAME_TEST(PrivateCarManager, StandsLevelWhereItCan) {
  PrivateCarManager& garage = OpenGarage("_car_hatch");
  const auto addBed = [](Vector3 place, float width) {
    SceneObject& bed = SceneObject::Create("bed");
    bed.SetPosition(place);
    bed.Add<BoxCollider>().SetSize({width, 1, 2});
  };
  // This bed is about 7 from the player (2.4 and 6.6 aside), just where the car might come, and
  // its top is at 0.5. A height below 0.1 means that the car stands beside it.
  addBed({102.4f, 0, 106.6f}, 2);
  ASSERT_TRUE(CallNearby(garage));
  EXPECT_LT(garage.currentCar()->object.Position().y, 0.1f);

  // Ten beds, 2 deep and 4 apart, leave gaps of only 2. No level place is left, yet the call has
  // to succeed.
  for (float z = 280; z < 320; z += 4) addBed({300, 0, z}, 40);
  PlayerBehavior::MyPlayer()->object.SetPosition({300, 0.6f, 300});
  garage.ResetCarButton();
  EXPECT_TRUE(CallNearby(garage)) << "between flower beds all around";
}

GAME_TEST(PrivateCarManager, ANewlyEquippedOneComesOnceHeHasLeftTheOldOneWithWhatHeBoughtForIt) {
  PrivateCarManager& garage = OpenGarage("_car_van");
  ASSERT_TRUE(CallNearby(garage));
  AskForSeat(*garage.currentCar());
  Pass(1);
  for (const char* id : {"BodyUp1__car_sport", "BodyUp2__car_sport", "_car_sport_Lime"})
    ProductConfig::GetProduct(id)->SetPurchased(true);
  Save::SaveString("vehicleSkin__car_sport", "_car_sport_Lime");
  Save::SaveString("car", "_car_sport");
  // He still sits in the van, so it stays the current one at first. Within the next second he is
  // out and the new car has taken over.
  garage.FindCurrentCar(false);
  Pass(0.2f);
  EXPECT_EQ(garage.currentCar()->object.name, "_car_van");
  Pass(1);
  EXPECT_FALSE(PlayerBehavior::MyPlayer()->inCar);
  EXPECT_EQ(garage.currentCar()->object.name, "_car_sport");
  EXPECT_NEAR(garage.currentCar()->health(), 520, 1);
  EXPECT_EQ(garage.currentCar()->GetCurrentSkin()->name, "_car_sport_Lime");
}
