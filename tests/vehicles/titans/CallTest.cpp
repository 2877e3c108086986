/*
 * Checks how a player calls a mech and how often its weapons fire. TitanSpawner fills a meter by
 * about 10 a second, and faster through wounds; with a full meter and free space above,
 * SpawnTitan() sends the mech down and its caller ends up inside. The tests that call one
 * therefore wait 11 seconds first and allow 4 more for the landing.
 */
#include "engine/core/Destroy.h"
#include "engine/input/Input.h"
#include "foundation/GameLayers.h"
#include "foundation/storage/settings.h"
#include "support/TestCars.h"
#include "support/TestView.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanSpawner.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

PlayerBehavior& BeginAlone(TypeGame type) {
  PlayerBehavior& player = PlayOffline(type);
  Pass(1);
  return player;
}

// Empty while he is on foot or in a vehicle of another kind, because the cast then gives null.
Ref<TitanBehavior> MyMech() { return dynamic_cast<TitanBehavior*>(PlayerBehavior::MyPlayer()->CurrentCar().Get()); }

/// How many shots that weapon fires while something is held.
int CountShots(const std::vector<Ref<BaseWeapon>>& group, float seconds, float frame) {
  int shots = 0;
  std::map<const BaseWeapon*, double> last;
  for (const Ref<BaseWeapon>& weapon : group) last[weapon.Get()] = weapon->lastShootTime;
  for (float time = 0; time < seconds; time += frame) {
    Steps(1, frame);
    // The exchange stores the new time and returns the old one, so a shot counts once, in the
    // frame where the time changes. Two shots of one weapon within a frame would count as one.
    for (auto& [weapon, shot] : last) shots += std::exchange(shot, weapon->lastShootTime) != weapon->lastShootTime;
  }
  return shots;
}

}  // namespace

GAME_TEST(MechCall, TimeAndWoundsFillTheMeterInTheMechBattleAlone) {
  BeginAlone(TypeGame::MechdropV2);
  TitanSpawner& spawner = TitanSpawner::Instance();
  spawner.ResetTitanSpawnRecharge();
  Pass(9);
  EXPECT_NEAR(spawner.titanSpawnRecharge(), 90, 1);
  // With the meter at about 90, this wound has to supply the last 10 at once, as no time passes
  // before the check.
  PlayerBehavior::MyPlayer()->GetDamage(60, DamageType::Kinetic, Mortal::NoKiller, {0, 0, 9}, std::nullopt, 1, "");
  EXPECT_TRUE(spawner.canSpawnTitan());
  // In another mode the same two seconds, worth about 20 in the mech battle, have to leave the
  // meter at 0.
  GameController::instance->curTypeGame = TypeGame::WalkingRobots;
  spawner.ResetTitanSpawnRecharge();
  Pass(2);
  EXPECT_EQ(spawner.titanSpawnRecharge(), 0);
}

GAME_TEST(MechCall, ItComesWhereThereIsRoomAndItsCallerClimbsIn) {
  PlayerBehavior& player = BeginAlone(TypeGame::MechdropV2);
  const TestView view;
  TitanSpawner& spawner = TitanSpawner::Instance();
  Pass(11);
  // The meter is full by now, so the roof 20 above him is all that stands in the way. A call under
  // it has to do nothing.
  SceneObject& bridge = AddTestBox(player.object.Position() + Vector3::Up * 20, {60, 1, 60}).object;
  Pass(0.1f);
  EXPECT_FALSE(spawner.canSpawnTitanHere());
  spawner.SpawnTitan();
  EXPECT_FALSE(spawner.currentTitan);

  DestroyNow(bridge);
  Pass(0.1f);
  spawner.SpawnTitan();
  Pass(4);
  EXPECT_TRUE(MyMech());
  EXPECT_TRUE(player.canMove);
  EXPECT_EQ(spawner.titanSpawnRecharge(), 0);
}

GAME_TEST(MechCall, ItCrushesWhatIsParkedThereAndNeitherItNorItsPilotSuffers) {
  PlayerBehavior& player = BeginAlone(TypeGame::MechdropV2);
  const TestView view;
  TitanSpawner& spawner = TitanSpawner::Instance();
  Pass(11);
  // The landing place is asked for first, so that the car can be parked exactly under the mech.
  const Vector3 landing = spawner.titanSpawnPosition()->pos;
  CarBehavior& car = ParkCar("_car_hatch", {landing.x, 0, landing.z});
  spawner.SpawnTitan();
  Pass(4);
  ASSERT_TRUE(MyMech());
  Input::FeedKey("W", true);
  Pass(2);
  Input::FeedKey("W", false);
  // The car is made to explode after the mech has walked over it, with the pilot named as the one
  // who did it. The blast may kill neither him nor his mech.
  car.GetDamage(1e6f, DamageType::Explosive, player.viewId(), 1);
  Pass(1);
  EXPECT_TRUE(car.isDead());
  EXPECT_FALSE(player.isDead());
  EXPECT_FALSE(spawner.currentTitan->isDead());
}

GAME_TEST(MechArms, FireAsOftenAsTheirReloadsAllow) {
  for (const auto& [name, mainShots, podShots] : {std::tuple("Titanic_02", 45, 6), {"Titanic_01", 10, 50}}) {
    SCOPED_TRACE(name);
    settings::SetSelectedTitanName(name);
    BeginAlone(TypeGame::MechdropV2);
    const TestView view;
    TitanSpawner& spawner = TitanSpawner::Instance();
    Pass(11);
    spawner.SpawnTitan();
    Pass(4);
    ASSERT_TRUE(MyMech());
    TitanBehavior& mech = *MyMech();
    // The same counts have to come out at 15 and at 60 frames a second. Even 50 shots in 7 seconds
    // are 0.14 apart, longer than the slow frame of 0.067, so the count loses none.
    for (const float frame : {1 / 15.0f, 1 / 60.0f}) {
      mech.mainWeaponsShooting = true;
      EXPECT_NEAR(CountShots(mech.mainWeapons, 10, frame), mainShots, 2) << frame;
      mech.mainWeaponsShooting = false;
      mech.repeatAdditionalWeaponsShooting = true;
      // Homing weapons have nobody to lock on to here, so they are expected to fire nothing at
      // all.
      EXPECT_NEAR(CountShots(mech.additionalWeapons, 7, frame), mech.additionalWeaponsIsHoming ? 0 : podShots, 3)
          << "what homes waits for a target, " << frame;
      mech.repeatAdditionalWeaponsShooting = false;
      Pass(8);
    }
  }
}
