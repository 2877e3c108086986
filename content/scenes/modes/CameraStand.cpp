/*
 * Adds a yard with obstacles to the range, and a layer to the HUD whose buttons try out one camera
 * after another. AddTryout makes one spare camera, hangs most of the camera behaviours on it and
 * hands them to CameraTryout, to which the buttons are bound; the flying camera is an object of
 * its own. The HUD must already hold its WalkWindow and KeyFingers, as both are looked up and used
 * at once.
 */
#include "content/scenes/modes/CameraStand.h"

#include "content/controls/CameraRig.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/picture/Build.h"
#include "content/sounds/Wave.h"
#include "content/vehicles/Cars.h"
#include "content/world/Props.h"
#include "controls/camera/CameraForCar.h"
#include "controls/freecameras/CarCamera.h"
#include "controls/freecameras/OrbitCameras.h"
#include "controls/freecameras/SmoothFollow2.h"
#include "controls/freecameras/TouchCameras.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "devtools/CameraTryout.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioSource.h"
#include "foundation/GameLayers.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/windows/WalkWindow.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/effects/WeaponParts.h"

namespace {

constexpr Vector3 yardPlace{0, 0, -34};  // behind the weapons

/// Things for a camera to get around.
void BuildCameraYard(SceneObject& range) {
  SceneObject& yard = AddPlace(range, "camera yard", yardPlace);
  // Boxes are given by their middle, so this one rises 1.5 cm above the yard's zero and reaches
  // half a centimetre below it.
  AddStatic(yard, {{0, 0.005f, 0}, {30, 0.02f, 20}, Palette::Asphalt});
  AddWall(yard, {-2, 0, -4}, 8, 3);
  AddSolid(yard, {{9, 4, -5}, {5, 8, 5}, Palette::Plaster});
  // Crates at {1, 0, 3} and {4, 0, 0}, the second turned further than the first.
  for (const float x : {1.0f, 4.0f}) AddCrate(yard, {x, 0, 4 - x}, 1.2f, 10 * x);

  // A saw that idles on a stump.
  AddSolid(yard, {{12, 0.3f, 4}, {0.9f, 0.6f, 0.9f}, Palette::DarkWood});
  AddStatic(yard, {{12.45f, 0.72f, 4}, {0.6f, 0.1f, 0.02f}, Palette::Metal});
  // Its middle at 0.72 less half its height of 0.24 is 0.6, the top of the stump.
  SceneObject& saw = Add(yard, {{12, 0.72f, 4}, {0.4f, 0.24f, 0.2f}, Palette::Orange}).object;
  saw.Add<AudioSource>().maxDistance = 10;
  saw.Add<Chainsaw>().chainsawOn = Resources::Load<AudioClip>("Sounds/Weapons/SawIdle");
}

SceneObject& AddViewPoint(const char* name, Vector3 place) {
  SceneObject& point = SceneObject::Create(name);
  // Must come before LookAt, since the direction depends on where the point stands.
  point.SetPosition(place);
  point.LookAt({0, 1, 2});
  return point;
}

Camera& AddSpareCamera(const char* name, Vector3 place) {
  Camera& camera = AddWorldCamera(AddViewPoint(name, place));
  // Off from the start, so that the player's own view stays until a spare camera is asked for.
  camera.SetEnabled(false);
  return camera;
}

// Needs tryout.spare, so AddTryout may call it only after that is set. The three sit on the same
// object and would all move it, hence they are switched off at the end.
void AddChasingCameras(CameraTryout& tryout) {
  SceneObject& spare = tryout.spare->object;
  tryout.chasing = spare.Add<SmoothRotate>();
  tryout.towed = spare.Add<CameraForCar>();
  tryout.racing = spare.Add<CarCamera>();
  // The car is no child of the yard, so yardPlace is added by hand: it stands at {-10, 0, -31}.
  // Both behaviours get the same car.
  tryout.towed->target = tryout.racing->target = AddParkedCar("_car_hatch", yardPlace + Vector3{-10, 0, 3}).object;
  tryout.racing->height = 2.6f;  // above the roof, where it waits while the car stands
  // Here the mask names what to ignore, so it is turned round; SmoothFollow2 takes the layers it
  // should collide with as they are.
  tryout.racing->ignoreLayers = ~GameLayers::CameraMask;
  tryout.chasing->SetEnabled(false);
  tryout.towed->SetEnabled(false);
  tryout.racing->SetEnabled(false);
}

void AddTryout(SceneObject& hud) {
  SceneObject& layer = AddLayer(hud, "cameras", HudDepth::Status);
  CameraTryout& tryout = layer.Add<CameraTryout>();
  // Starts hidden; the "Cameras" button shows and hides it, and the stick zone and the operations
  // go with it as its children.
  SceneObject& choice = Off(SceneObject::Create("choice", &layer));
  choice.Add<WantsPointer>();
  tryout.spare = AddSpareCamera("spare camera", {0, 4, -7});
  tryout.trailing = tryout.spare->object.Add<SmoothFollow2>();
  tryout.trailing->Height = 12;
  tryout.trailing->collisionLayer = GameLayers::CameraMask;
  // Lies exactly where the drag zone does. Both start off, or they would compete for the same
  // touches.
  tryout.orbiting = Off(AddTouchable(At(layer, {0, 20}, {460, 220}), "orbit zone")).object.Add<TouchCamera>();
  tryout.orbiting->cam = tryout.spare->object;
  tryout.dragged = Off(AddTouchable(At(layer, {0, 20}, {460, 220}), "drag zone")).object.Add<MoveCamera>();
  tryout.dragged->camera = tryout.spare->object;
  // Moves the stick that WalkWindow already has instead of making a second one.
  AddTouchable(At(choice, {0, -150}, {200, 100}), "stick zone").object.Add<MoveJoystick>().joystickObject =
      hud.FindBelow<WalkWindow>(Among::All)->joystickWalk->object;
  tryout.flying = AddSpareCamera("flying camera", {-16, 12, -18}).object.Add<FlyCamera>();
  tryout.flying->pointStart = AddViewPoint("far", {-16, 12, -18});
  tryout.flying->pointFlyPlayer = AddViewPoint("near", {4, 3, -7});
  AddChasingCameras(tryout);

  Button& opener = AddButton(AtTop(layer, 16, {150, 48}), "Cameras");
  opener.object.Add<ButtonToggleGameObject>().goToToggle = choice;
  // F1 is tied to the opener itself, so key and button do the same.
  hud.Find<KeyFingers>()->keys.push_back({"F1", opener.object, {}});
  AddKeyCap(At(opener.object, {100, 0}, {40, 22}), "F1");
  // Each string is both the label and what is passed on to the tryout: changing the wording
  // changes the operation too.
  const char* const operations[] = {"Own",   "Follow", "Trail", "Orbit", "Drag",      "Fly",
                                    "Chase", "Tow",    "Race",  "Scope", "Crosshair", "Jetpack"};
  // 3 rows of 4 places make 12, one for each name. `i` runs on across the rows, so a larger grid
  // would read past the end of the names.
  for (int i = 0; const Area& row : AtTop(choice, 72, {540, 144}).Rows(3, 6))
    for (const Area& place : row.Columns(4, 6)) {
      const char* operation = operations[i++];
      Bind(AddButton(place, operation), tryout, operation);
    }
}

}  // namespace

void AddCameraStand(SceneObject& range, SceneObject& hud) {
  BuildCameraYard(range);
  AddTryout(hud);
}

CONTENT_GROUP() {
  AddLoop(
      content, "Weapons/SawIdle",
      [] {
        // Twice as long as needed, with the first second dropped: filters start from silence, and
        // their settling would be heard each time the loop begins again.
        return (Buzz(48, 2).Drive(2).HighPass(350).LowPass(3000) + Noise(2).HighPass(400).LowPass(2500) * 0.2f).Skip(1);
      },
      -20);
}
