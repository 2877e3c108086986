#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

/// The ears: placed sounds are heard from here. Where several are enabled, the last one counts.
class AudioListener : public Component {
 public:
  /// Of everything that is heard, 0 to 1. Stays over scene changes.
  static float Volume();
  static void SetVolume(float volume);

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Voices;
  /// Where there is none, that of the last one.
  static std::pair<Vector3, Quaternion> Pose();
};
