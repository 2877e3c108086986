// Plays timed lists of animator commands on human figures, as one gallery stand and as a scene of
// its own. AddPerson copies the person prefab, dresses and arms it, and hands a list to its
// AnimationParade. The stand strings all five lists together on one figure, while the scene gives
// each list a row of six figures with staggered starts. A second stand shows fans and shares
// nothing with the figures.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/Fans.h"
#include "content/figures/human/Looks.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "devtools/testing/AnimationParade.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"

namespace {

using Acts = std::vector<AnimationParade::Act>;

// Steps build on earlier ones, so their order matters: Sprint goes on in the fourth step and off
// in the fifth. Within a step C++ wants the named fields in their declared order, here seconds,
// triggers, on or off, then floats.
const Acts going{{.seconds = 1.5f, .floats = {{"SpeedStraight", 0}, {"SpeedSide", 0}}},
                 {.seconds = 2, .floats = {{"SpeedStraight", 1}}},
                 {.seconds = 2, .floats = {{"SpeedStraight", 2}}},
                 {.seconds = 1.5f, .on = {"Sprint"}},
                 {.seconds = 1.5f, .off = {"Sprint"}, .floats = {{"SpeedStraight", 0}, {"SpeedSide", 2}}},
                 {.seconds = 1.5f, .floats = {{"SpeedStraight", -2}, {"SpeedSide", 0}}}};

const Acts fighting{
    {.seconds = 1, .on = {"IsIdle"}},
    {.seconds = 0.4f, .triggers = {"WeaponShootR"}, .off = {"IsIdle"}, .floats = {{"WeaponShootSpeed", 4}}},
    {.seconds = 0.4f, .triggers = {"WeaponShootR"}},
    {.seconds = 1, .triggers = {"WeaponShootR"}},
    {.seconds = 1, .on = {"WeaponAim"}},
    {.seconds = 0.6f, .triggers = {"WeaponShootR"}},
    {.seconds = 2.4f, .triggers = {"WeaponReload"}, .off = {"WeaponAim"}},
    {.seconds = 1, .triggers = {"WeaponEmpty"}},
    {.seconds = 1, .triggers = {"WeaponHolster"}},
    {.seconds = 2, .triggers = {"WeaponDemo"}},
    {.seconds = 1.5f, .triggers = {"WeaponHeal"}},
    {.seconds = 0.5f, .triggers = {"HealStop"}}};

// SpeedStraight goes back to 0 in the step after each walk, so the next pose does not begin with a
// walking speed still set.
const Acts stances{{.seconds = 1.5f, .triggers = {"PoseCrouch"}},
                   {.seconds = 1.5f, .floats = {{"SpeedStraight", 2}}},
                   {.seconds = 2, .triggers = {"PoseProne"}, .floats = {{"SpeedStraight", 0}}},
                   {.seconds = 1.5f, .floats = {{"SpeedStraight", 1}}},
                   {.seconds = 2.2f, .triggers = {"WeaponReload"}, .floats = {{"SpeedStraight", 0}}},
                   {.seconds = 1.5f, .triggers = {"PoseStandUp"}},
                   {.seconds = 1.5f, .triggers = {"Pickup"}},
                   {.seconds = 2, .on = {"IsHelping"}},
                   {.seconds = 1.5f, .triggers = {"PoseDown"}, .off = {"IsHelping"}},
                   {.seconds = 1.5f, .floats = {{"SpeedStraight", 1}}},
                   {.seconds = 1, .triggers = {"StandUp"}, .floats = {{"SpeedStraight", 0}}}};

// IsGrounded goes off for the jump and again for the freefall, and comes back on in the landing
// step of each. RollHeight and OnLadder are cleared in the step right after the one that sets
// them.
const Acts leaping{{.seconds = 0.7f, .triggers = {"Jump"}, .off = {"IsGrounded"}},
                   {.seconds = 1, .triggers = {"PoseStandUp"}, .on = {"IsGrounded"}},
                   {.seconds = 0.3f, .on = {"RollHeight"}},
                   {.seconds = 1, .off = {"RollHeight"}},
                   {.seconds = 2, .on = {"OnLadder"}, .floats = {{"SpeedStraight", 2}}},
                   {.seconds = 1, .off = {"OnLadder"}, .floats = {{"SpeedStraight", 0}}},
                   {.seconds = 1.5f, .triggers = {"FreefallMode"}, .off = {"IsGrounded"}},
                   {.seconds = 2, .triggers = {"ParachuteMode"}},
                   {.seconds = 1.5f, .triggers = {"LandHeavy", "PoseStandUp"}, .on = {"IsGrounded"}},
                   {.seconds = 2.5f, .triggers = {"Die"}},
                   {.seconds = 1, .triggers = {"QuickStand"}}};

const Acts riding{{.seconds = 2, .triggers = {"CarGetInL", "CarModeDriver"}},
                  {.seconds = 1, .floats = {{"SpeedSide", -0.5f}}},
                  {.seconds = 1, .floats = {{"SpeedSide", 0.5f}}},
                  {.seconds = 1, .floats = {{"SpeedSide", 0}}},
                  {.seconds = 1, .triggers = {"CarModePassengerR"}},
                  {.seconds = 1.5f, .triggers = {"CarGetOutL"}}};

void AddGun(SceneObject& figure, float length) {
  // The figure must have a descendant called Weapon, because the result is dereferenced at once.
  SceneObject& grip = *figure.Descendant("Weapon");
  Add(grip, {{0, -0.03f, 0}, {0.04f, 0.1f, 0.05f}, Palette::DarkWood});
  Add(grip, {{0, 0.04f, length * 0.25f}, {0.05f, 0.07f, length}, Palette::DarkStone});
  // A gun of length 0.2 ends here with two boxes, and one of 0.5 gets three more. At 0.5 the body
  // reaches from -0.125 to 0.375 and the barrel from 0.35 to 0.55, so they overlap and leave no
  // gap.
  if (length < 0.4f) return;
  Add(grip, {{0, 0.05f, length * 0.9f}, {0.025f, 0.025f, length * 0.4f}, Palette::DarkStone});
  Add(grip, {{0, -0.05f, 0.1f}, {0.035f, 0.13f, 0.06f}, Palette::DarkStone});
  Add(grip, {{0, 0.01f, -0.2f}, {0.045f, 0.09f, 0.14f}, Palette::DarkWood});
}

void AddPerson(SceneObject* parent, Vector3 place, const Acts& acts, float wait, const char* look,
               const std::string& set) {
  SceneObject& figure = Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.parent = parent});
  figure.SetLocalPosition(place);
  figure.SetLocalEulerAngles({0, 205, 0});
  looks::Dress(figure, look);
  // The name in set chooses both the gun and the animation set loaded below: Fists gets no gun,
  // Rifle one of 0.5, and any other name, such as Pistol, one of 0.2.
  if (set != "Fists") AddGun(figure, set == "Rifle" ? 0.5f : 0.2f);
  figure.Find<Animator>()->animations = Resources::Load<AnimationSet>("Figures/Human/" + set);
  AnimationParade& parade = figure.Add<AnimationParade>();
  parade.acts = acts;
  parade.wait = wait;
}

}  // namespace

GALLERY_STAND(7, "Movements") {
  Acts everything;
  // The joined list has 46 steps and lasts 10 + 12.8 + 17.7 + 14.5 + 7.5 = 62.5 seconds.
  for (const Acts& acts : {going, fighting, stances, leaping, riding})
    everything.insert(everything.end(), acts.begin(), acts.end());
  AddPerson(&stand, {}, everything, 0, "Ranger", "Rifle");
}

GALLERY_STAND(8, "Fans") {
  // Both i % 3 and i / 3 are whole-number operations, giving column and row before the scaling:
  // fan 4 is in column 1 and row 1, so it stands at x 0 and z 0.5.
  for (int i = 0; i < 6; ++i) AddFan(stand, {(i % 3 - 1) * 1.5f, 0, i / 3 * 1.5f - 1}, 180, i);
}

/// Each does the same a little later than his neighbour.
SCENE("Figures") {
  SceneObject& camera = SceneObject::Create("camera");
  camera.SetPosition({0, 6.2f, -10});
  camera.SetEulerAngles({25, 0, 0});
  Camera& eye = camera.Add<Camera>();
  eye.isMain = true;
  eye.fieldOfView = 45;
  SceneObject& sun = SceneObject::Create("sun");
  sun.SetEulerAngles({50, -30, 0});
  sun.Add<Light>();
  Add(SceneObject::Create("ground"), {{0, -0.5f, 0}, {40, 1, 40}, Palette::Grass});

  // Row refers to its list instead of holding it, which works because the lists are constants that
  // outlive the scene's setup.
  struct Row {
    const Acts& acts;
    const char* look;
    const char* set;
  };
  const Row rows[] = {{going, "Sporty", "Rifle"},
                      {fighting, "Ranger", "Rifle"},
                      {stances, "Punk", "Pistol"},
                      {leaping, "Baker", "Fists"},
                      {riding, "Sporty", "Pistol"}};
  Vector3 place{0, 0, -3.4f};
  for (const Row& row : rows) {
    // The start flips between two values: 0 is not below -4, so the first row begins at -4.8, the
    // next at -3.8, then -4.8 again. The shift of 1 is about half the 1.9 between neighbours.
    place.x = place.x < -4 ? -3.8f : -4.8f;  // in each other's gaps
    // The waits run from 0 to 3.5 seconds along a row, and a null parent leaves the figures
    // outside any other object.
    for (int i = 0; i < 6; ++i)
      AddPerson(nullptr, place + Vector3{1.9f, 0, 0} * static_cast<float>(i), row.acts, 0.7f * static_cast<float>(i),
                row.look, row.set);
    place.z += 2.4f;
  }
}
