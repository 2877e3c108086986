/*
 * Renders a rifle shot at several distances and compares the loudness, which has to fall with
 * distance but not vanish.
 */
#include "engine/core/Destroy.h"
#include "engine/core/content/Resources.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Loudness.h"
#include "engine/sound/SoundDevice.h"
#include "foundation/storage/VolumeController.h"
#include "support/GameTest.h"
#include "weapons/effects/WeaponAudio.h"

GAME_TEST(WeaponAudio, AShotTellsHowFarAwayItIs) {
  MountContent();
  SoundDevice::OpenForMeasuring();
  VolumeController::SoundOn = true;
  SceneObject::Create("ears").Add<AudioListener>();
  // Makes a new rifle at that distance for each measurement and records half a second, 30 frames
  // of 1/60. The shot comes at frame 2, after the sound objects have had a few steps to start.
  const auto loudnessAt = [](float distance) {
    SceneObject& rifle =
        Copy(*Resources::Load<SceneObject>("weapon_prefabs/Weapon_Rifle01"), {.position = Vector3{0, 0, distance}});
    Steps(1);
    std::vector<float> heard;
    for (int frame = 0; frame < 30; ++frame) {
      if (frame == 2) rifle.Find<WeaponAudio>()->PlayShoot();
      Steps(1);
      const std::vector<float> rendered = SoundDevice::Render(1 / 60.0f);
      heard.insert(heard.end(), rendered.begin(), rendered.end());
    }
    // Removed at once, so that its sound does not run into the next recording.
    DestroyNow(Ref<Object>(rifle));
    return Loudness(heard, 2, SoundDevice::measuredRate);
  };
  const float close = loudnessAt(2);
  EXPECT_GT(close - loudnessAt(12), 3);  // no two shots are alike, by up to 3 decibels
  // Twenty times as far may cost less than 20 decibels, so a distant shot can still be heard.
  EXPECT_LT(close - loudnessAt(40), 20);
  SoundDevice::Close();
}
