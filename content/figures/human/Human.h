#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/maths/Shapes.h"

/// The figure of players and people: fifteen boxes, 1.8 m high, and a place for a weapon in front of the chest.
namespace human {

/// In the order of everything that lists bones: clips, meshes, ragdolls.
enum Bone {
  Hips,
  Chest,
  Head,
  LeftUpperArm,
  LeftLowerArm,
  LeftHand,
  RightUpperArm,
  RightLowerArm,
  RightHand,
  LeftUpperLeg,
  LeftLowerLeg,
  LeftFoot,
  RightUpperLeg,
  RightLowerLeg,
  RightFoot,
  BoneCount,
  Weapon = BoneCount,  // a held weapon hangs here and both hands reach for it
  LeftStep,            // where the feet stand, whatever the legs are told
  RightStep,
  NodeCount
};

struct Part {
  const char* name;
  int parent;
  Vector3 place;  // of its joint, from the parent's
  Bounds box;     // around the joint; nothing for the weapon's place
};
extern const std::array<Part, NodeCount> parts;

/// Adds the bones below the figure's object. Each hand has a child "Grip", in which things look forward as a pistol
/// does.
void AddBones(SceneObject& figure);
/// Somebody who is still bare, with the movements of that name.
SceneObject& AddPerson(SceneObject& parent, const std::string& name, std::string_view movements);

}  // namespace human
