// Turns the weapon catalogue into meshes and templates. The content group adds the meshes of each
// shape, then one template for each row, which BuildWeaponTemplate fills in: it finds the row's
// shape, copies the product's settings to a BaseWeapon, and hands over to BuildGun or BuildMelee.
// Both go through FitOut for the model, sounds and movements before adding what is their own. The
// registered WeaponExtras come last, so they can look up or replace whatever was built before
// them.
#define CONTENT_PACK "weapon_prefabs"
#include "content/weapons/Templates.h"

#include <algorithm>

#include "catalogue/products/ProductWeapon.h"
#include "content/Builder.h"
#include "content/world/Audio.h"
#include "engine/animation/Animator.h"
#include "engine/sound/AudioSource.h"
#include "weapons/effects/WeaponAudio.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

namespace {

// AddWeaponMeshes stores under this path and AddModel loads from it, so the part names in the two
// have to agree.
std::string MeshPath(const WeaponShape& shape, const char* part) {
  return Join("weapon_prefabs/Meshes/", shape.model, "/", part);
}

Ref<AudioClip> WeaponSound(std::string_view name) { return Resources::Load<AudioClip>(Join("Sounds/Weapons/", name)); }

SceneObject& AddPoint(SceneObject& parent, const char* name, Vector3 place) {
  SceneObject& point = SceneObject::Create(name, &parent);
  point.SetLocalPosition(place);
  return point;
}

/// With an animator where something moves on it.
Ref<Animator> AddModel(SceneObject& root, const WeaponShape& shape) {
  SceneObject& model = SceneObject::Create("model", &root);
  if (!shape.body.empty()) AddWeaponPart(model, "Body", MeshPath(shape, "Body"));
  if (shape.slide.empty() && shape.magazine.empty()) return nullptr;
  // Once one of the two parts has blocks, both get an object, the other an empty one. So whoever
  // looks up "Slide" or "Magazine" by name finds it on every model that has an animator.
  for (const auto& [name, blocks] : {std::pair("Slide", &shape.slide), std::pair("Magazine", &shape.magazine)})
    if (blocks->empty()) SceneObject::Create(name, &model);
    else AddWeaponPart(model, name, MeshPath(shape, name));
  Animator& animator = model.Add<Animator>();
  animator.animations = Resources::Load<AnimationSet>("Figures/Gun/Gun");
  return animator;
}

/// A shot carries far, a blow or a throw does not.
void AddSounds(const BaseWeapon& weapon, const WeaponShape& shape) {
  using enum WeaponTypeSpecific;
  // Read from the weapon, not from the catalogue row, so the type has to be set before FitOut is
  // called.
  const bool isMelee = weapon.weaponTypeSpecific == Melee;
  WeaponAudio& audio = AddShots(weapon.object, Join("Weapons/", shape.sound));
  if (isMelee || weapon.weaponTypeSpecific == Grenades) {
    // Set after AddShots, whose source this narrows.
    audio.cashAudio->nearDistance = 4;
    audio.cashAudio->maxDistance = 40;
    audio.cashAudio->falloff = 1;
  }
  audio.volumeShoot = 0.7f;
  audio.soundSilentShoot = WeaponSound("Silenced");
  audio.soundEmpty = WeaponSound("Empty");
  audio.soundReload = WeaponSound("Reload");
  // A melee weapon has a hit sound of its own, named after its shot sound with "Hit" appended; the
  // rest share "Tick".
  audio.soundDamage = WeaponSound(isMelee ? Join(shape.sound, "Hit") : "Tick");
}

/// The wrist stands behind what the fingers hold.
SceneObject& AddWrist(SceneObject& root, const char* name, Vector3 grip) {
  SceneObject& wrist = AddPoint(root, name, grip - Vector3{0, 0, 0.06f});
  wrist.SetLocalEulerAngles({-90, 0, 0});
  return wrist;
}

// Needs the model in place, as the magazine's mount hangs on the "Magazine" object that AddModel
// makes. A shape without magazine blocks gets three mounts and no fourth.
void AddMounts(SceneObject& root, const WeaponShape& shape, bool isPistol) {
  using enum WeaponUpgradeType;
  WeaponUpgradeContainer& mounts = root.Add<WeaponUpgradeContainer>();
  mounts._upgrades = {{sight, AddPoint(root, "sight", {0, shape.rail, 0.1f})},
                      {barrel, AddPoint(root, "barrel", shape.muzzle)},
                      {handle, AddPoint(root, "handle", {0, 0.04f, isPistol ? 0.15f : 0.33f})}};
  if (shape.magazine.empty()) return;
  // Below the weapon's own, with which it comes out.
  const Block& own = shape.magazine.back();
  // Lowest by the centre of the block, not by its bottom edge; of equals, the first.
  const Block& lowest = *std::ranges::min_element(shape.magazine, {}, [](const Block& b) { return b.position.y; });
  const bool isBox = std::string_view(own.shape) == "Box";
  // If the last block listed is a box, the mount takes the tilt of the lowest one; otherwise it
  // stays upright. Half the height is then taken down along that tilt: an untilted block at -0.1
  // that is 0.2 high puts the foot at -0.2.
  const Quaternion lean = isBox ? Quaternion::Euler(lowest.turn) : Quaternion::Identity;
  SceneObject& foot =
      AddPoint(*root.Descendant("Magazine"), "magazine", lowest.position + lean * Vector3{0, -lowest.size.y / 2, 0});
  foot.SetLocalRotation(lean);
  mounts._upgrades.push_back({magazine, foot});
}

// FitOut goes first, because AddMounts searches the model it makes.
void BuildGun(BaseWeapon& weapon, const WeaponRow& row, const WeaponShape& shape) {
  const bool isPistol = row.kind == WeaponTypeSpecific::Pistols;
  FitOut(weapon, shape, isPistol ? "Pistol" : "Rifle", AnimationType::OnlyShoot);
  weapon.ikType = WeaponInverseKinematikType::BothHands;
  weapon.forRightIK = AddWrist(weapon.object, "right hand", Vector3::Zero);
  weapon.forLeftIK =
      AddWrist(weapon.object, "left hand", isPistol ? Vector3{-0.02f, -0.05f, 0.01f} : Vector3{0, -0.01f, 0.23f});
  AddMounts(weapon.object, shape, isPistol);
  // Both effects are templates, loaded by path; an extra may put another charge in their place
  // later.
  weapon.charge.chargePrefab =
      Resources::Load<SceneObject>(row.charge == ChargeKind::Beam ? "Effects/Beam" : "Effects/Tracer");
}

// A shape without body blocks means bare hands: the model then has no "Body", and the movements
// are those of fists.
void BuildMelee(BaseWeapon& weapon, const WeaponShape& shape) {
  const bool isBare = shape.body.empty();
  FitOut(weapon, shape, isBare ? "Fists" : "Melee", isBare ? AnimationType::KnucklePunch : AnimationType::MeeleShoot);
  weapon.charge.type = ChargeType::Mele;
  weapon.charge.updateTime = 0.02f;  // the swing has taken its time by then
}

void BuildWeaponTemplate(SceneObject& root, const WeaponRow& row) {
  const auto shape = std::ranges::find(WeaponShapes(), row.model, &WeaponShape::model);
  // A row whose model matches no shape stops the building here, rather than giving a weapon
  // without looks.
  if (shape == WeaponShapes().end()) throw std::runtime_error(Join("the weapon \"", row.model, "\" has no shape"));
  const ProductWeapon& product = *Resources::Load<ProductWeapon>(Join("Product/", row.Folder(), "/", row.offer.id));

  // The other players' copies never see the product, and fire at the template's rate.
  BaseWeapon& weapon = root.Add<BaseWeapon>();
  weapon.name = product.id;
  weapon.ConvectorProductSettingsToWeapon(product);
  weapon.damageSource = product.damage;
  weapon.charge.damageType = product.damageType;
  if (row.kind == WeaponTypeSpecific::Melee) BuildMelee(weapon, *shape);
  else BuildGun(weapon, row, *shape);

  // Holds references, so it serves the extras during this call and must not be kept by them.
  const WeaponInMaking made{weapon, row, *shape};
  for (const WeaponExtras& extras : WeaponExtras::All()) extras.add(made);
}

}  // namespace

// Parts without blocks get no mesh, and AddModel asks for none.
void AddWeaponMeshes(ContentBuilder& content, const WeaponShape& shape) {
  for (const auto& [name, blocks] :
       {std::pair("Body", &shape.body), std::pair("Slide", &shape.slide), std::pair("Magazine", &shape.magazine)})
    if (!blocks->empty()) AddMergedMesh(content, MeshPath(shape, name), *blocks);
}

void FitOut(BaseWeapon& weapon, const WeaponShape& shape, const char* holder, AnimationType animation) {
  SceneObject& root = weapon.object;
  root.tag = "Weapon";
  weapon.particleTransform = AddPoint(root, "muzzle", shape.muzzle);
  // A child of the muzzle, so it moves along with it.
  weapon.pointForShoot = SceneObject::Create("shots", weapon.particleTransform.Get());
  AddSounds(weapon, shape);
  WeaponAnimatorWrapper& movements = root.Add<WeaponAnimatorWrapper>();
  // Null when the shape has neither slide nor magazine, as nothing on the model moves then.
  movements._animator = AddModel(root, shape);
  movements.animationType = animation;
  movements.overrideController = Resources::Load<AnimationSet>(Join("Figures/Human/", holder));
}

CONTENT_GROUP() {
  for (const WeaponShape& shape : WeaponShapes()) AddWeaponMeshes(content, shape);
  // Rows that name the same model share its meshes. The template keeps a reference to its row, so
  // the rows have to live as long as the templates do.
  for (const WeaponRow& row : WeaponRows())
    content.AddTemplate("weapon_prefabs/" + row.offer.id,
                        [&row](SceneObject& root) { BuildWeaponTemplate(root, row); });
}
