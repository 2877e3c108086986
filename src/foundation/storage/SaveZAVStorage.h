#pragma once

#include "engine/core/Component.h"

/// Spreads the saving of many values over the frames of the loading screen, one in each.
class SaveZAVStorage : public Component {
 public:
  static thread_local Ref<SaveZAVStorage> instance;
  /// Everything is on the disk, so the next scene may come.
  static thread_local bool canOpenNextLevel;

  static void Init();
  static void StartSaveKeys(int count);

  void Wake() override;

 private:
  static Routine SaveOneKeyPerSecond(int count);
};
