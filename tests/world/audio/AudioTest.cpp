#include <set>

#include "combatants/looks/SfxSounds.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Quaternion.h"
#include "engine/sound/AudioSource.h"
#include "match/rounds/DefaultGameMode.h"
#include "support/GameTest.h"
#include "support/TestCatalogue.h"
#include "weapons/effects/TypeSurface.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/SceneMusicManager.h"
#include "world/audio/StepSoundManager.h"
#include "world/audio/ZAVAudioResource.h"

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
  play("Hit", 5);
  EXPECT_TRUE(library.IsLoaded("Hit")) << "taken back in time";
  EXPECT_TRUE(library.IsLoaded("Clock"));
  Pass(6, 0.1f);
  EXPECT_TRUE(library.IsLoaded("Hit"));
  EXPECT_FALSE(library.IsLoaded("Clock"));
  play("Clock", 1);
  EXPECT_TRUE(library.IsLoaded("Clock"));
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
  music.PlayChaising(20);
  EXPECT_EQ(music.State(), MusicId::Explosion);
  Pass(18, 0.1f);
  EXPECT_EQ(music.State(), MusicId::Attack);
  Pass(5, 0.1f);
  EXPECT_EQ(music.State(), MusicId::Main);
  EXPECT_EQ(music.object.ChildCount(), 1);

  ZoneMusic &graves = SceneObject::Create("graves").Add<ZoneMusic>(),
            &crypt = SceneObject::Create("crypt").Add<ZoneMusic>();
  graves.idZone = ZoneId::zomby;
  crypt.idZone = ZoneId::none;
  music.EnterZone(graves);
  Pass(1, 0.1f);
  music.EnterZone(crypt);
  EXPECT_EQ(music.State(), MusicId::none);
  music.ExitZone(crypt);
  EXPECT_EQ(music.State(), MusicId::Zombie);
}

GAME_TEST(StepSounds, BlocksCountBeforeWaterAndByPriority) {
  MountContent();
  StepSoundManager& steps = SceneObject::Create("steps").Add<StepSoundManager>();
  steps._waterBoat = SceneObject::Create("water");
  steps.blocks = {
      {.center = {}, .size = {10, 2, 2}, .rotation = Quaternion::Euler(0, 90, 0), .typeSurface = TypeSurface::Metal},
      {.center = {0, 0, 4}, .typeSurface = TypeSurface::Sand},
      {.center = {0, 0, -4}, .typeSurface = TypeSurface::Wood, .priority = 1}};
  EXPECT_EQ(steps.GetSfxId({0, -0.5f, 2}), SfxId::MetalWalk);
  EXPECT_EQ(steps.GetSfxId({0, 0, 4}), SfxId::MetalWalk) << "the first of equals";
  EXPECT_EQ(steps.GetSfxId({0.5f, 0.5f, -4.5f}), SfxId::WoodWalk) << "a corner counts";
  EXPECT_EQ(steps.GetSfxId({2, -0.5f, 0}), SfxId::WaterWalk);
  EXPECT_EQ(steps.GetSfxId({2, 0.5f, 0}), SfxId::Walk);
}

GAME_TEST(SceneMusic, NoTrackComesAgainBeforeAllWerePlayed) {
  MountContent();
  OpenCatalogue();
  Scenes::Load("pvp1_island");
  Steps(3);
  const AudioSource& source = *SceneMusicManager::instance->object.Find<AudioSource>();
  for (int cycle = 0; cycle < 4; ++cycle) {
    std::set<const AudioClip*> played;
    for (int round = 0; round < 3; ++round) {
      ASSERT_TRUE(source.IsPlaying());
      EXPECT_TRUE(played.insert(source.clip.Get()).second);
      DefaultGameMode::OnRestartRound();
    }
  }
}
