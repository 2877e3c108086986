/*
 * Shapes the motor boat, describes it as a car model, and lays the colliders that carry boats on
 * water. A boat is a car that drives on a flat sheet hidden just below the surface. Sheet and boat
 * are lowered by the same draught, so a boat placed at the water's level rests on the sheet with
 * its hull a little under water.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Cars.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"

namespace {

constexpr float draught = 0.3f;

void BuildMotorBoat(const Bodywork& body) {
  using enum Coat;
  body.Box(Paint, {0, 0.4f, -0.5f}, {2.1f, 0.8f, 4});
  body.Taper(Paint, {0, 0.4f, 2.1f}, {1.9f, 0.8f, 1.2f}, {1.6f, 1.6f}, 0.2f);
  body.Taper(Paint, {0, 0.5f, 3}, {1.1f, 0.6f, 0.7f}, {0.7f, 1}, 0.2f);
  body.Box(Seat, {0, 0.82f, -0.5f}, {1.8f, 0.06f, 3.9f});
  body.Pair(Accent, {1, 0.95f, -0.5f}, {0.14f, 0.3f, 4});
  body.Box(Accent, {0, 0.95f, -2.45f}, {2.1f, 0.3f, 0.14f});
  body.Box(Paint, {0, 0.98f, 1.75f}, {1.9f, 0.36f, 0.9f});
  body.Taper(Glass, {0, 1.4f, 1.3f}, {1.8f, 0.5f, 0.06f}, {1.5f, 0.06f}, -0.2f);
  // The rows at 0.1 and -1.2, and the 0.47 to either side, come back in the model's list of seats;
  // move them together.
  for (const float z : {0.1f, -1.2f}) {
    body.Pair(Paint, {0.47f, 1, z}, {0.7f, 0.3f, 0.6f});
    body.Pair(Paint, {0.47f, 1.35f, z - 0.3f}, {0.7f, 0.5f, 0.12f});
  }
  body.Box(Plastic, {0, 1.05f, -2.6f}, {0.6f, 0.9f, 0.5f});  // the engine
  body.Box(Chrome, {0, 0.2f, -2.65f}, {0.16f, 0.9f, 0.2f});
}

const CarModel motorBoat{"_boat_motor",
                         &BuildMotorBoat,
                         {95, 4.5f, 1.1f, 900, 500, "Boat"},
                         {2.1f, 1, 5},
                         {0.4f, 0.2f, 0.9f, 1.7f, -1.7f},
                         {{-0.47f, 0.8f, 0.1f}, {0.47f, 0.8f, 0.1f}, {-0.47f, 0.8f, -1.2f}, {0.47f, 0.8f, -1.2f}},
                         {{"Regatta", "", Palette::White, Palette::Red}},
                         false,
                         nullptr,
                         true};

}  // namespace

CONTENT_GROUP() { AddCarLooks(content, motorBoat); }

void AddMotorBoat(Vector3 place, float turn) { AddParkedCar(motorBoat, place - Vector3::Up * draught, turn); }

void AddBoatSheet(SceneObject& level, float waterLevel, float width) {
  constexpr float thickness = 0.2f, rim = 4, height = 4;
  // For water at 10 the middle lies at 9.6, which puts the top of the sheet at 9.7, where
  // AddMotorBoat sets a boat down.
  SceneObject& sheet = AddPlace(level, "boats' sheet", {0, waterLevel - draught - thickness / 2, 0});
  sheet.tag = "Water";
  sheet.SetLayer(GameLayers::Boat);
  AddBox(sheet, {}, {width, thickness, width});

  // Beyond it boats would sink. Who swims, or flies higher than they jump, may go on.
  SceneObject& end = AddPlace(sheet, "end", {});
  // Walls on a layer of their own, apart from the sheet's.
  end.SetLayer(GameLayers::CarHit);
  for (const float side : {-1.0f, 1.0f}) {
    // The wall ends flush with the sheet: for a width of 100 its middle is at 48, so it fills 46
    // to 50. The walls rise 4 from the sheet's middle and overlap in the corners, which leaves no
    // gap.
    AddBox(end, {side * (width - rim) / 2, height / 2, 0}, {rim, height, width});
    AddBox(end, {0, height / 2, side * (width - rim) / 2}, {width, height, rim});
  }
}
