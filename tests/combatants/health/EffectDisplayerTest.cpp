/*
 * Checks that EffectDisplayer takes an effect from the pool, hangs it on a part of the body for
 * its time and gives it back.
 */
#include "combatants/health/Effect.h"
#include "combatants/health/EffectDisplayer.h"
#include "foundation/runtime/PoolManager.h"
#include "support/GameTest.h"

namespace {

GAME_TEST(EffectDisplayer, ShowsEachEffectOnceForItsTime) {
  SceneObject& fire = SceneObject::CreateTemplate("fire");
  fire.Add<Effect>().id = "Fire";
  SceneObject& pools = SceneObject::Create("pools");
  // PoolManager wakes only after its settings are filled in.
  pools.SetActive(false);
  pools.Add<PoolManager>().objSettings = {{.poolName = "Fire", .strongPrefab = fire, .count = 1}};
  pools.SetActive(true);
  SceneObject& hand = SceneObject::Create("hand");
  SceneObject& foot = SceneObject::Create("foot");
  hand.SetPosition({1, 0, 0});
  EffectDisplayer& displayer = SceneObject::Create("character").Add<EffectDisplayer>();

  displayer.AddEffect("Fire", foot, 0.5f);
  Steps(20);
  // The first 0.5 s has 10 frames left. The same id moves the effect from foot to hand and starts
  // its time again, so it still shows 20 frames later and is gone after 35.
  displayer.AddEffect("Fire", hand, 0.5f);
  displayer.AddEffect("Smoke", hand, 0.5f);  // unknown
  EXPECT_EQ(displayer.currentEffects.size(), 1u);
  EXPECT_EQ(foot.ChildCount(), 0);
  ASSERT_EQ(hand.ChildCount(), 1);
  EXPECT_EQ(hand.Child(0).Position(), hand.Position());
  Steps(20);
  EXPECT_TRUE(hand.Child(0).IsActive());
  Steps(15);
  EXPECT_TRUE(displayer.currentEffects.empty());
  EXPECT_EQ(pools.ChildCount(), 1);

  displayer.AddEffect("Fire", hand, 5);
  displayer.RemoveAllEffects();
  EXPECT_TRUE(displayer.currentEffects.empty());
  // The object is back below the pool, long before its 5 seconds are over.
  EXPECT_EQ(pools.ChildCount(), 1);
}

}  // namespace
