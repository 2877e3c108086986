/*
 * Describes two tanks as car models with a turret, and adds to a car's body what makes it a tank.
 * AddTankGear makes the parts that are seen, and AddTankDrive builds on it with a tower that
 * turns, tracks that follow the wheels, and a gun. Meshes and shells are found by names made from
 * the model's id, which the group at the end registers, so both sides must spell them alike.
 * Between them stand the arrows that show a driver the ways to go.
 */
#include "content/vehicles/Tanks.h"

#include "combatants/looks/VehicleOutline.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/vehicles/Cars.h"
#include "content/vehicles/MechArms.h"
#include "content/vehicles/TankShapes.h"
#include "engine/physics/Collider.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/physics/vehicles/Wheel.h"
#include "foundation/GameLayers.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/tanks/BezierCurve.h"
#include "vehicles/tanks/TankArrows.h"
#include "vehicles/tanks/TankTower.h"
#include "vehicles/tanks/TankTracks.h"

// The turrets are static as well, since the models keep pointers to them. They come before the
// list because its entries take their addresses.
const std::vector<CarModel>& TankModels() {
  static const TankTurret scout{
      BuildScoutTurret, BuildScoutCannon, {0, 1.38f, 0}, {0, 0.34f, 0.85f}, 2.6f, 75, 150, 1.6f};
  static const TankTurret heavy{
      BuildHeavyTurret, BuildHeavyCannon, {0, 1.56f, 0.1f}, {0, 0.42f, 1.1f}, 3.4f, 48, 260, 2.8f};
  static const std::vector<CarModel> models = {{"_car_tank_Free",
                                                BuildScoutHull,
                                                {62, 4, 1.5f, 5000, 960, "Tank"},
                                                {2.7f, 1.1f, 4.6f},
                                                {0.46f, 0.5f, 1.15f, 1.55f, -1.55f},
                                                {{0, 0.5f, 0}},
                                                {{"Olive", "Олива", Color::Hex(0x8a9a5b), Palette::Sand},
                                                 {"Dune", "Дюна", Palette::Sand, Palette::DarkWood},
                                                 {"Night", "Ночь", Palette::Card, Palette::Yellow}},
                                                true,
                                                &scout},
                                               {"_car_tank_Heavy",
                                                BuildHeavyHull,
                                                {46, 3, 1.4f, 8000, 1400, "Tank"},
                                                {3.3f, 1.1f, 5.4f},
                                                {0.5f, 0.5f, 1.3f, 1.85f, -1.85f},
                                                {{0, 0.5f, 0}},
                                                {{"Steel", "Сталь", Palette::DarkStone, Palette::Orange},
                                                 {"Forest", "Лес", Palette::Pine, Palette::Sand},
                                                 {"Snow", "Снег", Palette::Snow, Palette::Blue}},
                                                true,
                                                &heavy}};
  return models;
}

namespace {

// The holder gets one mesh with one material, both by name; the mesh must be registered under that
// name.
MeshRenderer& ShowPart(SceneObject& holder, const std::string& mesh, const std::string& material) {
  MeshRenderer& renderer = holder.Add<MeshRenderer>();
  renderer.mesh = Resources::Load<Mesh>("Cars/Meshes/" + mesh);
  renderer.materials = {Resources::Load<Material>("Cars/Materials/" + material)};
  return renderer;
}

/// Each turns about its own z, which points outwards.
void AddRoadWheels(SceneObject& body, const CarModel& model, const std::string& material, TankGear& gear) {
  constexpr int count = 5;
  const CarModel::Wheels& w = model.wheels;
  for (const float side : {-1.0f, 1.0f})
    for (int i = 0; i < count; ++i) {
      // Spreads the wheels evenly from back to front: between -1.55 and 1.55 they stand at -1.55,
      // -0.775, 0, 0.775 and 1.55. Without the cast the division would be one of integers, and
      // four of the five would land at the back.
      const float z = Lerp(w.back, w.front, static_cast<float>(i) / (count - 1));
      // Three objects, one for each task: the axle points its z outwards, the disc is what spins,
      // and the rim turns the mesh, whose width runs along x, to fit. With the scale on the rim
      // the spinning disc stays unscaled.
      SceneObject& axle = AddPlace(body, "road wheel", {side * w.side, w.radius, z}, side * 90);
      SceneObject& wheel = AddPlace(axle, "disc");
      SceneObject& rim = AddPlace(wheel, "rim", {}, 90);
      rim.SetLocalScale({w.width, w.radius * 0.9f, w.radius * 0.9f});
      ShowPart(rim, "Wheel", material);
      (side > 0 ? gear.right : gear.left).push_back(wheel);
    }
}

}  // namespace

// The model must have a turret, for `tank` is dereferenced without a check.
TankGear AddTankGear(SceneObject& body, const CarModel& model, const std::string& material) {
  TankGear gear;
  gear.turret = AddPlace(body, "turret", model.tank->place);
  // A child of the turret, so it turns along and can still tilt alone. Its place counts from the
  // turret: for the scout 1.38 + 0.34 puts it 1.72 above the body's origin.
  gear.cannon = AddPlace(*gear.turret, "cannon", model.tank->cannonPlace);
  ShowPart(*gear.turret, model.id + "_Turret", material);
  ShowPart(*gear.cannon, model.id + "_Cannon", material);
  AddRoadWheels(body, model, material, gear);
  return gear;
}

// Expects a CarController with four wheels on the tank's object already. The body takes the parts
// that are seen to move, while the tank's own object takes the collider and the settings of the
// gun.
void AddTankDrive(CarBehavior& tank, SceneObject& body, const CarModel& model, const std::string& material,
                  SceneObject& roller) {
  const TankGear gear = AddTankGear(body, model, material);
  TankTower& tower = gear.turret->Add<TankTower>();
  tower.cannon = gear.cannon;
  tower.towerRotationSpeed = model.tank->turning;
  // Stands in for the turret in collisions. It is on the tank and not on the turret, so it does
  // not turn with it, and without friction it slides along what it touches.
  AddBox(tank.object, model.tank->place + Vector3{0, 0.4f, 0}, {1.9f, 0.8f, 2.2f}).friction = 0;

  TrackWheelsRotator& rotator = body.Add<TrackWheelsRotator>();
  // The road wheels are only for show, and take their turning from this one.
  rotator.sourceWheel = roller;
  rotator.outputWheelsR = gear.right;
  rotator.outputWheelsL = gear.left;

  const std::vector<Ref<Wheel>>& wheels = tank.object.Find<CarController>()->wheels;
  const CarModel::Wheels& w = model.wheels;
  // Side 0 is the left. The wheels must be listed front left, front right, rear left, rear right,
  // since `side` picks the front one and `2 + side` the rear one.
  for (const int side : {0, 1}) {
    const float x = side == 0 ? -w.side : w.side;
    TankTrack& track = AddPlace(body, "track", {x, 0.04f, (w.front + w.back) / 2}).Add<TankTrack>();
    // 1.55 + 1.55 + 0.5 gives 3.6 for the scout, the length its hull passes to AddTracks; the
    // heavy one gets 4.2 in the same way.
    track.object.SetLocalScale({1, 1, w.front - w.back + 0.5f});
    ShowPart(track.object, "TrackPiece", material);
    track.frontWheel = wheels[side]->hub;
    track.rearWheel = wheels[2 + side]->hub;
  }

  tank.object.Add<VehicleOutline>();
  tank.carWithWeapon = true;
  tank.startCountBulletCar = 30;
  tank.timeBetweenShoot = model.tank->reload;
  tank.collisionLayer = GameLayers::ShotMask;
  // On the cannon, so that shots follow its aim. It must be set before AddHowitzer, which puts the
  // weapon on it.
  tank.objForDirectionShoot = AddPlace(*gear.cannon, "muzzle", {0, 0, model.tank->muzzle});
  tank.weaponSpread = 0.2f;
  // The shell bears the model's id and carries the damage of this tank instead of the mechs'
  // howitzer.
  AddHowitzer(*tank.objForDirectionShoot, "Grenade/" + model.id);
}

// --- The arrows of whoever drives one ---

namespace {

/// Flat, and towards z.
SceneObject& AddArrow(SceneObject& parent, float size) {
  SceneObject& arrow = AddPlace(parent, "arrow");
  for (const float side : {-1.0f, 1.0f}) {
    // Two bars, turned by 45 towards each other, meet in a point: half of 0.62 at that angle is
    // 0.22, just the distance that each is moved aside.
    MeshRenderer& half = Add(arrow, {{side * 0.22f * size, 0, 0},
                                     {0.14f * size, 0.01f, 0.62f * size},
                                     Palette::Yellow,
                                     "Box",
                                     "Bright",
                                     {0, side * -45, 0}});
    half.castsShadow = false;
    half.object.tag = "Player";  // the tank's skins are not for it
  }
  return arrow;
}

TankArrows& AddTankArrows(SceneObject& root, const char* name, float turn, float start) {
  constexpr int count = 4;
  // The offset is turned along with the place, so a turn of 180 puts `start` behind the tank, at
  // -3. The 0.15 lifts the arrows off the ground.
  SceneObject& place = AddPlace(root, name, Quaternion::Euler(0, turn, 0) * Vector3{0, 0.15f, start}, turn);
  // Enlarges the curve together with its arrows: the second point, 1.3 ahead, comes to lie 2.86
  // ahead.
  place.SetLocalScale(Vector3::One * 2.2f);
  TankArrows& arrows = place.Add<TankArrows>();
  BezierCurve& curve = place.Add<BezierCurve>();
  for (const Vector3 point : {Vector3{}, {0.6f, 0, 1.3f}}) {
    BezierPoint& end = AddPlace(place, "point", point).Add<BezierPoint>();
    end.handle = {0.7f, 0, -0.6f};
    // The list is empty just for the first point, so its handle points straight back and the curve
    // sets out without a bend. The test must stay before the push.
    if (curve.points.empty()) end.handle.x = 0;
    curve.points.push_back(end);
  }
  arrows.bezierCurve = curve;
  // They start on one spot; TankArrows has the curve to spread them along.
  for (int i = 0; i < count; ++i) arrows.arrows.push_back(AddArrow(place, 0.8f));
  return arrows;
}

}  // namespace

TEMPLATE("Prefabs/TankArrowsController") {
  TankArrowsController& arrows = root.Add<TankArrowsController>();
  arrows.tankArrowsFront = AddTankArrows(root, "front arrows", 0, 3);
  arrows.tankArrowsBack = AddTankArrows(root, "back arrows", 180, 3);
  SceneObject& sides = AddPlace(root, "side arrows", {0, 0.15f, 0});
  for (const float turn : {0.0f, 180.0f})  // round the tank, to the right
    for (const float angle : {-24.0f, 0.0f, 24.0f}) {
      SceneObject& arrow = AddArrow(sides, 1.7f);
      // The two turns make two groups, around 0 and around 180 degrees. The arrow goes 3.6 out in
      // that direction and is then turned by another 90, so it points along the circle: the one in
      // front looks to the right, the one behind to the left.
      const Quaternion way = Quaternion::Euler(0, turn + angle, 0);
      arrow.SetLocalPosition(way * Vector3{0, 0, 3.6f});
      arrow.SetLocalRotation(way * Quaternion::Euler(0, 90, 0));
    }
  arrows.tankArrowsSides = sides;
}

CONTENT_GROUP() {
  // Once and outside the loop, since both tanks show the same piece.
  AddBodywork(content, "TrackPiece", BuildTrackPiece);
  for (const CarModel& model : TankModels()) {
    AddBodywork(content, model.id + "_Turret", model.tank->turret);
    AddBodywork(content, model.id + "_Cannon", model.tank->cannon);
    // The reference to the model stays good because the list of TankModels is static and does not
    // change.
    content.AddTemplate("Grenade/" + model.id, [&model](SceneObject& root) { AddShell(root, model.tank->damage); });
    AddCarLooks(content, model);
    AddCarTemplates(content, model);
  }
}
