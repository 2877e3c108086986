/*
 * Defines what the four grades of chest hold and draws the pictures of chests and money. A short
 * description of each grade is turned by ChestOfGrade into a full chest with its groups of
 * rewards, and the manager's template stores the four results. The pictures are portraits of small
 * models put together from boxes, made once for each grade and state. The two halves share nothing
 * but the type of the chest, which also ends the path of its picture.
 */
#include <functional>
#include <string>

#include "catalogue/products/ProductChest.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector.h"
#include "engine/picture/PackedTexture.h"
#include "engine/text/Text.h"
#include "foundation/storage/settings.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"

/// What the chests of chance hold, and their pictures.

namespace {

// Cost is counted in cash whatever the money is, so that rewards can be compared: 5 gold cost 5 *
// 60 = 300, while 150 cash cost 150. Anything but Gold is treated as cash, so the type must be one
// of these two.
GotchaRewardGroup MoneyGroup(GotchaRewardType type, std::initializer_list<int> amounts) {
  constexpr float cashPerGold = 60;
  const bool isGold = type == GotchaRewardType::Gold;
  GotchaRewardGroup group{isGold ? "gold" : "cash", GotchaRewardSelectionType::Random, {}};
  for (const int amount : amounts)
    group.rewards.push_back({group.name, type, amount, amount * (isGold ? cashPerGold : 1)});
  return group;
}

// The products of a group share one amount and one cost. The cost is stored as given and is not
// multiplied by the amount.
GotchaRewardGroup ProductGroup(const char* name, std::initializer_list<const char*> ids, int amount, float cost) {
  GotchaRewardGroup group{name, GotchaRewardSelectionType::Random, {}};
  for (const char* id : ids) group.rewards.push_back({id, GotchaRewardType::Product, amount, cost});
  return group;
}

// The lists own nothing: they point to arrays that last as long as the grade they were written in.
// A copy that outlives that grade would point to nothing, so a grade is written straight into the
// call of ChestOfGrade, which reads the lists before it returns.
struct ChestGrade {
  GotchaChestType type;
  int hours;
  int price;  // in gold
  int worth;  // a factor on its money and supplies
  std::initializer_list<const char*> clothes, weapons;
  float weaponCost;
};

// Worth multiplies the money, the supplies and the cost of supplies and clothes. With a worth of
// 9, cash comes as 1350, 2250 or 3600, gold as 27 or 45, and grenades as 27 pieces. Weapons and
// clothes stay at one piece, and the cost of a weapon comes from the grade itself.
GotchaChest ChestOfGrade(const ChestGrade& grade) {
  const int worth = grade.worth;
  GotchaChest chest;
  chest.type = grade.type;
  // Hours become seconds: 4 hours are 14400 and 23 hours are 82800.
  chest.secondsToOpen = grade.hours * 3600;
  chest.openMoney = MoneyType::Gold;
  // The two prices start out equal, so the chest begins without a discount.
  chest.maxOpenPrice = chest.actualOpenPrice = grade.price;
  // Five of these never run out, which is what the reel needs to look endless.
  chest.rewardGroups = {
      MoneyGroup(GotchaRewardType::Cash, {150 * worth, 250 * worth, 400 * worth}),
      ProductGroup("grenades", {"Weapon_Frag01", "Weapon_Sticky01", "Weapon_Fire01"}, 3 * worth, 200.0f * worth),
      ProductGroup("weapons", grade.weapons, 1, grade.weaponCost),
      ProductGroup("medkits", {"Medkit_Bandage", "Medkit_Kit"}, 3 * worth, 200.0f * worth),
      MoneyGroup(GotchaRewardType::Gold, {3 * worth, 5 * worth}),
      ProductGroup("clothes", grade.clothes, 1, 600.0f * worth),
      ProductGroup("boosts", {"Boost_Speed", "Boost_Regeneration", "Boost_Damage"}, 2 * worth, 250.0f * worth)};
  return chest;
}

}  // namespace

TEMPLATE("GotchaManager") {
  using enum GotchaChestType;
  GotchaManager& chests = root.Add<GotchaManager>();
  chests.WoodenChest = ChestOfGrade({.type = Wooden,
                                     .hours = 4,
                                     .price = 8,
                                     .worth = 1,
                                     .clothes = {"Clothes_Head01", "Clothes_Body01", "Clothes_Leg01", "Clothes_Foot01"},
                                     .weapons = {"Weapon_Knife01", "Weapon_Smg01", "Weapon_Pistol02"},
                                     .weaponCost = 2500});
  chests.BronzeChest = ChestOfGrade({.type = Bronze,
                                     .hours = 6,
                                     .price = 12,
                                     .worth = 2,
                                     .clothes = {"Clothes_Head02", "Clothes_Leg02", "Clothes_Foot02"},
                                     .weapons = {"Weapon_Rifle02", "Weapon_Shotgun02", "Weapon_Bat01"},
                                     .weaponCost = 4000});
  chests.SilvernChest = ChestOfGrade({.type = Silvern,
                                      .hours = 12,
                                      .price = 25,
                                      .worth = 4,
                                      .clothes = {"Clothes_Body02", "Armor_Boots01", "Clothes_Head03"},
                                      .weapons = {"Weapon_Rifle03", "Weapon_Sniper02", "Weapon_Pistol03"},
                                      .weaponCost = 7000});
  chests.GoldenChest = ChestOfGrade({.type = Golden,
                                     .hours = 23,
                                     .price = 60,
                                     .worth = 9,
                                     .clothes = {"Clothes_Body03", "Armor_Boots02"},
                                     .weapons = {"Weapon_Lmg01", "Weapon_Shotgun03", "Weapon_Hammer01"},
                                     .weaponCost = 14000});
}

// --- Pictures ---

namespace {

struct ChestLook {
  GotchaChestType type;
  Color wood, bands;
};

// A pile of three, two and one. The place is the middle of the lowest row's centre bar, not the
// floor under it. Bars are 1 wide and stand 1.1 apart, and rows are 0.62 apart for a height of
// 0.6, so thin gaps keep them distinct. Size scales the bars and their distances alike.
void AddGoldBars(SceneObject& root, Vector3 place, float size) {
  for (const Vector3 bar :
       {Vector3{-1.1f, 0, 0}, {0, 0, 0}, {1.1f, 0, 0}, {-0.55f, 0.62f, 0}, {0.55f, 0.62f, 0}, {0, 1.24f, 0}})
    Add(root, {place + bar * size, Vector3{1, 0.6f, 2} * size, Palette::Yellow});
}

// The lid hangs on a place of its own at the upper back edge of the box: the box is 0.34 high and
// its back lies at -0.23. Turning that place by 75 degrees therefore swings the lid as on a hinge.
// The parts of the lid are set 0.23 forward from there, to lie over the box when it is closed.
void BuildChestOfChance(SceneObject& root, const ChestLook& look, bool isOpen) {
  SceneObject& lid = AddPlace(root, "lid", {0, 0.34f, -0.23f});
  lid.SetLocalEulerAngles({isOpen ? -75.0f : 0, 0, 0});
  Add(root, {{0, 0.17f, 0}, {0.7f, 0.34f, 0.46f}, look.wood});
  Add(lid, {{0, 0.06f, 0.23f}, {0.7f, 0.12f, 0.46f}, look.wood});
  Add(lid, {{0, 0.15f, 0.23f}, {0.7f, 0.07f, 0.32f}, look.wood});
  // The bands are 0.03 wider and deeper than the wood, so they stand out by 0.015 on each side.
  // With equal sizes the faces would coincide and flicker.
  for (const float y : {0.025f, 0.31f}) Add(root, {{0, y, 0}, {0.73f, 0.05f, 0.49f}, look.bands});
  for (const float x : {-0.25f, 0.25f}) {
    Add(root, {{x, 0.165f, 0}, {0.08f, 0.33f, 0.48f}, look.bands});
    Add(lid, {{x, 0.065f, 0.23f}, {0.08f, 0.135f, 0.48f}, look.bands});
    Add(lid, {{x, 0.16f, 0.23f}, {0.08f, 0.075f, 0.34f}, look.bands});
  }
  // The lock belongs to the lid and rises with it. It reaches from 0.085 below the seam to 0.085
  // above, and its keyhole stands out in front by 0.005.
  Add(lid, {{0, 0, 0.485f}, {0.13f, 0.17f, 0.04f}, look.bands});
  Add(lid, {{0, -0.01f, 0.505f}, {0.03f, 0.07f, 0.01f}, Palette::Ink});
  // The box is solid, so the bars rest on its top, sunk by 0.025. At this size the pile is 0.48
  // wide and fits the width of 0.7.
  if (isOpen) AddGoldBars(root, {0, 0.36f, 0.03f}, 0.15f);
}

// The function that builds the model is copied into the inner one, so the picture can still be
// made after this call has returned.
void AddPortrayed(ContentBuilder& content, const std::string& path, std::function<void(SceneObject&)> build) {
  content.AddBulk<PackedTexture>(path, [build](PackedTexture& picture) {
    SceneObject& model = SceneObject::CreateTemplate("model");
    build(model);
    Portray(picture, model, {.width = 224, .height = 224, .turn = {22, 208, 0}});
  });
}

}  // namespace

CONTENT_GROUP() {
  using enum GotchaChestType;
  using namespace Palette;
  // Four grades in three states give twelve pictures. The path joins the state and the type, so a
  // new name for either has to be matched wherever these pictures are loaded. The inner function
  // copies the look and the state, because both are gone once the loop has moved on.
  for (const ChestLook& look :
       {ChestLook{Wooden, Wood, DarkWood}, {Bronze, DarkWood, Orange}, {Silvern, Blue, Snow}, {Golden, Violet, Yellow}})
    for (const std::string state : {"Closed", "Open", "Disabled"})
      AddPortrayed(content, Join("AtlasShopGuns/", state, "_Chest_", look.type), [=](SceneObject& root) {
        // A disabled chest keeps a quarter of its own colours and takes the rest from stone, so
        // its grade can still be told. It is drawn closed.
        const ChestLook pale{look.type, Lerp(look.wood, DarkStone, 0.75f), Lerp(look.bands, Stone, 0.75f)};
        BuildChestOfChance(root, state == "Disabled" ? pale : look, state == "Open");
      });
  AddPortrayed(content, "Money/gold", [](SceneObject& root) { AddGoldBars(root, {}, 0.2f); });
  AddPortrayed(content, "Money/cash", [](SceneObject& root) {
    // Three bundles, each 0.125 above the last and turned by 22 degrees more: -20, 2 and 24. The
    // notes are 0.115 high and the band 0.125, so the bands touch and a gap of 0.01 shows between
    // the notes.
    for (const float level : {0.0f, 1.0f, 2.0f}) {
      const Vector3 place{0, level * 0.125f, 0}, turn{0, level * 22 - 20, 0};
      Add(root, {place, {0.7f, 0.115f, 0.34f}, Green, "Box", "Plain", turn});
      Add(root, {place, {0.16f, 0.125f, 0.35f}, Sand, "Box", "Plain", turn});
    }
  });
}
