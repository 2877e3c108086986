#include "content/vehicles/Helicopters.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "support/TestCars.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

namespace {

HelicopterBehavior& ParkHelicopter(const std::string& id, Vector3 place = {0, 0, 50}) {
  return *Copy(*Resources::Load<SceneObject>("Cars/" + id),
               {.position = place, .beforeWaking = [](SceneObject& copy) { copy.Find<NetView>()->number = 501; }})
              .Find<HelicopterBehavior>();
}

struct Report {
  HelicopterBehavior& h;
  void operator()(const char* what) {
    const Vector3 p = h.object.Position(), v = h.rigidCar->Velocity(), e = h.object.LocalEulerAngles(), w = h.rigidCar->AngularVelocity();
    std::printf("%s p %.1f %.1f %.1f v %.1f %.1f %.1f e %.1f %.1f %.1f w %.2f %.2f %.2f f %.2f\n", what, p.x, p.y, p.z, v.x, v.y, v.z, e.x, e.y, e.z, w.x, w.y, w.z, h.heliContollerScript->GetEngineForceValue());
  }
};

}  // namespace

GAME_TEST(Flight, Try) {
  WalkOffline();
  HelicopterBehavior& h = ParkHelicopter("Helicopter_taxi");
  Pass(1);
  Report tell{h};
  tell("parked");
  AskForSeat(h);
  Pass(1);
  tell("in");
  ASSERT_TRUE(PlayerBehavior::MyPlayer()->inHelic);
  h.heliContollerScript->IsFlying = true;
  for (int i = 0; i < 6; ++i) { Pass(1); tell("up"); }
  h.heliContollerScript->IsFlying = false;
  for (int i = 0; i < 4; ++i) { Pass(1); tell("hover"); }
  Input::FeedKey("I", true);
  for (int i = 0; i < 10; ++i) { Pass(1); tell("ahead"); }
  h.heliContollerScript->IsFlying = true;
  for (int i = 0; i < 6; ++i) { Pass(1); tell("ahead up"); }
  h.heliContollerScript->IsFlying = false;
  Input::FeedKey("I", false);
  for (int i = 0; i < 5; ++i) { Pass(1); tell("free"); }
  Input::FeedKey("D", true);
  for (int i = 0; i < 5; ++i) { Pass(1); tell("turn"); }
  Input::FeedKey("D", false);
  Input::FeedKey("L", true);
  for (int i = 0; i < 5; ++i) { Pass(1); tell("roll"); }
}
