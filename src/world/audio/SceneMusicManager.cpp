/*
 * Plays looping music for a match from a list of tracks that it uses up. Start fills the list from
 * SceneMusicConfig by game type and active scene, and SelectTrack takes one track out of it,
 * refilling it when it is empty. Outside Brawlfields a restart of the round calls SelectTrack
 * again. If the config has no entry for the scene, Start leaves before it subscribes, and this
 * component starts no music.
 */
#include "world/audio/SceneMusicManager.h"

#include "backend/bundles/AssetBundleCommander.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"

DESCRIBE_RECORD(AudioClipWithVolume) {
  FIELD(clipName);
  FIELD(volumeOfClip);
}

DESCRIBE_RECORD(SceneMusic) {
  FIELD(sceneName);
  FIELD(musicForScene);
}

DESCRIBE_RECORD(GameModeMusic) {
  FIELD(gameType);
  FIELD(scenesMusic);
}

DESCRIBE(SceneMusicConfig, Asset) {
  FIELD(_gameModeMusic);
  FIELD(tracksInOrder);
}

DESCRIBE(SceneMusicManager, Component) {
  FIELD(defaultTimeForFadeOut);
  FIELD(_audioSourceForMusic);
  FIELD(_listMusicForCurrentScene);
}

thread_local Ref<SceneMusicManager> SceneMusicManager::instance;

SceneMusicConfig& SceneMusicConfig::Instance() { return *Resources::Load<SceneMusicConfig>("SceneMusicConfig"); }

const std::vector<AudioClipWithVolume>* SceneMusicConfig::GetListMusicForCurrentScene(
    TypeGame gameMode, std::string_view sceneName) const {
  for (const GameModeMusic& mode : _gameModeMusic)
    for (const SceneMusic& scene : mode.scenesMusic)
      if (mode.gameType == gameMode && scene.sceneName == sceneName) return &scene.musicForScene;
  return nullptr;
}

void SceneMusicManager::Start() {
  if (!_audioSourceForMusic) _audioSourceForMusic = object.Find<AudioSource>();
  if (!AddTracksOfScene()) return;
  SelectTrack();
  if (GameController::instance->curTypeGame != TypeGame::Brawlfields)
    DefaultGameMode::OnRestartRound.Add(this, &SceneMusicManager::SelectTrack);
}

void SceneMusicManager::OnDisable() {
  if (_audioSourceForMusic) _audioSourceForMusic->Stop();
}

bool SceneMusicManager::AddTracksOfScene() {
  const auto* tracks =
      SceneMusicConfig::Instance().GetListMusicForCurrentScene(GameController::instance->curTypeGame, Scenes::Active());
  // Copies are added, so SelectTrack can erase from its own list without emptying the config's.
  if (tracks) _listMusicForCurrentScene.insert(_listMusicForCurrentScene.end(), tracks->begin(), tracks->end());
  // An entry without tracks counts as true as well; SelectTrack then finds nothing to play and
  // returns after stopping the source.
  return tracks;
}

void SceneMusicManager::SelectTrack() {
  AudioSource& source = *_audioSourceForMusic;
  source.Stop();
  std::vector<AudioClipWithVolume>& tracks = _listMusicForCurrentScene;
  if (tracks.empty()) AddTracksOfScene();
  if (tracks.empty()) return;

  const int count = static_cast<int>(tracks.size());
  const auto track =
      tracks.begin() + (SceneMusicConfig::Instance().tracksInOrder ? 0 : Random::Shared().Range(0, count));
  source.clip = AssetBundleCommander::GetAsset<AudioClip>(AssetBundleCommander::AB_BACKGROUND_MUSIC, track->clipName);
  source.volume = track->volumeOfClip;
  source.isLooping = true;
  source.Play();
  // Only now, since erasing makes the iterator invalid and the clip's name and volume are read
  // through it above.
  tracks.erase(track);
}

void SceneMusicManager::StopCurrentTrackWithFadeOut(float fadeOutTime) {
  if (!_stopCurrentTrackRoutine.IsRunning()) _stopCurrentTrackRoutine = StartRoutine(FadeOut(fadeOutTime));
}

Routine SceneMusicManager::FadeOut(float seconds) {
  constexpr float step = 0.1f;
  for (float timer = seconds, level = _audioSourceForMusic->volume; timer > step;) {
    co_await Seconds(step);
    timer -= step;
    // Each step multiplies a level that is already lowered, so it falls faster than a straight
    // line: with 5 seconds the first step leaves 4.9 / 5 = 0.98 of the start, and the second 0.98
    // * 4.8 / 5, about 0.94.
    _audioSourceForMusic->volume = level *= timer / seconds;
  }
  co_await Seconds(seconds);
  _audioSourceForMusic->Stop();
}
