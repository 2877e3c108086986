#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "engine/outside/OutsideServices.h"

/// Talking to other players. No sound is recorded or carried here: the switches are only noted.
class VoiceService {
 public:
  /// None, unless a test says so.
  static inline thread_local std::vector<std::string> microphones;
  /// The numbers of players who are heard just now.
  static inline thread_local std::set<int> speaking;

  static void ChooseMicrophone(const std::string& name) { OutsideServices::Note("voice: microphone ", name); }
  /// Whether it only sends while somebody speaks.
  static void SetDetection(bool isOn) { OutsideServices::Note("voice: detection ", isOn); }
  /// Only its members hear each other.
  static void JoinGroup(uint8_t group) { OutsideServices::Note("voice: group ", int{group}); }
  static void Listen(bool isOn) { OutsideServices::Note("voice: listening ", isOn); }
  static void Transmit(bool isOn) { OutsideServices::Note("voice: transmitting ", isOn); }
};
