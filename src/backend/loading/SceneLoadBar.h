#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class BasicSprite;
class Label;

/// Covers the game with a picture, a bar and a hint while a map is loaded or left. There is one for the whole run:
/// whoever needs it switches its object on and off.
class SceneLoadBar : public Component {
 public:
  static thread_local Ref<SceneLoadBar> instance;
  static thread_local Event<> onDisableSceneLoadBar;
  /// The bar goes on where "LoadingGame" left it, or begins anew.
  static thread_local bool showHalfBar;

  Ref<BasicSprite> loadingTexture;
  Ref<Label> hintLable;
  Ref<SceneObject> hintContainer;
  std::vector<Ref<SceneObject>> listLoadScreens;  // the pictures, one of which is shown
  bool needToRandomLoadScreen = true;             // else the same picture comes again, once

  /// Which picture is shown, and which one the next time. Other loading scenes show the same; without a bar the first.
  static int ShownLoadScreen();
  static int PredictedLoadScreenIndex();
  /// Switches on one picture and all others off.
  static void ShowOnly(const std::vector<Ref<SceneObject>>& pictures, int index);

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void SetBackgroundTexture();
  void ShowHint();

  int loadScreenIndex = 0;
};
