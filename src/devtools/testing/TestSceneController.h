#pragma once

#include "engine/core/Component.h"

class ChestPointController;

/// The scene in which a battle royale is tried out: nobody has to be waited for, and its chests hold all that there is.
class TestSceneController : public Component {
 public:
  /// None in all other scenes.
  static thread_local Ref<TestSceneController> instance;

  Ref<ChestPointController> _testController;
  int KillCount = 0;  // of the player here

  /// Alike in all games.
  void GenerateChests() const;

  void Wake() override { instance = this; }
};

/// Keeps the players of a test match within a small part of the land.
class ZoneLimitationForTestMode : public Component {
 public:
  Ref<SceneObject> _borders;

  void Wake() override;
};
