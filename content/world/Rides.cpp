/*
 * Builds what carries people around a level: two kinds of lift, a zip line and a ferry. Meshes,
 * the boom's animation and the ferry's texts are registered as named content, and the functions
 * that add a ride load what they need by name and wire up its components. Both lifts stand in the
 * shaft from AddShaft. The elevator and the ferry line get a network view from AddLevelView, so
 * the order in which they are built decides their numbers.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/controls/Layout.h"
#include "content/figures/MachineBuilder.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/world/Audio.h"
#include "content/world/FittingParts.h"
#include "content/world/Fittings.h"
#include "content/world/Props.h"
#include "engine/animation/Animator.h"
#include "engine/network/NetView.h"
#include "engine/picture/renderers/DetailGroup.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/MapTypes.h"
#include "hud/windows/WalkWindow.h"
#include "world/objects/Lifts.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Parom.h"
#include "world/objects/ZipLine.h"

namespace {

/// The views below it are the match's own.
NetView& AddLevelView(SceneObject& object) {
  // Ends up one above the highest number found below 500, and at 100 at the least: with 7 and 100
  // present the next is 101.
  int number = 100;
  for (const Ref<NetView>& view : Scenes::FindAll<NetView>(Among::All))
    if (view->number < 500) number = std::max(number, view->number + 1);
  NetView& view = object.Add<NetView>();
  view.number = number;
  return view;
}

/// Rails that stand clear of awnings, and a gangway from their top to the roof.
SceneObject& AddShaft(SceneObject& place, float height) {
  constexpr float gap = 1.6f, rails = 1.7f;
  SceneObject& shaft = AddPlace(place, "shaft", {0, 0, -gap});
  shaft.Add<MapItem>().type = MapTypes::Lift;
  AddStatic(shaft, {{0, 0.01f, 0}, {4.6f, 0.04f, 4.2f}, Palette::Card});
  AddStatic(shaft, {{0, height + 3.6f, rails}, {4.5f, 0.5f, 0.5f}, Palette::Orange});
  // The top lies 0.01 below the platform's when that is up. The platform ends at 1.8 and the
  // gangway begins at 1.85, so they pass with 0.05 to spare.
  AddSolid(shaft, {{0, height - 0.11f, 2.05f + gap / 2}, {3.6f, 0.2f, gap + 0.4f}, Palette::Yellow}, Surface::Metal);
  for (const float x : {-2.0f, 2.0f}) {
    AddSolid(shaft, {{x, height / 2 + 1.7f, rails}, {0.3f, height + 3.4f, 0.3f}, Palette::Orange}, Surface::Metal);
    AddSolid(shaft, {{x * 0.9f, height + 0.5f, 2.05f + gap / 2}, {0.1f, 1, gap + 0.4f}, Palette::Orange});
    for (float y = 8; y < height; y += 8)
      AddStatic(shaft, {{x, y, rails + 0.2f + gap / 2}, {0.2f, 0.2f, gap + 0.4f}, Palette::Orange});
  }
  return shaft;
}

/// Across an open side of the platform. It is up at 1.
AnimationOnTrigger& AddBoom(SceneObject& platform, float z) {
  SceneObject& hinge = AddPlace(platform, "hinge", {-1.6f, 1, z});
  HideFromAfar(*AddSolidModel(hinge, "Boom").Find<MeshRenderer>());
  hinge.Add<Animator>().animations = Resources::Load<AnimationSet>("Fittings/Boom/Movements");
  AnimationOnTrigger& boom = hinge.Add<AnimationOnTrigger>();
  boom.autoLoop = false;
  return boom;
}

}  // namespace

// --- Up and down ---

ASSET(BoxMesh, "Fittings/Platform") {
  // Railings stand on the two x sides. The z sides stay open, towards the street and the roof, and
  // AddElevator closes them with booms.
  SetBlocks(asset, {{{0, 0, 0}, {3.6f, 0.2f, 3.6f}, Palette::Yellow},
                    {{-1.75f, 0.6f, 0}, {0.1f, 1, 3.6f}, Palette::Orange},
                    {{1.75f, 0.6f, 0}, {0.1f, 1, 3.6f}, Palette::Orange}});
}

ASSET(BoxMesh, "Fittings/Boom") {
  // Five pieces of 0.66 reach from -0.1 to 3.2. With the hinge at -1.6 that is -1.7 to 1.6, which
  // fills the space between the platform's railings.
  for (int i = 0; i < 5; ++i)
    SetBlocks(
        asset,
        {{{0.23f + 0.66f * static_cast<float>(i), 0, 0}, {0.66f, 0.14f, 0.1f}, i % 2 ? Palette::White : Palette::Red}});
}

ASSET(Skeleton, "Fittings/Boom/Skeleton") { asset.bones = {{"Boom"}}; }

CONTENT_GROUP() {
  // Two equal keys make each clip a still pose. The boom lies along x, so 85 degrees about z raise
  // it, and the machine blends between the two poses.
  for (const auto& [name, angle] : {std::pair("down", 0.0f), {"up", 85}})
    content.AddAsset<AnimationClip>(Join("Fittings/Boom/", name), [angle](AnimationClip& clip) {
      clip.skeleton = Resources::Load<Skeleton>("Fittings/Boom/Skeleton");
      clip.tracks = {{0, std::vector(2, Quaternion::Euler(0, 0, angle))}};
    });
}

ASSET(AnimationMachine, "Fittings/Boom/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Fittings/Boom/Skeleton");
  MachineBuilder machine(asset, "Fittings/Boom/");
  machine.Floats({"Blend"});
  machine.Layer().Blend("Swing", "Blend", nullptr, {{"down", {0}}, {"up", {1}}});
}

ASSET(AnimationSet, "Fittings/Boom/Movements") {
  asset.machine = Resources::Load<AnimationMachine>("Fittings/Boom/Machine");
}

void AddElevator(SceneObject& place, float height) {
  AutomaticElevator& elevator = AddSolidModel(AddShaft(place, height), "Platform").Add<AutomaticElevator>();
  elevator.object.name = "elevator";
  elevator.object.tag = "Parom";
  // The platform is 0.2 thick around its middle, so stopping 0.1 lower brings its top to height.
  // The speed below shrinks as the height grows: 9 gives 0.5, 18 gives 0.25.
  elevator.endPoint = {0, height - 0.1f, 0};
  elevator.speed = 4.5f / height;
  elevator.waitInState = 7;
  elevator.secondToSendOnTheWay = 0.6f;
  AddLevelView(elevator.object).streamed = {elevator};

  AudioSource& bell = AddWorldSound(elevator.object, 50);
  bell.clip = Resources::Load<AudioClip>("Sounds/Interface/Open");
  AnimationOnTrigger &toStreet = AddBoom(elevator.object, -1.7f), &toRoof = AddBoom(elevator.object, 1.7f);
  AudioSource& motor = AddWorldSound(AddPlace(elevator.object, "motor", {}), 30);
  motor.clip = Resources::Load<AudioClip>("Sounds/World/Lift");
  motor.isLooping = true;
  // A boom goes up only at its own stop, the street's at z -1.7 and the roof's at 1.7. On the way
  // both are sent down, so it does not matter which stop was left.
  elevator.OnFirstPoint.authored = {{bell, "Play"}, {motor, "Stop"}, {toStreet, "ToOne"}};
  elevator.OnSecondPoint.authored = {{bell, "Play"}, {motor, "Stop"}, {toRoof, "ToOne"}};
  elevator.OnTheWay.authored = {{motor, "Play"}, {toStreet, "ToZero"}, {toRoof, "ToZero"}};
}

void AddLift(SceneObject& place, float height) {
  // Here the zone is what moves and the platform rides along as its child; in AddElevator the
  // platform itself moves.
  SceneObject& cabin = AddZone(AddShaft(place, height), "lift", {2.6f, 1, 2.6f});
  lift& ride = cabin.Add<lift>();
  ride.topPoint = {0, height - 0.1f, 0};
  ride.speedMove = 8;
  ride.timeDalay = 9;
  SceneObject& platform = AddSolidModel(cabin, "Platform");
  platform.SetLayer(GameLayers::Default);
  platform.tag = "Parom";
}

// --- Along a cable ---

/// A board to stand on, below a pulley.
ASSET(BoxMesh, "Fittings/Trolley") {
  // The pulley reaches from 2.24 to 2.62, so the cable, which hangs from hooks at 2.5, runs
  // through it.
  SetBlocks(asset, {{{0, 0, 0}, {1.2f, 0.08f, 0.7f}, Palette::Yellow},
                    {{-0.56f, 1.1f, 0}, {0.04f, 2.2f, 0.04f}, Palette::Metal},
                    {{0.56f, 1.1f, 0}, {0.04f, 2.2f, 0.04f}, Palette::Metal},
                    {{0, 2.22f, 0}, {1.2f, 0.07f, 0.07f}, Palette::Yellow},
                    {{0, 2.43f, 0}, {0.12f, 0.38f, 0.26f}, Palette::Red}});
}

void AddZipLine(SceneObject& place, Vector3 way) {
  constexpr float overhead = 2.5f;
  const float turn = Degrees(std::atan2(way.x, way.z));
  ZipLine& line = AddZone(place, "zip line", {1.6f, 2, 1.2f}).Add<ZipLine>();
  line.endPoint = AddPlace(place, "end of the zip line", way);
  // The mean speed is 16, so a way of 80 takes 5 seconds. The curve's slopes at its ends, 0.3 and
  // 0.5, are below the mean of 1, which makes the ride slower there than in the middle.
  line.durationInSeconds = way.Length() / 16;
  line.curve.keys = {{0, 0, 0.3f, 0.3f}, {1, 1, 0.5f, 0.5f}};
  line.trolley = AddPlace(place, "trolley", {}, turn);
  HideFromAfar(ShowModel(*line.trolley, "Trolley"));

  std::vector<Ref<SceneObject>> ends;
  // The second mast is turned about, so both posts stand 1.2 outside the ride and their arms reach
  // inwards. The hooks hang over the very start and end.
  for (SceneObject* mast : {&AddPlace(place, "mast", {}, turn), &AddPlace(place, "mast", way, turn + 180)}) {
    AddStatic(*mast, {{0, 1.3f, -1.2f}, {0.25f, 3, 0.25f}, Palette::Red});
    AddStatic(*mast, {{0, overhead + 0.15f, -0.55f}, {0.2f, 0.2f, 1.3f}, Palette::Red});
    ends.push_back(AddPlace(*mast, "hook", {0, overhead, 0}));
  }
  AddWire(AddPlace(place, "cable", {}), ends);
}

// --- Over the water ---

ASSET(BoxMesh, "Fittings/Ferry") {
  // The deck's upper face lies at 0, the height of the object itself. The long sides get railings
  // below, and the ends stay open to get on and off.
  SetBlocks(asset, {{{0, -0.1f, 0}, {7, 0.2f, 11.9f}, Palette::Wood},
                    {{0, -1.2f, 0}, {7.4f, 2, 11.6f}, Palette::Blue},
                    {{0, 4, 0}, {7.8f, 0.4f, 4.4f}, Palette::Red},
                    {{0, 5, 0}, {3, 1.6f, 2.6f}, Palette::WindowGlass},
                    {{0, 5.9f, 0}, {3.5f, 0.3f, 3}, Palette::White}});
  for (const float side : {-1.0f, 1.0f}) {
    SetBlocks(asset, {{{3.5f * side, 0.45f, 0}, {0.2f, 0.9f, 11}, Palette::White},
                      {{3.5f * side, 0.95f, 0}, {0.3f, 0.1f, 11.1f}, Palette::Blue},
                      {{3.1f * side, 0.22f, 0}, {0.6f, 0.44f, 3}, Palette::DarkWood},
                      {{0, 0.005f, 5.6f * side}, {6.8f, 0.01f, 0.5f}, Palette::Yellow}});
    for (const float z : {-1.8f, 1.8f})
      SetBlocks(asset, {{{3.5f * side, 2.4f, z}, {0.25f, 2.8f, 0.25f}, Palette::White},
                        {{3.5f * side, 0.5f, z * 2}, {0.4f, 0.6f, 0.6f}, Palette::Orange}});
  }
}

ASSET(BoxMesh, "Fittings/FerrySign") {
  // The dark plate is 0.07 smaller all around, which leaves a yellow border, and stands out by
  // 0.02 on both faces. AddFerrySign puts its text at 0.08, just in front of the plate's 0.07.
  SetBlocks(asset, {{{0, 1.3f, 0}, {0.16f, 2.6f, 0.16f}, Palette::White},
                    {{0, 2.9f, 0}, {2.9f, 0.7f, 0.1f}, Palette::Yellow},
                    {{0, 2.9f, 0}, {2.76f, 0.56f, 0.14f}, Palette::Ink}});
}

TEXTS("Ferry") {
  text("Leaves", "Leaves in {0} s", "Отправление: {0} с");
  text("Comes", "Ferry in {0} s", "Паром: {0} с");
}

namespace {

/// Beside the way aboard, to be read from both sides.
void AddFerrySign(SceneObject& place, NavigationByTwoPoints& ferry, bool isAtFarEnd) {
  std::vector<Ref<Renderer>> parts = {ShowModel(place, "FerrySign")};
  FerrySign& sign = place.Add<FerrySign>();
  sign.ferry = ferry;
  sign.isAtFarEnd = isAtFarEnd;
  for (const float turn : {0.0f, 180.0f}) {
    SceneObject& face = AddPlace(AddPlace(place, "side", {}, turn), "text", {0, 2.9f, -0.08f});
    sign.faces.emplace_back(AddWorldText(face, 0.36f, "", Palette::White));
    parts.emplace_back(*sign.faces.back());
  }
  // Sign and texts share one level, so they vanish together from afar.
  place.Add<DetailGroup>().levels = {{0.02f, parts}};
}

}  // namespace

void AddFerry(SceneObject& place, float crossing) {
  // Half a ferry ahead, so the near end of the ferry lies at the place itself. Its far end stops
  // at ferryLength + crossing, and the signs stand 1.4 beyond these two landings.
  Parom& line = AddPlace(place, "ferry line", {0, 0, ferryLength / 2}).Add<Parom>();
  line.startPoint = line.object.Position();
  line.endPoint = line.object.PointToWorld({0, 0, crossing});
  line.speedMove = 6;  // who jumps on deck still lands on it
  AddLevelView(line.object);
  NavigationByTwoPoints& ferry = AddSolidModel(line.object, "Ferry").Add<NavigationByTwoPoints>();
  ferry.object.tag = "Parom";
  ferry.key = 1;
  ferry.timeWait = 12;
  ferry.moveVector = {0, 0, crossing};
  // A full round, with two waits and two crossings: for a crossing of 60 at speed 6 that is 2 *
  // (12 + 10) = 44.
  ferry.moveTime = Rounded(2 * (ferry.timeWait + crossing / line.speedMove));
  ferry.object.Add<MapItem>().type = MapTypes::Ferry;
  SceneObject& hull = AddZone(ferry.object, "hull", {6.6f, 2, 21});
  // The hull's middle is 2.4 below the deck, so the 2.45 given to its deck point comes out 0.05
  // above the boards.
  hull.SetLocalPosition({0, -2.4f, 0});
  hull.Add<FerryHull>().deck = {2.4f, 2.45f, 4.8f};
  AddHum(ferry.object, "World/Ferry", 0.4f, 8, 90);
  AddFerrySign(AddPlace(place, "ferry sign", {2.6f, 0, -1.4f}), ferry, false);
  AddFerrySign(AddPlace(place, "ferry sign", {-2.6f, 0, ferryLength + crossing + 1.4f}, 180), ferry, true);
}

/// Fingers do without: whoever walks into a zip line takes it.
HUD_PIECE(HudLayer::Controls) {
  Button& take = AddRoundButton(ForFingers(At(hud.onFoot->object, {0, -196}, {60, 60})), "hand");
  take.object.Add<ZipLineButton>();
  hud.onFoot->butZipLine = Off(take.object);
  // The button that opens doors has E as well, so this one is put ahead of it.
  hud.AddKey("E", take.object, Urgency::Ahead);
  hud.AddPrompt(take.object, Term("KeyPrompts/ZipLine"));
}
