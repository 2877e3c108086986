/*
 * Keeps one table of the human figure's joints and boxes and builds two things from it: scene
 * objects below a living figure, and the skeleton asset with its slash-separated paths. Both walk
 * the table once from front to back and find a parent by its index, so a parent has to stand
 * before its children.
 */
#include "content/figures/human/Human.h"

#include "content/Builder.h"
#include "engine/animation/Skeleton.h"

namespace human {

namespace {

/// A box from its joint down, or up for a negative length.
Bounds Hanging(float width, float length, float depth) {
  // The center follows the sign of the length, but a half size has to stay positive: a length of
  // -0.45 gives center 0.225 and half 0.225, a box from the joint to 0.45 above it.
  return {{0, -length / 2, 0}, {width / 2, std::abs(length) / 2, depth / 2}};
}

const Bounds upperArm = Hanging(0.13f, 0.29f, 0.14f), lowerArm = Hanging(0.12f, 0.26f, 0.13f);
const Bounds hand = Hanging(0.11f, 0.11f, 0.12f);
const Bounds upperLeg = Hanging(0.18f, 0.37f, 0.2f), lowerLeg = Hanging(0.165f, 0.34f, 0.18f);
const Bounds foot{{0, -0.045f, 0.05f}, {0.085f, 0.055f, 0.15f}};

}  // namespace

// The rows stand in the order of the enum, whose values are used as indices here. Both steps hang
// from the figure itself at 0.1, the height of a foot under straight legs: 0.86 - 0.04 - 0.36 -
// 0.36.
const std::array<Part, NodeCount> parts{{
    {"Hips", -1, {0, 0.86f, 0}, {{0, 0.01f, 0}, {0.18f, 0.09f, 0.115f}}},
    {"Chest", Hips, {0, 0.09f, 0}, Hanging(0.4f, -0.45f, 0.24f)},
    {"Head", Chest, {0, 0.45f, 0}, {{0, 0.2f, 0.01f}, {0.175f, 0.185f, 0.17f}}},
    {"LeftUpperArm", Chest, {-0.265f, 0.39f, 0}, upperArm},
    {"LeftLowerArm", LeftUpperArm, {0, -0.28f, 0}, lowerArm},
    {"LeftHand", LeftLowerArm, {0, -0.26f, 0}, hand},
    {"RightUpperArm", Chest, {0.265f, 0.39f, 0}, upperArm},
    {"RightLowerArm", RightUpperArm, {0, -0.28f, 0}, lowerArm},
    {"RightHand", RightLowerArm, {0, -0.26f, 0}, hand},
    {"LeftUpperLeg", Hips, {-0.095f, -0.04f, 0}, upperLeg},
    {"LeftLowerLeg", LeftUpperLeg, {0, -0.36f, 0}, lowerLeg},
    {"LeftFoot", LeftLowerLeg, {0, -0.36f, 0}, foot},
    {"RightUpperLeg", Hips, {0.095f, -0.04f, 0}, upperLeg},
    {"RightLowerLeg", RightUpperLeg, {0, -0.36f, 0}, lowerLeg},
    {"RightFoot", RightLowerLeg, {0, -0.36f, 0}, foot},
    {"Weapon", Chest, {0.1f, 0.3f, 0.25f}, {}},
    {"LeftStep", -1, {-0.095f, 0.1f, 0}, {}},
    {"RightStep", -1, {0.095f, 0.1f, 0}, {}},
}};

void AddBones(SceneObject& figure) {
  std::array<SceneObject*, NodeCount> bones;
  for (int i = 0; i < NodeCount; ++i) {
    const Part& part = parts[i];
    // The array starts out unset, so this reads a parent's pointer only because an earlier turn of
    // the loop has stored it.
    bones[i] = &SceneObject::Create(part.name, part.parent < 0 ? &figure : bones[part.parent]);
    bones[i]->SetLocalPosition(part.place);
  }
  for (const int hand : {LeftHand, RightHand}) {
    SceneObject& grip = SceneObject::Create("Grip", bones[hand]);
    grip.SetLocalPosition({0, -0.06f, 0});
    grip.SetLocalEulerAngles({90, 0, 0});
  }
}

}  // namespace human

ASSET(Skeleton, "Figures/Human/Skeleton") {
  for (const human::Part& part : human::parts) {
    // The parent's path is already complete here, so the left hand ends up as
    // "Hips/Chest/LeftUpperArm/LeftLowerArm/LeftHand".
    const std::string above = part.parent < 0 ? "" : asset.bones[part.parent].path + "/";
    asset.bones.push_back({above + part.name, part.parent});
  }
  asset.hands = {human::LeftHand, human::RightHand};
  asset.feet = {{human::LeftFoot, human::LeftStep}, {human::RightFoot, human::RightStep}};
}
