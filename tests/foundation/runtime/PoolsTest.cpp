/*
 * Takes objects from the pools, gives them back and checks which object comes next and in what
 * state. PoolManager and FXPlayer are tested on a pool named "Hit" built by MakePool, while
 * GamePoolManager is reached through static functions and keyed by pool name and prefab. A Ref
 * turns false once its object is destroyed, and the tests use this to see what a pool or a timed
 * destroyer has ended.
 */
#include "engine/core/Destroy.h"
#include "foundation/runtime/FXPlayer.h"
#include "foundation/runtime/GamePoolManager.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/runtime/TimedDestroyers.h"
#include "support/GameTest.h"

namespace {

PoolManager& MakePool(int count, bool reusable) {
  SceneObject& object = SceneObject::Create("pools");
  // The object is inactive while its settings are filled in, so that the manager wakes with the
  // pool already described.
  object.SetActive(false);
  PoolManager& pools = object.Add<PoolManager>();
  pools.objSettings = {
      {.poolName = "Hit", .strongPrefab = SceneObject::CreateTemplate("hit"), .count = count, .reusable = reusable}};
  object.SetActive(true);
  return pools;
}

GAME_TEST(PoolManager, LendsWhatIsFreeAndGrows) {
  PoolManager& pools = MakePool(2, false);
  SceneObject& world = SceneObject::Create("world");
  const Ref<SceneObject> first = pools.TakeFromPool("Hit", &world), second = pools.TakeFromPool("Hit");
  EXPECT_FALSE(first->IsActive());
  EXPECT_EQ(first->Parent(), &world);
  // Both of the two prepared objects are lent and the pool is not reusable, so it grows to three
  // records instead of refusing.
  const Ref<SceneObject> third = pools.TakeFromPool("Hit");
  EXPECT_TRUE(third);
  EXPECT_EQ(pools.GetListRecords("Hit").size(), 3u);
  EXPECT_FALSE(pools.TakeFromPool("Miss"));

  first->SetActive(true);
  first->SetLocalScale({3, 3, 3});
  // Returning undoes what the borrower did: the object is switched off, moved to (0, -1000, 0) and
  // scaled back to one.
  pools.ReturnToPool("Hit", first);
  EXPECT_FALSE(first->IsActive());
  EXPECT_EQ(first->Position(), (Vector3{0, -1000, 0}));
  EXPECT_EQ(first->LocalScale(), Vector3::One);
  EXPECT_EQ(pools.TakeFromPool("Hit"), first);

  pools.ReturnToPool("Hit", second);
  DestroyNow(second);
  EXPECT_TRUE(pools.TakeFromPool("Hit")) << "one that was destroyed is made anew";
}

GAME_TEST(PoolManager, AReusablePoolTakesTheOldestBack) {
  PoolManager& pools = MakePool(2, true);
  std::vector<Ref<SceneObject>> taken;
  for (int i = 0; i < 4; ++i) {
    // A frame between the loans gives them different ages. Nothing is returned, so the third take
    // gets the first object again and the fourth the second.
    Steps(1);
    taken.push_back(pools.TakeFromPool("Hit"));
  }
  EXPECT_NE(taken[0], taken[1]);
  EXPECT_EQ(taken[2], taken[0]);
  EXPECT_EQ(taken[3], taken[1]);
}

GAME_TEST(FXPlayer, HidesAndReturnsToItsPool) {
  PoolManager& pools = MakePool(1, false);
  const Ref<SceneObject> lent = pools.TakeFromPool("Hit");
  FXPlayer& effect = lent->Add<FXPlayer>();
  effect.poolID = "Hit";
  effect.Play({1, 2, 3}, Quaternion::Identity);
  EXPECT_TRUE(lent->IsActive());
  EXPECT_EQ(lent->Position(), (Vector3{1, 2, 3}));
  Steps(5, 0.1f);
  // A second Play halfway does not restart the countdown: 0.5 s and 0.7 s make 1.2 s since the
  // first play, but only 0.7 s since this one.
  effect.Play({}, Quaternion::Identity);
  Steps(7, 0.1f);
  EXPECT_FALSE(lent->IsActive()) << "a second after the first play";
  EXPECT_EQ(pools.TakeFromPool("Hit"), lent);
}

GAME_TEST(GamePoolManager, CopiesTakeTurnsAndOnlyAFewStay) {
  Failures::Announce("not found");
  GamePoolSettings& settings = SceneObject::Create("settings").Add<GamePoolSettings>();
  settings.IsUseAverageCount = true;
  settings.AverageCount = 2;
  SceneObject& prefab = SceneObject::CreateTemplate("gun");
  // A pool has to be created before prefabs are added; until then the answer is -1.
  EXPECT_EQ(GamePoolManager::AddGameObjectToPool("guns", prefab, 3), -1);
  GamePoolManager::CreatePool("guns");
  const int id = GamePoolManager::AddGameObjectToPool("guns", prefab, 3, settings);
  EXPECT_EQ(GamePoolManager::AddGameObjectToPool("guns", prefab, 3), id);

  std::vector<Ref<SceneObject>> lent;
  // Three copies were prepared and four are taken, so the fourth has to be made on demand.
  for (int i = 0; i < 4; ++i) lent.push_back(GamePoolManager::GetGameObjectFromPool("guns", prefab));
  EXPECT_EQ(std::set<const void*>({lent[0].Get(), lent[1].Get(), lent[2].Get(), lent[3].Get()}).size(), 4u);
  for (const auto& gun : lent) {
    GamePoolManager::ActivateGameObject(*gun);
    GamePoolManager::ReturnGameObjectToPool(gun);
  }
  EXPECT_TRUE(lent[0]->IsActive()) << "until the next frame";
  // Returned copies are dealt with in later frames, and AverageCount keeps two of the four.
  Steps(3);
  EXPECT_EQ(std::ranges::count_if(lent, [](const auto& gun) { return bool(gun); }), 2);

  GamePoolManager::RemoveObjectFromPool("guns", id);
  EXPECT_FALSE(GamePoolManager::GetGameObjectFromPool("guns", prefab));
  // The id of a removed prefab is not given out again; the new one is higher.
  EXPECT_GT(GamePoolManager::AddGameObjectToPool("guns", prefab, 1), id);
  GamePoolManager::ClearAll();
}

GAME_TEST(TimedDestroyers, EndTheirObjects) {
  const Ref<SceneObject> object = SceneObject::Create("smoke");
  object->Add<DestroyAfterTime>();
  // The default lifetime lies between 2.8 s, after 28 steps, and 3.2 s, after 32.
  Steps(28, 0.1f);
  EXPECT_TRUE(object);
  Steps(4, 0.1f);
  EXPECT_FALSE(object);
}

}  // namespace
