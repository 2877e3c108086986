/*
 * Checks which sounds and music the game picks and how long they last. Clips are followed through
 * ZAVAudioResource, where a loaded key stands for a sound that was asked for, and music through
 * the state of BackgroundSoundManager. Footsteps are asked for by position, with no player
 * walking. The cases with a TestMatch cover what must be undone when a player dies or vanishes
 * inside a trigger.
 */
#include <set>

#include "combatants/looks/SfxSounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/sound/AudioSource.h"
#include "match/rounds/DefaultGameMode.h"
#include "support/GameTest.h"
#include "support/TestMatch.h"
#include "weapons/effects/TypeSurface.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/EventSounds.h"
#include "world/audio/SceneMusicManager.h"
#include "world/audio/StepSoundManager.h"
#include "world/audio/ZAVAudioResource.h"
#include "world/objects/Triggers.h"

GAME_TEST(SoundLibrary, ReleasesAClipTenSecondsAfterItsSourceGaveItUp) {
  MountContent();
  ZAVAudioResource& library = ZAVAudioResource::Instance();
  const auto play = [&](const char* key, float seconds) {
    library.PlaySound(key, false);
    Pass(seconds, 0.1f);
  };
  play("unknown", 1);
  EXPECT_FALSE(library.IsLoaded("unknown"));

  play("Hit", 1);
  play("Clock", 8);  // takes the same source, which is idle again
  // "Hit" was given up 8 seconds ago, so it is still loaded and is taken up again before its 10
  // seconds are over. "Clock" loses the source now, and its own time begins.
  play("Hit", 5);
  EXPECT_TRUE(library.IsLoaded("Hit")) << "taken back in time";
  EXPECT_TRUE(library.IsLoaded("Clock"));
  // 5 + 6 = 11 seconds since "Clock" was given up, so it goes. "Hit" has been idle as well, but
  // its source still holds it.
  Pass(6, 0.1f);
  EXPECT_TRUE(library.IsLoaded("Hit"));
  EXPECT_FALSE(library.IsLoaded("Clock"));
  play("Clock", 1);
  EXPECT_TRUE(library.IsLoaded("Clock"));
}

GAME_TEST(EventSounds, TellWinnersFromLosers) {
  MountContent();
  SceneObject::Create("sounds").Add<EventSounds>();
  Steps(1);
  const std::vector<std::pair<MatchResultParams, const char*>> ends = {
      {{TypeGame::TDM, 1, TDMResult::Winner}, "Victory"},
      {{TypeGame::deathmath, 3, TDMResult::Loser}, "Defeat"},
      {{TypeGame::TDM, 2, TDMResult::Draw}, "RoundOver"}};
  for (const auto& [result, key] : ends) {
    // Not loaded before the round ends, so it can only be this result that loads it.
    EXPECT_FALSE(ZAVAudioResource::Instance().IsLoaded(key));
    DefaultGameMode::OnRoundEndResultParams(result);
    Pass(1, 0.1f);
    EXPECT_TRUE(ZAVAudioResource::Instance().IsLoaded(key)) << key;
  }
}

GAME_TEST(BackgroundMusic, AChaseOutlastsAnExplosionAndZonesCountInOrder) {
  MountContent();
  auto& music = Copy(*Resources::Load<BackgroundSoundManager>("Audio/CityMusic"));
  Pass(1, 0.1f);
  EXPECT_EQ(music.State(), MusicId::Main);

  music.PlayChaising(20);
  Pass(15, 0.1f);
  music.SetSfxSnapshot(SnapshotId::Explosion, -1);
  Pass(1, 0.1f);
  // Counted from the first call, this is second 16, and it extends the chase from 20 to 36. The
  // explosion still comes first for now; at 34 it is over and the chase is heard again, and at 39
  // both have ended.
  music.PlayChaising(20);
  EXPECT_EQ(music.State(), MusicId::Explosion);
  Pass(18, 0.1f);
  EXPECT_EQ(music.State(), MusicId::Attack);
  Pass(5, 0.1f);
  EXPECT_EQ(music.State(), MusicId::Main);
  // The music has changed several times by now, and what was made for that must not pile up under
  // it.
  EXPECT_EQ(music.object.ChildCount(), 1);

  ZoneMusic &graves = SceneObject::Create("graves").Add<ZoneMusic>(),
            &crypt = SceneObject::Create("crypt").Add<ZoneMusic>();
  graves.idZone = ZoneId::zomby;
  crypt.idZone = ZoneId::none;
  music.EnterZone(graves);
  Pass(1, 0.1f);
  // The zone entered last decides, even one whose id is none. The graves were never left, so they
  // are heard again as soon as the crypt is.
  music.EnterZone(crypt);
  EXPECT_EQ(music.State(), MusicId::none);
  music.ExitZone(crypt);
  EXPECT_EQ(music.State(), MusicId::Zombie);
}

TEST(BackgroundMusic, WhoDiesLeavesHisZoneAndHisHouse) {
  TestMatch match(1);
  match.SpawnAll();
  match.Seconds(4);
  match.In(0, [] {
    // The content and the music are set up inside participant 0, since that is where the state is
    // asked for later.
    MountContent();
    Copy(*Resources::Load<BackgroundSoundManager>("Audio/CityMusic"));
    SceneObject& graves = SceneObject::Create("graves");
    graves.SetPosition({0, 1, 50});
    graves.Add<BoxCollider>().SetTrigger(true);
    graves.Add<ZoneMusic>().idZone = ZoneId::zomby;
    // One collider serves as both zone and room, so a single move brings the player into both.
    graves.Add<RoomTrigger>();
  });
  match.Seconds(1);
  match.In(0, [] { PlayerBehavior::MyPlayer()->object.SetPosition({0, 0.1f, 50}); });
  match.Seconds(1);
  const auto hears = [] { return BackgroundSoundManager::instance->State(); };
  EXPECT_EQ(match.Ask(0, hears), MusicId::Zombie);
  EXPECT_TRUE(match.Ask(0, [] { return RoomTrigger::playerInRoom; }));
  // He dies where he stands and does not walk out of the collider, so death itself has to end both
  // the zone's music and the stay in the room.
  match.In(0, [] { PlayerBehavior::MyPlayer()->DieBy(); });
  match.Seconds(1);
  EXPECT_EQ(match.Ask(0, hears), MusicId::Main);
  EXPECT_FALSE(match.Ask(0, [] { return RoomTrigger::playerInRoom; }));
}

TEST(RoomTrigger, WhoLeavesTheLevelFromInsideAHouseIsOutside) {
  TestMatch match(1);
  match.SpawnAll();
  match.In(0, [] {
    SceneObject& house = SceneObject::Create("house");
    house.SetPosition(PlayerBehavior::MyPlayer()->object.Position());
    house.Add<BoxCollider>().SetTrigger(true);
    house.Add<RoomTrigger>();
  });
  match.Seconds(1);
  ASSERT_TRUE(match.Ask(0, [] { return RoomTrigger::playerInRoom; }));
  // Player and house go together, so nobody is seen walking out. The flag is static and would stay
  // true in the next level if nothing reset it.
  match.In(0, [] {
    Destroy(PlayerBehavior::MyPlayer()->object);
    Destroy(*Scenes::FindObject("house"));
  });
  match.Seconds(0.1);
  EXPECT_FALSE(match.Ask(0, [] { return RoomTrigger::playerInRoom; }));
}

GAME_TEST(StepSounds, AreThoseOfTheGroundThatALevelHas) {
  OpenLevel("pvp6_port");
  // Rays fall from 30 m on a grid of 61 by 61 points, 2 m apart, and those that hit nothing are
  // skipped. Other sounds may turn up too; the three below must.
  std::set<SfxId> heard;
  for (float x = -60; x <= 60; x += 2)
    for (float z = -60; z <= 60; z += 2)
      if (const RayHit hit = Physics::CastRay({x, 30, z}, -Vector3::Up); hit)
        heard.insert(StepSoundManager::instance->GetSfxId(hit.point));
  for (const SfxId id : {SfxId::Walk, SfxId::WoodWalk, SfxId::MetalWalk}) EXPECT_TRUE(heard.contains(id)) << int(id);
}

GAME_TEST(StepSounds, BlocksCountBeforeWaterAndByPriority) {
  MountContent();
  StepSoundManager& steps = SceneObject::Create("steps").Add<StepSoundManager>();
  steps._waterBoat = SceneObject::Create("water");
  steps.blocks = {
      {.center = {}, .size = {10, 2, 2}, .rotation = Quaternion::Euler(0, 90, 0), .typeSurface = TypeSurface::Metal},
      {.center = {0, 0, 4}, .typeSurface = TypeSurface::Sand},
      {.center = {0, 0, -4}, .typeSurface = TypeSurface::Wood, .priority = 1}};
  // Turned by 90 degrees, the metal block is long in z, from -5 to 5, and only 2 wide in x.
  // Without the rotation z = 2 would lie outside it. The point is also below the water, which must
  // not matter.
  EXPECT_EQ(steps.GetSfxId({0, -0.5f, 2}), SfxId::MetalWalk);
  EXPECT_EQ(steps.GetSfxId({0, 0, 4}), SfxId::MetalWalk) << "the first of equals";
  // The metal block covers this point as well and is listed first, but the wood has the higher
  // priority.
  EXPECT_EQ(steps.GetSfxId({0.5f, 0.5f, -4.5f}), SfxId::WoodWalk) << "a corner counts";
  // x = 2 is outside all the blocks, so only the water's height at 0 decides: below it one wades,
  // above it one walks.
  EXPECT_EQ(steps.GetSfxId({2, -0.5f, 0}), SfxId::WaterWalk);
  EXPECT_EQ(steps.GetSfxId({2, 0.5f, 0}), SfxId::Walk);
}

GAME_TEST(SceneMusic, NoTrackComesAgainBeforeAllWerePlayed) {
  OpenLevel("pvp1_island");
  Steps(1);
  const AudioSource& source = *SceneMusicManager::instance->object.Find<AudioSource>();
  for (int cycle = 0; cycle < 4; ++cycle) {
    // A new set for each cycle of three rounds: insert fails if a track comes twice within one,
    // while the same track may return in the next. OnRestartRound is what moves the music on.
    std::set<const AudioClip*> played;
    for (int round = 0; round < 3; ++round) {
      ASSERT_TRUE(source.IsPlaying());
      EXPECT_TRUE(played.insert(source.clip.Get()).second);
      DefaultGameMode::OnRestartRound();
    }
  }
}
