#pragma once

#include <vector>

#include "engine/core/Component.h"

/// The first thing that the game does: it checks its version, gets tables, settings and content from the servers, and
/// waits for the player's consent. Only then the objects of the first scene that need all this are switched on.
class FirstInitialization : public Component {
 public:
  Ref<SceneObject> privacyPolicy;
  Ref<SceneObject> updateVersionWindow;
  std::vector<Ref<SceneObject>> allObjectsInFirstLoading;

  /// Gives up: the objects stay off.
  void ErrorHandler() { _start.Stop(); }

  void Wake() override;
  void OnPause(bool isPaused) override;

 private:
  Routine TurnOnObjects();
  Routine ValidateVersion();
  Routine Load();
  Routine LoadBundles();
  void TurnOnAllSceneObjects();
  void AskForUpdate(const std::string& why);

  RoutineHandle _start;
};
