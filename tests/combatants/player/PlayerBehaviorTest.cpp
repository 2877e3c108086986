/*
 * Puts players through set-up, spawning, leaving, hits, sides, ground checks and shooting, and
 * reads the state they end in. In a TestMatch several games run side by side: match.In(n, ...)
 * acts inside game n, where match.Player(k) is that game's own copy of player k, so two copies of
 * one player may differ. A GAME_TEST plays in a single game; those that need a match open it
 * first, join it and let Steps pass before they look. What one game does reaches the others only
 * with time, hence the Step and Seconds calls between an act and its check.
 */
#include "combatants/animation/PlayerAnimatorWrapper.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"
#include "foundation/Team.h"
#include "foundation/storage/settings.h"
#include "match/deathmatch/TDMManager.h"
#include "match/teams/TeamController.h"
#include "support/Gunner.h"
#include "support/TestMatch.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

// --- Setting up ---

TEST(PlayerBehavior, IsSetUpForItsOwnerAndForTheOthers) {
  TestMatch match(2);
  match.In(0, [&] {
    // Both references belong to game 0, so `other` is the copy of the second player there and not
    // the object that his own game steers.
    PlayerBehavior &me = match.Player(0), &other = match.Player(1);
    EXPECT_EQ(&me, PlayerBehavior::MyPlayer().Get());
    EXPECT_EQ(me.object.name, "MyPlayer_____");
    EXPECT_EQ(me.object.Layer(), GameLayers::OwnPlayer);
    EXPECT_EQ(me.headCollider->Layer(), GameLayers::OwnPlayer);
    EXPECT_TRUE(me.cController->IsEnabled());
    EXPECT_FALSE(me.visible) << "until it has spawned";

    EXPECT_NE(other.object.name, "MyPlayer_____");
    EXPECT_EQ(other.object.Layer(), GameLayers::OtherPlayer);
    EXPECT_EQ(other.headCollider->Layer(), GameLayers::OtherPlayer);
    EXPECT_FALSE(other.cController->IsEnabled()) << "his own device moves him";
    EXPECT_EQ(GameController::instance->listPlayers.size(), 2u);
  });
}

GAME_TEST(PlayerBehavior, PlaysAloneWithoutNetwork) {
  settings::SetOfflineMode(true);
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  Steps(2);
  EXPECT_TRUE(me.isMine());
  EXPECT_EQ(me.indPlayer, -1);
  // Without a network no index is given out: the field reads -1, and the participant id is the
  // same number as text.
  EXPECT_EQ(me.GetIdParticipant(), "-1");
  me.FirstSpawn(0);
  Steps(80);
  // A height under 1 together with isGrounded tells a player who has landed from one who is still
  // falling after the 80 steps.
  EXPECT_LT(me.object.Position().y, 1);
  EXPECT_TRUE(me.visible);
  EXPECT_TRUE(me.isGrounded());
}

GAME_TEST(PlayerBehavior, StandsStillInATeamMatchUntilTheRoundBegins) {
  settings::SetOfflineMode(true);
  OpenMatch(TypeGame::TDM);
  PlayerBehavior& me = JoinMatch();
  // Thirty steps pass before the look, so a motor that was left running would have had time to
  // carry him away from ParkingPlace.
  Steps(30);
  EXPECT_EQ(me.object.Position(), PlayerBehavior::ParkingPlace);
  EXPECT_FALSE(me.IsEnabled());
  me.FirstSpawn(0);
  Steps(90);
  EXPECT_TRUE(me.IsEnabled() && me.tController->IsEnabled() && me.cController->IsEnabled());
  EXPECT_TRUE(me.isGrounded());
}

TEST(PlayerBehavior, SpawnsWhereNobodyStands) {
  TestMatch match(4);
  match.SpawnAll();
  match.In(3, [&] {
    // Taking b below a visits the six pairs of four players once each and never pairs a player
    // with himself, whose distance of 0 would fail. The look is taken from game 3, so three of the
    // positions have come over the network.
    for (int a = 0; a < 4; ++a)
      for (int b = 0; b < a; ++b)
        EXPECT_GT(Distance(match.Player(a).object.Position(), match.Player(b).object.Position()), 5);
  });
}

TEST(PlayerBehavior, StaysOnTheGroundWhereAnotherOneAppearsInTheSameMoment) {
  TestMatch match(2);
  match.SpawnAll();
  // Each game acts only on its own player. The three seconds afterwards let both games see the
  // result of one phase before the next begins.
  const auto inBoth = [&](const std::function<void(PlayerBehavior&)>& action) {
    for (const int game : {0, 1}) match.In(game, [&] { action(match.Player(game)); });
    match.Seconds(3);
  };
  inBoth([](PlayerBehavior& me) {
    // With the controllers off, both players can be put on the very same spot. When they are
    // switched on again in the next phase, neither may be pushed up or down by the other.
    me.cController->SetEnabled(false);
    me.object.SetPosition({});
  });
  inBoth([](PlayerBehavior& me) { me.cController->SetEnabled(true); });
  inBoth([](const PlayerBehavior& me) { EXPECT_NEAR(me.object.Position().y, 0, 0.05f); });
}

TEST(PlayerBehavior, IsGoneWhenItsPlayerLeaves) {
  TestMatch match(3);
  match.SpawnAll();
  match.Seconds(2);  // the others are sorted into near and far
  // actualPlayers is one short of listPlayers: three players make 2 here, and once one has left
  // the two lists hold 1 and 2.
  match.In(0, [] { EXPECT_EQ(GameController::instance->actualPlayers.size(), 2u); });
  match.In(1, Network::LeaveRoom);
  match.Step(5);
  match.In(0, [] {
    EXPECT_EQ(Scenes::FindAll<PlayerBehavior>(Among::All).size(), 2u);
    EXPECT_EQ(GameController::instance->listPlayers.size(), 2u);
    EXPECT_EQ(GameController::instance->actualPlayers.size(), 1u);
  });
}

TEST(PlayerBehavior, StandsUnhurtForOthersWhileItsLinkIsBroken) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(11);  // and for a moment nothing can hurt him
  match.SetOnline(1, false);
  match.Seconds(4);
  match.In(0, [&] {
    // After four seconds of silence the copy refuses a hit of 1000 and stays at 100. The hit is
    // dealt in game 0, which has to notice the silence by itself.
    match.Player(1).GetDamage(1000, DamageType::Kinetic, match.Player(0).viewId(), 1);
    EXPECT_EQ(match.Player(1).health(), 100);
  });
  match.In(1, [&] {
    match.Player(0).GetDamage(1000, DamageType::Kinetic, match.Player(1).viewId(), 1);
    EXPECT_EQ(match.Player(0).health(), 100);
    // In his own game he is just as closed to hits from the other player, but damage that names
    // KilledByZone as its source still counts: 100 - 10 = 90.
    match.Player(1).GetDamage(10, DamageType::Special, PlayerBehavior::KilledByZone, 1);
    EXPECT_EQ(match.Player(1).health(), 90) << "the zone waits for nobody";
  });
  // The link has been down for 4 s already, so he is still listed after 29 s and gone after 31 s.
  // Changing the time a player is waited for moves this border.
  match.Seconds(25);
  match.In(0, [] { EXPECT_EQ(GameController::instance->listPlayers.size(), 2u); });
  match.Seconds(2);
  match.In(0, [] { EXPECT_EQ(GameController::instance->listPlayers.size(), 1u) << "he does not come back"; });
}

TEST(PlayerBehavior, LivesAgainWhereItsOwnGameNeverHeardOfTheDeath) {
  TestMatch match(2);
  match.SpawnAll();
  match.Seconds(5);
  match.SetOnline(1, false);  // and nobody has noticed it yet
  match.In(0, [&] { match.Player(1).GetDamage(1000, DamageType::Kinetic, match.Player(0).viewId(), 1); });
  match.Seconds(1);
  // The hit cannot reach his own game, so game 0 shows a death that nobody has confirmed: isDead
  // is true while HasDied is still false.
  match.In(0, [&] {
    EXPECT_TRUE(match.Player(1).isDead());
    EXPECT_FALSE(match.Player(1).HasDied());
  });
  // Twelve seconds after the unanswered hit the copy must have come back to life by itself, as no
  // word from his own game can arrive to correct it.
  match.Seconds(11);
  match.In(0, [&] {
    EXPECT_FALSE(match.Player(1).isDead());
    EXPECT_LT(match.Player(1).object.Position().y, 1) << "he stands where he fell";
  });
}

TEST(PlayerBehavior, IsHitWhereOthersSeeItAndNeverByItself) {
  TestMatch match(2);
  match.SpawnAll();
  match.In(0, [&] {
    const auto hit = [&](int player, const Ref<SceneObject>& part) {
      const Vector3 target = part->Position() + Vector3::Up * 0.15f;  // from the joint into the box
      // The ray starts three units in front of the player and is three units long, so it ends at
      // the target, inside the box. A longer ray could pass through and meet something else behind
      // him.
      const Vector3 from = target + match.Player(player).object.Forward() * 3;
      const RayHit shot = Physics::CastRay(from, target - from, 3, GameLayers::ShotMask);
      return shot ? shot.collider->object.tag : "nothing";
    };
    EXPECT_EQ(hit(1, match.Player(1).headTransform), "ShootHead");
    EXPECT_EQ(hit(1, match.Player(1).chestTransform), "ShootTors");
    // In his own game his head lies on GameLayers::OwnPlayer, and a ray with ShotMask passes it
    // by.
    EXPECT_EQ(hit(0, match.Player(0).headTransform), "nothing");
  });
}

// --- Sides and leadership ---

GAME_TEST(PlayerBehavior, RemembersItsLastTeam) {
  PlayerBehavior& player = SceneObject::Create("player").Add<PlayerBehavior>();
  EXPECT_EQ(player.localTeam(), Team::None);
  // Before a side has been set the remembered one is already Team::One, so a caller gets a real
  // side and not None.
  EXPECT_EQ(player.LastLocalTeam(), Team::One);
  const auto change = [&](Team team) { return player.SetLocalTeam(team), player.LastLocalTeam(); };
  EXPECT_EQ(change(Team::Two), Team::Two);
  // None does not overwrite the memory: after Two and None it still says Two, and only another
  // real side replaces it.
  EXPECT_EQ(change(Team::None), Team::Two);
  EXPECT_EQ(change(Team::One), Team::One);
}

TEST(PlayerBehavior, KnowsItsTeammates) {
  TestMatch match(3, TypeGame::TDM);
  match.In(0, [&] {
    SceneObject::Create("teams").Add<TDMManager>();
    TDMManager::SetMyTeam(Team::One);
    for (int i : {0, 1}) match.Player(i).SetLocalTeam(Team::One);
    match.Player(2).SetLocalTeam(Team::Two);
    EXPECT_FALSE(match.Player(0).IsTeammate()) << "nobody is his own";
    EXPECT_TRUE(match.Player(1).IsTeammate());
    EXPECT_FALSE(match.Player(2).IsTeammate());
  });
  // Players 0 and 2 now share a party but stand on sides One and Two. In a TDM the side decides,
  // so they are no mates; with the type set to normal the party decides, and they are.
  FormParty(match, {0, 2}, 5);
  match.In(0, [&] {
    match.Player(2).SetLocalTeam(Team::Two);
    EXPECT_FALSE(match.Player(2).IsTeammate()) << "a party that is set against itself";
    GameController::instance->curTypeGame = TypeGame::normal;
    EXPECT_TRUE(match.Player(2).IsTeammate()) << "elsewhere it stays together";
  });
}

TEST(PlayerBehavior, LeadsAloneOrNotAtAll) {
  TestMatch match(3);
  match.In(0, [&] {
    const auto leads = [&](int player) { return PlayerBehavior::IsLeader(match.Player(player)); };
    // A tie has no leader. Equal points give nobody the lead, 0-2-0 gives it to player 1, and
    // 2-2-0 takes it away again.
    EXPECT_FALSE(leads(0)) << "all have the same";
    match.Player(1).SetPoints(2);
    EXPECT_TRUE(leads(1));
    match.Player(1).SetImLeader(true);
    // Marking player 2 clears the mark of player 1, so two players never carry it together.
    match.Player(2).SetImLeader(true);
    EXPECT_FALSE(match.Player(1).imLeader());
    match.Player(0).SetPoints(2);
    EXPECT_FALSE(leads(0) || leads(1));
  });
}

// --- What it stands on ---

GAME_TEST(PlayerBehavior, TellsGroundFromWater) {
  settings::SetOfflineMode(true);
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  Steps(1);
  // Each floor is 1 thick with its centre at height 50, so its top is at 50.5, where the cases
  // below put the player. At 8 wide the one at x = 10 reaches from 6 to 14, which leaves gaps of 2
  // between neighbours and nothing at all under x = 40.
  const auto addFloor = [](const char* tag, float x, bool isTrigger) {
    SceneObject& floor = SceneObject::Create(tag);
    floor.SetPosition({x, 50, 0});
    floor.tag = tag;
    BoxCollider& box = floor.Add<BoxCollider>();
    box.SetSize({8, 1, 8});
    box.SetTrigger(isTrigger);
  };
  addFloor("ground", 0, false);
  addFloor("Water", 10, false);
  addFloor("Parom", 20, false);
  addFloor("zone", 30, true);
  struct Case {
    float x;
    bool isGrounded, inWater, inParom;
  };
  // The order of the cases matters, since inParom outlasts a step onto "Water": x = 10 gives false
  // at first, but true when it follows x = 20. The trigger at x = 30 is no ground, and there the
  // mark is cleared.
  for (const Case& c : {Case{0, true, false, false}, Case{10, true, true, false}, Case{20, true, false, true},
                        Case{10, true, true, true}, Case{30, false, false, false}, Case{40, false, false, false}}) {
    me.object.SetPosition({c.x, 50.5f, 0});
    me.CheckGroundType();
    EXPECT_EQ(me.isGrounded(), c.isGrounded) << c.x;
    EXPECT_EQ(me.inWater(), c.inWater) << c.x;
    EXPECT_EQ(me.inParom(), c.inParom) << c.x;
  }
  me.object.SetPosition({10, 50.5f, 0});
  // The place is still above the "Water" floor, so only the ladder can turn the flag off. The
  // animator wrapper keeps a flag of its own that has to follow.
  me.SetOnLadder(true);
  me.CheckGroundType();
  EXPECT_FALSE(me.inWater()) << "who climbs does not swim";
  EXPECT_FALSE(me.animatorWrapper->inWater);
}

GAME_TEST(PlayerBehavior, NoDiveGoesOnAfterARespawn) {
  settings::SetOfflineMode(true);
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  Steps(1);
  me.object.SetPosition({0, 50, 0});
  me.tController->gravity = 20;
  me.DiveUnderWater();
  // No step lies between the dive and the reset, so whatever the dive would spread over later
  // frames has to be stopped here.
  me.resetLocal();
  Steps(30);
  EXPECT_LT(me.object.Position().y, 1);
}

// --- Its weapon ---

GAME_TEST(PlayerBehavior, ShootsOnlyWhereThereIsRoomForTheWeapon) {
  settings::SetOfflineMode(true);
  OpenMatch();
  PlayerBehavior& me = JoinMatch();
  me.FirstSpawn(0);
  HandWeapon(me, "Weapon_Rifle01");
  Steps(90);
  BaseWeapon& weapon = *me.Weapon();
  // The wish to shoot is set first, and SetCanShootHereAndNow may then take it back. It has to be
  // set anew on each call, or an earlier refusal would be read again.
  const auto canShoot = [&] {
    me.SetIsShooting(true);
    me.SetCanShootHereAndNow();
    return me.isShooting();
  };
  EXPECT_TRUE(canShoot());

  SceneObject& wall = SceneObject::Create("wall");
  // The wall stands halfway between the head and pointForShoot and is only 0.02 thick, so it cuts
  // the way between them without touching either end. Once it is inactive he can shoot again, so a
  // refusal does not last.
  wall.SetPosition(Lerp(me.headCollider->Position(), weapon.pointForShoot->Position(), 0.5f));
  wall.Add<BoxCollider>().SetSize({3, 3, 0.02f});
  EXPECT_FALSE(canShoot());
  wall.SetActive(false);
  EXPECT_TRUE(canShoot());

  me.tController->ChangeState(PlayerState::Liedown);
  EXPECT_TRUE(canShoot());
  // The same weapon in the same posture changes its kind only, which shows that lying down forbids
  // Melee and not shooting as such.
  weapon.weaponTypeSpecific = WeaponTypeSpecific::Melee;
  EXPECT_FALSE(canShoot()) << "nobody strikes while he lies";
}
