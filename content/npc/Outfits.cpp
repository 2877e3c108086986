/*
 * Describes what computer people wear in one table and sews a mesh from each row, out of coloured
 * boxes on the parts of the body. SewOutfit covers skin and clothes first and then adds headgear,
 * an extra and what is in the hand. The place of a row in the table is the outfit's number, which
 * also orders the list of meshes and yields the voice. Other code asks by name or by that number.
 */
#include "content/npc/Outfits.h"

#include <algorithm>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/combatants/looks/Tailor.h"
#include "engine/picture/Mesh.h"

namespace {

using namespace Palette;

enum class Headgear { Hair, LongHair, Cap, Beanie, Hat, Helmet };
// Shorts add no box; they bare the lower arms and legs in SewOutfit.
enum class Extra { None, Tie, Mask, Shades, Badge, Vest, Shorts, Target };
enum class InHand { Nothing, Phone, Bag, Case };

// Moving a row changes its number, and with it the voice of its wearer and of those after it. The
// accent colours both the extra and a bag, so the red of the shopper, who has no extra, is that of
// her bag; phone and case have fixed colours.
struct OutfitRow {
  const char* name;
  Color skin;
  Headgear headgear;
  Color head, shirt, trousers;
  Extra extra = Extra::None;
  Color accent = White;
  InHand inHand = InHand::Nothing;
};

constexpr Color Navy = Color::Hex(0x27468f);

// clang-format off
constexpr OutfitRow outfitRows[] = {
    {"Clerk",     LightSkin, Headgear::Hair,     DarkWood, White,     DarkStone, Extra::Tie, Blue, InHand::Case},
    {"Student",   DarkSkin,  Headgear::Cap,      Orange,   Green,     Blue},
    {"Shopper",   LightSkin, Headgear::LongHair, Yellow,   Pink,      Violet,    Extra::None, Red, InHand::Bag},
    {"Painter",   DarkSkin,  Headgear::LongHair, Ink,      Yellow,    Cyan},
    {"Manager",   DarkSkin,  Headgear::Hair,     Ink,      Cyan,      Card,      Extra::Tie, Red, InHand::Phone},
    {"Reporter",  LightSkin, Headgear::LongHair, Brick,    Leaf,      Card,      Extra::None, White, InHand::Phone},
    {"Skater",    LightSkin, Headgear::Beanie,   Violet,   Orange,    DarkStone},
    {"Poet",      LightSkin, Headgear::Hat,      DarkWood, Plaster,   Wood},
    {"Baker",     DarkSkin,  Headgear::Beanie,   White,    White,     Blue,      Extra::None, Wood, InHand::Bag},
    {"Nurse",     DarkSkin,  Headgear::LongHair, DarkWood, Cyan,      Cyan,      Extra::Badge, White},
    {"Tourist",   LightSkin, Headgear::Cap,      Red,      Sand,      Pine,      Extra::Shorts, White, InHand::Phone},
    {"Surfer",    LightSkin, Headgear::Hair,     Yellow,   Cyan,      Orange,    Extra::Shorts},
    {"Bather",    DarkSkin,  Headgear::Hat,      Sand,     White,     Pink,      Extra::Shorts},
    {"Runner",    DarkSkin,  Headgear::Cap,      White,    Red,       White,     Extra::Shorts},
    {"Jogger",    LightSkin, Headgear::LongHair, Brick,    Violet,    Ink,       Extra::Shorts},
    {"Docker",    LightSkin, Headgear::Helmet,   Yellow,   Blue,      DarkStone, Extra::Vest, Orange},
    {"Welder",    DarkSkin,  Headgear::Helmet,   White,    Orange,    DarkStone, Extra::Vest, Yellow},
    {"Foreman",   LightSkin, Headgear::Helmet,   Red,      White,     Blue,      Extra::Vest, Yellow},
    {"Policeman", LightSkin, Headgear::Cap,      Navy,     Blue,      Navy,      Extra::Badge, Yellow},
    {"Sergeant",  DarkSkin,  Headgear::Cap,      Navy,     Blue,      Navy,      Extra::Badge, Yellow},
    {"Thug",      LightSkin, Headgear::Beanie,   Ink,      DarkStone, Ink,       Extra::Mask, Red},
    {"Bruiser",   DarkSkin,  Headgear::Beanie,   Red,      Ink,       DarkStone, Extra::Mask, Red},
    {"Gangster",  LightSkin, Headgear::Hat,      Ink,      Ink,       Ink,       Extra::Shades, Red},
    {"Capo",      DarkSkin,  Headgear::Hat,      White,    White,     White,     Extra::Shades, Red},
    {"Soldier",   LightSkin, Headgear::Helmet,   Pine,     Leaf,      Pine,      Extra::Vest, Pine},
    {"Scout",     DarkSkin,  Headgear::Cap,      Pine,     Leaf,      Wood,      Extra::Vest, Sand},
    {"Zombie",    Leaf,      Headgear::Hair,     Pine,     Plaster,   Stone,     Extra::Shorts},
    {"Dummy",     Sand,      Headgear::Hair,     Sand,     Sand,      Wood,      Extra::Target, Red}};
// clang-format on

void SewHeadgear(Tailor& tailor, Headgear headgear, const Color& color) {
  using human::Head;
  // The crown that they share. A tall one spans 0.38 - 0.09 = 0.29 to 0.47, a flat one 0.31 to
  // 0.42.
  const bool isTall = headgear == Headgear::Beanie || headgear == Headgear::Hat || headgear == Headgear::Helmet;
  tailor.Box(Head, {0, isTall ? 0.38f : 0.365f, -0.005f}, {0.39f, isTall ? 0.18f : 0.11f, 0.39f}, color);
  // The second piece: hair at the back, a peak or a brim. Its width differs slightly from the
  // crown's 0.39, so that no two faces lie in one plane and flicker. A beanie has no such piece.
  switch (headgear) {
    case Headgear::Hair:
      return tailor.Box(Head, {0, 0.25f, -0.15f}, {0.388f, 0.2f, 0.093f}, color);
    case Headgear::LongHair:
      return tailor.Box(Head, {0, 0.15f, -0.095f}, {0.384f, 0.36f, 0.198f}, color);
    case Headgear::Cap:
      return tailor.Box(Head, {0, 0.32f, 0.25f}, {0.34f, 0.03f, 0.16f}, color);
    case Headgear::Hat:
      return tailor.Box(Head, {0, 0.3f, 0}, {0.58f, 0.03f, 0.58f}, color);
    case Headgear::Helmet:
      return tailor.Box(Head, {0, 0.3f, 0}, {0.44f, 0.05f, 0.46f}, color);
    case Headgear::Beanie:
      return;
  }
}

void SewExtra(Tailor& tailor, Extra extra, const Color& accent) {
  using namespace human;
  // Boxes centred on this plane stick out by half their depth. The white shirt front, 0.012 deep,
  // stands out by 0.006 and the tie, 0.03 deep, by 0.015, so the tie is seen on top.
  const float front = parts[Chest].box.Max().z;
  switch (extra) {
    case Extra::Shades:
      tailor.Box(Head, {0, 0.21f, 0.19f}, {0.3f, 0.08f, 0.02f}, Ink);
      tailor.Box(Chest, {0, 0.29f, front}, {0.15f, 0.26f, 0.012f}, White);
      // Who wears shades wears a tie as well, in the accent colour.
      [[fallthrough]];
    case Extra::Tie:
      return tailor.Box(Chest, {0, 0.28f, front}, {0.06f, 0.27f, 0.03f}, accent);
    case Extra::Mask:
      return tailor.Box(Head, {0, 0.075f, 0}, {0.38f, 0.16f, 0.385f}, accent);
    case Extra::Badge:
      tailor.Box(Head, {0, 0.375f, 0.19f}, {0.08f, 0.06f, 0.02f}, accent);
      return tailor.Box(Chest, {-0.11f, 0.31f, front}, {0.07f, 0.08f, 0.02f}, accent);
    case Extra::Vest:
      // Twice the front is the depth of a chest that is centred on z = 0; the rest makes the vest
      // stand out by 0.025 before and behind.
      return tailor.Box(Chest, {0, 0.22f, 0}, {0.36f, 0.34f, 2 * front + 0.05f}, accent);
    case Extra::Target:
      // Three squares, one within the other. As they get smaller they get deeper by 0.01, so each
      // stands 0.005 proud of the one around it, on the chest and on the back.
      tailor.Box(Chest, {0, 0.23f, 0}, {0.3f, 0.3f, 2 * front + 0.01f}, accent);
      tailor.Box(Chest, {0, 0.23f, 0}, {0.2f, 0.2f, 2 * front + 0.02f}, White);
      return tailor.Box(Chest, {0, 0.23f, 0}, {0.1f, 0.1f, 2 * front + 0.03f}, accent);
    // None and Shorts.
    default:
      return;
  }
}

/// Below the right wrist, when the arm hangs.
void SewInHand(Tailor& tailor, InHand thing, const Color& color) {
  using human::RightHand;
  switch (thing) {
    case InHand::Nothing:
      return;
    case InHand::Phone:
      return tailor.Box(RightHand, {0, -0.13f, 0}, {0.1f, 0.17f, 0.03f}, Ink);
    case InHand::Bag:
      // The handle ends at -0.22 and the bag begins at -0.21, so the two overlap and look joined.
      // The case below is made the same way, with 0.005 of overlap.
      tailor.Box(RightHand, {0, -0.16f, 0}, {0.03f, 0.12f, 0.16f}, White);
      return tailor.Box(RightHand, {0, -0.36f, 0}, {0.14f, 0.3f, 0.3f}, color);
    case InHand::Case:
      tailor.Box(RightHand, {0, -0.13f, 0}, {0.03f, 0.05f, 0.14f}, Ink);
      return tailor.Box(RightHand, {0, -0.29f, 0}, {0.11f, 0.28f, 0.4f}, DarkWood);
  }
}

void SewOutfit(Tailor& tailor, const OutfitRow& row) {
  using namespace human;
  const bool isLight = row.extra == Extra::Shorts;
  tailor.Cover(Head, row.skin);
  // The white of the eyes ends at 0.185 and the pupils at 0.189, so the pupils lie in front. They
  // also sit 0.01 nearer to the nose.
  tailor.Pair(Head, {0.08f, 0.21f, 0.182f}, {0.062f, 0.07f, 0.006f}, White);
  tailor.Pair(Head, {0.07f, 0.205f, 0.186f}, {0.034f, 0.05f, 0.006f}, Ink);
  // The neck, in the colour of the skin, from 0.42 to 0.48 above the origin of the chest.
  tailor.Box(Chest, {0, 0.45f, 0}, {0.16f, 0.06f, 0.15f}, row.skin);
  tailor.Cover(Chest, row.shirt);
  tailor.Cover(RightUpperArm, row.shirt);
  tailor.Cover(RightLowerArm, isLight ? row.skin : row.shirt);
  tailor.Cover(RightHand, row.skin);
  tailor.Cover(Hips, row.trousers);
  tailor.Cover(RightUpperLeg, row.trousers);
  tailor.Cover(RightLowerLeg, isLight ? row.skin : row.trousers);
  tailor.Cover(RightFoot, isLight ? White : Ink);
  SewHeadgear(tailor, row.headgear, row.head);
  SewExtra(tailor, row.extra, row.accent);
  SewInHand(tailor, row.inHand, row.accent);
}

}  // namespace

// By way of the number, so that a wrong name ends in the exception of OutfitNumber.
Ref<Mesh> Outfit(std::string_view name) { return AllOutfits()[OutfitNumber(name)]; }

// In the order of the table, so that OutfitNumber gives the index into it.
std::vector<Ref<Mesh>> AllOutfits() {
  std::vector<Ref<Mesh>> all;
  for (const OutfitRow& row : outfitRows) all.push_back(Resources::Load<Mesh>(Join("Enemies/Outfits/", row.name)));
  return all;
}

// The name has to match exactly. A wrong one throws, so callers may use the result as an index
// without a check.
int OutfitNumber(std::string_view name) {
  const auto row = std::ranges::find(outfitRows, name, &OutfitRow::name);
  if (row == std::end(outfitRows)) throw std::runtime_error(Join("there is no outfit \"", name, "\""));
  return static_cast<int>(row - outfitRows);
}

// Even numbers for most, odd ones for long hair: the clerk, number 0, has voice 0, while the
// shopper, number 2 and with long hair, has 2 * 2 + 1 = 5. Since the number is doubled, no two
// outfits share a voice.
int VoiceIn(std::string_view outfit) {
  const int number = OutfitNumber(outfit);
  return 2 * number + (outfitRows[number].headgear == Headgear::LongHair ? 1 : 0);
}

// Parallel to AllOutfits: the same index means the same outfit.
std::vector<int> VoicesInAllOutfits() {
  std::vector<int> all;
  for (const OutfitRow& row : outfitRows) all.push_back(VoiceIn(row.name));
  return all;
}

CONTENT_GROUP() {
  for (const OutfitRow& row : outfitRows)
    content.AddAsset<Mesh>(Join("Enemies/Outfits/", row.name), [&row](Mesh& mesh) {
      Tailor tailor(mesh);
      SewOutfit(tailor, row);
    });
}
