#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioSource.h"
#include "support/GameTest.h"

namespace {

AudioClip& Clip(float seconds) {
  AudioClip& clip = Resources::Create<AudioClip>();
  clip.samples.resize(static_cast<std::size_t>(seconds * static_cast<float>(clip.rate)));
  return clip;
}

AudioSource& Source(const Ref<AudioClip>& clip = nullptr) {
  AudioSource& source = SceneObject::Create("source").Add<AudioSource>();
  source.clip = clip;
  return source;
}

/// A WAV file of 100 silent samples, which its header counts as `promised`.
std::string WaveFile(int promised = 100) {
  ByteWriter w;
  w.Raw("RIFF"), w.Number(36 + 2 * promised), w.Raw("WAVEfmt "), w.Number(16);
  for (int16_t v : {1, 1}) w.Number(v);  // plain samples, one channel
  w.Number(8000), w.Number(16000);
  for (int16_t v : {2, 16}) w.Number(v);
  w.Raw("data"), w.Number(2 * promised), w.Raw(std::string(200, '\0'));
  return w.Take();
}

}  // namespace

GAME_TEST(Sound, APoolOfTwoSourcesIsBusyAsLongAsItsClipsLast) {
  Clock::SetTimeScale(0);
  const std::vector<Ref<AudioSource>> pool{Source(), Source()};
  const auto playOnIdle = [&](float length) {
    const auto idle = std::ranges::find_if(pool, [](const auto& source) { return !source->IsPlaying(); });
    if (idle != pool.end()) (*idle)->PlayOnce(Clip(length));
    return idle != pool.end();
  };
  EXPECT_TRUE(playOnIdle(0.5f));
  EXPECT_TRUE(playOnIdle(1.0f));
  EXPECT_FALSE(playOnIdle(0.5f));
  Steps(4, 0.1f);
  EXPECT_FALSE(playOnIdle(0.5f));
  Steps(2, 0.1f);
  EXPECT_FALSE(pool[0]->IsPlaying());
  EXPECT_TRUE(pool[1]->IsPlaying());
  Steps(5, 0.1f);
  EXPECT_FALSE(pool[1]->IsPlaying());
}

GAME_TEST(Sound, ShortSoundsLeaveTheMainClipAlone) {
  AudioSource& source = Source(Clip(1));
  source.isLooping = true;
  source.Play();
  source.PlayOnce(Clip(0.2f));
  Steps(13, 0.1f);
  EXPECT_NEAR(source.Time(), 0.3f, 0.01f);
  source.isLooping = false;
  Steps(8, 0.1f);
  EXPECT_FALSE(source.IsPlaying());

  source.PlayOnce(Clip(1));
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
}

GAME_TEST(Sound, PitchSetsThePaceAndZeroStandsStill) {
  AudioSource& source = Source(Clip(1));
  source.pitch = 0;
  source.Play();
  Steps(30, 0.1f);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_FLOAT_EQ(source.Time(), 0);
  source.pitch = 2;
  Steps(4, 0.1f);
  EXPECT_NEAR(source.Time(), 0.8f, 0.01f);
  Steps(2, 0.1f);
  EXPECT_FALSE(source.IsPlaying());
}

GAME_TEST(Sound, ATimeWrittenBeforePlayingIsWhereItBegins) {
  AudioSource& source = Source(Clip(2));
  source.SetTime(1.5f);
  source.Play();
  EXPECT_FLOAT_EQ(source.Time(), 1.5f);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  EXPECT_FLOAT_EQ(source.Time(), 1.5f);
  source.Play();
  EXPECT_FLOAT_EQ(source.Time(), 0);
}

GAME_TEST(Sound, SwitchedOffItIsSilentAndStartsAnewByItself) {
  AudioSource& source = Source(Clip(1));
  source.playsOnEnable = true;
  source.object.SetActive(false);
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
  source.object.SetActive(true);
  EXPECT_TRUE(source.IsPlaying());
  source.SetEnabled(false);
  EXPECT_FALSE(source.IsPlaying());
}

GAME_TEST(Sound, AReleasedOrMissingClipIsSilence) {
  AudioClip& clip = Clip(10);
  AudioSource& source = Source(clip);
  source.Play();
  DestroyNow(Ref<Object>(clip));
  Steps(1);
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  source.PlayOnce(nullptr);
  AudioSource::PlayAt(nullptr, Vector3::Zero);
  EXPECT_FALSE(source.IsPlaying());
}

GAME_TEST(Sound, BrokenFilesGiveALogLineAndASilentClip) {
  std::vector<std::string> errors;
  Log::Redirect([&](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) errors.push_back(line);
  });
  AudioClip& clip = Resources::Create<AudioClip>("Sounds/Door");
  EXPECT_TRUE(clip.Decode(WaveFile()));
  EXPECT_FLOAT_EQ(clip.Length(), 100 / 8000.0f);
  EXPECT_TRUE(clip.Decode(WaveFile(1'000'000)));  // cut off: what is there is played
  EXPECT_FLOAT_EQ(clip.Length(), 100 / 8000.0f);
  EXPECT_TRUE(errors.empty());

  for (const std::string& broken : {std::string(), std::string("no sound"), WaveFile().substr(0, 44)}) {
    errors.clear();
    EXPECT_FALSE(clip.Decode(broken));
    EXPECT_EQ(clip.Length(), 0);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("\"Door\""), std::string::npos);
  }
  Log::Redirect(nullptr);
}

GAME_TEST(Mixer, WhatCodeHasSetStaysAndTransitionsDoNotJump) {
  Mixer& mixer = Resources::Create<Mixer>();
  mixer.levels = {{"VolSound", 0.0f}, {"Music", 0.0f}};
  const auto snapshot = [&](float music) -> MixerSnapshot& {
    MixerSnapshot& made = Resources::Create<MixerSnapshot>();
    made.mixer = mixer;
    made.levels = {{"VolSound", -5.0f}, {"Music", music}};
    return made;
  };
  mixer.Set("VolSound", -80);
  mixer.Set("Unknown", -80);
  Clock::SetTimeScale(0);

  snapshot(-40).Apply(2);
  Steps(10, 0.1f);
  EXPECT_NEAR(mixer.Get("Music"), -20, 0.01f);
  snapshot(-60).Apply(1);
  EXPECT_NEAR(mixer.Get("Music"), -20, 0.01f);
  Steps(5, 0.1f);
  EXPECT_NEAR(mixer.Get("Music"), -40, 0.01f);
  Steps(6, 0.1f);
  EXPECT_FLOAT_EQ(mixer.Get("Music"), -60);
  EXPECT_FLOAT_EQ(mixer.Get("VolSound"), -80);

  MixerGroup& all = Resources::Create<MixerGroup>();
  all.mixer = mixer, all.level = "VolSound";
  MixerGroup& music = Resources::Create<MixerGroup>();
  music.mixer = mixer, music.level = "Music", music.output = all;
  EXPECT_EQ(music.Gain(), 0);
  mixer.Set("VolSound", 20);
  EXPECT_NEAR(music.Gain(), 0.01f, 1e-4f);
}
