/*
 * Plays out the life of street people, gunmen, dummies and zombies around a test player and checks
 * where they go, whom they fight and what they leave behind. StreetCorner builds the ground, the
 * house and the way points; StreetLife adds a spawner with its places. A test sets up one of these
 * scenes, places people, provokes them and lets game time run. Waiting mostly goes through
 * ComesTrue, which stops in the first frame that fulfils its condition, so the lines after it
 * start from that moment.
 */
#include <set>

#include "combatants/health/RagdollController.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/network/NetView.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/renderers/WorldText.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/touch/KeyFingers.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/VolumeController.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "missions/events/AllEvents.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "missions/story/MissionTargetKills.h"
#include "npc/mobs/DummyController.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobBehavior.h"
#include "npc/mobs/MobGroup.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/mobs/MobSpoils.h"
#include "npc/mobs/SectorMobManager.h"
#include "npc/navigation/LoockAt.h"
#include "npc/navigation/MobNavigationController.h"
#include "npc/navigation/Mover.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"
#include "npc/street/HumanoidAnimatorWrapper.h"
#include "npc/talk/StreetTalk.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "support/GameTest.h"
#include "support/Gunner.h"
#include "support/TestCars.h"
#include "weapons/aiming/WeaponTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

template <typename T>
T& PutUp(const std::string& path, Vector3 place) {
  return Copy(*Resources::Load<T>("Enemies/" + path), {.name = path, .position = place});
}

/// The player at the origin; a house from (2, 2) to (18, 18), with way points around it.
struct StreetCorner : Gunner {
  StreetCorner() {
    SceneObject& house = SceneObject::Create("house");
    house.SetPosition({10, 3, 10});
    house.Add<BoxCollider>().SetSize({16, 6, 16});
    NavigationSurface& surface = house.Add<NavigationSurface>();
    // The bounds end at a height of 3 and the roof lies at 6, so the roof is outside the walkable
    // space.
    surface.bounds = Bounds::FromMinMax({-30, -1, -30}, {40, 3, 40});
    // These boxes are given by centre and half size, unlike the collider above with its full size.
    // The ground reaches from -2 to 0 in height, and the house's half size of 8 matches the
    // collider's 16; the two must change together, or people would walk through walls or around
    // nothing.
    surface.baked =
        NavigationSurface::Bake({{{0, -1, 0}, {50, 1, 50}, {}}, {{10, 3, 10}, {8, 3, 8}, {}}}, surface.bounds);
    surface.Open();

    MobWayPointController& net = house.Add<MobWayPointController>();
    for (const Vector3 place : {Vector3{-3, 0, -3}, {-3, 0, 20}, {20, 0, 20}, {20, 0, -3}}) {
      net.points.push_back(SceneObject::Create("way point").Add<MobWayPoint>());
      net.points.back()->object.SetPosition(place);
      net.points.back()->radius = 1;
    }
    // Links each point with the one after and the one before it, so point 0 gets 1 and 3. The
    // diagonals stay out because they would lead through the house.
    for (int i = 0; i < 4; ++i) net.points[i]->nextPoints = {net.points[(i + 1) % 4], net.points[(i + 3) % 4]};
    net.randomPointInWalkPoint = 2;
    net.FillCaches();
  }

  // Without a body a new one is made from the kind's poolName. With one, the same body starts
  // another life, possibly as another kind, and MobSpawned alone has to clear what the last life
  // left and bring it to the place.
  static EnemyBehavior& Place(const std::string& kindName, Vector3 place, Ref<EnemyBehavior> body = nullptr) {
    const MobParameters& kind = *Resources::Load<MobParameters>("Enemies/Kinds/" + kindName);
    if (!body) body = PutUp<EnemyBehavior>("Bodies/" + kind.poolName, place);
    body->MobSpawned(place, {}, kind, 0, nullptr);
    return *body;
  }
};

// The condition is asked before the first step, so one that holds already costs no time. It is
// asked once more for the answer, in the same frame as the last check, so a condition that counts
// must bear being called twice in one frame. Steps are 1/30 of a second.
bool ComesTrue(double seconds, const std::function<bool()>& condition) {
  for (const double end = Clock::GameTime() + seconds; !condition() && Clock::GameTime() < end;) Steps(1, 1 / 30.0f);
  return condition();
}

std::string MindOf(EnemyBehavior& enemy) { return enemy.logicController().cLogiName; }

std::string PostureOf(const EnemyBehavior& enemy) { return enemy.prefabPlayer->Find<Animator>()->StateName(0); }

/// He walks to the place, and from there on wherever he likes.
EnemyBehavior& SendWalking(Vector3 from, Vector3 to) {
  EnemyBehavior& walker = StreetCorner::Place("Passer-by", from);
  walker.SendToLogic(mobAssignerEvent::Inited, {from, Quaternion(), false});
  walker.logicController().ChangeLogic("Walk");
  // Commands go out with the next frame. This step lets the walk send him to his nearest way point
  // first; otherwise that command would replace the target set below.
  Steps(1);
  walker.mobNavigationController->GoToTarget(to);
  return walker;
}

}  // namespace

GAME_TEST(StreetEnemy, StrollsFromWayPointToWayPointWithoutAHalt) {
  StreetCorner street;
  EnemyBehavior& runner = street.Place("Runner", {20, 0, 10});
  ASSERT_TRUE(ComesTrue(2, [&] { return MindOf(runner) == "Walk"; }));
  Ref<MobWayPoint> last;
  int passed = 0;
  const Bounds house{{10, 0, 10}, {8, 5, 8}};
  // The wait also ends when he stops walking or gets into the house, so its success alone proves
  // little. The count decides: it stops at 11, and the first target is one of them, which makes
  // ten changes.
  EXPECT_TRUE(ComesTrue(110, [&] {
    const Ref<MobWayPoint>& next = runner.mobNavigationController->nearestMobWalkPoint;
    passed += std::exchange(last, next) != next;
    return passed > 10 || MindOf(runner) != "Walk" || house.Contains(runner.object.Position());
  }));
  EXPECT_EQ(passed, 11);
  EXPECT_NEAR(runner.object.Position().y, 0, 0.06);
}

GAME_TEST(StreetEnemy, StepsAsideForWhomHeMeets) {
  StreetCorner street;
  // Both walk on the line x = -10 towards each other and would collide near z = 0. The wait ends
  // when each is 4 past that point.
  const EnemyBehavior &one = SendWalking({-10, 0, -8}, {-10, 0, 12}), &other = SendWalking({-10, 0, 8}, {-10, 0, -12});
  float nearest = Infinity;
  EXPECT_TRUE(ComesTrue(14, [&] {
    nearest = std::min(nearest, Distance(one.object.Position(), other.object.Position()));
    return one.object.Position().z > 4 && other.object.Position().z < -4;
  }));
  EXPECT_GT(nearest, 0.5f);
  // An enabled obstacle would cut a hole into the ground they are walking on.
  for (const EnemyBehavior* walker : {&one, &other})
    EXPECT_FALSE(walker->object.Find<NavigationObstacle>()->IsEnabled());
}

GAME_TEST(StreetEnemy, WalksAroundACarThatHasComeAndLeavesItsHoleOpen) {
  StreetCorner street;
  const EnemyBehavior& walker = SendWalking({-10, 0, -8}, {10, 0, -8});
  settings::SetOfflineMode(true);
  const Ref<NavigationObstacle> car = ParkCar("_car_van", {0, 0, -8}).object.Find<NavigationObstacle>();
  ASSERT_TRUE(ComesTrue(1, [&] { return car->IsEnabled(); }));
  // The hole is made higher by 1 both ways, so that a walker's position at ground level surely
  // falls inside it. Getting in there ends the wait as well, and the check of x below tells the
  // two endings apart.
  const Bounds body{car->Hole().center, car->Hole().half + Vector3::Up};
  ASSERT_TRUE(ComesTrue(16, [&] { return walker.object.Position().x > 5 || body.Contains(walker.object.Position()); }));
  EXPECT_GT(walker.object.Position().x, 5);
  EXPECT_TRUE(car->IsEnabled());
}

GAME_TEST(StreetEnemy, ProvokedHeComesRoundTheCornerAndShootsUntilThePlayerIsDead) {
  StreetCorner street;
  // The straight line between the two runs through the corner of the house, and they are about
  // 10.9 apart.
  street.player.object.SetPosition({8, 0, 0.8f});
  EnemyBehavior& policeman = street.Place("Policeman", {0.8f, 0, 9});  // in range, and out of sight
  Steps(40);
  EXPECT_FALSE(policeman.isAggressive);
  // A hit without damage is enough to provoke him, and his health stays as it was.
  policeman.GetDamage(0, DamageType::Kinetic, 1);
  ASSERT_FALSE(policeman.isPlayerVisible());
  ASSERT_TRUE(ComesTrue(12, [&] { return street.player.health() < street.player.maxHealth(); })) << MindOf(policeman);
  EXPECT_EQ(MindOf(policeman), "Spoot");
  // That is 6 * 0.65 = 3.9 for each hit.
  EXPECT_FLOAT_EQ(policeman.weaponScript->damage, 6 * (0.6f + 1 / 20.0f));
  EXPECT_LT(Distance(policeman.weaponScript->object.Position(), policeman.object.Position()), 2);

  ASSERT_TRUE(ComesTrue(40, [&] { return street.player.isDead(); }));
  EXPECT_EQ(MindOf(policeman), "Walk");
}

GAME_TEST(StreetEnemy, TwoWhoShootFromOnePlaceMoveApart) {
  StreetCorner street;
  // Both start from exactly the same point, so there is no direction between them to part along.
  const EnemyBehavior &one = street.Place("Thug", {-10, 0, 0}), &other = street.Place("Thug", {-10, 0, 0});
  EXPECT_TRUE(ComesTrue(5, [&] { return Distance(one.object.Position(), other.object.Position()) > 0.6f; }));
}

GAME_TEST(StreetEnemy, HitsAPlayerWhoLiesDown) {
  StreetCorner street;
  street.player.object.FindBelow<PlayerStateController>()->LieDown();
  Steps(90);
  EnemyBehavior& thug = street.Place("Thug", {-10, 0, 0});
  EXPECT_TRUE(ComesTrue(10, [&] { return street.player.health() < street.player.maxHealth(); })) << MindOf(thug);
}

GAME_TEST(StreetEnemy, HitsTheCarOfADriver) {
  StreetCorner street;
  EntityBehavior& car = ParkCar("_car_van", {0, 0, -10});
  // This makes the player a driver as far as the enemies can tell. He himself stays at the origin,
  // so a thug who still aimed at him would miss the car.
  GameController::instance->carScript = car;
  street.Place("Thug", {-10, 0, -10});
  EXPECT_TRUE(ComesTrue(10, [&] { return car.health() < car.maxHealth(); }));
}

GAME_TEST(StreetEnemy, FindsAPlayerOnARoofFromTheGroundAroundAndNeverRunsOnTheSpot) {
  StreetCorner street;
  street.player.object.SetPosition({3, 6.1f, 3});
  EnemyBehavior& thug = street.Place("Thug", {12, 0, -8});  // the edge of the roof hides him
  int framesOnTheSpot = 0, most = 0;
  Vector3 last;
  EXPECT_TRUE(ComesTrue(20, [&] {
    const Vector3 here = thug.object.Position();
    // On the spot means that the position equals that of the last frame exactly while the animator
    // plays "Run". The count starts over with any other frame, and 15 frames in a row would be
    // half a second.
    const bool isOnTheSpot = std::exchange(last, here) == here && PostureOf(thug) == "Run";
    framesOnTheSpot = isOnTheSpot ? framesOnTheSpot + 1 : 0;
    most = std::max(most, framesOnTheSpot);
    return street.player.health() < street.player.maxHealth();
  }));
  EXPECT_LT(most, 15);
}

GAME_TEST(StreetEnemy, AThugAttacksUnprovokedAndAPasserByFlees) {
  StreetCorner street;
  EnemyBehavior &thug = street.Place("Thug", {-20, 0, 0}), &passerBy = street.Place("Passer-by", {20, 0, 10});
  ASSERT_TRUE(ComesTrue(2, [&] { return MindOf(thug) == "Chase"; }));
  EXPECT_TRUE(ComesTrue(5, [&] { return MindOf(thug) == "Spoot"; }));
  passerBy.GetDamage(1, DamageType::Kinetic, 1);
  EXPECT_TRUE(ComesTrue(1, [&] { return MindOf(passerBy) == "Escape"; }));
  EXPECT_FALSE(passerBy.weaponScript);
}

GAME_TEST(StreetEnemy, CriesWithTheVoiceThatGoesWithHisClothes) {
  StreetCorner street;
  // With sound off or at no volume, the checks of IsPlaying below would say nothing about the
  // voices.
  VolumeController::SoundOn = true;
  VolumeController::SetVolumeSound(1);
  std::set<int> heard;
  for (int i = 0; i < 12; ++i) {
    EnemyBehavior& passerBy = street.Place("Passer-by", {20, 0, 10});
    const PlayerSounds& sounds = *passerBy.soundsManager;
    EXPECT_EQ(sounds.voice, passerBy.voices[passerBy.skinNumber]);
    EXPECT_FALSE(sounds.audioFastSound->IsPlaying());
    passerBy.GetDamage(1, DamageType::Kinetic, 1);
    EXPECT_TRUE(sounds.audioFastSound->IsPlaying());
    heard.insert(sounds.voice);
  }
  // Clothes are drawn anew for each of the twelve, and at least three different voices must come
  // up among them.
  EXPECT_GT(heard.size(), 2);
}

GAME_TEST(StreetEnemy, WhoFleesRunsOnAfterAPushToTheEndOfHisWay) {
  StreetCorner street;
  EnemyBehavior& shopper = street.Place("Shopper", {20, 0, 10});
  Steps(60);
  shopper.GiveDmgs();
  ASSERT_TRUE(ComesTrue(2, [&] { return MindOf(shopper) == "Escape"; }));
  Steps(30);
  const Vector3 end = shopper.mobNavigationController->corners().back();
  // Puts him on the last corner of his way, as a push might. With nothing left to walk he must
  // choose a new way, and 2 units from here show that he did.
  shopper.object.SetPosition(end);
  EXPECT_TRUE(ComesTrue(2, [&] { return Distance(shopper.object.Position(), end) > 2; }));
}

GAME_TEST(StreetEnemy, IsKnockedDownOnceKilledOnceAndThenLivesAnotherLifeWithoutAGrudge) {
  StreetCorner street;
  EnemyBehavior& docker = street.Place("Docker", {20, 0, 20});
  Steps(60);
  // The second blow meets a man who is already down and must not count: another 50 would leave him
  // 10 instead of 60.
  for (int i = 0; i < 2; ++i) docker.lowDamageCar(50);
  EXPECT_EQ(docker.health(), 60);
  const Vector3 fallenAt = docker.object.Position();
  Steps(170);
  EXPECT_EQ(docker.object.Position(), fallenAt);
  ASSERT_TRUE(ComesTrue(1.8, [&] { return !docker.carDamage; }));
  docker.highDamageCar(10000);
  // He is dead from the line above, so this must not add a second kill to offlineKolKill.
  docker.Kill(0, "", {}, false, "", {});
  EXPECT_EQ(GameController::instance->offlineKolKill, 1);
  EXPECT_FALSE(docker.capsCollider->IsEnabled());
  ASSERT_TRUE(ComesTrue(3.2, [&] { return docker.waitRespawn; }));

  // The same body comes back as another kind. Health, collider, movement and temper must all be
  // those of a new Soldier.
  street.Place("Soldier", {-10, 0, 0}, docker);
  ASSERT_TRUE(ComesTrue(2, [&] { return MindOf(docker) == "Walk"; }));
  EXPECT_EQ(docker.health(), 140);
  EXPECT_TRUE(docker.canMove && docker.capsCollider->IsEnabled() && !docker.isAggressive);
}

GAME_TEST(StreetEnemy, PlacedAnewHeDoesNotGoOnWithHisOldWay) {
  StreetCorner street;
  EnemyBehavior& runner = street.Place("Runner", {20, 0, 10});
  ASSERT_TRUE(ComesTrue(2, [&] { return MindOf(runner) == "Walk"; }));
  Steps(30);
  // Switching the body off and on stands for its time in the pool. A way kept from the last life
  // would pull him off the new place within the 20 frames below.
  runner.object.SetActive(false);
  runner.object.SetActive(true);
  street.Place("Runner", {-20, 0, -20}, runner);
  Steps(20);
  EXPECT_EQ(runner.object.Position(), Vector3(-20, 0, -20));
}

GAME_TEST(StreetEnemy, KilledAsHeAppearsHeFallsLeavesTheMapAndStaysDead) {
  StreetCorner street;
  EnemyBehavior& policeman = street.Place("Policeman", {-10, 0, 0});
  Steps(10);
  EXPECT_TRUE(policeman.iconMiniMap->IsEnabled());
  EXPECT_FALSE(policeman.weaponScript->object.IsActive()) << "it would float before he has faded in";
  // He dies while still fading in, with his weapon not yet shown. What was under way for his
  // arrival, such as showing the weapon or starting to walk, must not happen to the dead man.
  policeman.GetDamage(500, DamageType::Kinetic, 1);
  Steps(150);
  EXPECT_EQ(policeman.object.Position(), Vector3(-10, 0, 0));
  EXPECT_EQ(PostureOf(policeman), "Die");
  EXPECT_FALSE(policeman.iconMiniMap->IsEnabled() || policeman.weaponScript->object.IsActive());
}

GAME_TEST(StreetEnemy, RunOverWhileHeReachesForHisGunHeStaysDown) {
  StreetCorner street;
  EnemyBehavior& docker = street.Place("Docker", {-10, 0, 0});
  Steps(120);
  docker.GiveDmgs();
  // Both happen in one frame: he is provoked and at once knocked down. Reaching for the gun must
  // not end the fall early, but the gun has to appear once he is up.
  docker.lowDamageCar(50);
  Steps(150);
  EXPECT_EQ(PostureOf(docker), "Die");
  EXPECT_TRUE(ComesTrue(4, [&] { return docker.weaponScript->object.IsActive(); }));
}

// At the neck a shot or blast touches trunk and head together, so counting every collider would
// take the damage twice. The table pairs each weapon with a distance and a height.
GAME_TEST(StreetEnemy, IsHurtOnceByAWeaponOfEachKind) {
  constexpr float belly = 0.7f, neck = 1.45f;  // where trunk and head meet
  StreetCorner street;
  for (const auto& [id, distance, height] : {std::tuple("Weapon_Rocket01", 8.0f, belly),
                                             {"Weapon_Rocket01", 8, neck},
                                             {"Weapon_Homing01", 8, neck},
                                             {"Weapon_Launcher01", 8, belly},
                                             {"Weapon_Launcher01", 3, neck},
                                             {"Weapon_Crossbow01", 8, belly},
                                             {"Weapon_knuckles", 1.2f, belly}}) {
    const float damage = street.Take(id).damage;
    EnemyBehavior& enemy = street.Place("Passer-by", {0, 0, distance});
    // Enough health that even a doubled hit shows as a number and is not cut off at death; the
    // maximum goes first to make room for it.
    enemy.SetMaxHealth(500);
    enemy.SetHealth(500);
    enemy.canMove = false;
    street.aim = GameController::instance->aimHit = {0, height, distance};
    // Some of these weapons go off only 3 units away, and the player has to outlive his own
    // blasts.
    street.player.SetIsImmortal(true);
    street.Tap();
    Steps(45);
    EXPECT_EQ(enemy.health(), 500 - damage) << id << " at the height of " << height;
    // The next enemy may stand on the same spot and must take his hit alone.
    DestroyNow(enemy.object);
  }
}

namespace {

// The five basic places of a street differ in z alone, so the z of where he was placed names the
// place, however far he has walked since.
float PlaceOf(const Ref<EnemyBehavior>& enemy) { return enemy->initPosition.z; }
BehaviorModel ModelOf(const Ref<EnemyBehavior>& enemy) { return enemy->behaviorModel; }

/// A street through the origin.
struct StreetLife : StreetCorner {
  explicit StreetLife(const char* company) {
    settings::SetOfflineMode(true);
    SceneObject::Create("eyes").Add<Camera>().isMain = true;
    SceneObject& life = SceneObject::Create("street life");
    life.Add<PoolManager>();
    life.Add<MobTypesManager>();
    SectorMobManager& sector = life.Add<SectorMobManager>();
    sector.mobGroups = {{Resources::Load<MobGroup>(Join("MobGrops/", company)), 1}};
    sector.sectorPoints = {{0, 1, -10}, {0, 1, -30}, {0, 1, 30}, {0, 1, 60}, {0, 1, 80}};
    spawner = life.Add<MobSpawner>();
    spawner->sectors = {sector};
    spawner->bodies = Resources::LoadAll<EnemyBehavior>("Enemies/Bodies");
    // More than the five places, so in a plain street it is the places and not this limit that
    // decide how many come.
    spawner->mostEnemies = 8;
  }

  // A set, so two people from one place would show as one.
  std::set<float> Places() const {
    std::set<float> all;
    for (const Ref<EnemyBehavior>& enemy : spawner->enemies) all.insert(PlaceOf(enemy));
    return all;
  }

  Ref<MobSpawner> spawner;
};

}  // namespace

GAME_TEST(MobSpawner, PlacesNobodyBeforeThePlayersEyesAndTakesBackWhomHeHasLeft) {
  StreetLife street("Sports");
  MobSpawner& spawner = *street.spawner;
  ASSERT_TRUE(ComesTrue(2, [&] { return !spawner.enemies.empty(); }));
  EXPECT_EQ(street.Places(), (std::set<float>{-30, 30, 60})) << "whoever has just come finds people before him";
  Steps(60);
  (*std::ranges::find(spawner.enemies, 30, PlaceOf))->object.SetPosition({0, 0, 200});
  // The man from 30 was put far away and must be taken back. His place then stays empty, since the
  // player is looking at it; only on arrival may people appear before his eyes.
  Steps(300);
  EXPECT_EQ(street.Places(), (std::set<float>{-30, 60}));

  // Keeps hold of the bodies, because the spawner's own list will be empty when they are checked.
  const std::vector<Ref<EnemyBehavior>> placed = spawner.enemies;
  street.player.object.SetPosition({300, 0.1f, 0});
  ASSERT_TRUE(ComesTrue(2, [&] { return spawner.enemies.empty(); }));
  for (const Ref<EnemyBehavior>& enemy : placed)
    EXPECT_FALSE(WeaponTargetDetector::IsFairGame(*enemy)) << "no missile flies to one who waits in his pool";
}

GAME_TEST(StreetTalk, IsNotOfferedToWhoGoesToTheDoorOfAVehicle) {
  StreetLife street("Sports");
  // Without sectors the spawner adds nobody, and the list holds just the one placed here.
  street.spawner->sectors.clear();
  street.spawner->enemies = {street.Place("Idler", {1, 0, 2.5f})};
  SceneObject& object = SceneObject::Create("talk");
  // The object stays off until button and keys are set, so that the talk starts with everything in
  // place.
  object.SetActive(false);
  StreetTalk& talk = object.Add<StreetTalk>();
  talk.button = SceneObject::Create("button");
  talk.keys = SceneObject::Create("keys", &object).Add<KeyFingers>();
  talk.keys->keys = {{"E", talk.button, {}}};
  object.SetActive(true);
  const auto isOffered = [&] { return talk.button->IsActive(); };
  Steps(10);
  EXPECT_TRUE(ComesTrue(1, isOffered));
  ParkCar("_car_hatch", {-3.5f, 0.2f, 0});
  EXPECT_TRUE(ComesTrue(3, std::not_fn(isOffered)));
}

GAME_TEST(MobSpawner, NobodyComesToLifeBesideAGang) {
  StreetLife street("Gang");
  EXPECT_TRUE(ComesTrue(3, [&] { return !street.spawner->enemies.empty(); }));
  // The same places gave three in the test with "Sports", while here just one is taken.
  EXPECT_EQ(street.Places(), std::set<float>{60});
}

GAME_TEST(MobSpawner, WhoHasLostThePlayerGivesUpAndNobodyHuntsHimIntoAJob) {
  StreetLife street("Sports");
  street.spawner->sectors.clear();
  EnemyBehavior& policeman = street.Place("Policeman", {0, 0, -10});
  street.spawner->enemies = {policeman};
  street.player.SetMaxHealth(5000);
  street.player.SetHealth(5000);
  Steps(40);
  policeman.GiveDmgs();
  // The wait is expected to fail: for the full 11 seconds he must not give up. The same time is
  // enough below, once the player is out of sight.
  EXPECT_FALSE(ComesTrue(11, [&] { return !policeman.isAggressive; })) << "he sees him";
  ManagerMissions::startMission();
  // Checked without a step, so starting the job has to calm him within the call.
  EXPECT_FALSE(policeman.isAggressive);
  const float health = street.player.health();
  Steps(120);
  EXPECT_EQ(street.player.health(), health);

  EnemyBehavior& thug = street.Place("Thug", {0, 0, 95});
  street.spawner->enemies.emplace_back(thug);
  policeman.GiveDmgs();
  // 70 from the policeman, who loses him, and 35 from the thug, who needs no provocation and stays
  // hostile.
  street.player.object.SetPosition({0, 0.1f, 60});
  EXPECT_TRUE(ComesTrue(11, [&] { return !policeman.isAggressive; })) << "he has lost him";
  EXPECT_TRUE(thug.isAggressive) << "he needs no reason";
}

GAME_TEST(MobSpawner, OnlyWhoGetsAwayByHimselfEarnsAMedalAndOneInAMinute) {
  StreetLife street("Sports");
  street.spawner->sectors.clear();
  GameplayRewardManager& rewards = SceneObject::Create("medals").Add<GameplayRewardManager>();
  rewards.object.Add<AllKillEvents>().EscapeFromPolice.rewardType = GameplayRewardType::GameplayEventMessage;
  EnemyBehavior& policeman = street.Place("Policeman", {0, 0, -10});
  street.player.SetMaxHealth(5000);
  Steps(40);
  // One round: the player returns healed to the origin, is hunted for a while, and then end
  // decides how the hunt stops. The last 12 seconds outlast the 11 in which a policeman gives up.
  // Emptying the list of events keeps one round's medal out of the next.
  const auto earnsAMedalBy = [&](const std::function<void()>& end) {
    street.player.object.SetPosition({0, 0.1f, 0});
    street.player.SetHealth(5000);
    street.spawner->enemies = {policeman};
    Pass(2);
    policeman.GiveDmgs();
    Pass(2);
    end();
    Pass(12);
    return !std::exchange(rewards.listKillStreakEvent, {}).empty();
  };
  const auto goTo = [&](float distance) {
    // The distance is copied because this function runs after goTo has returned, when its
    // parameter is gone.
    return [&, distance] { street.player.object.SetPosition({0, 0.1f, distance}); };
  };
  EXPECT_FALSE(earnsAMedalBy([] { ManagerMissions::startMission(); }));
  EXPECT_FALSE(earnsAMedalBy(goTo(300))) << "he was put there";
  EXPECT_FALSE(earnsAMedalBy([&] { street.player.Respawn({0, 0.1f, 60}, {}); }));
  EXPECT_TRUE(earnsAMedalBy(goTo(60)));
  EXPECT_FALSE(earnsAMedalBy(goTo(60))) << "it is too soon";
  // With the 16 of the round before and the 4 before the next flight this makes 60, so the minute
  // is over by the time he can earn again.
  Pass(40);
  EXPECT_TRUE(earnsAMedalBy(goTo(60)));
}

GAME_TEST(MobSpawner, WhoSeesAKillingFleesAndThePoliceAvengeTheUnarmed) {
  StreetCorner street;
  MobSpawner& spawner = SceneObject::Create("street life").Add<MobSpawner>();
  Steps(1);
  const auto witnessTheDeathOf = [&](const char* victim) {
    EnemyBehavior &shopper = street.Place("Shopper", {-10, 0, 0}), &policeman = street.Place("Policeman", {-12, 0, 4});
    spawner.enemies = {street.Place(victim, {-10, 0, 5}), shopper, policeman};
    // The killer is the player, and the checks follow without a step, so witnesses must react
    // within this call.
    spawner.enemies[0]->GetDamage(500, DamageType::Kinetic, street.player.viewId(), {}, std::nullopt, 1, "");
    // The shopper flees from any killing, whoever the victim was; the policeman's answer alone
    // depends on it.
    EXPECT_EQ(shopper.currentState, EnemyState::Escaping);
    return policeman.isAggressive;
  };
  EXPECT_FALSE(witnessTheDeathOf("Thug"));
  EXPECT_TRUE(witnessTheDeathOf("Caller"));

  EnemyBehavior& policeman = street.Place("Policeman", {-12, 0, 4});
  spawner.enemies = {policeman};
  DummyController& dummy = PutUp<DummyController>("Dummy", {-10, 0, 5});
  PlayerBehavior::OnDeadMyPlayer();  // who lives again finds them as they were
  dummy.enemyBehavior->GetDamage(500, DamageType::Kinetic, street.player.viewId(), {}, std::nullopt, 1, "");
  EXPECT_FALSE(policeman.isAggressive) << "it was a dummy";
}

GAME_TEST(MobSpawner, WhoHearsShotsFleesOrComesAndNobodyRemembersTheDead) {
  StreetCorner street;
  SceneObject& life = SceneObject::Create("street life");
  life.Add<PoolManager>();
  MobSpawner& spawner = life.Add<MobSpawner>();
  EnemyBehavior &shopper = street.Place("Shopper", {0, 0, -10}), &policeman = street.Place("Policeman", {-12, 0, -4}),
                &docker = street.Place("Docker", {-8, 0, -9}), &far = street.Place("Shopper", {0, 0, -28});
  spawner.enemies = {shopper, policeman, docker, far};
  street.Take("Weapon_Pistol01", 20);
  // Carrying the pistol must not scare anybody; it takes the shot below.
  Steps(60);
  EXPECT_NE(shopper.currentState, EnemyState::Escaping);
  street.Tap();
  EXPECT_TRUE(ComesTrue(1, [&] { return shopper.currentState == EnemyState::Escaping && policeman.isAggressive; }));
  EXPECT_FALSE(docker.isAggressive) << "he minds his own business";
  // He stands 28 away, the others between 10 and 13, so the shot reaches them and not him.
  EXPECT_NE(far.currentState, EnemyState::Escaping);

  street.player.Respawn({0, 0.1f, 0}, {});
  EXPECT_TRUE(spawner.enemies.empty()) << "who saw the last life is gone";
}

GAME_TEST(MobSpawner, WhoFightsByOrderFindsBanditsAndIsLeftAloneByThePolice) {
  StreetLife street("Workers");
  MobSpawner& spawner = *street.spawner;
  SectorMobManager& sector = *spawner.sectors[0];
  sector.spawnWithChance = true;
  sector.mobGroups = {{Resources::Load<MobGroup>("MobGrops/Workers"), 1000},
                      {Resources::Load<MobGroup>("MobGrops/Gang"), 1}};
  // Adds 17 places, which with the first five makes 22, so now the limit of 8 is what stops the
  // spawner.
  for (float x = -40; x <= 40; x += 5) sector.sectorPoints.push_back({x, 1, 50});
  // Counts by behaviour and not by group. With weights of 1000 to 1 the gang hardly ever comes by
  // chance, so bandits found later are there because of the job.
  const auto bandits = [&] { return std::ranges::count(spawner.enemies, BehaviorModel::Aggressive, ModelOf); };
  Pass(5);
  ASSERT_EQ(std::ssize(spawner.enemies), spawner.mostEnemies);
  ASSERT_EQ(bandits(), 0);

  MissionBase& job = Copy(*Resources::Load<MissionBase>("MyMissions/MissionObj/CleanStreets"));
  // The cast is unchecked, so the fight of this mission must have a MissionTargetKillMob as its
  // target.
  static_cast<MissionTargetKillMob&>(*job.Fight()->target).place = {0, 0, 20};
  ManagerMissions::currMission = job;
  Pass(3);
  EXPECT_EQ(bandits(), 3);
  // A new life empties the street, so the spawner fills it from nothing and still has to stop at
  // three bandits.
  street.player.Respawn({0, 0.1f, 0}, {});
  Pass(5);
  EXPECT_EQ(bandits(), 3) << "not all who are new";

  EnemyBehavior& policeman = street.Place("Policeman", {-12, 0, -4});
  spawner.sectors.clear();
  spawner.enemies = {policeman};
  street.Take("Weapon_Pistol01", 20);
  const auto comesForAShot = [&] {
    Pass(1);
    street.Tap();
    return ComesTrue(1, [&] { return policeman.isAggressive; });
  };
  EXPECT_FALSE(comesForAShot());
  ManagerMissions::currMission = nullptr;
  // The player is at the origin, so the numbers are his distance from the ground: shots at 20 and
  // 60 are excused, and at 80 they bring the policeman.
  spawner.shootingGrounds = {{0, 0, 20}};
  EXPECT_FALSE(comesForAShot()) << "he practises";
  spawner.shootingGrounds = {{0, 0, 60}};
  EXPECT_FALSE(comesForAShot()) << "he practises from afar";
  spawner.shootingGrounds = {{0, 0, 80}};
  EXPECT_TRUE(comesForAShot());
}

GAME_TEST(StreetEnemy, NobodyWalksThroughThePlayer) {
  StreetCorner street;
  EnemyBehavior& walker = SendWalking({-3, 0, -3}, {3, 0, 3});
  Ref<MobBehavior> gunman = PutUp<MobBehavior>("Gunman", {0, 0, -4});
  gunman->groundLayers = Layers::None;
  SceneObject &from = SceneObject::Create("from"), &to = SceneObject::Create("to");
  from.SetPosition({0, 0, -4});
  to.SetPosition({0, 0, 4});
  gunman->mover->speed = 0.5f;
  gunman->mover->StartMovement({from, to}, false, {});
  // Height is left out, so the distance is measured on the ground.
  const auto distanceTo = [&](const SceneObject& other) {
    return Scaled(other.Position() - street.player.object.Position(), {1, 0, 1}).Length();
  };
  bool hasWalkerPassed = false;
  float nearest = Infinity;
  // The condition is false in every frame, so the full 9 seconds run and the call serves to watch
  // them. The walker's passing is remembered, because he may wander back after reaching his
  // target.
  ComesTrue(9, [&] {
    nearest = std::min({nearest, distanceTo(walker.object), distanceTo(gunman->object)});
    hasWalkerPassed |= walker.object.Position().x + walker.object.Position().z > 3;
    return false;
  });
  EXPECT_GT(nearest, 0.6f);
  EXPECT_TRUE(hasWalkerPassed) << "he finds a way round";
  EXPECT_GT(gunman->object.Position().z, 3);
}

GAME_TEST(MobSpoils, WhoKillsAnArmedManIsPaidAndFindsHisRounds) {
  StreetCorner street;
  SceneObject& life = SceneObject::Create("street life");
  life.Add<MobSpoils>();
  life.Add<NetView>();
  ChestController& chests = life.Add<ChestController>();
  street.Take("Weapon_Rifle01");
  const auto pay = [&](const char* kind, int killer) {
    EnemyBehavior& enemy = street.Place(kind, {0, 0, -10});
    // Turns every chance into certainty but leaves 0 at 0: a chance of 1 or more becomes 100. A
    // kind that carries no money therefore still pays nothing, and the other drops follow the same
    // value.
    enemy.percentForDropMoney = enemy.ammoDropCh = std::min(enemy.percentForDropMoney * 100, 100);
    enemy.healthDropCh = enemy.itemChanceDrop = enemy.ammoDropCh;
    const int before = settings::CashCount();
    if (killer != Mortal::NoKiller) enemy.RememberMyHit("Weapon_Rifle01");
    enemy.GetDamage(500, DamageType::Kinetic, killer, {}, std::nullopt, 1, "Weapon_Rifle01");
    EXPECT_TRUE(enemy.isDead());
    return settings::CashCount() - before;
  };
  EXPECT_EQ(pay("Docker", Mortal::NoKiller), 0);
  EXPECT_EQ(pay("Passer-by", street.player.viewId()), 0);
  EXPECT_EQ(pay("Docker", street.player.viewId()), 8);
  Steps(90);
  ASSERT_EQ(chests.Chests().size(), 1u);
  const ItemList& found = chests.Chests()[0]->listItem;
  ASSERT_EQ(found.size(), 3u);
  EXPECT_EQ(found[0]->Id, "RAVLO_ammoRifle");
  EXPECT_EQ(found[1]->Id, "RAVLO_Medkit_Bandage") << "using the shop's would cost him one of his own";
  EXPECT_EQ(found[2]->Id, "RAVLO_Weapon_Frag01");
  ASSERT_TRUE(ComesTrue(MobSpoils::boxSeconds, [&] { return chests.Chests().empty(); }));
}

GAME_TEST(StreetEnemy, TheDummyIsHitInTheHeadAndGetsUpAgain) {
  Gunner gunner;
  DummyController& dummy = PutUp<DummyController>("Dummy", {0, 0, 6});
  const float damage = gunner.Take("Weapon_Pistol01").damage;
  gunner.aim = {0, 1.65f, 6};
  gunner.Tap();
  Steps(2);
  // A hit to the head takes one and a half times the weapon's damage; the tolerance of 2 allows
  // for rounding.
  EXPECT_NEAR(100 - dummy.enemyBehavior->health(), damage * 1.5f, 2);
  int beaten = 0;
  EnemyBehavior::OnKilledByMe.Add(&dummy, [&](EnemyBehavior&) { ++beaten; });
  dummy.enemyBehavior->GetDamage(500, DamageType::Kinetic, gunner.player.viewId());
  EXPECT_EQ(beaten, 0) << "it counts for nothing";
  // Down for at least 172 frames after the first shot's two, the text still reads 0, and within
  // the next 20 he is up with full health.
  Steps(170);
  EXPECT_EQ(dummy.textHP->text, "0");
  Steps(20);
  EXPECT_EQ(dummy.textHP->text, "100");
  EXPECT_FALSE(dummy.enemyBehavior->isDead());
  EXPECT_EQ(dummy.enemyBehavior->mainMaterial->floats["_Alpha"], 1);
}

GAME_TEST(Gunman, WalksHisRouteFacingItAndCompletesUnlessStopped) {
  Gunner gunner;
  MobBehavior& mob = PutUp<MobBehavior>("Gunman", {0, 0, 5});
  std::vector<Ref<SceneObject>> route{SceneObject::Create("from"), SceneObject::Create("to")};
  route[0]->SetPosition({0, 0, 5});
  route[1]->SetPosition({6, 0, 5});
  int completed = 0;
  mob.mover->StartMovement(route, false, [&] { ++completed; });
  mob.loockAtDirecion->Enable();
  EXPECT_EQ(mob.mover->currentTrajectory.size(), 41u);
  Steps(100);
  EXPECT_GT(mob.object.Forward().x, 0.95f);
  EXPECT_GT(mob.animatorWrapper->currentSpeedStraigh, 0.5f);
  Steps(120);
  EXPECT_EQ(completed, 1);
  EXPECT_LT(Distance(mob.object.Position(), {6, 0, 5}), 0.01f);

  mob.mover->StartMovement(route, false, [&] { ++completed; });
  Steps(30);
  mob.mover->Stop();
  EXPECT_FALSE(mob.mover->isMoveing);
  // The whole route took at most 220 frames above, so a walk that had not really stopped would
  // have completed by now.
  Steps(240);
  EXPECT_EQ(completed, 1);
}

GAME_TEST(Gunman, FiresForShowAndLeavesADoll) {
  Gunner gunner;
  MobBehavior& mob = PutUp<MobBehavior>("Gunman", {0, 0, 5});
  mob.EquipWeapon("Weapon_Rifle01");
  Steps(10);
  mob.StartShooting();
  Steps(120);
  EXPECT_TRUE(mob.isShooting);
  EXPECT_EQ(gunner.player.health(), gunner.player.maxHealth());
  // Less than one whole point is not taken off, so his health stays at 100.
  mob.GetDamage(0.9f, DamageType::Kinetic, 1);
  EXPECT_EQ(mob.health(), 100);
  mob.GetDamage(100, DamageType::Kinetic, 1);
  // No step in between: death hides him within the call and leaves the doll in his stead.
  EXPECT_TRUE(mob.isDead() && !mob.object.IsActive());
  mob.Respawn();
  EXPECT_TRUE(mob.health() == 100 && mob.colliders->IsActiveSelf());
}

GAME_TEST(FakeZombies, StandOnePerMarkerAndTheDeadGoOutOfSight) {
  MountContent();
  FakeZombieManager& manager = SceneObject::Create("zombies").Add<FakeZombieManager>();
  manager.zombiePrefab = Resources::Load<FakeZombie>("Enemies/FakeZombie");
  manager.zombiePoints = SceneObject::Create("places");
  for (int i = 0; i < 3; ++i) SceneObject::Create("place", manager.zombiePoints.Get()).SetPosition({i * 5.0f, 0, 0});
  // The second call must not double them. The markers are at 0, 5 and 10, so one zombie on each
  // makes a sum of 15, in whatever order they were placed.
  for (int i = 0; i < 2; ++i) manager.InitZombies();
  ASSERT_EQ(manager.zombieList.size(), 3u);
  float sum = 0;
  for (const Ref<FakeZombie>& zombie : manager.zombieList) sum += zombie->object.Position().x;
  EXPECT_EQ(sum, 15);
  manager.zombieList[0]->GetDamage(500, DamageType::Kinetic, 1);
  Steps(40);
  ASSERT_EQ(manager.zombieList.size(), 2u);
  EXPECT_FALSE(manager.zombieList[0]->object.IsActive());
}

GAME_TEST(MobGroup, DrawsByWeightOrElseTheFirstThatHasOne) {
  MobGroup& group = SceneObject::CreateTemplate("group").Add<MobGroup>();
  for (const int weight : {0, 10, 30}) group.enemies.push_back({group.object.Add<MobParameters>(), weight});
  // Without singleSpawn the first entry with a weight is taken each time, which is the second one,
  // as the first has 0. With it the weights count: 10 of 40 gives 250 in 1000 draws, and 50 is
  // more than three times the usual scatter of about 14.
  for (const auto& [singleSpawn, expected] : {std::pair(false, 1000), {true, 250}}) {
    group.singleSpawn = singleSpawn;
    group.CalculateMaxChance();
    int drawn = 0;
    for (int i = 0; i < 1000; ++i) drawn += group.GetSingleMob() == group.enemies[1].mob;
    EXPECT_NEAR(drawn, expected, 50);
  }
}

GAME_TEST(CityPeople, HaveAStraightWayBetweenAllNeighbouringWayPoints) {
  MountContent();
  const auto roots = TreeBuilder::Read(*Resources::SceneContent("Level1"));
  int seen = 0;
  for (const auto& root : roots)
    for (const Ref<MobWayPoint>& point : root->FindAllBelow<MobWayPoint>(Among::All))
      for (const Ref<MobWayPoint>& next : point->nextPoints) {
        const Vector3 from = point->object.Position(), to = next->object.Position();
        const auto leg = std::ranges::find(point->wayPoints, next, &MobWayPointCahedWays::endMobWayPoint);
        ASSERT_NE(leg, point->wayPoints.end()) << "from " << from.x << ", " << from.z << " to " << to.x << ", " << to.z;
        float length = 0;
        for (std::size_t i = 1; i < leg->corners.size(); ++i) length += Distance(leg->corners[i - 1], leg->corners[i]);
        // A stored way may be 30 percent longer than the straight line, plus 2 so that close
        // neighbours get some room: points 20 apart may have 28.
        EXPECT_LT(length, Distance(from, to) * 1.3f + 2) << "from " << from.x << ", " << from.z;
        ++seen;
      }
  // Counts links by direction, so two points that name each other count twice. The fixed number
  // also fails the test if points or links were lost while reading.
  EXPECT_EQ(seen, 968);
}
