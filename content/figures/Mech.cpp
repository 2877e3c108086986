/*
 * Makes the movements and state machines of a mech's two halves, legs and upper body, and builds
 * the objects that carry them. Leg clips are computed from a figure's measures: a movement
 * function gives hips and feet for a moment between 0 and 1, Write samples it, and Bend turns the
 * place of a foot into joint pitches. Clips of the upper body go a similar way through Kick and
 * WriteTop. The content group registers all this by name for both figures, and AddLegs and AddTop
 * load it by the same names. The order of bones in enums, path tables and skins must agree.
 */
#include "content/figures/Mech.h"

#include <cmath>

#include "content/Builder.h"
#include "content/figures/MachineBuilder.h"
#include "engine/maths/Maths.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

namespace mech {

namespace {

// Indexed by LegBone. The last part of each path is the name that AddLegs gives the joint, so the
// paths match the tree of objects it builds.
constexpr const char* legPaths[LegBoneCount] = {"Pelvis",
                                                "Pelvis/LeftThigh",
                                                "Pelvis/RightThigh",
                                                "Pelvis/LeftThigh/LeftShin",
                                                "Pelvis/RightThigh/RightShin",
                                                "Pelvis/LeftThigh/LeftShin/LeftFoot",
                                                "Pelvis/RightThigh/RightShin/RightFoot"};
// Each parent stands before its children, since AddLegs looks it up among the joints it has
// already made.
constexpr int legParents[LegBoneCount] = {-1, Pelvis, Pelvis, LeftThigh, RightThigh, LeftShin, RightShin};
/// The game turns the arms; the guns on them kick.
constexpr const char* topPaths[TopBoneCount] = {"Torso", "Torso/LeftArm/LeftGun", "Torso/RightArm/RightGun",
                                                "Torso/LeftPod", "Torso/RightPod"};

// --- Legs ---

/// Of a foot, from where it is when standing. `toe` is degrees downwards.
struct Step {
  float ahead = 0, up = 0, toe = 0;
};

// All zero is the standing pose, so a movement names only what differs from it. The height of a
// foot counts from the ground and not from the hips, so lowering shift.y alone bends the knees.
struct LegsPose {
  Vector3 shift, turn;  // of the hips
  Step left{}, right{};
};

/// The pitch of thigh, shin and foot, each against the part above it.
std::array<float, 3> Bend(const Figure::Legs& legs, const Step& step, float hipsDown) {
  // From the hip joint down to the ankle: 2.95 - 0.3 = 2.65 for the light one when standing.
  const float down = legs.hip - legs.ankle - hipsDown - step.up;
  // Thigh, shin and reach must be able to close a triangle. A foot too far away is stopped just
  // short of a straight leg, one too near just short of a folded one; the direction is kept.
  const float reach = std::clamp(std::hypot(down, step.ahead), std::abs(legs.thigh - legs.shin) + 0.1f,
                                 (legs.thigh + legs.shin) * 0.999f);
  // Law of cosines: the angle between the sides a and b. The clamp keeps a rounding error from
  // driving acos out of its range into NaN.
  const auto corner = [](float a, float b, float opposite) {
    return Degrees(std::acos(std::clamp((a * a + b * b - opposite * opposite) / (2 * a * b), -1.0f, 1.0f)));
  };
  // Positive pitch swings a hanging leg backwards, so a foot that is ahead gives a negative angle.
  const float way = Degrees(std::atan2(-step.ahead, down));
  // The sign of knee chooses the side of the line from hip to ankle on which the knee lies. For
  // the light one standing, way is 0 and the corners are about 39.1 and 40.5 degrees, so with knee
  // -1 the thigh is at 39.1 and the shin at -40.5.
  const float thigh = way - legs.knee * corner(legs.thigh, reach, legs.shin);
  const float shin = way + legs.knee * corner(legs.shin, reach, legs.thigh);
  // Each part takes off the pitch of the one above it. The example gives 39.1, -79.6 and 40.5,
  // which add up to a toe of 0: the sole stays level however the leg bends, as long as the hips
  // are not pitched.
  return {thigh, shin - thigh, step.toe - shin};
}

using LegsMovement = std::function<LegsPose(float moment)>;

// Samples 33 moments from 0 to 1 with both ends included, so a looping movement must give the same
// pose at 0 and at 1.
void Write(AnimationClip& clip, const Figure& figure, float length, bool isLooping, const LegsMovement& movement) {
  constexpr int pictures = 32;
  clip.skeleton = Resources::Load<Skeleton>("Figures/Mech/Legs");
  clip.length = length;
  clip.isLooping = isLooping;
  // One track for each bone in the order of LegBone, so that tracks can be indexed by bone below.
  // The clip must come without tracks.
  for (int bone = 0; bone < LegBoneCount; ++bone) clip.tracks.push_back({bone});
  // Turns are written as the difference from the standing bend, which AddLegs has already given
  // the joints.
  const std::array<float, 3> rest = Bend(figure.legs, {}, 0);
  for (int i = 0; i <= pictures; ++i) {
    const LegsPose pose = movement(static_cast<float>(i) / pictures);
    clip.tracks[Pelvis].shifts.push_back(pose.shift);
    clip.tracks[Pelvis].turns.push_back(Quaternion::Euler(pose.turn));
    // Left and right alternate in LegBone, so the next part of the same leg is two further on:
    // LeftThigh 1, LeftShin 3, LeftFoot 5.
    for (const auto& [step, thigh] : {std::pair(pose.left, LeftThigh), {pose.right, RightThigh}}) {
      // The leg folds by as much as the hips sink, which keeps the foot at its height.
      const std::array<float, 3> bend = Bend(figure.legs, step, -pose.shift.y);
      for (int part = 0; part < 3; ++part)
        clip.tracks[thigh + 2 * part].turns.push_back(Quaternion::Euler(bend[part] - rest[part], 0, 0));
    }
  }
}

// Takes one full turn while moment runs from 0 to 1, so a shifted moment or a whole multiple of it
// still closes a loop.
float Wave(float moment) { return std::sin(2 * Pi * moment); }
// Eases from 0 to 1 and is at rest at either end; t must lie in that range.
float Smooth(float t) { return t * t * (3 - 2 * t); }

/// A foot stands still on the ground that passes below the hips, and then swings ahead.
Step GoingFoot(const Figure::Gait& gait, float moment, float stride) {
  // The right foot is asked for with half a cycle added, so moment can pass 1.
  moment = Repeat(moment, 1);
  // Runs evenly from half a stride ahead to half a stride behind, as the ground does below a body
  // at steady speed.
  if (moment < gait.onGround) return {stride * (0.5f - moment / gait.onGround)};
  const float swing = (moment - gait.onGround) / (1 - gait.onGround);
  // Starts where the standing part ended, at -0.5 strides, and arrives at 0.5. The sine is 0 at
  // both ends, so lift and toe join without a jump. The toe points down first, 12.7 degrees at
  // swing 0.25, is level at 0.625 and then points up, -4.2 at 0.75.
  return {stride * (Smooth(swing) - 0.5f), gait.lift * std::sin(Pi * swing),
          30 * (1 - 1.6f * swing) * std::sin(Pi * swing)};
}

/// At that part of its full speed. The weight comes down with each foot.
void WriteGoing(AnimationClip& clip, const Figure& figure, float part) {
  Figure::Gait gait = figure.gait;
  // A slower gait takes longer for its cycle: 1.25 times as long at half speed.
  const float slower = 1.5f - 0.5f * part;
  gait.lift *= 0.6f + 0.4f * part;
  // At lower speeds a foot stands for more than half the cycle, so for a while both are down. The
  // light one gets 0.57 at half speed instead of its own 0.45.
  gait.onGround = std::max(gait.onGround, 0.62f - 0.1f * part);
  // At full speed the figure's own share counts. The line above would give the light one 0.52 and
  // take away the moments in which both feet are in the air.
  if (part == 1) gait.onGround = figure.gait.onGround;
  // The stride is the way the body covers while one foot stands, so foot and ground move alike.
  // For the light one running it is 8.5 * 0.82 * 0.45, about 3.14 metres.
  const float cycle = gait.cycle * slower, stride = gait.speed * part * cycle * gait.onGround;
  Write(clip, figure, cycle, true, [=](float moment) {
    // The hips sink by 0 to bob and do not rise above standing height. They do so twice a cycle
    // and are lowest at 0.05 and 0.55, just after a foot has come down.
    return LegsPose{.shift = {0.05f * Wave(moment + 0.5f), -gait.bob * (1 + Wave(2 * moment + 0.15f)) / 2, 0},
                    .turn = {4 * part, 4 * part * Wave(moment + 0.25f), -gait.roll * Wave(moment)},
                    .left = GoingFoot(gait, moment, stride),
                    .right = GoingFoot(gait, moment + 0.5f, stride)};
  });
  // The feet come down at 0 and 0.5 of the cycle. Call times are on the scale of the clip's
  // length, hence the factor.
  clip.calls = {{0.02f * cycle, "StepLeft"}, {0.52f * cycle, "StepRight"}};
}

// Hands over functions that write the clips. They hold the figure by reference, so it must outlive
// them, as the static ones of Light and Heavy do. WriteLegsMachine uses the same clip names.
void WriteLegs(ContentBuilder& content, const Figure& figure) {
  const auto add = [&](const char* name, std::function<void(AnimationClip&)> write) {
    content.AddAsset<AnimationClip>(Join("Figures/", figure.name, "/", name), std::move(write));
  };
  add("stand", [&](AnimationClip& clip) {
    Write(clip, figure, 4, true, [](float moment) { return LegsPose{.shift = {0, 0.03f * Wave(moment) - 0.03f, 0}}; });
  });
  add("tread", [&](AnimationClip& clip) { WriteGoing(clip, figure, 0.05f); });
  add("walk", [&](AnimationClip& clip) { WriteGoing(clip, figure, 0.5f); });
  add("run", [&](AnimationClip& clip) { WriteGoing(clip, figure, 1); });
  add("fly", [&](AnimationClip& clip) {
    Write(clip, figure, 2, true, [](float moment) {
      const float sway = 0.08f * Wave(moment);
      return LegsPose{.turn = {6, 0, 0}, .left = {-0.5f + sway, 0.55f, 38}, .right = {0.25f - sway, 0.8f, 30}};
    });
  });
  add("land", [&](AnimationClip& clip) {
    Write(clip, figure, 1.1f, false, [&](float moment) {
      constexpr float deepest = 0.18f;
      // Goes down within 0.18 of the clip, about 0.2 seconds, and takes the rest to rise. Both
      // branches give 1 where they meet.
      const float depth = moment < deepest ? Smooth(moment / deepest) : 1 - Smooth((moment - deepest) / (1 - deepest));
      return LegsPose{.shift = {0, -0.34f * figure.legs.hip * depth, 0}, .turn = {9 * depth, 0, 0}};
    });
    clip.calls = {{0.01f, "Land"}};
  });
  add("die", [&](AnimationClip& clip) {
    Write(clip, figure, 1.3f, false, [&](float moment) {
      // Gathers speed like a fall and reaches 1 at about 0.77 of the clip; from there on the pose
      // is held.
      const float fall = std::min(moment * moment * 1.7f, 1.0f);
      return LegsPose{.shift = {0, -0.56f * figure.legs.hip * fall, 0},
                      .turn = {14 * fall, 10 * fall, 9 * fall},
                      .left = {0.7f * fall},
                      .right = {-0.9f * fall, 0, 20 * fall}};
    });
    clip.calls = {{0.9f, "Land"}};
  });
}

// The states are added before the ways, so that FromAll covers them. Respawn and Reset stand first
// and so win over the rest; they are also the only ways out of Die.
void WriteLegsMachine(AnimationMachine& asset, const Figure& figure) {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Mech/Legs");
  MachineBuilder machine(asset, Join("Figures/", figure.name, "/"));
  machine.Bools({"IsMoving", "IsIdle"});
  machine.Bools({"IsGrounded"}, true);
  machine.Floats({"SpeedStraight"});
  machine.Triggers({"Landing", "Death", "Reset", "Respawn"});
  LayerBuilder legs = machine.Layer();
  // 1.0625 for the light one and 0.6875 for the heavy one, so each reaches its full run at its own
  // top speed.
  const float fullSpeed = figure.gait.speed / 8;  // as the game measures it
  const int stand = legs.State("Stand", "stand");
  const int go =
      legs.Blend("Go", "SpeedStraight", nullptr, {{"tread", {0.05f}}, {"walk", {fullSpeed / 2}}, {"run", {fullSpeed}}});
  const int fly = legs.State("Fly", "fly"), land = legs.State("Land", "land"), die = legs.State("Die", "die");
  legs.FromAll().To(land).On("Respawn").Fade(0.06f);  // it has dropped from the sky
  legs.FromAll().To(stand).On("Reset").Fade(0);
  legs.FromAll({die}).To(die).On("Death").Fade(0.1f);
  // If Landing and IsGrounded are both set, this way wins because it stands first; IsGrounded
  // alone leads to Stand.
  legs.From({fly}).To(land).On("Landing").Fade(0.06f);
  // A Landing left over from here would otherwise end the next flight as soon as it begins.
  legs.From({stand, go, land}).Stay().On("Landing");
  legs.From({fly}).To(stand).On("IsGrounded").Fade(0.2f);
  legs.From({stand, go}).To(fly).Unless("IsGrounded").Fade(0.25f);
  legs.From({land}).To(fly).Unless("IsGrounded").After(0.3f).Fade(0.25f);
  // Whoever is moving leaves the landing after 0.4 of it, 0.44 seconds; otherwise it plays to its
  // end and goes to Stand.
  legs.From({land}).To(go).Above("SpeedStraight", 0.3f).After(0.4f).Fade(0.3f);
  legs.From({land}).To(stand).After(1).Fade(0.2f);
  // Starting needs more than 0.1 and stopping less than 0.06, so a speed hovering around 0.08 does
  // not flicker between the two.
  legs.From({stand}).To(go).Above("SpeedStraight", 0.1f).Fade(0.2f);
  legs.From({go}).To(stand).Below("SpeedStraight", 0.06f).Fade(0.35f);
}

// --- The upper body ---

/// How far back a gun has been kicked, and how high its muzzle went.
struct Kick {
  float back = 0, up = 0;
};

// Only the given bones get a track. The movement is asked for each bone, so two guns can move
// differently in one clip.
void WriteTop(AnimationClip& clip, float length, bool isLooping, const std::vector<int>& bones,
              const std::function<Kick(int bone, float moment)>& movement) {
  constexpr int pictures = 24;
  clip.skeleton = Resources::Load<Skeleton>("Figures/Mech/Top");
  clip.length = length;
  clip.isLooping = isLooping;
  for (const int bone : bones) {
    AnimationClip::Track& track = clip.tracks.emplace_back(AnimationClip::Track{bone});
    for (int i = 0; i <= pictures; ++i) {
      const Kick kick = movement(bone, static_cast<float>(i) / pictures);
      // Backwards is -z, and a negative pitch raises the muzzle.
      track.shifts.push_back({0, 0, -kick.back});
      track.turns.push_back(Quaternion::Euler(-kick.up, 0, 0));
    }
  }
}

// The full kick comes at once and dies away: 0.45 metres and 5 degrees at 0, about 0.13 and 1.5 at
// 0.2. The factor 1 - moment brings it to exactly 0 at the end, which exp alone would not.
Kick Shot(float moment) {
  const float kick = std::exp(-5 * moment) * (1 - moment);
  return {0.45f * kick, 5 * kick};
}

void WriteTops(ContentBuilder& content, const Figure& figure) {
  const auto add = [&](const char* name, float length, bool isLooping, std::vector<int> bones,
                       std::function<Kick(int, float)> movement) {
    content.AddAsset<AnimationClip>(
        Join("Figures/", figure.name, "/", name),
        [=, bones = std::move(bones)](AnimationClip& clip) { WriteTop(clip, length, isLooping, bones, movement); });
  };
  const auto shot = [](int, float moment) { return Shot(moment); };
  // Four shots for each gun in one pass. LeftGun is odd and RightGun even, so they fire half a
  // shot apart. Of the 24 steps in a clip each shot gets six.
  const auto rattle = [](int bone, float moment) { return Shot(Repeat(moment * 4 + (bone % 2) * 0.5f, 1)); };
  // Down in the first quarter, held, and up again in the last: 0.6, 1.2 and 0.6 seconds for the
  // guns. The negative value points the muzzle down.
  const auto lowered = [](int, float moment) {
    return Kick{0, -28 * Smooth(std::clamp(4 * std::min(moment, 1 - moment), 0.0f, 1.0f))};
  };
  add("sway", 5, true, {Torso}, [](int, float moment) { return Kick{0, 0.7f * Wave(moment)}; });
  add("shoot left", 0.4f, false, {LeftGun}, shot);
  add("shoot right", 0.4f, false, {RightGun}, shot);
  add("shoot both", 0.4f, false, {LeftGun, RightGun}, shot);
  add("fire on", 0.5f, true, {LeftGun, RightGun}, rattle);
  add("reload guns", 2.4f, false, {LeftGun, RightGun}, lowered);
  add("launch left", 0.4f, false, {LeftPod}, shot);
  add("launch right", 0.4f, false, {RightPod}, shot);
  add("reload pods", 3, false, {LeftPod, RightPod}, lowered);
}

/// The triggers are those that a mech names for its weapons.
void WriteTopMachine(AnimationMachine& asset, const Figure& figure) {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Mech/Top");
  MachineBuilder machine(asset, Join("Figures/", figure.name, "/"));
  machine.Triggers({"Reset", "ShootLeft", "ShootRight", "ShootBoth", "FireOn", "ShootEnd", "ReloadGuns", "LaunchLeft",
                    "LaunchRight", "ReloadPods"});
  // The sway goes on underneath, and the states Guns and Pods, which have no clip, let it through.
  machine.Layer().State("Sway", "sway");

  // Guns and pods have a layer each, so a launch does not break off a shot.
  LayerBuilder guns = machine.Layer();
  const int ready = guns.State("Guns");
  std::vector<int> shots;
  for (const auto& [trigger, clip] :
       {std::pair("ShootLeft", "shoot left"), {"ShootRight", "shoot right"}, {"ShootBoth", "shoot both"}}) {
    shots.push_back(guns.State(trigger, clip));
    guns.FromAll().To(shots.back()).On(trigger).Fade(0.02f).Again();
  }
  const int fireOn = guns.State("FireOn", "fire on"), reload = guns.State("ReloadGuns", "reload guns");
  guns.FromAll().To(ready).On("Reset").Fade(0.1f);
  guns.From({ready}).To(fireOn).On("FireOn").Fade(0.05f);
  guns.From({fireOn}).To(ready).On("ShootEnd").Fade(0.1f);
  // An old ShootEnd would otherwise stop the next FireOn as soon as it begins.
  guns.From({ready}).Stay().On("ShootEnd");
  guns.From({ready, fireOn}).To(reload).On("ReloadGuns").Fade(0.1f);
  // Reloading waits until the shot has played out. The way back to Guns opens at the same time, so
  // this one must be written before it.
  guns.From(shots).To(reload).On("ReloadGuns").After(1).Fade(0.1f);
  // From was given its own copy of the list, so reload joins only the way back to Guns.
  shots.push_back(reload);
  guns.From(shots).To(ready).After(1).Fade(0.1f);

  LayerBuilder pods = machine.Layer();
  const int closed = pods.State("Pods");
  const int left = pods.State("LaunchLeft", "launch left"), right = pods.State("LaunchRight", "launch right"),
            reloading = pods.State("ReloadPods", "reload pods");
  pods.FromAll().To(left).On("LaunchLeft").Fade(0.02f).Again();
  pods.FromAll().To(right).On("LaunchRight").Fade(0.02f).Again();
  // Unlike the guns, the pods break off a launch to reload. If both are asked for at once, the
  // launch goes first.
  pods.FromAll({reloading}).To(reloading).On("ReloadPods").Fade(0.1f);
  pods.From({left, right, reloading}).To(closed).After(1).Fade(0.1f);
}

// --- Both ---

SkinnedRenderer& AddSkin(SceneObject& half, const Figure& figure, const char* mesh, const std::string& material) {
  SkinnedRenderer& skin = half.Add<SkinnedRenderer>();
  skin.mesh = Resources::Load<Mesh>(Join("Figures/", figure.name, "/", mesh));
  skin.materials = {Resources::Load<Material>(material)};
  return skin;
}

Animator& AddAnimator(SceneObject& half, const Figure& figure, const char* set) {
  Animator& animator = half.Add<Animator>();
  animator.animations = Resources::Load<AnimationSet>(Join("Figures/", figure.name, "/", set));
  return animator;
}

SceneObject& AddJoint(SceneObject& parent, const char* name, Vector3 place, float pitch = 0) {
  SceneObject& joint = SceneObject::Create(name, &parent);
  joint.SetLocalPosition(place);
  joint.SetLocalEulerAngles({pitch, 0, 0});
  return joint;
}

// Points into the given path and copies nothing: "Pelvis/LeftThigh" gives "LeftThigh", and a path
// without a slash is its own name.
const char* NameOf(const char* path) { return std::strrchr(path, '/') ? std::strrchr(path, '/') + 1 : path; }

}  // namespace

ASSET(Skeleton, "Figures/Mech/Legs") {
  for (int bone = 0; bone < LegBoneCount; ++bone) asset.bones.push_back({legPaths[bone], legParents[bone]});
}
ASSET(Skeleton, "Figures/Mech/Top") {
  // The arms appear in the paths but are no bones, so the guns have the torso as their parent
  // here.
  for (int bone = 0; bone < TopBoneCount; ++bone)
    asset.bones.push_back({topPaths[bone], bone == Torso ? -1 : static_cast<int>(Torso)});
}

CONTENT_GROUP() {
  for (const Figure* figure : {&Light(), &Heavy()}) {
    const std::string folder = Join("Figures/", figure->name, "/");
    // The functions keep copies of the pointer and the folder, since the loop's own variables end
    // with each round.
    content.AddAsset<Mesh>(folder + "Legs", [=](Mesh& mesh) { figure->buildLegs(Builder(mesh)); });
    content.AddAsset<Mesh>(folder + "Top", [=](Mesh& mesh) { figure->buildTop(Builder(mesh)); });
    WriteLegs(content, *figure);
    WriteTops(content, *figure);
    content.AddAsset<AnimationMachine>(folder + "LegsMachine",
                                       [=](AnimationMachine& machine) { WriteLegsMachine(machine, *figure); });
    content.AddAsset<AnimationMachine>(folder + "TopMachine",
                                       [=](AnimationMachine& machine) { WriteTopMachine(machine, *figure); });
    for (const std::string half : {"Legs", "Top"})
      content.AddAsset<AnimationSet>(folder + half + "Moves", [=](AnimationSet& set) {
        set.machine = Resources::Load<AnimationMachine>(folder + half + "Machine");
      });
  }
}

Half AddLegs(SceneObject& parent, const Figure& figure, const std::string& material) {
  const Figure::Legs& legs = figure.legs;
  SkinnedRenderer& skin = AddSkin(parent, figure, "Legs", material);
  const std::array<float, 3> rest = Bend(legs, {}, 0);
  for (int bone = 0; bone < LegBoneCount; ++bone) {
    // Bones 1 and 2 give 0, 3 and 4 give 1, 5 and 6 give 2. The result is not used for Pelvis.
    const int part = (bone - 1) / 2;  // thigh, shin, foot
    // Each joint lies at the end of the part above it, so with the standing pitches the foot's
    // joint comes out at ankle height.
    const Vector3 place = bone == Pelvis ? Vector3{0, legs.hip, 0}
                          : part == 0    ? Vector3{bone == LeftThigh ? -legs.side : legs.side, 0, 0}
                                         : Vector3{0, part == 1 ? -legs.thigh : -legs.shin, 0};
    SceneObject& above = bone == Pelvis ? parent : *skin.bones[legParents[bone]];
    skin.bones.push_back(AddJoint(above, NameOf(legPaths[bone]), place, bone == Pelvis ? 0 : rest[part]));
  }
  return {AddAnimator(parent, figure, "LegsMoves"), skin};
}

Half AddTop(SceneObject& parent, const Figure& figure, const std::string& material) {
  SkinnedRenderer& skin = AddSkin(parent, figure, "Top", material);
  SceneObject& torso = AddJoint(parent, "Torso", {});
  const auto mirrored = [](Vector3 place) { return Vector3{-place.x, place.y, place.z}; };
  SceneObject &left = AddJoint(torso, "LeftArm", figure.shoulder),
              &right = AddJoint(torso, "RightArm", mirrored(figure.shoulder));
  // In the order of TopBone, which is how the mesh numbers its bones. The arms are objects only
  // and have no place in this list.
  skin.bones = {torso, AddJoint(left, "LeftGun", {}), AddJoint(right, "RightGun", {}),
                AddJoint(torso, "LeftPod", figure.pod), AddJoint(torso, "RightPod", mirrored(figure.pod))};
  return {AddAnimator(parent, figure, "TopMoves"), skin};
}

}  // namespace mech
