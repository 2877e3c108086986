#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"

class Label;

/// Compares this release with the oldest one that may still be played.
class VersionValidator {
 public:
  /// False for a newer version than this one. What is no version keeps nobody from playing.
  static bool CheckVersion(std::string_view version);
  /// 1.3.3 is 133, but 1.10 is 200: no good for comparing.
  static int ConvertStringToInt(std::string_view version);
};

/// The window that asks for an update. It hides itself until the start-up shows it.
class VersionValidatorUI : public Component {
 public:
  static thread_local Ref<VersionValidatorUI> instance;

  Ref<Label> updateTextlabel;
  std::string storeAddress;      // of the game's page
  Ref<SceneObject> storeButton;  // hidden without an address

  void GoToAppStore();
  void Wake() override;
};

/// An older check. In this release it finds no version too old.
class CheckVersion : public Component {
 public:
  static thread_local Ref<CheckVersion> instance;
  static constexpr bool actualVersion = true;

  std::vector<Ref<SceneObject>> enabledGameObject;  // hidden while the version is good

  void ShowUpdate() {}
  void Wake() override;
};
