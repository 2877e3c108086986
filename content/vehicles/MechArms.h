#pragma once

#include <array>
#include <string>

#include "engine/core/SceneObject.h"

class TitanBehavior;

/// Where a mech's shots leave, left and right.
struct MechMuzzles {
  std::array<Ref<SceneObject>, 2> arms;
  std::array<Ref<SceneObject>, 2> pods;  // on its shoulders
};

/// Autocannons that take turns, and missiles that home.
void ArmLightMech(TitanBehavior& mech, const MechMuzzles& muzzles);
/// Howitzers that fire together, and rotary guns.
void ArmHeavyMech(TitanBehavior& mech, const MechMuzzles& muzzles);
/// A howitzer of the same make. `shell` is the template of what it fires, which AddShell builds.
void AddHowitzer(SceneObject& muzzle, const std::string& shell);
void AddShell(SceneObject& root, float damage);
