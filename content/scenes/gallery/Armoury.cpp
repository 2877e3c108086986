// Lays out weapons in a grid of posed figures. For a weapon the scene loads its prefab, looks up
// its table row and makes three copies of a person. Hand then copies the model, and attachments
// where asked, from the prefab into the figure, and AnimationParade is given the trigger for the
// pose.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Palette.h"
#include "content/figures/human/Looks.h"
#include "content/weapons/Templates.h"
#include "controls/sticks/ViewDrag.h"
#include "devtools/testing/AnimationParade.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Content.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "weapons/firing/WeaponUpgradeContainer.h"

namespace {

/// Only its looks, with all attachments or none.
void Hand(SceneObject& figure, const BaseWeapon& original, bool hasAttachments) {
  const bool isGun = original.ikType != WeaponInverseKinematikType::none;
  // A weapon without inverse kinematics goes to the grip of the right hand, and further down the
  // same flag keeps it from getting attachments.
  const Ref<SceneObject> holder = isGun ? figure.Descendant("Weapon") : figure.Descendant("RightHand")->Child("Grip");
  Copy(*original.object.Child("model"), {.parent = holder.Get()});
  figure.Find<Animator>()->animations = original.weaponAnimatorWrapper()->overrideController;
  if (!hasAttachments || !isGun) return;
  for (const char* id : {"Upgrade_Sight02", "Upgrade_Magazine01", "Upgrade_Handle01", "Upgrade_Barrel01"}) {
    // Each id needs a row in AttachmentRows, since the result is dereferenced as it is. A weapon
    // without a slot of that kind just goes without the part.
    const auto row = std::ranges::find(AttachmentRows(), id, [](const AttachmentRow& r) { return r.offer.id; });
    if (const WeaponUpgradeSlot* slot = original.object.Find<WeaponUpgradeContainer>()->GetUpgradeSlot(row->slot))
      Copy(*Resources::Load<SceneObject>(Join("weapon_upgrade_prefabs/", id)), {.parent = holder.Get()})
          .SetPose(holder->PointToWorld(slot->place->Position()), holder->Rotation() * slot->place->Rotation());
  }
}

}  // namespace

/// Every weapon in the hands of three: one aims standing, one crouches with attachments, one lies. A drag pans.
SCENE("Armoury") {
  constexpr int inRow = 4;
  constexpr Vector3 cell{5.4f, 2.2f, 0};
  Camera& eye = SceneObject::Create("camera").Add<Camera>();
  eye.isMain = eye.isOrthographic = true;
  eye.halfHeight = 7.9f;
  eye.background = Palette::WindowGlass;
  eye.object.SetPosition({10.3f, -5.6f, -10});
  ViewDrag& drag = eye.object.Add<ViewDrag>();
  drag.invert = true;
  drag.yBecomesZ = false;
  drag.speed = 1;
  SceneObject::Create("sun").Add<Light>().object.SetEulerAngles({35, -20, 0});

  struct Stance {
    const char* trigger;
    float x;
  };
  for (int place = 0; const WeaponShape& shape : WeaponShapes()) {
    const BaseWeapon& weapon = *Resources::Load<BaseWeapon>("weapon_prefabs/" + shape.model);
    const WeaponRow& row = *std::ranges::find(WeaponRows(), shape.model, &WeaponRow::model);
    const bool takesAttachments = row.charge == ChargeKind::Bullet && row.kind == WeaponTypeSpecific::Rifles;
    for (const Stance& stance : {Stance{"QuickStand", 0}, {"QuickSit", 1.6f}, {"QuickProne", 3.3f}}) {
      SceneObject& figure = Copy(*Resources::Load<SceneObject>("Figures/Human/Person"));
      // Place 5 lands in column 1 of row 1: x is 5.4 plus the stance's offset, y is -2.2.
      figure.SetPose({cell.x * (place % inRow) + stance.x, -cell.y * (place / inRow), 0}, Quaternion::Euler(0, 100, 0));
      looks::Dress(figure, "Sporty");
      // The offset doubles as the key to the stance: 1.6 is the crouching figure and 0, tested
      // below, the standing one. Whoever moves a figure must change these comparisons too.
      Hand(figure, weapon, takesAttachments && stance.x == 1.6f);
      AnimationParade::Act act{.seconds = 60, .triggers = {stance.trigger}};
      if (stance.x == 0) act.on = {"WeaponAim"};
      figure.Add<AnimationParade>().acts = {act};
    }
    ++place;
  }
}
