/*
 * Keeps the catalogue of mechs and puts one together from its entry. The legs and the top are two
 * separately skinned halves under one root, so that the top can turn by itself; physics, seat,
 * sounds, jets and guns are then hung on the root or on bones of those halves. Build makes a mech
 * that can be driven, BuildExhibit stops at the halves. Parked mechs, private ones and those in
 * the shop all come from the same entries, found by id, which also names their material and
 * templates.
 */
#include "content/vehicles/Mechs.h"

#include "combatants/looks/VehicleOutline.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Emitters.h"
#include "content/vehicles/CarEffects.h"
#include "content/vehicles/Cars.h"
#include "content/world/Audio.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/CharacterController.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "foundation/runtime/ColliderEvents.h"
#include "vehicles/SitPoint.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanBehavior.h"
#include "vehicles/titans/TitanController.h"
#include "vehicles/titans/TitanFeet.h"
#include "vehicles/titans/TitanTargetDetector.h"
#include "vehicles/titans/TitanTransformNet.h"

// Made on the first call and kept until the program ends, which lets the templates below hold
// references to its entries. `figure` is itself a reference, so what mech::Light() and
// mech::Heavy() return has to last as long. The values follow the order of MechModel's fields: the
// first mech has 1600 health, a radius of 1.3, a height of 5.6 and its camera 12 behind.
const std::vector<MechModel>& MechModels() {
  static const std::vector<MechModel> models = {{"Titanic_02",
                                                 mech::Light(),
                                                 {"Flea", "Блоха", Palette::Yellow, Palette::Ink},
                                                 1600,
                                                 1.3f,
                                                 5.6f,
                                                 12,
                                                 ArmLightMech,
                                                 {0, -0.04f, 2},
                                                 {0, 0, 0.55f}},
                                                {"Titanic_01",
                                                 mech::Heavy(),
                                                 {"Boulder", "Валун", Palette::Pine, Palette::Orange},
                                                 3000,
                                                 1.9f,
                                                 6.9f,
                                                 14,
                                                 ArmHeavyMech,
                                                 {0, -0.52f, 2.5f},
                                                 {0, 0.1f, 0.85f}}};
  return models;
}

namespace {

Ref<AudioClip> MechSound(const std::string& name) { return Resources::Load<AudioClip>("Sounds/Mechs/" + name); }

/// Puts one mech together.
class MechAssembly {
 public:
  // Root and model are held by reference and must outlive the assembly, which here is a temporary
  // that ends with its statement.
  MechAssembly(SceneObject& root, const MechModel& model)
      : _root(root), _model(model), _material("Cars/Materials/" + model.id) {}

  /// All that is seen, and nothing else.
  void BuildExhibit() { BuildHalves(); }

  // The order counts. The halves come first because later steps reach for their bones, and
  // TitanBehavior next because the steps after it write into `_mech`. The arms come last and hand
  // the mech over to the model's own function.
  TitanBehavior& Build() {
    _root.tag = "Car";
    _root.SetLayer(GameLayers::Car);
    BuildHalves();
    _mech = _root.Add<TitanBehavior>();
    AddStream();
    AddBody();
    AddWalk();
    AddSeat();
    AddPush();
    AddJetpack();
    AddSounds();
    AddFeet();
    AddArms();
    return *_mech;
  }

 private:
  void BuildHalves() {
    _bottom = AddPlace(_root, "legs");
    _top = AddPlace(_root, "top");
    _legs.emplace(mech::AddLegs(*_bottom, _model.figure, _material));
    _torso.emplace(mech::AddTop(*_top, _model.figure, _material));
    // The waist hangs on the pelvis bone and so follows the gait of the legs. The top is a child
    // of the root, not of the waist: it is only set down there, and would otherwise inherit each
    // turn of the legs.
    _waist = AddPlace(*_legs->skin.bones[mech::Pelvis], "waist", {0, _model.figure.waist, 0});
    _top->SetPosition(_waist->Position());
  }

  // Both halves share one stream, with a turning speed for each: the top's 10 against the legs' 6.
  void AddStream() {
    TitanTransformNet& stream = _root.Add<TitanTransformNet>();
    stream.titan = _mech;
    stream.topPartRotSpeed = 10;
    stream.bottomPartRotSpeed = 6;
    AddVehicleView(_root, stream);
    // Sits on the object of the half's own animator, and is called once for each half.
    const auto wrap = [&](mech::Half& half) {
      TitanAnimatorWrapper& wrapper = half.animator.object.Add<TitanAnimatorWrapper>();
      wrapper._animator = half.animator;
      wrapper.skinnedMesh = half.skin;
      wrapper.lerpScript = stream;
      return Ref(wrapper);
    };
    _mech->bottomAnimatorWrapper = wrap(*_legs);
    _mech->topAnimatorWrapper = wrap(*_torso);
  }

  void AddBody() {
    TitanBehavior& mech = *_mech;
    mech.Type = CarType::Titan;
    mech.weaponType = WeaponType::Car;
    // A new mech starts whole, so both values are set together.
    mech._health = mech._maxHealth = _model.health;
    mech.nameSpritePreview = _model.id;
    mech.shadowSize = Vector2{_model.radius, _model.radius} * 1.5f;
    mech.topTitanPart = _top;
    mech.bottomTitanPart = _bottom;
    mech.topTitanPartPosition = _waist;
    // The parent of the gun's bone is the arm, so the skeleton must have a bone above each gun.
    mech.leftArmTransform = _torso->skin.bones[mech::LeftGun]->Parent();
    mech.rightArmTransform = _torso->skin.bones[mech::RightGun]->Parent();
    mech.cameraUpOffset = _model.height + 0.4f;
    mech.cameraOffset = _model.view;
    mech.cameraAngle = 7;
    mech.carIndicatorHolder = AddPlace(_root, "indicator", {0, _model.height + 1, 0});
    // Smoke and explosion share one point halfway up, at 2.8 for a height of 5.6.
    mech.smokePoint = mech.explosionPoint = AddPlace(_root, "explosion", {0, _model.height / 2, 0});
    mech.collisionLayer = mech.damageLayers = GameLayers::ShotMask;
    _root.Add<TitanTargetDetector>().myTitan = mech;
    _root.Add<VehicleOutline>();
    _root.Add<MapItem>().SetEnabled(false);
    NavigationObstacle& obstacle = _root.Add<NavigationObstacle>();
    // The centre at half the height rests the box on the ground. With a radius of 1.3 it is 2.6
    // wide, the same as the walking capsule.
    obstacle.center = {0, _model.height / 2, 0};
    obstacle.size = {2 * _model.radius, _model.height, 2 * _model.radius};
  }

  void AddWalk() {
    constexpr float skin = 0.1f;
    CharacterController& capsule = _root.Add<CharacterController>();
    capsule.SetRadius(_model.radius);
    capsule.SetHeight(_model.height);
    // The capsule is raised by its skin width, since a character controller keeps that distance
    // from the ground. Without it the feet would hover by 0.1.
    capsule.SetCenter({0, _model.height / 2 + skin, 0});
    capsule.SetSkinWidth(skin);
    capsule.SetStepOffset(1);
    TitanController& controller = _root.Add<TitanController>();
    controller.titanBehavior = _mech;
    controller.characterController = capsule;
    controller.moveSpeed = _model.figure.gait.speed;
    // A gait of 7 divides light from heavy, here as in the choice of motors and steps. AddFeet
    // asks for less than 7 and the others for more, so a figure should stay clear of exactly 7.
    controller.jumpSpeed = _model.figure.gait.speed > 7 ? 2.3f : 2;  // up at 9 metres a second, or 5
    // A heavy one takes its time.
    controller.directionLerp = 0.5f * _model.figure.gait.speed;
    // All three rates grow with the gait: a speed of 8 would give 4 for the direction, 8.8 for the
    // top and 4.8 for the legs. The top turns faster than the legs at any speed.
    controller.topPartRotationSpeed = 1.1f * _model.figure.gait.speed;
    controller.bottomPartRotationSpeed = 0.6f * _model.figure.gait.speed;
    _mech->titanController = controller;
  }

  /// Not on the half that turns: what is seen of that is switched off with it.
  void AddSeat() {
    SitPoint& seat = AddPlace(_root, "seat", {0, _model.height * 0.6f, 0}).Add<SitPoint>();
    seat.animState = "CarModeDriver";
    seat.showAfterSit = false;
    // Clear of the capsule by 0.9, so that whoever gets out does not stand inside it: 2.2 from the
    // middle for a radius of 1.3.
    const float way = _model.radius + 0.9f;
    // Left, right, behind, in front, and last the roof, 0.3 above the top, for a mech that is
    // hemmed in on its sides.
    for (const Vector3 exit :
         {Vector3{-way, 0.1f, 0}, {way, 0.1f, 0}, {0, 0.1f, -way}, {0, 0.1f, way}, {0, _model.height + 0.3f, 0}})
      seat.pointExitFromCar.push_back(AddPlace(_root, "exit", exit).Add<pointExitFromCar>());
    _mech->sitPoints = {seat};
  }

  void AddPush() {
    SceneObject& push = AddPlace(_root, "push");
    push.SetLayer(GameLayers::DontUseAim);
    // A trigger, so it reports what it touches without stopping it. It has to stick out of the
    // capsule to meet anything: for a radius of 1.3 it reaches 1.43 to the sides and, being moved
    // forward by 0.4, 1.83 to the front. It covers the lower 3 metres.
    AddBox(push, {0, 1.5f, 0.4f}, {2.2f * _model.radius, 3, 2.2f * _model.radius}).SetTrigger(true);
    _mech->damageTrigger = push.Add<ColliderEvents>();
  }

  void AddJetpack() {
    const Vector3 nozzle = _model.figure.nozzle;
    for (const float side : {-1.0f, 1.0f}) {
      // On the torso's bone, so that the jets turn with the top. The figure gives one nozzle, and
      // `side` mirrors its x for the other.
      Particles& flames = AddFlames(*_torso->skin.bones[mech::Torso], 160, 0.8f);
      flames.object.SetLocalPosition({side * nozzle.x, nozzle.y, nozzle.z});
      flames.object.SetLocalEulerAngles({90, 0, 0});
      // They wait for the mech, which starts them through jetpackParticles.
      flames.playsByItself = false;
      flames.lifetime = {0.1f, 0.24f};
      flames.speed = {9, 14};
      flames.spread = 7;
      _mech->jetpackParticles.push_back(flames);
    }
  }

  // Without `loop` the source neither repeats nor has a clip, and is meant for sounds that are
  // handed to it one at a time.
  AudioSource& AddSource(const char* name, const char* loop = nullptr) {
    AudioSource& source = AddWorldSound(AddPlace(_root, name, {0, _model.height / 2, 0}), 90);
    source.nearDistance = 8;
    source.isLooping = loop;
    if (loop) source.clip = MechSound(loop);
    return source;
  }

  void AddSounds() {
    _mech->oneShotSource = AddSource("voice");
    _mech->jatpackSource = AddSource("jetpack sound", "Jetpack");
    _mech->moveSource = AddSource("motors", _model.figure.gait.speed > 7 ? "LightMotors" : "HeavyMotors");
    // The loop of the motors starts silent; its volume is left to whoever moves the mech.
    _mech->moveSource->volume = 0;
    _mech->brockenSource = AddSource("damage sound", "Broken");
    _mech->fallAudioClip = MechSound("Fall");
    _mech->deathAudioClip = MechSound("Death");
    for (const char* impact : {"Impact1", "Impact2", "Impact3"}) _mech->impactClips.push_back(MechSound(impact));
  }

  void AddFeet() {
    const bool isHeavy = _model.figure.gait.speed < 7;
    // On the legs and not on the root, while the dust below hangs on the root.
    TitanFeet& feet = _bottom->Add<TitanFeet>();
    feet.titan = _mech;
    feet.leftFoot = _legs->skin.bones[mech::LeftFoot];
    feet.rightFoot = _legs->skin.bones[mech::RightFoot];
    feet.source = AddSource("steps");
    feet.step = MechSound(isHeavy ? "HeavyStep" : "LightStep");
    feet.landing = MechSound("Landing");
    feet.tremor = isHeavy ? 0.09f : 0.035f;
    Particles& dust = AddSmoke(_root, Palette::Sand, 0, isHeavy ? 1.5f : 1);
    dust.spread = 75;
    dust.speed = {1, 3.5f};
    // Half the mech's radius, so the cloud grows with the mech: 0.65 for a radius of 1.3.
    dust.radius = _model.radius / 2;
    dust.lifetime = {0.6f, 1.3f};
    feet.dust = dust;
  }

  void AddArms() {
    // The muzzle is a child of the bone, so shots leave from wherever the animation has the gun.
    // `place` is measured from that bone.
    const auto tip = [&](int bone, Vector3 place) -> Ref<SceneObject> {
      return AddPlace(*_torso->skin.bones[bone], "muzzle", place);
    };
    // Arms before pods, and left before right, as MechMuzzles declares them; all four are the same
    // type, so a swap would compile.
    _model.arm(*_mech, {{tip(mech::LeftGun, _model.gunTip), tip(mech::RightGun, _model.gunTip)},
                        {tip(mech::LeftPod, _model.podTip), tip(mech::RightPod, _model.podTip)}});
  }

  SceneObject& _root;
  const MechModel& _model;
  const std::string _material;
  Ref<TitanBehavior> _mech;
  Ref<SceneObject> _bottom, _top, _waist;
  // Empty until BuildHalves fills them. They are dereferenced without a check, so no other step
  // may run before it.
  std::optional<mech::Half> _legs, _torso;
};

}  // namespace

// The id must be in the catalogue: for an unknown one the search yields the end of the list, which
// must not be dereferenced.
TitanBehavior& AddParkedMech(std::string_view id, Vector3 place, float turn) {
  const MechModel& model = *std::ranges::find(MechModels(), id, &MechModel::id);
  return *AddParked(model.id, place, turn, [&](SceneObject& root) {
            MechAssembly(root, model).Build();
          }).Find<TitanBehavior>();
}

/// Of one that is nearly done for.
TEMPLATE("Particles/Mechdrop/DamageTitan") {
  AddSmoke(root, Palette::Ink, 14, 1.6f);
  AddFlames(root, 16, 0.8f);
}

// The lambdas keep a reference to the entry, which holds as long as the list is not changed. What
// is private differs from a parked mech by one flag, set after Build; the exhibit has no
// TitanBehavior and cannot be driven.
CONTENT_GROUP() {
  for (const MechModel& model : MechModels()) {
    AddSkin(content, model.id, model.paint);
    content.AddTemplate("Cars/PrivateCars/" + model.id,
                        [&model](SceneObject& root) { MechAssembly(root, model).Build().privateCar = true; });
    content.AddTemplate("ShopGuns/" + model.id,
                        [&model](SceneObject& root) { MechAssembly(root, model).BuildExhibit(); });
  }
}
