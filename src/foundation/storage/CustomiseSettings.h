#pragma once

#include "engine/core/Component.h"
#include "foundation/storage/ZAVStorage.h"

/// The player's options. They read and write like variables:
///
///   if (CustomiseSettings::AutoFire) …
///   CustomiseSettings::VoiceChatVolume = 0.5f;
///
/// The component writes the defaults in the very first run.
class CustomiseSettings : public Component {
 public:
  /// Between 0 and 1. 0 is not stored: switching off has its own option.
  struct StoredLevel {
    std::string_view key;
    operator float() const { return ZAVStorage::Get<float>(key); }
    const StoredLevel& operator=(float level) const;
  };

  static constexpr StoredValue<bool> Need60FPS{"60FPS"};
  static constexpr StoredValue<bool> AutoFire{"keyForAutoFire"};
  static constexpr StoredValue<bool> Aim3DTouch{"keyAim3DTouch"};
  static constexpr StoredValue<bool> Jump3DTouch{" keyJump3DTouch"};  // the blank belongs to it
  static constexpr StoredValue<bool> VisualDamage{"keyVisualDamage"};
  static constexpr StoredValue<bool> AutoZoom{"keyAutoZooming"};
  static constexpr StoredValue<bool> AimHelper{"keyAimHelp"};
  static constexpr StoredValue<bool> OpenDoorInterfaceButton{"keyOpenDoorButton"};  // else doors open by a tap
  static constexpr StoredValue<bool> VisualSound{"keyVisualSound"};
  static constexpr StoredValue<bool> VoiceChatEnabled{"keyVoiceChat"};
  static constexpr StoredValue<bool> MicrophoneEnabled{"keyMicIntensity"};
  static constexpr StoredLevel MicrophoneSensetivity{"keyMicSensitivity"};
  static constexpr StoredLevel VoiceChatVolume{"keyVoiceChatVolume"};
  static constexpr StoredValue<bool> InvertCamera{"keyInvertCam"};
  static constexpr StoredValue<float> AimSensivity3DTouch{"keySensivity3DTouch"};
  static constexpr StoredValue<float> JumpSensivity3DTouch{"keyJumpSensivity3DTouch"};
  static constexpr StoredValue<bool> FireButton{"keyFireButton"};

  /// Until the defaults have been written.
  static bool FirstTimeInGame();
  static void SetDefaults();

  void Wake() override;
};
