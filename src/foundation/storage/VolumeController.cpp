/*
 * Turns volume levels into stored settings and mixer decibels. Both setters go through Apply,
 * which limits, stores and sends the level; Start replays the stored levels to the mixers of a new
 * scene.
 */
#include "foundation/storage/VolumeController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/content/Describe.h"

DESCRIBE(VolumeController, Component) {
  FIELD(soundMixer);
  FIELD(musicMixer);
  FIELD(soundGroup);
}

thread_local Ref<VolumeController> VolumeController::instance;
thread_local float VolumeController::volumeSound = 1;
thread_local float VolumeController::volumeMusic = 1;

namespace {

constexpr StoredValue<float> storedSound{"VolumeSound"};
constexpr StoredValue<float> storedMusic{"VolumeMusic"};

float Apply(float level, const StoredValue<float>& stored, const Ref<Mixer>& mixer, std::string_view mixerLevel) {
  const float limited = std::clamp(level, 0.0f, 1.0f);
  if (limited > 0) stored = limited;
  // With no mixer, as before a component wakes, a level is only stored and returned; Start applies
  // it later.
  if (mixer) mixer->Set(mixerLevel, VolumeController::ConvSliderToSound(limited));
  return limited;
}

}  // namespace

float VolumeController::VolumeSound() { return SoundOn ? float{storedSound} : 0; }
float VolumeController::VolumeMusic() { return MusicOn ? float{storedMusic} : 0; }

void VolumeController::SetVolumeSound(float level) {
  volumeSound = Apply(level, storedSound, instance ? instance->soundMixer : nullptr, "VolSound");
}
void VolumeController::SetVolumeMusic(float level) {
  volumeMusic = Apply(level, storedMusic, instance ? instance->musicMixer : nullptr, "VolMusic");
}

// The fourth root: 0.0625 gives 0.5, so 0.5 * 80 - 80 = -40.
float VolumeController::ConvSliderToSound(float level) { return std::sqrt(std::sqrt(level)) * 80 - 80; }

void VolumeController::Start() {
  MixerGroup::common = soundGroup;
  // The getters give 0 for a switched-off kind, which mutes its mixer without overwriting the
  // stored level.
  SetVolumeSound(VolumeSound());
  SetVolumeMusic(VolumeMusic());
}
