#include "content/world/Fittings.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/BoxMesh.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "world/audio/ChristmasSleighAudio.h"
#include "world/map/MapEntrance.h"
#include "world/objects/Doors.h"
#include "world/objects/Lifts.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Obstacles.h"
#include "world/objects/Parom.h"
#include "world/objects/TeamLineRenderer.h"
#include "world/objects/Triggers.h"
#include "world/objects/ZipLine.h"
#include "world/scenery/LookatOnCamera.h"

namespace {

/// What moves is one mesh each, and so one draw call.
struct FittingModel {
  const char* name;
  std::vector<Block> blocks;
};

const FittingModel fittingModels[] = {
    {"Door",
     {{{0.8f, 1.3f, 0}, {1.6f, 2.6f, 0.12f}, Palette::White},
      {{0.8f, 1.85f, 0}, {1, 0.9f, 0.16f}, Palette::WindowGlass},
      {{0.8f, 0.7f, 0}, {1, 0.8f, 0.16f}, Palette::Concrete},
      {{1.42f, 1.2f, 0}, {0.1f, 0.24f, 0.3f}, Palette::Ink}}},
    {"Platform",
     {{{0, 0, 0}, {3.6f, 0.2f, 3.6f}, Palette::Yellow},
      {{-1.75f, 0.6f, 0}, {0.1f, 1, 3.6f}, Palette::Orange},
      {{1.75f, 0.6f, 0}, {0.1f, 1, 3.6f}, Palette::Orange}}},
    {"Ferry",
     {{{0, -0.1f, 0}, {7, 0.2f, 11.9f}, Palette::Wood},
      {{0, -1.2f, 0}, {7.4f, 2, 11.6f}, Palette::Blue},
      {{-3.5f, 0.5f, 0}, {0.2f, 1, 11}, Palette::White},
      {{3.5f, 0.5f, 0}, {0.2f, 1, 11}, Palette::White},
      {{-3.5f, 2.4f, 0}, {0.4f, 2.8f, 3}, Palette::White},
      {{3.5f, 2.4f, 0}, {0.4f, 2.8f, 3}, Palette::White},
      {{0, 4, 0}, {7.8f, 0.4f, 4.4f}, Palette::Red},
      {{0, 5, 0}, {3, 1.6f, 2.6f}, Palette::WindowGlass},
      {{0, 5.9f, 0}, {3.5f, 0.3f, 3}, Palette::White}}},
    {"Sleigh",
     {{{0, 0.06f, 0}, {2.6f, 0.1f, 3.6f}, Palette::Red},
      {{0, 0.6f, -1.7f}, {2.6f, 1, 0.2f}, Palette::Red},
      {{0, 0.4f, 1.7f}, {2.6f, 0.6f, 0.2f}, Palette::Yellow}}},
    {"Deer",  // it is led 1.9 m above the ground
     {{{0, -0.7f, 0}, {0.7f, 0.7f, 1.6f}, Palette::Wood},
      {{0, -0.1f, 0.9f}, {0.45f, 0.6f, 0.7f}, Palette::Wood},
      {{0, -0.2f, 1.3f}, {0.16f, 0.16f, 0.16f}, Palette::Red},
      {{0, 0.45f, 0.7f}, {1, 0.12f, 0.1f}, Palette::Plaster},
      {{-0.2f, 0.5f, 0.7f}, {0.1f, 0.6f, 0.12f}, Palette::Plaster},
      {{0.2f, 0.5f, 0.7f}, {0.1f, 0.6f, 0.12f}, Palette::Plaster},
      {{0, -1.4f, 0.6f}, {0.6f, 0.7f, 0.18f}, Palette::DarkWood},
      {{0, -1.4f, -0.6f}, {0.6f, 0.7f, 0.18f}, Palette::DarkWood},
      {{0, -1.8f, 0}, {0.9f, 0.12f, 2}, Palette::Green}}},
    {"Barrier",
     {{{0, 0.9f, 0}, {2.6f, 0.4f, 0.14f}, Palette::White},
      {{0, 0.9f, 0}, {0.8f, 0.42f, 0.16f}, Palette::Red},
      {{-1.1f, 0.6f, 0}, {0.2f, 1.2f, 0.5f}, Palette::Orange},
      {{1.1f, 0.6f, 0}, {0.2f, 1.2f, 0.5f}, Palette::Orange}}},
    {"Post",
     {{{0, 3, 0}, {0.3f, 6, 0.3f}, Palette::DarkWood}, {{0, 5.5f, 0}, {1.6f, 0.16f, 0.16f}, Palette::DarkWood}}}};

MeshRenderer& ShowModel(SceneObject& object, const std::string& name) {
  MeshRenderer& renderer = object.Add<MeshRenderer>();
  renderer.mesh = Resources::Load<Mesh>("Fittings/" + name);
  renderer.materials = {Resources::Load<Material>("Materials/Plain")};
  return renderer;
}

BoxCollider& AddBox(SceneObject& object, Vector3 center, Vector3 size) {
  BoxCollider& box = object.Add<BoxCollider>();
  box.SetCenter(center);
  box.SetSize(size);
  return box;
}

/// Shown, and solid in each of its blocks.
SceneObject& AddSolidModel(SceneObject& parent, const char* name) {
  SceneObject& object = AddPlace(parent, name, {});
  ShowModel(object, name);
  for (const Block& block : std::ranges::find(fittingModels, std::string_view(name), &FittingModel::name)->blocks)
    AddBox(object, block.position, block.size);
  return object;
}

/// It stops neither shots nor looks.
SceneObject& AddZone(SceneObject& parent, const char* name, Vector3 size) {
  SceneObject& zone = AddPlace(parent, name, {});
  zone.SetLayer(GameLayers::DontUseAim);
  AddBox(zone, {0, size.y / 2, 0}, size).SetTrigger(true);
  return zone;
}

WorldText& AddSign(SceneObject& parent, const char* text, float size, float turn = 0) {
  WorldText& sign = AddPlace(parent, "sign", {}, turn).Add<WorldText>();
  sign.materials = {Resources::Load<Material>("Materials/Text")};
  sign.text = text;
  sign.size = size;
  sign.color = Palette::Yellow;
  return sign;
}

void AddWire(SceneObject& holder, std::vector<Ref<SceneObject>> ends) {
  Line& line = holder.Add<Line>();
  line.materials = {Resources::Load<Material>("Materials/Line")};
  line.color = line.endColor = Palette::Ink;
  line.width = line.endWidth = 0.07f;
  holder.Add<TeamLineRenderer>().pointsList = std::move(ends);
}

/// The views below it are the match's own.
NetView& AddLevelView(SceneObject& object) {
  int number = 100;
  for (const Ref<NetView>& view : Scenes::FindAll<NetView>(Among::All))
    if (view->number < 500) number = std::max(number, view->number + 1);
  NetView& view = object.Add<NetView>();
  view.number = number;
  return view;
}

void AddRails(SceneObject& place, float height) {
  for (const float x : {-2.0f, 2.0f})
    AddStatic(place, {{x, height / 2 + 1, 1.7f}, {0.3f, height + 2, 0.3f}, Palette::Orange});
  AddStatic(place, {{0, 0.01f, 0}, {4.4f, 0.04f, 4.2f}, Palette::Card});
  place.Add<MapItem>().type = MapTypes::Lift;
}

Particles& AddUpwardParticles(SceneObject& parent, Vector3 place) {
  Particles& particles = AddPlace(parent, "particles", place).Add<Particles>();
  particles.object.SetLocalEulerAngles({-90, 0, 0});
  particles.materials = {Resources::Load<Material>("Materials/Smoke")};
  particles.castsShadow = false;
  particles.gravity = {0, -9.81f, 0};
  return particles;
}

}  // namespace

CONTENT_GROUP() {
  for (const FittingModel& model : fittingModels)
    content.AddAsset<BoxMesh>(Join("Fittings/", model.name), [&model](BoxMesh& mesh) {
      for (const Block& block : model.blocks) {
        mesh.boxes.push_back({block.position, block.size / 2});
        mesh.paints.push_back(block.color);
      }
    });
}

void AddFittingKeepers() {
  DoorController& doors = SceneObject::Create("doors and ferries").Add<DoorController>();
  doors.mask = GameLayers::CameraMask;
  doors.audioClipOpenDoor = Resources::Load<AudioClip>("Sounds/Vehicles/Gear");
  doors.audioClipCloseDoor = Resources::Load<AudioClip>("Sounds/Vehicles/Door");
  doors.mixerGroup = Resources::Load<MixerGroup>("Mixers/Sound/World");
  doors.object.Add<SelfMovingObjectManager>();
}

// --- Doors and zones ---

void AddDoor(SceneObject& place, const Color& color) {
  std::set<std::string> taken;
  for (const Ref<DoorUnit>& other : Scenes::FindAll<DoorUnit>(Among::All)) taken.insert(other->GenerateId());
  DoorUnit& door = AddPlace(place, "door", {}).Add<DoorUnit>();
  while (taken.contains(door.GenerateId())) door.object.Move({0, 0.1f, 0});  // doors of one id would open together

  door.pivot = AddPlace(place, "hinge", {-doorSize.x / 2, 0, 0});
  MeshRenderer& leaf = ShowModel(*door.pivot, "Door");
  leaf.tint = color;
  leaf.castsShadow = false;
  door.pivot->tag = Surface::Wood;
  door.collider = AddBox(*door.pivot, {doorSize.x / 2, doorSize.y / 2, 0}, {doorSize.x, doorSize.y, 0.14f});
  DetailGroup& detail = door.pivot->Add<DetailGroup>();
  detail.levels = {{0.025f, {leaf}}};

  door.uiPivot = AddPlace(*door.pivot, "prompt", {doorSize.x / 2, 1.3f, 0}, 180);
  door.uiPivot->Add<LookatOnCamera>();
  door.uiPivot->SetEulerAngles({0, 180, 0});
  SceneObject& before = AddPlace(*door.uiPivot, "before the leaf", {0, 0, -0.5f});
  door.openDoor = AddSign(before, "< >", 0.5f).object;
  door.closeDoor = AddSign(before, "> <", 0.5f).object;
}

void AddIndoors(SceneObject& place, Vector3 size) { AddZone(place, "indoors", size).Add<RoomTrigger>(); }

void AddDeathZone(SceneObject& place, Vector3 size) {
  AddZone(place, "deadly", size).Add<DeadPlayerInCollider>().deadTime = 1;
}

void AddMapEntrance(SceneObject& place, const std::string& scene) {
  SceneObject& zone = AddZone(place, "entrance", {3, 2.5f, 3});
  zone.Add<MapEntrance>().nameScene = scene;
  place.Add<MapItem>().type = MapTypes::Entrance;
  AddStatic(place, {{0, 0.04f, 0}, {3.4f, 0.08f, 3.4f}, Palette::Cyan, "Cylinder", "Bright"});
  RotateTextPVP& name = AddPlace(zone, "name", {0, 4, 0}).Add<RotateTextPVP>();
  name.nameSceneRight = AddSign(AddPlace(name.object, "front", {0, 0, -0.12f}), "", 0.8f);
  name.nameSceneLeft = AddSign(AddPlace(name.object, "back", {0, 0, 0.12f}), "", 0.8f, 180);
  Add(name.object, {{}, {4.2f, 1.1f, 0.2f}, Palette::Card});
  SceneObject& gem = AddPlace(zone, "gem", {0, 5.3f, 0}).Add<RotateTextPVPPoint>().object;
  Add(gem, {{}, Vector3::One * 0.5f, Palette::Cyan, "Box", "Bright", {45, 0, 35}});
}

// --- Rides ---

void AddElevator(SceneObject& place, float height) {
  AddRails(place, height);
  AutomaticElevator& elevator = AddSolidModel(place, "Platform").Add<AutomaticElevator>();
  elevator.object.name = "elevator";
  elevator.object.tag = "Parom";
  elevator.endPoint = {0, height - 0.1f, 0};
  elevator.speed = 4.5f / height;
  elevator.waitInState = 4;
  AddLevelView(elevator.object).streamed = {elevator};

  AudioSource& bell = elevator.object.Add<AudioSource>();
  bell.clip = Resources::Load<AudioClip>("Sounds/Interface/Open");
  bell.output = Resources::Load<MixerGroup>("Mixers/Sound/World");
  elevator.OnFirstPoint.authored = elevator.OnSecondPoint.authored = {{bell, "Play"}};
}

void AddLift(SceneObject& place, float height) {
  AddRails(place, height);
  SceneObject& cabin = AddZone(place, "lift", {2.6f, 1, 2.6f});
  cabin.Add<lift>().topPoint = {0, height - 0.1f, 0};
  SceneObject& platform = AddSolidModel(cabin, "Platform");
  platform.SetLayer(GameLayers::Default);
  platform.tag = "Parom";
}

void AddZipLine(SceneObject& place, Vector3 way) {
  constexpr float overhead = 2.5f;
  ZipLine& line = AddZone(place, "zip line", {1.6f, 2, 1.2f}).Add<ZipLine>();
  line.endPoint = AddPlace(place, "end of the zip line", way);
  line.durationInSeconds = way.Length() / 16;
  line.curve.keys = {{0, 0, 0.3f, 0.3f}, {1, 1, 0.5f, 0.5f}};
  std::vector<Ref<SceneObject>> ends;
  for (SceneObject* end : {&place, line.endPoint.Get()}) {
    AddStatic(*end, {{0, 1.3f, -0.8f}, {0.25f, 3, 0.25f}, Palette::Red});
    AddStatic(*end, {{0, overhead + 0.1f, -0.3f}, {0.2f, 0.2f, 1}, Palette::Red});
    ends.push_back(AddPlace(*end, "hook", {0, overhead, 0}));
  }
  AddWire(AddPlace(place, "cable", {}), ends);
}

void AddFerry(SceneObject& place, float crossing) {
  Parom& line = AddPlace(place, "ferry line", {0, 0, ferryLength / 2}).Add<Parom>();
  line.startPoint = line.object.Position();
  line.endPoint = line.object.PointToWorld({0, 0, crossing});
  AddLevelView(line.object);
  NavigationByTwoPoints& ferry = AddSolidModel(line.object, "Ferry").Add<NavigationByTwoPoints>();
  ferry.object.tag = "Parom";
  ferry.key = 1;
  ferry.timeWait = 8;
  ferry.moveVector = {0, 0, crossing};
  ferry.moveTime = Rounded(2 * (ferry.timeWait + crossing / line.speedMove));
  ferry.object.Add<MapItem>().type = MapTypes::Ferry;
}

static void AddSleighBells(NavigationBySeveralPoints& sleigh) {
  ChristmasSleighAudio& bells = sleigh.object.Add<ChristmasSleighAudio>();
  bells.curZeppelin = sleigh;
  bells.distancePlay = 30;
  const auto addLoop = [&](const std::string& name) -> AudioSource& {
    AudioSource& source = sleigh.object.Add<AudioSource>();
    source.clip = Resources::Load<AudioClip>("Sounds/World/" + name);
    source.output = Resources::Load<MixerGroup>("Mixers/Sound/" + name);
    source.maxDistance = bells.distancePlay;
    source.isLooping = source.playsOnEnable = true;
    source.SetEnabled(false);
    return source;
  };
  bells.oneAudioSource = addLoop("SleighRide");
  bells.stopAudioSource = addLoop("SleighStop");
  bells.oleninaSnapshot = Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/SleighRide");
  bells.stopSnapshot = Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/SleighStop");
  bells.mainSnapshot = Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/Main");
}

void AddSleighRide(SceneObject& place, float radius) {
  constexpr int points = 8;
  NavigationBySeveralPoints& sleigh = AddSolidModel(place, "Sleigh").Add<NavigationBySeveralPoints>();
  sleigh.object.tag = "Parom";
  sleigh.key = 2;
  sleigh.parent = place;
  AddSleighBells(sleigh);
  for (int i = 0; i < points; ++i)
    sleigh.path.push_back(
        {Quaternion::Euler(0, 360.0f * i / points, 0) * Vector3{0, 0, -radius}, 3.5f, i == 4 ? 7.0f : 0});
  sleigh.object.SetLocalPosition(sleigh.path[0].point);
  for (const float shift : {3.6f, 6.2f}) {
    SceneObject& deer = AddPlace(place, "deer", sleigh.path[0].point + Vector3{-shift, 1.9f, 0}, 270);
    ShowModel(deer, "Deer");
    sleigh.deersShift.push_back({shift, deer});
  }
}

void AddSpray(SceneObject& place) {
  Particles& drops = AddUpwardParticles(place, {0, 2.1f, 0});
  drops.rate = 24;
  drops.lifetime = {1.1f, 1.3f};
  drops.speed = {4.2f, 5};
  drops.size = {0.2f, 0.35f};
  drops.spread = 18;
  drops.colorOverLife = {Palette::White, Palette::WindowGlass.WithAlpha(0.7f)};
}

// --- For vehicles ---

void AddSpringboard(SceneObject& place) {
  AddSlope(AddPlace(place, "ramp", {}, 180), 5, {0, 1.8f, 0}, {0, 0, 9}, Palette::Orange);
  SpringboardScript& board =
      AddZone(AddPlace(place, "lip", {0, 1.4f, -1}), "springboard", {5, 2, 1}).Add<SpringboardScript>();
  board.forceJump = 100;
  board.maxVelocity = 45;
}

void AddBarrier(SceneObject& place) {
  ShowModel(place, "Barrier");
  AddBox(place, {0, 0.6f, 0}, {2.6f, 1.2f, 0.4f});
  place.SetLayer(GameLayers::Streetlight);
  AddBox(place, {0, 0.6f, 0}, {2.8f, 1.2f, 4}).SetTrigger(true);
  DestroyableObstacle& obstacle = place.Add<DestroyableObstacle>();
  obstacle.smallParticleName = obstacle.largeParticleName = "Splinters";
  obstacle.hitSpeed = 15;
  obstacle.destroySpeed = 35;
}

TEMPLATE("Fittings/Splinters") {
  Particles& splinters = AddUpwardParticles(root, {0, -1, 0});
  splinters.loops = false;
  splinters.rate = 0;
  splinters.bursts = {{0, 20}};
  splinters.lifetime = {0.6f, 1};
  splinters.speed = {3, 7};
  splinters.size = {0.15f, 0.35f};
  splinters.spread = 60;
  splinters.colorOverLife = {Palette::White, Palette::Orange};
}

POOLS() { pools.Add("Splinters", "Fittings/Splinters", 1); }

void AddWiredPosts(SceneObject& place, int count) {
  constexpr float gap = 20;
  Ref<ObjectFalls> last;
  for (int i = 0; i < count; ++i) {
    ObjectFalls& post = AddPlace(place, "post", {0, 0, gap * i}).Add<ObjectFalls>();
    post.meshRenderer = ShowModel(post.object, "Post");
    post.rigidbody = post.object.Add<RigidBody>();
    post.rigidbody->SetKinematic(true);
    post.colliders = {AddBox(post.object, {0, 3, 0}, {0.3f, 6, 0.3f}), AddBox(post.object, {0, 3, 0}, Vector3::One)};
    post.colliders[1]->SetTrigger(true);
    AddPlace(post.object, "top", {0, 5.6f, 0});
    if (last) {
      SceneObject& wire = AddPlace(place, "wire", {});
      AddWire(wire, {last->object.Child("top"), post.object.Child("top")});
      last->wires.push_back(wire);
      post.wires.push_back(wire);
    }
    last = post;
  }
}
