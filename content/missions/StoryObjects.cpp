/*
 * Turns the tables of the story into what the game loads and runs. Content groups register a model
 * and a face for each giver and a template for each mission; a template gets one child per step,
 * whose component depends on the kind of step. AddMissions hands the missions to the manager, and
 * AddMissionBeacons puts the givers into the scene, each with the missions that are his. Both load
 * the templates by PathOf, the name under which they were registered, and the texts of steps are
 * named by TermOf on both sides.
 */
#include <cmath>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/human/Human.h"
#include "content/figures/human/Looks.h"
#include "content/missions/Story.h"
#include "content/npc/Outfits.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"
#include "content/scenes/city/Plan.h"
#include "content/tutorial/Courses.h"
#include "content/world/FittingParts.h"
#include "content/world/Props.h"
#include "engine/animation/Animator.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "foundation/MapTypes.h"
#include "missions/beacons/CheckpointForMT.h"
#include "missions/beacons/MissionBeacon.h"
#include "missions/beacons/MissionBeaconHolder.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetHijackVehicle.h"
#include "missions/story/MissionTargetKills.h"
#include "world/map/MapEntrance.h"

namespace {

std::string PathOf(const StoryMission& mission) { return Join("MyMissions/MissionObj/", mission.id); }
std::string NameOf(std::size_t step) { return Join("step", step + 1); }
// Steps are counted from 0 in the code and from 1 in names: the first step of RushHour has the
// text RushHour_d_step1_start.
std::string TermOf(const StoryMission& mission, std::size_t step) {
  return Join(mission.id, "_d_", NameOf(step), "_start");
}

// --- Gates ---

constexpr float spotSize = 3.4f, nearSpot = 4.8f;  // it answers a little before who comes stands in it
// The 0.4 is half the width of a post, so the outer sides of the posts stand at the edges of the
// road, and the beam is as long as the road is wide.
constexpr float toPost = CityPlan::roadWidth / 2 - 0.4f, archHeight = 5;

/// Its tip lies ahead.
void AddArrow(SceneObject& arrow, float size, const Color& color) {
  Add(arrow, {{0, 0, -size / 2}, {size / 3, size / 3, size}, color, "Box", "Bright"});
  for (const float side : {-1.0f, 1.0f})
    Add(arrow, {{side * size * 0.28f, 0, 0}, {size / 3, size / 3, size}, color, "Box", "Bright", {0, -45 * side, 0}});
}

void AddArch(SceneObject& look, const Color& color) {
  for (const float side : {-toPost, toPost}) {
    Add(look, {{side, archHeight / 2, 0}, {0.8f, archHeight, 0.8f}, color, "Box", "Bright"});
    Add(look, {{side, 0.3f, 0}, {1.2f, 0.6f, 1.2f}, Palette::Ink});
  }
  Add(look, {{0, archHeight, 0}, {2 * toPost + 0.8f, 1.2f, 0.8f}, color, "Box", "Bright"});
}

void AddSpot(SceneObject& look, const Color& color) {
  Add(look, {{0, 0.04f, 0}, {spotSize, 0.08f, spotSize}, color, "Cylinder", "Bright"});
  // The tilt is on the box and the component on the place around it, so that turning the place
  // leaves the tilt as it is.
  SceneObject& gem = AddPlace(look, "gem", {0, 3, 0}).Add<RotateTextPVPPoint>().object;
  Add(gem, {{}, Vector3::One * 0.7f, color, "Box", "Bright", {45, 0, 35}});
}

/// Across the street that it stands on.
float TurnOf(Vector3 place) {
  // Expects the streets at multiples of the pitch. On UpStreet x is such a multiple, the remainder
  // is about 0 and the gate isn't turned; on AlongStreet x lies half a pitch off, which gives 90.
  const float fromCrossing = std::remainder(place.x, CityPlan::pitch);
  return std::abs(fromCrossing) < 1 ? 0 : 90;
}

CheckpointForMT& AddGate(SceneObject& target, std::size_t number, Vector3 place, bool isOnFoot) {
  SceneObject& object = AddPlace(target, ToText(number).c_str(), place);
  object.SetLayer(GameLayers::DontUseAim);
  CheckpointForMT& gate = object.Add<CheckpointForMT>();
  gate.activeObj = AddPlace(object, "next", {}, isOnFoot ? 0 : TurnOf(place));
  gate.noActiveObj = AddPlace(object, "later", {}, isOnFoot ? 0 : TurnOf(place));
  for (const auto& [look, color] : {std::pair(gate.activeObj, Palette::Green), {gate.noActiveObj, Palette::Cyan}}) {
    look->Add<MapItem>();
    if (isOnFoot) AddSpot(*look, color);
    else AddArch(*look, color);
  }
  gate.arrow = AddPlace(object, "arrow", {0, isOnFoot ? 4.2f : archHeight + 1.2f, 0});
  gate.bigArrow = AddPlace(object, "sharp arrow", gate.arrow->LocalPosition());
  AddArrow(*gate.arrow, isOnFoot ? 0.8f : 1.6f, Palette::Yellow);
  AddArrow(*gate.bigArrow, isOnFoot ? 1.1f : 2.6f, Palette::Orange);

  // Only the looks are turned, not the gate itself, so for a gate at 90 degrees the box swaps
  // width and depth. On foot it is square and needs no swap.
  const Vector3 size = isOnFoot ? Vector3{nearSpot, 3, nearSpot} : Vector3{2 * toPost, archHeight, 3};
  gate.colliderMT =
      AddBox(object, {0, size.y / 2, 0}, TurnOf(place) == 0 || isOnFoot ? size : Vector3{size.z, size.y, size.x});
  gate.colliderMT->SetTrigger(true);
  return gate;
}

// --- What a step asks for ---

MissionTargetBase& AddTarget(SceneObject& object, const PassGates& task) {
  MissionTargetCheckpoint& target = object.Add<MissionTargetCheckpoint>();
  target.triggerTarget = task.who;
  target.useTimer = task.seconds > 0;
  if (target.useTimer) target.timeForComplete = task.seconds;
  // The list isn't longer yet when the name is made, so gates are called 1, 2, 3 in the order of
  // their places.
  for (const Vector3 place : task.places)
    target.arrCheckpoint.emplace_back(
        AddGate(object, target.arrCheckpoint.size() + 1, place, task.who == EntityForMT::player));
  return target;
}

MissionTargetBase& AddTarget(SceneObject& object, const TakeVehicle& task) {
  MissionTargetHijackVehicle& target = object.Add<MissionTargetHijackVehicle>();
  target.vehicleName = task.id;
  target.vehiclePosition = task.place;
  target.vehicleRotation = {0, task.turn, 0};
  return target;
}

// The count doesn't go to the target: SignOf passes it on, and MakeStep makes it the maxValue of
// the parameter.
MissionTargetBase& AddTarget(SceneObject& object, const DefeatGang& task) {
  MissionTargetKillMob& target = object.Add<MissionTargetKillMob>();
  target.Passive = target.Civilian = target.Police = false;
  target.place = task.place;
  return target;
}

/// On the HUD.
struct Sign {
  const char* icon;
  int count = 1;  // to which it goes; it is kept while he is away
  bool isMarked = true;
};

// The count stays 1 however many gates there are, so MakeStep leaves autoSaveValue off for them.
Sign SignOf(const PassGates&) { return {"flag"}; }
Sign SignOf(const TakeVehicle&) { return {.icon = "car", .isMarked = false}; }
Sign SignOf(const DefeatGang& gang) { return {"skull", gang.count}; }

TargetParameter MakeStep(SceneObject& root, const StoryMission& mission, std::size_t number) {
  const StoryStep& step = mission.steps[number];
  TargetParameter parameter;
  SceneObject& object = SceneObject::Create(NameOf(number), &root);
  // The return type has to be written out: deduced, it would drop the reference and ask for a copy
  // of the bare base. The overload is chosen by the type of the task, so a new kind of step needs
  // its own AddTarget and SignOf before this compiles.
  parameter.target =
      std::visit([&](const auto& task) -> Ref<MissionTargetBase> { return AddTarget(object, task); }, step.what);
  parameter.target->startMessageTerm = TermOf(mission, number);
  const Sign sign = std::visit([](const auto& task) -> Sign { return SignOf(task); }, step.what);
  parameter.nameIcon = sign.icon;
  parameter.maxValue = sign.count;
  parameter.autoSaveValue = sign.count > 1;
  parameter.showIndicator = sign.isMarked;
  return parameter;
}

std::string FaceOf(const char* giver) { return Join("Givers/Faces/", giver); }

void Dress(SceneObject& figure, const Giver& giver) { looks::Dress(figure, "Sporty").mesh = Outfit(giver.outfit); }

}  // namespace

CONTENT_GROUP() {
  for (const Giver& giver : Givers()) {
    const std::string model = Join("Givers/", giver.name);
    // May run long after this loop. It can hold the giver by reference, since the list is static,
    // while the face below copies model, a local that is gone after each round.
    content.AddTemplate(model, [&giver](SceneObject& root) {
      Dress(Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.parent = &root}), giver);
    });
    content.AddBulk<PackedTexture>(FaceOf(giver.name), [model](PackedTexture& picture) {
      Portray(picture, *Resources::Load<SceneObject>(model), Shot::Face(160));
    });
  }
}

CONTENT_GROUP() {
  for (const StoryMission& mission : StoryMissions())
    content.AddTemplate(PathOf(mission), [&mission](SceneObject& root) {
      root.name = mission.id;
      MissionBase& base = root.Add<MissionBase>();
      base.nameScene = "Level1";
      base.GiveMoney = mission.cash;
      base.GiveExp = mission.experience;
      base.giver = mission.giver;
      base.giverFace = Resources::Load<Texture>(FaceOf(mission.giver));
      for (std::size_t i = 0; i < mission.steps.size(); ++i)
        base.listTargetParams.push_back(MakeStep(root, mission, i));
    });
}

TEXTS("new_Missions") {
  for (const StoryMission& mission : StoryMissions()) {
    text(Join(mission.id, "_a_title"), mission.title);
    text(Join(mission.id, "_purpose"), mission.purpose);
    text(Join(mission.id, "_b_start"), mission.offer);
    text(Join(mission.id, "_c_end"), mission.thanks);
    for (std::size_t i = 0; i < mission.steps.size(); ++i) text(TermOf(mission, i), mission.steps[i].task);
  }
}

// --- In the scene ---

void AddMissions() {
  ManagerMissions& manager = SceneObject::Create("missions").Add<ManagerMissions>();
  // As many as there are givers, six with the present list.
  manager.MaxCountAccessMissions = static_cast<int>(Givers().size());
  for (const StoryMission& mission : StoryMissions())
    manager.listMission.push_back(Resources::Load<MissionBase>(PathOf(mission)));
}

void AddMissionBeacons() {
  SceneObject& holder = SceneObject::Create("mission beacons");
  for (const Giver& giver : Givers()) {
    SceneObject& place = AddPlace(holder, giver.name, giver.place);
    SceneObject& figure = human::AddPerson(place, "figure", "Market");
    Dress(figure, giver);
    figure.SetLocalEulerAngles({0, 180, 0});
    AddSpot(place, Palette::Yellow);
    // The middle is at 17, so the column reaches from 4 to 30 and begins above the gem at 3.
    Add(place, {{0, 17, 0}, {0.9f, 26, 0.9f}, Palette::Yellow.WithAlpha(0.75f), "Cylinder", "Glass"}).castsShadow =
        false;
    place.SetLayer(GameLayers::DontUseAim);
    AddBox(place, {0, 1.5f, 0}, {nearSpot, 3, nearSpot}).SetTrigger(true);

    MissionBeacon& beacon = place.Add<MissionBeacon>();
    beacon.tonyAnimator = figure.Find<Animator>();
    beacon.icon = place.Add<MapItem>();
    beacon.icon->type = MapTypes::Mission;
    // Walks the whole list for each giver, which keeps his missions in the order of the story. The
    // string_view makes this compare the letters; two bare pointers would compare addresses.
    for (const StoryMission& mission : StoryMissions())
      if (mission.giver == std::string_view(giver.name))
        beacon.missions.push_back(Resources::Load<SceneObject>(PathOf(mission)));
  }
  // Both calls come after the loop, when all the beacons stand under the holder.
  holder.Add<MissionBeaconHolder>();
  AddMissionLesson(holder);
}
