/*
 * Writes the player's default options once, on the first run, and keeps one settings object alive
 * across scenes. Wake asks FirstTimeInGame, which reads a stored flag; SetDefaults fills the
 * options and the flag is set after it.
 */
#include "foundation/storage/CustomiseSettings.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/device/DeviceFacts.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/settings.h"

DESCRIBE(CustomiseSettings, Component) {}

namespace {
constexpr StoredValue<bool> hasDefaults{"keyFirstTimeInGameNew"};
}

const CustomiseSettings::StoredLevel& CustomiseSettings::StoredLevel::operator=(float level) const {
  // Zero and negative levels leave the stored one as it is; 1.5 is stored as 1.
  if (level > 0) ZAVStorage::Set<float>(key, std::min(level, 1.0f));
  return *this;
}

bool CustomiseSettings::FirstTimeInGame() { return !hasDefaults; }

void CustomiseSettings::SetDefaults() {
  constexpr int enoughMegabytes = 3000;  // weaker devices would stutter, or get hot
  Need60FPS = DeviceFacts::Mine().memoryMegabytes >= enoughMegabytes;
  AutoFire = false;
  Aim3DTouch = false;
  Jump3DTouch = false;
  VisualDamage = true;
  AutoZoom = false;
  AimHelper = true;
  OpenDoorInterfaceButton = true;
  VisualSound = true;
  VoiceChatEnabled = true;
  MicrophoneEnabled = true;
  MicrophoneSensetivity = 0.1f;
  VoiceChatVolume = 1;
  VolumeController::SoundOn = true;
  VolumeController::MusicOn = true;
  VolumeController::SetVolumeSound(1);
  VolumeController::SetVolumeMusic(1);
  AimSensivity3DTouch = 0.8f;
  JumpSensivity3DTouch = 0.8f;
  // Goes to the plain store through Save, not through ZAVStorage, so it must be read back with
  // Load.
  Save::SaveInt(settings::keyTypeControlCar, 2);  // the wheel
  ZAVStorage::Set<float>("keyAimSensitivity", 19);
  ZAVStorage::Set<float>("keySensivity", 19);
}

void CustomiseSettings::Wake() {
  thread_local Ref<CustomiseSettings> first;
  if (first) return Destroy(object);  // the first scene can be entered again
  first = this;
  if (FirstTimeInGame()) {
    SetDefaults();
    // Set last: if SetDefaults throws, the next start tries again.
    hasDefaults = true;
  }
  object.Persist();
}
