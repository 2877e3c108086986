/*
 * Puts a pooled physics doll where a figure stood, lets it fall, and sends it back to the pool
 * after a delay. Players and other figures come in by different methods, but both end in Spawn,
 * which resets the doll, copies the pose, dresses it and starts the timer. The reset undoes what
 * the last use left behind, from the bone poses and colliders that Wake recorded. Pushes belong
 * after the spawn, since they act on a doll that already lies in its pose.
 */
#include "combatants/health/RagdollController.h"

#include <algorithm>

#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/joints/Joint.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "foundation/GameLayers.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/runtime/PoolManager.h"

DESCRIBE(RagdollInfo, Component) {
  FIELD(bones);
  FIELD(wearableGraphicManager).Required();
}
DESCRIBE(PlayerShaderPainter, Component) {}
DESCRIBE(RagdollController, Component) {
  FIELD(wearableGraphicManager).Required();
  FIELD(arrayRagdollBones);
  FIELD(shaderPainter).Required();
  FIELD(chestRigidBody).Required();
  FIELD(ragdollHead);
  FIELD(ragdollBottom);
  FIELD(hideDelay);
}

void PlayerShaderPainter::PaintObjectWith(const PlayerOutlineShader& outline) {
  PaintObject(outline.GetWallColor(), outline.GetRimColor());
}

void PlayerShaderPainter::PaintObject(const Color& throughWallsColor, const Color& rimColor) {
  for (const Ref<Material>& material : ZAVExtensions::CollectMaterials(object)) {
    material->colors["_ThroughWallsColor"] = throughWallsColor;
    material->colors["_RimColor"] = rimColor;
  }
}

void RagdollController::Wake() {
  _collidersOnRagdoll = object.FindAllBelow<Collider>(Among::All);
  // Taken before any spawn moves the bones. Entry i belongs to bone i, so arrayRagdollBones must
  // keep its order and must not shrink afterwards, or ResetRagdoll would pose the wrong bones.
  for (const Ref<SceneObject>& bone : arrayRagdollBones)
    _referencePose.push_back({bone->LocalPosition(), bone->LocalRotation()});
}

// --- Taking somebody's place ---

void RagdollController::SpawnPlayerCloneDoll(PlayerBehavior& playerToClone, const Ref<PlayerBehavior>& killer) {
  player = playerToClone;
  wearableGraphicManager->graphicType =
      playerToClone.isMine() ? GraphicLinks::GraphicType::Better : GraphicLinks::GraphicType::Default;
  Spawn(playerToClone.object, playerToClone.arrayBonesForRagdoll, *playerToClone.wearableGraphicManager, killer);
  // Comes after Spawn, because DressUpDoll swaps the materials of the slots, and colours set
  // earlier would go with the old ones.
  shaderPainter->PaintObjectWith(*playerToClone.playerOutlineShader());
}

void RagdollController::SpawnRagdoll(const RagdollInfo& ragdollInfo, const Ref<PlayerBehavior>& killer) {
  // A doll is used again and again, so the player of an earlier use has to be cleared.
  player = nullptr;
  Spawn(ragdollInfo.object, ragdollInfo.bones, *ragdollInfo.wearableGraphicManager, killer);
}

Ref<RagdollController> RagdollController::FallFor(const RagdollInfo& figure) {
  constexpr float shot = 10;  // without a push it sinks down on its heels, and stays so
  constexpr Vector3 ram{0, 16, 30};
  const Ref<PoolManager>& pools = PoolManager::instance;
  const Ref<RagdollController> doll = pools ? pools->TakeFromPool<RagdollController>(Pool) : nullptr;
  if (!doll) return nullptr;
  const Ref<PlayerBehavior> killer = PlayerBehavior::MyPlayer();
  doll->SpawnRagdoll(figure, killer);
  // Without a local player there is no direction to push in, so the doll falls by its own weight.
  if (!killer) return doll;
  // The height is taken out before normalizing, so a killer who stands higher or lower doesn't
  // weaken the sideways push. From (0, 0, 0) to a figure at (3, 5, 4) this gives (0.6, 0, 0.8): an
  // impulse of (6, 0, 8) on foot, and (18, 16, 24) from a car.
  const Vector3 away = Scaled(figure.object.Position() - killer->object.Position(), {1, 0, 1}).Normalized();
  doll->chestRigidBody->Push(killer->inCar ? away * ram.z + Vector3::Up * ram.y : away * shot, PushKind::Impulse);
  return doll;
}

void RagdollController::Spawn(const SceneObject& figure, const std::vector<Ref<SceneObject>>& bones,
                              const WearableGraphicManager& clothes, const Ref<PlayerBehavior>& killer) {
  object.SetActive(false);  // one that is still in use comes to rest, and its timer ends
  object.SetActive(true);
  // Must come before the pose and the killer's colliders: it moves the bones back to their
  // reference pose and empties the list of ignored colliders, so later it would undo both.
  ResetRagdoll();
  object.SetPose(figure.Position(), figure.Rotation());
  SetBonesPosition(bones);
  DressUpDoll(clothes);
  if (killer)
    for (const PlayerCollider& part : killer->collidersOnPlayer) IgnoreCollider({part.collider});
  StartRoutine(HideRagdollWithDelay(hideDelay));
}

void RagdollController::SetBonesPosition(const std::vector<Ref<SceneObject>>& playerBones) {
  // Bones are paired by index alone. If the lists differ in length, the doll's surplus bones keep
  // the reference pose that the reset gave them.
  for (std::size_t i = 0; i < std::min(arrayRagdollBones.size(), playerBones.size()); ++i) {
    arrayRagdollBones[i]->SetLocalPosition(playerBones[i]->LocalPosition());
    arrayRagdollBones[i]->SetLocalRotation(playerBones[i]->LocalRotation());
    if (const Ref<Joint> joint = arrayRagdollBones[i]->Find<Joint>()) joint->TurnIntoLimits();
  }
}

void RagdollController::DressUpDoll(const WearableGraphicManager& clothes) {
  // Goes by the doll's own slots and fills those that the figure has too; the rest stay as
  // ResetAll left them.
  for (const WearableGraphicConfig& slot : wearableGraphicManager->config)
    if (const WearableGraphicConfig* worn = clothes.GetConfigInstance(slot.type)) {
      slot.skinnedMeshRenderer->mesh = worn->skinnedMeshRenderer->mesh;
      slot.skinnedMeshRenderer->materials = worn->skinnedMeshRenderer->materials;
    }
  for (const Ref<Renderer>& renderer : object.FindAllBelow<Renderer>()) {
    if (renderer->materials.empty()) continue;
    Material& material = renderer->OwnMaterial();  // without the paleness of the body that it replaces
    material.figure = object;                      // whom it replaces is soon back, in other colours
    material.floats["_Alpha"] = 1;
    material.floats["_Redness"] = 0;
  }
}

// Collisions are switched off pair by pair, each of the doll's colliders against each given one.
// The others are remembered so that ResetRagdoll can switch them on again; else a reused doll
// would still fall through an earlier killer.
void RagdollController::IgnoreCollider(const std::vector<Ref<Collider>>& ignoreColliders) {
  for (const Ref<Collider>& other : ignoreColliders) {
    for (const Ref<Collider>& own : _collidersOnRagdoll) Physics::Ignore(own, other);
    _ignored.push_back(other);
  }
}

// --- Leaving it ---

Routine RagdollController::HideRagdollWithDelay(float delayTime) {
  co_await Seconds(delayTime);
  Hide();
}

void RagdollController::Hide() {
  // Done before the return, so that a doll waiting in the pool holds no clothes and no ignored
  // pairs.
  ResetRagdoll();
  if (PoolManager::instance) PoolManager::instance->ReturnToPool(Pool, object);
}

void RagdollController::ResetRagdoll() {
  wearableGraphicManager->ResetAll();
  for (std::size_t i = 0; i < _referencePose.size(); ++i) {
    arrayRagdollBones[i]->SetLocalPosition(_referencePose[i].localPosition);
    arrayRagdollBones[i]->SetLocalRotation(_referencePose[i].localRotation);
  }
  // The exchange empties the list as it hands it over, so a second reset in a row, as after Hide
  // and then Spawn, finds no pairs left to restore.
  for (const Ref<Collider>& other : std::exchange(_ignored, {}))
    for (const Ref<Collider>& own : _collidersOnRagdoll) Physics::Ignore(own, other, false);
}

// --- Pushes ---

void RagdollController::Strike(const Ray& shot, float reach, Vector3 source, float impulse) {
  const RayHit hit = Physics::CastRay(shot, reach, GameLayers::BodyMask);
  // The ray may meet nothing, or another body that stands in the way; in both cases the chest
  // takes the push.
  const bool isOwnPart = hit && hit.collider->object.IsBelow(object);
  RigidBody& part = isOwnPart ? *hit.collider->Body() : *chestRigidBody;
  // The direction runs from the source to the part's position, not along the ray, and the strength
  // doesn't fall with distance.
  part.Push((part.object.Position() - source).Normalized() * impulse, PushKind::Impulse);
}

void RagdollController::Blast(Vector3 point, float radius, float impulse, float upImpulse) {
  for (const Ref<Collider>& collider : Physics::OverlapSphere(point, radius, GameLayers::BodyMask)) {
    RigidBody& body = *collider->Body();
    const Vector3 way = body.object.Position() - point;
    // A collider can touch the sphere while its body's position lies outside it. The share would
    // then be negative and pull the body inward, so it stops at 0. One unit away with a radius of
    // 4 it is 0.75.
    const float share = std::max(0.0f, 1 - way.Length() / radius);
    // Flattened after normalizing, so a body straight above the point gets only the upward part.
    const Vector3 outward = Scaled(way.Normalized(), {1, 0, 1}) * impulse;
    // Pushing at a point ahead of the body's position can make it spin as well as fly.
    body.PushAt((outward + Vector3::Up * upImpulse) * share, body.object.Position() + body.object.Forward(),
                PushKind::Impulse);
  }
}
