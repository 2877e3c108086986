#pragma once

#include "engine/core/Component.h"

class BasicSprite;
class Widget;

/// Leads out of the first scene once everything is loaded: into the lobby, or a new player into his tutorial.
class FirstLoading : public Component {
 public:
  Ref<BasicSprite> sprite;       // the progress bar
  Ref<Widget> sprite2;           // more of the picture, for the way into the tutorial
  Ref<Widget> noInternetSprite;  // hidden by now
  Ref<SceneObject> loading;      // so is this

  void Wake() override;

 private:
  Routine WaitForProducts();
  Routine LoadLevelMenu();
  Routine LoadLevelTutorial();
  /// Where some touch controls stand on certain screens, until the player moves them.
  static void SaveSettings();
};
