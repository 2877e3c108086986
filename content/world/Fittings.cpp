/*
 * Puts together doors, zones, effects and obstacles for vehicles as children of a given place,
 * then hands the finished parts to components that run them during play. Looks come from the
 * BoxMesh assets declared here, loaded by name through ShowModel, while triggers mostly come from
 * AddZone. Bursts of splinters and scraps are templates instead: they are registered as pools, and
 * obstacles ask for them by the pool's name. Sizes in the assets and in the functions that add
 * colliders are written separately, so change them together.
 */
#include "content/world/Fittings.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/match/Pools.h"
#include "content/picture/Emitters.h"
#include "content/world/Audio.h"
#include "content/world/FittingParts.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/Halo.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "foundation/animations/ObjectRotate.h"
#include "world/atmosphere/Lights.h"
#include "world/atmosphere/PauseParticle.h"
#include "world/map/MapEntrance.h"
#include "world/objects/Doors.h"
#include "world/objects/JetpackPickUp.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Obstacles.h"
#include "world/objects/Triggers.h"
#include "world/scenery/LookatOnCamera.h"

namespace {

WorldText& AddSign(SceneObject& parent, const char* text, float size, float turn = 0) {
  return AddWorldText(AddPlace(parent, "sign", {}, turn), size, text, Palette::Yellow);
}

// A sign reads from its -z side, so the disc, 0.03 further along z, lies behind the letters. The
// turn of 90 degrees about x makes the flat end of the cylinder face the reader.
SceneObject& AddDoorSign(SceneObject& parent, const char* text) {
  WorldText& sign = AddSign(parent, text, 0.26f);
  Add(sign.object, {{0, 0, 0.03f}, {0.46f, 0.02f, 0.46f}, Palette::Card, "Cylinder", "Bright", {90, 0, 0}})
      .castsShadow = false;
  return sign.object;
}

// Earth's gravity, for particles that should drop instead of drifting upward.
constexpr Vector3 falling{0, -9.81f, 0};

Particles& AddRisingFrom(SceneObject& parent, Vector3 place, const char* material) {
  Particles& particles = AddRising(parent, "particles", material);
  particles.object.SetLocalPosition(place);
  return particles;
}

}  // namespace

// One object carries both the door controller and the manager of self-moving objects.
void AddFittingKeepers() {
  DoorController& doors = SceneObject::Create("doors and ferries").Add<DoorController>();
  doors.mask = GameLayers::CameraMask;
  doors.audioClipOpenDoor = Resources::Load<AudioClip>("Sounds/World/OpenDoor");
  doors.audioClipCloseDoor = Resources::Load<AudioClip>("Sounds/World/CloseDoor");
  doors.mixerGroup = Resources::Load<MixerGroup>("Mixers/Sound/World");
  doors.object.Add<SelfMovingObjectManager>();
}

// --- Doors and zones ---

ASSET(BoxMesh, "Fittings/Door") {
  // The origin is the lower corner at the hinge, not the middle: the leaf runs from x = 0 to 1.6,
  // so turning the pivot swings it about its edge. Its size has to match doorSize, from which
  // AddDoor makes the collider. The panels are 0.16 thick against the leaf's 0.12 and so stand out
  // 0.02 on both sides.
  SetBlocks(asset, {{{0.8f, 1.3f, 0}, {1.6f, 2.6f, 0.12f}, Palette::White},
                    {{0.8f, 1.85f, 0}, {1, 0.9f, 0.16f}, Palette::WindowGlass},
                    {{0.8f, 0.7f, 0}, {1, 0.8f, 0.16f}, Palette::Concrete},
                    {{1.42f, 1.2f, 0}, {0.1f, 0.24f, 0.3f}, Palette::Ink}});
}

void AddDoor(SceneObject& place, const Color& color, DoorKind kind) {
  // The ids in use are gathered before the new door exists, or it would find its own id among them
  // and never stop moving.
  std::set<std::string> taken;
  for (const Ref<DoorUnit>& other : Scenes::FindAll<DoorUnit>(Among::All)) taken.insert(other->GenerateId());
  // This object holds only the logic. Hinge, leaf and prompt hang from `place`, so raising the
  // door in steps of 0.1 to get another id moves nothing that is seen or touched.
  DoorUnit& door = AddPlace(place, "door", {}).Add<DoorUnit>();
  while (taken.contains(door.GenerateId())) door.object.Move({0, 0.1f, 0});  // doors of one id would open together

  // The opening is centred on `place`, so the hinge sits at x = -0.8 and the leaf reaches to 0.8.
  // The collider is added to the pivot too, and swings with the leaf.
  door.pivot = AddPlace(place, "hinge", {-doorSize.x / 2, 0, 0});
  MeshRenderer& leaf = ShowModel(*door.pivot, "Door");
  leaf.tint = color;
  door.pivot->tag = Surface::Wood;
  door.collider = AddBox(*door.pivot, {doorSize.x / 2, doorSize.y / 2, 0}, {doorSize.x, doorSize.y, 0.14f});
  HideFromAfar(leaf);
  door._doorIsBlocked = kind == DoorKind::Locked;
  door.isOpen = kind == DoorKind::Open;
  // An open door has to start with its leaf already turned, to agree with isOpen.
  if (door.isOpen) door.pivot->SetLocalEulerAngles({0, -90, 0});

  // In the middle of the leaf, and a child of the pivot, so the prompt follows a door that swings.
  SceneObject& facing = AddPlace(*door.pivot, "to the camera", {doorSize.x / 2, 1.3f, 0});
  facing.SetEulerAngles({0, 180, 0});
  facing.Add<LookatOnCamera>();  // not on the prompt, which is switched off and on in every frame
  door.uiPivot = AddPlace(facing, "prompt", {});
  // The sign keeps 0.9 from the middle of the leaf, more than the half width of 0.8, so it clears
  // the leaf even when seen along it.
  SceneObject& before = AddPlace(*door.uiPivot, "before the leaf", {0, 0, -0.9f});
  door.openDoor = AddDoorSign(before, "< >");
  door.closeDoor = AddDoorSign(before, "> <");
}

void AddIndoors(SceneObject& place, Vector3 size) { AddZone(place, "indoors", size).Add<RoomTrigger>(); }

void AddDeathZone(SceneObject& place, Vector3 size) {
  AddZone(place, "deadly", size).Add<DeadPlayerInCollider>().deadTime = 1;
}

void AddJetpackPickUp(SceneObject& place) {
  AddStatic(place, {{0, 0.04f, 0}, {1.5f, 0.08f, 1.5f}, Palette::Orange, "Cylinder"});
  JetpackPickUp& pickUp = AddZone(place, "jetpack", {1.5f, 2, 1.5f}).Add<JetpackPickUp>();
  // The look is an object of its own below the zone: turning and doubling it leaves the trigger
  // box as it is.
  MeshRenderer& look = SceneObject::Create("look", &pickUp.object).Add<MeshRenderer>();
  look.mesh = Resources::Load<Mesh>("Figures/Meshes/Jetpack");
  look.materials = {Resources::Load<Material>("Materials/Character")};
  look.object.SetLocalPosition({0, 1.1f, 0});
  look.object.SetLocalScale(Vector3::One * 2);
  look.object.Add<ObjectRotate>().time = 3;
  HideFromAfar(look);
  pickUp.look = look.object;
}

// The trigger and all that floats above it belong to the zone, while the map mark and the disc on
// the ground belong to `place`.
void AddMapEntrance(SceneObject& place, const std::string& scene) {
  SceneObject& zone = AddZone(place, "entrance", {3, 2.5f, 3});
  zone.Add<MapEntrance>().nameScene = scene;
  place.Add<MapItem>().type = MapTypes::Entrance;
  AddStatic(place, {{0, 0.04f, 0}, {3.4f, 0.08f, 3.4f}, Palette::Cyan, "Cylinder", "Bright"});
  RotateTextPVP& name = AddPlace(zone, "name", {0, 4, 0}).Add<RotateTextPVP>();
  // The card is 0.2 thick, so its faces lie at 0.1 and the letters at 0.12, just clear of it. The
  // back sign is turned by 180 degrees to read properly from behind. Both start with empty text.
  name.nameSceneRight = AddSign(AddPlace(name.object, "front", {0, 0, -0.12f}), "", 0.8f);
  name.nameSceneLeft = AddSign(AddPlace(name.object, "back", {0, 0, 0.12f}), "", 0.8f, 180);
  Add(name.object, {{}, {4.2f, 1.1f, 0.2f}, Palette::Card});
  // The card ends at 4 + 0.55 = 4.55. A cube of 0.5 reaches at most 0.43 from its middle, so the
  // gem stays above 4.86 however it turns.
  SceneObject& gem = AddPlace(zone, "gem", {0, 5.3f, 0}).Add<RotateTextPVPPoint>().object;
  Add(gem, {{}, Vector3::One * 0.5f, Palette::Cyan, "Box", "Bright", {45, 0, 35}});
}

// --- What is only seen ---

void AddSpray(SceneObject& place) {
  // Lifetime, speed and fall belong together. By these numbers alone, a drop that leaves straight
  // up at 5 climbs about 1.27 in half a second, and after 1.3 seconds is still 0.3 above the
  // ground. A longer life would carry it through the floor.
  Particles& drops = AddRisingFrom(place, {0, 2.1f, 0}, "Smoke");
  drops.gravity = falling;
  drops.rate = 24;
  drops.lifetime = {1.1f, 1.3f};
  drops.speed = {4.2f, 5};
  drops.size = {0.2f, 0.35f};
  drops.spread = 18;
  drops.colorOverLife = {Palette::White, Palette::WindowGlass.WithAlpha(0.7f)};
  AddHum(place, "World/Fountain", 0.6f, 5, 30);
}

// About 44 bubbles are alive at a time: 22 a second, living 2 seconds on average. The last colour
// has no alpha, so they fade out instead of vanishing at once.
void AddFumes(SceneObject& place, float radius) {
  Particles& bubbles = AddRisingFrom(place, {}, "Smoke");
  bubbles.rate = 22;
  bubbles.radius = radius;
  bubbles.isDisc = true;
  bubbles.lifetime = {1.5f, 2.5f};
  bubbles.speed = {0.4f, 1};
  bubbles.size = {0.3f, 0.7f};
  bubbles.sizeAtEnd = 2;
  bubbles.colorOverLife = {Palette::Yellow, Palette::Green.WithAlpha(0.7f), Palette::Green.WithAlpha(0)};
}

// Light, halo and flicker sit on the same object, so `place` should be one that has no light of
// its own yet.
void AddFlickeringLight(SceneObject& place, const Color& color, float range) {
  Light& light = place.Add<Light>();
  light.type = Light::Type::Point;
  light.color = color;
  light.range = range;
  Halo& halo = place.Add<Halo>();
  halo.materials = {Resources::Load<Material>("Materials/Smoke")};
  halo.castsShadow = false;
  LightFlickering& flicker = place.Add<LightFlickering>();
  flicker.frequency = 7;
  flicker.amplitude = 0.3f;
}

void AddCampfire(SceneObject& place) {
  // Nine stones, from 0 to 320 degrees. Each gets its own turned place, so the same offset of 0.9
  // along z lands on a ring.
  for (float turn = 0; turn < 360; turn += 40)
    AddStatic(AddPlace(place, "stone", {}, turn), {{0, 0.12f, 0.9f}, {0.5f, 0.28f, 0.32f}, Palette::Stone});
  // The logs cross in the middle. Each is raised by a thousandth of its turn, to 0, 0.06 and 0.12,
  // because tops at one height would flicker where they overlap.
  for (const float turn : {0.0f, 60.0f, 120.0f})
    AddStatic(AddPlace(place, "log", {0, turn / 1000, 0}, turn), {{0, 0.1f, 0}, {1.3f, 0.2f, 0.2f}, Palette::DarkWood});
  AddFlickeringLight(AddPlace(place, "glow", {0, 0.8f, 0}), Palette::Orange, 1.5f);

  Particles& flames = AddRisingFrom(place, {0, 0.3f, 0}, "Bright");
  flames.mesh = Resources::Load<Mesh>("Shapes/Box");
  flames.rate = 26;
  flames.radius = 0.3f;
  flames.spread = 8;
  // Gravity points upward here, so the flames gain speed as they rise.
  flames.gravity = {0, 1.2f, 0};
  flames.lifetime = {0.6f, 1};
  flames.speed = {0.4f, 0.9f};
  flames.size = {0.25f, 0.42f};
  flames.sizeAtEnd = 0.1f;
  flames.colorOverLife = {Palette::Yellow, Palette::Orange, Palette::Red};
}

/// They rise from the end of the string, and are stopped before any flies away. Their ages are their colours.
void AddBalloons(SceneObject& place) {
  AddStatic(place, {{0, 0.15f, 0}, {0.4f, 0.3f, 0.4f}, Palette::DarkStone});
  AddStatic(place, {{0, 1.5f, 0}, {0.04f, 3, 0.04f}, Palette::White});
  Particles& balloons = AddRisingFrom(place, {0, 2.8f, 0}, "Plain");
  balloons.mesh = Resources::Load<Mesh>("Shapes/Ball");
  balloons.bursts = {{0, 3}};  // all that weak devices get
  // With lives of 2.3 to 4 seconds, this keeps about 28 in the air.
  balloons.rate = 9;
  balloons.radius = 0.3f;
  balloons.spread = 40;
  balloons.lifetime = {2.3f, 4};
  balloons.speed = {0.5f, 0.9f};
  balloons.size = {0.55f, 0.7f};
  balloons.colorOverLife = {Palette::Red,  Palette::Yellow, Palette::Green, Palette::Cyan,
                            Palette::Blue, Palette::Pink,   Palette::Orange};
  balloons.object.Add<PauseParticle>();
}

// --- For vehicles ---

ASSET(BoxMesh, "Fittings/Barrier") {
  // The red field is 0.02 higher and thicker than the white board, so it covers the board on all
  // its long faces without sharing a surface with it.
  SetBlocks(asset, {{{0, 0.9f, 0}, {2.6f, 0.4f, 0.14f}, Palette::White},
                    {{0, 0.9f, 0}, {0.8f, 0.42f, 0.16f}, Palette::Red},
                    {{-1.1f, 0.6f, 0}, {0.2f, 1.2f, 0.5f}, Palette::Orange},
                    {{1.1f, 0.6f, 0}, {0.2f, 1.2f, 0.5f}, Palette::Orange}});
}

ASSET(BoxMesh, "Fittings/Post") {
  SetBlocks(asset,
            {{{0, 3, 0}, {0.3f, 6, 0.3f}, Palette::DarkWood}, {{0, 5.5f, 0}, {1.6f, 0.16f, 0.16f}, Palette::DarkWood}});
}

/// Up on both sides: who comes from behind would otherwise meet a wall.
void AddSpringboard(SceneObject& place) {
  // The block fills z from 0 to 2 and a ramp of 9 leaves it at either end, so the whole runs from
  // z = -9 to 11.
  constexpr float height = 1.8f, length = 9, top = 2, width = 5;
  AddSolid(place, {{0, height / 2, top / 2}, {width, height, top}, Palette::Orange});
  for (const float turn : {0.0f, 180.0f}) {
    // Both sides are built alike, going down towards their own -z. The second starts at the far
    // edge of the block and is turned round.
    SceneObject& side = AddPlace(place, "side", {0, 0, turn == 0 ? 0 : top}, turn);
    // The slope is given from its top down along +z, so another half turn points it away from the
    // block.
    AddSlope(AddPlace(side, "ramp", {}, 180), width, {0, height, 0}, {0, 0, length}, Palette::Orange);
    SceneObject& face = AddPlace(side, "arrows", {0, height, 0});
    // The arrows lie in a frame tilted like the ramp, atan2(1.8, 9) or about 11.3 degrees, with
    // its origin at the upper edge. There they need only a distance along z, and 0.04 of thickness
    // leaves 0.02 above the surface.
    face.SetLocalEulerAngles({-Degrees(std::atan2(height, length)), 0, 0});
    for (const float z : {-1.8f, -4.3f, -6.8f})
      for (const float half : {-1.0f, 1.0f})
        AddStatic(face, {{0.8f * half, 0, z}, {2.3f, 0.04f, 0.6f}, Palette::White, "Box", "Plain", {0, 35 * half, 0}});
  }
  // Only the ramp on the -z side has a trigger, since vehicles drive forward. It spans z from -1.5
  // to -0.5, where the ramp rises from 1.5 to 1.7. Its bottom at 1.4 is below that, so wheels on
  // the ramp are inside it.
  SpringboardScript& board =
      AddZone(AddPlace(place, "lip", {0, 1.4f, -1}), "springboard", {5, 2, 1}).Add<SpringboardScript>();
  board.forceJump = 100;
  board.maxVelocity = 45;
}

void AddBarrier(SceneObject& place) {
  ShowModel(place, "Barrier");
  AddBox(place, {0, 0.6f, 0}, {2.6f, 1.2f, 0.4f});
  place.SetLayer(GameLayers::Streetlight);
  // The trigger reaches 2 to the front and back, the solid box only 0.2. A vehicle therefore
  // enters the trigger 1.8 before it would hit the barrier.
  AddBox(place, {0, 0.6f, 0}, {2.8f, 1.2f, 4}).SetTrigger(true);
  DestroyableObstacle& obstacle = place.Add<DestroyableObstacle>();
  // This has to be the name under which POOLS adds the template.
  obstacle.smallParticleName = obstacle.largeParticleName = "Splinters";
  obstacle.hitSpeed = 15;
  obstacle.destroySpeed = 35;
}

TEMPLATE("Fittings/Splinters") {
  // Twenty pieces in one burst, from a point 1 below the root.
  Particles& splinters = AllAtOnce(AddRisingFrom(root, {0, -1, 0}, "Plain"), 20);
  splinters.mesh = Resources::Load<Mesh>("Shapes/Box");
  splinters.gravity = falling;
  splinters.turn = {200, 500};
  splinters.lifetime = {0.6f, 1};
  splinters.speed = {3, 7};
  splinters.size = {0.15f, 0.35f};
  splinters.spread = 60;
  splinters.colorOverLife = {Palette::White, Palette::Red, Palette::Orange};
}

/// Of street furniture that a vehicle has touched, or gone through.
CONTENT_GROUP() {
  // Both templates differ only in the number of pieces and the sound. The flag is captured by
  // value, so a builder that runs after the loop still has its own.
  for (const bool isBroken : {false, true})
    content.AddTemplate(isBroken ? "Fittings/Scraps" : "Fittings/Dents", [isBroken](SceneObject& root) {
      Particles& scraps = AllAtOnce(AddRisingFrom(root, {0, -1.2f, 0}, "Plain"), isBroken ? 22 : 5);
      scraps.mesh = Resources::Load<Mesh>("Shapes/Box");
      scraps.gravity = falling;
      scraps.turn = {200, 700};
      scraps.lifetime = {0.6f, 1.1f};
      scraps.speed = {3, 8};
      scraps.size = {0.1f, 0.4f};
      scraps.spread = 70;
      scraps.colorOverLife = {Palette::White, Palette::Orange, Palette::Card};
      AudioSource& sound = AddWorldSound(root, 70);
      sound.clip = Resources::Load<AudioClip>(isBroken ? "Sounds/Vehicles/Clatter" : "Sounds/Vehicles/Bump");
      sound.nearDistance = 8;
      // The template needs no call to be heard: switching the object on is enough.
      sound.playsOnEnable = true;
    });
}

POOLS() {
  // First the name that users ask for, then the template it is made from.
  pools.Add("Splinters", "Fittings/Splinters", 1);
  pools.Add("Scraps", "Fittings/Scraps", 4);
  pools.Add("Dents", "Fittings/Dents", 1);
}

// Sets posts 20 apart along z and joins neighbours with wires, so four posts stand at 0, 20, 40
// and 60 with three wires. A count of zero builds nothing.
void AddWiredPosts(SceneObject& place, int count) {
  constexpr float gap = 20;
  Ref<ObjectFalls> last;
  for (int i = 0; i < count; ++i) {
    ObjectFalls& post = AddPlace(place, "post", {0, 0, gap * i}).Add<ObjectFalls>();
    post.object.SetLayer(GameLayers::Streetlight);
    post.meshRenderer = ShowModel(post.object, "Post");
    post.rigidbody = post.object.Add<RigidBody>();
    // Kinematic, so that physics does not topple the post while it is untouched.
    post.rigidbody->SetKinematic(true);
    // The order matters: the first box is the solid post, and the second is made a trigger by its
    // index below.
    post.colliders = {AddBox(post.object, {0, 3, 0}, {0.3f, 6, 0.3f}), AddBox(post.object, {0, 3, 0}, Vector3::One)};
    post.colliders[1]->SetTrigger(true);
    // Just above the crossbeam, whose upper side is at 5.58. It is a child of the post, so the end
    // of the wire goes along if the post moves.
    AddPlace(post.object, "top", {0, 5.6f, 0});
    // Empty for the first post, which has no neighbour behind it. Each wire goes into the lists of
    // both its posts, so either one can reach it.
    if (last) {
      SceneObject& wire = AddPlace(place, "wire", {});
      AddWire(wire, {last->object.Child("top"), post.object.Child("top")});
      last->wires.push_back(wire);
      post.wires.push_back(wire);
    }
    last = post;
  }
}
