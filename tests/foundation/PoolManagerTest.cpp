/*
 * Takes objects from three kinds of pool and checks which one comes next when a pool runs out,
 * gets one back or loses one.
 */
#include "foundation/PoolManager.h"

#include "engine/core/Destroy.h"
#include "support/GameTest.h"

namespace {

GAME_TEST(PoolManager, GrowsOrGivesAwayWhatWasTakenFirst) {
  SceneObject& mark = SceneObject::CreateTemplate("mark");
  SceneObject& holder = SceneObject::Create("pools");
  // Kept inactive until objSettings is filled, since the pools are built from it.
  holder.SetActive(false);
  PoolManager& pools = holder.Add<PoolManager>();
  pools.objSettings = {{.poolName = "growing", .strongPrefab = mark, .count = 1},
                       {.poolName = "reusable", .strongPrefab = mark, .count = 2, .reusable = true},
                       {.poolName = "mobs", .strongPrefab = mark, .count = 5, .isMob = true}};
  holder.SetActive(true);
  EXPECT_EQ(holder.ChildCount(), 3);
  const auto take = [&](const std::string& name) {
    Steps(1);
    return pools.TakeFromPool(name, nullptr);
  };

  // The pool holds one object, so the second take makes another. The returned one gets its scale
  // back, is parked at y = -1000 and is handed out next.
  const Ref<SceneObject> first = take("growing");
  EXPECT_FALSE(first->IsActive());
  EXPECT_NE(take("growing"), first);
  first->SetLocalScale({2, 2, 2});
  pools.ReturnToPool("growing", *first);
  EXPECT_EQ(first->Position(), Vector3(0, -1000, 0));
  EXPECT_EQ(first->LocalScale(), Vector3::One);
  EXPECT_EQ(take("growing"), first);

  const Ref<SceneObject> a = take("reusable"), b = take("reusable");
  EXPECT_EQ(take("reusable"), a);
  EXPECT_EQ(take("reusable"), b);
  // After a, b, a, b it is a's turn again, and a new object takes its place.
  DestroyNow(a);  // together with whom it was lent to
  const Ref<SceneObject> c = take("reusable");
  EXPECT_TRUE(c);
  EXPECT_NE(c, b);
  EXPECT_FALSE(take("unknown"));
}

}  // namespace
