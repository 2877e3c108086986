/*
 * Defines the helicopters, registers their meshes, skins and templates, and parks them in levels.
 * A template and a parked helicopter both go through HelicopterAssembly, so they come out alike.
 * It works on a root object it is given, hanging the visible body, behaviour, physics, flight,
 * rotors and seat on it, and a gun where the model has one. The model's id ties everything
 * together, as it names the mesh, the material, the skin and the template.
 */
#include "content/vehicles/Helicopters.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/vehicles/CarEffects.h"
#include "content/vehicles/Cars.h"
#include "content/vehicles/HelicopterShapes.h"
#include "content/world/Audio.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/CarGunMount.h"
#include "vehicles/cars/carDamageEnemy.h"
#include "vehicles/helicopters/HeliController.h"
#include "vehicles/helicopters/HeliPropeller.h"
#include "vehicles/helicopters/HeliSounds.h"
#include "vehicles/helicopters/HelicopterBehavior.h"
#include "vehicles/helicopters/HelicopterTransformNet.h"
#include "vehicles/helicopters/TriggerOnGround.h"

// The list is made on the first call and lives until the program ends. Templates keep references
// to its elements, so it must not be copied or changed.
const std::vector<HelicopterModel>& HelicopterModels() {
  static const std::vector<HelicopterModel> models = {
      {"Helicopter_taxi", BuildAirTaxi, {"Taxi", "Такси", Palette::Yellow, Palette::White}, 700},
      {"Helicopter_military", BuildGunship, {"Army", "Армия", Palette::Pine, Palette::Orange}, 1300, true}};
  return models;
}

namespace {

/// Puts one helicopter together.
class HelicopterAssembly {
 public:
  HelicopterAssembly(SceneObject& root, const HelicopterModel& model) : _root(root), _model(model) {}

  // The order matters: AddBehavior hangs its smoke and explosion points on the body, the network
  // view expects the behaviour to be there, and the seat and the gun are written into that
  // behaviour.
  HelicopterBehavior& Build() {
    _root.tag = "Helicopter";
    _root.SetLayer(GameLayers::Car);
    // Mesh, seat, smoke and gun hang here and follow this object; colliders, rotors and exits hang
    // on the root.
    _body = AddPlace(_root, "body");
    Show(*_body, _model.id);
    AddPlace(_root, "HeliPivot");
    AddBehavior();
    AddVehicleView(_root, _root.Add<HelicopterTransformNet>());
    AddPhysics();
    AddFlight();
    AddRotor({0, 3.1f, -0.4f}, RotorKind::MainRotor, 4.3f);
    AddRotor({0.25f, 2.3f, -5.2f}, RotorKind::TailRotor, 0.8f);
    AddSeat();
    if (_model.hasGun) AddGun();
    return *_helicopter;
  }

 private:
  // The material goes by the helicopter's id whatever the mesh, so the gun wears the same paint as
  // the body.
  void Show(SceneObject& holder, const std::string& mesh) const {
    MeshRenderer& renderer = holder.Add<MeshRenderer>();
    renderer.mesh = Resources::Load<Mesh>("Cars/Meshes/" + mesh);
    renderer.materials = {Resources::Load<Material>("Cars/Materials/" + _model.id)};
  }

  void AddBehavior() {
    HelicopterBehavior& helicopter = _root.Add<HelicopterBehavior>();
    _helicopter = helicopter;
    helicopter.Type = CarType::Helicopter;
    helicopter.weaponType = WeaponType::Helicopter;
    helicopter._health = helicopter._maxHealth = _model.health;
    helicopter.cameraOffset = 13;
    helicopter.cameraAngle = 14;
    helicopter.carIndicatorHolder = AddPlace(_root, "indicator", {0, 4, 0});
    helicopter.smokePoint = AddPlace(*_body, "smoke", {0, 2.2f, -1.2f});
    helicopter.explosionPoint = AddPlace(*_body, "explosion", {0, 1.4f, 0});
    helicopter.textCar = Resources::Load<Texture>("Cars/Skins/" + _model.id);
    // One wreck texture serves every model.
    helicopter.textCarDead = Resources::Load<Texture>("Cars/Skins/Wreck");
    _root.Add<MapItem>().SetEnabled(false);
    _root.Add<carDamageEnemy>();
  }

  void AddPhysics() {
    // Cabin, skids and tail. The skids' box starts at 0, where the vehicle stands, and the tail's
    // box runs into the cabin's by 0.1.
    AddBox(_root, {0, 1.5f, 0.3f}, {1.9f, 2, 3.2f});
    AddBox(_root, {0, 0.25f, 0.1f}, {2.1f, 0.5f, 3.4f});
    AddBox(_root, {0, 1.9f, -3.4f}, {0.6f, 0.8f, 4});
    RigidBody& body = _root.Add<RigidBody>();
    body.mass = 60;
    body.isSmoothed = true;
    // While kinematic it is not moved by gravity or by being bumped into.
    body.SetKinematic(true);
    NavigationObstacle& obstacle = _root.Add<NavigationObstacle>();
    obstacle.center = {0, 1.3f, -1};
    obstacle.size = {2.2f, 2.6f, 7};
    // The feeler reaches from 0.2 down to -0.5, so it meets the ground before the skids do.
    AddSensor("feeler", {0, -0.15f, 0.1f}, {1.8f, 0.7f, 3}).object.Add<TriggerOnGround>();
  }

  // A trigger notices what enters it without pushing it away. It has an object of its own for the
  // sake of the layer, and callers add the component that goes with it to that same object.
  BoxCollider& AddSensor(const char* name, Vector3 place, Vector3 size) const {
    SceneObject& sensor = AddPlace(_root, name, place);
    sensor.SetLayer(GameLayers::DontUseAim);
    BoxCollider& box = AddBox(sensor, {}, size);
    box.SetTrigger(true);
    return box;
  }

  void AddFlight() {
    HeliController& flight = _root.Add<HeliController>();
    flight.MaxHeight = 130;
    flight.MaxSpeed = 26;
    flight.MaxAngle = 12;
    flight.MaxEngineForce = 1000;
    flight.Acceleration = 18;
    flight.RotationSpeed = 9;
    flight.TiltSpeed = 3;
    flight.StabilizationForce = 2;
    flight.helisound1 = AddSound("Rotor");
    flight.helisound2 = AddSound("Turbine");
  }

  // Each sound gets its own object, so that rotor and turbine have separate sources. HeliSounds
  // starts switched off, and other code has to enable it.
  HeliSounds& AddSound(const char* clip) const {
    SceneObject& place = AddPlace(_root, "engine sound", {0, 2.4f, -0.6f});
    AudioSource& source = AddWorldSound(place, 160);
    source.clip = Resources::Load<AudioClip>(Join("Sounds/Vehicles/", clip));
    source.nearDistance = 12;
    source.isLooping = true;
    HeliSounds& sound = place.Add<HeliSounds>();
    sound.SetEnabled(false);
    return sound;
  }

  /// Its blades stay when it is switched off.
  void AddRotor(Vector3 hub, RotorKind kind, float radius) const {
    const bool isMain = kind == RotorKind::MainRotor;
    // The main rotor lies flat and turns about y, the tail rotor stands upright and turns about x.
    // The sensor is a tenth smaller than the disc: for a radius of 4.3 it reaches 3.87, so a mere
    // brush with the tips does not count.
    const Vector3 disc = isMain ? Vector3{2 * radius, 0.3f, 2 * radius} : Vector3{0.3f, 2 * radius, 2 * radius};
    HeliPropeller& rotor = AddSensor("rotor", hub, disc * 0.9f).object.Add<HeliPropeller>();
    rotor.RotorType = kind;
    SceneObject& blades = AddPlace(_root, "blades", hub);
    // Each box spans the whole diameter, so two of them crossed make four blades.
    for (const float turn : {0.0f, 90.0f}) {
      const Vector3 way = isMain ? Vector3{0, turn, 0} : Vector3{turn, 0, 0};
      const Vector3 size = isMain ? Vector3{0.3f, 0.06f, 2 * radius} : Vector3{0.06f, 0.16f, 2 * radius};
      Add(blades, {{}, size, Palette::Ink, "Box", "Plain", way});
    }
    Add(blades, {{}, Vector3::One * 0.3f, Palette::Metal});
    rotor.HeliBlades = blades;

    // The cylinder is thin along y; a quarter turn about z lays that axis along x for the tail
    // rotor.
    const Vector3 flat = isMain ? Vector3{} : Vector3{0, 0, 90};
    MeshRenderer& blur =
        Add(rotor.object, {{}, {2 * radius, 0.02f, 2 * radius}, Palette::White, "Cylinder", "Glass", flat});
    blur.castsShadow = false;
    rotor.BladesBlur = blur.object;
    Particles& sparks = AddParticles(rotor.object, "sparks", "Glow");
    // Sparks wait until they are started, and spring from within 0.8 of the radius, inside the
    // sensor.
    sparks.playsByItself = false;
    sparks.rate = 70;
    sparks.lifetime = {0.15f, 0.4f};
    sparks.size = {0.05f, 0.12f};
    sparks.speed = {4, 10};
    sparks.spread = 180;
    sparks.radius = radius * 0.8f;
    sparks.colorOverLife = {Palette::Yellow, Palette::Orange.WithAlpha(0)};
    rotor.HitParticles = sparks.object;
  }

  void AddSeat() const {
    SitPoint& seat = AddPlace(*_body, "seat", {0, 0.6f, 0.3f}).Add<SitPoint>();
    seat.animState = "CarModeDriver";
    // Left, right and ahead, all outside the boxes of AddPhysics. They hang on the root, while the
    // seat itself hangs on the body.
    for (const Vector3 exit : {Vector3{-1.9f, 0.1f, 0.5f}, {1.9f, 0.1f, 0.5f}, {0, 0.1f, 3.2f}})
      seat.pointExitFromCar.push_back(AddPlace(_root, "exit", exit).Add<pointExitFromCar>());
    _helicopter->sitPoints = {seat};
  }

  void AddGun() const {
    // The gun's top, at 0.45 + 0.15 = 0.6, meets the underside of the nose.
    SceneObject& gun = AddPlace(*_body, "gun", {0, 0.45f, 2.1f});
    Show(gun, "ChinGun");
    CarGunMount& mount = gun.Add<CarGunMount>();
    mount.lowest = 70;
    mount.highest = 12;
    _helicopter->carWithWeapon = true;
    _helicopter->startCountBulletCar = 60;
    _helicopter->timeBetweenShoot = 0.3f;
    _helicopter->collisionLayer = GameLayers::ShotMask;
    _helicopter->objForDirectionShoot = AddPlace(gun, "muzzle", {0, 0, 1.3f});
    AddCarGun(*_helicopter);

    SceneObject& mark = AddPlace(_root, "aim mark");
    for (int side = 0; side < 4; ++side) {
      // Turning the upward offset by 0, 90, 180 and 270 degrees puts the lines above, left, below
      // and right. Each is turned by the same angle, which makes a square with open corners.
      const Vector3 way = Quaternion::Euler(0, 0, side * 90.0f) * Vector3{0, 0.26f, 0};
      MeshRenderer& line =
          Add(mark, {way, {0.2f, 0.035f, 0.01f}, Palette::Yellow, "Box", "Bright", {0, 0, side * 90.0f}});
      line.castsShadow = false;
    }
    // Hidden until something shows it.
    mark.SetActive(false);
    _helicopter->AimObject = mark;
  }

  SceneObject& _root;
  const HelicopterModel& _model;
  // Both are empty until Build runs: it sets the body, and AddBehavior sets the helicopter.
  Ref<SceneObject> _body;
  Ref<HelicopterBehavior> _helicopter;
};

}  // namespace

// `id` has to be one of HelicopterModels(). The behaviour can be looked up on the result because
// the callback has already assembled the helicopter on that root.
HelicopterBehavior& AddParkedHelicopter(std::string_view id, Vector3 place, float turn) {
  const HelicopterModel& model = *std::ranges::find(HelicopterModels(), id, &HelicopterModel::id);
  return *AddParked(model.id, place, turn, [&](SceneObject& root) {
            HelicopterAssembly(root, model).Build();
          }).Find<HelicopterBehavior>();
}

CONTENT_GROUP() {
  // Registered once, since the gun's mesh belongs to no single model.
  AddBodywork(content, "ChinGun", BuildChinGun);
  for (const HelicopterModel& model : HelicopterModels()) {
    AddBodywork(content, model.id, model.build);
    AddSkin(content, model.id, model.paint);
    // Holding the model by reference is enough, as the list outlives the templates' builders.
    content.AddTemplate("Cars/" + model.id, [&model](SceneObject& root) { HelicopterAssembly(root, model).Build(); });
  }
}
