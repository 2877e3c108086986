/*
 * Describes every weapon as a list of simple coloured blocks and turns such lists into meshes.
 * Small helpers translate ends along the barrel, heights and angles into blocks, and the tables by
 * kind of weapon are written with them. WeaponShapes joins the tables once and keeps the result.
 * AddMergedMesh bakes a list of blocks into one mesh with colours at its vertices, and
 * AddWeaponPart puts a finished mesh into a scene.
 */
#include "content/weapons/Shapes.h"

#include "content/Palette.h"
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"

namespace {

using namespace Palette;
using Blocks = std::vector<Block>;

// Additions to the colours of Palette, for these tables only.
constexpr Color Iron = Color::Hex(0x333a49), Olive = Color::Hex(0x6f8247), Tan = Color::Hex(0xcdb07c);

/// From one place along the barrel to another, with its middle at a height.
Block Bar(float from, float to, float y, float width, float height, Color color, float x = 0) {
  // z runs along the barrel, y is up and x is to the side. From 0.22 to 0.46 gives a middle of
  // 0.34 and a length of 0.24. This counts on shapes that are one unit in size and centred on
  // their origin, as do the other helpers.
  return {{x, y, (from + to) / 2}, {width, height, to - from}, color};
}
Block Tube(float from, float to, float y, float thickness, Color color, float x = 0) {
  // The length goes into y, since a cylinder stands upright until the turn of 90 degrees lays it
  // along z. That keeps `from` and `to` in the same sense as for Bar.
  return {{x, y, (from + to) / 2}, {thickness, to - from, thickness}, color, "Cylinder", "Plain", {90, 0, 0}};
}
/// Its lower end leans back by so many degrees.
Block Leaning(float z, float y, Vector3 size, float degrees, Color color) {
  // Takes z before y, unlike the position it returns. The block turns about its middle, so the
  // upper end comes forward as the lower one goes back: 0.17 high at 14 degrees, each end moves by
  // about 0.02. A negative angle brings the lower end forward, as magazines need it.
  return {{0, y, z}, size, color, "Box", "Plain", {degrees, 0, 0}};
}
/// Round, and seen as a disc from the side.
Block Drum(float z, float y, float across, float width, Color color) {
  // The turn about z lays the axis of the cylinder across the weapon, where Tube lays it along the
  // barrel. `width` is therefore the thickness from side to side.
  return {{0, y, z}, {across, width, across}, color, "Cylinder", "Plain", {0, 0, 90}};
}
// The origin of the weapon lies inside this block, so the hand closes around it. It reaches from
// about -0.10 to 0.06 in height, which is why the bodies in the tables begin near 0.04 and overlap
// its top.
Block Grip(Color color = Iron) { return Leaning(-0.005f, -0.02f, {0.055f, 0.17f, 0.075f}, 14, color); }
/// Of what is held upright, from one height to another.
Block Upright(float from, float to, float width, float depth, Color color, const char* shape = "Box", float z = 0) {
  // From -0.08 to 0.07 gives a middle of -0.005 and a height of 0.15. The shape comes before `z`,
  // so a block that is moved forward or back has to name its shape too, even if it is a box.
  return {{0, (from + to) / 2, z}, {width, to - from, depth}, color, shape};
}

// clang-format off
std::vector<WeaponShape> Rifles() {
  // After the two names comes a point at the front end of the barrel: {0, 0.1, 0.68} for the first
  // rifle, whose last tube ends at 0.68 at that height. Move it along when a barrel changes. Then
  // follow up to three lists of blocks, and an empty list keeps the place of one that is not
  // needed. Stripes are a little larger than what they lie on, such as 0.086 on a body of 0.08,
  // because faces in the same plane would flicker.
  return {
    {"Weapon_Rifle01", "Rifle", {0, 0.1f, 0.68f},
     {Grip(), Bar(-0.07f, 0.22f, 0.09f, 0.075f, 0.1f, DarkStone), Bar(0.22f, 0.46f, 0.085f, 0.085f, 0.09f, Iron),
      Tube(0.46f, 0.64f, 0.1f, 0.035f, DarkStone), Tube(0.62f, 0.68f, 0.1f, 0.05f, Iron), Bar(0.43f, 0.455f, 0.16f, 0.02f, 0.07f, Iron),
      Bar(-0.04f, 0.17f, 0.15f, 0.035f, 0.025f, Iron), Bar(-0.18f, -0.07f, 0.08f, 0.05f, 0.05f, DarkStone), Bar(-0.27f, -0.16f, 0.05f, 0.06f, 0.13f, Iron)},
     {Bar(0.08f, 0.16f, 0.11f, 0.095f, 0.03f, Metal)},
     {Leaning(0.145f, -0.04f, {0.05f, 0.19f, 0.085f}, -10, Orange)}, 0.16f},
    {"Weapon_Smg01", "Smg", {0, 0.1f, 0.47f},
     {Grip(), Bar(-0.08f, 0.35f, 0.095f, 0.08f, 0.11f, Yellow), Bar(0.17f, 0.21f, 0.095f, 0.086f, 0.116f, Iron), Bar(0.25f, 0.29f, 0.095f, 0.086f, 0.116f, Iron),
      Tube(0.35f, 0.47f, 0.1f, 0.05f, Iron), Bar(0.24f, 0.29f, -0.02f, 0.045f, 0.13f, Iron),
      Bar(-0.22f, -0.08f, 0.11f, 0.03f, 0.025f, Iron), Bar(-0.24f, -0.215f, 0.07f, 0.05f, 0.11f, Iron)},
     {Bar(0.04f, 0.1f, 0.16f, 0.03f, 0.03f, Iron)},
     {Bar(0.1f, 0.155f, -0.08f, 0.04f, 0.25f, DarkStone)}},
    {"Weapon_Rifle02", "WoodenRifle", {0, 0.09f, 0.74f},
     {Grip(DarkWood), Bar(-0.07f, 0.22f, 0.09f, 0.075f, 0.1f, Iron), Bar(0.22f, 0.43f, 0.08f, 0.085f, 0.1f, Wood),
      Tube(0.43f, 0.74f, 0.09f, 0.035f, Iron), Tube(0.3f, 0.55f, 0.135f, 0.035f, DarkStone), Bar(0.66f, 0.69f, 0.135f, 0.02f, 0.07f, Iron),
      Leaning(-0.18f, 0.05f, {0.06f, 0.11f, 0.25f}, -12, Wood)},
     {Bar(0.1f, 0.18f, 0.11f, 0.095f, 0.03f, Metal)},
     {Leaning(0.14f, -0.01f, {0.05f, 0.13f, 0.085f}, -12, Brick), Leaning(0.18f, -0.11f, {0.05f, 0.13f, 0.085f}, -32, Brick)}, 0.14f},
    {"Weapon_Rifle03", "Marksman", {0, 0.1f, 0.88f},
     {Grip(), Bar(-0.08f, 0.55f, 0.09f, 0.075f, 0.1f, Tan), Bar(-0.05f, 0.53f, 0.148f, 0.035f, 0.018f, Iron), Bar(0.3f, 0.5f, 0.09f, 0.08f, 0.025f, Iron),
      Tube(0.55f, 0.82f, 0.1f, 0.035f, Iron), Bar(0.8f, 0.88f, 0.1f, 0.06f, 0.045f, DarkStone),
      Bar(-0.28f, -0.08f, 0.095f, 0.06f, 0.07f, Tan), Bar(-0.29f, -0.22f, 0.03f, 0.06f, 0.15f, Iron)},
     {Bar(0.1f, 0.18f, 0.11f, 0.095f, 0.03f, Iron)},
     {Bar(0.09f, 0.19f, -0.01f, 0.05f, 0.12f, Iron)}, 0.157f},
    {"Weapon_Lmg01", "MachineGun", {0, 0.1f, 0.86f},
     {Grip(), Bar(-0.08f, 0.36f, 0.1f, 0.11f, 0.13f, Iron), Tube(0.36f, 0.66f, 0.1f, 0.09f, DarkStone), Tube(0.66f, 0.86f, 0.1f, 0.045f, Iron),
      Bar(0.24f, 0.27f, 0.2f, 0.025f, 0.08f, DarkStone), Bar(0.24f, 0.4f, 0.24f, 0.035f, 0.03f, DarkWood),
      {{0.05f, -0.03f, 0.64f}, {0.02f, 0.22f, 0.02f}, Metal, "Box", "Plain", {0, 0, 22}}, {{-0.05f, -0.03f, 0.64f}, {0.02f, 0.22f, 0.02f}, Metal, "Box", "Plain", {0, 0, -22}},
      Bar(-0.28f, -0.08f, 0.06f, 0.07f, 0.14f, Olive)},
     {Bar(0.1f, 0.18f, 0.13f, 0.13f, 0.03f, Metal)},
     {Bar(0.07f, 0.2f, -0.05f, 0.17f, 0.17f, Olive), Bar(0.09f, 0.18f, 0.08f, 0.03f, 0.1f, Yellow, 0.07f)}, 0.165f},
    {"Weapon_Beam01", "Beam", {0, 0.1f, 0.72f},
     {Grip(), Bar(-0.24f, 0.34f, 0.095f, 0.09f, 0.12f, Snow), Bar(-0.1f, 0.3f, 0.1f, 0.096f, 0.025f, Orange), Tube(0.34f, 0.66f, 0.1f, 0.04f, Yellow),
      Tube(0.38f, 0.41f, 0.1f, 0.15f, Snow), Tube(0.47f, 0.5f, 0.1f, 0.125f, Snow), Tube(0.56f, 0.59f, 0.1f, 0.1f, Snow),
      {{0, 0.1f, 0.68f}, {0.08f, 0.08f, 0.08f}, Orange, "Ball"}, Leaning(-0.04f, 0.17f, {0.02f, 0.05f, 0.22f}, 12, Orange)},
     {}, {Drum(0.135f, -0.01f, 0.11f, 0.07f, Yellow)}},
  };
}

std::vector<WeaponShape> Shotguns() {
  // The two barrels of the double shotgun are 0.07 thick and stand 0.035 to either side, so they
  // just touch in the middle, and the front point lies between them at x 0. The drum of the
  // launcher is 0.22 across and its yellow ring 0.23, which leaves a rim of 0.005 to be seen.
  return {
    {"Weapon_Shotgun01", "PumpShotgun", {0, 0.115f, 0.74f},
     {Grip(DarkWood), Bar(-0.06f, 0.18f, 0.09f, 0.075f, 0.11f, DarkStone), Tube(0.18f, 0.74f, 0.115f, 0.055f, Iron), Tube(0.18f, 0.62f, 0.06f, 0.045f, DarkStone),
      Bar(0.02f, 0.13f, 0.08f, 0.095f, 0.06f, Red), Leaning(-0.17f, 0.05f, {0.06f, 0.11f, 0.25f}, -12, DarkWood)},
     {Bar(0.22f, 0.42f, 0.055f, 0.09f, 0.07f, Wood)}},
    {"Weapon_Shotgun02", "DoubleShotgun", {0, 0.11f, 0.56f},
     {Leaning(-0.04f, 0, {0.06f, 0.2f, 0.085f}, 38, Wood), Bar(-0.02f, 0.13f, 0.09f, 0.12f, 0.1f, Metal), Bar(0.13f, 0.36f, 0.06f, 0.1f, 0.06f, Wood),
      Tube(0.13f, 0.56f, 0.11f, 0.07f, Iron, 0.035f), Tube(0.13f, 0.56f, 0.11f, 0.07f, Iron, -0.035f), Bar(0.46f, 0.485f, 0.11f, 0.145f, 0.075f, Yellow)},
     {Leaning(0, 0.155f, {0.09f, 0.06f, 0.025f}, -30, Iron)}},
    {"Weapon_Shotgun03", "DrumShotgun", {0, 0.1f, 0.66f},
     {Grip(), Bar(-0.26f, 0.46f, 0.095f, 0.09f, 0.12f, Iron), Bar(0.26f, 0.44f, 0.095f, 0.1f, 0.07f, Blue), Tube(0.46f, 0.6f, 0.1f, 0.06f, DarkStone),
      Bar(0.58f, 0.66f, 0.1f, 0.1f, 0.085f, Blue), Bar(0, 0.03f, 0.18f, 0.03f, 0.06f, DarkStone), Bar(0.3f, 0.33f, 0.18f, 0.03f, 0.06f, DarkStone),
      Bar(0, 0.33f, 0.215f, 0.035f, 0.025f, DarkStone), Bar(-0.28f, -0.2f, 0.05f, 0.08f, 0.17f, Blue)},
     {Bar(0.1f, 0.18f, 0.11f, 0.11f, 0.03f, Metal)},
     {Tube(0.085f, 0.19f, -0.06f, 0.22f, Blue), Tube(0.075f, 0.2f, -0.06f, 0.07f, Metal)}},
    {"Weapon_Launcher01", "GrenadeLauncher", {0, 0.12f, 0.58f},
     {Grip(), Bar(-0.07f, 0.07f, 0.1f, 0.08f, 0.12f, Iron), Tube(0.22f, 0.54f, 0.12f, 0.115f, Olive), Tube(0.52f, 0.58f, 0.12f, 0.135f, Yellow),
      Bar(0.24f, 0.29f, 0, 0.05f, 0.15f, Iron), Bar(0.3f, 0.32f, 0.22f, 0.05f, 0.1f, Iron),
      Bar(-0.22f, -0.07f, 0.1f, 0.045f, 0.045f, Olive), Bar(-0.26f, -0.21f, 0.06f, 0.06f, 0.15f, Iron)},
     {}, {Tube(0.07f, 0.22f, 0.08f, 0.22f, DarkStone), Tube(0.13f, 0.16f, 0.08f, 0.23f, Yellow)}},
    {"Weapon_Wave01", "Thunderclap", {0, 0.12f, 0.56f},
     {Grip(), Tube(-0.18f, 0.34f, 0.11f, 0.14f, Violet), Tube(0.34f, 0.42f, 0.12f, 0.19f, Iron), Tube(0.42f, 0.48f, 0.12f, 0.26f, Violet), Tube(0.48f, 0.52f, 0.12f, 0.33f, Iron),
      Tube(0.5f, 0.53f, 0.12f, 0.26f, Cyan), Tube(0.53f, 0.58f, 0.12f, 0.06f, Snow), Tube(0, 0.03f, 0.11f, 0.155f, Cyan), Tube(0.08f, 0.11f, 0.11f, 0.155f, Cyan)},
     {}, {Bar(0.09f, 0.18f, -0.01f, 0.07f, 0.11f, Cyan)}},
  };
}

std::vector<WeaponShape> FarReaching() {
  // `side` is 1 or -1 and flips both the place and the turn, so the two limbs mirror each other.
  // Each sweeps back from the middle: its outer end lies at about x 0.337 and z 0.413.
  const auto limb = [](float side) { return Block{{0.17f * side, 0.1f, 0.48f}, {0.36f, 0.04f, 0.035f}, Iron, "Box", "Plain", {0, 22 * side, 0}}; };
  // Turned the other way than the limb, so that the outer end meets the limb's tip, at about x
  // 0.337 and z 0.411. The inner ends of both halves meet near z 0.13, close to the tail of the
  // bolt at 0.12. A change to the limb or the bolt has to be followed here.
  const auto string = [](float side) { return Block{{0.168f * side, 0.115f, 0.27f}, {0.44f, 0.01f, 0.01f}, Plaster, "Box", "Plain", {0, -40 * side, 0}}; };
  // For the crossbow and the two launchers the third list holds what is loaded. The rocket is four
  // tubes joined end to end from the mouth of the launcher at 0.52 up to 0.84, narrowing from 0.17
  // to 0.06 towards the tip. The front point of the homing launcher is at height 0.15, halfway
  // between its two missiles at 0.1 and 0.2.
  return {
    {"Weapon_Sniper01", "BoltRifle", {0, 0.1f, 1},
     {Grip(Pine), Bar(-0.07f, 0.5f, 0.07f, 0.07f, 0.08f, Pine), Tube(-0.04f, 0.24f, 0.115f, 0.055f, Iron), Tube(0.24f, 1, 0.105f, 0.035f, Iron),
      Bar(0.95f, 0.97f, 0.135f, 0.015f, 0.04f, Iron), Leaning(-0.18f, 0.045f, {0.06f, 0.12f, 0.25f}, -8, Pine), Bar(-0.32f, -0.29f, 0.025f, 0.065f, 0.14f, Iron)},
     {Bar(0.02f, 0.045f, 0.115f, 0.09f, 0.025f, Metal, 0.05f)},
     {Bar(0.1f, 0.19f, 0.005f, 0.05f, 0.07f, Iron)}, 0.14f},
    {"Weapon_Sniper02", "QuickSniper", {0, 0.1f, 0.94f},
     {Grip(Brick), Bar(-0.07f, 0.24f, 0.09f, 0.07f, 0.095f, Iron), Bar(0.24f, 0.54f, 0.09f, 0.08f, 0.085f, Brick), Bar(0.34f, 0.5f, 0.105f, 0.085f, 0.015f, Iron),
      Tube(0.54f, 0.86f, 0.1f, 0.03f, Iron), Tube(0.84f, 0.94f, 0.1f, 0.045f, DarkStone),
      Bar(-0.3f, -0.07f, 0.1f, 0.055f, 0.05f, Brick), Leaning(-0.16f, -0.06f, {0.05f, 0.035f, 0.28f}, 12, Brick), Bar(-0.32f, -0.28f, 0.035f, 0.06f, 0.18f, Brick)},
     {Bar(0.1f, 0.18f, 0.11f, 0.09f, 0.03f, Metal)},
     {Leaning(0.15f, -0.01f, {0.05f, 0.13f, 0.1f}, -10, DarkStone)}, 0.137f},
    {"Weapon_Sniper03", "HeavySniper", {0, 0.11f, 1.2f},
     {Grip(), Bar(-0.3f, 0.58f, 0.1f, 0.09f, 0.12f, Stone), Bar(0.3f, 0.55f, 0.11f, 0.096f, 0.035f, Red), Tube(0.58f, 1.08f, 0.11f, 0.055f, Iron),
      Bar(1.06f, 1.2f, 0.11f, 0.14f, 0.075f, Stone), Bar(1.11f, 1.15f, 0.11f, 0.146f, 0.05f, Iron), Bar(-0.33f, -0.26f, 0.05f, 0.08f, 0.2f, Iron),
      Bar(0.5f, 0.8f, 0.03f, 0.02f, 0.02f, Iron, 0.04f), Bar(0.5f, 0.8f, 0.03f, 0.02f, 0.02f, Iron, -0.04f)},
     {Bar(0.1f, 0.2f, 0.12f, 0.115f, 0.035f, Iron)},
     {Bar(0.07f, 0.2f, -0.02f, 0.06f, 0.14f, Red)}, 0.16f},
    {"Weapon_Crossbow01", "Crossbow", {0, 0.125f, 0.62f},
     {Grip(DarkWood), Bar(-0.08f, 0.56f, 0.075f, 0.06f, 0.07f, Wood), Leaning(-0.17f, 0.045f, {0.055f, 0.11f, 0.22f}, -12, Wood),
      limb(1), limb(-1), string(1), string(-1), Bar(0.52f, 0.58f, 0.08f, 0.09f, 0.09f, Metal)},
     {}, {Tube(0.12f, 0.6f, 0.125f, 0.02f, Plaster), Bar(0.12f, 0.2f, 0.135f, 0.05f, 0.04f, Red), Bar(0.58f, 0.65f, 0.125f, 0.035f, 0.03f, Metal)}},
    {"Weapon_Rocket01", "RocketLauncher", {0, 0.12f, 0.8f},
     {Grip(), Tube(-0.3f, 0.52f, 0.11f, 0.1f, Olive), Tube(-0.4f, -0.3f, 0.11f, 0.15f, Iron), Tube(0.04f, 0.22f, 0.11f, 0.125f, Wood),
      Bar(0.24f, 0.29f, 0, 0.05f, 0.14f, Iron), Bar(0.36f, 0.385f, 0.2f, 0.03f, 0.1f, Iron)},
     {}, {Tube(0.52f, 0.58f, 0.11f, 0.08f, Iron), Tube(0.58f, 0.72f, 0.11f, 0.17f, Red), Tube(0.72f, 0.78f, 0.11f, 0.12f, Red), Tube(0.78f, 0.84f, 0.11f, 0.06f, Snow)}},
    {"Weapon_Homing01", "HomingLauncher", {0, 0.15f, 0.68f},
     {Grip(), Bar(-0.2f, 0.6f, 0.15f, 0.13f, 0.2f, Snow), Bar(0.52f, 0.61f, 0.15f, 0.15f, 0.22f, Iron), Bar(-0.24f, -0.17f, 0.15f, 0.15f, 0.22f, Iron),
      Bar(0.3f, 0.36f, 0.15f, 0.136f, 0.206f, Orange), Bar(0.24f, 0.29f, 0, 0.05f, 0.12f, Iron),
      Bar(0.22f, 0.3f, 0.2f, 0.11f, 0.09f, Iron, -0.12f), Bar(0.215f, 0.305f, 0.2f, 0.08f, 0.06f, Green, -0.125f)},
     {}, {Tube(0.55f, 0.68f, 0.2f, 0.08f, Orange), Tube(0.55f, 0.68f, 0.1f, 0.08f, Orange)}},
  };
}

std::vector<WeaponShape> Pistols() {
  // Magazines that sit in the grip lean by the same 14 degrees and are narrower than it, so only
  // the lower end shows. On the first pistol it ends at about -0.123, some 0.02 below the grip;
  // the long one of the machine pistol reaches about -0.24. If the angle of Grip changes, these
  // have to change with it.
  return {
    {"Weapon_Pistol01", "Pistol", {0, 0.1f, 0.23f},
     {Grip(), Bar(-0.04f, 0.19f, 0.06f, 0.05f, 0.035f, Iron), Tube(0.18f, 0.23f, 0.1f, 0.028f, Iron)},
     {Bar(-0.05f, 0.21f, 0.102f, 0.058f, 0.055f, Stone), Bar(0.18f, 0.2f, 0.135f, 0.015f, 0.02f, Iron)},
     {Leaning(-0.015f, -0.06f, {0.04f, 0.13f, 0.055f}, 14, Orange)}},
    {"Weapon_Pistol02", "Revolver", {0, 0.11f, 0.36f},
     {Leaning(-0.015f, -0.015f, {0.055f, 0.17f, 0.07f}, 24, Wood), Bar(-0.02f, 0.15f, 0.095f, 0.045f, 0.095f, Metal), Tube(0.15f, 0.36f, 0.11f, 0.042f, Metal),
      Bar(0.15f, 0.26f, 0.08f, 0.025f, 0.025f, Metal), Bar(0.325f, 0.35f, 0.14f, 0.012f, 0.03f, Yellow)},
     {Leaning(-0.02f, 0.15f, {0.02f, 0.05f, 0.02f}, -35, Iron)},
     {Tube(0.035f, 0.125f, 0.095f, 0.095f, DarkStone)}},
    {"Weapon_Dart01", "DartPistol", {0, 0.11f, 0.36f},
     {Grip(), Bar(-0.08f, 0.12f, 0.1f, 0.06f, 0.08f, Snow), Tube(0.12f, 0.34f, 0.11f, 0.03f, Iron), Tube(0.32f, 0.36f, 0.11f, 0.045f, Pink),
      Tube(0.04f, 0.2f, 0.055f, 0.05f, Pink)},
     {Bar(-0.11f, -0.06f, 0.125f, 0.04f, 0.035f, Iron)}},
    {"Weapon_Pistol03", "MachinePistol", {0, 0.11f, 0.27f},
     {Grip(), Bar(-0.1f, 0.19f, 0.105f, 0.07f, 0.095f, Iron), Bar(0, 0.17f, 0.105f, 0.076f, 0.035f, Green), Tube(0.19f, 0.27f, 0.11f, 0.035f, DarkStone),
      Bar(0.165f, 0.185f, 0.165f, 0.04f, 0.03f, Iron)},
     {Bar(0.04f, 0.08f, 0.165f, 0.03f, 0.03f, Green)},
     {Leaning(-0.03f, -0.12f, {0.04f, 0.25f, 0.055f}, 14, Green)}},
    {"Weapon_Pistol04", "HandCannon", {0, 0.11f, 0.33f},
     {Grip(), Bar(-0.04f, 0.26f, 0.06f, 0.06f, 0.04f, Iron), Bar(0.14f, 0.33f, 0.11f, 0.066f, 0.07f, Yellow), Bar(0.27f, 0.3f, 0.12f, 0.072f, 0.03f, Iron)},
     {Bar(-0.06f, 0.14f, 0.112f, 0.072f, 0.075f, Yellow), Bar(-0.05f, -0.03f, 0.157f, 0.04f, 0.02f, Iron)},
     {Leaning(-0.015f, -0.06f, {0.045f, 0.13f, 0.06f}, 14, Yellow)}},
  };
}

std::vector<WeaponShape> Melee() {
  // Takes y before z, the other way round than Leaning. Only height, shift, length and angle
  // differ between the pieces of a blade.
  const auto blade = [](float y, float z, float length, float degrees) { return Leaning(z, y, {0.02f, length, 0.075f}, degrees, Snow); };
  // These stand along y and have no front point. The fists have no blocks at all, so their list
  // may be empty. The knife ends in a square of 0.05 turned by 45 degrees, whose diagonal of about
  // 0.07 matches the depth of the blade and makes a point. The sword bends back in three pieces
  // that overlap at the joints: the first ends at height 0.43 and the second starts at about 0.41,
  // where its lower end is back at z 0.
  return {
    {"Weapon_knuckles", "Fists", {}, {}},
    {"Weapon_Knife01", "Knife", {},
     {Upright(-0.08f, 0.07f, 0.04f, 0.05f, DarkWood), Upright(0.07f, 0.09f, 0.045f, 0.12f, Iron), Upright(0.09f, 0.3f, 0.016f, 0.07f, Metal),
      Leaning(0, 0.3f, {0.015f, 0.05f, 0.05f}, 45, Metal), Upright(0.09f, 0.29f, 0.018f, 0.015f, Snow, "Box", 0.03f)}},
    {"Weapon_Bat01", "Bat", {},
     {Upright(-0.11f, -0.08f, 0.07f, 0.07f, Wood, "Cylinder"), Upright(-0.08f, 0.16f, 0.045f, 0.045f, Iron, "Cylinder"), Upright(0.16f, 0.34f, 0.065f, 0.065f, Wood, "Cylinder"),
      Upright(0.34f, 0.74f, 0.1f, 0.1f, Wood, "Cylinder"), Upright(0.48f, 0.56f, 0.105f, 0.105f, Red, "Cylinder")}},
    {"Weapon_Hammer01", "Hammer", {},
     {Upright(-0.14f, 0.7f, 0.05f, 0.05f, Yellow, "Cylinder"), Upright(-0.15f, 0.12f, 0.058f, 0.058f, Iron, "Cylinder"), Upright(0.54f, 0.68f, 0.14f, 0.26f, DarkStone),
      Upright(0.525f, 0.695f, 0.17f, 0.05f, Metal, "Box", 0.14f), Upright(0.525f, 0.695f, 0.17f, 0.05f, Metal, "Box", -0.14f)}},
    {"Weapon_Sword01", "Sword", {},
     {Upright(-0.14f, 0.09f, 0.04f, 0.045f, Violet), Upright(-0.17f, -0.14f, 0.055f, 0.06f, Yellow), Upright(0.09f, 0.115f, 0.09f, 0.15f, Yellow, "Cylinder"),
      blade(0.27f, 0, 0.32f, 0), blade(0.56f, -0.022f, 0.3f, -9), blade(0.8f, -0.085f, 0.23f, -21)}},
  };
}
// clang-format on

}  // namespace

const std::vector<WeaponShape>& WeaponShapes() {
  // Built on the first call and kept until the program ends, so callers may hold on to the
  // reference and to the rows in it.
  static const std::vector<WeaponShape> shapes = [] {
    std::vector<WeaponShape> all;
    // The rows keep this order, and within a kind the order of its table. The lists in braces are
    // constant, so their rows are copied and not moved.
    for (const auto& kind : {Rifles(), Shotguns(), FarReaching(), Pistols(), Melee()})
      all.insert(all.end(), kind.begin(), kind.end());
    return all;
  }();
  return shapes;
}

void AddMergedMesh(ContentBuilder& content, const std::string& path, Blocks blocks) {
  // The closure owns its blocks, as it may run long after the caller's list is gone. Nothing is
  // loaded or computed before the mesh is built.
  content.AddAsset<Mesh>(path, [blocks = std::move(blocks)](Mesh& mesh) {
    for (const Block& block : blocks) {
      const Mesh& shape = *Resources::Load<Mesh>(Join("Shapes/", block.shape));
      const Quaternion turn = Quaternion::Euler(block.turn);
      // Normals are scaled by the inverse of the size, or they would tilt on slanted faces of
      // stretched shapes. With size {1, 2, 1} a normal of (0.71, 0.71, 0) becomes (0.71, 0.35, 0),
      // which is about (0.89, 0.45, 0) at length one. No side of a block may be zero, since it is
      // divided by here.
      const Vector3 inverse{1 / block.size.x, 1 / block.size.y, 1 / block.size.z};
      // Must run before the vertices of this block are added, because the count so far is the
      // offset of its corners. If the blocks before it brought 24 vertices, its corner 5 becomes
      // 29.
      for (const int32_t corner : shape.triangles) mesh.triangles.push_back(corner + std::ssize(mesh.vertices));
      for (std::size_t i = 0; i < shape.vertices.size(); ++i) {
        // First the size, then the turn, then the position. In another order the block would be
        // stretched along the wrong axes or swing around the origin of the weapon.
        mesh.vertices.push_back(block.position + turn * Scaled(shape.vertices[i], block.size));
        // Brought back to length one before the turn, which does not change the length. The shape
        // needs a normal for each of its vertices, as both are read with the same index.
        mesh.normals.push_back(turn * Scaled(shape.normals[i], inverse).Normalized());
        // One colour for each vertex keeps the three lists equally long, and lets differently
        // coloured blocks share a mesh and a material.
        mesh.colors.push_back(block.color);
      }
    }
    // Once at the end, when the vertices of all blocks are in place.
    mesh.RecalculateBounds();
  });
}

// Expects the full path of a mesh, as it was given to AddMergedMesh, and returns the renderer so
// that the caller can go on with it.
MeshRenderer& AddWeaponPart(SceneObject& parent, const char* name, const std::string& meshPath) {
  MeshRenderer& part = SceneObject::Create(name, &parent).Add<MeshRenderer>();
  part.object.tag = "Weapon";
  part.mesh = Resources::Load<Mesh>(meshPath);
  // The same material for every part; the colours of the blocks come with the mesh.
  part.materials = {Resources::Load<Material>("Materials/Character")};
  return part;
}
