/*
 * Checks damage, death, stun, bleeding and stuck arrows on a Mortal, mostly where it lives as
 * copies in several networked games. A hit lowers the health of the shooter's copy at once and
 * travels to the owner, whose state then informs the onlooker. ShootingRange sets up the games and
 * runs code inside one of them, and Victim keeps a diary that shows which calls reached which
 * copy. Between an action and its effect elsewhere the rooms must be stepped, as messages need a
 * few frames.
 */
#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "combatants/health/Mortal.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/network/NetView.h"
#include "engine/text/Text.h"
#include "foundation/runtime/CooldownManager.h"
#include "match/GameController.h"
#include "support/TestRooms.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/projectiles/Arrows.h"

namespace {

/// Remembers what it suffered.
class Victim : public Mortal {
 public:
  std::string news;

  using Mortal::GetDamage;
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override {
    // Written before the base class acts, so that a death caused by this hit is noted after it.
    news += Join(damage, " in ", damagesCount, " by ", weaponId, "; ");
    Mortal::GetDamage(damage, damageType, iKillerId, positionKiller, hitPoint, damagesCount, weaponId);
  }
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override {
    // Asked before the base class runs, which would make him dead in any case. A second Kill thus
    // leaves no news.
    if (!isDead()) news += Join("killed by ", weaponId, "; ");
    Mortal::Kill(iKillerId, killerWeaponId, hitPoint, criticalDamage, weaponId, info);
  }
};
DESCRIBE(Victim, Mortal) {}

template <typename T>
void AddTemplate(const std::string& name) {
  // Registers a maker for a bare object with a NetView and the one component, so no real prefab is
  // needed.
  Resources::Register(name, [name] {
    SceneObject& root = SceneObject::CreateTemplate(name);
    Resources::Add(name, root);
    root.Add<NetView>();
    root.Add<T>().SetEnabled(false);
  });
}

// Unscoped, so the names serve directly as the game numbers that rooms.In and rooms.Ask take.
enum : int { Owner, Shooter, Onlooker };

/// The victim belongs to the first game, the second one's player shoots at it, the third looks on.
struct ShootingRange {
  explicit ShootingRange(int games = 3) : rooms(games) {
    for (int game = 0; game < games; ++game)
      rooms.In(game, [] {
        AddTemplate<Victim>("Victim");
        AddTemplate<PlayerBehavior>("Player");
        AddTemplate<OnChargeArrow_v2>("Arrow");
        SceneObject::Create("match").Add<GameController>();
      });
    // The templates are registered in each game before the games meet, since each has to build its
    // own copy of what another one creates.
    rooms.Gather();
    // Created in the first game alone, which makes that game the owner; the others receive copies.
    rooms.In(Owner, [] { Network::Create("Victim", {}, Quaternion::Identity); });
    for (int game = 0; game < games; ++game)
      rooms.In(game, [] {
        // Unlike the victim, a player is created in each game, so that each has one of its own to
        // act as the killer.
        SceneObject& player = Network::Create("Player", {}, Quaternion::Identity);
        GameController::instance->playerScript = player.Find<PlayerBehavior>();
        GameController::instance->listPlayers = {GameController::instance->playerScript};
      });
    // Gives the copies time to arrive before a test looks for them.
    rooms.Step(5);
  }

  // Finds the victim of whichever game is running, so it must be called inside rooms.In or
  // rooms.Ask.
  static Victim& Target() { return *Scenes::Find<Victim>(); }
  void Shoot(float damage, const std::string& weaponId) {
    rooms.In(Shooter, [&] {
      Target().GetDamage(damage, DamageType::Kinetic, PlayerBehavior::MyPlayer()->viewId(), Vector3::Zero, std::nullopt,
                         1, weaponId);
    });
  }
  std::string News(int game) {
    // Reading empties the diary, so each expectation sees what happened since the last one.
    return rooms.Ask(game, [] { return std::exchange(Target().news, ""); });
  }
  int Health(int game) {
    return rooms.Ask(game, [] { return Target().health(); });
  }

  TestRooms rooms;
};

TEST(Mortal, HitsReachTheOwnerTogetherAndShowAtOnce) {
  ShootingRange range;
  range.Shoot(0.9f, "gun");  // too little to count, but not lost
  range.rooms.Step(2);
  EXPECT_EQ(range.News(Owner), "0.9 in 1 by gun; ");

  range.Shoot(10, "gun");
  range.Shoot(20, "gun");
  range.Shoot(30, "bow");
  // 10 + 20 + 30 are off the shooter's copy at once, although nothing has been sent yet.
  EXPECT_EQ(range.Health(Shooter), 40);
  range.rooms.Step(5);  // a twentieth of a second after the one before, and the way
  // The earlier hit had just gone out, so these three were gathered into one message with their
  // sum, their count and the weapon of the last.
  EXPECT_EQ(range.News(Owner), "60 in 3 by bow; ");
  EXPECT_EQ(range.Health(Owner), 40);
  EXPECT_EQ(range.News(Onlooker), "");  // learns it from the owner's state

  range.rooms.Step(20);
  range.Shoot(5, "gun");
  range.rooms.Step(2);
  EXPECT_EQ(range.News(Owner), "5 in 1 by gun; ") << "after a pause the first goes at once again";

  // Far beyond the range of an int; the health has to end at 0 and not wrap around.
  range.Shoot(1e10f, "bow");
  EXPECT_EQ(range.Health(Shooter), 0);
}

TEST(Mortal, EachCopyDiesOnceAndThePendingHitsAreForgotten) {
  ShootingRange range;
  range.Shoot(10, "gun");
  range.rooms.Step(3);
  // Comes so soon after the first hit that it still waits to be sent when it kills the shooter's
  // copy. The kill goes out and the waiting hit is dropped, which is why the owner's news below
  // lacks the 90.
  range.Shoot(90, "bow");
  EXPECT_TRUE(range.rooms.Ask(Shooter, [] { return ShootingRange::Target().isDead(); }));
  range.rooms.Step(60);
  EXPECT_EQ(range.News(Shooter), "10 in 1 by gun; 90 in 1 by bow; killed by bow; ");
  EXPECT_EQ(range.News(Owner), "10 in 1 by gun; killed by bow; ");
  EXPECT_EQ(range.News(Onlooker), "killed by bow; ");
}

TEST(Mortal, NobodyHurtsInTheNameOfAnotherOrHealsByNegativeDamage) {
  ShootingRange range;
  std::string log;
  range.rooms.In(Owner, [&] { Log::Redirect([&](LogLevel, const std::string& line) { log += line + "\n"; }); });
  const int shooter = range.rooms.Ask(Shooter, [] { return PlayerBehavior::MyPlayer()->viewId(); });
  const int cheat = range.rooms.Ask(Onlooker, [] { return PlayerBehavior::MyPlayer()->viewId(); });
  const auto hit = [&](int killer, float damage) {
    range.rooms.In(Onlooker, [&] {
      // Sends the network call itself, so that killer and damage reach the owner exactly as given.
      const Ref<NetView> view = ShootingRange::Target().netView();
      view->Call("GetDamage", view->Owner(), damage, DamageType::Kick, killer, Vector3::Zero, false,
                 std::optional<Vector3>(), 1, "gun");
    });
    range.rooms.Step(3);
    return range.News(Owner);
  };
  // The onlooker's game may not use the shooter's id, and a negative damage is refused even under
  // its own id; the third hit has neither flaw and counts.
  EXPECT_EQ(hit(shooter, 10), "");
  EXPECT_EQ(hit(cheat, -10), "");
  EXPECT_EQ(hit(cheat, 10), "10 in 1 by gun; ");

  const auto kill = [&](int killer, To whom) {
    range.rooms.In(Onlooker, [&] {
      ShootingRange::Target().netView()->Call("Kill", whom, killer, "gun", Vector3::Zero, false, "gun");
    });
    range.rooms.Step(3);
    // The shooter's copy is read too, as a kill sent to the others must be judged in each game
    // that receives it.
    return range.News(Owner) + range.News(Shooter);
  };
  range.rooms.In(Shooter, [&] { Log::Redirect([&](LogLevel, const std::string& line) { log += line + "\n"; }); });
  EXPECT_EQ(kill(shooter, To::Others), "");
  EXPECT_EQ(kill(cheat, To::Others), "killed by gun; killed by gun; ");  // the owner believes him and tells the others
  EXPECT_NE(log.find("has no right to call Kill"), std::string::npos);
  range.rooms.In(Owner, [] { Log::Redirect(nullptr); });
}

TEST(Mortal, ArmourAndBuffsOfAPlayerCountOnTheCopiesOfOthers) {
  ShootingRange range(2);
  const int target = range.rooms.Ask(Owner, [] { return PlayerBehavior::MyPlayer()->viewId(); });
  range.rooms.In(Shooter, [] {
    PlayerBehavior& me = *PlayerBehavior::MyPlayer();
    SceneObject& hands = SceneObject::Create("hands");
    // Kept inactive, as the hands are needed only to tell which type of weapon he holds.
    hands.SetActive(false);
    me.weaponManager = hands.Add<WeaponManager>();
    me.weaponManager->SetCurrentWeaponScript(hands.Add<BaseWeapon>());
    me.Weapon()->weaponTypeSpecific = WeaponTypeSpecific::Rifles;
  });
  const auto hit = [&](DamageType type, bool isHead) {
    return range.rooms.Ask(Shooter, [&] {
      // The shooter's copy of the owner's player. Its health is set back to 100 each time, so the
      // result is the damage of this hit alone.
      PlayerBehavior& copy = *NetView::Find(target)->object.Find<PlayerBehavior>();
      copy.reduceArmorProcent = 30;
      copy.reduceHelmetProcent = 50;
      copy.isCriticalDamage = isHead;
      copy.SetHealth(100);
      copy.GetDamage(10, type, PlayerBehavior::MyPlayer()->viewId(), Vector3::Zero, std::nullopt, 1, "gun");
      return 100 - copy.health();
    });
  };
  // Armour takes 30 percent off a body hit and the helmet 50 off a head hit, so 10 becomes 7 and
  // 5; the explosion gets past the armour.
  EXPECT_EQ(hit(DamageType::Kinetic, false), 7);
  EXPECT_EQ(hit(DamageType::Kinetic, true), 5);
  EXPECT_EQ(hit(DamageType::Explosive, false), 10);

  const auto setBuff = [&](const char* weapons) {
    range.rooms.In(Owner, [&] {
      // Set on the owner's own network player; the steps below carry it to the shooter's game,
      // where the damage is worked out.
      NetPlayer::Me().Set("reductionDamageBodyIdWeapons", weapons);
      NetPlayer::Me().Set("reductionDamageBodyValuePercent", -50.0f);
    });
    range.rooms.Step(3);
  };
  setBuff(R"({"weaponTypes": [4, 1], "idWeapons": []})");
  // 10 less 30 percent is 7, halved by the buff 3.5, which counts as 3. The buff is for the body,
  // so the head hit stays at 5.
  EXPECT_EQ(hit(DamageType::Kinetic, false), 3);
  EXPECT_EQ(hit(DamageType::Kinetic, true), 5);
  setBuff(R"({"weaponTypes": [4], "idWeapons": 7})");
  // With 1 gone from the types and a number in place of the list, the buff has no effect and the
  // armour's 7 is back.
  EXPECT_EQ(hit(DamageType::Kinetic, false), 7);
}

TEST(Mortal, OnlyALongerStunTakesThePlaceOfTheFirst) {
  ShootingRange range(1);
  const auto isStunned = [&] {
    return range.rooms.Ask(0, [] { return ShootingRange::Target().StunEffect->IsActiveSelf(); });
  };
  range.rooms.In(0, [&] {
    ShootingRange::Target().StunEffect = SceneObject::Create("stars");
    ShootingRange::Target().StunEffect->SetActive(false);
    ShootingRange::Target().GetStun(1);
  });
  range.rooms.Step(30);
  range.rooms.In(0, [&] { ShootingRange::Target().GetStun(0.2f); });
  range.rooms.Step(25);
  // Frame 55: the short stun would have ended at frame 42, so the first is still running.
  EXPECT_TRUE(isStunned());
  // Only 5 frames of the first are left, so this longer one takes over and lasts until frame 115;
  // the checks look at frames 105 and 120.
  range.rooms.In(0, [&] { ShootingRange::Target().GetStun(1); });
  range.rooms.Step(50);
  EXPECT_TRUE(isStunned());
  range.rooms.Step(15);
  EXPECT_FALSE(isStunned());
}

TEST(Mortal, BleedingAndRegenerationTakeTurnsWithTheirTimers) {
  ShootingRange range(1);
  range.rooms.In(0, [&] {
    SceneObject::Create("timers").Add<CooldownManager>();
    PlayerBehavior& player = *PlayerBehavior::MyPlayer();
    player.SetMaxHealth(150);
    player.SetHealth(100);
    // In 1.2 s the first bleeding ticks twice, at 0.5 and 1 s, hence 95 and then 90. The second
    // has a negative damage and must not heal.
    player.GetBleeding({{.damage = 5, .tick = 0.5f, .duration = 1.2f}, {.damage = -50, .tick = 0.1f, .duration = 5}},
                       0);
  });
  const auto healthAfter = [&](int frames) {
    range.rooms.Step(frames);
    return range.rooms.Ask(0, [] { return PlayerBehavior::MyPlayer()->health(); });
  };
  EXPECT_EQ(healthAfter(40), 95);
  EXPECT_EQ(healthAfter(60), 90);
  range.rooms.In(0, [] {
    PlayerBehavior::MyPlayer()->UseRegenerationBuff("medicine", {.damage = 10, .tick = 0.5f});
    // The timer with the same name ends the regeneration after 0.8 s, so one tick comes. The 15
    // gained fit 10 percent of the maximum of 150.
    CooldownManager::instance->AddTimer("medicine", 0.8f);
  });
  EXPECT_EQ(healthAfter(100), 105);
}

TEST(Mortal, NineArrowsStickAndNothingElseDoes) {
  ShootingRange range(1);
  range.rooms.In(0, [&] {
    SceneObject::Create("chest", &ShootingRange::Target().object);
    const auto attach = [&](SceneObject& thrown, Vector3 place = {0, 0, 1}, Quaternion turn = Quaternion::Identity) {
      const int number = thrown.Find<NetView>()->number;
      ShootingRange::Target().netView()->Call("AttachArrow", To::All, "chest", place, turn, number);
    };
    for (int i = 0; i < 10; ++i) attach(Network::Create("Arrow", {}, Quaternion::Identity));
    // A player also has a network number, but he is no arrow and must not be hung on the chest.
    attach(PlayerBehavior::MyPlayer()->object);
    attach(Network::Create("Arrow", {}, Quaternion::Identity), Vector3::Up * 9000);
    // The square of 3e38 overflows a float, so this turn has no finite length by which it could be
    // normalised.
    attach(Network::Create("Arrow", {}, Quaternion::Identity), Vector3::Up, {3e38f, 3e38f, 0, 0});
  });
  range.rooms.Step(2);
  range.rooms.In(0, [&] {
    EXPECT_EQ(ShootingRange::Target().object.Child("chest")->ChildCount(), 9);
    for (const Ref<SceneObject>& arrow : ShootingRange::Target().object.Child("chest")->Children())
      EXPECT_EQ(arrow->LocalPosition(), Vector3::Forward);
    EXPECT_FALSE(PlayerBehavior::MyPlayer()->object.Parent());
  });
}

GAME_TEST(Mortal, DamageTypesCountByTheirMultipliers) {
  Mortal& mortal = SceneObject::Create("mortal").Add<Mortal>();
  mortal.AddDamageMultiplier({DamageType::Fire, 1.5f});
  mortal.AddDamageMultiplier({DamageType::Fire, 2});
  // Two entries for one type multiply: 1.5 * 2 = 3. So 33 makes 99, which leaves a full health of
  // 100 just above zero, and 34 makes 102.
  EXPECT_EQ(mortal.ApplyDamageTypeMultiplier(33, DamageType::Fire), 99);
  EXPECT_EQ(mortal.ApplyDamageTypeMultiplier(33, DamageType::Kick), 33);
  EXPECT_FALSE(mortal.CheckDead(33, DamageType::Fire));
  EXPECT_TRUE(mortal.CheckDead(34, DamageType::Fire));
}

}  // namespace
