#pragma once

class EquipmentWeaponManager;
class SceneObject;

/// Lets a figure of human::AddBones hold weapons.
EquipmentWeaponManager& AddHands(SceneObject& character, SceneObject& body);
/// The same for the character of a player, who also fires them and throws grenades.
void AddWeaponManager(SceneObject& character, SceneObject& body);
