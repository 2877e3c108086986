#pragma once

#include <string_view>

class MobBehavior;
class SceneObject;

/// Makes the object a scripted gunman in one of the outfits of Outfits.h. He is unarmed until EquipWeapon. The template
/// "Enemies/Gunman" is one.
MobBehavior& AddGunman(SceneObject& root, std::string_view outfit = "Thug");
