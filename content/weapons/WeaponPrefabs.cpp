// Registers one weapon model per entry of a table, so that "weapon_prefabs/" plus an id leads to
// something that can be held and fired. The shapes and types stay as data in `looks`; Build turns
// one entry into boxes, a muzzle point and a BaseWeapon, and the group at the end ties each entry
// to its path.
#define CONTENT_PACK "weapon_prefabs"
#include "catalogue/products/WeaponTypes.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "weapons/firing/BaseWeapon.h"

/// What the products of Weapons.cpp look like in somebody's hands: the grip lies at the origin, the barrel points
/// ahead.
namespace {

struct Part {
  Vector3 place, size;
  Color color;
};

struct Look {
  const char* id;
  WeaponType type;
  WeaponTypeSpecific kind;
  // In the weapon's own space, at the front end of the barrel or just beyond it. The rifle's
  // barrel has its middle at 0.5 and is 0.34 long, so it ends at 0.67, and the muzzle lies at
  // 0.68. Whoever changes the barrel must move this too.
  Vector3 muzzle;
  std::vector<Part> parts;
};

const Color steel = Palette::DarkStone, black = Color::Hex(0x2b303c), wood = Palette::DarkWood;

const Look looks[] = {
    {"Weapon_Rifle01",
     WeaponType::LongRange,
     WeaponTypeSpecific::Rifles,
     {0, 0.06f, 0.68f},
     {{{0, -0.04f, 0}, {0.045f, 0.12f, 0.06f}, black},
      {{0, 0.05f, 0.14f}, {0.06f, 0.09f, 0.42f}, steel},
      {{0, 0.06f, 0.5f}, {0.03f, 0.03f, 0.34f}, black},
      {{0, -0.06f, 0.17f}, {0.04f, 0.17f, 0.07f}, Palette::Orange},
      {{0, 0.02f, -0.19f}, {0.05f, 0.1f, 0.24f}, black},
      {{0, 0.12f, 0.12f}, {0.03f, 0.04f, 0.12f}, black}}},
    {"Weapon_Shotgun01",
     WeaponType::LongRange,
     WeaponTypeSpecific::Shotguns,
     {0, 0.07f, 0.72f},
     {{{0, -0.03f, 0}, {0.045f, 0.1f, 0.06f}, wood},
      {{0, 0.05f, 0.08f}, {0.065f, 0.1f, 0.26f}, steel},
      {{0, 0.07f, 0.46f}, {0.045f, 0.045f, 0.52f}, black},
      {{0, 0.02f, 0.4f}, {0.06f, 0.05f, 0.2f}, wood},
      {{0, 0.01f, -0.19f}, {0.05f, 0.1f, 0.26f}, wood}}},
    {"Weapon_Sniper01",
     WeaponType::LongRange,
     WeaponTypeSpecific::SniperRifles,
     {0, 0.06f, 0.98f},
     {{{0, -0.04f, 0}, {0.045f, 0.12f, 0.06f}, black},
      {{0, 0.05f, 0.16f}, {0.055f, 0.08f, 0.5f}, Palette::Pine},
      {{0, 0.06f, 0.68f}, {0.03f, 0.03f, 0.6f}, black},
      {{0, 0.14f, 0.1f}, {0.05f, 0.055f, 0.26f}, black},
      {{0, 0.14f, 0.235f}, {0.04f, 0.045f, 0.012f}, Palette::Cyan},
      {{0, 0.02f, -0.22f}, {0.05f, 0.11f, 0.28f}, Palette::Pine}}},
    {"Weapon_Pistol01",
     WeaponType::LongRange,
     WeaponTypeSpecific::Pistols,
     {0, 0.06f, 0.2f},
     {{{0, -0.03f, 0}, {0.04f, 0.12f, 0.055f}, black}, {{0, 0.055f, 0.07f}, {0.045f, 0.055f, 0.24f}, steel}}},
    {"Weapon_knuckles", WeaponType::ShortRange, WeaponTypeSpecific::Melee, {0, 0, 0.1f}, {}},
};

// An entry without parts, as the knuckles are, still gets its muzzle and its BaseWeapon: the loop
// merely adds no boxes.
void Build(SceneObject& root, const Look& look) {
  for (const Part& part : look.parts) Add(root, {part.place, part.size, part.color});
  SceneObject& muzzle = SceneObject::Create("muzzle", &root);
  muzzle.SetLocalPosition(look.muzzle);
  BaseWeapon& weapon = root.Add<BaseWeapon>();
  weapon.name = look.id;
  weapon.weaponType = look.type;
  weapon.weaponTypeSpecific = look.kind;
  weapon.pointForShoot = muzzle;
}

}  // namespace

CONTENT_GROUP() {
  // The builder keeps a reference to the entry and may run long after this loop. That holds
  // because `looks` lives as long as the program; entries copied in the loop would be gone by
  // then.
  for (const Look& look : looks)
    content.AddTemplate(Join("weapon_prefabs/", look.id), [&look](SceneObject& root) { Build(root, look); });
}
