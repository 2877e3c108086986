#pragma once

#include <string>
#include <vector>

#include "content/Builder.h"
#include "content/picture/Build.h"

/// What a weapon looks like. The right fist is at the origin. A barrel points ahead, a blade up; the left hand of a
/// long gun is 0.26 ahead of the right one.
struct WeaponShape {
  std::string model;
  const char* sound;  // below "Sounds/Weapons/"
  Vector3 muzzle;
  std::vector<Block> body;
  std::vector<Block> slide{};     // each shot throws it back
  std::vector<Block> magazine{};  // a reload takes it out, downwards
  float rail = 0.15f;             // the height at which a sight sits
};

/// Of all guns and melee weapons of the catalogue.
const std::vector<WeaponShape>& WeaponShapes();

/// Adds one mesh that has all the blocks, in their colours.
void AddMergedMesh(ContentBuilder& content, const std::string& path, std::vector<Block> blocks);
/// Shows such a mesh. Its tag keeps the tints of the holder's body from it.
MeshRenderer& AddWeaponPart(SceneObject& parent, const char* name, const std::string& meshPath);
