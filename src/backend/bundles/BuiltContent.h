#pragma once

#include <memory>
#include <vector>

class Pack;

/// The content where the build wrote it, beside the program.
class BuiltContent {
 public:
  /// What comes with the program. All else is downloaded by the first scene.
  static void MountStart();
  /// Everything, scenes of developers included: tests, and scenes that are opened by name, do not wait for servers.
  static void MountAll();
  static std::vector<std::shared_ptr<const Pack>> AllPacks();
};
