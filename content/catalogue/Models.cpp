/*
 * Describes small models as lists of coloured blocks and registers each list as a template under
 * "ShopGuns/". Helpers make single shapes and whole assemblies, three tables give the lists their
 * names, and the content group turns every entry into a template that adds its blocks one after
 * another. A block's place is its middle and its size the full extent, so a box 0.09 high around
 * the origin ends at 0.045.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"

/// Supplies, attachments and chests at their true size, around the origin. An attachment's origin is where it touches
/// its weapon.
namespace {

using Blocks = std::vector<Block>;

// The left list is taken by value, so the joined list grows out of a copy and neither operand
// changes.
Blocks operator+(Blocks blocks, const Blocks& more) {
  blocks.insert(blocks.end(), more.begin(), more.end());
  return blocks;
}

Block Upright(Vector3 place, float diameter, float height, const Color& color) {
  // The place is the middle of the cylinder, not its foot. To stand one on a surface, add half its
  // height, as Rounds does.
  return {place, {diameter, height, diameter}, color, "Cylinder"};
}
/// Along z.
Block Lying(Vector3 place, float diameter, float length, const Color& color) {
  // The cylinder's axis is y, so the length stays in the second number and the turn about x lays
  // it along z.
  return {place, {diameter, length, diameter}, color, "Cylinder", "Plain", {90, 0, 0}};
}
Block Lamp(Vector3 place, Vector3 size, const Color& color) { return {place, size, color, "Box", "Bright"}; }

/// On a face that looks along z.
Blocks PlusSign(Vector3 place, float size, const Color& color) {
  // Two crossed bars, each a third as thick as it is long. The place has to lie close to the face:
  // the front of Medkit_Kit is at 0.055, and a sign at 0.056 with half a depth of 0.004 ends at
  // 0.06, so 0.005 of it shows.
  return {{place, {size, size / 3, 0.008f}, color}, {place, {size / 3, size, 0.008f}, color}};
}

Blocks Case(Vector3 size, const Color& color, const Color& trim) {
  const float top = size.y / 2;
  // The band of trim is 0.008 larger than the box and so stands out by 0.004 all round, like a
  // seam. The two posts begin just inside the lid and end inside the grip, which leaves no gap,
  // and their outer sides at 0.065 meet the ends of the grip, which is 0.13 wide.
  return {{{}, size, color},
          {{}, {size.x + 0.008f, size.y + 0.008f, 0.012f}, trim},
          {{0, top + 0.04f, 0}, {0.13f, 0.018f, 0.025f}, trim},
          {{-0.056f, top + 0.016f, 0}, {0.018f, 0.034f, 0.025f}, trim},
          {{0.056f, top + 0.016f, 0}, {0.018f, 0.034f, 0.025f}, trim}};
}

Blocks Bottle(const Color& drink, const Color& label, const Color& cap) {
  // The label is 0.004 wider than the body, because two surfaces in the same place would flicker.
  // The ball sits on the body's upper edge at 0.065 and makes the shoulder from which the neck
  // rises.
  return {Upright({}, 0.09f, 0.13f, drink),
          Upright({0, -0.005f, 0}, 0.094f, 0.06f, label),
          {{0, 0.065f, 0}, {0.09f, 0.06f, 0.09f}, drink, "Ball"},
          Upright({0, 0.11f, 0}, 0.036f, 0.06f, drink),
          Upright({0, 0.145f, 0}, 0.044f, 0.024f, cap)};
}

/// A box with a row of rounds standing in it.
Blocks Rounds(const Color& box, int count, float length, const Color& casing, const Color& tip) {
  constexpr float width = 0.22f;
  Blocks blocks = {{{}, {width + 0.02f, 0.09f, 0.11f}, box},
                   {{0, 0, 0.002f}, {0.13f, 0.045f, 0.11f}, Palette::Plaster}};
  // Divides by the count, so there must be at least one round. Five rounds give steps of 0.044 and
  // a thickness of 0.0352, with middles from -0.088 to 0.088, so the row is centred on the box.
  const float step = width / static_cast<float>(count), thickness = 0.8f * step;
  for (int i = 0; i < count; ++i) {
    const float x = step * (static_cast<float>(i) + 0.5f) - width / 2;
    blocks.push_back(Upright({x, 0.045f + length / 2, 0}, thickness, length, casing));
    // The tip's middle is the upper end of the casing, so half of it is hidden. For a length of
    // 0.07 it is 0.055 high and 0.0275 of that sticks out.
    blocks.push_back(
        {{x, 0.045f + length, 0}, {0.85f * thickness, 0.02f + length / 2, 0.85f * thickness}, tip, "Ball"});
  }
  return blocks;
}

Blocks TreasureChest(const Color& wood, const Color& bands, const Color& lock) {
  const Vector3 alongX{0, 0, 90};
  // The lid is a cylinder turned to lie along x, with its axis at 0.05, the upper edge of the box.
  // It is as deep as the box, 0.44, so its lower half disappears inside and only the round upper
  // half is seen.
  Blocks blocks = {{{0, -0.1f, 0}, {0.7f, 0.3f, 0.44f}, wood},
                   {{0, 0.05f, 0}, {0.44f, 0.7f, 0.44f}, wood, "Cylinder", "Plain", alongX},
                   {{0, 0.05f, 0}, {0.72f, 0.04f, 0.46f}, bands},
                   {{0, -0.24f, 0}, {0.72f, 0.04f, 0.46f}, bands},
                   {{0, 0.02f, 0.235f}, {0.12f, 0.15f, 0.04f}, lock},
                   {{0, 0.01f, 0.255f}, {0.03f, 0.06f, 0.01f}, Palette::Ink}};
  // Each strap has a straight part for the box and a disc for the lid. Both are 0.47 deep against
  // 0.44, so they stand out by 0.015 and meet without a step.
  for (const float x : {-0.25f, 0.25f}) {
    blocks.push_back({{x, -0.1f, 0}, {0.08f, 0.3f, 0.47f}, bands});
    blocks.push_back({{x, 0.05f, 0}, {0.47f, 0.08f, 0.47f}, bands, "Cylinder", "Plain", alongX});
  }
  return blocks;
}

Blocks Crown() {
  Blocks blocks = {Upright({}, 0.3f, 0.09f, Palette::Yellow), Upright({0, 0.045f, 0}, 0.26f, 0.004f, Palette::Violet)};
  // Keep this even: the balls change between cyan and red, and with an odd number two of the same
  // colour would meet where the ring closes. Eight points stand 45 degrees apart.
  constexpr int points = 8;
  for (int i = 0; i < points; ++i) {
    const float angle = 2 * Pi * static_cast<float>(i) / points;
    const Vector3 way{0.135f * std::sin(angle), 0, 0.135f * std::cos(angle)};
    blocks.push_back(Upright(way + Vector3{0, 0.08f, 0}, 0.04f, 0.09f, Palette::Yellow));
    blocks.push_back(
        {way + Vector3{0, 0.135f, 0}, {0.045f, 0.045f, 0.045f}, i % 2 ? Palette::Red : Palette::Cyan, "Ball"});
  }
  return blocks;
}

Blocks Fist() {
  using Palette::LightSkin;
  Blocks blocks = {{{0, 0, -0.01f}, {0.13f, 0.12f, 0.08f}, LightSkin},
                   {{0.025f, -0.025f, 0.05f}, {0.1f, 0.036f, 0.04f}, LightSkin},
                   {{0, -0.09f, -0.01f}, {0.11f, 0.06f, 0.085f}, Palette::Red}};
  // Fingers 0.03 wide stand 0.034 apart, which leaves narrow gaps. The outer two sit lower, at
  // about 0.034 against 0.038, so the knuckles form a slight arch.
  for (const float x : {-0.051f, -0.017f, 0.017f, 0.051f})
    blocks.push_back({{x, 0.04f - 0.12f * std::abs(x), 0.03f}, {0.03f, 0.075f, 0.07f}, LightSkin});
  return blocks;
}

std::map<std::string, Blocks> SupplyModels() {
  using namespace Palette;
  // The names become the last part of the template's path. In a map only one of two entries with
  // the same name survives, so each must be unique. Where parts are joined, a braced list is
  // written as Blocks{...}, since it cannot stand beside a + on its own.
  return {
      {"Medkit_Bandage", Blocks{{{}, {0.24f, 0.075f, 0.015f}, Sand, "Box", "Plain", {0, 0, 35}},
                                {{0, 0, 0.006f}, {0.24f, 0.075f, 0.015f}, LightSkin, "Box", "Plain", {0, 0, -35}},
                                Lying({0, 0, 0.01f}, 0.095f, 0.02f, White)} +
                             PlusSign({0, 0, 0.02f}, 0.066f, Green)},
      {"Medkit_Kit", Case({0.3f, 0.22f, 0.11f}, White, Green) + PlusSign({0, 0, 0.056f}, 0.14f, Green)},
      {"Medkit_Case", Case({0.38f, 0.28f, 0.16f}, Red, Ink) + PlusSign({0, 0, 0.081f}, 0.18f, White)},
      {"Boost_Speed",
       {Upright({}, 0.1f, 0.17f, Cyan),
        Upright({}, 0.088f, 0.19f, Metal),
        Upright({0, 0.096f, 0}, 0.03f, 0.006f, DarkStone),
        {{-0.008f, 0.022f, 0.048f}, {0.02f, 0.06f, 0.012f}, Yellow, "Box", "Plain", {0, 0, 25}},
        {{-0.018f, -0.022f, 0.047f}, {0.02f, 0.06f, 0.012f}, Yellow, "Box", "Plain", {0, 0, 25}}}},
      {"Boost_Regeneration", Bottle(Green, White, Wood) + PlusSign({0, -0.005f, 0.046f}, 0.04f, Green)},
      {"Boost_Damage", Bottle(Red, Yellow, Leaf)},
      {"VIP_Day", Crown()},

      {"ammoPistol", Rounds(Blue, 5, 0.035f, Yellow, Brick)},
      {"ammoRifle", Rounds(Leaf, 6, 0.07f, Yellow, Brick)},
      {"ammoShotgun", Rounds(Orange, 4, 0.06f, Red, Red)},
      {"ammoSniperRifle", Rounds(Violet, 4, 0.12f, Yellow, Metal)},
      {"ammoAll",
       Case({0.42f, 0.26f, 0.2f}, Pine, Ink) + Blocks{Lamp({-0.07f, 0, 0.1f}, {0.035f, 0.14f, 0.01f}, Yellow),
                                                      Lamp({0, 0, 0.1f}, {0.035f, 0.14f, 0.01f}, Yellow),
                                                      Lamp({0.07f, 0, 0.1f}, {0.035f, 0.14f, 0.01f}, Yellow)}},

      {"Chest_Wooden", TreasureChest(Wood, DarkWood, Metal)},
      {"Chest_Bronze", TreasureChest(DarkWood, Orange, Yellow)},
      {"Chest_Silvern", TreasureChest(Blue, Snow, Metal)},
      {"Chest_Golden", TreasureChest(Violet, Yellow, Cyan)},
      {"Chest_Supplies",
       {{{}, {0.5f, 0.36f, 0.4f}, Wood},
        {{0, 0.17f, 0}, {0.53f, 0.08f, 0.43f}, Sand},
        {{0, 0.015f, 0}, {0.08f, 0.4f, 0.44f}, Red},
        {{0, 0.015f, 0}, {0.54f, 0.4f, 0.08f}, Red}}},
  };
}

std::map<std::string, Blocks> GrenadeModels() {
  using namespace Palette;
  // Parts overlap on purpose, so that no gap shows between them. The discs of the mine, for
  // example, become narrower upwards and each starts below the top of the one before: the first
  // ends at 0.025, the second begins at 0.01.
  return {
      {"Weapon_Frag01",
       {{{}, {0.11f, 0.13f, 0.11f}, Pine, "Ball"},
        Upright({}, 0.114f, 0.018f, Yellow),
        Upright({0, 0.07f, 0}, 0.04f, 0.035f, Metal),
        {{-0.02f, 0.088f, 0}, {0.07f, 0.012f, 0.026f}, Metal},
        {{-0.062f, 0.045f, 0}, {0.012f, 0.095f, 0.026f}, Metal, "Box", "Plain", {0, 0, -12}},
        Lying({0.035f, 0.075f, 0}, 0.036f, 0.008f, Red)}},
      {"Weapon_Sticky01",
       {{{}, {0.11f, 0.11f, 0.11f}, Violet, "Ball"},
        {{}, {0.17f, 0.02f, 0.02f}, Green},
        {{}, {0.02f, 0.17f, 0.02f}, Green},
        {{}, {0.02f, 0.02f, 0.17f}, Green},
        {{}, {0.16f, 0.02f, 0.02f}, Green, "Box", "Plain", {0, 0, 45}},
        {{}, {0.16f, 0.02f, 0.02f}, Green, "Box", "Plain", {0, 0, -45}}}},
      {"Weapon_Fire01", Bottle(Earth, Plaster, Plaster) +
                            Blocks{{{0.01f, 0.19f, 0}, {0.06f, 0.09f, 0.06f}, Orange, "Ball", "Bright"},
                                   {{0.002f, 0.178f, 0.015f}, {0.035f, 0.05f, 0.04f}, Yellow, "Ball", "Bright"}}},
      {"Weapon_Mine01",
       {Upright({}, 0.26f, 0.05f, DarkStone), Upright({0, 0.025f, 0}, 0.21f, 0.03f, Yellow),
        Upright({0, 0.04f, 0}, 0.16f, 0.03f, Pine), Upright({0, 0.06f, 0}, 0.06f, 0.03f, Red)}},
      {"Weapon_Remote01",
       {Upright({-0.05f, 0, 0}, 0.05f, 0.18f, Red),
        Upright({}, 0.05f, 0.18f, Red),
        Upright({0.05f, 0, 0}, 0.05f, 0.18f, Red),
        {{}, {0.158f, 0.07f, 0.056f}, Ink},
        Lamp({0, 0, 0.03f}, {0.07f, 0.035f, 0.012f}, Green),
        Upright({0.025f, 0.1f, 0.02f}, 0.008f, 0.13f, Metal)}},
      {"Weapon_ZombieGrenade",
       {{{}, {0.13f, 0.13f, 0.13f}, Grass, "Ball", "Bright"},
        Upright({0, 0.08f, 0}, 0.04f, 0.07f, WindowGlass),
        Upright({0, 0.12f, 0}, 0.05f, 0.025f, Violet)}},
      {"Weapon_knuckles", Fist()},
  };
}

std::map<std::string, Blocks> AttachmentModels() {
  using namespace Palette;
  // Each model starts exactly at the origin, where the weapon is: sights rise from y = 0, the
  // magazine's body and the handle hang down from it, and the barrel runs forward from z = 0. A
  // shifted first block would leave a gap or sink into the weapon.
  return {
      {"Upgrade_Sight01",
       {{{0, 0.008f, 0}, {0.045f, 0.016f, 0.09f}, DarkStone},
        {{0, 0.04f, 0.025f}, {0.052f, 0.055f, 0.025f}, Asphalt},
        Lamp({0, 0.042f, 0.025f}, {0.038f, 0.038f, 0.027f}, Cyan),
        {{0, 0.022f, -0.025f}, {0.02f, 0.014f, 0.025f}, Red}}},
      {"Upgrade_Sight02",
       {{{0, 0.012f, 0}, {0.03f, 0.024f, 0.1f}, Asphalt},
        Lying({0, 0.042f, 0}, 0.04f, 0.2f, DarkStone),
        Lying({0, 0.042f, 0.1f}, 0.062f, 0.06f, Asphalt),
        Lying({0, 0.042f, -0.09f}, 0.05f, 0.04f, Asphalt),
        Lying({0, 0.042f, 0.102f}, 0.05f, 0.06f, Cyan),
        Upright({0, 0.068f, 0}, 0.025f, 0.02f, Orange)}},
      {"Upgrade_Magazine01",
       {{{0, -0.06f, 0}, {0.042f, 0.12f, 0.072f}, DarkStone},
        {{0, -0.16f, 0.017f}, {0.042f, 0.11f, 0.072f}, DarkStone, "Box", "Plain", {-18, 0, 0}},
        {{0, -0.215f, 0.035f}, {0.05f, 0.02f, 0.082f}, Orange, "Box", "Plain", {-18, 0, 0}},
        Lying({0, 0.005f, 0}, 0.018f, 0.06f, Yellow)}},
      {"Upgrade_Handle01",
       {{{0, -0.01f, 0}, {0.04f, 0.02f, 0.08f}, DarkStone},
        Upright({0, -0.065f, 0}, 0.036f, 0.1f, Asphalt),
        Upright({0, -0.05f, 0}, 0.042f, 0.012f, Orange),
        Upright({0, -0.08f, 0}, 0.042f, 0.012f, Orange),
        Upright({0, -0.115f, 0}, 0.046f, 0.014f, DarkStone)}},
      {"Upgrade_Barrel01",
       {Lying({0, 0, 0.01f}, 0.036f, 0.02f, Metal), Lying({0, 0, 0.1f}, 0.052f, 0.17f, Asphalt),
        Lying({0, 0, 0.05f}, 0.056f, 0.014f, Orange), Lying({0, 0, 0.18f}, 0.022f, 0.014f, Ink)}},
  };
}

}  // namespace

CONTENT_GROUP() {
  // The map that models() returns lives only as long as the inner loop. The template's function
  // therefore takes its own copy of the blocks, as a reference would dangle if it ran later.
  for (const auto models : {SupplyModels, GrenadeModels, AttachmentModels})
    for (const auto& [name, blocks] : models())
      content.AddTemplate("ShopGuns/" + name, [blocks](SceneObject& root) {
        for (const Block& block : blocks) Add(root, block);
      });
}
