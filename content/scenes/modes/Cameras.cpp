/*
 * Sets up a scene of its own for trying out cameras: a yard with obstacles, a match with one spawn
 * point, and a HUD with twelve buttons that also answer to F1 to F12. AddTryout makes the spare
 * camera, adds behaviours that steer it and hands them to CameraTryout, to which the buttons are
 * bound. The level and the match are built before the HUD, and AddTryout comes last because it
 * takes what it needs out of the finished HUD.
 */
#include "content/controls/CameraRig.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/match/Match.h"
#include "content/picture/Build.h"
#include "content/sounds/Wave.h"
#include "content/vehicles/Cars.h"
#include "content/world/Landscape.h"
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
#include "hud/windows/WalkWindow.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/effects/WeaponParts.h"

/// A yard in which to try the cameras that no match uses, the jetpack and the second crosshair. The keys are F1 to F12.
namespace {

void BuildCameraYard(SceneObject& level) {
  // Boxes are given by their middle: at -0.5 and 1 m thick, its top lies at 0, where everything
  // else stands.
  AddSolid(level, {{0, -0.5f, 0}, {90, 1, 90}, Palette::Grass});
  AddSolid(level, {{-7, 1.5f, 6}, {0.6f, 3, 12}, Palette::Brick});
  AddSolid(level, {{9, 4, 14}, {5, 8, 5}, Palette::Plaster});
  // Gives x = -1, 0 and 1.5. `z` has to be a float: with whole numbers 28 / 8 would be 3 and the
  // last box would stand at 1.
  for (const float z : {8, 16, 28}) AddSolid(level, {{z / 8 - 2, 0.6f, z}, {1.2f, 1.2f, 1.2f}, Palette::Wood});

  // A saw that idles on a stump.
  AddSolid(level, {{14, 0.3f, 4}, {0.9f, 0.6f, 0.9f}, Palette::DarkWood});
  // Begins at x = 14.15, 5 cm inside the saw's body, which ends at 14.2, so no gap shows between
  // them.
  AddStatic(level, {{14.45f, 0.72f, 4}, {0.6f, 0.1f, 0.02f}, Palette::Metal});
  // Rests on the stump: 0.72 less half of 0.24 is 0.6, the stump's height.
  SceneObject& saw = Add(level, {{14, 0.72f, 4}, {0.4f, 0.24f, 0.2f}, Palette::Orange}).object;
  saw.Add<AudioSource>().maxDistance = 10;
  saw.Add<Chainsaw>().chainsawOn = Resources::Load<AudioClip>("Sounds/Weapons/SawIdle");
}

SceneObject& AddViewPoint(const char* name, Vector3 place) {
  SceneObject& point = SceneObject::Create(name);
  // Before LookAt, which works out the direction from this position.
  point.SetPosition(place);
  point.LookAt({0, 1, 2});
  return point;
}

Camera& AddSpareCamera(const char* name, Vector3 place) {
  Camera& camera = AddViewPoint(name, place).Add<Camera>();
  // Off until it is chosen, or it would draw besides the player's camera.
  camera.SetEnabled(false);
  camera.isMain = true;
  // Everything except the interface, the overlay and what is made for the first person view, which
  // would look wrong from a camera that stands elsewhere.
  camera.layers = ~GameLayers::Of(GameLayers::Interface, GameLayers::Overlay, GameLayers::FirstPerson);
  return camera;
}

// An area without a look of its own. The collider is fitted to its size, and the object is
// returned so that the caller can hide it or add the behaviour that reads the touches.
SceneObject& AddTouchZone(const Area& area, const char* name) {
  Widget& zone = AddGroup(area, name);
  zone.FitCollider();
  return zone.object;
}

// Reads tryout.spare, which must be set before. All three behaviours would move the same camera,
// so they are left switched off.
void AddChasingCameras(CameraTryout& tryout) {
  SceneObject& spare = tryout.spare->object;
  tryout.chasing = spare.Add<SmoothRotate>();
  tryout.towed = spare.Add<CameraForCar>();
  tryout.racing = spare.Add<CarCamera>();
  // One car serves both, so Tow and Race can be compared on the same target.
  tryout.towed->target = tryout.racing->target = AddParkedCar("_car_hatch", {-14, 0, -10}).object;
  tryout.racing->height = 2.6f;  // above the roof, where it waits while the car stands
  // Turned round, because this field names what to pass over: only the layers of CameraMask are
  // left to hold the camera up.
  tryout.racing->ignoreLayers = ~GameLayers::CameraMask;
  tryout.chasing->SetEnabled(false);
  tryout.towed->SetEnabled(false);
  tryout.racing->SetEnabled(false);
}

void AddTryout(SceneObject& hud) {
  SceneObject& layer = AddLayer(hud, "cameras", HudDepth::Status);
  CameraTryout& tryout = layer.Add<CameraTryout>();
  // Comes first, as the behaviours below are added to this camera's object or point to it.
  tryout.spare = AddSpareCamera("spare camera", {0, 4, -7});
  tryout.trailing = tryout.spare->object.Add<SmoothFollow2>();
  tryout.trailing->Height = 12;
  tryout.trailing->collisionLayer = GameLayers::CameraMask;
  // Covers the same area as the drag zone below. Both begin hidden, so neither takes the other's
  // touches.
  tryout.orbiting = Off(AddTouchZone(At(layer, {150, 90}, {600, 240}), "orbit zone")).Add<TouchCamera>();
  tryout.orbiting->cam = tryout.spare->object;
  tryout.dragged = Off(AddTouchZone(At(layer, {150, 90}, {600, 240}), "drag zone")).Add<MoveCamera>();
  tryout.dragged->camera = tryout.spare->object;
  // Unlike the two zones above, this one is not hidden. It steers the joystick of WalkWindow, so
  // that window must already be in the HUD.
  AddTouchZone(At(layer, {0, -170}, {200, 100}), "stick zone").Add<MoveJoystick>().joystickObject =
      hud.FindBelow<WalkWindow>(Among::All)->joystickWalk->object;
  tryout.flying = AddSpareCamera("flying camera", {-16, 12, -18}).object.Add<FlyCamera>();
  // The same spot as that of the flying camera itself, so the flight begins where the camera
  // already is.
  tryout.flying->pointStart = AddViewPoint("far", {-16, 12, -18});
  tryout.flying->pointFlyPlayer = AddViewPoint("near", {4, 3, -7});
  AddChasingCameras(tryout);

  const char* const operations[] = {"Own",   "Follow", "Trail", "Orbit", "Drag",      "Fly",
                                    "Chase", "Tow",    "Race",  "Scope", "Crosshair", "Jetpack"};
  // Laid out flat, row by row, so that one index gives the place, the operation and the key.
  std::vector<Area> places;
  for (const Area& row : AtTop(layer, 130, {760, 94}).Rows(2, 6))
    for (const Area& place : row.Columns(6, 6)) places.push_back(place);
  // Runs over the places, not the names: 2 rows of 6 fit the 12 operations, and a change to one
  // needs the same change to the other.
  for (std::size_t i = 0; i < places.size(); ++i) {
    Button& button = Bind(AddButton(places[i], operations[i]), tryout, operations[i]);
    // The index starts at 0 and the keys at 1: "Own" gets F1 and "Jetpack" F12.
    hud.Find<KeyFingers>()->keys.push_back({Join("F", i + 1), button.object, {}});
  }
}

}  // namespace

SCENE("Cameras") {
  SceneObject& level = AddLevel("yard");
  BuildCameraYard(level);
  AddHorizon(level);
  AddCameraRig({-16, 12, -18}, {0, 1, 0});
  SpawnPointChief& spawns = AddMatch();
  // The same single point at the origin for the deathmatch and for both teams, so the start
  // doesn't depend on the mode.
  spawns.deathMatchSpawnPoints = spawns.blueTeamSpawnPoints =
      spawns.redTeamSpawnPoints = {SpawnsAt({{0, 0, 0}}, {0, 0, 10})};
  AddTryout(AddMatchHud());
}

CONTENT_GROUP() {
  // The factor 0.2 applies to the noise alone, which stays a faint hiss under the buzz.
  AddSound(
      content, "Weapons/SawIdle", [] { return Buzz(48, 1).Drive(2).LowPass(1400) + Noise(1).LowPass(900) * 0.2f; },
      0.35f);
}
