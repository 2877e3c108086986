#pragma once

#include <string>
#include <vector>

#include "engine/outside/OutsideServices.h"

/// Talking to other players. No sound is recorded or carried here: the switches are only noted.
class VoiceService {
 public:
  /// None, unless a test says so.
  static inline thread_local std::vector<std::string> microphones;

  static void ChooseMicrophone(const std::string& name) { OutsideServices::Note("voice: microphone ", name); }
  /// Whether it only sends while somebody speaks.
  static void SetDetection(bool isOn) { OutsideServices::Note("voice: detection ", isOn); }
};
