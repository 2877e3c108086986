#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Shapes.h"

class Collider;
class PlayerBehavior;
class PlayerOutlineShader;
class RigidBody;
class WearableGraphicManager;

/// Tells a doll where the bones and the clothes of a figure are that is no player.
class RagdollInfo : public Component {
 public:
  std::vector<Ref<SceneObject>> bones;  // in the doll's order
  Ref<WearableGraphicManager> wearableGraphicManager;
};

/// Gives a doll the outline of the player whom it stands for.
class PlayerShaderPainter : public Component {
 public:
  void PaintObjectWith(const PlayerOutlineShader& outline);
  void PaintObject(const Color& throughWallsColor, const Color& rimColor);
};

/// A doll that falls in the place of somebody who has died. It comes from its pool, and goes back by itself.
class RagdollController : public Component {
 public:
  static constexpr const char* Pool = "Ragdoll";

  Ref<WearableGraphicManager> wearableGraphicManager;
  std::vector<Ref<SceneObject>> arrayRagdollBones;
  Ref<PlayerShaderPainter> shaderPainter;
  Ref<RigidBody> chestRigidBody;
  Ref<SceneObject> ragdollHead, ragdollBottom;
  float hideDelay = 3;

  Ref<PlayerBehavior> player;  // whom it stands for; none for others

  /// Shows it at rest in his pose and clothes. It passes through the killer.
  void SpawnPlayerCloneDoll(PlayerBehavior& playerToClone, const Ref<PlayerBehavior>& killer);
  void SpawnRagdoll(const RagdollInfo& ragdollInfo, const Ref<PlayerBehavior>& killer);
  /// One out of the pool, which falls away from the local player in the place of a figure of the computer's. May be
  /// none.
  static Ref<RagdollController> FallFor(const RagdollInfo& figure);
  void IgnoreCollider(const std::vector<Ref<Collider>>& ignoreColliders);
  /// Back into its pool at once.
  void Hide();
  /// Without clothes, and in the pose that it woke in.
  void ResetRagdoll();

  /// Pushes the part that the shot meets, or else the chest, away from `source`.
  void Strike(const Ray& shot, float reach, Vector3 source, float impulse);
  /// Throws all bodies around the point outward and up, the nearer the harder.
  static void Blast(Vector3 point, float radius, float impulse, float upImpulse);

  void Wake() override;

 private:
  struct PositionAndRotation {
    Vector3 localPosition;
    Quaternion localRotation;
  };

  void Spawn(const SceneObject& figure, const std::vector<Ref<SceneObject>>& bones,
             const WearableGraphicManager& clothes, const Ref<PlayerBehavior>& killer);
  void SetBonesPosition(const std::vector<Ref<SceneObject>>& playerBones);
  void DressUpDoll(const WearableGraphicManager& clothes);
  Routine HideRagdollWithDelay(float delayTime);

  std::vector<PositionAndRotation> _referencePose;  // of the bones
  std::vector<Ref<Collider>> _collidersOnRagdoll;
  std::vector<Ref<Collider>> _ignored;  // in this use
};
