/*
 * Checks the ragdolls that stand in for a fallen player, in a real level with ground and physics.
 * Dolls brings a player into the match and drops pooled dolls as his clones, which the tests push
 * with a shot or a blast before they measure the bones. As the pool hands out the same dolls
 * again, the second test looks for speed, clothes and lifetime left from the previous use.
 */
#include "combatants/health/RagdollController.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/SkinnedRenderer.h"
#include "foundation/runtime/PoolManager.h"
#include "support/Walker.h"

namespace {

struct Dolls {
  Dolls() {
    OpenLevel("pvp1_island");
    player = JoinMatch();
    Walker(*player).PutAt({6, 0.1f, 0});
  }

  // The doll stays the pool's own, and a later call may return one that was dropped before.
  RagdollController& Drop() const {
    RagdollController& doll = *PoolManager::instance->TakeFromPool<RagdollController>(RagdollController::Pool);
    doll.SpawnPlayerCloneDoll(*player, player);
    return doll;
  }

  Ref<PlayerBehavior> player;
};

}  // namespace

GAME_TEST(Ragdoll, IsThrownByAShotAndComesToRestInOnePiece) {
  Dolls dolls;
  RagdollController& doll = dolls.Drop();
  std::vector<float> lengths;
  // Measured before the shot, to show afterwards that no joint was pulled apart.
  for (const Ref<SceneObject>& bone : doll.arrayRagdollBones) lengths.push_back(bone->LocalPosition().Length());
  doll.Strike({{6, 1.3f, -5}, Vector3::Forward}, 20, {6, 1.3f, -5}, 12);
  Steps(150);

  const Vector3 head = doll.ragdollHead->Position();
  EXPECT_GT(head.z, 0.5f);
  Steps(20);
  EXPECT_LT(Distance(doll.ragdollHead->Position(), head), 0.03f);
  for (std::size_t i = 1; i < lengths.size(); ++i) {
    const SceneObject& bone = *doll.arrayRagdollBones[i];
    EXPECT_NEAR(bone.LocalPosition().Length(), lengths[i], 0.03f) << bone.name;
    // Allows heights from -0.05 to 0.65 m: lying on the ground, neither sunk into it nor left
    // hanging.
    EXPECT_NEAR(bone.Position().y, 0.3f, 0.35f) << bone.name;
  }
}

GAME_TEST(Ragdoll, IsUsedAgainWithoutTheSpeedAndClothesOfTheLastOne) {
  Dolls dolls;
  const auto hatOf = [](const RagdollController& doll) {
    return doll.wearableGraphicManager->GetConfigInstance(WearableGraphicType::armorHat)->skinnedMeshRenderer->mesh;
  };
  dolls.player->wearableGraphicManager->ShowGraphic(WearableGraphicType::armorHat, "Armor_Hat01");
  RagdollController& first = dolls.Drop();
  EXPECT_TRUE(hatOf(first));
  for (const Ref<SkinnedRenderer>& part : first.object.FindAllBelow<SkinnedRenderer>())
    for (const Ref<Material>& material : part->materials)
      EXPECT_EQ(material->figure.Get(), &first.object) << "its outline is not that of the player, who is soon back";
  Steps(1);
  RagdollController::Blast({6, 0, -1}, 5, 20, 20);
  Steps(10);
  ASSERT_GT(first.chestRigidBody->Velocity().Length(), 2);

  dolls.player->wearableGraphicManager->HideGraphic(WearableGraphicType::armorHat);
  // Drops dolls until the pool comes round to the first one, with ten tries at most.
  for (int i = 0; i < 10 && &dolls.Drop() != &first;) ++i;
  EXPECT_FALSE(hatOf(first));
  const Vector3 head = first.ragdollHead->Position();
  EXPECT_LT(Distance(head, dolls.player->object.Position()), 2);
  Steps(2);
  // Two frames after the new start; speed left from the blast would have carried the head further.
  EXPECT_LT(Distance(first.ragdollHead->Position(), head), 0.05f);
  Steps(170);
  // 172 frames after this drop but 183 after the first one. A time still counted from the first
  // drop would run out at about three seconds.
  EXPECT_TRUE(first.object.IsActive()) << "its time began anew";
  Steps(20);
  EXPECT_FALSE(first.object.IsActive());
}
