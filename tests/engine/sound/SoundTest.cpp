/*
 * Tests sources, clips and mixer levels by stepping the game a known number of seconds and
 * comparing the state with what clip lengths, pitch and transitions add up to. The clips are built
 * from bare samples in memory, so their lengths are known and they stay silent unless a test fills
 * them. Tests that need to know what is heard open the device for measuring, step so that requests
 * take effect, then count voices or render samples, and close the device at the end.
 */
#include <set>

#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/Voices.h"
#include "support/GameTest.h"

namespace {

AudioClip& Clip(float seconds) {
  AudioClip& clip = Resources::Create<AudioClip>();
  // The new samples are zero, so a clip is silent until a test writes a waveform into it.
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
  // The header takes 44 bytes and the body is 200 bytes whatever `promised` says, so a larger
  // number makes a file that looks cut off.
  ByteWriter w;
  w.Raw("RIFF"), w.Number(36 + 2 * promised), w.Raw("WAVEfmt "), w.Number(16);
  // The loop variable's type matters: these fields are two bytes wide, while the plain ints around
  // them are written as four.
  for (int16_t v : {1, 1}) w.Number(v);  // plain samples, one channel
  w.Number(8000), w.Number(16000);
  for (int16_t v : {2, 16}) w.Number(v);
  w.Raw("data"), w.Number(2 * promised), w.Raw(std::string(200, '\0'));
  return w.Take();
}

}  // namespace

GAME_TEST(Sound, APoolOfTwoSourcesIsBusyAsLongAsItsClipsLast) {
  // Sounds run on real time: the clips below must end although game time stands still.
  Clock::SetTimeScale(0);
  const std::vector<Ref<AudioSource>> pool{Source(), Source()};
  // Plays on the first source that is not busy and tells whether there was one; with none idle the
  // request is dropped.
  const auto playOnIdle = [&](float length) {
    const auto idle = std::ranges::find_if(pool, [](const auto& source) { return !source->IsPlaying(); });
    if (idle != pool.end()) (*idle)->PlayOnce(Clip(length));
    return idle != pool.end();
  };
  EXPECT_TRUE(playOnIdle(0.5f));
  EXPECT_TRUE(playOnIdle(1.0f));
  EXPECT_FALSE(playOnIdle(0.5f));
  // 0.4 s have passed, so the clip of 0.5 s still holds the first source; two more steps make 0.6
  // s and free it, while the second stays busy until 1.0 s.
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
  // 1.3 s into a looping clip of 1 s is 0.3 s. The short sound ended long before and left this
  // time untouched.
  EXPECT_NEAR(source.Time(), 0.3f, 0.01f);
  source.isLooping = false;
  // From 0.3 s, eight steps lead to 1.1 s, past the end, and without looping the source stops
  // there.
  Steps(8, 0.1f);
  EXPECT_FALSE(source.IsPlaying());

  source.PlayOnce(Clip(1));
  // Stop ends short sounds too, not just the main clip.
  source.Stop();
  EXPECT_FALSE(source.IsPlaying());
}

GAME_TEST(Sound, PitchSetsThePaceAndZeroStandsStill) {
  AudioSource& source = Source(Clip(1));
  source.pitch = 0;
  source.Play();
  Steps(30, 0.1f);
  // A pitch of zero holds the position but does not end the sound: after 3 s the clip of 1 s still
  // counts as playing.
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_FLOAT_EQ(source.Time(), 0);
  source.pitch = 2;
  Steps(4, 0.1f);
  // 0.4 s at double pace is 0.8 s of the clip; two more steps would reach 1.2 s, so it has ended.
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
  // Play after Pause goes on from the kept time, whereas Play on a source that is already playing
  // starts again from zero.
  source.Play();
  EXPECT_FLOAT_EQ(source.Time(), 1.5f);
  source.Play();
  EXPECT_FLOAT_EQ(source.Time(), 0);
}

GAME_TEST(Sound, SwitchedOffItIsSilentAndStartsAnewByItself) {
  AudioSource& source = Source(Clip(1));
  source.playsOnEnable = true;
  source.object.SetActive(false);
  // Play on an inactive object is ignored. The sound heard after switching on comes from
  // `playsOnEnable`, not from this call.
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
  // The source keeps its reference to a clip that is destroyed under it; the next step must notice
  // this and end the sound.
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
  // Collects error lines only, so that the loop below can demand exactly one for each broken file.
  Log::Redirect([&](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) errors.push_back(line);
  });
  AudioClip& clip = Resources::Create<AudioClip>("Sounds/Door");
  EXPECT_TRUE(clip.Decode(WaveFile()));
  EXPECT_FLOAT_EQ(clip.Length(), 100 / 8000.0f);
  EXPECT_TRUE(clip.Decode(WaveFile(1'000'000)));  // cut off: what is there is played
  EXPECT_FLOAT_EQ(clip.Length(), 100 / 8000.0f);
  EXPECT_TRUE(errors.empty());

  // Nothing at all, bytes that are no WAV file, and a complete header of 44 bytes with no sample
  // behind it.
  for (const std::string& broken : {std::string(), std::string("no sound"), WaveFile().substr(0, 44)}) {
    errors.clear();
    EXPECT_FALSE(clip.Decode(broken));
    // A failed decode also drops the samples that the clip held from the successful one before.
    EXPECT_EQ(clip.Length(), 0);
    ASSERT_EQ(errors.size(), 1u);
    // The message names the clip by the last part of its path, "Sounds/Door".
    EXPECT_NE(errors[0].find("\"Door\""), std::string::npos);
  }
  Log::Redirect(nullptr);
}

GAME_TEST(Sound, PackedSamplesComeBackAsTheyWere) {
  AudioClip& clip = Clip(0.2f);
  clip.channels = 2;
  // The cast wraps round, so the values jump over the whole range of 16 bits: 4 gives 31676 and 5
  // gives 39595 - 65536 = -25941. Samples like these show any loss in packing.
  for (int i = 0; i < std::ssize(clip.samples); ++i) clip.samples[i] = static_cast<int16_t>(i * 7919);
  // A copy, taken before Pack changes how the clip holds its samples.
  const std::vector<int16_t> samples = clip.samples;
  const float length = clip.Length();
  clip.Pack();
  EXPECT_FLOAT_EQ(clip.Length(), length);
  EXPECT_EQ(clip.Unpacked(), samples);
}

GAME_TEST(Sound, WhatIsAskedForAgainAtOnceCountsOnceAndThreeAlikeAreHeard) {
  SoundDevice::OpenForMeasuring();
  AudioSource& source = Source();
  const Ref<AudioClip> shot = Clip(1);
  source.PlayOnce(shot);
  source.PlayOnce(shot);
  source.PlayOnce(Clip(1));
  AudioSource::PlayAt(shot, {1, 0, 0});
  Steps(1);
  // The second request for `shot` on the same source in the same step adds nothing. What counts is
  // one shot, the other clip, and the shot played at a place of its own.
  EXPECT_EQ(Voices::Counted().heard, 3);
  for (int i = 0; i < 5; ++i) {
    source.PlayOnce(shot);
    Steps(1, 0.04f);
  }
  // Nothing has ended yet, as the clips last 1 s. Without a limit there would be eight sounds: six
  // shots of this source and two others. Five means that three of the six alike are left.
  EXPECT_EQ(Voices::Counted().heard, 5);
  SoundDevice::Close();
}

GAME_TEST(Sound, NoTakeIsHeardTwiceRunning) {
  AudioSource& source = Source();
  AudioClip& shot = Clip(0.5f);
  // With the clip itself these make three takes, which is why three different values of `lastTake`
  // are expected in the end.
  shot.otherTakes = {Clip(0.5f), Clip(0.5f)};
  std::set<int> heard;
  for (int i = 0; i < 20; ++i) {
    const int before = shot.lastTake;
    source.PlayOnce(shot);
    Steps(1, 0.1f);
    EXPECT_NE(shot.lastTake, before);
    heard.insert(shot.lastTake);
  }
  EXPECT_EQ(heard.size(), 3);
}

GAME_TEST(Sound, ALoudShotTakesTheChannelOfTheQuietestSound) {
  SoundDevice::OpenForMeasuring();
  for (int i = 0; i < 70; ++i) {
    AudioSource& hum = Source(Clip(1));
    hum.isLooping = true;
    // The hums are nearly mute and their samples are zero, so whatever is measured below can come
    // only from the shot.
    hum.volume = 0.001f;
    hum.Play();
  }
  AudioClip& shot = Clip(0.5f);
  // A square wave with a period of 40 samples. 9000 of 32768 is about 0.27 of full scale, well
  // above the 0.05 asked for below.
  for (int i = 0; i < std::ssize(shot.samples); ++i) shot.samples[i] = i % 40 < 20 ? 9000 : -9000;
  // Lets the 70 hums start first, so that the shot arrives when they are already sounding.
  Steps(1);
  Source().PlayOnce(shot);
  Steps(1);
  EXPECT_GT(std::ranges::max(SoundDevice::Render(0.1f)), 0.05f);
  EXPECT_EQ(Voices::Counted().lost, 0);
  SoundDevice::Close();
}

GAME_TEST(Sound, AShotIsHeardByBothEarsAndFromItsSide) {
  SoundDevice::OpenForMeasuring();
  SceneObject::Create("head").Add<AudioListener>();
  AudioClip& shot = Clip(0.5f);
  Random random;
  // Noise holds low and high tones alike, so a dulling of the sound from behind can show up in
  // `sharp`.
  for (int16_t& sample : shot.samples) sample = static_cast<int16_t>(random.Range(-9000, 9000));
  struct Heard {
    float left = 0, right = 0, sharp = 0;  // power; the last of what changes from one sample to the next
  };
  // Plays the shot once from `place` and sums up what each ear receives.
  const auto hearFrom = [&](Vector3 place) {
    AudioSource& gun = Source();
    gun.nearDistance = 8, gun.maxDistance = 300, gun.variety = 0;
    gun.object.SetPosition(place);
    gun.PlayOnce(shot);
    Steps(1);
    const std::vector<float> samples = SoundDevice::Render(0.3f);
    // Removes the gun before the next measurement, which would otherwise hear the rest of this
    // shot too.
    DestroyNow(Ref<Object>(gun.object));
    Heard heard;
    // The samples alternate between left and right. The loop starts at the second pair because
    // `sharp` compares each left sample with the left one before it.
    for (std::size_t i = 2; i + 1 < samples.size(); i += 2) {
      heard.left += samples[i] * samples[i];
      heard.right += samples[i + 1] * samples[i + 1];
      heard.sharp += (samples[i] - samples[i - 2]) * (samples[i] - samples[i - 2]);
    }
    return heard;
  };
  // One place lies within `nearDistance` and one beyond it. In both, the right ear must dominate,
  // yet the left one must not go deaf.
  for (const float distance : {2.0f, 40.0f}) {
    const Heard heard = hearFrom({distance, 0, 0});
    EXPECT_GT(heard.right, 6 * heard.left) << distance;
    EXPECT_GT(heard.left, heard.right / 300) << distance;
  }
  const Heard before = hearFrom({0, 0, 5}), behind = hearFrom({0, 0, -5});
  EXPECT_NEAR(before.left / before.right, 1, 0.1f);
  // Dividing by the power takes the volume out, so this compares tone alone: the same shot from
  // behind has to sound duller, not merely quieter.
  EXPECT_LT(behind.sharp / behind.left, 0.6f * before.sharp / before.left);
  SoundDevice::Close();
}

GAME_TEST(Sound, AnEngineThatStoodStillIsHeardOnceItTurns) {
  SoundDevice::OpenForMeasuring();
  AudioSource& engine = Source(Clip(1));
  // Each sample holds its own index, so the sound at the very start is zero and grows only as the
  // position moves on.
  for (int16_t& sample : engine.clip->samples) sample = static_cast<int16_t>(&sample - &engine.clip->samples[0]);
  engine.isLooping = true;
  engine.pitch = 0;
  engine.Play();
  Steps(2, 0.1f);
  // Renders while the pitch is still zero, so the device has met the standing sound before it
  // starts to turn.
  SoundDevice::Render(0.1f);
  engine.pitch = 1;
  Steps(1, 0.1f);
  // 0.01 of full scale is a sample value of about 328, which the ramp reaches only after some 328
  // samples: the position must really have moved.
  EXPECT_GT(std::ranges::max(SoundDevice::Render(0.1f)), 0.01f);
  SoundDevice::Close();
}

GAME_TEST(Mixer, WhatCodeHasSetStaysAndTransitionsDoNotJump) {
  Mixer& mixer = Resources::Create<Mixer>();
  mixer.levels = {{"VolSound", 0.0f}, {"Music", 0.0f}};
  const auto snapshot = [&](float music) -> MixerSnapshot& {
    MixerSnapshot& made = Resources::Create<MixerSnapshot>();
    made.mixer = mixer;
    // Each snapshot also names "VolSound", which it must not change once code has set that level.
    made.levels = {{"VolSound", -5.0f}, {"Music", music}};
    return made;
  };
  mixer.Set("VolSound", -80);
  // Setting a level that the mixer does not have is harmless.
  mixer.Set("Unknown", -80);
  Clock::SetTimeScale(0);

  snapshot(-40).Apply(2);
  Steps(10, 0.1f);
  // Half way, the blend is of power and not of decibels: (1 + 0.0001) / 2 is about 0.5, or -3 dB.
  // Blending decibels would give -20.
  EXPECT_NEAR(mixer.Get("Music"), -3, 0.02f);  // half of the power
  snapshot(-60).Apply(1);
  // A new transition starts from the level reached so far, not from the target of the one it
  // replaces.
  EXPECT_NEAR(mixer.Get("Music"), -3, 0.02f);
  Steps(5, 0.1f);
  // Half way again: half of 0.5 is 0.25 of the power, or -6 dB.
  EXPECT_NEAR(mixer.Get("Music"), -6, 0.04f);
  Steps(6, 0.1f);
  EXPECT_FLOAT_EQ(mixer.Get("Music"), -60);
  EXPECT_FLOAT_EQ(mixer.Get("VolSound"), -80);

  MixerGroup& all = Resources::Create<MixerGroup>();
  all.mixer = mixer, all.level = "VolSound";
  MixerGroup& music = Resources::Create<MixerGroup>();
  music.mixer = mixer, music.level = "Music", music.output = all;
  // Gains multiply along `output`. With -60 and -80 dB the product would be a tiny 1e-7, but the
  // result must be exactly zero.
  EXPECT_EQ(music.Gain(), 0);
  mixer.Set("VolSound", 20);
  // +20 dB is a factor of 10 and -60 dB one of 0.001, which makes 0.01.
  EXPECT_NEAR(music.Gain(), 0.01f, 1e-4f);
}
