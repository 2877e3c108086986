#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/text/Enums.h"
#include "foundation/TypeGame.h"

class AudioSource;
class Collider;
class MixerSnapshot;

NAMED_ENUM(MusicId, Attack = 0, Main = 1, Zombie = 2, Car = 3, none = 4, Pause = 5, Explosion = 6);
NAMED_ENUM(ZoneId, none = 0, city = 1, zomby = 2);
NAMED_ENUM(SnapshotId, None = 0, Main = 1, Pause = 2, Explosion = 3, UndeWater = 4, MainSfx = 5);

/// The track for one occasion.
struct BackGroundAudio {
  MusicId state{};
  std::string namePref;                     // its template, below "Background_Musik/"
  TypeGame typeGame = TypeGame::deathmath;  // this one stands for all
};

struct SfxSnapshot {
  SnapshotId id{};
  Ref<MixerSnapshot> snap;
  float time = 0;  // of the way there
};

/// On the root of a track, whose source plays by itself.
class MusicInfo : public Component {
 public:
  static constexpr std::string_view keyLastTime = "keyLastTimeSound_";

  Ref<MixerSnapshot> snap;
  float time = 0;                 // until it has taken the place of the track before
  bool saveLastTimePlay = false;  // within a scene it goes on where it stopped
  Ref<AudioSource> audioS;        // else the one on its object

  /// In so many seconds; 0 or less takes its own time.
  void Play(float forceTime);

  void Wake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  bool IsResumed() const;
  std::string keySoundTime() const;

  float lastTimePlay = 0;
};

/// A trigger within which the local player hears other music.
class ZoneMusic : public Component {
 public:
  ZoneId idZone = ZoneId::city;

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void Update() override;

 private:
  void EndVisit();

  bool _isVisited = false;
};

/// The music of the open city: by zone, while the player is chased, in the pause and after an explosion.
/// Scenes with a SceneMusicManager's music have none. Times of 0 or less mean the authored ones.
class BackgroundSoundManager : public Component {
 public:
  static thread_local Ref<BackgroundSoundManager> instance;

  std::vector<BackGroundAudio> listMusic;
  std::vector<SfxSnapshot> listSnapshot;
  bool chaisingPause = false;  // the music of a chase does not end by itself
  bool test = false;           // tries the explosion once

  MusicId State() const { return currentState; }
  SnapshotId SfxState() const { return lastSfxSnapshot; }
  static bool IsPause();
  /// Dropped while another track is being loaded.
  void PlayMusic(MusicId needMusic, float forceTime);
  /// What suits the moment.
  void PlayMain(float forceTime);
  /// For so many seconds at least.
  void PlayChaising(float timePlay);
  void ResetChaising();
  void EnterZone(ZoneMusic& needZone);
  void ExitZone(ZoneMusic& needZone);

  void SetSfxSnapshot(SnapshotId val, float timePlay);
  void SetMainSfxSnapshot();
  void AddEffectSnapshot(SnapshotId val);
  void ResetExplosion();

  void Wake() override { instance = this; }
  void Start() override;
  void Update() override;

 private:
  const BackGroundAudio* GetMusic(MusicId id) const;
  Routine LoadTrack(std::string name, float forceTime);

  MusicId currentState = MusicId::Attack;
  ZoneId currentZone = ZoneId::city;
  SnapshotId lastSfxSnapshot = SnapshotId::None;
  std::vector<Ref<ZoneMusic>> listEnterZone;  // in the order of entry
  Ref<SceneObject> objCurMusic, objOldMusic;
  float needPlayChaising = 0;
  bool explosionActive = false;
  RoutineHandle _loading;
};
