/*
 * Gives a figure the places where weapons are held, carried and thrown from. AddHands looks them
 * up among the bones by name, and AddWeaponManager builds on it with a manager and four points for
 * throwing.
 */
#include "content/weapons/Hands.h"

#include "engine/core/SceneObject.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"

EquipmentWeaponManager& AddHands(SceneObject& character, SceneObject& body) {
  EquipmentWeaponManager& hands = character.Add<EquipmentWeaponManager>();
  hands._parentForWeapon = body.Descendant("Weapon");
  // The result of the search is used at once, so the body must have both hands, each with a child
  // called "Grip".
  hands._weaponHolderRight = body.Descendant("RightHand")->Child("Grip");
  hands._weaponHolderLeft = body.Descendant("LeftHand")->Child("Grip");
  hands.backPackPoint = SceneObject::Create("back", body.Descendant("Chest").Get());
  hands.backPackPoint->SetLocalPosition({0, 0.25f, -0.12f});
  return hands;
}

void AddWeaponManager(SceneObject& character, SceneObject& body) {
  const auto throwsFrom = [&](const char* name, float height, float ahead) -> SceneObject& {
    SceneObject& point = SceneObject::Create(name, &character);
    point.SetLocalPosition({0.3f, height, ahead});
    return point;
  };
  EquipmentWeaponManager& hands = AddHands(character, body);
  WeaponManager& manager = character.Add<WeaponManager>();
  manager.equipedManager = hands;
  // These points hang from the character and not from a bone, so animation of the arms does not
  // shift them. The lying one is lower and further ahead, and the last one starts equal to the
  // standing one.
  manager._grenadePointForTrajectoryStand = throwsFrom("throw standing", 1.65f, 0.3f);
  manager._grenadePointForTrajectoryCrouch = throwsFrom("throw crouching", 1.25f, 0.3f);
  manager._grenadePointForTrajectoryLiedown = throwsFrom("throw lying", 0.55f, 0.7f);
  manager._grenadePointForTrajectory = throwsFrom("throw", 1.65f, 0.3f);
}
