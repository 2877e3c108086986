#pragma once

#include <cstdint>
#include <string>

enum class Platform : uint8_t { Desktop, Android, Iphone };
enum class GraphicsKind : uint8_t { None, Gles2, Gles3, Vulkan };
enum class NetworkKind : uint8_t { None, Mobile, Local };

/// What this client's device is. The program fills it in before the first object is made; tests write what they need.
struct DeviceFacts {
  Platform platform = Platform::Desktop;
  /// Whether it is played by touch. True on every build, the mouse being a finger, so that one path is played and
  /// tested.
  bool isMobile = true;
  std::string system = "Test";  // name and version of the operating system
  std::string model = "Test";
  std::string language = "en";    // two letters
  std::string uniqueId = "test";  // stays the same from run to run
  int memoryMegabytes = 8192;
  int clockMegahertz = 3000;
  GraphicsKind graphics = GraphicsKind::Gles3;
  NetworkKind network = NetworkKind::Local;
  bool supportsImageEffects = true;
  bool reportsPressure = false;

  static DeviceFacts& Mine();
  /// What the machine tells about itself; its unique id is left to the caller.
  static DeviceFacts OfThisMachine();
};
