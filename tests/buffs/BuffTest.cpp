/*
 * Plays buffs and effect zones through small matches. The first half has one player whose buffs
 * come from boosts, medkits, worn items and timed buffs, and asks the buff manager what a given
 * base value gains from them. The second half runs two games joined by a network, where the first
 * player's zones burn or heal the second, and checks their damage, their end and what a peer may
 * cause. Round events are raised by hand, since buffs and zones end or renew with them.
 */
#include "buffs/PlayerBuffManager.h"
#include "buffs/sources/BuffController.h"
#include "buffs/sources/TimedBuff.h"
#include "buffs/sources/ZoneEffect.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "foundation/Team.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/settings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "support/GameTest.h"
#include "support/Gunner.h"

namespace {

/// What a match scene has for buffs.
PlayerBuffManager& AddBuffsTo(PlayerBehavior& player) {
  SceneObject& managers = SceneObject::Create("buffs");
  // The scene may already have a cooldown manager, and a second one must not be added beside it.
  if (!CooldownManager::instance) managers.Add<CooldownManager>();
  managers.Add<BuffController>();
  player.buffManager = managers.Add<PlayerBuffManager>();
  // The link goes both ways: the player finds his buffs through the manager, and the manager finds
  // its player here.
  player.buffManager->pBehavior = player;
  return *player.buffManager;
}

// A lone player with buffs and an inventory. His first frame runs in the constructor's body, after
// the members below have added the managers.
struct Buffed : Gunner {
  Buffed() { Steps(1); }
  static void Wait(float seconds) { Pass(seconds, 0.05f); }
  // Puts the item into the inventory and returns the same item as a consumable, so that later
  // counts refer to what was carried.
  std::shared_ptr<ItemConsumableCooldown> Carry(const char* id, int count) {
    const ItemPtr item = ProductItemConverter::Make(id, count);
    inventory.AddItem(StorageType::stored, item);
    return ItemAs<ItemConsumableCooldown>(item);
  }

  // This member has to stay before hands: its initializer creates the BuffController whose
  // instance hands refers to.
  PlayerBuffManager& buffs = AddBuffsTo(player);
  BuffController& hands = *BuffController::instance;
  PlayerInventory& inventory = *InventoryController::Inventory();
};

// The inner valueX belongs to the trigger, such as its seconds or its health limit; the outer one
// is the bonus of 10 percent.
BuffList MoreDamage(BuffTriggerType trigger, float value) {
  return BuffCreator::GetInstances({{.buffType = BuffType::DamageChange,
                                     .buffTriggerParametrs = {{.buffTriggerType = trigger, .valueX = value}},
                                     .valueX = 10}});
}

}  // namespace

GAME_TEST(Buffs, TriggersSayWhenABuffCounts) {
  Buffed me;
  // Ten percent of 200 is 20. Asking is not free of effect: for some triggers it spends the buff.
  const auto bonus = [&] { return me.buffs.GetBuff(BuffType::DamageChange, 200); };
  // The former buff under this name is removed first, so just one trigger is in force at a time.
  const auto only = [&](BuffTriggerType trigger, float value) {
    me.buffs.RemoveBoost("set");
    me.buffs.AddBuff("set", MoreDamage(trigger, value), 100, true, false, false, "");
  };
  only(BuffTriggerType::Cooldown, 5);
  // This very question uses the buff and starts its five seconds: at 4.5 it is still closed, at
  // 5.5 it is open again.
  EXPECT_EQ(bonus(), 20);
  me.Wait(4.5f);
  EXPECT_EQ(bonus(), 0);
  me.Wait(1);
  EXPECT_EQ(bonus(), 20);

  only(BuffTriggerType::Kill, 10);
  EXPECT_EQ(bonus(), 0);
  // The kills fall at 0 and 4 seconds. The bonus is there at 9.5 and gone at 10.5, so the ten
  // seconds run from the first kill.
  for (const float seconds : {4.0f, 5.5f}) {
    PlayerBuffManager::OnNewKill();
    me.Wait(seconds);
    EXPECT_EQ(bonus(), 20);
  }
  me.Wait(1);
  EXPECT_EQ(bonus(), 0) << "the second kill does not prolong it";

  // The limit itself does not count: the bonus needs a health below 30.
  only(BuffTriggerType::Health, 30);
  me.player.SetHealth(30);
  EXPECT_EQ(bonus(), 0);
  me.player.SetHealth(29);
  EXPECT_EQ(bonus(), 20);

  only(BuffTriggerType::OneOff, 0);
  me.player.SetIsDead(true);
  EXPECT_EQ(bonus(), 0) << "and it is not spent";
  me.player.SetIsDead(false);
  EXPECT_EQ(bonus(), 20);
  EXPECT_EQ(bonus(), 0);
}

GAME_TEST(Buffs, ASecondBoostAddsItsTimeAndTheRoundEndsAll) {
  Buffed me;
  const auto drink = me.Carry("Boost_Speed", 3);
  const auto faster = [&] { return me.buffs.GetBuff(BuffType::RunningSpeedChange, 10); };
  EXPECT_EQ(faster(), 0) << "not while it is only carried";
  me.hands.UseBuff(drink);
  me.Wait(10);
  me.hands.UseBuff(drink);
  // Now 60 seconds have passed since the first drink and 50 since the second. The effect is there
  // at 60 and gone at 62, so the second drink lengthened the first instead of replacing it.
  me.Wait(50);
  EXPECT_FLOAT_EQ(faster(), 2);
  me.Wait(2);
  EXPECT_EQ(faster(), 0);

  me.hands.UseBuff(drink);  // the last one
  me.Wait(2);
  EXPECT_FLOAT_EQ(faster(), 2);
  EXPECT_EQ(me.inventory.GetCountItem(drink), 0);
  // The end of a round takes the boost away and also frees its slot, so the same kind may be used
  // again at once.
  DefaultGameMode::OnRoundEnd();
  EXPECT_EQ(faster(), 0);
  EXPECT_TRUE(me.hands.isCanUseBuffOnId(drink->Id));
}

GAME_TEST(Buffs, AMedkitIsUsedUpOnlyWhenNothingDisturbsAndThenCoolsDown) {
  Buffed me;
  const auto kit = me.Carry("Medkit_Kit", 2);
  EXPECT_EQ(me.hands.UseBuff(kit), 0) << "at full health";
  me.player.SetIsImmortal(false);
  me.player.SetHealth(30);
  // What returns is the time the use takes, and 0 means that it was refused.
  EXPECT_EQ(me.hands.UseBuff(kit), 2.5f);
  me.Wait(2);
  // The hit comes after 2 of the 2.5 seconds and breaks off the use: health goes from 30 to 20,
  // nothing is healed and both kits remain.
  me.player.GetDamage(10, DamageType::Fire, 1);
  me.Wait(2);
  EXPECT_EQ(me.player.health(), 20);
  EXPECT_EQ(me.inventory.GetCountItem(kit), 2);

  Clock::SetTimeScale(0.5f);  // its countdown is behind when it is done
  EXPECT_GT(me.hands.UseBuff(kit), 0);
  me.Wait(2.6f);
  EXPECT_EQ(me.player.health(), 80);
  EXPECT_EQ(me.inventory.GetCountItem(kit), 1);
  Clock::SetTimeScale(1);
  // The kit's cooldown runs from its use: it still holds after these 3.5 seconds and is over one
  // second later.
  me.Wait(3.5f);
  EXPECT_FALSE(me.hands.CanUseBuff(kit));
  me.Wait(1);
  EXPECT_TRUE(me.hands.CanUseBuff(kit));
}

GAME_TEST(Buffs, WhatIsWornKeepsItsPromiseUntilItIsTakenOff) {
  Buffed me;
  const std::tuple<const char*, BuffType, float> perks[] = {{"Armor_Boots01", BuffType::RunningSpeedChange, 6},
                                                            {"Armor_Boots02", BuffType::JumpHight, 30},
                                                            {"Armor_Boots03", BuffType::DamageFromFalling, -100},
                                                            {"Armor_Body03", BuffType::RunningSpeedChange, -8}};
  for (const auto& [id, type, percent] : perks) {
    const ItemPtr item = ProductItemConverter::Make(id);
    me.inventory.AddItem(me.inventory.GetAvailableStorageTypes(item).front(), item);
    // The second pass shows that the end and the restart of a round neither drop the perk nor add
    // it twice.
    for (int round = 0; round < 2; ++round) {
      EXPECT_FLOAT_EQ(me.buffs.GetBuff(type, 100), percent) << id;
      DefaultGameMode::OnRoundEnd();
      DefaultGameMode::OnRestartRound();
    }
    me.inventory.RemoveItem(item);
    EXPECT_EQ(me.buffs.GetBuff(type, 100), 0) << id;
  }
}

GAME_TEST(Buffs, ManyHitsHealNobodyFaster) {
  Buffed me;
  me.buffs.AddBuff("healing", BuffCreator::GetInstances({{.buffType = BuffType::HealthInc, .valueX = 1}}), 60, true,
                   false, false, "");
  // Health changes ten times here. If each change started a healing of its own, the gain in the
  // next two seconds would be far above 10.
  for (int health = 60; health > 50; --health) me.player.SetHealth(health);
  const int before = me.player.health();
  me.Wait(2);
  EXPECT_NEAR(me.player.health() - before, 10, 2);
}

GAME_TEST(Buffs, ATimedBuffLastsItsRounds) {
  Buffed me;
  TimedBuffManager::SetActiveTimedBuff("Rookie", true);
  // The buff covers three rounds and is gone in the fourth. A round is counted when it ends, so
  // the restart has to come first in each pass.
  for (const float expected : {25, 25, 25, 0}) {
    DefaultGameMode::OnRestartRound();
    EXPECT_EQ(me.buffs.GetBuff(BuffType::HealthChange, 100), expected);
    DefaultGameMode::OnRoundEnd();
  }
  for (const Ref<TimedBuff>& buff : TimedBuffManager::allTimedBuffs())
    EXPECT_EQ(buff->roundsInUse(), 0) << "its end was told";
}

GAME_TEST(Buffs, ATonicHealsOfflineToo) {
  Buffed me;
  settings::SetOfflineMode(true);
  me.player.SetHealth(50);
  BuffController::OnUseBoost(*me.Carry("Boost_Regeneration", 1));
  me.Wait(3.2f);
  EXPECT_EQ(me.player.health(), 59);
}

namespace {

/// Two players; the first throws at the second.
struct ZoneMatch : TestMatch {
  // Builds the same buffs and pools in both games, since each game shows zones from its own pools,
  // and then lets the players spawn and settle for three seconds.
  explicit ZoneMatch(TypeGame type = TypeGame::deathmath) : TestMatch(2, type) {
    for (int game : {0, 1})
      In(game, [] {
        AddBuffsTo(*PlayerBehavior::MyPlayer());
        SceneObject& object = SceneObject::Create("pools");
        // The pools stay off until their settings are complete, so that activation finds all of
        // them.
        object.SetActive(false);
        PoolManager& pools = object.Add<PoolManager>();
        for (const char* name : {"Zone_Fire", "Zone_Gas", "Player_Fire"})
          pools.objSettings.push_back({.poolName = name,
                                       .strongPrefab = Resources::Load<SceneObject>(Join("Effects/", name)),
                                       .count = 2,
                                       .reusable = true});
        object.SetActive(true);
      });
    SpawnAll();
    Seconds(3);
  }
  // Calls the receiving method directly in the second player's game, with the first player as the
  // thrower. It skips the thrower's own checks, which lets tests send what a proper game would
  // not.
  void Throw(const char* zone, Vector3 beside = {0, 0, 2}) {
    In(1, [&] {
      GameController::instance->SetZoneRPC(zone, Player(1).object.Position() + beside, Player(0).viewId(),
                                           {Player(0).viewId(), "Weapon_Fire01"});
    });
  }
  /// As the first player's game does it.
  void ThrowFromAfar() {
    // This goes the whole way through SetZone and the network, and lands where the second player
    // stands.
    In(0, [&] {
      GameController::instance->SetZone("Zone_Fire", Player(1).object.Position(),
                                        {Player(0).viewId(), "Weapon_Fire01"});
    });
  }
  // Asked in the second player's own game.
  int Health() {
    return Ask(1, [&] { return Player(1).health(); });
  }
  int Zones() {
    return Ask(1, [] { return static_cast<int>(Scenes::FindAll<ZoneEffect>().size()); });
  }
};

}  // namespace

TEST(Zones, FireBurnsOnOutsideAndGoesOut) {
  ZoneMatch match;
  match.Throw("Zone_Fire");
  match.Seconds(1);
  const int inside = match.Health();
  // At least four burns of 3 within the first second leave 88 or less.
  EXPECT_LE(inside, 100 - 4 * 3);
  // Eight units back takes him out of the fire, yet he goes on burning and loses at least 9 more
  // before it stops.
  match.In(1, [&] { match.Player(1).object.Move({0, 0, -8}); });
  match.Seconds(3);
  const int burnt = match.Health();
  EXPECT_LE(burnt, inside - 9);
  match.Seconds(7);
  EXPECT_EQ(match.Health(), burnt);
  EXPECT_EQ(match.Zones(), 0);
}

/// Else he comes back to a fire that nobody else sees, and dies in it.
TEST(Zones, GoOutAtTheSameMomentForWhoIsAway) {
  // Eight cases: the second game is paused or offline, the zone is thrown before or during that,
  // and the absence is shorter or longer than the zone lives.
  for (const bool isPutAside : {false, true})
    for (const bool isThrownBefore : {false, true})
      for (const double seconds : {4.0, 12.0}) {
        ZoneMatch match;
        if (isThrownBefore) match.ThrowFromAfar();
        match.Seconds(0.5);
        if (isPutAside) match.In(1, Frame::Pause);
        else match.SetOnline(1, false);
        if (!isThrownBefore) match.ThrowFromAfar();
        match.Seconds(seconds);
        if (isPutAside) match.In(1, Frame::Resume);
        else match.SetOnline(1, true);
        match.Seconds(1.5);
        const auto tell = [&] { return testing::Message() << isPutAside << isThrownBefore << ", " << seconds << " s"; };
        EXPECT_EQ(match.Zones(), seconds < 10) << tell();
        // After an absence of 4 seconds this waits 4.7 more. With the 1.5 above, a zone thrown
        // during the absence is then 10.2 seconds old and must be gone, just as for those who
        // stayed.
        match.Seconds(std::max(0.0, 8.7 - seconds));
        EXPECT_EQ(match.Zones(), 0) << tell();
      }
}

/// The others may play the next one by then.
TEST(Zones, NobodyLeavesOneOnceHisRoundIsOver) {
  ZoneMatch match;
  // A blocked timer stands for a round that is over in the thrower's game, and SetZone then sends
  // nothing.
  match.In(0, [] { SceneObject::Create("clock").Add<RoomTimer>().tmpBlocked = true; });
  match.ThrowFromAfar();
  match.Seconds(0.5);
  EXPECT_EQ(match.Zones(), 0);
  match.In(0, [] { RoomTimer::instance->tmpBlocked = false; });
  match.ThrowFromAfar();
  match.Seconds(0.5);
  EXPECT_EQ(match.Zones(), 1);
}

TEST(Zones, AWallShields) {
  ZoneMatch match;
  match.In(1, [&] {
    SceneObject& wall = SceneObject::Create("wall");
    // The wall stands one unit away and the zones land at two, so it lies between them and the
    // player.
    wall.SetPosition(match.Player(1).object.Position() + Vector3{0, 0, 1});
    wall.Add<BoxCollider>().SetSize({6, 6, 0.2f});
  });
  match.Throw("Zone_Fire");
  match.Throw("Zone_Gas");
  match.Seconds(1);
  EXPECT_EQ(match.Health(), 100);
}

TEST(Zones, ATeamMatesFireSparesButHisGasIsFelt) {
  ZoneMatch match(TypeGame::TDM);
  match.In(1, [&] {
    SceneObject::Create("teams").Add<TDMManager>();
    TDMManager::SetMyTeam(Team::One);
    for (int player : {0, 1}) match.Player(player).SetLocalTeam(Team::One);
    match.Player(1).isZombie = true;
    // Half health leaves room to see both harm and healing: the team mate's fire must change
    // nothing, while the gas heals him as a zombie.
    match.Player(1).SetHealth(50);
  });
  match.Throw("Zone_Fire");
  match.Seconds(0.4);
  EXPECT_EQ(match.Health(), 50);
  match.Throw("Zone_Gas");
  match.Seconds(0.4);
  EXPECT_GT(match.Health(), 50);
}

TEST(Zones, HisOwnFireBurnsHimAndIsWhatKillsAlsoInAParty) {
  ZoneMatch match(TypeGame::Brawlfields);
  FormParty(match, {0}, 1);
  // The thrower moves next to his target, so the fire reaches both of them.
  match.In(0, [&] { match.Player(0).object.SetPosition(match.Player(1).object.Position() + Vector3{1, 0, 0}); });
  match.Seconds(0.5);
  match.ThrowFromAfar();
  match.Seconds(1);
  match.In(0, [&] {
    EXPECT_LT(match.Player(0).health(), 100);
    EXPECT_EQ(match.Player(1).lastDamageInfo.weaponTypeSpecific, WeaponTypeSpecific::Grenades);
  });
}

TEST(Zones, APeerGetsOnlyZonesAndOnlyAFew) {
  ZoneMatch match;
  for (const char* pool : {"Player_Fire", "none"}) match.Throw(pool);
  match.In(1, [&] {
    // No such thrower exists and the weapon data is in the wrong order, so no zone may be taken
    // from the pool.
    GameController::instance->SetZoneRPC("Zone_Fire", {}, -1, {"wrong", 1});
    for (const PoolManagerRec& record : PoolManager::instance->GetListRecords("Player_Fire"))
      EXPECT_TRUE(record.isFree);
    for (const PoolManagerRec& record : PoolManager::instance->GetListRecords("Zone_Fire")) EXPECT_TRUE(record.isFree);
  });
  // The zones fall 20 units away, so they do not harm him. The pool holds two reusable ones, so
  // fifty throws still leave two.
  for (int i = 0; i < 50; ++i) match.Throw("Zone_Fire", {0, 0, 20});
  EXPECT_EQ(match.Zones(), 2);
  match.In(1, [] { DefaultGameMode::OnRoundEnd(); });
  EXPECT_EQ(match.Zones(), 0);
}
