/*
 * Turns a CarModel into a working vehicle, or into an exhibit that is only looked at. Assembly
 * does the building; AddCarTemplates wraps it in templates for a player's own car, for the match
 * and for the shop, while AddParkedCar builds one straight into the scene and AddParked numbers
 * its network views. The parts of a vehicle refer to each other, so the steps of Assembly::Build
 * depend on their order. Parked vehicles share one parent, which is created by whoever needs it
 * first.
 */
#include "content/vehicles/Cars.h"

#include "content/Builder.h"
#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"
#include "content/vehicles/CarEffects.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Tanks.h"
#include "content/world/Audio.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/physics/vehicles/Wheel.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "net/sync/CommonTransformNet.h"
#include "net/sync/SubscribeObjectOnGroup.h"
#include "net/sync/visibleObjNet.h"
#include "vehicles/ActivateCar.h"
#include "vehicles/CrashEffects.h"
#include "vehicles/EngineSound.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/BasicInput.h"
#include "vehicles/cars/CarGunMount.h"
#include "vehicles/cars/CarPointForShoot.h"
#include "vehicles/cars/MotoBehavior.h"
#include "vehicles/cars/WeaponCar.h"
#include "vehicles/cars/WheelVisuals.h"
#include "vehicles/cars/carDamageEnemy.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/PrivateCarRespawnPoint.h"
#include "vehicles/tanks/TankTransformNet.h"

namespace {

// On top of the pickup's stand, which ends at 2.4: the turret reaches 0.15 below its own origin.
// Exhibit and vehicle both use it, so it must move together with the stand in BuildPickup.
constexpr Vector3 gunPlace{0, 2.55f, -1.3f};

// A hub is as high as the wheel's radius, which lets the wheel touch the ground at 0. The front
// comes first and the right back wheel last. A motorbike has one wheel on each axle.
std::vector<Vector3> HubsOf(const CarModel& model) {
  const CarModel::Wheels& w = model.wheels;
  if (model.IsMotorbike()) return {{0, w.radius, w.front}, {0, w.radius, w.back}};
  return {{-w.side, w.radius, w.front},
          {w.side, w.radius, w.front},
          {-w.side, w.radius, w.back},
          {w.side, w.radius, w.back}};
}

/// Puts one vehicle together.
class Assembly {
 public:
  // The livery wraps around: with three of them, number 4 means number 1. The list must not be
  // empty, or the remainder would divide by zero. The skin's name is settled here and used for
  // every piece.
  Assembly(SceneObject& root, const CarModel& model, int livery)
      : _root(root), _model(model), _skin(model.SkinName(model.liveries[livery % model.liveries.size()])) {}

  /// All that is seen, and nothing else.
  void BuildExhibit() const {
    // The mesh sits on the root itself, as nothing here has to lean.
    Show(_root, _model.id);
    // A tank brings its own gear and is finished here, without visible wheels or the pickup's gun.
    if (_model.tank) return void(AddTankGear(_root, _model, _skin));
    for (const Vector3 hub : HubsOf(_model)) ShowWheel(AddPlace(_root, "wheel", hub));
    if (_model.hasGun) Show(AddPlace(_root, "gun", gunPlace), "Turret");
  }

  // The order matters. The body comes first, since wheels, seats and the gun hang below it.
  // AddBehavior sets _car and must precede AddVehicleView, which looks for the behaviour on the
  // root. AddPhysics sets _controller, which AddWheel fills, and the wheels leave behind _lastRim,
  // which the drive of a tank needs.
  CarBehavior& Build() {
    _root.tag = "Car";
    _root.SetLayer(GameLayers::Car);
    _body = AddPlace(_root, "body");
    Show(*_body, _model.id);
    _body->Add<visibleObjNet>();
    AddBehavior();
    // Both kinds are handed on as a lerpTransformNet, so a tank's own stream gets the same
    // settings.
    AddVehicleView(_root, _model.tank ? _root.Add<TankTransformNet>() : _root.Add<lerpTransformNet>());
    AddPhysics();
    for (const Vector3 hub : HubsOf(_model)) AddWheel(hub);
    for (const Vector3 place : _model.seats) AddSeat(place);
    AddWeapons();
    AddEngineSound();
    // The flames leave at the back end, out of the pipes of the mesh: those of AddTub are 0.5 to
    // either side, those of BuildMotorbike 0.24.
    AddBoostFlames(*_car, AddPlace(*_body, "exhaust", {0, 0.4f, -_model.size.z / 2}),
                   _model.IsMotorbike() ? 0.24f : 0.5f);
    if (_model.IsMotorbike()) _body->Add<MotoTilt>().maxTiltAngel = 42;
    _root.Add<MapItem>().SetEnabled(false);
    _root.Add<ActivateCar>();
    _root.Add<carDamageEnemy>();
    return *_car;
  }

 private:
  void Show(SceneObject& holder, const std::string& mesh) const {
    MeshRenderer& renderer = holder.Add<MeshRenderer>();
    renderer.mesh = Resources::Load<Mesh>("Cars/Meshes/" + mesh);
    renderer.materials = {Resources::Load<Material>("Cars/Materials/" + _skin)};
  }

  void ShowWheel(SceneObject& rim) const {
    // The mesh has radius and width 1, so the scale is simply the real size: x is the axle and
    // takes the width, y and z take the radius.
    rim.SetLocalScale({_model.wheels.width, _model.wheels.radius, _model.wheels.radius});
    Show(rim, "Wheel");
  }

  // Fills in the settings that the behaviour reads, and makes the places it refers to. Smoke and
  // explosion belong to the body and lean with it; the view and the indicator belong to the root.
  void AddBehavior() {
    const bool isBike = _model.IsMotorbike();
    CarBehavior& car = isBike ? _root.Add<MotoBehavior>() : _root.Add<CarBehavior>();
    _car = car;
    std::tie(car.Type, car.weaponType) = Kind();
    // It starts with full health.
    car._health = car._maxHealth = _model.drive.health;
    car.nameSpritePreview = _model.id;
    car.shadowSize = {_model.size.x, _model.size.z};
    if (isBike) car.shopScale = Vector3::One * 1.8f;  // or it would look lost on the stage
    car.cameraOffset = isBike ? 5 : _model.tank ? 10 : 7.5f;
    car.cameraAngle = 12;
    // The view of an armed car turns about a point six metres above this one.
    // That of any other looks over the roof, where its passengers aim.
    car.cameraP = AddPlace(_root, "view", {0, _model.hasGun ? -2.6f : std::max(_model.size.y - 0.7f, 0.5f), 0});
    car.carIndicatorHolder = AddPlace(_root, "indicator", {0, 3, 0});
    car.smokePoint = AddPlace(*_body, "smoke", {0, 1, _model.size.z * 0.3f});
    car.explosionPoint = AddPlace(*_body, "explosion", {0, 1, 0});
    car.textCar = Resources::Load<Texture>("Cars/Skins/" + _skin);
    car.textCarDead = Resources::Load<Texture>("Cars/Skins/Wreck");
    // In the order of the liveries, so an index means the same in both lists.
    for (const Livery& livery : _model.liveries)
      car.possibleCarTextures.push_back(Resources::Load<Texture>("Cars/Skins/" + _model.SkinName(livery)));

    car.minRandomFuel = 80;
    car.fuelConsumption = 0.1f;  // a quarter of an hour at full gas, or a minute of boost
    car.bustFuelConsumption = 1.5f;
    const float mass = _model.drive.mass;
    // These forces grow with the mass, so that light and heavy vehicles react alike: the jump is
    // 2600 for the motorbike of 400 and 13650 for the pickup of 2100, both 6.5 for each unit of
    // mass.
    car.firstBoost = 2 * mass;
    car.continuousAmount = 0.16f * mass;
    car.jumpForce = 6.5f * mass;
    car.forcedBreakMult = 0.03f * mass;
    car.downMult = 0.05f * mass;
    BasicInput& input = _root.Add<BasicInput>();
    input.HB = 0.25f;
    input.maxJumpRotation = 0.7f;
  }

  // The first match decides, and a motorbike is known only by its wheels having no distance to the
  // side. The type of the controller in AddPhysics is chosen in the same order; a new kind has to
  // be added in both places.
  std::pair<CarType, WeaponType> Kind() const {
    if (_model.IsMotorbike()) return {CarType::Motorcycle, WeaponType::Bike};
    if (_model.tank) return {CarType::Tank, WeaponType::Tank};
    if (_model.isBoat) return {CarType::Boat, WeaponType::Boat};
    return {CarType::Car, WeaponType::Car};
  }

  void AddPhysics() {
    constexpr float clearance = 0.45f, waist = 1.15f;  // kerbs are for the wheels alone
    const Vector3 size = _model.size;
    const auto addBox = [&](SceneObject& holder, Vector3 center, Vector3 boxSize) -> BoxCollider& {
      BoxCollider& box = AddBox(holder, center, boxSize);
      box.friction = 0;  // it slides along walls
      return box;
    };
    // Reaches from 0.45 to 1.15 above the ground, whatever the vehicle's height. What is lower
    // than that passes beneath it and meets the wheels.
    addBox(_root, {0, (clearance + waist) / 2, 0}, {size.x, waist - clearance, size.z}).bounce = 0.3f;
    // The roof, for vehicles that have one. The hatch is 2.05 high and gets a box from 1.65 to
    // 2.05, with the windows left open below it. The muscle car, at 1.1, gets none.
    if (size.y > waist) addBox(_root, {0, size.y - 0.2f, -0.2f}, {size.x, 0.4f, size.z / 2});
    SceneObject& bumper = AddPlace(_root, "bumper");  // meets people before the body does
    bumper.SetLayer(GameLayers::DontUseAim);
    // A trigger, so it notices people without pushing them. It reaches further ahead than behind:
    // the hatch is 3.6 long, and the trigger goes from -2.3 to 3.1, which is 0.5 behind the car
    // and 1.3 in front of it.
    addBox(bumper, {0, 0.9f, 0.4f}, {size.x, 1.2f, size.z + 1.8f}).SetTrigger(true);

    NavigationObstacle& obstacle = _root.Add<NavigationObstacle>();
    obstacle.center = {0, size.y / 2, 0};
    obstacle.size = size;

    RigidBody& body = _root.Add<RigidBody>();
    body.mass = _model.drive.mass;
    body.angularDrag = 0.5f;
    body.isSmoothed = true;
    // Together with the disabled controller below, this makes a new vehicle stand still: forces do
    // not move a kinematic body.
    body.SetKinematic(true);
    // Low, against tipping over, and midway between the axles, so that both carry the same load.
    body.SetCenterOfMass({0, 0.4f, (_model.wheels.front + _model.wheels.back) / 2});

    CarController& controller = _root.Add<CarController>();
    _controller = controller;
    controller.type = _model.IsMotorbike() ? VehicleType::Moto
                      : _model.tank        ? VehicleType::Tank
                      : _model.isBoat      ? VehicleType::Boat
                                           : VehicleType::Car;
    controller.tankRotationSpeed = 1.4f;
    // The wheels of a boat find ground on the boats' own layer alone. Others roll on what the
    // camera's mask holds, on the sea bed and on other cars.
    controller.groundLayers = _model.isBoat
                                  ? GameLayers::Of(GameLayers::Boat)
                                  : GameLayers::CameraMask | GameLayers::Of(GameLayers::SeaBed, GameLayers::Car);
    controller.maxSpeed = _model.drive.topSpeed;
    // Force is mass times acceleration, and torque is force times radius: for the hatch 5 * 1200 *
    // 0.42 = 2520. A bigger wheel therefore does not make a vehicle slower to start.
    controller.engineTorque = _model.drive.acceleration * body.mass * _model.wheels.radius;
    controller.grip = _model.drive.grip;
    controller.SetEnabled(false);
  }

  // Builds a chain of objects, each the parent of the next: wheel, hub, upright, pivot and rim.
  // The physics work on the wheel, the OnlineWheel is on the pivot, and the visible mesh is on the
  // rim.
  void AddWheel(Vector3 place) {
    Wheel& wheel = AddPlace(*_body, "wheel", place).Add<Wheel>();
    wheel.radius = _model.wheels.radius;
    // Wheels before the origin steer, so a model needs its front axle at a positive z and its back
    // axle at zero or less.
    wheel.steers = place.z > 0;
    wheel.hub = AddPlace(wheel.object, "hub");
    _controller->wheels.push_back(wheel);

    SceneObject& upright = AddPlace(*wheel.hub, "upright");  // an OnlineWheel steers about its z
    // A quarter turn about x makes the z axis of everything below stand upright.
    upright.SetLocalEulerAngles({-90, 0, 0});
    OnlineWheel& guessed = AddPlace(upright, "pivot").Add<OnlineWheel>();
    // Those of a tank are in its tracks: this one only turns, and about the z of its parent.
    SceneObject& rim = AddPlace(guessed.object, "rim", {}, _model.tank ? 90 : 0);
    // The wheels of tanks and boats work like the others but are not drawn.
    if (!_model.tank && !_model.isBoat) ShowWheel(rim);
    // Overwritten by each wheel, so the back right one remains.
    _lastRim = rim;
    guessed.TargetWheel = rim;
    guessed.steerWheel = wheel.steers;
    CopyWheelTransform& rolled = rim.Add<CopyWheelTransform>();
    rolled.wheelCollider = wheel;
    rolled.copyXrotation = true;
    _controller->parts.push_back(rolled);
  }

  void AddSeat(Vector3 place) const {
    SitPoint& seat = AddPlace(*_body, "seat", place).Add<SitPoint>();
    seat.showAfterSit = !_model.tank;
    // No seat has been stored yet when the first is made, and that one is the driver's. The others
    // are told apart by their side; one in the middle is the place at the back of a motorbike.
    seat.animState = _car->sitPoints.empty() ? "CarModeDriver"
                     : place.x > 0           ? "CarModePassengerR"
                     : place.x < 0           ? "CarModePassengerL"
                                             : "CarModePassengerBack";
    // 0.7 beyond the side of the vehicle, on the seat's own side. A seat in the middle counts as
    // left.
    const float door = (_model.size.x / 2 + 0.7f) * (place.x > 0 ? 1 : -1);
    // The near side, the far side, then the roof. For the driver of the hatch these are x = -1.7,
    // x = 1.7 and a height of 2.25. They hang on the root, so they stay level when the body leans.
    for (const Vector3 exit :
         {Vector3{door, 0.1f, place.z}, {-door, 0.1f, place.z}, {0, _model.size.y + 0.2f, place.z}})
      seat.pointExitFromCar.push_back(AddPlace(_root, "exit", exit).Add<pointExitFromCar>());
    // Must come after the choice of animState, which asks whether the list is still empty.
    _car->sitPoints.push_back(seat);
  }

  void AddWeapons() {
    _car->weaponCar = _root.Add<WeaponCar>();
    // Above the roof, but never lower than 1.9: the hatch has it at 2.05 + 0.3 = 2.35, while the
    // muscle car would get 1.4 and is raised to 1.9.
    _car->carPointForShoot =
        AddPlace(_root, "passengers' shots", {0, std::max(_model.size.y + 0.3f, 1.9f), 0}).Add<CarPointForShoot>();
    // A tank leaves here, so nothing of the pickup's gun below is added to it.
    if (_model.tank) return AddTankDrive(*_car, *_body, _model, _skin, *_lastRim);
    if (!_model.hasGun) return;
    SceneObject& gun = AddPlace(*_body, "gun", gunPlace);
    Show(gun, "Turret");
    gun.SetLocalEulerAngles({3, 0, 0});
    gun.Add<CarGunMount>();
    _car->carWithWeapon = true;
    _car->startCountBulletCar = 40;
    _car->timeBetweenShoot = 0.55f;
    _car->collisionLayer = GameLayers::ShotMask;
    // Just beyond the barrel, whose mesh ends at 1.56. It must be set before AddCarGun, which puts
    // the weapon on it.
    _car->objForDirectionShoot = AddPlace(gun, "muzzle", {0, 0.03f, 1.6f});
    AddCarGun(*_car);
  }

  void AddEngineSound() const {
    const auto clip = [](const std::string& name) { return Resources::Load<AudioClip>("Sounds/Vehicles/" + name); };
    EngineSound& sound = _root.Add<EngineSound>();
    sound.mixerGroup = Resources::Load<MixerGroup>("Mixers/Sound/World");
    sound.soundEngine = clip(_model.drive.engine);
    sound.soundGearChange = clip("Gear");
    sound.EndGetIn = clip("Starter");
    // A motorbike has no doors, so these two sounds stay unset.
    if (!_model.IsMotorbike()) sound.OnGetIn = sound.EndGetOut = clip("Door");

    CrashEffects& crashes = _root.Add<CrashEffects>();
    crashes.sound = AddWorldSound(AddPlace(_root, "crashes"), 90);
    crashes.sound->nearDistance = 8;
    crashes.bump = clip("Bump");
    crashes.crash = clip("Crash");
    crashes.splash = clip("Splash");
    // Names of pools, which CarEffects.cpp registers.
    crashes.sparks = "CrashSparks";
    crashes.spray = "CarSpray";
  }

  SceneObject& _root;
  const CarModel& _model;
  const std::string _skin;
  Ref<SceneObject> _body;  // leans, on a motorbike
  Ref<CarBehavior> _car;
  Ref<CarController> _controller;
  Ref<SceneObject> _lastRim;
};

/// Of the scene that is being built; made at the first call.
template <typename T>
T& TheOnly(const char* name) {
  // The search includes objects that are switched off, so no second one is made beside them. If
  // there are several, the first is taken.
  const std::vector<Ref<T>> found = Scenes::FindAll<T>(Among::All);
  return found.empty() ? SceneObject::Create(name).Add<T>() : *found.front();
}

}  // namespace

/// The parent of all vehicles, and the keeper of the player's own.
MATCH_PIECE(80) {
  TheOnly<ParentForAllCar>("vehicles").object.tag = "Spisok_Cars";
  SceneObject::Create("own vehicle").Add<PrivateCarManager>().modesOnFoot =
      TypesOfModes([](const Mode& mode) { return mode.isOnFoot; });
}

CarBehavior& AddParkedCar(std::string_view id, Vector3 place, float turn, int livery) {
  // An id that no vehicle has throws here, before anything is created.
  return AddParkedCar(FindCarModel(id), place, turn, livery);
}

CarBehavior& AddParkedCar(const CarModel& model, Vector3 place, float turn, int livery) {
  // The builder runs within AddParked, so it may refer to the local arguments. Its behaviour sits
  // on the root that AddParked returns, which is why Find can be dereferenced.
  return *AddParked(model.id, place, turn, [&](SceneObject& root) {
            Assembly(root, model, livery).Build();
          }).Find<CarBehavior>();
}

SceneObject& AddParked(const std::string& name, Vector3 place, float turn,
                       const std::function<void(SceneObject&)>& build) {
  constexpr int firstViewNumber = 500;  // those below are for the match and the level's doors and lifts
  constexpr int viewsOfVehicle = 2;
  SceneObject& all = TheOnly<ParentForAllCar>("vehicles").object;
  SceneObject& vehicle = SceneObject::Create(name, &all);
  // Comes before the numbering, which needs the views that `build` adds.
  build(vehicle);
  vehicle.SetPose(place, Quaternion::Euler(0, turn, 0));
  // The vehicle is a child already and counts itself: the first gets 500 + 2 * 1 = 502 and 503,
  // the second 504 and 505. The numbers depend on the order in which vehicles are added, and
  // repeat if one is removed from the parent before another is added.
  int number = firstViewNumber + viewsOfVehicle * all.ChildCount();
  // A vehicle must have no more than two views, or its third would take the first number of the
  // next vehicle.
  for (const Ref<NetView>& view : vehicle.FindAllBelow<NetView>(Among::All)) view->number = number++;
  return vehicle;
}

// Splits the vehicle over two network views: the first streams the coarse transform, the second
// the smooth movement. The vehicle must have its EntityBehavior already, because the result of
// Find is used unchecked.
void AddVehicleView(SceneObject& vehicle, lerpTransformNet& stream) {
  stream.position = {.teleportDistance = 25,
                     .interpolation = MoveInterpolation::Lerp,
                     .lerpSpeed = 9,
                     .extrapolation = MoveExtrapolation::SentSpeed};
  stream.rotation = {.interpolation = TurnInterpolation::Lerp, .lerpSpeed = 11};
  NetView& view = vehicle.Add<NetView>();
  view.canBeTakenOver = true;
  view.personal = Personal::Vehicle;
  CommonTransformNet& coarse = vehicle.Add<CommonTransformNet>();
  coarse.target = vehicle;
  view.streamed = {coarse};

  NetView& details = vehicle.Add<NetView>();
  details.canBeTakenOver = true;
  details.streamed = {stream};
  // The behaviour and the subscription below both deal with the detailed stream; the coarse one is
  // handed over as the transform to go by.
  vehicle.Find<EntityBehavior>()->netViewGroup = details;
  SubscribeObjectOnEntityGroup& nearness = vehicle.Add<SubscribeObjectOnEntityGroup>();
  nearness.transfromNet = coarse;
  nearness._arrayTarget = {{stream}};
}

void AddCarRespawnPoint(Vector3 place, float turn) {
  // All places are gathered in one object. Each is raised by one, so that a vehicle appears above
  // the ground and not in it.
  TheOnly<PrivateCarRespawnPoint>("places for own vehicles")
      .listCarRespawn.push_back({place + Vector3::Up, Quaternion::Euler(0, turn, 0)});
}

// The templates keep a reference to the model, so it must live as long as they do; those of
// CarModels() are static. The mesh and skins are looked up by name and must be registered
// separately, by AddCarLooks.
void AddCarTemplates(ContentBuilder& content, const CarModel& model) {
  // The player's own car starts in the first livery, and the one for the match below in the
  // second: a yellow and a red hatch.
  content.AddTemplate("Cars/PrivateCars/" + model.id,
                      [&model](SceneObject& root) { Assembly(root, model, 0).Build().privateCar = true; });
  content.AddTemplate("Cars/" + model.id, [&model](SceneObject& root) { Assembly(root, model, 1).Build(); });
  content.AddTemplate("ShopGuns/" + model.id, [&model](SceneObject& root) { Assembly(root, model, 0).BuildExhibit(); });
  if (model.hasGun)  // the HUD shows it beside the rounds
    content.AddBulk<PackedTexture>("AtlasGame/" + model.id, [&model](PackedTexture& picture) {
      // Pictures the exhibit registered above, so the two stay alike.
      Portray(picture, *Resources::Load<SceneObject>("ShopGuns/" + model.id),
              {.width = 144, .height = 96, .turn = {10, 260, 0}});
    });
  // An exhibit for each livery, such as "ShopGuns/_car_hatch_Cherry". The index is captured by
  // value because the loop has ended by the time a template is built.
  for (int i = 0; i < std::ssize(model.liveries); ++i)
    content.AddTemplate("ShopGuns/" + model.SkinName(model.liveries[i]),
                        [&model, i](SceneObject& root) { Assembly(root, model, i).BuildExhibit(); });
}

CONTENT_GROUP() {
  for (const CarModel& model : CarModels()) AddCarTemplates(content, model);
}
