/*
 * Builds the body that falls down limp, and has a pool keep copies of it. Each bone gets a box, a
 * rigid body and, but for the hips, a joint to the bone above it. The template goes through the
 * bones by number, so a place in arrayRagdollBones is the bone's number, and the lines after the
 * loop rely on that to pick chest, head and foot.
 */
#include "combatants/health/RagdollController.h"
#include "content/combatants/Wardrobe.h"
#include "content/figures/human/Human.h"
#include "content/match/Pools.h"
#include "content/picture/Build.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/Joint.h"
#include "foundation/GameLayers.h"

namespace {

/// Angles are those of the right side, in degrees; a positive x swings a hanging limb back.
struct DollPart {
  float mass;
  Vector3 lowest, highest;
};

/// A doll is light, so that a shot throws it; and its small parts are heavy for their size, or they would tremble.
DollPart DollPartOf(int bone) {
  using namespace human;
  switch (bone) {
    case Hips:
      // The hips are the root of the doll and get no joint, so their limits stay empty.
      return {0.9f, {}, {}};
    case Chest:
      return {1.2f, {-25, -40, -20}, {45, 40, 20}};
    case Head:
      return {0.5f, {-35, -50, -20}, {35, 50, 20}};
    case LeftUpperArm:
    case RightUpperArm:
      return {0.3f, {-130, -60, -30}, {50, 60, 90}};
    case LeftLowerArm:
    case RightLowerArm:
      return {0.25f, {-130, -20, -10}, {0, 20, 10}};
    case LeftUpperLeg:
    case RightUpperLeg:
      return {0.5f, {-100, -25, -10}, {25, 25, 40}};
    case LeftLowerLeg:
    case RightLowerLeg:
      // A knee bends one way only, and about x alone: from 0 to 130 back. The elbow above is the
      // other way round, from -130 to 0.
      return {0.4f, {0, 0, 0}, {130, 0, 0}};
    // Whatever is not named above, the feet among them.
    default:
      return {0.25f, {-30, -20, -20}, {30, 20, 20}};
  }
}

void AddDollPart(SceneObject& bone, int number) {
  const DollPart part = DollPartOf(number);
  bone.SetLayer(GameLayers::Ragdoll);
  AddBox(bone, human::parts[number].box.center, human::parts[number].box.Size());
  RigidBody& body = bone.Add<RigidBody>();
  body.mass = part.mass;
  body.angularDrag = 3;
  if (number == human::Hips) return;

  Joint& joint = bone.Add<Joint>();
  // The body of the parent must be there already, so human::parts has to list a bone after the one
  // it hangs on.
  joint.connectedBody = bone.Parent()->Find<RigidBody>();
  joint.lowestAngles = part.lowest;
  joint.highestAngles = part.highest;
  if (!bone.name.starts_with("Left")) return;
  // The left side mirrors the right: an upper arm that may turn from -30 to 90 about z gets -90 to
  // 30. The y ranges are even about zero and need no mirroring; an uneven one would.
  joint.lowestAngles.z = -part.highest.z;
  joint.highestAngles.z = -part.lowest.z;
}

}  // namespace

TEMPLATE("Effects/Ragdoll") {
  human::AddBones(root);
  RagdollController& doll = root.Add<RagdollController>();
  for (int bone = 0; bone < human::BoneCount; ++bone) {
    doll.arrayRagdollBones.push_back(root.Descendant(human::parts[bone].name));
    AddDollPart(*doll.arrayRagdollBones.back(), bone);
  }
  doll.chestRigidBody = doll.arrayRagdollBones[human::Chest]->Find<RigidBody>();
  doll.ragdollHead = doll.arrayRagdollBones[human::Head];
  doll.ragdollBottom = doll.arrayRagdollBones[human::RightFoot];
  doll.wearableGraphicManager = AddWardrobe(root);
  doll.shaderPainter = root.Add<PlayerShaderPainter>();
}

POOLS() { pools.Add(RagdollController::Pool, "Effects/Ragdoll", 6, true); }
