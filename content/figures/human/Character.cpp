/*
 * Puts the animation machine of human figures together and offers it with four sets of clips, for
 * rifle, pistol, melee and fists. The machine asset declares its parameters and has BuildBody and
 * BuildArms fill one layer each. Every set refers to that same machine and lists only the clips it
 * replaces, so states and ways are written once. AddPerson copies the person template and hands
 * its Animator the chosen set.
 */
#include "content/Builder.h"
#include "content/figures/human/Human.h"
#include "content/figures/human/Machine.h"
#include "engine/animation/Animator.h"

/// The animation machine of players, and what becomes of its clips with other weapons in hand.

namespace {

void AddParameters(MachineBuilder& machine) {
  // Starts as true, for otherwise stand and run would turn to fall before anybody has reported the
  // ground.
  machine.Bools({"IsGrounded"}, true);
  machine.Bools({"IsIdle", "IsMoving", "PoseIsStanding", "PoseIsCrouching", "PoseIsProne", "PoseIsSwimming", "Downed",
                 "OnLadder", "RollHeight", "Sprint", "IsHelping", "WeaponIsPullable", "WeaponShootHold", "WeaponAim",
                 "FPSEdit"});
  machine.Floats({"SpeedStraight", "SpeedSide", "WeaponPull"});
  // These start at 1 because some serve as factors for the speed of a clip: at 0 a reload would
  // stand still and never reach its end.
  machine.Floats(
      {"CrouchSprintSpeedMulti", "WeaponShootSpeed", "WeaponReloadSpeed", "ReloadSPEED", "ShootSPEED", "HealSpeed"}, 1);
  // The layers name parameters by plain strings, so a name changed here must be changed there too;
  // the compiler does not notice.
  machine.Triggers({"Jump",
                    "LandHeavy",
                    "PoseSwim",
                    "PoseStandUp",
                    "PoseCrouch",
                    "PoseProne",
                    "PoseDown",
                    "PoseFall",
                    "Revive",
                    "QuickStand",
                    "QuickProne",
                    "QuickSit",
                    "StandUp",
                    "Die",
                    "Pickup",
                    "FreefallMode",
                    "ParachuteMode",
                    "MotoLift",
                    "CarGetInL",
                    "CarGetInR",
                    "CarGetOutL",
                    "CarGetOutR",
                    "CarGetOut",
                    "CarModeDriver",
                    "CarModePassengerL",
                    "WeaponShoot",
                    "WeaponShootL",
                    "WeaponShootR",
                    "WeaponShootLAlt",
                    "WeaponShootRAlt",
                    "WeaponReload",
                    "WeaponShootJump",
                    "WeaponReloadStop",
                    "WeaponEmpty",
                    "WeaponHolster",
                    "WeaponDemo",
                    "Demo",
                    "WeaponHeal",
                    "HealStop",
                    "CarModePassengerR",
                    "CarModePassengerBack"});
}

// Each pair holds the clip to be replaced, then the one played instead, both as paths below
// Figures/Human/. An empty list keeps the machine's own clips, as with the rifle.
void AddSet(ContentBuilder& content, const char* name, std::vector<std::pair<std::string, std::string>> clips) {
  content.AddAsset<AnimationSet>(Join("Figures/Human/", name), [clips = std::move(clips)](AnimationSet& set) {
    const auto clip = [](const std::string& path) { return Resources::Load<AnimationClip>("Figures/Human/" + path); };
    set.machine = Resources::Load<AnimationMachine>("Figures/Human/Machine");
    for (const auto& [original, by] : clips) set.replacements.push_back({clip(original), clip(by)});
  });
}

}  // namespace

ASSET(AnimationMachine, "Figures/Human/Machine") {
  asset.skeleton = Resources::Load<Skeleton>("Figures/Human/Skeleton");
  MachineBuilder machine(asset, "Figures/Human/");
  AddParameters(machine);
  human::BuildBody(machine.Layer());
  human::BuildArms(machine.Layer());
}

CONTENT_GROUP() {
  std::vector<std::pair<std::string, std::string>> pistol;
  for (const char* clip : {"hold", "aim", "relax", "carry", "shoot", "shootLeft", "reload", "clickEmpty", "holster",
                           "show", "heal", "pullSlack", "pullFull", "lie", "shootLying"})
    pistol.push_back({clip, Join("Pistol/", clip)});
  // The given clip stands in for both aim and shoot, and one clip serves all three ways of
  // resting. A replacement counts wherever the machine uses the clip: aim changes the states Aim
  // and Steady alike.
  const auto bare = [](const char* ready) {
    return std::vector<std::pair<std::string, std::string>>{
        {"hold", "swingFreely"}, {"relax", "swingFreely"}, {"carry", "swingFreely"}, {"aim", ready}, {"shoot", ready}};
  };
  auto fists = bare("guard");
  fists.push_back({"swing", "punchRight"});
  fists.push_back({"shootLeft", "punchLeft"});

  // The names are the ones AddPerson takes as movements, so "Fists" there loads
  // Figures/Human/Fists.
  AddSet(content, "Rifle", {});
  AddSet(content, "Pistol", std::move(pistol));
  AddSet(content, "Melee", bare("wield"));
  AddSet(content, "Fists", std::move(fists));
}

/// Somebody who stands there with a rifle, to be given a life of his own.
TEMPLATE("Figures/Human/Person") {
  human::AddBones(root);
  root.Add<Animator>().animations = Resources::Load<AnimationSet>("Figures/Human/Rifle");
}

// Relies on the Animator that the template adds, as the result of Find is used unchecked. The
// rifle set from the template is replaced in the copy only.
SceneObject& human::AddPerson(SceneObject& parent, const std::string& name, std::string_view movements) {
  SceneObject& person = Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.name = name, .parent = &parent});
  person.Find<Animator>()->animations = Resources::Load<AnimationSet>(Join("Figures/Human/", movements));
  return person;
}
