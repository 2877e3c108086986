/*
 * Puts every tank of the catalogue through the same checks of driving, turning on the spot, shell
 * damage, gun tuning and turret aim. ForEachTank() parks one tank, seats the player, runs the
 * check and removes the tank before the next. Controls are written straight into the static fields
 * of BasicInput, which outlive a tank, so they are reset after each. Where the aim or the gun
 * matters, the camera is switched off so that it does not steer them.
 */
#include "catalogue/products/ProductVehicle.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/input/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/vehicles/CarController.h"
#include "support/TestCars.h"
#include "support/TestView.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/tanks/TankArrows.h"
#include "vehicles/tanks/TankTower.h"
#include "weapons/explosives/OnChargeRocket.h"

namespace {

void ForEachTank(const std::function<void(CarBehavior&)>& drive) {
  WalkOffline();
  const std::vector<std::string> ids = CatalogueVehicles([](CarType type) { return type == CarType::Tank; });
  // Without this an empty list would let every test pass without driving anything.
  ASSERT_GE(ids.size(), 2u);
  for (const std::string& id : ids) {
    SCOPED_TRACE(id);
    CarBehavior& tank = ParkCar(id, {0, 0.2f, 50});
    const TestView view;
    AskForSeat(tank);
    Pass(1);
    ASSERT_TRUE(PlayerBehavior::MyPlayer()->IsDriver());
    drive(tank);
    // The player gets out before the tank is destroyed, so that he does not go with it, and the
    // inputs are cleared so that the next tank starts at rest.
    PlayerBehavior::MyPlayer()->GetOutOfCar(false);
    BasicInput::Reset();
    BasicInput::tankTurn = 0;
    DestroyNow(tank.object);
  }
}

float HeadingOf(const SceneObject& part) { return part.EulerAngles().y; }

}  // namespace

GAME_TEST(Tank, DrivesToItsSpeedTurnsOnTheSpotAndStands) {
  ForEachTank([](CarBehavior& tank) {
    BasicInput::Forward = 1;
    float start = 0;
    // Counts the seconds up to a speed of 40 in steps of 0.02 and gives up at 12. The rest of the
    // 12 seconds follows, so top speed is read after the same time for every tank.
    for (; tank.GetCurrentSpeed() < 40 && start < 12; start += 0.02f) Pass(0.02f);
    EXPECT_NEAR(start, 4, 1.5f);
    Pass(12 - start);
    EXPECT_NEAR(tank.GetCurrentSpeed(), tank.GetMaxSpeed(), 8);
    const float braked = tank.object.Position().z;
    BasicInput::Forward = 0;
    BasicInput::Back = 1;
    // Stops as soon as the tank no longer rolls forward, since Back would then drive it in
    // reverse. The limit of 200 steps is 4 seconds.
    for (int i = 0; i < 200 && tank.GetCurrentDirection() > 0; ++i) Pass(0.02f);
    EXPECT_NEAR(tank.object.Position().z - braked, 7, 3);
    BasicInput::Back = 0;
    Pass(3);
    EXPECT_EQ(tank.GetCurrentSpeed(), 0);

    const Vector3 place = tank.object.Position();
    const float heading = HeadingOf(tank.object);
    BasicInput::tankTurn = 1;
    Pass(2);
    // DeltaAngle takes the short way round: from 350 to 30 counts as 40, where plain subtraction
    // would give -320.
    EXPECT_GT(DeltaAngle(heading, HeadingOf(tank.object)), 40);
    EXPECT_LT(Distance(tank.object.Position(), place), 1);
    BasicInput::tankTurn = 0;
  });
}

GAME_TEST(Tank, ItsShellsThatBurstBeforeItAreFeltNoMore) {
  ForEachTank([](CarBehavior& tank) {
    // The wall is 2 thick and centred 7 ahead, so shells burst 6 from the middle of the tank. They
    // may cost it something, but less than a tenth of its health.
    SceneObject& edge = AddTestBox(tank.object.Position() + Vector3{0, 2, 7}, {30, 4, 2}).object;
    TPSCamera::instance->SetEnabled(false);
    tank.startShoot();
    Pass(2);
    tank.cancelShoot();
    EXPECT_LT(tank.health(), tank.maxHealth());
    EXPECT_GT(tank.health(), 0.9f * static_cast<float>(tank.maxHealth()));
    DestroyNow(edge);
  });
}

GAME_TEST(Tank, ItsShellsHitAsMuchHarderAsItsGunIsTuned) {
  // Both are gathered over all tanks and compared after the loop, so the weakest one is measured
  // against the hardest gun even if that belongs to another tank.
  float hardest = 0, weakest = Infinity;
  ForEachTank([&](CarBehavior& tank) {
    TPSCamera::instance->SetEnabled(false);
    const auto damage = [&](float tuning) {
      tank.ApplyCarUpgrades(1, tuning, 1, 1, "");
      tank.startShoot();
      Pass(0.1f);
      tank.cancelShoot();
      // After 0.1 seconds the shell is still in the air and its damage can be read. The 8 seconds
      // that follow see it gone, so the next search cannot find this one.
      const Ref<OnChargeRocket> shell = Scenes::Find<OnChargeRocket>();
      const float told = shell ? shell->Damage : 0;
      Pass(8);
      return told;
    };
    const float usual = damage(1);
    EXPECT_GT(usual, 0);
    const float tuned = damage(1.21f);
    EXPECT_NEAR(tuned, 1.21f * usual, 0.1f);
    hardest = std::max(hardest, tuned);
    weakest = std::min(weakest, static_cast<float>(tank.maxHealth()));
  });
  EXPECT_GT(weakest, 3 * hardest) << "a newcomer's tank stands three hits of any other";
}

GAME_TEST(Tank, ItsTurretGetsToTheAimAtItsOwnSpeedWhileTheHullTurns) {
  ForEachTank([](CarBehavior& tank) {
    TankTower& tower = *tank.tower;
    TPSCamera::instance->SetEnabled(false);  // what it aims at is said here
    EXPECT_LT(std::abs(DeltaAngle(HeadingOf(tower.object), HeadingOf(tank.object))), 3);
    // Worked out anew each frame, so the point stays due east of the tank, at a heading of 90,
    // even if the tank shifts.
    const auto aimAside = [&] { return tank.object.Position() + Vector3{60, 2, 0}; };
    const auto aim = [&](float seconds) {
      for (float time = 0; time < seconds; time += 1 / 60.0f) {
        Steps(1, 1 / 60.0f);
        // Written after the step and announced at once by hand, so that the turret gets this point
        // and not an older one.
        TPSCamera::instance->cameraHitPoint = aimAside();
        BaseCamera::AfterLateUpdate();
      }
    };
    // The time for a quarter turn: 2 seconds at 45 degrees a second. After 0.6 of it the turret
    // should be at 54 degrees; another 0.5 makes 1.1, enough to arrive.
    const float expected = 90 / tower.towerRotationSpeed;
    aim(expected * 0.6f);
    EXPECT_NEAR(DeltaAngle(0, HeadingOf(tower.object)), 54, 14);
    aim(expected * 0.5f);
    EXPECT_NEAR(HeadingOf(tower.object), 90, 4);

    // The hull turns away under the turret, which has to turn against it to keep its heading of 90
    // in the world.
    BasicInput::tankTurn = -1;
    aim(1.5f);
    EXPECT_GT(std::abs(DeltaAngle(0, HeadingOf(tank.object))), 20);
    BasicInput::tankTurn = 0;
    aim(1);
    EXPECT_NEAR(HeadingOf(tower.object), 90, 4) << "whatever the hull does";
    tank.reset();
    EXPECT_LT(std::abs(DeltaAngle(HeadingOf(tower.object), HeadingOf(tank.object))), 0.5f);
    PlayerBehavior::MyPlayer()->resetLocal();
    Pass(3);
  });
}
