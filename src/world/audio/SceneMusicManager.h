#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Resources.h"
#include "foundation/TypeGame.h"

class AudioSource;

struct AudioClipWithVolume {
  std::string clipName;  // in the bundle "background_music"
  float volumeOfClip = 0;
};

struct SceneMusic {
  std::string sceneName;
  std::vector<AudioClipWithVolume> musicForScene;
};

struct GameModeMusic {
  TypeGame gameType{};
  std::vector<SceneMusic> scenesMusic;
};

/// The tracks of each map in each game type.
class SceneMusicConfig : public Asset {
 public:
  static SceneMusicConfig& Instance();

  std::vector<GameModeMusic> _gameModeMusic;
  bool tracksInOrder = false;  // else by chance

  /// None where nothing is set.
  const std::vector<AudioClipWithVolume>* GetListMusicForCurrentScene(TypeGame gameMode,
                                                                      std::string_view sceneName) const;
};

/// Plays one track for each round of a match, all of them before any comes again. A match may have none.
class SceneMusicManager : public Component {
 public:
  static thread_local Ref<SceneMusicManager> instance;

  float defaultTimeForFadeOut = 5;
  Ref<AudioSource> _audioSourceForMusic;                       // else the one on its object
  std::vector<AudioClipWithVolume> _listMusicForCurrentScene;  // still to be played

  /// Nothing while it fades already.
  void StopCurrentTrackWithFadeOut(float fadeOutTime);
  void StopCurrentTrackWithFadeOut() { StopCurrentTrackWithFadeOut(defaultTimeForFadeOut); }

  void Wake() override { instance = this; }
  void Start() override;
  void OnDisable() override;

 private:
  bool AddTracksOfScene();
  void SelectTrack();
  Routine FadeOut(float seconds);

  RoutineHandle _stopCurrentTrackRoutine;
};
