/*
 * Turns tables into templates for the street: weapons, kinds of people, the armed kinds once more
 * for training, and companies. The tables are tied together by names: a kind names its weapon and
 * outfits, a company names its kinds. These names are looked up when a template is built, so a
 * misspelt one shows up there and not at compile time. Kinds only describe a person; the bodies
 * that fit their models are made in Bodies.cpp.
 */
#include <algorithm>

#include "content/Builder.h"
#include "content/npc/Outfits.h"
#include "content/texts/Texts.h"
#include "content/weapons/Templates.h"
#include "engine/animation/AnimationMachine.h"
#include "npc/mobs/MobGroup.h"
#include "weapons/firing/BaseWeapon.h"

/// Who is met in the streets, in which company, and with what in his hands.
namespace {

// The key names the template and is what StreetKind::weapon refers to. The model has to be found
// among WeaponShapes. By the rule of a fifth, the shotgun with range 40 opens fire at 8 and the
// army rifle with 95 at 19.
struct StreetWeapon {
  const char *key, *model, *holder;
  WeaponTypeSpecific kind;
  float interval, range;  // he opens fire at a fifth of the range
  int pellets = 1;
};

constexpr StreetWeapon streetWeapons[] = {
    {"heavy_pistol", "Weapon_Pistol01", "Street/Pistol", WeaponTypeSpecific::Pistols, 0.6f, 65},
    {"tommy_gun", "Weapon_Smg01", "Street/Rifle", WeaponTypeSpecific::Rifles, 0.25f, 60},
    {"shotgun", "Weapon_Shotgun01", "Street/Rifle", WeaponTypeSpecific::Shotguns, 0.9f, 40, 5},
    {"army_rifle", "Weapon_Rifle01", "Street/Rifle", WeaponTypeSpecific::Rifles, 0.3f, 95}};

// Pay doubles as the mark of the armed: without it a kind gets no chances for drops and no
// training template. A new armed kind therefore needs both a weapon and a pay above 0.
struct StreetKind {
  const char* name;
  EnemyType type;
  BehaviorModel model;
  std::vector<const char*> outfits;
  const char* manner;  // how he goes with empty hands
  int health;
  const char* weapon = "";
  float dPS = 0;
  float chasingDistance = 0;  // who is Aggressive attacks from so near unprovoked
  int pay = 0;                // for killing him
  float scale = 1;
};

// The list is static because the templates keep references to its rows, which have to stay where
// they are for the whole run.
const std::vector<StreetKind>& StreetKinds() {
  using enum EnemyType;
  using enum BehaviorModel;
  static const std::vector<StreetKind> kinds = {
      {"Passer-by", Casual, Civilian, {"Student", "Painter", "Nurse", "Poet"}, "Stroll", 40},
      {"Shopper", Casual, Civilian, {"Shopper", "Clerk", "Baker"}, "Bag", 40},
      {"Caller", Casual, Civilian, {"Manager", "Reporter", "Tourist"}, "Phone", 40},
      {"Idler", Casual, Civilian, {"Skater", "Student", "Poet"}, "Pockets", 45},
      {"Bather", Beach, Civilian, {"Surfer", "Bather"}, "Stroll", 40},
      {"Runner", SportsMen, Civilian, {"Runner", "Jogger"}, "Stroll", 55},
      {"Docker", Fireman, Passive, {"Docker", "Welder", "Foreman"}, "Fists", 110, "shotgun", 11, 45, 8, 1.06f},
      {"Gangster", Italian, Passive, {"Gangster", "Capo"}, "Fists", 90, "tommy_gun", 10, 50, 10},
      {"Soldier", Army, Passive, {"Soldier", "Scout"}, "Fists", 140, "army_rifle", 12, 60, 12},
      {"Policeman", Casual, Police, {"Policeman", "Sergeant"}, "Fists", 90, "heavy_pistol", 6, 60, 8},
      {"Thug", Thugs, Aggressive, {"Thug", "Bruiser"}, "Fists", 70, "heavy_pistol", 6, 24, 6}};
  return kinds;
}

// The numbers are weights, and in the present rows they add up to 100 for a company, so they read
// as percentages: of 100 Townsfolk about 20 are policemen.
struct StreetCompany {
  const char* name;
  std::vector<std::pair<const char*, int>> kinds;
};

const std::vector<StreetCompany>& StreetCompanies() {
  static const std::vector<StreetCompany> companies = {
      {"Townsfolk",
       {{"Passer-by", 22}, {"Shopper", 20}, {"Caller", 18}, {"Idler", 12}, {"Runner", 8}, {"Policeman", 20}}},
      {"Holiday", {{"Bather", 55}, {"Caller", 20}, {"Runner", 15}, {"Policeman", 10}}},
      {"Sports", {{"Runner", 80}, {"Idler", 20}}},
      {"Workers", {{"Docker", 100}}},
      {"Gang", {{"Thug", 100}}},
      {"Family", {{"Gangster", 100}}},
      {"Army", {{"Soldier", 100}}}};
  return companies;
}

void BuildStreetWeapon(SceneObject& root, const StreetWeapon& row) {
  BaseWeapon& weapon = root.Add<BaseWeapon>();
  weapon.name = row.model;
  weapon.weaponTypeSpecific = row.kind;
  weapon.timeBetweenShotsSource = row.interval;
  weapon.maxDistance = row.range;
  weapon.bulletInOneShoot = row.pellets;
  weapon.maxChargerAmmo = 20;
  weapon.reloadTime = 1;
  // His aim does not get worse however long he fires.
  weapon.spreadGrowth = 0;
  weapon.charge.type = ChargeType::Bullet;
  weapon.charge.damageType = DamageType::Kinetic;
  weapon.charge.chargePrefab = Resources::Load<SceneObject>("Effects/Tracer");
  // FitOut comes last, when the weapon's own values are set. The shape is found by the same model
  // that gives the weapon its name.
  FitOut(weapon, *std::ranges::find(WeaponShapes(), row.model, &WeaponShape::model), row.holder,
         AnimationType::OnlyShoot);
}

// Fills in one kind from its row, for the street and for training alike. Three entries go into
// levelsList, for levels 1, 10 and 25, with damage and health multiplied by 1, 1.25 and 1.5: a
// soldier has 140 health and 12 dPS, then 175 and 15, then 210 and 18. Distances and speeds stay
// the same.
void BuildStreetKind(MobParameters& kind, const StreetKind& row) {
  kind.enemyType = row.type;
  kind.behaviorModel = row.model;
  kind.poolName = ToText(row.model);
  kind.scale = row.scale;
  // The manner has to be one of the sets that Movements.cpp registers under this path.
  kind.animatorOverride = Resources::Load<AnimationSet>(Join("Figures/Human/Street/", row.manner));
  kind.moneyReward = row.pay;
  kind.expirienceReward = 2;
  if (row.pay > 0) {  // the armed
    kind.percentForDropMoney = 60;
    kind.percentForDropExperience = 100;
    kind.ammoDropCh = 35;
    kind.healthDropCh = 15;
    kind.itemChanceDrop = 5;
  }
  // Numbers and not meshes: they are places in AllOutfits, which the street bodies hold as their
  // skins. An unknown outfit throws here.
  for (const char* outfit : row.outfits) kind.skinList.push_back({OutfitNumber(outfit)});
  // They grow with the player's weapons. Who runs, at 5, gets away from the police.
  for (const auto& [level, strength] : {std::pair(1, 1.0f), {10, 1.25f}, {25, 1.5f}})
    kind.levelsList.push_back({.StartLevel = level,
                               .dPS = row.dPS * strength,
                               .health = Rounded(static_cast<float>(row.health) * strength),
                               .weaponKey = row.weapon,
                               .chasingDistance = row.chasingDistance,
                               .chasingSpeed = row.model == BehaviorModel::Police ? 4 : 4.6f,
                               .normalSpeed = row.type == EnemyType::SportsMen ? 3.2f : 1.5f});
}

}  // namespace

/// The armed ones, for who is hunted or killed by them.
TEXTS("StreetPeople") {
  // Apart from "KilledBy" and "Wanted", the keys are names of enemy types, so the docker stands
  // under "Fireman". "Police" is the name of a behaviour model instead, since a policeman's type
  // is Casual like a passer-by's.
  text("KilledBy", "Taken out by", "Вас выбил");
  text("Fireman", "A docker", "Докер");
  text("Italian", "A gangster", "Гангстер");
  text("Army", "A soldier", "Солдат");
  text("Police", "A policeman", "Полицейский");
  text("Thugs", "A bandit", "Бандит");
  text("Wanted", "The police are after you: get away!", "За вами полиция: скройтесь!");
}

CONTENT_GROUP() {
  for (const StreetWeapon& row : streetWeapons)
    content.AddTemplate(Join("Weapons/", row.key), [&row](SceneObject& root) { BuildStreetWeapon(root, row); });
  for (const StreetKind& row : StreetKinds())
    content.AddTemplate(Join("Enemies/Kinds/", row.name),
                        [&row](SceneObject& root) { BuildStreetKind(root.Add<MobParameters>(), row); });
  // The row is copied because it is changed; the kinds of the street must stay as they are.
  for (StreetKind row : StreetKinds()) {  // in a training the armed ones are all after the player
    if (row.pay == 0) continue;
    row.model = BehaviorModel::Aggressive;
    row.chasingDistance = 500;
    // Captured by value, unlike above: this row is a local copy that ends with its turn of the
    // loop.
    content.AddTemplate(Join("Enemies/Training/", row.name), [row](SceneObject& root) {
      MobParameters& kind = root.Add<MobParameters>();
      BuildStreetKind(kind, row);
      // After BuildStreetKind, which sets 2.
      kind.expirienceReward = 6;  // so that a round brings as much as one against players
    });
  }
  for (const StreetCompany& row : StreetCompanies())
    content.AddTemplate(Join("MobGrops/", row.name), [&row](SceneObject& root) {
      MobGroup& group = root.Add<MobGroup>();
      group.singleSpawn = true;
      for (const auto& [kind, weight] : row.kinds)
        group.enemies.push_back({Resources::Load<MobParameters>(Join("Enemies/Kinds/", kind)), weight});
      // After the loop, when the weights are all in.
      group.CalculateMaxChance();
    });
}
